#pragma once

#include <functional>
#include <vector>

#include "ui/dialogs/NGameDialogBase.h"

class NEraseEnterButton;
class NRoomView;
class Text;
struct AdjustMainDialogUiAccordingToDecorationSelectPanelVisibility;

// The main screen: the player's room, and over it what he has and where he can go. The home logic makes a new one with
// each room. Each group of methods has a source file of its own, named behind it, with the listeners that belong to it.
class NMainDialog : public NGameDialogBase {
    DESCRIBED(NMainDialog, NGameDialogBase)

public:
    // --- The room and the elements around it (NMainDialog) --------------------------------------------------------
    void SetRoom(NRoomView& roomView);
    Ref<NRoomView> GetRoomView() const { return _roomView; }
    Ref<SceneObject> DecorationParent() const { return uiDecorationParent; }
    bool HasDecorationShowing() const;        // a place of the room has its panel open
    bool HasDecorationSelectShowing() const;  // one with its styles, which doesn't close yet
    void ClearFurnitureDialogs();             // the player wants nothing of them
    void ShowFurnitureGuidePointer();

    // --- Its buttons (NMainDialogButtons) ---------------------------------------------------------------------------
    void EnterMainDialog();  // the player has come into the room
    void UpdateDecorationModelRedPoint();
    Ref<NEraseEnterButton> PlayButton() const { return eraseEnterButton; }

private:
    // What slides in and out as one, in the template. A slide of several takes as long as the first of them.
    using Elements = std::vector<Ref<SceneObject>>;
    Ref<SceneObject> commonRoot, uiLeftMenu;  // chests; the player and what hangs below him
    Ref<SceneObject> uiCoin, uiGem, uiPetCoin, uiTicket, uiHeart, uiFestivalCurrency, uiBeauty;
    Ref<SceneObject> uiHome, uiPetPrenotice, uiPetClaim, uiMatch3;
    Ref<SceneObject> uiGoHome;                  // in a friend's home
    Ref<SceneObject> uiMenu, uiSpecialButtons;  // the second makes room for the open menu
    Ref<SceneObject> uiEventButtons, uiRightBottomButtons, uiRoomShortcut, uiLeftDownBtns, uiFestivalLeft,
        uiFestivalRight;

    Ref<SceneObject> roomParentNode, uiDecorationParent;  // hold the room, and the panels of its places
    Ref<SceneObject> uiFurniture;                         // opens the decoration mode
    Ref<SceneObject> furnitureGuidePointer;
    Ref<NEraseEnterButton> eraseEnterButton;
    Ref<Text> level, playLevel;

    // --- NMainDialog ------------------------------------------------------------------------------------------------
    Ref<NRoomView> _roomView;

    void OnStart() override;
    void OnBecomeTop(bool fromPush) override;
    void OnDestroyed() override;
    Elements GetAllUiElementsBut(const Elements& exceptions) const;
    void PlayUiAnimVisually(const Elements& elements, bool visible);

    // --- Its modes: styles, decoration, view, photo, a friend's home, the pet's toys (NMainDialogModes) -------------
    void ListenForModes();
    void OnStyles(const AdjustMainDialogUiAccordingToDecorationSelectPanelVisibility& event);

    // --- NMainDialogButtons -----------------------------------------------------------------------------------------
    void ListenForButtons();
    void OnSetting();
};
