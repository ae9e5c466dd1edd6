#pragma once

#include "ui/dialogs/NGameDialogBase.h"

class Image;
class RewardRow;
class Text;

// What is new in this version, from the rows that the player has not seen yet.
struct MutableUpdateEntry {
    int ShowUpdate = 0;  // 1: there is something to show
    std::string UpdateRes, UpdateTitle, UpdateDesc;
    int GiveawayId = 0, GiveawayNum = 0;  // a present

    static MutableUpdateEntry Next();  // all rows count as seen from then on
};

class MainUpdateIntroductionDialog : public NGameDialogBase {
    DESCRIBED(MainUpdateIntroductionDialog, NGameDialogBase)

public:
    void Init(const MutableUpdateEntry& entry);  // the player has the present from now on

private:
    Ref<Text> titleText, txtIntro, btnText;
    Ref<Image> updateImg;
    Ref<RewardRow> gift;
};
