/*
 * Turns pictures into sprites, which are texels with their measures in units, and packs many
 * sprites into few textures with a JSON index that tells where each one lies. A sprite holds
 * either raw texels or a finished texture file, and this alone decides whether PackAtlas places it
 * beside others or gives it a texture of its own. Between the two steps a sprite can be kept as a
 * string of bytes. Packing first finds the spots, trying larger and larger textures, and copies
 * texels only once the size is settled.
 */
#include "Atlas.h"

#include <algorithm>
#include <cmath>
#include <cstring>
#include <limits>
#include <numeric>

#include "engine/base/Json.h"
#include "engine/draw/TextureFile.h"

// Between two sprites of a texture. Half of it repeats the texels at a sprite's side, for those that are opaque there:
// so many that small screens, which see the texture at half its size, don't see the neighbour.
constexpr int gap = 8;
// A packed sprite and its gap must fit into an empty texture of the largest size: 1100 + 8 is
// below 2048. If they didn't, PackAtlas would carry the sprite from texture to texture without
// end.
constexpr int largestTexture = 2048, largestPacked = 1100;

// Fits the image to its visible edge, turns it into bytes and notes how it lies in the picture.
// The image may be smaller than the picture or stick out of it.
Sprite Sprite::From(const Picture& picture, float texelsPerUnit, const TextureEncoder& encode) {
    Image image = picture.image;
    // A side that is filled from end to end, like that of a floor, must stay a straight cut. All others get a clear
    // texel, so that their smooth edge is complete when the picture is drawn larger, smaller or turned.
    const auto filled = [&](int x0, int y0, int x1, int y1) {
        // The least opaque texel decides, so a single clear one makes the whole side count as not
        // filled.
        float least = 1;
        for (int y = y0; y < y1; y++) {
            for (int x = x0; x < x1; x++) least = std::min(least, image.At(x, y).a);
        }
        return least > 0.02f;
    };
    const auto isAt = [](int side, float size) { return std::abs(static_cast<float>(side) - size) < 0.02f; };
    const int l = image.left, t = image.top, r = image.Right(), b = image.Bottom();
    // A side is a cut only if it lies on the picture's own border and is filled. A filled side
    // further inside is an ordinary edge and gets its clear texel.
    const bool isCutLeft = isAt(l, 0) && filled(l, t, l + 1, b), isCutTop = isAt(t, 0) && filled(l, t, r, t + 1);
    const bool isCutRight = isAt(r, picture.width) && filled(r - 1, t, r, b);
    const bool isCutBottom = isAt(b, picture.height) && filled(l, b - 1, r, b);
    // Meshes take parts of a texture, so one of its own is exactly as large as its picture.
    const int width = static_cast<int>(std::ceil(picture.width - 0.02f));
    const int height = static_cast<int>(std::ceil(picture.height - 0.02f));
    // Anything outside the picture would be lost by cutting, so such an image is covered like the
    // others. There each side that is no cut counts as 1 and moves outwards: an image from 10 to
    // 50 is widened to 9 to 51.
    if (picture.isAlone && l >= 0 && t >= 0 && r <= width && b <= height)
        image = image.Cut(0, 0, width, height);
    else
        image.Cover(l - !isCutLeft, t - !isCutTop, r + !isCutRight, b + !isCutBottom);

    Sprite sprite{.width = image.width, .height = image.height};
    sprite.texels.reserve(image.texels.size() * 4);
    for (const Texel& texel : image.texels) {
        for (const float part : {texel.r, texel.g, texel.b, texel.a}) {
            // Adding a half rounds to the nearest byte, as the cast only drops the fraction: 0.5
            // becomes 128. The parts must lie within 0 to 1, or the result doesn't fit into a
            // byte.
            sprite.texels.push_back(static_cast<unsigned char>(part * 255 + 0.5f));
        }
    }
    // A hundredth of a texel is exact enough, and short in the index.
    const auto units = [&](float texels) { return std::round(texels / texelsPerUnit * 128) / 128; };
    sprite.sizeX = units(picture.width), sprite.sizeY = units(picture.height);
    // How far the image goes beyond the picture on each side, negative where it ends inside. With
    // a picture 64 wide, an image from -1 to 51 reaches 1 texel out on the left and -13 on the
    // right.
    sprite.reach = {units(static_cast<float>(-image.left)), units(static_cast<float>(image.Right()) - picture.width),
                    units(static_cast<float>(-image.top)), units(static_cast<float>(image.Bottom()) - picture.height)};
    if (picture.isSliced) {
        const Sides &slice = picture.slice, &reach = sprite.reach;
        // The slice is measured from the picture's side, the border from the image's. Adding the
        // reach converts one to the other: a slice of 8 with a reach of 1 gives 9, with a reach of
        // -1 it gives 7.
        sprite.border = {reach.left + units(slice.left), reach.right + units(slice.right), reach.top + units(slice.top),
                         reach.bottom + units(slice.bottom)};
    }
    sprite.isSliced = picture.isSliced, sprite.isAlone = picture.isAlone;
    sprite.pivotX = picture.pivotX, sprite.pivotY = picture.pivotY;
    if (picture.isAlone || std::max(sprite.width, sprite.height) > largestPacked) {
        sprite.file = encode(sprite.texels, sprite.width, sprite.height);
        // Sprite::Encode writes both members one after the other without a length, so one of them
        // has to be empty.
        sprite.texels.clear();
    }
    return sprite;
}

// Copies the value as it lies in memory. That suits only plain types without pointers, and the
// bytes can be read only where sizes and byte order are the same.
template <class Value>
static void Append(std::string& bytes, const Value& value) {
    bytes.append(reinterpret_cast<const char*>(&value), sizeof value);
}
// Moves `at` behind the value and doesn't look for the end; Decode compares the size with
// `headSize` before the first call.
template <class Value>
static void Take(const char*& at, Value& value) {
    std::memcpy(&value, at, sizeof value);
    at += sizeof value;
}
// The sum of what Encode writes ahead of the texels. A new member must be added here, in Encode
// and in Decode, at the same place in both orders.
constexpr size_t headSize = 2 * sizeof(int) + 4 * sizeof(float) + 2 * sizeof(Sides) + 2 * sizeof(bool);

std::string Sprite::Encode() const {
    std::string bytes;
    Append(bytes, width), Append(bytes, height), Append(bytes, sizeX), Append(bytes, sizeY), Append(bytes, reach);
    Append(bytes, border), Append(bytes, isSliced), Append(bytes, isAlone), Append(bytes, pivotX),
        Append(bytes, pivotY);
    return bytes.append(texels.begin(), texels.end()).append(file);
}

// Returns nothing if the head is incomplete or the number of texel bytes doesn't match the size:
// 10 by 4 texels need exactly 160. What follows the head is taken as a texture file if it begins
// with that format's mark, otherwise as texels.
std::optional<Sprite> Sprite::Decode(const std::string& bytes) {
    if (bytes.size() < headSize) return {};
    Sprite s;
    const char* at = bytes.data();
    Take(at, s.width), Take(at, s.height), Take(at, s.sizeX), Take(at, s.sizeY), Take(at, s.reach), Take(at, s.border);
    Take(at, s.isSliced), Take(at, s.isAlone), Take(at, s.pivotX), Take(at, s.pivotY);
    const char* end = bytes.data() + bytes.size();
    if (std::string_view(bytes).substr(headSize).starts_with(TextureFile::format)) {
        s.file.assign(at, end);
        return s;
    }
    s.texels.assign(at, end);
    if (s.texels.size() != static_cast<size_t>(s.width) * s.height * 4) return {};
    return s;
}

namespace {

// The free part of a texture, as all largest rectangles that fit into it; they overlap.
class FreeSpace {
public:
    FreeSpace(int width, int height) : areas{{0, 0, width, height}} {}

    // Takes the place that leaves the narrowest gap beside the sprite.
    bool Place(int width, int height, int& x, int& y) {
        const Area* best = nullptr;
        // Here `gap` is the smaller of the two rests, not the constant above: 20 by 10 in an area
        // of 64 by 12 leaves 44 and 2, so 2 counts. A negative rest means that it doesn't fit.
        // Among equals the first area wins.
        int narrowest = std::numeric_limits<int>::max();
        for (const Area& area : areas) {
            const int gap = std::min(area.width - width, area.height - height);
            if (gap >= 0 && gap < narrowest) narrowest = gap, best = &area;
        }
        // x and y keep their old values when nothing fits.
        if (!best) return false;
        x = best->x, y = best->y;
        // `best` points into `areas`, which Take replaces, so the place must be read from it
        // before.
        Take({x, y, width, height});
        return true;
    }

private:
    // Right and Bottom are the first column and row beyond the area, so two areas that merely
    // touch share no texel.
    struct Area {
        int x, y, width, height;
        int Right() const { return x + width; }
        int Bottom() const { return y + height; }
        bool Holds(const Area& o) const {
            return o.x >= x && o.y >= y && o.Right() <= Right() && o.Bottom() <= Bottom();
        }
    };

    // Replaces each area that the taken one meets by up to four pieces, each as long as the area
    // allows. Taking 20 by 10 at the corner of 64 by 64 leaves 44 by 64 on the right and 64 by 54
    // below, which overlap.
    void Take(const Area& taken) {
        std::vector<Area> kept, cut;
        for (const Area& area : areas) {
            if (taken.x >= area.Right() || taken.y >= area.Bottom() || taken.Right() <= area.x ||
                taken.Bottom() <= area.y) {
                kept.push_back(area);
                continue;
            }
            if (taken.x > area.x) cut.push_back({area.x, area.y, taken.x - area.x, area.height});
            if (taken.y > area.y) cut.push_back({area.x, area.y, area.width, taken.y - area.y});
            if (taken.Right() < area.Right()) {
                cut.push_back({taken.Right(), area.y, area.Right() - taken.Right(), area.height});
            }
            if (taken.Bottom() < area.Bottom()) {
                cut.push_back({area.x, taken.Bottom(), area.width, area.Bottom() - taken.Bottom()});
            }
        }
        // Only a new piece can lie within another one.
        for (size_t i = 0; i < cut.size(); i++) {
            const auto holds = [&](const Area& area) { return area.Holds(cut[i]); };
            const auto at = cut.begin() + static_cast<long>(i);
            // Comparing only with later pieces keeps one of two equal ones, the last. Earlier
            // pieces are either in `kept` or lie within something that holds this one too.
            const bool isWithinLater = std::any_of(at + 1, cut.end(), holds);
            if (!isWithinLater && std::none_of(kept.begin(), kept.end(), holds)) kept.push_back(cut[i]);
        }
        areas = std::move(kept);
    }

    // None of them lies within another. Without that rule the list would fill up with useless
    // areas, and each Place goes through all of them.
    std::vector<Area> areas;
};

// The place of the sprite's own first texel, without the gap. The defaults for x and y also serve
// sprites that have a texture to themselves.
struct Spot {
    int texture = -1, x = 0, y = 0;
};

// Copies the sprite and repeats its outermost texels `spread` times around it. With a width of 10
// and a spread of 4, x runs from -4 to 13, where -4 to 0 read column 0 and 9 to 13 read column 9.
// The sprite needs at least one texel, as clamp has no valid range otherwise.
void Copy(const Sprite& sprite, int atX, int atY, int spread, std::vector<unsigned char>& texels, int width,
          int height) {
    for (int y = -spread; y < sprite.height + spread; y++) {
        for (int x = -spread; x < sprite.width + spread; x++) {
            if (atX + x < 0 || atY + y < 0 || atX + x >= width || atY + y >= height) continue;
            const int fromX = std::clamp(x, 0, sprite.width - 1), fromY = std::clamp(y, 0, sprite.height - 1);
            std::memcpy(&texels[(static_cast<size_t>(atY + y) * width + atX + x) * 4],
                        &sprite.texels[(static_cast<size_t>(fromY) * sprite.width + fromX) * 4], 4);
        }
    }
}

}  // namespace

// Appends the encoded textures to `textures` and returns the index. The numbers in the index are
// positions in that list, so its order must not change afterwards.
JsonNode PackAtlas(const std::string& name, const std::vector<NamedSprite>& sprites, const TextureEncoder& encode,
                   std::vector<std::string>& textures) {
    std::vector<Spot> spots(sprites.size());
    std::vector<size_t> waiting, alone;
    for (size_t i = 0; i < sprites.size(); i++) {
        const Sprite& sprite = sprites[i].sprite;
        (sprite.file.empty() ? waiting : alone).push_back(i);
    }
    // Sorts by page, then the tallest first, as the negative height says. Equal ones keep the
    // order they came in, so the same input gives the same textures.
    std::stable_sort(waiting.begin(), waiting.end(), [&](size_t a, size_t b) {
        return std::pair(sprites[a].page, -sprites[a].sprite.height) <
               std::pair(sprites[b].page, -sprites[b].sprite.height);
    });

    // Each round makes one texture from sprites of a single page, the first that waits. What
    // doesn't fit goes ahead of the later pages and is still sorted, so the next round goes on
    // with the same page.
    while (!waiting.empty()) {
        const int page = sprites[waiting[0]].page;
        const auto next =
            std::find_if(waiting.begin(), waiting.end(), [&](size_t i) { return sprites[i].page != page; });
        // Copied before the erase, which invalidates `next`.
        const std::vector<size_t> later(next, waiting.end());
        waiting.erase(next, waiting.end());
        std::vector<size_t> left;
        int width = 64, height = 64;
        // Each try starts with an empty texture, since places found in a smaller one are of no
        // use. The sizes go 64 by 64, 128 by 64, 128 by 128 and so on. From 2048 by 1024 the
        // height grows by 128, which meets 2048 exactly after eight steps, as the comparison
        // requires.
        for (;;) {
            left.clear();
            FreeSpace space(width, height);
            for (const size_t i : waiting) {
                const Sprite& sprite = sprites[i].sprite;
                Spot& spot = spots[i];
                if (!space.Place(sprite.width + gap, sprite.height + gap, spot.x, spot.y)) left.push_back(i);
                // Moves the sprite to the middle of its place, with half the gap on each side. A
                // sprite left over gets new values from Place in a later try before they are used.
                spot.x += gap / 2, spot.y += gap / 2;
            }
            if (left.empty() || (width == largestTexture && height == largestTexture)) break;
            if (width == largestTexture)
                height += largestTexture / 16;  // large ones needn't stay half empty
            else
                (width > height ? height : width) *= 2;
        }
        std::erase_if(waiting, [&](size_t i) { return std::find(left.begin(), left.end(), i) != left.end(); });
        int right = 0, bottom = 0;  // what stays empty beyond them is cut off
        for (const size_t i : waiting) {
            right = std::max(right, spots[i].x + sprites[i].sprite.width + gap / 2);
            bottom = std::max(bottom, spots[i].y + sprites[i].sprite.height + gap / 2);
        }
        // Rounds up to the next multiple of 64: 130 becomes 192, while 128 stays.
        width = std::min(width, (right + 63) / 64 * 64), height = std::min(height, (bottom + 63) / 64 * 64);
        std::vector<unsigned char> texels(static_cast<size_t>(width) * height * 4);
        for (const size_t i : waiting) {
            // The number is that of the texture appended below, so it must be read before the
            // push.
            spots[i].texture = static_cast<int>(textures.size());
            Copy(sprites[i].sprite, spots[i].x, spots[i].y, gap / 2, texels, width, height);
        }
        textures.push_back(encode(texels, width, height));
        waiting = std::move(left);
        waiting.insert(waiting.end(), later.begin(), later.end());
    }
    for (const size_t i : alone) {
        spots[i].texture = static_cast<int>(textures.size());
        textures.push_back(sprites[i].sprite.file);
    }

    JsonNode index = JsonNode::Object(), names = JsonNode::Array(), pictures = JsonNode::Object();
    for (size_t i = 0; i < textures.size(); i++) names.Add(name + "_" + std::to_string(i) + ".texture");
    const auto list = [](std::initializer_list<float> values) {
        JsonNode node = JsonNode::Array();
        for (const float value : values) {
            // Whole numbers go in as integers, to be written without a fraction.
            node.Add(value == std::floor(value) ? JsonNode(static_cast<int>(value)) : JsonNode(value));
        }
        return node;
    };
    std::vector<size_t> order(sprites.size());
    std::iota(order.begin(), order.end(), 0);
    // By name, so that the order of the index depends neither on the order of the input nor on the
    // packing.
    std::sort(order.begin(), order.end(), [&](size_t a, size_t b) { return sprites[a].name < sprites[b].name; });
    for (const size_t i : order) {
        const Sprite& s = sprites[i].sprite;
        // The index lists left, bottom, right, top, while Sides is filled as left, right, top,
        // bottom. A reader has to follow the order of the index.
        const auto sides = [&](const Sides& at) { return list({at.left, at.bottom, at.right, at.top}); };
        JsonNode entry = JsonNode::Object(), rect = JsonNode::Array();
        for (const int value : {spots[i].x, spots[i].y, s.width, s.height}) rect.Add(value);
        entry.Add("texture", spots[i].texture);
        entry.Add("rect", std::move(rect));
        entry.Add("size", list({s.sizeX, s.sizeY}));
        entry.Add("reach", sides(s.reach));
        if (s.isSliced) entry.Add("border", sides(s.border));
        // The middle is left out, so a reader must take 0.5 for both when there is no pivot.
        if (s.pivotX != 0.5f || s.pivotY != 0.5f) entry.Add("pivot", list({s.pivotX, s.pivotY}));
        pictures.Add(sprites[i].name, std::move(entry));
    }
    index.Add("textures", std::move(names));
    index.Add("pictures", std::move(pictures));
    return index;
}
