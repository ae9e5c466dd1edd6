/*
 * Turns events of the game into analytics records. registerEvents subscribes to two groups: events
 * made for analytics, whose Record methods are in NBiExLogicRecords.cpp, and events of the game
 * itself, which are handled here. A handler first drops what should leave no record, then collects
 * values from the event, the user data and the tables, and ends with Log on an NTrackingArgs.
 * Values of the user data are read while the event is handled, so they show the state at that
 * moment and need the user data to be loaded.
 */
#include "analytics/NBiExLogic.h"

#include <algorithm>

#include "analytics/SaveRecords.h"
#include "analytics/StartRecords.h"
#include "engine/device/Settings.h"
#include "events/rewards/achievements/AchievementEvents.h"
#include "home/rooms/FurnitureEvents.h"
#include "home/rooms/NHouseData.h"
#include "home/rooms/NOwnedHousesData.h"
#include "home/rooms/NRoomData.h"
#include "home/rooms/RoomEvents.h"
#include "home/story/IntroEvents.h"
#include "match3/levels/LevelEvents.h"
#include "runtime/LoginEvents.h"
#include "runtime/NGameRuntime.h"
#include "sdk/SocialEvents.h"
#include "tables/ConfigTables.h"
#include "tables/HomeTables.h"
#include "tables/ItemTables.h"
#include "tables/RewardTables.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Home.h"
#include "userdata/rewards/NAchievementData.h"

DESCRIBE(NBiExLogic) {}

void NBiExLogic::registerEvents() {
    registerBiEvents();
    registerOutsideEvents();
}

void NBiExLogic::registerBiEvents() {
    RecordItems();
    RecordPurchases();
    RecordLevels();
    RecordSystem();
    RecordPlayer();
    RecordTimedEvents();
}

// Records become rarer as levels rise: every level from 0 to 50, every fifth up to 100, and then
// only the listed ones. So 50, 55 and 199 count, but 51, 105 and 200 do not. 99 is in the list
// because it is no multiple of 5. Negative ids never count.
bool NBiExLogic::shouldLevelBeRecorded(int levelId) {
    constexpr int others[] = {99, 199, 299, 499, 999};
    return levelId >= 0 && (levelId <= 50 || (levelId <= 100 && levelId % 5 == 0) ||
                            std::ranges::find(others, levelId) != std::end(others));
}

// --- Furniture that was not paid for with coins ---------------------------------------------------------------------

static void OnObtainFurnitureGroup(const ObtainFurnitureGroup& event) {
    // The price type of the groups that are recorded here. A group with another type, or one that
    // the table does not have, leaves no record.
    constexpr int gems = 2;
    const auto group = NTableManager::GetFurnitureGroupByID(event.furnitureGroupId);
    if (!group || group->PriceType != gems) return;
    const auto room = NGameRuntime::UserData()->ownedHouses().getUnlockedRoom(
        NGameTableTools::FindRoomForFurnitureGroup(event.furnitureGroupId));
    // Shares its record name with NGB_BuyFurnitureGroup in RecordPurchases, which also sends
    // costGem. Here the cost is 0, and "times" is the number of pieces owned in the group's room,
    // or 0 if that room is not unlocked.
    NTrackingArgs("furniture_group")
        .Add("costType", event.slot)
        .Add("costNum", 0)
        .Add("furnitureGroupId", event.furnitureGroupId)
        .Add("times", room ? room->FurnitureOwnedCount() : 0)
        .Log();
}

static void OnObtainFurniture(const ObtainFurniture& event) {
    constexpr int gems = 2;
    int priceType = 0, price = 0;
    // The call fills priceType and price. Only the type decides here; the price is not sent, as
    // "costNum" is 0 for a piece that was obtained.
    if (!NGameTableTools::GetFurnitureShowPriceInfo(event.furnitureId, priceType, price) || priceType != gems) return;
    NTrackingArgs("buy_furniture")
        .Add("costType", event.slot)
        .Add("costNum", 0)
        .Add("furnitureId", event.furnitureId)
        .Log();
}

static void OnChangeFurniture(const NGH_ChangeFurniture& event) {
    if (!event.currentFurnitureEntry) return;
    // The event has only the beauty after the change, so the one before is worked out. With 120
    // now, an old piece of 10 and a new one of 30, it was 120 + 10 - 30 = 100. Without an old
    // piece it was 120 - 30 = 90.
    const int before = event.previousFurnitureEntry ? event.previousFurnitureEntry->Beauty : 0;
    NTrackingArgs("change_furniture")
        .Add("furnitureId", event.currentFurnitureEntry->Id)
        .Add("beforeBeauty", event.currentRoomBeauty + before - event.currentFurnitureEntry->Beauty)
        .Add("afterBeauty", event.currentRoomBeauty)
        .Log();
}

static void OnNewRoomUnlocked(const NewRoomUnlocked& event) {
    if (!event.roomData) return;
    NTrackingArgs record("room");
    record.Add("roomId", event.roomData->id());
    const auto& before = event.previousRoomData;
    // The record has one of the two fields, never both, depending on the feature switch. Without a
    // previous room the field is 0.
    if (NGameRuntime::Feature()->IsBeautyOn == 1)
        record.Add("preBeauty", before ? before->beautyValue() : 0);
    else
        record.Add("preFurniture", before ? before->ConditionalFurnitureOwnedCount() : 0);
    record.Log();
}

// --- The player -----------------------------------------------------------------------------------------------------

// Once for each account that this device has seen.
void NBiExLogic::OnSocialLoggedIn(const SocialLoggedIn& event) {
    constexpr const char* known = "ngb.ls.facebook.ids";
    JsonNode ids = JsonNode::Parse(Settings::GetText(known));
    // Anything stored that is not an array is replaced by an empty list, so the search and Add
    // below have a list to work on.
    if (!ids.IsArray()) ids = JsonNode::Array();
    const auto isThis = [&event](const JsonNode& id) { return id.Text() == event.fbId; };
    // Accounts of other platforms are neither recorded nor remembered. A new Facebook id is saved
    // before the record is made, and from then on it stops here.
    if (event.platform != NSocialPlatformType::Facebook || std::ranges::any_of(ids, isThis)) return;
    ids.Add(event.fbId);
    Settings::Set(known, ids.Print());
    NTrackingArgs("fb_first_login").Add("slot", event.slot).Log();
}

static void OnGameStart(const UserDataStableFromServer&) {
    const NUserData& user = *NGameRuntime::UserData();
    NTrackingArgs("game_start")
        .Add("coin", user.GetCoins())
        .Add("gem", user.GetGems())
        .Add("allBeauty", user.ownedHouses().beautyValue())
        .Log();
}

static void OnAchievementClaimed(const ClaimAchievementBI& event) {
    const NUserData& user = *NGameRuntime::UserData();
    const auto& achievement = *event.entry;
    const auto item = NTableManager::GetItemByID(achievement.RewardItemId);
    // "addNum" is the gain in pet coins alone, so a reward of another item gives 0. The two
    // "after" values are current balances: they include the reward only if it was added before the
    // event was sent.
    const bool bringsPetCoins = item && item->Type == ItemType::PET_COIN;
    NTrackingArgs("achievement_gain")
        .Add("productId", achievement.Id)
        .Add("addNum", bringsPetCoins ? achievement.RewardNum : 0)
        .Add("afterNum", user.GetPetCoins())
        .Add("point", achievement.RewardAchievement)
        .Add("afterAdd", user.achievementData().AchievementScore())
        .Add("result", achievement.IsHide == 1)
        .Log();
}

static void OnOnlineTime(const SaveOnlineTime& event) {
    // Swaps the space between day and clock for a T and adds zero milliseconds and Z, the ISO 8601
    // form. No time zone is converted here, so the time must already be in UTC for the Z to be
    // true.
    NTrackingArgs("online_time")
        .Add("flag", Replaced(event.time.ToText(), " ", "T") + ".000Z")
        .Add("slot", event.reason)
        .Add("time", static_cast<int>(event.m3Time))
        .Add("times", static_cast<int>(event.otherTime))
        .Log();
}

void NBiExLogic::registerOutsideEvents() {
    Record<FteStart>("intro_begin", [](auto& record, auto& event) { record.Add("introName", event.fteId); });
    Record<FteEnd>("intro_over", [](auto& record, auto& event) { record.Add("introName", event.fteId); });
    Listen<UserDataStableFromServer>(OnGameStart);
    Listen<ObtainFurnitureGroup>(OnObtainFurnitureGroup);
    Listen<ObtainFurniture>(OnObtainFurniture);
    Listen<NewRoomUnlocked>(OnNewRoomUnlocked);
    Listen<NewHouseUnlocked>([](const auto& event) {
        if (event.houseData) NTrackingArgs("house").Add("houseId", event.houseData->id()).Log();
    });
    Listen<SocialLoggedIn>(OnSocialLoggedIn);
    Listen<NGH_ChangeFurniture>(OnChangeFurniture);
    // Unlike "enter_level" in RecordLevels, this record and "end_level" are thinned out by
    // shouldLevelBeRecorded. That method is static, so the lambdas can call it without capturing
    // this.
    Listen<EraseStartGame>([](const auto& event) {
        if (shouldLevelBeRecorded(event.levelId))
            NTrackingArgs("start_level", NTrackingArgTypes::Empty).Add("level", event.levelId).Log();
    });
    Listen<NGF_EndLevel>([](const auto& event) {
        if (shouldLevelBeRecorded(event.level))
            NTrackingArgs("end_level", NTrackingArgTypes::Empty).Add("level", event.level).Log();
    });
    Listen<SaveOnlineTime>(OnOnlineTime);
    Listen<AchievementComplete>([](const auto& event) {
        NTrackingArgs("achievement_achieved")
            .Add("productId", event.entry->Id)
            .Add("result", event.entry->IsHide == 1)
            .Log();
    });
    Listen<ClaimAchievementBI>(OnAchievementClaimed);
}
