/*
 * Photographs a furnished room and finds that picture again as a framed sprite. Take cuts the
 * middle out of the screen, puts it into the map in memory and has it written to the device in the
 * background; Find looks in the map first and then loads the file. Both go by a name made from the
 * furniture styles, so a change of style makes the old picture unfindable.
 */
#include "home/rooms/list/RoomPhotos.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <optional>

#include "core/scene/Photograph.h"
#include "engine/assets/Files.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/Texture.h"
#include "engine/scene/Background.h"
#include "engine/scene/Transform.h"
#include "home/rooms/NFurnitureGroupData.h"
#include "home/rooms/NRoomData.h"
#include "home/rooms/NRoomView.h"
#include "resources/NResourceManager.h"
#include "resources/pictures/KeptPictures.h"

static constexpr int width = 516, height = 309;  // 1.5 pixels for each unit of a card

// The underscore after the id matters when old files are removed by prefix: "room_1_" does not
// match the files of room 12.
static std::string PrefixOf(const NRoomData& room) { return Format("room_{0}_", room.id()); }

// The styles that it shows are its name.
static std::string NameOf(const NRoomData& room) {
    // Styles below 0 count as 0: room 12 with the styles 3, 0 and -1 gives "room_12_300.jpg".
    std::string name = PrefixOf(room);
    for (const auto& group : room.furnitureGroups()) name += NumberText(std::max(group->selectShowId(), 0));
    return name + ".jpg";
}

// Round corners and the brown rim of all cards.
static void Frame(Pixels& photo) {
    static constexpr float radius = 27, rim = 4.5f;
    static constexpr float brown[]{185, 119, 74, 255};
    const Vector2 half{static_cast<float>(photo.width) / 2, static_cast<float>(photo.height) / 2};
    for (int y = 0; y < photo.height; ++y)
        for (int x = 0; x < photo.width; ++x) {
            const float right = std::abs(static_cast<float>(x) + 0.5f - half.x) - half.x + radius,
                        up = std::abs(static_cast<float>(y) + 0.5f - half.y) - half.y + radius;
            // How far the pixel lies inside the rounded edge, negative beyond it. Halfway down the
            // left side x = 0 gives 0.5, which is all brown; x = 4 gives 4.5, half brown and half
            // photo; the very corner gives about -10.5 and becomes transparent.
            const float inside =
                radius - std::hypot(std::max(right, 0.0f), std::max(up, 0.0f)) - std::min(std::max(right, up), 0.0f);
            if (inside > rim + 1) continue;
            const float isPhoto = std::clamp(inside - rim + 0.5f, 0.0f, 1.0f),
                        covers = std::clamp(inside + 0.5f, 0.0f, 1.0f);
            uint8_t* const pixel = photo.At(x, y);
            for (int i = 0; i < 4; ++i)
                pixel[i] = static_cast<uint8_t>(std::lerp(brown[i], static_cast<float>(pixel[i]), isPhoto) * covers);
        }
}

namespace {

struct Photo {
    std::string name;
    Ref<Texture> texture;
    Ref<Sprite> sprite;

    // The pixels come by value, so the frame is drawn on a copy and Take writes the bare photo.
    // JPEG has no transparency for the corners, so a loaded file is framed here again.
    void Show(const std::string& newName, std::optional<Pixels> pixels) {
        if (texture) texture->Release();
        *this = {newName, {}, {}};
        if (!pixels) return;
        Frame(*pixels);
        texture = &Texture::Create(name, std::move(*pixels));
        sprite = &Sprite::Create(*texture, 1.5f);
    }
};
std::map<int, Photo> known;  // by room

}  // namespace

void RoomPhotos::Take(NRoomView& view) {
    const auto room = view.RoomData();
    const auto wall = view.sceneObject().Parent();  // all of the screen
    if (!room || !wall || !wall->FindRect() || !view.sceneObject().IsActiveInHierarchy()) return;
    const std::string folder = files::PersistentFolder() + "/", name = NameOf(*room), prefix = PrefixOf(*room),
                      bundle = NResourceManager::RoomBundle(room->id());
    Photo& photo = known[room->id()];
    const bool isTaken = (photo.sprite && photo.name == name) || files::Exists(folder + name);
    if (isTaken && KeptPictures::IsCurrent(prefix, bundle)) return;
    const Vector2 seen = wall->FindRect()->Size();
    // The larger scale makes the picture cover the card both ways. A screen of 1032 by 774 is
    // scaled by 0.5 to 516 by 387, and 39 rows are cut off at the top.
    const float scale = std::max(width / seen.x, height / seen.y);  // a card shows the middle of any screen
    Pixels all;
    view.WithoutMarks([&] {
        all = GameUtils::Photograph(*wall, static_cast<int>(std::lround(seen.x * scale)),
                                    static_cast<int>(std::lround(seen.y * scale)));
    });
    if (all.width < width || all.height < height) return;
    Pixels middle = all.Part((all.width - width) / 2, (all.height - height) / 2, width, height);
    photo.Show(name, middle);
    KeptPictures::NoteMade(prefix, bundle);
    auto keep = [middle = std::move(middle), folder, name, prefix] {
        // Old files go before the new one is written, since it has the same prefix and would be
        // removed with them.
        for (const auto& file : files::List(folder))
            if (file.starts_with(prefix)) files::Remove(folder + file);
        return files::Write(folder + name, middle.ToJpg());
    };
    Background::Run(std::move(keep), [](bool) {});
}

Ref<Sprite> RoomPhotos::Find(const NRoomData& room) {
    Photo& photo = known[room.id()];
    const std::string name = NameOf(room);
    if (photo.sprite && photo.name == name) return photo.sprite;
    photo.Show(name, Pixels::Load(files::PersistentFolder() + "/" + name));
    return photo.sprite;
}
