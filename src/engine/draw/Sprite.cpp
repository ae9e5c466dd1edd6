#include "engine/draw/Sprite.h"

#include <algorithm>
#include <fstream>
#include <map>
#include <set>

#include "engine/assets/Assets.h"
#include "engine/assets/Files.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/ProcessState.h"
#include "engine/base/Text.h"

DESCRIBE(Sprite) {}

static std::map<std::string, Ref<Sprite>, std::less<>> byPath;  // in lower case
static std::set<std::string> reported;                          // missing ones
static bool areAtlasesListed = false;

static Ref<Sprite>& Known(const std::string& path) {
    if (!std::exchange(areAtlasesListed, true)) {
        ProcessState::OnReset([] {
            areAtlasesListed = false;
            byPath.clear();
            reported.clear();
        });
        for (const auto& atlas : Assets::List("Atlas", ".json")) Sprite::AddAtlas(Assets::Find(atlas, {".json"}));
    }
    return byPath[path];
}

Ref<Sprite> Sprite::Find(std::string_view path) {
    auto& known = Known(ToLower(path));
    if (!known)
        if (const auto texture = Texture::Load(path)) known = &Create(*texture);
    return known;
}

Sprite& Sprite::Load(std::string_view path) {
    if (const auto found = Find(path)) return *found;
    if (reported.insert(ToLower(path)).second) LogError("The picture \"{0}\" is missing", path);
    return Missing();
}

Sprite& Sprite::Missing() {
    static Ref<Sprite> missing;
    if (!missing) missing = Find("Missing");  // the game's own, if its pictures are there at all
    if (!missing) missing = &Create(Texture::Marked());
    return *missing;
}

Sprite& Sprite::White() {
    static Ref<Sprite> white;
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
    texture.parts.push_back(std::move(made));
    sprite.name = texture.name;
    sprite.texture = &texture;
    sprite.size = pixels.Size() / pixelsPerUnit;
    const Vector2 whole{std::max(texture.Size().x, 1.0f), std::max(texture.Size().y, 1.0f)};
    sprite.uvLowerLeft = Vector2{pixels.x, pixels.Top()} / whole;
    sprite.uvUpperRight = Vector2{pixels.Right(), pixels.y} / whole;
    return sprite;
}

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
    if (node.Count() != 2) return otherwise;
    return {static_cast<float>(node[0].Number()), static_cast<float>(node[1].Number())};
}

static Sides FourSides(const JsonNode& node) {
    if (node.Count() != 4) return {};
    const auto side = [&](int index) { return static_cast<float>(node[index].Number()); };
    return {side(0), side(1), side(2), side(3)};
}

static PictureSize SizeOfPng(const std::string& path) {
    char head[24] = {};
    std::ifstream(path, std::ios::binary).read(head, sizeof head);
    return PictureSize::Of({head, sizeof head});
}

// Where a name's ending begins that tells a grid, such as "_4x2".
static size_t FindGrid(std::string_view name, Vector2& grid) {
    const size_t start = name.rfind('_'), cross = name.find('x', std::min(start, name.size()));
    Vector2 found;
    if (cross == name.npos || !ParseNumber(name.substr(start + 1, cross - start - 1), found.x) ||
        !ParseNumber(name.substr(cross + 1), found.y) || found.x < 1 || found.y < 1)
        return name.npos;
    grid = found;
    return start;
}

bool Sprite::AddAtlas(const std::string& indexFile) {
    std::string error;
    const JsonNode index = JsonNode::Parse(files::Read(indexFile).value_or(""), &error);
    const JsonNode &names = index["textures"], &pictures = index["pictures"];
    if (!names.IsArray() || !pictures.IsObject()) {
        LogError("The atlas {0} has no readable index: {1}", indexFile, error);
        return false;
    }
    const std::string folder = indexFile.substr(0, indexFile.rfind('/') + 1);
    std::vector<Texture*> textures;
    for (const JsonNode& name : names) {
        const std::string file = folder + name.Text();
        const PictureSize size = SizeOfPng(file);
        const bool isGood = size.IsWithin(Pixels::longestSide);
        if (!isGood) LogError("The atlas texture {0} is missing or broken", file);
        textures.push_back(isGood ? &Texture::FromAtlas(file, size.width, size.height) : nullptr);
    }
    for (int i = 0; i < pictures.Count(); ++i) {
        const JsonNode &picture = pictures[i], &rect = picture["rect"];
        const size_t texture = picture["texture"].Integer();
        if (texture >= textures.size() || !textures[texture] || rect.Count() != 4) continue;
        const auto number = [&](int at) { return static_cast<float>(rect[at].Number()); };
        Sprite& sprite = Create(*textures[texture], {number(0), number(1), number(2), number(3)});
        sprite.name = pictures.Keys()[i];
        sprite.size = Pair(picture["size"], sprite.size);
        sprite.pivot = Pair(picture["pivot"], sprite.pivot);
        sprite.reach = FourSides(picture["reach"]);
        sprite.border = FourSides(picture["border"]);
        const std::string path = ToLower(sprite.name);
        Known(path) = &sprite;
        if (const size_t end = FindGrid(path, sprite.grid); end != path.npos)
            if (auto& known = Known(path.substr(0, end)); !known) known = &sprite;
    }
    return true;
}
