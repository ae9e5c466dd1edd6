/*
 * Checks the planes of kind 1, which rank cells by a configured priority. NRocketShareUtilV2 first
 * gives an element a type that depends on the rest of the board, the configuration turns the type
 * into a priority, and NRocketTargetUtilV2 fills in one info per cell. The tests follow these
 * steps and then let planes fly. Planes on their way are counted in RocketCount of the element, so
 * the choice of one plane changes what the next one finds.
 */
#include <gtest/gtest.h>

#include "match3/model/NEraseConfig.h"
#include "match3/rules/NRocketShareUtilV2.h"
#include "match3/rules/NRocketTargetUtilV2.h"
#include "match3/rules/PlaneBoard.h"

using enum NElementName;
using T = NLvTarget;
using Type = NRocketTargetConfigType;

// The whole board is weighed even for one cell, into a fresh map of the same size, so that no
// earlier result shows through.
static NRocketTargetInfo InfoAt(PlaneBoard& board, NCoordinate co) {
    NMapUtil<NRocketTargetInfo> infos(board.map.width(), board.map.height(), {});
    NRocketTargetUtilV2::GetAllRocketTargets(board.flow, infos);
    return infos.Get(co);
}

// How much planes want an element depends on the others on the board. The first one of each case is asked about.
TEST(NRocketTargetUtilV2, TypesFollowTheBoard) {
    // The cases come in groups that differ by one neighbour or by the number of planes. A closed
    // jewelry box, for example, changes type when an open one is on the board, and with one plane
    // on its way it already counts as open itself.
    const struct {
        std::vector<Piece> pieces;
        Type type;
        int planes = 0;  // on their way to it
    } cases[] = {
        {{{JEWELRY_BOX2, {0, 0}}}, Type::JewelryBoxLv2WithoutLv1},
        {{{JEWELRY_BOX2, {0, 0}}, {JEWELRY_BOX1, {2, 2}}}, Type::JewelryBoxLv2},
        {{{JEWELRY_BOX2, {0, 0}}, {JEWELRY_BOX1, {2, 2}}}, Type::JewelryBoxLv1, 1},
        {{{SHELL2, {0, 0}}}, Type::ShellLv2Exclusive},
        {{{SHELL2, {0, 0}}, {SHELL2, {1, 1}}}, Type::ShellLv2},
        {{{SHELL2, {0, 0}}, {SHELL3, {1, 1}}}, Type::ShellLv2},
        {{{HAT, {0, 0}, "2"}}, Type::HatExclusive},
        {{{HAT, {0, 0}, "2"}, {HAT, {1, 1}, "1"}}, Type::Hat},
        {{{HAT, {0, 0}, "1"}}, Type::HatLv3},
        {{{HAT, {0, 0}, "0"}}, Type::HatClose},
        {{{CANDLE_BOX, {0, 0}}}, Type::CandleBox, 6},
        {{{CANDLE_BOX, {0, 0}}}, Type::CandleBoxLv1, 7},
        {{{COLLECTION1, {0, 0}}, {TOYBOX2, {1, 1}}}, Type::CollectionWithToybox},
        {{{PACKING_BOX_CENTER1, {0, 0}}, {JAR_1, {3, 0}}}, Type::PackingBoxLv1},
        {{{PACKING_BOX_CENTER1, {0, 0}}, {JAR_1, {3, 0}}, {STONE_L1, {2, 0}}}, Type::PackingBoxLv1Ineffective},
        {{{BUBBLE_MACHINE, {0, 0}}, {BUBBLE, {3, 0}}}, Type::BubbleMachine},
        {{{BUBBLE_MACHINE, {0, 0}}, {BUBBLE, {3, 0}}, {BUBBLE, {3, 1}}}, Type::BubbleMachineUseless},
    };
    for (const auto& [pieces, type, planes] : cases) {
        // The goal of two bubbles decides the last two cases: with one bubble on the board the
        // machine is still wanted, with two it is useless.
        PlaneBoard board({"AABA", "CDCD", "ABAB", "CDCD"}, pieces, {{T::JAR, 1}, {T::BUBBLE, 2}}, 1);
        auto* element = board.At(0, 0);
        // The planes are counted on the element and not on the cell. With 6 the candle box keeps
        // its common type, with 7 it gets the one for its last hit.
        element->RocketCount = planes;
        // Compared as text so that a failure names the types.
        EXPECT_EQ(ToText(NRocketShareUtilV2::GetTargetType(board.flow, *element, false)), ToText(type));
    }
}

TEST(NRocketTargetUtilV2, ButtonsAndLampsLookAlongTheirChain) {
    auto data = PlaneBoard::Page({"ABCDE"},
                                 {{BUTTON_CHAIN_3, {0, 0}},
                                  {BUTTON_CHAIN_5, {1, 0}},
                                  {BUTTON_CHAIN_1, {2, 0}},
                                  {LAMP_CHAIN_2, {3, 0}},
                                  {LAMP_CHAIN_2, {4, 0}}},
                                 {});
    // The last list holds the neighbours on the chain. Button (2,0) is among the cells of the
    // chain but not among these neighbours.
    data.buttonChainListDatas = {{0, 0, {{0, 0}, {1, 0}, {2, 0}}, {{{0, 0}, {1, 0}}}}};
    data.LampChainListDatas = {{0, 0, {{3, 0}, {4, 0}}, {{{3, 0}, {4, 0}}}}};
    PlaneBoard board(data, 1);
    const auto typeAt = [&](int x) { return NRocketShareUtilV2::GetTargetType(board.flow, *board.At(x, 0), false); };
    // BUTTON_CHAIN_1 at (2,0) would count as a button of level one, but the search from (0,0) goes
    // through the neighbours and does not get there.
    EXPECT_EQ(typeAt(0), Type::ButtonWithoutLv1);  // the last button belongs to no neighbour
    EXPECT_EQ(typeAt(3), Type::LampChain);
    // The cast is unchecked and relies on the lamp that was placed at (4,0) above.
    static_cast<NEraseLampChainElement*>(board.At(4, 0))->justTrigger = true;
    EXPECT_EQ(typeAt(3), Type::LampChainLv1);
    // One lamp that was just triggered changes the type of its neighbour, but asking for the type
    // must not mark that neighbour.
    EXPECT_FALSE(static_cast<NEraseLampChainElement*>(board.At(3, 0))->justTrigger);
}

TEST(NRocketTargetUtilV2, PlanesSpreadOverWhatNeedsThem) {
    // The jars take two hits and one, just as many as there are planes. A fourth hit would be
    // wasted.
    PlaneBoard board({"AABA", "CDCD", "ABAB"}, {{JAR_2, {1, 1}}, {JAR_1, {3, 1}}}, {{T::JAR, 2}}, 1);
    auto cells = board.Fly({.count = 3});
    // The order of the planes is not part of the promise. Sorting by x is enough, since the two
    // jars are in different columns.
    std::sort(cells.begin(), cells.end(), [](NCoordinate a, NCoordinate b) { return a.x < b.x; });
    EXPECT_EQ(cells, (std::vector<NCoordinate>{{1, 1}, {1, 1}, {3, 1}}));
    // The count stays after the flight is chosen, so planes that start later see that the jar is
    // taken care of.
    EXPECT_EQ(board.At(1, 1)->RocketCount, 2);
}

// The take-off hits its cell and the four beside it.
TEST(NRocketTargetUtilV2, LeavesAloneWhatTheTakeOffHits) {
    // The start (1,0) lies right below the jar at (1,1). Its single layer goes with the take-off,
    // so a plane sent there would come too late.
    PlaneBoard one({"AABA", "CDCD", "ABAB"}, {{JAR_1, {1, 1}}, {JAR_1, {3, 1}}}, {{T::JAR, 2}}, 1);
    EXPECT_EQ(one.Fly({.start = {1, 0}, .count = 1}), (std::vector<NCoordinate>{{3, 1}}));
    // The hit of the take-off is only reckoned with while choosing and must not stay behind as a
    // plane on its way.
    EXPECT_EQ(one.At(1, 1)->RocketCount, 0);
    // The take-off removes one of two layers, so the same cell still needs the plane.
    PlaneBoard two({"AABA", "CDCD", "ABAB"}, {{JAR_2, {1, 1}}}, {{T::JAR, 2}}, 1);
    EXPECT_EQ(two.Fly({.start = {1, 0}, .count = 1}), (std::vector<NCoordinate>{{1, 1}}));
}

TEST(NRocketTargetUtilV2, PresetTargetsComeFirstInTheirOrder) {
    auto data = PlaneBoard::Page({"AABA", "CDCD"}, {{JAR_1, {0, 0}}, {ICE_1, {2, 0}}, {WOOD_1, {3, 0}}}, {{T::JAR, 2}});
    data.presetPlaneTargets = {{1, 0}, {3, 0}, {2, 0}};  // the first holds only a plain piece
    PlaneBoard board(data, 1);
    // The preset on the plain piece is passed over and takes no plane. The next two keep their
    // order, although neither is a goal, and the third plane goes to the jar by priority.
    EXPECT_EQ(board.Fly({.count = 3}), (std::vector<NCoordinate>{{3, 0}, {2, 0}, {0, 0}}));
}

TEST(NRocketTargetUtilV2, WeighsWhatAHitIsGoodFor) {
    // One board holds all the cases in separate columns, because a collection item lends its worth
    // to cells below it in its column.
    auto data = PlaneBoard::Page({"ABCDE", "CDABC", "ABCDE"},
                                 {{ICE_1, {0, 0}},
                                  {JAR_1, {1, 0}},
                                  {COLLECTION2, {2, 2}},
                                  {STONE_L1, {3, 1}},
                                  {COLLECTION2, {3, 2}},
                                  {ENERGYBOMB_E, {4, 0}},
                                  {BOMB, {0, 2}}},
                                 {{T::JAR, 1}, {T::COLLECTION, 2}, {T::BOMB, 1}});
    // Six moves still count as early. The single move made at the end leaves five, which counts as
    // late.
    data.limit = 6;
    PlaneBoard board(data, 1);
    const auto& config = NEraseConfig::rocketTargetConfig();
    // Ice is no goal here, so its priority depends on how far the level has come, while the jar
    // takes the value for goals.
    EXPECT_EQ(InfoAt(board, {0, 0}).Priority, config.GetConfig(Type::Ice)->early);
    EXPECT_EQ(InfoAt(board, {1, 0}).Priority, config.GetConfig(Type::Jar)->target);
    EXPECT_EQ(InfoAt(board, {2, 0}).Reason, board.At(2, 2));  // it falls with the column
    EXPECT_EQ(InfoAt(board, {2, 0}).Priority, config.GetConfig(Type::Collection)->target);
    EXPECT_NE(InfoAt(board, {3, 0}).Reason, board.At(3, 2));  // the stone holds it
    EXPECT_EQ(InfoAt(board, {3, 1}).Reason, board.At(3, 2));
    // The piece at (4,2) has the colour E like the energy bomb, so the bomb is the reason to hit
    // it.
    EXPECT_EQ(InfoAt(board, {4, 2}).Reason, board.At(4, 0));  // charges the bomb of its colour
    EXPECT_FALSE(InfoAt(board, {4, 0}).Element);              // which no hit can set off
    // A plain piece that helps no goal falls back to the default.
    EXPECT_EQ(InfoAt(board, {1, 1}).Priority, NRocketShareUtilV2::DefaultPriority);
    EXPECT_EQ(InfoAt(board, {0, 2}).Priority, config.GetConfig(Type::Invalid)->target + 1);  // a special, but a goal
    board.runtime.DoMove();
    EXPECT_EQ(InfoAt(board, {0, 0}).Priority, config.GetConfig(Type::Ice)->late);
}

// Jam spreads only from where it lies open. While all of it is covered, its cells are worth a plane.
TEST(NRocketTargetUtilV2, FreesCoveredJam) {
    // Builds a new board for each set of pieces and asks about (0,0), which holds the covered jam.
    const auto priority = [](const std::vector<Piece>& pieces) {
        PlaneBoard board({"AABA"}, pieces, {{T::JAM, 4}}, 1);
        return InfoAt(board, {0, 0}).Priority;
    };
    const auto& config = NEraseConfig::rocketTargetConfig();
    EXPECT_EQ(priority({{JAM, {0, 0}}, {ICE_1, {0, 0}}}), config.GetConfig(Type::JamSelf)->early);
    // With open jam at (3,0) the jam can spread again, so the covered cell is worth no more than
    // its ice.
    EXPECT_EQ(priority({{JAM, {0, 0}}, {ICE_1, {0, 0}}, {JAM, {3, 0}}}), config.GetConfig(Type::Ice)->early);

    PlaneBoard board({"AABA"}, {{JAM, {0, 0}}, {JAM, {1, 0}}, {JAM, {3, 0}}}, {{T::JAM, 4}}, 1);
    // Of the four cells only (2,0) has no jam yet, so a plane that carries jam has one useful
    // place to go.
    EXPECT_EQ(board.Fly({.hasJam = true, .count = 1}), (std::vector<NCoordinate>{{2, 0}}));
}
