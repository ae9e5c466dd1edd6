#pragma once

#include <string_view>

#include "engine/base/Found.h"

class MapNodeEntryEx;

// How far the player has come on the map of the event that was opened last, and what is still to be had there.
class NMapExploreHelper {
public:
    static Found<const MapNodeEntryEx> FirstNode();  // where the way begins
    static int PassedNodeCount();
    static bool PassedPercent(float& percent);  // whether it is the whole map, and the share of it, 0 to 1
    static int UnspentEnergy();                 // what all places cost that he has not passed
    static int ObtainableScore();               // the points that they give

    static void LogError(std::string_view content);
};
