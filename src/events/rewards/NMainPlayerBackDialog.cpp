#include "events/rewards/NMainPlayerBackDialog.h"

#include "engine/scene/Transform.h"
#include "engine/template/TemplateType.h"
#include "runtime/GameEvents.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/ItemTables.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/rewards/NSimpleRewardItem.h"
#include "userdata/NUserData.h"

DESCRIBE(NMainPlayerBackDialog) { FIELD(icons); }

SAMPLE(Main_Player_Back_Dialog) {
    NGameRuntime::UserData()->SetIsRegressUser(true);
    NUIManager::Instance()->PushDialog(name);
}

void NMainPlayerBackDialog::InitUI() {
    const auto chest = NTableManager::GetChestByID(NGameRuntime::GameConfig()->PlayerBackChest);
    for (int i = 0; i < static_cast<int>(icons.size()); ++i) {
        const bool isFilled = chest && i < chest->ItemIdCount && chest->GetItemIdByIndex(i) > 0;
        icons[i]->sceneObject().SetActive(isFilled);
        if (isFilled) icons[i]->Init(chest->GetItemIdByIndex(i), chest->GetNumByIndex(i), false, true, false);
    }
}

void NMainPlayerBackDialog::ClaimReward() {
    GetRegressReward event;
    for (const auto& icon : icons) event.rewardPoints.push_back(icon->transform().Position());
    Send(event);
}
