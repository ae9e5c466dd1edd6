#pragma once

#include <vector>

#include "server/ServerFeature.h"

// People whom the servers play, so that nobody is alone in Dwellwick. They win levels as time passes; other features
// hear of it as OnLevelsWon.
class ServerNeighbours : public ServerFeature {
public:
    explicit ServerNeighbours(GameServer& server);
    void OnTimePassed(long long seconds) override;

    const std::vector<ServerPlayer*>& All() const { return neighbours; }

private:
    void Win(size_t index, int count, int newLevels);
    std::optional<std::string> Win(std::string_view order);

    std::vector<ServerPlayer*> neighbours;
    int highestLevel = 0;
};

// What others see of a player stands in his save.
JsonNode SaveOf(const std::string& name, int level, int number);  // the number chooses a portrait
std::string NameOf(const ServerPlayer& player);
int LevelOf(const ServerPlayer& player);
// The player whose name an order begins with, which then goes on behind it; null: nobody has it.
ServerPlayer* TakeName(const GameServer& server, std::string_view& order);
