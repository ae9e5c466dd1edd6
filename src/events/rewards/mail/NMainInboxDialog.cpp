/*
 * Splits the player's mails by type over three pages, shows them as rows, and collects what the
 * player takes. Init sorts the mails into the pages, and each page keeps its own copy and hands
 * one mail to each row. A press on a row goes back to its page, straight away or by way of the
 * letter dialog. The page checks room and daily limits, has NMailLogic grant the accepted ids,
 * lets the rewards fly, and then drops those mails from its list. A page's mails and its list
 * count must change together, because rows are built by index.
 */
#include "events/rewards/mail/NMainInboxDialog.h"

#include <algorithm>

#include "analytics/PlayerRecords.h"
#include "core/text/TimeTextUtils.h"
#include "core/time/NTimeUtils.h"
#include "core/time/NTimerManager.h"
#include "engine/base/Contains.h"
#include "engine/device/Device.h"
#include "engine/scene/Transform.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/RecyclingList.h"
#include "engine/ui/Text.h"
#include "events/rewards/mail/MailEvents.h"
#include "events/rewards/mail/NMailLogic.h"
#include "events/rewards/profile/NProfileHelper.h"
#include "home/rooms/FurnitureEvents.h"
#include "runtime/NGameConfig.h"
#include "runtime/NGameRuntime.h"
#include "runtime/PictureUtils.h"
#include "runtime/TextUtils.h"
#include "tables/ConfigTables.h"
#include "tables/ItemTables.h"
#include "tables/PlayerTables.h"
#include "ui/common/NCommonGetRewardDialog.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"
#include "ui/rewards/NSimpleRewardItem.h"
#include "ui/rewards/RewardRow.h"
#include "ui/widgets/TabControl.h"
#include "userdata/EnergyData.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Items.h"
#include "userdata/rewards/NProfileData.h"
#include "userdata/rewards/NUserMailData.h"

using NJson::Mail;
using NJson::MailContent;

DESCRIBE(NMainInboxDialog) {
    FIELD(tabs);
    FIELD(systemPage);
    FIELD(friendPage);
    FIELD(brandPage);
}

// The pointer is followed unchecked, so the user data must exist before any page is filled.
static NUserData& User() { return *NGameRuntime::UserData(); }

// Builds a mail for the samples. The time of creation is counted back from now, so the dates and
// the order of the list stay the same relative to the day on which the sample is opened.
static Mail Letter(const char* id, const char* json, int daysAgo) {
    Mail mail;
    mail.id = id;
    mail.content.ReadJson(JsonNode::Parse(json));
    mail.createdTime = NTimeUtils::StableServerTime() - daysAgo * GameUtils::ONE_DAY;
    return mail;
}

SAMPLE(Main_Inbox_Dialog) {
    std::vector<Mail> mails = {
        Letter("1", R"({"type":"system","title":"Your Prize in the Plane Cup","message":"You came second!",
            "data":{"rewards":[{"id":1,"count":500},{"id":2,"count":8}],"extra":{"slot":"level"}}})",
               0),
        Letter("2", R"({"type":"system","title":"Happy Holidays!","message":"Merry days to you and Biscuit.",
            "data":{"rewards":[{"id":2,"count":10}]}})",
               2),
        Letter("3", R"({"type":"system","title":"The Winter Lodge Is Open","message":"Come and see it!"})", 25),
        Letter("4", R"({"type":"friend_energy","from":{"name":"Poppy"},"data":{"rewards":[{"id":3,"count":1}]}})", 0),
        Letter("5",
               R"({"type":"guild_help","from":{"name":"Hazel","img":"4"},"data":{"rewards":[{"id":3,"count":1}]}})",
               0)};
    // Two days and an hour is just above the border in ShowExpiry, so a warning on this mail reads
    // as 2 days, and turns into a clock an hour later.
    mails[0].expiredTime = NTimeUtils::StableServerTime() + 2 * GameUtils::ONE_DAY + GameUtils::ONE_HOUR;
    NUIManager::Instance()->PushDialog<NMainInboxDialog>(name)->Init(mails);
}

// A long list, each mail a day older than the one before, to see rows being reused while
// scrolling.
SAMPLE(Main_Inbox_Dialog, full) {
    std::vector<Mail> mails;
    for (int i = 0; i < 300; ++i)
        mails.push_back(Letter(NumberText(i).c_str(),
                               R"({"type":"system","title":"Happy Holidays!","message":"Merry days!",
            "data":{"rewards":[{"id":2,"count":10},{"id":1,"count":100}]}})",
                               i));
    NUIManager::Instance()->PushDialog<NMainInboxDialog>(name)->Init(mails);
}

SAMPLE(Main_Inbox_Dialog, empty) { NUIManager::Instance()->PushDialog<NMainInboxDialog>(name)->Init({}); }

// --- The dialog -----------------------------------------------------------------------------------------------------

std::vector<Mail> NMainInboxDialog::GetMailsByMailType(const std::vector<Mail>& mails, std::string_view mailType) {
    std::vector<Mail> chosen;
    std::ranges::copy_if(mails, std::back_inserter(chosen),
                         [mailType](const Mail& mail) { return mail.content.type == mailType; });
    // The pairs compare by their first half, and false sorts before true, so urgent mails lead.
    // Among them the least time left wins; the others use the negated creation time, so the newest
    // wins. For example (false, 3600), (false, 7200), (true, -2000), (true, -1000) is the finished
    // order. Being stable, the sort leaves equal mails as they came.
    std::ranges::stable_sort(chosen, {}, [](const Mail& mail) {
        const bool isUrgent = mail.IsMailExpireWarning();
        return std::pair(!isUrgent, isUrgent ? mail.GetExpireCountDown() : -mail.createdTime);
    });
    return chosen;
}

void NMainInboxDialog::Init(const std::vector<Mail>& mails) {
    // The order of the pages and of the types must match the order of the tabs, since the same
    // index is used for all three.
    const Ref<NMainMailPage> pages[] = {systemPage, friendPage, brandPage};
    const char* types[] = {MailContent::MailTypeSystem, MailContent::MailTypeFriendEnergy,
                           MailContent::MailTypeBrandEnergy};
    int first = 0;
    // Counting down leaves the lowest page that has mails: with mails on pages 1 and 2, first
    // becomes 2 and then 1. With no mails at all it stays 0.
    for (int i = 3; i-- > 0;) {
        pages[i]->Init(GetMailsByMailType(mails, types[i]), types[i]);
        if (pages[i]->HasMails()) first = i;
    }
    // Set before SetSelect below, so that a change of tab made there already finds the handler.
    tabs->SelectChanged = [this](int index) {
        const Ref<NMainMailPage> shown[] = {systemPage, friendPage, brandPage};
        shown[index]->Select();
    };
    // When the dialog is filled again, the player stays on his tab as long as it still has mails.
    // A negative index is passed over, as it can't be looked up in pages.
    if (const int current = tabs->CurrentIndex(); current >= 0 && pages[current]->HasMails()) first = current;
    tabs->SetSelect(first);
    // The friend tab is there only while it has mails. When it is hidden, first can't be 1,
    // because first is either 0 or a page that has mails.
    friendPage->HasMails() ? tabs->ShowTab(1) : tabs->HideTab(1, first);
}

// --- A page ---------------------------------------------------------------------------------------------------------

DESCRIBE(NMainMailPage) {
    FIELD(listView);
    FIELD(emptyObject);
    FIELD(collectAll);
    FIELD(redPoint);
    FIELD(numRoot);
    FIELD(numLabel);
    HANDLER(OnCollectAll);
}

void NMainMailPage::Init(std::vector<Mail> mails, const char* mailType) {
    // Must come before the list is told its count, because the row builder reads _mails. The
    // builder is handed over once, at the first Init; later calls change the count alone, and the
    // builder finds the new mails through this.
    _mails = std::move(mails);
    _mailType = mailType;
    if (listView->IsStarted())
        listView->SetCount(static_cast<int>(_mails.size()), false);
    else
        listView->Start(static_cast<int>(_mails.size()), [this](RecyclingList& list, int index) {
            const auto row = list.NewRow("mail");
            row->GetComponent<NMainMailItem>()->Init(_mails.at(static_cast<size_t>(index)), *this);
            return row;
        });
    UpdateNumber();
}

// Select sends RefreshMailExpiredRecord for this type, which is the counterpart of the record
// asked for here.
bool NMainMailPage::IsShowMailExpiredWarningRedTips() const {
    return std::ranges::any_of(_mails, &Mail::IsMailExpireWarning) &&
           !NMailLogic::IsTodayRecordMailExpireWarning(_mailType);
}

void NMainMailPage::UpdateNumber() {
    // One unread id is enough for the red point; mails about to be lost can light it too, even
    // when all have been read.
    const bool hasNew =
        std::ranges::any_of(_mails, [](const Mail& mail) { return !User().userMailData().IsReadId(mail.id); });
    numRoot->SetActive(HasMails());
    numLabel->SetText(NumberText(_mails.size()));
    redPoint->SetActive(hasNew || IsShowMailExpiredWarningRedTips());
    emptyObject->SetActive(!HasMails());
    listView->sceneObject().SetActive(HasMails());
    // Letters without a reward don't bring up the button, since OnCollectAll would pass them over.
    collectAll->SetActive(std::ranges::any_of(_mails, &Mail::HasRewards));
}

// Looking at the tab counts as reading every mail on it, also those further down the list. The red
// point is put out directly, without waiting for what the two events change.
void NMainMailPage::Select() {
    std::vector<std::string> ids;
    for (const Mail& mail : _mails) ids.push_back(mail.id);
    Send(MailRead::Create(std::move(ids)));
    if (IsShowMailExpiredWarningRedTips()) Send(RefreshMailExpiredRecord::Create(_mailType));
    redPoint->SetActive(false);
}

// --- Collecting -----------------------------------------------------------------------------------------------------

static bool CheckUnknownItem(const Mail& mail) {
    // HasRewards is asked first because data is followed unchecked after it. One item that the
    // tables don't know makes the whole mail uncollectable.
    return mail.HasRewards() && std::ranges::any_of(mail.content.data->rewards, [](const auto& reward) {
               return !NTableManager::GetItemByID(reward.itemId);
           });
}

// Answers the first positive count of the energy item, or 0 when the mail has no data or no
// hearts. CheckAndConsumeMail takes 0 to mean that no limit applies.
static int EnergyIn(const Mail& mail) {
    if (!mail.content.data) return 0;
    const int hearts = NGameTableTools::GetItemIdOfType(ItemType::ENERGY);
    for (const auto& [itemId, count] : mail.content.data->rewards)
        if (itemId == hearts && count > 0) return count;
    return 0;
}

// The answer is false every time, so a check can return it directly. The exchange lets the first
// refusal speak and keeps the later ones quiet until Collect resets the flag.
bool NMainMailPage::Refuse(const char* reason) {
    if (!std::exchange(_hasHint, true)) GameUtils::Prompt(reason);
    return false;
}

// Hearts must have room, and only so many come from others each day.
bool NMainMailPage::CheckAndConsumeMail(const Mail& mail) {
    // Refused without a hint here; the row's button is what tells the player that he needs an
    // update.
    if (CheckUnknownItem(mail)) return false;
    const int hearts = EnergyIn(mail);
    if (hearts == 0) return true;
    const auto& energy = User().energyData();
    // _energyCount stands for hearts accepted in this go but not yet granted. With 3 hearts, a
    // maximum of 5 and mails of 1 heart each, the first two pass (4, then 5), and the third would
    // make 6 and is refused.
    if (energy.hasUnlimitedEnergy() || energy.curValue() + _energyCount + hearts > energy.MaxEnergy())
        return Refuse("TID_UI_ENERGY_IS_FULL");
    const auto config = NGameRuntime::GameConfig();
    const auto& record = User().userMailData();
    // The day's record is written after the whole go, so the hearts accepted so far must be added
    // here as well. Hearts in system mails need room but have no daily limit.
    if (_mailType == MailContent::MailTypeFriendEnergy &&
        record.TodayReceivedEnergy() + _energyCount + hearts > config->FriendEverydayEnergyLimit)
        return Refuse("TID_UI_FRIEND_ENERGY_IS_LIMITED");
    if (_mailType == MailContent::MailTypeBrandEnergy &&
        record.TodayReceivedBrandEnergy() + _energyCount + hearts > config->BrandEverydayEnergyLimit)
        return Refuse("TID_CODE_BRAND_ENERGY_INBOX_LIMIT");
    // Reached when every check has passed, so a refused mail uses up nothing and a smaller one
    // after it may still fit.
    _energyCount += hearts;
    return true;
}

// Goes by the id, so a single mail meets the same checks as many, and one that has left the page
// in the meantime is passed over.
void NMainMailPage::ConsumeMail(const Mail& mail) { Collect({mail.id}); }

// Letters without a present stay until they are read.
void NMainMailPage::OnCollectAll() {
    // Each id goes in at the front, so mails shown as A, B, C are tried as C, B, A. The order
    // decides which of them get the last of the room.
    std::vector<std::string> ids;
    for (const Mail& mail : _mails)
        if (mail.HasRewards()) ids.insert(ids.begin(), mail.id);
    Collect(ids);
}

// The furniture in it; 0: none.
static int FurnitureIn(const Mail& mail, bool& isOwned) {
    // Looks at the first reward alone. The helper reports through isOwned, which Collect reads
    // even when the answer is an item.
    const int item = mail.HasRewards() ? mail.content.data->rewards.front().itemId : 0;
    return NGameTableTools::IsItemFurnitureOrGroup(item, isOwned) ? item : 0;
}

void NMainMailPage::Collect(const std::vector<std::string>& ids) {
    // Both belong to one go. Left over from the last one, they would count old hearts against the
    // limits and swallow the first hint.
    _energyCount = 0;
    _hasHint = false;
    std::vector<std::string> accepted;
    std::vector<int> furniture;
    bool hasCoinsInstead = false;
    for (const std::string& id : ids) {
        // An id that is no longer on the page, such as from a second press on the same mail, is
        // skipped.
        const auto mail = std::ranges::find(_mails, id, &Mail::id);
        if (mail == _mails.end() || !CheckAndConsumeMail(*mail)) continue;
        accepted.push_back(id);
        bool isOwned = false;
        // Furniture that the player already has leads to the explanation of the coins in Fly; new
        // furniture is kept for its guide after the rewards have started to fly.
        if (const int item = FurnitureIn(*mail, isOwned); isOwned)
            hasCoinsInstead = true;
        else if (item)
            furniture.push_back(item);
        if (mail->content.data) Send(NGB_RankReward::Create(mail->content.data->extra, mail->content.message_params));
    }
    // When nothing was accepted or there is no logic, the daily records and the list stay as they
    // are.
    const auto logic = NGameRuntime::GetLogic<NMailLogic>();
    if (accepted.empty() || !logic) return;
    auto& record = User().userMailData();
    // The hearts of the whole go are added to the day's count once, under the page's own type.
    if (_mailType == MailContent::MailTypeFriendEnergy)
        record.SetTodayReceivedEnergy(record.TodayReceivedEnergy() + _energyCount);
    if (_mailType == MailContent::MailTypeBrandEnergy)
        record.SetTodayReceivedBrandEnergy(record.TodayReceivedBrandEnergy() + _energyCount);

    // The grant comes before the flight, and the flight before the mails are erased, because Fly
    // looks for its starting points in the rows still on show.
    const auto rewards = logic->ConsumeMails(accepted);
    Fly(rewards, hasCoinsInstead);
    for (const int item : furniture) Send(ShowFurnitureGuide::Create(item));
    // Erased by id, then the count and the labels follow, so that no row is built for an index
    // beyond the end.
    std::erase_if(_mails, [&](const Mail& mail) { return Contains(accepted, mail.id); });
    listView->SetCount(static_cast<int>(_mails.size()), false);
    UpdateNumber();
}

// From where the player sees it. Coins that come in the place of furniture are explained first.
void NMainMailPage::Fly(const NChestUtils::Rewards& rewards, bool explainsCoins) const {
    // Searches only the rows on show, and takes the first tile with the item. A reward whose row
    // is scrolled away flies from the list itself.
    const auto tileOf = [this](int item) -> Ref<Component> {
        for (const auto& row : listView->ShownRows())
            for (const auto& tile : row->GetComponent<NMainMailItem>()->Rewards().Tiles())
                if (tile->ItemId == item) return tile;
        return listView;
    };
    // Spreads the flights: the first starts at 0, the second at 0.1, the third at 0.2. Coins
    // explained in a dialog take no turn.
    float after = 0;
    for (const auto& [item, count, chest, payout] : rewards) {
        if (explainsCoins && item->Type == ItemType::COIN) {
            // The callback does nothing when called; it holds a copy of the payout for as long as
            // the callback itself is kept.
            const auto dialog = NCommonGetRewardDialog::Show(item, count, true, [payout = payout] {});
            if (dialog) NLocalizeLabel::SetText(dialog->messageLabel, "TID_UI_MAIL_FURNITURE_COMMON_REWARD_DESC");
            continue;
        }
        payout.FlyFrom(tileOf(item->Id)->transform().Position(), {.after = after, .showsCounter = true});
        after += 0.1f;
    }
}

// --- A mail in the list ---------------------------------------------------------------------------------------------

DESCRIBE(NMainMailItem) {
    FIELD(titleLabel);
    FIELD(dateLabel);
    FIELD(buttonLabel);
    FIELD(iconImg);
    FIELD(rewards);
    FIELD(expiredObj);
    FIELD(expiredText);
    FIELD(button);
}

void NMainMailItem::OnWake() {
    // Added here and not in Init, because a row is filled many times and each filling would add
    // another click. The handler reads _mail when pressed, so it acts on the mail shown at that
    // moment.
    button->onClick.Add(Bind(this, [this] { OnButton(); }));
}

// For showing only; what is paid out comes from ConsumeMails. Without data the row of rewards is
// empty.
static NChestUtils::Rewards RewardsOf(const Mail& mail) {
    NChestUtils::Rewards rewards;
    if (mail.content.data)
        for (const auto& [itemId, count] : mail.content.data->rewards) NChestUtils::Add(rewards, itemId, count);
    return rewards;
}

void NMainMailItem::Init(const Mail& mail, NMainMailPage& page) {
    // A copy, since the page erases and replaces its mails while rows are still about.
    _mail = mail;
    _page = &page;
    const MailContent& content = mail.content;
    if (content.type == MailContent::MailTypeFriendEnergy)
        NLocalizeLabel::SetText(titleLabel, "TID_CODE_INBOX_FRIEND_ENERGY_GET", content.from->name);
    else if (content.type == MailContent::MailTypeBrandEnergy)
        NLocalizeLabel::SetText(titleLabel, "TID_CODE_INBOX_BRAND_INFO", content.from->name);
    else
        SetLableString(*titleLabel, content.title, content.title_id, content.title_params);
    dateLabel->SetText(GameUtils::GetLocalizedDate(NTimeUtils::TimeStampToLocalTime(mail.createdTime)));
    // OnButton asks HasLetter too, so the label and what the press does agree.
    NLocalizeLabel::SetText(buttonLabel, HasLetter() ? "Open" : "Collect");
    rewards->Show(RewardsOf(mail));
    ShowIcon();
    RefreshExpiredUi();
}

// Addresses turn blue and can be followed; everything else stays as it was written.
static std::string WithLinks(std::string text) {
    constexpr std::string_view open = "<url>", close = "</url>";
    // With an opening tag at 10 and an address of 20 characters, end is 35 and the 31 characters
    // from 10 on are replaced. The search goes on behind the new link, so it can't find its own
    // output. A tag that is never closed ends the loop and stays in the text.
    for (size_t begin = 0; (begin = text.find(open, begin)) != text.npos;) {
        const size_t end = text.find(close, begin);
        if (end == text.npos) break;
        const std::string address = text.substr(begin + open.size(), end - begin - open.size());
        const std::string link = Format("<link={0}><color=#0765cdff>{0}</color></link>", address);
        text.replace(begin, end + close.size() - begin, link);
        begin += link.size();
    }
    return text;
}

void NMainMailItem::SetLableString(Text& label, std::string text, const std::string& textId, const JsonNode& params) {
    // Turns a written backslash and n into a real line break, before it is decided whether there
    // is a text at all.
    text = WithLinks(Replaced(std::move(text), "\\n", "\n"));
    if (!text.empty()) {
        // A text given as it stands must not be replaced by a translation, so the component for
        // that goes. The way by id below starts from the label itself and doesn't need the
        // component to be there.
        if (const auto other = label.GetComponent<NLocalizeLabel>()) other->Destroy();
        return label.SetText(text);
    }
    // The first four entries of p are passed on; further ones are ignored.
    const auto value = [&params](int i) { return params["p"][i].RawText(); };
    NLocalizeLabel::SetText(&label, textId, value(0), value(1), value(2), value(3));
}

// Whoever sent it; the makers' letters show what they bring.
void NMainMailItem::ShowIcon() {
    // Followed for system mails too, so from must point to something even when the mail names no
    // sender.
    const auto& from = *_mail.content.from;
    // A reused row still carries the icon of its last mail, so everything that may have been put
    // on it is cleared before a new one is chosen.
    GameUtils::ClearImageMap(iconImg);
    GameUtils::DeleteAvatarObjects(iconImg->sceneObject());
    iconImg->SetEnabled(true);
    iconImg->SetOverrideSprite("");
    int id = 0;
    const std::string& type = _mail.content.type;
    // Each type names its picture differently: brand mails have an avatar id written as a number
    // in img, friend mails have it in iconId, and for the rest iconId is an item id. An img of "4"
    // gives avatar 4; one that is no number gives none and goes on to the sprites below.
    const auto avatar = type == MailContent::MailTypeBrandEnergy
                            ? (ParseNumber(from.img, id) ? NProfileHelper::GetPlayerAvatarByID(id) : nullptr)
                        : type == MailContent::MailTypeFriendEnergy
                            ? NProfileHelper::GetPlayerAvatarByID(from.iconId)
                            : NGameTableTools::GetPlayerAvatarByItemId(from.iconId);
    // The avatar with the facebook icon id is not drawn from the tables; such a mail gets a
    // sprite, and over it the picture from img.
    if (avatar && avatar->Id != User().profileData().facebookIconId()) {
        GameUtils::ShowAvatar(avatar->Icon, *iconImg);
        return;
    }
    const bool isFromPlayer = _mail.content.type != MailContent::MailTypeSystem;
    const bool isPrize = _mail.content.data && !_mail.content.data->extra["slot"].Text().empty();
    // In the first sample, the mail with a slot gets the trophy, the one with plain rewards the
    // gift, and the one with none the envelope. The sprite is also what shows when img is empty.
    iconImg->SetSprite(isFromPlayer          ? "Avatar/on_its_way"
                       : !_mail.HasRewards() ? "Icon/button/mail"
                       : isPrize             ? "Icon/button/trophy"
                                             : "Icon/button/gift");
    if (!from.img.empty()) GameUtils::OverrideSpriteByURL(this, iconImg, from.img, true);
}

void NMainMailItem::RefreshExpiredUi() {
    // Without this a reused row would keep the timer of its former mail running beside the new
    // one.
    if (expiredTimer) std::exchange(expiredTimer, {})->Stop();
    const bool isShown = _mail.IsMailExpireWarning();
    expiredObj->SetActive(isShown);
    // The first call writes the text at once instead of a second later, and a timer is started
    // only if there is time left to count.
    if (isShown && !ShowExpiry())
        expiredTimer =
            &NTimerManager::ScheduleTimedCallback(sceneObject(), 1, Bind(this, [this] { return ShowExpiry(); }));
}

bool NMainMailItem::ShowExpiry() const {
    const int left = _mail.GetExpireCountDown();
    // Above two days the whole days are shown: 49 hours give 2. From exactly two days down it is a
    // clock whose hours run past 24, so 93784 seconds read 26:03:04.
    if (left > 2 * GameUtils::ONE_DAY)
        NLocalizeLabel::SetText(expiredText, "TID_CODE_MAIL_EXPIRE_WARNING_1", left / GameUtils::ONE_DAY);
    else
        NLocalizeLabel::SetText(expiredText, "TID_CODE_MAIL_EXPIRE_WARNING_2",
                                Format("{0:D2}:{1:D2}:{2:D2}", left / 3600, left / 60 % 60, left % 60));
    return left < 1;
}

void NMainMailItem::OnButton() {
    // Goes on after the hint: a mail with a letter can still be read, and one without is turned
    // down by the page's own check.
    if (CheckUnknownItem(_mail)) GameUtils::Prompt("TID_CODE_MAIL_UPDATE_NEED");
    // Page and mail are copied into the callback, because this row may show another mail by the
    // time the player closes the letter.
    std::function<void()> collect = Bind(_page.Get(), [page = _page, mail = _mail] { page->ConsumeMail(mail); });
    if (!HasLetter()) return collect();
    if (const auto letter = NUIManager::Instance()->PushDialog<NMainInboxDetailDialog>("Main_Inbox_Detail_Dialog"))
        letter->Init(_mail, collect);
}

// --- A mail to read -------------------------------------------------------------------------------------------------

DESCRIBE(NMainInboxDetailDialog) {
    FIELD(titleLabel);
    FIELD(messageLabel);
    FIELD(buttonLabel);
    FIELD(itemRoot);
    FIELD(rewards);
    HANDLER(OnCollect);
}

SAMPLE(Main_Inbox_Detail_Dialog) {
    const Mail mail =
        Letter("1", R"({"type":"system","title":"Happy Holidays!","message":"Merry days to you and Biscuit.
All news of the neighbourhood: <url>https://dwellwick.example/news</url>","data":{"rewards":[{"id":2,"count":10}]}})",
               0);
    NUIManager::Instance()->PushDialog<NMainInboxDetailDialog>(name)->Init(mail, {});
}

void NMainInboxDetailDialog::OnWake() {
    // The address arrives as WithLinks put it into the link, which is how it stood between the
    // tags.
    messageLabel->onLink.Add([](const std::string& address) { Device::OpenLink(address); });
}

void NMainInboxDetailDialog::Init(const Mail& mail, std::function<void()> onCollect) {
    _onCollect = std::move(onCollect);
    // Decided once here, so the label on the button and what OnCollect does can't differ.
    _needUpdate = CheckUnknownItem(mail);
    const MailContent& content = mail.content;
    NMainMailItem::SetLableString(*titleLabel, content.title, content.title_id, content.title_params);
    NMainMailItem::SetLableString(*messageLabel, content.message, content.message_id, content.message_params);
    itemRoot->SetActive(mail.HasRewards());
    rewards->Show(RewardsOf(mail));
    // The update comes before the rewards, as a mail with an unknown item has rewards too but
    // can't be collected.
    NLocalizeLabel::SetText(buttonLabel, _needUpdate         ? "TID_UI_UPDATE"
                                         : mail.HasRewards() ? "TID_UI_MAIL_DETAIL_COLLECT"
                                                             : "TID_UI_MAIL_DETAIL_CONFIRM");
}

void NMainInboxDetailDialog::OnCollect() {
    // The letter stays open and the mail uncollected, so the player finds both as they were.
    if (_needUpdate) {
        Device::OpenLink(NGameConfig::UpdateUrl());
        return;
    }
    // Also called for letters without rewards: they pass the page's checks and so leave the list
    // once confirmed. If the page refuses the mail, this dialog closes all the same and the mail
    // stays. The callback may be empty, as in the sample.
    if (_onCollect) _onCollect();
    OnClose();
}
