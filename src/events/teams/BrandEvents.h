#pragma once

#include <string>

#include "core/bus/NGameEvent.h"

// The servers say that the player is in no team any more.
struct BrandKickedOut : NGameEventBase<BrandKickedOut> {};

// Points of a won level for the contest, and for the chest, of the player's team.
struct AddBrandTourScore : NGameEventBase<AddBrandTourScore> {
    int Score = 0;
    std::string Uid;  // of the play
    bool isDebug = false;
};
struct AddBrandTreasureScore : NGameEventBase<AddBrandTreasureScore> {
    int addScore = 0;
};

// Whoever buys the season pass gives his team some gems.
struct SendBattlePassGiftChatMsg : NGameEventBase<SendBattlePassGiftChatMsg> {
    int battlePassId = 0;  // the event
    int maxAwardTimes = 0;
    long long expireTime = 0;
    std::string iapTransId;
};
