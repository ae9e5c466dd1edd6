#pragma once

#include "events/framework/NEventButton.h"

// The way into the lemonade stand: Nodes/Button-lemonade.xml.
class NLemonadeButton : public NEventButton {
    DESCRIBED(NLemonadeButton, NEventButton)

private:
    Ref<Text> newCups;

    std::string ActivityTag() const override;
    bool ShouldShowButton() const override;
    bool ShouldAddScore() const override;
    std::string AddScoreAnimation() const override { return "event_button_score"; }
    void RefreshAddScoreUI() override;
    void OnOpen();
};
