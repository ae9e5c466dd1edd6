#pragma once

#include "ui/dialogs/NGameDialogBase.h"

class Image;
class NBoosterUIItem;

// After a level: a short scene tells that a step of the winning streak was reached, or lost. Then the flags on the play
// button take it over. Its template says what it shows and how that sounds.
class NMainConstantWinBottomDialog : public NGameDialogBase {
    DESCRIBED(NMainConstantWinBottomDialog, NGameDialogBase)

public:
    void Init(bool success, int index);  // the step, from 0
    void OnClose() override;

private:
    // "{0}" stands for the number of the step. A lost one is seen in two pictures, one after the other.
    std::string picture, lostPicture, lastPicture;
    std::vector<std::string> audioNames;  // by step; the last one also for further ones
    std::string audioNameLose;
    Ref<Image> thing, lostThing, lastThing;
    std::vector<Ref<NBoosterUIItem>> rewards;

    int _index = 0;
    bool _success = false;
};
