/*
 * Stands in for the push service of phones. Each player keeps the token of his phone and a list of
 * waiting messages; the game's requests and the "push" order add to that list, and the "messages"
 * order empties it for the phone that asks.
 */
#include "core/records/JsonObject.h"
#include "engine/base/Text.h"
#include "server/ServerFeature.h"

// Messages for phones, which show them while the game is away.
class ServerPush : public ServerFeature {
public:
    explicit ServerPush(GameServer& server) : ServerFeature(server, "push") {
        Answer("/game/v2/push/update_fcmtoken", [](ServerPlayer& player, const JsonNode& body) {
            player.kept.Set("push_token", body["token"]);
            return Good();
        });
        Answer("/game/v2/push/send", [this](ServerPlayer&, const JsonNode& body) {
            // A receiver who is not found is passed over, and the sender still gets a good answer.
            if (ServerPlayer* to = this->server.Find(body["message"]["uid"].Text()))
                to->kept.Change("push_messages").Add(body["message"]);
            return Good();
        });
        Order("push TITLE | TEXT", "the phones of all players show it, or the game hears it",
              [this](std::string_view order) -> std::optional<std::string> {
                  const auto parts = Split(order, '|');
                  // Exactly one bar is allowed: "A | B | C" has three parts and is not taken.
                  if (parts.size() != 2) return {};
                  const JsonNode message =
                      JsonObject({{"title", std::string(Trimmed(parts[0]))}, {"body", std::string(Trimmed(parts[1]))}});
                  for (const auto& player : this->server.Players())
                      if (player->kept["push_token"]) player->kept.Change("push_messages").Add(message);
                  return "";
              });
        Order("messages TOKEN", "a phone asks what has come for it", [this](std::string_view token) {
            JsonNode messages = JsonNode::Array();
            for (const auto& player : this->server.Players()) {
                // Several players may share a token; what waits for each of them goes into one
                // answer.
                if (player->kept["push_token"].Text() != token || !player->kept["push_messages"].Count()) continue;
                for (JsonNode& message : player->kept.Change("push_messages").Nodes()) messages.Add(message);
                // Emptied once handed over, so that the phone gets each message a single time.
                player->kept.Change("push_messages").Nodes().clear();
            }
            return std::optional(messages.Print());
        });
    }
};

static const ServerFeature::Listed<ServerPush> listed;
