/*
 * Small dialogs around the extra levels: start, refill, help and end of time. They hold no state
 * of the run; they read it through the helper and leave by closing or by sending events, which the
 * logic and the main screen answer. The refill dialog is the one with several steps, and these go
 * on after it has closed.
 */
#include "events/mini/extralevel/ExtraLevelDialogs.h"

#include "core/time/BehaviourExt.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "events/mini/extralevel/NExtraLevelHelper.h"
#include "tables/MiniEventTables.h"
#include "ui/PromptEvents.h"
#include "ui/dialogs/DialogSample.h"
#include "userdata/Payout.h"
#include "userdata/Wallet.h"

DESCRIBE(NMainExtraLevelStartDialog) { HANDLER(OnClick); }
DESCRIBE(NMainExtraLevelEnergyDialog) {
    FIELD(gemText);
    HANDLER(OnClickBuy);
}
DESCRIBE(NMainExtraLevelHelpDialog) {}
DESCRIBE(NMainExtraLevelTimeOutDialog) {}

using Helper = NExtraLevelHelper;

SAMPLE(Main_Extra_Level_Start_Dialog) { OpenEventSample<NExtraLevelLogic>(name); }
SAMPLE(Main_Extra_Level_Energy_Dialog) {
    OpenEventSample<NExtraLevelLogic>(name, [](auto&) { Helper::EventData().DecreaseEnergy(Helper::MaxEnergy()); });
}
SAMPLE(Main_Extra_Level_Help_Dialog) { OpenEventSample<NExtraLevelLogic>(name); }
SAMPLE(Main_Extra_Level_Time_Out_Dialog) { OpenEventSample<NExtraLevelLogic>(name); }

void NMainExtraLevelStartDialog::OnClick() {
    NUIManager::Instance()->PopDialog(this, [] { NEventManager::Instance()->Send(EnterExtraLevel()); });
}

void NMainExtraLevelEnergyDialog::OnStart() {
    if (const auto row = Helper::ExtraLevelEntry()) gemText->SetText(NumberText(row->RefillEnergyPrice));
}

// They may have come back while it was open.
void NMainExtraLevelEnergyDialog::OnClickBuy() {
    const auto row = Helper::ExtraLevelEntry();
    if (!row || isClosing()) return;
    // A full stock is turned away before paying, so that no gems go for nothing. The dialog stays
    // open then, as it does when the payment fails.
    if (Helper::IsEnergyFull()) return Send(PromptShowTip::Create("TID_UI_REFILL_EXTRA_ENERGY_TIPS"));
    if (!Wallet::Pay(ItemType::GEM, row->RefillEnergyPrice, Helper::ActivityTag)) return;
    const Payout pencils = Payout::Grant(ItemType::EXTRA_LEVEL_ENERGY, Helper::MaxEnergy(), Helper::ActivityTag);
    // The main screen is locked until 1.5 seconds after the closing, while the pencils fly. It
    // must be unlocked again before the next level is asked for.
    Send(MainExtraLevelDialogFromInterrupting::Create(true));
    ClosedEvent.Add([pencils] {
        pencils.FlyFrom({});
        BehaviourExt::Delay(*NTimerManager::Instance(), 1.5f, [] {
            const auto bus = NEventManager::Instance();
            bus->Send(MainExtraLevelDialogFromInterrupting::Create(false));
            bus->Send<CheckStartExtraLevel>();
        });
    });
    CloseDialog();
}

void NMainExtraLevelTimeOutDialog::OnClose() { NUIManager::Instance()->PopDialog(this, &Helper::GoHome); }
