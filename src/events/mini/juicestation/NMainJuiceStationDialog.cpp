/*
 * Runs the juice dialog and leads its panels through one make, step by step. A tap books the whole
 * result in the logic first; what follows only shows it. The panels report back through the Start
 * methods, and Advance lets a report pass only if the dialog is at the step before it. The way
 * goes from the juicers to the orders, the bar, the chests and the new orders, or from the filled
 * orders straight to the new ones. FinishMakeOrder makes the dialog idle again, and the payouts
 * gathered meanwhile fly when it closes.
 */
#include "events/mini/juicestation/NMainJuiceStationDialog.h"

#include "core/time/BehaviourExt.h"
#include "core/time/NTimerManager.h"
#include "engine/device/Settings.h"
#include "engine/template/TemplateType.h"
#include "events/framework/ActivityEvents.h"
#include "events/mini/juicestation/NJuiceStationFactoryPanel.h"
#include "events/mini/juicestation/NJuiceStationHelper.h"
#include "events/mini/juicestation/NJuiceStationOrderPanel.h"
#include "events/mini/juicestation/NJuiceStationProgressBar.h"
#include "home/main/MainEvents.h"
#include "runtime/NGameRuntime.h"
#include "ui/common/NCommonMessageDialog.h"
#include "ui/dialogs/DialogSample.h"

DESCRIBE(NJuiceStationComponent) {}
DESCRIBE(NMainJuiceStationDialog) {
    FIELD(OrderPanel);
    FIELD(FactoryPanel);
    FIELD(ProgressBar);
    FIELD(ClickBlocker);
    HANDLER(OnClickMakeOrder);
    HANDLER(OnClickHelp);
    HANDLER(OnClickClose);
}

using Helper = NJuiceStationHelper;

static void Fill(int red, int blue, int green) {
    auto& data = Helper::EventData();
    data.AddElement("red", red), data.AddElement("blue", blue), data.AddElement("green", green);
}
static void OpenSample(void (*prepare)(NJuiceStationLogic&)) {
    auto& logic = *NGameRuntime::GetLogic<NJuiceStationLogic>();
    logic.BeginSample();
    // With the key set, Init doesn't open the help on top of the sample.
    Settings::Set(Helper::HelpPopKey, 1);
    prepare(logic);
    logic.OpenMainDialog();
}
SAMPLE(Main_Juice_Station_Dialog) {
    OpenSample([](auto&) { Fill(130, 60, 0); });
}
SAMPLE(Main_Juice_Station_Dialog, later) {
    OpenSample([](auto& logic) {
        Fill(200, 200, 200);
        logic.MakeJuice();
        Fill(200, 200, 200);
    });
}

void NMainJuiceStationDialog::Init() {
    OrderPanel->Init(this);
    FactoryPanel->Init(this);
    ProgressBar->Init(this);
    BlockClick(false);
    // The next run has other orders, and so has another save.
    Listen<EventBase::UpdateState>([this, run = Logic().CurrentRun()](const auto&) {
        // The run was copied when Init ran, so updates within the same run leave the dialog open.
        if (Logic().CurrentRun() != run) OnClose();
    });
    if (Settings::GetInt(Helper::HelpPopKey) != 0) return;
    // The key is stored before the help opens, so the help comes up by itself only the first time.
    Settings::Set(Helper::HelpPopKey, 1);
    OnClickHelp();
}

void NMainJuiceStationDialog::OnClickMakeOrder() {
    // A second make during the show would replace wonChests before they have been taken.
    if (!IsIdle()) return;
    if (!Helper::CanMakeJuice()) return Helper::IsEventOpen() ? Logic().OpenPointTipDialog(false) : OnClose();
    auto won = Logic().MakeJuice();
    // Payouts are added to those of earlier makes, as they wait for the close. Chests are
    // replaced, as each make shows its own.
    payouts.insert(payouts.end(), won.orders.begin(), won.orders.end());
    wonChests = std::move(won.chests);
    BlockClick(true);
    // The step is set before the panels start, so that a report from them finds the step it needs.
    currentStep = Step::JuicerAnimation;
    OrderPanel->StartJuicerAnimation();
    FactoryPanel->StartJuicerAnimation();
}

void NMainJuiceStationDialog::OnClickClose() {
    if (Helper::IsEventOpen() || Helper::IsEventCompleted()) return OnClose();
    NCommonMessageDialog::Ask("TID_CODE_JUICE_STATION_QUIT_TITLE", "TID_CODE_JUICE_STATION_QUIT_DESC",
                              Bind(this, [this] { OnClose(); }));
}

// One make -----------------------------------------------------------------------------------------------------------

bool NMainJuiceStationDialog::Advance(Step from, Step to) {
    // The first juicer to finish moves JuicerAnimation to FillProgress; the second and third then
    // find FillProgress, get false and start nothing.
    if (currentStep != from) return false;
    currentStep = to;
    return true;
}

void NMainJuiceStationDialog::StartFillOrder() {
    if (Advance(Step::JuicerAnimation, Step::FillProgress)) OrderPanel->StartFillProgress();
}
void NMainJuiceStationDialog::StartUpdateProgress() {
    if (Advance(Step::FillProgress, Step::UpdateProgress)) ProgressBar->StartUpdateProgress();
}
void NMainJuiceStationDialog::StartOpenChest() {
    if (Advance(Step::UpdateProgress, Step::OpenChest)) ProgressBar->StartOpenChest();
}
void NMainJuiceStationDialog::StartUpdateOrder() {
    if (Advance(Step::OpenChest, Step::UpdateOrder)) LayOrders();
}
void NMainJuiceStationDialog::StartUpdateSpecialRewardOrder() {
    // This leaves from the same step as StartUpdateProgress, so whichever is called first decides
    // the way and the other is ignored.
    if (Advance(Step::FillProgress, Step::UpdateOrder)) LayOrders();
}

void NMainJuiceStationDialog::LayOrders() {
    if (Helper::IsEventCompleted())
        OnClose();
    else
        OrderPanel->StartUpdateOrder(false);
}

void NMainJuiceStationDialog::FinishMakeOrder() {
    currentStep = Step::Idle;
    OrderPanel->Refresh();
    FactoryPanel->Refresh(false);
    // Clicks come back last, when both panels have been refreshed.
    BlockClick(false);
}

// It closes ----------------------------------------------------------------------------------------------------------

void NMainJuiceStationDialog::OnClose() {
    // A second call would send the closing events again.
    if (isClosing()) return;
    NGameDialogBase::OnClose();
    const auto rewards = std::exchange(payouts, {});
    // The payouts start 0.1 apart: the first at 0, the third at 0.2.
    for (size_t i = 0; i < rewards.size(); ++i) rewards[i].FlyFrom({}, {.after = 0.1f * static_cast<float>(i)});
    Send(NGH_ProtectMainDialogFromInterrupting::Create(true));
    // The timer is the manager's and the lambda captures nothing of the dialog, so it doesn't
    // matter whether the dialog still exists when it runs. Without payouts there is no flight to
    // wait for. The protection ends only after the close event has been sent.
    BehaviourExt::Delay(*NTimerManager::Instance(), rewards.empty() ? 0 : 1, [] {
        NEventManager::Instance()->Send<NJuiceStationEvent::CloseJuiceStationDialog>();
        NEventManager::Instance()->Send(NGH_ProtectMainDialogFromInterrupting::Create(false));
    });
}
