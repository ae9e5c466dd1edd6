#pragma once

#include "ui/dialogs/NGameDialogBase.h"

class Image;
class NRoomData;
class RewardRow;
class Text;

// The player has all furniture of a festival, and gets its reward for that.
class NMainFestivalRoomCompleteDialog : public NGameDialogBase {
    DESCRIBED(NMainFestivalRoomCompleteDialog, NGameDialogBase)

public:
    void Init(const std::string& festivalId);

private:
    Ref<Text> descText;
    Ref<RewardRow> reward;
};

// What is still missing to keep a room of the festival for ever.
class NMainFestivalRoomKeepDialog : public NGameDialogBase {
    DESCRIBED(NMainFestivalRoomKeepDialog, NGameDialogBase)

public:
    void Init(const NRoomData& room);

private:
    Ref<SceneObject> currencyBtnGo, startGameGo, decorateGo;
    Ref<Text> desc, currencyDesc, furnitureProgressText, roomTitle;
    Ref<Image> roomIcon;

    void OnClickGetCurrency();
    void OnClickStartGame();
    void OnClickDecorate() { OnClose(); }
};
