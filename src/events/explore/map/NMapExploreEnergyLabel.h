#pragma once

#include "ui/counters/NUserResLabel.h"

class Slider;

// The energy for the explored map, and how much of what comes back by itself that is. It lies on a ProgressBar.
class NMapExploreEnergyLabel : public NUserResLabel {
    DESCRIBED(NMapExploreEnergyLabel, NUserResLabel)

public:
    ItemType GetItemType() const override { return ItemType::MAP_EXPLORE_ENERGY; }

private:
    Ref<Slider> ProgressBar;
    void OnStart() override;
    void Show(long long count) override;
};
