/*
 * Plays the game's servers over HTTP and gives late, wrong or broken answers on demand. The
 * constructor loads the players, creates the features, catches up with the clock and then listens
 * on a thread of its own. A question is noted, answered from the content folder or by the
 * operation for its path, and written to disk, and only then do the matching faults change the
 * answer. Orders arrive through Tell, from this process or over HTTP, and add or remove those
 * faults. Questions and orders share one mutex, which is let go while an answer is being delayed.
 */
#include "server/GameServer.h"

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <ctime>
#include <fstream>
#include <future>
#include <httplib.h>
#include <unistd.h>
#include <utility>

#include "core/records/JsonObject.h"
#include "core/time/DateTime.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Files.h"
#include "engine/base/Contains.h"
#include "engine/base/Text.h"
#include "network/ServerChecksum.h"
#include "server/ServerFeature.h"
#include "server/ServerSharedPage.h"

static constexpr std::string_view sharePath = "/share", gamePath = "/game", contentPath = "/content";

JsonNode Good(std::initializer_list<std::pair<const char*, JsonNode>> entries) {
    JsonNode json = JsonObject({{"err_code", "OK"}});
    json.Merge(JsonObject(entries));
    return json;
}
JsonNode Refusal(const char* code) { return JsonObject({{"err_code", code}}); }

// --- Listening ------------------------------------------------------------------------------------------------------

// Each question has a thread of its own: however many are held back, orders get through.
struct ThreadForEach : httplib::TaskQueue {
    // A future from std::async waits for its thread when it is destroyed, and the order below
    // depends on that.
    std::vector<std::future<void>> open;

    void enqueue(std::function<void()> answer) override {
        // Only finished ones may be erased here: dropping the future of a held question would
        // block the next one until it is released.
        std::erase_if(open,
                      [](auto& one) { return one.wait_for(std::chrono::seconds(0)) == std::future_status::ready; });
        open.push_back(std::async(std::launch::async, std::move(answer)));
    }
    void shutdown() override { open.clear(); }  // it waits for them
};

// Orders lead to the files of whoever has started the servers, so only his own programs may give some. The system knows
// who has opened the other end of a connection.
static bool MayGiveOrders(const httplib::Request& request) {
    // The table read below is the system's own, so it can tell only about connections from this
    // machine.
    if (request.remote_addr != "127.0.0.1") return false;
    // Without this table the loop never runs and the order is refused.
    std::ifstream connections("/proc/net/tcp");
    for (std::string line; std::getline(connections, line);) {
        constexpr unsigned established = 1;  // one that is closed already belongs to nobody
        unsigned from = 0, to = 0, state = 0, user = 0;
        std::sscanf(line.c_str(), " %*d: 0100007F:%X 0100007F:%X %X %*X:%*X %*X:%*X %*X %u", &from, &to, &state, &user);
        // A connection within one machine has two rows, one for each end. The asker's has his port
        // first: from 40000 to 8080 it reads 9C40, then 1F90. The server's own row has them the
        // other way round and would name the wrong user.
        if (static_cast<int>(from) == request.remote_port && static_cast<int>(to) == request.local_port)
            return state == established && user == getuid();
    }
    return false;
}

// The order matters: FileOf needs the setup, which is declared before kept and so is ready first.
// Features are made once the players are read, and PassTime comes after OnStart because it calls
// the features for all the time since the last run.
GameServer::GameServer(Setup wanted)
    : setup(std::move(wanted)), kept(FileOf("server")), server(std::make_unique<httplib::Server>()) {
    ListOrders();
    ReadPlayers();
    for (const Maker make : Makers()) features.push_back(make(*this));
    for (const auto& feature : features) feature->OnStart();
    PassTime();
    const auto serve = [this](const httplib::Request& request, httplib::Response& response) {
        Serve(request, response);
    };
    // Pages in the player's browser can send anything to this machine, but not without their origin.
    server->set_pre_routing_handler([](const httplib::Request& request, httplib::Response& response) {
        if (!request.has_header("Origin")) return httplib::Server::HandlerResponse::Unhandled;
        response.status = 403;
        return httplib::Server::HandlerResponse::Handled;
    });
    server->Get(".*", serve);
    server->Post("/tell", [this](const httplib::Request& request, httplib::Response& response) {
        if (MayGiveOrders(request))
            response.set_content(Tell(request.body), "text/plain");
        else
            response.status = 403;
    });
    // Handlers are tried in the order they were added, so this one for every path has to come
    // after /tell.
    server->Post(".*", serve);
    server->new_task_queue = [] { return new ThreadForEach; };
    server->set_keep_alive_max_count(1);         // else it stops only when the last connection has timed out
    server->set_socket_options([](int socket) {  // else two servers share a port, and each gets half of the questions
        const int yes = 1;
        setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof(yes));
    });
    const char* host = setup.listensOn.c_str();
    // port is a copy: when 0 asks for any free port, the number found goes into the address and
    // leaves the setup as it was.
    for (int port : setup.ports) {
        const bool isBound = port ? server->bind_to_port(host, port) : (port = server->bind_to_any_port(host)) > 0;
        if (isBound) address = "http://" + setup.listensOn + ":" + std::to_string(port);
        if (isBound) break;
    }
    // No port was free. There is no thread then, and the destructor has nothing to stop.
    if (address.empty()) return;
    // Listening blocks, hence the thread. The constructor returns only when the server runs, so a
    // question or a stop can follow at once.
    thread = std::thread([this] { server->listen_after_bind(); });
    while (!server->is_running()) std::this_thread::yield();
}

GameServer::~GameServer() {
    if (!thread.joinable()) return;
    // Held questions have to be let go before the stop, since stopping waits for their threads and
    // nobody else might release them.
    Tell("release");
    server->stop();
    thread.join();
}

// Hands over the list and leaves an empty one, so a question is seen once.
std::vector<GameServer::Question> GameServer::TakeQuestions() {
    const std::lock_guard lock(mutex);
    return std::exchange(questions, {});
}

// Works in two parts: the answer is made under the lock, then it is delayed without it. Whatever
// the question changes has therefore happened, and is written, before a slow or held answer
// leaves, and orders can still come in.
void GameServer::Serve(const httplib::Request& request, httplib::Response& response) {
    double seconds = 0;
    {
        const std::lock_guard lock(mutex);
        Question question{request.path, request.body, {}};
        for (const auto& [name, value] : request.headers) question.headers[ToLower(name)] = value;
        if (questions.size() >= 1000) questions.erase(questions.begin());  // nobody takes them
        questions.push_back(std::move(question));
        const bool isContent = request.path.starts_with(contentPath);
        response.status = 200;
        // Comes before the answer, so that a day which has begun meanwhile is already known to the
        // features.
        PassTime();
        std::string text = isContent ? Content(request.path, response.status) : Answer(request, response.status);
        Write();
        bool isForged = false, ignoresRanges = false;
        unsigned long long most = ~0ull;
        // Every fault whose path occurs in the address applies, in the order they were told.
        // Delays add up: "slow / 1" and "slow login 2" make a login wait 3 seconds. Of several
        // codes the last counts, of several cuts the shortest.
        for (const Fault& fault : faults) {
            if (request.path.find(fault.path) == std::string::npos) continue;
            seconds += fault.seconds;
            if (fault.code != 200) response.status = fault.code;
            isForged |= fault.isForged;
            ignoresRanges |= fault.ignoresRanges;
            most = std::min(most, fault.most);
            // The text is parsed anew each time, so keys can also be added to what an earlier
            // "say" has put there.
            if (fault.more) {
                JsonNode json = JsonNode::Parse(text);
                json.Merge(fault.more);
                text = json.Print();
            }
            if (fault.text) text = *fault.text;
        }
        // The services for data and pictures, and questions about the account, are answered without a signature.
        const bool isSigned = request.path.starts_with(gamePath) && request.path.find("/account/") == std::string::npos;
        // Signed after the faults, so a changed text still has a valid signature. A forged one
        // belongs to the text with a space more and can't match.
        if (isSigned) response.set_header(CHECK_SUM_HEAD, ServerChecksum(isForged ? text + " " : text));
        if (!isContent || response.status != 200) {
            // The type is told by the first bytes: FF D8 begins every JPEG.
            const bool isPage = text.starts_with("<!doctype"), isPicture = text.starts_with("\xFF\xD8");
            response.set_content(text, isPage ? "text/html" : isPicture ? "image/jpeg" : "application/json");
        } else {
            response.status = -1;  // the library knows: all of it, or a part
            // With no ranges left the library sends everything, as a server would that doesn't
            // know them.
            if (ignoresRanges) const_cast<httplib::Request&>(request).ranges.clear();
            // The library asks for the bytes after this method has returned, so the text and the
            // limit are copied into the lambda.
            response.set_content_provider(text.size(), "application/octet-stream",
                                          [text, most](size_t from, size_t count, httplib::DataSink& sink) {
                                              // The full size has been announced already, so
                                              // stopping here looks like a broken connection.
                                              // After "cut / 100000" the pieces are at most 65536
                                              // and 34464 bytes, then comes false.
                                              if (from >= most) return false;
                                              count = std::min<size_t>({count, most - from, 1 << 16});
                                              return sink.write(text.data() + from, count);
                                          });
        }
    }
    std::this_thread::sleep_for(std::chrono::duration<double>(seconds));
    std::unique_lock lock(mutex);
    // The faults are looked at again at each waking, so a "hold" told during the sleep above
    // counts as well. Waiting gives the mutex back, without which no release could be told.
    faultsHaveChanged.wait(lock, [&] {
        return std::ranges::none_of(faults, [&](const Fault& fault) {
            return fault.isHeld && request.path.find(fault.path) != request.path.npos;
        });
    });
}

std::string GameServer::Content(std::string_view path, int& code) const {
    path.remove_prefix(contentPath.size());
    // What follows /content must begin with a slash: "/contents" leaves "s" and gets a 404, as
    // does a path that IsSafeRelative rejects.
    const auto bytes = path.starts_with('/') && files::IsSafeRelative(path.substr(1))
                           ? files::Read(contentFolder + std::string(path))
                           : std::nullopt;
    if (!bytes) code = 404;
    return bytes.value_or("there is no such file");
}

// A line each, for the developers' preview.
static std::string TemplatesWithSkeletons() {
    std::vector<std::string> tags{"SkeletonImage", "SkeletonRenderer"};  // and the pieces with one
    std::string paths;
    const auto templates = Assets::List("", ".xml");
    // Pieces go first: each one found to have a skeleton joins the tags that the other templates
    // are searched for.
    for (const bool isPiece : {true, false})
        for (const std::string& path : templates) {
            if (path.starts_with("Pieces/") != isPiece) continue;
            if (Contains(templates, path.substr(path.find('/') + 1))) continue;  // its longer name
            const std::string markup = Assets::Text(path).value_or("");
            // The space after the tag keeps a longer name with the same beginning from matching.
            if (std::ranges::none_of(
                    tags, [&](const std::string& tag) { return markup.find("<" + tag + " ") != markup.npos; }))
                continue;
            if (isPiece)
                tags.push_back(path.substr(path.find('/') + 1));
            else
                paths += path + "\n";
        }
    return paths;
}

// Sharing, the saved records and the skeletons are answered before the checksum is looked at;
// everything below that needs one. The code changes only for a wrong checksum or an unknown
// operation, while a missing login is a normal answer with an err_code.
std::string GameServer::Answer(const httplib::Request& request, int& code) {
    const std::string& path = request.path;
    if (path == std::string(sharePath) + "/exists/dwellwick")
        return pictures.contains(request.get_param_value("name")) ? "1" : "0";
    if (path == std::string(sharePath) + "/upload/dwellwick") {
        const auto file = request.get_file_value("file");
        pictures[file.filename] = file.content;
        return "ok";
    }
    if (path.starts_with(std::string(sharePath) + "/picture/")) {
        // "/picture/" has 9 characters, so from "/share/picture/a.jpg" 15 are cut and "a.jpg"
        // remains.
        const auto picture = pictures.find(path.substr(sharePath.size() + 9));
        return picture == pictures.end() ? "" : picture->second;
    }
    if (path.starts_with(std::string(sharePath) + "/dwellwick")) {
        const auto parts = Split(path, '/');
        // The address may end early; the missing part is then "" instead of a read past the end.
        return SharedPage(parts.size() > 3 ? std::string(parts[3]) : "",
                          [&request](const char* name) { return request.get_param_value(name); });
    }
    if (path == "/data/save_m3_records") return Good().Print();
    if (path == "/skeletons") return TemplatesWithSkeletons();

    const auto refuse = [&code](int reason, const char* text) {
        code = reason;
        return std::string(text);
    };
    // Taken over the body as it arrived, before it is parsed, since printing it anew might change
    // a byte.
    if (request.get_header_value(CHECK_SUM_HEAD) != ServerChecksum(request.body))
        return refuse(403, "the checksum is wrong");
    const auto operation = operations.find(path);
    if (operation == operations.end()) return refuse(404, "there is no such operation");

    const std::string token = request.get_header_value("authorization");
    // Seven characters are skipped; the minimum is there because substr throws when it starts
    // beyond the end of a shorter header.
    ServerPlayer* player = OfSession(token.substr(std::min<size_t>(token.size(), 7)));  // "bearer "
    if (player) player->lastAsked = now;
    // Stands in where no login is needed. It lives for this one answer, and so does whatever an
    // operation changes in it.
    ServerPlayer nobody;
    const bool isForAll = path.ends_with("/login") || path.ends_with("get_dyn_tables");
    // Nobody has a session before the login, so that path must get through without one. Paths
    // outside /game do so too.
    if (!player && path.starts_with(gamePath) && !isForAll) return Refusal("LoginFailed").Print();
    return operation->second(player ? *player : nobody, JsonNode::Parse(request.body)).Print();
}

int GameServer::NewestContent() const {
    int newest = 606;  // what every game has
    // The version is the first part of the path: "607/android/list" counts as 607. Names that
    // aren't numbers are passed over, and lower ones don't go below 606.
    for (const std::string& file : files::List(contentFolder, true))
        if (int version = 0; ParseNumber(file.substr(0, file.find('/')), version)) newest = std::max(newest, version);
    return newest;
}

// --- What is remembered ---------------------------------------------------------------------------------------------

std::string GameServer::FileOf(const std::string& name) const {
    // "" stands for a file that is kept nowhere. With the folder "data", "players/player7" becomes
    // "data/players/player7.json".
    return setup.folder.empty() ? "" : setup.folder + "/" + name + ".json";
}

void GameServer::ReadPlayers() {
    if (setup.folder.empty() || !files::MakeFolder(setup.folder + "/players")) return;
    for (const std::string& file : files::List(setup.folder + "/players")) {
        if (!file.ends_with(".json")) continue;
        const std::string id = file.substr(0, file.size() - 5);
        KeptJson player(FileOf("players/" + id));
        // A file without "devices" is no player's; AddPlayer touches that key for each new one.
        if (player["devices"]) Add(id, std::move(player));
    }
    // When the last number was lost, no new player may get the name of an old one.
    if (!kept["last_id"] && !players.empty()) kept.Set("last_id", std::time(nullptr));
}

void GameServer::Write() {
    kept.Write();
    for (const auto& player : players) player->kept.Write();
    for (const auto& feature : features) feature->Write();
}

std::string GameServer::NewId(std::string_view kind) {
    // All kinds share one counter: after 41 comes "player42", and the next id has 43 whatever its
    // kind.
    const long long number = kept["last_id"].Integer() + 1;
    kept.Set("last_id", number);
    return std::string(kind) + std::to_string(number);
}

// Each player is allocated on his own, so pointers to him stay valid when the list grows. The id
// is read back from him because the parameter has been moved from. If an id comes twice, Find
// gives the later one.
ServerPlayer& GameServer::Add(std::string id, KeptJson file) {
    players.push_back(std::make_unique<ServerPlayer>(std::move(id), std::move(file)));
    return *(playersById[players.back()->id] = players.back().get());
}

ServerPlayer& GameServer::AddPlayer() {
    const std::string id = NewId("player");
    ServerPlayer& player = Add(id, KeptJson(FileOf("players/" + id)));
    player.kept.Change("devices");
    return player;
}

ServerPlayer* GameServer::Find(const std::string& id) const {
    const auto player = playersById.find(id);
    return player == playersById.end() ? nullptr : player->second;
}

// Goes through every session of every player; null means that nobody is logged in with this token.
ServerPlayer* GameServer::OfSession(std::string_view token) {
    for (const auto& player : players)
        for (const JsonNode& session : player->kept["sessions"])
            if (session.Text() == token) return player.get();
    return nullptr;
}

void GameServer::LoggedIn(ServerPlayer& player, JsonNode& reply) {
    for (const auto& feature : features) feature->OnLogin(player, reply);
}

void GameServer::LevelsWon(ServerPlayer& neighbour, int count) {
    for (const auto& feature : features) feature->OnLevelsWon(neighbour, count);
}

std::vector<GameServer::Maker>& GameServer::Makers() {
    // Created at the first call, so a feature can add its maker before main, whatever order the
    // sources are initialised in.
    static std::vector<Maker> makers;
    return makers;
}

// --- The clock ------------------------------------------------------------------------------------------------------

static constexpr int day = 86'400, dayStart = 5 * 3600;

// Brings the servers up to the present in steps that end at each 05:00 UTC, so that features live
// through every day they have missed. From 100000 to 200000 they are told of 4400 seconds, a new
// day, 86400 seconds, another day, and the last 9200. The caller holds the lock, except in the
// constructor, where nobody else is there yet.
void GameServer::PassTime() {
    const long long end = std::time(nullptr) + kept["clock"].Integer();
    // The week before applies only when no time is remembered; later runs go on from the stored
    // one.
    now = kept["now"].Integer(setup.neighbours ? end - 7 * day : end);  // they have lived here before
    while (now < end) {
        // Always later than now, so the loop moves on: 100000 gives 104400, which is 05:00 on the
        // second day of 1970, and 104400 itself gives 190800.
        const long long nextDay = (now - dayStart) / day * day + day + dayStart, before = now;
        now = std::min(end, nextDay);
        for (const auto& feature : features) feature->OnTimePassed(now - before);
        // The present was reached before the next morning, so no day begins and the loop ends.
        if (now != nextDay) continue;
        // Makes Monday 0: the fifth day of 1970 has number 4, and 4 + 3 leaves nothing when
        // divided by 7.
        const bool isMonday = (now / day + 3) % 7 == 0;  // 1970 began on a Thursday
        for (const auto& feature : features) {
            feature->OnDayBegan();
            if (isMonday) feature->OnWeekBegan();
        }
    }
    now = end;  // it may have been set back
    if (kept["now"].Integer() != now) kept.Set("now", now);
}

// What is kept is the distance to the machine's clock, so a time that was set runs on. "+3600"
// adds to it, twice makes two hours; a date replaces it; "" only tells the time. Anything else
// returns nothing, and Tell shows the help.
std::optional<std::string> GameServer::SetClock(std::string_view text) {
    const DateTime start(1970, 1, 1);
    long long ahead = kept["clock"].Integer(), seconds = 0;
    if (DateTime date; text.starts_with('+') && ParseNumber(text.substr(1), seconds))
        ahead += seconds;
    else if (DateTime::Parse(text, date))
        ahead = (date - start).ticks / TimeSpan::perSecond - std::time(nullptr);
    else if (!text.empty())
        return std::nullopt;
    if (!text.empty()) kept.Set("clock", ahead);
    // A jump forward is lived through at once, with each day and week on the way. After a step
    // back the features hear nothing.
    PassTime();
    return start.AddSeconds(now).ToText() + " UTC\n";
}

// --- Orders ---------------------------------------------------------------------------------------------------------

std::string GameServer::Help() const {
    std::string help;
    for (const Command& command : orders) help += Format("  {0,-19} {1}\n", command.usage, command.meaning);
    return help + "PATH is a part of the addresses it concerns; / is in all of them.\n";
}

// Cuts the first word off and leaves the trimmed rest: "fail login 500" gives "fail" and keeps
// "login 500". An empty order gives an empty word.
std::string_view TakeWord(std::string_view& order) {
    order = Trimmed(order);
    const std::string_view word = order.substr(0, order.find_first_of(" \n"));
    order = Trimmed(order.substr(word.size()));
    return word;
}

// The lock is held while the order is carried out, and the mutex can't be taken twice, so no
// command may take it or call Tell.
std::string GameServer::Tell(std::string_view order) {
    const std::lock_guard lock(mutex);
    PassTime();
    const std::string_view verb = TakeWord(order);
    for (const Command& command : orders) {
        // The usage begins with the verb: "slow PATH SECONDS" answers to "slow", and "release",
        // without a space, to all of itself.
        if (command.usage.substr(0, command.usage.find(' ')) != verb) continue;
        const auto answer = command.carryOut(order);
        Write();
        // An empty answer means that it worked; only nullopt brings the help.
        return answer ? *answer : Help();
    }
    return Help();
}

void GameServer::ListOrders() {
    // Makes an order that adds a fault. read takes the value after the path and tells whether it
    // was understood; it is a plain function pointer, so the lambdas below can't capture anything.
    const auto fault = [this](const char* usage, const char* meaning, bool (*read)(Fault&, std::string_view value)) {
        orders.push_back({usage, meaning, [this, read](std::string_view order) -> std::optional<std::string> {
                              Fault fault;
                              fault.path = TakeWord(order);
                              // An empty path would be found in every address, so it is refused;
                              // whoever means all of them says "/".
                              if (fault.path.empty() || !read(fault, order)) return std::nullopt;
                              faults.push_back(std::move(fault));
                              return "";
                          }});
    };
    fault("slow PATH SECONDS", "answers wait so long",
          [](Fault& fault, std::string_view value) { return ParseNumber(value, fault.seconds); });
    fault("hold PATH", "wait until you say release",
          [](Fault& fault, std::string_view) { return fault.isHeld = true; });
    fault("fail PATH CODE", "are refused with a code of HTTP",
          [](Fault& fault, std::string_view value) { return ParseNumber(value, fault.code); });
    fault("forge PATH", "are signed wrongly", [](Fault& fault, std::string_view) { return fault.isForged = true; });
    fault("say PATH TEXT", "are this text", [](Fault& fault, std::string_view value) {
        // The rest of the order with its spaces. Even an empty text counts, because the optional
        // is set.
        fault.text = value;
        return true;
    });
    fault("add PATH JSON", "have these keys as well: add login {\"err_code\":\"UnknownProject\"}",
          [](Fault& fault, std::string_view value) {
              fault.more = JsonNode::Parse(value);
              return fault.more.IsObject();
          });
    fault("cut PATH BYTES", "of content end after so many bytes",
          [](Fault& fault, std::string_view value) { return ParseNumber(value, fault.most); });
    fault("whole PATH", "of content: a part is asked for, and all of it comes",
          [](Fault& fault, std::string_view) { return fault.ignoresRanges = true; });
    // "release" drops only the held faults, "good" all of them. The waiting answers are woken
    // either way, and go on once Tell has given the lock back.
    const auto forgive = [this](bool all) {
        std::erase_if(faults, [all](const Fault& fault) { return all || fault.isHeld; });
        faultsHaveChanged.notify_all();
        return "";
    };
    orders.push_back({"release", "what was held goes on", [forgive](auto) { return forgive(false); }});
    orders.push_back({"good", "nothing of this any more", [forgive](auto) { return forgive(true); }});
    orders.push_back({"content FOLDER", "has the game's content: 607/android/list and the bundles beside it",
                      [this](std::string_view folder) { return contentFolder = folder, ""; }});
    // The date in the example is a Monday at 05:00, so setting it from an earlier time begins both
    // a day and a week.
    orders.push_back({"clock [TIME]", "tells the servers' time or sets it: +3600, 2027-01-04 05:00",
                      [this](std::string_view text) { return SetClock(text); }});
}
