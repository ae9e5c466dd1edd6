#pragma once

#include <vector>

#include "engine/draw/DrawList.h"
#include "engine/draw/Renderer.h"

// A shape made at run time. Its points, colours and texture places may change at any moment.
class MeshRenderer : public Renderer {
    DESCRIBED(MeshRenderer, Renderer)

public:
    std::vector<Vertex> vertices;   // in the object's own space
    std::vector<uint16_t> indices;  // three for each triangle; none: every four vertices are a quad
    Ref<Texture> texture;           // all of it: recipes give a picture one of its own with "alone"
    Color color;

    Rect Bounds() const;  // in the world
    void Draw(DrawList& list) override;
};
