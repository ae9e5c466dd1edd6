#include "resources/NResourceManager.h"

#include "engine/assets/Assets.h"
#include "engine/base/Log.h"
#include "engine/scene/Loop.h"
#include "engine/template/Template.h"

Ref<Sprite> NResourceManager::Load(std::string_view path, Sprite*) { return Sprite::Find(path); }
Ref<Texture> NResourceManager::Load(std::string_view path, Texture*) { return Texture::Load(path); }
Ref<AudioClip> NResourceManager::Load(std::string_view path, AudioClip*) { return AudioClip::Load(path); }
Ref<SceneObject> NResourceManager::Load(std::string_view path, SceneObject*) {
    return Template::Exists(path) ? Template::Instantiate(path) : nullptr;
}
std::optional<std::string> NResourceManager::Load(std::string_view path, std::string*) { return Assets::Text(path); }

void NResourceManager::LoadLater(std::string path, std::function<bool(const std::string&)> load) {
    LogInfo("Create resource async: {0}", path);
    Loop::Post([path = std::move(path), load = std::move(load)] {
        if (load(path)) return;
        LogWarning(
            "LoadAsset fail assetName:{0} status:NotExist errorMessage:Can not load asset '{0}' from Resource "
            "which is not exist.",
            path);
    });
}
