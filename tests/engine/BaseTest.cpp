/*
 * Pins down the small services of engine/base: texts of enums, handlers found by name, references
 * to objects that may be gone, JSON, and number and text formats. The tests need no assets or
 * scene and do not depend on each other. The types at the top are registered through the macros so
 * that ClassInfo can make and call them.
 */
#include <gtest/gtest.h>

#include "engine/base/ClassInfo.h"
#include "engine/base/Enum.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"

// RED follows -1 and is 0; NULL_ follows GREEN and is 5. The underscore at its end is not part of
// its text.
ENUM(Colour, NONE = -1, RED, GREEN = 4, NULL_)

TEST(Enum, MembersAreKnownByTheNamesTheyWereWrittenWith) {
    EXPECT_EQ(ToText(Colour::NONE), "NONE");
    EXPECT_EQ(ToText(Colour::NULL_), "NULL");
    EXPECT_EQ(ToText(static_cast<Colour>(77)), "77");
    Colour colour = Colour::RED;
    // ParseEnum passes over case and blanks at the ends and also takes numbers, as long as they
    // fit; ParseExact wants the name as it is written.
    EXPECT_TRUE(ParseEnum(" green\t", colour));
    EXPECT_EQ(colour, Colour::GREEN);
    EXPECT_FALSE(ParseExact("green", colour));
    EXPECT_FALSE(ParseEnum("blue", colour));
    EXPECT_FALSE(ParseEnum("99999999999", colour));
    EXPECT_TRUE(ParseEnum("-1", colour));
    EXPECT_EQ(colour, Colour::NONE);
}

namespace {
struct Animal : Object {
    DESCRIBED(Animal, Object)
protected:
    void OnSound() { ++sounds; }

public:
    int sounds = 0;
};
// Registered inside the class's own description, OnSound can be called by name although it is
// protected.
DESCRIBE(Animal) { HANDLER(OnSound); }
struct Second {
    virtual ~Second() = default;
    int padding = 0;
};
// Second comes first among the bases, so in the usual layout the Animal part does not start where
// the Dog does. Calls and references through a base have to allow for that shift.
struct Dog : Second, Animal {
    DESCRIBED(Dog, Animal)
    void OnFetch(int times) { sounds += times; }
};
DESCRIBE(Dog) { HANDLER(OnFetch); }
}  // namespace

TEST(ClassInfo, HandlersAreFoundByNameInheritedOnesIncluded) {
    const auto* info = ClassInfo::Find("Dog");
    ASSERT_TRUE(info);
    // One sound and three fetches add up to 4, which shows that both handlers reached the same
    // object.
    const auto dog = info->make();
    info->Handler("OnSound")->call(*dog, 0);
    info->Handler("OnFetch")->call(*dog, 3);
    EXPECT_EQ(dynamic_cast<Dog&>(*dog).sounds, 4);
    EXPECT_FALSE(info->Handler("OnMissing"));
    EXPECT_STREQ(dog->ClassName(), "Dog");
    EXPECT_TRUE(dog->Class().Is(Animal::StaticClass()));
}

TEST(Ref, ReadsAsMissingOnceItsObjectIsGone) {
    auto dog = std::make_unique<Dog>();
    const Ref<Animal> animal = dog.get();
    const Ref<Second> second = dog.get();  // an interface
    bool isCalled = false;
    // The function returns false through the comma, so the true after the reset can only come from
    // the callback itself, which no longer calls it.
    auto callback = Bind(dog.get(), [&] { return isCalled = true, false; });
    EXPECT_FALSE(callback());
    EXPECT_TRUE(isCalled);
    dog.reset();
    const auto next = std::make_unique<Dog>();  // takes over the slot
    EXPECT_FALSE(animal);
    EXPECT_FALSE(second);
    EXPECT_TRUE(callback());
    EXPECT_THROW((void)animal->sounds, MissingReference);
}

TEST(Json, KeepsOrderNumbersAndTexts) {
    auto node = JsonNode::Parse(R"({"a": 1, "b": [1.50, true, null, "\u00e4\ud83d\ude00\n"], "c": {}})");
    ASSERT_TRUE(node.IsObject());
    EXPECT_EQ(node["b"][0].RawText(), "1.50");
    EXPECT_EQ(node["b"][3].Text(), "ä😀\n");
    // A missing key gives an empty node instead of failing, so the chain runs on to the default 7.
    EXPECT_EQ(node["missing"]["deeper"][3].Integer(7), 7);
    // Setting an existing key moves it to the end, as the printed text shows, and the number keeps
    // all its digits.
    node.Set("a", 12345678901234LL);
    EXPECT_EQ(node.Print(), R"({"b":[1.50,true,null,"ä😀\n"],"c":{},"a":12345678901234})");
    EXPECT_EQ(JsonNode(0.5f).Print(), "0.5");
    EXPECT_EQ(JsonNode(2.0).Print(), "2.0");
    std::string all;
    for (const JsonNode& item :
         JsonNode::Parse(R"({"list": ["a text that is too long to lie in the node", 2]})")["list"])
        all += item.RawText();
    EXPECT_EQ(all, "a text that is too long to lie in the node2") << "the document itself is gone by then";
}

TEST(Json, EscapesWhatItMustWhereverItStands) {
    for (int code = 0; code < 0x80; ++code) {
        const char c = static_cast<char>(code);
        const size_t length = code < ' ' && c != '\n' && c != '\r' && c != '\t' ? 6
                              : code < ' ' || c == '"' || c == '\\'             ? 2
                                                                                : 1;
        for (int place = 0; place < 9; ++place) {
            std::string text(9, '~');
            text[place] = c;
            const std::string json = JsonNode(text).Print();
            EXPECT_EQ(json.size(), 10 + length) << code;
            EXPECT_EQ(JsonNode::Parse(json).Text(), text) << json;
        }
    }
}

TEST(Json, SaysWhereATextIsNotJson) {
    for (const char* bad : {"", "{", "[1,]", "{\"a\" 1}", "\"open", "01x", "[1] 2", "nul", "\"\\x\"", "{\"a\":1"}) {
        std::string error;
        EXPECT_FALSE(JsonNode::Parse(bad, &error)) << bad;
        EXPECT_TRUE(error.starts_with("line 1: ")) << bad;
    }
    // Nesting this deep has to end in a failure instead of using up the stack. A byte that is not
    // UTF-8 is no failure: it is read as U+FFFD.
    EXPECT_FALSE(JsonNode::Parse(std::string(100000, '[')));
    EXPECT_EQ(JsonNode::Parse("\"a\xFF\"").Text(), "a\uFFFD");
}

TEST(Text, FormatsLikeTheTablesExpect) {
    const struct {
        std::string text, expected;
    } cases[] = {
        {Format("{0} of {1}", 3, "ten"), "3 of ten"},
        {Format("{0:F2} {0:F0} {0:N1}", 12345.675), "12345.68 12346 12,345.7"},
        {Format("{0:000} {0:D2} {0:###,###}", 7), "007 07 7"},
        {Format("[{0:###,###}]", 0), "[]"},
        {Format("{0:0.##}", 2.5), "2.5"},
        {Format("{0,4}|{0,-4}|", 12), "  12|12  |"},
        {Format("{{{0}}}", 1), "{1}"},
        {Format("100% {2}", 1), "100% {2}"},
        {Format("{0", 1), "{0"},
        {Format("{0} {1}", true, 0.1f), "True 0.1"},
        {Format("{0:P2}", 0.125), "12.50%"},
        {Format("{0:F2} {1:F0}", 9.995, -0.4), "10.00 0"},
    };
    // Placeholders that cannot be filled stay as they are, such as {2} with one argument or an
    // unclosed {0. 9.995 becomes 10.00 although its binary value lies slightly below, and -0.4
    // without decimals loses its sign.
    for (const auto& [text, expected] : cases) EXPECT_EQ(text, expected);
}

TEST(Text, CountsAndConvertsUtf16Units) {
    // The emoji takes two units and the other two characters one each, which makes 4. Half of such
    // a pair on its own has no UTF-8 form and becomes U+FFFD.
    EXPECT_EQ(LengthUtf16("aä😀"), 4);
    EXPECT_EQ(ToUtf8(ToUtf16("aä中😀")), "aä中😀");
    EXPECT_EQ(ToUtf8(std::u16string(1, 0xD83D)), "\uFFFD");
}
