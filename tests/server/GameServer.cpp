#include "server/GameServer.h"

#include <algorithm>
#include <chrono>
#include <ctime>
#include <httplib.h>
#include <utility>

#include "core/records/JsonObject.h"
#include "engine/assets/Files.h"
#include "engine/base/Contains.h"
#include "engine/base/Text.h"
#include "network/ServerChecksum.h"

const char* const GameServer::help =
    "  slow PATH SECONDS   answers wait so long\n"
    "  hold PATH           wait until you say release\n"
    "  fail PATH CODE      are refused with a code of HTTP\n"
    "  forge PATH          are signed wrongly\n"
    "  say PATH TEXT       are this text\n"
    "  add PATH JSON       have these keys as well: add login {\"err_code\":\"UnknownProject\"}\n"
    "  cut PATH BYTES      of content end after so many bytes\n"
    "  whole PATH          of content: a part is asked for, and all of it comes\n"
    "  good                nothing of this any more\n"
    "  content FOLDER      has the game's content: 607/android/list and the bundles beside it\n"
    "  who                 lists the accounts with their devices\n"
    "  join DEVICE DEVICE  the second device belongs to the first one's account\n"
    "  mail JSON           everybody gets a mail with this content\n"
    "PATH is a part of the addresses it concerns; / is in all of them.\n";

static constexpr const char *dataPath = "/data", *sharePath = "/share", *gamePath = "/game", *contentPath = "/content";

static JsonNode Good(std::initializer_list<std::pair<const char*, JsonNode>> entries = {}) {
    JsonNode json = JsonObject({{"err_code", "OK"}});
    json.Merge(JsonObject(entries));
    return json;
}
static JsonNode Refusal(const char* code) { return JsonObject({{"err_code", code}}); }

// --- Listening ------------------------------------------------------------------------------------------------------

GameServer::GameServer(int port) : server(std::make_unique<httplib::Server>()) {
    const auto serve = [this](const httplib::Request& request, httplib::Response& response) {
        Serve(request, response);
    };
    server->Get(".*", serve);
    server->Post("/tell", [this](const httplib::Request& request, httplib::Response& response) {
        response.set_content(Tell(request.body), "text/plain");
    });
    server->Post(".*", serve);
    server->set_keep_alive_max_count(1);  // else it stops only when the last connection has timed out
    const bool isBound =
        port ? server->bind_to_port("127.0.0.1", port) : (port = server->bind_to_any_port("127.0.0.1")) > 0;
    if (!isBound) return;
    address = "http://127.0.0.1:" + std::to_string(port);
    thread = std::thread([this] { server->listen_after_bind(); });
    while (!server->is_running()) std::this_thread::yield();
}

GameServer::~GameServer() {
    if (!thread.joinable()) return;
    Tell("release");
    server->stop();
    thread.join();
}

std::vector<GameServer::Question> GameServer::TakeQuestions() {
    const std::lock_guard lock(mutex);
    return std::exchange(questions, {});
}

void GameServer::Serve(const httplib::Request& request, httplib::Response& response) {
    double seconds = 0;
    {
        const std::lock_guard lock(mutex);
        Question question{request.path, request.body, {}};
        for (const auto& [name, value] : request.headers) question.headers[ToLower(name)] = value;
        questions.push_back(std::move(question));
        const bool isContent = request.path.starts_with(contentPath);
        response.status = 200;
        std::string text = isContent ? Content(request.path, response.status) : Answer(request, response.status);
        bool isForged = false, ignoresRanges = false;
        unsigned long long most = ~0ull;
        for (const auto& fault : faults) {
            if (request.path.find(fault->path) == std::string::npos) continue;
            seconds += fault->seconds;
            if (fault->code != 200) response.status = fault->code;
            isForged |= fault->isForged;
            ignoresRanges |= fault->ignoresRanges;
            most = std::min(most, fault->most);
            if (fault->more) {
                JsonNode json = JsonNode::Parse(text);
                json.Merge(fault->more);
                text = json.Print();
            }
            if (fault->text) text = *fault->text;
        }
        // The services for data and pictures, and questions about the account, are answered without a signature.
        const bool isSigned = request.path.starts_with(gamePath) && request.path.find("/account/") == std::string::npos;
        if (isSigned) response.set_header(CHECK_SUM_HEAD, ServerChecksum(isForged ? text + " " : text));
        if (!isContent || response.status != 200) {
            response.set_content(text, "application/json");
        } else {
            response.status = -1;  // the library knows: all of it, or a part
            if (ignoresRanges) const_cast<httplib::Request&>(request).ranges.clear();
            response.set_content_provider(text.size(), "application/octet-stream",
                                          [text, most](size_t from, size_t count, httplib::DataSink& sink) {
                                              if (from >= most) return false;
                                              count = std::min<size_t>({count, most - from, 1 << 16});
                                              return sink.write(text.data() + from, count);
                                          });
        }
    }
    std::this_thread::sleep_for(std::chrono::duration<double>(seconds));
    std::unique_lock lock(mutex);
    faultsHaveChanged.wait(lock, [&] {
        return std::ranges::none_of(faults, [&](const auto& fault) {
            return fault->isHeld && request.path.find(fault->path) != request.path.npos;
        });
    });
}

std::string GameServer::Content(std::string_view path, int& code) const {
    path.remove_prefix(std::string_view(contentPath).size());
    const auto bytes = path.starts_with('/') && files::IsSafeRelative(path.substr(1))
                           ? files::Read(contentFolder + std::string(path))
                           : std::nullopt;
    if (!bytes) code = 404;
    return bytes.value_or("there is no such file");
}

std::string GameServer::Answer(const httplib::Request& request, int& code) {
    const std::string& path = request.path;
    if (path == std::string(sharePath) + "/exists/dwellwick")
        return pictures.contains(request.get_param_value("name")) ? "1" : "0";
    if (path == std::string(sharePath) + "/upload/dwellwick") {
        const auto file = request.get_file_value("file");
        pictures[file.filename] = file.content;
        return "ok";
    }
    if (path == std::string(dataPath) + "/save_m3_records") return Good().Print();

    const auto refuse = [&code](int reason, const char* text) {
        code = reason;
        return std::string(text);
    };
    if (request.get_header_value(CHECK_SUM_HEAD) != ServerChecksum(request.body))
        return refuse(403, "the checksum is wrong");
    const JsonNode body = JsonNode::Parse(request.body);
    if (path == std::string(gamePath) + "/v2/login/login") return Login(body).Print();
    const auto operation = operations.find(path);
    if (operation == operations.end()) return refuse(404, "there is no such operation");

    const std::string token = request.get_header_value("authorization");
    const auto session = sessions.find(token.substr(std::min<size_t>(token.size(), 7)));  // "bearer "
    Account nobody;
    const bool isForAll = path.ends_with("get_dyn_tables");  // asked for beside the log-in
    if (session == sessions.end() && path.starts_with(gamePath) && !isForAll) return Refusal("LoginFailed").Print();
    return (this->*operation->second)(session == sessions.end() ? nobody : *session->second, body).Print();
}

const std::map<std::string, GameServer::Operation> GameServer::operations = [] {
    using S = GameServer;
    std::map<std::string, Operation> all{{"/data/v1/get_user_tags", &S::Tags},
                                         {"/data/get_user_statistics", &S::Statistics},
                                         {"/data/submit_backup_file", &S::Ok},
                                         {"/bi", &S::Ok}};
    const std::pair<const char*, Operation> ofGame[] = {
        {"account/bind_credential", &S::Bind},
        {"account/check_version_update", &S::CheckVersion},
        {"file/save_file", &S::Save},
        {"file/batch_load_user_files", &S::Briefs},
        {"misc/get_dyn_tables", &S::DynTables},
        {"rank/get_rank_info", &S::RankInfo},
        {"rank/list", &S::RankList},
        {"rank/update", &S::UpdateRank},
        {"mail/get_new_mail", &S::NewMails},
        {"mail/read_mail", &S::ReadMails},
        {"mail/send_new_mail", &S::SendMail},
        {"push/update_fcmtoken", &S::Ok},
        {"push/send", &S::Ok},
        {"guild/check", &S::Ok},
        {"guild/check_guild_name_repeat", &S::Ok},
        {"guild/list", &S::NoTeams},
        {"guild/search", &S::NoTeams},
        {"guild/activity/get_infos", &S::Ok},
    };
    for (const auto& [path, operation] : ofGame) all[std::string("/game/v2/") + path] = operation;
    for (const char* path : {"create",
                             "update",
                             "get_guild_info",
                             "update_member_info",
                             "update_member_record",
                             "join",
                             "random_join",
                             "leave",
                             "chat_new_message",
                             "send_chat_message",
                             "get_chat_list",
                             "create_support",
                             "get_support_info",
                             "help_support_info",
                             "receive_chat_gift",
                             "get_guild_rank_status",
                             "get_user_rank_list",
                             "get_guild_rank_list",
                             "get_guild_history_rank_list",
                             "update_user_rank_score",
                             "activity/get_rank_info",
                             "activity/update_rank_score",
                             "activity/get_user_info"})
        all[std::string("/game/v2/guild/") + path] = &S::NoTeam;
    return all;
}();

// --- Orders ---------------------------------------------------------------------------------------------------------

GameServer::Fault& GameServer::FaultAt(std::string_view path) {
    faults.push_back(std::make_unique<Fault>());
    faults.back()->path = path;
    return *faults.back();
}

std::string GameServer::Tell(std::string_view order) {
    const std::lock_guard lock(mutex);
    const auto next = [&order] {
        order = Trimmed(order);
        const std::string_view word = order.substr(0, order.find_first_of(" \n"));
        order.remove_prefix(word.size());
        return word;
    };
    const std::string_view verb = next();
    if (verb == "good" || verb == "release") {
        std::erase_if(faults, [&](const auto& fault) { return verb == "good" || fault->isHeld; });
        return faultsHaveChanged.notify_all(), "";
    }
    if (verb == "who") {
        std::string list;
        for (const auto& account : accounts) {
            list += account->id + ":";
            for (const std::string& device : account->devices) list += " " + device;
            list += "\n";
        }
        return list;
    }
    if (verb == "content") return contentFolder = Trimmed(order), "";
    if (verb == "mail") {
        JsonNode content = JsonNode::Parse(order);
        if (!content) return "a mail is JSON: {\"type\":\"system\",\"message\":\"Hello\"}";
        for (const auto& account : accounts) Post(*account, content, 0);
        return "";
    }
    const std::string_view subject = next();
    const std::string_view value = Trimmed(order);
    if (subject.empty()) return help;
    if (verb == "join") {
        if (value.empty()) return help;
        Account& account = OfDevice(std::string(subject));
        for (const auto& other : accounts) std::erase(other->devices, value);
        account.devices.emplace_back(value);
        return "";
    }
    Fault fault;
    if (verb == "slow" && ParseNumber(value, fault.seconds))
        FaultAt(subject).seconds = fault.seconds;
    else if (verb == "fail" && ParseNumber(value, fault.code))
        FaultAt(subject).code = fault.code;
    else if (verb == "cut" && ParseNumber(value, fault.most))
        FaultAt(subject).most = fault.most;
    else if (verb == "hold")
        FaultAt(subject).isHeld = true;
    else if (verb == "whole")
        FaultAt(subject).ignoresRanges = true;
    else if (verb == "forge")
        FaultAt(subject).isForged = true;
    else if (verb == "say")
        FaultAt(subject).text = std::make_unique<std::string>(value);
    else if (verb == "add" && JsonNode::Parse(value).IsObject())
        FaultAt(subject).more = JsonNode::Parse(value);
    else
        return help;
    return "";
}

// --- Accounts -------------------------------------------------------------------------------------------------------

GameServer::Account* GameServer::Find(std::string Account::*field, const std::string& value) {
    for (const auto& account : accounts)
        if (!value.empty() && (*account).*field == value) return account.get();
    return nullptr;
}

GameServer::Account& GameServer::OfDevice(const std::string& device) {
    for (const auto& account : accounts)
        if (Contains(account->devices, device)) return *account;
    accounts.push_back(std::make_unique<Account>());
    accounts.back()->id = "player" + std::to_string(++lastId);
    accounts.back()->devices.push_back(device);
    return *accounts.back();
}

int GameServer::NewestContent() const {
    int newest = 606;  // what every game has
    for (const std::string& file : files::List(contentFolder, true))
        if (int version = 0; ParseNumber(file.substr(0, file.find('/')), version)) newest = std::max(newest, version);
    return newest;
}

JsonNode GameServer::Login(const JsonNode& body) {
    const JsonNode& credential = body["credential"];
    const std::string &facebook = credential["facebook_token"].Text(), &device = credential["device_id"].Text();
    if (facebook.starts_with("bad")) return Refusal("FacebookVerifyFailed");
    if (device.empty() || body["projectId"].Text() != "dwell_wick") return Refusal("ParamsError");
    Account* social = Find(&Account::facebookId, facebook);
    Account& player = social ? *social : OfDevice(device);
    if (!facebook.empty()) player.facebookId = facebook;
    const std::string token = "session" + std::to_string(++lastId);
    sessions[token] = &player;

    JsonNode devices = JsonNode::Array();
    for (const std::string& each : player.devices) devices.Add(each);
    JsonNode reply = Good({
        {"server_time", std::to_string(std::time(nullptr))},
        {"session_token", token},
        {"account", JsonObject({{"id", player.id}, {"devices", devices}, {"facebook_id", player.facebookId}})},
        {"config_vals", JsonNode::Object()},
        {"game_config",
         JsonObject({{"ota_version_android", std::to_string(NewestContent())}, {"min_native_version_android", "205"}})},
    });
    if (body["file_data_id"]) reply.Add("file", player.file);
    return reply;
}

JsonNode GameServer::Bind(Account& player, const JsonNode& body) {
    const JsonNode& credential = body["credential"];
    const bool isApple = credential["type"].Text() == "AppleSignIn";
    const auto field = isApple ? &Account::appleId : &Account::facebookId;
    const std::string& id = credential[isApple ? "apple_identity_token" : "facebook_token"].Text();
    if (id.empty()) return Refusal("ParamsError");
    const Account* owner = Find(field, id);
    if (owner && owner != &player) {
        JsonNode reply = Refusal(isApple ? "AppleSignInAlreadyBind" : "FacebookAlreadyBind");
        reply.Add("file", owner->file);
        return reply;
    }
    player.*field = id;
    return Good();
}

JsonNode GameServer::CheckVersion(Account&, const JsonNode&) { return Good({{"update_type", "NO_NEED_UPDATE"}}); }

// --- Saves ----------------------------------------------------------------------------------------------------------

// Refuses a save that lacks changes which another device has made.
JsonNode GameServer::Save(Account& player, const JsonNode& body) {
    const JsonNode& file = body["files"][0];
    if (!file["data"].IsObject() || !file["ver_map"].IsObject()) return Refusal("ParamsError");
    const JsonNode &known = player.file["ver_map"], &sent = file["ver_map"];
    for (const std::string& device : known.Keys())
        if (known[device].Integer() > sent[device].Integer()) return Refusal("SaveVerionConflict");
    player.file = file;
    return Good();
}

// "_profileData._iconId"
static JsonNode ValueAt(const JsonNode& save, const std::string& path) {
    const JsonNode* node = &save;
    for (const auto key : Split(path, '.')) node = &(*node)[key];
    return *node;
}

JsonNode GameServer::Briefs(Account&, const JsonNode& body) {
    const auto field = body["id_type"].Integer() == 2 ? &Account::facebookId : &Account::id;
    JsonNode briefs = JsonNode::Object();
    for (const JsonNode& id : body["ids"]) {
        const Account* account = Find(field, id.Text());
        if (!account) continue;
        JsonNode data = JsonNode::Object();
        for (const JsonNode& path : body["fields"]) data.Add(path.Text(), ValueAt(account->file["data"], path.Text()));
        briefs.Set(id.Text(), JsonObject({{"data", data}}));
    }
    return Good({{"briefs", briefs}});
}

JsonNode GameServer::Ok(Account&, const JsonNode&) { return Good(); }

// The calendar around today, for the events that assets/events/calendar.rows leaves to the servers.
JsonNode GameServer::DynTables(Account&, const JsonNode&) {
    const auto day = [](int days) {
        const std::time_t time = std::time(nullptr) - 5 * 3600 + days * 86'400;  // days begin at 5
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

// --- Ranks ----------------------------------------------------------------------------------------------------------

JsonNode GameServer::RankInfo(Account&, const JsonNode& body) {
    const auto day = [](int days) { return std::to_string((std::time(nullptr) / 86400 + days) * 86'400'000LL); };
    return Good({{"rank_info", JsonObject({{"rank_id", body["rank_id"]},
                                           {"open", true},
                                           {"period", "1"},
                                           {"open_time", day(0)},
                                           {"stop_time", day(7)}})}});
}

JsonNode GameServer::UpdateRank(Account&, const JsonNode& body) {
    auto& scores = ranks[body["rank_id"].Text()];
    const std::string& uid = body["uid"].Text();
    const long long score = body["score"].Integer();
    const auto known = std::find_if(scores.begin(), scores.end(), [&](const Score& one) { return one.uid == uid; });
    const int mode = static_cast<int>(body["mode"].Integer());  // 0: any score, 1: only better ones, 2: lower ones
    if (known == scores.end())
        scores.push_back({uid, score, static_cast<int>(scores.size())});
    else if (mode == 0 || (mode == 1) == (score > known->score))
        known->score = score;
    std::stable_sort(scores.begin(), scores.end(), [](const Score& a, const Score& b) { return a.score > b.score; });
    return Good();
}

// The ranks from "rank_start" to "rank_end", where -1 is the last one, and those around the player.
JsonNode GameServer::RankList(Account& player, const JsonNode& body) {
    const auto& scores = ranks[body["rank_id"].Text()];
    const long long count = static_cast<long long>(scores.size());
    const auto own = std::find_if(scores.begin(), scores.end(), [&](const Score& one) { return one.uid == player.id; });
    const long long self = own == scores.end() ? -1 : own - scores.begin(), near = body["self_near"].Integer();
    const long long first = body["rank_start"].Integer(), end = body["rank_end"].Integer();
    JsonNode rows = JsonNode::Array();
    for (long long rank = 0; rank < count; ++rank) {
        const bool isWanted = rank >= first && (end < 0 || rank <= end);
        if (!isWanted && (self < 0 || std::abs(rank - self) > near)) continue;
        const Score& score = scores[rank];
        rows.Add(JsonObject({{"uid", score.uid},
                             {"score", std::to_string(score.score)},
                             {"rank", std::to_string(rank)},
                             {"join_order", score.joinOrder}}));
    }
    return Good({{"rank_id", body["rank_id"]},
                 {"self_rank", std::to_string(self)},
                 {"rank_sub_id", body["rank_sub_id"]},
                 {"lists", rows}});
}

// --- Mails ----------------------------------------------------------------------------------------------------------

void GameServer::Post(Account& account, const JsonNode& content, long long lifetime) {
    const long long now = std::time(nullptr);
    account.mails.Add(JsonObject({{"_id", "mail" + std::to_string(++lastId)},
                                  {"content", content},
                                  {"to", account.id},
                                  {"created_time", now},
                                  {"expired_time", lifetime > 0 ? now + lifetime : 0}}));
}

JsonNode GameServer::NewMails(Account& player, const JsonNode&) { return Good({{"mails", player.mails}}); }

JsonNode GameServer::ReadMails(Account& player, const JsonNode& body) {
    std::erase_if(player.mails.Nodes(), [&](const JsonNode& mail) { return Contains(body["mail_ids"], mail["_id"]); });
    return Good();
}

JsonNode GameServer::SendMail(Account&, const JsonNode& body) {
    for (const JsonNode& id : body["to"])
        if (Account* account = Find(&Account::id, id.Text()))
            Post(*account, body["mail"], body["expired_seconds"].Integer());
    return Good();
}

// --- Teams: there are none yet --------------------------------------------------------------------------------------

JsonNode GameServer::NoTeam(Account&, const JsonNode&) { return Refusal("NotHaveGuildYet"); }
JsonNode GameServer::NoTeams(Account&, const JsonNode&) { return Good({{"guild_info", JsonNode::Array()}}); }

// --- What the data service knows ------------------------------------------------------------------------------------

JsonNode GameServer::Tags(Account&, const JsonNode&) {
    return Good({{"tags", JsonObject({{"paid_forecast", "paid_forecast_normal"}})}});
}

JsonNode GameServer::Statistics(Account&, const JsonNode& body) {
    return JsonObject({{"user_achievement", JsonObject({{"user_id", body["user_id"]},
                                                        {"first_date", "2024-02-29 05:07:09"},
                                                        {"coin_gain", 12345},
                                                        {"booster_fuse", 67}})}});
}
