/*
 * Collects lines during a frame and turns them into thin quads in a pass of their own for the main
 * camera; that pass has no background, so the picture below stays.
 */
#include "engine/draw/FrameLines.h"

#include <vector>

#include "engine/draw/Camera.h"
#include "engine/draw/LineShape.h"
#include "engine/scene/Time.h"
#include "engine/window/Screen.h"

struct FrameLine {
    Vector2 from, to;
    PackedColor color;
};
static std::vector<FrameLine> lines;
static decltype(Time::frame) frame = 0;  // in which they were added

void FrameLines::Add(const Vector3& from, const Vector3& to, const Color& color) {
    // The first line of a new frame sees the old number here and throws the old lines out.
    if (std::exchange(frame, Time::frame) != Time::frame) lines.clear();
    lines.push_back({from, to, color});
}

void FrameLines::Draw(DrawList& list) {
    if (lines.empty() || frame != Time::frame) return;
    View view = Camera::MainView();
    view.background.reset();
    list.Begin(view);
    // 1.5 canvas units in world size: with a view 10 high and a canvas of 1000 it is 0.015.
    const float width = 1.5f * view.size.y / Screen::CanvasSize().y;
    std::vector<Vertex> quads;
    for (const auto& [from, to, color] : lines) {
        const LinePoint points[]{{from, width, color}, {to, width, color}};
        AddLine(quads, points, false, nullptr);
    }
    list.AddQuads(quads, {}, {});
}
