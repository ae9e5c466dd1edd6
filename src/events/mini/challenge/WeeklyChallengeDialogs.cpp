/*
 * Runs the small dialogs around a challenge: its start, the invitation, the restart, the help and
 * the purchase of moves. Their numbers come from the game config and their titles from the event
 * row. Apart from the restart's payment, they leave the real work to whoever listens to the events
 * they send. The start dialog and the invitation act only once they have closed, through
 * ClosedEvent, so those callbacks capture nothing of the dialog and send through NEventManager.
 */
#include "events/mini/challenge/WeeklyChallengeDialogs.h"

#include "core/time/NTimeUtils.h"
#include "core/time/NTimerManager.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/EventTables.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/dialogs/NUIManager.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/NUserData.h"
#include "userdata/Wallet.h"

DESCRIBE(NMainWeeklyChallengeStartDialog) {
    FIELD(title);
    FIELD(desc);
    FIELD(initMoveLabel);
    HANDLER(OnStartRun);
}
DESCRIBE(NWeeklyChallengeDetailDialog) {
    FIELD(title);
    FIELD(timeLabel);
    HANDLER(OnGo);
}
DESCRIBE(NWeeklyChallengeRestartDialog) {
    FIELD(initStepLabel);
    FIELD(priceLabel);
    HANDLER(OnRestart);
}
DESCRIBE(NMainWeeklyChallengeHelpDialog) { FIELD(resetDesNode); }
DESCRIBE(NMainWeeklyChallengeMoveRecoverPurchaseDialog) {
    FIELD(stepLabel);
    FIELD(priceLabel);
    HANDLER(OnBuy);
}

static NUserChallengeData& Record() { return NGameRuntime::UserData()->challengeData(); }
static const auto& Config() { return *NGameRuntime::GameConfig(); }

static void OpenInRun(const char* name) {
    // The sample run is set up first, since the dialogs read the challenge's data when they start.
    NGameRuntime::GetLogic<NChallengeLogic>()->BeginSample();
    NUIManager::Instance()->PushDialog(name);
}
SAMPLE(Main_Weekly_Challenge_Start_Dialog) { OpenInRun(name); }
SAMPLE(Main_Weekly_Challenge_Detail_Dialog) { OpenInRun(name); }
SAMPLE(Main_Weekly_Challenge_Restart_Dialog) { OpenInRun(name); }
SAMPLE(Main_Weekly_Challenge_Help_Dialog) { OpenInRun(name); }
SAMPLE(Main_Weekly_Challenge_Move_Recover_Purchase_Dialog) {
    NGameRuntime::GetLogic<NChallengeLogic>()->BeginSample();
    // Puts the record into the state this dialog is for: a run already begun, no moves left and
    // the recovery counting from now.
    Record().SetIsNew(false);
    Record().SetStepLeft(0);
    Record().BeginRecovery(NTimeUtils::StableServerTime());
    NUIManager::Instance()->PushDialog(name);
}

// A run begins -------------------------------------------------------------------------------------------------------

void NMainWeeklyChallengeStartDialog::OnStart() {
    // Without an event row the texts stay as the template has them.
    if (const auto event = NGameRuntime::GetLogic<NChallengeLogic>()->EventRow()) {
        NLocalizeLabel::SetText(title, event->Title);
        NLocalizeLabel::SetText(desc, event->Desc);
    }
    initMoveLabel->SetText(std::to_string(Config().WeeklyChStartMoves));
}

void NMainWeeklyChallengeStartDialog::OnStartRun() {
    // Taken while the dialog is still open, since the label belongs to it. The callback needs only
    // this copy.
    const Vector3 from = initMoveLabel->transform().Position();
    ClosedEvent.Add([from] {
        // The run stops being new only after this button has closed the dialog; merely opening it
        // changes nothing in the record.
        Record().SetIsNew(false);
        NChallengeLogic::UpdateRedMark();
        NEventManager::Instance()->Send(ChallengeSyncStepWithAnim::Create(from));
    });
    OnClose();
}

void NWeeklyChallengeDetailDialog::OnStart() {
    NBaseEventStartDialog::OnStart();
    if (const auto event = Logic().EventRow()) NLocalizeLabel::SetText(title, event->Title);
    // The first call fills the label at once. If the event is already over, that call has closed
    // the dialog and no timer is started; otherwise the time is refreshed every half second.
    if (!UpdateTime())
        NTimerManager::ScheduleTimedCallback(sceneObject(), 0.5f, Bind(this, [this] { return UpdateTime(); }));
}

bool NWeeklyChallengeDetailDialog::UpdateTime() {
    // Less than one whole second left counts as over, so the label never shows a time of zero.
    const bool isOver = !Logic().IsEventRunning() || Logic().SecondsLeft() < 1;
    isOver ? OnClose() : timeLabel->SetText(Logic().TimeLeft());
    return isOver;
}

void NWeeklyChallengeDetailDialog::OnGo() {
    // The challenge is entered after the invitation has gone, not on top of it.
    ClosedEvent.Add([] { NEventManager::Instance()->Send(EnterChallenge{.showWaiting = true}); });
    OnClose();
}

// Once more, and more moves ------------------------------------------------------------------------------------------

void NWeeklyChallengeRestartDialog::OnStart() {
    priceLabel->SetText(std::to_string(Config().WeeklyChPlayRestartGem));
    initStepLabel->SetText(std::to_string(Config().WeeklyChStartMoves));
}

void NWeeklyChallengeRestartDialog::OnRestart() {
    // The order matters: Pay is reached only if no reset has been made in this run, so a second
    // one costs nothing. If the payment fails, the dialog stays open and no reset is sent.
    if (Record().resetTimes() > 0 || !Wallet::Pay(ItemType::GEM, Config().WeeklyChPlayRestartGem, "challenge_reset"))
        return;
    OnClose();
    Send<ChallengeReset>();
}

void NMainWeeklyChallengeHelpDialog::OnStart() { resetDesNode->SetActive(Config().WeeklyChResetIsOpen == 1); }

void NMainWeeklyChallengeMoveRecoverPurchaseDialog::OnStart() {
    stepLabel->SetText("+" + std::to_string(Config().WeeklyChMovesRcvNum));
    priceLabel->SetText(std::to_string(Config().WeeklyChMovesRcvGem));
    // Closes as soon as the recovery is over, also when the moves came without a purchase.
    Listen<ChallengeProps::StepLeft>([this](const auto& event) {
        if (!event.isInRecovery) OnClose();
    });
}

void NMainWeeklyChallengeMoveRecoverPurchaseDialog::OnBuy() {
    // The dialog doesn't pay by itself. It waits for the answer and closes only on true, so after
    // a failed purchase the player can try again.
    Send(ChallengeBuyStep::Create(Bind(this,
                                       [this](bool isPaid) {
                                           if (isPaid) OnClose();
                                       }),
                                  stepLabel->transform().Position()));
}
