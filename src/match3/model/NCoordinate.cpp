/*
 * Turns cells into text, JSON and board positions, and compares or merges them on the grid. None
 * of it checks that a cell lies on a page.
 */
#include "match3/model/NCoordinate.h"

#include "engine/base/Json.h"
#include "engine/base/Text.h"
#include "match3/model/NEraseDefine.h"

std::string NCoordinate::ToString() const { return Format("<{0},{1}>", x, y); }

JsonNode NCoordinate::Serialize() const {
    auto node = JsonNode::Array();
    node.Add(x);
    node.Add(y);
    return node;
}

Vector2 NCoordinate::ToMapPosition() const {
    // The half moves from the cell's corner to its centre: <2,5> lies at 2.5 and 5.5 cell sizes.
    return Vector2{x + 0.5f, y + 0.5f} * static_cast<float>(NEraseDefine::CELL_SIZE);
}

// Ignores distance, so <2,5> to <6,5> is RIGHT; equal cells give NONE.
NDirection NCoordinate::MakeDirection(NCoordinate from, NCoordinate to) {
    auto d = NDirection::NONE;
    if (to.y > from.y) d |= NDirection::TOP;
    if (to.y < from.y) d |= NDirection::BOTTOM;
    if (to.x < from.x) d |= NDirection::LEFT;
    if (to.x > from.x) d |= NDirection::RIGHT;
    return d;
}

NMapArea NMapArea::Combine(const NMapArea& a, const NMapArea& b) {
    NMapArea area;
    area.leftBottom = {std::min(a.leftBottom.x, b.leftBottom.x), std::min(a.leftBottom.y, b.leftBottom.y)};
    area.rightTop = {std::max(a.rightTop.x, b.rightTop.x), std::max(a.rightTop.y, b.rightTop.y)};
    return area;
}
