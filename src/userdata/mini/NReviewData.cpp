/*
 * Gathers figures for a look back at what the player has done and saves them with the event. One
 * part comes in as a UserAchievement, and gaps in it can be filled from local data; the other is
 * counted from the player's rooms, levels and team. Each part raises a ready flag when it is done,
 * and the first close of a run lowers both. A keyword completes the local part: the matching table
 * rows of lowest order are the candidates, and the run's id decides among them.
 */
#include "userdata/mini/NReviewData.h"

#include <algorithm>

#include "core/numbers/NSubtractiveRandom.h"
#include "core/text/Localization.h"
#include "core/time/NTimeUtils.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "events/mini/review/UserAchievement.h"
#include "events/rewards/achievements/NAchievementHelper.h"
#include "events/rewards/pet/NPetHelper.h"
#include "events/teams/NBrandHelper.h"
#include "home/rooms/NOwnedHousesData.h"
#include "match3/model/NEraseManager.h"
#include "tables/HomeTables.h"
#include "tables/PlayerTables.h"
#include "userdata/NUserData.h"
#include "userdata/analytics/NUserAnalysisData.h"
#include "userdata/queries/Home.h"
#include "userdata/rewards/NAchievementData.h"
#include "userdata/rewards/NPetData.h"

DESCRIBE(NReviewData) {
    SAVED(_remoteDataReady);
    SAVED(_localDataReady);
    SAVED(_totalCoin);
    SAVED(_totalCombineBooster);
    SAVED(_firstDate);
    SAVED(_decoratedRoomCount);
    SAVED(_unlockMainRoomCount);
    SAVED(_festivalReserveCount);
    SAVED(_finishedLevel);
    SAVED(_isHouse2Unlock);
    SAVED(_isInBrand);
    SAVED(_logoId);
    SAVED(_furnitureCount);
    SAVED(_isPetRoomUnlock);
    SAVED(_keyword);
}

// The ids of the run are not kept: the event opens it anew.
JsonNode NReviewData::ToJson() const {
    // This class's fields and those of the base share one object. FromJson reads the same two
    // parts, so a change to one method needs its match in the other.
    JsonNode json = NUserDataSerializer<NReviewData>().ToJson(*this);
    ToBaseJson(json);
    return json;
}

bool NReviewData::FromJson(const JsonNode& json) {
    FromBaseJson(json);
    // The result speaks for this class's own fields alone.
    return NUserDataSerializer<NReviewData>().FromJson(*this, json);
}

bool NReviewData::Close() {
    const bool isFirst = NBaseEventData::Close();
    // The base tells the first close of a run from a repeated one, which must not lower the flags
    // again.
    if (isFirst) ClearData();
    return isFirst;
}

void NReviewData::ClearData() {
    LogInfo("[NReviewData] ClearData");
    // The figures themselves stay until they are written over; the flags alone tell whether they
    // count.
    _remoteDataReady = _localDataReady = false;
}

// The result of the parse is dropped, so an unset or unreadable text raises no error here.
// GetLocalIfNeeded is what replaces such a text.
DateTime NReviewData::FirstDate() const {
    DateTime date;
    DateTime::Parse(_firstDate.value_or(""), date);
    return date;
}

// Read from the player's data at each call; no copy is held here.
std::string NReviewData::CachePetName() const { return _userData.PetData().PetName(); }
std::string NReviewData::CacheUserName() const { return _userData.GetUserName(); }

// --- Figures -------------------------------------------------------------------------------------------------------

void NReviewData::InitRemoteData(const UserAchievement& figures) {
    LogInfo("[NReviewData] InitRemoteData");
    _totalCoin = figures.coin_gain;
    _totalCombineBooster = figures.booster_fuse;
    _firstDate = figures.first_date;
    LogInfo("[NReviewData] InitRemoteData totalCoin:{0},TotalCombineBooster:{1},firstDate:{2}", _totalCoin,
            _totalCombineBooster, FirstDate().ToText());
    // Raised after the figures are written, so whoever sees the flag finds them filled.
    _remoteDataReady = true;
    _userData.NotifyDataChange();
}

// The achievements count coins, and the specials that were made.
void NReviewData::GetLocalIfNeeded() {
    // Testing by parsing catches both an unset text and an unreadable one; the time of the first
    // launch takes their place.
    if (DateTime date; !DateTime::Parse(_firstDate.value_or(""), date))
        _firstDate = NTimeUtils::TimeStampToUtcDateTime(_userData.analysisData().firstLaunchTime()).ToText();
    // Two fallbacks in turn: a figure below 1 is taken from the achievement's progress, and if
    // that is below 1 as well, a number from 1000 up is drawn. The result is then above 0, so a
    // later call leaves it as it is.
    if (_totalCoin < 1) _totalCoin = NAchievementHelper::GetProgress(1150101);
    if (_totalCoin < 1) _totalCoin = Random::Range(1000, 1101);
    if (_totalCombineBooster < 1) {
        _totalCombineBooster = 0;
        // The progress of the three achievements is added up: 12, 5 and 3 give 20. Only a sum
        // below 1 leads to the random number.
        for (const int achievement : {2070201, 2070301, 2070401})
            _totalCombineBooster += NAchievementHelper::GetProgress(achievement);
    }
    if (_totalCombineBooster < 1) _totalCombineBooster = Random::Range(50, 60);
}

void NReviewData::InitLocalData() {
    LogInfo("[NReviewData] InitLocalData");
    // The counters are saved members and the loop adds to them; without this reset a second call
    // would count the rooms twice.
    _unlockMainRoomCount = _festivalReserveCount = _decoratedRoomCount = _furnitureCount = 0;
    const NOwnedHousesData& home = _userData.ownedHouses();
    for (const auto& room : home.GetAllUnlockRoomDatas()) {
        const auto entry = room->entry();
        if (!entry) continue;
        const bool isMain = entry->Type == NGameTableTools::ROOM_TYPE_MAIN, isReserved = room->IsFestivalRoomReserve();
        // Lets through main rooms, pet rooms and rooms of other kinds that were kept from a
        // festival. A pet room that is not a kept one adds only to the decorated and furniture
        // figures.
        if (!isMain && !isReserved && entry->Type != NGameTableTools::ROOM_TYPE_PET) continue;
        _unlockMainRoomCount += isMain;
        _festivalReserveCount += isReserved;
        _decoratedRoomCount += room->allDecorated();
        _furnitureCount += room->FurnitureOwnedCount();
    }
    _finishedLevel = _userData.GetFinishedLevel();
    _isHouse2Unlock = home.isHouseUnlocked(NTableManager::GetHouseByID(2));
    _isInBrand = NBrandHelper::IsInBrand();
    // The id changes only when the player is in a team whose details are at hand. Otherwise the
    // former one stays, so read it together with _isInBrand.
    if (const auto team = NBrandHelper::DetailData(); _isInBrand && team) _logoId = team->badge_id;
    _isPetRoomUnlock = home.isRoomUnlocked(NPetHelper::GetPetRoomEntry());
    // The conditions look at live data, not at the counters above. The word is stored, so it stays
    // the same until the next call even if other conditions come to hold.
    _keyword = GetKeyWord();
    _localDataReady = true;
    _userData.NotifyDataChange();
}

// --- The keyword ---------------------------------------------------------------------------------------------------

static bool ReadParam(std::string_view param, const char* type, int& value) {
    if (ParseLooseNumber(param, value)) return true;
    LogError("[NReviewData try parse param error in {0}!]", type);
    return false;
}

// Foreshown rooms and rooms that belong to no house are passed over, while a locked room counts as
// undecorated. With no room left to test, the answer is true.
static bool IsEveryMainRoomDecorated(const NOwnedHousesData& home) {
    for (const auto& entry : NTableManager::GetRoom().entries()) {
        if (entry.Type != NGameTableTools::ROOM_TYPE_MAIN || entry.IsForeshow == 1) continue;
        const auto room = home.getUnlockedRoom(entry);
        if (!(room && room->allDecorated()) && NGameTableTools::FindHouseForRoom(entry.Id)) return false;
    }
    return true;
}

// The type decides what the parameter means: an achievement's id, a least number of kept rooms or
// of furniture, or nothing. Where a number is needed, a text that does not parse fails the
// condition. An unknown type does not match.
bool NReviewData::IsMatchKeyword(std::string_view conditionType, std::string_view conditionParam) const {
    const NOwnedHousesData& home = _userData.ownedHouses();
    int param = 0;
    if (conditionType == "achievement")
        return ReadParam(conditionParam, "achievement", param) && NTableManager::GetAchievementByID(param) &&
               _userData.achievementData().IsAchievementAcommplished(param);
    if (conditionType == "festival") {
        const auto rooms = home.GetAllUnlockRoomDatas();
        // A minimum, not an exact count: a parameter of 2 holds for 2 kept rooms and for 3.
        return ReadParam(conditionParam, "festival", param) &&
               std::count_if(rooms.begin(), rooms.end(),
                             [](const auto& room) { return room->IsFestivalRoomReserve(); }) >= param;
    }
    if (conditionType == "clear_all") return NEraseManager::Instance().IsM3Finished();
    if (conditionType == "decorate_all") return IsEveryMainRoomDecorated(home);
    if (conditionType == "pet_furniture") {
        const auto room = home.getUnlockedRoom(NPetHelper::GetPetRoomEntry());
        // A locked pet room fails before the parameter is read, and an unreadable parameter fails
        // without a log entry.
        return room && ParseLooseNumber(conditionParam, param) && room->FurnitureOwnedCount() >= param;
    }
    // Holds without any condition, so a row of this type keeps the candidates from being empty.
    return conditionType == "default";
}

// Finds the lowest order in one pass, without needing sorted rows. If rows of order 3, 1, 2 and 1
// all match, the 3 is taken, the first 1 clears it, the 2 is skipped and the second 1 joins, which
// leaves two candidates.
NReviewData::Keywords NReviewData::FirstMatches() const {
    Keywords matches;
    for (const auto& keyword : NTableManager::GetKeyword().entries()) {
        // The candidates all share one order, so comparing with the first is enough. Testing this
        // before the condition spares a check that could not change the result.
        if (!matches.empty() && keyword.Order > matches.front()->Order) continue;
        if (!IsMatchKeyword(keyword.ConditionType, keyword.ConditionParam)) continue;
        if (!matches.empty() && keyword.Order < matches.front()->Order) matches.clear();
        matches.push_back(keyword);
    }
    return matches;
}

// The run's id is the seed, so the same candidates in the same order give the same pick throughout
// a run. DumpKeywords relies on this to show the word that GetKeyWord would choose. Without
// candidates it logs an error and returns an empty row.
TableRow<NTableKeyword> NReviewData::Choose(const Keywords& candidates) const {
    if (!candidates.empty())
        return candidates[NSubtractiveRandom(UniqueId()).Next(0, static_cast<int>(candidates.size()))];
    LogError("[NReviewData] keyword find error!");
    return {};
}

std::optional<std::string> NReviewData::GetKeyWord() const {
    LogInfo("[NReviewData] GetKeyWord");
    const auto keyword = Choose(FirstMatches());
    // The table's text is returned as it stands; DumpKeywords translates it for display.
    return keyword ? std::optional(keyword->Text) : std::nullopt;
}

std::string NReviewData::DumpKeywords() const {
    std::string text = "筛选:\n";
    for (const auto& keyword : NTableManager::GetKeyword().entries())
        text += Format("{0}-{1}-{2}-{3}\n", Localization::Translate(keyword.Text), keyword.ConditionType,
                       keyword.ConditionParam, IsMatchKeyword(keyword.ConditionType, keyword.ConditionParam));
    const Keywords candidates = FirstMatches();
    const auto chosen = Choose(candidates);
    // Without a chosen word the list built so far is dropped too, and the caller gets an empty
    // text.
    if (!chosen) return "";
    text += "备选词:";
    for (const auto& keyword : candidates) text += Localization::Translate(keyword->Text) + "|";
    return text + "\n选中词:" + Localization::Translate(chosen->Text);
}
