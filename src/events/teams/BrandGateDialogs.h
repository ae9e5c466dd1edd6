#pragma once

#include "ui/dialogs/NGameDialogBase.h"

class Text;

// Teams are coming: from which level on.
class NMainBrandPreviewDialog : public NGameDialogBase {
    DESCRIBED(NMainBrandPreviewDialog, NGameDialogBase)

public:
    void Init();

private:
    Ref<Text> LevelLabel;
};

// They are there.
class NMainBrandOpenDialog : public NGameDialogBase {
    DESCRIBED(NMainBrandOpenDialog, NGameDialogBase)
    void OnClickContinue();
};
