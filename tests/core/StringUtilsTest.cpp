/*
 * Pins down the text helpers: the search for disguised words, ids read from table cells, repair of
 * cut rich text, and tests on Unicode characters. The cases are mostly tables of input and
 * expected output, with edge cases such as empty, overlapping and overflowing input next to the
 * plain ones.
 */
#include <gtest/gtest.h>

#include "core/text/StringUtils.h"
#include "engine/base/Log.h"

using namespace GameUtils;
using Ids = std::vector<int>;

// PEAR has a value that differs from its position, so parsing "4" shows that numbers are taken as
// values.
ENUM(Fruit, APPLE, PEAR = 4)

TEST(StringUtils, ForbiddenWordsAreFoundInDisguise) {
    // Starts count UTF-16 units: the emoji takes two, so "L1" begins at 2. Overlapping hits are
    // all reported. In "llid" the second l passes for the i of "lid", and when the match then
    // fails at d, the search must fall back far enough to find the real start at 1. Likeness does
    // not carry over between groups: o is like 0, but not like 1.
    const struct {
        const char *text, *word;
        Ids starts;
    } cases[] = {
        {"xfool", "f00l", {1}}, {"aaaa", "aa", {0, 1, 2}}, {"llid", "lid", {1}}, {"a", "aa", {}},   {"abc", "", {}},
        {"FÄN", "fän", {0}},    {"😀L1", "il", {2}},        {"o1", "11", {}},     {"ab", "ab", {0}},
    };
    for (const auto& [text, word, starts] : cases) EXPECT_EQ(KMPSearch(text, word), starts) << text << " " << word;
    EXPECT_FALSE(SameCharForBadWord('o', '1'));
}

TEST(StringUtils, IdsAreReadFromTableCells) {
    Ids ids{9};
    SplitStringToIds(ids, "1,,x, -2,99999999999", ',');
    // The old 9 is replaced. Empty, non-numeric and overflowing cells are skipped, while a blank
    // before a number does no harm.
    EXPECT_EQ(ids, (Ids{1, -2}));
    EXPECT_EQ(JoinIdsToString(ids, ';'), "1;-2");
    std::vector<Ids> groups;
    SplitStringToIdArrays(groups, "[1, 2][],[3]", ',', '[', ']');
    // The same comma separates ids inside the brackets and groups outside them; the empty group is
    // dropped.
    EXPECT_EQ(groups, (std::vector<Ids>{{1, 2}, {3}}));
    LogCapture log;
    EXPECT_EQ(TryToConvertStringToInt("99999999999"), 0);
    EXPECT_TRUE(log.Has("99999999999"));
    EXPECT_TRUE(IsConfigStringNull(" _null "));
    EXPECT_FALSE(IsConfigStringNull("_nul"));
}

TEST(StringUtils, RichTextCutAnywhereCanBeShown) {
    const struct {
        const char *typed, *shown;
    } cases[] = {
        {"ab<col", "ab"},
        {"<color=#FF0000>ab", "<color=#FF0000>ab</color>"},
        {"<color=#FF0000>ab</co", "<color=#FF0000>ab</color>"},
        {"<color=#FF0000>ab<", "<color=#FF0000>ab</color>"},
        {"<color=#F>ä</color> <color=#E>b", "<color=#F>ä</color> <color=#E>b</color>"},
        {"<color=#F>a</color> b", "<color=#F>a</color> b"},
        {"<b>a</b", "<b>a"},
        {"", ""},
    };
    for (const auto& [typed, shown] : cases) EXPECT_EQ(CheckRichTextComplete(typed), shown);
}

TEST(StringUtils, CharactersAreToldApartByUnicode) {
    EXPECT_EQ(FilterEmoji("a😀é\u2705\uE000\uFFFFx中"), "aéx中");
    // Digits are stripped from the end by Unicode, so ½ and the Arabic three go along with the 2,
    // but the 1 before the b stays.
    EXPECT_EQ(CarveEndNum("room1b2½٣"), "room1b");
    EXPECT_TRUE(IsStringRepeatAnyCha("aéé"));
    EXPECT_FALSE(IsStringRepeatAnyCha("aéè"));  // their first bytes are the same
}

TEST(StringUtils, SmallHelpers) {
    EXPECT_TRUE(StartsWithOptimize("ab", "abc"));
    EXPECT_FALSE(StartsWithOptimize("abc", "abd"));
    EXPECT_TRUE(EndsWithOptimize("", "x"));
    // The overload for a single character differs from the one above for texts when the first
    // argument is empty.
    EXPECT_FALSE(EndsWithOptimize("", 'x'));
    EXPECT_EQ(GameUtils::ParseEnum<Fruit>("pear", true), Fruit::PEAR);
    EXPECT_EQ(GameUtils::ParseEnum<Fruit>("4"), Fruit::PEAR);
    EXPECT_THROW(GameUtils::ParseEnum<Fruit>("pear"), std::invalid_argument);
    EXPECT_EQ(TryParseEnum("pear", Fruit::APPLE, true), Fruit::APPLE);
    EXPECT_EQ(GetListString(Ids{1, 2, 3}, true), "1,2,3");
    EXPECT_EQ(ToPrettyString(OrderedMap<std::string, int>{{"a", 1}, {"b", 2}}), "{ a=1  b=2 }");
    std::string address;
    int port = 0;
    EXPECT_TRUE(ParseHost("example:80", address, port));
    EXPECT_EQ(port, 80);
    EXPECT_FALSE(ParseHost("example", address, port));
    // Looks for this source file's own name, so renaming the file breaks the check.
    EXPECT_NE(StackTrace().find("StringUtilsTest.cpp"), std::string::npos);
}
