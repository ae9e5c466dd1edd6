// The juice stand: fruit becomes juice, juice fills orders, and those pay.
#include "engine/base/Log.h"
#include "engine/device/Settings.h"
#include "engine/ui/Text.h"
#include "events/framework/ActivityEvents.h"
#include "events/mini/juicestation/NJuiceStationHelper.h"
#include "events/mini/juicestation/NJuiceStationLogic.h"
#include "events/mini/juicestation/NMainJuiceStationDialog.h"
#include "ui/GameDialogs.h"
#include "userdata/Wallet.h"

namespace {

using Helper = NJuiceStationHelper;

// Replaces the juice orders and the chests with a few small rows, then starts a sample run over
// the main screen. Fruit goes into the user's data, a make turns it into juice for the ongoing
// orders, and a filled order pays and lets the next one in. Points gathered this way open the
// chests. Tests take one of two ways: they call the logic directly to check the sums, or tap the
// button of the stand to check what is shown.
struct JuiceStation : GameDialogs {
    JuiceStation() {
        NTableManager::ReloadTables("Tables", 0);
        // The arguments are id, red, blue, kind of reward, its amount and a time limit. Order 1
        // brings 60 points and order 2 brings 30 coins; order 3 is the one with a limit, 600
        // seconds.
        SetRows("juice", {Order("1", "2", "0", "1", "60"), Order("2", "1", "1", "2", "30"),
                          Order("3", "0", "5", "1", "60", "600"), Order("4", "1", "0", "3", "5"),
                          Order("5", "0", "1", "1", "10")});
        // The 60 points of the first order pass 30 and 50 at once, so two chests open in a single
        // make. The third is out of reach in these tests.
        SetRows("cumulative_reward", {Chest("1", "30"), Chest("2", "50"), Chest("3", "130")});
        Settings::Set(Helper::HelpPopKey, 1);
        StartLogic<NJuiceStationLogic>();
        Logic().BeginSample();
        ui->PushDialog("Main_Dialog");
    }
    static Row Order(std::string_view id, std::string_view red, std::string_view blue, std::string_view type,
                     std::string_view reward, std::string_view seconds = "0") {
        return {{"ID", id},
                {"GROUP", "1"},
                {"ORDER", id},
                {"TARGET_RED_NUM", red},
                {"TARGET_BLUE_NUM", blue},
                {"REWARD_TYPE", type},
                {"REWARD_SCORE", reward},
                {"LIMIT_TIME", seconds}};
    }
    static Row Chest(std::string_view id, std::string_view points) {
        return {{"ID", id}, {"TYPE", "juice"}, {"ACTIVITY_NUM", points}, {"CHEST_ID", "351"}};
    }
    // Counts in portions of juice, not in fruit: the helper tells how much fruit one portion
    // takes, so the tests do not depend on that number.
    void Give(int red, int blue) const {
        data.AddElement("red", red * Helper::GetJuiceElementRequirement("red"));
        data.AddElement("blue", blue * Helper::GetJuiceElementRequirement("blue"));
    }
    static NJuiceStationLogic& Logic() { return *NGameRuntime::GetLogic<NJuiceStationLogic>(); }
    // Writes what is still missing, as id:red/blue with a space after each order, in the order in
    // which the helper lists them.
    static std::string Shown() {
        std::string text;
        for (const auto& order : Helper::OngoingOrderList())
            text += Format("{0}:{1}/{2} ", order->_id, order->_leftMap.Get("red"), order->_leftMap.Get("blue"));
        return text;
    }
    void Make() {
        Tap("make");
        // Up to 200 steps of a tenth of a second, as a bound for a stand that does not come to
        // rest. The stand is looked up in each round because it may close itself during the make.
        for (int i = 0; i < 200 && Stand() && !Stand()->IsIdle(); ++i) {
            Wait(0.1f);
            const auto reward = ui->GetTop();
            // Other dialogs on top are left alone; a reward is counted and closed, since the make
            // waits behind it.
            if (reward->dialogName() != "Main_Reward_Common_Dialog") continue;
            ++rewards;
            Wait(2);
            reward->OnClose();
        }
    }
    // Gives an empty reference when the stand is closed, which the tests use as their sign for it.
    Ref<NMainJuiceStationDialog> Stand() const {
        return ui->FindDialogByName("Main_Juice_Station_Dialog").As<NMainJuiceStationDialog>();
    }

    NJuiceStationData& data = user->JuiceStationData();
    int rewards = 0;  // dialogs that have shown some
};

}  // namespace

TEST_F(JuiceStation, JuiceGoesToTheOrdersInTurnAndEachPaysOnce) {
    Give(2, 1);
    const auto coins = Wallet::Balance(ItemType::COIN);
    EXPECT_EQ(Shown(), "1:2/0 2:1/1 3:0/5 ");
    Logic().MakeJuice();
    EXPECT_EQ(Shown(), "3:0/5 2:1/0 4:1/0 ");  // whoever is in a hurry goes first
    // The two red portions fill order 1, and the blue one goes to order 2, which stands before
    // order 3 at that moment.
    EXPECT_EQ(Helper::GetCurrentScore(), 60);
    const auto chest = Wallet::Balance(ItemType::COIN) - coins;
    EXPECT_GT(chest, 0);
    // There is no fruit left, so neither the order nor the chests may pay a second time.
    Logic().MakeJuice();
    EXPECT_EQ(Wallet::Balance(ItemType::COIN) - coins, chest);
    Give(1, 0);
    Logic().MakeJuice();
    EXPECT_EQ(Wallet::Balance(ItemType::COIN) - coins, chest + 30);
    // One second past the limit of order 3: it drops out unfilled, and order 5 is already in the
    // list.
    Clock::Advance(601);
    EXPECT_EQ(Shown(), "4:1/0 5:0/1 ");
}

TEST_F(JuiceStation, AMakeIsShownToItsEndWhateverRunsOutMeanwhile) {
    Logic().OpenMainDialog();
    Wait(1);
    Give(3, 0);
    Make();
    EXPECT_EQ(Shown(), "3:0/5 2:0/1 4:1/0 ");
    EXPECT_EQ(rewards, 1) << "of two chests";
    Give(1, 4);
    // Leaves order 3 two seconds, so that it runs out while the make is still being shown. Four of
    // its five blue portions arrive, which does not save it.
    Clock::Advance(Helper::GetOrderCountdown(*Helper::FindOrder(3)) - 2);
    Make();
    EXPECT_TRUE(Stand()->IsIdle());
    Wait(2);
    EXPECT_EQ(Shown(), "2:0/1 5:0/1 ");
    Give(0, 2);
    Make();
    Wait(2);
    EXPECT_FALSE(Stand()) << "nothing is left to do";
}

TEST_F(JuiceStation, TheStandClosesWithItsRun) {
    Logic().OpenMainDialog();
    Wait(1);
    // The same event with the next unique id is another run, and a stand opened for the old one
    // has to go.
    data.Open(EventState::Open, true, {.UniqueId = data.UniqueId() + 1, .EventId = data.EventId()});
    Send(EventBase::UpdateState::Create(EventState::Open, "juice"));
    Wait(2);
    EXPECT_FALSE(Stand());
}
