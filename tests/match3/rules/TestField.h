#pragma once

#include "match3/rules/TestPlay.h"

// A field of 7 x 7 pieces without matches, on which nothing falls. Obstacles are put into it, and messages sent to
// them.
struct Field : TestPlay {
    static NEraseMapData Page();
    explicit Field(const NEraseMapData& data, std::shared_ptr<NEraseMapExtraData> extraData = nullptr);

    // Delivers a message and all that follows from it.
    void Send(const NEraseMsg& msg);
    void Send(MsgName msg, NCoordinate co);  // in a group of its own
    // The same as planes do when they weigh a hit: the board must be as before.
    void Forecast(MsgName msg, NCoordinate co);
};
