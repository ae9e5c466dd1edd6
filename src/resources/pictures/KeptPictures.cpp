/*
 * Ties a made picture to the hash of the bundle it came from: NoteMade stores that hash in the
 * settings under the picture's name, and IsCurrent compares it with the hash in the resource
 * record now.
 */
#include "resources/pictures/KeptPictures.h"

#include "engine/device/Settings.h"
#include "resources/NResourceManagerEx.h"

static std::string KeyOf(std::string_view name) { return "MADE_OF_" + std::string(name); }

static std::string VersionOf(std::string_view assetOrBundleName) {
    const NResourceRecord& here = NResourceManagerEx::Instance().resourceRecord;
    const auto bundle = here.GetAssetInfo(assetOrBundleName);
    const auto info = here.GetABInfo(bundle ? *bundle : NAssetBundleName(assetOrBundleName));
    return info ? info->hash : "";
}

bool KeptPictures::IsCurrent(std::string_view name, std::string_view assetOrBundleName) {
    const std::string version = VersionOf(assetOrBundleName);
    // Without a bundle in the record there is no hash to compare, so the picture stays valid.
    return version.empty() || Settings::GetText(KeyOf(name)) == version;
}

void KeptPictures::NoteMade(std::string_view name, std::string_view assetOrBundleName) {
    Settings::Set(KeyOf(name), VersionOf(assetOrBundleName));
}
