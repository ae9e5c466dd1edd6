/*
 * Counts what the player does by counter type, and turns counters into achievements, achievements
 * into score and score into chests. AddProgress raises a counter and then dates the achievements
 * that are complete by now, with an event for each new date. Whether an achievement is reached is
 * worked out anew from NAchievementHelper's progress, so the stored date only tells when. Claiming
 * an achievement adds to the score, and the chests compare themselves with that score.
 */
#include "userdata/rewards/NAchievementData.h"

#include "core/bus/DebugSetValue.h"
#include "core/bus/NEventManager.h"
#include "core/time/NTimeUtils.h"
#include "engine/base/Log.h"
#include "events/rewards/achievements/NAchievementHelper.h"
#include "tables/ItemTables.h"
#include "tables/RewardTables.h"
#include "userdata/queries/Tasks.h"

DESCRIBE(NAchievementData) {
    SAVED(_acommplishedDates);
    SAVED(_progress);
    SAVED(_claimeds);
    SAVED(_openedChests);
    SAVED(_noticeds);
    SAVED(_achievementScore);
    SAVED(_achievementVersion);
}

// A count of 0 is let through and still looks for achievements to date. Without `notify` the
// raised counter alone reports no change, but a newly dated achievement does so in
// AddAcommplishedDate.
void NAchievementData::AddProgress(std::string_view convertType, int deltaCount, bool notify) {
    if (deltaCount < 0) return LogError("AddProgress achievementType:{0} deltaCount{1}", convertType, deltaCount);
    _progress[convertType] += deltaCount;

    const auto checkDate = [this](TableRow<NTableAchievement> row) {
        if (!_acommplishedDates.Has(row->Id) && IsAchievementAcommplished(row->Id)) AddAcommplishedDate(row->Id);
    };
    // The counter has been raised by now, even when no achievement is listed for the type and this
    // ends in the log.
    if (const auto rows = NAchievementHelper::ConvertIdToEntryDic().Find(convertType))
        std::for_each(rows->begin(), rows->end(), checkDate);
    else
        LogError("NAchievementHelper ConvertIdToEntryDic dont contain key: {0}", convertType);
    // Chain achievements are looked at on each call, whichever counter has changed. One that was
    // dated just above is skipped by checkDate.
    for (const auto& row : NTableManager::GetAchievement().entries())
        if (NAchievementHelper::GetTypeByStr(row.Type) == EAchievementType::Achievement_Chain) checkDate(row);

    NEventManager::Instance()->Send(DebugSetValue::Create(
        "TestPet type1111", Format("TestPet success type：{0}, count：{1}", convertType, deltaCount)));
    if (notify) NotifyDataChange();
}

// --- Achievements --------------------------------------------------------------------------------------------------

bool NAchievementData::IsAchievementAcommplished(int achievementId) const {
    // The id has to be in the table, as its row is used unchecked. ClaimAchievement tests the row
    // before it asks here.
    return NAchievementHelper::GetProgress(achievementId) >= NTableManager::GetAchievementByID(achievementId)->Count;
}

void NAchievementData::AddAcommplishedDate(int id) {
    const int now = NTimeUtils::LocalTimeToTimeStamp(NTimeUtils::GetNormalRefreshTime());
    // Add refuses an id that already has a date, so the first date stays and the event is not sent
    // again.
    if (!_acommplishedDates.Add(id, now)) return;
    NEventManager::Instance()->Send(AchievementComplete::Create(NTableManager::GetAchievementByID(id)));
    NotifyDataChange();
}

bool NAchievementData::ClaimAchievement(int achievementId) {
    const auto row = NTableManager::GetAchievementByID(achievementId);
    if (!row) return false;
    if (IsAchievementClaimed(achievementId)) {
        LogError("NAchievementData ClaimAchievement fail already claimed");
        return false;
    }
    if (!IsAchievementAcommplished(achievementId)) {
        LogError("IsAchievementAcommplished achievementId:{0} false", achievementId);
        return false;
    }
    // The refusals all come before this line, so the score grows once per achievement: 40 points
    // and a reward of 10 make 50, and a second claim stops at the claimed check.
    AddAchievementScore(row->RewardAchievement);
    return AddOnce(_claimeds, achievementId);
}

bool NAchievementData::HasLeftAchievementsUnclaimed() const {
    if (!NAchievementHelper::IsEnable()) return false;
    const auto rows = NTableManager::GetAchievement().entries();
    return std::any_of(rows.begin(), rows.end(), [&](const auto& row) {
        return !IsAchievementClaimed(row.Id) && IsAchievementAcommplished(row.Id);
    });
}

// --- The score and its chests --------------------------------------------------------------------------------------

void NAchievementData::AddAchievementScore(int delta) {
    if (delta < 0) return LogError("AddAchievementScore delta less zero");
    Store(_achievementScore, _achievementScore + delta);
}

bool NAchievementData::IsChestOpenable(int chestId) const {
    // Points are compared, not spent: a score of 120 opens a chest for 50 and also one for 100.
    return _achievementScore >= NGameTableTools::GetRewardItem(chestId)->ActivityNum;
}

bool NAchievementData::ClaimChest(int chestId) {
    if (IsChestOpened(chestId)) {
        LogError("NAchievementData ClaimChest fail already claimed");
        return false;
    }
    if (!IsChestOpenable(chestId)) {
        LogError("NAchievementData ClaimChest _achievementScore not enough");
        return false;
    }
    return AddOnce(_openedChests, chestId);
}

bool NAchievementData::HasChestUnclaimed() const {
    const auto chests = NGameTableTools::GetAchievementChestItems();
    return std::any_of(chests.begin(), chests.end(),
                       [&](const auto& chest) { return IsChestOpenable(chest->Id) && !IsChestOpened(chest->Id); });
}

// --- What the player was told about --------------------------------------------------------------------------------

std::vector<TableRow<NTableAchievement>> NAchievementData::GetAllAcommplishedUnNoticed() const {
    std::vector<TableRow<NTableAchievement>> rows;
    for (const auto& row : NTableManager::GetAchievement().entries())
        if (!IsNoticed(row.Id) && IsAchievementAcommplished(row.Id)) rows.push_back(row);
    return rows;
}

void NAchievementData::MarkAllAcommplishedUnNoticed() {
    // The list is finished before the first mark is set, so marking does not disturb the search.
    for (const auto& row : GetAllAcommplishedUnNoticed()) MarkNoticed(row->Id);
}

void NAchievementData::Reset() {
    _acommplishedDates.Clear();
    _progress.Clear();
    _claimeds.clear();
    _openedChests.clear();
    _noticeds.clear();
    // The version goes back to 0 along with the counters, as it tells whether they were made up
    // for earlier play.
    _achievementScore = _achievementVersion = 0;
    NotifyDataChange();
}

void NAchievementData::DebugPrintProgress() const {
    for (const auto& [type, count] : _progress)
        if (count >= 1) LogInfo("type:{0} count:{1}", type, count);
}

void NAchievementData::DebugPrintFinishDate() const {
    for (const auto& [id, date] : _acommplishedDates)
        if (date >= 1) LogInfo("Id:{0} date:{1}", id, NTimeUtils::TimeStampToLocalTime(date).ToText());
}
