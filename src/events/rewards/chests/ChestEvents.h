#pragma once

#include <string>

#include "core/bus/NGameEvent.h"
#include "core/records/OrderedMap.h"
#include "engine/base/Enum.h"
#include "engine/base/Math.h"

// The chests that show three cards: the player turns one for nothing, and all for gems or a video.
ENUM(NChestType, LEVEL, CHALLENGE)  // of the player's level, of the weekly challenge

// The player pressed a card.
struct ChestRewardPicked : NGameEventBase<ChestRewardPicked> {
    int rewardIdx = 0;
    int cardIndex = 0;
};

// He wants all cards, and is ready to pay for them.
struct PickAllChestByGem : NGameEventBase<PickAllChestByGem> {
    NChestType chestType{};
    int chestId = 0;
    Vector3 fromPos;  // of the button, where the gems fly to
};

// The open chest turns all its cards.
struct DoPickAll : NGameEventBase<DoPickAll> {
    std::string type;  // paid with "gem" or "video"
};

// What the turned cards show is the player's. Who shows it calls NChestLogic::ClaimRewards, which hands back what
// flies.
struct ClaimChest : NGameEventBase<ClaimChest> {
    NChestType chestType{};
    int chestId = 0;
    OrderedMap<int, int> pickedRewards;  // how many, by item id
};

// Shows the chest, on top of all dialogs.
struct OpenChest : NGameEventBase<OpenChest> {
    NChestType chestType{};
    int chestId = 0;
};

// The player's level chest was opened: the next one takes its place.
struct ChestStatusUpdated : NGameEventBase<ChestStatusUpdated> {};

struct ChallengeChestOpened : NGameEventBase<ChallengeChestOpened> {
    int chestId = 0;
};
