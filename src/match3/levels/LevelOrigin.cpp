/*
 * Remembers at the start of a level where the player came from and which events ran, and compares
 * this with the present when he leaves.
 */
#include "match3/levels/LevelOrigin.h"

#include "engine/base/Contains.h"
#include "events/battlepass/NBattlePassHelper.h"
#include "events/explore/map/NMapExploreEventHelper.h"
#include "events/framework/NActivityHelper.h"
#include "events/tournaments/elite/NEliteTournamentHelper.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/battlepass/NBattlePassData.h"

void LevelOrigin::SaveLastScene() {
    isFromMap = static_cast<bool>(NUIManager::Instance()->FindDialogByName("Main_Map_Explore_Dialog"));
    // Kept over several levels in a row from the map, so an event that began during any of them
    // still counts as new.
    if (!isFromMap || runningEventsWhenStart.empty()) runningEventsWhenStart = NActivityHelper::CurrentActivities();
}

bool LevelOrigin::LeadsToMap() {
    if (!isFromMap) return false;
    if (!IsHomeFirst() && !NEliteTournamentHelper::IsEventOpenButNeverShowStartDialog()) return true;
    // Going home makes the list outdated. Empty, it is filled afresh at the next start.
    runningEventsWhenStart.clear();
    return false;
}

bool LevelOrigin::IsHomeFirst() const {
    if (isFromMap && !NMapExploreEventHelper::IsEventRunning()) return true;
    for (const int event : NActivityHelper::CurrentActivities())
        if (!Contains(runningEventsWhenStart, event)) return true;
    return NBattlePassHelper::EventData().HasTaskCompletedOrNewTask();
}
