/*
 * Checks where planes of kind 0 fly and that trying out a move leaves the board as it was. The
 * choice may play a launch or a chain reaction through on the real board and then take it back.
 * Fingerprint turns the state into text before and after, so a leftover shows up as a difference.
 * The tests go from plain ranking over preset targets and forecasts to random boards, and end with
 * forecasts inside forecasts and messages that run in circles.
 */
#include <gtest/gtest.h>

#include "core/numbers/RandomUtils.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "match3/rules/Forecast.h"
#include "match3/rules/PlaneBoard.h"
#include "tables/SetRows.h"

using enum NElementName;
using T = NLvTarget;
using Targets = std::vector<NCoordinate>;

// Everything that a forecast could leave behind.
static std::string Fingerprint(const PlaneBoard& board) {
    // A value that is missing from this text can change unnoticed. The preset targets are not part
    // of it, so the test that needs them compares them separately. Add new state here when a
    // forecast starts to touch it.
    const auto& map = board.map;
    std::string text = board.runtime.goal.Print() + map.SerializeRuntime().Print();
    const auto add = [&text](auto value) { text += ' ' + std::to_string(value); };
    map.ForEachCell([&](NCoordinate co) {
        const auto* cell = map.GetCell(co);
        if (!cell) return;
        for (int value : {cell->canDrop(), cell->canSwap(), cell->canManualShuffle(), cell->canAutoShuffle(),
                          cell->isFrozen(), cell->hideObject(), cell->hasJam(), cell->willGenJam})
            add(value);
        // Layers without an element are recorded too, so one that appears or disappears changes
        // the text.
        for (int layer = 0; layer < static_cast<int>(NElementLayer::COUNT); ++layer) {
            const auto& element = cell->GetOrEmpty(static_cast<NElementLayer>(layer));
            // The address tells an element from an equal one put in its place, which comparing
            // values alone would miss. It also makes the text useful only within one run and for
            // one board.
            add(reinterpret_cast<size_t>(&element));
            add(reinterpret_cast<size_t>(element.currentCell));
            add(element.RocketCount);
            add(element.level());
            add(element.CanHandleMsgExt(MsgName::ROCKET_ERASE, 0));
            for (int key = 0; key < NEraseElement::COMMON_COUNT; ++key)
                add(element.GetCommonValue(static_cast<NEraseElement::CommonIntKey>(key)));
        }
    });
    add(board.flow.IsForecasting);
    add(board.catalogue.isEmptyAnim);
    // These counters are shared by the whole program and not held by the board, so a forecast has
    // to put them back as well.
    add(NPatternHelper::counters.G_id);
    add(NPatternHelper::counters.G_nextRocketTargetTick);
    return text;
}

TEST(NRocketTargetUtil, TheBestCellsComeFirst) {
    // A jar with one layer ranks before a jar with two, and the stone, which is no goal here,
    // comes after both.
    PlaneBoard board({"AABAC", "CDCDA"}, {{JAR_1, {0, 0}}, {JAR_2, {2, 0}}, {STONE_L1, {4, 0}}}, {{T::JAR, 2}}, 0);
    const auto cells = board.Fly({.count = 4});
    ASSERT_EQ(cells.size(), 4u);
    // The fourth target falls on one of the plain pieces, which are equals, so it is left out of
    // the comparison.
    EXPECT_EQ(Targets(cells.begin(), cells.begin() + 3), (Targets{{0, 0}, {2, 0}, {4, 0}}));

    // Chance decides among equals at the top.
    PlaneBoard equal({"AABA", "CDCD"}, {{JAR_1, {0, 0}}, {JAR_1, {3, 0}}, {JAR_2, {2, 0}}}, {{T::JAR, 3}}, 0);
    int first = 0;
    for (int i = 0; i < 50; ++i) {
        const auto two = equal.Fly({.count = 2});
        ASSERT_EQ(two.size(), 2u);
        // The two jars with one layer are at x 0 and 3, which adds up to 3. With the stronger jar
        // at x 2 in place of one of them the sum would be 2 or 5.
        EXPECT_EQ(two[0].x + two[1].x, 3);
        first += two[0].x == 0;
    }
    // About 25 of 50 are expected. The wide bounds only rule out that one jar is nearly always
    // first.
    EXPECT_GT(first, 5);
    EXPECT_LT(first, 45);

    // With nothing but specials on the board there is no target, and the answer is empty instead
    // of shorter by one.
    PlaneBoard nothing({"**"}, {}, {{T::JAR, 1}}, 0);
    EXPECT_EQ(nothing.Fly({.count = 2}), Targets());
}

TEST(NRocketTargetUtil, PresetTargetsAreUsedUp) {
    auto data = PlaneBoard::Page({"AABA", "CDCD"}, {{JAR_1, {0, 0}}}, {{T::JAR, 3}});
    // (7,7) lies outside the board of 4 x 2 cells.
    data.presetPlaneTargets = {{3, 1}, {7, 7}, {1, 0}};
    PlaneBoard board(data, 0);
    EXPECT_EQ(board.Fly({.count = 1}), (Targets{{3, 1}}));
    // (7,7) is passed over and (1,0) used. After that no preset fits, so the second plane goes to
    // the jar by score.
    EXPECT_EQ(board.Fly({.count = 2}), (Targets{{1, 0}, {0, 0}}));
    // A preset that was passed over stays in the list, while the used ones are gone.
    EXPECT_EQ(board.map.presetPlaneTargets, (Targets{{7, 7}}));
}

TEST(NRocketTargetUtil, WinStreakPlanesSkipSomeGroups) {
    PlaneBoard board({"AABA", "CDCD"}, {{GIFT_BOX1, {0, 0}}, {JAR_1, {2, 0}}}, {{T::JAR, 1}}, 0);
    const auto first = [&](std::initializer_list<NElementGroup> ignored) {
        return NMapPickeUtil::GetRocketTarget(board.flow, 1, ignored)[0];
    };
    // The gift box scores 400070 and the jar 400000, so the jar gets the plane only when the group
    // of the box is ignored.
    EXPECT_EQ(first({}), (NCoordinate{0, 0}));
    EXPECT_EQ(first({NElementGroup::GIFT_BOX}), (NCoordinate{2, 0}));
}

// The take-off removes the piece that launches the planes, and what goes off with it, before they choose.
TEST(NRocketTargetUtil, ForecastsTheLaunch) {
    // Both sand cells are worth the same before the launch. The blast clears the one at (3,0), so
    // a choice made on the board after it has only (0,0) left.
    PlaneBoard board({"AABAC", "CD+DA"}, {{SAND_L1, {0, 0}}, {SAND_L1, {3, 0}}}, {{T::SAND, 2}}, 0);
    auto* square = board.At(2, 0);
    const NCoordinate hit[] = {{3, 0}};
    const auto blast = NPatternHelper::CreateEraseMsg(MsgName::SQUARE_ERASE, hit);
    const std::string before = Fingerprint(board);
    // Without the forecast the two sands would tie and chance would pick (3,0) in some of the
    // rounds. The span arguments point at the locals square and blast, which outlive the call.
    for (int i = 0; i < 20; ++i)
        EXPECT_EQ(board.Fly({.squares = {&square, 1}, .start = {2, 0}, .count = 1, .patterns = {&blast, 1}}),
                  (Targets{{0, 0}}));
    EXPECT_EQ(Fingerprint(board), before);
}

// When planes to the best cells would not end the level but the chain reaction of a special would, they set it off.
TEST(NRocketTargetUtil, SetsOffASpecialThatWins) {
    // One plane can take one jar and leaves the goal at 1 of 2. The special at (2,0) lies in the
    // same row as both jars.
    PlaneBoard board({"AABAC", "CDCDA", "AB-BB"}, {{JAR_1, {0, 0}}, {JAR_1, {4, 0}}}, {{T::JAR, 2}}, 0);
    const std::string before = Fingerprint(board);
    EXPECT_EQ(board.Fly({.count = 1}), (Targets{{2, 0}}));
    // Two planes can take both jars by themselves. The jars and the special all lie in the bottom
    // row, so this check holds for any of them.
    EXPECT_EQ(board.Fly({.count = 2})[0].y, 0);
    EXPECT_EQ(Fingerprint(board), before);
}

// A hole in the board lies as near to all of the goal, but no bomb goes off there.
TEST(NRocketTargetUtil, TakesABombWhereItWins) {
    // The jars are at x 0 and 4 and a bomb reaches two cells to each side, so only column 2 gets
    // both. Its middle cell is the hole.
    PlaneBoard board({"AABAC", "CD DA", "ABABB"}, {{JAR_1, {0, 2}}, {JAR_1, {4, 2}}}, {{T::JAR, 2}}, 0);
    EXPECT_EQ(board.Fly({.count = 1, .msg = MsgName::SQUARE_BOMB}), (Targets{{2, 2}}));
}

// Boards with anything on them. Elements that need more than a cell (chains, ropes, rulers) stand alone.
TEST(NRocketTargetUtil, AForecastLeavesNothingBehind) {
    // The element table is read below before the first board is built, so it has to be loaded
    // here.
    LoadRuleTables();
    std::vector<NElementName> kinds;
    for (int name = static_cast<int>(ENERGYBOMB_A); name < static_cast<int>(NElementName::COUNT); ++name) {
        const auto row = NTableManager::GetM3ElementByID(static_cast<NElementName>(name));
        // Names without a row in the table cannot be placed and are skipped together with the
        // parts.
        const bool isPart = !row || row->Group == NElementGroup::BAMBOO || row->Layer == NElementLayer::ROPE;
        if (!isPart) kinds.push_back(static_cast<NElementName>(name));
    }
    for (int seed = 1; seed <= 40; ++seed) {
        // Each board depends on its seed alone, so the seed in the failure message is enough to
        // build the same board again.
        Random::Seed(seed);
        auto data = DrawPage({"AABACDCD", "CD*DA+AB", "ABABCDCD", "CDCDA@AB", "ABABCDCD", "C-CDABAB", "ABABCD|D"});
        data.targets = {{T::JAM, 9}, {T::COLLECTION, 2}, {T::DIAMOND, 2}, {T::NORMAL_A, 20}};
        for (int i = 0; i < 20; ++i) {
            const auto kind = GameUtils::RandomElement(kinds);
            // The board has 8 columns and 7 rows, so 7 and 6 are the last indices. A cell can be
            // drawn more than once.
            const NCoordinate co{Random::Range(0, 7), Random::Range(0, 6)};
            Put(data, co, kind, "1");
        }
        PlaneBoard board(data, 0);
        const std::string before = Fingerprint(board);
        // The three flights follow one another on the same board, so leftovers of the first would
        // also disturb the next two.
        for (const auto msg : {MsgName::DEFAULT, MsgName::SQUARE_BOMB, MsgName::SQUARE_LINE_H})
            board.Fly({.hasJam = seed % 2 == 0, .count = 2, .msg = msg});
        ASSERT_EQ(Fingerprint(board), before) << "seed " << seed;
    }
}

// Who weighs a whole move tries it out with the planes that it sends.
TEST(Forecast, TakesOthersWithinIt) {
    // Kind 1 counts its planes on the elements they fly to, so it leaves other traces than kind 0
    // and needs its own round.
    for (int planeKind : {0, 1}) {
        auto data = PlaneBoard::Page({"AABA", "CDCD"}, {{JAR_2, {0, 0}}, {JAR_1, {2, 0}}}, {{T::JAR, 2}});
        data.presetPlaneTargets = {{2, 0}, {0, 0}};
        PlaneBoard board(data, planeKind);
        const std::string before = Fingerprint(board);
        {
            // The forecast lasts until the end of this block, and its destructor takes everything
            // back.
            const Forecast forecast(board.flow);
            EXPECT_EQ(board.Fly({.count = 2}), data.presetPlaneTargets);
            // A forecast that runs inside this one must not clear the flag when it ends, or the
            // rest of the move would be played for real.
            EXPECT_TRUE(board.flow.IsForecasting);
        }
        EXPECT_EQ(Fingerprint(board), before);
        // The planes used up both presets inside the forecast, and the end of it has to give them
        // back in the same order.
        EXPECT_EQ(board.map.presetPlaneTargets, data.presetPlaneTargets);
    }
}

TEST(Forecast, EndsWhenMessagesGoInCircles) {
    PlaneBoard board({"AABA", "CDCD"}, {{JAR_1, {0, 0}}}, {{T::BALL, 1}}, 0);
    // With these rows the notice to a neighbour notifies neighbours in turn, so the messages would
    // pass between cells without end.
    SetRows("m3_msg", {{{"ID", "_notify_neighbor"}, {"ROCKET_ERASE", "true"}, {"NEIGHBOR_NOTIFY", "true"}},
                       {{"ID", "normal"}, {"ROCKET_ERASE", "hold"}, {"NEIGHBOR_NOTIFY", "hold"}}});
    LogCapture log;
    // The forecast is cut short, yet the plane still gets a target, and the log tells that
    // something went wrong.
    EXPECT_EQ(board.Fly({.count = 1}).size(), 1u);
    EXPECT_FALSE(log.lines.empty());
    // The table is shared with the tests that run later, so the game's own rows have to come back.
    LoadGameRows("m3_msg");
}
