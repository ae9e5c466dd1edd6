#pragma once

#include "events/framework/EventPart.h"
#include "events/framework/NBaseEventStartDialog.h"
#include "events/mini/snackbar/NSnackBarLogic.h"

class Image;
class NSimpleRewardItem;

// The snack bar opens, in each run and on each day of it.
class NMainSnackBarBeginDialog : public EventPart<NSnackBarLogic, NBaseEventStartDialog> {
    DESCRIBED(NMainSnackBarBeginDialog, NBaseEventStartDialog)
    void OnStart() override;
    void OnOpen();
};

// The player has all that today's dishes take.
class NMainSnackBarRemindDialog : public EventPart<NSnackBarLogic, NGameDialogBase> {
    DESCRIBED(NMainSnackBarRemindDialog, NGameDialogBase)
    void OnStart() override;
    void OnPlay();
};

// A dish takes more than he has.
class NMainSnackBarCollectTipsDialog : public NGameDialogBase {
    DESCRIBED(NMainSnackBarCollectTipsDialog, NGameDialogBase)
    void OnPlay();
};

class NMainSnackBarHelpDialog : public NGameDialogBase {
    DESCRIBED(NMainSnackBarHelpDialog, NGameDialogBase)
};

// A dish is ready, and what it has brought.
class NMainSnackBarShowDialog : public NGameDialogBase {
    DESCRIBED(NMainSnackBarShowDialog, NGameDialogBase)

public:
    void Init(TableRow<NTableSnackRecipe> recipe, const Payout& pay);

private:
    Ref<Image> ImgIcon;
    Ref<NSimpleRewardItem> reward;
    Payout payout;

    void OnClose() override;
};
