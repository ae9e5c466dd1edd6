#pragma once

#include <vector>

// Where the player came from to a level, and so where he goes after it: home, or back to the exploration map unless
// something new waits at home.
class LevelOrigin {
public:
    void SaveLastScene();  // a level starts
    bool LeadsToMap();

    bool IsFromMap() const { return isFromMap; }
    bool IsHomeFirst() const;  // an event or task waits there, or the map is gone

private:
    bool isFromMap = false;
    std::vector<int> runningEventsWhenStart;  // since he last left home
};
