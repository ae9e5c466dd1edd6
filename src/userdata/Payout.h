#pragma once

#include <memory>
#include <string>

#include "engine/base/Math.h"
#include "userdata/ItemType.h"

class Routine;

struct UserAddItem;

// A reward on its way to the player. He has it at once, but its counter shows the old value until the icons have flown
// there:
//
//     Payout reward = Payout::Grant(itemId, 5, "mail");  // keep it while a dialog shows it
//     reward.FlyFrom(tile.position());                   // the counter goes on when they land
//
// Its end lets the counter go on, whatever has become of the dialog or the flight. Copies share that end.
class Payout {
public:
    static constexpr float firstLands = 0.8f;  // seconds from the start: counting may begin with the first icon
    struct Flight {
        float after = 0;            // seconds until it starts, a short moment at least
        std::string sound = {};     // when it starts
        bool showsCounter = false;  // the counter comes into view for it
        float countAfter = 0;       // seconds from the start until the counter goes on; 0: when the icons land
        std::string flyPara = {};   // how they fly
    };

    Payout() = default;  // of nothing
    // Of nothing when there is no such item.
    static Payout Grant(const ItemRef& item, int count, const std::string& slot, int chestId = 0);
    static Payout Grant(const UserAddItem& reward);
    static Payout OfGranted(const ItemRef& item, int count);  // only flies: somebody else has granted it
    static int OnItsWay(ItemType type);                       // what counters don't show yet
    static bool IsAnyOnItsWay();
    static Routine AllLanded();  // waits for them, but no longer than two seconds: others may hold theirs for long

    explicit operator bool() const { return static_cast<bool>(hold); }
    int ItemId() const;  // 0: of nothing
    int Count() const;
    void FlyFrom(const Vector3& place) const { FlyFrom(place, {}); }
    void FlyFrom(const Vector3& place, const Flight& flight) const;

private:
    class Hold;
    std::shared_ptr<Hold> hold;  // flights share it
};
