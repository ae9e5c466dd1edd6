/*
 * Runs the chat page of a team: the list of messages, the field to write in and the button that
 * asks for hearts. The page keeps its own list of messages with their row types, which Rebuild
 * makes from the cache of NBrandHelper and which the list control reads by index. Presses only
 * send events; the answers come back through the listeners set in OnWake, which release the locks
 * against double sending and refresh what is shown. The draft and the last message sent live in
 * NBrandHelper::Notes().
 */
#include "events/teams/NBrandChatPage.h"

#include <algorithm>

#include "core/text/TimeTextUtils.h"
#include "core/time/NTimeUtils.h"
#include "core/time/NTimerManager.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/InputField.h"
#include "engine/ui/RecyclingList.h"
#include "engine/ui/Text.h"
#include "events/teams/BrandEvents.h"
#include "events/teams/NBrandHelper.h"
#include "runtime/GameEvents.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "tables/ConfigTables.h"
#include "userdata/NUserData.h"
#include "userdata/teams/NBrandData.h"

DESCRIBE(NBrandChatPage) {
    FIELD(vScroller);
    FIELD(inputEdit);
    FIELD(txtNoMsg);
    FIELD(btnRequest);
    FIELD(btnRequestCD);
    FIELD(txtRequstNum);
    FIELD(txtRequestCD);
    HANDLER(OnSubmit);
    HANDLER(OnRequestForHelp);
    HANDLER(OnRequestCD);
}

void NBrandChatPage::OnWake() {
    // Called for a row whenever the list needs one. The type of the message names the template, so
    // each type needs a template of that name with an NBrandChatItemBase on it. After a change of
    // _chatInfos the list must be told the new count, or at() may throw for an old index.
    vScroller->Start(0, [this](RecyclingList& list, int index) {
        const auto& message = _chatInfos.at(static_cast<size_t>(index));
        const auto row = list.NewRow(ToText(message.msgType));
        row->GetComponent<NBrandChatItemBase>()->SetData(message);
        return row;
    });
    Listen<ChatListGot>([this](const auto& event) { Rebuild(event.force); });
    Listen(&NBrandChatPage::OnSetMsgInvisible);
    Listen(&NBrandChatPage::OnSetChatBattlePassMaxClaimedNum);
    // Two separate answers: this one empties the field, the next one allows sending again. Without
    // the first, the text stays for another try.
    Listen<BrandSendMsgDone>([this](const auto&) { inputEdit->SetText(""); });
    Listen<BrandSendMsgGot>([this](const auto&) { _sending = false; });
    Listen<HelpStateUpdate>([this](const auto&) {
        // Cleared before the refresh, which would otherwise still keep the button locked.
        _requestWaiting = false;
        RefreshButtonState();
        Rebuild(true);
    });
    Listen<NormalDayRefresh>([this](const auto&) { Send<GetSupportInfo>(); });
    Listen<OnGetBrandInfoResult>([this](const auto& event) {
        if (event.Result->Success()) Rebuild(true);
    });

    // The draft is put back before the limit is attached, so restoring it doesn't count as a
    // change by the player.
    inputEdit->SetText(NBrandHelper::Notes().lastUnsentMsg);
    BrandInput::Limit(*inputEdit, _inputLimit,
                      [](const std::string& text) { NBrandHelper::Notes().lastUnsentMsg = text; });
    RefreshButtonState();
    // The remaining wait is shown in seconds and no event reports its passing.
    NTimerManager::Repeat(*this, 1, [this] { RefreshButtonState(); });
}

// --- The list -------------------------------------------------------------------------------------------------------

static NBrandLogic::NBrandChatType TypeOf(const NBrandChatInfo& message) {
    using Type = NBrandLogic::NBrandChatType;
    // Only words and requests for help have a row of their own for the player's messages; system
    // messages and gifts look the same for everybody.
    const bool isOwn = message.user_id == NGameRuntime::UserData()->GetUserId();
    switch (message.msg_type) {
        case NBrandChatInfo::System:
            return Type::Sys;
        case NBrandChatInfo::Help:
            return isOwn ? Type::HelpSelf : Type::HelpOther;
        case NBrandChatInfo::Gift:
            return Type::BattlePass;
        default:
            return isOwn ? Type::Self : Type::Other;
    }
}

// What is new is shown at once. Without news the list stays where the player has it.
void NBrandChatPage::Rebuild(bool force) {
    const long long latest = NBrandHelper::latestChatSeqID();
    const bool hasNews = latest != _latestSeqId;
    // A hidden page leaves before it takes over the latest id, so the news still counts as news at
    // the next call when the page is open. It also doesn't reach ReadMsg, and the messages stay
    // unread.
    if (!IsActiveAndEnabled() || (!hasNews && !force)) return;
    _latestSeqId = latest;
    NBrandHelper::RefrshCachedChatInfos();
    _chatInfos.clear();
    // System messages without text are left out, as their rows would be blank.
    for (const auto& message : NBrandHelper::CachedChatInfos())
        if (const auto type = TypeOf(message); type != NBrandLogic::NBrandChatType::Sys || !message.Content().empty())
            _chatInfos.push_back({type, message});
    vScroller->SetCount(static_cast<int>(_chatInfos.size()), false);
    if (hasNews) vScroller->MoveTo(static_cast<int>(_chatInfos.size()) - 1);
    txtNoMsg->SetActive(_chatInfos.empty() && latest > 0);  // else it is still to come
    NBrandHelper::ReadMsg();
}

void NBrandChatPage::OnSetMsgInvisible(const BrandSetMsgInvisible& event) {
    // The id is copied out first, so the search doesn't depend on the message the event points to.
    // The list isn't scrolled afterwards.
    std::erase_if(_chatInfos, [id = event.chatInfo->global_seq_id](const auto& shown) {
        return shown.chatInfo.global_seq_id == id;
    });
    vScroller->SetCount(static_cast<int>(_chatInfos.size()), false);
}

void NBrandChatPage::OnSetChatBattlePassMaxClaimedNum(const SetChatBattlePassMaxClaimedNum& event) {
    // Bound by reference, as the page's own entries have to change. With both numbers equal, say 5
    // of 5, the row's test for free places fails and the gift can't be claimed.
    for (auto& [type, message] : _chatInfos)
        if (message.global_seq_id == event.seqId && message.user_id == event.createUserId && message.battle_pass_gift)
            message.battle_pass_gift->cur_award_times = message.battle_pass_gift->max_award_times;
    vScroller->RefreshShown();
}

// --- Writing --------------------------------------------------------------------------------------------------------

void NBrandChatPage::OnSubmit() {
    if (_sending || BrandInput::IsOffline()) return;
    const std::string text = inputEdit->GetText();
    // Trimmed only for this test; the text goes out with its spaces.
    if (Trimmed(text).empty()) return;
    const auto& notes = NBrandHelper::Notes();
    constexpr int shortWord = 5, aWhile = 120;  // characters, seconds
    // Only longer texts count as repeats. "hello" has 5 characters and may be sent again at once;
    // "hello!" has 6 and is refused after 60 seconds, but accepted after 120.
    const bool isRecent = NTimeUtils::StableServerTime() - notes.lastSentMsgTime < aWhile;
    if (text == notes.lastSentMsg && LengthUtf16(text) > shortWord && isRecent)
        return GameUtils::Prompt("TID_CODE_INPUT_REPEAT");
    _sending = true;
    Send(SendChatMsg::Create(text));
}

// --- Asking for hearts ----------------------------------------------------------------------------------------------

void NBrandChatPage::RefreshButtonState() {
    const int wait = NBrandHelper::RequestCD(), count = NBrandHelper::BrandData().TodayAcceptHelpCount();
    const int limit = NGameRuntime::GameConfig()->BrandEnergyLimit;
    const bool mayAsk = wait == 0 && count < limit && !_requestWaiting;
    // The timer calls this every second, so an unchanged state ends here. The exchange stores the
    // new state in the same step.
    if (std::exchange(_shownState, {wait, count, mayAsk}) == std::tuple(wait, count, mayAsk)) return;
    btnRequest->SetActive(mayAsk);
    btnRequestCD->SetActive(!mayAsk);
    const std::string counts = Format("{0}/{1}", count, limit);
    txtRequstNum->SetText(counts);
    // With 90 seconds to wait and 2 of 5 used, the time is shown. At 5 of 5 waiting wouldn't help,
    // so the count stands there instead.
    txtRequestCD->SetText(wait > 0 && count < limit ? GameUtils::DurationToHMS(wait) : counts);
}

void NBrandChatPage::OnRequestForHelp() {
    if (BrandInput::IsOffline()) return;
    // Set before sending: if the answer came during Send, setting it afterwards would lock the
    // button again. The refresh below then shows the lock without waiting for the timer.
    _requestWaiting = true;
    Send<RequestHelp>();
    RefreshButtonState();
}

void NBrandChatPage::OnRequestCD() {
    if (NBrandHelper::BrandData().TodayAcceptHelpCount() >= NGameRuntime::GameConfig()->BrandEverydayEnergyLimit)
        return GameUtils::Prompt("TID_CODE_BRAND_ENERGY_LIMIT");
    GameUtils::Prompt("TID_CODE_BRAND_ENERGY_COOLDOWN", GameUtils::DurationToHourOrMinute(NBrandHelper::RequestCD()));
}
