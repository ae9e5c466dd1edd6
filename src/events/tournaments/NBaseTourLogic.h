#pragma once

#include <functional>
#include <memory>
#include <string>

#include "events/framework/NBaseEventLogic.h"

// The base of the module of a timed event that ranks its players in a list of the servers: `Data` is its saved record,
// an NBaseTourData, and `List` what callers are shown.
template <class Data, class List>
class NBaseTourLogic : public NBaseEventLogic<Data> {
public:
    using OnList = std::function<void(std::shared_ptr<List> list)>;  // called once; none: it could not be had

    virtual void RequestRankList(OnList callback, const std::string& rankSubId) = 0;  // "": of the room that is open
    virtual void SendUserRank(std::function<void(bool ok)> callback) = 0;             // the player's score
};
