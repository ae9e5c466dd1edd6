#pragma once

#include "engine/base/Found.h"
#include "events/framework/NBaseEventData.h"
#include "tables/NTableManager.h"

// One kind of cake that the player has.
struct CakeData {
    NESTED_ENUM(States, Increase, Decrease, Lock, Normal, Empty)

    int Id = 0;
    int Count = 0;
    int OldCount = 0;  // seen last; -1: the kind is new to the player

    States State() const;  // against what the player saw last; never Lock

    JsonNode ToJson() const;
    bool FromJson(const JsonNode& json);
};

// The baking event: each level won yields a cake, and sets of cakes are exchanged for chests.
class NBakeCakeEventData : public NBaseEventData {
    DESCRIBED(NBakeCakeEventData, NBaseEventData)

public:
    using NBaseEventData::NBaseEventData;

    void NewOpen(const EventDataArgs& args) override;
    int LastEndId() const { return _lastEndId; }  // the run that waits to be settled; 0: none
    void SetLastEndId(int id) { Store(_lastEndId, id); }
    void CompletedSettlement() { SetLastEndId(0); }
    bool IsShowStartDialog() const { return _isShowStartDialog; }  // it was
    void SetIsShowStartDialog(bool isShown) { Store(_isShowStartDialog, isShown); }

    // --- The pool from which cakes are drawn. Who changes it marks the save --------------------------------------
    // Cakes left, by kind. Negative: the kind comes after more levels.
    OrderedMap<int, int>& CakePool() { return _cakePool; }
    int LevelPassNum() const { return _levelPassNum; }
    void PassLevel();
    void ClearPassNum();

    // --- Cakes --------------------------------------------------------------------------------------------------
    Found<const CakeData> GetCakeData(int cakeId) const;  // none for a kind that he never had
    int GetCakeCount(int cakeId) const;                   // -1 for such a kind
    int TotalCakeNum() const;
    void ReceiveCake(int cakeId, int count);
    int CostCake(int cakeId, int count);  // what is left; -1, and nothing changes, when there are too few
    void ClearCakeList() { _cakes.clear(); }

    int GetExchangeCount(TableRow<NTableBakeCake> chest) const;  // how often its set is complete; -1 as above
    // False, and nothing changes, when there are too few cakes. Calls back for each kind with what is left.
    bool ExchangeCakeForChest(TableRow<NTableBakeCake> chest, int count,
                              const std::function<void(int cakeId, int left)>& callback = {});
    int ChestCount() const { return _chestCount; }  // taken in this run

    // --- What the player has seen -------------------------------------------------------------------------------
    bool IsHaveNew(int cakeId) const;
    int LastCakeId() const { return _lastCakeId; }  // the kind received last; -1: none since he looked
    bool HaveBrandNew() const { return _haveBrandNew; }
    void CheckNewCake();  // he sees all now

    std::string DumpCakeInfo() const;

private:
    Found<CakeData> FindCake(int cakeId);

    std::vector<CakeData> _cakes;
    int _lastCakeId = 0;
    bool _haveBrandNew = false;  // a kind not seen yet
    int _lastEndId = 0;          // the run that waits to be settled
    int _chestCount = 0;
    OrderedMap<int, int> _cakePool;  // what the next levels can yield, by cake
    int _levelPassNum = 0;           // since the pool was filled
    bool _isShowStartDialog = false;
};
