#pragma once

#include "engine/base/Enum.h"

// What happens at a node of the exploration map. The texts with "__" are for the map's own use: a table row
// may hold them, but they are no jobs. Such names are reserved in C++, hence the list of texts beside.
enum class ENodeInteract : int {
    none,
    use_energy,
    reward,
    unlock_area,
    story,
    unlock_scene_obj,
    score,
    mission,
    progress,
    mission_icon,
    score_start,
    background
};
inline const EnumTexts& EnumTextsOf(ENodeInteract) {
    static const EnumTexts texts("ENodeInteract",
                                 "__none, __use_energy, reward, unlock_area, story, unlock_scene_obj, __score, "
                                 "__mission, __progress, __mission_icon, __score_start, __background");
    return texts;
}

// The cells of the dice board.
ENUM(MonopolyCellType, Group, Again, Random, Pool)

// What a random cell of the dice board can bring.
ENUM(MonopolyEventType, Item, Again)
