#pragma once

#include <string>
#include <vector>

#include "Shapes.h"

struct NamedSprite;

// A PNG file that shows all sprites with their names, on light and dark ground.
std::string DrawSheet(const std::vector<NamedSprite>& sprites, const std::vector<FontFile>& fonts);
