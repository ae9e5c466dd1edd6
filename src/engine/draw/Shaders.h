#pragma once

#include <string>
#include <string_view>

// The programs that the graphics device runs for every vertex and pixel, in its own language.
//
// A new effect is one entry of the table in Shaders.cpp: a function that gets the painted colour, multiplied
// by its opacity, and may change it. It reads the material's values as uniforms of the same names; `world` is
// the place in the world, `uv` that in the picture.
namespace shaders {

constexpr int mostVectors = 24;  // of a vector array; COUNT_NAME tells how many were set

bool Exists(std::string_view shader);
std::string VertexCode();
std::string PixelCode(std::string_view shader, int textureCount, bool isMasked);

}  // namespace shaders
