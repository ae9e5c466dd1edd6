#pragma once

#include <functional>
#include <string>
#include <unordered_map>

#include "core/bus/Singleton.h"
#include "engine/draw/Sprite.h"
#include "resources/NResourceStatus.h"

class Image;
class SpriteRenderer;

// Pictures by path, and pictures from the bytes of a PNG, JPG or WebP file. Those of a path are shared by all who show
// them; those from bytes belong to whoever asked, who releases them again.
class NResourceManagerEx : public SingletonNew<NResourceManagerEx> {
public:
    static Ref<Texture> LoadTexFromBytes(std::string_view bytes, std::string_view name = {});
    static Ref<Sprite> LoadImageFromBytes(std::string_view bytes, const Sides& border = {});
    // `border`: of a nine-slice, in pixels.
    static Ref<Sprite> CreateSpriteFromTex(Ref<Texture> texture, const Sides& border = {});

    // The state of the bundle that holds what lies at a path, and the bundle's name. Who downloads content answers
    // here; all that the game is made of comes with it so far, in no bundle.
    static inline std::function<NResourceStatus(std::string_view path)> CheckAssetState = [](std::string_view) {
        return NResourceStatus::None;
    };
    static inline std::function<std::string(std::string_view path)> BundleOf = [](std::string_view) {
        return std::string();
    };

    static Ref<Texture> LoadTexOrRaw(std::string_view filePath) { return Texture::Load(filePath); }
    // The border is for pictures that have none yet.
    static Ref<Sprite> LoadImageOrRaw(std::string_view filePath, const Sides& border = {});
    static void LoadImageOrRawAsync(std::function<void(Ref<Sprite>)> callback, std::string filePath,
                                    const Sides& border = {});

    static Ref<Sprite> GetImageOrRawSpriteFromCache(const std::string& filePath);
    static void CacheSprite(const std::string& filePath, Ref<Sprite> sp);  // the first of a path stays
    static Ref<Sprite> GetOrCreateImageOrRawSpriteFromCache(const std::string& filePath);

    // Only what was made from bytes; anything else stays as it is.
    static void ReleaseTex(Ref<Texture> tex);
    static void DestroyRawImageTexture(Ref<Texture> tex) { ReleaseTex(tex); }
    static bool DestroyRawImageTexture(Image& image);  // that of its override, else its own; true when there was one
    static void DestroyRawSpriteTexture(SpriteRenderer& spRender);  // which shows nothing then

private:
    std::unordered_map<std::string, Ref<Sprite>> _rawSpriteCache;  // by path
};
