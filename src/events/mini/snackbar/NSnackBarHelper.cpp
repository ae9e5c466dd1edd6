/*
 * Answers questions about the snack bar from the player's save and the tables: whether the shop is
 * open, what the stock can cook and what a level brings. It keeps no state of its own, so each
 * call sees the current save. Shop checks rest on SnackBarCfg, the cooking checks compare lists of
 * amounts in material table order, and drops are drawn from seeds made of the run's ids.
 * CollectRecipeMaterial is the one that changes the stock, and it tells the listeners afterwards.
 */
#include "events/mini/snackbar/NSnackBarHelper.h"

#include <algorithm>
#include <functional>
#include <span>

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

// The event's EventParam holds the id of the snack bar row as text. A missing event or a text that
// is no number gives an empty row, so callers test it before use.
TableRow<NTableSnackBar> NSnackBarHelper::SnackBarCfg() {
    const auto event = NTableManager::GetEventByID(EventData().EventId());
    int id;
    if (event && ParseLooseNumber(event->EventParam, id)) return NTableManager::GetSnackBarByID(id);
    LogInfo(event ? "[NSnackBarHelper] error CurrentEvent.EventParam not a int!"
                  : "[NSnackBarHelper] error CurrentEvent == null!");
    return {};
}

// Without a row the target counts as not reached. A true answer therefore also proves that the row
// exists, which Cook relies on.
bool NSnackBarHelper::IsReachTheTarget() {
    const auto row = SnackBarCfg();
    return row && EventData().TodayFoodCount() >= row->GetCookLimitByIndex(EventData().TargetLevel());
}

// A new day, which comes with the question for the target, opens it again.
bool NSnackBarHelper::IsShopOpen() { return IsEventRunning() && !IsReachTheTarget() && !EventData().TakeReward(); }

// What can be cooked -------------------------------------------------------------------------------------------------

using Amounts = std::vector<int>;  // of each material, in the order of their table

// Gives one amount for each material of the table, 0 for those the recipe does not use. With
// materials 1 to 5, a recipe of one 2 and three 4 becomes {0, 1, 0, 3, 0}. Slots with the same
// material are added up.
static Amounts TakenBy(const NTableSnackRecipe::Entry& recipe) {
    Amounts taken;
    for (const auto& material : NTableManager::GetSnackMaterial().entries()) {
        taken.push_back(0);
        for (int i = 0; i < recipe.MaterialIdCount; ++i)
            if (recipe.GetMaterialIdByIndex(i) == material.Id) taken.back() += recipe.GetMaterialNumByIndex(i);
    }
    return taken;
}
static Amounts InStock() {
    Amounts stock;
    for (const auto& material : NTableManager::GetSnackMaterial().entries())
        stock.push_back(NSnackBarHelper::EventData().GetMaterialCount(material.Id));
    return stock;
}
// Compares place by place, stock at least as large as taken. Both lists must have the same length
// and order, which holds as TakenBy and InStock walk the same table.
static bool Has(const Amounts& stock, const Amounts& taken) {
    return std::ranges::equal(stock, taken, std::greater_equal());
}

// Whether so many dishes can be cooked, each by one of the recipes. Tries them in one order only: there may be
// thousands of sets, and millions of orders.
static bool CanCook(int dishes, Amounts& stock, std::span<const Amounts> recipes) {
    // Nothing left to cook counts as possible, also when more dishes were cooked than the limit
    // asks.
    if (dishes < 1) return true;
    // The recursion gets the current recipe and those after it, so a recipe can repeat but an
    // earlier one does not return. For two dishes from A, B and C it tries AA, AB, AC, BB, BC and
    // CC, not BA.
    for (; !recipes.empty(); recipes = recipes.subspan(1)) {
        const Amounts& taken = recipes.front();
        if (!Has(stock, taken)) continue;
        std::ranges::transform(stock, taken, stock.begin(), std::minus());
        if (CanCook(dishes - 1, stock, recipes)) return true;
        // Puts the ingredients back before the next recipe is tried. On success they stay taken,
        // which does no harm as the stock is a copy.
        std::ranges::transform(stock, taken, stock.begin(), std::plus());
    }
    return false;
}
static bool CanCook(int dishes) {
    std::vector<Amounts> recipes;
    for (const auto& recipe : NTableManager::GetSnackRecipe().entries()) recipes.push_back(TakenBy(recipe));
    Amounts stock = InStock();
    return CanCook(dishes, stock, recipes);
}

bool NSnackBarHelper::IsMaterialEnough(TableRow<NTableSnackRecipe> recipe) { return Has(InStock(), TakenBy(*recipe)); }
bool NSnackBarHelper::HaveRecipeToCook() { return CanCook(1); }

bool NSnackBarHelper::HaveEnoughMaterialForTarget() {
    constexpr int manyDishes = 11;  // there are too many sets of them
    const auto row = SnackBarCfg();
    if (!row) return false;
    const int missing = row->GetCookLimitByIndex(EventData().TargetLevel()) - EventData().TodayFoodCount();
    // Up to 10 missing dishes are searched exactly; from 11 on the simpler test below decides.
    if (missing < manyDishes) return CanCook(missing);
    // Here the stock must cover the missing dishes with any single recipe alone: for 12 dishes, a
    // recipe with 2 of a material needs 24 of it. This is stricter than the search, so a mix that
    // would do can still give false.
    return std::ranges::all_of(NTableManager::GetSnackRecipe().entries(), [&](const auto& recipe) {
        Amounts taken = TakenBy(recipe);
        for (int& amount : taken) amount *= missing;
        return Has(InStock(), taken);
    });
}

// What levels bring --------------------------------------------------------------------------------------------------

std::optional<NSnackBarHelper::RandomResult> NSnackBarHelper::GenerateRecipeMaterial(int level) {
    constexpr int PoolSize = 50;  // levels that are drawn together
    constexpr int materials = 5;
    const auto row = SnackBarCfg();
    // A negative level would give a negative index below.
    if (!row || level < 0) return {};
    // Level 120 gives block 2 and index 20, so the seeds get 2 added and the 21st draw counts.
    const int block = level / PoolSize, index = level % PoolSize;
    NSubtractiveRandom ids(EventData().UniqueId() + block);
    // The counts have a generator of their own, so the range of one draw does not disturb the
    // other. A change to the seeds or to the number of draws would change the material of levels
    // in a running event.
    NSubtractiveRandom counts(EventData().UniqueId() + EventData().EventId() + block);
    RandomResult drop;
    // Replays the block from its start and keeps the last draw, at most 50 steps. The + 1 is there
    // to include the highest id and the highest count.
    for (int i = 0; i <= index; ++i)
        drop = {.Id = ids.Next(1, materials + 1), .Count = counts.Next(row->LevelDropMin, row->LevelDropMax + 1)};
    LogInfo("[SnackBarHelper] GenerateRecipeMaterial: levelL{0},index:{1},materId:{2},materCount:{3}", level, index,
            drop.Id, drop.Count);
    return drop;
}

std::optional<NSnackBarHelper::RandomResult> NSnackBarHelper::MaterialOfLevel(NGameMode mode, int levelId) {
    if (!IsMainLevel(mode) || !IsShopOpen()) return {};
    // In MASTER mode the passed levels are added, so a level id met again later can bring
    // something else: id 40 with 15 passed is drawn as level 55.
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
    // The save changes before the event goes out, so listeners that count the stock see the new
    // amount.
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
    // The result is null when the template could not be made; TryLoadComponent checks for that.
    const auto made = Template::Instantiate(path, &parent);
    return made ? made->GetComponent<NSnackBarNode>() : nullptr;
}
