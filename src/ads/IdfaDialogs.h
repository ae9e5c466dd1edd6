#pragma once

#include "ads/NAdIdfaLogic.h"
#include "ui/dialogs/NGameDialogBase.h"

class Text;

// Says why ads would like to know the player, before his phone asks him.
class NMainIdfaDialog : public NGameDialogBase {
    DESCRIBED(NMainIdfaDialog, NGameDialogBase)

public:
    // `callBack`: he agrees to be asked.
    void Init(RequestIdfaType type, TableRow<NTableAdsVideo> row, std::function<void(bool)> callBack);

private:
    Ref<Text> title, desc;
    Ref<SceneObject> notRewardImg, haveRewardImg, mode0Img, mode1Img;
    std::function<void(bool)> answer;

    void OnClose() override { Answer(false); }
    void OnClickHandle() { Answer(true); }
    void Answer(bool isHandle);
};

// His phone has asked him before: now only its settings can change the answer.
class NMainIdfaGuideDialog : public NGameDialogBase {
    DESCRIBED(NMainIdfaGuideDialog, NGameDialogBase)

public:
    void Init(std::function<void(bool goesThere)> callBack);

private:
    std::function<void(bool)> answer;

    void OnClose() override { Answer(false); }
    void OnClickJumpSetting() { Answer(true); }
    void Answer(bool goesThere);
};

// Lies below the question of the phone.
class NMainIdfaRequestDialog : public NGameDialogBase {
    DESCRIBED(NMainIdfaRequestDialog, NGameDialogBase)
};
