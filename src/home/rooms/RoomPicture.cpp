/*
 * Rebuilds a room as child images: it reads the room's places from the atlas text, then lays a
 * shadow and a picture for each.
 */
#include "home/rooms/RoomPicture.h"

#include "engine/assets/Assets.h"
#include "engine/base/Json.h"
#include "engine/base/Text.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/Image.h"

DESCRIBE(RoomPicture) {}

static void Lay(SceneObject& room, const std::string& path, Vector2 at) {
    const auto sprite = Sprite::Find(path);
    // A picture that cannot be found is left out, and the rest of the room is still laid.
    if (!sprite) return;
    auto& image = SceneObject::Create(path, &room).AddComponent<Image>();
    image.takesTouches = false;
    image.SetSprite(sprite);
    image.rect().SetPivot(sprite->pivot);
    image.SetNativeSize();
    image.rect().SetAnchoredPosition(at);
}

void RoomPicture::Show(int roomId) {
    while (sceneObject().ChildCount()) sceneObject().Child(0).DestroyNow();
    const std::string name = Format("room{0}", roomId), first = "room1";
    const auto index = Assets::Text("Atlas/" + name);
    // The second test ends the recursion: were room1 itself without an index, Show(1) would
    // otherwise call itself forever.
    if (!index && name != first) return Show(1);
    for (const JsonNode& place : JsonNode::Parse(index.value_or(""))["places"]) {
        const bool isBare = place["isBare"].Bool();  // its first style is there before anything is bought
        const std::string style = Format("Rooms/{0}/{1}", name, place["styles"][isBare ? 1 : 0].Text());
        const auto at = [&](int axis) { return static_cast<float>(place["at"][axis].Number()); };
        // The shadow goes first, so it precedes its furniture among the children.
        Lay(sceneObject(), style + "_shadow", {at(0), at(1)});
        Lay(sceneObject(), style, {at(0), at(1)});
    }
}
