/*
 * Reads, changes and writes the table that assigns bundles to asset packs. Two maps hold it:
 * packsOfBundles leads from a bundle to the name of its pack, and packs from that name to the
 * delivery mode. A pack is entered before its bundles and removed after them, so that a name found
 * in the first map has its entry in the second.
 */
#include "resources/records/NInPackConfigInfo.h"

#include "core/records/JsonObject.h"
#include "engine/assets/Files.h"
#include "engine/base/Log.h"

static const char* AliasOf(NDeliveryMode mode) {
    return mode == NDeliveryMode::InPack ? "inpack" : mode == NDeliveryMode::InstallTime ? "install-time" : "";
}

void NInPackConfigInfo::Load(std::string_view json) {
    // An absent file is no error: streamMode keeps its default, true, and there are no packs.
    if (json.empty()) return;
    std::string error;
    const JsonNode root = JsonNode::Parse(json, &error);
    if (!root) return LogError("{0}: {1}", InPackJsonName, error);
    streamMode = root["streamMode"].Bool(true);
    for (const JsonNode& package : root["packages"]) {
        const std::string &name = package["name"].Text(), &alias = package["deliveryMode"].Text();
        if (name.empty() || alias.empty() || package["assets"].Count() == 0) continue;
        // A mode with an unknown alias stays None; the pack and its bundles are entered all the
        // same.
        auto mode = NDeliveryMode::None;
        for (const auto known : {NDeliveryMode::InPack, NDeliveryMode::InstallTime})
            if (alias == AliasOf(known)) mode = known;
        packs.Add(name, {name, mode});
        for (const JsonNode& bundle : package["assets"])
            if (!bundle.Text().empty()) packsOfBundles.Add(bundle.Text(), name);
    }
}

bool NInPackConfigInfo::Save(const std::string& folder) const {
    JsonNode packages = JsonNode::Array();
    for (const auto& [name, pack] : packs) {
        JsonNode assets = JsonNode::Array();
        for (const std::string& bundle : BundlesOf(name)) assets.Add(bundle);
        if (assets.Count() > 0)
            packages.Add(
                JsonObject({{"name", name}, {"deliveryMode", AliasOf(pack.DeliveryMode)}, {"assets", assets}}));
    }
    const char* problem = packages.Count() == 0 ? "inPack package is null" : "it cannot be written";
    const JsonNode root = JsonObject({{"streamMode", streamMode}, {"packages", packages}});
    // With no package left nothing is written, and the result is false as after a failed write.
    if (packages.Count() > 0 && files::Write(folder + "/" + InPackJsonName, root.Print(true))) return true;
    LogWarning("inPack config save fail!!. e:{0}", problem);
    return false;
}

void NInPackConfigInfo::Print() const {
    LogInfo("NResourceManager LoadInPackConfig streamMode:{0}", streamMode);
    // The result of Find is used without a check, which relies on each bundle's pack being in
    // packs.
    for (const auto& [bundle, pack] : packsOfBundles)
        LogInfo("NResourceManager LoadInPackConfig packName:{0} mode:{1} bundleName:{2}", pack,
                ToText(packs.Find(pack)->DeliveryMode), bundle);
}

// Two lookups, bundle to pack name and name to info; a bundle outside the packs gives nothing.
Found<const NInPackInfo> NInPackConfigInfo::GetInPackAssetInfo(std::string_view bundleName) const {
    const auto pack = packsOfBundles.Find(bundleName);
    return pack ? packs.Find(*pack) : nullptr;
}

std::vector<std::string> NInPackConfigInfo::BundlesOf(std::string_view packName) const {
    std::vector<std::string> bundles;
    for (const auto& [bundle, pack] : packsOfBundles)
        if (pack == packName) bundles.push_back(bundle);
    return bundles;
}

void NInPackConfigInfo::AddBundleName(const std::string& packName, NDeliveryMode mode,
                                      const std::vector<std::string>& bundleNames) {
    if (packName.empty() || bundleNames.empty()) return;
    packs.Add(packName, {packName, mode});
    for (const std::string& bundle : bundleNames) packsOfBundles.Set(bundle, packName);
}

void NInPackConfigInfo::RemoveBundleName(const std::string& bundleName) {
    // The pack's name must be read before the bundle goes, since afterwards nothing leads from the
    // bundle to it.
    const std::string pack = packsOfBundles.Get(bundleName);
    packsOfBundles.Remove(bundleName);
    if (!pack.empty() && BundlesOf(pack).empty()) RemovePackName(pack);
}

void NInPackConfigInfo::RemovePackName(const std::string& packName) {
    // BundlesOf returns a list of its own, so removing from the map does not disturb this loop.
    for (const std::string& bundle : BundlesOf(packName)) packsOfBundles.Remove(bundle);
    packs.Remove(packName);
}
