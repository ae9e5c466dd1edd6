#include "core/records/JsonObject.h"
#include "server/ServerFeature.h"

// Tells which events run, for those that the servers start.
class ServerCalendar : public ServerFeature {
public:
    explicit ServerCalendar(GameServer& server) : ServerFeature(server, "calendar") {
        Answer("/game/v2/misc/get_dyn_tables", &ServerCalendar::Tables);
    }

private:
    JsonNode Tables(ServerPlayer&, const JsonNode&);
};
static const ServerFeature::Listed<ServerCalendar> listed;

JsonNode ServerCalendar::Tables(ServerPlayer&, const JsonNode&) {
    const auto day = [this](int days) {
        const std::time_t time = server.Now() - 5 * 3600 + days * 86'400;  // days begin at 5
        const std::tm date = *std::gmtime(&time);
        return (date.tm_year + 1900) * 10'000 + (date.tm_mon + 1) * 100 + date.tm_mday;
    };
    struct {
        int event, type, start, end;
    } const entries[] = {{31, 2, -1, 3}, {35, 2, 4, 8}, {11, 1, 1, 5}};
    JsonNode calendar = JsonNode::Array();
    for (const auto& each : entries)
        calendar.Add(JsonObject(
            {{"event", each.event}, {"type", each.type}, {"start", day(each.start)}, {"end", day(each.end)}}));
    return Good({{"dyn_table_json", JsonObject({{"calendar_client", calendar}}).Print()}});
}
