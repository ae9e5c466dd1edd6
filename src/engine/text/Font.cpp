#include "engine/text/Font.h"

#include <ft2build.h>
#include <hb-ot.h>
#include <hb.h>
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_OUTLINE_H
#include FT_STROKER_H

#include <map>

#include "engine/assets/Assets.h"
#include "engine/base/Log.h"
#include "engine/base/ProcessState.h"

static FT_Library Library() {
    static const FT_Library library = [] {
        FT_Library made = nullptr;
        FT_Init_FreeType(&made);
        return made;
    }();
    return library;
}

struct FontFace::Handles {
    FileBytes data;
    FT_Face drawn = nullptr;
    hb_font_t* shaped = nullptr;
    float unit = 0;  // one unit of the file in parts of the font size

    // Runs before the data member is released. Both libraries read the file's bytes in place, so
    // these must outlive the face and the font.
    ~Handles() {
        hb_font_destroy(shaped);
        FT_Done_Face(drawn);
    }
};

// A face that is loaded again under the same name gets a new number, so the two can be told apart.
static int lastNumber = 0;

FontFace::FontFace(std::string_view name) : number(++lastNumber) {
    const auto data = Assets::Find("Font/" + std::string(name), {".ttf", ".otf"}).Read();
    FT_Face face = nullptr;
    // FreeType returns zero on success. On failure the handles stay empty, which the other methods
    // test for.
    if (!data || FT_New_Memory_Face(Library(), reinterpret_cast<const FT_Byte*>(data->View().data()),
                                    static_cast<FT_Long>(data->Size()), 0, &face)) {
        LogError("The font \"{0}\" is missing or damaged", name);
        return;
    }
    handles = std::make_unique<Handles>();
    handles->drawn = face;
    handles->unit = 1.0f / static_cast<float>(face->units_per_EM);
    handles->data = *data;
    hb_blob_t* blob = hb_blob_create(data->View().data(), static_cast<unsigned>(data->Size()), HB_MEMORY_MODE_READONLY,
                                     nullptr, nullptr);
    hb_face_t* shapes = hb_face_create(blob, 0);
    handles->shaped = hb_font_create(shapes);  // measures in the file's own units
    // The font holds its own reference to the face, and the face to the blob, so only the local
    // references are dropped here.
    hb_face_destroy(shapes);
    hb_blob_destroy(blob);
}

FontFace::~FontFace() = default;

bool FontFace::Has(char32_t character) const { return handles && FT_Get_Char_Index(handles->drawn, character) != 0; }

float FontFace::Ascent() const {
    // Measures are in parts of the font size: an ascender of 800 in a file with 1000 units per em
    // gives 0.8.
    return handles ? static_cast<float>(handles->drawn->ascender) * handles->unit : 0.95f;
}

float FontFace::LineHeight() const {
    return handles ? static_cast<float>(handles->drawn->height) * handles->unit : 1.2f;
}

void FontFace::Shape(std::u32string_view text, int from, int count, bool isBackward,
                     std::vector<ShapedGlyph>& glyphs) const {
    if (!handles) {
        // One glyph per character, index 0 and half the font size wide, so that text keeps its
        // length without a font.
        for (int i = from; i < from + count; ++i) glyphs.push_back({this, 0, i, 0.5f});
        return;
    }
    static hb_buffer_t* buffer = hb_buffer_create();
    hb_buffer_clear_contents(buffer);
    // HarfBuzz gets the whole text and not just the run, so letters at the run's ends join
    // properly with their neighbours. Clusters therefore count from the start of the text: a run
    // from 5 with 3 characters has clusters 5 to 7.
    hb_buffer_add_utf32(buffer, reinterpret_cast<const uint32_t*>(text.data()), static_cast<int>(text.size()),
                        static_cast<unsigned>(from), count);
    hb_buffer_guess_segment_properties(buffer);
    // The guess above is needed for script and language; its direction is replaced by the
    // caller's.
    hb_buffer_set_direction(buffer, isBackward ? HB_DIRECTION_RTL : HB_DIRECTION_LTR);
    hb_shape(handles->shaped, buffer, nullptr, 0);
    // HarfBuzz returns right-to-left glyphs in visual order. Reversing them puts them back in the
    // order of the text, as in the forward case. Ligatures and marks can make the number of glyphs
    // differ from the number of characters.
    if (isBackward) hb_buffer_reverse(buffer);
    unsigned length = 0;
    const hb_glyph_info_t* infos = hb_buffer_get_glyph_infos(buffer, &length);
    const hb_glyph_position_t* places = hb_buffer_get_glyph_positions(buffer, &length);
    const auto measure = [&](hb_position_t value) { return static_cast<float>(value) * handles->unit; };
    for (unsigned i = 0; i < length; ++i)
        glyphs.push_back({this, infos[i].codepoint, static_cast<int>(infos[i].cluster), measure(places[i].x_advance),
                          measure(places[i].x_offset), measure(places[i].y_offset)});
}

GlyphPicture FontFace::Draw(unsigned index, const GlyphLook& look) const {
    GlyphPicture picture;
    if (!handles) return picture;
    const FT_Face face = handles->drawn;
    // FreeType counts in 1/64 pixel, so times 16 means that the size is in quarter pixels: 96
    // becomes 1536, which is 24 pixels per em.
    FT_Set_Char_Size(face, 0, look.size * 16, 72, 72);
    if (FT_Load_Glyph(face, index, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP)) return picture;
    if (look.isItalic) {
        // 16.16 fixed point: 0x3400 / 0x10000 is about 0.2, so a point 10 pixels above the
        // baseline moves 2 to the right.
        const FT_Matrix slant{0x10000, 0x3400, 0, 0x10000};
        FT_Outline_Transform(&face->glyph->outline, &slant);
    }
    // Thickens by 1/24 of the em, one pixel at a size of 96. Slant and weight change the outline
    // in the face's slot, so they must come before FT_Get_Glyph copies it.
    if (look.isBold) FT_Outline_Embolden(&face->glyph->outline, look.size * 16 / 24);
    FT_Glyph glyph = nullptr;
    if (FT_Get_Glyph(face->glyph, &glyph)) return picture;
    if (look.outline > 0) {
        FT_Stroker stroker = nullptr;
        FT_Stroker_New(Library(), &stroker);
        FT_Stroker_Set(stroker, look.outline * 16, FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
        // Takes the outer border only, which is filled when rendered: the picture covers the
        // letter together with its outline, not a hollow ring. The original glyph is freed and
        // replaced.
        FT_Glyph_StrokeBorder(&glyph, stroker, false, true);
        FT_Stroker_Done(stroker);
    }
    if (!FT_Glyph_To_Bitmap(&glyph, FT_RENDER_MODE_NORMAL, nullptr, true)) {
        const auto* drawn = reinterpret_cast<FT_BitmapGlyph>(glyph);
        picture.width = static_cast<int>(drawn->bitmap.width);
        picture.height = static_cast<int>(drawn->bitmap.rows);
        picture.left = drawn->left;
        picture.top = drawn->top;
        for (int y = 0; y < picture.height; ++y) {
            // Rows in the bitmap lie pitch bytes apart, which can be more than the width, so they
            // are copied one by one into a tightly packed picture.
            const unsigned char* row = drawn->bitmap.buffer + y * drawn->bitmap.pitch;
            picture.coverage.insert(picture.coverage.end(), row, row + picture.width);
        }
    }
    // On success the glyph is the bitmap that replaced the outline, on failure still the outline;
    // either way it is freed here.
    FT_Done_Glyph(glyph);
    return picture;
}

// Fonts -------------------------------------------------------------------------------------------------

static std::map<std::string, std::unique_ptr<FontFace>, std::less<>> loadedFaces;
// Faces that were missing move here instead of being destroyed, so pointers to them stay valid
// until the reset.
static std::vector<std::unique_ptr<FontFace>> replacedFaces;  // texts may still hold them
static std::map<std::string, Font, std::less<>> fonts;

// The names are used as the key exactly as written. References stay valid while other fonts are
// added, because map entries do not move.
const Font& Font::Get(std::string_view names) {
    const auto known = fonts.find(names);
    if (known != fonts.end()) return known->second;
    if (fonts.empty())
        ProcessState::OnReset([] {
            fonts.clear();
            loadedFaces.clear();
            replacedFaces.clear();
        });
    Font& font = fonts[std::string(names)];
    for (const auto name : Split(names, ',')) font.Add(Trimmed(name));
    // Files not named by the caller go behind the named ones, as fallbacks for characters those
    // lack.
    font.AddFiles();
    return font;
}

void Font::Add(std::string_view name) {
    for (const auto& [other, face] : faces)
        if (SameIgnoringCase(other, name)) return;
    // The null face means not loaded yet; Face fills it in on first use.
    faces.emplace_back(name, nullptr);
}

void Font::AddFiles() {
    for (const char* extension : {".ttf", ".otf"})
        for (const std::string& path : Assets::List("Font", extension))
            Add(std::string_view(path).substr(path.rfind('/') + 1));
}

void Font::ListFiles() {
    // Only missing faces are given up, so that the next use tries their files again. The second
    // loop still reads them through the fonts' plain pointers, which is why they must be kept
    // alive.
    for (auto& [name, face] : loadedFaces)
        if (face && face->IsMissing()) replacedFaces.push_back(std::move(face));
    for (auto& [names, font] : fonts) {
        for (auto& [name, face] : font.faces)
            if (face && face->IsMissing()) face = nullptr;
        font.AddFiles();
    }
}

const FontFace& Font::Face(size_t place) const {
    auto& [name, face] = faces[place];
    if (!face) {
        // Fonts that list the same name share one face. An entry emptied by ListFiles is loaded
        // anew here.
        auto& loaded = loadedFaces[name];
        if (!loaded) loaded = std::make_unique<FontFace>(name);
        face = loaded.get();
    }
    return *face;
}

const FontFace& Font::Main() const { return Face(0); }

const FontFace& Font::FaceFor(char32_t character) const {
    // Order decides: the first face with the character wins, and later files are not opened. When
    // none has it, the main face draws its glyph for missing characters.
    for (size_t i = 0; i < faces.size(); ++i)
        if (Face(i).Has(character)) return Face(i);
    return Main();
}
