#pragma once

#include "engine/draw/Pixels.h"

class RenderTexture;
class SceneObject;

namespace GameUtils {

// A picture, at any size, of an object of the interface and of all that stands on it, whatever covers it on the screen.
// All of its rectangle is seen. Empty without a graphics device.
Pixels Photograph(SceneObject& object, int width, int height);
bool Photograph(SceneObject& object, RenderTexture& film);

}  // namespace GameUtils
