#pragma once

#include "tables/NTableManager.h"

class NMapExploreEventData;

// The event around the explored map, as the player's record knows it.
class NMapExploreEventHelper {
public:
    static NMapExploreEventData& EventData();
    static TableRow<NTableMapExplore> Config();  // the map of the run opened last
    static bool IsEventRunning();                // and the map is not all explored
    static bool IsExploreFinish();
    static bool CheckMapExOtaDownloaded(TableRow<NTableEvent> event);  // the art of its map is here
};
