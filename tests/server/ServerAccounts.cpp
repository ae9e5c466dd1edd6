/*
 * Answers the game's calls to log in, bind a credential, and store or look up saves, and gives
 * developers three orders on the same accounts. All of it works on the kept JSON of the players:
 * devices, sessions, facebook_id, apple_id and file. Login picks the account by its social id or
 * else by its device, and Save replaces file as a whole. Login, Bind and Briefs read from that
 * same entry, so they tell the last save that was accepted.
 */
#include "core/records/JsonObject.h"
#include "engine/base/Contains.h"
#include "engine/base/Text.h"
#include "server/ServerFeature.h"

// Log-ins, and the saves of the accounts.
class ServerAccounts : public ServerFeature {
public:
    explicit ServerAccounts(GameServer& server);

private:
    ServerPlayer& OfDevice(const std::string& device);
    ServerPlayer* Find(const char* key, const JsonNode& value);

    JsonNode Login(ServerPlayer&, const JsonNode& body);
    JsonNode Bind(ServerPlayer& player, const JsonNode& body);
    JsonNode CheckVersion(ServerPlayer&, const JsonNode&);
    JsonNode Save(ServerPlayer& player, const JsonNode& body);
    JsonNode Briefs(ServerPlayer&, const JsonNode& body);
    std::string Who();
    std::optional<std::string> Join(std::string_view devices);
};
// Its constructor puts a maker into GameServer::Makers(), so the feature is listed without a call
// from elsewhere.
static const ServerFeature::Listed<ServerAccounts> listed;

ServerAccounts::ServerAccounts(GameServer& server) : ServerFeature(server, "accounts") {
    Answer("/game/v2/login/login", &ServerAccounts::Login);
    Answer("/game/v2/account/bind_credential", &ServerAccounts::Bind);
    Answer("/game/v2/account/check_version_update", &ServerAccounts::CheckVersion);
    Answer("/game/v2/file/save_file", &ServerAccounts::Save);
    Answer("/game/v2/file/batch_load_user_files", &ServerAccounts::Briefs);
    Order("who", "lists the accounts with their devices", [this](auto) { return Who(); });
    Order("join DEVICE DEVICE", "the second device belongs to the first one's account",
          [this](std::string_view devices) { return Join(devices); });
    Order("save DEVICE", "tells the save of its account, and the changes of each device",
          [this](std::string_view device) { return OfDevice(std::string(device)).kept["file"].Print(); });
}

// A value with empty text finds nobody. So a log-in without a token goes by its device, and does
// not meet an account whose id is empty too.
ServerPlayer* ServerAccounts::Find(const char* key, const JsonNode& value) {
    for (const auto& player : server.Players())
        if (!value.Text().empty() && player->kept[key] == value) return player.get();
    return nullptr;
}

// Never comes back without an account: a device that nobody has gets a new one. The orders join
// and save can thus make accounts too.
ServerPlayer& ServerAccounts::OfDevice(const std::string& device) {
    for (const auto& player : server.Players())
        if (Contains(player->kept["devices"], JsonNode(device))) return *player;
    ServerPlayer& player = server.AddPlayer();
    player.kept.Change("devices").Add(device);
    return player;
}

std::string ServerAccounts::Who() {
    std::string list;
    for (const auto& player : server.Players()) {
        if (!player->IsHuman()) continue;
        list += player->id + ":";
        for (const JsonNode& device : player->kept["devices"]) list += " " + device.Text();
        list += "\n";
    }
    return list;
}

std::optional<std::string> ServerAccounts::Join(std::string_view devices) {
    // TakeWord cuts the first word off `devices`, so the order of these two matters: "a b" gives
    // "a", and leaves "b" as the second.
    const std::string_view first = TakeWord(devices), second = devices;
    if (second.empty()) return std::nullopt;
    // Looked up before the second device is taken from everybody. For "join a a" the account is
    // still found by a, loses it below and gets it back.
    ServerPlayer& player = OfDevice(std::string(first));
    // Taken from all accounts, the first one's included, so that the device stands in one list
    // only, and once.
    for (const auto& other : server.Players()) std::erase(other->kept.Change("devices").Nodes(), JsonNode(second));
    player.kept.Change("devices").Add(second);
    return "";
}

// --- Log-in ---------------------------------------------------------------------------------------------------------

JsonNode ServerAccounts::Login(ServerPlayer&, const JsonNode& body) {
    const JsonNode& credential = body["credential"];
    const std::string &facebook = credential["facebook_token"].Text(), &device = credential["device_id"].Text();
    // Refused before any account is looked up or made.
    if (facebook.starts_with("bad")) return Refusal("FacebookVerifyFailed");
    if (device.empty() || body["projectId"].Text() != "dwell_wick") return Refusal("ParamsError");
    // The social id goes before the device. If d1 logs in with the new token t, nobody has t, so
    // d1's account is taken and keeps t as its facebook_id. When d2 later comes with t, it gets
    // that same account.
    ServerPlayer* social = Find("facebook_id", facebook);
    ServerPlayer& player = social ? *social : OfDevice(device);
    if (!facebook.empty()) player.kept.Set("facebook_id", facebook);
    const std::string token = server.NewId("session");
    // One session for each device: a new log-in replaces the token of this device and leaves those
    // of the others.
    player.kept.Change("sessions", JsonNode::Object()).Set(device, token);

    JsonNode reply = Good({
        {"server_time", std::to_string(server.Now())},
        {"session_token", token},
        {"account", JsonObject({{"id", player.id},
                                {"devices", player.kept["devices"]},
                                {"facebook_id", player.kept["facebook_id"].Text()}})},
        {"config_vals", JsonNode::Object()},
        {"game_config", JsonObject({{"ota_version_android", std::to_string(server.NewestContent())},
                                    {"min_native_version_android", "205"}})},
    });
    // The save goes along only if the game names a file_data_id.
    if (body["file_data_id"]) reply.Add("file", player.kept["file"]);
    server.LoggedIn(player, reply);
    return reply;
}

JsonNode ServerAccounts::Bind(ServerPlayer& player, const JsonNode& body) {
    const JsonNode& credential = body["credential"];
    // Any other type is treated as Facebook.
    const bool isApple = credential["type"].Text() == "AppleSignIn";
    const char* key = isApple ? "apple_id" : "facebook_id";
    const JsonNode& id = credential[isApple ? "apple_identity_token" : "facebook_token"];
    if (id.Text().empty()) return Refusal("ParamsError");
    const ServerPlayer* owner = Find(key, id);
    // Binding an id again to the account that has it is fine. If another account has it, nothing
    // is bound, and the refusal carries that account's save.
    if (owner && owner != &player) {
        JsonNode reply = Refusal(isApple ? "AppleSignInAlreadyBind" : "FacebookAlreadyBind");
        reply.Add("file", owner->kept["file"]);
        return reply;
    }
    player.kept.Set(key, id);
    return Good();
}

JsonNode ServerAccounts::CheckVersion(ServerPlayer&, const JsonNode&) {
    return Good({{"update_type", "NO_NEED_UPDATE"}});
}

// --- Saves ----------------------------------------------------------------------------------------------------------

// Refuses a save that lacks changes which another device has made.
JsonNode ServerAccounts::Save(ServerPlayer& player, const JsonNode& body) {
    // Only the first of the files is looked at.
    const JsonNode& file = body["files"][0];
    if (!file["data"].IsObject() || !file["ver_map"].IsObject()) return Refusal("ParamsError");
    // `known` is the map of the save kept so far, so it has to be compared before Set replaces
    // that save.
    const JsonNode &known = player.kept["file"]["ver_map"], &sent = file["ver_map"];
    // Each device has a count of its changes. With {a: 3, b: 2} kept, {a: 4, b: 1} is refused, as
    // it lacks the second change of b, while {a: 4, b: 2} is taken. Equal counts pass, so the same
    // save can be sent twice.
    for (const std::string& device : known.Keys())
        if (known[device].Integer() > sent[device].Integer()) return Refusal("SaveVerionConflict");
    // The ver_map is kept along with the data, and the next save is measured against it.
    player.kept.Set("file", file);
    return Good();
}

// "_profileData._iconId"
static JsonNode ValueAt(const JsonNode& save, const std::string& path) {
    // A pointer, as it moves one step down with each part of the path; only the value at the end
    // is copied.
    const JsonNode* node = &save;
    for (const auto key : Split(path, '.')) node = &(*node)[key];
    return *node;
}

JsonNode ServerAccounts::Briefs(ServerPlayer&, const JsonNode& body) {
    JsonNode briefs = JsonNode::Object();
    for (const JsonNode& id : body["ids"]) {
        // With id_type 2 the ids are Facebook ones, otherwise those of players. An id that nobody
        // has is left out of the answer and does not fail the call.
        const ServerPlayer* player = body["id_type"].Integer() == 2 ? Find("facebook_id", id) : server.Find(id.Text());
        if (!player) continue;
        JsonNode data = JsonNode::Object();
        for (const JsonNode& path : body["fields"])
            data.Add(path.Text(), ValueAt(player->kept["file"]["data"], path.Text()));
        // Under the id that was asked for, even if it is a Facebook one, so that the game can
        // match the answers to its question.
        briefs.Set(id.Text(), JsonObject({{"data", data}}));
    }
    return Good({{"briefs", briefs}});
}
