#pragma once

#include "engine/base/Object.h"

class Image;

// What several dialogs of the season pass show of it.
void ShowPortraitOfPass(const Ref<Image>& avatar, const Ref<Image>& frame);  // among its rewards, where there is one
bool HasMorePlanes();                                                        // its holders get more energy planes
