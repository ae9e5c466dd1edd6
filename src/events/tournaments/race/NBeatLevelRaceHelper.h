#pragma once

// The race against robots.
class NBeatLevelRaceHelper {
public:
    static void ClearPlayerPrefs();  // forgets where the dialogs have last shown everybody
};
