#include "events/mini/snackbar/NSnackBarLogic.h"

#include "events/mini/snackbar/NSnackBarHelper.h"
#include "events/mini/snackbar/SnackBarEvents.h"
#include "runtime/NGameRuntime.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Events.h"

DESCRIBE(NSnackBarLogic) {}

std::string NSnackBarLogic::ActivityTag() const { return NGameTableTools::EVENT_TYPE_SNACK_BAR; }
Found<NSnackBarEventData> NSnackBarLogic::EventData() const {
    const auto user = NGameRuntime::UserData();
    return user ? &user->SnackBarData() : nullptr;
}

void NSnackBarLogic::Init() {
    DefineProperty<SnackBarEvents::ShopState>(
        [] { return SnackBarEvents::ShopState::Create(NSnackBarHelper::IsShopOpen()); });
}
void NSnackBarLogic::RefreshEventStateAfterHandle() { NotifyProperty<SnackBarEvents::ShopState>(); }
