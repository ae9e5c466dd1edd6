#pragma once

#include "ui/dialogs/NGameDialogBase.h"

class Image;
class NCountdownLabel;
class Slider;
class Text;

// The piggy bank: how much is in it, and whether it can be opened already. What has come since the last time rolls in.
class NMainBankPackageDialog : public NGameDialogBase {
    DESCRIBED(NMainBankPackageDialog, NGameDialogBase)

private:
    Ref<Image> piggy;
    Ref<Text> currencyItem, descText;  // how much it is, and what the player can do
    Ref<SceneObject> discountObj;      // once it is full
    Ref<Text> discountText;
    Ref<Slider> progressImage;
    std::vector<Ref<SceneObject>> pointObjs, doneObjs;  // the least for which it opens, and the most that fits in
    std::vector<Ref<Text>> pointItems;
    Ref<SceneObject> buttonBuy, buttonGo;
    Ref<Text> buyText;
    Ref<NCountdownLabel> countdownRoot;

    void OnStart() override;
    void ShowProgress(int from, int to);
    void ShowReached(int count);
    void OnClickBuy();
    void OnClickGo();
    void OnClickHelp();
};

// How it works.
class NMainBankHelpDialog : public NGameDialogBase {
    DESCRIBED(NMainBankHelpDialog, NGameDialogBase)

private:
    Ref<Text> descText;
    void OnStart() override;
};
