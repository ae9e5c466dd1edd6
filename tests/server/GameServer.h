#pragma once

#include <condition_variable>
#include <functional>
#include <map>
#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <string_view>
#include <thread>
#include <unordered_map>
#include <vector>

#include "engine/base/Json.h"
#include "server/KeptJson.h"

namespace httplib {
class Server;
struct Request;
struct Response;
}  // namespace httplib
class ServerFeature;

// Somebody with an account, or a neighbour whom the servers play.
struct ServerPlayer {
    std::string id;
    KeptJson kept;            // "devices", "file" (his save), and what each feature adds
    long long lastAsked = 0;  // when his game has last asked for anything
    bool IsHuman() const { return kept["devices"].Count() > 0; }
};

// All servers of the game in one small program: accounts with their saves, the game's content from a folder, and the
// features, each in a source of its own (ServerFeature.h). It misbehaves when it is told to.
class GameServer {
public:
    struct Setup {
        std::vector<int> ports = {0};  // the first that is free; 0: any
        std::string folder;            // where it remembers everything; "": only while it runs
        std::string listensOn = "127.0.0.1";
        int neighbours = 0;  // whom the servers play
    };
    GameServer() : GameServer(Setup()) {}
    explicit GameServer(Setup setup);
    ~GameServer();
    std::string address;  // for --server; "" when the ports are taken

    std::string Help() const;
    std::string Tell(std::string_view order);  // answers with the help when it does not understand

    // What the game has asked since the last time, the oldest first.
    struct Question {
        std::string path, body;
        std::map<std::string, std::string> headers;  // names in lower case
    };
    std::vector<Question> TakeQuestions();

    // For features ---------------------------------------------------------------------------------------------------
    long long Now() const { return now; }  // seconds since 1970, by the servers' own clock
    std::string NewId(std::string_view kind);
    const std::vector<std::unique_ptr<ServerPlayer>>& Players() const { return players; }
    ServerPlayer& AddPlayer();
    ServerPlayer& AddNeighbour(const std::string& id) { return Add(id, KeptJson()); }  // forgotten with the servers
    int NeighbourCount() const { return setup.neighbours; }
    ServerPlayer* Find(const std::string& id) const;
    int NewestContent() const;  // its version
    template <class Feature>
    Feature& Get() const {
        for (const auto& feature : features)
            if (const auto found = dynamic_cast<Feature*>(feature.get())) return *found;
        throw std::logic_error("the servers lack a feature");
    }
    void LoggedIn(ServerPlayer& player, JsonNode& reply);
    void LevelsWon(ServerPlayer& neighbour, int count);

private:
    friend ServerFeature;
    using Maker = std::unique_ptr<ServerFeature> (*)(GameServer&);
    static std::vector<Maker>& Makers();

    // How answers to paths that contain this one go wrong.
    struct Fault {
        std::string path;
        double seconds = 0;
        int code = 200;
        bool isForged = false, ignoresRanges = false, isHeld = false;
        unsigned long long most = ~0ull;  // bytes of content before the connection ends
        JsonNode more;                    // set in the answer
        std::optional<std::string> text;  // instead of it
    };
    struct Command {
        std::string usage, meaning;
        std::function<std::optional<std::string>(std::string_view)> carryOut;
    };

    void Serve(const httplib::Request& request, httplib::Response& response);
    std::string Content(std::string_view path, int& code) const;
    std::string Answer(const httplib::Request& request, int& code);
    void ListOrders();
    void ReadPlayers();
    ServerPlayer& Add(std::string id, KeptJson file);
    ServerPlayer* OfSession(std::string_view token);
    std::optional<std::string> SetClock(std::string_view text);
    void PassTime();
    void Write();
    std::string FileOf(const std::string& name) const;

    std::mutex mutex;  // guards all that follows, up to the server
    Setup setup;
    KeptJson kept;  // "clock": seconds ahead of the machine's, "now", "last_id"
    long long now = 0;
    std::vector<std::unique_ptr<ServerPlayer>> players;
    std::unordered_map<std::string, ServerPlayer*> playersById;
    std::map<std::string, std::function<JsonNode(ServerPlayer&, const JsonNode& body)>> operations;  // by path
    std::vector<Command> orders;
    std::vector<std::unique_ptr<ServerFeature>> features;
    std::map<std::string, std::string> pictures;  // shared ones, by name
    std::vector<Fault> faults;
    std::vector<Question> questions;
    std::string contentFolder;
    std::condition_variable faultsHaveChanged;

    std::unique_ptr<httplib::Server> server;
    std::thread thread;
};
