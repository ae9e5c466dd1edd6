#pragma once

#include "Loudness.h"
#include "Notes.h"

// Plays a score into memory, with what rings on after its end. Throws RecipeError.
Sound Play(const Score& score);
