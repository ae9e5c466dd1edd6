#pragma once

#include "ui/dialogs/NGameDialogBase.h"

class Image;
class Text;

// Shows what somebody in a story gives the player.
class NStoryItemDialog : public NGameDialogBase {
    DESCRIBED(NStoryItemDialog, NGameDialogBase)

public:
    void Init(int itemId, int itemCount);

private:
    Ref<Image> imgItem;
    Ref<Text> txtItemCount;

    void OnDisappearFinished() override;
};
