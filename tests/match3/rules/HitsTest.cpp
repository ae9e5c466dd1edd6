#include <gtest/gtest.h>

#include "match3/model/RuleTables.h"
#include "match3/rules/TestField.h"

using enum NElementName;

// What hits do to the obstacles, by the rule book of the game.

static constexpr NCoordinate middle{3, 3};

TEST(Hits, WearDownEveryObstacle) {
    struct Case {
        NElementName name;
        int blasts, matches;  // that it takes when they hit it or take place beside it; 0: it stays
        std::string_view param = {};
    };
    static constexpr Case cases[]{
        {NORMAL_F, 1, 0},
        {BALLOON, 1, 1},
        {BALL, 1, 1},
        {COIN, 1, 1},
        {GEM, 1, 1},
        {TIRE_L2, 2, 2},
        {HANOI_L3, 3, 3},
        {STATUE_3, 3, 3},
        {JAM_BAG3, 3, 3},
        {SPREAD_SAND_JAR2, 2, 2},
        {CONCH3, 3, 3},
        {JAR_2, 2, 2},
        {PURPLE_FLOWER_2, 2, 2},
        {FISHCAN2, 2, 0},
        {FISHCAN1, 1, 1},
        {MATCH_BOMB, 1, 0},
        {PAW, 1, 0},
        {STONE_L2, 2, 2},
        {BULB_2, 2, 2},
        {COLLECTION2_GEN2, 2, 2},
        {GIFT_BOX3, 3, 3},
        {DISH, 4, 4},
        {RAINBOW_CAKE, 3, 0, "456"},
        {JEWELRY_BOX2, 2, 2},
        {BUTTON_CHAIN_5, 5, 5},
        {LAMP_CHAIN_2, 1, 1},
        {STRONGBOX, 5, 5},
        {BUSH5, 5, 5},
        {SCULPTURE3, 3, 3},
        {CUPBOARD_2, 11, 11},
        {TOYBOX5, 5, 5},
        {CANDLE_BOX, 8, 8},
        {CIRRUS_L3, 3, 0},
        {JELLY_L3, 3, 3},
        {ICE_2, 2, 2},
        {WOOD_4, 4, 4},
        {COLOR_BOX3, 3, 0, "6"},
        {BUTTER, 1, 1},
        {BUBBLE, 1, 0},
        {SAND_L3, 3, 0},
        {SPREAD_SAND, 1, 0},
        {FLOWER_GROUND, 1, 0},
        {BREAD_MACHINE, 0, 0},
        {BUBBLE_MACHINE, 0, 0},
        {ICEBERG, 0, 0},
        {COLLECTION1, 0, 0},
        {ENERGYBOMB_A, 0, 0},
        {FLAP, 0, 0, "True"},
        {HAT, 0, 0},
    };
    for (const auto& c : cases)
        for (const bool isBlast : {true, false}) {
            SCOPED_TRACE(ToText(c.name) + (isBlast ? " hit" : " beside a match"));
            auto data = Field::Page();
            const auto layer = NTableManager::GetM3ElementByID(c.name)->Layer;
            Put(data, middle, c.name, c.param);
            Field field(data);
            int hits = 0;
            while (field.At(3, 3, layer) && hits < 15) {
                // Planes weigh hits before they fly. Nothing of that may stay.
                field.Forecast(isBlast ? MsgName::LINE_ERASE : MsgName::NEIGHBOR_NOTIFY, middle);
                field.Send(isBlast ? MsgName::LINE_ERASE : MsgName::NEIGHBOR_NOTIFY, middle);
                ++hits;
            }
            EXPECT_EQ(field.At(3, 3, layer) ? 0 : hits, isBlast ? c.blasts : c.matches);
        }
}

TEST(Hits, SpareWhatIsCovered) {
    for (NElementName cover :
         {STONE_L2, BULB_2, STRONGBOX, CIRRUS_L2, JELLY_L2, ICE_2, WOOD_2, COLOR_BOX2, ROPE_BODY}) {
        SCOPED_TRACE(ToText(cover));
        auto data = Field::Page();
        Put(data, middle, cover);
        Put(data, middle, SAND_L1);
        Put(data, {3, 2}, BOMB);
        Field field(data);
        field.Send(MsgName::LINE_ERASE, {3, 2});
        EXPECT_TRUE(field.At(3, 3, NElementLayer::SAND));
        EXPECT_FALSE(field.At(2, 3));
    }
}

// Where two tables speak of the same thing, they agree.
TEST(Hits, TheRuleBookFitsThePieces) {
    for (const auto& row : (LoadRuleTables(), NTableManager::GetM3Element().entries())) {
        const auto answer = [&row](MsgName msg) { return RuleTables::MsgAction(row.Group, msg); };
        if (answer(MsgName::EMPTY).empty()) continue;  // bubbles, the ground, and kinds that no level has
        SCOPED_TRACE(ToText(row.Id));
        // Bonus time sets off every special that is not frozen, until none is left.
        if (row.Layer < NElementLayer::OBJECT && row.Frozen != 1) EXPECT_EQ(answer(MsgName::BONUS_TIME), "");
        // Jam goes where the board says that it may, and what shields the ground takes no hit for it.
        EXPECT_EQ(answer(MsgName::CREATE_JAM).empty(), row.SpreadJam == 1);
        if (!answer(MsgName::LINE_ERASE).empty())
            EXPECT_EQ(answer(MsgName::OTHER_LEVEL_NOTIFY).empty(), row.PassSameLevelMsg == 1);
    }
}
