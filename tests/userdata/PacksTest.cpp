// What is sold, and what players have bought.
#include "PlayerTest.h"
#include "analytics/EconomyRecords.h"
#include "core/time/NTimeUtils.h"
#include "engine/base/Log.h"
#include "events/battlepass/BattlePassEvents.h"
#include "events/shop/IapTableEntryExtension.h"
#include "events/shop/ShopEvents.h"
#include "events/shop/sale/NSalePackageHelper.h"
#include "match3/model/NM3UserData.h"
#include "tables/EventTables.h"
#include "tables/ItemTables.h"
#include "tables/ShopTables.h"
#include "ui/IIapPurchaseSuccessDialog.h"
#include "ui/ResourceEvents.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/EnergyData.h"
#include "userdata/ads/NAdData.h"
#include "userdata/festival/NFestivalData.h"
#include "userdata/mini/NHouseReturnData.h"
#include "userdata/queries/Items.h"
#include "userdata/queries/Packs.h"
#include "userdata/shop/NPiggyBankData.h"
#include "userdata/shop/NUserIAPData.h"

using namespace NGameTableTools;

namespace {

// Tests on this fixture write to the purchase history directly with BuyProduct or TriggerProduct
// and then ask the query functions about it. No purchase event is sent and no dialog opens, which
// is what Purchases adds on top.
struct Packs : PlayerTest {
    static auto Pack(int id) { return NTableManager::GetIapStoreByID(id); }
    static int Now() { return NTimeUtils::GetLocalNowTime(); }

    // A new game on a device in that zone.
    void StartIn(int zone, DateTime utc) {
        Loop::Reset();
        // The clock stands still at the given moment and moves only by Clock::Advance, so
        // countdowns can be compared to the second. The zone is passed as an offset in seconds, 8
        // becoming 28800.
        Clock::Stop(NTimeUtils::TotalSeconds(utc) * 1000, 1'000'000, zone * 3600);
        // The pointer has to move to the new player, because History() goes through it on each
        // call.
        user = &NGameRuntime::Instance()->CreateUserData();
    }
    NUserIAPData& History() { return user->iapData(); }
};

// Shows what was bought until the player closes it.
struct SuccessDialog : NGameDialogBase, IIapPurchaseSuccessDialog {
    DESCRIBED(SuccessDialog, NGameDialogBase)
public:
    void Init(TableRow<NTableIapStore> pack, const NChestUtils::Rewards& rewards,
              std::function<void()> callback) override {
        // This throws before the callback is stored, so in that case nobody can close the dialog
        // and the purchase has to go on without it.
        if (isBroken) throw std::runtime_error("on purpose");
        // Builds the text that tests compare, the pack's ID and then item and count of each
        // reward, as in "7: 2x200 5x60".
        shown = Format("{0}:", pack->Id);
        for (const auto& reward : rewards) shown += Format(" {0}x{1}", reward.ItemEntry->Id, reward.Count);
        // The callback is kept, not run, so that a test can look at the time before the player
        // closes the dialog and then call close() itself.
        close = std::move(callback);
    }
    std::string shown;
    std::function<void()> close;
    // Static because the dialog is created from its XML by the UI, so a test has no object to set
    // it on beforehand. The destructor of Purchases resets it for the next test.
    static inline bool isBroken = false;
};
DESCRIBE(SuccessDialog) {}

// Sends real purchase events through the running logic and writes down what follows as short
// words, which Seen() returns and clears. A "-" marks a counter that is paused, a "+" one that is
// updated again, "GEMx100" a grant and "fly2" the flight of item 2. The order of these words is
// part of what the tests check.
struct Purchases : Packs {
    Purchases() {
        SetRows("item", {{{"ID", "2"}, {"TYPE", "gem"}},
                         {{"ID", "5"}, {"TYPE", "unlimited_energy"}},
                         {{"ID", "40"}, {"TYPE", "no_ads"}},
                         {{"ID", "50"}, {"TYPE", "booster"}, {"TYPE_PARAM", "in_shuffle"}},
                         {{"ID", "52"}, {"TYPE", "festival_currency"}, {"TYPE_PARAM", "egg"}},
                         {{"ID", "60"}, {"TYPE", "furniture_package"}, {"TYPE_PARAM", "2;52"}},
                         {{"ID", "61"}, {"TYPE", "wrong"}}});
        SetRows("booster", {{{"ID", "in_shuffle"}}});
        // Slot 1 holds an item of an unknown type and slot 2 is empty. A reader of the chest has
        // to get past both to reach the four of item 52 in slot 3.
        SetRows("chest", {{{"ID", "3"}, {"ITEM_ID_1", "61"}, {"NUM_1", "1"}, {"ITEM_ID_3", "52"}, {"NUM_3", "4"}}});
        // Each of these names leads to the same SuccessDialog class, so Dialog() can cast
        // whichever was opened. Opened() tells them apart by name.
        for (const char* name :
             {"Main_Purchase_Success_Dialog", "Main_Purchase_Success_2_Dialog", "Main_Bank_Open_Dialog"})
            assets.Write(Format("Dialogs/{0}.xml", name), "<SuccessDialog/>");
        StartLogic();
        Frames(1);  // energy comes back
        // The item's parameter is written if it has one, otherwise its type, so a booster reads
        // "in_shufflex3" and gems read "GEMx100". A reason other than "iap" is appended, as in
        // "GEMx30:iap_bank".
        Note<NGB_SendAddItemBi>([](const auto& event) {
            const auto kind = static_cast<ItemType>(event.itemId);
            return Format("{0}x{1}{2}", event.itemParam.empty() ? ToText(kind) : event.itemParam, event.itemCount,
                          event.reason == "iap" ? "" : ":" + event.reason);
        });
        Note<FlyUserResourceAnim>([](const auto& event) {
            // There is no animation here to end the flight, so the handler reports its end at
            // once. Whatever waits for that would otherwise stay undone.
            if (event.onFinish) event.onFinish();
            return Format("fly{0}", event.itemId);
        });
        Note<UserResSyncPause>([](const auto& event) { return "-" + ToText(event.type); });
        Note<UserResSyncAnim>([](const auto& event) { return "+" + ToText(event.type); });
    }
    ~Purchases() override { SuccessDialog::isBroken = false; }

    // True only if the callback ran exactly once and with true. A refusal, a missing answer and a
    // second answer all give false. The callback refers to a local list, so an answer has to come
    // while Send runs.
    bool Buy(int id) {
        std::vector<bool> answers;
        Send(
            UserAcceptIAP{.id = id, .tranId = "t1", .callback = [&](bool isGranted) { answers.push_back(isGranted); }});
        return answers.size() == 1 && answers[0];
    }

    static std::string Opened() { return NUIManager::Instance()->LastTimePushDialogName(); }
    // Needs a SuccessDialog on top, since the result of the cast is dereferenced unchecked.
    static SuccessDialog& Dialog() { return *NUIManager::Instance()->GetTop().As<SuccessDialog>(); }

    AssetFolder assets;
};

}  // namespace

// --- The history ----------------------------------------------------------------------------------------------------

// The player's own calendar counts, wherever he lives.
TEST_F(Packs, OfTheDayAreBackAtLocalMidnight) {
    for (const int zone : {-8, 0, 8}) {
        // Subtracting the zone turns 1 o'clock local time into UTC. In zone 8 that is 17:00 on the
        // 13th, in zone -8 it is 9:00 on the 14th, so a reset at UTC midnight would fail here.
        StartIn(zone, DateTime(2023, 11, 14, 1).AddHours(-zone));  // 1 o'clock there
        SetRows("iap_store", {{{"ID", "5"}, {"BUY_LIMIT_TYPE", "2"}, {"BUY_MAX_NUM", "1"}}});
        History().BuyProduct(5, Now());
        EXPECT_TRUE(IsSoldOut(Pack(5))) << zone;
        // The countdown runs to the last second of the day, 23:59:59, not to midnight itself. From
        // 1:00 that makes 23 * 3600 - 1 = 82799 seconds.
        EXPECT_EQ(GetNextRefreshTimeCountdownByDay(Pack(5)), 23 * 3600 - 1);
        Clock::Advance(23 * 3600 - 1);
        EXPECT_TRUE(IsSoldOut(Pack(5))) << zone;
        // At 0 the pack is still sold out; it comes back one second later.
        EXPECT_EQ(GetNextRefreshTimeCountdownByDay(Pack(5)), 0);
        Clock::Advance(1);
        EXPECT_FALSE(IsSoldOut(Pack(5))) << zone;
        // The new day frees the daily limit but does not erase the purchase, so the total count
        // stays at 1.
        EXPECT_EQ(History().GetProductBuyCount(5), 1);
    }
}

TEST_F(Packs, AreOfferedForATimeAndUpToALimit) {
    SetRows("iap_store", {{{"ID", "1"}, {"TYPE", "package"}},
                          {{"ID", "2"}, {"TYPE", "limited"}},
                          {{"ID", "3"}, {"TYPE", "beginner"}, {"LIMITD_TIME", "100"}},
                          {{"ID", "4"}, {"TYPE", "package"}, {"BUY_LIMIT_TYPE", "1"}, {"BUY_MAX_NUM", "1"}}});
    const auto active = [&] {
        std::string ids;
        for (int id = 1; id <= 4; ++id)
            if (IsProductActive(Pack(id))) ids += std::to_string(id);
        return ids;
    };
    // Packs 1 and 4 are on offer without any trigger, while "limited" and "beginner" have to be
    // triggered for the player first.
    EXPECT_EQ(active(), "14");
    for (const int id : {2, 3}) {
        History().InitProduct(id, 0);
        History().TriggerProduct(id, Now());
    }
    // Pack 4 allows one purchase, so this one takes it off the list.
    History().BuyProduct(4, Now());
    EXPECT_EQ(active(), "123");
    Clock::Advance(99);
    // The 100 seconds of LIMITD_TIME count from the trigger, so 99 seconds later one is left.
    EXPECT_EQ(GetPackLeftTime(Pack(3)), 1);
    Clock::Advance(1);
    EXPECT_EQ(active(), "12");
    // Being inactive and being expired are one second apart: after exactly 100 seconds the pack is
    // no longer offered, but it expires only at 101. Pack 2 has no time limit in its row and stays
    // active throughout.
    EXPECT_FALSE(IsProductExpired(Pack(3)));
    Clock::Advance(1);
    EXPECT_TRUE(IsProductExpired(Pack(3)));

    History().RunProduct(3);
    History().ExpireProduct(3);
    // Expiring a pack leaves its running mark alone; StopProduct takes it away.
    EXPECT_TRUE(History().IsProductRunning(3));
    History().StopProduct(3);
    EXPECT_FALSE(History().IsProductRunning(3));
    EXPECT_EQ(History().GetProductPackLineState(4), 0);
    // An ID without any history gives -1, which keeps it apart from the 0 of a pack that was
    // bought.
    EXPECT_EQ(History().GetProductPackLineState(9), -1);
}

TEST_F(Packs, ForThoseWhoHavePaidComeOneAfterTheOther) {
    const auto row = [](const char* id, const char* order) {
        return Row{{"ID", id}, {"TYPE", "limit_repaypack"}, {"IS_SHOW", "1"}, {"PURCHASE_ORDER", order}};
    };
    // The rows are out of order on purpose, so the search has to go by PURCHASE_ORDER and not by
    // position. The gem pack must not be found at all.
    SetRows("iap_store", {row("15", "5"), row("12", "2"), row("13", "3"), {{"ID", "1"}, {"TYPE", "gem"}}});
    SetRows("game_config", {{{"ID", "1"}, {"REPAY_PACK_CD", "10"}}});
    // An order below the lowest gives the first pack and one above the highest gives the last: 0
    // finds 12 and 9 finds 15. An exact match such as 3 finds its own pack, but 4 lies in the gap
    // between 3 and 5 and finds none.
    for (const auto& [order, id] : {std::pair(0, 12), {3, 13}, {4, 0}, {9, 15}}) {
        const auto pack = History().GetLimitRepaypackByPurchaseOrder(order);
        EXPECT_EQ(pack ? pack->Id : 0, id) << order;
    }

    History().BuyProduct(12, Now());
    EXPECT_TRUE(History().IsPaidUser());
    // Buying a pack does not make it the active one; that takes TriggerProduct, which also resets
    // the paid mark.
    EXPECT_FALSE(History().GetCurrentActiveLimitRepaypack());
    History().TriggerProduct(12, Now());
    EXPECT_FALSE(History().IsPaidUser());  // it counts anew
    EXPECT_EQ(History().GetCurrentActiveLimitRepaypack()->Id, 12);
    Clock::Advance(10);
    // With REPAY_PACK_CD at 10, the pack has not yet disappeared after exactly 10 seconds, but it
    // has after 11.
    EXPECT_FALSE(History().GetLimitRepaypackLastDisappearEntry());
    Clock::Advance(1);
    EXPECT_EQ(History().GetLimitRepaypackLastDisappearEntry()->Id, 12);
}

TEST_F(Packs, AddUpToWhatThePlayerHasPaid) {
    SetRows("iap_store", {{{"ID", "1"}, {"PURCHASE_DOLLAR", "4.99"}},
                          {{"ID", "2"}, {"PURCHASE_DOLLAR", "9.99"}},
                          {{"ID", "3"}, {"PURCHASE_DOLLAR", "20"}, {"TYPE", "member_card"}}});
    History().BuyProduct(2, Now());
    Clock::Advance(5 * 86400);
    // ID 77 has no row and therefore no price, so it must add nothing. The total is 9.99 + 4.99 +
    // 4.99 = 19.97.
    for (const int id : {1, 1, 77}) History().BuyProduct(id, Now());
    EXPECT_FLOAT_EQ(user->GetSinglePurchaseMaxMoney(), 9.99f);
    // The purchase for 9.99 is five days old and falls outside a window of four, which leaves 4.99
    // as the largest.
    EXPECT_FLOAT_EQ(user->GetSinglePurchaseMaxMoneyByLatelyDays(4), 4.99f);
    EXPECT_FLOAT_EQ(user->GetSinglePurchaseMaxMoneyByActiveDays({20231114, 20231118}), 9.99f);
    EXPECT_FLOAT_EQ(user->GetTotalPurchaseMoney(), 19.97f);
    History().BuyProduct(3, Now());
    // A member card is left out of the total, yet its 20 dollars do count as the largest single
    // purchase.
    EXPECT_FLOAT_EQ(user->GetTotalPurchaseMoney(), 19.97f);
    EXPECT_FLOAT_EQ(user->GetSinglePurchaseMaxMoney(), 20);

    // Entries are time:price. The one whose time is no number and the empty ones between commas
    // are skipped without spoiling their neighbours.
    History().SetHistoryNotLimitRepaypackPayStr("100:1.99,x:2,,200:4.99,");
    // Both ends of the range are exclusive: a payment at 100 is missing from 100 to 300 and from
    // 99 to 100, but found from 99 to 201.
    EXPECT_EQ(History().GetPriceListByTime(100, 300), std::vector{4.99f});
    EXPECT_EQ(History().GetPriceListByTime(99, 201), (std::vector{1.99f, 4.99f}));
    EXPECT_TRUE(History().GetPriceListByTime(99, 100).empty());
}

TEST_F(Packs, KeepFestivalRoomsForGood) {
    SetRows("house", {{{"ID", "9"}, {"ROOM_1", "1"}, {"ROOM_2", "2"}, {"ROOM_3", "3"}}});
    // Only the pack in room 2 carries the reserve mark. Room 1 has a pack without it and room 3
    // has none, so both stay false even after everything was bought.
    SetRows("festival", {{{"ID", "autumn"},
                          {"FESTIVAL_HOUSE_ID", "9"},
                          {"FURNITURE_PACKAGE_ROOM1_ID_1", "11"},
                          {"FURNITURE_PACKAGE_ROOM2_ID_2", "22"},
                          {"FURNITURE_PACKAGE_ROOM2_RESERVE_2", "1"}}});
    SetRows("iap_store", {{{"ID", "11"}}, {{"ID", "22"}}});
    EXPECT_FALSE(History().HasBoughtFestivalRoomReservePack(2));
    for (const int id : {11, 22}) History().BuyProduct(id, Now());
    EXPECT_FALSE(History().HasBoughtFestivalRoomReservePack(1));
    EXPECT_TRUE(History().HasBoughtFestivalRoomReservePack(2));
    EXPECT_FALSE(History().HasBoughtFestivalRoomReservePack(3));
}

TEST_F(Packs, AreListedInTheirOrder) {
    const auto row = [](const char* id, const char* type, const char* order, const char* isShow = "1") {
        return Row{{"ID", id}, {"TYPE", type}, {"ORDER", order}, {"IS_SHOW", isShow}};
    };
    const auto ids = [](const std::vector<TableRow<NTableIapStore>>& packs) {
        std::string text;
        for (const auto& pack : packs) text += std::to_string(pack->Id) + " ";
        return text;
    };
    SetRows("iap_store", {row("1", "beginner", "2"), row("2", "beginner", "2"), row("3", "beginner", "1"),
                          row("4", "beginner", "0", "0"), row("5", "member_card", "1")});
    // Sorted by ORDER, with equal orders left as they stand in the table: 3 comes first, then 1
    // before 2. Pack 4 would lead with order 0 but is not shown.
    EXPECT_EQ(ids(GetBeginnerPackEntries()) + ids(GetMemberCardEntries()), "3 1 2 5 ");
    SetRows("iap_store", {row("6", "beginner", "1"), row("7", "member_card", "1")});
    EXPECT_EQ(ids(GetBeginnerPackEntries()) + ids(GetMemberCardEntries()), "6 5 ");  // a card on offer stays
}

// --- Prices ---------------------------------------------------------------------------------------------------------

TEST_F(Packs, ShowThePriceBeforeTheirDiscount) {
    struct {
        // The old price is the price divided by the share left after the discount, then moved to a
        // usual price ending. So 4.99 at 20 percent is 4.99 / 0.8 = 6.2375, shown as $6.49, while
        // 5 at 50 percent stays at a plain $10. At 100 percent nothing is left to divide by, and
        // the old price is empty.
        const char *price, *percent, *shown, *before;
    } const cases[] = {{"4.99", "50", "$4.99", "$9.99"}, {"1.99", "60", "$1.99", "$4.99"},
                       {"4.99", "20", "$4.99", "$6.49"}, {"2.99", "25", "$2.99", "$3.99"},
                       {"5", "50", "$5", "$10"},         {"3.5", "0", "$3.5", "$3.49"},
                       {"4.99", "100", "$4.99", ""}};
    for (const auto& [price, percent, shown, before] : cases) {
        SetRows("iap_store", {{{"ID", "1"}, {"PURCHASE_DOLLAR", price}, {"EXTRA_PERCENT", percent}}});
        std::string now, old;
        GetSalePackPrice(Pack(1), now, old);
        EXPECT_EQ(now + old, std::string(shown) + before);
    }
    // Amounts of currency go up to the next multiple of 50: 999 / 0.9 = 1110 becomes 1150, and
    // 1250 stays because it already is one.
    for (const auto& [count, percent, before] :
         {std::tuple("1000", "20", "1250"), {"999", "10", "1150"}, {"1260", "0", "1300"}, {"1250", "0", "1250"}}) {
        SetRows("sale_package", {{{"ID", "1"}, {"CURRENCY_NUM", count}, {"EXTRA_PCT", percent}}});
        EXPECT_EQ(GetSalePackPrice(NTableManager::GetSalePackageByID(1)), before);
    }
}

TEST_F(Packs, OfASaleSuitWhatThePlayerHasPaid) {
    SetRows("festival", {{{"ID", "autumn"}, {"OPEN_RANK_PACK", "1"}}, {{"ID", "plain"}}});
    SetRows("festival_rank_pack",
            {{{"ID", "1"}, {"RANK_PAYMENT_1", "1;5"}, {"RANK_PAYMENT_2", "x"}, {"RANK_PAYMENT_3", "5;-1"}}});
    // A band includes its lower end, so 5 belongs to "5;-1", where -1 leaves the top open. The
    // unreadable "x" is passed over but keeps its place, which is why the result is 2 and not 1.
    // Somebody who has paid nothing gets the first band.
    const auto band = NSalePackageHelper::TryGetFestivalRankPackIndexByMaxMoney;
    EXPECT_EQ(band("autumn", 4.99f), 0);
    EXPECT_EQ(band("autumn", 5), 2);
    EXPECT_EQ(band("autumn", 0), 0);
    EXPECT_EQ(band("plain", 5), -1);

    SetRows("iap_store", {{{"ID", "1"}, {"PURCHASE_DOLLAR", "9.99"}}});
    NFestivalData& data = user->festivalData();
    data.RecordSaleRankPackFesIdAndIndex("plain");
    data.RecordSaleRankPackFesIdAndIndex("autumn");
    History().BuyProduct(1, Now());
    // The player has now paid 9.99, which would put him in band 2, but the band recorded first for
    // this festival stays.
    data.RecordSaleRankPackFesIdAndIndex("autumn");
    EXPECT_EQ(data.GetSalePackConfigIndex("autumn"), 0);
    EXPECT_EQ(data.GetSalePackConfigIndex("plain"), -1);
}

// --- Purchases ------------------------------------------------------------------------------------------------------

TEST_F(Purchases, GiveEverythingAtOnceAndShowItAfterwards) {
    SetRows("iap_store", {{{"ID", "7"},
                           {"TYPE", "package"},
                           {"FIRST_DOUBLE", "1"},
                           {"GEM_NUM", "100"},
                           {"UNLIMITED_ENERGY", "60"},
                           {"IN_SHUFFLE", "3"},
                           {"IN_ONE_ERASE", "3"},
                           {"ITEM_ID", "50"},
                           {"ITEM_NUM", "2"},
                           {"CHEST_ID", "3"}}});
    EXPECT_TRUE(Buy(7));
    // First purchase: FIRST_DOUBLE turns 100 gems into 200. IN_ONE_ERASE has neither a booster row
    // nor an item here, so it is granted nowhere, and neither is the chest's item of unknown type.
    EXPECT_EQ(Seen(),
              "-GEM GEMx200 -UNLIMITED_ENERGY UNLIMITED_ENERGYx60 -BOOSTER in_shufflex3 "
              "-FESTIVAL_CURRENCY eggx4 ");
    EXPECT_EQ(user->GetGems(), 200);
    EXPECT_EQ(user->energyData().unlimitedEnergyRemainingTime(), 60);
    // Three from the IN_SHUFFLE column and two from ITEM_ID 50 are the same booster. The dialog
    // adds them up to 50x5.
    EXPECT_EQ(user->m3UserData().GetBoosterCount("in_shuffle"), 5);
    EXPECT_EQ(user->GetFestivalCurrencys("egg"), 4);
    EXPECT_EQ(Opened() + Dialog().shown, "Main_Purchase_Success_Dialog7: 2x200 5x60 50x5 52x4");

    Frames(10);
    // Everything is already in the save, but the counters on screen wait for the dialog to close.
    EXPECT_EQ(Seen(), "");
    Dialog().close();
    Frames(12);
    EXPECT_EQ(Seen(),
              "+GEM fly2 +UNLIMITED_ENERGY fly5 +BOOSTER fly50 +BOOSTER fly50 "
              "+FESTIVAL_CURRENCY fly52 ");

    EXPECT_TRUE(Buy(7));
    // The doubling is used up, so this time 100 gems are added to the 200.
    EXPECT_EQ(user->GetGems(), 300);
    EXPECT_EQ(Dialog().shown, "7: 2x100 5x60 50x5 52x4");
}

// Otherwise the player would not see what he has paid for.
TEST_F(Purchases, UpdateTheCountersAlsoWithoutADialog) {
    SetRows("iap_store", {{{"ID", "7"}, {"TYPE", "gem"}, {"GEM_NUM", "100"}}});
    SuccessDialog::isBroken = true;
    EXPECT_TRUE(Buy(7));
    Frames(1);
    // Init threw, so no flight was started and the gem counter is simply released.
    EXPECT_EQ(Seen(), "-GEM GEMx100 +GEM ");
    Assets::SetFolders({});  // there is none
    EXPECT_TRUE(Buy(7));
    Frames(12);
    EXPECT_EQ(Seen(), "-GEM GEMx100 +GEM fly2 ");
}

TEST_F(Purchases, AreOnTheDiskAtOnce) {
    const DeviceFolder folder;
    SetRows("iap_store", {{{"ID", "7"}, {"GEM_NUM", "100"}}});
    EXPECT_TRUE(Buy(7));
    NUserData later;
    NUserDataLogic::LoadFromLocal(later);
    // Nothing in the test asks for saving, so a second player loaded from the device sees the
    // purchase only if buying it wrote the save.
    EXPECT_EQ(later.GetGems(), 100);
    EXPECT_EQ(later.iapData().GetProductBuyCount(7), 1);
}

// A buyer without an answer would get his pack once more.
TEST_F(Purchases, AreAnsweredWhateverGoesWrongBehindTheGrant) {
    SetRows("iap_store", {{{"ID", "7"}, {"GEM_NUM", "50"}}});
    // Without a row of game_config, whatever reads the settings after the grant finds nothing.
    SetRows("game_config", {});
    EXPECT_TRUE(Buy(7));
    EXPECT_EQ(user->GetGems(), 50);
}

// Nothing counts as bought that was not granted.
TEST_F(Purchases, ThatCannotBeGrantedAreRefused) {
    SetRows("iap_store", {{{"ID", "7"}, {"TYPE", "house_return"}, {"GEM_NUM", "1"}},
                          {{"ID", "8"}, {"TYPE", "bank"}, {"GEM_NUM", "1"}},
                          {{"ID", "9"}, {"PRODUCT_TYPE", "1"}, {"GEM_NUM", "1"}}});
    // Four ways to be refused: 6 has no row, 7 has no returned festival, 8 has no bought amount in
    // the piggy bank, and 9 has PRODUCT_TYPE 1. The gem in each existing row would show up in
    // Seen() if it were granted after all.
    for (const int id : {6, 7, 8, 9}) EXPECT_FALSE(Buy(id)) << id;
    EXPECT_EQ(Seen(), "");
    EXPECT_FALSE(History().IsPaidUser());
}

TEST_F(Purchases, AreHandedToTheirFeatures) {
    SetRows("iap_store", {{{"ID", "7"}, {"TYPE", "battlepass_pack"}, {"GEM_NUM", "1"}},
                          {{"ID", "8"}, {"TYPE", "daily_iap_pck"}, {"GEM_NUM", "1"}},
                          {{"ID", "9"}, {"TYPE", "member_card"}, {"PRODUCT_TYPE", "2"}}});
    SetRows("membership", {{{"ID", "1"}, {"IAP_ID", "9"}}});
    Note<AcceptBattlePassPackBuy>([](const auto& event) { return "pass" + std::to_string(event.iapId); });
    Note<AcceptDailyPackPurchase>([](const auto& event) { return "daily" + std::to_string(event.iapId); });
    Note<IAP_PurchaseSubscriptionSuccess>([](const auto& event) { return event.firstPurchase ? "first" : "again"; });
    for (const int id : {7, 8, 9, 9}) EXPECT_TRUE(Buy(id));
    // The battle pass pack grants its gem and then tells its feature. The daily pack only sends
    // its event, so its gem is absent, but the purchase is still recorded. The second purchase of
    // the subscription is no longer the first.
    EXPECT_EQ(Seen(), "-GEM GEMx1 pass7 daily8 first again ");
    EXPECT_EQ(History().GetProductBuyCount(8), 1);
}

TEST_F(Purchases, EmptyThePiggyBank) {
    SetRows("bank", {{{"ID", "1"}, {"BANK_CURRENCY", "2"}}});
    SetRows("iap_store", {{{"ID", "7"}, {"TYPE", "bank"}}});
    NPiggyBankData& bank = user->piggyBankData();
    bank.FromJson(JsonNode::Parse(R"({"_currencyNum":"30","_bankId":"1"})"));
    // The amount has to be recorded before the bank is cleared, since the 30 gems granted below
    // come from that record and not from the emptied bank.
    bank.RecordBuyCurrency();
    bank.ClearBank(true);  // its event ends while the player pays
    Note<BankIAPBought>([](const auto&) { return "bought"; });
    EXPECT_TRUE(Buy(7));
    EXPECT_EQ(Seen(), "-GEM GEMx30:iap_bank bought ");
    EXPECT_EQ(Opened(), "Main_Bank_Open_Dialog");
}

TEST_F(Purchases, OfAReturnedFestivalStandForItsOwn) {
    SetRows("house_return", {{{"ID", "1"}, {"FURNITURE_ROOM1_PCK_IAP_ID_2", "7"}, {"CURRENCY_PCK_IAP_ID_1", "8"}}});
    SetRows("festival", {{{"ID", "autumn"}, {"FURNITURE_PACKAGE_ROOM1_ID_2", "71"}, {"CURRENCY_PCK_IAP_1", "81"}}});
    SetRows("iap_store", {{{"ID", "7"}, {"TYPE", "house_return"}},
                          {{"ID", "8"}, {"TYPE", "house_return"}},
                          {{"ID", "71"}, {"TYPE", "festival"}, {"ITEM_ID", "60"}, {"ITEM_NUM", "1"}},
                          {{"ID", "81"}, {"TYPE", "festival"}, {"GEM_NUM", "5"}, {"FIRST_DOUBLE", "1"}}});
    user->HouseReturnData().FromJson(JsonNode::Parse(R"({"_houseReturnId":"1","_festivalId":"autumn"})"));
    EXPECT_TRUE(Buy(7));
    // Pack 7 stands in the second furniture column of room 1, so the same column of the festival
    // gives pack 71. Its item 60 is a package of items 2 and 52, one of each.
    EXPECT_EQ(Seen(), "GEMx1 eggx1 ");
    EXPECT_EQ(Opened(), "Main_Festival_Furniture_Package_Award_Dialog");
    EXPECT_TRUE(Buy(8));
    EXPECT_TRUE(Buy(8));
    // The contents come from pack 81, but the first-purchase doubling is counted on pack 8: 5 gems
    // become 10 once, then stay 5.
    EXPECT_EQ(Seen(), "-GEM GEMx10 -GEM GEMx5 ");
    EXPECT_EQ(Opened(), "Main_Purchase_Success_2_Dialog");
    EXPECT_EQ(History().GetProductBuyCount(8), 2);
    EXPECT_EQ(History().GetProductBuyCount(81), 0);
}

TEST_F(Purchases, OfGemsBringAPresentDuringAFestival) {
    SetRows(
        "festival",
        {Festival("always", "2000-01-01", "2100-01-01",
                  {{"IAP_GEM_GIVEAWAY_ID", "52"}, {"IAP_GEM_GIVEAWAY_NUM", "8"}, {"IAP_GEM_GIVEAWAY_TIMES", "1"}})});
    SetRows("iap_store", {{{"ID", "7"}, {"TYPE", "gem"}, {"GEM_NUM", "1"}}});
    NGameRuntime::Instance()->SetHasLoggedIn(true);
    EXPECT_TRUE(Buy(7));
    EXPECT_EQ(Seen(), "-GEM GEMx1 -FESTIVAL_CURRENCY eggx8:iap_festival_gift ");
    EXPECT_TRUE(Buy(7));
    // IAP_GEM_GIVEAWAY_TIMES is 1, so the second purchase brings no present.
    EXPECT_EQ(Seen(), "-GEM GEMx1 ");
}

TEST_F(Purchases, EndTheInterstitials) {
    SetRows("iap_store", {{{"ID", "7"}, {"PURCHASE_DOLLAR", "5"}}});
    const auto start = [&](const char* rule) {
        SetRows("game_config", {{{"ID", "1"},
                                 {"PURCHASE_REMOVE_ADS", rule},
                                 {"PURCHASE_REMOVE_ADS_PAYMENT", "10"},
                                 {"PURCHASE_REMOVE_ADS_TIME", "600"}}});
    };
    start("0");
    EXPECT_TRUE(Buy(7));
    EXPECT_FALSE(user->IsAdFree());
    start("1");
    // No new purchase was made, so under rule 1 the earlier one must count.
    EXPECT_TRUE(user->IsAdFree());
    start("2");
    EXPECT_FALSE(user->IsAdFree());
    // Without clearing, the next purchase would bring the sum to 10 and skip the timed stage. Now
    // 5 of the required 10 dollars give 600 seconds without ads, and the second 5 end them for
    // good.
    History().OnDebugBuyClear();
    EXPECT_TRUE(Buy(7));
    EXPECT_EQ(user->GetNoAdsTimeCountDown(), 600);
    EXPECT_EQ(Seen(), "NO_ADSx600:no_inter_iap ");
    EXPECT_TRUE(Buy(7));
    EXPECT_TRUE(user->AdData().IsAdFree());
    EXPECT_EQ(Seen(), "");
}

// Columns whose booster or item is missing would be sold without being granted.
TEST_F(Purchases, GiveWhatThePacksOfTheGamePromise) {
    for (const char* table :
         {"iap_store", "item", "booster", "chest", "bank", "festival", "house_return", "membership"})
        LoadGameRows(table);
    for (const auto& pack : NTableManager::GetIapStore().entries()) {
        const long long gems = user->GetGems();
        // Empties the notes, so that only this pack's grants are searched below.
        Seen();
        if (!Buy(pack.Id)) {
            EXPECT_TRUE(pack.Type == "house_return" || pack.Type == "battle_pass" || pack.Type == "bank") << pack.Id;
            continue;
        }
        // These two are handed on to their features by event, so their contents are not looked for
        // here.
        if (pack.Type == IAP_TYPE_DAILY_PACK || pack.Type == "battlepass_pack") continue;
        // At least, not exactly, because doubling can add more gems than the column says.
        EXPECT_GE(user->GetGems() - gems, pack.GemNum) << pack.Id;
        // The spaces around both texts make whole words match, so "in_shufflex3" is not found
        // inside "in_shufflex30".
        const std::string granted = " " + Seen();
        IapTableEntryExtension::ForAllBoosters(pack, [&](const char* booster, int count) {
            const bool isEnergy = std::string_view(booster) == "unlimited_energy";
            const std::string gift = Format(" {0}x{1} ", isEnergy ? "UNLIMITED_ENERGY" : booster, count);
            if (count > 0) EXPECT_NE(granted.find(gift), std::string::npos) << pack.Id << booster;
        });
    }
}
