#pragma once

#include "events/framework/NEventButton.h"

class Image;

// The way into the event for won levels: Nodes/Button-beat-level.xml.
class NBeatLevelFlowerIcon : public NEventButton {
    DESCRIBED(NBeatLevelFlowerIcon, NEventButton)

private:
    Ref<Image> icon;                        // what grows, as it will be
    Ref<SceneObject> timeNode, finishFlag;  // all its chests are open

    std::string ActivityTag() const override;
    bool ShouldShowButton() const override;
    int GetCountDown() const override;
    void UpdateOtherUI() override;
    void OnStart() override;
    void OnClick();
};
