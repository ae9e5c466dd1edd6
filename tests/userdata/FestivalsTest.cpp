// Festivals, and what the save keeps of them.
#include "PlayerTest.h"
#include "events/festival/NFestivalHelper.h"
#include "home/rooms/NOwnedHousesData.h"
#include "tables/EventTables.h"
#include "tables/HomeTables.h"
#include "userdata/festival/NFestivalData.h"
#include "userdata/festival/NFestivalGiftData.h"
#include "userdata/mini/NHouseReturnData.h"
#include "userdata/queries/Festivals.h"

using namespace NGameTableTools;

namespace {

// Puts festivals into the tables, moves the clock, and asks which festival runs, what it pays,
// what its rooms still cost and which gifts it offers. Answers come from two sides:
// NFestivalHelper combines tables and time with the save, while data and gifts are the saved
// records themselves, shared with user. SetRows replaces a whole table, so a test that sets
// "festival" loses the three rows of the constructor. GoTo takes a day and an hour and has to come
// before the question, since the answers depend on the time.
struct Festivals : PlayerTest {
    Festivals() : data(user->festivalData()), gifts(user->festivalGiftData()) {
        // The tests below rest on these terms: overtime can be bought for 24 hours after the end,
        // lasts 3 days and doubles the currency, and an offered piece of furniture is held back
        // for 3 days.
        const Row terms{{"OVERTIME_IAP_HOURS", "24"},
                        {"OVERTIME_DAYS", "3"},
                        {"OVERTIME_CURRENCY_MULTIPLE", "2"},
                        {"FURNITURE_GIFT_RANDOM_CD_TIME", "3"}};
        SetRows("festival", {Festival("past", "2023-11-01", "2023-11-10", terms),
                             Festival("autumn", "2023-11-10", "2023-11-20", terms),
                             Festival("later", "2023-11-25", "2023-11-30", terms)});
    }

    // References into the save of the base fixture, which is constructed before them; what the
    // tests change through user shows here at once.
    NFestivalData& data;
    NFestivalGiftData& gifts;
};

}  // namespace

TEST_F(Festivals, BelongToTheirHousesAndRooms) {
    // No row follows for house 8, so "homeless" counts as a festival but has no house to be found.
    SetRows("festival", {{{"ID", "a"}, {"FESTIVAL_HOUSE_ID", "9"}},
                         {{"ID", "b"}, {"FESTIVAL_HOUSE_ID", "9"}},
                         {{"ID", "homeless"}, {"FESTIVAL_HOUSE_ID", "8"}}});
    SetRows("house", {{{"ID", "9"}, {"ROOM_1", "301"}, {"ROOM_3", "1"}}});
    SetRows("room", {{{"ID", "301"}, {"TYPE", "festival"}}, {{"ID", "1"}, {"TYPE", "main"}}});
    const auto room = [](int id) { return NTableManager::GetRoomByID(id); };
    // Two festivals share house 9, and the lookups settle the tie differently: by room or by house
    // the first row wins, "a", while the id for a room id comes from the last row, "b".
    EXPECT_EQ(GetFestivalForRoom(room(301))->Id, "a");
    EXPECT_EQ(GetFestivalIdForRoomId(301), "b");
    EXPECT_EQ(GetFestivalForFestivalHouse(9)->Id, "a");
    EXPECT_EQ(GetFestivalHouse("b")->Id, 9);
    EXPECT_FALSE(GetFestivalHouse("homeless"));
    // Room 1 stands in the same house, but its type is "main", so it belongs to no festival. The
    // lookup by id answers this with an empty string, the other one with null.
    EXPECT_FALSE(GetFestivalForRoom(room(1)));
    EXPECT_EQ(GetFestivalIdForRoomId(1), "");
    EXPECT_EQ(GetFestivals().size(), 3u);

    // The lookups have to follow a replaced table. An index kept from the old rows would still
    // answer "b".
    SetRows("festival", {{{"ID", "a"}, {"FESTIVAL_HOUSE_ID", "9"}}});
    EXPECT_EQ(GetFestivalIdForRoomId(301), "a");
    EXPECT_EQ(GetFestivals().size(), 1u);
}

TEST_F(Festivals, RunFromFiveOClockToFiveOClock) {
    // The start counts and the end does not: autumn runs from the 10th at 05:00 until just before
    // the 20th at 05:00. The latest festival lags behind: on the 10th at 05:00 it is still "past",
    // a day later "autumn". On the 25th autumn's end is five days back, and "later" is the latest
    // an hour after it began.
    const std::tuple<int, int, const char*, const char*> cases[] = {
        {10, 4, "past", "past"},     {10, 5, "autumn", "past"}, {11, 5, "autumn", "autumn"},
        {20, 4, "autumn", "autumn"}, {20, 5, "", "autumn"},     {25, 6, "later", "later"}};
    for (const auto& [day, hour, running, latest] : cases) {
        GoTo(day, hour);
        EXPECT_EQ(NFestivalHelper::CurrentRunningFestival(), running) << day << ":" << hour;
        EXPECT_EQ(NFestivalHelper::LatestFestival(), latest) << day << ":" << hour;
    }
}

TEST_F(Festivals, GiveMoreCurrencyForTheLevelAndInABoughtOvertime) {
    data.SetFestivalId("autumn");
    data.SetFestivalCurrencyMultiple(1.5f);
    GoTo(15, 12);
    EXPECT_EQ(data.festivalCurrencyMultiple(), 1.5f);
    // Seven hours after the end the stored 1.5 is still there but no longer applies, so the
    // multiple falls to 1. A house return that is being played makes it count again.
    GoTo(20, 12);
    EXPECT_EQ(data.festivalCurrencyMultiple(), 1);
    user->HouseReturnData().SetState(NHouseReturnData::EventState::PLAY);
    EXPECT_EQ(data.festivalCurrencyMultiple(), 1.5f);

    // Still within the 24 hours after the end, so the purchase works and the festival counts as
    // running once more.
    data.ActivateOvertime("autumn");
    EXPECT_EQ(NFestivalHelper::CurrentRunningFestival(), "autumn");
    // The larger of the two multiples wins and they are not multiplied: 1.5 against 2 gives 2, and
    // 3 against 2 gives 3.
    EXPECT_EQ(data.festivalCurrencyMultiple(), 2);
    data.SetFestivalCurrencyMultiple(3);
    EXPECT_EQ(data.festivalCurrencyMultiple(), 3);
    // The three days run from the purchase on the 20th at 12:00, not from the festival's end at
    // 05:00, and their last moment is excluded.
    GoTo(23, 11);
    EXPECT_TRUE(NFestivalHelper::IsDuringFestivalOvertime());
    GoTo(23, 12);
    EXPECT_FALSE(NFestivalHelper::IsDuringFestivalOvertime());

    const int expired = data.OvertimePackExpireTime();
    data.ActivateOvertime("autumn");  // more than a day after the end
    EXPECT_EQ(data.OvertimePackExpireTime(), expired);
}

TEST_F(Festivals, RememberTheirGiftsAndRewards) {
    data.GiveIapFestivalGift("autumn", 7);
    data.GiveIapFestivalGift("autumn", 7);
    EXPECT_EQ(data.GetFestivalGiftGiveCount("autumn", 7), 2);
    // An unknown gift and an empty festival id both count as zero.
    EXPECT_EQ(data.GetFestivalGiftGiveCount("autumn", 8) + data.GetFestivalGiftGiveCount("", 7), 0);

    // Clears the pending notice first. Otherwise a change left over from the gifts above could
    // hide that an empty id changes nothing.
    user->DoNotifyDataChange();
    data.ReceiveCompleteReward("");
    EXPECT_FALSE(user->ShouldNotifyDataChange());
    data.ReceiveCompleteReward("autumn");
    EXPECT_TRUE(data.IsReceiveCompleteReward("autumn") && user->ShouldNotifyDataChange());
    // Having taken the reward for completion says nothing about the currency; the two are recorded
    // apart.
    EXPECT_FALSE(data.IsCurrencyEnough("autumn"));
}

// Their rooms are complete when every style is bought that their currency buys.
TEST_F(Festivals, CompletedBeforeTheRewardExistedDoNotBringIt) {
    // "done" will own both styles of its group, "half" lacks the second one, and the room of
    // "locked" is not in the save at all.
    SetRows("festival", {{{"ID", "done"}, {"FESTIVAL_HOUSE_ID", "1"}, {"CURRENCY_ID", "52"}},
                         {{"ID", "half"}, {"FESTIVAL_HOUSE_ID", "2"}, {"CURRENCY_ID", "52"}},
                         {{"ID", "locked"}, {"FESTIVAL_HOUSE_ID", "3"}}});
    SetRows("house", {{{"ID", "1"}, {"ROOM_1", "1"}}, {{"ID", "2"}, {"ROOM_1", "2"}}, {{"ID", "3"}, {"ROOM_1", "3"}}});
    SetRows("room", {{{"ID", "1"}}, {{"ID", "2"}}, {{"ID", "3"}}});
    // Style 1 has no price here, so whether a room is complete hangs on style 2 alone.
    const auto group = [](const char* id, const char* room) {
        return Row{{"ID", id}, {"ROOM_ID", room}, {"SHOW_PRICE_TYPE_2", "4"}, {"SHOW_PRICE_CUR_2", "52"}};
    };
    SetRows("furniture_group", {group("10", "1"), group("20", "2")});
    user->ownedHouses().FromJson(JsonNode::Parse(R"({"houses":[{"houseId":1,"rooms":[
        {"roomId":1,"furnitureGroups":[{"furnitureGroupId":10,"state":"decorated","ownedSelectShowIds":[1,2]}]},
        {"roomId":2,"furnitureGroups":[{"furnitureGroupId":20,"state":"decorated","ownedSelectShowIds":[1]}]}]}]})"));
    data.TryExcludeCompleteRewardFestivals();
    EXPECT_EQ(data.ReceiveCompleteRewardIds(), OrderedSet<std::string>{"done"});
    // Without groups there is nothing left to buy in "half", so a second pass that did its work
    // would add it. The pass has to remember that it ran.
    SetRows("furniture_group", {});
    data.TryExcludeCompleteRewardFestivals();  // only once
    EXPECT_FALSE(data.IsReceiveCompleteReward("half"));
}

// A room with a place for 100, one for 50 and one for 10, whose second styles cost 5 more each.
static void FurnishWith(std::string_view festivalId) {
    // TYPE_PARAM ties the currency to the festival, which lets the same room serve "autumn" in one
    // test and "past" in another.
    SetRows("item", {{{"ID", "52"}, {"TYPE", "11"}, {"TYPE_PARAM", festivalId}}});
    SetRows("house", {{{"ID", "9"}, {"HOUSE_TYPE", "festival"}, {"ROOM_1", "301"}}});
    SetRows("room", {{{"ID", "301"}, {"TYPE", "festival"}, {"IN_DESIGN_FUR_GROUP", "3"}}});
    const auto place = [](const char* id, const char* price) {
        return Row{{"ID", id},
                   {"ROOM_ID", "301"},
                   {"PRICE_TYPE", "4"},
                   {"PRICE_CUR", "52"},
                   {"PRICE_NUM", price},
                   {"SELECT_SHOW_1", "1"},
                   {"SELECT_SHOW_2", "2"},
                   {"SHOW_PRICE_TYPE_2", "4"},
                   {"SHOW_PRICE_CUR_2", "52"},
                   {"SHOW_PRICE_NUM_2", "5"}};
    };
    SetRows("furniture_group", {place("11", "100"), place("12", "50"), place("13", "10")});
}

TEST_F(Festivals, KnowWhatThePlayerStillNeeds) {
    SetRows("festival",
            {Festival("autumn", "2023-11-10", "2023-11-20", {{"FESTIVAL_HOUSE_ID", "9"}, {"CURRENCY_ID", "52"}})});
    FurnishWith("autumn");
    GoTo(15, 12);
    // All places with their second styles: 100 + 50 + 10 + 3 * 5 = 175.
    EXPECT_EQ(NFestivalHelper::GetAllRoomConsumeCurrencyTotalNum("autumn"), 175);
    // Places count once their room is open, and room 301 is opened on the next line.
    EXPECT_EQ(NFestivalHelper::GetFestivalCanUnlockCount(), 0);
    user->ownedHouses().forceUnlockRoom(301, false, false);
    // 5 is less than the cheapest place. 160 is the exact sum of the three places, so second
    // styles are left out of this count.
    const std::pair<int, int> cases[] = {{5, 0}, {60, 1}, {160, 3}};
    for (const auto& [balance, places] : cases) {
        // The call adds a difference, so the wanted balance is reached by subtracting the present
        // one: from 5 to 60 it adds 55.
        user->ModifyFestivalCurrencys("autumn", balance - user->GetFestivalCurrencys("autumn"));
        EXPECT_EQ(NFestivalHelper::GetFestivalCanUnlockCount(), places) << balance;
    }
    data.RecordCurrencyEnoughId("autumn");
    EXPECT_FALSE(NFestivalHelper::IsCurrencyEnough("autumn"));  // it was once, and then he spent some elsewhere
    // 160 + 15 = 175, exactly what everything costs; an equal balance is enough.
    user->ModifyFestivalCurrencys("autumn", 15);
    EXPECT_TRUE(NFestivalHelper::IsCurrencyEnough("autumn"));

    // With place 11 decorated, its 100 is what the unlocked part has consumed; its second style,
    // not bought, adds nothing.
    user->ownedHouses().GetFurGroupDataById(11)->decorate("");
    EXPECT_EQ(NFestivalHelper::GetUnlockRoomConsumeCurrencyTotalNum("autumn"), 100);
    EXPECT_FALSE(NFestivalHelper::CheckCurrencyEnough("elsewhere"));
}

TEST_F(Festivals, AreOverForAllRoomsThatWereNotKept) {
    SetRows("festival", {Festival("past", "2023-11-01", "2023-11-10", {{"FESTIVAL_HOUSE_ID", "9"}}),
                         Festival("autumn", "2023-11-10", "2023-11-20")});
    FurnishWith("past");
    // "past" ends on the 10th at 05:00, so the two noons lie on either side of its end.
    GoTo(9, 12);
    EXPECT_TRUE(NFestivalHelper::DeprecatedFestivalRoomIds().empty());
    GoTo(10, 12);
    EXPECT_EQ(NFestivalHelper::DeprecatedFestivalRoomIds(), std::vector{301});  // though he never had it
}

// Before servers and tables are there, the game looks as it did last; levels have the currency from the first day on.
TEST_F(Festivals, AreRememberedForTheNextStart) {
    SetRows("festival",
            {Festival("autumn", "2023-11-16", "2023-11-20", {{"PRE_NOTICE_HOURS", "48"}, {"LEVEL", "16"}})});
    // The festival begins 17 hours later, inside the 48 hours of notice. That is enough for its
    // art but not for its currency in levels.
    GoTo(15, 12);
    NFestivalHelper::RememberForNextStart();
    // From here on the answers can come from the remembered values alone, as the table is empty.
    SetRows("festival", {});
    EXPECT_EQ(NFestivalHelper::FestivalArtResId(), "autumn");
    EXPECT_EQ(NFestivalHelper::FestivalM3RelatedId(), "");
    GoTo(16, 6);
    EXPECT_EQ(NFestivalHelper::FestivalM3RelatedId(), "autumn");
    // The mark of expiry silences both answers, though the clock is within the remembered days.
    Settings::Set(NFestivalHelper::GetFestivalExpiredKey("autumn"), 1);
    EXPECT_EQ(NFestivalHelper::FestivalArtResId() + NFestivalHelper::FestivalM3RelatedId(), "");
}

TEST_F(Festivals, OfferFurnitureEachDayButNotTheSameAgainSoon) {
    GoTo(15, 12);
    // The first offer is a whole group, the second a single piece in style 3. They answer to
    // different questions below: group 11 is no single piece, and piece 21 is a gift in style 3
    // but not in style 2.
    gifts.Refresh(20231115, {{.roomId = 1, .furnitureGroupId = 11},
                             {.roomId = 2, .isFurniture = true, .furnitureGroupId = 21, .selectshowIndex = 3}});
    // The room stands in the second slot of the house, so the search has to look past an empty
    // first one.
    SetRows("house", {{{"ID", "1"}, {"ROOM_2", "1"}}});
    const auto house = NTableManager::GetHouseByID(1);
    EXPECT_TRUE(gifts.IsGiftHouse(house) && gifts.IsGiftFurnitureGroup(1, 11) && gifts.IsGiftFurnitureGroup(2, 21));
    EXPECT_TRUE(gifts.IsGiftFurniture(2, 21, 3));
    EXPECT_FALSE(gifts.IsGiftFurniture(1, 11, 0) || gifts.IsGiftFurniture(2, 21, 2));

    // A gift that was taken no longer marks its group, room or house. The variant regardless of
    // that still finds it.
    gifts.SetGiftGot(gifts.giftList()[0]);
    EXPECT_FALSE(gifts.IsGiftHouse(house) || gifts.IsGiftRoom(1) || gifts.IsGiftFurnitureGroup(1, 11));
    EXPECT_TRUE(gifts.IsGiftFurnitureGroupRegardlessGot(1, 11));
    EXPECT_FALSE(gifts.IsGiftAllGot());

    // One second short of three days the offer is still held back, and at three days exactly it is
    // forgotten. The entry asked for is the gift nobody took, so offering it is enough to be
    // remembered.
    Clock::Advance(3 * 86400 - 1);
    gifts.CheckClearHistory();
    EXPECT_TRUE(gifts.IsInHistory(2, 21, true, 3));
    Clock::Advance(1);
    gifts.CheckClearHistory();
    EXPECT_TRUE(gifts.history().empty());
    // Clearing the history leaves the current offers alone.
    EXPECT_EQ(gifts.giftList().size(), 2u);
}
