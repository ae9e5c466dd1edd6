#pragma once

#include "match3/levels/LevelEvents.h"
#include "ui/dialogs/NGameDialogBase.h"
#include "userdata/ItemType.h"

class Image;
class Text;

// What a won level of an event has brought: one kind of reward, which is the player's already. When he goes on, it
// flies to his counter.
class StageCompleteDialog : public NGameDialogBase {
    DESCRIBED(StageCompleteDialog, NGameDialogBase)

protected:
    // `leave` runs once, when the dialog has closed.
    void Show(LevelPlay won, ItemType type, int count, std::function<void()> leave);
    void OnContinue();

    Ref<Text> message;  // which level it was

private:
    Ref<SceneObject> reward, counter;  // hidden when there is none
    Ref<Image> icon;
    Ref<Text> countLabel;
    Ref<SceneObject> tap;

    LevelPlay _runtime;
    std::function<void()> _callback;
    ItemType type{};
    int count = 0;
    bool _continueTaped = false;
};
