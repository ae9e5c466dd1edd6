#pragma once

#include "core/time/DateTime.h"
#include "events/framework/NBaseEventData.h"
#include "tables/NTableManager.h"

// So much of one material.
struct SnackMaterialData {
    RECORD(SnackMaterialData)
    int _id = 0;
    int _count = 0;
};

// The snack bar: dishes cooked from what levels yield. Who cooks enough in a day gets a chest, and has to cook more on
// the next one.
class NSnackBarEventData : public NBaseEventData {
    DESCRIBED(NSnackBarEventData, NBaseEventData)

public:
    using NBaseEventData::NBaseEventData;

    void NewOpen(const EventDataArgs& args) override;

    // --- The day ------------------------------------------------------------------------------------------------
    int TodayFoodCount();  // begins the new day, if there is one
    void SetTodayFoodCount(int count) { Store(_todayFoodCount, count); }
    void UpdateTodayFoodCount();
    static int GetStartOfTheDay(const DateTime& date);
    int TargetLevel() const { return _targetLevel; }  // which of the daily numbers he has to reach, from 0
    bool TakeReward() const { return _takeReward; }
    void Upgrade() { Store(_takeReward, true); }  // he has got today's chest

    // --- Materials ----------------------------------------------------------------------------------------------
    int GainMaterial(int materialId, int count);  // how much there is now
    int GetMaterialCount(int materialId) const;
    int CostMaterial(int materialId, int count);   // what is left; 0, and nothing changes, when there is too little
    OrderedMap<int, int> GetMaterialCopy() const;  // of all materials that there are, to try things out
    void CookRecipe(TableRow<NTableSnackRecipe> recipe);  // the caller knows that there is enough

    // What came last, until the player has seen it
    bool GetNewMaterial() const { return _newMaterialId >= 1 && _newMaterialCount > 0; }
    int NewMaterialId() const { return _newMaterialId; }
    int NewMaterialCount() const { return _newMaterialCount; }
    void CheckNewMaterial();

private:
    static int Today();

    int _lastRefreshTime = 0;  // the start of that game day
    int _todayFoodCount = 0;
    int _targetLevel = 0;
    int _newMaterialId = 0;  // received last, not shown yet
    int _newMaterialCount = 0;
    bool _takeReward = false;  // today's chest
    std::vector<SnackMaterialData> _materials;
};
