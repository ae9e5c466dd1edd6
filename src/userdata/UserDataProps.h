#pragma once

#include <string>

#include "core/bus/NGameEvent.h"

// What a player sees of himself all over the screen. A new listener gets the current value at once.
namespace UserDataProps {

struct Id : NGameEventBase<Id> {
    std::string id;
};
struct Name : NGameEventBase<Name> {
    std::string name;
};
struct AvatarUrl : NGameEventBase<AvatarUrl> {
    std::string url;
};
struct Coin : NGameEventBase<Coin> {
    long long count = 0;
};
struct Gem : NGameEventBase<Gem> {
    long long count = 0;
};
struct Ticket : NGameEventBase<Ticket> {
    long long count = 0;
};
struct PteCoin : NGameEventBase<PteCoin> {
    long long count = 0;
};
struct Level : NGameEventBase<Level> {
    int level = 0;
};
struct PetName : NGameEventBase<PetName> {
    std::string petName;
};

// These only say that something has changed: ask the save.
struct Energy : NGameEventBase<Energy> {};
struct Beauty : NGameEventBase<Beauty> {};
struct FestivalCurrency : NGameEventBase<FestivalCurrency> {};
struct ExtraLevelEnergy : NGameEventBase<ExtraLevelEnergy> {};
struct MapExploreEnergy : NGameEventBase<MapExploreEnergy> {};

}  // namespace UserDataProps
