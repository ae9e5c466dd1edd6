/*
 * Builds the quads of a line from cross sections. AddLine makes one section at each point, to both
 * sides along the vector from Side, and joins it to the section before. Neighbouring pieces share
 * a section, which is why they meet at corners. With a picture there is one strip of quads,
 * without one there are three, of which the outer two fade to clear. The quads are appended to
 * those that are already there.
 */
#include "engine/draw/LineShape.h"

#include <algorithm>

constexpr float softness = 0.7f;      // units, about a pixel: how wide the soft sides are
constexpr float longestMiter = 2.5f;  // how far a sharp corner may reach out, in half widths

static Vector2 Way(Vector2 from, Vector2 to) {
    const Vector2 way = to - from;
    const float length = way.Length();
    return length > 0 ? way / length : Vector2{};
}

// From the middle of the line to its left side at a point, so that neighbouring pieces meet without a gap.
static Vector2 Side(std::span<const LinePoint> points, size_t index, bool isClosed) {
    const size_t count = points.size();
    const bool hasBefore = index > 0 || isClosed, hasAfter = index + 1 < count || isClosed;
    const Vector2 at = points[index].place;
    // The count is added before the remainder is taken, as an unsigned index can't go below zero:
    // of 4 points, index 0 finds point 3 before it.
    Vector2 before = hasBefore ? Way(points[(index + count - 1) % count].place, at) : Vector2{};
    Vector2 after = hasAfter ? Way(at, points[(index + 1) % count].place) : Vector2{};
    // An open end, or a point that lies on its neighbour, has no direction on one side and borrows
    // the other.
    if (before == Vector2{}) before = after;
    if (after == Vector2{}) after = before;
    const Vector2 along = Way({}, before + after), side{-along.y, along.x};
    // At a right angle this is 0.71, so the side becomes 1.41 long and both pieces keep their full
    // width. Below 0.4 the limit holds, and the corner reaches no further than 2.5 half widths.
    const float narrowing = side.x * -after.y + side.y * after.x;  // the cosine of half the bend
    return side / std::max(narrowing, 1 / longestMiter);
}

void AddLine(std::vector<Vertex>& quads, std::span<const LinePoint> points, bool isClosed, const Sprite* picture) {
    if (points.size() < 2) return;
    struct Section {
        Vector2 place[4];  // right side to left side
        PackedColor color[4];
    };
    const auto section = [&](size_t index) {
        const LinePoint& point = points[index];
        const Vector2 side = Side(points, index, isClosed);
        const float half = point.width / 2;
        const PackedColor clear(point.color.r, point.color.g, point.color.b, 0);
        if (picture) return Section{{point.place - side * half, point.place + side * half}, {point.color, point.color}};
        // The soft part lies evenly about the true edge: a width of 4 is opaque up to 1.65 from
        // the middle and clear at 2.35.
        const float inner = std::max(half - softness / 2, 0.0f), outer = inner + softness;
        return Section{{point.place - side * outer, point.place - side * inner, point.place + side * inner,
                        point.place + side * outer},
                       {clear, point.color, point.color, clear}};
    };
    const int strips = picture ? 1 : 3;
    const Vector2 low = picture ? picture->uvLowerLeft : Vector2{}, high = picture ? picture->uvUpperRight : Vector2{};
    Section from = section(0);
    // When closed, the bool adds one more round, in which the remainder leads back to point 0.
    for (size_t i = 1; i < points.size() + isClosed; ++i) {
        const Section to = section(i % points.size());
        const float u = Lerp(low.x, high.x, points[i - 1].along);
        // The closing piece ends at the picture's right edge. The first point's own value would
        // run the picture backwards there.
        const float nextU = Lerp(low.x, high.x, i < points.size() ? points[i].along : 1);
        for (int k = 0; k < strips; ++k) {
            quads.push_back({from.place[k], {u, low.y}, from.color[k]});
            quads.push_back({from.place[k + 1], {u, high.y}, from.color[k + 1]});
            quads.push_back({to.place[k + 1], {nextU, high.y}, to.color[k + 1]});
            quads.push_back({to.place[k], {nextU, low.y}, to.color[k]});
        }
        from = to;
    }
}
