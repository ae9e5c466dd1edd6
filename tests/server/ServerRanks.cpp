/*
 * Keeps rank lists, as rooms full of rows that are sorted only when somebody reads them. PeriodOf
 * decides from orders and the calendar whether a list is open. Scores, from the game, from
 * neighbours or from orders, go through Enter, which finds a player's row or makes one in a room
 * with a free place. Time does the rest: a room is frozen once its closing time has come, old
 * rooms are thrown away daily, and prizes go out weekly. All of this lives in kept "rooms" and
 * "ordered", so references into them last only until rooms are added or removed.
 */
#include "server/ServerRanks.h"

#include <algorithm>

#include "core/records/JsonObject.h"
#include "engine/base/Text.h"
#include "server/ServerCalendar.h"
#include "server/ServerMails.h"
#include "server/ServerNeighbours.h"
#include "tables/EventTables.h"
#include "tables/LevelTables.h"
#include "tables/TournamentTables.h"

static const ServerFeature::Listed<ServerRanks> listed;

static constexpr long long day = 86'400;

ServerRanks::ServerRanks(GameServer& server) : ServerFeature(server, "ranks") {
    Answer("/game/v2/rank/get_rank_info", &ServerRanks::Info);
    Answer("/game/v2/rank/list", &ServerRanks::List);
    Answer("/game/v2/rank/update", &ServerRanks::Update);
    Order("open LIST DAYS", "a rank list opens now, for so many days",
          [this](std::string_view order) { return OpenOrClose(order, true); });
    Order("close LIST", "a rank list closes now", [this](std::string_view order) { return OpenOrClose(order, false); });
    Order("score LIST SCORE NAME", "a rival of that name has that score, in the room of a player",
          [this](std::string_view order) { return ScoreOfRival(order); });
}

// --- When lists are open --------------------------------------------------------------------------------------------

const std::vector<ServerRanks::Contest>& ServerRanks::Contests() const {
    // Read from the tables on the first call and then answered from the cache. An empty result is
    // not remembered as such, so it is gathered anew at the next call.
    std::vector<Contest>& contests = *knownContests;
    if (!contests.empty()) return contests;
    const auto add = [&](const NTableEvent::Entry& event, int tournamentId, int mostPoints) {
        const auto row = NTableManager::GetTournamentByID(tournamentId);
        if (!row || row->RankId.empty() || row->RankId == "_null") return;
        // Places that the game's own opponents take are not free for players: of 50 places, with
        // robots of 20, 15 and 10, there remain 5. At least 1 must remain for a common tournament,
        // as 0 means any number.
        int free = row->PalyerNum;
        for (int i = 0; i < 3; ++i)
            if (row->GetRobotIdByIndex(i) >= 0) free -= row->GetRobotNumByIndex(i);
        // Races form their groups themselves, from those who came one after the other.
        const int places = row->Type == "common" ? std::max(free, 1) : 0;
        // A list that aims at red pieces can bring up to 100 points for a won level, the others
        // only the few that the caller names.
        contests.push_back(
            {row->RankId, event.Id, event.Level, false, places, row->Target == "red" ? 100 : mostPoints});
    };
    for (const auto& event : NTableManager::GetEvent().entries()) {
        if (event.Type == "brand_treasure_chest")
            contests.push_back({NumberText(event.Id), event.Id, event.Level, true, 0});
        int id = 0;
        // One event can name several tournaments: "12;15" gives two contests, and parts that are
        // no numbers are skipped. What the number refers to depends on the type of the event.
        for (const auto param : Split(event.EventParam, ';')) {
            if (!ParseNumber(param, id)) continue;
            if (event.Type == "tournament") add(event, id, 5);
            if (event.Type == "all_pass_tournament")
                if (const auto elite = NTableManager::GetAllPassTournamentByID(id)) add(event, elite->TournamentId, 2);
            if (event.Type == "brand_tournament")
                if (const auto tour = NTableManager::GetBrandTournamentByID(id))
                    contests.push_back({tour->RankId, event.Id, event.Level, true, 0});
        }
    }
    return contests;
}

std::optional<ServerRanks::Period> ServerRanks::PeriodOf(const std::string& list) const {
    const JsonNode& ordered = kept["ordered"][list];
    // Without an order both times are 0, so the order is neither in force now nor later than any
    // run.
    const Period order{ordered["open"].Integer(), ordered["close"].Integer()};
    // An order in force goes before the calendar, and opens lists whose event does not run.
    if (ordered && server.Now() < order.close) return order;
    const auto& contests = Contests();
    const auto contest = std::ranges::find(contests, list, &Contest::list);
    // A list without a contest is always open, told as a period of zeros, until an order has been
    // given for it. Once that order is over, the list is closed.
    if (contest == contests.end()) return ordered ? std::nullopt : std::optional<Period>(Period());
    const auto run = server.Get<ServerCalendar>().RunOf(contest->event);
    // An order ends only the run in which it was given. If a run began on day 10 and the list was
    // closed on day 12, it stays closed; a run that begins on day 17 opens it again.
    if (!run || run->start <= order.open) return std::nullopt;  // an order has ended this run
    return Period{run->start, run->end};
}

JsonNode ServerRanks::Info(ServerPlayer&, const JsonNode& body) {
    JsonNode info = JsonObject({{"rank_id", body["rank_id"]}, {"open", false}});
    if (const auto period = PeriodOf(body["rank_id"].Text())) {
        // A list that is always open still needs times to show: it tells the start of the present
        // day, in UTC, and seven days later. These are seconds; the two times below go out as
        // milliseconds, the period does not.
        const long long open = period->close ? period->open : server.Now() / day * day,
                        close = period->close ? period->close : open + 7 * day;
        info = JsonObject({{"rank_id", body["rank_id"]},
                           {"open", true},
                           {"period", std::to_string(open)},
                           {"open_time", std::to_string(open * 1000)},
                           {"stop_time", std::to_string(close * 1000)}});
    }
    return Good({{"rank_info", info}});
}

std::optional<std::string> ServerRanks::OpenOrClose(std::string_view order, bool opens) {
    const std::string list(TakeWord(order));
    int days = 0;
    // Only opening needs the days. For closing they stay 0, so the order written below ends in the
    // moment it begins.
    if (list.empty() || (opens && !ParseNumber(order, days))) return std::nullopt;
    // Opening freezes the running rooms as well, so that the next score starts a fresh room
    // instead of going on in an old one.
    for (JsonNode& room : kept.Change("rooms").Nodes())
        if (room["list"].Text() == list && !IsFrozen(room)) room.Set("close", server.Now());
    kept.Change("ordered", JsonNode::Object())
        .Set(list, JsonObject({{"open", server.Now()}, {"close", server.Now() + days * day}}));
    return "";
}

// --- Rooms ----------------------------------------------------------------------------------------------------------
// A room is {"id", "list", "open", "close", "rows": [{"uid", "score"}]}, its rows in the order in which players came.

bool ServerRanks::IsFrozen(const JsonNode& room) const {
    // 0 means that the room never closes. A room is frozen from the very second of its closing
    // time.
    const long long close = room["close"].Integer();
    return close && close <= server.Now();
}

static int RowOf(const JsonNode& room, const JsonNode& uid) {  // -1: he is not there
    const auto& rows = room["rows"].Nodes();
    const auto row = std::ranges::find_if(rows, [&](const JsonNode& each) { return each["uid"] == uid; });
    return row == rows.end() ? -1 : static_cast<int>(row - rows.begin());
}

// Frozen rooms do not count, so a player whose room has closed is treated as if he were nowhere
// and can enter a new one.
const JsonNode* ServerRanks::RoomOf(const std::string& list, const JsonNode& uid) const {
    for (const JsonNode& room : kept["rooms"])
        if (room["list"].Text() == list && !IsFrozen(room) && RowOf(room, uid) >= 0) return &room;
    return nullptr;
}

const JsonNode* ServerRanks::RoomWithId(std::string_view id) const {
    for (const JsonNode& room : kept["rooms"])
        if (room["id"].Text() == id) return &room;
    return nullptr;
}

std::vector<JsonNode>& ServerRanks::RowsOf(const JsonNode& room) {
    auto& rooms = kept.Change("rooms").Nodes();
    // The room's address gives its index, so it must be an element of kept "rooms" itself; a copy,
    // like the one that List works on, would not do.
    return rooms[&room - rooms.data()].Find("rows")->Nodes();
}

int ServerRanks::PlacesOf(const std::string& list) const {
    const auto& contests = Contests();
    const auto contest = std::ranges::find(contests, list, &Contest::list);
    return contest == contests.end() ? 0 : contest->places;
}

const JsonNode& ServerRanks::RoomToEnter(const std::string& list, const Period& period) {
    const int places = PlacesOf(list);
    auto& rooms = kept.Change("rooms").Nodes();
    // Takes the first running room of the list with a free place, so rooms fill up one after the
    // other. With 0 places one room takes everybody.
    const auto room = std::ranges::find_if(rooms, [&](const JsonNode& each) {
        return each["list"].Text() == list && !IsFrozen(each) && (places == 0 || each["rows"].Count() < places);
    });
    if (room != rooms.end()) return *room;
    // The game's own opponents follow from the opening: at full hours, tests meet the same ones each time.
    const long long open = std::max(server.Now() / 3600 * 3600, period.open);
    // An always open list has its own name as the id of its room, by which List and the weekly
    // prizes find it. Other rooms get new ids. The hour is never earlier than the period: if the
    // list opened at 10:20, a room made at 10:50 tells 10:20 and not 10:00. The returned reference
    // holds until rooms are added or removed.
    return *rooms.insert(room, JsonObject({{"id", period.close ? server.NewId(list + "-") : list},
                                           {"list", list},
                                           {"open", period.close ? open : 0},
                                           {"close", period.close},
                                           {"rows", JsonNode::Array()}}));
}

JsonNode* ServerRanks::Enter(const std::string& list, const JsonNode& uid) {
    // His own room comes first, or a second row would be made for him. The new row below has no
    // score yet.
    if (const JsonNode* own = RoomOf(list, uid)) return &RowsOf(*own)[RowOf(*own, uid)];
    const auto period = PeriodOf(list);
    return period ? &RowsOf(RoomToEnter(list, *period)).emplace_back(JsonObject({{"uid", uid}})) : nullptr;
}

// Mode 0 takes any score, 1 only better ones, 2 only lower ones.
bool ServerRanks::Score(const std::string& list, const JsonNode& uid, long long score, int mode) {
    JsonNode* row = Enter(list, uid);
    if (!row) return false;
    const JsonNode& known = (*row)["score"];
    // A first score always counts. If 50 is known, mode 1 takes 60 but not 40, and mode 2 takes 40
    // but not 60, since both sides of the comparison are then false.
    if (!known || mode == 0 || (mode == 1) == (score > known.Integer())) row->Set("score", score);
    return true;
}

JsonNode ServerRanks::Update(ServerPlayer&, const JsonNode& body) {
    const int mode = static_cast<int>(body["mode"].Integer());
    // The uid is that of the request and not of the calling player.
    if (!body["uid"].IsText()) return Refusal("ParamsError");
    return Score(body["rank_id"].Text(), body["uid"], body["score"].Integer(), mode) ? Good() : Refusal("GeneralError");
}

namespace {
// The pointer leads into the ranked room, which must outlive the places and stay unchanged.
struct Place {
    const JsonNode* row;
    long long score;
    int joinOrder;
};
}  // namespace

// The best first; of equal ones who came first.
static std::vector<Place> Ranked(const JsonNode& room) {
    std::vector<Place> places;
    for (const JsonNode& row : room["rows"])
        places.push_back({&row, row["score"].Integer(), static_cast<int>(places.size()) + 1});
    // The sort has to be a stable one: it leaves equal scores in the order of the rows, which is
    // that of joining.
    std::ranges::stable_sort(places, std::greater(), &Place::score);
    return places;
}

// The ranks from "rank_start" to "rank_end", where -1 is the last one, and those around the player. Without a
// "rank_sub_id" those of the room in which he plays or will come with his first score, or of the only one.
JsonNode ServerRanks::List(ServerPlayer& player, const JsonNode& body) {
    const JsonNode& list = body["rank_id"];
    const std::string& id = body["rank_sub_id"].Text();
    const JsonNode* found = id.empty() ? RoomOf(list.Text(), player.id) : nullptr;
    // An id also finds frozen rooms, which is how a closed contest can be looked at. Without one
    // the name of the list is tried, which fits the room of an always open list.
    if (!found) found = RoomWithId(id.empty() ? list.Text() : id);
    // For contests with limited places a room is made or chosen already on looking, but the player
    // gets no row in it.
    if (!found && id.empty() && PlacesOf(list.Text()) > 0)
        if (const auto period = PeriodOf(list.Text())) found = &RoomToEnter(list.Text(), *period);
    // A copy, so that the places point to something that stays as it is, and an empty room where
    // none was found.
    const JsonNode room = found ? *found : JsonNode();
    const auto places = Ranked(room);
    const int count = static_cast<int>(places.size());
    int self = -1;
    for (int rank = 0; rank < count; ++rank)
        if ((*places[rank].row)["uid"].Text() == player.id) self = rank;
    // With rank_start 0, rank_end 2, self_near 1 and the player at rank 10, the ranks 0, 1, 2, 9,
    // 10 and 11 are sent. Ranks count from 0 here, but from 1 for the prizes.
    const long long near = body["self_near"].Integer(), first = body["rank_start"].Integer(),
                    end = body["rank_end"].Integer();
    JsonNode rows = JsonNode::Array();
    for (int rank = 0; rank < count; ++rank) {
        const bool isWanted = rank >= first && (end < 0 || rank <= end);
        // A player without a row has no surroundings, so he gets only the wanted span.
        if (!isWanted && (self < 0 || std::abs(rank - self) > near)) continue;
        rows.Add(JsonObject({{"uid", (*places[rank].row)["uid"]},
                             {"score", std::to_string(places[rank].score)},
                             {"rank", std::to_string(rank)},
                             {"join_order", places[rank].joinOrder}}));
    }
    return Good({{"rank_id", list},
                 {"self_rank", std::to_string(self)},
                 {"rank_sub_id", room["id"]},
                 {"room_open_time", std::to_string(room["open"].Integer())},
                 {"activity_close_time", std::to_string(room["close"].Integer())},
                 {"lists", rows}});
}

// --- As time passes -------------------------------------------------------------------------------------------------

static constexpr const char* challenge = "ch_stage";

void ServerRanks::OnLevelsWon(ServerPlayer& neighbour, int count) {
    const int level = LevelOf(neighbour);
    // Mode 0 overwrites, as this list shows the present level.
    Score("level", neighbour.id, level, 0);
    // From 0 to 99 and drawn from his id, so each neighbour keeps his own factor between 130 and
    // 229 and his score grows evenly with his level.
    const int taste = static_cast<int>(std::hash<std::string>()(neighbour.id) % 100);
    Score("luxury", neighbour.id, level * (130 + taste), 0);  // a player's home has some 200 for each level
    // Gives 1 to most, and the same for the same minute and level: at minute 1000 and level 10,
    // draw(5) is 1 + 1070 % 5 = 1.
    const auto draw = [&](int most) { return 1 + static_cast<int>((server.Now() / 60 + level * 7) % most); };
    // Stage 3 with a draw of 120 makes 349,880. The second draw takes away 600 at most, so a
    // higher stage always beats a lower one. Mode 1 keeps his best.
    for (const auto& event : NTableManager::GetEvent().entries())
        if (event.Type == "weekly_challenge" && server.Get<ServerCalendar>().RunOf(event.Id))
            Score(challenge, neighbour.id, draw(15) * 100'000 + 50'000 - draw(600), 1);  // stage and unused steps

    // They join over two days, so that everybody finds others who have come with him.
    for (const Contest& contest : Contests()) {
        // One number decides both whether he takes part, one neighbour in three, and how long
        // after the opening he comes. The list is part of the text, so he decides anew for each
        // contest. The shift keeps the number from turning negative in the cast.
        const auto chance = static_cast<long long>(std::hash<std::string>()(neighbour.id + contest.list) >> 16);
        // Contests of teams must not get further: their mostPoints is 0, by which draw would
        // divide.
        if (level < contest.level || contest.isOfTeams || chance % 3 != 0) continue;
        const auto period = PeriodOf(contest.list);
        const bool takesPart = period && server.Now() >= period->open + chance / 3 % (2 * day);
        JsonNode* row = takesPart ? Enter(contest.list, neighbour.id) : nullptr;
        // Points add up here instead of replacing each other: 3 levels won with a draw of 4 bring
        // 12.
        if (row) row->Set("score", (*row)["score"].Integer() + count * draw(contest.mostPoints));
    }
}

std::optional<std::string> ServerRanks::ScoreOfRival(std::string_view order) {
    const std::string list(TakeWord(order));
    long long score = 0;
    // The name is all that remains behind the score, so it may contain spaces.
    if (!ParseNumber(TakeWord(order), score) || order.empty()) return std::nullopt;
    const std::string name(order);
    const auto& players = server.Players();
    const auto known = std::ranges::find(players, name, [](const auto& player) { return NameOf(*player); });
    // Asked before a player is added, because the iterator may not outlast that.
    const bool isNew = known == players.end();
    ServerPlayer& rival = isNew ? server.AddPlayer() : **known;
    if (isNew) rival.kept.Set("file", SaveOf(name, 30, static_cast<int>(players.size())));
    // He comes to where somebody plays, full or not.
    for (const auto& player : players) {
        const JsonNode* room = player->IsHuman() ? RoomOf(list, player->id) : nullptr;
        // Once he has a row in a running room of the list, the rooms of further players are passed
        // over, so he never stands in two of them.
        if (room && !RoomOf(list, rival.id)) RowsOf(*room).push_back(JsonObject({{"uid", rival.id}}));
    }
    // Finds the row just made. If nobody plays in the list he enters a room like anyone else,
    // which fails when the list is closed.
    return Score(list, rival.id, score, 0) ? "" : "that list is closed\n";
}

void ServerRanks::OnDayBegan() {
    std::erase_if(kept.Change("rooms").Nodes(), [&](const JsonNode& room) {
        // Rooms that never close have 0 here and stay.
        return room["close"].Integer() && room["close"].Integer() + 14 * day <= server.Now();
    });
}

// Sends the prizes for the ranks of the past week. The weekend's challenge begins anew.
void ServerRanks::OnWeekBegan() {
    using Row = NTableRankings::Entry;
    // The three lists differ only in their title and in the columns that hold items and counts, so
    // the columns are given as pointers to methods and one loop serves all.
    const struct {
        const char *list, *title;
        int (Row::*item)(int) const;
        int (Row::*count)(int) const;
    } prizes[] = {
        {"luxury", "TID_UI_LUXURY_RANK_REWARD_DETAIL_TITLE", &Row::GetLuxuryItemByIndex, &Row::GetLuxuryNumByIndex},
        {"level", "TID_UI_LEVEL_RANK_REWARD_DETAIL_TITLE", &Row::GetLevelItemByIndex, &Row::GetLevelNumByIndex},
        {challenge, "TID_UI_RANK_REWARD_WEEKLY_DETAIL_TITLE", &Row::GetChStageItemByIndex, &Row::GetChStageNumByIndex},
    };
    for (const auto& [list, title, item, count] : prizes) {
        // Works because these rooms have the name of their list as id. A list in which nobody has
        // scored has no room and brings no prizes.
        const JsonNode* room = RoomWithId(list);
        if (!room) continue;
        int rank = 0;
        for (const Place& place : Ranked(*room)) {
            // Neighbours count as well, though they get no mail: a player behind two of them has
            // rank 3 and its prize.
            ++rank;
            ServerPlayer* player = server.Find((*place.row)["uid"].Text());
            if (!player || !player->IsHuman()) continue;
            JsonNode rewards = JsonNode::Array();
            // Both ends of a region belong to it. Each has up to three items, and an item of 0 is
            // an empty slot.
            for (const Row& region : NTableManager::GetRankings().entries())
                for (int i = 0; i < 3 && region.LeftRankRegion <= rank && rank <= region.RightRankRegion; ++i)
                    if ((region.*item)(i) > 0)
                        rewards.Add(JsonObject({{"id", (region.*item)(i)}, {"count", (region.*count)(i)}}));
            if (rewards.Count() == 0) continue;
            JsonNode params = JsonNode::Array();
            params.Add(rank);
            server.Get<ServerMails>().Post(
                *player,
                JsonObject({{"type", "system"},
                            {"title_id", title},
                            {"message_id", "TID_CODE_RANK_REWARD_MAIL"},
                            {"message_params", JsonObject({{"p", params}})},
                            {"data", JsonObject({{"rewards", rewards}, {"extra", JsonObject({{"slot", list}})}})}}));
        }
    }
    // Comes after the prizes, which are read from this very room. The rooms of the other two lists
    // stay, and their scores go on.
    std::erase_if(kept.Change("rooms").Nodes(), [](const JsonNode& room) { return room["id"].Text() == challenge; });
}

// --- Log-in ---------------------------------------------------------------------------------------------------------

// The highest level of each group, written as the game reads it: {_i_=[_{_g_=0+_m_=200}_]}
void ServerRanks::OnLogin(ServerPlayer&, JsonNode& reply) {
    // Every group is told the same highest level, the number of levels in the table. Without
    // levels, or without "game_config" in the reply, nothing is changed.
    const size_t levels = NTableManager::GetM3Level().entries().size();
    JsonNode* config = reply.Find("game_config");
    if (!config || !levels) return;
    std::string infos;
    static constexpr int lastGroup = 82;
    for (int group = 0; group <= lastGroup; ++group)
        infos += Format("{0}_{{_g_={1}+_m_={2}}}_", group ? "+" : "", group, levels);
    config->Set("levelinfos", "{_i_=[" + infos + "]}");
}
