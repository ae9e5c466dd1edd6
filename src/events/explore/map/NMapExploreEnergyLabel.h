#pragma once

#include "ui/counters/NUserResLabel.h"

class NCountdownLabel;
class Slider;

// The energy for the explored map, and how much of what comes back by itself that is. It lies on a ProgressBar. On the
// map it also tells when the next point comes, and offers more while it does not suffice for all that is left there.
class NMapExploreEnergyLabel : public NUserResLabel {
    DESCRIBED(NMapExploreEnergyLabel, NUserResLabel)

public:
    ItemType GetItemType() const override { return ItemType::MAP_EXPLORE_ENERGY; }

private:
    Ref<Slider> ProgressBar;
    Ref<SceneObject> plusObj;
    Ref<NCountdownLabel> nextPoint;

    void OnStart() override;
    void UpdateUI();
    void OnClicked();
    void Show(long long count) override;
};
