#pragma once

#include "core/bus/NComponentBase.h"

class Image;
class NBoosterUIItem;
class NCountdownLabel;
class Text;

// Beside the dialog before a level: how far the winning streak has come, and what it brings into the level.
class NM3ConstantWinContainer : public NComponentBase {
    DESCRIBED(NM3ConstantWinContainer, NComponentBase)

public:
    static void Show(SceneObject& parent, bool isRestart);  // for the player's streak, if one is open

    void Init();
    void InitFail();  // after a lost level: some streaks fall back before the player's eyes

private:
    Ref<Text> title;
    std::vector<Ref<Image>> goFlags;      // one for each step, bright as far as the player has come
    std::vector<Ref<SceneObject>> items;  // what stands for the step that is reached, if it has a picture of its own
    Ref<SceneObject> readyFlag;           // no step is reached yet
    std::vector<Ref<NBoosterUIItem>> compBoosters;
    Ref<NCountdownLabel> goCountdown;

    void ShowStep(int wins);
    void OnClickReady();
};
