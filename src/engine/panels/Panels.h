#pragma once

#include <string>
#include <vector>

#include "engine/ui/Overlay.h"

class Panel;

// Shows all panels, and knows their controls by their labels for those who operate them from outside.
class Panels : public Overlay {
public:
    struct Control {
        std::string label;
        std::string value;  // what a field holds; "on" for a switch that is on and for what is chosen
        Rect area;          // in pixels from the lower left corner of the screen
        bool isEnabled = true, isVisible = true;  // in no list that is scrolled elsewhere
        bool isText = false;                      // nothing to press
        const void* window = nullptr;
    };
    // Those of the last frame in the order in which they were drawn.
    static std::vector<Control> Controls();
    static bool IsReachable(const Control& control);  // nothing lies above it
    static void ScrollTo(size_t control);             // in the next frame

    void Operate() override;
    bool Covers(Vector2 screenPoint) const override;
    void Draw(DrawList& list) override;

private:
    friend class Panel;
    static std::vector<Panel*>& All();
};
