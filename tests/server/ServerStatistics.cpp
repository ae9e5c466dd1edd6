#include "core/records/JsonObject.h"
#include "server/ServerFeature.h"

// What the data service knows of players, and what is only sent to the servers.
class ServerStatistics : public ServerFeature {
public:
    explicit ServerStatistics(GameServer& server) : ServerFeature(server, "statistics") {
        Answer("/data/v1/get_user_tags", &ServerStatistics::Tags);
        Answer("/data/get_user_statistics", &ServerStatistics::Statistics);
        for (const char* path : {"/data/submit_backup_file", "/bi"}) Answer(path, &ServerStatistics::Ok);
    }

private:
    JsonNode Ok(ServerPlayer&, const JsonNode&) { return Good(); }
    JsonNode Tags(ServerPlayer&, const JsonNode&) {
        return Good({{"tags", JsonObject({{"paid_forecast", "paid_forecast_normal"}})}});
    }
    // Nobody counts here what players do: the game then tells what it knows itself.
    JsonNode Statistics(ServerPlayer&, const JsonNode&) { return Refusal("MongoError"); }
};
static const ServerFeature::Listed<ServerStatistics> listed;
