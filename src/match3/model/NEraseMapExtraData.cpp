/*
 * Works out how a play is eased, from the attempt number and the fail count, with the main page
 * and the level and game tables as input. SetPlayCount selects a variant of the page, while
 * OpenProtect turns failures into a protection level, a ratio and a number of colours for
 * ConfigProtect. The result is a set of replacement weights in defaultDropWeightModify, and the
 * page itself stays unchanged. Without a main page there is no variant and no weight to replace.
 */
#include "match3/model/NEraseMapExtraData.h"

#include <algorithm>

#include "core/numbers/RandomUtils.h"
#include "match3/model/NEraseDefine.h"
#include "match3/model/NTargetHelper.h"
#include "tables/ConfigTables.h"
#include "tables/LevelTables.h"

// Each variant holds from its playCount up to just before that of the next one. With playCounts 0,
// 3 and 6, attempt 2 leaves null, 4 picks the second and 7 the third. The pointer leads into
// mainPage, which this object keeps alive.
void NEraseMapExtraData::SetPlayCount(int count) {
    playCount = count;
    difficultyCfg = nullptr;
    if (!mainPage) return;
    const auto& variants = mainPage->difficultyConfig;
    for (size_t i = 1; i < variants.size(); ++i)  // the first is the page as written
        if (count >= variants[i].playCount && (i + 1 == variants.size() || count < variants[i + 1].playCount))
            difficultyCfg = &variants[i];
}

// The normal colours that the page's first creator drops, with their weights.
static std::vector<NEraseMapData::KeyValue> WeightedColors(const NEraseMapData* page) {
    std::vector<NEraseMapData::KeyValue> colors;
    if (page && !page->creators.empty())
        for (const auto& element : page->creators[0].elements)
            if (NEraseDefine::IsNormalElement(element.k) && element.v > 0) colors.push_back(element);
    return colors;
}

int NEraseMapExtraData::OpenProtect(int levelId, int failCount) {
    protectLevel = ConfigMaxProtectFailCount = 0;
    FirstProtectFailCount = ConfigMaxProtectLevel = -1;
    const auto row = NTableManager::GetM3LevelByID(levelId);
    if (!row) return 0;

    // Runs from the highest level down, so the first threshold reached is the strongest protection
    // earned. With thresholds 3, 5 and 8 and 6 failures, 8 is noted as the maximum and level 2 is
    // chosen; exactly 5 failures would also set FirstProtectFailCount to 5.
    for (int level = row->ConstantFailNumsCount; level > 0 && !protectLevel; --level) {
        // A replaced level starts its first protection after one failure, even where the table has
        // 0, which otherwise switches a level off.
        const int threshold = level == 1 && isReplaceLevel ? 1 : row->GetConstantFailNumsByIndex(level - 1);
        if (threshold == 0) continue;
        if (ConfigMaxProtectLevel < 0) {
            ConfigMaxProtectLevel = level;
            ConfigMaxProtectFailCount = threshold;
        }
        if (threshold > failCount) continue;
        protectLevel = level;
        if (threshold == failCount) FirstProtectFailCount = failCount;
    }
    if (!protectLevel) return 0;

    const auto config = NTableManager::GetGameConfigByID(1);
    // Levels beyond the end of the ratio list share its last entry.
    const float ratio =
        config->GetM3DropWeightRatioByIndex(std::min<int>(protectLevel, config->M3DropWeightRatioCount) - 1);
    const bool isFirst = protectLevel == 1;
    switch (WeightedColors(mainPage.get()).size()) {
        case 5:
            ConfigProtect(isFirst ? config->M35ElementsChange1 : config->M35ElementsChange2, ratio);
            break;
        case 6:
            ConfigProtect(isFirst ? config->M36ElementsChange1 : config->M36ElementsChange2, ratio);
            break;
        default:
            ConfigProtect(isFirst ? config->M34ElementsChange1 : config->M34ElementsChange2, ratio);
            break;
    }
    return protectLevel;
}

void NEraseMapExtraData::ConfigProtect(int elementCount, float weightChange) {
    auto colors = WeightedColors(mainPage.get());
    const int count = static_cast<int>(colors.size());
    GameUtils::ArrayShuffle(colors);  // those of equal weight come in any order
    std::stable_sort(colors.begin(), colors.end(), [](const auto& a, const auto& b) { return a.v > b.v; });
    // Being stable, the partition keeps the order by weight within both halves. With A 30, B 20, C
    // 20 and a goal for C, the order is C, A, B; two colours at +0.5 then get C 30 and A 45.
    // Without a page the list is empty and the lambda never runs.
    std::stable_partition(colors.begin(), colors.end(),
                          [this](const auto& color) { return mainPage->HasTarget(NTargetHelper::GetTarget(color.k)); });
    for (int i = 0; i < std::min(elementCount, count); ++i)
        defaultDropWeightModify[colors[i].k] = static_cast<float>(colors[i].v) * (1 + weightChange);
}

std::string NEraseMapExtraData::GetM3ElementResource(NElementName name) const {
    const auto found = artByKind.find(name);
    return found != artByKind.end() ? found->second : std::string();
}
