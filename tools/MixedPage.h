#pragma once

#include "match3/model/NEraseMapData.h"

// A page on which obstacles of all kinds lie together as no designer would put them: under covers, across the edges of
// areas, at worm holes. The same seed gives the same page.
NEraseMapData MixedPage(int seed);
