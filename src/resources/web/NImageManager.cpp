/*
 * Gives UI images pictures from web addresses and downloads pictures ahead of need. GetImage looks
 * for a decoded sprite in memory, then for the stored file, and then leaves the rest to Fetch.
 * WebFiles stores a picture that arrives before it calls back, so the callback can take it through
 * the same Find as any other. The key that KeyOf makes of the address links the sprite map, the
 * waiting list and the file on disk.
 */
#include "resources/web/NImageManager.h"

#include "engine/assets/Files.h"
#include "engine/ui/Image.h"
#include "resources/NResourceManagerEx.h"

DESCRIBE(NImageManager) {}

// Decodes the bytes just to learn whether that works and gives the texture back at once. Find
// decodes them again from the file when a sprite is needed.
static bool IsPicture(const std::string& bytes) {
    const auto texture = NResourceManagerEx::LoadTexFromBytes(bytes);
    const bool isPicture = static_cast<bool>(texture);
    NResourceManagerEx::ReleaseTex(texture);
    return isPicture;
}

Ref<Sprite> NImageManager::Find(const std::string& key) {
    // A key not seen before gets an empty entry here. An empty entry counts as missing, so after a
    // failed read the next call tries the disk again.
    auto& sprite = sprites[key];
    if (sprite) return sprite;
    if (const auto bytes = ::files::Read(files.PathOf(key))) sprite = NResourceManagerEx::LoadImageFromBytes(*bytes);
    return sprite;
}

void NImageManager::GetImage(Ref<Image> component, std::string_view url) {
    if (!component) return;
    // Drops the earlier wish of this image before anything else. If it asked for A and then for B,
    // a late A no longer finds it in the list and cannot cover B.
    std::erase_if(waiting, [&](const auto& one) { return !one.first || one.first == component; });
    const std::string key = WebFiles::KeyOf(url);
    const auto known = Trimmed(url).empty() ? nullptr : Find(key);
    component->SetOverrideSprite(known);
    if (known || Trimmed(url).empty()) return;
    waiting.emplace_back(component, key);
    Fetch(url, {});
}

void NImageManager::DownloadImage(std::string_view url, std::function<void(bool)> callback) {
    // A blank address answers false and a stored file answers true, both before this method
    // returns and without a request.
    if (Trimmed(url).empty() || GetImagePathIfDownloaded(url)) {
        if (callback) callback(!Trimmed(url).empty());
        return;
    }
    Fetch(url, std::move(callback));
}

void NImageManager::Fetch(std::string_view url, std::function<void(bool)> callback) {
    const std::string key = WebFiles::KeyOf(url);
    files.Fetch(url, IsPicture, Bind(this, [this, key, callback](const std::optional<std::string>& bytes) {
                    // The list is matched by key, so one answer serves all images that want the
                    // same picture. The sprite comes from Find, not from the bytes.
                    for (const auto& [image, wanted] : waiting)
                        if (bytes && image && wanted == key) image->SetOverrideSprite(Find(key));
                    // Goes for a failure too: the images stay empty, and a new GetImage is needed
                    // to try again.
                    std::erase_if(waiting, [&](const auto& one) { return one.second == key; });
                    if (callback) callback(bytes.has_value());
                }));
}

std::optional<std::string> NImageManager::GetImagePathIfDownloaded(std::string_view url) const {
    const std::string path = files.PathOf(WebFiles::KeyOf(url));
    return !Trimmed(url).empty() && ::files::Exists(path) ? std::optional(path) : std::nullopt;
}
