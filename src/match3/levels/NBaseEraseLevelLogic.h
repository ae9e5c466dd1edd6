#pragma once

#include "core/bus/NLogicBase.h"
#include "events/explore/map/MapExploreEvents.h"
#include "home/main/PopTypes.h"
#include "match3/levels/LevelEvents.h"

// What the levels of all modes have in common: the way home.
class NBaseEraseLevelLogic : public NLogicBase {
    DESCRIBED(NBaseEraseLevelLogic, NLogicBase)

public:
    // Behind a covered screen the play ends and the home takes its place; then its pop-ups of that moment come. After a
    // won level `levelId` is that level.
    static void GoBackToHome(NEraseEndReason reason, PopCondition popCondition, int levelId);
    static void GoBackToMap(NEraseEndReason reason, PopCondition popCondition, int levelId);  // of the exploration
    static void GoBackToHome(std::function<void()> onCovered, std::function<void()> onShown);
    static void GoBackToMap(EMapExploreContext context, std::function<void()> onCovered,
                            std::function<void()> onClosed);

    // Covers the screen; `onCovered` gets what shows it again.
    using Uncover = std::function<void()>;
    static void CoverScreen(const std::function<void(Uncover)>& onCovered, const std::function<void()>& onShown = {});
};
