/*
 * Keeps the player's mails in _mails, shows their number and mark on the main screen, collects
 * their rewards and sends mails to others. After a login the copy on the device comes first and
 * the servers' list replaces it. Both go through Take, which drops mails already collected.
 * ConsumeMails removes mails, grants what they bring and remembers their ids until the servers
 * confirm them. A change of the list must be followed by MailsChanged, or the saved copy, the
 * count and the mark fall behind.
 */
#include "events/rewards/mail/NMailLogic.h"

#include <algorithm>

#include "analytics/PlayerRecords.h"
#include "core/records/JsonObject.h"
#include "core/time/NTimeUtils.h"
#include "engine/assets/Files.h"
#include "engine/device/Device.h"
#include "engine/device/Settings.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "events/rewards/mail/MailEvents.h"
#include "events/rewards/mail/NMainInboxDialog.h"
#include "home/main/NMenuButtonManager.h"
#include "network/NGameNetwork.h"
#include "runtime/GameEvents.h"
#include "runtime/LoginEvents.h"
#include "runtime/NGameRuntime.h"
#include "sdk/SocialEvents.h"
#include "tables/ConfigTables.h"
#include "tables/ItemTables.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/EnergyData.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Items.h"
#include "userdata/rewards/NProfileData.h"
#include "userdata/rewards/NUserMailData.h"

DESCRIBE(NMailLogic) {}
DESCRIBE(NMailCountLabel) {
    FIELD(numLabel);
    OPTIONAL_FIELD(numRoot);
}

void NMailCountLabel::OnStart() {
    Listen<MailCount>([this](const auto& event) {
        numLabel->SetText(NumberText(event.count));
        // The root is optional; with it the whole badge disappears at 0.
        if (numRoot) numRoot->SetActive(event.count > 0);
    });
}

using NJson::Mail;
using NJson::MailContent;

static NUserData& User() { return *NGameRuntime::UserData(); }
static NUserMailData& Record() { return User().userMailData(); }
static int EnergyItem() { return NGameTableTools::GetItemIdOfType(ItemType::ENERGY); }

void NMailLogic::registerEvents() {
    NMenuButtonManager::Instance().SetVisible(MenuButtonId::MAIL, true);
    Listen<LoginFinished>([this](const auto&) {
        // The saved mails fill the list until the servers answer, or for good if the fetch fails.
        LoadCacheMail();
        FetchMailFromServer();
    });
    Listen<GameToHome>([this](const auto&) {
        if (!NGameRuntime::Instance()->IsOffline()) FetchMailFromServer();
    });
    Listen<MailFetchFromServer>([this](const auto&) { FetchMailFromServer(); });
    Listen<MailShowDialog>([this](const auto&) { OpenInbox(); });
    Listen<MailRead>([](const auto& event) { Record().AddReadIds(event.ids); });
    Listen<RefreshMailExpiredRecord>([this](const auto& event) { RefreshMailExpireWarning(event.mailType); });
    Listen<NormalDayRefresh>([](const auto&) { Record().UpdateDate(); });
    // The count is worked out from the list when asked for, so listeners learn of a change only
    // through NotifyProperty.
    DefineProperty<MailCount>([this] { return MailCount::Create(_mails.size()); });
    ListenForSenders();
}

void NMailLogic::OpenInbox() {
    const auto inbox = NUIManager::Instance()->PushDialog<NMainInboxDialog>("Main_Inbox_Dialog");
    // Shows the mails known so far; when the fetch below succeeds, Take fills the open inbox
    // again.
    if (inbox) inbox->Init(_mails);
    FetchMailFromServer();
}

// The mails ----------------------------------------------------------------------------------------------------------

static std::string CacheFile() { return files::PersistentFolder() + "/mail" + Device::Id(); }

void NMailLogic::LoadCacheMail() {
    // A missing file counts as an empty text. Of the mails read, those without a receiver stay,
    // whoever is playing.
    const std::string text = files::Read(CacheFile()).value_or("");
    std::vector<Mail> mails;
    for (const JsonNode& json : JsonNode::Parse(text)["mails"])
        if (Mail mail; mail.ReadJson(json)) mails.push_back(std::move(mail));
    // The file is the device's: those of another player, who has played here, are not this one's.
    std::erase_if(mails, [](const Mail& mail) { return !mail.to.empty() && mail.to != User().GetUserId(); });
    // The file may be older than the last collecting, and Take sifts out what has been collected
    // since.
    Take(std::move(mails));
    NotifyProperty<MailCount>();
}

void NMailLogic::SaveCachedMail() const {
    JsonNode mails = JsonNode::Array();
    for (const Mail& mail : _mails) mails.Add(mail.WriteJson());
    files::Write(CacheFile(), JsonObject({{"mails", std::move(mails)}}).Print());
}

void NMailLogic::FetchMailFromServer() {
    // One request at a time: a call during a load is dropped. The answer clears the flag before it
    // looks at `ok`, so a failed load can be tried again and the old list stays.
    if (std::exchange(_isLoading, true)) return;
    NGameNetwork::Instance()->LoadMail(Bind(this, [this](bool ok, const std::vector<Mail>& mails) {
        _isLoading = false;
        if (!ok) return;
        Take(mails);
        ShrinkMailData();
        MailsChanged();
    }));
}

// Friends write their mails themselves: they bring hearts, and nothing else.
static void KeepHeartsOnly(MailContent& mail) {
    // A friend's mail with 5 coins and one heart keeps just the heart. Mails of other types pass
    // unchanged.
    if (mail.type == MailContent::MailTypeFriendEnergy && mail.data)
        std::erase_if(mail.data->rewards, [](const auto& reward) { return reward.itemId != EnergyItem(); });
}

void NMailLogic::Take(std::vector<Mail> mails) {
    // The servers may still send a mail that was collected here, until they have taken note of it;
    // without this it could be collected twice.
    std::erase_if(mails, [](const Mail& mail) { return Record().IsConsumedId(mail.id); });
    for (Mail& mail : mails) KeepHeartsOnly(mail.content);
    _mails = std::move(mails);
    if (const auto inbox = NUIManager::Instance()->FindDialogByName("Main_Inbox_Dialog"))
        inbox->GetComponent<NMainInboxDialog>()->Init(_mails);
}

// The servers forget a mail once they know that it was read; then its id is of no use here any more.
void NMailLogic::ShrinkMailData() {
    const auto& all = Record().ConsumedIds();
    if (all.size() <= keptIds) return;
    // The ids at the front go first: with keptIds at 100 and 130 ids, 30 are reported. They are
    // copied because `all` is a reference to the live list, which changes before or while the
    // answer comes.
    const std::vector<std::string> oldest(all.begin(), all.end() - keptIds);
    NGameNetwork::Instance()->ReadMail(oldest, Bind(this, [oldest](bool ok) {
                                           // After a failure the ids stay and are reported again
                                           // with a later fetch.
                                           if (!ok) return;
                                           for (const std::string& id : oldest) Record().RemoveConsumedId(id);
                                       }));
}

void NMailLogic::MailsChanged() {
    SaveCachedMail();
    NotifyProperty<MailCount>();
    RefreshMenuNotify();
}

// Collecting ---------------------------------------------------------------------------------------------------------

// By the reason of the grant: boosters have one of their own in some mails.
using Gains = OrderedMap<std::string, OrderedMap<int, int>>;

// Adds up equal items over several mails: 3 and 2 of one item under the same reason become 5.
// Unknown items and counts below 1 are passed over.
static void AddGains(const NJson::MailData& data, Gains& gains) {
    for (const auto& [itemId, count] : data.rewards) {
        const auto item = NTableManager::GetItemByID(itemId);
        if (!item || count < 1) continue;
        const bool isBooster = item->Type == ItemType::BOOSTER;
        const std::string& slot = data.extra["slot"].Text();
        // Only boosters follow the slot of the mail; coins in the same mail are still booked under
        // "mail".
        gains[isBooster && !slot.empty() ? slot : "mail"][itemId] += count;
    }
}

static NChestUtils::Rewards Grant(const Gains& gains) {
    const int exchange = NGameRuntime::GameConfig()->MailFurnitureExchangeCoin;
    NChestUtils::Rewards all;
    for (const auto& [slot, items] : gains) {
        NChestUtils::Rewards rewards;
        for (const auto& [item, count] : items) {
            bool isOwned = false;  // coins come instead
            // Sets isOwned through its second argument, which is why the result isn't used.
            NGameTableTools::IsItemFurnitureOrGroup(item, isOwned);
            const int id = isOwned ? NGameTableTools::GetItemIdOfType(ItemType::COIN) : item;
            rewards.push_back({NTableManager::GetItemByID(id), isOwned ? exchange : count});
        }
        // A grant carries a single reason, so each slot is granted by itself. The rewards are
        // moved to `all` only afterwards, as the grant still needs them.
        NChestUtils::Grant(rewards, slot);
        std::ranges::move(rewards, std::back_inserter(all));
    }
    return all;
}

// Grants only for mails that are in the list. Each is erased as soon as it is counted, so an id
// given twice, or a second call, brings nothing more.
NChestUtils::Rewards NMailLogic::ConsumeMails(const std::vector<std::string>& ids) {
    Gains gains;
    const size_t before = _mails.size();
    for (const std::string& id : ids) {
        const auto mail = std::ranges::find(_mails, id, &Mail::id);
        if (mail == _mails.end()) continue;
        if (mail->content.data) AddGains(*mail->content.data, gains);
        _mails.erase(mail);
    }
    // No mail was found, so nothing is granted, saved or sent.
    if (_mails.size() == before) return {};
    auto rewards = Grant(gains);
    // Recorded before the servers are told: a fetch already under way may bring these mails back,
    // and Take then drops them.
    Record().AddConsumeIds(ids);
    MailsChanged();
    // The answer isn't needed, because ShrinkMailData reports the recorded ids again once there
    // are too many.
    NGameNetwork::Instance()->ReadMail(ids, [](bool) {});
    return rewards;
}

// The mark on the main screen ----------------------------------------------------------------------------------------

void NMailLogic::RefreshMenuNotify() const {
    NMenuButtonManager::Instance().SetNotify(
        MenuButtonId::MAIL, HasUnclaimedFriendEnergyMail() || HasUnreadSystemMail() || HasMailExpireWarning());
}

bool NMailLogic::HasUnclaimedFriendEnergyMail() const {
    const int limit = NGameRuntime::GameConfig()->FriendEverydayEnergyLimit;
    const int limitOfTeam = NGameRuntime::GameConfig()->BrandEverydayEnergyLimit;
    const auto& energy = User().energyData();
    return std::ranges::any_of(_mails, [&](const Mail& mail) {
        // Help from the team counts only while there is room for a heart and the day's limit isn't
        // reached.
        if (mail.content.type == MailContent::MailTypeBrandEnergy)  // he has asked for it
            return energy.curValue() < energy.MaxEnergy() && Record().TodayReceivedBrandEnergy() < limitOfTeam;
        if (mail.content.type != MailContent::MailTypeFriendEnergy) return false;
        int hearts = 0;
        // All counts can be added as hearts, since Take has removed other items from friends'
        // mails.
        if (mail.content.data)
            for (const auto& reward : mail.content.data->rewards) hearts += reward.itemCount;
        // With a limit of 20, one heart and 18 received today make 19, which is enough by itself.
        // Once the limit is reached, the mail counts only if its hearts leave him below the
        // maximum.
        return hearts + Record().TodayReceivedEnergy() < limit || energy.curValue() + hearts < energy.MaxEnergy();
    });
}

bool NMailLogic::HasUnreadSystemMail() const {
    return std::ranges::any_of(_mails, [](const Mail& mail) {
        return mail.content.type == MailContent::MailTypeSystem && !Record().IsReadId(mail.id);
    });
}

// The warning is silenced by type and day, not by mail: a second mail of a type seen today doesn't
// bring it back.
bool NMailLogic::HasMailExpireWarning() const {
    return std::ranges::any_of(_mails, [](const Mail& mail) {
        return mail.IsMailExpireWarning() && !IsTodayRecordMailExpireWarning(mail.content.type);
    });
}

// The day of the servers' calendar on which the player has seen it, as a number.
static std::string WarningKey(std::string_view mailType) { return Format("show_mail_expire_warning_{0}", mailType); }
static int Today() { return NTimeUtils::TimeToDateInt(NTimeUtils::GetServerUTCTime()); }

bool NMailLogic::IsTodayRecordMailExpireWarning(std::string_view mailType) {
    // A mail without a type is never silenced. On the next day the stored number no longer equals
    // Today, so the warning returns by itself.
    return !mailType.empty() && Settings::GetInt(WarningKey(mailType)) == Today();
}

void NMailLogic::RefreshMailExpireWarning(const std::string& mailType) const {
    // Stored first, because the refresh below reads it.
    Settings::Set(WarningKey(mailType), Today());
    RefreshMenuNotify();
}

// To other players ---------------------------------------------------------------------------------------------------

void NMailLogic::ListenForSenders() {
    Listen<SocialProps::UserInfo<NSocialFB>>([this](const auto& event) {
        socialInfo = {event._id, event._name, event._picture};
    });
    Listen<MailSend>(
        [this](const auto& event) { NGameNetwork::Instance()->SendMail(WithSender(event.mailContent), event.to, 0); });
    Listen<MailSendMultiple>([this](const auto& event) {
        NGameNetwork::Instance()->SendMails(WithSender(event.mailContent), event.to, 0, event.callback);
    });
    Listen(&NMailLogic::OnSendEnergy);
}

MailContent NMailLogic::WithSender(MailContent mail) const {
    // Replaces a sender that the caller may have set. Without a linked social account the mail
    // carries only the player's id and avatar 0.
    mail.from = NJson::MailFromData{.id = User().GetUserId(), .iconId = 0};
    if (!socialInfo.id.empty()) {
        mail.from->name = socialInfo.name;
        mail.from->img = socialInfo.picture;
        mail.from->iconId = User().profileData().iconId();
    }
    return mail;
}

void NMailLogic::OnSendEnergy(const MailSendEnergy& event) {
    MailContent mail{.type = event.mailType, .data = NJson::MailData{.rewards = {{EnergyItem(), 1}}}};
    // Goes through MailSendMultiple, whose listener fills in the sender. Count and callback are
    // copied, because the answer may come after `event` is gone.
    Send(MailSendMultiple::Create(std::move(mail), event.to, [count = event.to.size(), told = event.callback](bool ok) {
        // Reported only when the mails were sent, while the caller hears of a failure too.
        if (ok) NEventManager::Instance()->Send(NGB_SendEnergy::Create(count));
        if (told) told(ok);
    }));
}
