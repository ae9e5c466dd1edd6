#pragma once

#include "ui/dialogs/NGameDialogBase.h"

class Slider;
class Text;

// How beautiful the player's current room is, what is still missing for the next one, and the wealth of his home.
class NMainBeautyDetailDialog : public NGameDialogBase {
    DESCRIBED(NMainBeautyDetailDialog, NGameDialogBase)

    // In the template. Of two that take turns the first is for a room that is done.
    Ref<SceneObject> goDecorated, goNotDecorated;
    Ref<Slider> imgDecorated, imgNotDecorated;
    Ref<Text> txtFurAllCollected, txtFurProgress;
    Ref<Text> txtWealth, txtBeautyProgress, txtBeautyDesc;
    Ref<SceneObject> ButtonRank, festivalReserveGo;

    void OnStart() override;
    void UpdateFestivalReserveUi();
    void OnHelp();
    void OnRank();
    void OnClickFestivalKeep();
};
