#pragma once

#include <vector>

#include "core/bus/NComponentBase.h"

class Image;
class NRoomData;

// A chest on the bar that tells how far a room is furnished.
class NMainFurnitureRateRewardChest : public NComponentBase {
    DESCRIBED(NMainFurnitureRateRewardChest, NComponentBase)

public:
    void SetStatus(bool isOpen, int chestId);  // below 0: it keeps its look
    bool Status() const { return status; }

private:
    Ref<Image> goClosedChest, goOpenChest;
    bool status = false;  // it is open
};

// The chests along that bar, one for each milestone of the room before the last.
struct RoomChests {
    using Markers = std::vector<Ref<NMainFurnitureRateRewardChest>>;

    // `isOpenAtOnce`: also the one that was just reached.
    static void Place(const Markers& markers, const RectTransform& bar, const NRoomData& room, bool isOpenAtOnce);
    static bool HasAny(const NRoomData& room);
    static float FillOf(int count, int total);  // a bar that needs nothing is full
};
