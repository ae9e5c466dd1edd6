#pragma once

#include "core/bus/NLogicBase.h"
#include "events/explore/map/MapExploreEvents.h"
#include "ui/dialogs/NGameDialogBase.h"

// Places of the explored map that bring points, which are spent in two rounds: whoever reaches a target gets its chest.
class NMapExploreScoreLogic : public NLogicBase {
    DESCRIBED(NMapExploreScoreLogic, NLogicBase)

public:
    // They are the player's at once, with what they reach.
    static void AddScore(int score, int mapNodeId, std::function<void()> jobHandle);

private:
    void registerEvents() override;
    static void InitEventState();  // as the calendar has it now
    void OnPlace(const EventMapExploreScore& event);
    static Ref<NGameDialogBase> TellRoundStart(std::function<void()> jobHandle);
};
