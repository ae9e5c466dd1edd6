#include "events/mini/snackbar/NSnackBarHelper.h"

#include <algorithm>

#include "analytics/EventRecords.h"
#include "core/bus/NEventManager.h"
#include "core/numbers/NSubtractiveRandom.h"
#include "engine/base/Log.h"
#include "engine/template/Template.h"
#include "events/framework/NEventHelper.h"
#include "events/mini/snackbar/NSnackBarNode.h"
#include "events/mini/snackbar/SnackBarEvents.h"
#include "match3/model/NM3UserData.h"
#include "runtime/NGameRuntime.h"
#include "tables/EventTables.h"
#include "tables/MiniEventTables.h"
#include "userdata/NUserData.h"
#include "userdata/mini/NSnackBarEventData.h"

NSnackBarEventData& NSnackBarHelper::EventData() { return NGameRuntime::UserData()->SnackBarData(); }
bool NSnackBarHelper::IsEventRunning() { return EventData().State() == EventState::Open; }
std::string NSnackBarHelper::GetResPath(std::string_view relativePath) {
    return Format("{0}/{1}", NEventHelper::GetBundlePath(EventData().EventId()), relativePath);
}

TableRow<NTableSnackBar> NSnackBarHelper::SnackBarCfg() {
    const auto event = NTableManager::GetEventByID(EventData().EventId());
    int id;
    if (event && ParseLooseNumber(event->EventParam, id)) return NTableManager::GetSnackBarByID(id);
    LogInfo(event ? "[NSnackBarHelper] error CurrentEvent.EventParam not a int!"
                  : "[NSnackBarHelper] error CurrentEvent == null!");
    return {};
}

bool NSnackBarHelper::IsReachTheTarget() {
    const auto row = SnackBarCfg();
    return row && EventData().TodayFoodCount() >= row->GetCookLimitByIndex(EventData().TargetLevel());
}

// A new day, which comes with the question for the target, opens it again.
bool NSnackBarHelper::IsShopOpen() { return IsEventRunning() && !IsReachTheTarget() && !EventData().TakeReward(); }

// What can be cooked -------------------------------------------------------------------------------------------------

using Stock = OrderedMap<int, int>;

static bool IsEnough(const Stock& stock, const NTableSnackRecipe::Entry& recipe, int dishes = 1) {
    for (int i = 0; i < recipe.MaterialIdCount; ++i) {
        const int material = recipe.GetMaterialIdByIndex(i);
        if (material != 0 && stock.Get(material) < recipe.GetMaterialNumByIndex(i) * dishes) return false;
    }
    return true;
}

// Tries all sets of that many dishes, each in the order of the table.
static bool CanCook(int dishes, const Stock& stock, size_t first = 0) {
    if (dishes < 1) return true;
    const auto recipes = NTableManager::GetSnackRecipe().entries();
    for (size_t next = first; next < recipes.size(); ++next) {
        const auto& recipe = recipes[next];
        if (!IsEnough(stock, recipe)) continue;
        Stock left = stock;
        for (int i = 0; i < recipe.MaterialIdCount; ++i)
            if (const int material = recipe.GetMaterialIdByIndex(i))
                left.Set(material, left.Get(material) - recipe.GetMaterialNumByIndex(i));
        if (CanCook(dishes - 1, left, next)) return true;
    }
    return false;
}

bool NSnackBarHelper::IsMaterialEnough(TableRow<NTableSnackRecipe> recipe) {
    return IsEnough(EventData().GetMaterialCopy(), *recipe);
}
bool NSnackBarHelper::HaveRecipeToCook() { return CanCook(1, EventData().GetMaterialCopy()); }

bool NSnackBarHelper::HaveEnoughMaterialForTarget() {
    constexpr int manyDishes = 11;  // there are too many sets of them to try
    const auto row = SnackBarCfg();
    if (!row) return false;
    const int missing = row->GetCookLimitByIndex(EventData().TargetLevel()) - EventData().TodayFoodCount();
    const Stock stock = EventData().GetMaterialCopy();
    if (missing < manyDishes) return CanCook(missing, stock);
    return std::ranges::all_of(NTableManager::GetSnackRecipe().entries(),
                               [&](const auto& recipe) { return IsEnough(stock, recipe, missing); });
}

// What levels bring --------------------------------------------------------------------------------------------------

std::optional<NSnackBarHelper::RandomResult> NSnackBarHelper::GenerateRecipeMaterial(int level) {
    constexpr int PoolSize = 50;  // levels that are drawn together
    constexpr int materials = 5;
    const auto row = SnackBarCfg();
    if (!row || level < 0) return {};
    const int block = level / PoolSize, index = level % PoolSize;
    NSubtractiveRandom ids(EventData().UniqueId() + block);
    NSubtractiveRandom counts(EventData().UniqueId() + EventData().EventId() + block);
    RandomResult drop;
    for (int i = 0; i <= index; ++i)
        drop = {.Id = ids.Next(1, materials + 1), .Count = counts.Next(row->LevelDropMin, row->LevelDropMax + 1)};
    LogInfo("[SnackBarHelper] GenerateRecipeMaterial: levelL{0},index:{1},materId:{2},materCount:{3}", level, index,
            drop.Id, drop.Count);
    return drop;
}

std::optional<NSnackBarHelper::RandomResult> NSnackBarHelper::MaterialOfLevel(NGameMode mode, int levelId) {
    if (!IsMainLevel(mode) || !IsShopOpen()) return {};
    const int replayed = mode == NGameMode::MASTER ? NGameRuntime::UserData()->m3UserData().masterLevelPassed() : 0;
    return GenerateRecipeMaterial(levelId + replayed);
}

std::string NSnackBarHelper::MaterialPicture(int id) {
    const auto material = NTableManager::GetSnackMaterialByID(id);
    return material ? GetResPath(material->DetailIcon) : "";
}

void NSnackBarHelper::CollectRecipeMaterial(int id, int count, const std::string& levelUuid) {
    LogInfo("[SnackBarHelper] CollectRecipeMaterial: id:{0},count:{1}", id, count);
    auto& data = EventData();
    const int owned = data.GainMaterial(id, count);
    const auto bus = NEventManager::Instance();
    bus->Send(SnackBarEvents::ShopMaterialChanged());
    bus->Send(NGB_SnackBar_CookingGain{.eventId = QuotedId(data.EventId()),
                                       .activityId = QuotedId(data.UniqueId()),
                                       .flag = levelUuid,
                                       .gainType = id,
                                       .addNum = count,
                                       .afterNum = owned});
}

Ref<NSnackBarNode> NSnackBarHelper::LoadGameStartNode(SceneObject& parent, bool isWon) {
    const auto path = GetResPath(isWon ? "Templates/snack_bar_Gain" : "Templates/snack_bar_Node");
    const auto made = Template::Instantiate(path, &parent);
    return made ? made->GetComponent<NSnackBarNode>() : nullptr;
}
