#include "match3/model/NElementConfig.h"

#include "engine/base/Log.h"
#include "match3/model/NEraseMapData.h"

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
    describer.Add("template", FieldMark::Server, &Self::template_, &saved::type<FieldMark::Server, std::string>);
}

DESCRIBE(NErasePreloadItem) {
    SERVER_FIELD(desc);
    SERVER_FIELD(resName);
    SERVER_FIELD(preloadNum);
}

DESCRIBE(NErasePreloadConfig) {
    SERVER_FIELD(fxConfigs);
    SERVER_FIELD(elementConfigs);
}

void NElementConfig::Sync(const std::vector<NElementCfgItem>& elementConfigs) {
    items.clear();
    for (const auto& item : elementConfigs) {
        NElementName name;
        if (!ParseExact(item.eleName, name) || !items.emplace(name, item).second)
            LogError("元素已废弃，但仍存在于elementConfigs中:{0}", item.eleName);
    }
}

const NElementCfgItem& NElementConfig::GetConfig(NElementName name) const {
    static const NElementCfgItem none;
    const auto found = items.find(name);
    return found != items.end() ? found->second : none;
}

static std::vector<std::string> Repeated(const std::vector<NErasePreloadItem>& items) {
    std::vector<std::string> names;
    for (const auto& item : items) names.insert(names.end(), item.preloadNum, item.resName);
    return names;
}

std::vector<std::string> NErasePreloadConfig::GetPreloadElements() const { return Repeated(elementConfigs); }

std::vector<std::string> NErasePreloadConfig::GetPreloadLists(const NEraseMapData& mapData,
                                                              const NElementConfig& elements) const {
    constexpr int atOnce = 3;  // erases of one kind in quick succession
    auto names = Repeated(fxConfigs);
    for (const NElementName kind : mapData.SampleElements()) {
        const auto& effect = elements.GetConfig(kind).erase_fx;
        if (!effect.empty()) names.insert(names.end(), atOnce, effect);
    }
    return names;
}
