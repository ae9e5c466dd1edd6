#pragma once

#include "core/bus/NComponentBase.h"

class Text;

// Tells who gives an extra level up how many pencils he would have left: the one that he loses is crossed out.
class NGameEndLoseExtraLevelEnergyTip : public NComponentBase {
    DESCRIBED(NGameEndLoseExtraLevelEnergyTip, NComponentBase)

public:
    bool Remind();  // false when he has had the time to read it

private:
    std::vector<Ref<SceneObject>> pencils;
    Ref<Text> desc;
    double shownAt = 0;

    void OnEnabled() override;
};
