#include "events/tournaments/cup/NMainTournamentRankDialog.h"

#include <algorithm>

#include "core/time/BehaviourExt.h"
#include "engine/device/Settings.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "events/rewards/profile/NPortrait.h"
#include "events/rewards/profile/ProfileEvents.h"
#include "events/tournaments/NTournamentHelper.h"
#include "events/tournaments/NTournamentLogic.h"
#include "events/tournaments/cup/CupDialogs.h"
#include "events/tournaments/race/RaceDialogs.h"
#include "events/tournaments/ranks/NTournamentRankItem.h"
#include "events/tournaments/ranks/TourRankListView.h"
#include "runtime/NGameRuntime.h"
#include "tables/TournamentTables.h"
#include "ui/NCountdownLabel.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"
#include "ui/rewards/NSimpleRewardBubble.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Events.h"
#include "userdata/tournaments/NTournamentData.h"

DESCRIBE(NMainTournamentRankDialog) {
    FIELD(tournamentRankListView);
    FIELD(waiting);
    FIELD(offline);
    FIELD(selfOfflineItem);
    FIELD(podium);
    FIELD(bestPortraits);
    FIELD(bestScores);
    FIELD(descLabel);
    FIELD(countDownLabel);
    FIELD(normalBtn);
    FIELD(endTextObj);
    FIELD(rewardBubble);
    FIELD(mask);
    HANDLER(OnPlay);
    HANDLER(OnHelp);
}

SAMPLE(Main_Tournament_Rank_Dialog) { OpenCupSample(name, 44); }
SAMPLE(Main_Tournament_Rank_Dialog, offline) {
    BeginCupSample(44);
    NUIManager::Instance()->PushDialog(name);
}

static NTournamentData& Data() { return NGameRuntime::UserData()->tournamentData(); }

std::string NMainTournamentRankDialog::ActivityTag() const { return NGameTableTools::EVENT_TYPE_TOURNAMENT; }

void NMainTournamentRankDialog::OnStart() {
    NBaseEventStartDialog::OnStart();
    _showDialogState = NTournamentHelper::TournamentState;
    _isLastRank = NTournamentHelper::IsSettlementNotCompleted();
    Data().SetShowDetailDialog(false);
    Listen(&NMainTournamentRankDialog::ShowReward);
    Listen<TournamentUpdateState>([this](const auto& event) {
        if (event.tournamentState == NTournamentState::CLOSE && _showDialogState == NTournamentState::OPEN) OnClose();
    });
    const bool isOpen = _showDialogState == NTournamentState::OPEN;
    normalBtn->SetActive(isOpen);
    endTextObj->SetActive(!isOpen);
    countDownLabel->sceneObject().SetActive(isOpen);
    if (isOpen) countDownLabel->Init([] { return NGameRuntime::GetLogic<NTournamentLogic>()->CountDown(); }, {});
    NLocalizeLabel::SetText(descLabel, isOpen ? "TID_CODE_TOURNAMENT_RANK_DESC1" : "TID_CODE_TOURNAMENT_RANK_DESC5");
    if (_uiRankData) return ShowRank();
    tournamentRankListView->sceneObject().SetActive(false);
    waiting->SetActive(true);
    Send(RequestTournamentRank::Create(this, Data().lastRankId(),
                                       Bind(this, [this](const std::shared_ptr<UIRankData>& list) {
                                           _uiRankData = list;
                                           ShowRank();
                                       })));
}

// --- The list -------------------------------------------------------------------------------------------------------

void NMainTournamentRankDialog::ShowRank() {
    waiting->SetActive(false);
    tournamentRankListView->sceneObject().SetActive(static_cast<bool>(_uiRankData));
    offline->SetActive(!_uiRankData);
    if (!_uiRankData) {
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
    std::ranges::stable_sort(_uiRankData->rankList, {}, [](const UIRankRow& row) { return row->rank; });
    const std::string& own = NGameRuntime::UserData()->GetUserId();
    const auto& rows = _uiRankData->rankList;
    const auto self = std::ranges::find(rows, own, [](const UIRankRow& row) { return row->uid; });
    tournamentRankListView->Init(rows, self == rows.end() ? -1 : static_cast<int>(self - rows.begin()));
    ShowBest();
    mask->SetActive(true);
    StartRoutine(ShowNews());
}

void NMainTournamentRankDialog::ShowBest() {
    podium->SetActive(true);
    const auto& rows = _uiRankData->rankList;
    for (size_t i = 0; i < bestPortraits.size(); ++i) {
        const bool isThere = i < rows.size() && rows[i]->score > 0;
        bestPortraits[i]->sceneObject().SetActive(isThere);
        bestScores[i]->SetText(isThere ? NumberText(rows[i]->score) : "");
        if (!isThere) continue;
        if (rows[i]->uid == NGameRuntime::UserData()->GetUserId())
            bestPortraits[i]->ShowOwn();
        else
            bestPortraits[i]->Show(rows[i]->iconId, rows[i]->frameId, rows[i]->avatarUrl);
    }
}

// Who has won his first points comes from the very bottom.
Routine NMainTournamentRankDialog::ShowNews() {
    static constexpr const char* shownRank = "tourment_shown_rank";
    auto& data = Data();
    const int rank = static_cast<int>(_uiRankData->selfRank), last = static_cast<int>(_uiRankData->rankList.size());
    if (!_isLastRank) {
        const bool isIn = data.score() > 0;
        const int before = !isIn ? rank : data.IsReceiveJoinRankReward() ? Settings::GetInt(shownRank, rank) : last;
        if (isIn && !data.IsReceiveJoinRankReward()) data.SetIsReceiveJoinRankReward(true);
        Settings::Set(shownRank, rank);
        constexpr float perPlace = 0.06f;
        if (before > rank)
            co_await tournamentRankListView->Climb(before - 1, static_cast<float>(before - rank) * perPlace + 0.3f);
        else
            co_await tournamentRankListView->Appear();
    }
    mask->SetActive(false);
    Send<SocialDialogOpen>();
    if (!_isLastRank) co_return;
    if (NTournamentHelper::IsReachRewardRank(rank)) co_await Seconds(1);
    if (!isClosing()) DoTournamentComplete();
}

void NMainTournamentRankDialog::DoTournamentComplete() {
    _rewardClaimed = true;
    const std::string& own = NGameRuntime::UserData()->GetUserId();
    Send(TournamentComplete::Create(static_cast<int>(_uiRankData->selfRank),
                                    static_cast<int>(_uiRankData->GetRankScore(own))));
}

void NMainTournamentRankDialog::ShowReward(const TournamentClickRankReward& event) {
    const int rank = event.item->GetRank(),
              chest = NTournamentHelper::GetRankChest(NTournamentHelper::GetTournamentTableEntry(), rank);
    if (chest < 1 || rewardBubble->BubbleIndex == rank) return;
    rewardBubble->InitReward(chest);
    rewardBubble->SetWorldPos(event.item->GetRewardPosition());
    rewardBubble->BubbleIndex = rank;
    rewardBubble->Show();
}

// --- Its buttons ----------------------------------------------------------------------------------------------------

void NMainTournamentRankDialog::OnPlay() { PlayFromRace(*this); }
void NMainTournamentRankDialog::OnHelp() {
    NUIManager::Instance()->PushDialogIfNotExist("Main_Tournament_Help_Dialog");
}

void NMainTournamentRankDialog::OnClose() {
    CloseDialog();
    Send(CloseTournamentRankDialog::Create(_rewardClaimed));
}
