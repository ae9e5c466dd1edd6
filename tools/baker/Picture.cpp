/*
 * Turns the words of a recipe into a picture: first a base such as a shape, a model, a group in
 * brackets or another recipe, then steps that change it one after the other. One cursor runs
 * through the words from left to right, and each method takes its own parameters from it, so the
 * order of reading is the grammar. A shape is held as a distance function beside its texels, so
 * that borders, shadows and outlines can follow its edge; steps that move texels drop the
 * function, and it is measured from the image when next needed. Groups and recipes within a recipe
 * get a Painter of their own, one level deeper.
 */
#include "Picture.h"

#include <algorithm>
#include <cmath>
#include <map>

#include "Models.h"
#include "Recipes.h"
#include "Shapes.h"
#include "engine/assets/Files.h"
#include "engine/base/Text.h"

namespace {

// Also what ReadStop returns where a single colour is wanted; the place then goes unused.
struct Stop {
    Color color;
    float place = -1;  // 0 to 1; negative: spread evenly
};

// At needs at least one stop, with places that are filled in and rise. ReadFill fills them in, and
// PaintInto asks only when there are stops.
struct Gradient {
    enum Direction { Down, Across, Round } direction = Down;
    std::vector<Stop> stops;

    Texel At(float x, float y) const {  // 0 to 1 over the shape
        float place = direction == Across ? x : y;
        // Round is 0 in the middle and 1 where the circle touches the sides. The corners come to
        // about 1.41 and so get the last colour.
        if (direction == Round) place = Vector2{x * 2 - 1, y * 2 - 1}.Length();
        size_t next = 0;
        while (next < stops.size() && stops[next].place < place) next++;
        if (next == 0) return Texel::Of(stops.front().color);
        if (next == stops.size()) return Texel::Of(stops.back().color);
        const Stop &from = stops[next - 1], &to = stops[next];
        // The loop leaves `from` below the place and `to` at or above it. With stops at 0 and 1, a
        // place of 0.25 takes three quarters of the first colour. Two stops at one place make a
        // hard edge, and the lower limit keeps stops that nearly touch from dividing by almost
        // nothing.
        const float part = (place - from.place) / std::max(to.place - from.place, 1e-6f);
        return Texel::Of(from.color) * (1 - part) + Texel::Of(to.color) * part;
    }
};

// What is painted into a shape, like the box of a style sheet.
struct Band {
    // In texels, as Length returns them. A border or rim of height 0 is not painted.
    float height = 0, blur = 0;
    Texel color;
};
// Painted from the bottom up: fill, rim, shines, shades and last the border. Shines and shades may
// be given several times, and each adds a layer.
struct Look {
    Gradient fill;
    Band border, rim;
    std::vector<Band> shines, shades;
};

// Distances are in texels and negative inside. The edge is softened over one texel: -0.5 is fully
// covered, 0 half, 0.5 not at all.
float Covered(float distance) { return std::clamp(0.5f - distance, 0.0f, 1.0f); }
// As above, but over `blur` texels: with a blur of 4, a distance of 1 is still covered by a
// quarter. A blur below 1 counts as 1, which gives the sharp edge and avoids dividing by 0.
float Covered(float distance, float blur) { return std::clamp(0.5f - distance / std::max(blur, 1.0f), 0.0f, 1.0f); }
// Texels carry their colour multiplied by alpha, so for a translucent texel this is its lightness
// times its alpha. Tint relies on that.
float Lightness(const Texel& t) { return 0.299f * t.r + 0.587f * t.g + 0.114f * t.b; }

// Paints one recipe or group and is used once: Run moves the picture out and the cursor is never
// set back. It holds book, sources and file by reference, so they must outlive it.
class Painter {
public:
    // `scale`: texels for one unit, `texelSize`: for one "px" of the recipe.
    Painter(const RecipeBook& book, const ArtSources& sources, const std::string& file, float scale, float texelSize,
            int depth)
        : book(book), sources(sources), file(file), scale(scale), texelSize(texelSize), depth(depth) {}

    // The words must stay alive until it returns, since only a pointer to them is kept. The line
    // stands in for errors that come before the first word is read.
    Picture Run(const Words& recipe, int line) {
        words = &recipe;
        lastLine = line;
        Base();
        while (at < words->size()) {
            const Word& word = Next("a step");
            const auto step = steps.find(word.text);
            // A group cannot be a step, so it is refused whatever its text holds.
            if (word.isGroup || step == steps.end()) Fail("there is no step '" + Shown(word) + "'");
            (this->*step->second)();
        }
        // A member is not moved out by a plain return; without std::move the whole image would be
        // copied.
        return std::move(picture);
    }

private:
    using Step = void (Painter::*)();
    // Bases may stand only at the start of a recipe or group, steps only behind it.
    static const std::map<std::string, Step> bases, steps;

    // Reading
    [[noreturn]] void Fail(const std::string& what) const { throw RecipeError(lastLine, what); }
    static std::string Shown(const Word& word) { return word.isGroup ? "(...)" : word.text; }

    // Notes the line before it hands out the word, so that a Fail about this word names the right
    // one. `wanted` completes the message when the words run out.
    const Word& Next(const char* wanted) {
        if (at >= words->size()) Fail(std::string("the recipe ends where ") + wanted + " should stand");
        lastLine = (*words)[at].line;
        return (*words)[at++];
    }
    bool IsNext(std::string_view text) const { return at < words->size() && (*words)[at].text == text; }
    // For optional words: moves on only if the word is there, and returns false at the end of the
    // recipe.
    bool Take(std::string_view text) { return IsNext(text) ? ++at, true : false; }

    static bool ParseNumberWord(const Word& word, std::string_view unit, float& value) {
        std::string_view text = word.text;
        if (!text.ends_with(unit)) return false;
        text.remove_suffix(unit.size());
        // The limit also turns away NaN, as no comparison with it holds, and keeps later casts to
        // int in range.
        return ParseNumber(text, value) && std::abs(value) < 1e5f;
    }
    bool IsNumberNext(std::string_view unit = "") const {
        float value;
        return at < words->size() && ParseNumberWord((*words)[at], unit, value);
    }
    float Number(const char* wanted) {
        const Word& word = Next(wanted);
        float value;
        if (!ParseNumberWord(word, "", value)) Fail(Format("'{0}' stands where {1} should", Shown(word), wanted));
        return value;
    }
    // Takes no word when the default is used. In "shadow #00000080" both lengths are left out and
    // the colour is still there to be read.
    float Number(const char* wanted, float otherwise) { return IsNumberNext() ? Number(wanted) : otherwise; }

    // In units, or in texels with "px" behind it. The result is in texels.
    float Length(const char* wanted) {
        float value;
        // At a scale of 2, "12" gives 24 texels, while "12px" gives 12 when texelSize is 1.
        if (!IsNumberNext("px")) return Number(wanted) * scale;
        // The result needs no check, as IsNumberNext has just parsed this same word.
        ParseNumberWord(Next(wanted), "px", value);
        return value * texelSize;
    }
    bool IsLengthNext() const { return IsNumberNext() || IsNumberNext("px"); }
    // The default is in units, not in texels, and grows with the scale.
    float Length(const char* wanted, float otherwise) { return IsLengthNext() ? Length(wanted) : otherwise * scale; }
    float Size(const char* wanted) {
        const float size = Length(wanted);
        // Tested after scaling, so 3000 units fail at a scale of 2. This bounds the images that
        // are made from sizes.
        if (size <= 0 || size > 4096) Fail(Format("{0} must lie above 0 and below 4096 pixels", wanted));
        return size;
    }
    Vector2 Offset(const char* wanted) {  // recipes count upwards, images downwards
        // The first number must be read before the second. "10 5" at a scale of 1 becomes {10,
        // -5}: to the right and up.
        const float x = Length(wanted);
        return {x, -Length(wanted)};
    }

    bool IsColorNext() const { return at < words->size() && (*words)[at].text.starts_with('#'); }
    // Reads #RGB, #RRGGBB or #RRGGBBAA, with a place in per cent behind an @ if wanted. Without
    // one the place stays negative, which tells ReadFill to work it out.
    Stop ReadStop() {
        const Word& word = Next("a colour");
        const std::vector<std::string_view> pieces = Split(word.text, '@');
        // substr throws when it starts behind the end, so an empty piece must start at 0. It then
        // fails below with a proper message.
        std::string digits(pieces[0].substr(std::min<size_t>(1, pieces[0].size())));
        Stop stop;
        // Each digit is doubled, f80 to ff8800; six digits then get ff for full opacity.
        if (digits.size() == 3) digits = {digits[0], digits[0], digits[1], digits[1], digits[2], digits[2]};
        if (digits.size() == 6) digits += "ff";
        // Length and digits are checked before std::stoul, which would stop quietly at the first
        // wrong character or throw an error of its own.
        if (!word.text.starts_with('#') || digits.size() != 8 ||
            digits.find_first_not_of("0123456789abcdefABCDEF") != std::string::npos) {
            Fail("'" + Shown(word) + "' is no colour such as #5DBE2B or #0000007F");
        }
        const unsigned long value = std::stoul(digits, nullptr, 16);
        // Red stands in the highest byte. #5DBE2B becomes 5DBE2BFF, and its red is 0x5D = 93, so
        // 93 / 255 or about 0.36.
        const auto part = [value](int shift) { return static_cast<float>(value >> shift & 255) / 255; };
        stop.color = {part(24), part(16), part(8), part(0)};
        if (pieces.size() > 1) {
            if (!ParseNumber(pieces[1], stop.place)) Fail("'" + word.text + "': a place such as @50 follows a colour");
            stop.place /= 100;
        }
        return stop;
    }
    Texel ReadColor(const char* otherwise = nullptr) {
        if (otherwise && !IsColorNext()) {
            // The default goes through the same parser as a written colour, in a Painter with just
            // this one word. The cursor of this one does not move.
            const Words standard{{.text = otherwise, .line = lastLine}};
            Painter reader(book, sources, file, scale, texelSize, depth);
            reader.words = &standard;
            return reader.ReadColor();
        }
        return Texel::Of(ReadStop().color);
    }

    // Paints the second picture of steps such as 'over'. A single word works without brackets, as
    // the name of a recipe does. Scale and texelSize are handed on, so that lengths mean the same
    // inside.
    Picture Group(const char* wanted) {
        const Word& word = Next(wanted);
        // Must outlive Run, which keeps only a pointer to its words.
        const Words single{word};
        return Painter(book, sources, file, scale, texelSize, depth + 1)
            .Run(word.isGroup ? word.group : single, lastLine);
    }

    // Bases
    void Base() {
        // Every group or recipe adds a level, so a recipe that leads back to itself ends here and
        // not in a stack overflow. Brackets nested this deep fail too.
        if (depth > 12) Fail("the recipe uses itself");
        const Word& word = Next("a picture or a shape");
        if (word.isGroup) {
            picture = Painter(book, sources, file, scale, texelSize, depth + 1).Run(word.group, lastLine);
        } else if (const auto base = bases.find(word.text); base != bases.end()) {
            (this->*base->second)();
            // A shape has set only its distance and size, and nothing is in the image yet. If no
            // look follows, it is filled with a single stop of the default Color. Models and
            // 'nothing' leave no shape and skip this.
            if (shape && !PaintLook()) PaintInto({.fill = {.stops = {{.place = 0}}}});
        } else if (const Recipe* recipe = book.Find(word.text, file)) {
            try {
                // The scale stays that of the outer recipe, but "px" keeps its proportion: a
                // recipe meant for 2 texels per unit and painted at 4 gets 2 texels for each "px".
                picture = Painter(book, sources, recipe->file, scale, scale / recipe->texelsPerUnit, depth + 1)
                              .Run(recipe->words, recipe->line);
                picture.isAlone = false;  // an icon of a large picture lies with other icons
            } catch (const RecipeError& error) {
                // The inner line belongs to the other recipe. The error is thrown anew with the
                // line of this one and the name in front, so that nested recipes add up to a path.
                Fail(recipe->name + ": " + error.what());
            }
        } else {
            Fail("'" + word.text + "' is no shape or recipe");
        }
    }

    void Model() {
        const std::string name = Next("the name of a model").text;
        try {
            ::Model::Parameters parameters(::Model::ParameterCount(name));
            for (std::string& parameter : parameters) parameter = Next("a parameter of the model").text;
            const auto shot = ::Model::Find(name, parameters);
            float texelsPerUnit = scale;
            // If the width is not known beforehand, "size" is left standing and runs as an
            // ordinary step, which scales the finished texels.
            if (shot->width > 0 && Take("size")) {  // drawn as large as it is wanted
                const float width = Size("the width");
                if (IsLengthNext()) Fail("models keep their proportions: 'size' takes one number behind them");
                texelsPerUnit = width / shot->width;
            }
            // Scenes are drawn at one of two scales and then resized: 0.25 is drawn at 0.4 and
            // scaled by 0.625, 1 is drawn at 1.1 and scaled by about 0.91.
            const float drawn = !shot->isScene ? texelsPerUnit : texelsPerUnit < .4f ? .4f : 1.1f;
            picture = sources.take(*shot, drawn);
            if (drawn != texelsPerUnit) Scale(texelsPerUnit / drawn, texelsPerUnit / drawn);
        } catch (const RecipeError&) {
            // What Fail throws within the try has its line already and must pass by the handler
            // below.
            throw;
        } catch (const std::runtime_error& error) {
            Fail(error.what());
        }
    }

    // The frame becomes the image's size in texels. It is read first, because the move may empty
    // the image. The outline is left alone, so callers see to Changed.
    void SetImage(Image image) {
        picture.width = static_cast<float>(image.width), picture.height = static_cast<float>(image.height);
        picture.image = std::move(image);
    }
    // Paints nothing; Base does that afterwards. The frame may have fractions, as it is not
    // rounded to texels.
    void SetShape(Distance distance, Vector2 size) {
        shape = std::move(distance), isShape = true;
        picture.width = size.x, picture.height = size.y;
    }
    // The middle of the frame, not of the image, which may hang over unevenly with a shadow.
    Vector2 Center() const { return {picture.width / 2, picture.height / 2}; }

    void Box() {
        const float width = Size("the width"), height = Size("the height"), radius = Length("the radius", 0);
        SetShape(shapes::Box({width / 2, height / 2}, {width, height}, radius), {width, height});
        // A radius cannot reach further than half a side: 50 in a box of 40 by 20 counts as 10.
        // Slice builds on this.
        corner = std::min({radius, width / 2, height / 2});
    }
    void Oval() {
        const float width = Size("the width"), height = IsLengthNext() ? Size("the height") : width;
        SetShape(shapes::Oval({width / 2, height / 2}, {width, height}), {width, height});
    }
    void Star() {
        const int count = static_cast<int>(Number("the number of points"));
        if (count < 2 || count > 64) Fail("a star has 2 to 64 points");
        // The depth is the inner radius in per cent of the outer one: at 45 and a size of 100, the
        // notches lie 22.5 from the middle.
        const float size = Size("the size"), inner = Number("the depth in per cent", 45) / 100;
        const float rounding = Length("the rounding", 0);
        const Vector2 center{size / 2, size / 2};
        // The points are drawn in by the rounding, to leave it room within the size.
        SetShape(shapes::Polygon(shapes::StarCorners(center, count, size / 2 - rounding, size / 2 * inner), rounding),
                 {size, size});
    }
    void Heart() {
        const float width = Size("the width"), height = width * 0.9f;
        SetShape(shapes::Polygon(shapes::HeartCorners({width / 2, height / 2}, {width, height}), 0), {width, height});
    }
    void Rays() {
        const int count = static_cast<int>(Number("the number of rays"));
        const float size = Size("the size");
        SetShape(shapes::Rays({size / 2, size / 2}, count, size / 2), {size, size});
    }
    // Takes all following words with a comma, turns them to count downwards and moves them so that
    // the leftmost and topmost lie `margin` inside the frame. With a margin of 2, "0,0 10,0 10,20"
    // gives a frame of 14 by 24, and the first point lands at 2,22.
    std::vector<Vector2> Points(size_t least, float margin, Vector2& size) {
        std::vector<Vector2> points;
        Vector2 low{1e9f, 1e9f}, high{-1e9f, -1e9f};
        while (at < words->size() && (*words)[at].text.find(',') != std::string::npos) {
            const Word& word = Next("a point");
            const std::vector<std::string_view> pieces = Split(word.text, ',');
            Vector2 point;
            if (pieces.size() != 2 || !ParseNumber(pieces[0], point.x) || !ParseNumber(pieces[1], point.y)) {
                Fail("'" + word.text + "' is no point such as 12,-5");
            }
            point = Vector2{point.x, -point.y} * scale;
            low = {std::min(low.x, point.x), std::min(low.y, point.y)};
            high = {std::max(high.x, point.x), std::max(high.y, point.y)};
            points.push_back(point);
        }
        // Must come before the size is worked out: without points, low and high still hold their
        // starting values.
        if (points.size() < least) Fail(Format("at least {0} points such as 12,-5 are needed", least));
        size = high - low + Vector2{margin * 2, margin * 2};
        for (Vector2& point : points) point = point - low + Vector2{margin, margin};
        return points;
    }
    void Polygon() {
        const float rounding = Length("the rounding", 0);
        Vector2 size;
        std::vector<Vector2> corners = Points(3, rounding, size);
        SetShape(shapes::Polygon(std::move(corners), rounding), size);
    }
    void Line() {
        const float width = Size("the width");
        Vector2 size;
        // Half the width as margin, as the stroke reaches that far to both sides of its points.
        std::vector<Vector2> points = Points(2, width / 2, size);
        SetShape(shapes::Line(std::move(points), width), size);
    }
    void Arc() {
        const float size = Size("the size"), width = Size("the width");
        const float from = Number("the first angle", 0), to = Number("the last angle", 360);
        std::vector<Vector2> points;
        for (int i = 0; i <= 64; i++) {
            // 0 degrees is at the top and angles run clockwise. The stroke's middle runs at (size
            // - width) / 2, so a size of 100 and a width of 10 give a radius of 45 and the outer
            // side touches the frame. The frame stays whole for a part of a circle.
            const float angle = Lerp(from, to, static_cast<float>(i) / 64) * pi / 180;
            points.push_back(Vector2{std::sin(angle), -std::cos(angle)} * ((size - width) / 2) +
                             Vector2{size / 2, size / 2});
        }
        SetShape(shapes::Line(std::move(points), width), {size, size});
    }
    void Text() {
        const std::string text = Next("a text").text;
        if (!text.starts_with('"')) Fail("a text stands in quotation marks");
        const float height = Size("the height of the letters");
        // A copy, since the order changes for this text alone.
        std::vector<FontFile> fonts = sources.fonts;
        for (size_t i = 0; i < fonts.size(); i++) {
            // Brings the named font to the front and keeps the order of the others: with A, B, C
            // and the word C it becomes C, A, B.
            if (Take(fonts[i].name)) std::rotate(fonts.begin(), fonts.begin() + i, fonts.begin() + i + 1);
        }
        Vector2 size;
        Distance distance = shapes::Text(text.substr(1), fonts, height, size);
        if (!distance) Fail("nothing of the text can be drawn");
        SetShape(std::move(distance), size);
    }
    // An empty frame for other pictures to be laid into. It has no shape, so no default fill is
    // painted.
    void Nothing() {
        picture.width = Size("the width");
        picture.height = Size("the height");
    }

    // What stands directly behind a shape, or as steps behind any picture, is painted into its outline.
    bool PaintLook() {
        Look look;
        bool isPainted = false;
        // isPainted turns true only after a word has been read, as the break skips it. All look
        // words in a row are gathered and painted once, so their order in the recipe does not
        // decide the layers.
        for (;; isPainted = true) {
            if (Take("fill")) {
                ReadFill(look.fill);
            } else if (Take("border")) {
                ReadBand(look.border);
            } else if (Take("rim")) {
                ReadBand(look.rim);
            } else if (Take("shine")) {
                ReadBand(look.shines.emplace_back());
            } else if (Take("shade")) {
                ReadBand(look.shades.emplace_back());
            } else {
                break;
            }
        }
        if (isPainted) PaintInto(look);
        return isPainted;
    }
    // Run has already taken the word that led here, and PaintLook wants to read it itself.
    void PaintAgain() { at--, PaintLook(); }

    void ReadBand(Band& band) {
        band.height = Length("a width");
        band.color = ReadColor();
        band.blur = Length("the blur", 0);
    }
    void ReadFill(Gradient& fill) {
        fill.direction = Take("across") ? Gradient::Across : Take("round") ? Gradient::Round : Gradient::Down;
        // At least one colour is required; a word that is none makes ReadStop fail.
        do fill.stops.push_back(ReadStop());
        while (IsColorNext());
        std::vector<Stop>& stops = fill.stops;
        // The ends get their places first, so that the search below always finds a stop that has
        // one.
        if (stops.front().place < 0) stops.front().place = 0;
        if (stops.back().place < 0) stops.back().place = 1;
        for (size_t i = 1; i < stops.size(); i++) {
            if (stops[i].place >= 0) continue;
            size_t next = i;
            while (stops[next].place < 0) next++;
            // Each gap is shared out evenly. Of four stops without places the second gets 1/3; the
            // third then lies halfway between 1/3 and 1, at 2/3.
            stops[i].place = Lerp(stops[i - 1].place, stops[next].place, 1 / static_cast<float>(next - i + 1));
        }
    }

    void PaintInto(const Look& look) {
        const Distance& edge = Edge();
        // The space within the border: the fill runs its whole course there and does not start
        // under it.
        const float border = look.border.height, width = picture.width - 2 * border,
                    height = picture.height - 2 * border;
        // One texel more on each side, for the soft edge that spills over the frame.
        Image painted(-1, -1, static_cast<int>(std::ceil(picture.width)) + 2,
                      static_cast<int>(std::ceil(picture.height)) + 2);
        for (int row = painted.top; row < painted.Bottom(); row++) {
            for (int column = painted.left; column < painted.Right(); column++) {
                // Measured at the middle of the texel, so that a straight edge between two texels
                // stays sharp.
                const float x = column + 0.5f, y = row + 0.5f, distance = edge(x, y);
                if (distance > 1) continue;
                Texel texel;
                // What lies inside reaches half under the border, or the joint would shine through.
                const float inside = Covered(distance + border / 2);
                if (!look.fill.stops.empty()) {
                    texel = look.fill.At((x - border) / width, (y - border) / height) * inside;
                }
                if (look.rim.height > 0) {
                    // A ring directly inside the border, `rim.height` deep: what is covered
                    // inside, less what is covered further in.
                    texel = (look.rim.color * (inside - Covered(distance + border + look.rim.height))).Over(texel);
                }
                for (const Band& shine : look.shines) {
                    // The outline is moved down by the height; what it then leaves bare is a strip
                    // along the upper edge. The last factor keeps the light inside the border.
                    // Shades move it up and so darken the lower edge.
                    const float lit = 1 - Covered(edge(x, y - shine.height) + border, shine.blur);
                    texel = (shine.color * (lit * Covered(distance + border))).Over(texel);
                }
                for (const Band& shade : look.shades) {
                    const float dark = 1 - Covered(edge(x, y + shade.height) + border, shade.blur);
                    texel = (shade.color * (dark * Covered(distance + border))).Over(texel);
                }
                if (border > 0) {
                    // Comes last, to hide the fill that reaches under it.
                    texel = (look.border.color * (Covered(distance) - Covered(distance + border))).Over(texel);
                }
                painted.At(column, row) = texel;
            }
        }
        picture.image.DrawOver(painted);
        // Slice must not stretch borders and rims either, so they count like a round corner.
        corner = std::max(corner, border + look.rim.height);
        body.reset();
        // Of a mere ring, shadows and glows follow both edges.
        if (look.fill.stops.empty()) isShape = false;
        // Only a filled shape keeps its exact function. Otherwise the next call of Edge measures
        // what is now in the image.
        if (!isShape) shape = nullptr;
    }

    // The outline of what is drawn, without its shadows.
    const Distance& Edge() {
        if (!shape) shape = DistanceFrom(Body(), 40), isShape = false;
        return shape;
    }
    const Image& Body() {
        // The copy is made at the first call, so it must be asked for before a shadow is drawn
        // under the picture.
        if (!body) body = picture.image;
        return *body;
    }
    // Needed after steps that move texels or alter what is covered. An earlier shadow now counts
    // as part of the picture, so an outline may follow again and runs around it too.
    void Changed() { shape = nullptr, isShape = hasShadow = false, body.reset(); }

    // `reach` is the margin on each side; it must hold all that the distance covers beyond the
    // frame, or it is cut off.
    Image Filled(const Distance& distance, const Texel& color, int reach) const {
        Image image(-reach, -reach, static_cast<int>(std::ceil(picture.width)) + 2 * reach,
                    static_cast<int>(std::ceil(picture.height)) + 2 * reach);
        for (int y = image.top; y < image.Bottom(); y++) {
            for (int x = image.left; x < image.Right(); x++) {
                image.At(x, y) = color * Covered(distance(x + 0.5f, y + 0.5f));
            }
        }
        return image;
    }

    // Steps around the outline
    void Shadow() {
        const float drop = Length("how far the shadow falls", 3), blur = Length("the blur", 5);
        const Texel color = ReadColor("#28140A59");
        const float spread = Length("the spread", 0);
        Image shadow;
        // A known outline, or a spread that must widen it, gives the shadow through its distance.
        // Otherwise the picture's own alpha is moved, which keeps soft and translucent parts.
        if (isShape || spread != 0) {
            const Distance& edge = Edge();
            // Asking further up moves the outline down; taking the spread off the distance widens
            // it.
            shadow = Filled([&](float x, float y) { return edge(x, y - drop) - spread; }, color,
                            static_cast<int>(std::ceil(std::max(std::abs(drop) + spread, 0.0f))) + 2);
        } else {
            shadow = Body();
            // Room for the fall, since the warp below keeps the image's size.
            shadow.Grow(static_cast<int>(std::ceil(std::abs(drop))) + 2);
            shadow = shadow.Warped(shadow.left, shadow.top, shadow.width, shadow.height,
                                   [drop](float&, float& y) { y -= drop; });
            for (Texel& texel : shadow.texels) texel = color * texel.a;
        }
        // Called to keep the picture as it is before the shadow goes under it. A second shadow
        // then falls from the picture and not from the first shadow.
        Body(), hasShadow = true;
        shadow.Blur(blur / 2);
        picture.image.DrawUnder(shadow);
    }
    void Glow() {
        const float blur = Length("the reach");
        const Texel color = ReadColor();
        const float spread = Length("the spread", 0);
        const Distance& edge = Edge();
        Image glow = Filled([&](float x, float y) { return edge(x, y) - spread; }, color,
                            static_cast<int>(std::ceil(spread)) + 2);
        // As in Shadow, the picture is kept before the glow becomes part of the image.
        Body(), hasShadow = true;
        glow.Blur(blur / 2);
        picture.image.DrawUnder(glow);
    }
    void Outline() {
        const float width = Size("the width");
        const Texel color = ReadColor();
        // A copy, not a reference: Extend puts the new function into `shape`, and with a reference
        // it would call itself without end. The new edge lies `width` further out, so a second
        // outline goes around the first.
        const Distance edge = Edge();
        Extend([edge, width](float x, float y) { return edge(x, y) - width; }, color, width);
    }
    void LowerEdge() {
        const float height = Size("the height");
        const Texel color = ReadColor();
        const Distance edge = Edge();
        Extend(
            [edge, height](float x, float y) {
                // The smallest distance to nine copies of the shape, each an eighth of the height
                // lower, joins them into one body. A height of 16 puts them 2 texels apart.
                float nearest = 1e9f;
                for (int i = 0; i <= 8; i++)
                    nearest = std::min(nearest, edge(x, y - height * static_cast<float>(i) / 8));
                return nearest;
            },
            color, height);
    }
    void Extend(Distance distance, const Texel& color, float reach) {
        // The new part is drawn under the whole image, so it would vanish behind a shadow that is
        // already there.
        if (hasShadow) Fail("'outline' and 'edge' must stand before 'shadow' and 'glow'");
        picture.image.DrawUnder(Filled(distance, color, static_cast<int>(std::ceil(reach)) + 2));
        // Later shadows and outlines follow the widened edge. The kept body lacks the new part and
        // is dropped.
        shape = std::move(distance);
        body.reset();
    }

    // Steps that move texels
    void Scale(float factorX, float factorY) {
        if (factorX * picture.width > 4096 || factorY * picture.height > 4096) Fail("the picture gets too large");
        picture.image = picture.image.Scaled(factorX, factorY);
        picture.width *= factorX, picture.height *= factorY;
        Changed();
    }
    void SizeTo() {
        const float width = Size("the size");
        if (IsLengthNext()) {
            Scale(width / picture.width, Size("the height") / picture.height);
        } else {
            // One number goes to the longer side: 200 by 100 with "size 50" is scaled by 0.25 to
            // 50 by 25.
            const float factor = width / std::max(picture.width, picture.height);
            Scale(factor, factor);
        }
    }
    void Fit() {  // as SizeTo, but what can be seen gets the size
        // Shadows and whatever else hangs over the frame count here, while SizeTo goes by the
        // frame alone.
        Image seen = picture.image.Trimmed();
        if (seen.texels.empty()) Fail("nothing can be seen that could fit");
        seen.left = seen.top = 0;
        const Image whole = std::move(seen);
        SetImage(whole);
        const float width = Size("the width"), height = IsLengthNext() ? Size("the height") : width;
        // The smaller factor, so that both sides fit and the proportions stay.
        const float factor = std::min(width / picture.width, height / picture.height);
        Scale(factor, factor);
    }
    void Canvas() {
        const float width = Size("the width"), height = IsLengthNext() ? Size("the height") : width;
        const Vector2 offset = IsLengthNext() ? Offset("the offset") : Vector2();
        // Only the frame changes: the old one is centred in it and then moved by the offset. No
        // texels are scaled or cut off.
        Place(picture.image, (Vector2{width, height} - Vector2{picture.width, picture.height}) / 2 + offset);
        picture.width = width, picture.height = height;
        Changed();
    }
    static void Place(Image& image, Vector2 offset) {
        // Whole texels are moved by shifting the image's corner, which costs no sharpness; only a
        // remaining fraction is resampled. 2.5 gives 2 and 0.5, and -0.25 gives -1 and 0.75, so
        // the fraction always points right and down.
        const int x = static_cast<int>(std::floor(offset.x)), y = static_cast<int>(std::floor(offset.y));
        offset = offset - Vector2{static_cast<float>(x), static_cast<float>(y)};
        if (offset.x > 0.01f || offset.y > 0.01f) {
            image = image.Warped(image.left - 1, image.top - 1, image.width + 3, image.height + 3,
                                 [offset](float& u, float& v) { u -= offset.x, v -= offset.y; });
        }
        image.left += x, image.top += y;
    }
    void Turn() {
        const float angle = Number("the angle") * pi / 180, c = std::cos(angle), s = std::sin(angle);
        const Vector2 center = Center();
        // A quarter turn swaps the sides of the frame; other angles keep it. The old middle is
        // taken before the swap and the new one after it.
        if (std::abs(s) > 0.999f) std::swap(picture.width, picture.height);
        const Vector2 newCenter = Center();
        const Image& image = picture.image;
        // The far side counts, as a shadow can reach further on one side than on the other.
        const float x = std::max(center.x - image.left, image.Right() - center.x);
        const float y = std::max(center.y - image.top, image.Bottom() - center.y);
        const int reachX = static_cast<int>(std::ceil(std::abs(x * c) + std::abs(y * s))) + 2;
        const int reachY = static_cast<int>(std::ceil(std::abs(x * s) + std::abs(y * c))) + 2;
        picture.image = image.Warped(static_cast<int>(newCenter.x) - reachX, static_cast<int>(newCenter.y) - reachY,
                                     2 * reachX + 1, 2 * reachY + 1, [=](float& u, float& v) {
                                         const Vector2 p = Vector2{u, v} - newCenter;
                                         // The warp asks where a texel comes from, so this turns
                                         // backwards. At 90 degrees the top is fetched from the
                                         // right side: pictures turn anticlockwise.
                                         u = center.x + p.x * c - p.y * s;
                                         v = center.y + p.x * s + p.y * c;
                                     });
        picture.image = picture.image.Trimmed();
        Changed();
    }
    void Mirror() {
        const Image& image = picture.image;
        const float width = picture.width;
        // Mirrored about the middle of the frame, so overhang changes sides. With a frame of 10.5
        // and a right end of 12 this is -1.5, rounded down to -2; the extra column makes up for
        // the rounding.
        const int left = static_cast<int>(std::floor(width - static_cast<float>(image.Right())));
        picture.image =
            image.Warped(left, image.top, image.width + 1, image.height, [width](float& x, float&) { x = width - x; });
        Changed();
    }
    void Flip() {
        const Image& image = picture.image;
        const float height = picture.height;
        const int top = static_cast<int>(std::floor(height - static_cast<float>(image.Bottom())));
        picture.image = image.Warped(image.left, top, image.width, image.height + 1,
                                     [height](float&, float& y) { y = height - y; });
        Changed();
    }
    void Crop() {
        const float left = Number("per cent off the left"), right = Number("per cent off the right");
        const float above = Number("per cent off the top"), below = Number("per cent off the bottom");
        const auto texels = [](float percent, float size) {
            return static_cast<int>(std::lround(percent * size / 100));
        };
        // Cuts at whole texels, so nothing is resampled: of 200 texels, 10 per cent off the left
        // and 20 off the right leave 20 to 160. What hung over the frame is lost on the way.
        const int x0 = texels(left, picture.width), x1 = texels(100 - right, picture.width);
        const int y0 = texels(above, picture.height), y1 = texels(100 - below, picture.height);
        if (x0 >= x1 || y0 >= y1) Fail("nothing is left of the picture");
        Image cut = picture.image.Cut(x0, y0, x1, y1);
        cut.left = cut.top = 0;
        SetImage(std::move(cut));
        Changed();
    }

    // Steps with a second picture
    Image Second(Picture& other) {
        const Vector2 offset = Take("at") ? Offset("the offset") : Vector2();
        Place(other.image, Center() - Vector2{other.width, other.height} / 2 + offset);
        return std::move(other.image);
    }
    void Over() {
        Picture other = Group("a picture to lay over it");
        picture.image.DrawOver(Second(other));
        Changed();
    }
    void Under() {
        Picture other = Group("a picture to lay under it");
        picture.image.DrawUnder(Second(other));
        Changed();
    }
    // Only where this picture is opaque, as a crack runs along a box.
    void Onto() {
        Picture other = Group("a picture to lay onto it");
        const Image above = Second(other);
        for (int y = picture.image.top; y < picture.image.Bottom(); y++) {
            for (int x = picture.image.left; x < picture.image.Right(); x++) {
                Texel& texel = picture.image.At(x, y);
                // Where this picture is clear nothing is added, so its outline holds and Changed
                // is not called.
                texel = (above.Get(x, y) * texel.a).Over(texel);
            }
        }
    }
    void Mask(bool isKept) {
        Picture other = Group("the mask");
        const Image mask = Second(other);
        for (int y = picture.image.top; y < picture.image.Bottom(); y++) {
            for (int x = picture.image.left; x < picture.image.Right(); x++) {
                // Only the mask's alpha counts, not its colours. 'keep' multiplies by it, 'cut' by
                // what it leaves free.
                const float coverage = mask.Get(x, y).a;
                picture.image.At(x, y) = picture.image.At(x, y) * (isKept ? coverage : 1 - coverage);
            }
        }
        Changed();
    }
    void Keep() { Mask(true); }
    void Cut() { Mask(false); }

    // Steps that change colours. `change` gets the plain colour.
    template <class Change>
    void Recolor(Change&& change) {
        for (Texel& texel : picture.image.texels) {
            // Nearly clear texels are skipped, as the next line divides by their alpha.
            if (texel.a < 1e-4f) continue;
            const Texel plain = change(texel * (1 / texel.a));
            // Clamped and multiplied by the old alpha again. Whatever alpha `change` returns is
            // ignored.
            const auto part = [&](float value) { return std::clamp(value, 0.0f, 1.0f) * texel.a; };
            texel = {part(plain.r), part(plain.g), part(plain.b), texel.a};
        }
        // The colours of the kept copy are stale, but the outline stays valid as alpha did not
        // change.
        body.reset();
    }
    void Tint() {
        const Texel color = ReadColor();
        const float amount = Number("per cent", 100) / 100;
        double sum = 0, weight = 0;
        for (const Texel& texel : picture.image.texels) sum += Lightness(texel), weight += texel.a;
        // Both sums carry alpha, so translucent texels weigh less in the mean. The limits keep the
        // divisions below away from 0.
        const float mean = std::clamp(static_cast<float>(sum / std::max(weight, 1.0)), 0.02f, 0.98f);
        Recolor([&](const Texel& t) {
            // The picture's middle lightness gets the colour; what is darker or lighter stays so.
            const float light = Lightness(t);
            const Texel white{1, 1, 1, 1};
            // With a mean of 0.5, a lightness of 0.25 gets half the colour, and 1 goes 85 per cent
            // of the way to white. The 0.35 holds back pictures that are bright already: with a
            // mean of 0.8, white goes only about half the way.
            const Texel tinted =
                light < mean ? color * (light / mean)
                             : color + (white + color * -1) * ((light - mean) / std::max(1 - mean, 0.35f) * 0.85f);
            return t * (1 - amount) + tinted * amount;
        });
    }
    void Flat() {
        const Texel color = ReadColor();
        Recolor([&](const Texel&) { return color; });
    }
    void Multiply() {
        const Texel color = ReadColor();
        Recolor([&](const Texel& t) { return Texel{t.r * color.r, t.g * color.g, t.b * color.b, t.a}; });
    }
    void Hue() {
        const float angle = Number("the angle") * pi / 180, c = std::cos(angle), s = std::sin(angle);
        Recolor([&](const Texel& t) {  // turns the colour about the grey axis
            // 0.57735 is one over the root of 3, from the axis (1, 1, 1). Greys stay as they are,
            // and 120 degrees turn pure red into pure green.
            const float grey = (t.r + t.g + t.b) / 3 * (1 - c), w = s * 0.57735f;
            return Texel{t.r * c + grey + (t.b - t.g) * w, t.g * c + grey + (t.r - t.b) * w,
                         t.b * c + grey + (t.g - t.r) * w, t.a};
        });
    }
    // 0 is grey, 1 leaves the colour, and more moves it further from grey. "saturate 150" passes
    // 1.5, "grey 30" passes 0.7.
    void Colorful(float amount) {
        Recolor([&](const Texel& t) {
            const float light = Lightness(t);
            return Texel{light, light, light, t.a} * (1 - amount) + t * amount;
        });
    }
    void Saturate() { Colorful(Number("per cent") / 100); }
    void Grey() { Colorful(1 - Number("per cent", 100) / 100); }
    void Bright() {
        const float amount = Number("per cent") / 100;
        Recolor([&](const Texel& t) { return t * amount; });
    }
    void Lighten() {
        const float amount = Number("per cent") / 100;
        // Goes part of the way to white: 0.4 at 50 per cent becomes 0.7.
        Recolor([&](const Texel& t) { return t + (Texel{1, 1, 1, 1} + t * -1) * amount; });
    }
    void Fade() {
        const float amount = Number("per cent") / 100;
        // The number says how much goes: 30 leaves 70 per cent. Recolor would not do, as it holds
        // alpha fixed.
        for (Texel& texel : picture.image.texels) texel = texel * (1 - amount);
    }
    void Blur() {
        picture.image.Blur(Length("the blur") / 2);
        Changed();
    }

    // Steps that say how the game uses the picture
    void Slice() {
        Sides& slice = picture.slice;
        picture.isSliced = true;
        if (IsLengthNext()) {
            slice = {Length("the left border"), Length("the right border"), Length("the upper border"),
                     Length("the lower border")};
        } else {
            // One texel beyond the corner, so that its soft edge is not stretched: a radius of 12
            // gives 13 on each side.
            slice = {corner + 1, corner + 1, corner + 1, corner + 1};
        }
        // Borders that would overlap are limited to half the picture.
        if (slice.left + slice.right > picture.width || slice.top + slice.bottom > picture.height) {
            slice = {std::min(slice.left, picture.width / 2), std::min(slice.right, picture.width / 2),
                     std::min(slice.top, picture.height / 2), std::min(slice.bottom, picture.height / 2)};
        }
    }
    // In per cent of the picture, x before y.
    void Pivot() { picture.pivotX = Number("the pivot") / 100, picture.pivotY = Number("the pivot") / 100; }
    // Holds for this recipe's own picture; a recipe that uses it as its base clears the mark.
    void Alone() { picture.isAlone = true; }

    const RecipeBook& book;
    const ArtSources& sources;
    // Handed to the book when a recipe is looked up by name.
    const std::string& file;
    const float scale, texelSize;
    const int depth;

    // Set by Run, or by ReadColor for its helper; nothing can be read before.
    const Words* words = nullptr;
    size_t at = 0;
    int lastLine = 0;

    Picture picture;
    Distance shape;             // of the outline; none until something asks for it
    bool isShape = false;       // drawn here, so that `shape` is exact
    std::optional<Image> body;  // the picture without its shadows
    bool hasShadow = false;
    float corner = 0;  // how far the corners of a box reach in
};

const std::map<std::string, Painter::Step> Painter::bases = {
    {"box", &Painter::Box},         {"oval", &Painter::Oval},       {"star", &Painter::Star},
    {"heart", &Painter::Heart},     {"polygon", &Painter::Polygon}, {"line", &Painter::Line},
    {"arc", &Painter::Arc},         {"rays", &Painter::Rays},       {"text", &Painter::Text},
    {"nothing", &Painter::Nothing}, {"model", &Painter::Model},
};

// The five look words share one method, because PaintLook tells them apart itself.
const std::map<std::string, Painter::Step> Painter::steps = {
    {"fill", &Painter::PaintAgain},   {"border", &Painter::PaintAgain}, {"rim", &Painter::PaintAgain},
    {"shine", &Painter::PaintAgain},  {"shade", &Painter::PaintAgain},  {"shadow", &Painter::Shadow},
    {"glow", &Painter::Glow},         {"outline", &Painter::Outline},   {"edge", &Painter::LowerEdge},
    {"size", &Painter::SizeTo},       {"fit", &Painter::Fit},           {"canvas", &Painter::Canvas},
    {"turn", &Painter::Turn},         {"mirror", &Painter::Mirror},     {"flip", &Painter::Flip},
    {"crop", &Painter::Crop},         {"over", &Painter::Over},         {"under", &Painter::Under},
    {"onto", &Painter::Onto},         {"keep", &Painter::Keep},         {"cut", &Painter::Cut},
    {"tint", &Painter::Tint},         {"multiply", &Painter::Multiply}, {"hue", &Painter::Hue},
    {"saturate", &Painter::Saturate}, {"grey", &Painter::Grey},         {"bright", &Painter::Bright},
    {"lighten", &Painter::Lighten},   {"fade", &Painter::Fade},         {"flat", &Painter::Flat},
    {"blur", &Painter::Blur},         {"slice", &Painter::Slice},       {"pivot", &Painter::Pivot},
    {"alone", &Painter::Alone},
};

}  // namespace

// The outermost level: the recipe's own scale, one texel for each "px" and depth 0.
Picture Paint(const Recipe& recipe, const RecipeBook& book, const ArtSources& sources) {
    Painter painter(book, sources, recipe.file, recipe.texelsPerUnit, 1, 0);
    Picture picture = painter.Run(recipe.words, recipe.line);
    // Drops clear margins only; width and height still tell the frame, and the image's left and
    // top where it lies in it.
    picture.image = picture.image.Trimmed();
    // Must stand before the check below, which takes an empty image for a mistake.
    if (picture.image.texels.empty() && recipe.album) picture.image = Image(0, 0, 1, 1);  // a shadow that nobody sees
    if (picture.image.texels.empty()) throw RecipeError(recipe.line, "nothing can be seen of the picture");
    return picture;
}
