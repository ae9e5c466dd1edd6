/*
 * Checks the fixed mappings from an element kind to the goal it counts for, and from a goal to the
 * layer where it is looked up. Both answer NULL_ where there is nothing to count, and also for the
 * end marker COUNT. Decoration areas have mappings of their own.
 */
#include <gtest/gtest.h>

#include "match3/model/NTargetHelper.h"

using E = NElementName;
using T = NLvTarget;
using L = NElementLayer;

TEST(NTargetHelper, MapsKindsToGoals) {
    // Some kinds count for a goal of another name, such as the hat for NORMAL_F. A part like
    // RULERBODY or the connection of a button chain has no goal.
    const std::pair<E, T> cases[]{
        {E::HAT, T::NORMAL_F},
        {E::MOUSE_HOLE, T::MOUSE},
        {E::CANDLE_BOX, T::CANDLE_BOX_CANDLE},
        {E::LINE_V, T::LINE_ERASE},
        {E::RULERBODY, T::NULL_},
        {E::PURPLE_FLOWER_2, T::FLOWER_GROUND},
        {E::PHONE_CHILD, T::PHONE},
        {E::BREAD_MACHINE, T::BREAD},
        {E::COLOR_BOX2, T::COLOR_WOOD},
        {E::ICE_1, T::NULL_},
        {E::BUTTON_CHAIN_5, T::BUTTON_CHAIN},
        {E::BUTTON_CHAIN_CONNECTION_H, T::NULL_},
        {E::NULL_, T::NULL_},
        {E::COUNT, T::NULL_},
    };
    for (const auto& [kind, target] : cases) EXPECT_EQ(NTargetHelper::GetTarget(kind), target) << ToText(kind);
    // A goal of the level need not be one of a decoration area: the bread machine counts for BREAD
    // above and for nothing here.
    EXPECT_EQ(NTargetHelper::GetDecorateTarget(E::BREAD_MACHINE), NDecorationAreaTarget::NULL_);
    EXPECT_EQ(NTargetHelper::GetDecorateTarget(E::ENERGYBOMB_C), NDecorationAreaTarget::ENERGYBOMB);
}

// A kind whose goal is counted on another layer than its own would never be found there.
TEST(NTargetHelper, CountsGoalsOnTheirLayers) {
    const std::pair<T, L> cases[]{{T::FLOWER_GROUND, L::SAND}, {T::COLOR_WOOD, L::WOOD}, {T::ROPE_HEAD, L::ROPE},
                                  {T::BUTTER, L::BUTTER},      {T::HAT, L::NULL_},       {T::GEM, L::OBJECT},
                                  {T::NULL_, L::NULL_},        {T::COUNT, L::NULL_}};
    for (const auto& [target, layer] : cases) EXPECT_EQ(NTargetHelper::GetTargetLayer(target), layer) << ToText(target);
    // Flower ground is looked up on two layers, SAND above and OBJECT as the extra one.
    EXPECT_EQ(NTargetHelper::GetTargetExtraLayer(T::FLOWER_GROUND), L::OBJECT);
    EXPECT_EQ(NTargetHelper::GetDecorateTargetLayer(NDecorationAreaTarget::SPIDER_NET), L::SPIDER_NET);
    EXPECT_EQ(NTargetHelper::GetDecorateTargetLayer(NDecorationAreaTarget::BUSH), L::NULL_);
    EXPECT_TRUE(NTargetHelper::TargetNeedFlyAnim(T::GEM));
    EXPECT_TRUE(NTargetHelper::TargetNeedFlyAnim(T::NORMAL_C));
    EXPECT_FALSE(NTargetHelper::TargetNeedFlyAnim(T::JELLY));
}
