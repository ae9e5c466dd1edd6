/*
 * Runs the part that both kinds of contest dialog share: it gets a rank list, given by
 * ShowLastRank or asked for by an event, and then leaves the drawing to ShowRank of the derived
 * class. OnStart notes the state of the contest before it registers listeners or shows a list,
 * since both depend on it. Closing tells the others whether a prize was claimed.
 */
#include "events/tournaments/cup/ContestDialog.h"

#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "events/tournaments/NTournamentHelper.h"
#include "events/tournaments/NTournamentLogic.h"
#include "events/tournaments/race/RaceDialogs.h"
#include "events/tournaments/ranks/NTournamentRankItem.h"
#include "runtime/NGameRuntime.h"
#include "ui/NCountdownLabel.h"
#include "ui/rewards/NSimpleRewardBubble.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Events.h"
#include "userdata/tournaments/NTournamentData.h"

DESCRIBE(ContestDialog) {
    FIELD(waiting);
    FIELD(offline);
    FIELD(normalBtn);
    FIELD(descLabel);
    FIELD(countDownLabel);
    FIELD(rewardBubble);
    HANDLER(OnPlay);
}

std::string ContestDialog::ActivityTag() const { return NGameTableTools::EVENT_TYPE_TOURNAMENT; }

void ContestDialog::OnStart() {
    NBaseEventStartDialog::OnStart();
    auto& data = NGameRuntime::UserData()->tournamentData();
    data.SetShowDetailDialog(false);
    _showDialogState = NTournamentHelper::TournamentState;
    _isLastRank = NTournamentHelper::IsSettlementNotCompleted();
    Listen<TournamentUpdateState>([this](const auto& event) {
        // A dialog that was opened on a finished contest must stay, so only one that began as OPEN
        // is closed by this.
        if (event.tournamentState == NTournamentState::CLOSE && _showDialogState == NTournamentState::OPEN) OnClose();
    });
    Listen<TournamentClickRankReward>([this](const auto& event) { event.item->ShowChestIn(*rewardBubble); });
    const bool isOpen = _showDialogState == NTournamentState::OPEN;
    normalBtn->SetActive(isOpen);
    countDownLabel->sceneObject().SetActive(isOpen);
    if (isOpen) countDownLabel->Init([] { return NGameRuntime::GetLogic<NTournamentLogic>()->CountDown(); }, {});
    // Used for a list that is at hand and for an answer that comes later. ShowRank is called
    // without a list too, so derived classes must check for none.
    const std::function<void(std::shared_ptr<UIRankData>)> show =
        Bind(this, [this](const std::shared_ptr<UIRankData>& list) {
            _uiRankData = list;
            waiting->SetActive(false);
            offline->SetActive(!list);
            ShowRank();
        });
    waiting->SetActive(true);
    // With a list at hand ShowRank runs inside this call, before OnStart returns.
    _uiRankData ? show(_uiRankData) : Send(RequestTournamentRank::Create(this, data.lastRankId(), show));
}

void ContestDialog::OnPlay() { PlayFromRace(*this); }

void ContestDialog::OnClose() {
    CloseDialog();
    Send(CloseTournamentRankDialog::Create(_rewardClaimed));
}
