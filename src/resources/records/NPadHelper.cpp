/*
 * Asks the platform's Java side where a bundle of an asset pack lies, and turns its answer of
 * three texts, path, offset and size, into an AssetLocation.
 */
#include "resources/records/NPadHelper.h"

#include "engine/base/Log.h"
#include "engine/device/NativeSdk.h"

std::optional<AssetLocation> NPadHelper::GetAssetLocation(const std::string& packName, const std::string& bundleName) {
    try {
        static const NativeClass packs("com.mivosdk.core.AssetPacks");
        const auto parts = packs.Call<std::vector<std::string>>(
            "getAssetLocation", NativeSdk::Instance().CurrentActivity(), packName, bundleName);
        AssetLocation location;
        // An answer with another number of parts, or with an offset or size that is no number,
        // counts as no location.
        if (parts.size() == 3 && ParseNumber(parts[1], location.Offset) && ParseNumber(parts[2], location.Size)) {
            location.Path = parts[0];
            return location;
        }
    } catch (const NativeError& error) {
        LogError("there are no asset packs: {0}", error.what());
    }
    return {};
}
