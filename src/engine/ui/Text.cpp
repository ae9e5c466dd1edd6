/*
 * Turns a string into textured quads in three stages, each kept until its input changes. Shaped
 * makes glyphs from the text and font, PlaceGlyphs breaks them into lines and finds their places
 * in the rectangle, and MakeQuads builds the vertices that Draw hands on. Setters call Change,
 * which only marks the glyphs as old; the counters shapes and placings then carry the news from
 * one stage to the next. Measures and queries run just the stages they need, so they can be asked
 * before the label was ever drawn.
 */
#include "engine/ui/Text.h"

#include <cmath>

#include "engine/base/Text.h"
#include "engine/template/TemplateType.h"
#include "engine/text/GlyphAtlas.h"
#include "engine/window/Screen.h"

template <>
struct TemplateValue<LabelText> {
    static std::string Parse(LabelText& value, std::string_view text, const TemplateScope&) {
        value.words = text;
        value.shown = Text::Translate(value.words);
        return "";
    }
};

DESCRIBE(Text) {
    FIELD(text);
    FIELD(font);
    FIELD(fontSize);
    FIELD(smallestSize);
    FIELD(largestSize);
    FIELD(lineSpacing);
    FIELD(isRich);
    FIELD(wraps);
    FIELD(alignment);
    FIELD(cutsLines);
    FIELD(outlineColor);
    FIELD(outlineWidth);
    FIELD(shadowColor);
    FIELD(shadowOffset);
    FIELD(ignoresTagAlpha);
}
DESCRIBE(LinkText) {}

// Settings ------------------------------------------------------------------------------------------------

void Text::Change() {
    // Nothing is shaped here but when somebody next asks, so several setters in a row cost one
    // shaping.
    isShaped = false;
    MarkLayout();
}

void Text::OnFieldsSet() { Change(); }

void Text::SetText(std::string_view value) {
    // Cleared even if the shown text stays the same; else the next SetTranslator would replace
    // this text with the translated words of the template.
    text.words.clear();
    Show(value);
}

void Text::Show(std::string_view value) {
    if (value == text.shown) return;
    text.shown = value;
    Change();
}

void Text::SetFont(std::string_view names) {
    if (names == font) return;
    font = names;
    Change();
}

void Text::SetStandardFont(std::string_view names) {
    if (names == standardFont) return;
    standardFont = names;
    for (const auto& label : SceneObject::Root().GetComponentsInChildren<Text>(true))
        if (label->font.empty()) label->Change();
}

void Text::ShapeAll() {
    Font::ListFiles();
    for (const auto& label : SceneObject::Root().GetComponentsInChildren<Text>(true)) label->Change();
}

void Text::SetTranslator(Translator translator) {
    translate = std::move(translator);
    // Through Show and not SetText, which would forget the words and with them the next change of
    // language.
    for (const auto& label : SceneObject::Root().GetComponentsInChildren<Text>(true))
        if (const auto& words = label->text.words; !words.empty()) label->Show(Translate(words));
}

void Text::SetFontSize(float size) {
    if (size == fontSize) return;
    fontSize = size;
    Change();
}

void Text::SetBestFit(float smallest, float largest) {
    if (smallest == smallestSize && largest == largestSize) return;
    smallestSize = smallest;
    largestSize = largest;
    Change();
}

void Text::SetRich(bool rich) {
    if (rich == isRich) return;
    isRich = rich;
    Change();
}

void Text::SetWraps(bool wrapped) {
    if (wrapped == wraps) return;
    wraps = wrapped;
    Change();
}

// Measures ------------------------------------------------------------------------------------------------

const ShapedText& Text::Shaped() {
    if (isShaped) return shaped;
    isShaped = true;
    // By this count PlaceGlyphs notices that its places are out of date.
    ++shapes;
    shaped.Set(RichText::Parse(text.shown, isRich), Font::Get(font.empty() ? standardFont : font));
    return shaped;
}

// Measured at the designed size, the largest one when best fit is on. The shown size follows from
// the rectangle, so it cannot tell how large the rectangle should be.
float Text::PreferredWidth() { return Shaped().Break(SizeOf(DesignedSize())).size.x; }

float Text::PreferredHeight(float width, float size) {
    return Shaped().Break(SizeOf(size), wraps ? width : ShapedText::unlimited).size.y;
}
float Text::PreferredHeight() { return PreferredHeight(rect().Size().x, DesignedSize()); }

LayoutSize Text::MeasureWidth() { return {0, PreferredWidth()}; }
LayoutSize Text::MeasureHeight(float width) { return {0, PreferredHeight(width, DesignedSize())}; }

float Text::ShownFontSize() {
    PlaceGlyphs();
    return shownSize;
}

bool Text::Fits() {
    PlaceGlyphs();
    return isFitting;
}

std::string Text::ShownText() { return ToUtf8(Shaped().Content().characters); }
int Text::ShownLength() { return LengthUtf16(Shaped().Content().characters); }

// Placing -------------------------------------------------------------------------------------------------

// Alone on the last line.
static bool LeavesAWord(const ShapedText& text, const ShapedText::Lines& broken) {
    // The number of the glyph that begins the last line, 0 if there is just one line. A line that
    // follows a '\n' was meant to begin there and does not count. With a text 200 wide, a last
    // line of 40 is below a quarter and counts as a lonely word.
    const auto last = static_cast<size_t>(broken.lines.empty() ? 0 : broken.lines.back().from);
    if (last == 0 || text.Content().characters[text.Glyphs()[last - 1].character] == '\n') return false;
    return broken.lines.back().width < broken.size.x / 4;
}

void Text::PlaceGlyphs() {
    const Rect area = rect().LocalRect();
    // Before the comparison, since it may raise shapes.
    Shaped();
    const Placing wanted{shapes, area.Size(), alignment, cutsLines};
    if (wanted == placing) return;
    placing = wanted;
    ++placings;
    places.clear();
    lines.clear();
    pens.clear();
    placed.clear();

    shownSize = fontSize;
    if (largestSize > 0) shownSize = shaped.BestFit(SizeOf(0), smallestSize, largestSize, area.Size(), wraps);
    const ShapedText::Size size = SizeOf(shownSize);
    const Vector2 part = PartOf(alignment);
    const bool isCentred = part.x == 0.5f;
    // Centred text is broken evenly from the start; other text fills its lines and is broken
    // evenly only if a lonely word would be left.
    auto broken = wraps && isCentred ? shaped.BreakEvenly(size, area.width)
                                     : shaped.Break(size, wraps ? area.width : ShapedText::unlimited);
    if (wraps && !isCentred && LeavesAWord(shaped, broken)) broken = shaped.BreakEvenly(size, area.width);
    float height = broken.size.y;
    // Judged by all lines, before any are cut below.
    isFitting = broken.Fit(area.Size()) && shownSize >= smallestReadable;
    size_t count = broken.lines.size();
    // Lines go from the end until the rest fits, but the first one stays even if it is too high.
    // The height shrinks along, so that the alignment counts only what is left.
    if (cutsLines && height > area.height + ShapedText::slack) {
        const auto bottom = [&](size_t i) { return broken.lines[i].top + broken.lines[i].height; };
        while (count > 1 && bottom(count - 1) > area.height + ShapedText::slack) --count;
        height = bottom(count - 1);
    }
    // With an area 100 high, a text 40 high and part.y at 0.5, the text begins 30 below the top.
    // If the text is higher than the area, the room is negative and it reaches out above and below
    // alike.
    const float top = area.Top() - (area.height - height) * (1 - part.y);
    for (size_t i = 0; i < count; ++i) {
        const auto& line = broken.lines[i];
        float x = area.x + (area.width - line.width) * part.x;
        const float bottom = top - line.top - line.height;
        const auto first = static_cast<size_t>(line.from);
        // A last line without glyphs has none to ask, so it gets the place just after the last
        // character.
        lines.push_back({first < shaped.Glyphs().size() ? shaped.Glyphs()[first].character
                                                        : static_cast<int>(shaped.Content().characters.size()),
                         static_cast<int>(i),
                         {x, bottom, line.width, line.height}});
        for (const int glyph : shaped.FromTheLeft(line)) {
            const ShapedGlyph& shape = shaped.Glyphs()[glyph];
            const float scale = shaped.GlyphSize(shape, size), advance = shape.advance * scale;
            // places, pens and placed grow together, one entry for each glyph; AddQuads relies on
            // the same index in the last two.
            places.push_back({shape.character,
                              static_cast<int>(i),
                              {x, bottom, advance, line.height},
                              shaped.IsBackward(shape.character)});
            pens.push_back({x + shape.x * scale, top - line.baseline + shape.y * scale});
            placed.push_back(glyph);
            x += advance;
        }
    }
}

const std::vector<Text::GlyphPlace>& Text::GlyphPlaces() {
    PlaceGlyphs();
    return places;
}
const std::vector<Text::GlyphPlace>& Text::LinePlaces() {
    PlaceGlyphs();
    return lines;
}

// Drawing -------------------------------------------------------------------------------------------------

void Text::AddQuads(const Look& wanted, Layer layer) {
    constexpr int largestPicture = 800;  // quarter pixels; larger glyphs are magnified
    const ShapedText::Size size = SizeOf(shownSize);
    // The fill leaves out the label's own alpha, which Draw puts into the tint for all layers. So
    // a label can fade without its quads being made anew.
    const Color plain = layer == Layer::Shadow    ? shadowColor
                        : layer == Layer::Outline ? outlineColor
                                                  : color.WithAlpha(1);
    // The shadow of an outlined label grows by the outline too, so that it has the shape of the
    // whole letter.
    const bool isGrown = layer != Layer::Fill && outlineColor.a > 0 && outlineWidth > 0;
    constexpr float large = 40;
    // At size 20 this is 0.5: an outline of 2 becomes 1, and a shadow 3 below lies 1.5 below.
    const float trim = std::min(shownSize / large, 1.0f), width = outlineWidth * trim;
    const Vector2 offset = layer == Layer::Shadow ? shadowOffset * trim : Vector2{};
    for (size_t i = 0; i < placed.size(); ++i) {
        const ShapedGlyph& shape = shaped.Glyphs()[placed[i]];
        if (wanted.typed >= 0 && shape.character >= wanted.typed) continue;
        const RichText::Style& style = shaped.Content().StyleAt(static_cast<size_t>(shape.character));
        const float own = shaped.GlyphSize(shape, size);
        GlyphLook picture{style.isBold, style.isItalic};
        // In quarter pixels: a glyph of 30 units at 2 pixels a unit asks for 240, and one pixel of
        // the picture is then 30 * 4 / 240 = 0.5 units. Where the limits change the size, pixel
        // changes with it, so the quad stays as large as it should be.
        picture.size = std::clamp(static_cast<int>(std::lround(own * wanted.pixelsPerUnit * 4)), 4, largestPicture);
        const float pixel = own * 4 / static_cast<float>(picture.size);
        if (isGrown) picture.outline = std::clamp(static_cast<int>(std::lround(width / pixel * 4)), 0, 200);
        const AtlasGlyph& glyph = GlyphAtlas::Get(*shape.face, shape.index, picture);
        if (!glyph.texture) continue;

        Color shown = plain;
        // A tag's colour goes to the fill only, while its alpha fades the shadow and the outline
        // as well.
        if (style.hasColor) {
            if (layer == Layer::Fill) shown = style.color;
            shown.a = ignoresTagAlpha ? plain.a : plain.a * style.color.a;
        }
        if (shown.a <= 0) continue;
        // A part is a run of quads with one texture. A texture that comes back later begins a new
        // part, which keeps the order of the quads.
        if (parts.empty() || parts.back().texture != glyph.texture)
            parts.push_back({glyph.texture, vertices.size(), vertices.size()});
        const Vector2 low = pens[i] + offset + glyph.low * pixel, high = low + glyph.size * pixel;
        const auto quad = UprightQuad(low, high, glyph.uvLow, glyph.uvHigh, shown);
        vertices.insert(vertices.end(), quad.begin(), quad.end());
        parts.back().to = vertices.size();
    }
}

void Text::MakeQuads(const Look& wanted) {
    look = wanted;
    vertices.clear();
    parts.clear();
    // Layer after layer for the whole text, not glyph by glyph, so that no outline covers the fill
    // of a neighbour.
    if (shadowColor.a > 0) AddQuads(wanted, Layer::Shadow);
    if (outlineColor.a > 0 && outlineWidth > 0) AddQuads(wanted, Layer::Outline);
    AddQuads(wanted, Layer::Fill);
}

void Text::Draw(DrawList& list, const Matrix& toWorld, Paint paint) {
    PlaceGlyphs();
    // In few steps, so that a label that grows or shrinks is not made anew in each frame.
    const float scale = toWorld.up.Length(), detail = scale < 0.5f ? 0.5f : scale < 1.4f ? 1 : scale < 2.8f ? 2 : 4;
    // The atlas generation is read before any glyph is fetched, so if fetching changes it, the
    // next Draw makes the quads again.
    const Look wanted{placings,
                      GlyphAtlas::Generation(),
                      Screen::PixelsPerUnit() * detail,
                      outlineWidth,
                      color.WithAlpha(1),
                      outlineColor,
                      shadowColor,
                      shadowOffset,
                      ignoresTagAlpha,
                      typed};
    if (wanted != look) MakeQuads(wanted);
    paint.tint.a *= color.a;
    Matrix place = toWorld;
    // Scrolling only moves the origin, so the quads stay as they are. The clip below follows the
    // rectangle and does not move along.
    place.origin = toWorld.Point(scroll);
    if (isCut) list.PushClip(rect().WorldBounds());
    for (const Part& part : parts) {
        paint.texture = part.texture.Get();
        list.AddQuads({vertices.data() + part.from, part.to - part.from}, place, paint);
    }
    if (isCut) list.PopClip();
}

// Links ---------------------------------------------------------------------------------------------------

std::string Text::LinkAt(const Vector3& world) {
    const Vector2 local = rect().WorldToLocal(world);
    // GlyphPlaces brings the glyphs up to date first, so the character numbers match the styles.
    // An area is as high as its line, so a touch just above a small letter still finds its link.
    for (const GlyphPlace& place : GlyphPlaces())
        if (place.area.Contains(local)) return shaped.Content().StyleAt(static_cast<size_t>(place.character)).link;
    return {};
}

void LinkText::OnPointerClick(const PointerEvent& event) {
    const std::string link = LinkAt(event.World());
    if (!link.empty()) onLink.Call(ClassName(), link);
}
