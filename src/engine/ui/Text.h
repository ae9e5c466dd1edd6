#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Listeners.h"
#include "engine/draw/DrawList.h"
#include "engine/text/ShapedText.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Pointers.h"

// What a label says. The words that a template gives are remembered until somebody sets another text, so that they
// follow the player's language.
struct LabelText {
    std::string shown, words;
};

// A label. It understands the tags of RichText, wraps, and can shrink until it fits.
class Text : public Graphic {
    DESCRIBED(Text, Graphic)

public:
    // That of all labels without a font of their own. They change with it at once.
    static void SetStandardFont(std::string_view names);
    static const std::string& StandardFont() { return standardFont; }
    static void ShapeAll();  // other fonts are there
    // What the words of templates mean in the player's language. All labels that show some change at once.
    using Translator = std::function<std::string(const std::string& words)>;
    static void SetTranslator(Translator translator);
    static std::string Translate(const std::string& words) { return translate ? translate(words) : words; }

    Text() { takesTouches = false; }

    // Setting what it already says costs nothing.
    void SetText(std::string_view value);
    const std::string& GetText() const { return text.shown; }
    const std::string& TemplateWords() const { return text.words; }  // before their translation; "" for any other text
    void SetFont(std::string_view names);                            // see Font::Get; "": the standard one
    void SetFontSize(float size);
    float GetFontSize() const { return fontSize; }
    void SetBestFit(float smallest, float largest);  // 0, 0: off
    float SmallestSize() const { return smallestSize; }
    float LargestSize() const { return largestSize; }
    void SetRich(bool rich);
    void SetWraps(bool wrapped);

    Alignment alignment = Alignment::MiddleCenter;
    bool cutsLines = false;  // lines that do not fit are left out; else they overflow
    Color outlineColor{0, 0, 0, 0}, shadowColor{0, 0, 0, 0};
    float outlineWidth = 2;  // this and the next are those of large letters; small ones get less
    Vector2 shadowOffset{0, -3};
    bool ignoresTagAlpha = false;  // all glyphs get the label's own
    int typed = -1;                // only its first so many characters show; the others keep their place. -1: all
    bool isCut = false;            // what reaches beyond its rectangle is not shown
    Vector2 scroll;                // how far the glyphs are moved, so that others can be seen

    static constexpr float smallestReadable = 18;  // units: less than two millimetres on a phone

    // The room it would take: in one line, and when it is as wide as its rectangle or as a given width.
    float PreferredWidth();
    float PreferredHeight();
    float PreferredHeight(float width, float size);
    float ShownFontSize();  // after fitting
    bool Fits();            // into its rectangle, without cutting a word or becoming too small to read

    std::string ShownText();  // without tags
    int ShownLength();        // of that, in UTF-16 units

    struct GlyphPlace {
        int character;  // the first that it shows, counted in code points of the shown text
        int line;
        Rect area;                // from the line's top to its bottom, in the label's own space
        bool isBackward = false;  // it runs from right to left
    };
    const std::vector<GlyphPlace>& GlyphPlaces();  // from the left
    const std::vector<GlyphPlace>& LinePlaces();   // all lines, empty ones too, each with its first character

    std::string LinkAt(const Vector3& world);  // the NAME of the part marked <link=NAME> there, or ""

    LayoutSize MeasureWidth() override;
    LayoutSize MeasureHeight(float width) override;
    void Draw(DrawList& list, const Matrix& toWorld, Paint paint) override;

protected:
    void OnFieldsSet() override;

private:
    static inline std::string standardFont = "Signika-Bold";
    static inline Translator translate;
    LabelText text;
    std::string font;
    float fontSize = 30, smallestSize = 0, largestSize = 0, lineSpacing = 1;
    bool isRich = true, wraps = true;

    // Its glyphs, made from the text when somebody asks.
    ShapedText shaped;
    bool isShaped = false;
    int shapes = 0;  // counts up when glyphs or colours change
    const ShapedText& Shaped();
    float DesignedSize() const { return largestSize > 0 ? largestSize : fontSize; }
    ShapedText::Size SizeOf(float size) const { return {size, DesignedSize(), lineSpacing}; }
    void Show(std::string_view value);
    void Change();

    // Where they lie, made when one of these is different.
    struct Placing {
        int shapes = -1;
        Vector2 size;
        Alignment alignment = Alignment::MiddleCenter;
        bool cutsLines = false;
        bool operator==(const Placing&) const = default;
    } placing;
    std::vector<GlyphPlace> places, lines;
    std::vector<Vector2> pens;  // of the same glyphs
    std::vector<int> placed;    // their numbers in the shaped text
    float shownSize = 0;
    bool isFitting = true;
    void PlaceGlyphs();

    // What is drawn, made when one of these is different.
    struct Look {
        int placings = -1, atlas = 0;
        float pixelsPerUnit = 0, outlineWidth = 0;
        Color color, outlineColor, shadowColor;
        Vector2 shadowOffset;
        bool ignoresTagAlpha = false;
        int typed = -1;
        bool operator==(const Look&) const = default;
    } look;
    struct Part {  // quads that lie in one texture
        Ref<Texture> texture;
        size_t from, to;
    };
    int placings = 0;
    std::vector<Vertex> vertices;
    std::vector<Part> parts;
    void MakeQuads(const Look& wanted);
    enum class Layer { Shadow, Outline, Fill };
    void AddQuads(const Look& wanted, Layer layer);
};

// A label whose links can be clicked.
class LinkText : public Text, public PointerClickHandler {
    DESCRIBED(LinkText, Text)

public:
    LinkText() { takesTouches = true; }
    Listeners<const std::string&> onLink;
    void OnPointerClick(const PointerEvent& event) override;
};
