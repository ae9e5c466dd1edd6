#include "events/mini/snackbar/NSnackBarLogic.h"

#include "events/mini/snackbar/NSnackBarHelper.h"
#include "events/mini/snackbar/NSnackBarNode.h"
#include "events/mini/snackbar/SnackBarEvents.h"
#include "match3/model/NEraseRuntimeData.h"
#include "runtime/NGameRuntime.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Events.h"

DESCRIBE(NSnackBarLogic) {}

std::string NSnackBarLogic::ActivityTag() const { return NGameTableTools::EVENT_TYPE_SNACK_BAR; }
Found<NSnackBarEventData> NSnackBarLogic::EventData() const { return InSave(&NUserData::SnackBarData); }

void NSnackBarLogic::Init() {
    NEraseStepHelper::Register(this);
    DefineProperty<SnackBarEvents::ShopState>(
        [] { return SnackBarEvents::ShopState::Create(NSnackBarHelper::IsShopOpen()); });
}
void NSnackBarLogic::RefreshEventStateAfterHandle() { NotifyProperty<SnackBarEvents::ShopState>(); }

// In the dialogs of a level -----------------------------------------------------------------------------------------

bool NSnackBarLogic::IsEnable(NGameMode gameMode) { return IsMainLevel(gameMode) && NSnackBarHelper::IsShopOpen(); }

Ref<IEraseStepComponent> NSnackBarLogic::TryLoadComponent(NEraseStep step, int position, const NEraseStepData& stepData,
                                                          NGameDialogBase&) {
    const bool isWon = step == NEraseStep::GameComplete;
    if (position != (isWon ? 1 : 0)) return {};
    const auto material = isWon ? stepData.play->extraMapData->SnackBarTarget
                                : NSnackBarHelper::MaterialOfLevel(stepData.GameMode, stepData.LevelId);
    const auto node = material ? NSnackBarHelper::LoadGameStartNode(*stepData.place, isWon) : nullptr;
    if (node) node->Init(*material, isWon);
    return node;
}
