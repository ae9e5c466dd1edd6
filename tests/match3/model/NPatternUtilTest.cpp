/*
 * Checks how shapes of equal pieces are found on a board, and what keeps a piece or a blast out.
 * The tests draw a board as text, ask NPatternUtil and compare what it finds. States such as
 * falling or matching are set on the finished board, while ice, stones and sub-areas go into the
 * page data before a TestBoard is built from it. Drawings list the top row first, but coordinates
 * start at the bottom left.
 */
#include <gtest/gtest.h>
#include <set>

#include "TestBoard.h"
#include "match3/model/NPatternUtil.h"

using enum PatternName;

// Writes name, number of pieces and centre of each pattern in the order found, so comparing one
// string also reveals an extra pattern or a changed order.
static std::string Found(std::initializer_list<std::string_view> rows) {
    TestBoard board(rows);
    std::string text;
    for (const auto& pattern : NPatternUtil::FindErasePatterns(board.map))
        text += ToText(pattern.name) + " " + std::to_string(pattern.elements.size()) + " " + pattern.center.ToString() +
                "; ";
    return text;
}

// The pieces A to F and the specials lie between others that match nothing.
TEST(PatternMatcher, FindsTheStrongestShapesAndLetsThemGrow) {
    // A shape takes in pieces that continue it and keeps its name: six in a line are still
    // FIVE_ONE_LINE, and a square with one more A has 5 pieces. An even line has no middle piece:
    // columns 1 to 4 give 2, and rows 0 to 3 give 2 as well.
    const struct {
        std::initializer_list<std::string_view> rows;
        std::string_view found;
    } cases[]{
        {{"AABAA"}, ""},
        {{"AAA"}, "THREE 3 <0,0>; "},
        {{"BAAAAC"}, "FOUR_ONE_LINE_H 4 <2,0>; "},
        {{"A", "A", "A", "A"}, "FOUR_ONE_LINE_V 4 <0,2>; "},
        {{"AAAAA"}, "FIVE_ONE_LINE 5 <2,0>; "},
        {{"AAAAAA"}, "FIVE_ONE_LINE 6 <2,0>; "},
        {{"ABC", "ACB", "AAA"}, "L_STYLE 5 <0,0>; "},
        {{"AAA", "BAC", "CAB"}, "T_STYLE 5 <1,2>; "},
        {{"BAC", "AAA", "CAB"}, "CROSS_STYLE 5 <1,1>; "},
        {{"BAC.", "AAAA", "CAB."}, "T_STYLE 6 <1,1>; "},  // the line of four ends in it
        {{"AAB", "AAC"}, "SQUARE 4 <0,0>; "},
        {{"AAAB", "AACD"}, "SQUARE 5 <0,0>; "},
        {{"AAA.", ".BCA", "..DA", "...A"}, "THREE 3 <0,3>; THREE 3 <3,0>; "},
        {{"***"}, ""},
    };
    for (const auto& c : cases) {
        auto found = Found(c.rows);
        EXPECT_EQ(found, c.found) << *c.rows.begin() << " ...";
    }
}

TEST(PatternMatcher, MakesSpecialsWhereThePlayerMoved) {
    TestBoard board({"BAAAAC"});
    // Without this mark the centre would be <2,0>, as in the table above.
    board.At(4, 0)->SetCommonValue(NEraseElement::OPERATED, 1);
    const std::array elements{board.At(4, 0)};
    auto found = NPatternUtil::FindErasePatterns(board.map, elements);
    ASSERT_EQ(found.size(), 1u);
    EXPECT_EQ(found[0].center, (NCoordinate{4, 0}));
    // The search starts from the given pieces, so from the B at <0,0> the four A beside it aren't
    // found.
    EXPECT_TRUE(NPatternUtil::FindErasePatterns(board.map, std::array{board.At(0, 0)}).empty());
}

TEST(PatternMatcher, LeavesOutWhatFallsIsErasedOrFrozen) {
    auto data = DrawPage({"AAA"});
    TestBoard board(data);
    const auto isFound = [&] { return !NPatternUtil::FindErasePatterns(board.map).empty(); };
    EXPECT_TRUE(isFound());
    for (auto key : {NEraseElement::FALLING, NEraseElement::MATCHING}) {
        // One piece out of three is enough to break the line. It is restored afterwards so that
        // each state is judged alone.
        board.At(1, 0)->SetCommonValue(key, 1);
        EXPECT_FALSE(isFound());
        EXPECT_TRUE(NPatternUtil::FindEasyPattern(board.map, {0, 0}, true));  // judges the board as it lies
        board.At(1, 0)->SetCommonValue(key, 0);
    }
    // A plane on its way leaves a piece in play.
    board.At(1, 0)->SetCommonValue(NEraseElement::MATCHING, 1);
    board.map.GetCell(1, 0)->rocketTarget = 1;
    EXPECT_TRUE(isFound());
    // The ice goes into data, so a new board has to be built from it. The marks set on the old
    // board don't carry over.
    Put(data, {2, 0}, NElementName::ICE_1);
    EXPECT_TRUE(NPatternUtil::FindErasePatterns(TestBoard(data).map).empty());
}

TEST(PatternMatcher, AnswersTheStrongestOfSeveral) {
    TestBoard board({"AAAB", "BBBB"});
    // The A comes first and belongs to a line of three, the B to one of four, so strength decides
    // and not the order.
    const std::array elements{board.At(0, 1), board.At(0, 0)};
    EXPECT_EQ(NPatternUtil::FindOneErasePattern(board.map, elements).name, FOUR_ONE_LINE_H);
    EXPECT_FALSE(NPatternUtil::FindOneErasePattern(TestBoard({"ABAB"}).map, {}));
}

TEST(PatternMatcher, KeepsToTheSubAreaWhereAsked) {
    auto data = DrawPage({"AAAB"});
    data.subAreaWidth = 2;
    // The area covers columns 2 and 3, so just one of the three A lies in it.
    data.subAreas = {{{2, 0}}};
    TestBoard board(data);
    EXPECT_TRUE(NPatternUtil::FindEasyPattern(board.map, {0, 0}, false));
    EXPECT_FALSE(NPatternUtil::FindEasyPattern(board.map, {0, 0}, true));
    EXPECT_TRUE(NPatternUtil::FindErasePatterns(board.map).empty());
}

TEST(PatternMatcher, SeesWhatStopsABlast) {
    auto data = DrawPage({"....", "....", "...."});
    // The stones at <1,0> and <0,1> close both ways around the corner between <0,0> and <1,1>, in
    // either direction. A stone blocks what lies behind it, but not the way to itself.
    for (NCoordinate co : {NCoordinate{1, 0}, {0, 1}, {2, 2}}) Put(data, co, NElementName::STONE_L1);
    TestBoard board(data);
    const auto isBlocked = [&](NCoordinate from, NCoordinate to) {
        return NPatternUtil::isExploreBlocked(from, to, board.map);
    };
    EXPECT_TRUE(isBlocked({0, 0}, {2, 0}));
    EXPECT_FALSE(isBlocked({0, 0}, {1, 0}));
    EXPECT_TRUE(isBlocked({0, 0}, {1, 1}));
    EXPECT_TRUE(isBlocked({1, 1}, {0, 0}));
    EXPECT_FALSE(isBlocked({1, 1}, {2, 1}));
    EXPECT_FALSE(isBlocked({0, 2}, {3, 0}));  // too far apart to say
}
