/*
 * Hands a shape's vertices to the draw list with the object's matrix, as quads or as indexed
 * triangles, and measures them in the world.
 */
#include "engine/draw/MeshRenderer.h"

#include <algorithm>

#include "engine/draw/DrawTemplates.h"
#include "engine/scene/Transform.h"

DESCRIBE(MeshRenderer) {
    OPTIONAL_FIELD(texture);
    OPTIONAL_FIELD(color);
}

Rect MeshRenderer::Bounds() const {
    const Vector2 own = transform().Position();
    if (vertices.empty()) return {own.x, own.y, 0, 0};
    Extent extent;
    // Each point is taken to the world before measuring, so that the area fits a turned object
    // closely.
    for (const Vertex& vertex : vertices) extent.Add(transform().LocalToWorld(vertex.position));
    return extent.Area();
}

void MeshRenderer::Draw(DrawList& list) {
    const Paint paint{texture.Get(), material.Get(), color};
    if (indices.empty())
        list.AddQuads(vertices, transform().ToWorld(), paint);
    else
        list.AddTriangles(vertices, indices, transform().ToWorld(), paint);
}
