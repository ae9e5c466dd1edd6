// What levels give to the baking event, the snack bar and the juice station.
#include "engine/ui/Image.h"
#include "events/framework/CalenderEvents.h"
#include "events/framework/NActivityLogic.h"
#include "events/framework/NCalenderLogic.h"
#include "events/mini/bakecake/NBakeCakeLogic.h"
#include "events/mini/bakecake/NBakeCakePoolHelper.h"
#include "events/mini/juicestation/NJuiceStationLogic.h"
#include "events/mini/snackbar/NSnackBarHelper.h"
#include "events/mini/snackbar/NSnackBarLogic.h"
#include "match3/levels/LevelTest.h"
#include "match3/levels/dialogs/NGameContinueHelper.h"
#include "match3/model/NEraseRuntimeData.h"
#include "runtime/LoginEvents.h"
#include "tables/ConfigTables.h"
#include "tables/LevelTables.h"

namespace {

// All three events are open from the start and share one run id, so a single level can carry a
// cake, an ingredient and fruit. Tests that need an event closed close it themselves.
struct KitchenEvents : LevelTest {
    static constexpr int juiceStand = 4, snackBar = 11, workshop = 14;  // their events
    static constexpr int run = 20240229;

    KitchenEvents() {
        for (const auto* logic :
             {&NBakeCakeLogic::StaticClass(), &NSnackBarLogic::StaticClass(), &NJuiceStationLogic::StaticClass()})
            NGameRuntime::Instance()->AddLogicInactive(*logic)->sceneObject().SetActive(true);
        cakes.Open(EventState::Open, true, {.UniqueId = run, .EventId = workshop});
        snacks.Open(EventState::Open, true, {.UniqueId = run, .EventId = snackBar});
        juices.Open(EventState::Open, true, {.UniqueId = run, .EventId = juiceStand});
    }

    // A few moves bring the first fruit and forks.
    static LevelPlay PlayWithFullPot(NEraseMapController& level) {
        const LevelPlay play = level.eraseRuntime();
        // Moves are played until there is at least one fork and one kind of fruit. The exception
        // ends the loop when no move is left. The remaining forks are then added directly, because
        // filling the pot by playing could end the level first.
        while (play->bakeCakeForkCount == 0 || play->EraseStatisticsData.JuiceElementNum.IsEmpty())
            if (!Move()) throw std::runtime_error("the level ended before");
        while (play->bakeCakeForkCount < NGameRuntime::GameConfig()->BakeCakeKnifeNum) play->increaseBakeCakeFork();
        return play;
    }
    // Adds up the stock of all elements, since the tests care about the amount and not about the
    // kind.
    int Fruit() const {
        int all = 0;
        for (const auto& [name, count] : juices.ElementNumMap()) all += count;
        return all;
    }

    NBakeCakeEventData& cakes = user->BakeCakeData();
    NSnackBarEventData& snacks = user->SnackBarData();
    NJuiceStationData& juices = user->JuiceStationData();
};

}  // namespace

TEST_F(KitchenEvents, AWonLevelBringsItsCakeItsIngredientsAndItsFruitOnce) {
    const LevelPlay play = PlayWithFullPot(Play(45));
    const auto& extra = *play->extraMapData;
    const auto fruit = play->EraseStatisticsData.JuiceElementNum;
    EXPECT_FALSE(fruit.IsEmpty());
    // Nothing is booked while the level runs, although the pot is full and fruit has been
    // gathered. The checks after the win therefore measure the win alone.
    EXPECT_EQ(cakes.TotalCakeNum() + Fruit(), 0);

    Send(EraseGameFinish::Create(play, true));
    // The save is taken right after the win, with no frame in between, so it holds the rewards
    // only if they are booked before the screens that show them.
    const std::string save = user->ToJson().Print();
    // Empties the player first. Otherwise the checks below could pass on what was still in memory
    // and not on what the save holds.
    user->FromJson(JsonNode::Parse("{}"));
    EXPECT_EQ(cakes.TotalCakeNum(), 0);
    Read(save);  // the game was closed before the player has seen anything
    EXPECT_EQ(cakes.GetCakeCount(extra.BakeCakeId), 1);
    EXPECT_EQ(snacks.GetMaterialCount(extra.SnackBarTarget->Id), extra.SnackBarTarget->Count);
    int all = 0;
    for (const auto& [element, count] : fruit) all += count;
    EXPECT_EQ(Fruit(), all);

    Wait(2);
    Tap("next");
    Wait(4);
    // The screens go on after the reload and still present the cake, though it is already in the
    // stock.
    EXPECT_EQ(ui->GetTop()->dialogName(), "Main_Bake_Cake_Get_Dialog");
    Note<GameToHome>([](const auto&) { return "home"; });
    Tap("collect");
    Wait(2);
    EXPECT_EQ(Seen(), "home ");
    // Collecting is for show: the cake was counted at the win, and a second booking would make
    // this 2.
    EXPECT_EQ(cakes.TotalCakeNum(), 1);
}

TEST_F(KitchenEvents, ALostLevelBringsNothingAndLeavesTheCake) {
    const LevelPlay play = PlayWithFullPot(Play(45));
    const auto pool = cakes.CakePool();
    Send(EraseGameFinish::Create(play, false));
    // The three stocks are added together, so one comparison with 0 covers cake, fruit and
    // ingredient.
    EXPECT_EQ(cakes.TotalCakeNum() + Fruit() + snacks.GetMaterialCount(play->extraMapData->SnackBarTarget->Id), 0);
    // A pool that had given up the cake of the lost level would be one short here.
    EXPECT_EQ(cakes.CakePool(), pool);
}

TEST_F(KitchenEvents, ForksFlyIntoThePot) {
    const LevelPlay play = Play(45).eraseRuntime();
    const auto filled = FindBelow(ui->FindDialogByName("Game_Dialog")->sceneObject(), "filled")->GetComponent<Image>();
    EXPECT_EQ(filled->fillAmount, 0);
    // Stops at two forks or when the bot finds no move. The check after the loop tells the two
    // endings apart.
    while (play->bakeCakeForkCount < 2 && Move()) {
    }
    EXPECT_GE(play->bakeCakeForkCount, 2);
    // The count in the play rises before the picture does, so the forks need time to arrive.
    // Matches that still fall may add more, which is why the count is read again below: 2 forks
    // fill 2/12 of the pot, 3 fill 3/12.
    Wait(10);
    EXPECT_FLOAT_EQ(filled->fillAmount, play->bakeCakeForkCount / 12.0f);
}

// A cake of the last moment is settled with the others; the stocks of the other two are closed.
TEST_F(KitchenEvents, OnlyACakeStillCountsAfterTheEnd) {
    const LevelPlay play = PlayWithFullPot(Play(45));
    // The type of the list is written out because the three pointers have different types and the
    // compiler can't find their common base by itself.
    for (NBaseEventData* event : std::initializer_list<NBaseEventData*>{&cakes, &snacks, &juices}) event->Close();
    Send(EraseGameFinish::Create(play, true));
    EXPECT_EQ(cakes.TotalCakeNum(), 1);
    EXPECT_EQ(Fruit() + snacks.GetMaterialCount(play->extraMapData->SnackBarTarget->Id), 0);
    Leave();

    const auto& next = *Play(46).eraseRuntime()->extraMapData;
    // A level that begins after the end carries none of the three. The level before kept its cake
    // because it had begun in time.
    EXPECT_FALSE(next.HasBakeCake() || next.SnackBarTarget || !next.JuiceElementList.empty());
}

// In coin levels the pieces are gone too soon.
TEST_F(KitchenEvents, CoinLevelsHaveNoCake) {
    Send(EraseDirectlyStart::Create(31));
    Wait(3);
    const auto& extra = *Level().eraseRuntime()->extraMapData;
    EXPECT_TRUE(extra.isBakeCakeOpen);
    // An id of 0 stands for no cake. The event itself still counts as open, and the ingredient of
    // the snack bar is there as usual.
    EXPECT_EQ(extra.BakeCakeId, 0);
    EXPECT_TRUE(extra.SnackBarTarget);
}

TEST_F(KitchenEvents, WhoGivesUpIsToldWhatHeWouldLose) {
    // The three rows name the events by their ids: 14 is the workshop, 11 the snack bar and 4 the
    // juice stand. ORDER decides which one is told first when several apply.
    SetRows("game_continue_confirm", {{{"ID", "1"}, {"TYPE", "event"}, {"TYPE_PARAM", "14"}, {"ORDER", "1"}},
                                      {{"ID", "2"}, {"TYPE", "event"}, {"TYPE_PARAM", "11"}, {"ORDER", "2"}},
                                      {{"ID", "3"}, {"TYPE", "event"}, {"TYPE_PARAM", "4"}, {"ORDER", "3"}}});
    const LevelPlay play = PlayWithFullPot(Play(45));
    // Gives the id of the chosen row, or 0 if none applies. Each step below takes away the reason
    // for the row just chosen, so the next one in order must follow.
    const auto named = [&] {
        const auto row = NGameContinueHelper::GetPromptActivity(*play);
        return row ? +row->Id : 0;
    };
    EXPECT_EQ(named(), 1);
    cakes.Close();
    EXPECT_EQ(named(), 2);
    snacks.Upgrade();  // today's chest is his
    EXPECT_EQ(named(), 3);
    juices.Close();
    EXPECT_EQ(named(), 0);
}

TEST_F(KitchenEvents, ARunGoesOnToItsEndAndTheNextOneFollows) {
    // The calendar needs these two logics besides the three of the fixture: they have to run
    // before the tables arrive.
    for (const auto* logic : {&NActivityLogic::StaticClass(), &NCalenderLogic::StaticClass()})
        NGameRuntime::Instance()->AddLogicInactive(*logic)->sceneObject().SetActive(true);
    SetRows("story", {});  // the fair has been told of
    user->SetLevel(60);
    // Lets 25 frames of 0.1 seconds pass before reading, because the logics need some time to
    // change a state after the clock or the data has changed.
    const auto states = [&] {
        Frames(25, 0.1);
        return Format("{0} {1} {2}", ToText(cakes.State()), ToText(snacks.State()), ToText(juices.State()));
    };
    const int week = 20231113;
    cakes.Open(EventState::Open, true, {.UniqueId = week, .EventId = workshop});
    juices.Open(EventState::Open, true, {.UniqueId = week, .EventId = juiceStand});
    NGameRuntime::Instance()->SetHasLoggedIn(true);
    Send(LoginFinished());
    JsonNode tables = JsonNode::Object();
    // Both events have two runs back to back: the second starts where the first ends. Moving the
    // clock by a week therefore leads from one straight into the other.
    tables.Add("calendar_client", JsonNode::Parse(R"([{"event": 14, "type": 0, "start": 20231113, "end": 20231120},
                                                      {"event": 14, "type": 0, "start": 20231120, "end": 20231127},
                                                      {"event": 4, "type": 0, "start": 20231113, "end": 20231120},
                                                      {"event": 4, "type": 0, "start": 20231120, "end": 20231127}])"));
    Send(DyncTableGot::Create(tables));
    EXPECT_EQ(states(), "Open Close Open");  // the calendar doesn't name the snack bar
    // Three cakes that are not settled are what holds the baking event back in the next step.
    cakes.ReceiveCake(1, 3);
    Clock::Advance(86400 * 7);
    EXPECT_EQ(states(), "Close Close Open") << "cakes are left";
    // The juice station has nothing to settle and is already in its second run, while the baking
    // event waits in Close.
    EXPECT_EQ(juices.UniqueId(), 20231120);
    // Settling the rest pays unlimited energy and frees the event: at the next look it is open
    // with the id of the second run and a stock of 0.
    EXPECT_TRUE(NGameRuntime::GetLogic<NBakeCakeLogic>()->TakeEnergyForTheRest());
    EXPECT_TRUE(user->energyData().hasUnlimitedEnergy());
    EXPECT_EQ(states(), "Open Close Open");
    EXPECT_EQ(cakes.UniqueId(), 20231120);
    EXPECT_EQ(cakes.TotalCakeNum(), 0);
}

TEST_F(KitchenEvents, ALevelHasItsMaterialOnAllDevices) {
    // Level 7 stands at both ends of the list. Its second draw must equal the first although other
    // levels were drawn in between, so the result depends on the level and not on earlier draws.
    const struct { int level, id, count; } drops[]{{7, 4, 2}, {49, 3, 2}, {50, 2, 4}, {57, 1, 3}, {7, 4, 2}};
    for (const auto& [level, id, count] : drops) {
        const auto drop = NSnackBarHelper::GenerateRecipeMaterial(level);
        EXPECT_EQ(drop->Id, id) << level;
        EXPECT_EQ(drop->Count, count) << level;
    }
    snacks.Open(EventState::Open, true, {.UniqueId = run, .EventId = workshop});
    EXPECT_FALSE(NSnackBarHelper::GenerateRecipeMaterial(7));  // its row names no snack bar
}

TEST_F(KitchenEvents, ThePoolOfCakesNeverRunsDry) {
    // Row 2 has the highest weight but another type, so it must not appear in the pool at all.
    // Rows 3 and 4 have a weight of 0 and differ in the wins they need: 1 and 9.
    SetRows("bake_cake_weight",
            {{{"ID", "1"}, {"BAKE_CAKE_TYPE", "cakes"}, {"CAKE_NUM", "2"}, {"WEIGHT", "1"}},
             {{"ID", "2"}, {"BAKE_CAKE_TYPE", "others"}, {"CAKE_NUM", "9"}, {"WEIGHT", "9"}},
             {{"ID", "3"}, {"BAKE_CAKE_TYPE", "cakes"}, {"CAKE_NUM", "1"}, {"WEIGHT", "0"}, {"GET_LEVEL_LIMIT", "1"}},
             {{"ID", "4"}, {"BAKE_CAKE_TYPE", "cakes"}, {"CAKE_NUM", "1"}, {"WEIGHT", "0"}, {"GET_LEVEL_LIMIT", "9"}}});
    const auto pool = [&] {
        std::string text;
        for (const auto& [cake, count] : cakes.CakePool()) text += Format("{0}:{1} ", cake, count);
        return text;
    };
    // Each entry reads "kind:count", and -1 marks a kind that is not yet in the pool. No step
    // leaves a choice between kinds, so the picks are the same whatever the random numbers: 1, 1,
    // 3, 4.
    const char* const afterEach[]{"1:1 3:1 4:-1 ",    // the third kind comes with the first win
                                  "1:0 3:1 4:-1 ",    // weights of 0 wait until nothing else is left
                                  "1:0 3:0 4:1 ",     // then the last kind comes before its time
                                  "1:2 3:-1 4:-1 "};  // and all begins anew
    for (const char* expected : afterEach) {
        Send(CollectCake::Create(NBakeCakePoolHelper::PickCake(), "play"));
        EXPECT_EQ(pool(), expected);
    }
    // The count of wins starts again with the pool. Otherwise the third kind would be there at
    // once in the new round.
    EXPECT_EQ(cakes.LevelPassNum(), 0);
    // The stock is separate from the pool: the two cakes of kind 1 that were picked stay with the
    // player after the refill.
    EXPECT_EQ(cakes.GetCakeCount(1), 2);
}
