// The records behind single offers: piggy bank, daily pack, total recharge, membership, and the end of the ads.
#include "PlayerTest.h"
#include "events/shop/piggybank/NPiggyBankHelper.h"
#include "userdata/ads/NAdData.h"
#include "userdata/ads/NAdIdfaData.h"
#include "userdata/shop/NDailyPackData.h"
#include "userdata/shop/NPiggyBankData.h"
#include "userdata/shop/NTotalRechargeData.h"
#include "userdata/shop/NUserMemberShipData.h"

namespace {

struct Offers : PlayerTest {
    // Only the ad test below uses these two limits: 3 interstitial plays and a countdown of 60.
    Offers() { SetRows("game_config", {{{"ID", "1"}, {"IDFA_REQUEST_IV_NUM", "3"}, {"REMOVE_ADS_PACK_CD", "60"}}}); }
};

}  // namespace

TEST_F(Offers, PiggyBanksSaveAPartOfTheCoins) {
    NPiggyBankData& bank = user->piggyBankData();
    // Each call rewrites the bank's row and resets the bank, so the cases do not add up. It
    // returns the content after saving, or -1 when TryToSave yields no state.
    const auto save = [&](const char* percentage, int coins, int basic) {
        SetRows("bank", {{{"ID", "1"},
                          {"BANK_CURRENCY_PERCENTAGE", percentage},
                          {"BANK_GOLD_MIN_NUM", "1000"},
                          {"BANK_GOLD_MAX_NUM", "1500"}}});
        bank.ResetBank(5, 6, 1, true, true);
        const auto state = bank.TryToSave(coins, basic);
        return state ? state->afterCurrency : -1;
    };
    EXPECT_EQ(save("2", 999, 400), -1);  // closed
    NPiggyBankHelper::SetBankState(PiggyBankState::OPEN);
    // Without coins, or with a percentage of 0, there is no state at all, which differs from a
    // state that saved nothing.
    EXPECT_EQ(save("2", 0, 400), -1);
    EXPECT_EQ(save("0", 999, 400), -1);
    EXPECT_EQ(save("2", 999, 400), 499);
    EXPECT_FALSE(bank.IsShowExceedMinLimitAnim());
    // Reaching the minimum of 1000 exactly is enough for its animation. The next case stops at the
    // maximum of 1500 and shows only the animation for that limit.
    EXPECT_EQ(save("0.5", 1000, 800), 1000);
    EXPECT_TRUE(bank.IsShowExceedMinLimitAnim());
    EXPECT_EQ(save("0.5", 1000, 0), 1500);
    EXPECT_TRUE(bank.IsShowExceedMaxLimitAnim() && !bank.IsShowExceedMinLimitAnim());

    user->DoNotifyDataChange();
    // The bank still holds 1500 from the last case. A full bank does return a state, with equal
    // amounts before and after, but must not mark the save.
    const auto full = bank.TryToSave(10, 400);
    EXPECT_TRUE(full->beforeFull && full->afterFull && full->beforeCurrency == full->afterCurrency);
    EXPECT_FALSE(user->ShouldNotifyDataChange());
    bank.AddBuyCountAndResetData();
    EXPECT_EQ(bank.CurrencyNum(), 0);
    EXPECT_EQ(bank.BuyCount(), 1);
}

TEST_F(Offers, MonthlyCardsLastThirtyGameDays) {
    NDailyPackData& pack = user->dailyPackData();
    // A game day starts at 5:00, so 4:59 on day 15 still belongs to game day 14. That day is the
    // first of the thirty, which leaves 29.
    GoTo(15, 4, 59);
    pack.AcceptMonthlyPack(NDailyPackData::RewardType::Downgrade);
    EXPECT_EQ(pack.GetMonthlyPackLeftDays(), 29);
    pack.ClaimDailyReward();
    EXPECT_EQ(pack.GetShowButtonState(), 3);
    // One minute later a new game day begins: a day is used up, and the button goes from 3, its
    // state after the claim, to 2.
    GoTo(15, 5, 0);
    EXPECT_EQ(pack.GetMonthlyPackLeftDays(), 28);
    EXPECT_EQ(pack.GetShowButtonState(), 2);
    // Game day 43 is the thirtieth and lasts until 4:59 on day 44. Zero days left therefore still
    // means an active card, which keeps the offer out of the shop until 5:00.
    GoTo(44, 4, 59);
    EXPECT_EQ(pack.GetMonthlyType(), NDailyPackData::RewardType::Downgrade);
    EXPECT_EQ(pack.GetMonthlyPackLeftDays(), 0);
    EXPECT_FALSE(pack.IsCanShowInShop());
    GoTo(44, 5, 0);
    EXPECT_EQ(pack.GetMonthlyType(), NDailyPackData::RewardType::None);
    EXPECT_TRUE(pack.IsCanShowInShop());
}

TEST_F(Offers, OutlastAWrongClock) {
    NDailyPackData& pack = user->dailyPackData();
    GoTo(15, 12);
    pack.AcceptMonthlyPack(NDailyPackData::RewardType::Normal);
    // The clock jumps far ahead, the card looks expired, and a reward is claimed at that false
    // time.
    GoTo(365, 12);
    EXPECT_EQ(pack.GetMonthlyType(), NDailyPackData::RewardType::None);
    pack.ClaimDailyReward();

    GoTo(16, 12);
    // Once the clock is right again, the card is valid as before, and the claim from the future
    // counts for day 16 only. Otherwise it could block rewards until the false date.
    pack.FixClaimTime();
    EXPECT_EQ(pack.GetMonthlyType(), NDailyPackData::RewardType::Normal);
    EXPECT_TRUE(pack.IsDailyRewardClaimed());
    GoTo(17, 12);
    EXPECT_FALSE(pack.IsDailyRewardClaimed());
}

TEST_F(Offers, DailyPacksChangeUnlessTheyWereBought) {
    // Pack 2 lists item 7 in two slots, 2 and 3 pieces, which the total must merge into a single
    // entry of 5.
    SetRows("daily_iap_pck_map", {{{"ID", "1"}},
                                  {{"ID", "2"}, {"ITEM_1", "7"}, {"NUM_1", "2"}, {"ITEM_4", "7"}, {"NUM_4", "3"}},
                                  {{"ID", "3"}}});
    NDailyPackData& pack = user->dailyPackData();
    std::string shown;
    for (int day = 15; day < 22; ++day) {
        GoTo(day, 12, 0);
        pack.RecordRewardMapRefresh();
        // The second call on the same day must not move on to another pack.
        pack.RecordRewardMapRefresh();
        shown += std::to_string(pack.DailyRewardMapId());
        if (day == 16) {
            EXPECT_EQ(pack.GetTotalMapReward(), (OrderedMap<int, int>{{7, 5}}));
            // Buying on day 16 keeps pack 2 for day 17 as well. After that the packs move on daily
            // and wrap from 3 to 1, giving 1, 2, 2, 3, 1, 2, 3 for days 15 to 21.
            pack.SetIsBoughtLastDailyPack(true);
        }
    }
    EXPECT_EQ(shown, "1223123");
}

TEST_F(Offers, RechargesCountForOneRun) {
    NTotalRechargeData& recharge = user->TotalRechargeData();
    const auto state = [&] {
        return Format("{0} {1} {2}", recharge.ChargeNum(), recharge.ChargeDollarNum(), recharge.PassGear().size());
    };
    recharge.OpenEvent(3, true);
    recharge.AddCharge(5);
    recharge.AddChargeDollar(4);
    recharge.ClaimGear(0);
    recharge.CloseEvent();
    // Reopening run 3 after closing it keeps the charges and the claimed gear. Opening run 4
    // clears both, but the dollar sum of 4 carries over.
    recharge.OpenEvent(3, false);
    EXPECT_EQ(state(), "5 4 1");
    recharge.OpenEvent(4, true);
    EXPECT_EQ(state(), "0 4 0");
}

TEST_F(Offers, MembersGetARewardEachGameDay) {
    NUserMemberShipData& member = user->memberShipData();
    GoTo(15, 4, 30);
    EXPECT_FALSE(member.HaveDailyReward());
    EXPECT_TRUE(member.RefreshMemberShip({1, 2}));
    // The result tells whether the memberships changed. The same two in another order are no
    // change.
    EXPECT_FALSE(member.RefreshMemberShip({2, 1}));
    EXPECT_TRUE(user->isMemberShip() && member.HaveDailyReward());
    member.GetDailyReward();
    EXPECT_FALSE(member.HaveDailyReward());
    // Only half an hour has passed since the claim at 4:30, but 5:00 starts a new game day and
    // with it a new reward.
    GoTo(15, 5, 0);
    EXPECT_TRUE(member.HaveDailyReward());
}

TEST_F(Offers, AdsAskForTheirIdAfterSomePlays) {
    NAdIdfaData& idfa = user->ADIdfaData();
    // The count must exceed the configured 3, so the third play is not yet enough and the fourth
    // is.
    for (int i = 0; i < 3; ++i) {
        idfa.UpdateInterstitialPlayNum();
        EXPECT_FALSE(idfa.IsInterstitialPlayNumEnough());
    }
    for (int i = 0; i < 2; ++i) {
        idfa.UpdateInterstitialPlayNum();
        EXPECT_TRUE(idfa.IsInterstitialPlayNumEnough());
    }

    NAdData& ads = user->AdData();
    EXPECT_EQ(ads.ShowGuildPackageCountDown(), 0);
    ads.OnShowRemoveAdGuide();
    Clock::Advance(20);
    // Showing the guide again must not restart the countdown: 60 less the 20 that passed leaves
    // 40.
    ads.OnShowRemoveAdGuide();
    EXPECT_EQ(ads.ShowGuildPackageCountDown(), 40);
}

TEST_F(Offers, FinishedFurnitureIsShownOneByOne) {
    // The second 4 is not queued again. With 5 removed, the pops give 4 and then 6, in the order
    // they were added.
    for (const int item : {4, 5, 4, 6}) user->AddCountDownFinishFurniture(item);
    user->RemoveCountDownFinishFurniture(5);
    EXPECT_EQ(user->PopCountDownFinishFurniture(), 4);
    EXPECT_EQ(user->PopCountDownFinishFurniture(), 6);
    user->DoNotifyDataChange();
    // An empty queue answers -1 and leaves the save unmarked, as nothing was taken out.
    EXPECT_EQ(user->PopCountDownFinishFurniture(), -1);
    EXPECT_FALSE(user->ShouldNotifyDataChange());
}
