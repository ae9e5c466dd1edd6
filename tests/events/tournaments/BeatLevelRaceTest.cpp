// The race over levels: who races, how fast, who is ahead, and how it ends.
#include "events/framework/NActivityLogic.h"
#include "events/framework/NCalenderLogic.h"
#include "events/tournaments/race/BeatLevelRaceEvents.h"
#include "events/tournaments/race/NBeatLevelRaceHelper.h"
#include "events/tournaments/race/NBeatLevelRaceLogic.h"
#include "match3/model/NEraseRuntimeData.h"
#include "tables/TournamentTables.h"
#include "userdata/PlayerTest.h"
#include "userdata/queries/Levels.h"

namespace {

// A race against robots: the player moves by Win, the others by the clock. ComeHome gives the game
// the occasion to begin the race, and Places renews the ranks before it reads them.
struct LevelRace : PlayerTest {
    LevelRace() {
        SetClock("2027-01-11 06:00:00");
        for (const char* table :
             {"event", "m3_level", "beat_level_race", "robot", "player_name", "player_avatar", "game_config"})
            LoadGameRows(table);
        StartLogic();
        for (const ClassInfo* logic :
             {&NActivityLogic::StaticClass(), &NCalenderLogic::StaticClass(), &NBeatLevelRaceLogic::StaticClass()})
            NGameRuntime::Instance()->AddLogicInactive(*logic)->sceneObject().SetActive(true);
        NGameRuntime::Instance()->SetHasLoggedIn(true);
        user->SetLevel(40);
        // The qualified name calls the version of the base class, even if the race has one of its
        // own.
        Race().EventLogicBase::BeginSample();
        Race().InitRaceData(41);
    }
    static NBeatLevelRaceLogic& Race() { return *NGameRuntime::GetLogic<NBeatLevelRaceLogic>(); }
    static NBeatLevelRaceData& Data() { return NBeatLevelRaceHelper::EventData(); }
    static void ComeHome() { Send(PopDialogEvents::PopCondition::Create(PopCondition::enter_home)); }
    void Win(NGameMode mode = NGameMode::NORMAL) {
        const int level = user->GetLevel();
        const auto play = std::make_shared<NEraseRuntimeData>(level, NEraseRuntimeData::Pages(),
                                                              std::vector<ReplaceBooster>(), nullptr, mode);
        // Sent while the level is still the one that was played; it rises only afterwards, and
        // only for a normal level.
        Send(EraseGameFinish::Create(play, true));
        if (mode == NGameMode::NORMAL) user->SetLevel(level + 1);
    }
    // The player's place comes first, then those of the robots in the order of their list: "2 1 3
    // 4 5" has him second, behind the first robot.
    static std::string Places() {
        Race().RefreshRank();
        std::string places = NumberText(Data().Rank());
        for (const auto& robot : Data().Robots()) places += Format(" {0}", robot._rank);
        return places;
    }
};

}  // namespace

TEST_F(LevelRace, BeginsWithItsFirstLevelOrFromWhereThePlayerHasCome) {
    ComeHome();
    EXPECT_EQ(Data().Rank(), 0) << "it was offered for the next level";
    // From 40 to 42: the race then begins there and not at 41, for which it was set up.
    Win(), Win();
    ComeHome();
    EXPECT_EQ(Data().LevelStart(), 42);
    EXPECT_EQ(Data().LevelEnd(), 55);
    EXPECT_EQ(Places(), "2 1 3 4 5") << "all are there at the same time";
    // A set keeps equal names once, so four names mean that no two of the four robots share one.
    std::set<std::string> names;
    for (const auto& robot : Data().Robots()) names.insert(*robot._name);
    EXPECT_EQ(names.size(), 4u);
}

TEST_F(LevelRace, EachRacerIsWhereHeShouldBeHoweverLongTheGameWasClosed) {
    Win();
    ComeHome();
    Clock::Advance(3600 * 12);
    const std::string places = Places();
    std::vector<int> levels;
    for (const auto& robot : Data().Robots()) levels.push_back(robot._curLevel);
    EXPECT_GT(*std::ranges::max_element(levels), 42);
    // With the robots back at the start, their places can come only from the time that has passed.
    // The refresh below reckons with one second more, so a robot may end up a level off, which the
    // last check allows.
    for (auto& robot : Data().Robots()) robot._curLevel = Data().LevelStart();
    Data().SetRaceStartSeverTime(Data().RaceStartSeverTime() - 1), Race().RefreshRank();  // as after a restart
    Data().SetRaceStartSeverTime(Data().RaceStartSeverTime() + 1);
    EXPECT_EQ(Places(), places);
    for (size_t i = 0; i < levels.size(); ++i) EXPECT_NEAR(Data().Robots()[i]._curLevel, levels[i], 1);
}

TEST_F(LevelRace, OnlyANewLevelCountsAndWhoHasFinishedStaysWhereHeIs) {
    Win();
    ComeHome();
    const int start = Data().CurLevelTime();
    Clock::Advance(60);
    // A master level doesn't raise the player's level, so the time must stay as it is.
    Win(NGameMode::MASTER);
    EXPECT_EQ(Data().CurLevelTime(), start);
    while (user->GetLevel() < Data().LevelEnd()) Win();
    EXPECT_EQ(Data().CurLevelTime(), start + 60);
    EXPECT_EQ(Places().front(), '1');
    Clock::Advance(60);
    // Won 120 seconds after the start and past the goal, so the time stays at the 60 of his
    // arrival.
    Win();
    EXPECT_EQ(Data().CurLevelTime(), start + 60) << "he goes on to play";
    EXPECT_TRUE(NBeatLevelRaceHelper::CanSettlement());
    // CanClaimReward is a value and not a call. Here, as in the last test, CanSettlement is asked
    // before it is read.
    EXPECT_TRUE(NBeatLevelRaceHelper::CanClaimReward);
    Send(BeatLevelRaceEvents::FinishRaceSettlement());
    EXPECT_EQ(Data().Rank(), 0);
    EXPECT_FALSE(NBeatLevelRaceHelper::CanSettlement());
}

TEST_F(LevelRace, IsLostOnceThreeOthersAreAtTheGoal) {
    Win();
    ComeHome();
    Clock::Advance(86400.0 * 30);
    // Called for its refresh alone, which moves the robots on to where the clock has them.
    Places();
    // Three of the four robots are enough. The player has not moved on since the start, so the
    // race can be settled but pays him nothing.
    const bool haveAllFinished = std::ranges::count_if(Data().Robots(), [](const auto& robot) {
                                     return robot._curLevel >= Data().LevelEnd();
                                 }) >= 3;
    EXPECT_TRUE(haveAllFinished);
    EXPECT_TRUE(NBeatLevelRaceHelper::CanSettlement());
    EXPECT_FALSE(NBeatLevelRaceHelper::CanClaimReward);
}
