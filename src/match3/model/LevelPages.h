#pragma once

#include <memory>
#include <vector>

struct NEraseMapData;

// The pages of a level in play order; the last one is the main page.
using LevelPages = std::vector<std::shared_ptr<const NEraseMapData>>;
