// What a festival sells for its currency, and the presents that it hides in furniture.
#include "events/festival/FestivalEvents.h"
#include "events/festival/gifts/NFestivalGiftLogic.h"
#include "events/festival/offers/NFestivalIapPackageHelper.h"
#include "events/shop/sale/IapExFesSalePack.h"
#include "events/shop/sale/NSalePackageData.h"
#include "events/shop/sale/NSalePackageHelper.h"
#include "events/shop/sale/NSalePackageLogic.h"
#include "events/shop/sale/SaleEvents.h"
#include "home/rooms/FurnitureEvents.h"
#include "home/rooms/NFurnitureGroupData.h"
#include "home/rooms/NOwnedHousesData.h"
#include "home/rooms/NRoomData.h"
#include "match3/model/NEraseRuntimeData.h"
#include "tables/EventTables.h"
#include "tables/HomeTables.h"
#include "tables/ShopTables.h"
#include "userdata/PlayerTest.h"
#include "userdata/Wallet.h"
#include "userdata/festival/NFestivalData.h"
#include "userdata/queries/Packs.h"
#include "userdata/shop/NUserIAPData.h"

namespace {

struct FestivalOffer : PlayerTest {
    // These are the ids of the festival's currency in the wallet and of the room whose furniture
    // packs are tested.
    static constexpr int blossoms = 33, terrace = 206;

    FestivalOffer() {
        for (const char* table : {"festival", "festival_rank_pack", "sale_package", "iap_store", "item", "booster",
                                  "house", "room", "furniture_group", "furniture", "game_config", "feature"})
            LoadGameRows(table);
        SetClock("2027-04-01 12:00:00");
        // The save is created anew after the tables are loaded and the clock is set. The pointer
        // has to follow, or the tests would go on with the earlier save.
        user = &NGameRuntime::Instance()->CreateUserData();
        user->SetLevel(40);
        NGameRuntime::Instance()->SetHasLoggedIn(true);
        StartLogic();
    }
    // Counts what was bought for currency of package 2, the id that the first two tests use.
    int Sales() const { return user->salePackageData().GetPackageBuyCount(2); }
};

}  // namespace

TEST_F(FestivalOffer, HalfOfTheSaleIsPaidWithCurrencyOnce) {
    StartLogic<NSalePackageLogic>();
    const auto sale = NSalePackageHelper::GetCurrentSalePackage();
    ASSERT_EQ(sale->Id, 2);
    const auto buy = [&] { Send(SalePackBuy::Create(sale->Id)); };
    const long long coins = user->GetCoins();

    // One short of the price, so the purchase is refused and the balance stays.
    Wallet::Add(blossoms, sale->CurrencyNum - 1, "test");
    buy();
    EXPECT_EQ(Sales(), 0);
    // Together with the first sum this makes exactly twice the price. After one purchase a full
    // price is left, so it is the limit of one and not an empty wallet that stops the second.
    Wallet::Add(blossoms, sale->CurrencyNum + 1, "test");
    buy();
    buy();
    EXPECT_EQ(Sales(), 1);
    EXPECT_EQ(Wallet::Balance(blossoms), sale->CurrencyNum);
    EXPECT_EQ(user->GetCoins(), coins + sale->GetItemNumByIndex(0));
    EXPECT_FALSE(NSalePackageHelper::IsSalePackageSoldOut());  // there is still the other half
    // The other half is sold for real money under its own product id, and only both purchases
    // together make the sale sold out.
    user->iapData().BuyProduct(sale->IapPckId, NTimeUtils::GetLocalNowTime());
    EXPECT_TRUE(NSalePackageHelper::IsSalePackageSoldOut());
}

TEST_F(FestivalOffer, NobodyPaysForASaleOfWhichAPartIsGone) {
    // Item 99999 stands for the part that is gone. The price of 10 is well covered by 50, so only
    // the missing item can be the reason for the refusal, and the first item isn't sold alone
    // either.
    SetRows("sale_package", {{{"ID", "2"},
                              {"CURRENCY_ID", "33"},
                              {"CURRENCY_NUM", "10"},
                              {"ITEM_ID_1", "1"},
                              {"ITEM_NUM_1", "5"},
                              {"ITEM_ID_2", "99999"},
                              {"ITEM_NUM_2", "1"}}});
    StartLogic<NSalePackageLogic>();
    Wallet::Add(blossoms, 50, "test");
    Send(SalePackBuy::Create(2));
    EXPECT_EQ(Sales(), 0);
    EXPECT_EQ(Wallet::Balance(blossoms), 50);
}

// The winter festival sells two packs in stages, which follow from what somebody has paid when it began.
TEST_F(FestivalOffer, StagesStayAsTheyWereChosen) {
    SetClock("2026-12-28 12:00:00");
    const auto stages = [] {
        std::string ids;
        for (const auto& pack : NSalePackageHelper::GetSaleRankPckIapList(NTableManager::GetFestivalByID("winter")))
            ids += std::to_string(pack->Id) + " ";
        return ids;
    };
    // Nothing is on sale before the logic has run: the stages are chosen when it hears of the
    // festival's state.
    EXPECT_FALSE(NSalePackageHelper::IsActiveSaleRankPack());
    StartLogic<NSalePackageLogic>();
    Send(FestivalStateUpdated());
    EXPECT_TRUE(NSalePackageHelper::IsActiveSaleRankPack());
    EXPECT_EQ(stages(), "71 72 ");
    user->iapData().BuyProduct(6, NTimeUtils::GetLocalNowTime());  // the dearest there is
    // The same event that chose the stages comes again after a large payment. The choice made at
    // the beginning has to hold, or the packs would change under the player's eyes.
    Send(FestivalStateUpdated());
    EXPECT_EQ(stages(), "71 72 ");
    user->iapData().BuyProduct(71, NTimeUtils::GetLocalNowTime());
    // One stage bought leaves the other on sale; the festival is sold out only after both.
    EXPECT_FALSE(NSalePackageHelper::IsSalePackageSoldOut());
    user->iapData().BuyProduct(72, NTimeUtils::GetLocalNowTime());
    EXPECT_TRUE(NSalePackageHelper::IsSalePackageSoldOut());
}

TEST_F(FestivalOffer, TwoPlacesHideAPresentEachDay) {
    auto& houses = user->ownedHouses();
    // The rooms are unlocked before the logic starts, because the places for the presents depend
    // on what the player owns.
    for (const int room : {1, 205}) houses.forceUnlockRoom(room, false, false);
    StartLogic<NFestivalGiftLogic>();
    auto& gifts = user->festivalGiftData();
    const auto today = [&] {
        // The presents are hidden in the course of some frames, so the list is read only after
        // these.
        Frames(20);
        std::string found;
        for (const auto& gift : gifts.giftList()) found += std::to_string(gift.furnitureGroupId) + " ";
        return found;
    };
    const std::string first = today();
    EXPECT_EQ(first, "20503 101 ");  // the dearest that the festival has, and something in the newest room
    EXPECT_TRUE(gifts.opend());

    const auto buy = [](int room, int group) {
        std::string answers;
        // The listener answers through the callback while Send is still running; an answer that
        // came later would be missing from the returned text.
        Send(BuyFurnitureGroupSuccess::Create(room, group, [&](bool isGift) { answers += isGift ? "yes" : "no"; }));
        return answers;
    };
    EXPECT_EQ(buy(205, 20501), "no");
    EXPECT_EQ(buy(1, 101), "yes");
    // The present in 101 was found by the purchase before, so the same place has nothing more to
    // give. The one in 20503 is still hidden.
    EXPECT_EQ(buy(1, 101), "no");
    EXPECT_FALSE(gifts.IsGiftAllGot());
    // A found present stays in the day's list, and no new place is chosen to replace it before the
    // next day.
    EXPECT_EQ(today(), first);
    Clock::Advance(86'400);
    EXPECT_NE(today(), first);

    SetClock("2027-05-01 12:00:00");  // it is over
    // Called for its frames alone, in which the logic notices that the festival is over.
    today();
    EXPECT_FALSE(gifts.opend());
}

TEST_F(FestivalOffer, ALostLevelOffersWhatIsLeftOfTheSale) {
    const auto offered = [] {
        std::vector<std::shared_ptr<IapExNormal>> offers;
        IapExFesSalePack::GetShowPackageEntries(NEraseRuntimeData(40, {}), offers);
        std::string ids;
        for (const auto& offer : offers) ids += offer->IapEntry->Name + " ";
        return ids;
    };
    EXPECT_EQ(offered(), "blossom_sale ");
    // Once product 100 is bought, nothing is left to offer after a lost level.
    user->iapData().BuyProduct(100, NTimeUtils::GetLocalNowTime());
    EXPECT_EQ(offered(), "");
}

TEST_F(FestivalOffer, FurnitureBelongsToThePacksOfItsRoom) {
    using Helper = NFestivalIapPackageHelper;
    const auto packs = Helper::GetCurrentFestivalFurniturePackage(NTableManager::GetRoomByID(terrace));
    // This has to stop the test on failure, since both packs are reached by index below.
    ASSERT_EQ(packs.size(), 2u);
    EXPECT_EQ(packs[1].places, (std::vector{20603, 20604}));
    EXPECT_TRUE(Helper::IsFurnitureBelongsToFurniturePackage(2060104, packs[1].pack));
    // The same piece is looked up in both packs: sharing the room isn't enough, it must belong to
    // the pack itself.
    EXPECT_FALSE(Helper::IsFurnitureBelongsToFurniturePackage(2060104, packs[0].pack));
    EXPECT_FALSE(Helper::KeepsRoom(packs[0].pack->Id));
    EXPECT_TRUE(Helper::KeepsRoom(packs[1].pack->Id));
    EXPECT_TRUE(Helper::GetCurrentFestivalFurniturePackage(NTableManager::GetRoomByID(1)).empty());
}
