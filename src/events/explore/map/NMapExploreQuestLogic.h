#pragma once

#include "core/bus/NLogicBase.h"
#include "events/explore/map/MapExploreEvents.h"

// The quests of the explored map: each leads to a place, and a chapter of them ends with a chest. The notebook tells
// them.
class NMapExploreQuestLogic : public NLogicBase {
    DESCRIBED(NMapExploreQuestLogic, NLogicBase)

public:
    // Whether the player has been where the quest leads; then that is noted.
    static bool IsCurrentReached();
    // Opens the notebook, or before it what a new chapter is about. `jobHandle` is called once the player has seen it.
    static void ShowQuests(std::function<void()> jobHandle);
    static void ShowMapNewChapterDialog(std::function<void()> jobHandle);

private:
    void registerEvents() override;
    void TryOpen(const EventMapExploreMissionIcon& event);
};
