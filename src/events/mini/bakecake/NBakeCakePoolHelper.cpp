/*
 * Keeps the pool of cakes in the save as a map from cake id to count. Above 0 that many are left,
 * 0 is used up, and below 0 the kind is still locked. InitPool fills it and PickCake draws by
 * weight without lowering a count. TakeCake lowers it once the cake is won, so a lost level costs
 * the pool nothing.
 */
#include "events/mini/bakecake/NBakeCakePoolHelper.h"

#include <algorithm>

#include "core/numbers/RandomUtils.h"
#include "engine/base/Log.h"
#include "events/mini/bakecake/NBakeCakeHelper.h"
#include "tables/EventTables.h"
#include "tables/MiniEventTables.h"
#include "userdata/mini/NBakeCakeEventData.h"

// Has to be below 0: UpdateCakePool knows locked kinds by the sign, and 0 already means used up.
static constexpr int locked = -1;  // the kind comes later

OrderedMap<int, int>& NBakeCakePoolHelper::CakePool() { return NBakeCakeHelper::EventData().CakePool(); }

static TableRow<NTableBakeCakeWeight> RowOf(int cakeId) {
    const auto row = NTableManager::GetBakeCakeWeightByID(cakeId);
    if (!row) LogError("<BakeCake> Entry is Null for `{0}'!", cakeId);
    return row;
}

bool NBakeCakePoolHelper::IsPoolEmpty() {
    // Locked kinds do not count, so a pool with only 0 and -1 in it is empty.
    return std::ranges::none_of(CakePool(), [](const auto& cake) { return cake.second > 0; });
}

void NBakeCakePoolHelper::InitPool() {
    const auto event = NTableManager::GetEventByID(NBakeCakeHelper::EventData().EventId());
    // Both checks come before the pool is cleared, so a failed call leaves the old filling as it
    // was.
    if (!event) return LogError("<BakeCake> No Valid BakeCake Event Running!");
    if (event->EventParam.empty())
        return LogError("<BakeCake> Invalid BakeCake Event Type for Event Entry `{0}'", event->Id);
    LogInfo("<BakeCake> Init Cake Pool!");
    auto& pool = CakePool();
    pool.Clear();
    for (const auto& cake : NTableManager::GetBakeCakeWeight().entries()) {
        if (cake.BakeCakeType != event->EventParam) continue;
        // With a limit of 5, a kind is still locked after 4 passed levels and open after 5.
        const bool isOpen = NBakeCakeHelper::EventData().LevelPassNum() >= cake.GetLevelLimit;
        const int count = isOpen ? +cake.CakeNum : locked;
        pool.Set(cake.Id, count);
        LogInfo("<BakeCake> Add Cake to Pool: Id `{0}' - Num `{1}'!", cake.Id, count);
    }
}

int NBakeCakePoolHelper::PickCake() {
    if (IsPoolEmpty()) InitPool();  // a run always has cakes
    std::vector<int> cakes, weights;
    for (const auto& [cakeId, count] : CakePool()) {
        // Used-up and locked kinds are passed over without a lookup. A kind without a row is
        // logged and left out of both lists, which must stay equally long.
        const auto row = count > 0 ? RowOf(cakeId) : nullptr;
        if (!row) continue;
        cakes.push_back(cakeId);
        weights.push_back(row->Weight);
    }
    // Even a new filling may have nothing to draw, for instance when the event is not valid or its
    // kinds are all locked.
    if (cakes.empty()) return 0;
    // The number left has no part in the odds: weights 1 and 3 stay one to three, whether 1 cake
    // is left or 9.
    const int picked = GameUtils::RandomElementByWeight(cakes, weights);
    LogInfo("<BakeCake> Pick Cake Result: `{0}'.", picked);
    return picked;
}

void NBakeCakePoolHelper::UpdateCakePool(bool ignoreLevel) {
    const int passed = NBakeCakeHelper::EventData().LevelPassNum();
    for (auto& [cakeId, count] : CakePool()) {
        // Only locked kinds are looked at. One that stands at 0 stays there, or it would come back
        // before the filling is used up.
        const auto row = count < 0 ? RowOf(cakeId) : nullptr;
        if (!row || (!ignoreLevel && passed < row->GetLevelLimit)) continue;
        // The count is a reference into the pool, so this writes to the save.
        count = row->CakeNum;
        LogInfo("<BakeCake> Add Cake to Pool: Id `{0}' - Num `{1}'.", cakeId, count);
    }
}

void NBakeCakePoolHelper::TakeCake(int cakeId) {
    const auto left = CakePool().Find(cakeId);
    if (!left) return LogError("<BakeCake> No Cake `{0}' in CakePool!", cakeId);
    // This also catches a locked kind, whose -1 would otherwise sink to -2.
    if (*left < 1) return LogError("<BakeCake> No Cake `{0}' Left in CakePool!", cakeId);
    --*left;
    LogInfo("<BakeCake> Cake `{0}' Taken from CakePool, Left `{1}'.", cakeId, *left);
    // With the last open cake gone, the locked kinds come now, whatever their limit. If the pool
    // stays empty all the same, OnCollectCake begins a new filling.
    if (IsPoolEmpty()) UpdateCakePool(true);
}
