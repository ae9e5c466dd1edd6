#pragma once

#include <vector>

#include "engine/ui/Layout.h"

// Places a layout, and spaces its children, by how many there are.
class NLayoutOffsetByChildCount : public Widget {
    DESCRIBED(NLayoutOffsetByChildCount, Widget)

public:
    void Refresh();  // after children came or left

private:
    std::vector<Vector2> offset, spaces;  // for 1, 2, 3 ... children; the last entry only ends the list
    Ref<LayoutGroup> Layout;              // none: that of its own object
    Ref<RectTransform> rectTrans;
    Vector2 originPos;

    void OnWake() override;
};
