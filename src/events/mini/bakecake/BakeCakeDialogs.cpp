/*
 * Ties the start, finish and help dialogs of the baking event to their templates and gives a
 * sample of each. The finish dialog only shows the energy when it starts. It is granted on
 * closing, together with settling the run.
 */
#include "events/mini/bakecake/BakeCakeDialogs.h"

#include "engine/scene/Transform.h"
#include "engine/template/TemplateType.h"
#include "match3/levels/LevelEvents.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/rewards/NSimpleRewardItem.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Items.h"

DESCRIBE(NMainBakeCakeStartDialog) { HANDLER(OnOpen); }
DESCRIBE(NMainBakeCakeFinishDialog) { FIELD(reward); }
DESCRIBE(NMainBakeCakeHelpDialog) {}

SAMPLE(Main_Bake_Cake_Start_Dialog) { OpenEventSample<NBakeCakeLogic>(name); }
SAMPLE(Main_Bake_Cake_Help_Dialog) { OpenEventSample<NBakeCakeLogic>(name); }
SAMPLE(Main_Bake_Cake_Finish_Dialog) {
    // Five cakes are given first, so that there is a rest to pay for.
    OpenEventSample<NBakeCakeLogic>(name, [](auto& logic) { logic.EventData()->ReceiveCake(1, 5); });
}

void NMainBakeCakeStartDialog::OnOpen() { NUIManager::Instance()->PopDialog(this, PlayNextLevel); }

void NMainBakeCakeFinishDialog::OnStart() {
    reward->Init(NGameTableTools::GetItemIdOfType(ItemType::UNLIMITED_ENERGY), Logic().EnergyForTheRest());
}
void NMainBakeCakeFinishDialog::OnClose() {
    // A second call during closing ends here, so the payout flies once.
    if (isClosing()) return;
    NGameDialogBase::OnClose();
    // The amount is worked out anew from the saved cakes, not read from the reward item.
    Logic().TakeEnergyForTheRest().FlyFrom(reward->transform().Position(), {.showsCounter = true});
}
