#pragma once

#include <string>
#include <vector>

struct NamedSprite;

// A PNG file that shows all sprites with their names, on light and dark ground.
std::string DrawSheet(const std::vector<NamedSprite>& sprites, const std::string& font);
