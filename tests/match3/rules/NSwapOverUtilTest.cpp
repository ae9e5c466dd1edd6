/*
 * Plays single swaps and checks how each pair of elements is classified and how the match beside a
 * colour special is timed. Each test draws a page, puts its pieces on it and lets Outcome do a
 * swap step by step: the two elements change places in the map, patterns are searched in the new
 * layout, and DoSwap fills a response from both. The expectations read that response and not the
 * board.
 */
#include <gtest/gtest.h>

#include "match3/model/NPatternUtil.h"
#include "match3/rules/NPatternHelper.h"
#include "match3/rules/NSwapOverUtil.h"
#include "match3/rules/TestField.h"

using enum NElementName;
using SwapType = NEraseMsgResponse::SwapType;

// What the swap of these two does: the first is dragged to the right.
static ResponsePtr Outcome(Field& field, NCoordinate at) {
    // Both references are bound before the swap, so they name the pieces and not the cells. They
    // are dereferenced unchecked: the cell at x + 1 must hold an element too.
    auto &from = *field.At(at.x, at.y), &to = *field.At(at.x + 1, at.y);
    field.map.SwapElement(from.coordinate, to.coordinate);
    // The search has to follow the exchange, since the matches it is to find exist only in the new
    // layout.
    const auto matches = NPatternUtil::FindErasePatterns(field.map, std::array{&from, &to});
    auto response = field.flow.NewResponse();
    NSwapOverUtil::DoSwap(from, to, NPatternHelper::PatternMsgs(field.map, matches), field.flow, *response);
    return response;
}

TEST(NSwapOverUtil, KnowsEveryPair) {
    struct Case {
        NElementName from, to;
        SwapType type;
        std::string_view tracked;  // under which name it is counted; "" for a plain match or none
        bool isSpecial = true;
    };
    static constexpr auto REVERSIBLE = SwapType::REVERSIBLE, IRREVERSIBLE = SwapType::IRREVERSIBLE;
    // One row for each pair, in the order of dragging. {BOMB, LINE_V} gives no fifth value, so it
    // expects a special swap, irreversible and counted as "bomb_line"; a special with a plain
    // piece is counted as well, but not as a special swap.
    static constexpr Case cases[]{{NORMAL_F, NORMAL_F, SwapType::INVAILD, "", false},
                                  {LINE_H, NORMAL_F, REVERSIBLE, "horizontal_erase", false},
                                  {NORMAL_F, LINE_V, REVERSIBLE, "vertical_erase", false},
                                  {NORMAL_F, BOMB, REVERSIBLE, "bomb", false},
                                  {SQUARE_ERASE, NORMAL_F, REVERSIBLE, "missile", false},
                                  {COLOR_ERASE, NORMAL_F, REVERSIBLE, "color_erase", false},
                                  {LINE_H, LINE_H, IRREVERSIBLE, "cross"},
                                  {BOMB, LINE_V, IRREVERSIBLE, "bomb_line"},
                                  {LINE_V, COLOR_ERASE, REVERSIBLE, "line_color"},
                                  {LINE_H, SQUARE_ERASE, REVERSIBLE, "horizontal_missile"},
                                  {SQUARE_ERASE, LINE_V, REVERSIBLE, "vertical_missile"},
                                  {BOMB, BOMB, REVERSIBLE, "bomb_bomb"},
                                  {COLOR_ERASE, BOMB, IRREVERSIBLE, "bomb_color"},
                                  {BOMB, SQUARE_ERASE, REVERSIBLE, "bomb_missile"},
                                  {COLOR_ERASE, COLOR_ERASE, REVERSIBLE, "color_color"},
                                  {SQUARE_ERASE, COLOR_ERASE, IRREVERSIBLE, "missile_color"},
                                  {SQUARE_ERASE, SQUARE_ERASE, REVERSIBLE, "missile_missile"}};
    for (const auto& [from, to, type, tracked, isSpecial] : cases) {
        SCOPED_TRACE(ToText(from) + " and " + ToText(to));
        auto data = Field::Page();
        Put(data, {3, 3}, from);
        Put(data, {4, 3}, to);
        Field field(data);
        const auto response = Outcome(field, {3, 3});
        EXPECT_EQ(response->swapType, type);
        EXPECT_EQ(response->isSpecialSwap, isSpecial);
        // An empty list is read as "", so the plain pair never indexes into it.
        EXPECT_EQ(response->trackingActivate.empty() ? "" : response->trackingActivate[0].first, tracked);
        EXPECT_EQ(response->score > 0, type != SwapType::INVAILD);
    }
}

// What the swap itself has matched waits for the rays, and does not hit what they make.
TEST(NSwapOverUtil, AColourSpecialLetsTheMatchWait) {
    auto data = Field::Page();
    // Dragging the special from x = 3 to x = 4 brings the plain piece from 4 to 3, which completes
    // the row 1, 2, 3.
    for (int x : {1, 2, 4}) Put(data, {x, 3}, NORMAL_F);
    Put(data, {3, 3}, COLOR_ERASE);
    Field field(data);
    const auto response = Outcome(field, {3, 3});
    const auto& match = response->patterns.at(0);
    EXPECT_EQ(match.msg, MsgName::THREE);
    // The match waits two segments less than the first block lasts: with a segCount of 10 it would
    // be 8.
    EXPECT_EQ(match.segDelay, response->blockCells.at(0).segCount - 2);
    for (const auto& msg : response->patterns)
        if (msg.msg == MsgName::SAME_COLOR_ERASE) {
            // The ignored range leaves out its begin and includes its end.
            EXPECT_GT(msg.group_id, match.ignore_begin);
            EXPECT_LE(msg.group_id, match.ignore_end);
        }
}
