#pragma once

// How far the player has come on the map of the running event. The save does not keep his way yet: he stands at the
// start, and only the places that gave points count as passed.
class NMapExploreHelper {
public:
    static bool PassedPercent(float& percent);  // whether it is the whole map, and the share of it, 0 to 1
    static int ObtainableScore();               // the points of all places that he has not passed
};
