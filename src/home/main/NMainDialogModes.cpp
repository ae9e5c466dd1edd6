// What the main screen shows while the player does something else there than to go on.
#include "home/main/MainEvents.h"
#include "home/main/NMainDialog.h"
#include "home/rooms/RoomEvents.h"

void NMainDialog::ListenForModes() { Listen(&NMainDialog::OnStyles); }

void NMainDialog::OnStyles(const AdjustMainDialogUiAccordingToDecorationSelectPanelVisibility& event) {
    const bool isOpen = event.decorationSelectPanelVisible;
    const Elements staying = {uiCoin, uiGem, uiPetCoin, uiTicket, uiHeart, uiBeauty, uiGoHome, uiFestivalCurrency};
    PlayUiAnimVisually(GetAllUiElementsBut(staying), !isOpen);
    if (isOpen)
        Send(HideAllRoomUis::Create(true));
    else
        Send(UpdateAllRoomUis::Create(true));
}
