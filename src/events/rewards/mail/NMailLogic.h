#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "core/bus/NLogicBase.h"
#include "events/rewards/chests/NChestUtils.h"
#include "events/rewards/mail/MailRecords.h"
#include "sdk/NSocialManager.h"

class Text;
struct MailSendEnergy;

// The player's letter box: the mails that he has not collected yet, as the servers list them, and from a file until
// they do. What he has collected is remembered until the servers have it from him, so that nothing is paid twice.
class NMailLogic : public NLogicBase {
    DESCRIBED(NMailLogic, NLogicBase)

public:
    // Grants what is in them, and answers it for whoever lets it fly. Equal things come together.
    NChestUtils::Rewards ConsumeMails(const std::vector<std::string>& ids);
    // Whether the player has seen today which mails of that type are lost soon.
    static bool IsTodayRecordMailExpireWarning(std::string_view mailType);

private:
    static constexpr int keptIds = 50;  // of collected mails, whatever the servers say

    std::vector<NJson::Mail> _mails;
    bool _isLoading = false;
    NSocial::UserInfo socialInfo;

    void registerEvents() override;
    void ListenForSenders();
    void OpenInbox();

    void LoadCacheMail();
    void SaveCachedMail() const;
    void FetchMailFromServer();
    void Take(std::vector<NJson::Mail> mails);
    void ShrinkMailData();
    void MailsChanged();

    void RefreshMenuNotify() const;
    bool HasUnclaimedFriendEnergyMail() const;
    bool HasUnreadSystemMail() const;
    bool HasMailExpireWarning() const;
    void RefreshMailExpireWarning(const std::string& mailType) const;

    NJson::MailContent WithSender(NJson::MailContent mail) const;
    void OnSendEnergy(const MailSendEnergy& event);
};

// How many mails wait, on whatever the template puts it.
class NMailCountLabel : public NComponentBase {
    DESCRIBED(NMailCountLabel, NComponentBase)
    Ref<Text> numLabel;
    Ref<SceneObject> numRoot;
    void OnStart() override;
};
