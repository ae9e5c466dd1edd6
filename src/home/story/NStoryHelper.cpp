/*
 * Gets pictures for stories, first from files kept on the device and otherwise from the game's
 * resources. A photo that came from the resources is cut out of its texture and written to the
 * persistent folder beside the main thread, so that the next load finds it there. KeptPictures
 * notes which files are current, and a file without a current note is not used.
 */
#include "home/story/NStoryHelper.h"

#include <cmath>

#include "engine/assets/Files.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Background.h"
#include "resources/NResourceManager.h"
#include "resources/NResourceManagerEx.h"
#include "resources/pictures/KeptPictures.h"
#include "runtime/CheckUtils.h"
#include "runtime/NGameConfig.h"
#include "userdata/queries/Pictures.h"

// Flattens the path into one file name: "a/b" becomes "a_b.wp".
static std::string NameOf(const std::string& imgPath) { return Replaced(imgPath, "/", "_") + ".wp"; }

// "": none is kept that still shows the picture as it is.
static std::string KeptFile(const std::string& imgPath) {
    const std::string &folder = files::PersistentFolder(), name = NameOf(imgPath);
    return folder.empty() || !KeptPictures::IsCurrent(name, imgPath) ? "" : folder + "/" + name;
}

// Its part of the texture, once this is called beside the main thread.
static std::function<std::string()> ToPngLater(const Sprite& sprite) {
    const Vector2 size = sprite.texture->Size();
    const auto at = [](float place) { return static_cast<int>(std::lround(place)); };
    // Each edge is rounded by itself and the size is their difference. On a texture 1000 wide, u
    // from 0.25 to 0.75 gives left 250 and width 500. The upper edge has the smaller v, so rows
    // count downwards.
    const int left = at(sprite.uvLowerLeft.x * size.x), top = at(sprite.uvUpperRight.y * size.y);
    const int width = at(sprite.uvUpperRight.x * size.x) - left, height = at(sprite.uvLowerLeft.y * size.y) - top;
    // The numbers and the reader are taken now, so the later work does not touch the sprite.
    return [=, read = sprite.texture->FileReader()] {
        const auto all = read();
        return all ? all->Part(left, top, width, height).ToPng() : "";
    };
}

static void Keep(const std::string& imgPath, const Ref<Sprite>& sprite) {
    const bool isWanted = sprite && !GameUtils::IsLowMemeryDevice() && !files::PersistentFolder().empty() &&
                          NGameTableTools::GetPhotoByResource(imgPath);
    if (!isWanted) return;
    Background::Run(ToPngLater(*sprite), [imgPath, name = NameOf(imgPath)](const std::string& file) {
        // Noted only after a successful write, so a failed one leaves no note of a file that isn't
        // there.
        if (!file.empty() && files::Write(files::PersistentFolder() + "/" + name, file))
            KeptPictures::NoteMade(name, imgPath);
    });
}

// Null if no current file is kept; there is no way round through the resources here, so the caller
// has to expect it.
Ref<Sprite> NStoryHelper::LoadStoryImage(const std::string& imgPath) {
    const std::string path = KeptFile(imgPath);
    const auto bytes = path.empty() ? std::nullopt : files::Read(path);
    return bytes ? NResourceManagerEx::LoadImageFromBytes(*bytes) : nullptr;
}

void NStoryHelper::LoadStoryImageAsync(const std::string& imgPath, std::function<void(Ref<Sprite>)> callback) {
    // In a local build the callback runs before this function returns; otherwise it comes later.
    if (NGameConfig::BuildEnv == "local") return callback(NResourceManagerEx::LoadImageOrRaw(imgPath));
    const auto decode = [path = KeptFile(imgPath)] { return path.empty() ? std::nullopt : Pixels::Load(path); };
    Background::Run(decode, [imgPath, callback = std::move(callback)](std::optional<Pixels> kept) {
        // A kept file that cannot be decoded ends up below as well, and is then loaded and written
        // anew.
        if (kept) return callback(NResourceManagerEx::LoadImageFromPixels(std::move(*kept)));
        NResourceManager::CreateAsync<Sprite>(imgPath, [imgPath, callback](Ref<Sprite> sprite) {
            // The picture is handed over before it is saved, and an empty one is handed over too.
            callback(sprite);
            Keep(imgPath, sprite);
        });
    });
}
