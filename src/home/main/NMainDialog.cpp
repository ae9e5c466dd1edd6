#include "home/main/NMainDialog.h"

#include <algorithm>

#include "core/time/BehaviourExt.h"
#include "engine/base/Contains.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "home/main/MainEvents.h"
#include "home/main/NEraseEnterButton.h"
#include "home/rooms/NDecorationSelectPanel.h"
#include "home/rooms/NRoomView.h"
#include "home/rooms/RoomEvents.h"
#include "ui/dialogs/NUIManager.h"

DESCRIBE(NMainDialog) {
    OPTIONAL_FIELD(commonRoot);
    OPTIONAL_FIELD(uiLeftMenu);
    OPTIONAL_FIELD(uiCoin);
    OPTIONAL_FIELD(uiGem);
    OPTIONAL_FIELD(uiPetCoin);
    OPTIONAL_FIELD(uiTicket);
    OPTIONAL_FIELD(uiHeart);
    OPTIONAL_FIELD(uiFestivalCurrency);
    OPTIONAL_FIELD(uiBeauty);
    OPTIONAL_FIELD(uiHome);
    OPTIONAL_FIELD(uiPetPrenotice);
    OPTIONAL_FIELD(uiPetClaim);
    OPTIONAL_FIELD(uiMatch3);
    OPTIONAL_FIELD(uiGoHome);
    OPTIONAL_FIELD(uiMenu);
    OPTIONAL_FIELD(uiSpecialButtons);
    OPTIONAL_FIELD(uiEventButtons);
    OPTIONAL_FIELD(uiRightBottomButtons);
    OPTIONAL_FIELD(uiRoomShortcut);
    OPTIONAL_FIELD(uiLeftDownBtns);
    OPTIONAL_FIELD(uiFestivalLeft);
    OPTIONAL_FIELD(uiFestivalRight);
    FIELD(roomParentNode);
    FIELD(uiDecorationParent);
    OPTIONAL_FIELD(uiFurniture);
    OPTIONAL_FIELD(furnitureGuidePointer);
    FIELD(eraseEnterButton);
    FIELD(level);
    FIELD(playLevel);
    HANDLER(OnSetting);
}

void NMainDialog::OnStart() {
    Listen<HasDecorationUIShown>([this](const auto& event) { event.callback(HasDecorationShowing()); });
    Listen<QueryRoomRootNode>([this](const auto& event) { event.callback(roomParentNode); });
    ListenForModes();
    ListenForButtons();
    Send(MainDialogInitialized::Create(this));
}

void NMainDialog::OnDestroyed() { Send<NGH_MainDialogDestroyed>(); }

// A new one may be covered at once.
void NMainDialog::OnBecomeTop(bool fromPush) {
    if (!fromPush) return Send<MainDialogBecameTop>();
    BehaviourExt::Delay(*this, 0.5f, [this] {
        if (NUIManager::Instance()->GetTop() == this) Send<MainDialogBecameTop>();
    });
}

void NMainDialog::SetRoom(NRoomView& roomView) {
    _roomView = &roomView;
    roomView.sceneObject().SetParent(roomParentNode.Get(), false);
}

// --- Panels ---------------------------------------------------------------------------------------------------------

bool NMainDialog::HasDecorationShowing() const {
    for (int i = 0; i < uiDecorationParent->ChildCount(); ++i)
        if (uiDecorationParent->Child(i).IsActiveSelf()) return true;
    return false;
}

bool NMainDialog::HasDecorationSelectShowing() const {
    const auto panels = uiDecorationParent->GetComponentsInChildren<NDecorationSelectPanel>();
    return std::any_of(panels.begin(), panels.end(), [](const auto& panel) { return !panel->IsClosing(); });
}

void NMainDialog::ClearFurnitureDialogs() {
    for (const auto& panel : uiDecorationParent->GetComponentsInChildren<NDecorationPanelBase>()) panel->onCancel();
}

void NMainDialog::ShowFurnitureGuidePointer() {
    if (furnitureGuidePointer) furnitureGuidePointer->SetActive(true);
}

// --- Elements -------------------------------------------------------------------------------------------------------

NMainDialog::Elements NMainDialog::GetAllUiElementsBut(const Elements& exceptions) const {
    Elements all = {commonRoot,     uiLeftMenu,
                    uiCoin,         uiGem,
                    uiPetCoin,      uiTicket,
                    uiHeart,        uiFestivalCurrency,
                    uiBeauty,       uiHome,
                    uiPetPrenotice, uiPetClaim,
                    uiMatch3,       uiGoHome,
                    uiMenu,         uiSpecialButtons,
                    uiEventButtons, uiRightBottomButtons,
                    uiRoomShortcut, uiLeftDownBtns,
                    uiFestivalLeft, uiFestivalRight};
    std::erase_if(all, [&](const auto& element) { return !element || Contains(exceptions, element); });
    return all;
}

void NMainDialog::PlayUiAnimVisually(const Elements& elements, bool visible) {
    for (const auto& element : elements)
        if (element) element->SetActive(visible);
}
