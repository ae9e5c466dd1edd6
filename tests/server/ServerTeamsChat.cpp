// What members write, ask for and give.
#include <algorithm>

#include "core/records/JsonObject.h"
#include "core/text/FormText.h"
#include "engine/base/Contains.h"
#include "engine/base/Text.h"
#include "server/ServerMails.h"
#include "server/ServerNeighbours.h"
#include "server/ServerTeams.h"
#include "tables/ConfigTables.h"

// Keeps a team's chat and its requests for hearts in the team's JSON record, and answers the calls
// that read and change them. Say puts a message into the chat and numbers it from the running
// "seq"; readers send back the last number they know and get what is newer. A request lives apart
// in "supports" and shares the number of its chat message, by which ChatSince joins the two again
// for one reader. Help is the common path for giving a heart: members reach it through
// HelpSomebody, neighbours through Chatter.
enum MessageType { WordsMessage = 1, NewsMessage, RequestMessage, GiftMessage };
// A day is in seconds and is used in two ways: as a sliding span of 24 hours for messages and
// requests, and as a divisor that numbers the days for the count of hearts.
static constexpr int day = 86'400, heartsOfARequest = 5, keptMessages = 200;

// --- Messages -------------------------------------------------------------------------------------------------------

JsonNode& ServerTeams::Say(Team& team, const ServerPlayer& player, int type) {
    // The number comes from "seq" and not from the size of the chat, so it goes on rising when old
    // messages are dropped and is not given out twice.
    const long long seq = team.kept["seq"].Integer() + 1;
    team.kept.Set("seq", seq);
    auto& chat = team.kept.Change("chat").Nodes();
    // One goes out before one comes in, which holds the chat at 200. The oldest stands in front
    // because messages are only added at the end.
    if (chat.size() >= keptMessages) chat.erase(chat.begin());
    chat.push_back(JsonObject({{"global_seq_id", seq},
                               {"user_id", player.id},
                               {"msg_type", type},
                               {"content", ""},
                               {"create_time", server.Now()}}));
    // The caller fills in the rest through this reference. It points into the chat's own list, so
    // finish with it before the next Say, which may move or drop messages.
    return chat.back();
}

void ServerTeams::Write(Team& team, const ServerPlayer& player, std::string_view words) {
    // These words come from the server itself, so they are escaped here; Send stores a player's
    // content just as it arrived.
    Say(team, player, WordsMessage).Set("content", FormEscaped(words));
}

void ServerTeams::Tell(Team& team, const ServerPlayer& about, News news) {
    Say(team, about, NewsMessage)
        .Set("extra", JsonObject({{"sysType", static_cast<int>(news)},
                                  {"nick_name", PortraitOf(about)["nick_name"]},
                                  {"user_id", about.id}}));
}

// Null when the request has been replaced or cleared away. The pointer goes into "supports" and
// must not be kept across an Ask, which erases and adds there.
static const JsonNode* RequestOf(const KeptJson& team, long long id) {
    for (const JsonNode& request : team["supports"])
        if (request["support_id"].Integer() == id) return &request;
    return nullptr;
}

// Players whose game is open, and neighbours who have written today.
long long ServerTeams::CountOfThoseWhoAreHere(const Team& team) const {
    static constexpr int aWhile = 900;
    return std::ranges::count_if(team.kept["members"], [&](const JsonNode& member) {
        const ServerPlayer* player = server.Find(member["user_id"].Text());
        // A player counts for 15 minutes after his last call: if he asked at 1000, he is here
        // until 1899 and gone at 1900.
        if (player && player->IsHuman()) return player->lastAsked + aWhile > server.Now();
        // News does not count, since it is written about a member and not by him. A request or a
        // gift counts as much as words do.
        return std::ranges::any_of(team.kept["chat"], [&](const JsonNode& message) {
            return message["user_id"] == member["user_id"] && message["msg_type"].Integer() != NewsMessage &&
                   message["create_time"].Integer() + day > server.Now();
        });
    });
}

// As that member sees them; what somebody asks for stands there as it is now.
JsonNode ServerTeams::ChatSince(const Team& team, const ServerPlayer& reader, long long seq) const {
    JsonNode messages = JsonNode::Array();
    // Taken by value, because what is set below holds for this reader alone and must not get into
    // the kept chat.
    for (JsonNode message : team.kept["chat"]) {
        const std::string& writer = message["user_id"].Text();
        if (message["global_seq_id"].Integer() <= seq) continue;
        if (message["msg_type"].Integer() == RequestMessage) {
            const JsonNode* asked = RequestOf(team.kept, message["support_id"].Integer());
            // The message can outlive its request, as Ask erases requests but leaves the chat
            // alone. Such a message is left out of the answer.
            if (!asked) continue;
            JsonNode extra = ForMember(*asked, reader);
            extra.Set("creator", writer);
            message.Set("extra", std::move(extra));
        }
        // Nobody may take his own gift, nor the same one twice; TakeGift holds to the same two
        // rules when it is asked.
        if (JsonNode* present = message.Find("battle_pass_gift"))
            present->Set("can_get_award", writer != reader.id && !Contains(message["takers"], JsonNode(reader.id)));
        messages.Add(std::move(message));
    }
    return Good({{"new_chat_infos", messages},
                 {"active_member_count", CountOfThoseWhoAreHere(team)},
                 {"left_user_data", team.kept["left"] ? team.kept["left"] : JsonNode::Array()}});
}

JsonNode ServerTeams::HasNews(Team& team, ServerPlayer&, const JsonNode& body) {
    // With "seq" at 57 and a reader who knows 50, there are 7 new messages. A reader who is ahead
    // gives a negative number, which is reported as no news and a count of 0.
    const long long seq = team.kept["seq"].Integer(), news = seq - body["global_seq_id"].Integer();
    return Good({{"has_new_message", news > 0},
                 {"latest_seq_id", seq},
                 {"new_chat_msg_num", std::max(news, 0LL)},
                 {"support_refresh_time", team.kept["support_refresh_time"].Integer()}});
}

JsonNode ServerTeams::Chat(Team& team, ServerPlayer& player, const JsonNode& body) {
    return ChatSince(team, player, body["global_seq_id"].Integer());
}

JsonNode ServerTeams::Send(Team& team, ServerPlayer& player, const JsonNode& body) {
    const JsonNode& sent = body["chat_info"][0];
    const long long type = sent["msg_type"].Integer();
    // News and requests are refused here: they are written by Tell and Ask, and a request message
    // needs its entry in "supports".
    if (type != WordsMessage && type != GiftMessage) return Refusal("ParamsError");
    JsonNode& message = Say(team, player, static_cast<int>(type));
    message.Set("content", sent["content"]);
    if (type == GiftMessage) {
        message.Set("battle_pass_gift", sent["battle_pass_gift"]);
        message.Set("takers", JsonNode::Array());
    }
    // Called once the message is complete, so the answer holds it along with whatever others wrote
    // since "cur_seq_id".
    JsonNode reply = ChatSince(team, player, body["cur_seq_id"].Integer());
    reply.Set("self_seq_id", team.kept["seq"]);
    return reply;
}

JsonNode ServerTeams::TakeGift(Team& team, ServerPlayer& player, const JsonNode& body) {
    for (JsonNode& message : team.kept.Change("chat").Nodes()) {
        JsonNode* present = message.Find("battle_pass_gift");
        if (!present || message["global_seq_id"].Integer() != body["chat_seq_id"].Integer()) continue;
        JsonNode& takers = *message.Find("takers");
        // The limit is looked at first, so even the giver or an earlier taker hears that the gift
        // is used up. With a limit of 3 and two takers, the next one gets in and the one after him
        // is refused.
        if (takers.Count() >= (*present)["max_award_times"].Integer()) return Refusal("ChatGiftReceivedLimit");
        if (message["user_id"].Text() == player.id || Contains(takers, JsonNode(player.id)))
            return Refusal("GeneralError");
        takers.Add(player.id);
        present->Set("cur_award_times", takers.Count());
        return Good({{"create_user_id", message["user_id"]}, {"battle_pass_id", (*present)["battle_pass_id"]}});
    }
    // Also the answer for a gift whose message has already dropped out of the chat.
    return Refusal("NotInThisGuild");
}

// --- Help -----------------------------------------------------------------------------------------------------------

JsonNode ServerTeams::ForMember(const JsonNode& request, const ServerPlayer& reader) {
    // The mark is set on a copy, since it differs from member to member while the request is
    // shared by the team.
    JsonNode status = request;
    status.Set("is_supported", Contains(request["helper_list"], JsonNode(reader.id)));
    return status;
}

// How many hearts somebody has got today.
static long long HeartsToday(const ServerPlayer& player, long long now) {
    const JsonNode& hearts = player.kept["hearts"];
    // The count is not reset at midnight; it lapses because its day number no longer fits. Two
    // hearts kept under day 100 read as 0 once now / day gives 101.
    return hearts["day"].Integer() == now / day ? hearts["count"].Integer() : 0;
}

static int MostHearts() {
    const auto config = NTableManager::GetGameConfig().entries();
    return config.empty() ? 10 : config[0].BrandEnergyLimit;
}

// A new request replaces the last one of its member.
bool ServerTeams::Ask(Team& team, ServerPlayer& player) {
    if (HeartsToday(player, server.Now()) >= MostHearts()) return false;
    auto& requests = team.kept.Change("supports").Nodes();
    // Requests a day old go as well, whoever made them. This is where they are removed; elsewhere
    // they are only passed over.
    std::erase_if(requests, [&](const JsonNode& each) {
        return each["user_id"].Text() == player.id || each["create_time"].Integer() + day <= server.Now();
    });
    // Say will give its message this same number, so no other message may be written between here
    // and the call below.
    const long long id = team.kept["seq"].Integer() + 1;  // that of its message
    requests.push_back(JsonObject({{"guild_id", team.id},
                                   {"user_id", player.id},
                                   {"support_id", id},
                                   {"cur_progress", 0},
                                   {"max_progress", heartsOfARequest},
                                   {"create_time", server.Now()},
                                   {"helper_list", JsonNode::Array()}}));
    // Despite its name this is a counter: it rises with each new request and each heart given, and
    // HasNews reports it.
    team.kept.Set("support_refresh_time", team.kept["support_refresh_time"].Integer() + 1);
    Say(team, player, RequestMessage).Set("support_id", id);
    return true;
}

// All refusals come before the first change, so a refused call leaves the request and both players
// as they were.
const char* ServerTeams::Help(Team& team, ServerPlayer& helper, JsonNode& request) {
    JsonNode& helpers = *request.Find("helper_list");
    ServerPlayer* asker = server.Find(request["user_id"].Text());
    // A request made at 1000 is over from 87,400 on, or sooner with its fifth helper.
    const bool isOver = request["create_time"].Integer() + day <= server.Now() || helpers.Count() >= heartsOfARequest;
    if (!asker || isOver) return "SupportExpired";
    if (asker == &helper || Contains(helpers, JsonNode(helper.id))) return "CannotSupportRepeated";
    const long long hearts = HeartsToday(*asker, server.Now());
    if (hearts >= MostHearts()) return "SupportAwardReachDailyLimit";
    // Writing the day with the count starts afresh on a new day, as HeartsToday gave 0 for an
    // older one.
    asker->kept.Set("hearts", JsonObject({{"day", server.Now() / day}, {"count", hearts + 1}}));
    helpers.Add(helper.id);
    request.Set("cur_progress", helpers.Count());
    team.kept.Set("support_refresh_time", team.kept["support_refresh_time"].Integer() + 1);
    for (JsonNode& member : team.kept.Change("members").Nodes())
        if (member["user_id"].Text() == helper.id)
            member.Set("weekly_help_count", member["weekly_help_count"].Integer() + 1);
    // A neighbour's heart is only counted; the mail with the reward goes to human players alone.
    if (!asker->IsHuman()) return nullptr;

    static constexpr int heart = 3;  // the item
    const JsonNode portrait = PortraitOf(helper);
    int avatar = -1;
    ParseNumber(portrait["avatar"].Text(), avatar);
    JsonNode rewards = JsonNode::Array();
    rewards.Add(JsonObject({{"id", heart}, {"count", 1}}));
    server.Get<ServerMails>().Post(
        *asker, JsonObject({{"type", "guild_help"},
                            {"from", JsonObject({{"id", helper.id},
                                                 {"name", portrait["nick_name"]},
                                                 {"img", portrait["avatar"]},
                                                 {"iconId", avatar}})},
                            {"data", JsonObject({{"rewards", rewards}, {"extra", JsonNode::Object()}})}}));
    return nullptr;
}

JsonNode ServerTeams::AskForHelp(Team& team, ServerPlayer& player, const JsonNode&) {
    if (!Ask(team, player)) return Refusal("SupportAwardReachDailyLimit");
    // The new request is the last in the list because Ask adds it at the end.
    return Good({{"support_status", ForMember(team.kept["supports"].Nodes().back(), player)}});
}

JsonNode ServerTeams::Requests(Team& team, ServerPlayer& player, const JsonNode&) {
    JsonNode requests = JsonNode::Array();
    // Requests that have run out may still be kept until somebody asks again, so they are filtered
    // here.
    for (const JsonNode& each : team.kept["supports"])
        if (each["create_time"].Integer() + day > server.Now()) requests.Add(ForMember(each, player));
    return Good({{"daily_get_award_count", HeartsToday(player, server.Now())}, {"support_statuses", requests}});
}

JsonNode ServerTeams::HelpSomebody(Team& team, ServerPlayer& player, const JsonNode& body) {
    for (JsonNode& request : team.kept.Change("supports").Nodes()) {
        if (request["support_id"].Integer() != body["support_id"].Integer()) continue;
        if (const char* reason = Help(team, player, request)) return Refusal(reason);
        return Good({{"support_status", ForMember(request, player)}});
    }
    return Refusal("SupportExpired");
}

// --- The neighbours -------------------------------------------------------------------------------------------------

void ServerTeams::Chatter(Team& team, ServerPlayer& neighbour) {
    static constexpr const char* lines[] = {
        "Good morning, everybody!",
        "Finally past that level with the strong boxes.",
        "Who has finished the kitchen already?",
        "Thanks for the hearts!",
        "My cat walked over the screen and won the level.",
        "Only a few more levels for today.",
        "Which sofa did you take, the blue one or the red one?",
        "We can still make it this weekend!",
        "Rainbow next to a bomb, try it.",
        "Tea break. Back in ten minutes.",
        "Welcome to all who are new here!",
        "Good night, neighbours.",
    };
    // The three chances are drawn apart, so one call may write, ask and help, or do nothing.
    if (Chance(15)) Write(team, neighbour, lines[random() % std::size(lines)]);
    if (Chance(20)) Ask(team, neighbour);
    if (!Chance(3)) return;
    // Null from Help means the heart was given, so the neighbour helps once at most and goes past
    // requests that refuse him, his own among them.
    for (JsonNode& request : team.kept.Change("supports").Nodes())
        if (!Help(team, neighbour, request)) return;
}
