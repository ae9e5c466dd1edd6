#pragma once

#include "events/framework/EventPart.h"
#include "events/framework/NEventButton.h"
#include "events/mini/bakecake/NBakeCakeLogic.h"

class Image;

// The way to the cakes: Nodes/Button-bakeCake.xml. After a level its cake arrives here.
class NBakeCakeButton : public EventPart<NBakeCakeLogic, NEventButton> {
    DESCRIBED(NBakeCakeButton, NEventButton)

private:
    Ref<Image> ImgDish;

    bool ShouldAddScore() const override { return Logic().EventData()->LastCakeId() > 0; }
    std::string AddScoreAnimation() const override { return "event_button_score"; }
    void RefreshAddScoreUI() override;
    void OnClick();
};
