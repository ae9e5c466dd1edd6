/*
 * Reads how elements look and what to prepare for a level, and answers from both. Sync fills the
 * lookup by kind that GetConfig reads. The preload lists start from the kinds that the map data
 * samples, turn them into groups through the element table, and repeat each wanted name as often
 * as it is to be made. The list of effects also needs the element settings, so Sync has to run
 * before it.
 */
#include "match3/model/NElementConfig.h"

#include "engine/base/Contains.h"
#include "engine/base/Log.h"
#include "match3/model/NEraseDefine.h"
#include "match3/model/NEraseMapData.h"
#include "tables/M3Tables.h"

DESCRIBE(NElementCfgItem) {
    SERVER_FIELD(eleName);
    SERVER_FIELD(tap_anim);
    SERVER_FIELD(tap_fx);
    SERVER_FIELD(erase_delay);
    SERVER_FIELD(erase_anim);
    SERVER_FIELD(erase_fade);
    SERVER_FIELD(erase_fx);
    SERVER_FIELD(erase_sound);
    SERVER_FIELD(anim_pass);
    // `template` is a C++ keyword, so the member has an underscore and its key is written out by
    // hand.
    describer.Add("template", FieldMark::Server, &Self::template_, &saved::type<FieldMark::Server, std::string>);
}

DESCRIBE(NErasePreloadItem) {
    SERVER_FIELD(desc);
    SERVER_FIELD(resName);
    SERVER_FIELD(preloadNum);
    SERVER_FIELD(where);
}

DESCRIBE(NErasePreloadConfig) {
    SERVER_FIELD(fxConfigs);
    SERVER_FIELD(elementConfigs);
    SERVER_FIELD(layerConfigs);
}

void NElementConfig::Sync(const std::vector<NElementCfgItem>& elementConfigs) {
    items.clear();
    for (const auto& item : elementConfigs) {
        NElementName name;
        // The name is parsed first, so emplace never sees an unknown one. Of two items for one
        // kind the first stays.
        if (!ParseExact(item.eleName, name) || !items.emplace(name, item).second)
            LogError("元素已废弃，但仍存在于elementConfigs中:{0}", item.eleName);
    }
}

// The reference points into the map or to the shared default; the next Sync ends the former.
const NElementCfgItem& NElementConfig::GetConfig(NElementName name) const {
    static const NElementCfgItem none;
    const auto found = items.find(name);
    return found != items.end() ? found->second : none;
}

// The names of those that are wanted in a level with these kinds.
static std::vector<std::string> NamesFor(const std::vector<NErasePreloadItem>& items,
                                         const std::vector<NElementName>& kinds) {
    // Commas on both sides of each group make the search match whole names: in ",AB," a search for
    // ",A," finds nothing.
    std::string groups = ",";
    for (const NElementName kind : kinds)
        if (const auto row = NTableManager::GetM3ElementByID(kind)) groups += std::string(ToText(row->Group)) + ",";
    const auto isWanted = [&groups](std::string_view where) {
        while (!where.empty()) {
            const auto group = where.substr(0, where.find(','));
            // Spaces are not trimmed, so `where` must list its groups with bare commas.
            if (groups.find("," + std::string(group) + ",") != std::string::npos) return true;
            where.remove_prefix(std::min(group.size() + 1, where.size()));
        }
        return false;
    };
    std::vector<std::string> names;
    for (const auto& item : items)
        if (item.where.empty() || isWanted(item.where)) names.insert(names.end(), item.preloadNum, item.resName);
    return names;
}

std::vector<std::string> NErasePreloadConfig::GetPreloadElements(const NEraseMapData& mapData) const {
    auto names = NamesFor(elementConfigs, mapData.SampleElements());
    // Their numbers are those of a usual page. Pages of several parts have more pieces, which come first.
    const int more = mapData.width * mapData.height - NEraseDefine::DEFAULT_MAP_W * NEraseDefine::DEFAULT_MAP_H;
    // A page with 20 cells more than the default gets 20 more of the first wanted name, so the
    // order of the items matters. Smaller pages take nothing away.
    if (more > 0 && !names.empty()) names.insert(names.begin(), static_cast<size_t>(more), names.front());
    return names;
}

std::vector<std::string> NErasePreloadConfig::GetPreloadLayers(const NEraseMapData& mapData) const {
    return NamesFor(layerConfigs, mapData.SampleElements());
}

std::vector<std::string> NErasePreloadConfig::GetPreloadLists(const NEraseMapData& mapData,
                                                              const NElementConfig& elements) const {
    const auto kinds = mapData.SampleElements();
    std::vector<std::string> names = NamesFor(fxConfigs, kinds);
    std::vector<NElementGroup> groups;  // a kind may become another one of its group
    for (const NElementName kind : kinds)
        if (const auto row = NTableManager::GetM3ElementByID(kind)) groups.push_back(row->Group);
    std::vector<std::string> effects;
    for (const auto& row : NTableManager::GetM3Element().entries()) {
        const auto& effect = elements.GetConfig(row.Id).erase_fx;
        if (!effect.empty() && Contains(groups, row.Group) && !Contains(effects, effect)) effects.push_back(effect);
    }
    // Each effect counts once however many kinds share it, but on top of fxConfigs: one listed
    // there twice is made five times.
    constexpr int atOnce = 3;  // erases of one kind in quick succession
    for (const auto& effect : effects) names.insert(names.end(), atOnce, effect);
    return names;
}
