#pragma once

#include "ui/dialogs/NGameDialogBase.h"

class Image;

// A cake that the player has just won with a level.
class NMainBakeCakeGetDialog : public NGameDialogBase {
    DESCRIBED(NMainBakeCakeGetDialog, NGameDialogBase)

public:
    void Init(int cakeId, std::function<void()> callBack);  // which comes once it is closed

private:
    Ref<Image> CakeImg;
};
