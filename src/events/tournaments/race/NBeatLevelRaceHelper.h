#pragma once

#include "engine/base/Object.h"

class NBeatLevelRaceData;
class NBeatLevelRaceNode;
class SceneObject;

// The race against robots.
class NBeatLevelRaceHelper {
public:
    static NBeatLevelRaceData& EventData();
    static bool IsEventRunning();
    static bool IsInRace();
    static bool IsEventExpired();        // it has been over for so long that its race is no longer settled
    static bool ShouldShowRaceButton();  // the way into the race: from the first notice to the end that the player saw
    // Puts the way into the race into a dialog of the levels; nothing while its art is missing.
    static Ref<NBeatLevelRaceNode> ShowBeatLevelRaceNode(SceneObject& parent);

    static void ClearPlayerPrefs();  // forgets where the dialogs have last shown everybody
};
