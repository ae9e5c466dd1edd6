#pragma once

#include "ui/common/FestivalOfferDialog.h"

class Image;
class Text;

// Which festival comes back, and the way there.
class NMainReturnHouseDialog : public NGameDialogBase {
    DESCRIBED(NMainReturnHouseDialog, NGameDialogBase)

public:
    void Init();

private:
    Ref<Text> roomNameText, festivalStartTimeText, countDownText;
    Ref<SceneObject> startObj, greyObj;  // the button, and the same before the event begins
    Ref<SceneObject> barnOpen;           // the picture while it lasts
    Ref<Image> festivalImg;              // the rooms of a festival that has no scene of its own beside this

    void OnStart() override;
    void UpdateButtonUi();
    void UpdateCountdown();
    void OnClickReturn();
};

// The packs of the festival that is back.
class NHouseReturnCurrencyPackDialog : public FestivalCurrencyDialog {
    DESCRIBED(NHouseReturnCurrencyPackDialog, FestivalCurrencyDialog)

public:
    void Init();
};
