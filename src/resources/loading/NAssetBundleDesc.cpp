/*
 * Answers from two fixed tables which bundles are opened at the start and which have built-in
 * twins, and judges whether a list of bundles can make up a room. One bundle, rooms_common, is
 * listed as built in but exempt from being replaced by its twin.
 */
#include "resources/loading/NAssetBundleDesc.h"

#include <algorithm>

#include "engine/base/Text.h"

const std::vector<NAssetBundleDesc> NAssetBundleDesc::preloaded{
    {"Sound", "sound"},
    {"Rooms/Common", "rooms_common"},
    {"Tables", "table"},
    {"RawImage", "raw_image"},
    {"Icon/room", "inpack_room_icon"},
    {"Icon/house", "inpack_house_icon"},
    {"Icon/notification", "inpack_notification_icon"},
    {"Icon/story_mail", "storymail"},
};

// The paths have to be in lower case, because asset names are lowered before they are searched for
// them.
const std::vector<NAssetBundleDesc> NAssetBundleDesc::resourceBundles{
    {"rooms/common/", "rooms_common"}, {"tables/", "table"},
    {"rawimage/", "raw_image"},        {"localize/common/", "localize_common"},
    {"localize/en/", "localize_en"},   {"rooms/room1/", "room1"},
    {"story/house1/", "house_1"},      {"story/common/", "house_common"},
};

// Its assets come from the bundle also when they are built in.
static bool IsForced(const NAssetBundleDesc& desc) { return desc.bundle == "rooms_common"; }

bool NAssetBundleDesc::IsBundleInResourcesAsSperateFiles(std::string_view bundleName) {
    return std::ranges::any_of(resourceBundles, [&](const auto& desc) { return desc.bundle == bundleName; });
}

bool NAssetBundleDesc::ShouldUseResource(std::string_view bundleName) {
    return std::ranges::any_of(resourceBundles,
                               [&](const auto& desc) { return desc.bundle == bundleName && !IsForced(desc); });
}

bool NAssetBundleDesc::ShouldUseResourceByAssetName(std::string_view assetName) {
    const std::string name = ToLower(assetName);
    // The folder may stand anywhere in the name: "Assets/Tables/Items" contains "tables/" and
    // matches, while an asset under "Rooms/Common/" finds only the exempt entry.
    return std::ranges::any_of(resourceBundles,
                               [&](const auto& desc) { return name.find(desc.path) != name.npos && !IsForced(desc); });
}

bool NAssetBundleDesc::LegalRoomBundles(const std::vector<NAssetBundleInfo>& infos) {
    const auto has = [&](auto isWanted) {
        return std::ranges::any_of(infos, [&](const auto& info) { return isWanted(info.name.Name()); });
    };
    // Different bundles may meet the two conditions. "room1" alone meets both; "house_1" with
    // "character_common" fails the first, and so does an empty list.
    return has([](std::string_view name) { return name.starts_with("room"); }) && has([](std::string_view name) {
               return name.find("house_") == name.npos && name.find("character_common") == name.npos;
           });
}
