#pragma once

#include "ui/dialogs/NPageBase.h"

class Button;
class NRvComp;
class Text;

// The look of a button for gem videos: how many there are today, and how long the player waits for the next one.
class NGemVideoIcon : public NUINode {
    DESCRIBED(NGemVideoIcon, NUINode)

public:
    Ref<NRvComp> rvComp;  // whose button it is

private:
    // In the template
    Ref<Button> button;
    Ref<Text> time, remainingCount;
    Ref<SceneObject> timeNode;

    int countBeginTime = 0, countBeginDay = 0;  // of the last video; in stable local time

    void OnStart() override;
    void Show(int remaining, int lastWatchTime);
    void UpdateCountdown();
    void RequestUpdateCountdown();
};
