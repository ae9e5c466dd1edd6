#pragma once

#include <optional>

#include "engine/base/Math.h"
#include "engine/scene/SceneObject.h"

// Where the game leads somebody who has never seen it: what a lesson lights up, where a hand points, what goes on with
// a story, and else the green button.
struct Lead {
    enum class Kind {
        Tap,
        Move,
        Type
    };  // Move: in a level, to a player's own liking. Type: into a field, behind a tap
    Kind kind = Kind::Tap;
    Vector2 from, to;              // in pixels from the lower left; a finger moves when they differ
    bool isIntoNextLevel = false;  // nothing is left to do at home

    // None while something is on its way. Who has been waiting long without a hint plays on.
    static std::optional<Lead> Find(bool hasWaitedLong);
    // He pays no money, and who has too few gems is led to where they cost some.
    static bool CostsMoney(const Ref<SceneObject>& button);
};
