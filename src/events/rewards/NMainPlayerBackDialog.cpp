/*
 * Shows the slots of the chest that the game config names for returning players, and sends
 * GetRegressReward when the dialog closes.
 */
#include "events/rewards/NMainPlayerBackDialog.h"

#include "engine/scene/Transform.h"
#include "engine/template/TemplateType.h"
#include "runtime/GameEvents.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/ItemTables.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/rewards/NSimpleRewardItem.h"
#include "ui/rewards/RewardRow.h"
#include "userdata/NUserData.h"

DESCRIBE(NMainPlayerBackDialog) { FIELD(icons); }

SAMPLE(Main_Player_Back_Dialog) {
    NGameRuntime::UserData()->SetIsRegressUser(true);
    NUIManager::Instance()->PushDialog(name);
}

void NMainPlayerBackDialog::InitUI() {
    icons->Show(NChestUtils::GetSlots(NGameRuntime::GameConfig()->PlayerBackChest, NTableChest::Entry::ItemIdCount));
}

void NMainPlayerBackDialog::ClaimReward() {
    GetRegressReward event;
    // The event carries one position for each tile, in the order of the row, so a receiver can
    // match them to the chest's slots by index.
    for (const auto& icon : icons->Tiles()) event.rewardPoints.push_back(icon->transform().Position());
    Send(event);
}
