// What levels tell the explored map, the dice board, the tournaments and the race, and what they show of them.
#include "devtools/DebugEvents.h"
#include "engine/ui/Text.h"
#include "engine/web/Network.h"
#include "events/explore/dice/NMonopolyLogic.h"
#include "events/explore/map/NMapExploreEventHelper.h"
#include "events/explore/map/NMapExploreEventLogic.h"
#include "events/mini/beginner/NNewBeginnerEventHelper.h"
#include "events/tournaments/NTournamentHelper.h"
#include "events/tournaments/NTournamentLogic.h"
#include "events/tournaments/race/NBeatLevelRaceLogic.h"
#include "match3/levels/LevelTest.h"
#include "match3/levels/dialogs/NGameContinueHelper.h"
#include "match3/levels/dialogs/Reprompt.h"
#include "match3/model/NEraseRuntimeData.h"
#include "tables/LevelTables.h"
#include "userdata/explore/NMapExploreData.h"
#include "userdata/explore/NMonopolyData.h"
#include "userdata/mini/NBeginnerEventData.h"
#include "userdata/tournaments/NTournamentData.h"

namespace {

// The constructor switches the four logics on but opens no event. A test opens what it needs, so
// the same level 5 can be played with the map, the dice board or the cup behind it.
struct EventsInLevels : LevelTest {
    static constexpr int diceBoard = 12, race = 13, orchard = 19, cup = 34;  // their events
    static constexpr int run = 20240229;

    EventsInLevels() {
        for (const auto* logic : {&NMapExploreEventLogic::StaticClass(), &NMonopolyLogic::StaticClass(),
                                  &NTournamentLogic::StaticClass(), &NBeatLevelRaceLogic::StaticClass()})
            NGameRuntime::Instance()->AddLogicInactive(*logic)->sceneObject().SetActive(true);
    }
    void OpenMap() { user->MapExploreEventData().Open(EventState::Open, true, {.UniqueId = run, .EventId = orchard}); }
    // Leaves the race as if its notice had been seen, with the player second. That rank of 2 is
    // what the dialog before a level shows as "#2".
    void OpenRace() {
        racers.Open(EventState::Open, true, {.UniqueId = run, .EventId = race});
        racers.SetAlreadyShowNoticeDialog(true);
        racers.SetRaceData(30);
        racers.RefreshPlayerRank(2);
    }
    // Looks only below the dialog on top and reads the first text found at or under the named
    // object. A missing object gives "", so a test that expects "" checks that the dialog doesn't
    // show it.
    std::string ShownAs(std::string_view name) const {
        const auto found = FindBelow(ui->GetTop()->sceneObject(), name);
        return found ? found->GetComponentInChildren<Text>()->GetText() : "";
    }
    // The present values of the play decide, so a test may change them and ask again. The result
    // is "" when no row applies.
    std::string ToldWhenGivenUp(const NEraseRuntimeData& play) {
        const auto row = NGameContinueHelper::GetPromptActivity(play);
        return row ? std::string(row->Name) : "";
    }

    NMapExploreData& map = user->MapExploreData();
    NBeatLevelRaceData& racers = user->BeatLevelRaceData();
};

}  // namespace

TEST_F(EventsInLevels, AWonLevelBringsEnergyForTheMapAndShowsItOnItsWay) {
    OpenMap();
    const int before = map.CurrentEnergy();
    const LevelPlay play = Play(5).eraseRuntime();
    EXPECT_EQ(ToldWhenGivenUp(*play), "map");
    Send(EraseGameFinish::Create(play, true));
    // The energy is booked as soon as the level is won, while the screen still shows the old
    // number and counts up after "next". From 15, for example, it goes from "15/15" to "18/15".
    EXPECT_EQ(map.CurrentEnergy(), before + 3);
    Wait(2);
    EXPECT_EQ(ShownAs("lanterns"), Format("{0}/15", before));
    Tap("next");
    Wait(1.75);
    EXPECT_EQ(ShownAs("lanterns"), Format("{0}/15", before + 3));
}

TEST_F(EventsInLevels, WhoHasEnoughForTheWholeMapGetsNoMore) {
    using Map = NMapExploreEventHelper;
    OpenMap();
    Play(5);
    EXPECT_TRUE(Map::CanAddEnergy);
    // The gain depends on the mode as well as on the difficulty: 2 brings 7 in a normal level but
    // 3 in a master level, and a difficulty of -1 brings nothing.
    EXPECT_EQ(Map::GetEnergyGainByLevelDifficulty(2, NGameMode::NORMAL), 7);
    EXPECT_EQ(Map::GetEnergyGainByLevelDifficulty(2, NGameMode::MASTER), 3);
    EXPECT_EQ(Map::GetEnergyGainByLevelDifficulty(-1, NGameMode::NORMAL), 0);
    Leave();
    map.IncreaseEnergy(1000, false);
    const LevelPlay play = Play(5).eraseRuntime();
    EXPECT_EQ(ToldWhenGivenUp(*play), "");
    Send(EraseGameFinish::Create(play, true));
    // 1000 were added to the 15 he had, so the win itself brought nothing.
    EXPECT_EQ(map.CurrentEnergy(), 1015);
    Wait(2);
    EXPECT_EQ(ShownAs("lanterns"), "");
}

TEST_F(EventsInLevels, AWonLevelBringsARollOfTheDice) {
    auto& board = user->monopolyData();
    board.Open(run, true, diceBoard);
    // A lost level comes first: the count is 1 after it, and the win that follows raises it to 2.
    Send(EraseGameFinish::Create(Play(5).eraseRuntime(), false));
    EXPECT_EQ(board.autoDiceTimes(), 1);
    Leave();
    Send(EraseGameFinish::Create(Play(5).eraseRuntime(), true));
    EXPECT_EQ(board.autoDiceTimes(), 2);
    // Rolls must outlast saving and loading. The reference taken at the start is read again
    // afterwards, so loading has to fill the existing data, not put another object in its place.
    user->FromJson(user->ToJson());
    EXPECT_EQ(board.autoDiceTimes(), 2);
    Leave();
    const LevelPlay last = Play(6).eraseRuntime();
    // This level began while the board was open. The board is closed before the win, and that is
    // enough for the count to stay at 2.
    board.Close();
    Send(EraseGameFinish::Create(last, true));
    EXPECT_EQ(board.autoDiceTimes(), 2);
}

TEST_F(EventsInLevels, WhatTheCupCountsIsThePlayersWhenHeWins) {
    auto& tournament = user->tournamentData();
    tournament.Open(run, 1, cup, false);
    // The state lives in the helper, apart from the data of the tournament, so the test sets both.
    NTournamentHelper::TournamentState = NTournamentState::OPEN;
    const LevelPlay play = Play(5).eraseRuntime();
    EXPECT_EQ(play->extraMapData->tourmentElement, "square");
    EXPECT_EQ(ToldWhenGivenUp(*play), "");
    // Until now the score of the level was 0 and there was nothing to lose, so no row was chosen.
    // With 3 points the cup is named.
    play->EraseStatisticsData.tournamentScore = 3;
    EXPECT_EQ(ToldWhenGivenUp(*play), "cup");
    Send(EraseGameFinish::Create(play, true));
    EXPECT_EQ(tournament.score(), 3);
    EXPECT_EQ(NTournamentHelper::ChangeScore, 3);
    Leave();
    Play(6);
    // Starting the next level clears what the last one added, but the total of the tournament
    // stays.
    EXPECT_EQ(NTournamentHelper::ChangeScore, 0);
    EXPECT_EQ(tournament.score(), 3);
}

TEST_F(EventsInLevels, TheRaceIsSeenBeforeALevelAndKnowsWhenItWasWon) {
    OpenRace();
    user->SetLevel(33);
    NGameRuntime::Instance()->SetHasLoggedIn(true);
    Network::SetReachability(NetworkReachability::LocalNetwork);
    Send(ErasePrepare::Create(33));
    Wait(1);
    EXPECT_EQ(ShownAs("rank"), "#2");
    ui->GetTop()->OnClose();
    Wait(1);
    const LevelPlay play = Play(33).eraseRuntime();
    EXPECT_EQ(ToldWhenGivenUp(*play), "race");
    Send(EraseGameFinish::Create(play, true));
    // The two times are equal only because no time passes between the win and this check, so no
    // wait may be put before it.
    EXPECT_EQ(racers.CurLevelTime(), NTimeUtils::StableServerTime());
    // Reachability is set on the class and not on an object of this test, so it is put back before
    // the next test runs.
    Network::SetReachability({});
    Leave();

    racers.SetAlreadyShowEndDialog(true);
    Send(ErasePrepare::Create(34));
    Wait(1);
    EXPECT_EQ(ShownAs("rank"), "");
}

TEST_F(EventsInLevels, EventsOfTheFirstLevelsAreToldWhileTheyRun) {
    SetRows("game_continue_confirm", {{{"ID", "1"}, {"TYPE", "event"}, {"TYPE_PARAM", "5"}, {"NAME", "first"}}});
    // The third argument is the id of the event, 5 here, which is the one TYPE_PARAM of the row
    // above asks for.
    user->tournamentData().Open(run, 4, 5, false);
    NTournamentHelper::TournamentState = NTournamentState::OPEN;
    const LevelPlay play = Play(5).eraseRuntime();
    play->EraseStatisticsData.tournamentScore = 3;
    // The score is there and the state is open, yet the row isn't chosen until the beginner event
    // runs.
    EXPECT_EQ(ToldWhenGivenUp(*play), "");
    user->beginnerEventData().RunBeginnerEvent(3);  // which is that race
    EXPECT_EQ(ToldWhenGivenUp(*play), "first");

    using Beginner = NNewBeginnerEventHelper;
    EXPECT_FALSE(Beginner::IsFeatureEnabled());
    SetRows("feature", {{{"ID", "1"}, {"NEW_BEGINNER_EVENT_IS_OPEN", "1"}}});
    SetRows("event", {{{"ID", "10001"}, {"LEVEL", "6"}}, {{"ID", "10002"}, {"LEVEL", "9"}}});
    EXPECT_TRUE(Beginner::IsFeatureEnabled());
    EXPECT_TRUE(Beginner::ReachOpenLevel(10001, 6));
    EXPECT_FALSE(Beginner::ReachOpenLevel(10002, 8));
    // The table set above has no row 5, so even level 99 doesn't open it. The other two show the
    // limit: 6 is enough for 6, and 8 is too low for 9.
    EXPECT_FALSE(Beginner::ReachOpenLevel(5, 99));
}

TEST_F(EventsInLevels, APanelThatFailsIsLeftOutAndToldToDevelopers) {
    SetRows("game_continue_confirm",  // the panel of the pass wants an event
            {{{"ID", "1"}, {"TYPE", "festival"}, {"TEMPLATE_NAME", "Continue_Confirm_BattlePass"}}});
    const LevelPlay play = Play(5).eraseRuntime();
    play->festivalCurrencyCount = 3;
    play->extraMapData->festivalType = "festival";
    // Without a currency, a share of it and a count above 0, the festival row would not be chosen
    // and its panel would not be tried.
    play->extraMapData->currencyId = play->extraMapData->currencyPercent = 1;
    Note<LogExceptionInfo>([](const auto& event) { return event.s; });
    SceneObject& usual = SceneObject::Create("usual", &ui->GetTop()->sceneObject());
    // The failure must not leave the factory: it returns nothing, and the noted exception carries
    // the name of the panel that was being built.
    EXPECT_FALSE(Reprompt::Factory(*play, usual));
    EXPECT_EQ(Seen(), "Continue_Confirm_BattlePass(Clone) ");
}
