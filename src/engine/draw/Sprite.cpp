/*
 * Finds sprites by path and builds them from atlases or single textures. Sprite::Find looks in the
 * shared `pictures`, first among the atlases and then for a texture of that path; Load adds a
 * report and the Missing sprite when both fail. The atlases are listed again when the assets have
 * changed since the last look. ReadAtlas turns an index into sprites, and each sprite is owned by
 * its texture's `parts`, while the tables here hold references.
 */
#include "engine/draw/Sprite.h"

#include <algorithm>
#include <set>
#include <unordered_map>

#include "engine/assets/Assets.h"
#include "engine/assets/Bundle.h"
#include "engine/base/Contains.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/ProcessState.h"
#include "engine/base/Text.h"

DESCRIBE(Sprite) {}

// Finding -------------------------------------------------------------------------------------------------

namespace {

struct Atlas {
    Asset file;
    std::vector<std::pair<std::string, Ref<Sprite>>> pictures;  // by path, in lower case
};

struct Pictures {
    unsigned changes = 0;  // of the assets, when the atlases were listed
    std::vector<Atlas> atlases;
    std::unordered_map<std::string, std::vector<Ref<Sprite>>> byPath;  // of the atlases; the last one hides the others
    std::unordered_map<std::string, Ref<Sprite>> files;
    std::set<std::string> missing;  // that were reported

    Ref<Sprite> Find(std::string_view path);
    void ListAtlases();
};
Pictures pictures;

std::vector<std::pair<std::string, Ref<Sprite>>> ReadAtlas(const Asset& file);

void Pictures::ListAtlases() {
    // `changes` is 0 before the first listing and again after a reset, which empties everything.
    if (changes == 0) ProcessState::OnReset([] { pictures = {}; });
    changes = Assets::Changes();
    std::vector<Asset> files;
    for (const auto& path : Assets::List("Atlas", ".json")) files.push_back(Assets::Find(path, {".json"}));
    // Find takes the last sprite of a path, so the order here decides which atlas wins among those
    // newly read.
    std::ranges::stable_partition(files, [](const Asset& file) { return !file.InBundle(); });  // bundles hide others
    // Takes the sprites of atlases that are gone out of byPath, by identity, since other atlases
    // may have the same path. The emptied list stays under its key, hence the check for empty in
    // Find.
    std::erase_if(atlases, [&](const Atlas& atlas) {
        if (Contains(files, atlas.file)) return false;
        for (const auto& [path, sprite] : atlas.pictures)
            std::erase_if(byPath[path], [id = sprite.Identity()](const auto& one) { return one.Identity() == id; });
        return true;
    });
    for (const Asset& file : files) {
        // An atlas that is still there isn't read again, so its sprites stay the same objects.
        if (std::ranges::find(atlases, file, &Atlas::file) != atlases.end()) continue;
        const Atlas& atlas = atlases.emplace_back(file, ReadAtlas(file));
        for (const auto& [path, sprite] : atlas.pictures) byPath[path].push_back(sprite);
    }
}

Ref<Sprite> Pictures::Find(std::string_view path) {
    if (changes != Assets::Changes()) ListAtlases();
    const std::string key = ToLower(path);
    if (const auto known = byPath.find(key); known != byPath.end() && !known->second.empty())
        return known->second.back();
    const auto texture = Texture::Load(path);
    if (!texture) return {};
    auto& sprite = files[key];
    // The same texture gives the same sprite each time. A new one is made only if the old is gone
    // or the path now leads to another texture.
    if (!sprite || sprite->texture != texture) sprite = &Sprite::Create(*texture);
    return sprite;
}

}  // namespace

Ref<Sprite> Sprite::Find(std::string_view path) { return pictures.Find(path); }

Sprite& Sprite::Load(std::string_view path) {
    if (const auto found = Find(path)) return *found;
    // insert tells whether the path is new, so each one is logged once, whatever its case.
    if (pictures.missing.insert(ToLower(path)).second) LogError("The picture \"{0}\" is missing", path);
    return Missing();
}

Sprite& Sprite::Missing() {
    static Ref<Sprite> missing;
    // Has to be Find: Load would come back here when that picture is missing too, without end.
    if (!missing) missing = Find("Missing");  // the game's own, if its pictures are there at all
    if (!missing) missing = &Create(Texture::Marked());
    return *missing;
}

Sprite& Sprite::White() {
    static Ref<Sprite> white;
    // Made anew if the sprite has gone since the last call.
    if (!white) {
        Pixels pixels(4, 4);
        std::fill(pixels.bytes.begin(), pixels.bytes.end(), 255);
        white = &Create(Texture::Create("white", std::move(pixels)));
    }
    return *white;
}

Sprite& Sprite::Create(Texture& texture, float pixelsPerUnit) {
    return Create(texture, {0, 0, texture.Size().x, texture.Size().y}, pixelsPerUnit);
}

Sprite& Sprite::Create(Texture& texture, const Rect& pixels, float pixelsPerUnit) {
    auto made = std::make_unique<Sprite>();
    Sprite& sprite = *made;
    // Moving the pointer doesn't move the sprite, so the reference taken above stays valid.
    texture.parts.push_back(std::move(made));
    sprite.name = texture.name;
    sprite.texture = &texture;
    sprite.size = pixels.Size() / pixelsPerUnit;
    // At least 1, so that an empty texture doesn't divide by zero.
    const Vector2 whole{std::max(texture.Size().x, 1.0f), std::max(texture.Size().y, 1.0f)};
    // Pixel rows count downward, so the rectangle's greatest y is the sprite's lower edge.
    sprite.uvLowerLeft = Vector2{pixels.x, pixels.Top()} / whole;
    sprite.uvUpperRight = Vector2{pixels.Right(), pixels.y} / whole;
    return sprite;
}

// Widens the area by what the picture shows beyond it. With size.x 2, an area 4 wide and
// reach.left 0.5, the left edge moves out by 1, but by 0.5 for a nine-slice. A size of 0 counts as
// unstretched, which avoids a division by zero.
Rect Sprite::PixelArea(const Rect& area) const {
    if (reach == Sides{}) return area;
    // A nine-slice keeps what lies outside as wide as it is; other pictures stretch with it.
    const float x = IsSliced() || size.x <= 0 ? 1 : area.width / size.x;
    const float y = IsSliced() || size.y <= 0 ? 1 : area.height / size.y;
    return {area.x - reach.left * x, area.y - reach.bottom * y, area.width + (reach.left + reach.right) * x,
            area.height + (reach.bottom + reach.top) * y};
}

// The atlas index -----------------------------------------------------------------------------------------

static Vector2 Pair(const JsonNode& node, Vector2 otherwise) {
    // Anything but two entries keeps the value that the caller has.
    if (node.Count() != 2) return otherwise;
    return {static_cast<float>(node[0].Number()), static_cast<float>(node[1].Number())};
}

static Sides FourSides(const JsonNode& node) {
    if (node.Count() != 4) return {};
    const auto side = [&](int index) { return static_cast<float>(node[index].Number()); };
    return {side(0), side(1), side(2), side(3)};
}

// Where a name's ending begins that tells a grid, such as "_4x2".
static size_t FindGrid(std::string_view name, Vector2& grid) {
    // For "coin_4x2" the line is at 4 and the x at 6, which gives the grid 4 by 2 and returns 4.
    // Without a line the search for x starts at the end and finds nothing. `grid` is written only
    // on success, and the x must be in lower case.
    const size_t start = name.rfind('_'), cross = name.find('x', std::min(start, name.size()));
    Vector2 found;
    if (cross == name.npos || !ParseNumber(name.substr(start + 1, cross - start - 1), found.x) ||
        !ParseNumber(name.substr(cross + 1), found.y) || found.x < 1 || found.y < 1)
        return name.npos;
    grid = found;
    return start;
}

namespace {

std::vector<std::pair<std::string, Ref<Sprite>>> ReadAtlas(const Asset& file) {
    std::string error;
    JsonNode own;
    // A bundle may have the index at hand; otherwise `own` holds the parsed one and has to live as
    // long as `index` is used.
    const JsonNode* index = file.InBundle() ? file.InBundle()->AtlasIndex(file.Path()) : nullptr;
    if (!index) {
        const auto bytes = file.Read();
        own = JsonNode::Parse(bytes ? bytes->View() : "", &error);
        index = &own;
    }
    const JsonNode &names = (*index)["textures"], &list = (*index)["pictures"];
    std::vector<std::pair<std::string, Ref<Sprite>>> made;
    if (!names.IsArray() || !list.IsObject()) {
        LogError("The atlas {0} has no readable index: {1}", file.Name(), error);
        return made;
    }
    std::vector<Texture*> textures;
    // A texture that fails still takes its place as null, because the pictures name their textures
    // by number.
    for (const JsonNode& name : names) {
        const Asset texture = file.Beside(name.Text());
        textures.push_back(Texture::FromFile(texture.Name(), texture, true).Get());
        if (!textures.back()) LogError("{0}: the texture {1} is missing or broken", file.Name(), name.Text());
    }
    for (int i = 0; i < list.Count(); ++i) {
        const JsonNode &picture = list[i], &rect = picture["rect"];
        // A negative number turns into a huge one here, so the check below refuses it as well.
        const size_t texture = picture["texture"].Integer();
        if (texture >= textures.size() || !textures[texture] || rect.Count() != 4) continue;
        const auto number = [&](int at) { return static_cast<float>(rect[at].Number()); };
        Sprite& sprite = Sprite::Create(*textures[texture], {number(0), number(1), number(2), number(3)});
        sprite.name = list.Keys()[i];
        // Replaces the size worked out from the pixels only if the index gives one.
        sprite.size = Pair(picture["size"], sprite.size);
        sprite.pivot = Pair(picture["pivot"], sprite.pivot);
        sprite.reach = FourSides(picture["reach"]);
        sprite.border = FourSides(picture["border"]);
        const std::string path = ToLower(sprite.name);
        made.emplace_back(path, &sprite);
        // "coin_4x2" can also be found as "coin", unless the atlas has a picture of that name
        // itself. Both paths lead to the same sprite.
        if (const size_t end = FindGrid(path, sprite.grid); end != path.npos)
            if (!list.Has(std::string_view(sprite.name).substr(0, end)))
                made.emplace_back(path.substr(0, end), &sprite);
    }
    return made;
}

}  // namespace
