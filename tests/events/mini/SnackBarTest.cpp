// The snack bar: what levels bring is cooked, each dish pays, and the last one of the day brings a chest.
#include "engine/device/Settings.h"
#include "engine/ui/Text.h"
#include "events/mini/snackbar/NSnackBarHelper.h"
#include "events/mini/snackbar/NSnackBarLogic.h"
#include "events/mini/snackbar/SnackBarEvents.h"
#include "ui/GameDialogs.h"
#include "userdata/Wallet.h"

namespace {

using Helper = NSnackBarHelper;

// Sets a small menu of two recipes and a goal of two dishes for the first day and three for the
// next, then opens a sample run over the main screen. Materials lie in the user's data; cooking
// takes them, pays for the dish and counts it towards the day. When the goal is met the chest is
// paid and the shop closes until the day changes. Tests reach this through the helper's forecast,
// through taps on the screen and through the logic itself.
struct SnackBar : GameDialogs {
    SnackBar() {
        NTableManager::ReloadTables("Tables", 0);
        SetRows("snack_bar", {{{"ID", "1"},
                               {"COOK_LIMIT_1", "2"},
                               {"COOK_LIMIT_2", "3"},
                               {"COOK_CHEST_1", "371"},
                               {"COOK_CHEST_2", "372"}}});
        // Both recipes need the first material, so a stock of the second alone cooks nothing.
        SetRows("snack_recipe", {Recipe("1", "1", "2", "0", "0"), Recipe("2", "1", "1", "2", "1")});
        Settings::Set("snack_help_pop_key", 1);
        StartLogic<NSnackBarLogic>();
        Logic().BeginSample();
        ui->PushDialog("Main_Dialog");
    }
    static Row Recipe(std::string_view id, std::string_view material1, std::string_view count1,
                      std::string_view material2, std::string_view count2) {
        // A dish pays 20 coins whichever recipe is used, so the income of a day can be counted by
        // its dishes.
        return {{"ID", id},
                {"REWARD_ITEM_ID", "1"},
                {"REWARD_ITEM_NUM", "20"},
                {"MATERIAL_ID_1", material1},
                {"MATERIAL_NUM_1", count1},
                {"MATERIAL_ID_2", material2},
                {"MATERIAL_NUM_2", count2}};
    }
    static NSnackBarLogic& Logic() { return *NGameRuntime::GetLogic<NSnackBarLogic>(); }
    NSnackBarEventData& data = user->SnackBarData();
};

// The first recipe takes two of the first material, the second one of each: who begins with the wrong one has too
// little.
TEST_F(SnackBar, ItKnowsWhetherThereIsEnoughForTheDay) {
    // With two dishes to go, a stock of 3 and 1 is enough: two for the first recipe, then one of
    // each for the second. A stock of 2 and 2 works only with the second recipe twice, since the
    // first would use up what both need. With one dish cooked already, 2 and 0 will do.
    const struct {
        int first, second, cooked;
        bool isEnough;
    } cases[]{{3, 1, 0, true},  {4, 0, 0, true}, {2, 2, 0, true}, {3, 0, 0, false},
              {2, 1, 0, false}, {2, 0, 1, true}, {0, 9, 1, false}};
    for (const auto& [first, second, cooked, isEnough] : cases) {
        // Opens the same run afresh, because GainMaterial adds to the stock and the cases would
        // otherwise run into each other.
        data.NewOpen({.UniqueId = data.UniqueId(), .EventId = data.EventId()});
        data.GainMaterial(1, first);
        data.GainMaterial(2, second);
        data.SetTodayFoodCount(cooked);
        EXPECT_EQ(Helper::HaveEnoughMaterialForTarget(), isEnough) << first << ' ' << second << ' ' << cooked;
    }
}

TEST_F(SnackBar, APageThatCoversThePanDoesNotHoldThePlayerThere) {
    data.GainMaterial(1, 5);
    Send(SnackBarEvents::OpenDialog());
    Wait(1);
    Tap("dish(Clone)");
    Wait(1);
    SceneObject& bar = ui->GetTop()->sceneObject();
    // Covers the screen one second into the cooking, before it is done. Whatever is cut off by
    // this must not keep the back button blocked.
    bar.SetActive(false);
    Wait(0.1);
    bar.SetActive(true);
    PressBack();
    Wait(1);
    EXPECT_EQ(ui->GetTop()->dialogName(), "Main_Dialog");
}

TEST_F(SnackBar, TheLastDishOfTheDayBringsAChestAndThenItIsClosed) {
    data.GainMaterial(1, 5);
    const int coins = user->GetCoins();
    Send(SnackBarEvents::OpenDialog());
    Wait(1);
    // One whole round by touch: choose the dish, let it cook, confirm the result, and let the
    // screen settle before the next one.
    const auto cook = [&] {
        Tap("dish(Clone)");
        Wait(3);
        Tap("ok");
        Wait(3);
    };
    cook();
    EXPECT_EQ(user->GetCoins(), coins + 20);
    EXPECT_TRUE(Helper::IsShopOpen());
    cook();
    // The second dish meets the goal, so the chest follows its result without another tap.
    EXPECT_EQ(ui->GetTop()->dialogName(), "Main_Reward_Common_Dialog");
    const int paid = user->GetCoins();
    EXPECT_GT(paid, coins + 40);  // the chest has some too
    EXPECT_FALSE(Helper::IsShopOpen());
    // The logic refuses by itself, not just the screen: it returns no recipe and takes no
    // material. Of the 5 there is 5 - 2 * 2 = 1 left.
    EXPECT_FALSE(Logic().Cook(NTableManager::GetSnackRecipeByID(1)).recipe);
    EXPECT_EQ(data.GetMaterialCount(1), 1);
    Clock::Advance(86'400);  // the next day wants more, also of a player who waits for it
    Wait(1.5);
    EXPECT_TRUE(Helper::IsShopOpen());
    // Looked up by name because the test has not closed the reward, so the board need not be the
    // top dialog.
    const auto board = ui->FindDialogByName("Main_Snack_Bar_Dialog");
    EXPECT_EQ(FindBelow(board->sceneObject(), "words")->GetComponent<Text>()->GetText(), "0/3");
    EXPECT_TRUE(FindBelow(board->sceneObject(), "today")->Find("chest")->IsActiveSelf());
    // The goals count from 0, so 1 is the second row of limits, the 3 in the text above.
    EXPECT_EQ(data.TargetLevel(), 1);
    // The change of the day resets the count but pays nothing.
    EXPECT_EQ(user->GetCoins(), paid);
}

}  // namespace
