/*
 * Shapes a styled text into glyphs once and lays these out for any size and width. Set splits the
 * characters into runs of one face, direction and look, and stores glyphs with measures relative
 * to the font size. Break fills lines from these glyphs; BreakEvenly and BestFit call it
 * repeatedly to search for a width or a size. FromTheLeft puts the glyphs of a finished line into
 * the order in which they are seen. Set has to come first, as the others read the font, breaks and
 * depths that it stores.
 */
#include "engine/text/ShapedText.h"

#include <algorithm>
#include <numeric>

static bool IsBlank(char32_t c) { return c == ' ' || c == '\t' || c == 0x3000; }
// Marks, joiners and variants belong to the character before them and come from its face.
static bool IsJoined(char32_t c) {
    return (c >= 0x300 && c < 0x370) || (c >= 0x200B && c < 0x2010) || (c >= 0xFE00 && c < 0xFE10);
}

// Texts have the straight marks of a keyboard; what is drawn has those of a book.
static std::u32string Printed(std::u32string text) {
    char32_t before = ' ';
    for (char32_t& c : text) {
        // A double mark opens at the start of the text and behind a blank, a line end or "(", and
        // closes elsewhere. Each character is replaced by one other, so places in the printed text
        // and in the content stay the same.
        const bool opens = IsBlank(before) || before == '\n' || before == '(';
        if (c == '\'') c = 0x2019;
        if (c == '"') c = opens ? 0x201C : 0x201D;
        before = c;
    }
    return text;
}

void ShapedText::Set(RichText text, const Font& used) {
    // Kept as a pointer, so the font must outlive this text's use of it.
    font = &used;
    content = std::move(text);
    glyphs.clear();
    std::u32string& characters = content.characters;
    for (char32_t& c : characters)
        if (c == '\t' || c == '\r') c = ' ';
    breaks = FindLineBreaks(characters);
    depths = FindDirections(characters);
    const std::u32string printed = Printed(characters);

    const int length = static_cast<int>(characters.size());
    const FontFace* face = nullptr;
    int start = 0;
    const auto shape = [&](int end) {
        // The run goes from start up to end, without it, in the face that was current so far. So
        // this has to be called before face moves on to the next one.
        if (end > start) face->Shape(printed, start, end - start, IsBackward(start), glyphs);
        start = end;
    };
    for (int i = 0; i < length; ++i) {
        if (characters[i] == '\n') {
            shape(i);
            // A line end gets a glyph without width, which lets Break find it while it walks the
            // glyphs.
            glyphs.push_back({&font->Main(), 0, i});
            start = i + 1;
            continue;
        }
        const FontFace* next = i > start && IsJoined(printed[i]) ? face : &font->FaceFor(printed[i]);
        const bool turns = i > start && !depths.empty() && depths[i] != depths[i - 1];
        // A change of colour alone does not split a run, so shaping works across it.
        if (i > start && (next != face || turns || !content.StyleAt(i).LooksTheSame(content.StyleAt(i - 1)))) shape(i);
        face = next;
    }
    shape(length);
}

ShapedText::Lines ShapedText::Break(const Size& size, float width) const {
    Lines result;
    if (content.characters.empty()) return result;
    const int count = static_cast<int>(glyphs.size());
    const float lineHeight = font->Main().LineHeight(), ascent = font->Main().Ascent();
    float top = 0;
    const auto end = [&](int from, int to, float used) {
        // An empty line has no glyph to measure and takes the height of the label's size.
        float largest = to > from ? 0 : size.font;
        for (int i = from; i < to; ++i) largest = std::max(largest, GlyphSize(glyphs[i], size));
        // Extra spacing belongs between lines, not around the text.
        result.lines.push_back({from, to, used, top, top + ascent * largest, lineHeight * largest});
        result.size.x = std::max(result.size.x, used);
        // With a font of 20, a line height of 1.2 and a spacing of 1.5, the second line starts at
        // 36 and the text is 36 + 24 = 60 high.
        result.size.y = top + lineHeight * largest;
        top += lineHeight * largest * size.spacing;
    };

    int start = 0;                // the line's first glyph
    float used = 0, usedInk = 0;  // with and without blanks at the end
    struct Place {
        int at = -1;  // the first glyph behind it
        float used = 0;
    } good, any;  // the last breaks of the line
    for (int i = 0; i < count; ++i) {
        const ShapedGlyph& glyph = glyphs[i];
        const char32_t character = content.characters[glyph.character];
        if (character == '\n') {
            end(start, i, usedInk);
            start = i + 1;
            good = any = {};
            used = usedInk = 0;
            continue;
        }
        const float advance = glyph.advance * GlyphSize(glyph, size);
        // Blanks may hang over the edge and do not end a line. The first glyph of a line is
        // accepted at any width, so each line takes at least one and the loop comes to an end.
        if (!IsBlank(character) && used + advance > width + slack && i > start) {
            // At width 100 a good place at 60 is preferred to a poor one at 90; a good place at 40
            // would lose to it, and the line would count as cutting a phrase.
            const Place place = good.used > width / 2 ? good : any;  // a good one must not leave half the line
            if (place.at > start) {
                end(start, place.at, place.used);
                result.hasCutPhrases |= place.at != good.at;
                start = place.at;
                // The loop steps on to the new line's first glyph, so what was measured behind the
                // break is measured again.
                i = place.at - 1;
            } else {
                while (i > start + 1 && glyphs[i - 1].character == glyph.character) --i;
                // There was no place to break, so the word is cut here. The step back above keeps
                // the glyphs of one character together where the line has room for it.
                end(start, i, usedInk);
                start = i;
                --i;
                result.hasCutWords = true;
            }
            good = any = {};
            used = usedInk = 0;
            continue;
        }
        used += advance;
        if (!IsBlank(character)) usedInk = used;
        // A glyph may show several characters: if it starts at 4 and the next one at 7, the break
        // behind character 6 counts. Glyphs of the same character allow no break between them.
        const int next = i + 1 < count ? glyphs[i + 1].character : static_cast<int>(content.characters.size());
        if (next > glyph.character && breaks[next - 1] != LineBreak::None) {
            any = {i + 1, usedInk};
            if (breaks[next - 1] == LineBreak::Good) good = any;
        }
    }
    if (usedInk > width + slack) result.hasCutWords = true;  // a single character
    // A text that ends with a line end gets an empty last line here.
    end(start, count, usedInk);
    return result;
}

ShapedText::Lines ShapedText::BreakEvenly(const Size& size, float width) const {
    Lines best = Break(size, width);
    constexpr size_t mostLines = 8;  // a longer text reads better in full lines
    const size_t count = best.lines.size();
    if (count < 2 || count > mostLines || best.hasCutWords) return best;
    // The text needs at least about this width for the same number of lines. With three lines and
    // a widest of 300 the search runs between 100 and 300, and six halvings leave a gap of about
    // 3.
    float tooNarrow = best.size.x / static_cast<float>(count);
    for (int i = 0; i < 6; ++i) {
        const float middle = (tooNarrow + best.size.x) / 2;
        Lines tried = Break(size, middle);
        // A narrower try must not add lines, cut words, bring in poor breaks where there were
        // none, or grow taller, as it can when larger glyphs move to another line.
        if (tried.lines.size() == count && !tried.hasCutWords && tried.hasCutPhrases <= best.hasCutPhrases &&
            tried.size.y <= best.size.y + slack)
            best = std::move(tried);
        else
            tooNarrow = middle;
    }
    return best;
}

std::vector<int> ShapedText::FromTheLeft(const Line& line) const {
    std::vector<int> order(line.to - line.from);
    std::iota(order.begin(), order.end(), line.from);
    if (depths.empty()) return order;
    const auto character = [this](int glyph) { return glyphs[glyph].character; };
    auto end = order.end();  // blanks at the end stay there
    while (end != order.begin() && IsBlank(content.characters[character(end[-1])])) --end;
    // The deepest parts turn first, and again with each that holds them.
    for (int depth = *std::ranges::max_element(depths); depth > 0; --depth) {
        // For depths 0 1 1 2 2 1, glyphs 0 to 5 first become 0 1 2 4 3 5 and then 0 5 3 4 2 1. The
        // inner part has been turned twice and reads forward again within the backward one.
        const auto isInside = [&](int glyph) { return depths[character(glyph)] >= depth; };
        for (auto at = std::find_if(order.begin(), end, isInside); at != end;) {
            const auto behind = std::find_if_not(at, end, isInside);
            std::reverse(at, behind);
            at = std::find_if(behind, end, isInside);
        }
    }
    return order;
}

float ShapedText::BestFit(Size size, float smallest, float largest, Vector2 area, bool wraps) const {
    int low = static_cast<int>(std::max(1.0f, smallest)), high = std::max(low, static_cast<int>(largest));
    while (low < high) {
        // Rounded up, so that low moves on when two sizes remain: for 10 and 11 this tries 11,
        // while 10 would repeat without end. If nothing fits, the smallest size is returned.
        const int middle = (low + high + 1) / 2;
        size.font = static_cast<float>(middle);
        if (Break(size, wraps ? area.x : unlimited).Fit(area))
            low = middle;
        else
            high = middle - 1;
    }
    return static_cast<float>(low);
}
