#pragma once

#include "engine/base/Enum.h"

ENUM(AudioType, None = -1, Music, Sound)

// The scene for which a sound is prepared.
ENUM(WhereAudioPlay, Commom, Lobby, Game, Loading)
