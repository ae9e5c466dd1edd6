/*
 * Keeps one drawn picture for each combination of face, glyph and look, packed into shared
 * coverage textures. Get looks for a packed key and, when it is new, has the face draw the glyph
 * and Add copy the picture into the last page. Nothing is dropped singly: Clear gives up pages and
 * entries together and raises the generation, by which holders of texture places learn that theirs
 * are stale.
 */
#include "engine/text/GlyphAtlas.h"

#include <unordered_map>

#include "engine/base/ProcessState.h"
#include "engine/scene/Time.h"

namespace {

constexpr int pageSize = 1024, mostPages = 6, gap = 1;  // the gap keeps neighbours out of a smoothed edge

// Filled in rows as high as their highest glyph.
struct Page {
    Ref<Texture> texture;
    int x = gap, y = gap, rowHeight = 0;

    // Three pictures 500 wide show the rule: they start at 1, at 502 and, as 1003 + 500 + 1
    // exceeds 1024, at 1 in a new row below the highest of the first two.
    bool Take(int width, int height, int& atX, int& atY) {
        if (x + width + gap > pageSize) {
            y += rowHeight + gap;
            x = gap;
            rowHeight = 0;
        }
        if (x + width + gap > pageSize || y + height + gap > pageSize) return false;
        atX = x;
        atY = y;
        x += width + gap;
        rowHeight = std::max(rowHeight, height);
        return true;
    }
};

std::unordered_map<unsigned long long, AtlasGlyph> glyphs;
std::vector<Page> pages;
int generation = 0;

void Clear() {
    for (Page& page : pages)
        if (page.texture) page.texture->Release();
    pages.clear();
    glyphs.clear();
    ++generation;
}

AtlasGlyph Add(const GlyphPicture& picture) {
    AtlasGlyph glyph;
    // A blank or oversized picture gives an entry without a texture. The limit of half a page also
    // means that a fresh page has room, so the second Take below needs no check.
    if (picture.coverage.empty() || picture.width > pageSize / 2 || picture.height > pageSize / 2) return glyph;
    int x, y;
    if (pages.empty() || !pages.back().Take(picture.width, picture.height, x, y)) {
        if (pages.empty()) ProcessState::OnReset(Clear);
        pages.push_back({&Texture::Create("glyphs", pageSize, pageSize, TextureFormat::Coverage)});
        pages.back().Take(picture.width, picture.height, x, y);
    }
    glyph.texture = pages.back().texture;
    glyph.texture->Write(x, y, picture.width, picture.height, picture.coverage.data());
    constexpr float pixel = 1.0f / pageSize;
    // Rows are stored from the top, so the lower edge has the larger v: a picture 20 high at y = 1
    // runs from 21/1024 below to 1/1024 above.
    glyph.uvLow = Vector2(static_cast<float>(x), static_cast<float>(y + picture.height)) * pixel;
    glyph.uvHigh = Vector2(static_cast<float>(x + picture.width), static_cast<float>(y)) * pixel;
    glyph.low = {static_cast<float>(picture.left), static_cast<float>(picture.top - picture.height)};
    glyph.size = {static_cast<float>(picture.width), static_cast<float>(picture.height)};
    return glyph;
}

}  // namespace

const AtlasGlyph& GlyphAtlas::Get(const FontFace& face, unsigned index, const GlyphLook& look) {
    // Face and index take 16 bits each, the size 13, the outline 14 and the two flags one each.
    // The outline is capped so that it cannot spill into the size.
    const unsigned long long key = static_cast<unsigned long long>(face.number & 0xFFFF) << 48 |
                                   static_cast<unsigned long long>(index & 0xFFFF) << 32 |
                                   static_cast<unsigned long long>(look.size & 0x1FFF) << 16 |
                                   static_cast<unsigned long long>(std::min(look.outline, 0x3FFF)) << 2 |
                                   (look.isBold ? 2u : 0u) | (look.isItalic ? 1u : 0u);
    const auto [place, isNew] = glyphs.try_emplace(key);
    // Blanks are stored too, so they are not drawn again. The map's references outlast its growth,
    // but not Clear.
    if (isNew) place->second = Add(face.Draw(index, look));
    return place->second;
}

int GlyphAtlas::Generation() {
    static long long frame = -1;
    // The count of pages is tested at the first call in a frame, so pages beyond the sixth stay
    // usable until a later frame.
    if (std::exchange(frame, Time::frame) != Time::frame && pages.size() > mostPages) Clear();
    return generation;
}
