/*
 * Turns a row of points, or the places an object has passed, into quads for the draw list. Both
 * Draw methods give each point its width, colour and part of the way, let AddLine shape the quads
 * and add them with the sprite's texture and the material. A line takes the part from a point's
 * index, a trail from a place's age. The trail's places are gathered and forgotten in
 * OnLateUpdate, and Draw only reads them.
 */
#include "engine/draw/LineRenderer.h"

#include <algorithm>

#include "engine/draw/DrawTemplates.h"
#include "engine/draw/LineShape.h"
#include "engine/scene/Time.h"
#include "engine/scene/Transform.h"

DESCRIBE(LineRenderer) {
    OPTIONAL_FIELD(isInWorld);
    OPTIONAL_FIELD(isClosed);
    OPTIONAL_FIELD(startWidth);
    OPTIONAL_FIELD(endWidth);
    OPTIONAL_FIELD(startColor);
    OPTIONAL_FIELD(endColor);
    OPTIONAL_FIELD(sprite);
}
DESCRIBE(TrailRenderer) {
    OPTIONAL_FIELD(lifetime);
    OPTIONAL_FIELD(startWidth);
    OPTIONAL_FIELD(endWidth);
    OPTIONAL_FIELD(startColor);
    OPTIONAL_FIELD(endColor);
    OPTIONAL_FIELD(sprite);
    OPTIONAL_FIELD(isEmitting);
}

void LineRenderer::Draw(DrawList& list) {
    std::vector<LinePoint> line;
    // A closed line has one more piece, from the last point to the first. Four points are at 0,
    // 1/3, 2/3 and 1 when open, and at 0, 0.25, 0.5 and 0.75 when closed.
    const float last = static_cast<float>(points.size()) - (isClosed ? 0 : 1);
    for (size_t i = 0; i < points.size(); ++i) {
        const float part = last > 0 ? static_cast<float>(i) / last : 0;
        line.push_back({points[i], Lerp(startWidth, endWidth, part), Lerp(startColor, endColor, part), part});
    }
    std::vector<Vertex> quads;
    AddLine(quads, line, isClosed, sprite.Get());
    list.AddQuads(quads, isInWorld ? Matrix{} : transform().ToWorld(),
                  {sprite ? sprite->texture.Get() : nullptr, material.Get()});
}

void TrailRenderer::OnLateUpdate() {
    std::erase_if(places, [this](const Place& place) { return place.time < Time::now - lifetime; });
    const Vector2 here = transform().Position();
    if (isEmitting && (places.empty() || (here - places.back().at).Length() >= shortestStep))
        places.push_back({here, Time::now});
}

void TrailRenderer::Draw(DrawList& list) {
    std::vector<LinePoint> line;
    // The places are in the world already and the quads get no matrix, so the object's scale has
    // to reach the widths here.
    const float scale = Vector2(transform().ToWorld().up).Length();
    const auto add = [&](Vector2 at, double time) {
        if (!line.empty() && line.back().place == at) return;
        const float part = lifetime > 0 ? std::clamp(static_cast<float>((Time::now - time) / lifetime), 0.0f, 1.0f) : 1;
        line.push_back({at, Lerp(startWidth, endWidth, part) * scale, Lerp(startColor, endColor, part), part});
    };
    // The object itself comes first, since the newest place it kept may lie almost shortestStep
    // behind it. From there the places go back in time, so that the part grows towards the end.
    if (isEmitting) add(transform().Position(), Time::now);
    for (auto place = places.rbegin(); place != places.rend(); ++place) add(place->at, place->time);
    std::vector<Vertex> quads;
    AddLine(quads, line, false, sprite.Get());
    list.AddQuads(quads, {}, {sprite ? sprite->texture.Get() : nullptr, material.Get()});
}
