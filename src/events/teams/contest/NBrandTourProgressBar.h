#pragma once

#include <vector>

#include "events/framework/EventPart.h"
#include "events/teams/contest/NBrandTourLogic.h"

class ActivityChest;
class Slider;

// The player's own way through a match, with a chest at each mark. What he has won since the last look grows.
class NBrandTourProgressBar : public EventPart<NBrandTourLogic, NComponentBase> {
    DESCRIBED(NBrandTourProgressBar, NComponentBase)

public:
    void Init();

private:
    Ref<Slider> ProgressFiller;
    std::vector<Ref<ActivityChest>> ChestList;  // as many as the table has

    void PlayAddScoreAnimation(int from);
    void Refresh(int points);
    float PartOf(int points) const;
};
