#pragma once

#include "engine/base/Enum.h"
#include "engine/base/Math.h"
#include "engine/scene/Component.h"

// Marks on the art of furniture, which its place reads.

// Where the art wants its place: x and y from the middle of the room.
class NFurnitureInfo : public Component {
    DESCRIBED(NFurnitureInfo, Component)

public:
    Vector3 PositionInfo;
    int Index = 0;
};

// Below the picture of a piece: what moves with the piece stays there, all else is lifted out of it.
class NFurnitureImgTag : public Component {
    DESCRIBED(NFurnitureImgTag, Component)

public:
    NESTED_ENUM(InitedBool, Undefine, True, False)
    InitedBool isAnimImg = InitedBool::Undefine;
};

// On a button of a place: it is only hit where its picture can be seen.
class NFurnitureTag : public Component {
    DESCRIBED(NFurnitureTag, Component)

public:
    bool pixelClick = true;
};
