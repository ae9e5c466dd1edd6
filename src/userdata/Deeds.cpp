/*
 * Decides whether one save contains all that was achieved in another. HoldsDeedsOf first compares
 * the level win that may still be unpaid, then walks each path of the table through both documents
 * at once. Holds descends step by step, Counterpart pairs up list elements, and HoldsValue judges
 * the two values at the end. The test runs in one direction: what only `game` has is never looked
 * at, so swapping the arguments asks another question.
 */
#include "userdata/Deeds.h"

#include <algorithm>

#include "match3/model/NM3UserData.h"
#include "userdata/NUserData.h"

// Where the save has what the player won, bought, chose and took. "*" stands for every element of a list; its first
// value says which one it is.
static constexpr const char* deeds[] = {
    "_level",
    "_ownedHouses/houses/*/rooms/*/furnitureGroups/*/ownedSelectShowIds",
    "_iapData/product/*/count",
    "_nameChangedTimes",
    "_profileData/_ownedIconIdList",
    "_profileData/_ownFrameList",
    "_albumData/_collectedPhotos",
    "_userMailData/_consumedIds",  // the servers have forgotten these mails
    "_valueKeyData/_valueKeys",
    // Tasks
    "_dailyTaskData/_claimedDailyTasks",
    "_dailyTaskData/_openedDailyChests",
    "_dailyTaskData/_openedWeeklyChests",
    "_new8DayTaskData/_claimedTasks",
    "_new8DayTaskData/_openedChests",
    "_achievementData/_claimeds",
    "_achievementData/_openedChests",
    "_battlePassData/_score",
    "_battlePassData/_freeRewardClaimed",
    "_battlePassData/_bigRewardClaimed",
    "_battlePassData/_claimedUserIds",
    // Other levels and contests
    "_m3UserData/_masterLevelPassed",
    "_extraLevelData/_levelIndex",
    "_challengeData/_position",
    "_beatLevelData/_passNum",
    "_beatLevelRaceData/_rounds",
    "_tournamentData/_score",
    "_eliteTourData/_level",
    "_brandTourData/_totalScore",
    "_brandTreasureData/_score",
    // Small events
    "_monopolyData/_movedCount",
    "_mapExploreData/_progress/*",
    "_mapExploreScoreData/_claimStage",
    "_bakeCakeData/_chestCount",
    "_snackBarData/_todayFoodCount",
    "_juiceStationData/_collectedOrderList",
};

// Elements are paired by their first value and not by position, so the order of the lists doesn't
// matter. The empty node is static because a reference to it is returned.
static const JsonNode& Counterpart(const JsonNode& list, const JsonNode& element) {
    static const JsonNode none;
    const auto found = std::ranges::find_if(list, [&](const JsonNode& each) { return each[0] == element[0]; });
    return found == list.end() ? none : *found;
}

// Numbers count up; lists and dictionaries grow.
static bool HoldsValue(const JsonNode& value, const JsonNode& other) {
    double number = 0, otherNumber = 0;
    // Only the keys of `other` are asked for, so extra keys in `value` do no harm and an empty
    // object is held by anything.
    if (other.IsObject())
        return std::ranges::all_of(other.Keys(), [&](const auto& key) { return HoldsValue(value[key], other[key]); });
    // Each element needs an equal one somewhere in `value`. Duplicates count once: [3, 3] is held
    // by [3].
    if (other.IsArray())
        return std::ranges::all_of(other, [&](const JsonNode& each) { return std::ranges::count(value, each) > 0; });
    // 15 holds 12, but 11 doesn't. Zero or less is no deed, so it is held even where `value` has
    // no number at all.
    if (ParseNumber(other.RawText(), otherNumber))
        return otherNumber <= 0 || (ParseNumber(value.RawText(), number) && number >= otherNumber);
    return value == other || other.RawText().empty();
}

// Takes one step off the path and goes on with the rest: "_albumData/_collectedPhotos" has its
// slash at 10, which gives "_albumData" and then "_collectedPhotos". At the last step find returns
// npos; the two std::min calls turn that into an empty rest, where substr would otherwise throw.
static bool Holds(const JsonNode& game, const JsonNode& other, std::string_view path) {
    if (path.empty()) return HoldsValue(game, other);
    const size_t end = std::min(path.find('/'), path.size());
    const std::string_view step = path.substr(0, end), rest = path.substr(std::min(end + 1, path.size()));
    if (step != "*") return Holds(game[step], other[step], rest);
    // The loop goes over the list of `other`, so an empty one there is held at once.
    return std::ranges::all_of(other, [&](const JsonNode& each) { return Holds(Counterpart(game, each), each, rest); });
}

// How many he has won of that mode's levels. The last one may still be to be paid, which comes when the player is home.
static int WonLevels(const NUserData& game, int mode) {
    // The order is that of the modes, 0 to 4. The clamp below keeps any other mode inside the
    // table, so 7 reads the count of mode 4.
    static constexpr const char* counts[]{"_level", "_challengeData/_position", "_m3UserData/_masterLevelPassed",
                                          "_extraLevelData/_levelIndex", "_eliteTourData/_level"};
    const JsonNode* count = &game.Document();
    for (const auto key : Split(counts[std::clamp(mode, 0, 4)], '/')) count = &(*count)[key];
    const auto& won = game.m3UserData().wonLevel();
    int number = 0;
    ParseNumber(count->RawText(), number);
    return number + (won && won->mode == mode);
}

bool HoldsDeedsOf(const NUserData& game, const NUserData& other) {
    const auto& won = other.m3UserData().wonLevel();
    // The table alone would miss a win that isn't counted yet: with `_level` 10 in both saves and
    // a win waiting only in `other`, it would compare 10 with 10, while this compares 10 with 11.
    if (won && WonLevels(game, won->mode) < WonLevels(other, won->mode)) return false;
    const JsonNode &mine = game.Document(), &theirs = other.Document();
    return std::ranges::all_of(deeds, [&](std::string_view path) { return Holds(mine, theirs, path); });
}
