/*
 * Gives images and world sprites their pictures at run time, found by the file name in
 * originalPath. ForceAssign runs on waking and again on start: PlacesOf turns the path, the
 * festival and the image type into candidate places, and Find loads the first that exists. The
 * sprite is remembered in assigned, so that ReleaseTex can tell it from one that was set
 * elsewhere.
 */
#include "resources/pictures/NRawImageConverter.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/template/TemplateType.h"
#include "resources/NResourceManagerEx.h"
#include "runtime/PictureUtils.h"

template <>
struct TemplateValue<Sides> {  // "left,bottom,right,top"
    // ParseParts fills four numbers from left onwards, so the fields of Sides must lie in the
    // order of the text.
    static std::string Parse(Sides& value, std::string_view text, const TemplateScope&) {
        return ParseParts(&value.left, 4, text);
    }
};

DESCRIBE(NRawImageFestivalTag) { FIELD(festivalId); }
DESCRIBE(NRawImageConverter) {
    OPTIONAL_FIELD(originalPath);
    OPTIONAL_FIELD(originalType);
    OPTIONAL_FIELD(originalBorder);
    OPTIONAL_FIELD(useCache);
}
DESCRIBE(NRawSpriteConverter) { OPTIONAL_FIELD(originalPath); }

// "Story/house1/keys.png" gives "keys". Without a slash rfind returns npos, and npos + 1 is 0, so
// nothing is cut off in front.
static std::string NameOf(std::string_view path) {
    path.remove_prefix(path.rfind('/') + 1);
    return std::string(path.substr(0, path.rfind('.')));
}

// The places where a picture may be; the first one that has it counts.
static std::vector<std::string> PlacesOf(const std::string& original, const std::string& festivalId, bool isSimple) {
    const std::string name = NameOf(original), own = GameUtils::GetRoomRawImgPathByOriginalPath(original, true);
    if (!festivalId.empty())
        return {"Festival/" + festivalId + "/UI/" + name, "Event/" + festivalId + "/UI/" + name, "Brand/UI/" + name,
                own};
    if (!isSimple) return {"RawImage/" + name};
    if (original.find("Rooms/room") != original.npos || original.find("Rooms/Common/Textures") != original.npos)
        return {GameUtils::GetRoomRawImgPathByOriginalPath(original), own};
    if (ToLower(original).find("share/fg/logo_") != original.npos) return {"Share/fg/" + name};
    // In "Assets/Resources/Story/house1/keys.png" the story starts at 17 and the last slash is at
    // 29, so 13 characters, "Story/house1/", stay before "keys".
    if (const size_t story = original.find("Story/"); story != original.npos)
        return {original.substr(story, original.rfind('/') + 1 - story) + name};
    return {"RawImage/" + name};
}

static Ref<Sprite> Find(const std::vector<std::string>& places, const Sides& border) {
    for (const std::string& place : places)
        if (const auto sprite = NResourceManagerEx::LoadImageOrRaw(place, border)) return sprite;
    return {};
}

void NRawImageConverter::ForceAssign() {
    const auto image = GetComponent<Image>();
    // After a success in OnWake the call from OnStart ends here; after a miss it searches once
    // more and calls the event again.
    if (originalPath.empty() || !image || image->GetSprite()) return;
    const auto tag = GetComponent<NRawImageFestivalTag>();
    const bool isSimple = originalType == ImageType::Simple;
    assigned = Find(PlacesOf(originalPath, tag ? tag->festivalId : "", isSimple), isSimple ? Sides() : originalBorder);
    if (assigned) image->SetSprite(assigned);
    if (!isSimple) image->type = originalType;
    ImageLoadedEvent.Call("NRawImageConverter");
}

void NRawImageConverter::ReleaseTex() {
    if (useCache) return;
    const auto image = GetComponent<Image>();
    if (image && assigned && image->GetSprite() == assigned) image->SetSprite(Ref<Sprite>());
    assigned = {};
}

void NRawSpriteConverter::OnStart() {
    const auto renderer = GetComponent<SpriteRenderer>();
    if (!renderer || renderer->sprite) return;
    renderer->sprite = Find({"RawImage/" + NameOf(originalPath)}, {});
    SpriteLoadedEvent.Call("NRawSpriteConverter");
}
