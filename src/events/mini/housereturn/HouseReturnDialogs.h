#pragma once

#include "ui/common/FestivalOfferDialog.h"

class Image;
class NStoryRole;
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

    void OnStart() override;
    void UpdateButtonUi();
    void UpdateCountdown();
    void OnClickReturn();
};

// Sells the currency of the festival that is back. Somebody of it presents the packs.
class NHouseReturnCurrencyPackDialog : public FestivalOfferDialog {
    DESCRIBED(NHouseReturnCurrencyPackDialog, FestivalOfferDialog)

public:
    void Init();

private:
    Ref<SceneObject> decorateRoot;
    Ref<NStoryRole> _role;

    void OnClose() override;
};
