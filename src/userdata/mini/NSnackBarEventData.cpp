/*
 * Keeps the player's stock of materials, the dishes cooked today and the daily target of the snack
 * bar. There is no timer for the day: UpdateTodayFoodCount compares the stored day with the
 * current one whenever the count is asked for, and then resets the count and may raise the target.
 * Cooking takes materials out of the stock, reports each cost and then adds one dish through that
 * same check. The material received last is remembered apart from the stock until CheckNewMaterial
 * clears it.
 */
#include "userdata/mini/NSnackBarEventData.h"

#include "analytics/EventRecords.h"
#include "core/bus/NEventManager.h"
#include "core/time/NTimeUtils.h"
#include "engine/base/Log.h"
#include "events/mini/snackbar/NSnackBarHelper.h"
#include "tables/MiniEventTables.h"

DESCRIBE(SnackMaterialData) {
    SAVED(_id);
    SAVED(_count);
}

DESCRIBE(NSnackBarEventData) {
    SAVED(_lastRefreshTime);
    SAVED(_todayFoodCount);
    SAVED(_targetLevel);
    SAVED(_newMaterialId);
    SAVED(_newMaterialCount);
    SAVED(_takeReward);
    SAVED(_materials);
}

int NSnackBarEventData::GetStartOfTheDay(const DateTime& date) {
    return NTimeUtils::UtcDateTimeToTimeStamp(date.Date());
}

int NSnackBarEventData::Today() { return GetStartOfTheDay(NTimeUtils::GetNormalRefreshTimeEx()); }

void NSnackBarEventData::NewOpen(const EventDataArgs& args) {
    NBaseEventData::NewOpen(args);
    // The new run starts on the current day, so the first question about the count doesn't pass
    // for a change of day.
    _lastRefreshTime = Today();
    _newMaterialId = _newMaterialCount = 0;
    _todayFoodCount = _targetLevel = 0;
    _takeReward = false;
    _materials.clear();
    NotifyDataChange();
}

int NSnackBarEventData::TodayFoodCount() {
    UpdateTodayFoodCount();
    return _todayFoodCount;
}

void NSnackBarEventData::UpdateTodayFoodCount() {
    const int today = Today();
    // A stored day later than the current one, as after a clock set back, changes nothing either.
    if (_lastRefreshTime >= today) return;
    LogInfo("[SnackBarEventData] UpdateTodayFoodCount now:{0},last:{1}", today, _lastRefreshTime);
    _lastRefreshTime = today;
    const int cooked = std::exchange(_todayFoodCount, 0);
    // The target rises by one step only if yesterday's chest was taken, and stops at the last
    // index: with 5 limits, level 4 stays 4.
    if (_takeReward && NSnackBarHelper::SnackBarCfg())
        _targetLevel = std::min(_targetLevel + 1, NTableSnackBar::Entry::CookLimitCount - 1);
    if (State() == EventState::Open)
        NEventManager::Instance()->Send(NGB_SnackBar{.eventId = QuotedId(EventId()),
                                                     .activityId = QuotedId(UniqueId()),
                                                     .reason = "reset",
                                                     .slot = "cook_limit_" + NumberText(_targetLevel + 1),
                                                     .addNum = cooked});
    // Cleared last, because the step up above still needs the old day's answer.
    Store(_takeReward, false);
}

// --- Materials -----------------------------------------------------------------------------------------------------

template <class Materials>
static auto Find(Materials& materials, int id) {
    return std::find_if(materials.begin(), materials.end(), [&](const auto& material) { return material._id == id; });
}

int NSnackBarEventData::GainMaterial(int materialId, int count) {
    auto material = Find(_materials, materialId);
    // Inserting may move the vector's memory, so the iterator is taken anew from insert.
    if (material == _materials.end()) material = _materials.insert(material, {._id = materialId});
    material->_count += count;
    _newMaterialId = materialId;
    // This is the latest gain, not the total: with 3 in stock and 2 gained, it becomes 2 while 5
    // is returned.
    Store(_newMaterialCount, count);
    return material->_count;
}

int NSnackBarEventData::GetMaterialCount(int materialId) const {
    const auto material = Find(_materials, materialId);
    return material == _materials.end() ? 0 : material->_count;
}

int NSnackBarEventData::CostMaterial(int materialId, int count) {
    const auto material = Find(_materials, materialId);
    // A result of 0 is ambiguous: the stock was too small and is untouched, or it was used up
    // exactly.
    if (material == _materials.end() || material->_count < count) return 0;
    Store(material->_count, material->_count - count);
    return material->_count;
}

OrderedMap<int, int> NSnackBarEventData::GetMaterialCopy() const {
    OrderedMap<int, int> copy;
    for (const auto& material : NTableManager::GetSnackMaterial().entries()) copy.Add(material.Id, 0);
    for (const auto& material : _materials) copy.Set(material._id, material._count);
    return copy;
}

void NSnackBarEventData::CookRecipe(TableRow<NTableSnackRecipe> recipe) {
    for (int i = 0; i < recipe->MaterialIdCount; ++i) {
        const int materialId = recipe->GetMaterialIdByIndex(i), count = recipe->GetMaterialNumByIndex(i);
        // Recipes may leave slots blank; those cost nothing and send no event.
        if (materialId == 0 || count == 0) continue;
        const int left = CostMaterial(materialId, count);
        NEventManager::Instance()->Send(NGB_SnackBar_CookingCost{.eventId = QuotedId(EventId()),
                                                                 .activityId = QuotedId(UniqueId()),
                                                                 .costType = materialId,
                                                                 .costNum = count,
                                                                 .afterNum = left});
    }
    // Asking through TodayFoodCount begins a new day first if one is due, so the dish counts for
    // that day.
    SetTodayFoodCount(TodayFoodCount() + 1);
}

void NSnackBarEventData::CheckNewMaterial() {
    _newMaterialId = 0;
    Store(_newMaterialCount, 0);
}
