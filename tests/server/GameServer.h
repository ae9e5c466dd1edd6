#pragma once

#include <condition_variable>
#include <map>
#include <memory>
#include <mutex>
#include <string>
#include <string_view>
#include <thread>
#include <vector>

#include "engine/base/Json.h"

namespace httplib {
class Server;
struct Request;
struct Response;
}  // namespace httplib

// All servers of the game in one small program, in memory: accounts with their saves, ranks and mails, and the game's
// content from a folder. It serves this machine only, and misbehaves when it is told to.
class GameServer {
public:
    explicit GameServer(int port = 0);  // 0: any that is free
    ~GameServer();
    std::string address;  // for --server; "" when the port is taken

    static const char* const help;
    std::string Tell(std::string_view order);  // answers with the help when it does not understand

    // What the game has asked, the oldest first.
    struct Question {
        std::string path, body;
        std::map<std::string, std::string> headers;  // names in lower case
    };
    std::vector<Question> TakeQuestions();

private:
    // How answers to paths that contain this one go wrong.
    struct Fault {
        std::string path;
        double seconds = 0;
        int code = 200;
        bool isForged = false, ignoresRanges = false, isHeld = false;
        unsigned long long most = ~0ull;    // bytes of content before the connection ends
        JsonNode more;                      // set in the answer
        std::unique_ptr<std::string> text;  // instead of it
    };
    struct Account {
        std::string id;
        std::vector<std::string> devices;
        std::string facebookId, appleId;
        JsonNode file;  // "data_id", "data", "ver_map"; none before the first upload
        JsonNode mails = JsonNode::Array();
    };
    using Operation = JsonNode (GameServer::*)(Account& player, const JsonNode& body);
    static const std::map<std::string, Operation> operations;

    void Serve(const httplib::Request& request, httplib::Response& response);
    std::string Content(std::string_view path, int& code) const;
    int NewestContent() const;  // its version
    std::string Answer(const httplib::Request& request, int& code);
    Fault& FaultAt(std::string_view path);

    Account& OfDevice(const std::string& device);
    Account* Find(std::string Account::*field, const std::string& value);
    void Post(Account& account, const JsonNode& content, long long lifetime);  // a mail; 0: for ever

    JsonNode Login(const JsonNode& body);
    JsonNode Bind(Account& player, const JsonNode& body);
    JsonNode CheckVersion(Account&, const JsonNode&);
    JsonNode Save(Account& player, const JsonNode& body);
    JsonNode Briefs(Account&, const JsonNode& body);
    JsonNode Ok(Account&, const JsonNode&);
    JsonNode DynTables(Account&, const JsonNode&);
    JsonNode RankInfo(Account&, const JsonNode& body);
    JsonNode RankList(Account& player, const JsonNode& body);
    JsonNode UpdateRank(Account&, const JsonNode& body);
    JsonNode NewMails(Account& player, const JsonNode&);
    JsonNode ReadMails(Account& player, const JsonNode& body);
    JsonNode SendMail(Account&, const JsonNode& body);
    JsonNode NoTeam(Account&, const JsonNode&);
    JsonNode NoTeams(Account&, const JsonNode&);
    JsonNode Tags(Account&, const JsonNode&);
    JsonNode Statistics(Account&, const JsonNode& body);

    std::mutex mutex;  // guards all that follows, up to the server
    std::vector<std::unique_ptr<Account>> accounts;
    std::map<std::string, Account*> sessions;  // by token
    struct Score {
        std::string uid;
        long long score;
        int joinOrder;
    };
    std::map<std::string, std::vector<Score>> ranks;  // the best first
    std::map<std::string, std::string> pictures;      // shared ones, by name
    std::vector<std::unique_ptr<Fault>> faults;
    std::vector<Question> questions;
    int lastId = 0;
    std::string contentFolder;
    std::condition_variable faultsHaveChanged;

    std::unique_ptr<httplib::Server> server;
    std::thread thread;
};
