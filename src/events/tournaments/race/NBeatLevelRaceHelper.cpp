#include "events/tournaments/race/NBeatLevelRaceHelper.h"

#include "engine/base/Text.h"
#include "engine/device/Settings.h"

void NBeatLevelRaceHelper::ClearPlayerPrefs() {
    Settings::Delete("beat_level_race_last_level");
    Settings::Delete("beat_level_race_last_rank");
    for (const int track : {1, 3, 4, 5}) Settings::Delete(Format("beat_level_race_last_robot{0}_level", track));
    for (const int rank : {1, 2, 3}) Settings::Delete(Format("beat_level_race_last_rank_{0}_track", rank));
}
