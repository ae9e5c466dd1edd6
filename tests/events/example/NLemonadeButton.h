/*
 * Plays the button's score animation as long as there are cups the player has not seen.
 * RefreshAddScoreUI marks them as seen, so the same cups are not announced twice.
 */
#pragma once

#include "events/example/NLemonadeLogic.h"
#include "events/framework/EventPart.h"
#include "events/framework/NEventButton.h"

// The way into the lemonade stand: Nodes/Button-lemonade.xml.
class NLemonadeButton : public EventPart<NLemonadeLogic, NEventButton> {
    DESCRIBED(NLemonadeButton, NEventButton)

private:
    Ref<Text> newCups;

    bool ShouldAddScore() const override { return Logic().EventData()->NewCups() > 0; }
    std::string AddScoreAnimation() const override { return "event_button_score"; }
    void RefreshAddScoreUI() override;
    void OnOpen() { Logic().OpenDialog(); }
};
