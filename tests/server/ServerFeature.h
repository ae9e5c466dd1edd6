#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "server/GameServer.h"
#include "server/KeptJson.h"

// One feature's side of the servers: what the game can ask, what developers can order, what is remembered, and what
// happens as time passes. It stands in a source of its own, which lists itself with ServerFeature::Listed. ServerMails
// is one to copy. All is called under the server's lock.
class ServerFeature {
public:
    virtual ~ServerFeature() = default;

    virtual void OnStart() {}  // all features are there
    virtual void OnLogin(ServerPlayer& player, JsonNode& reply) { (void)player, (void)reply; }  // adds to the answer
    // The clock has moved on to server.Now(). A jump comes in pieces, one of which ends wherever a day begins.
    virtual void OnTimePassed(long long seconds) { (void)seconds; }
    virtual void OnDayBegan() {}   // at 05:00 UTC
    virtual void OnWeekBegan() {}  // on Mondays, behind OnDayBegan
    virtual void OnLevelsWon(ServerPlayer& neighbour, int count) { (void)neighbour, (void)count; }

    template <class Feature>
    struct Listed {
        Listed() {
            GameServer::Makers().push_back(
                [](GameServer& server) -> std::unique_ptr<ServerFeature> { return std::make_unique<Feature>(server); });
        }
    };

protected:
    ServerFeature(GameServer& server, const std::string& name) : server(server), kept(server.FileOf(name)) {}
    friend GameServer;
    KeptJson Keep(const std::string& name) const { return KeptJson(server.FileOf(name)); }  // a file more
    virtual void Write() { kept.Write(); }                                                  // after each answer

    void Answer(const std::string& path, std::function<JsonNode(ServerPlayer&, const JsonNode& body)> operation) {
        server.operations[path] = std::move(operation);
    }
    // Answer("/game/v2/mail/read_mail", &ServerMails::Read)
    template <class Feature>
    void Answer(const std::string& path, JsonNode (Feature::*method)(ServerPlayer&, const JsonNode& body)) {
        Answer(path, [this, method](ServerPlayer& player, const JsonNode& body) {
            return (static_cast<Feature*>(this)->*method)(player, body);
        });
    }
    // Order("mail JSON", "everybody gets a mail with this content", ...): `carryOut` gets what stands behind the first
    // word, and answers nothing when it does not understand it.
    void Order(std::string usage, std::string meaning,
               std::function<std::optional<std::string>(std::string_view)> carryOut) {
        server.orders.push_back({std::move(usage), std::move(meaning), std::move(carryOut)});
    }

    GameServer& server;
    KeptJson kept;  // what the feature remembers; what belongs to a player stands in player.kept
};

JsonNode Good(std::initializer_list<std::pair<const char*, JsonNode>> entries = {});  // "err_code": "OK", and these
JsonNode Refusal(const char* code);
std::string_view TakeWord(std::string_view& order);  // the first word; `order` goes on with what follows
