/*
 * Shows the rank list, lets the player watch his climb, and settles a run that is over. Each
 * showing is one routine: it asks for the list, waits, and then plays either the list or the
 * offline view. The new place is saved after the animation, because the animation starts from the
 * old one. If the run closes while the dialog is open, the whole showing starts again with the
 * final list. Leaving can be handed to an action from outside, which then decides when the dialog
 * closes.
 */
#include "events/tournaments/elite/NMainEliteTournamentRankDialog.h"

#include <algorithm>

#include "core/time/NTimeUtils.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "events/framework/ActivityEvents.h"
#include "events/tournaments/NTourRankDataTool.h"
#include "events/tournaments/elite/NEliteTourRankItem.h"
#include "events/tournaments/elite/NEliteTournamentHelper.h"
#include "events/tournaments/ranks/RankPodium.h"
#include "match3/levels/LevelEvents.h"
#include "runtime/CheckUtils.h"
#include "tables/EventTables.h"
#include "ui/NCountdownLabel.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"
#include "ui/rewards/NSimpleRewardBubble.h"
#include "ui/widgets/ShownFor.h"
#include "userdata/NUserData.h"

DESCRIBE(NMainEliteTournamentRankDialog) {
    FIELD(Backdrop);
    FIELD(RankListView);
    FIELD(podium);
    FIELD(WaitingObject);
    FIELD(OffLineObject);
    FIELD(Mask);
    FIELD(SelfOfflineItem);
    FIELD(RewardBubble);
    FIELD(TxtTitle);
    FIELD(TxtDesc);
    FIELD(TxtButton);
    FIELD(TxtCountDown);
    HANDLER(OnPlay);
    HANDLER(OnHelp);
}

using Elite = NEliteTournamentHelper;

static constexpr const char* FirstTimeOpenKey = "NMainEliteTournamentRankDialog_Fist_Open";

// After his sixth level he has climbed to the seventh place.
static void OpenSample(const char* name, bool isOnline) {
    // Spends the first-time mark before the dialog opens, or OnStart would put the help on top of
    // the sample.
    GameUtils::DoActionInFirstTime(FirstTimeOpenKey, [] {});  // he knows the help
    OpenEventSample<NEliteTournamentLogic>(name);
    auto& data = Elite::EventData();
    data.AddScore(43);
    data.DebugSetLevel(6);
    data.SyncRank(16);
    Elite::SetLastScore(3);
    const auto dialog = NUIManager::Instance()->GetTop().As<NMainEliteTournamentRankDialog>();
    // Takes the place of the request to the logic, so the sample needs no servers. An empty answer
    // leads to the offline view.
    dialog->request = [isOnline](const auto& callback) {
        if (!isOnline) return callback({});
        const auto list = std::make_shared<UIRankData>();
        const long long now = NTimeUtils::StableServerTime();
        list->rankOpenTime = now - 3 * 86'400, list->rankCloseTime = now + 4 * 86'400;
        const std::string& own = NGameRuntime::UserData()->GetUserId();
        list->rankList = {std::make_shared<UIRankItemData>(own, Elite::EventData().Score(), 0)};
        NTourRankDataTool::FillRankListWithRobot(*list, Elite::TournamentEntry(), {.now = now});
        callback(list);
    };
}
SAMPLE(Main_All_Pass_Elite_Tournament_Rank_Dialog) { OpenSample(name, true); }
SAMPLE(Main_All_Pass_Elite_Tournament_Rank_Dialog, offline) { OpenSample(name, false); }

void NMainEliteTournamentRankDialog::Init(std::function<void(std::function<void()> close)> action) {
    // The backdrop belongs to the case where someone waits for the dialog to end, such as a level
    // being left.
    Backdrop->SetActive(static_cast<bool>(action));
    _playAction = std::move(action);
}

void NMainEliteTournamentRankDialog::OnStart() {
    NBaseEventStartDialog::OnStart();
    Listen<TournamentClickRankReward>([this](const auto& event) { event.item->ShowChestIn(*RewardBubble); });
    Listen<EventBase::UpdateState>([this](const auto& event) {
        // UpdateUI clears _wasOpen once the run is closed, so further updates of the same state
        // don't start the list again.
        if (event.activityTag != ActivityTag() || Elite::EventData().State() != EventState::Close || !_wasOpen) return;
        UpdateUI();
        BeginRanks();
    });
    SelfOfflineItem->Init();
    UpdateUI();
    GameUtils::DoActionInFirstTime(FirstTimeOpenKey, [this] { OnHelp(); });
    BeginRanks();
}

// Settling can open the next run at once. Without the second condition this dialog, still showing
// the old result, would turn into one for the new run.
bool NMainEliteTournamentRankDialog::IsPlaying() const { return Elite::IsEventRunning() && !_settlementComplete; }

void NMainEliteTournamentRankDialog::UpdateUI() {
    _wasOpen = Elite::IsEventRunning();
    const auto event = Logic().EventRow();
    NLocalizeLabel::SetText(TxtTitle, event ? std::string(event->Title) : "");
    TxtCountDown->sceneObject().SetActive(IsPlaying());
    if (IsPlaying()) {
        TxtCountDown->Init([] { return Logic().CountDown(); }, {});
        // Level counts the levels won: after 6 the button offers 7, the same number that OnPlay
        // starts.
        NLocalizeLabel::SetText(TxtButton, "TID_CODE_ALL_PASS_ELITE_TOURNAMENT_LEVEL", Elite::EventData().Level() + 1);
        NLocalizeLabel::SetText(TxtDesc, "Win levels to climb!");
    } else {
        NLocalizeLabel::SetText(TxtButton, "OK");
        NLocalizeLabel::SetText(TxtDesc, "TID_CODE_EVENT_FINISHED");
    }
}

// --- The list -------------------------------------------------------------------------------------------------------

void NMainEliteTournamentRankDialog::BeginRanks() {
    // An older showing must end first, or two routines would switch the same views.
    ranks.Stop();
    ranks = StartRoutine(ShowRanks());
}

Routine NMainEliteTournamentRankDialog::ShowRanks() {
    // Lives as long as the routine, through the waiting and the animation. OnBackKey ignores the
    // key while the mask is active.
    const ShownFor masked(Mask);
    WaitingObject->SetActive(true);
    OffLineObject->SetActive(false);
    RankListView->sceneObject().SetActive(false);
    // Tells three cases apart: no value is no answer yet, a null list is a failure, anything else
    // is the list. It is shared with the callback, so an answer that arrives after the routine was
    // stopped still has somewhere to go.
    const auto answer = std::make_shared<std::optional<std::shared_ptr<UIRankData>>>();
    const OnRanks onRanks = [answer](const std::shared_ptr<UIRankData>& list) { *answer = list; };
    if (request)
        request(onRanks);
    else
        Send(NEliteTourEvent::RequestRankList::Create(onRanks, Elite::EventData().RankSubId()));
    co_await Until([answer] { return answer->has_value(); });

    WaitingObject->SetActive(false);
    const auto list = **answer;
    if (list) {
        co_await Enter(list);
    } else {
        podium->Show({});
        OffLineObject->SetActive(true);
        SelfOfflineItem->ShowSelfOffline(Elite::EventData().Score());
    }
}

Routine NMainEliteTournamentRankDialog::Enter(std::shared_ptr<UIRankData> list) {
    auto& data = Elite::EventData();
    // The points are taken and cleared together before the first wait, so a second showing doesn't
    // count them up again.
    const int rank = static_cast<int>(list->selfRank), addScore = Elite::GetAndClearLastScore();
    // The podium and the list both get the rows in order of rank; rows with equal ranks keep the
    // order they came in.
    std::ranges::stable_sort(list->rankList, {}, [](const UIRankRow& row) { return row->rank; });
    podium->Show(list->rankList);
    RankListView->sceneObject().SetActive(true);
    // LastSelfRank must still be the old place here: from 16 to 7 he is seen climbing nine places.
    // Saving the new one earlier would leave nothing to show.
    co_await RankListView->Enter(list->rankList, rank, data.LastSelfRank(), addScore);
    // Asked after the animation, as the run may have closed meanwhile. The final place has to be
    // stored before the award is requested, because the chest is chosen by it, and
    // _settlementComplete has to be set before the next run can open.
    if (Elite::IsEventSettling()) {
        data.UpdateRank(rank);
        _settlementComplete = true;
        Send(NEliteTourEvent::TryToReceiveRankAward());
        UpdateUI();
    } else {
        data.SyncRank(rank);
    }
    Send(NEliteTourEvent::SelfRankChanged());
}

// --- Its buttons ----------------------------------------------------------------------------------------------------

void NMainEliteTournamentRankDialog::OnPlay() {
    // Once the run is over the same button reads OK and just closes.
    if (!IsPlaying()) return OnClose();
    Send(ErasePrepareLevel::Create(Elite::EventData().Level() + 1, NGameMode::ELITE));
}

void NMainEliteTournamentRankDialog::OnClose() {
    // The action is taken out before it is called, so it runs once; closing again while it is busy
    // closes the dialog directly. It receives the closing as a function and may call it later.
    if (const auto action = std::exchange(_playAction, {}))
        action(Bind(this, [this] { CloseDialog(); }));
    else
        CloseDialog();
}

void NMainEliteTournamentRankDialog::OnBackKey() {
    if (!Mask->IsActiveInHierarchy()) EventPart::OnBackKey();
}

void NMainEliteTournamentRankDialog::OnHelp() { Logic().PushDialog("Main_All_Pass_Elite_Tournament_Help_Dialog"); }
