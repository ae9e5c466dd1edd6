#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/scene/SceneObject.h"
#include "engine/sound/AudioClip.h"
#include "resources/records/NResourceRecord.h"

// Loads by path whatever the game is made of:
//
//     if (const auto icon = NResourceManager::CreateSync<Sprite>("Icon/item/coin")) image->SetSprite(icon);
//
// A Sprite, Texture or AudioClip is shared by all who ask for it, a SceneObject is made anew from its template, and a
// std::string is the text of a file. What does not exist is no error: the answer is empty.
class NResourceManager {
public:
    // Nothing, too, while the bundle that holds it is closed.
    template <class T>
    static auto CreateSync(std::string_view pathName) {
        using Asset = decltype(Load(pathName, static_cast<T*>(nullptr)));
        return IsOpen(pathName) ? Load(pathName, static_cast<T*>(nullptr)) : Asset();
    }

    // The same in a later frame, once its bundle is open. Pictures are decoded by then, beside the main thread. What
    // this device does not have is answered at once.
    template <class T>
    static void CreateAsync(std::string pathName, std::function<void(decltype(CreateSync<T>({})))> callback) {
        if (pathName.empty()) return callback({});
        LoadLater(std::move(pathName), [callback = std::move(callback)](const std::string& path) {
            const auto asset = CreateSync<T>(path);
            if (asset)
                Prepare(asset, [callback, asset] { callback(asset); });
            else
                callback({});
            return static_cast<bool>(asset);
        });
    }

    // Whether a bundle, or its newest version, has arrived; and whether it is missing for good or for now.
    static bool IsAssetDownloaded(Found<const NAssetBundleInfo> info, bool isLatest);
    static bool IsAssetNotReady(Found<const NAssetBundleInfo> info, bool isLatest);

    static std::string HouseBundle(int houseId);
    static std::string RoomBundle(int roomId);
    static std::string GetRoomHouseABName(int roomId);  // of the house that the room is in; "" when there is none
    // The bundles that a room needs apart from its furniture.
    static std::vector<NAssetBundleInfo> GetRoomRelatedAssetNamesWithoutFurniture(int roomId);

private:
    static Ref<Sprite> Load(std::string_view path, Sprite*);
    static Ref<Texture> Load(std::string_view path, Texture*);
    static Ref<AudioClip> Load(std::string_view path, AudioClip*);
    static Ref<SceneObject> Load(std::string_view path, SceneObject*);
    static std::optional<std::string> Load(std::string_view path, std::string*);
    static void Prepare(const Ref<Sprite>& sprite, std::function<void()> done) {
        Texture::Prepare(sprite->texture, std::move(done));
    }
    static void Prepare(const Ref<Texture>& texture, std::function<void()> done) {
        Texture::Prepare(texture, std::move(done));
    }
    template <class Other>
    static void Prepare(const Other&, const std::function<void()>& done) {
        done();
    }
    static bool IsOpen(std::string_view path);
    // `load` answers whether there was anything.
    static void LoadLater(std::string path, std::function<bool(const std::string&)> load);
};
