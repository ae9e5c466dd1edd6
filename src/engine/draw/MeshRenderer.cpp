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
    Vector2 low{1e30f, 1e30f}, high = -low;
    for (const Vertex& vertex : vertices) {
        const Vector2 at = transform().LocalToWorld(vertex.position);
        low = {std::min(low.x, at.x), std::min(low.y, at.y)};
        high = {std::max(high.x, at.x), std::max(high.y, at.y)};
    }
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

void MeshRenderer::Draw(DrawList& list) {
    const Paint paint{texture.Get(), material.Get(), color};
    if (indices.empty())
        list.AddQuads(vertices, transform().ToWorld(), paint);
    else
        list.AddTriangles(vertices, indices, transform().ToWorld(), paint);
}
