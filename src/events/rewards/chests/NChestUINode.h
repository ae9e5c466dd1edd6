#pragma once

#include "ui/dialogs/NPageBase.h"

class Text;

// The level chest on the main screen: closed, with the level that opens it, or ready.
class NChestUINode : public NUINode {
    DESCRIBED(NChestUINode, NUINode)

private:
    Ref<SceneObject> goLevelChestOpenable, goLevelChestNotOpenable;
    Ref<Text> txtLevelChestClose;
    bool IsChestOpen = false;  // the player has looked into one: nothing draws his eye to it any more

    void OnStart() override;
    void RefreshLevelChest();
    void OnOpenableChestClicked();
    void OnNotOpenableChestClicked();
};
