/*
 * Checks what special pieces clear, which matches create them, how they set each other off, and at
 * which tick each hit comes. The first tests run whole plays on a Field, where nothing falls, so
 * the cells that were cleared stay empty and can be compared as text. The timing tests call the
 * functions that build a blast directly and read the delays from its messages, without letting the
 * timeline run. Expected delays are built from the configured ticks, so they follow a change of
 * the configuration.
 */
#include <cmath>
#include <gtest/gtest.h>
#include <set>

#include "match3/model/NEraseConfig.h"
#include "match3/model/NEraseRandom.h"
#include "match3/rules/BlastMessages.h"
#include "match3/rules/BlastPickers.h"
#include "match3/rules/ObstacleMessages.h"
#include "match3/rules/TestField.h"

using enum NElementName;
using namespace NPatternHelper;

static constexpr NCoordinate middle{3, 3};

// What specials do, and how they come into being.

TEST(Specials, ClearTheirCells) {
    struct Case {
        NElementName special;
        bool isNewBomb;
        std::string_view left;
    };
    // The drawings start with the top row, so the last row is y = 0, and a dot is an empty cell.
    // The old bomb clears 5 x 5 cells without the corners, 21 in all, and the new one the full 25.
    // The colour special takes the 16 B and itself. The square clears its own cell and the four
    // beside it.
    static constexpr Case cases[]{
        {LINE_H, false, "ABCABCA\nBCABCAB\nCABCABC\n.......\nBCABCAB\nCABCABC\n-BCABCA\n"},
        {LINE_V, false, "ABC.BCA\nBCA.CAB\nCAB.ABC\nABC.BCA\nBCA.CAB\nCAB.ABC\n-BC.BCA\n"},
        {BOMB, false, "ABCABCA\nBC...AB\nC.....C\nA.....A\nB.....B\nCA...BC\n-BCABCA\n"},
        {BOMB, true, "ABCABCA\nB.....B\nC.....C\nA.....A\nB.....B\nC.....C\n-BCABCA\n"},
        {COLOR_ERASE, false, "A.CA.CA\n.CA.CA.\nCA.CA.C\nA.C..CA\n.CA.CA.\nCA.CA.C\n-.CA.CA\n"},
        {SQUARE_ERASE, false, "ABCABCA\nBCABCAB\nCAB.ABC\nAB...CA\nBCA.CAB\nCABCABC\n-BCABCA\n"},
    };
    for (const auto& [special, isNewBomb, left] : cases) {
        SCOPED_TRACE(ToText(special));
        auto data = Field::Page();
        Put(data, middle, special);
        data.cellWeightConfig = {};  // nowhere for a plane to fly
        auto extra = std::make_shared<NEraseMapExtraData>();
        extra->isNewBomb = isNewBomb;
        Field field(data, extra);
        // The same plain hit on the middle sets off whichever special lies there.
        field.Send(MsgName::LINE_ERASE, middle);
        EXPECT_EQ(field.Objects(), left);
    }
}

TEST(Specials, ComeFromMatches) {
    struct Case {
        std::vector<NCoordinate> match;
        NElementName special;
        NCoordinate at;
    };
    // A row of four makes a vertical line and a column of four a horizontal one. Five in a row
    // make a colour special, and five around a corner or in a T make a bomb where the two arms
    // meet.
    const Case cases[]{{{{2, 3}, {3, 3}, {4, 3}}, NULL_, {}},
                       {{{2, 3}, {3, 3}, {4, 3}, {5, 3}}, LINE_V, {3, 3}},
                       {{{3, 2}, {3, 3}, {3, 4}, {3, 5}}, LINE_H, {3, 4}},
                       {{{1, 3}, {2, 3}, {3, 3}, {4, 3}, {5, 3}}, COLOR_ERASE, {3, 3}},
                       {{{3, 3}, {3, 4}, {3, 5}, {4, 3}, {5, 3}}, BOMB, {3, 3}},
                       {{{2, 3}, {3, 3}, {4, 3}, {3, 4}, {3, 5}}, BOMB, {3, 3}},
                       {{{3, 3}, {4, 3}, {3, 4}, {4, 4}}, SQUARE_ERASE, {3, 3}}};
    for (const auto& [match, special, at] : cases) {
        SCOPED_TRACE(ToText(special));
        auto data = Field::Page();
        for (NCoordinate co : match) Put(data, co, NORMAL_F);
        // No move is needed: the match lies on the board from the start, and the constructor
        // settles it. The page itself has no F, so no other piece can join in.
        Field field(data);
        for (NCoordinate co : match) {
            const auto* left = field.At(co.x, co.y);
            // Where no special is due, even the cell that equals the default coordinate must be
            // empty, because the expected name is NULL_ in both branches.
            EXPECT_EQ(left ? left->name() : NULL_, co == at ? special : NULL_) << co.ToString();
        }
        // The piece that gives way to the special counts too: a bomb from five pieces brings the
        // goal to 5.
        EXPECT_EQ(field.runtime.goal.targets()[0].current, static_cast<int>(match.size()));
    }
}

TEST(Specials, SetEachOtherOff) {
    auto data = Field::Page();
    Put(data, middle, BOMB);
    Put(data, {4, 4}, LINE_V);
    Put(data, {4, 6}, LINE_H);
    Field field(data);
    // The message goes into the timeline by hand, because Send would settle the board and the
    // state in between could not be seen.
    auto hit = CreateEraseMsg(field.play, MsgName::LINE_ERASE, middle);
    hit.group_id = GetUniqueId();
    // Long before the last blast comes, its cells are promised, and nothing falls there.
    field.flow.timeline.InsertMatchSegment(hit);
    field.Tick(2);
    // The cell (0, 6) is out of the bomb's reach. It is promised through the chain: the bomb hits
    // the vertical line at (4, 4), whose column hits the horizontal line at (4, 6), whose row ends
    // at (0, 6).
    EXPECT_GT(field.map.GetCell(0, 6)->preEraseCount, 0);
    EXPECT_TRUE(field.At(0, 6));
    EXPECT_GE(field.Settle(), 0);
    // Each promise must be taken back by the time the chain is over. A count left above 0 would
    // mark the cell as still awaiting a hit.
    EXPECT_EQ(field.map.GetCell(0, 6)->preEraseCount, 0);
    // The top row is gone through the horizontal line, column 4 down to y = 0 through the vertical
    // one, and the rest is the bomb.
    EXPECT_EQ(field.Objects(), ".......\nBC...AB\nC.....C\nA.....A\nB.....B\nCA...BC\n-BCA.CA\n");
}

// The blast ends with each special that it reaches, so a board full of them can't hold the forecast up.
TEST(Specials, AreForecastOnlySoFar) {
    auto data = Field::Page();
    for (int x = 0; x < 6; ++x) Put(data, {x, 3}, LINE_V);
    Field field(data);
    // The line starts at the right edge and runs left, so it meets the special at x = 5 first and
    // the one at x = 0 last.
    const auto row = EraseH(field.map, {6, 3}, {.groupId = GetUniqueId()});
    const auto hits = GetPreEraseDate(row.msgs, field.flow);
    const auto isHit = [&](NCoordinate co) {
        return std::ranges::any_of(hits, [co](const auto& hit) { return hit.co == co; });
    };
    for (int x = 0; x < 6; ++x) {
        // Row 3 is hit by the line itself, however far the forecast follows the specials. Only
        // cells off the row, such as (x, 5), tell whether a column was followed.
        EXPECT_TRUE(isHit({x, 3}));
        EXPECT_EQ(isHit({x, 5}), x > 2) << x;  // the three that the line reaches first
        EXPECT_TRUE(field.At(x, 3)->GetCommonValue(NEraseElement::IS_TRIGGERED));
    }
    // The specials are still marked as triggered from the first forecast, so their columns are not
    // added again and just the seven cells of the row remain.
    EXPECT_TRUE(GetPreEraseDate(row.msgs, field.flow).size() == 7u);  // each special once
}

// Timing ----------------------------------------------------------------------------------------------------------

static const NEraseMsg* Find(std::span<const NEraseMsg> msgs, MsgName msg, NCoordinate co,
                             NCellShape shape = NCellShape::CENTER) {
    // The shape must match too, since a cell and its walls are hit by separate messages. The
    // result points into the given messages and must not outlive them; it is null when there is no
    // such hit.
    const auto isIt = [&](const auto& m) { return m.msg == msg && m.elements[0] == co && m.shape == shape; };
    const auto found = std::ranges::find_if(msgs, isIt);
    return found == msgs.end() ? nullptr : &*found;
}

TEST(Specials, BombsReachOutward) {
    Field field(Field::Page());
    const auto& ticks = NEraseConfig::segConfig();
    const auto cells = NMapPickeUtil::Bomb(field.map, middle, false, false);
    const auto blast = EraseBomb(field.map, middle, cells, false, 7);
    // Subtracting the time before the blast makes the middle 0, so the other values are pure
    // travel time.
    const uint32_t start = ticks.JAM_GEN_PRE_SEG + ticks.BOMB_ERASE_DELAY;
    const auto delay = [&](NCoordinate co, NCellShape shape = NCellShape::CENTER) {
        const auto* hit = Find(blast, MsgName::BOMB_ERASE, co, shape);
        return hit ? static_cast<int>(hit->segDelay - start) : -1;
    };
    // The delay grows with the straight distance, rounded to whole ticks: (5, 4) is two cells
    // right and one up, so its distance is the root of 5, about 2.236.
    const auto far = [&](double distance) { return static_cast<int>(std::lrint(distance * ticks.BOMB_ERASE_GAP_SEG)); };
    EXPECT_EQ(delay(middle), 0);
    EXPECT_EQ(delay({4, 3}), far(1));
    EXPECT_EQ(delay({4, 4}), far(1.41421356));
    EXPECT_EQ(delay({5, 4}), far(2.23606798));
    // Each wall is hit from one of its two cells.
    EXPECT_EQ(delay({4, 4}, NCellShape::SOUTH), far(1));
    EXPECT_EQ(delay({4, 2}, NCellShape::SOUTH), -1);
    // A wall takes the time of its nearer cell. This one lies between (2, 3) and (1, 3), so it
    // counts as distance 1, like the one between (4, 4) and (4, 3).
    EXPECT_EQ(delay({2, 3}, NCellShape::WEST), far(1));
    EXPECT_EQ(blast[0].origin_group_id, 7u);
}

TEST(Specials, PlanesLandOneAfterTheOther) {
    const auto& ticks = NEraseConfig::segConfig();
    const uint32_t flight = ticks.Square_Plane_Seg, gap = ticks.Square_Plane_Min_Explore_Interval_Seg;
    // The last landing is remembered between calls, so it has to be forgotten before the first
    // plane is asked for.
    Reset();
    EXPECT_EQ(GetNextRocketDelay(100), flight);
    // Asked at the same tick, the second plane has to land one gap after the first.
    EXPECT_EQ(GetNextRocketDelay(100), flight + gap);
    // By this tick both have landed, so the next plane needs no more than its flight.
    EXPECT_EQ(GetNextRocketDelay(100 + 2 * (flight + gap)), flight);
}

TEST(Specials, ThatAColourMakesGoOffInTurn) {
    auto data = Field::Page();
    Put(data, middle, COLOR_ERASE);
    Put(data, {3, 4}, LINE_H);
    // The three pieces lie apart, so they make no match while the field settles.
    for (NCoordinate co : {NCoordinate{0, 5}, {6, 5}, {0, 1}}) Put(data, co, NORMAL_F);
    Field field(data);
    auto* piece = field.At(6, 5);
    const auto blast = MagicTurnSpecial(MsgName::MAGIC_TURN_LINE, field.flow, *field.At(3, 3), *piece, false, 9);
    ASSERT_EQ(blast.rays.targets.size(), 3u);
    std::vector<uint32_t> groups;
    for (size_t i = 0; i < 3; ++i) {
        const auto* trigger = Find(blast.msgs, MsgName::TRIGGER, blast.rays.targets[i]);
        const auto* turn = Find(blast.msgs, MsgName::MAGIC_TURN_LINE, blast.rays.targets[i]);
        // The pieces go off three ticks apart, at 0, 3 and 6 after the rays have finished, and the
        // whole ends at 9. Each must have turned into its special before it is triggered.
        EXPECT_EQ(trigger->segDelay, blast.rayFinishTime() + 3 * i);
        EXPECT_LT(turn->segDelay, trigger->segDelay);
        EXPECT_EQ(trigger->origin_group_id, 9u);
        groups.push_back(trigger->group_id);
    }
    // Each trigger has a group of its own, while the origin group still ties it to the colour
    // special.
    EXPECT_EQ(std::set(groups.begin(), groups.end()).size(), 3u);
    EXPECT_EQ(blast.triggerFinishTime, blast.rayFinishTime() + 9);
}

TEST(Specials, LinesEndWhereSomethingStopsThem) {
    auto data = Field::Page();
    Put(data, {5, 3}, STONE_L2);
    // Cells are stored row by row from y = 0, so (1, 3) on a page of width 7 is at 1 + 7 * 3 = 22.
    data.layers[0].elements[1 + 7 * 3] = NULL_;  // a hole
    Field field(data);
    const auto& ticks = NEraseConfig::segConfig();
    const auto line = EraseH(field.map, middle, {});
    // The stone is hit and ends the line there. To the left the hole does not stop it, so it runs
    // on past the edge of the board.
    EXPECT_EQ(line.end, NCoordinate(5, 3));
    EXPECT_EQ(line.begin, NCoordinate(-ticks.LINE_ERASE_EFFECT_OUT, 3));
    EXPECT_FALSE(Find(line.msgs, MsgName::LINE_ERASE, {6, 3}));
    EXPECT_EQ(Find(line.msgs, MsgName::LINE_ERASE, {0, 3})->segDelay,
              ticks.JAM_GEN_PRE_SEG + 2 * ticks.LINE_ERASE_GAP_SEG);  // the hole costs its time
}
