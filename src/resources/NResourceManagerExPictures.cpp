/*
 * Makes sprites from bytes, pixels or paths and releases the textures that were made here. A
 * marker in the texture name is what separates the two kinds: the makers put it in, and ReleaseTex
 * and the Destroy methods act on nothing without it. Sprites by path come from NResourceManager
 * and can be kept in a cache on the manager instance.
 */
#include "engine/draw/SpriteRenderer.h"
#include "engine/ui/Image.h"
#include "resources/NResourceManager.h"
#include "resources/NResourceManagerEx.h"

// In the name of every texture that was made from bytes.
constexpr const char* madeHere = "__mivo_dyn";

static bool IsMadeHere(const Ref<Texture>& texture) {
    // The marker counts anywhere in the name, so no other texture may contain it, or it would be
    // released while still shared.
    return texture && texture->name.find(madeHere) != std::string::npos;
}

Ref<Texture> NResourceManagerEx::LoadTexFromBytes(std::string_view bytes, std::string_view name) {
    return Texture::Decode(madeHere + std::string(name), bytes);
}

Ref<Sprite> NResourceManagerEx::LoadImageFromBytes(std::string_view bytes, const Sides& border) {
    return CreateSpriteFromTex(LoadTexFromBytes(bytes), border);
}

Ref<Sprite> NResourceManagerEx::LoadImageFromPixels(Pixels pixels) {
    return CreateSpriteFromTex(&Texture::Create(madeHere, std::move(pixels)));
}

Ref<Sprite> NResourceManagerEx::CreateSpriteFromTex(Ref<Texture> texture, const Sides& border) {
    if (!texture) return {};
    Sprite& sprite = Sprite::Create(*texture);
    sprite.border = border;
    return &sprite;
}

static Ref<Sprite> WithBorder(Ref<Sprite> sprite, const Sides& border) {
    // The border is written to the sprite itself, which all users of the path share, so they all
    // see it.
    if (sprite && !sprite->IsSliced()) sprite->border = border;
    return sprite;
}

Ref<Sprite> NResourceManagerEx::LoadImageOrRaw(std::string_view filePath, const Sides& border) {
    return WithBorder(NResourceManager::CreateSync<Sprite>(filePath), border);
}

void NResourceManagerEx::LoadImageOrRawAsync(std::function<void(Ref<Sprite>)> callback, std::string filePath,
                                             const Sides& border) {
    NResourceManager::CreateAsync<Sprite>(
        std::move(filePath),
        [callback = std::move(callback), border](Ref<Sprite> sprite) { callback(WithBorder(sprite, border)); });
}

Ref<Sprite> NResourceManagerEx::GetImageOrRawSpriteFromCache(const std::string& filePath) {
    const auto& cache = Instance()._rawSpriteCache;
    const auto known = cache.find(filePath);
    return known == cache.end() ? nullptr : known->second;
}

void NResourceManagerEx::CacheSprite(const std::string& filePath, Ref<Sprite> sp) {
    // An empty entry is filled by a later call. A failed load is therefore stored as empty and
    // tried again the next time.
    if (auto& known = Instance()._rawSpriteCache[filePath]; !known) known = sp;
}

Ref<Sprite> NResourceManagerEx::GetOrCreateImageOrRawSpriteFromCache(const std::string& filePath) {
    if (filePath.empty()) return {};
    if (const auto known = GetImageOrRawSpriteFromCache(filePath)) return known;
    const auto made = LoadImageOrRaw(filePath);
    CacheSprite(filePath, made);
    return made;
}

void NResourceManagerEx::ReleaseTex(Ref<Texture> tex) {
    if (IsMadeHere(tex)) tex->Release();
}

bool NResourceManagerEx::DestroyRawImageTexture(Image& image) {
    const auto textureOf = [](const Ref<Sprite>& sprite) { return sprite ? sprite->texture : nullptr; };
    // The override goes first and ends the call, so the image's own sprite needs a second call.
    // The image lets go of the sprite before its texture is released.
    if (const auto texture = textureOf(image.GetOverrideSprite()); IsMadeHere(texture)) {
        image.SetOverrideSprite(Ref<Sprite>());
        texture->Release();
        return true;
    }
    const auto texture = textureOf(image.GetSprite());
    if (!IsMadeHere(texture)) return false;
    image.SetSprite(Ref<Sprite>());
    texture->Release();
    return true;
}

void NResourceManagerEx::DestroyRawSpriteTexture(SpriteRenderer& spRender) {
    // The renderer is emptied in any case, even when the texture was not made here and lives on.
    const auto old = std::exchange(spRender.sprite, nullptr);
    if (old) ReleaseTex(old->texture);
}
