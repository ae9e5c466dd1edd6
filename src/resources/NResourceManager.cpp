/*
 * Turns asset paths into objects and tells how far the bundles behind them have come. The Load
 * overloads take what can be had at once, and IsOpen tells beforehand whether the bundle of a path
 * is open. LoadLater opens the bundle first and then runs the caller's own load. The remaining
 * methods build bundle names and ask for the state of bundles. Nothing is stored here: the loader
 * and the states belong to NResourceManagerEx.
 */
#include "resources/NResourceManager.h"

#include "engine/assets/Assets.h"
#include "engine/base/Log.h"
#include "engine/device/Clock.h"
#include "engine/scene/Loop.h"
#include "engine/template/Template.h"
#include "events/rewards/pet/NPetHelper.h"
#include "resources/NResourceManagerEx.h"
#include "resources/loading/NAssetBundleDesc.h"
#include "resources/loading/NResourceLoader.h"
#include "runtime/NGameConfig.h"
#include "tables/HomeTables.h"
#include "tables/NTableManager.h"
#include "userdata/queries/Home.h"
#include "userdata/queries/Stories.h"

// The unnamed pointer is never read. Its type alone picks the overload, so a caller can pass a
// null pointer of the type it wants.
Ref<Sprite> NResourceManager::Load(std::string_view path, Sprite*) { return Sprite::Find(path); }
Ref<Texture> NResourceManager::Load(std::string_view path, Texture*) { return Texture::Load(path); }
Ref<AudioClip> NResourceManager::Load(std::string_view path, AudioClip*) { return AudioClip::Load(path); }
Ref<SceneObject> NResourceManager::Load(std::string_view path, SceneObject*) {
    // Instantiate is reached only for a template that exists; otherwise the caller gets null.
    return Template::Exists(path) ? Template::Instantiate(path) : nullptr;
}
std::optional<std::string> NResourceManager::Load(std::string_view path, std::string*) { return Assets::Text(path); }

// Something built into the game counts as open. Something in a bundle counts only when the bundle
// is loaded or lies in the resources as separate files. An empty path is never open.
bool NResourceManager::IsOpen(std::string_view path) {
    if (path.empty()) return false;
    const NResourceLoader& loader = NResourceManagerEx::Instance().Loader();
    const auto source = loader.CheckAsset(path);
    if (source.status == NLoadResourceStatus::NotReady) LogWarning("Can not load asset '{0}'.", path);
    // Past this line the status is Ok, and only then is source.info used.
    if (source.status != NLoadResourceStatus::Ok) return source.status == NLoadResourceStatus::InResource;
    return loader.GetResourceObject(source.info->name) ||
           NAssetBundleDesc::IsBundleInResourcesAsSperateFiles(source.info->name.Name());
}

// The load function does the real work and returns whether it succeeded. It is called even when
// the bundle could not be opened, so the caller hears of failures as well. Path and function are
// kept by value, because the callbacks can run after this method has returned.
void NResourceManager::LoadLater(std::string path, std::function<bool(const std::string&)> load) {
    using Status = NLoadResourceStatus;
    LogInfo("Create resource async: {0}", path);
    // Status and problem are not the outcome. They are what the log is to say if load returns
    // false, so they are passed along on the good path too.
    const auto read = [path, load = std::move(load), start = Clock::UpTimeMs()](Status status,
                                                                                std::string_view problem) {
        if (load(path))
            LogInfo("LoadAsset success assetName:{0} duration:{1}", path,
                    static_cast<float>(Clock::UpTimeMs() - start) / 1000);
        else
            LogWarning("LoadAsset fail assetName:{0} status:{1} errorMessage:{2}", path, ToText(status),
                       Format(problem, path));
    };
    auto& manager = NResourceManagerEx::Instance();
    const auto [status, info] = manager.Loader().CheckAsset(path);
    // Here load runs before LoadLater returns. A caller must be ready for its function to be
    // called that early.
    if (status == Status::NotReady) return read(status, "Can not load asset '{0}'.");
    // Nothing has to be opened for a built-in asset, but load is still handed to the loop and not
    // run on the spot.
    if (status == Status::InResource)
        return Loop::Post(
            [read] { read(Status::NotExist, "Can not load asset '{0}' from Resource which is not exist."); });
    // The first callback is for an opened bundle. If load fails even then, the asset is not in it,
    // hence ChildAssetError. The second passes on the loader's own status and message.
    manager.LoadBundle(
        info->name,
        {[read](const std::string&, float) {
             read(Status::ChildAssetError, "Can not load asset '{0}' from asset bundle which is not exist.");
         },
         [read](const std::string&, Status failure, const std::string& message) { read(failure, message); }});
}

// Bundles --------------------------------------------------------------------------------------------------------

static NResourceStatus StatusOf(const NAssetBundleInfo& info, bool isLatest) {
    const std::string& name = info.name.FullName();
    return isLatest ? NResourceManagerEx::CheckAssetLatestStatus(name) : NResourceManagerEx::CheckAssetState(name);
}

// Every state but waiting and downloading counts as downloaded, ResourceDiscard included. Null is
// logged and counts as not downloaded.
bool NResourceManager::IsAssetDownloaded(Found<const NAssetBundleInfo> info, bool isLatest) {
    if (!info) return LogError("info is null------"), false;
    const auto status = StatusOf(*info, isLatest);
    return status != NResourceStatus::DownloadWait && status != NResourceStatus::Downloading;
}

// Null makes the first test true, so the info is not touched after it. A discarded resource is
// downloaded and yet not ready, which is where this differs from the plain opposite of
// IsAssetDownloaded.
bool NResourceManager::IsAssetNotReady(Found<const NAssetBundleInfo> info, bool isLatest) {
    return !IsAssetDownloaded(info, isLatest) || StatusOf(*info, isLatest) == NResourceStatus::ResourceDiscard;
}

// House 12 gives "house_12", but room 12 gives "room12" without an underscore. UseNewBundle
// recognises houses by "house_", so the two have to change together.
std::string NResourceManager::HouseBundle(int houseId) { return "house_" + NumberText(houseId); }
std::string NResourceManager::RoomBundle(int roomId) { return "room" + NumberText(roomId); }
// Empty when the room belongs to no house.
std::string NResourceManager::GetRoomHouseABName(int roomId) {
    const auto house = NGameTableTools::FindHouseForRoom(roomId);
    return house ? HouseBundle(house->Id) : "";
}

// Gives at most four infos: the room's own bundle, its house, the characters and the pets. What
// the manager does not know is left out without a word, and an unknown room gives an empty list.
std::vector<NAssetBundleInfo> NResourceManager::GetRoomRelatedAssetNamesWithoutFurniture(int roomId) {
    std::vector<NAssetBundleInfo> infos;
    const auto add = [&infos](Found<const NAssetBundleInfo> info) {
        if (info) infos.push_back(*info);
        return static_cast<bool>(info);
    };
    const auto room = NTableManager::GetRoomByID(roomId);
    if (!room) return infos;
    const auto& manager = NResourceManagerEx::Instance();
    const std::string folder = std::string(room->BgRes) + "/";
    // One asset is enough to find the room's bundle. The template is looked up only if the anchor
    // is not known.
    if (!add(manager.GetResourceInfoForAssetName(folder + "RoomAnchor")))
        add(manager.GetResourceInfoForAssetName(folder + NGameTableTools::GetRoomTemplateName(room)));
    if (const std::string house = GetRoomHouseABName(roomId); !house.empty())
        add(manager.GetABInfoForBundleName(house));
    if (!NGameTableTools::RoomStoryCharacterInPakcage(roomId))
        add(manager.GetABInfoForBundleName(NGameConfig::CHARACTER_BUNDLE_NAME));
    if (const auto pets = NPetHelper::GetPetRoomEntry(); pets && pets->Id == roomId)
        add(manager.GetABInfoForBundleName(NGameConfig::PET_BUNDLE_NAME));
    return infos;
}
