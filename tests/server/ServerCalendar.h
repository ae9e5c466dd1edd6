#pragma once

#include <vector>

#include "server/ServerFeature.h"

// One run of an event, in seconds since 1970.
struct ServerRun {
    int event = 0;
    int type = 0;            // its timeline: 2 for the small events, which rest while a returned player's own one runs
    bool isOfRanks = false;  // the game hears of it from its rank list or its team, not from the calendar
    long long start = 0, end = 0;
};

// When events run that the servers start, on any date. Festivals come by their own rows; the calendar only avoids them.
class ServerCalendar : public ServerFeature {
public:
    explicit ServerCalendar(GameServer& server);

    static std::vector<ServerRun> Runs(long long from, long long until);  // all that run at some time in between
    std::optional<ServerRun> RunOf(int event) const;                      // that goes on now

private:
    JsonNode Tables(ServerPlayer&, const JsonNode&);
    std::string Describe() const;

    mutable long long today = -1;
    mutable std::vector<ServerRun> runsOfToday;  // each runs for whole days
};
