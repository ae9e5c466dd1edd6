// What the shop offers to whom.
#include <deque>

#include "events/framework/CalenderEvents.h"
#include "events/framework/NActivityLogic.h"
#include "events/framework/NCalenderLogic.h"
#include "events/shop/NShopShowItems.h"
#include "events/shop/ShopEvents.h"
#include "events/shop/beginner/NBeginnerPackageLineLogic.h"
#include "events/shop/daily/NDailyPackLogic.h"
#include "events/shop/membership/NMemberShipLogic.h"
#include "events/shop/piggybank/NPiggyBankLogic.h"
#include "events/shop/recharge/NTotalRechargeHelper.h"
#include "events/shop/recharge/NTotalRechargeLogic.h"
#include "events/shop/store/ShopSelection.h"
#include "home/main/PopEvents.h"
#include "runtime/LoginEvents.h"
#include "tables/ShopTables.h"
#include "userdata/PlayerTest.h"
#include "userdata/UserDataEvents.h"
#include "userdata/queries/Packs.h"
#include "userdata/shop/NPiggyBankData.h"
#include "userdata/shop/NUserIAPData.h"

namespace {

struct Shop : PlayerTest {
    Shop() { SetRows("feature", {{{"ID", "1"}}}); }

    std::deque<std::string> texts;  // rows only refer to theirs
    // A deque keeps its elements in place when it grows at its end, so the returned views stay
    // valid as long as the fixture lives. In a vector, growth would move the strings and could
    // leave earlier views dangling.
    std::string_view Text(int number) { return texts.emplace_back(std::to_string(number)); }

    static std::string Ids(const std::vector<TableRow<NTableIapStore>>& packs) {
        std::string ids;
        for (const auto& pack : packs) ids += std::to_string(pack->Id) + " ";
        return ids;
    }
};

}  // namespace

// Each purchase moves what is shown first to the prices around it.
TEST_F(Shop, ShowsThePacksAroundTheLastPurchaseFirst) {
    std::vector<Row> rows;
    const auto add = [&](const char* type, int id, const char* price, const char* isShown) {
        rows.push_back({{"ID", Text(id)},
                        {"TYPE", type},
                        {"IS_SHOW", "1"},
                        {"ORDER", Text(id)},
                        {"PURCHASE_DOLLAR", price},
                        {"DEFAULT_SHOW", isShown}});
    };
    const char* prices[] = {"1.99", "4.99", "9.99", "19.99", "49.99", "99.99"};
    // Packs 3, 5 and 6 aren't shown by default; 1, 2 and 4 are.
    for (int i = 0; i < 6; ++i) add("gem", i + 1, prices[i], i == 2 || i > 3 ? "0" : "1");
    add("beginner", 11, "1.99", "1");
    add("beginner", 12, "6.99", "1");
    SetRows("iap_store", rows);
    SetRows("game_config", {{{"ID", "1"}, {"BEGINNER_PACK_1_IAP_ID", "11"}, {"BEGINNER_PACK_2_IAP_ID", "12"}}});

    // Without a purchase the default packs come first in rising order, and the rest follows from
    // the dearest down.
    EXPECT_EQ(Ids(NShopShowItems("gem").GetFullList()), "1 2 4 6 5 3 ");
    // Pack 3 costs 9.99; the saved text puts the next dearer pack first, then pack 3 itself and
    // two dearer ones. The list shows these four by rising price and appends the others, 2 and 1,
    // falling.
    NShopShowItems::AddPurchase(3);
    EXPECT_EQ(Settings::GetText("shop.show.item.gem"), "4,3,5,6");
    EXPECT_EQ(Ids(NShopShowItems("gem").GetFullList()), "3 4 5 6 2 1 ");
    NShopShowItems::AddPurchase(99);

    NShopShowItems::AddPurchase(12);  // sold once
    // Pack 12 can't be bought again, so the other beginner pack is saved alone.
    EXPECT_EQ(Settings::GetText("shop.show.item.beginner"), "11");
    // Neither x nor 77 fits a gem pack. Such a text is dropped as a whole, even its valid 2, and
    // the default order returns.
    Settings::Set("shop.show.item.gem", "x,77,2");
    EXPECT_EQ(Ids(NShopShowItems("gem").GetFullList()), "1 2 4 6 5 3 ");
}

// --- Offers that come by themselves ---------------------------------------------------------------------------------

namespace {

// Plays through a line of packs, each offered for 1000 seconds and followed by a place that
// depends on whether it was bought. Start takes the line, Pass moves the time, Buy reports a
// purchase and Offered tells the present pack, or 0 for none.
struct PackLine : Shop {
    PackLine() {
        SetRows("feature", {{{"ID", "1"}, {"IS_BEGINNER_PACK_LINE_OPEN", "1"}}});
        SetRows("game_config", {{{"ID", "1"},
                                 {"BEGINNER_PACK_POP_LEVEL", "5"},
                                 {"BEGINNER_PACK_REQUIRE_LEVEL", "5"},
                                 {"UNPAY_PACK_CD", "100"},
                                 {"REPAY_PACK_CD", "200"}}});
        SetRows("user_type",
                {{{"ID", "all"}, {"ORDER", "1"}, {"CONDITION_RELATION", "1"}, {"CONDITION_TYPE_1", "_null"}}});
        SetRows("user_type_rules_config", {{{"ID", "1"}, {"USER_TYPE", "all"}, {"BEGINNER_PACK_LINE", "1"}}});
        std::vector<Row> packs;
        const auto add = [&](int id, const char* type, const char* price, const char* order = "0") {
            packs.push_back({{"ID", Text(id)},
                             {"TYPE", type},
                             {"IS_SHOW", "1"},
                             {"PURCHASE_DOLLAR", price},
                             {"PURCHASE_ORDER", order},
                             {"BUY_LIMIT_TYPE", "1"},
                             {"BUY_MAX_NUM", "1"},
                             {"LIMITD_TIME", "1000"}});
        };
        for (const int id : {11, 12, 13}) add(id, "beginner_line", "1.99");
        add(10001, "limited", "4.99");
        add(21, "limit_repaypack", "1.99", "1");
        add(22, "limit_repaypack", "4.99", "2");
        add(23, "limit_repaypack", "9.99", "3");
        packs.push_back({{"ID", "1"}, {"TYPE", "gem"}, {"PURCHASE_DOLLAR", "4.99"}});
        SetRows("iap_store", packs);
    }
    // bought and notBought name the place that follows, with 0 for the end of the line; 60 seconds
    // pass before the next pack is offered.
    static Row Place(const char* id, const char* pack, const char* bought, const char* notBought) {
        return {{"ID", id},
                {"LEVEL", "5"},
                {"IAP_ID", pack},
                {"BUY_AFTER", bought},
                {"NOT_BUY_AFTER", notBought},
                {"AFTER_LINE_CD", "60"}};
    }
    // Tables come first, then empty user data, then the logics, which find both ready when they
    // start.
    void Start(const std::vector<Row>& line) {
        SetRows("beginner_pack_line", line);
        Read("{}");
        StartLogic();
        StartLogic<NBeginnerPackageLineLogic>();
    }
    // Moving the clock isn't enough: the logics notice the new time when frames run.
    void Pass(int seconds) {
        Clock::Advance(seconds);
        Frames(25);
    }
    void Buy(int pack) { Send(IAP_BuyProduct::Create(pack, "")); }
    static int Offered() {
        const auto pack = BeginnerPackageLineHelper::CurrentPackageProcessor()->GetCurrentPackage();
        return pack ? pack->Id : 0;
    }
    // As the queue of pop-ups does.
    static void Ask() {
        Send(TryPopDialog{
            .condition = PopCondition::logged_in, .eventType = PopEvent::beginner_pack_line, .trigger = [](auto) {}});
    }
};

}  // namespace

TEST_F(PackLine, LeadsFromOnePackToTheNextAndThenToLimitedOnes) {
    // Place 1 leads to 2 if bought and to 3 if not, 3 leads to 2 if bought, and the line ends
    // after 2.
    Start({Place("1", "11", "2", "3"), Place("2", "12", "0", "0"), Place("3", "13", "2", "0")});
    EXPECT_EQ(Offered(), 0) << "the player is at level 1";
    user->SetLevel(5);
    Pass(1);
    EXPECT_EQ(Offered(), 11);
    Pass(1001);
    EXPECT_EQ(Offered(), 0);
    Pass(60);
    EXPECT_EQ(Offered(), 13) << "nobody bought the first one";
    Buy(13);
    Pass(30);
    EXPECT_EQ(Offered(), 0);
    Pass(31);
    EXPECT_EQ(Offered(), 12);
    Buy(12);
    Pass(61);
    Ask();
    EXPECT_EQ(Offered(), 0);
    // The pause of the line alone isn't enough for a limited pack; after 200 more seconds and
    // another Ask, pack 21 comes up.
    Pass(200);
    Ask();
    EXPECT_EQ(Offered(), 21) << "the line is over, and the player has paid as much before";
    Buy(21);
    Pass(201);
    Ask();
    Pass(1001);
    EXPECT_EQ(Offered(), 0);
}

TEST_F(PackLine, EndsWhenItLeadsInACircle) {
    Start({Place("1", "11", "2", "2"), Place("2", "12", "1", "1")});
    user->SetLevel(5);
    Pass(1);
    // 1061 seconds cover an offer of 1000 and the pause of 60. Place 2 leads back to place 1,
    // which has had its turn, so the line ends instead of starting over.
    for (int round = 0; round < 3; ++round) Pass(1061);
    EXPECT_EQ(Offered(), 0);
    EXPECT_EQ(user->iapData().curPackLine(), 0);
}

// One look at the game with the clock a year ahead must cost nothing.
TEST_F(PackLine, SurvivesAWrongClock) {
    Start({Place("1", "11", "2", "2"), Place("2", "12", "0", "0")});
    // A day has 86,400,000 milliseconds, and 365 of them make 31,536,000,000, which is beyond 32
    // bits; the LL makes the product long long.
    const auto shift = [](int days) { Clock::SetWallClock(Clock::UtcMs() + days * 86'400'000LL); };
    shift(365);
    user->SetLevel(5);
    Pass(1);
    EXPECT_EQ(Offered(), 11);
    // The offer began at a time that now lies a year ahead. It must neither vanish nor last for
    // that year: after 1001 seconds it is over, and 61 later pack 12 follows.
    shift(-365);
    Pass(1);
    EXPECT_EQ(Offered(), 11);
    Pass(1001);
    EXPECT_EQ(Offered(), 0);
    Pass(61);
    EXPECT_EQ(Offered(), 12);
}

// --- What takes part in a purchase ----------------------------------------------------------------------------------

namespace {

// Fixture for what reacts to a purchase. The fixed clock keeps the days of the events the same in
// each run of the tests.
struct Modules : Shop {
    Modules() {
        SetClock("2024-03-01 06:00:00");
        SetRows("item", {{{"ID", "1"}, {"TYPE", "coin"}}, {{"ID", "2"}, {"TYPE", "gem"}}});
        SetRows("feature", {{{"ID", "1"}, {"IS_TOTAL_RECHARGE", "1"}}});
        StartLogic();
    }
    // The bank columns matter to the piggy bank: 3600 seconds of pause after a purchase and at
    // most two purchases in a run.
    static Row Event(const char* id, const char* type, const char* endDay = "1") {
        return {{"ID", id},
                {"TYPE", type},
                {"IS_WORK", "1"},
                {"LEVEL", "1"},
                {"EVENT_TYPE", "2"},
                {"START_DAY", "1"},
                {"END_DAY", endDay},
                {"EVENT_PARAM", "1"},
                {"BANK_PCK_CD_TIME", "3600"},
                {"BANK_PCK_LIMITE_TIME", "2"}};
    }
    // The server's time goes first, because the piggy bank, for one, doesn't count as active
    // without it. The empty calendar_client list names no further events, leaving those of the
    // event table.
    static void LogIn() {
        NTimeUtils::SyncServerTime(NTimeUtils::GetUTCTimeStamp());
        NGameRuntime::Instance()->SetHasLoggedIn(true);
        Send(LoginFinished());
        JsonNode tables = JsonNode::Object();
        tables.Add("calendar_client", JsonNode::Parse("[]"));
        Send(DyncTableGot::Create(tables));
    }
    static void Buy(int pack) { Send(IAP_BuyProduct::Create(pack, "")); }
};

struct Bank : Modules {
    Bank() {
        SetRows("event", {Event("3", "bank")});
        SetRows("bank", {{{"ID", "1"},
                          {"TYPE", "normal"},
                          {"BANK_CURRENCY", "2"},
                          {"BANK_CURRENCY_PERCENTAGE", "1"},
                          {"BANK_GOLD_MIN_NUM", "100"},
                          {"BANK_GOLD_MAX_NUM", "500"},
                          {"IAP_PCK_ID", "53"}}});
        SetRows("iap_store", {{{"ID", "53"}, {"TYPE", "bank"}}});
        StartLogic<NActivityLogic>();
        StartLogic<NCalenderLogic>();
        StartLogic<NPiggyBankLogic>();
    }
    NPiggyBankData& Data() { return user->piggyBankData(); }
    // The saved sum must be recorded before the purchase, since that record is what pack 53 pays
    // out; a purchase without it brings no gems.
    void Open() {
        Data().RecordBuyCurrency();
        Buy(53);
    }
};

}  // namespace

TEST_F(Bank, OpensInEachRunHoweverOftenItWasBought) {
    EXPECT_FALSE(NPiggyBankHelper::IsPiggyBankActive()) << "no server has told the date";
    LogIn();
    for (int purchase = 1; purchase <= 2; ++purchase) {
        ASSERT_TRUE(NPiggyBankHelper::IsPiggyBankActive()) << purchase;
        // 99 gems are one short of the minimum of 100; 51 more make 150, which the purchase pays
        // out and the second round doubles to 300.
        Data().TryToSave(99, 400);
        EXPECT_FALSE(NPiggyBankHelper::CanBuy());
        Data().TryToSave(51, 400);
        ASSERT_TRUE(NPiggyBankHelper::CanBuy());
        Open();
        EXPECT_EQ(user->GetGems(), 150 * purchase);
        EXPECT_EQ(NPiggyBankHelper::BankState(), PiggyBankState::REFRESH);
        Buy(53);  // its pack alone brings nothing
        EXPECT_EQ(user->GetGems(), 150 * purchase);
        Clock::Advance(3601);
        Frames(25);
    }
    // The second purchase has used up this run; a week later the next run starts with an empty
    // bank.
    EXPECT_FALSE(NPiggyBankHelper::IsPiggyBankActive());
    Clock::Advance(7 * 86400);
    Frames(25);
    EXPECT_TRUE(NPiggyBankHelper::IsPiggyBankActive());
    EXPECT_EQ(Data().CurrencyNum(), 0);
}

// A new start without a network, on a device that lives in May.
TEST_F(Bank, KeepsItsGemsWhateverTheDevicesClockSays) {
    LogIn();
    Data().TryToSave(400, 400);
    // Takes the server's time away, so the 60 days on the device prove nothing: the run isn't
    // ended and the 400 gems stay until the log-in brings a sure date.
    NTimeUtils::SyncServerTime(0);
    Clock::Advance(60 * 86400);
    Frames(25);
    EXPECT_EQ(Data().CurrencyNum(), 400);
    EXPECT_TRUE(NPiggyBankHelper::IsPiggyBankActive());
    LogIn();
    Frames(25);
    EXPECT_EQ(Data().CurrencyNum(), 0) << "now it is sure that another run has begun";
}

namespace {

// Gears count from 0 in Claim but from 1 in the table. Gear 0 has no threshold and is free, gear 1
// needs 6 units and gear 2 needs 60, where one unit is 1.99 dollars.
struct Recharge : Modules {
    Recharge() {
        SetRows("event", {Event("20", "total_recharge", "7")});
        SetRows("total_recharge", {{{"ID", "1"},
                                    {"GEAR_2", "6"},
                                    {"GEAR_3", "60"},
                                    {"GEAR_4", "70"},
                                    {"CHEST_ID_1", "7"},
                                    {"CHEST_ID_2", "7"}}});
        SetRows("chest", {{{"ID", "7"}, {"ITEM_ID_1", "1"}, {"NUM_1", "50"}}});
        SetRows("iap_store", {{{"ID", "1"}, {"TYPE", "gem"}, {"PURCHASE_DOLLAR", "1.99"}},
                              {{"ID", "2"}, {"TYPE", "member_card"}, {"PURCHASE_DOLLAR", "99.99"}}});
        StartLogic<NActivityLogic>();
        StartLogic<NCalenderLogic>();
        StartLogic<NTotalRechargeLogic>();
        LogIn();
    }
    // Returns the coins gained, so 0 means that the claim was refused.
    int Claim(int gear) {
        const long long before = user->GetCoins();
        NGameRuntime::GetLogic<NTotalRechargeLogic>()->ClaimReward(gear);
        return static_cast<int>(user->GetCoins() - before);
    }
};

}  // namespace

TEST_F(Recharge, GivesEachPresentOnceAndToTheCent) {
    EXPECT_EQ(Claim(0), 50);
    EXPECT_EQ(Claim(0), 0);
    // Five purchases make 9.95 dollars, and the membership's 99.99 doesn't count. Gear 1 needs 6 x
    // 1.99 = 11.94, which the sixth purchase reaches exactly.
    for (int i = 0; i < 5; ++i) Buy(1);
    Buy(2);
    EXPECT_EQ(Claim(1), 0);
    Buy(1);
    EXPECT_EQ(Claim(1), 50);
    EXPECT_EQ(Claim(2) + Claim(9) + Claim(-1), 0);
    // Half a unit, 0.995, is cut to 0.99. With true, 5.97 loses its cents and becomes 5; with
    // false it keeps them.
    EXPECT_EQ(NTotalRechargeHelper::GetPrice(0.5f, true) + NTotalRechargeHelper::GetPrice(3, true) +
                  NTotalRechargeHelper::GetPrice(3, false),
              "$0.99$5$5.97");
}

TEST_F(Recharge, WhatWasReachedCanBeTakenBehindItsEnd) {
    for (int i = 0; i < 6; ++i) Buy(1);
    Clock::Advance(2 * 86400);
    Frames(25);
    const auto logic = NGameRuntime::GetLogic<NTotalRechargeLogic>();
    EXPECT_FALSE(logic->IsEventRunning());
    EXPECT_TRUE(logic->IsEventSettling());
    for (int i = 0; i < 60; ++i) Buy(1);
    EXPECT_EQ(Claim(2), 0) << "what he pays then doesn't count";
    EXPECT_EQ(Claim(0) + Claim(1), 100);
    EXPECT_FALSE(NTotalRechargeHelper::IsOpen());
}

TEST_F(Modules, AMembershipBringsItsPresentsOnce) {
    SetRows("iap_store",
            {{{"ID", "51"}, {"TYPE", "member_card"}, {"PRODUCT_TYPE", "2"}, {"PRODUCT_IDENTIFIER_IOS", "card"}}});
    StartLogic<NMemberShipLogic>();
    const auto club = NGameRuntime::GetLogic<NMemberShipLogic>();
    NGameRuntime::Instance()->SetHasLoggedIn(true);
    Buy(51);
    EXPECT_FALSE(user->isMemberShip()) << "without a row it would bring nothing";
    EXPECT_EQ(user->iapData().GetProductBuyCount(51), 0);

    SetRows("membership", {{{"ID", "1"},
                            {"IAP_ID", "51"},
                            {"PER_DAY_ITEM_ID_1", "1"},
                            {"PER_DAY_ITEM_NUM_1", "5"},
                            {"ONCE_REWARD_ITEM_ID_1", "1"},
                            {"ONCE_REWARD_ITEM_NUM_1", "100"}}});
    EXPECT_TRUE(club->CollectDailyReward().empty());
    Buy(51);
    EXPECT_TRUE(user->isMemberShip());
    // The first round pays 100 once and 5 for the day; the second finds both taken.
    for (int i = 0; i < 2; ++i) {
        club->CollectFirstReward();
        club->CollectDailyReward();
        EXPECT_EQ(user->GetCoins(), 105);
    }
    Clock::Advance(86400);
    club->CollectDailyReward();
    EXPECT_EQ(user->GetCoins(), 110);
    // The list holds the product identifiers that still run; the membership lasts as long as its
    // own, card, is among them.
    club->RefreshMemberShip({"card", "other"});
    EXPECT_TRUE(user->isMemberShip());
    club->RefreshMemberShip({});
    EXPECT_FALSE(user->isMemberShip());
}

TEST_F(Modules, TheDailyPackIsThereOnceADayAndWithACardForNothing) {
    SetRows("game_config", {{{"ID", "1"}, {"DAILY_IAP_PCK_REWARD_GIFT_1", "7"}, {"DAILY_IAP_PCK_REWARD_GIFT_2", "7"}}});
    SetRows("chest", {{{"ID", "7"}, {"ITEM_ID_1", "1"}, {"NUM_1", "10"}}});
    SetRows("daily_iap_pck_map", {{{"ID", "1"}, {"ITEM_1", "1"}, {"NUM_1", "1"}}});
    SetRows("iap_store", {{{"ID", "2001"}, {"TYPE", "daily_iap_pck"}}, {{"ID", "2003"}, {"TYPE", "daily_iap_pck"}}});
    StartLogic<NDailyPackLogic>();
    const auto daily = NGameRuntime::GetLogic<NDailyPackLogic>();
    daily->BuyDailyPack();
    EXPECT_EQ(user->GetCoins(), 0) << "offline";
    NGameRuntime::Instance()->SetHasLoggedIn(true);
    for (int i = 0; i < 2; ++i) daily->BuyDailyPack();
    // Two gifts of 10 coins from chest 7 and the 1 coin of the map make 21, paid once although
    // BuyDailyPack is called twice.
    EXPECT_EQ(user->GetCoins(), 21);
    // No card is held yet, so this pays nothing, and neither does buying the card itself.
    daily->ClaimByMonthlyCard();
    daily->BuyMonthlyCard(NDailyPackLogic::Kind::Downgrade);
    EXPECT_EQ(user->GetCoins(), 21);
    for (int i = 0; i < 2; ++i) daily->ClaimByMonthlyCard();
    // With the card one gift of 10 and the 1 coin are added, again once for two calls: 21 + 11 =
    // 32.
    EXPECT_EQ(user->GetCoins(), 32);
}

// --- What the shop shows --------------------------------------------------------------------------------------------

TEST_F(Shop, OpensWithWhatSuitsTheHighestPayment) {
    std::vector<Row> rows;
    const auto add = [&](const char* type, int id, const char* price, int recommended) {
        rows.push_back({{"ID", Text(id)},
                        {"TYPE", type},
                        {"IS_SHOW", "1"},
                        {"ORDER", Text(id)},
                        {"PURCHASE_DOLLAR", price},
                        {"RECOMMEND_ORDER_ANDROID", Text(recommended)}});
    };
    const char* prices[] = {"1.99", "4.99", "9.99", "19.99", "49.99"};
    for (int i = 0; i < 5; ++i) add("gem", 101 + i, prices[i], 0);
    for (int i = 0; i < 5; ++i) add("package", 11 + i, prices[i], 11 + i);
    add("member_card", 51, "4.99", 1);
    SetRows("iap_store", rows);
    SetRows("game_config", {{{"ID", "1"},
                             {"BOOSTER_PACK_1_IAP_ID", "11"},
                             {"BOOSTER_PACK_2_IAP_ID", "12"},
                             {"BOOSTER_PACK_3_IAP_ID", "13"},
                             {"BOOSTER_PACK_4_IAP_ID", "14"},
                             {"BOOSTER_PACK_5_IAP_ID", "15"},
                             {"MEMBER_CARD_RECOMMEND_LV", "9"},
                             {"MEMBER_CARD_RECOMMEND_MAX_TIME", "1000"}}});
    const auto shown = [] {
        const auto packs = ShopSelection::RecommendedPacks(ShopSelection::AllPacks());
        return Ids(packs) + "+ " + Ids(ShopSelection::RecommendedGems(ShopSelection::AllGems(), packs));
    };
    // Without a payment the two cheapest packages and the four cheapest gem packs are shown.
    EXPECT_EQ(shown(), "11 12 + 101 102 103 104 ");
    user->iapData().BuyProduct(104, 0);
    // Pack 104 costs 19.99, so packages start at that price with 14 and 15; gem packs go up from
    // 104 and then down from 103.
    EXPECT_EQ(shown(), "14 15 + 104 105 103 102 ");
    user->SetLevel(9);
    // From level 9 the card joins for 1000 seconds and takes the place of two gem packs, 103 and
    // 102.
    EXPECT_EQ(shown(), "14 15 51 + 104 105 ");
    Clock::Advance(1001);
    EXPECT_EQ(shown(), "14 15 + 104 105 103 102 ");
}
