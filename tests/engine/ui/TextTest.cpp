/*
 * Checks how marked-up text is parsed, where lines may break and how a label lays its glyphs out.
 * The parser and FindLineBreaks are called directly, while the label tests build a Text through
 * the Interface fixture, set it up and read measures or places back. A label keeps its settings,
 * so later expectations in a test rest on the setters called before them.
 */
#include "engine/base/Text.h"
#include "engine/text/LineBreaks.h"
#include "engine/ui/Interface.h"

TEST(RichText, TagsBecomeStyles) {
    // The first </b> comes while the colour is still open, so it stays as plain characters. That
    // puts c at index 2, e at 8 and the emoji at 9. Tags left open at the end still vanish.
    const auto text = RichText::Parse("a<b>b<color=#f00>c</b>d</color></b>e<size=40>😀<i>");
    EXPECT_EQ(ToUtf8(text.characters), "abc</b>de😀");
    EXPECT_TRUE(text.StyleAt(2).isBold);
    EXPECT_EQ(text.StyleAt(2).color, (Color{1, 0, 0, 1}));
    EXPECT_FALSE(text.StyleAt(8).isBold);
    EXPECT_EQ(text.StyleAt(9).size, 40);
    // Ten characters, but the emoji takes two units in UTF-16.
    EXPECT_EQ(LengthUtf16(text.characters), 11);
    // What is no complete, valid tag comes back unchanged, also a closing tag without an opening
    // one.
    for (const char* plain : {"a < b > c", "<unknown>", "<size=big>", "</b>", "1 <", "<color=#12>"})
        EXPECT_EQ(RichText::Parse(plain).characters, ToUtf32(plain));
}

TEST(RichText, ColoursHaveNamesAndThreeToEightDigits) {
    // Four digits include the opacity, as eight do: 33 in hex is 51, and 51 / 255 is 0.2.
    const struct {
        const char* text;
        Color color;
    } cases[] = {{"red", {1, 0, 0, 1}},
                 {"#0000", {0, 0, 0, 0}},
                 {"#fff", {1, 1, 1, 1}},
                 {"#FF000033", {1, 0, 0, 0.2f}},
                 {"#00ff00", {0, 1, 0, 1}}};
    Color color;
    for (const auto& [text, expected] : cases) {
        EXPECT_TRUE(ParseColor(text, color)) << text;
        EXPECT_EQ(color, expected) << text;
    }
    // A name has to match as a whole, so "reddish" does not pass as red.
    for (const char* bad : {"", "#", "#12345", "#ggg", "reddish"}) EXPECT_FALSE(ParseColor(bad, color)) << bad;
}

TEST(LineBreaks, FollowTheLanguage) {
    // Writes "|" for a good break and "'" for a poorer one. breaks[i] belongs to the gap behind
    // character i, so the last character is left out.
    const auto broken = [](std::string_view text) {
        const std::u32string characters = ToUtf32(text);
        const auto breaks = FindLineBreaks(characters);
        std::string result;
        for (size_t i = 0; i < characters.size(); ++i) {
            AppendUtf8(result, characters[i]);
            if (i + 1 == characters.size()) break;
            if (breaks[i] != LineBreak::None) result += breaks[i] == LineBreak::Good ? "|" : "'";
        }
        return result;
    };
    EXPECT_EQ(broken("one two-three"), "one |two-|three");
    EXPECT_EQ(broken("中文。好"), "中|文。|好");
    // The long mark and the small letters may not begin a line, so they stick to what precedes
    // them.
    EXPECT_EQ(broken("ルーチャッス"), "ルー'チャッ'ス");
    EXPECT_EQ(broken("少したってからもう一度お試しください。"),
              "少'し'たっ'て'か'ら'も'う|一'度'お'試'し'く'だ'さ'い。");
    EXPECT_EQ(broken("한국어 문장"), "한국어 |문장");
    // No blank helps here: the break has to be found between two words written together.
    EXPECT_EQ(broken("สวัสดีครับ"), "สวัสดี|ครับ");
}

TEST_F(Interface, ATextFitsIntoWhatItAsksFor) {
    Text& label = Make<Text>("label", {0, 0, 200, 100});
    label.SetFontSize(20);
    label.SetText("The quick brown fox jumps over the lazy dog");
    // The width is so large that nothing wraps, which gives the height of a single line.
    const float line = label.PreferredHeight(1e6f, 20);
    EXPECT_EQ(label.PreferredHeight(label.PreferredWidth(), 20), line);
    EXPECT_EQ(label.PreferredHeight(label.PreferredWidth() - 1, 20), 2 * line);
    EXPECT_NEAR(label.PreferredHeight(1e6f, 40), 2 * line, 0.01f);
    // Lines count from 0, so the text takes three lines at a width of 200.
    EXPECT_EQ(label.GlyphPlaces().back().line, 2);
    EXPECT_TRUE(label.Fits());
    label.SetFontSize(40);
    EXPECT_FALSE(label.Fits());

    label.SetBestFit(5, 60);
    const float fitted = label.ShownFontSize();
    EXPECT_GT(fitted, 20);
    // The fitted size is the largest to within one: it still fits, and one more is too high.
    EXPECT_LE(label.PreferredHeight(200, fitted), 100);
    EXPECT_GT(label.PreferredHeight(200, fitted + 1), 100);
    label.SetText("Donaudampfschifffahrtsgesellschaft");
    EXPECT_EQ(label.GlyphPlaces().back().line, 0) << "words are not cut to become larger";
}

TEST_F(Interface, CentredLinesAreAboutAsLong) {
    Text& label = Make<Text>("label", {0, 0, 300, 100});
    label.SetFontSize(20);
    label.SetText("Your points in the team race will be lost.");
    // Reads the places anew at each call, first line against second, and needs two lines to be
    // there.
    const auto lengths = [&] { return label.LinePlaces()[0].area.width / label.LinePlaces()[1].area.width; };
    EXPECT_EQ(label.LinePlaces().size(), 2u);
    EXPECT_LT(lengths(), 1.5f);
    label.alignment = Alignment::MiddleLeft;
    EXPECT_LT(lengths(), 1.5f) << "no word is left alone on the last line";
    label.SetText("Your points in the team race will be lost for ever.");
    // With more words at the end the first line may be much longer again; left-aligned lines are
    // not evened out here.
    EXPECT_GT(lengths(), 1.5f);
}

TEST_F(Interface, MarksOfAKeyboardAreDrawnAsInABook) {
    Text& label = Make<Text>("label", {0, 0, 300, 100});
    label.SetText("It's \"here\"");
    const float width = label.PreferredWidth();
    EXPECT_EQ(label.ShownText(), "It's \"here\"");
    label.SetText("It’s “here”");
    // Only the drawn glyphs change, not the text, so equal widths are what gives it away.
    EXPECT_EQ(label.PreferredWidth(), width);
}

TEST_F(Interface, HebrewRunsFromRightToLeftBesideOthers) {
    Text& label = Make<Text>("label", {0, 0, 400, 100});
    // Glyph places come in the order seen from the left, and each holds the index of its character
    // in the text, which leads back to the letter.
    const auto fromTheLeft = [&](std::string_view text) {
        label.SetText(text);
        std::string shown;
        for (const auto& glyph : label.GlyphPlaces()) AppendUtf8(shown, ToUtf32(text)[glyph.character]);
        return shown;
    };
    // The letters are reversed, but the digits inside keep their order.
    EXPECT_EQ(fromTheLeft("אבג 12 דה!"), "!הד 12 גבא");
    EXPECT_EQ(fromTheLeft("From אבג, דה to Ann"), "From הד ,גבא to Ann");
    // Half the width of the previous text, so the next one wraps at its blank and each line is
    // reversed by itself.
    label.rect().SetSize({label.PreferredWidth() / 2, 100});
    EXPECT_EQ(fromTheLeft("אבגד אבגד"), "דגבא דגבא") << "the blank stands behind the first line";
}

TEST_F(Interface, TextsAreTypedWithoutTheirTags) {
    Text& label = Make<Text>("label", {0, 0, 150, 100});
    label.SetText("Stories <b>type</b> letter by letter");
    // Sixteen characters without the tags are "Stories type let". The two blanks draw nothing,
    // which leaves 14 letters of 4 vertices each.
    label.typed = 16;
    DrawList list;
    list.Begin({});
    canvas.Draw(list);
    EXPECT_EQ(list.vertices.Count(), 4 * std::string("Storiestypelet").size());
    EXPECT_EQ(label.ShownLength(), 29);
}

TEST_F(Interface, LinksAreFoundWhereTheyLie) {
    LinkText& label = Make<LinkText>("label", {0, 0, 400, 40});
    label.alignment = Alignment::MiddleLeft;
    label.SetText("<link=rules>Rules</link> and nothing else");
    std::string clicked;
    label.onLink.Add([&](const std::string& link) { clicked += link; });
    // The label reaches from -200 to 200, so this lies 10 from its left edge, on the link; the
    // second tap is beyond it.
    Tap({-190, 0});
    Tap({50, 0});
    EXPECT_EQ(clicked, "rules");
}
