#pragma once

#include "ui/dialogs/NGameDialogBase.h"
#include "userdata/UserDataProps.h"

class NRoomView;
class Text;
struct AdjustMainDialogUiAccordingToDecorationSelectPanelVisibility;

// The main screen: the player's room, and over it what he has and where he can go.
class NMainDialog : public NGameDialogBase {
    DESCRIBED(NMainDialog, NGameDialogBase)

public:
    void SetRoom(Ref<NRoomView> room);

private:
    Ref<SceneObject> roomParentNode;
    Ref<SceneObject> controls;  // make room for the styles of furniture
    Ref<Text> level, playLevel;

    void OnStart() override;
    void OnLevel(const UserDataProps::Level& event);
    void OnStyles(const AdjustMainDialogUiAccordingToDecorationSelectPanelVisibility& event);
    void OnMatch3();
    void OnSettings();
};
