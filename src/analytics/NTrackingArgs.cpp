/*
 * Builds one analytics record: the constructor fills in the base fields the type asks for, the Add
 * methods append to them and return the record so that calls can be chained, and Log hands the
 * result to NTrackingManager. Because base fields come first and Add keeps the value that is
 * there, a caller cannot replace "platform" or "version" through it.
 */
#include "analytics/NTrackingArgs.h"

#include "analytics/NTrackingManager.h"
#include "engine/device/Device.h"
#include "events/mini/constantwin/NConstantWinHelper.h"
#include "network/NGameNetwork.h"
#include "runtime/NGameConfig.h"
#include "runtime/NGameRuntime.h"
#include "userdata/EnergyData.h"
#include "userdata/NUserData.h"

static void AddDevice(JsonNode& fields) {
    JsonNode customs = JsonNode::Object();
    customs.Add("memory", Device::Facts().memoryMegabytes);
    fields.Add("platform", Device::Facts().platform);
    fields.Add("version", NumberText(NGameConfig::NativeVersion));
    // Each quote in the name gets a backslash that becomes part of the value.
    fields.Add("device", Replaced(Device::Facts().name, "\"", "\\\""));
    fields.Add("clientCustoms", std::move(customs));
    fields.Add("deviceOsVersion", Device::Facts().systemVersion);
    fields.Add("buildEnv", NGameConfig::BuildEnv);
}

static void AddProgress(JsonNode& fields) {
    const auto user = NGameRuntime::UserData();
    // Without a loaded user the record goes on without these fields.
    if (!user) return;
    const EnergyData& energy = user->energyData();
    fields.Add("constantWinCount", NConstantWinHelper::GetConstantWinCount());
    // -1 stands for unlimited energy, so it must not be added up with real amounts.
    fields.Add("energy", energy.hasUnlimitedEnergy() ? -1 : energy.curValue());
    fields.Add("fixedLevel", NumberText(user->GetLevel()));
}

NTrackingArgs::NTrackingArgs(std::string name, NTrackingArgTypes type)
    : Name(std::move(name)), fields(JsonNode::Object()) {
    // An Empty record keeps its name and starts as an object without keys.
    if (type == NTrackingArgTypes::Empty) return;
    const bool isBasic = type == NTrackingArgTypes::Basic;
    fields = isBasic ? NGameNetwork::GetCommonInfo(false) : NGameNetwork::GetSimpleCommonInfo();
    AddDevice(fields);
    if (isBasic) AddProgress(fields);
}

NTrackingArgs& NTrackingArgs::Add(std::string_view key, JsonNode value) {
    if (!fields.Has(key)) fields.Add(key, std::move(value));
    return *this;
}

NTrackingArgs& NTrackingArgs::Add(std::string_view key, const DateTime& day) {
    // Keeps the first ten characters, the length of year, month and day with separators, so the
    // time of day is cut off.
    return Add(key, day.ToText().substr(0, 10));
}

NTrackingArgs& NTrackingArgs::Add(std::string_view key, const OrderedMap<int, int>& items) {
    // An empty map adds the key with an empty node instead of an empty object; the loop then has
    // nothing to do.
    JsonNode counts = items.IsEmpty() ? JsonNode() : JsonNode::Object();
    for (const auto& [id, count] : items) counts.Add(NumberText(id), NumberText(count));
    return Add(key, std::move(counts));
}

NTrackingArgs& NTrackingArgs::AddCustom(std::string_view key, const std::string& text) {
    constexpr const char* customs = "clientCustoms";
    // An Empty record has no "clientCustoms" from AddDevice, so it is made here before Find is
    // used.
    if (!fields.Has(customs)) fields.Add(customs, JsonNode::Object());
    fields.Find(customs)->Set(key, text);
    return *this;
}

JsonNode NTrackingArgs::GetBasicAdBiInfo() {
    // Serves only as a source of fields and is not logged, so its name can be empty.
    const NTrackingArgs basic("");
    JsonNode info = JsonNode::Object();
    for (int i = 0; i < basic.fields.Count(); ++i) {
        const JsonNode& value = basic.fields[i];
        // Truth values become "True" or "False", texts and numbers keep their raw text, and
        // anything else, such as the object "clientCustoms", is printed as JSON.
        info.Add(basic.fields.Keys()[i], value.IsBool()                       ? (value.Bool() ? "True" : "False")
                                         : value.IsText() || value.IsNumber() ? value.RawText()
                                                                              : value.Print());
    }
    return info;
}

void NTrackingArgs::Log() const { NTrackingManager::Instance().LogEvent(Name, fields); }
