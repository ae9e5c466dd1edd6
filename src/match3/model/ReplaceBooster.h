#pragma once

#include <string>
#include <vector>

#include "match3/model/Vocabulary.h"

// A booster to be placed on the board at the start of a play.
struct ReplaceBooster {
    ReplaceBoosterGetType GetType = ReplaceBoosterGetType::FESTIVAL;
    std::string boosterName;

    explicit ReplaceBooster(std::string boosterName) : boosterName(std::move(boosterName)) {}
    ReplaceBooster(ReplaceBoosterGetType type, std::string boosterName)
        : GetType(type), boosterName(std::move(boosterName)) {}

    // Boosters are placed from the highest order down: bought before advert before festival, strong before weak.
    int ReplaceBoosterSortOrder() const;
};

void SortForPlacement(std::vector<ReplaceBooster>& boosters);
