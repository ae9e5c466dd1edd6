/*
 * Shows the rank list of a cup in one of three ways: an offline row when there is no list, the
 * list with the player's climb while the cup runs, or the final list followed by his prize.
 * ShowRank picks the way and starts ShowNews, which moves the rows and then either tells the game
 * that the list is open or completes the cup. Complete can also be reached by closing the dialog,
 * and the shared flag _rewardClaimed keeps it to one prize.
 */
#include "events/tournaments/cup/NMainTournamentRankDialog.h"

#include <algorithm>

#include "engine/device/Settings.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "events/rewards/profile/ProfileEvents.h"
#include "events/tournaments/NTournamentHelper.h"
#include "events/tournaments/cup/CupDialogs.h"
#include "events/tournaments/ranks/NTournamentRankItem.h"
#include "events/tournaments/ranks/RankPodium.h"
#include "events/tournaments/ranks/TourRankListView.h"
#include "runtime/NGameRuntime.h"
#include "tables/TournamentTables.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"
#include "ui/widgets/ShownFor.h"
#include "userdata/NUserData.h"
#include "userdata/tournaments/NTournamentData.h"

DESCRIBE(NMainTournamentRankDialog) {
    FIELD(tournamentRankListView);
    FIELD(selfOfflineItem);
    FIELD(podium);
    FIELD(endTextObj);
    FIELD(mask);
    HANDLER(OnHelp);
}

SAMPLE(Main_Tournament_Rank_Dialog) { OpenCupSample(name, 44); }
SAMPLE(Main_Tournament_Rank_Dialog, offline) {
    BeginCupSample(44);
    NUIManager::Instance()->PushDialog(name);
}

static NTournamentData& Data() { return NGameRuntime::UserData()->tournamentData(); }

void NMainTournamentRankDialog::OnStart() {
    // Stays hidden until ShowRank has rows for it; without a list it is never switched on.
    tournamentRankListView->sceneObject().SetActive(false);
    const bool isOpen = NTournamentHelper::TournamentState == NTournamentState::OPEN;
    endTextObj->SetActive(!isOpen);
    NLocalizeLabel::SetText(descLabel, isOpen ? "TID_CODE_TOURNAMENT_RANK_DESC1" : "TID_CODE_TOURNAMENT_RANK_DESC5");
    Listen<SetProfileSetted>([this](const auto&) {
        // A changed profile redraws the podium from the rows already here; before they have come
        // there is nothing to redraw.
        if (_uiRankData) podium->Show(_uiRankData->rankList);
    });
    ContestDialog::OnStart();
}

void NMainTournamentRankDialog::ShowRank() {
    if (!_uiRankData) {
        podium->Show({});
        selfOfflineItem->Init();
        selfOfflineItem->ShowSelfOffline(Data().score());
        if (_isLastRank) NLocalizeLabel::SetText(descLabel, "TID_CODE_TOURNAMENT_RANK_DESC4");
        return;
    }
    const int rank = static_cast<int>(_uiRankData->selfRank);
    if (_isLastRank)
        NLocalizeLabel::SetText(descLabel, NTournamentHelper::IsReachRewardRank(rank)
                                               ? "TID_CODE_TOURNAMENT_RANK_DESC2"
                                               : "TID_CODE_TOURNAMENT_RANK_DESC3");
    NTournamentHelper::UpdateCurRank(rank);
    const auto& rows = _uiRankData->rankList;
    const std::string& own = NGameRuntime::UserData()->GetUserId();
    const auto self = std::ranges::find(rows, own, [](const UIRankRow& row) { return row->uid; });
    tournamentRankListView->sceneObject().SetActive(true);
    // The list wants the player's row counted from 0, and -1 when his id isn't among the rows.
    tournamentRankListView->Init(rows, self == rows.end() ? -1 : static_cast<int>(self - rows.begin()));
    podium->Show(rows);
    StartRoutine(ShowNews());
}

// With his first points he comes from the very bottom.
int NMainTournamentRankDialog::ShownRank() {
    static constexpr const char* shownRank = "tourment_shown_rank";
    const int rank = static_cast<int>(_uiRankData->selfRank);
    // Without points nothing is stored, so the climb from the bottom is kept for his first points.
    if (Data().score() < 1) return rank;
    // The old rank has to be read before the new one overwrites it below. When no rank is stored
    // yet, the present one stands in, which means no climb.
    const int before = Data().IsReceiveJoinRankReward() ? Settings::GetInt(shownRank, rank)
                                                        : static_cast<int>(_uiRankData->rankList.size());
    Data().SetIsReceiveJoinRankReward(true);
    Settings::Set(shownRank, rank);
    return before;
}

Routine NMainTournamentRankDialog::ShowNews() {
    const int rank = static_cast<int>(_uiRankData->selfRank);
    if (!_isLastRank) {
        const ShownFor masked(mask);
        constexpr float atLeast = 0.3f, perPlace = 0.06f;  // seconds
        const int climbed = ShownRank() - rank;
        // Climb takes the old row, counted from 0. From rank 50 to rank 30, climbed is 20: he
        // starts at row 49 and moves for 0.3 + 20 * 0.06 = 1.5 seconds. With an unchanged or worse
        // rank the list just appears.
        if (climbed > 0)
            co_await tournamentRankListView->Climb(rank + climbed - 1,
                                                   atLeast + perPlace * static_cast<float>(climbed));
        else
            co_await tournamentRankListView->Appear();
    }
    if (!_isLastRank) co_return Send<SocialDialogOpen>();
    // A winner gets a second to look at his place. He may close the dialog meanwhile, hence the
    // check before Complete.
    if (NTournamentHelper::IsReachRewardRank(rank)) co_await Seconds(1);
    if (!isClosing()) Complete();
}

void NMainTournamentRankDialog::Complete() {
    // Both ShowNews and OnClose come here; whoever is second finds the flag set and sends nothing.
    if (std::exchange(_rewardClaimed, true)) return;
    const long long score = _uiRankData->GetRankScore(NGameRuntime::UserData()->GetUserId());
    Send(TournamentComplete::Create(static_cast<int>(_uiRankData->selfRank), static_cast<int>(score)));
}

// Who doesn't wait for his prize gets it at once, above the list.
void NMainTournamentRankDialog::OnClose() {
    // The first close of a final list only completes the cup and leaves the dialog open. As the
    // flag is set by then, the next close goes through to the base. Without a list Complete has no
    // rank to send, so the dialog closes at once.
    if (_isLastRank && _uiRankData && !_rewardClaimed)
        Complete();
    else
        ContestDialog::OnClose();
}

void NMainTournamentRankDialog::OnHelp() {
    NUIManager::Instance()->PushDialogIfNotExist("Main_Tournament_Help_Dialog");
}
