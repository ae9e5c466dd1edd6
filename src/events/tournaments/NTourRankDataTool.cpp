/*
 * Fills a rank list with computed opponents and picks the group of a race. FillRankListWithRobot
 * first adds the robots of the contest, whose scores grow with the time, then sorts, and last pads
 * the list with players without points. Both steps draw from one pool of names and seed the
 * generator from the list's opening time, so that a later call finds the same opponents again.
 * FixRaceTour works on the real players and their order of joining.
 */
#include "events/tournaments/NTourRankDataTool.h"

#include <algorithm>

#include "core/numbers/RandomUtils.h"
#include "engine/base/Contains.h"
#include "engine/base/Log.h"
#include "events/tournaments/ranks/UIRankData.h"
#include "runtime/NGameRuntime.h"
#include "tables/PlayerTables.h"
#include "tables/TournamentTables.h"
#include "userdata/NUserData.h"

std::vector<std::string> NTourRankDataTool::GetPlayerNamesCurLang() {
    std::vector<std::string> names;
    for (const auto& row : NTableManager::GetPlayerName().entries()) names.push_back(row.EnName);
    return names;
}

std::string NTourRankDataTool::GetRandomPlayerName() {
    const auto names = GetPlayerNamesCurLang();
    return names.empty() ? "" : GameUtils::RandomElement(names);
}

std::vector<int> NTourRankDataTool::GetFreeAvatars() {
    std::vector<int> avatars;
    for (const auto& avatar : NTableManager::GetPlayerAvatar().entries())
        if (avatar.Type == "normal" && avatar.IsObtained == 1) avatars.push_back(avatar.Id);
    return avatars;
}

// Without a contest the result is empty. An id listed twice keeps its first count, and negative
// ids or counts below 1 are skipped.
OrderedMap<int, int> NTourRankDataTool::GetRobots(TableRow<NTableTournament> contest) {
    OrderedMap<int, int> robots;
    for (int i = 0; contest && i < contest->RobotIdCount; ++i) {
        const int id = contest->GetRobotIdByIndex(i), count = contest->GetRobotNumByIndex(i);
        if (id >= 0 && count > 0 && !robots.Has(id)) robots[id] = count;
    }
    return robots;
}

namespace {

// Chance that follows from a list. Afterwards all others go on with their own.
struct Drawn {
    // Saved here and put back by the destructor, so the fixed seeds below don't make the game's
    // other random numbers predictable.
    Random::State before = Random::GetState();
    ~Drawn() { Random::SetState(before); }
};

// Once the pool is used up, names come from the full table again and may repeat.
std::string TakeName(std::vector<std::string>& names) {
    return names.empty() ? NTourRankDataTool::GetRandomPlayerName() : GameUtils::TakeRandomElement(names);
}

void DrawAvatars(const std::vector<UIRankRow>& rows, const std::vector<int>& avatars) {
    for (const UIRankRow& row : rows)
        if (!avatars.empty()) row->iconId = GameUtils::RandomElement(avatars);
}

// Replays the robot's steps from its beginning up to now. All steps are drawn before the first
// interval, so with the same seed a later call takes the same path and just gets further along it.
int ScoreOf(const NTableRobot::Entry& robot, const UIRankData& list, const NTourRankDataTool::Pace& pace) {
    std::vector<int> steps;
    for (int i = 0; i < robot.ScoreChangeMaxTimes; ++i)
        steps.push_back(Random::Range(robot.ScoreMin, robot.ScoreMax + 1));
    // Who needs longer than the list is open has begun before.
    const long long begin = std::min(list.rankOpenTime, list.rankCloseTime - robot.ScoreChangeLatestTime * 3600LL);
    // Time after the close doesn't count, so the final scores stand still.
    long long left = std::min(pace.now, list.rankCloseTime) - begin;
    int score = 0;
    for (const int step : steps) {
        const float minutes = Random::Range(robot.ScoreChangeIntervalMin, robot.ScoreChangeIntervalMax + 1);
        // With 60 minutes left and intervals of 25, the rest is 35, then 10, then below 0: two
        // steps count. An interval of 2.5 minutes takes 120 seconds in whole minutes, otherwise
        // 150.
        left -= pace.wholeMinutes ? static_cast<long long>(minutes) * 60 : static_cast<long long>(minutes * 60);
        // With a limit of 50 and a player at 60, a robot at 55 stops before a step of 10, while
        // one at 45 still takes it.
        const bool wouldPass = pace.limit && score > *pace.limit && score + step > pace.playerScore;
        if (left < 0 || wouldPass) break;
        score += step;
    }
    return score;
}

void GenerateRobot(UIRankData& list, std::vector<std::string>& names, TableRow<NTableTournament> contest,
                   const NTourRankDataTool::Pace& pace) {
    const Drawn drawn;
    const auto seed = static_cast<std::uint32_t>(list.rankOpenTime);
    const auto robots = NTourRankDataTool::GetRobots(contest);
    Random::Seed(seed);
    std::vector<std::string> taken;
    for (const auto& [id, count] : robots)
        for (int i = 0; i < count; ++i) taken.push_back(TakeName(names));

    std::vector<UIRankRow> added;
    std::uint32_t number = 0;
    int kind = 0;
    for (const auto& [id, count] : robots) {
        ++kind;
        for (int i = 0; i < count; ++i) {
            // Each robot has its own seed, because ScoreOf uses more draws as time passes and
            // would otherwise change the robots after it. The number also counts those without a
            // table row, so it still fits the list of names.
            Random::Seed(seed + ++number);
            const auto robot = NTableManager::GetRobotByID(id);
            if (!robot) continue;
            added.push_back(
                std::make_shared<UIRankItemData>(NumberText(10'000 + i), ScoreOf(*robot, list, pace), 100 * kind + i));
            added.back()->userName = taken[number - 1];
        }
    }
    // Seeded anew, so that the avatars don't depend on how many draws the last score took.
    Random::Seed(seed);
    DrawAvatars(added, NTourRankDataTool::GetFreeAvatars());

    auto& rows = list.rankList;
    rows.insert(rows.end(), added.begin(), added.end());
    // Highest score first; on a tie the smaller former rank wins. Only then are the ranks numbered
    // from 1.
    std::ranges::stable_sort(rows, {}, [](const UIRankRow& row) { return std::pair(-row->score, row->rank); });
    const std::string& own = NGameRuntime::UserData()->GetUserId();
    for (size_t i = 0; i < rows.size(); ++i) {
        rows[i]->rank = static_cast<long long>(i) + 1;
        if (rows[i]->uid == own) list.selfRank = rows[i]->rank;
    }
}

void GenerateFakePlayer(UIRankData& list, std::vector<std::string>& names, int places) {
    const Drawn drawn;
    Random::Seed(static_cast<std::uint32_t>(list.rankOpenTime) + 100);
    std::vector<UIRankRow> added;
    // With 18 rows and 20 places, ranks 19 and 20 are added; a full list gets none.
    for (int rank = static_cast<int>(list.rankList.size()) + 1; rank <= places; ++rank) {
        added.push_back(std::make_shared<UIRankItemData>(NumberText(20'000 + added.size()), 0, rank));
        added.back()->userName = TakeName(names);
    }
    std::vector<int> avatars;
    for (const auto& avatar : NTableManager::GetPlayerAvatar().entries()) avatars.push_back(avatar.Id);
    DrawAvatars(added, avatars);
    list.rankList.insert(list.rankList.end(), added.begin(), added.end());
}

}  // namespace

// Meant for a list without opponents, as a second call would add the robots again.
void NTourRankDataTool::FillRankListWithRobot(UIRankData& list, TableRow<NTableTournament> contest, const Pace& pace) {
    if (!contest) return;
    auto names = GetPlayerNamesCurLang();
    GenerateRobot(list, names, contest, pace);
    GenerateFakePlayer(list, names, contest->PalyerNum);
}

void NTourRankDataTool::FixRaceTour(UIRankData& list, TableRow<NTableTournament> race,
                                    std::vector<std::string>& partners) {
    int count = race->PalyerNum;  // of real players
    for (int i = 0; i < race->RobotIdCount; ++i)
        if (race->GetRobotIdByIndex(i) >= 0) count -= race->GetRobotNumByIndex(i);
    // The race must not be null here. With 5 places and 3 robots, 2 real players are left.
    count = std::max(count, 1);  // himself
    if (std::ssize(partners) < count) {
        const std::string own = NGameRuntime::UserData()->GetUserId();
        partners = {own};
        const auto self = std::ranges::find(list.rankList, own, [](const UIRankRow& row) { return row->uid; });
        if (self == list.rankList.end()) {
            LogError("rank list dose not contain self!");
            // With a count of 0 the lines below neither divide by it nor touch the row that wasn't
            // found.
            count = 0;
        }
        // Groups are blocks of joining order: with a count of 4, number 6 gives (6 - 1) / 4 * 4 =
        // 4, so his group is 5 to 8.
        const long long before = count > 0 ? ((*self)->joinOrder - 1) / count * count : 0;
        for (long long order = before + 1; order <= before + count; ++order)
            for (const UIRankRow& row : list.rankList)
                if ((row->joinOrder == order || row->joinOrder == 0) && !Contains(partners, row->uid)) {
                    partners.push_back(row->uid);
                    break;
                }
    }
    list.FixToSubRank(partners);
}
