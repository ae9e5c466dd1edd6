#pragma once

#include "engine/base/Enum.h"

// What starts a story, as its table row numbers it.
ENUM(NStoryTriggerType, GameToHome = 1, FteDone = 2, Beauty = 4, RenameFteDone, NFurSetAfterPreStory, NewRoomUnlocked,
     FurnitureSet, FurnitureShown, Festival, WeeklyOpen, ConstantWinOpen, AllDecorationPlayed,
     FestivalDecorationDoneNotLast, FestivalDecorationDoneLast, FurnitureGroupCount, BlueprintShown,
     FurnitureSetAnimPlayed, NewPlayerLifeTime = 20, Event, MapExplore)
