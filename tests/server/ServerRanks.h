#pragma once

#include <vector>

#include "server/ServerFeature.h"
#include "tables/TableCache.h"

// Rank lists. Those of contests are open while their event runs, and put players into rooms when they first score; a
// closed room stays as it is and can be looked at for two weeks. All other lists are always open, with one room.
class ServerRanks : public ServerFeature {
public:
    explicit ServerRanks(GameServer& server);
    void OnLogin(ServerPlayer& player, JsonNode& reply) override;
    void OnLevelsWon(ServerPlayer& neighbour, int count) override;
    void OnDayBegan() override;
    void OnWeekBegan() override;

    struct Contest {
        std::string list;
        int event, level;
        bool isOfTeams;
        int places;          // for players in a room; 0: any number
        int mostPoints = 0;  // of a won level
    };
    const std::vector<Contest>& Contests() const;

    struct Period {
        long long open = 0, close = 0;  // 0: always
    };
    std::optional<Period> PeriodOf(const std::string& list) const;  // that goes on now

private:
    int PlacesOf(const std::string& list) const;  // 0: any number
    bool IsFrozen(const JsonNode& room) const;
    const JsonNode* RoomOf(const std::string& list, const JsonNode& uid) const;  // in which he plays now
    const JsonNode* RoomWithId(std::string_view id) const;
    const JsonNode& RoomToEnter(const std::string& list, const Period& period);  // with a free place
    std::vector<JsonNode>& RowsOf(const JsonNode& room);                         // to write into
    JsonNode* Enter(const std::string& list, const JsonNode& uid);  // his row, new if need be; null: it is closed
    bool Score(const std::string& list, const JsonNode& uid, long long score, int mode);

    JsonNode Info(ServerPlayer&, const JsonNode& body);
    JsonNode List(ServerPlayer& player, const JsonNode& body);
    JsonNode Update(ServerPlayer&, const JsonNode& body);
    std::optional<std::string> OpenOrClose(std::string_view order, bool opens);
    std::optional<std::string> ScoreOfRival(std::string_view order);

    mutable TableCache<std::vector<Contest>> knownContests;
};
