/*
 * Turns JSON files under one prefab folder into typed config objects that live until the program
 * ends. Each accessor keeps its object in a function-local static, so the file is loaded and
 * parsed on the first call and later calls hand out the same reference. Single records go from
 * Load through Read; lists go through ReadList and are then given to Sync of the config that owns
 * them.
 */
#include "match3/model/NEraseConfig.h"

#include "engine/assets/Assets.h"
#include "engine/base/Log.h"

static JsonNode Load(std::string_view name) {
    const std::string path = "Match3/Prefabs/" + std::string(name);
    const auto text = Assets::Text(path);
    // Preset reason for the case without text. Parse gets a pointer to it, so a broken file can
    // report its own reason through the same log line.
    std::string error = "there is no such file";
    JsonNode json = text ? JsonNode::Parse(*text, &error) : JsonNode();
    if (!json) LogError("{0}: {1}", path, error);
    return json;
}

template <class Record>
static Record Read(const JsonNode& json) {
    Record record;
    ReadFields(Record::StaticClass(), FieldMark::Server, &record, json, false);
    return record;
}

template <class Record>
static std::vector<Record> ReadList(const JsonNode& json) {
    std::vector<Record> records;
    for (const JsonNode& node : json) records.push_back(Read<Record>(node));
    return records;
}

const NSegmentConfig& NEraseConfig::segConfig() {
    static const auto config = Read<NSegmentConfig>(Load("SegmentConsts"));
    return config;
}

const NElementConfig& NEraseConfig::elementConfig() {
    static const auto config = [] {
        NElementConfig made;
        made.Sync(ReadList<NElementCfgItem>(Load("ElementConfig")["elementConfigs"]));
        return made;
    }();
    return config;
}

const NErasePreloadConfig& NEraseConfig::preloadConfig() {
    static const auto config = Read<NErasePreloadConfig>(Load("ErasePreloadConfig"));
    return config;
}

const NRocketTargetConfig& NEraseConfig::rocketTargetConfig() {
    static const auto config = [] {
        NRocketTargetConfig made;
        made.Sync(ReadList<NRocketTargetConfigItem>(Load("RocketTargetConfigV2")["items"]));
        return made;
    }();
    return config;
}

const NRocketComboConfig& NEraseConfig::rocketComboConfig() {
    static const auto config = [] {
        NRocketComboConfig made;
        made.Sync(ReadList<NRocketComboConfigItem>(Load("RocketComboConfigV2")["items"]));
        return made;
    }();
    return config;
}
