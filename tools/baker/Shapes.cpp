/*
 * Builds functions that tell how far a point is from the edge of a shape: below zero inside, zero
 * on the edge, above zero outside. They hold copies of their numbers and corners, so they can
 * outlive the call that made them. Lines and polygons measure against their segments. Text goes
 * another way: HarfBuzz places the letters, FreeType draws them into an image, and the distance is
 * measured from that image.
 */
#include "Shapes.h"

#include <ft2build.h>
#include <hb-ft.h>
#include <hb.h>
#include FT_FREETYPE_H

#include <deque>
#include <memory>

#include "engine/base/Text.h"

namespace shapes {

// With a size of 10 x 4 and a radius of 1, a point 8 to the right of the centre has dx = 8 - 5 + 1
// = 4 and dy = -1, which gives 4 + 0 - 1 = 3. The centre gives 0 - 1 - 1 = -2. The radius is held
// to half the shorter side, here 2.
Distance Box(Vector2 center, Vector2 size, float radius) {
    radius = std::min({radius, size.x / 2, size.y / 2});
    return [=](float x, float y) {
        const float dx = std::abs(x - center.x) - size.x / 2 + radius,
                    dy = std::abs(y - center.y) - size.y / 2 + radius;
        const float outside = Vector2{std::max(dx, 0.0f), std::max(dy, 0.0f)}.Length();
        return outside + std::min(std::max(dx, dy), 0.0f) - radius;
    };
}

Distance Oval(Vector2 center, Vector2 size) {
    const Vector2 radius = size / 2;
    if (radius.x == radius.y) {
        return [=](float x, float y) { return Vector2{x - center.x, y - center.y}.Length() - radius.x; };
    }
    // The implicit equation over its gradient: exact at the edge, which is what is seen.
    return [=](float x, float y) {
        const Vector2 p{(x - center.x) / radius.x, (y - center.y) / radius.y};
        // The lower limits prevent 0 / 0 at the centre, which still comes out negative. With a
        // size of 8 x 4, a point 6 to the right has length 1.5 and gradient 0.375: 1.5 * 0.5 /
        // 0.375 = 2, its way to the edge at 4.
        const float length = std::max(p.Length(), 1e-4f);
        const float gradient = Vector2{p.x / radius.x, p.y / radius.y}.Length();
        return length * (length - 1) / std::max(gradient, 1e-6f);
    };
}

// `length` is squared. From (0, 0) to (10, 0), the point (13, 4) has a part of 1.3, clamped to 1,
// which leaves (3, 4) and a distance of 5. If a and b coincide, the distance to that point counts.
static float FromSegment(Vector2 p, Vector2 a, Vector2 b) {
    const Vector2 along = b - a, to = p - a;
    const float length = along.x * along.x + along.y * along.y;
    const float part = length > 0 ? std::clamp((to.x * along.x + to.y * along.y) / length, 0.0f, 1.0f) : 0;
    return (to - along * part).Length();
}

Distance Polygon(std::vector<Vector2> corners, float rounding) {
    return [=](float x, float y) {
        float nearest = 1e9f;
        bool isInside = false;
        for (size_t i = 0, j = corners.size() - 1; i < corners.size(); j = i++) {
            const Vector2 a = corners[i], b = corners[j];
            nearest = std::min(nearest, FromSegment({x, y}, a, b));
            // Counts the edges to the right of the point; an odd number means inside. Level edges
            // fail the first test, so the division is never by zero.
            if ((a.y > y) != (b.y > y) && x < (b.x - a.x) * (y - a.y) / (b.y - a.y) + a.x) isInside = !isInside;
        }
        return (isInside ? -nearest : nearest) - rounding;
    };
}

Distance Line(std::vector<Vector2> points, float width) {
    return [=](float x, float y) {
        float nearest = 1e9f;
        for (size_t i = 1; i < points.size(); i++) {
            nearest = std::min(nearest, FromSegment({x, y}, points[i - 1], points[i]));
        }
        return nearest - width / 2;
    };
}

Distance Rays(Vector2 center, int count, float radius) {
    return [=](float x, float y) {
        const Vector2 p{x - center.x, y - center.y};
        const float step = 2 * pi / static_cast<float>(count), distance = p.Length();
        // Angles run clockwise from straight up and are folded onto the nearest ray. With 8 rays
        // the step is 45 degrees, and each ray reaches 11.25 to either side, which leaves gaps as
        // wide as the rays.
        const float angle = std::remainder(std::atan2(p.x, -p.y), step);
        return std::max(distance * std::sin(std::abs(angle) - step / 4), distance - radius);
    };
}

std::vector<Vector2> StarCorners(Vector2 center, int count, float outer, float inner) {
    std::vector<Vector2> corners;
    for (int i = 0; i < count * 2; i++) {
        // Even corners are the outer ones, the first straight up; a count of 5 makes 10 corners 36
        // degrees apart.
        const float angle = pi * static_cast<float>(i) / static_cast<float>(count), radius = i % 2 ? inner : outer;
        corners.push_back(center + Vector2{std::sin(angle), -std::cos(angle)} * radius);
    }
    return corners;
}

std::vector<Vector2> HeartCorners(Vector2 center, Vector2 size) {
    std::vector<Vector2> corners;
    for (int i = 0; i < 96; i++) {
        const float t = 2 * pi * static_cast<float>(i) / 96, s = std::sin(t);
        const float up = 13 * std::cos(t) - 5 * std::cos(2 * t) - 2 * std::cos(3 * t) - std::cos(4 * t);
        // The curve is 32 wide and about 29 high, from about 12 down to -17, and 2.5 centres it.
        // At t = pi `up` is -17, so the tip lies 14.5 / 29, half of size.y, below the centre.
        corners.push_back(center + Vector2{16 * s * s * s / 32 * size.x, -(up + 2.5f) / 29 * size.y});
    }
    return corners;
}

namespace {

struct Face {
    FT_Face drawn = nullptr;
    hb_font_t* shaped = nullptr;

    Face(FT_Library library, const std::string& path, unsigned height) {
        // A font that can't be opened leaves both pointers null; Has then denies every letter, so
        // DrawLetters isn't given such a face.
        if (FT_New_Face(library, path.c_str(), 0, &drawn)) return;
        FT_Set_Pixel_Sizes(drawn, 0, height);
        // HarfBuzz takes over the size that the face has now, so it must be set before.
        shaped = hb_ft_font_create_referenced(drawn);
    }
    ~Face() {
        hb_font_destroy(shaped);
        FT_Done_Face(drawn);
    }
    Face(const Face&) = delete;
    bool Has(char32_t character) const { return drawn && FT_Get_Char_Index(drawn, character); }
};

// Draws letters behind the pen, which moves on.
void DrawLetters(Image& image, const Face& face, std::u32string_view letters, long& pen) {
    const std::unique_ptr<hb_buffer_t, decltype(&hb_buffer_destroy)> buffer(hb_buffer_create(), hb_buffer_destroy);
    hb_buffer_add_utf32(buffer.get(), reinterpret_cast<const uint32_t*>(letters.data()),
                        static_cast<int>(letters.size()), 0, -1);
    hb_buffer_guess_segment_properties(buffer.get());
    hb_shape(face.shaped, buffer.get(), nullptr, 0);
    unsigned count = 0;
    const hb_glyph_info_t* glyphs = hb_buffer_get_glyph_infos(buffer.get(), &count);
    const hb_glyph_position_t* places = hb_buffer_get_glyph_positions(buffer.get(), &count);
    // The pen counts in 1/64 texel. It moves in the loop's head, so that blanks and glyphs that
    // fail to load take up their room too.
    for (unsigned i = 0; i < count; pen += places[i++].x_advance) {
        if (FT_Load_Glyph(face.drawn, glyphs[i].codepoint, FT_LOAD_RENDER | FT_LOAD_NO_HINTING)) continue;
        const FT_GlyphSlot glyph = face.drawn->glyph;
        const FT_Bitmap& bitmap = glyph->bitmap;
        if (bitmap.width == 0) continue;
        Image drawn(static_cast<int>((pen + places[i].x_offset) / 64) + glyph->bitmap_left,
                    -static_cast<int>(places[i].y_offset / 64) - glyph->bitmap_top, static_cast<int>(bitmap.width),
                    static_cast<int>(bitmap.rows));
        for (int y = 0; y < drawn.height; y++) {
            for (int x = 0; x < drawn.width; x++) {
                const float coverage = static_cast<float>(bitmap.buffer[y * bitmap.pitch + x]) / 255;
                drawn.texels[static_cast<size_t>(y) * drawn.width + x] = {coverage, coverage, coverage, coverage};
            }
        }
        image.DrawOver(drawn);
    }
}

}  // namespace

Distance Text(const std::string& text, const std::vector<FontFile>& fonts, float height, Vector2& size) {
    // Drawn four times as large, so that the measured edge is exact in the result.
    constexpr float enlarged = 4;
    FT_Library library;
    if (FT_Init_FreeType(&library)) return {};
    const std::unique_ptr<FT_LibraryRec_, decltype(&FT_Done_FreeType)> owner(library, FT_Done_FreeType);
    // A deque, because a Face can't be moved and pointers to it must hold while more are added.
    // Declared after `owner`, the faces are closed before the library.
    std::deque<Face> faces;  // opened when they are needed
    const auto faceFor = [&](char32_t letter) -> const Face* {
        for (size_t i = 0; i < fonts.size(); i++) {
            if (i == faces.size()) faces.emplace_back(library, fonts[i].path, static_cast<unsigned>(height * enlarged));
            if (faces[i].Has(letter)) return &faces[i];
        }
        return nullptr;
    };
    Image image;
    long pen = 0;
    const std::u32string letters = ToUtf32(text);
    // Neighbouring letters with the same font are shaped as one run. Letters that no font has are
    // left out, and the pen stays.
    for (size_t from = 0, to; from < letters.size(); from = to) {
        const Face* face = faceFor(letters[from]);
        for (to = from + 1; to < letters.size() && faceFor(letters[to]) == face;) to++;
        if (face) DrawLetters(image, *face, std::u32string_view(letters).substr(from, to - from), pen);
    }
    image = image.Trimmed();
    // With nothing to see, the distance is empty and `size` untouched; callers have to check for
    // that.
    if (image.texels.empty()) return {};
    size = Vector2{static_cast<float>(image.width), static_cast<float>(image.height)} / enlarged;
    image.left = image.top = 0;
    return [measured = DistanceFrom(image, 24 * enlarged)](float x, float y) {
        return measured(x * enlarged, y * enlarged) / enlarged;
    };
}

}  // namespace shapes
