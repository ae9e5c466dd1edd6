// What the save keeps of tournaments, races and teams.
#include "PlayerTest.h"
#include "core/bus/DebugSetValue.h"
#include "engine/assets/Files.h"
#include "events/framework/NActivityHelper.h"
#include "events/tournaments/TournamentEvents.h"
#include "userdata/framework/NCalenderData.h"
#include "userdata/teams/NBrandData.h"
#include "userdata/teams/NBrandTourData.h"
#include "userdata/teams/NBrandTreasureData.h"
#include "userdata/tournaments/NBeatLevelRaceData.h"
#include "userdata/tournaments/NEliteTourData.h"
#include "userdata/tournaments/NTournamentData.h"

namespace {

// Tests of how scores, ranks and settlements live on in the save, from one run of a competition to
// the next. Most tests fill the tables first, open a run, feed it scores or ranks, and then close
// it, settle it or open another. Opening moves or clears what the former run left, so the expected
// values depend on the order of these calls. Besides the save, some state lies in device files and
// settings, and those tests check that a new run clears it there too.
struct Competitions : PlayerTest {
    // So many main levels, "1.json" and so on.
    static void SetLevels(int count) {
        std::vector<std::string> cells;
        for (int i = 1; i <= count; ++i) cells.push_back(std::to_string(i));
        // The cells are complete before the rows refer to them, and they live until SetRows has
        // returned, so rows may hold mere views of these strings.
        std::vector<Row> rows;
        for (const std::string& cell : cells) rows.push_back({{"ID", cell}, {"LEVEL_FILE", cell}});
        SetRows("m3_level", rows);
    }
};

}  // namespace

TEST_F(Competitions, TheResultOfATournamentWaitsWhileTheNextOneRuns) {
    NTournamentData& tournament = user->tournamentData();
    EXPECT_FALSE(tournament.IsOpen());
    EXPECT_FALSE(tournament.Close());
    tournament.Open(20240304, 7, 5, true);
    EXPECT_TRUE(tournament.IsOpen());
    EXPECT_TRUE(tournament.showDetailDialog());
    tournament.SetCurrentRankId("list");
    tournament.SetRankCloseTime(1000);
    // The first close time stands. A later one is ignored until another tournament is opened.
    EXPECT_FALSE(Changes([&] { tournament.SetRankCloseTime(2000); }));
    tournament.AddScore(5);
    EXPECT_TRUE(tournament.isFirstScore());
    // Once the first score has been shown, further scores must not raise the flag again, although
    // the score goes on growing.
    tournament.SetIsFirstScore(false);  // shown
    tournament.AddScore(5);
    EXPECT_FALSE(tournament.isFirstScore());
    EXPECT_TRUE(tournament.Close());
    // Closing succeeds once per run, and the repeated call leaves the save as it is.
    EXPECT_FALSE(Changes([&] { EXPECT_FALSE(tournament.Close()); }));

    // Opening the next run moves the tournament's id, rank list and close time to the fields for
    // the last one and starts the current ones afresh. The result can so be settled while
    // tournament 8 is running.
    tournament.Open(20240311, 8, 5, true);
    EXPECT_EQ(tournament.score(), 0);
    EXPECT_EQ(tournament.rankCloseTime(), 0);
    EXPECT_EQ(tournament.LastTournamentId(), 7);
    EXPECT_EQ(tournament.lastRankId(), "list");
    EXPECT_EQ(tournament.lastrankCloseTime(), 1000);
    Note<TournamentSettlementCompleted>([](const auto&) { return "settled"; });
    tournament.CompletedSettlement(3);
    EXPECT_EQ(Seen(), "settled ");
    // After the settlement -1 says that no result is waiting. The key of the last rank list
    // remains in the document nevertheless.
    EXPECT_EQ(tournament.LastTournamentId(), -1);
    EXPECT_TRUE(user->Document()["_tournamentData"].Has("_lastRankId"));
}

TEST_F(Competitions, RanksLeadUpAndDownTheDivisions) {
    // The divisions of event 5 are its common tournaments sorted by ORDER: 1, 2 and 3. Number 9
    // has no row and 4 is a race. If either counted, rank 1 in division 2 would lead on to a
    // division 3.
    SetRows("event",
            {{{"ID", "5"}, {"TYPE", "tournament"}, {"EVENT_PARAM", "3;1;9;2;4"}}, {{"ID", "6"}, {"EVENT_PARAM", "1"}}});
    SetRows("tournament",
            {{{"ID", "1"}, {"TYPE", "common"}, {"ORDER", "1"}, {"DIVISION_UP", "10"}, {"DIVISION_DOWN", "20"}},
             {{"ID", "2"}, {"TYPE", "common"}, {"ORDER", "2"}},
             {{"ID", "3"}, {"TYPE", "common"}, {"ORDER", "3"}},
             {{"ID", "4"}, {"TYPE", "race"}, {"ORDER", "4"}}});
    // Each case opens tournament 1, so its limits hold: rank 10 or better goes up, rank 20 or
    // worse goes down. Rank 11 in division 0 stays, and rank 20 in division 1 leads to 0. Neither
    // end of the list is passed, and rank -1 moves nobody. Event 6 lists a single tournament and
    // leaves the division alone.
    struct {
        int event, division, rank, expected;
    } const cases[] = {{5, 0, 10, 1}, {5, 0, 11, 0}, {5, 0, 20, 0}, {5, 1, 19, 1},
                       {5, 1, 20, 0}, {5, 2, 1, 2},  {5, 2, -1, 2}, {6, 1, 20, 1}};
    NTournamentData& tournament = user->tournamentData();
    for (const auto& each : cases) {
        tournament.Open(1, 1, each.event, true);
        tournament.SetDivisionIndex(each.division);
        tournament.CompletedSettlement(each.rank);
        EXPECT_EQ(tournament.DivisionIndex(), each.expected) << each.division << " with rank " << each.rank;
    }
}

TEST_F(Competitions, ATournamentAgainstRobotsLastsAsLongAsItsEvent) {
    SetRows("event",
            {{{"ID", "5"}, {"TYPE", "tournament"}, {"EVENT_TYPE", "2"}, {"START_DAY", "1"}, {"END_DAY", "1"}}});
    // With _null there is no rank list to supply times, so opening and closing come from the
    // weekly run of event 5, Monday to Monday.
    SetRows("tournament", {{{"ID", "4"}, {"TYPE", "race"}, {"RANK_ID", "_null"}}});
    NActivityHelper::Instance().StateDict.Set(5, NActivityState::Running);
    user->tournamentData().Open(1, 4, 5, true);
    EXPECT_EQ(user->tournamentData().beginnerRankOpenTime(), Seconds("2023-11-13 00:00:00"));
    EXPECT_EQ(user->tournamentData().rankCloseTime(), Seconds("2023-11-20 00:00:00"));
}

TEST_F(Competitions, LevelsOfTheMastersDontComeTwiceInARow) {
    // A level is refused while it is among the last two used.
    SetRows("game_config", {{{"ID", "1"}, {"ELITE_LEVEL_UNREPEAT", "2"}, {"LEVEL_SCORE_HARD_LEVEL_3", "9"}}});
    SetLevels(3);
    const auto level = [](int id) { return NTableManager::GetM3LevelByID(id); };
    const DeviceFolder folder;
    const std::string list = folder.path + "/elite_repeat_levels";
    files::MakeFolder(list);  // where the list should be
    NEliteTourData& tour = user->EliteTourData();
    // A folder in the place of the list keeps it from being written, but the level may be used all
    // the same. It is also remembered in memory, as the refusal of level 1 shows after the folder
    // has gone.
    EXPECT_TRUE(tour.TryUseLevel(level(1)));
    files::Remove(list);
    EXPECT_TRUE(tour.TryUseLevel(level(2)));
    EXPECT_FALSE(tour.TryUseLevel(level(1)));
    EXPECT_TRUE(tour.TryUseLevel(level(3)));
    // Hard levels count from 0 in the data and from 1 in the column names, so 2 reads
    // LEVEL_SCORE_HARD_LEVEL_3.
    tour.StartLevel({._levelId = 4, ._hardLevel = 2});
    EXPECT_EQ(tour.CurrentLevelData().GetLevelScore(), 9);

    NUserData next;  // after a new start
    // The new player data reads the list from the device. Levels 2 and 3 were used last and are
    // refused, while level 1 has dropped out.
    EXPECT_FALSE(next.EliteTourData().TryUseLevel(level(3)));
    EXPECT_FALSE(next.EliteTourData().TryUseLevel(level(2)));
    EXPECT_TRUE(next.EliteTourData().TryUseLevel(level(1)));
    // A new run empties the list on the device, so levels of the former run may come again.
    next.EliteTourData().Open(EventState::Open, true, {.UniqueId = 1, .EventId = 2});
    EXPECT_EQ(files::Read(list), "");
    EXPECT_EQ(next.EliteTourData().SettlementId(), -1);
}

TEST_F(Competitions, RacesLeadToARoundLevel) {
    SetLevels(300);
    SetRows("event", {{{"ID", "13"}, {"EVENT_TYPE", "2"}, {"START_DAY", "1"}, {"END_DAY", "1"}}});
    SetClock("2024-03-06 12:00:00");
    NBeatLevelRaceData& race = user->BeatLevelRaceData();
    // The end is the multiple of 5 that lies 11 to 15 levels ahead: 10 and 14 both lead to 25, 15
    // leads to 30. From 295 that would be 310, so the last level, 300, takes its place.
    for (const auto& [start, end] : {std::pair(10, 25), std::pair(14, 25), std::pair(15, 30), std::pair(295, 300)}) {
        race.SetRaceData(start);
        EXPECT_EQ(race.LevelEnd(), end) << start;
    }
    int changes = 0;
    race.RaceDataChanged.Add([&] { ++changes; });
    race.Robots().resize(1);
    auto& robot = race.Robots()[0];
    race.RefreshRobotData(robot, 2, 11);
    // Equal values change nothing, and -1 is ignored even when the other value is new. None of
    // these calls may notify the listeners either: the count of 2 below is one for the robot and
    // one for the player's rank.
    EXPECT_FALSE(Changes([&] {
        race.RefreshRobotData(robot, 2, 11);
        race.RefreshRobotData(robot, -1, 12);
        race.RefreshPlayerRank(-1);
    }));
    race.RefreshPlayerRank(1);
    EXPECT_EQ(changes, 2);

    race.SetRounds(3);
    race.SetAlreadyShowNoticeDialog(true);
    race.SetAlreadyShowOpenDialog(true);
    // Clears the robots and the mark of the opening dialog, but keeps the rounds and the mark of
    // the notice. Only a new run sets the rounds back to 0.
    race.ResetRaceData();
    EXPECT_TRUE(race.Robots().empty());
    EXPECT_EQ(race.Rounds(), 3);
    EXPECT_TRUE(race.AlreadyShowNoticeDialog());
    EXPECT_FALSE(race.AlreadyShowOpenDialog());

    // This value lies in the device's settings and not in the save, so opening a new run has to
    // clear it separately.
    Settings::Set("beat_level_race_last_robot3_level", 5);
    race.Open(EventState::Open, true, {.UniqueId = 1, .EventId = 13});
    EXPECT_EQ(race.EventEndTime(), Seconds("2024-03-11 00:00:00"));
    EXPECT_EQ(race.Rounds(), 0);
    EXPECT_EQ(Settings::GetInt("beat_level_race_last_robot3_level"), 0);
    // A running calendar entry takes precedence over the dates of the row. The clock's 12:00 is
    // 07:00 in game time, and an hour later is 08:00, instead of the following Monday.
    user->calenderData().RunBeginnerEvent(13, 3600);
    race.Open(EventState::Open, true, {.UniqueId = 2, .EventId = 13});
    EXPECT_EQ(race.EventEndTime(), Seconds("2024-03-06 08:00:00"));
}

TEST_F(Competitions, TeamsComeAndGo) {
    NBrandData& team = user->BrandData();
    EXPECT_FALSE(team.IsOwner());
    team.SaveBrandInfo("a", "LeadeR");
    EXPECT_TRUE(team.IsOwner());
    EXPECT_FALSE(Changes([&] { team.SaveBrandInfo("a", "LeadeR"); }));  // as each log-in does
    EXPECT_TRUE(Changes([&] { team.SaveBrandInfo("a2", "LeadeR"); }));
    // Without a leader the call takes over the new team's id but keeps the known leader, and it
    // doesn't count as a change of the save.
    EXPECT_FALSE(Changes([&] { team.SaveBrandInfo("b", std::nullopt); }));
    EXPECT_EQ(team.GuildId(), "b");
    EXPECT_TRUE(team.IsOwner());
    SetClock("2024-03-06 12:00:00");
    team.RequestForHelp(77);
    team.QuitBrand();
    EXPECT_FALSE(team.IsInBrand());
    // Leaving the team doesn't reset the time of the last request for help.
    EXPECT_EQ(team.LastRequestTime(), Seconds("2024-03-06 07:00:00"));

    NBrandTourData& tour = user->BrandTourData();
    tour.Open(EventState::Open, true, {.UniqueId = 1, .EventId = 2});
    EXPECT_FALSE(tour.HasPopupBeginDialog());
    tour.AddScore(30);
    tour.ClearScore();  // another team
    tour.AddScore(5);
    EXPECT_EQ(tour.Score(), 5);
    EXPECT_EQ(tour.TotalScore(), 35);
    // Both scores stop at 0, from 5 and from 35, so adding 10 gives 10 + 10 = 20. Without that
    // limit debts would remain.
    tour.AddScore(-50);
    tour.AddScore(10);
    EXPECT_EQ(tour.Score() + tour.TotalScore(), 20);
    EXPECT_TRUE(tour.UpdateLastRankData("r", "", 100, "s"));
    // Only empty fields are filled. The period was empty and becomes p, while r, s and 100 stay;
    // with nothing left to fill, the next call returns false.
    EXPECT_TRUE(tour.UpdateLastRankData("x", "p", 200, "x"));
    EXPECT_FALSE(Changes([&] { EXPECT_FALSE(tour.UpdateLastRankData("x", "x", 300, "x")); }));
    EXPECT_EQ(tour.RankId() + tour.RankPeriod() + tour.RankSubId() + std::to_string(tour.RankCloseTime()), "rps100");
    tour.StartSettlement(1);
    tour.CompleteSettlement();
    // The settlement has emptied the fields, so a close time alone is taken again.
    EXPECT_TRUE(tour.UpdateLastRankData("", "", 300, ""));
}

TEST_F(Competitions, ATreasureChestTakesWhatFillsIt) {
    SetRows("event", {{{"ID", "17"}, {"EVENT_PARAM", "1"}}});
    SetRows("brand_treasure_chest", {{{"ID", "1"}, {"BRAND_TREASURE_CHEST_TARGET_SCORE", "100"}}});
    NBrandTreasureData& chest = user->BrandTreasureData();
    chest.AddScore(10);
    EXPECT_EQ(chest.Score(), 0);  // there is none yet
    chest.Open(EventState::Open, true, {.UniqueId = 5, .EventId = 17});
    chest.AddScore(30);
    // Syncing never lowers the player's own score: 20 is less than 30, so 30 stays.
    chest.SyncScore(60, 20);
    EXPECT_EQ(chest.Score(), 30);
    EXPECT_FALSE(Changes([&] { chest.SyncScore(60, 20); }));
    // Both scores are capped at the target of chest 1, hence 100 + 100.
    chest.SyncScore(500, 500);
    EXPECT_EQ(chest.Score() + chest.GuildScore(), 200);
    chest.AddScore(-500);
    EXPECT_EQ(chest.Score(), 0);
    chest.SaveSettlementData("a", 2);
    EXPECT_EQ(chest.SettlementId(), 5);
    // Notes the run as received, by its unique id, and sets the rank back to -1.
    chest.CompletedSettlement();
    EXPECT_EQ(chest.ReceiveUniqueId(), chest.UniqueId());
    EXPECT_EQ(chest.RewardRank(), -1);
}
