#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/draw/Sprite.h"
#include "engine/scene/SceneObject.h"
#include "engine/sound/AudioClip.h"

// Loads by path whatever the game is made of:
//
//     if (const auto icon = NResourceManager::CreateSync<Sprite>("Icon/item/coin")) image->SetSprite(icon);
//
// A Sprite, Texture or AudioClip is shared by all who ask for it, a SceneObject is made anew from its template, and a
// std::string is the text of a file. What does not exist is no error: the answer is empty.
class NResourceManager {
public:
    template <class T>
    static auto CreateSync(std::string_view pathName) {
        return Load(pathName, static_cast<T*>(nullptr));
    }

    // The same in a later frame. Pictures are decoded by then, beside the main thread. An empty path is answered at
    // once.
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
    static void LoadLater(std::string path, std::function<bool(const std::string&)> load);
};
