#pragma once

#include "Loudness.h"
#include "Notes.h"

// A played score as the game gets it: without the silence around it, or as a loop, and as loud as all others.
Sound Mastered(Sound sound, const Score& score);
