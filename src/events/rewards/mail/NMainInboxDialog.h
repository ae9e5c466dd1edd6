#pragma once

#include <functional>
#include <string_view>
#include <vector>

#include "events/rewards/chests/NChestUtils.h"
#include "events/rewards/mail/MailRecords.h"
#include "ui/dialogs/NGameDialogBase.h"

class Button;
class Image;
class LinkText;
class LoopedCallback;
class NMainMailPage;
class RecyclingList;
class RewardRow;
class TabControl;
class Text;

// A mail in the list.
class NMainMailItem : public NComponentBase {
    DESCRIBED(NMainMailItem, NComponentBase)

public:
    void Init(const NJson::Mail& mail, NMainMailPage& page);
    const RewardRow& Rewards() const { return *rewards; }

    // A text as it stands, or by its id with {"p": [...]}.
    static void SetLableString(Text& label, std::string text, const std::string& textId, const JsonNode& params);

private:
    bool HasLetter() const { return !_mail.content.message.empty() || !_mail.content.message_id.empty(); }

    Ref<Text> titleLabel, dateLabel, buttonLabel;
    Ref<Image> iconImg;
    Ref<RewardRow> rewards;
    Ref<SceneObject> expiredObj;
    Ref<Text> expiredText;
    Ref<Button> button;

    NJson::Mail _mail;
    Ref<NMainMailPage> _page;
    Ref<LoopedCallback> expiredTimer;

    void OnWake() override;
    void ShowIcon();
    void RefreshExpiredUi();
    bool ShowExpiry() const;  // true when it is over
    void OnButton();
};

// The mails of one kind. It decides which of them can be collected now, and says why the others can't.
class NMainMailPage : public NComponentBase {
    DESCRIBED(NMainMailPage, NComponentBase)

public:
    void Init(std::vector<NJson::Mail> mails, const char* mailType);
    bool HasMails() const { return !_mails.empty(); }
    void Select();  // the player looks at it
    void ConsumeMail(const NJson::Mail& mail);

private:
    Ref<RecyclingList> listView;
    Ref<SceneObject> emptyObject, collectAll;
    Ref<SceneObject> redPoint, numRoot;  // on its tab
    Ref<Text> numLabel;

    std::vector<NJson::Mail> _mails;
    std::string _mailType;
    int _energyCount = 0;   // accepted in this go
    bool _hasHint = false;  // one refusal is enough to read

    void OnCollectAll();
    void Collect(const std::vector<std::string>& ids);
    void Fly(const NChestUtils::Rewards& rewards, bool explainsCoins) const;
    bool CheckAndConsumeMail(const NJson::Mail& mail);
    bool Refuse(const char* reason);
    void UpdateNumber();
    bool IsShowMailExpiredWarningRedTips() const;
};

// The letter box: what the makers send, hearts from friends, and hearts from the team.
class NMainInboxDialog : public NGameDialogBase {
    DESCRIBED(NMainInboxDialog, NGameDialogBase)

public:
    void Init(const std::vector<NJson::Mail>& mails);  // again when others came
    // What is lost soon comes first, then the newest.
    static std::vector<NJson::Mail> GetMailsByMailType(const std::vector<NJson::Mail>& mails,
                                                       std::string_view mailType);

private:
    Ref<TabControl> tabs;
    Ref<NMainMailPage> systemPage, friendPage, brandPage;
};

// A mail to read.
class NMainInboxDetailDialog : public NGameDialogBase {
    DESCRIBED(NMainInboxDetailDialog, NGameDialogBase)

public:
    // `onCollect`: the player has read it, and takes what is in it.
    void Init(const NJson::Mail& mail, std::function<void()> onCollect);

private:
    Ref<Text> titleLabel, buttonLabel;
    Ref<LinkText> messageLabel;
    Ref<RewardRow> rewards;
    Ref<SceneObject> itemRoot;

    bool _needUpdate = false;
    std::function<void()> _onCollect;

    void OnWake() override;
    void OnCollect();
};
