/*
 * Answers questions about match-3 from three sources: the running level behind eraseController,
 * the configuration tables and the player's progress. Names of art are looked up in steps, with
 * the festival's picture first and the table row second, and an empty string passes the question
 * on or tells the caller that there is none. The background and the feature switches are set
 * before play; the background order is drawn once and then kept.
 */
#include "match3/model/NEraseManager.h"

#include <algorithm>

#include "core/numbers/RandomUtils.h"
#include "match3/Outside.h"
#include "match3/model/NEraseConfig.h"
#include "match3/model/NEraseDefine.h"
#include "match3/model/NEraseElement.h"
#include "match3/model/NTargetHelper.h"
#include "tables/ConfigTables.h"
#include "tables/EventTables.h"
#include "tables/LevelTables.h"
#include "tables/M3Tables.h"

void NEraseManager::SetMatchBackground(const NEraseMapData& mapData, int level) {
    CurrentMatchBackground = mapData.backgroundPath;
    if (!CurrentMatchBackground.empty()) return;
    constexpr int levels = 30, longestRun = 3;
    constexpr int pictures = static_cast<int>(MatchBackgroundNames.size());
    // Drawn from the creation time of the player's data, so a new start of the game yields the
    // same order without saving it.
    if (_bgRandomIds.empty())
        _bgRandomIds =
            GameUtils::RandomRuleList(pictures, levels, longestRun, Outside::Instance().GetDataCreationTime());
    // A level below 1 stands for the player's current one, which is taken as at least 1 so that
    // the index below can't go negative.
    if (level < 1) level = std::max(Outside::Instance().GetLevel(), 1);
    // The order repeats after 30 levels: level 30 uses entry 29 and level 31 entry 0 again.
    CurrentMatchBackground = MatchBackgroundNames[_bgRandomIds[(level - 1) % levels]];
}

void NEraseManager::SetEraseMapExtraDataAbTest(NEraseMapExtraData& extraData) const {
    // In the editor extraData keeps the switches it came with.
    if (isEditor) return;
    const auto feature = NTableManager::GetFeatureByID(1);
    extraData.isNewBomb = feature->IsBigBoom == 1;
    extraData.shuffleWithOutColorErase = feature->IsRefresh == 1;
    extraData.EnableSingleClickUseBooster = feature->IsOneClick == 1;
    extraData.EnableSlideDrop = feature->IsDropIncline == 0;  // the column switches it off
    extraData.EnableSmallRockerArea = feature->IsAirplane == 1;
    extraData.StatueExchangeable = feature->IsDiamondExchange == 1;
    extraData.planeKind = feature->PlanTarget;
    extraData.isNewShuffleBooster = feature->IsNewShuffle == 1;
}

bool NEraseManager::IsM3Finished() const {
    const int level = Outside::Instance().GetLevel();
    const auto levels = NTableManager::GetM3Level().entries();
    // Relies on the last row having the highest level. Once rows are added behind it, the answer
    // is false again until the player has won those too. The test for empty has to precede back().
    return Outside::Instance().GetFinishedLevel() >= level && !levels.empty() && levels.back().Id == level;
}

std::string NEraseManager::GetFestivalResourceName(NElementName name) const {
    // While a level runs, its own data decides alone; an empty answer doesn't lead on to the
    // festival table.
    if (eraseController) return eraseController->extraMapData().GetM3ElementResource(name);
    if (isEditor || !NEraseDefine::IsNormalElement(name)) return {};
    const auto festival = NTableManager::GetFestivalByID(Outside::Instance().FestivalArtResId());
    if (!festival) return {};
    // The festival's list starts with NORMAL_A at index 0, so the normal elements must stay
    // consecutive in the enum.
    return festival->GetM3ElementByIndex(static_cast<int>(name) - static_cast<int>(NElementName::NORMAL_A));
}

std::string NEraseManager::GetElementResource(NElementName name) const {
    std::string resource = GetFestivalResourceName(name);
    if (!resource.empty()) return resource;
    const auto row = NTableManager::GetM3ElementByID(name);
    return row ? row->Resource : std::string();
}

std::string NEraseManager::GetTargetResource(NLvTarget target) const {
    // Festivals name pictures for elements, not goals, so the goal is first turned into its
    // element.
    std::string resource = GetFestivalResourceName(NTargetHelper::GetTargetName(target));
    if (!resource.empty()) return resource;
    const auto row = NTableManager::GetM3GoalByID(target);
    return row ? row->Resource : std::string();
}

std::string NEraseManager::GetFestivalCurrencyElementIcon() const {
    return eraseController ? eraseController->extraMapData().currencyIcon : std::string();
}

std::string NEraseManager::GetCurrencyTargetElementResource(const NEraseElement& element) const {
    return element.IsFestivalCurrency() ? GetFestivalCurrencyElementIcon() : std::string();
}

std::string NEraseManager::GetElementTemplate(const NEraseElement& element) const {
    // The order matters: a currency piece carries the name of its template in param, and a fork
    // uses a fixed one, whatever their element has configured. After these, elementConfig goes
    // before the table row.
    if (element.IsFestivalCurrency()) return std::string(element.param);
    if (element.IsBakeCakeFork()) return std::string(NEraseDefine::festivalCurrencyPara);
    const auto& configured = NEraseConfig::elementConfig().GetConfig(element.name()).template_;
    return configured.empty() ? std::string(element.cfg().Template) : configured;
}

std::string NEraseManager::GetSwapTargetResource(const std::vector<NLvTarget>& specials) {
    using T = NLvTarget;
    struct Pair {
        T a, b;
        const char* name;
    };
    // Holds the ten pairs that four kinds can form. The names are those of the art, so Square_Bomb
    // must not be turned round.
    static constexpr Pair pairs[]{{T::LINE_ERASE, T::LINE_ERASE, "Line_Line"},
                                  {T::BOMB, T::BOMB, "Bomb_Bomb"},
                                  {T::SQUARE_ERASE, T::SQUARE_ERASE, "Square_Square"},
                                  {T::COLOR_ERASE, T::COLOR_ERASE, "Color_Color"},
                                  {T::LINE_ERASE, T::BOMB, "Line_Bomb"},
                                  {T::LINE_ERASE, T::SQUARE_ERASE, "Line_Square"},
                                  {T::LINE_ERASE, T::COLOR_ERASE, "Line_Color"},
                                  {T::BOMB, T::COLOR_ERASE, "Bomb_Color"},
                                  {T::SQUARE_ERASE, T::BOMB, "Square_Bomb"},
                                  {T::SQUARE_ERASE, T::COLOR_ERASE, "Square_Color"}};
    // Guards the access to the first two entries below.
    if (specials.size() < 2) return {};
    const auto asked = [&](T kind) { return std::ranges::count(specials, kind) > 0; };
    // Mixed pairs match in either order. Equal pairs need both places compared, since asked() is
    // content with one: BOMB with LINE_ERASE would otherwise already match Bomb_Bomb.
    for (const auto& [a, b, name] : pairs)
        if (a == b ? specials[0] == a && specials[1] == a : asked(a) && asked(b))
            return std::string("Match3/Prefabs/Target/") + name;
    return {};
}
