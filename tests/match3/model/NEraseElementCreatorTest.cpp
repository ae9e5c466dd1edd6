/*
 * Checks what generators choose to drop, asking the creator directly instead of letting a board
 * fall. A test fills in weights, cycles, queues or limits in the shared page and then calls Build,
 * which makes the board and its creator from it. Drop asks for one element and Drops collects the
 * different names of many draws. Weights are mostly set so that a single result is possible, which
 * keeps the tests free of chance.
 */
#include <gtest/gtest.h>
#include <set>

#include "TestBoard.h"
#include "match3/model/NEraseElementCreator.h"
#include "match3/model/NEraseMapExtraData.h"
#include "match3/model/NEraseRandom.h"

using enum NElementName;

namespace {
struct Generators : testing::Test {
    NEraseMapData data = DrawPage({"..", "..", ".."});
    NEraseMapExtraData extra;
    // Declared after the page and the extra data, so it is destroyed before them.
    std::unique_ptr<TestBoard> board;

    Generators() { data.creators.emplace_back(); }
    void Weights(std::vector<NEraseMapData::KeyValue> weights) { data.creators[0].elements = std::move(weights); }
    // Changes to the page count only if made before this call. It replaces the old board, so a
    // creator returned earlier must not be used any more. The default generators are two at the
    // top and one lower in column 0, all with the first creator.
    NEraseElementCreator& Build() {
        if (data.genPositions.empty()) data.genPositions = {{0, 2, 0}, {1, 2, 0}, {0, 1, 0}};
        board = std::make_unique<TestBoard>(data, &extra);
        return board->map.creator;
    }
    NElementName Drop(NCoordinate co = {0, 2}, bool isInBonus = false) {
        return board->map.creator.DropElement(board->map, co, isInBonus).name;
    }
    std::set<NElementName> Drops(int count, NCoordinate co = {0, 2}) {
        std::set<NElementName> names;
        while (count-- > 0) names.insert(Drop(co));
        return names;
    }
};
}  // namespace

TEST_F(Generators, DropByWeightButNeverAFifthInAColumn) {
    data = DrawPage({"..", "A.", "A.", "A.", "A."});
    // The new page has replaced the one from the constructor and its creator with it.
    data.creators.emplace_back();
    Weights({{NORMAL_A, 1}, {NORMAL_B, 0}});
    data.genPositions = {{0, 4, 0}, {1, 4, 0}};
    Build();
    // Column 1 is empty, so nothing limits A, and B with weight 0 never comes.
    EXPECT_EQ(Drops(20, {1, 4}), (std::set{NORMAL_A}));
    for (NElementName name : Drops(50, {0, 4})) EXPECT_TRUE(name == NORMAL_A || name == NORMAL_D || name == NORMAL_E);
    // Four A's lie right below {0, 4}, which makes A the one to avoid there.
    EXPECT_EQ(NEraseElementCreator::GetExceptElement(board->map, {0, 4}), NORMAL_A);
}

TEST_F(Generators, DropTheirCycleFirst) {
    Weights({{NORMAL_A, 1}});
    data.creators[0].cycleElements = {"BALL", "nonsense", "RANDOM", "SAND_L1", "COIN"};
    data.creators[0].cycleCount = 2;
    Build();
    // Only BALL and COIN are left of the five names. They run through twice, and then the weights
    // take over.
    for (NElementName name : {BALL, COIN, BALL, COIN, NORMAL_A, NORMAL_A}) EXPECT_EQ(Drop(), name);
    EXPECT_EQ(Drop({1, 2}), BALL);  // each generator has its own
}

TEST_F(Generators, DropWhatIsQueuedForTheirColumnFirst) {
    Weights({{NORMAL_B, 1}});
    // The queue belongs to column 0. Each drop at its top uses up one slot, even when the slot
    // itself can't be dropped and a B is rolled instead.
    data.prePlacedElement = {{{BALL, DISH, COLOR_BOX1, LIMIT_RANDOM_NORMAL}, {"3", "", "4", "2"}}};
    auto& creator = Build();
    EXPECT_EQ(Drop({0, 1}), NORMAL_B);  // lower in the column
    EXPECT_TRUE(creator.IsPreplacedCoord({0, 2}, false));
    const auto ball = creator.DropElement(board->map, {0, 2}, false);
    EXPECT_EQ(ball.name, BALL);
    // The parameter "3" of the queue is not passed on for a ball.
    EXPECT_EQ(ball.param, "");
    EXPECT_EQ(Drop(), NORMAL_B);  // a dish is too large to fall
    const auto box = creator.DropElement(board->map, {0, 2}, false);
    EXPECT_EQ(box.name, COLOR_BOX1);
    EXPECT_EQ(box.param, "4");    // it can't be made without
    EXPECT_EQ(Drop(), NORMAL_B);  // a slot that the page does not draw is rolled
}

TEST_F(Generators, KeepTheLimitsOfAGroup) {
    Weights({{NORMAL_A, 1}, {BALL, 1000}});
    const auto dropped = [this](int total, int max, int min, int drops, int erasedAfter) {
        // The limits are total, most at a time and least, and 0 switches one off: the first call
        // below sets no total and stops at 2, the second sets no maximum and stops at 5. A row
        // with an unknown group does no harm.
        data.dropElementCountConfig = {{"BALL", total, max, min}, {"NO_GROUP", 1, 1, 1}};
        NEraseRandom::SetSeed(3);
        auto& creator = Build();
        int balls = 0;
        while (drops-- > 0) {
            balls += Drop() == BALL;
            // With -1 this never happens, as the count of balls starts at 0.
            if (balls == erasedAfter) creator.CountEraseElement(BALL, false);
        }
        return balls;
    };
    EXPECT_EQ(dropped(0, 2, 0, 50, -1), 2);
    EXPECT_EQ(dropped(5, 0, 0, 50, -1), 5);
    EXPECT_EQ(dropped(0, 2, 0, 50, 2), 3);  // room again after an erase

    Weights({{NORMAL_A, 1000}, {BALL, 1}});
    data.dropElementCountConfig = {{"BALL", 0, 0, 3}};
    auto& creator = Build();
    // One ball is counted already, so two more are needed for the minimum of 3. They come in spite
    // of their weight of 1 against 1000, and then the weights decide again.
    creator.CountDropElement(BALL, false, false);
    EXPECT_EQ(Drop(), BALL);
    EXPECT_EQ(Drop(), BALL);
    EXPECT_EQ(Drop(), NORMAL_A);
}

TEST_F(Generators, StopJamBagsAtTheLimit) {
    Weights({{JAM_BAG1, 1}});
    data.jamBagCountLimit = 1;
    Build();
    EXPECT_EQ(Drop(), JAM_BAG1);
    // The bag has the only weight, but the limit comes first and something else is dropped.
    EXPECT_NE(Drop(), JAM_BAG1);
}

TEST_F(Generators, GiveWayInBonusTime) {
    Weights({{NORMAL_A, 1}});
    data.creators.push_back({{{BOMB, 1}}, {}, {}, 0, CreatorType::Special});
    data.genPositions = {{0, 2, 1}};
    Build();
    EXPECT_EQ(Drop({0, 2}, false), BOMB);
    // In bonus time the special generator no longer gives its bomb but an ordinary piece.
    EXPECT_EQ(Drop({0, 2}, true), NORMAL_A);
    board->play.isBonusRunOut = true;
    // Once the bonus has run out the weights no longer count: 200 draws show six different pieces,
    // though only A has a weight.
    EXPECT_EQ(Drops(200).size(), 6u);
}

TEST_F(Generators, BringJellyByItsChance) {
    Weights({{NORMAL_A, 1}, {JELLY_L1, 0}, {JELLY_L2, 100}});
    auto& creator = Build();
    EXPECT_TRUE(creator.HasJelly());
    // The page draws no jelly, but the map needs the layer for what the generators may bring.
    EXPECT_EQ(board->map.mapLayers().back(), NElementLayer::JELLY);
    for (int i = 0; i < 20; ++i) EXPECT_EQ(creator.RollJelly({0, 2}), JELLY_L2);
    // Jelly is rolled apart from the pieces, so its weight of 100 never makes it a drop.
    EXPECT_EQ(Drops(20), (std::set{NORMAL_A}));
}

TEST_F(Generators, TakeTheVariantOfThePlayCountAndWhatEasesIt) {
    Weights({{NORMAL_A, 1}});
    data.creators.push_back({{{NORMAL_B, 1}}, {}, {}, 0, CreatorType::Special});
    data.genPositions = {{0, 2, 0}, {1, 2, 1}};
    const NEraseMapData::ExtraConfig variant{2,
                                             {},
                                             {{{{NORMAL_C, 1}, {NORMAL_D, 1}}, {}, {}, 0, CreatorType::Default},
                                              {{{NORMAL_E, 1}}, {}, {}, 0, CreatorType::Default}}};
    // Only the address is kept, so the variant has to live as long as the drops are made.
    extra.difficultyCfg = &variant;
    extra.defaultDropWeightModify = {{NORMAL_D, 0.0f}};
    Build();
    // The variant puts C and D in place of A, and the factor 0 takes D out again.
    EXPECT_EQ(Drops(30), (std::set{NORMAL_C}));
    // A special creator is not replaced, so E from the variant never shows.
    EXPECT_EQ(Drops(30, {1, 2}), (std::set{NORMAL_B}));
}
