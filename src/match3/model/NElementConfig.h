#pragma once

#include <map>

#include "core/records/Serializer.h"
#include "match3/model/Vocabulary.h"

struct NEraseMapData;

// How one kind of element looks and sounds when it is tapped, erased or changed. "" is nothing.
struct NElementCfgItem {
    RECORD(NElementCfgItem)

    std::string eleName;  // a member of NElementName
    std::string tap_anim, tap_fx;
    float erase_delay = 0;  // seconds from the effect to the clip
    std::string erase_anim;
    bool erase_fade = true;  // the view fades during the clip
    std::string erase_fx, erase_sound;
    bool anim_pass = false;  // the views under it play the clip too
    std::string template_;   // of the view; "" for the one of the element table
};

// assets/Match3/Prefabs/ElementConfig.json
class NElementConfig {
public:
    // Items that name no kind, or one that is there already, are logged and left out.
    void Sync(const std::vector<NElementCfgItem>& elementConfigs);
    const NElementCfgItem& GetConfig(NElementName name) const;  // the default for kinds without an item

private:
    std::map<NElementName, NElementCfgItem> items;
};

struct NErasePreloadItem {
    RECORD(NErasePreloadItem)

    std::string desc;     // a note
    std::string resName;  // of an effect or a view template
    unsigned preloadNum = 0;
    std::string where;  // groups of pieces: only in levels that have one of them; "" in all
};

// Views and effects that are made before a level starts: assets/Match3/Prefabs/ErasePreloadConfig.json
struct NErasePreloadConfig {
    RECORD(NErasePreloadConfig)

    std::vector<NErasePreloadItem> fxConfigs, elementConfigs, layerConfigs;

    // Names, repeated as often as they are to be made.
    std::vector<std::string> GetPreloadElements(const NEraseMapData& mapData) const;
    std::vector<std::string> GetPreloadLayers(const NEraseMapData& mapData) const;
    std::vector<std::string> GetPreloadLists(const NEraseMapData& mapData, const NElementConfig& elements) const;
};
