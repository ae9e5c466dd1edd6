#include "events/festival/NFestivalHelper.h"

#include <algorithm>

#include "core/bus/NEventManager.h"
#include "core/text/Localization.h"
#include "core/time/NTimeUtils.h"
#include "engine/device/Settings.h"
#include "events/mini/housereturn/NHouseReturnHelper.h"
#include "home/rooms/NOwnedHousesData.h"
#include "resources/NResourceManager.h"
#include "resources/NResourceManagerEx.h"
#include "runtime/NGameConfig.h"
#include "runtime/NGameRuntime.h"
#include "tables/EventTables.h"
#include "tables/HomeTables.h"
#include "tables/LevelTables.h"
#include "tables/ShopTables.h"
#include "ui/PromptEvents.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"
#include "userdata/festival/NFestivalData.h"
#include "userdata/queries/Festivals.h"
#include "userdata/queries/Home.h"
#include "userdata/queries/Packs.h"
#include "userdata/shop/NUserIAPData.h"

static DateTime StartOf(const NTableFestival::Entry& festival) {
    return DateTime(festival.StartYear, festival.StartMonth, festival.StartDay, 0, 0, 0, DateTime::Kind::Utc);
}
static DateTime EndOf(const NTableFestival::Entry& festival) {
    return DateTime(festival.EndYear, festival.EndMonth, festival.EndDay, 0, 0, 0, DateTime::Kind::Utc);
}

// Without a server's time the device's clock has to do.
static DateTime Now() {
    return NGameRuntime::Instance()->HasLoggedIn() ? NTimeUtils::GetNormalRefreshTime()
                                                   : NTimeUtils::ConvertRefreshKind(NTimeUtils::GetUTCTDate());
}

std::string NFestivalHelper::CurrentRunningFestival() {
    if (IsDuringFestivalOvertime()) return LatestFestival();
    const DateTime now = Now();
    for (const auto& festival : NTableManager::GetFestival().entries())
        if (StartOf(festival) <= now && now < EndOf(festival))
            return Settings::GetInt(festival.Id + "_passed") == 1 ? "" : festival.Id;
    return {};
}

std::string NFestivalHelper::FestivalArtResId() {
    if (IsDuringFestivalOvertime()) return LatestFestival();
    if (NGameRuntime::Instance()->HasLoggedIn())
        if (const std::string running = CurrentRunningFestival(); !running.empty()) return running;
    const std::string stored = Settings::GetText(CURRENT_FESTIVAL_KEY);
    const int now = NTimeUtils::GetUTCTimeStamp();
    const bool isOn = Settings::GetInt(CURRENT_FESTIVAL_NOTICE_TIME) < now &&
                      now < Settings::GetInt(CURRENT_FESTIVAL_END_TIME) && Settings::GetInt(stored + "_passed") == 0;
    return isOn ? stored : "";
}

std::string NFestivalHelper::LatestFestival() {
    const DateTime now = Now();
    TableRow<NTableFestival> latest;
    for (const auto& festival : NTableManager::GetFestival().entries())
        if (!latest || (StartOf(festival) < now && EndOf(festival) > EndOf(*latest))) latest = festival;
    return latest ? latest->Id : "";
}

bool NFestivalHelper::CanRoomsOpen() { return ClassInfo::Find("NFestivalLogic"); }

bool NFestivalHelper::FestivalActive() {
    const auto festival = NTableManager::GetFestivalByID(CurrentRunningFestival());
    return festival && NGameRuntime::Instance()->HasLoggedIn() &&
           NGameRuntime::UserData()->GetLevel() >= festival->Level;
}

TableRow<NTableFestival> NFestivalHelper::GiverFor(TableRow<NTableIapStore> gems) {
    if (!FestivalActive()) return {};
    const auto festival = NTableManager::GetFestivalByID(CurrentRunningFestival());
    return festival && !NGameTableTools::IsFestivalGiftGone(gems, festival) ? festival : nullptr;
}

double NFestivalHelper::CurrentRunningFestivalLeftSecs() {
    const std::string festival = CurrentRunningFestival();
    if (festival.empty()) return 0;
    const bool isExtended = IsDuringFestivalOvertime();
    const auto& data = NGameRuntime::UserData()->festivalData();
    return ((isExtended ? data.OvertimePackExpireTimeDt() : GetFestivalEndTime(festival)) - Now()).TotalSeconds();
}

bool NFestivalHelper::IsDuringFestivalOvertime() {
    const auto user = NGameRuntime::UserData();
    return user && user->festivalData().OvertimePackExpireTime() != 0 &&
           user->festivalData().OvertimePackExpireTimeDt() > Now();
}

DateTime NFestivalHelper::GetFestivalStartTime(std::string_view festivalId) {
    return StartOf(*NTableManager::GetFestivalByID(festivalId));
}

std::string NFestivalHelper::GetFestivalStartTime(std::string_view format, std::string_view festivalId) {
    if (!NTableManager::GetFestivalByID(festivalId)) return {};
    const DateTime start = NTimeUtils::TimeStampToLocalTime(
        NTimeUtils::UtcDateTimeToTimeStamp(GetFestivalStartTime(festivalId).AddHours(5)));  // a game day
    return Localization::Translate(format, start.Year(), start.Month(), start.Day());
}

bool NFestivalHelper::IsFestivalInComming(std::string_view festivalId) {
    const auto festival = NTableManager::GetFestivalByID(festivalId);
    return festival && Now() < StartOf(*festival).AddHours(-festival->PreNoticeHours);
}

DateTime NFestivalHelper::GetFestivalEndTime(std::string_view festivalId) {
    return EndOf(*NTableManager::GetFestivalByID(festivalId));
}

bool NFestivalHelper::IsFestivalExpired(std::string_view festivalId) {
    const auto festival = NTableManager::GetFestivalByID(festivalId);
    return festival && EndOf(*festival) < Now();
}

int NFestivalHelper::FestivalOverTimePackCountdown() {
    const auto festival = NTableManager::GetFestivalByID(LatestFestival());
    if (!festival || EndOf(*festival) > Now()) return -1;
    const int left = festival->OvertimeIapHours * 3600 - static_cast<int>((Now() - EndOf(*festival)).TotalSeconds());
    return left < 1 ? -1 : left;
}

bool NFestivalHelper::ShouldDisplayOvertimeSalePack(bool needLogin) {
    if (needLogin && !NGameRuntime::Instance()->HasLoggedIn()) return false;
    if (NHouseReturnHelper::IsEventOpenOrPlay() || !CurrentRunningFestival().empty() || IsDuringFestivalOvertime())
        return false;
    if (const auto festival = NTableManager::GetFestivalByID(LatestFestival())) {
        const auto pack = NTableManager::GetIapStoreByID(festival->OvertimeIapId);
        const auto house = NTableManager::GetHouseByID(festival->FestivalHouseId);
        if (!pack || NGameTableTools::IsSoldOut(pack) || IsFestivalAllRoomsDecorated(festival->Id) ||
            !NGameRuntime::UserData()->ownedHouses().isHouseUnlocked(house))
            return false;
    }
    return FestivalOverTimePackCountdown() > 0;
}

void NFestivalHelper::ShowFestivalOvertimePack(bool tipIfFail) {
    const std::string festival = LatestFestival();
    if (IsResourceLoaded(festival))
        NUIManager::Instance()->PushDialog("Main_Festival_Overtime_Package_Dialog", {}, false, festival);
    else if (tipIfFail)
        NEventManager::Instance()->Send(PromptShowTip::Create("TID_CODE_FESTIVAL_RES_DOWNLOADING"));
}

bool NFestivalHelper::IsDuringFestivalOTGenerally(std::string_view festivalId) {
    return (ShouldDisplayOvertimeSalePack(false) || IsDuringFestivalOvertime()) && LatestFestival() == festivalId;
}
bool NFestivalHelper::IsFestivalOvertimeButNotPurchased(std::string_view festivalId) {
    return ShouldDisplayOvertimeSalePack(true) && LatestFestival() == festivalId;
}
bool NFestivalHelper::IsFestivalOvertimeAndPurchased(std::string_view festivalId) {
    return IsDuringFestivalOvertime() && LatestFestival() == festivalId;
}

bool NFestivalHelper::IsFestivalRoomOvertimeButNotPurchased(int roomId) {
    const std::string festival = NGameTableTools::GetFestivalIdForRoomId(roomId);
    return !festival.empty() && IsFestivalOvertimeButNotPurchased(festival);
}
bool NFestivalHelper::IsFestivalRoomOvertimeAndPurchased(int roomId) {
    const std::string festival = NGameTableTools::GetFestivalIdForRoomId(roomId);
    return !festival.empty() && IsFestivalOvertimeAndPurchased(festival);
}

int NFestivalHelper::GetFestivalFirstRoomId(std::string_view festivalId) {
    const auto& rooms = NGameTableTools::GetFestivalRooms(festivalId);
    return rooms.empty() ? -1 : rooms.front()->Id;
}

bool NFestivalHelper::IsFestivalAllRoomsDecorated(std::string_view festivalId) {
    const auto& rooms = NGameTableTools::GetFestivalRooms(festivalId);
    return !rooms.empty() && std::all_of(rooms.begin(), rooms.end(), [](const auto& row) {
        const auto room = NGameRuntime::UserData()->ownedHouses().getUnlockedRoom(row);
        return room && room->allDecorated();
    });
}

bool NFestivalHelper::CurrentFestivalRoomReservedBecauseofIAP() {
    const NUserData& user = *NGameRuntime::UserData();
    const auto house = user.ownedHouses().GetCurHouse();
    const auto room = house ? house->currentRoom() : nullptr;
    return room && user.iapData().HasBoughtFestivalRoomReservePack(room->id());
}

bool NFestivalHelper::CheckDeprecatedFestivalRoom(int roomId, Found<NOwnedHousesData> friendsHouses) {
    const auto row = NTableManager::GetRoomByID(roomId);
    const std::string festival = NGameTableTools::GetFestivalIdForRoomId(roomId);
    if (!row || row->Type != NGameTableTools::ROOM_TYPE_FESTIVAL || festival.empty() ||
        festival == CurrentRunningFestival() || IsDuringFestivalOTGenerally(festival) || !IsFestivalExpired(festival))
        return false;
    const auto room = (friendsHouses ? *friendsHouses : NGameRuntime::UserData()->ownedHouses()).getUnlockedRoom(row);
    const bool isBack = NHouseReturnHelper::IsEventPlay() && NHouseReturnHelper::GetCurFestivalId() == festival;
    return room ? !room->IsFestivalRoomReserve() && !(isBack && room->IsRoomReturn()) : !isBack;
}

std::vector<int> NFestivalHelper::DeprecatedFestivalRoomIds() {
    std::vector<int> ids;
    for (const auto& room : NGameRuntime::UserData()->ownedHouses().GetAllUnlockRoomDatas())
        if (CheckDeprecatedFestivalRoom(room->id())) ids.push_back(room->id());
    return ids;
}

bool NFestivalHelper::CheckContainOldRoomId(int roomId) { return roomId == 10001 || roomId == 10002; }
bool NFestivalHelper::CheckContainNewOldRoomId(int roomId) { return roomId >= 10003 && roomId <= 10005; }

std::string NFestivalHelper::GetStoryTriggerKey(std::string_view festivalId) {
    return std::string(festivalId) + "_poped_day";
}

void NFestivalHelper::RecordDetailDialogOpen() {
    if (FestivalActive()) Settings::Set(GetStoryTriggerKey(CurrentRunningFestival()), Now().DayOfYear());
}

// Whether the group is decorated, in all styles that are sold for that currency.
static bool HasAllOf(const NRoomData& room, TableRow<NTableFurnitureGroup> row, int currencyId) {
    constexpr int festivalCurrencyPriceType = 4;
    const auto group = room.getFurnitureGroup(row->Id);
    if (!group || !group->decorated()) return false;
    for (int i = 0; i < row->SelectShowCount; ++i)
        if (row->GetShowPriceTypeByIndex(i) == festivalCurrencyPriceType &&
            row->GetShowPriceCurByIndex(i) == currencyId && !group->hasOwnedSelectShowId(i + 1))
            return false;
    return true;
}

bool NFestivalHelper::CheckAllRoomFurGroupAndFurBuyComplete(std::string_view festivalId) {
    const auto festival = NTableManager::GetFestivalByID(festivalId);
    if (!festival) return false;
    for (const auto& row : NGameTableTools::GetFestivalRooms(festivalId)) {
        const auto room = NGameRuntime::UserData()->ownedHouses().getUnlockedRoom(row);
        if (!room) return false;
        for (const auto& group : NGameTableTools::GetFurGroupsByRoomId(row->Id))
            if (!HasAllOf(*room, group, festival->CurrencyId)) return false;
    }
    return true;
}

double NFestivalHelper::GetFestivalStartCountDown(std::string_view festivalId) {
    const auto festival = NTableManager::GetFestivalByID(festivalId);
    const double seconds = festival ? (StartOf(*festival) - Now()).TotalSeconds() : 0;
    return seconds > 0 && seconds < festival->PreNoticeHours * 3600.0 ? seconds : 0;
}

std::string NFestivalHelper::GetRecentFestivalIdThatNeedResource() {
    if (const std::string running = CurrentRunningFestival(); !running.empty()) return running;
    for (const auto& festival : NTableManager::GetFestival().entries())
        if (GetFestivalStartCountDown(festival.Id) > 0) return festival.Id;
    return FestivalArtResId();
}

bool NFestivalHelper::IsRoomIconLoaded() { return HasArrived(NResourceManagerEx::CheckAssetState("room_icon")); }

bool NFestivalHelper::IsResourceLoaded(std::string festivalId) {
    if (festivalId.empty()) festivalId = GetRecentFestivalIdThatNeedResource();
    if (festivalId.empty() || !HasArrived(NResourceManagerEx::CheckAssetState(festivalId))) return false;
    const auto house = NGameTableTools::GetFestivalHouse(festivalId);
    return (!house || HasArrived(NResourceManagerEx::CheckAssetState(NResourceManager::HouseBundle(house->Id)))) &&
           HasArrived(NResourceManagerEx::CheckAssetState(NGameConfig::CHARACTER_BUNDLE_NAME)) &&
           HasArrived(NResourceManagerEx::CheckAssetLatestStatus(NGameConfig::AVATAR_BUNDLE_NAME));
}

std::string NFestivalHelper::FestivalM3RelatedId() {
    if (NGameRuntime::Instance()->HasLoggedIn()) return CurrentRunningFestival();
    return IsDuringFestivalOvertime() ? LatestFestival() : FestivalArtResId();
}

int NFestivalHelper::CurrentFestivalCurrencyCreatePercent(bool weeklyChallenge, std::string festivalId) {
    if (festivalId.empty()) festivalId = FestivalM3RelatedId();
    const auto festival = NTableManager::GetFestivalByID(festivalId);
    const auto level = NTableManager::GetM3LevelByID(NGameRuntime::UserData()->GetLevel());
    if (!festival || weeklyChallenge || festival->M3CurMain != 1 || !level) return 0;
    return static_cast<int>(level->CurRate * static_cast<float>(festival->M3CurMainPct));
}
