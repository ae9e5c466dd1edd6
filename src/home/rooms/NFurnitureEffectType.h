#pragma once

#include "engine/base/Enum.h"
#include "engine/base/Math.h"
#include "engine/scene/Component.h"

// On the art of a piece of furniture: how it appears in the room, and how strongly it shines.
class NFurnitureEffectType : public Component {
    DESCRIBED(NFurnitureEffectType, Component)

public:
    NESTED_ENUM(NFurEffectType, None, Shining, Bounce, Floor, Wall, Rug, DecoWall, BigFurniture, Window, FirstTime)

    NFurEffectType effectType = NFurEffectType::Shining;
    float highlightBeginFactor = 0.42f, highlightEndFactor = 0.58f;  // its tint while it is selected; 0.5 is neutral
    float highlightFactorForUnfold = 1.15f;                          // of the burst in which it appears
    Color colorForUnfold;
};
