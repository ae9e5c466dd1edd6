// What players gain and spend.
#include "PlayerTest.h"
#include "engine/base/Log.h"
#include "events/rewards/achievements/AchievementEvents.h"
#include "events/rewards/chests/NChestUtils.h"
#include "events/rewards/profile/ProfileEvents.h"
#include "events/rewards/tasks/TaskEvents.h"
#include "match3/model/NM3UserData.h"
#include "tables/ItemTables.h"
#include "ui/ResourceEvents.h"
#include "userdata/EnergyData.h"
#include "userdata/Payout.h"
#include "userdata/UserDataProps.h"
#include "userdata/ads/NAdData.h"
#include "userdata/rewards/NProfileData.h"

namespace {

// Sends gains and payments to the running logic as events and checks the balances, the text of the
// events sent in return, and the log. Note subscribes to an event and appends its text to seen,
// with a space behind it; Seen hands over what has gathered and empties it. The constructor fills
// the tables and then starts the logic. Counters on screen can lag behind the save, so several
// tests step through frames and check that a paused counter is released.
struct Items : PlayerTest {
    Items() {
        SetRows("item", {{{"ID", "1"}, {"TYPE", "coin"}},
                         {{"ID", "2"}, {"TYPE", "gem"}},
                         {{"ID", "3"}, {"TYPE", "energy"}},
                         {{"ID", "5"}, {"TYPE", "unlimited_energy"}},
                         {{"ID", "6"}, {"TYPE", "ticket"}},
                         {{"ID", "20"}, {"TYPE", "pet_coin"}},
                         {{"ID", "40"}, {"TYPE", "no_ads"}},
                         {{"ID", "50"}, {"TYPE", "booster"}, {"TYPE_PARAM", "in_shuffle"}},
                         {{"ID", "51"}, {"TYPE", "booster"}, {"TYPE_PARAM", "unknown"}},
                         {{"ID", "52"}, {"TYPE", "festival_currency"}, {"TYPE_PARAM", "egg"}},
                         {{"ID", "53"}, {"TYPE", "avatar"}, {"TYPE_PARAM", "7"}},
                         {{"ID", "54"}, {"TYPE", "no_ads_forever"}}});
        SetRows("booster", {{{"ID", "in_shuffle"}}});
        StartLogic();
    }
    // Returns the verdict together with the texts noted since the last read, in the order they
    // came. A test can so check what happened before the payment was confirmed; one that wants the
    // verdict alone must empty seen first.
    std::string Pay(const ItemRef& item, int price, bool hasAnim = false) {
        Send(UserCheckAndCostItem{.item = item,
                                  .count = price,
                                  .callback = [&](bool isPaid) { seen += isPaid ? "paid" : "refused"; },
                                  .hasAnim = hasAnim});
        return Seen();
    }
    long long BalanceOf(const ItemRef& item) {
        // Tells a missing answer from an empty balance. The callback writes to a local variable,
        // so it has to run before Send returns.
        long long balance = -1;
        Send(GetCurrencyCount::Create(item, [&](long long count) { balance = count; }));
        return balance;
    }
};

}  // namespace

TEST_F(Items, ReachTheBalanceOfTheirKind) {
    // Ids and types are mixed on purpose, as both have to lead to the same balance. Paying the
    // full 5 leaves 0, and one more is refused without going below it.
    for (const ItemRef item :
         {ItemRef(1), ItemRef(ItemType::GEM), ItemRef(6), ItemRef(ItemType::PET_COIN), ItemRef(52)}) {
        Send(UserAddItem{.item = item, .count = 5, .slot = "mail"});
        EXPECT_EQ(BalanceOf(item), 5);
        EXPECT_EQ(Pay(item, 5), "paid");
        EXPECT_EQ(Pay(item, 1), "refused");
        EXPECT_EQ(BalanceOf(item), 0);
    }
    Send(UserAddItem{.item = 50, .count = 3});
    EXPECT_EQ(Pay(50, 2), "paid");
    // Boosters are counted under their TYPE_PARAM, not under the item id: 3 - 2 = 1.
    EXPECT_EQ(user->m3UserData().GetBoosterCount("in_shuffle"), 1);

    Note<UnlockIcon>([](const auto& event) { return "avatar" + std::to_string(event.iconID); });
    Send(UserAddItem{.item = 53, .count = 1});
    EXPECT_EQ(Seen(), "avatar7 ");
    // For these two items the count is a time in seconds, not a number of pieces.
    Send(UserAddItem{.item = ItemType::NO_ADS, .count = 600});
    Send(UserAddItem{.item = ItemType::UNLIMITED_ENERGY, .count = 60});
    Send(UserAddItem{.item = 54, .count = 1});
    EXPECT_EQ(user->GetNoAdsTimeCountDown(), 600);
    EXPECT_EQ(user->energyData().unlimitedEnergyRemainingTime(), 60);
    EXPECT_TRUE(user->AdData().IsAdFree());
}

TEST_F(Items, PortraitsThatThePlayerHasComeAsGems) {
    SetRows("player_avatar", {{{"ID", "7"}}});
    // Chest 42 holds what an owned portrait turns into: 9 of item 2, the gems.
    SetRows("chest",
            {{{"ID", "1"}, {"ITEM_ID_1", "53"}, {"NUM_1", "1"}}, {{"ID", "42"}, {"ITEM_ID_1", "2"}, {"NUM_1", "9"}}});
    const auto shown = [](bool isTaken = false) {
        const auto reward = NChestUtils::GenerateChestItems(1, isTaken).at(0);
        return Format("{0}x{1}", reward.ItemEntry->Id, reward.Count);
    };
    EXPECT_EQ(shown(), "53x1");
    user->profileData().AddOwnedIcon(7);
    EXPECT_EQ(shown(), "2x9");
    // A reward already taken keeps showing the portrait. The player owns it by then, perhaps
    // through this very chest, and it should not turn into gems afterwards.
    EXPECT_EQ(shown(true), "53x1");
    // Both ways of granting make the exchange, 9 gems each, which gives the 18 below. The payout
    // reports the exchanged count, not the 1 asked for.
    Send(UserAddItem{.item = 53, .count = 1});
    EXPECT_EQ(Payout::Grant(53, 1, "test").Count(), 9);
    EXPECT_EQ(user->GetGems(), 18);
}

TEST_F(Items, ThatCannotBeGrantedOrSpentAreReported) {
    LogCapture log;
    // No booster is called "unknown" in the table. The gain is reported and no counter of that
    // name appears.
    Send(UserAddItem{.item = 51, .count = 1});
    Send(UserAddItem{.item = ItemType::FURNITURE, .count = 1});
    EXPECT_EQ(Pay(ItemType::ENERGY, 1), "refused");
    Send(UserAddItem{.item = ItemType::GEM, .count = 5});
    // A negative gain must not take gems away, and a negative price must not give any: the balance
    // stays at 5.
    Send(UserAddItem{.item = ItemType::GEM, .count = -3});
    EXPECT_EQ(Pay(ItemType::GEM, -3), "refused");
    EXPECT_EQ(user->GetGems(), 5);
    EXPECT_TRUE(log.Has("ENERGY"));
    EXPECT_TRUE(log.Has("unknown"));
    EXPECT_EQ(user->m3UserData().GetBoosterCount("unknown"), 0);
}

// A counter that waits for a flight must always be told to go on.
TEST_F(Items, PauseTheirCounterOnlyWhenSomethingMoves) {
    Note<UserResSyncPause>([](const auto&) { return "pause"; });
    Note<UserResSyncAnim>([](const auto& event) { return event.isCounting ? "count" : "show"; });
    Note<FlyUserResourceAnim>([](const auto& event) {
        // Lands the flight at once, inside the note. That is why "count" stands before "fly5"
        // below: the text of the flight is added when this function returns.
        event.onFinish();
        return "fly" + std::to_string(event.count);
    });
    // Nothing is paid, so no pause may be sent; no flight or count would follow to end it.
    EXPECT_EQ(Pay(ItemType::GEM, 1, true), "refused");
    Send(UserAddItemWithAnim{.item = ItemType::GEM, .count = 5, .slot = "mail"});
    // The save has the gems at once; the counter alone waits for the flight, which starts in a
    // later frame.
    EXPECT_EQ(user->GetGems(), 5);
    EXPECT_EQ(Seen(), "pause ");
    Frames(2);
    EXPECT_EQ(Seen(), "count fly5 ");
    EXPECT_EQ(Pay(ItemType::GEM, 1, true), "pause count paid");
}

// Whatever becomes of a reward that is on show, its counter must not stand still for ever.
TEST_F(Items, OfAPayoutReachTheirCounterInTheEnd) {
    // Keeps the landing callback, so that the test decides when a flight ends or whether it is
    // lost.
    std::function<void()> land;
    Note<UserResSyncPause>([](const auto& event) { return "-" + ToText(event.type); });
    Note<UserResSyncAnim>([](const auto& event) { return "+" + ToText(event.type); });
    Note<FlyUserResourceAnim>([&](const auto& event) {
        land = event.onFinish;
        return Format("fly{0}x{1}", event.itemId, event.count);
    });
    auto coins = Payout::Grant(1, 5, "mail");
    auto gems = Payout::Grant(UserAddItem{.item = ItemType::GEM, .count = 7, .slot = "mail", .delayed = true});
    Frames(3);
    // As long as the payout is held, its counter stays paused however many frames pass. The
    // delayed gems have neither paused their counter nor reached the balance.
    EXPECT_EQ(Seen(), "-COIN ");
    EXPECT_EQ(user->GetCoins(), 5);
    EXPECT_EQ(user->GetGems(), 0);

    coins.FlyFrom({});
    // Dropping the payout after the start must not release the counter early; the flight now
    // answers for it.
    coins = {};  // its dialog has closed
    Frames(3);
    EXPECT_EQ(Seen(), "fly1x5 ");
    land();
    EXPECT_EQ(Seen(), "+COIN ");

    gems.FlyFrom({});
    gems = {};
    Frames(3);
    EXPECT_EQ(Seen(), "fly2x7 ");
    // Destroys the callback without calling it. The counter goes on one frame later, so its
    // release cannot depend on the call alone, and the delayed gems are merged too.
    land = {};  // the flight is lost
    Frames(1);
    EXPECT_EQ(Seen(), "+GEM ");
    EXPECT_EQ(user->GetGems(), 7);

    // The temporary payout is gone at the end of this statement with no flight started, so the
    // next frame releases the counter.
    Payout::Grant(6, 1, "mail");  // nobody shows it
    Frames(1);
    EXPECT_EQ(Seen(), "-TICKET +TICKET ");
}

TEST_F(Items, DelayedGemsWaitForTheirMerge) {
    Note<UserDataProps::Gem>([](const auto& event) { return std::to_string(event.count); });
    // A property reports its present value on subscription, hence the 0 before any gain.
    EXPECT_EQ(Seen(), "0 ");
    Send(UserAddItem{.item = ItemType::GEM, .count = 4, .delayed = true});
    EXPECT_EQ(user->GetGems(), 0);
    user->MergeGemsFromDelay(true);
    // The second merge finds nothing waiting, adds nothing and sends no event.
    user->MergeGemsFromDelay(true);
    EXPECT_EQ(Seen(), "4 ");
}

TEST_F(Items, CountForTasksAndAchievements) {
    Note<AchievementAction>(
        [](const auto& event) { return ToText(event.type) + event.prama1 + "x" + std::to_string(event.count); });
    Note<DailyTaskProgressAdded>(
        [](const auto& event) { return ToText(event.taskType) + std::to_string(event.deltaProgress); });
    Send(UserAddItem{.item = ItemType::COIN, .count = 40});
    EXPECT_EQ(Seen(), "Get_Item1x40 ");
    // Pay empties seen as well, so the texts of this payment do not reach the next check. 10 coins
    // are left.
    Pay(ItemType::COIN, 30);
    Send(UserAddItem{.item = ItemType::GEM, .count = 3});
    // The gain of 3 gems leaves no text. The payment counts three times: as 2 gems spent, as one
    // use, and as 2 of item 2.
    EXPECT_EQ(Pay(ItemType::GEM, 2), "CostNDiamonds2 UseBoosterOrDiamonds1 Cost_Item2x2 paid");
    Send(UserAddItem{.item = 50, .count = 3});
    Seen();
    EXPECT_EQ(Pay(50, 2), "Cost_Item50x2 paid");
    // Only 10 coins are there: the balance stops at 0, while the task counts the full 25.
    user->ModifyCoins(-25, true);
    EXPECT_EQ(Seen(), "CostNCoins25 ");
    EXPECT_EQ(user->GetCoins(), 0);
}

TEST_F(Items, AffordableOrNot) {
    user->SetCoins(10);
    Note<UserDataProps::Coin>([](const auto&) { return ""; });
    for (const auto& [price, isEnough] : {std::pair(10, true), std::pair(11, false)}) {
        // Begins with the wrong answer, so a callback that is not called fails the check.
        bool answer = !isEnough;
        Send(UserCheckCurrencyEnough{
            .item = ItemType::COIN, .priceNum = price, .callBack = [&](bool enough) { answer = enough; }});
        EXPECT_EQ(answer, isEnough);
    }
    LogCapture log;
    // The callback is empty and must not be called. What can be seen instead is the coin dialog,
    // named in the log.
    Send(UserCheckCurrencyEnough{
        .item = 1, .priceNum = 11, .callBack = std::function<void(bool)>(), .isCheckShowShop = true});
    EXPECT_TRUE(log.Has("Main_Get_Coin_Dialog"));
    EXPECT_EQ(BalanceOf(ItemType::ENERGY), 0);
}

TEST_F(Items, EnergyComesBackUpToTheMaximum) {
    EnergyData& energy = user->energyData();
    Frames(1);
    EXPECT_EQ(energy.curValue(), 5);
    energy.DecreaseEnergy(4);
    // One frame of 1100 seconds. A point takes 600, so 1 becomes 2 with 500 seconds towards the
    // next. Full energy needs 4 * 600 = 2400 seconds, 1300 more, which lies between the 1290 and
    // 1310 asked for below.
    Frames(1, 1100);
    EXPECT_EQ(energy.curValue(), 2);
    EXPECT_FALSE(energy.hasFullEnergyInFuture(1290));
    EXPECT_TRUE(energy.hasFullEnergyInFuture(1310));
    // The 500 seconds left over were kept: 100 more complete the next point.
    Frames(1, 100);
    EXPECT_EQ(energy.curValue(), 3);
    Frames(1, 100000);
    EXPECT_EQ(energy.curValue(), 5);

    Note<UserDataProps::Energy>([](const auto&) { return "energy"; });
    Seen();
    Send(UserAddItem{.item = ItemType::UNLIMITED_ENERGY, .count = 60});
    // Lets the start of the unlimited time be announced and dropped. Of the three frames of 30
    // seconds that follow, one passes its end, and that brings a single event.
    Frames(2);
    Seen();
    Frames(3, 30);
    EXPECT_EQ(Seen(), "energy ");
}

TEST_F(Items, GiftsOfEnergyBeyondTheMaximumAreNeitherLostNorRefilled) {
    EnergyData& energy = user->energyData();
    Frames(1);
    Send(UserAddItem{.item = ItemType::ENERGY, .count = 7});
    EXPECT_EQ(energy.curValue(), 12);
    energy.TempDecreaseEnergy(5);
    // The 5 are set aside but still shown; clearing them is what makes the loss visible.
    EXPECT_EQ(energy.curValue(), 12);  // shown until the level ends
    energy.ClearTempEnergy();
    EXPECT_EQ(energy.curValue(), 7);
    energy.GameSuccessTurnBackEnergy(5);
    EXPECT_EQ(energy.curValue(), 12);
    energy.DecreaseEnergy(5);

    // Above the maximum nothing grows, and this time must not be saved up either, or the drop to 2
    // would be refilled at once.
    Frames(1, 5000);
    energy.DecreaseEnergy(5);  // from above the maximum to below it: the first point comes in 10 minutes
    Frames(1, 590);
    EXPECT_EQ(energy.curValue(), 2);
    Frames(1, 20);
    EXPECT_EQ(energy.curValue(), 3);
}

TEST_F(Items, TimeWithoutAdsIsNeverLost) {
    user->IncreaseNoAdsTime(600);
    // 100 of the 600 seconds pass, so the second gain ends at 500 + 600 = 1100.
    Frames(1, 100);
    user->IncreaseNoAdsTime(600);
    EXPECT_EQ(user->GetNoAdsTimeCountDown(), 1100);
    // Long after the end the countdown starts again from now. The time since then is not
    // subtracted from the new 600.
    Frames(1, 5000);
    user->IncreaseNoAdsTime(600);
    EXPECT_EQ(user->GetNoAdsTimeCountDown(), 600);
    // As an end time in Unix seconds this would pass 2,147,483,647, the most that a signed 32-bit
    // number holds. The countdown must not turn back because of it.
    user->IncreaseNoAdsTime(2'000'000'000);
    EXPECT_GT(user->GetNoAdsTimeCountDown(), 600);
}
