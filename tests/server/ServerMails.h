#pragma once

#include "server/ServerFeature.h"

// Mails wait for their player until he has read them.
class ServerMails : public ServerFeature {
public:
    explicit ServerMails(GameServer& server);

    void Post(ServerPlayer& to, const JsonNode& content, long long lifetime = 0);  // in seconds; 0: for ever
    std::function<void(ServerPlayer& to, const JsonNode& content)> onSent;         // by a player

private:
    JsonNode New(ServerPlayer& player, const JsonNode&);
    JsonNode Read(ServerPlayer& player, const JsonNode& body);
    JsonNode Send(ServerPlayer&, const JsonNode& body);
};
