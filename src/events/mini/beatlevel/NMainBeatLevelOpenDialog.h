#pragma once

#include "ui/dialogs/NGameDialogBase.h"

class Image;
class NCountdownLabel;
class RewardRow;
class Slider;
class Text;

// What the running event for won levels is about, and what its next chest brings. The base of all that tell it.
class NMainBeatLevelOpenDialog : public NGameDialogBase {
    DESCRIBED(NMainBeatLevelOpenDialog, NGameDialogBase)

public:
    virtual void Init(bool needPlayLevel);  // its button starts the next level; else it only closes

protected:
    Ref<Text> desc;

private:
    Ref<Text> title;
    Ref<Image> scene;
    Ref<NCountdownLabel> timeRoot;
    Ref<RewardRow> rewards;
    Ref<SceneObject> btnPlayRoot;  // gone once all is won
    bool _needPlayLevel = false;

    void OnPlay();
};

// With two chests on the way.
class NMainBeatLevelTwiceDialog : public NMainBeatLevelOpenDialog {
    DESCRIBED(NMainBeatLevelTwiceDialog, NMainBeatLevelOpenDialog)

public:
    void Init(bool needPlayLevel) override;

private:
    Ref<Slider> progress;
    std::vector<Ref<Image>> chests;
    std::vector<Ref<Text>> points;  // the wins that they take
};
