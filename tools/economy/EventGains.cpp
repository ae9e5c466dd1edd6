/*
 * Estimates what an event brings a player, computed from the tables of the game. EventGains finds
 * the function for the type of the event, and most of these look up a row by the number in
 * EventParam. They turn the levels won during the event, or the player's places and stages, into
 * progress, and add up the rewards that this progress reaches. Results are averages, so parts of a
 * chest or a gem are normal. The wins handed along are those of the whole event, while player.wins
 * are those of a day.
 */
#include "economy/EventGains.h"

#include <algorithm>
#include <map>

#include "core/text/StringUtils.h"
#include "engine/base/Contains.h"
#include "tables/BattlePassTables.h"
#include "tables/ConfigTables.h"
#include "tables/ExploreTables.h"
#include "tables/ItemTables.h"
#include "tables/LevelTables.h"
#include "tables/MiniEventTables.h"
#include "tables/TournamentTables.h"
#include "userdata/battlepass/NBattlePassData.h"

using Event = NTableEvent::Entry;

// The settings are a single row, which has to exist: the pointer is followed unchecked.
static const NTableGameConfig::Entry& Config() { return *NTableManager::GetGameConfigByID(1); }

// Of events with leagues the one in the middle.
static int ParamOf(const Event& event) {
    // "3;5;9" gives 5 and "7" gives 7. With an even number it is the upper of the two in the
    // middle: of four the third. An empty list gives 0.
    const auto ids = GameUtils::ParseStrList(event.EventParam, ';');
    return ids.empty() ? 0 : ids[ids.size() / 2];
}

// Most small events keep who wins ten levels a day busy until their fourth evening.
static double ShareOfSmallEvent(double wins) { return std::min(1., wins / 40); }

// On average, won at the first, the second or a later try.
static double StarsOfALevel(const Event& event, const NTableBattlePass::Entry& pass) {
    double stars = 0, count = 0;
    for (const auto& level : NTableManager::GetM3Level().entries()) {
        // Levels below the one of the event don't count. At least one has to remain, as the sum is
        // divided by their number.
        if (level.Id < event.Level) continue;
        // Maps a pass rate of 5 to no chance and of 25 to certainty; rates outside would give
        // chances below 0 or above 1.
        const double won = (level.PassRate - 5) / 20, lost = 1 - won;
        const int factors[] = {1, pass.CreditMultHard, pass.CreditMultSuperhard};
        // The three chances add up to 1, as whoever fails twice gets the third credit whatever
        // follows. With a chance of one half and credits of 3, 2 and 1 that is 1.5 + 0.5 + 0.25 =
        // 2.25 stars, and twice that at a factor of 2.
        stars += factors[level.HardLevel] * (won * Config().GetBattlePassLevelCreditByIndex(0) +
                                             lost * won * Config().GetBattlePassLevelCreditByIndex(1) +
                                             lost * lost * Config().GetBattlePassLevelCreditByIndex(2));
        ++count;
    }
    return stars / count;
}

// Where tasks bring the stars, of who comes once a day. Seven levels do what is there by then.
static double StarsOfADay(const NTableBattlePass::Entry& pass, const Player& player) {
    double scores[2] = {}, counts[2] = {};
    for (const auto& quest : NTableManager::GetBattlePassQuest().entries()) {
        // Leaves out other passes, the tasks of the first round and those for payers.
        if (quest.BattlePassId != pass.Id || quest.FirstRound || quest.BattlePassPaid) continue;
        // The comparison is the index: 1 for normal tasks, 0 for all others. Both kinds need at
        // least one task, since the averages below divide by their counts.
        scores[quest.Type == "normal"] += quest.Score;
        ++counts[quest.Type == "normal"];
    }
    // Normal tasks come back after a pause, but no more than the slots can wait for someone who
    // comes once a day. A pause of 14400 seconds would give 6 a day, and four slots would make it
    // 4.
    const double normal = std::min(1. * NBattlePassData::NORMAL_TASK_COUNT, 86400. / Config().BattlePassNormalQuestCd);
    // A day's tasks times their average score. Who wins fewer than seven levels gets a
    // proportional part.
    return std::min(1., player.wins / 7.) *
           (NBattlePassData::TIMED_TASK_COUNT * scores[0] / counts[0] + normal * scores[1] / counts[1]);
}

static Gains Season(const Event& event, const Player& player, double wins) {
    const auto pass = NTableManager::GetBattlePassByID(ParamOf(event));
    // By tasks, the days count: 70 wins at 10 a day are 7 days of stars. Otherwise the wins
    // themselves do. The first way needs player.wins above zero.
    double stars =
        pass->Mode == "Quest" ? wins / player.wins * StarsOfADay(*pass, player) : wins * StarsOfALevel(event, *pass);
    // Each step costs its own credit, and the steps have to be in order in the table. With 25
    // stars and steps of 10, the first two pay; the third leaves -5, and from there on nothing is
    // reached. Only the free chests count.
    Gains gains;
    for (const auto& step : NTableManager::GetBattlePassLevel().entries())
        if (step.BattlePassId == pass->Id && (stars -= step.Credit) >= 0) gains += Gains::Chest(step.ChestFreeId);
    return gains;
}

static Gains Tournament(const Event& event, const Player& player, double) {
    const auto tournament = NTableManager::GetTournamentByID(ParamOf(event));
    const int place = tournament->Type == "common" ? player.place : player.racePlace;
    // Places start at 1, the chests of the table at 0.
    const int chest = tournament->GetChestByIndex(place - 1);
    // Places without a chest of their own get the guaranteed one.
    Gains gains = Gains::Chest(chest > 0 ? chest : tournament->GuaranteeChest);
    // The place stands for the points collected: the first three reach three milestones, places 4
    // to 10 two, the others one. Milestones of zero points are skipped below.
    const int milestones = place <= 3 ? 3 : place <= 10 ? 2 : 1;
    for (int i = 0; i < milestones; ++i)
        if (tournament->GetPointByIndex(i) > 0) gains += Gains::Chest(tournament->GetRewardByIndex(i));
    return gains;
}

static Gains LevelRace(const Event& event, const Player& player, double) {
    // Only the place decides, not the number of wins.
    return Gains::Chest(NTableManager::GetBeatLevelRaceByID(ParamOf(event))->GetChestByIndex(player.racePlace - 1));
}

static Gains WeekendChallenge(const Event&, const Player& player, double) {
    static constexpr int stagesToAChest = 5;
    Gains gains;
    for (int stage = 1; stage <= player.stages; ++stage) {
        // Tickets come with every stage, a chest with each fifth. Twelve stages give twelve times
        // tickets and the chests 1 and 2, at stages 5 and 10.
        gains.tickets += NTableManager::GetM3StageWeeklyByID(stage)->RewardTicket;
        if (stage % stagesToAChest) continue;
        const auto chest = NTableManager::GetWeeklyChallengeChestByID(stage / stagesToAChest);
        // Item, number and weight with the same index belong together.
        gains += Gains::OneOf(
            chest->RewardItemIdCount, [&](int i) { return chest->GetRewardItemIdByIndex(i); },
            [&](int i) { return chest->GetRewardNumByIndex(i); },
            [&](int i) { return chest->GetRewardWeightByIndex(i); });
    }
    return gains;
}

static Gains Flowers(const Event& event, const Player&, double wins) {
    const auto flowers = NTableManager::GetBeatLevelByID(ParamOf(event));
    Gains gains;
    // The thresholds count from the start of the event and aren't used up: 12 wins reach 5 and 10,
    // but not 20. A threshold of zero is an empty slot, which everyone would reach otherwise.
    for (int i = 0; i < flowers->LevelNumCount; ++i)
        if (const int level = flowers->GetLevelNumByIndex(i); level > 0 && wins >= level)
            gains += Gains::Chest(flowers->GetRewardByIndex(i));
    return gains;
}

static Gains Juice(const Event& event, const Player&, double wins) {
    // The values of RewardType in the table, so the order matters.
    enum { POINTS = 1, COINS, GEMS };
    Gains orders;
    double points = 0;
    for (const auto& order : NTableManager::GetJuice().entries()) {
        if (order.Group != ParamOf(event)) continue;
        // The condition below picks the sum to add to. Types other than coins and gems count as
        // points.
        const double reward = order.RewardScore;
        (order.RewardType == COINS ? orders.coins : order.RewardType == GEMS ? orders.gems : points) += reward;
    }
    // The group is added up whole and then scaled: at 20 wins half of all is done, so 300 points
    // become 150. The points are converted after scaling, because rewards by thresholds don't grow
    // evenly with them.
    const double share = ShareOfSmallEvent(wins);
    return orders * share + Gains::Cumulated("juice", points * share);
}

static Gains SnackBar(const Event& event, const Player&, double wins) {
    const auto bar = NTableManager::GetSnackBarByID(ParamOf(event));
    // All dishes of the table count, whatever the bar; only the chests are its own.
    Gains all;
    for (const auto& dish : NTableManager::GetSnackRecipe().entries())
        all += Gains::Item(dish.RewardItemId, dish.RewardItemNum);
    for (int i = 0; i < bar->CookChestCount; ++i) all += Gains::Chest(bar->GetCookChestByIndex(i));
    return all * ShareOfSmallEvent(wins);
}

// A won level is a roll, and seven in ten bring another one. Of the landings on the cells of a pair three in four
// end up in a complete one.
static Gains Dice(const Event&, const Player&, double wins) {
    // At most 40 * 1.7 = 68 rolls.
    const double rolls = std::min(wins, 40.) * 1.7;
    const auto& board = NTableManager::GetMonopolyBoard().entries();
    // A die brings 3.5 cells on average. On a board of 34 cells, 68 rolls make 238 / 34 = 7 laps.
    const double laps = rolls * 3.5 / static_cast<double>(board.size());
    Gains groups, oneOfRandom;
    double randomWeights = 0, weights = 0, randomCells = 0;
    for (const auto& event : NTableManager::GetMonopolyRandomEvent().entries()) {
        // Summed by weight here and divided by the sum of the weights at the end, which gives the
        // average prize of a random cell.
        oneOfRandom += Gains::Item(event.ItemId, event.Num) * event.Weight;
        randomWeights += event.Weight;
    }
    for (const auto& cell : board) {
        weights += cell.Weight;
        // A complete pair takes two landings, so each is worth half the prize, and three quarters
        // of that. Cells without a group find no row and add nothing.
        if (const auto group = NTableManager::GetMonopolyGroupByID(cell.GroupId))
            groups += Gains::Item(group->ItemId, group->Num) * (0.75 / 2 * cell.Weight);
        if (cell.Type == "random") randomCells += cell.Weight;
    }
    // The first rolls lead to the pool, with six gems in it. Of those who win forty levels one in 25 wins it again,
    // with fifty.
    const double share = ShareOfSmallEvent(wins), pool = wins < 5 ? 0 : 6 + 50. / 25 * share * share;
    // The rolls spread over the cells by weight. 68 rolls on weights of 340 in all give 0.2
    // landings for each unit, so a cell of weight 10 is met twice.
    return groups * (rolls / weights) + oneOfRandom * (rolls * randomCells / weights / randomWeights) +
           Gains{.gems = pool} + Gains::Cumulated("monopoly", laps);
}

static Gains Sketchbook(const Event& event, const Player&, double wins) {
    const auto book = NTableManager::GetExtraLevelByID(ParamOf(event));
    // Stays a fraction: 20 wins in a book of 15 levels are 7.5. The gems of the first seven are
    // paid, and a chest at level 8 isn't reached.
    const double levels = ShareOfSmallEvent(wins) * book->M3IdCount;
    Gains gains;
    for (int i = 0; i < static_cast<int>(levels); ++i)
        gains.gems += NTableManager::GetExtraLevelM3ByID(book->GetM3IdByIndex(i))->GemReward;
    for (int i = 0; i < book->ChestIdCount; ++i)
        if (levels >= book->GetChestLevelByIndex(i)) gains += Gains::Chest(book->GetChestIdByIndex(i));
    return gains;
}

// Three of four levels fill their pot, so that forty empty the pool once.
static Gains Cakes(const Event& event, const Player&, double wins) {
    // The type is the whole text of the parameter, not a number as in the other events.
    const auto type = event.EventParam;
    std::map<int, int> cakes;
    for (const auto& cake : NTableManager::GetBakeCakeWeight().entries())
        if (cake.BakeCakeType == type) cakes[cake.Id] = cake.CakeNum;
    Gains all;
    for (const auto& set : NTableManager::GetBakeCake().entries()) {
        if (set.Type != type) continue;
        const auto kinds = GameUtils::ParseStrList(set.CakeGroup, ';');
        // As many sets as the scarcest cake allows. Cakes numbering 3, 5 and 2 make two sets and
        // leave 1, 3 and 0 for the sets that follow, so the order of the table matters. A cake
        // missing from the pool counts as zero. A set has to name at least one cake.
        int count = cakes[kinds.front()];
        for (const int cake : kinds) count = std::min(count, cakes[cake]);
        for (const int cake : kinds) cakes[cake] -= count;
        all += Gains::Chest(set.Chest) * count;
    }
    // Up to here it was the whole pool; the wins decide how much of it is emptied.
    return all * ShareOfSmallEvent(wins);
}

static Gains WeekendPresents(const Event&, const Player&, double) {
    Gains gains;
    // The whole list is paid, whatever the player wins.
    for (int i = 0; i < Config().WeekendRewardCount; ++i) gains += Gains::Chest(Config().GetWeekendRewardByIndex(i));
    return gains;
}

// Teams come in where their members would.
static Gains TeamRun(const Event& event, const Player& player, double) {
    const auto run = NTableManager::GetBrandTournamentByID(ParamOf(event));
    // This type ranks the teams. In the others two outcomes are counted: the first chest whole for
    // who leads the race, and half of it, as an average, for the rest.
    if (run->Type == "brand_tournament") return Gains::Chest(run->GetChestByIndex(player.place - 1));
    return Gains::Chest(run->GetChestByIndex(0)) * (player.racePlace == 1 ? 1 : .5) +
           Gains::Cumulated("brand_pk", 1e6) * player.zeal;
}

static Gains TeamChest(const Event& event, const Player& player, double) {
    const auto chest = NTableManager::GetBrandTreasureChestByID(ParamOf(event));
    // The common chest is paid at any place, and the one for the place comes on top.
    return Gains::Chest(chest->BrandTreasureChest) + Gains::Chest(chest->GetChestByIndex(player.place - 1));
}

// What quests, points and the end of a map bring who has been at these places.
static Gains MapChests(const NTableMapExplore::Entry& map, const std::vector<int>& places, int points) {
    Gains gains;
    const auto isReached = [&](int quest) {
        // A quest is done when its target is among the places. Zero is an empty slot and counts as
        // done.
        return quest == 0 || Contains(places, NTableManager::GetMapQuestByID(quest)->TargetNode);
    };
    // Stays true only if no chapter of this map has an open quest; the final chest depends on it.
    bool isWhole = true;
    for (const auto& chapter : NTableManager::GetMapChapter().entries()) {
        if (chapter.MapExploreId != map.Id) continue;
        bool isDone = true;
        for (int i = 0; i < chapter.QuestCount; ++i) isDone &= isReached(chapter.GetQuestByIndex(i));
        if (isDone) gains += Gains::Chest(chapter.Reward);
        isWhole &= isDone;
    }
    // Points are spent task by task, in the order of the table, as stars are in Season.
    for (const auto& task : NTableManager::GetMapPointTask().entries())
        if (task.MapExploreId == map.Id && (points -= task.TargetPoint) >= 0) gains += Gains::Chest(task.TargetReward);
    return isWhole ? gains + Gains::Chest(map.ExploreChest) : gains;
}

// Lanterns are spent on one place after the other, and those that lie there help on.
static Gains Map(const Event& event, const Player& player, double wins) {
    // Needs player.wins above zero.
    const double days = wins / player.wins;
    const auto map = NTableManager::GetMapExploreByID(ParamOf(event));
    double lanterns = map->EnergyBeginning;
    // Of ten levels eight are normal, one is hard and one superhard. Drops of 1, 2 and 3 make 8 +
    // 2 + 3 = 13 lanterns for ten wins.
    lanterns += wins / 10 * (8 * map->EnergyDropNormal + map->EnergyDropHard + map->EnergyDropSuperHard);
    // Lanterns grow back up to a limit, and who comes once a day finds no more than that. A pause
    // of 1800 seconds would give 48, a limit of 30 leaves 30. A pause of zero means that none grow
    // back.
    if (map->EnergyRecoverCd > 0) lanterns += days * std::min(86'400. / map->EnergyRecoverCd, 1. * map->EnergyLimit);
    Gains gains;
    std::vector<int> places;
    int points = 0;
    for (const auto& node : NTableManager::GetMapNode().entries()) {
        if (node.MapExploreId != map->Id) continue;
        lanterns -= node.EnergyCost;
        // The balance may fall below zero as long as found lanterns cover it: 10 less 15 is -5,
        // and with 6 found the walk goes on. What lies at a place is added after this check, so it
        // can't pay for its own place. The first place out of reach ends the walk, even if a later
        // one is cheaper.
        if (lanterns + gains.lanterns < 0) break;
        places.push_back(node.Id);
        points += node.PointTaskPoints;
        for (int i = 0; i < node.ResultTypeCount; ++i)
            if (node.GetResultTypeByIndex(i) == "reward")
                gains += Gains::Chest(GameUtils::TryToConvertStringToInt(node.GetResultParamByIndex(i)));
    }
    // The chests for chapters and points come after the walk, so lanterns in them open no further
    // places.
    return gains + MapChests(*map, places, points);
}

Gains EventGains(const Event& event, const Player& player, double wins) {
    // A new type of event needs a function of this form and a row here.
    static constexpr struct {
        std::string_view type;
        Gains (*gains)(const Event&, const Player&, double wins);
    } types[] = {{"battle_pass", Season},
                 {"tournament", Tournament},
                 {"beat_level_race", LevelRace},
                 {"weekly_challenge", WeekendChallenge},
                 {"beat_level", Flowers},
                 {"juice", Juice},
                 {"snack_bar", SnackBar},
                 {"monopoly", Dice},
                 {"extra_level", Sketchbook},
                 {"bake_cake", Cakes},
                 {"weekend_reward", WeekendPresents},
                 {"brand_tournament", TeamRun},
                 {"brand_treasure_chest", TeamChest},
                 {"map_explore", Map}};
    const auto type = std::ranges::find(types, event.Type, [](const auto& each) { return each.type; });
    // Types without a row bring nothing, and that isn't reported.
    return type == std::end(types) ? Gains() : type->gains(event, player, wins);
}
