/*
 * Works out from the festival table, the clock and the player's bought extension which festival is
 * running, announced, latest or over, and whether its bundles are there. Table dates go through
 * StartOf and EndOf and are compared with Now, so a change to one of these three shifts nearly
 * every answer. A bought extension takes precedence: it makes CurrentRunningFestival name the
 * latest festival although its dates are past. RememberForNextStart writes to Settings what
 * StoredFestival and the fallbacks of the latest festival read back when log-in or tables are
 * still to come.
 */
#include "events/festival/NFestivalHelper.h"

#include <algorithm>

#include "core/bus/NEventManager.h"
#include "core/text/Localization.h"
#include "core/text/TimeTextUtils.h"
#include "core/time/NTimeUtils.h"
#include "engine/device/Settings.h"
#include "events/festival/offers/NMainFestivalIapPackageDialog.h"
#include "events/mini/housereturn/NHouseReturnHelper.h"
#include "home/rooms/NOwnedHousesData.h"
#include "resources/NResourceManager.h"
#include "resources/NResourceManagerEx.h"
#include "runtime/NGameConfig.h"
#include "runtime/NGameRuntime.h"
#include "runtime/NPrivilegeManager.h"
#include "tables/EventTables.h"
#include "tables/HomeTables.h"
#include "tables/ShopTables.h"
#include "ui/PromptEvents.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"
#include "userdata/festival/NFestivalData.h"
#include "userdata/queries/Festivals.h"
#include "userdata/queries/Home.h"
#include "userdata/queries/Packs.h"
#include "userdata/shop/NUserIAPData.h"

static constexpr const char *latestKey = "latest_festival_id", *latestEndKey = "latest_festival_end_time",
                            *overtimeHoursKey = "ot_hrs";

// `months` away from that date.
static DateTime DateOf(int year, int month, int day, int months) {
    // Counting in months from year 0 carries over the turn of a year. January 2024 less one month
    // is 2024 * 12 + 0 - 1 = 24287, which splits into year 2023 and remainder 11, so December.
    const int count = year * 12 + month - 1 + months;
    year = count / 12;
    month = count % 12 + 1;
    // A day that the new month lacks becomes its last one: 31 January 2024 plus one month is 29
    // February.
    return DateTime(year, month, std::min(day, DateTime::DaysInMonth(year, month)), 0, 0, 0, DateTime::Kind::Utc);
}
static DateTime StartOf(const NTableFestival::Entry& festival) {
    // With NeedLongtimeOpen the start moves a month back and EndOf moves a month on, so the
    // festival is open at both sides of its table dates.
    return DateOf(festival.StartYear, festival.StartMonth, festival.StartDay,
                  NFestivalHelper::NeedLongtimeOpen(festival.Id) ? -1 : 0);
}
static DateTime EndOf(const NTableFestival::Entry& festival) {
    return DateOf(festival.EndYear, festival.EndMonth, festival.EndDay,
                  NFestivalHelper::NeedLongtimeOpen(festival.Id) ? 1 : 0);
}

// Without a server's time the device's clock has to do.
static DateTime Now() {
    return NGameRuntime::Instance()->HasLoggedIn() ? NTimeUtils::GetNormalRefreshTime()
                                                   : NTimeUtils::ConvertRefreshKind(NTimeUtils::GetUTCTDate());
}

static double StartCountDown(const NTableFestival::Entry& festival, const DateTime& now) {
    const double seconds = (StartOf(festival) - now).TotalSeconds();
    // 0 stands both for a festival that has begun and for one too far off to be announced. With 48
    // PreNoticeHours the limit is 172800 seconds: a start in one day gives 86400, a start in three
    // days gives 0.
    return seconds > 0 && seconds < festival.PreNoticeHours * 3600.0 ? seconds : 0;
}

std::string NFestivalHelper::CurrentRunningFestival() {
    // IsDuringFestivalOvertime and LatestFestival don't call back into this method.
    // IsDuringFestivalOTGenerally can't stand here, since it leads through
    // ShouldDisplayOvertimeSalePack to this method again.
    if (IsDuringFestivalOvertime()) return LatestFestival();
    const DateTime now = Now();
    for (const auto& festival : NTableManager::GetFestival().entries())
        if (StartOf(festival) <= now && now < EndOf(festival))
            return Settings::GetInt(GetFestivalExpiredKey(festival.Id)) == 1 ? "" : festival.Id;
    return {};
}

bool NFestivalHelper::NeedLongtimeOpen(std::string_view festivalId) {
    const auto& festivals = NTableManager::GetFestival().entries();
    // Newest means the last row of the table, whatever its dates, so the order of rows matters
    // here.
    return NPrivilegeManager::HasPrivilege(NAccountPrivilege::OpenLatestFestival) && !festivals.empty() &&
           festivals.back().Id == festivalId;
}

void NFestivalHelper::RememberForNextStart() {
    const DateTime now = Now();
    const auto store = [](const char* key, const DateTime& time) {
        Settings::Set(key, NTimeUtils::UtcDateTimeToTimeStamp(time));
    };
    for (const auto& festival : NTableManager::GetFestival().entries()) {
        // Where several festivals fit, the last row wins because each overwrites the same keys.
        // Where none fits, the old values stay, and StoredFestival sorts them out by their times.
        if (now < GetFestivalPreNoticeTime(festival.Id) || EndOf(festival) <= now) continue;
        Settings::Set(CURRENT_FESTIVAL_KEY, festival.Id);
        Settings::Set(CURRENT_FESTIVAL_LVL_KEY, festival.Level);
        store(CURRENT_FESTIVAL_END_TIME, EndOf(festival));
        store(CURRENT_FESTIVAL_BEGIN_TIME, StartOf(festival));
        store(CURRENT_FESTIVAL_NOTICE_TIME, GetFestivalPreNoticeTime(festival.Id));
    }
    // These keys are kept apart from the ones above because the offer of an extension outlives the
    // festival's end.
    if (const auto latest = NTableManager::GetFestivalByID(LatestFestival())) {
        Settings::Set(latestKey, latest->Id);
        Settings::Set(latestEndKey, NTimeUtils::TimeToDateInt(EndOf(*latest)));
        Settings::Set(overtimeHoursKey, latest->OvertimeIapHours);
    }
}

// The stored festival, if the time lies between two stored ones, which are `hours` late.
static std::string StoredFestival(const char* beginKey, int hours) {
    const std::string stored = Settings::GetText(NFestivalHelper::CURRENT_FESTIVAL_KEY);
    // Setting the clock back is the same as making both stored times later. With 5 hours, or 18000
    // seconds, a stored begin of 100000 counts once the clock has passed 118000.
    const int now = NTimeUtils::GetUTCTimeStamp() - hours * 3600;
    const bool isOn = Settings::GetInt(beginKey) < now &&
                      now < Settings::GetInt(NFestivalHelper::CURRENT_FESTIVAL_END_TIME) &&
                      Settings::GetInt(NFestivalHelper::GetFestivalExpiredKey(stored)) == 0;
    return isOn ? stored : "";
}

std::string NFestivalHelper::AnnouncedFestival() {
    const DateTime now = Now();
    for (const auto& festival : NTableManager::GetFestival().entries())
        if (StartCountDown(festival, now) > 0) return festival.Id;
    return {};
}

bool NFestivalHelper::IsArtForPlayer() {
    // Both values come from Settings, so no user data is needed; 21 is the level asked for when
    // none was stored.
    return Settings::GetInt(NUserData::LEVEL_PREF_KEY) >= Settings::GetInt(CURRENT_FESTIVAL_LVL_KEY, 21);
}

std::string NFestivalHelper::FestivalArtResId() {
    if (IsDuringFestivalOTGenerally()) return LatestFestival();
    if (NGameRuntime::Instance()->HasLoggedIn()) {
        if (const std::string running = CurrentRunningFestival(); !running.empty()) return running;
        if (const std::string announced = AnnouncedFestival(); !announced.empty()) return announced;
    }
    // Also reached after log-in when nothing runs or is announced. Counting from the notice time
    // lets the pictures appear before the festival begins.
    return StoredFestival(CURRENT_FESTIVAL_NOTICE_TIME, 0);
}

std::string NFestivalHelper::LatestFestival() {
    const DateTime now = Now();
    TableRow<NTableFestival> latest;
    for (const auto& festival : NTableManager::GetFestival().entries())
        if (!latest || (StartOf(festival) < now && EndOf(festival) > EndOf(*latest))) latest = festival;
    return latest ? latest->Id : Settings::GetText(latestKey);
}

DateTime NFestivalHelper::LatestFestivalEndTime() {
    if (const auto festival = NTableManager::GetFestivalByID(LatestFestival())) return EndOf(*festival);
    const int stored = Settings::GetInt(latestEndKey);
    return stored > 0 ? GameUtils::ConvertStampToDateTime(stored) : DateTime();
}

bool NFestivalHelper::FestivalActive() {
    const auto festival = NTableManager::GetFestivalByID(CurrentRunningFestival());
    // The log-in test has to stand before the level, as UserData is dereferenced without a test of
    // its own.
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
    // In a bought extension the table's end is already past and would give a negative number, so
    // the time left comes from the pack's own expiry.
    return ((isExtended ? data.OvertimePackExpireTimeDt() : GetFestivalEndTime(festival)) - Now()).TotalSeconds();
}

bool NFestivalHelper::NeedShowExpireReminder() {
    const auto festival = NTableManager::GetFestivalByID(CurrentRunningFestival());
    if (!festival) return false;
    const int length = static_cast<int>((EndOf(*festival) - StartOf(*festival)).TotalSeconds());
    return NGameTableTools::IsPackageNeedToShowExpireReminder(static_cast<int>(CurrentRunningFestivalLeftSecs()),
                                                              length);
}

bool NFestivalHelper::IsDuringFestivalOvertime() {
    const auto user = NGameRuntime::UserData();
    // An expiry of 0 means that no pack was bought. The test for user data lets this be asked
    // before log-in.
    return user && user->festivalData().OvertimePackExpireTime() != 0 &&
           user->festivalData().OvertimePackExpireTimeDt() > Now();
}

int NFestivalHelper::FestivalOvertimeCountdown() {
    // Needs user data, which IsDuringFestivalOvertime tests for and this doesn't.
    return static_cast<int>(
        (NGameRuntime::UserData()->festivalData().OvertimePackExpireTimeDt() - Now()).TotalSeconds());
}

DateTime NFestivalHelper::GetFestivalPreNoticeTime(std::string_view festivalId) {
    const auto festival = NTableManager::GetFestivalByID(festivalId);
    // The id has to be in the table, since the row is dereferenced untested. IsFestivalInComming
    // looks it up first for that reason.
    return StartOf(*festival).AddHours(-festival->PreNoticeHours);
}

DateTime NFestivalHelper::GetFestivalStartTime(std::string_view festivalId) {
    return StartOf(*NTableManager::GetFestivalByID(festivalId));
}

std::string NFestivalHelper::GetFestivalStartTime(std::string_view format, std::string_view festivalId) {
    if (!NTableManager::GetFestivalByID(festivalId)) return {};
    // The shift can change the day shown. A start of 10 March becomes 05:00 UTC, which is 14:00 on
    // 10 March at UTC+9 but 21:00 on 9 March at UTC-8.
    const DateTime start = NTimeUtils::TimeStampToLocalTime(
        NTimeUtils::UtcDateTimeToTimeStamp(GetFestivalStartTime(festivalId).AddHours(5)));  // a game day
    return Localization::Translate(format, start.Year(), start.Month(), start.Day());
}

bool NFestivalHelper::IsFestivalInComming(std::string_view festivalId) {
    return NTableManager::GetFestivalByID(festivalId) && Now() < GetFestivalPreNoticeTime(festivalId);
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
    const DateTime end = festival ? EndOf(*festival) : LatestFestivalEndTime(), now = Now();
    // Before the end there is nothing to extend. Afterwards the offer lasts for the festival's
    // hours: with 48 of them and an end 10 hours ago, 38 * 3600 = 136800 seconds are left.
    if (end > now) return -1;
    const int hours = festival ? festival->OvertimeIapHours : Settings::GetInt(overtimeHoursKey);
    const TimeSpan left = end.AddHours(hours) - now;  // years below zero when there was no festival
    // Less than a second counts as over, so the result is -1 or at least 1. Testing the ticks
    // before the cast also keeps a span of many years from overflowing the int.
    return left.ticks < TimeSpan::perSecond ? -1 : static_cast<int>(left.TotalSeconds());
}

bool NFestivalHelper::ShouldDisplayOvertimeSalePack(bool needLogin) {
    if (needLogin && !NGameRuntime::Instance()->HasLoggedIn()) return false;
    if (NHouseReturnHelper::IsEventOpenOrPlay() || !CurrentRunningFestival().empty() || IsDuringFestivalOvertime())
        return false;
    if (const auto festival = NTableManager::GetFestivalByID(LatestFestival())) {
        const auto user = NGameRuntime::UserData();
        const auto pack = NTableManager::GetIapStoreByID(festival->OvertimeIapId);
        const auto house = NTableManager::GetHouseByID(festival->FestivalHouseId);
        // The test for user data must come first, because IsFestivalAllRoomsDecorated and the
        // house check dereference it. Without a table row this whole block is skipped, and the
        // stored end and hours alone decide.
        if (!user || !pack || NGameTableTools::IsSoldOut(pack) || IsFestivalAllRoomsDecorated(festival->Id) ||
            !user->ownedHouses().isHouseUnlocked(house))
            return false;
    }
    return FestivalOverTimePackCountdown() > 0;
}

Ref<NGameDialogBase> NFestivalHelper::ShowFestivalOvertimePack(bool tipIfFail) {
    const std::string festival = LatestFestival();
    // The dialog is pushed only once the festival's bundles are there. If the push itself gives
    // none, Init is skipped and the empty result goes back without a tip.
    if (IsResourceLoaded(festival)) {
        const auto dialog = NUIManager::Instance()->PushDialog<NMainFestivalOvertimePackDialog>(
            "Main_Festival_Overtime_Package_Dialog", {}, false, festival);
        if (dialog) dialog->Init(NTableManager::GetFestivalByID(festival));
        return dialog;
    }
    if (tipIfFail) NEventManager::Instance()->Send(PromptShowTip::Create("TID_CODE_FESTIVAL_RES_DOWNLOADING"));
    return {};
}

bool NFestivalHelper::IsDuringFestivalOTGenerally() {
    // Passing false lets this answer before log-in, unlike IsFestivalOvertimeButNotPurchased,
    // which asks for it.
    return ShouldDisplayOvertimeSalePack(false) || IsDuringFestivalOvertime();
}
bool NFestivalHelper::IsDuringFestivalOTGenerally(std::string_view festivalId) {
    return LatestFestival() == festivalId && IsDuringFestivalOTGenerally();
}
bool NFestivalHelper::IsFestivalOvertimeButNotPurchased(std::string_view festivalId) {
    return ShouldDisplayOvertimeSalePack(true) && LatestFestival() == festivalId;
}
bool NFestivalHelper::IsFestivalOvertimeAndPurchased(std::string_view festivalId) {
    return IsDuringFestivalOvertime() && LatestFestival() == festivalId;
}

bool NFestivalHelper::IsFestivalRoomOvertimeButNotPurchased(int roomId) {
    const std::string festival = NGameTableTools::GetFestivalIdForRoomId(roomId);
    // Without the test for an empty id, a room of no festival could match a LatestFestival that is
    // empty too.
    return !festival.empty() && IsFestivalOvertimeButNotPurchased(festival);
}
bool NFestivalHelper::IsFestivalRoomOvertimeAndPurchased(int roomId) {
    const std::string festival = NGameTableTools::GetFestivalIdForRoomId(roomId);
    return !festival.empty() && IsFestivalOvertimeAndPurchased(festival);
}

std::string NFestivalHelper::GetFestivalExpiredKey(std::string_view festivalId) {
    // CurrentRunningFestival and StoredFestival read the setting under this name, so changing the
    // suffix would lose the marks already saved on devices.
    return std::string(festivalId) + "_passed";
}
std::string NFestivalHelper::GetStoryTriggerKey(std::string_view festivalId) {
    return std::string(festivalId) + "_poped_day";
}

void NFestivalHelper::RecordDetailDialogOpen() {
    if (FestivalActive()) Settings::Set(GetStoryTriggerKey(CurrentRunningFestival()), Now().DayOfYear());
}

double NFestivalHelper::GetFestivalStartCountDown(std::string_view festivalId) {
    const auto festival = NTableManager::GetFestivalByID(festivalId);
    return festival ? StartCountDown(*festival, Now()) : 0;
}

double NFestivalHelper::GetCurFestivalStartCountDown() {
    // For a festival that already runs this is 0, as its start is past.
    return GetFestivalStartCountDown(GetRecentFestivalIdThatNeedResource());
}

std::string NFestivalHelper::GetRecentFestivalIdThatNeedResource() {
    if (const std::string running = CurrentRunningFestival(); !running.empty()) return running;
    if (const std::string announced = AnnouncedFestival(); !announced.empty()) return announced;
    // By now nothing runs or is announced, so this yields the latest festival while its extension
    // is on sale, or else the stored one.
    return FestivalArtResId();
}

bool NFestivalHelper::IsRoomIconLoaded() { return HasArrived(NResourceManagerEx::CheckAssetState("room_icon")); }

bool NFestivalHelper::IsResourceLoaded(std::string festivalId) {
    // The parameter is a copy so that it can be filled in here. If it is still empty afterwards,
    // no festival needs bundles and the answer is false.
    if (festivalId.empty()) festivalId = GetRecentFestivalIdThatNeedResource();
    if (festivalId.empty() || !HasArrived(NResourceManagerEx::CheckAssetState(festivalId))) return false;
    const auto house = NGameTableTools::GetFestivalHouse(festivalId);
    // A festival without a house needs no house bundle, but the character and avatar bundles are
    // required in either case.
    return (!house || HasArrived(NResourceManagerEx::CheckAssetState(NResourceManager::HouseBundle(house->Id)))) &&
           HasArrived(NResourceManagerEx::CheckAssetState(NGameConfig::CHARACTER_BUNDLE_NAME)) &&
           HasArrived(NResourceManagerEx::CheckAssetLatestStatus(NGameConfig::AVATAR_BUNDLE_NAME));
}

bool NFestivalHelper::IsResourceDownloaded() {
    const std::string festival = GetRecentFestivalIdThatNeedResource();
    return !festival.empty() && IsDownloaded(NResourceManagerEx::CheckAssetState(festival));
}

bool NFestivalHelper::IsUIResourceDownloaded() {
    return IsResourceDownloaded() &&
           IsDownloaded(NResourceManagerEx::CheckAssetLatestStatus(NGameConfig::AVATAR_BUNDLE_NAME));
}

bool NFestivalHelper::IsHouseResourceDownloaded() {
    const std::string festival = GetRecentFestivalIdThatNeedResource();
    const auto house = NGameTableTools::GetFestivalHouse(festival);
    // A missing house counts as downloaded; a missing festival doesn't.
    return !festival.empty() &&
           (!house || IsDownloaded(NResourceManagerEx::CheckAssetState(NResourceManager::HouseBundle(house->Id))));
}

bool NFestivalHelper::IsCharacterDownloaded() {
    return IsDownloaded(NResourceManagerEx::CheckAssetState(NGameConfig::CHARACTER_BUNDLE_NAME));
}

std::string NFestivalHelper::FestivalM3RelatedId() {
    if (NGameRuntime::Instance()->HasLoggedIn()) return CurrentRunningFestival();
    // Counts from the begin and not from the notice, so before log-in an announced festival gives
    // nothing here. The 5 hours are the same shift that GetFestivalStartTime adds.
    return IsDuringFestivalOvertime() ? LatestFestival() : StoredFestival(CURRENT_FESTIVAL_BEGIN_TIME, 5);
}
