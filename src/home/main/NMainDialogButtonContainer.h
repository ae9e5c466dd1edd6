#pragma once

#include "core/bus/NComponentBase.h"

class Text;

// A button of the main screen that folds out a panel with more of them. A touch beside it folds it in again.
class NMainDialogButtonContainer : public NComponentBase {
    DESCRIBED(NMainDialogButtonContainer, NComponentBase)

public:
    void OnClick() { UpdateStatus(); }
    void OnCheck();                  // folds in, if it is open
    void UpdateNotifyMark(int num);  // so many of the buttons in it have a red mark

private:
    Ref<SceneObject> Container, NotifyMark;
    Ref<Text> NotifyLabel;
    bool _isOpen = false;

    void OnStart() override;
    void OnUpdate() override;
    void UpdateStatus();
    void OnShowUp();
};

// The red mark of a button on the main screen.
class NMainDialogNotifyMark : public NComponentBase {
    DESCRIBED(NMainDialogNotifyMark, NComponentBase)

public:
    void SetVisible(bool active);
};

// Leads from the room of an event back to the player's own rooms.
class NMainEventShortcutUI : public NComponentBase {
    DESCRIBED(NMainEventShortcutUI, NComponentBase)

private:
    Ref<SceneObject> eventBackGo;
    void OnStart() override { RefreshShortcutUi(); }
    void RefreshShortcutUi();
    void OnEventRoomToMainRoom();
};
