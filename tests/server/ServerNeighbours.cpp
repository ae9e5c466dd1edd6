/*
 * Fills the server with invented players whose levels rise as time passes. The constructor makes
 * them from the table of names and gives each a save shaped like any other player's, with the
 * level kept from earlier runs. OnTimePassed works out what each has won and hands it to Win,
 * which writes the new save, keeps the level and tells the server. The free functions write and
 * read the parts of a save that others see.
 */
#include "server/ServerNeighbours.h"

#include <algorithm>
#include <cmath>

#include "core/records/JsonObject.h"
#include "engine/base/Text.h"
#include "tables/LevelTables.h"
#include "tables/PlayerTables.h"

static const ServerFeature::Listed<ServerNeighbours> listed;

std::string NameOf(const ServerPlayer& player) { return player.kept["file"]["data"]["_userName"].Text(); }

int LevelOf(const ServerPlayer& player) {
    int level = 1;
    ParseNumber(player.kept["file"]["data"]["_level"].RawText(), level);
    return level;
}

// One of the rows that everybody has.
template <class Rows>
static std::string AnyOf(const Rows& rows, int number) {
    std::vector<int> ids;
    for (const auto& row : rows)
        if (row.IsObtained) ids.push_back(row.Id);
    // The modulo lets any number from 0 up choose: with 4 ids, number 9 takes the one at index 1.
    return ids.empty() ? "1" : NumberText(ids[number % ids.size()]);
}

JsonNode SaveOf(const std::string& name, int level, int number) {
    return JsonObject(
        {{"data",
          JsonObject({{"_userName", name},
                      {"_level", NumberText(level)},
                      {"_profileData", JsonObject({
                                           {"_iconId", AnyOf(NTableManager::GetPlayerAvatar().entries(), number * 7)},
                                           {"_frameId", AnyOf(NTableManager::GetAvatarFrame().entries(), number)},
                                       })}})}});
}

ServerNeighbours::ServerNeighbours(GameServer& server) : ServerFeature(server, "neighbours") {
    Order("win NAME [LEVELS]", "a neighbour wins levels", [this](std::string_view order) { return Win(order); });
    const auto names = NTableManager::GetPlayerName().entries();
    const int nameCount = static_cast<int>(names.size());
    highestLevel = static_cast<int>(NTableManager::GetM3Level().entries().size());
    for (int i = 0; i < server.NeighbourCount() && nameCount > 0; ++i) {
        std::string name = names[i % nameCount].EnName;
        // With 100 names, neighbour 100 has the first name again with " A." behind it, and
        // neighbour 200 with " B.".
        if (i >= nameCount) name += Format(" {0}.", std::string(1, static_cast<char>('A' + i / nameCount - 1)));
        const double progress = std::pow(i * 37 % 100 / 100.0, 3);  // most are at the beginning
        // A kept level goes before the computed one. With 1020 levels, neighbour 1 has a progress
        // of 0.37 cubed, about 0.05, and starts at 71.
        const int level = static_cast<int>(kept["levels"][i].Integer(20 + std::lround(progress * (highestLevel - 20))));
        ServerPlayer& player = server.AddNeighbour("neighbour" + std::to_string(i + 1));
        player.kept.Set("file", SaveOf(name, level, i));
        neighbours.push_back(&player);
    }
}

// Some win a level every other day, some eight a day.
static double LevelsUntil(size_t neighbour, long long time) {
    const double eachDay = 0.5 + neighbour * 13 % 16 / 2.0;
    // The share of 0.37 shifts the moment at which each one's count steps up, so that they do not
    // all win at once.
    return std::floor(eachDay * static_cast<double>(time) / 86'400 + neighbour * 0.37);
}

void ServerNeighbours::OnTimePassed(long long seconds) {
    for (size_t i = 0; i < neighbours.size(); ++i) {
        // Both counts run from time 0, so nothing needs to be remembered between calls, and spans
        // that follow each other neither lose nor double a level.
        const double won = LevelsUntil(i, server.Now()) - LevelsUntil(i, server.Now() - seconds);
        // Most of what they win are levels of events, or else all of them were through within weeks.
        const double risen = LevelsUntil(i, server.Now() / 20) - LevelsUntil(i, (server.Now() - seconds) / 20);
        if (won > 0) Win(i, static_cast<int>(won), static_cast<int>(risen));
    }
}

void ServerNeighbours::Win(size_t index, int count, int newLevels) {
    ServerPlayer& player = *neighbours[index];
    const int level = std::min(LevelOf(player) + newLevels, highestLevel);
    player.kept.Set("file", SaveOf(NameOf(player), level, static_cast<int>(index)));
    // The kept list may be shorter than the index, so it is first filled up with everybody's
    // present level.
    auto& levels = kept.Change("levels").Nodes();
    while (levels.size() < neighbours.size()) levels.push_back(LevelOf(*neighbours[levels.size()]));
    levels[index] = level;
    server.LevelsWon(player, count);
}

ServerPlayer* TakeName(const GameServer& server, std::string_view& order) {
    ServerPlayer* found = nullptr;
    size_t length = 0;
    for (const auto& player : server.Players()) {
        const std::string name = NameOf(*player);
        // The name must end the order or have a space behind it, so "Adam" does not name Ada.
        const bool isNamed = order.starts_with(name) && (order.size() == name.size() || order[name.size()] == ' ');
        if (isNamed && name.size() > length) found = player.get(), length = name.size();  // not Ada, but Ada B.
    }
    order = Trimmed(order.substr(length));
    return found;
}

std::optional<std::string> ServerNeighbours::Win(std::string_view order) {
    // TakeName also cuts the name off the order, which leaves the number for below. Null and
    // players who are no neighbours both end up as "no such neighbour".
    const auto neighbour = std::ranges::find(neighbours, TakeName(server, order));
    int count = 1;
    if (neighbour == neighbours.end()) return "there is no such neighbour\n";
    if (!order.empty() && (!ParseNumber(order, count) || count < 1)) return std::nullopt;
    // Unlike levels won with time, ordered ones all raise his own level.
    Win(neighbour - neighbours.begin(), count, count);
    return "";
}
