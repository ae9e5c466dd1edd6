#pragma once

#include <vector>

#include "engine/ui/Widget.h"

class CanvasGroup;

// Lets the children of its object come in one after the other when a dialog opens. Those that no layout places, such as
// a close button, are there from the start.
class Entrance : public Widget {
    DESCRIBED(Entrance, Widget)

private:
    float after = 0.1f;       // seconds until the first one comes
    float interval = 0.045f;  // between two
    float seconds = 0.24f;    // each takes
    float from = 0.85f;       // its size at first
    int isThere = 0;          // so many of the first children don't take part

    struct Guest {
        Ref<RectTransform> rect;
        Ref<CanvasGroup> group;
        float scale, alpha;  // in the end
    };
    std::vector<Guest> guests;
    float time = 0;

    void OnStart() override;
    void OnUpdate() override;
    void OnDisabled() override;
    void Show() const;
};
