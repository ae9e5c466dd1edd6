#pragma once

#include "engine/base/Enum.h"

// The kinds of things that a player owns, spends and wins. The item table names them in lower case.
ENUM(ItemType, INVALID, COIN, GEM, ENERGY, BEAUTY, UNLIMITED_ENERGY, BOOSTER, FURNITURE, FURNITURE_GROUP, TICKET,
     CHALLENGE_STEP, FESTIVAL_CURRENCY, UNLIMITED_BOOSTER, AVATAR, BATTLE_PASS_CREDIT, FURNITURE_PACKAGE, PET_COIN,
     AVATAR_FRAME, EXTRA_LEVEL_ENERGY, NO_ADS, MAP_EXPLORE_ENERGY, NO_ADS_FOREVER)

// An item by its id, or by its kind where one item stands for the whole kind.
struct ItemRef {
    ItemRef(int id = 0) : id(id) {}
    ItemRef(ItemType type) : type(type) {}
    int id = 0;
    ItemType type = ItemType::INVALID;
};
