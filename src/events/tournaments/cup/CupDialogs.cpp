/*
 * Decides which dialog of the running contest is pushed, and from which bundle. Each way in first
 * asks IsReady, which needs both an event row and its loaded files; only then may Push use the
 * row. The race type chooses between the race dialogs and those of a cup. The samples set up the
 * player's record first and then push directly, without that check.
 */
#include "events/tournaments/cup/CupDialogs.h"

#include "core/bus/NEventManager.h"
#include "core/text/StringUtils.h"
#include "core/time/NTimeUtils.h"
#include "engine/base/Log.h"
#include "events/framework/ActivityEvents.h"
#include "events/framework/NActivityHelper.h"
#include "events/tournaments/NTourRankDataTool.h"
#include "events/tournaments/NTournamentHelper.h"
#include "events/tournaments/NTournamentLogic.h"
#include "events/tournaments/cup/NMainTournamentRankDialog.h"
#include "events/tournaments/ranks/UIRankData.h"
#include "match3/levels/LevelEvents.h"
#include "runtime/NGameRuntime.h"
#include "tables/EventTables.h"
#include "tables/TournamentTables.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"
#include "userdata/rewards/NProfileData.h"
#include "userdata/tournaments/NTournamentData.h"

using Helper = NTournamentHelper;

static NTournamentData& Data() { return NGameRuntime::UserData()->tournamentData(); }

// Where its files are still missing, they are asked for.
static bool IsReady() {
    // The load is only sent off here, so the call that starts it still answers by what is loaded
    // right after. A caller that gets false has to try again later.
    const auto event = NGameRuntime::GetLogic<NTournamentLogic>();
    const auto row = event->EventRow();
    if (row && !event->IsBundleReady())
        NEventManager::Instance()->Send(ActivityLoadBundleManually{.bundleName = std::string(row->ResName)});
    return row && event->IsBundleReady();
}

// The row is used unchecked: call this only after IsReady, or once a contest has begun.
static Ref<NGameDialogBase> Push(const std::string& dialog) {
    const auto row = NGameRuntime::GetLogic<NTournamentLogic>()->EventRow();
    return NUIManager::Instance()->PushDialogIfNotExist(dialog, std::string(row->ResName));
}

Ref<NGameDialogBase> ShowTournamentMainDialog(const std::shared_ptr<UIRankData>& list) {
    if (!IsReady()) return {};
    const auto dialog =
        Push(Helper::IsTournamentRaceType() ? "Main_Race_Rank_Dialog" : Helper::GetCommonRankDialogName());
    // The list is handed over before the dialog starts, so that it needs no request. An empty one
    // makes it ask.
    if (const auto contest = dialog.As<ContestDialog>()) contest->ShowLastRank(list);
    return dialog;
}

Ref<NGameDialogBase> ShowTournamentDetail(bool force) {
    const int run = Data().EventUniqueId();
    // IsReady stands last because it can start a load: a contest that is closed, or whose details
    // were already seen in this run, asks for no files.
    if (Helper::TournamentState != NTournamentState::OPEN || (Data().CheckOpenTournament(run) && !force) || !IsReady())
        return {};
    const auto dialog =
        Push(Helper::IsTournamentRaceType() ? "Main_Race_Detail_Dialog" : "Main_Tournament_Detail_Dialog");
    // Noted only when the dialog really came up; otherwise the next call may try again.
    if (dialog) Data().SaveOpenTournamentId(run);
    return dialog;
}

void OnClickGo() {
    if (Helper::IsTournamentRaceType())
        ShowTournamentMainDialog();
    else
        PlayNextLevel();
}

// --- Samples --------------------------------------------------------------------------------------------------------

void BeginCupSample(int eventId) {
    NUserData& user = *NGameRuntime::UserData();
    user.profileData().SetIfProfilDataEverOpend(true);  // else it asks how he wants to look
    user.SetLevel(32);
    NGameRuntime::GetLogic<NTournamentLogic>()->BeginContest(eventId);
    Data().AddScore(Helper::IsTournamentRaceType() ? 820 : 55);
    Data().SetIsReceiveJoinRankReward(true);
}

static std::shared_ptr<UIRankData> SampleList() {
    const auto list = std::make_shared<UIRankData>();
    const long long now = NTimeUtils::StableServerTime();
    // Puts the present near the middle of a run of 119 hours, 60 of them gone.
    list->rankOpenTime = now - 60 * 3600, list->rankCloseTime = now + 59 * 3600;
    const auto own = std::make_shared<UIRankItemData>(NGameRuntime::UserData()->GetUserId(), Data().score(), 0);
    // The player's row goes in first, and the robots are then added around his score.
    list->rankList = {own};
    NTourRankDataTool::FillRankListWithRobot(*list, Helper::GetTournamentTableEntry(), {.now = now});
    return list;
}

void OpenCupSample(const char* dialog, int eventId) {
    BeginCupSample(eventId);
    NUIManager::Instance()->PushDialog<NMainTournamentRankDialog>(dialog)->ShowLastRank(SampleList());
}

void OpenRaceByPointsSample(int eventId, bool isOver) {
    BeginCupSample(eventId);
    // Made while the contest still runs, because it takes the score and the table row from there.
    const auto list = SampleList();
    if (isOver) {
        Data().SetCurrentRankId("sample");
        Data().Close();
        // ContestDialog reads this state when it starts, so it has to be set before the push.
        Helper::TournamentState = NTournamentState::CLOSE;
    }
    Push("Main_Race_Rank_Dialog").As<ContestDialog>()->ShowLastRank(list);
}
