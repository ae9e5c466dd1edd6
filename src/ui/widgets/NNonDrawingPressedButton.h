#pragma once

#include <functional>

#include "engine/ui/Button.h"

// A button without a look of its own. Under the finger it plays the clip "button_press" of its object.
class NNonDrawingPressedButton : public Button {
    DESCRIBED(NNonDrawingPressedButton, Button)

public:
    std::function<void()> pressedCallback;  // does something else instead

    void OnPointerDown(const PointerEvent& event) override;

private:
    void OnWake() override;
    void OnDisabled() override;
};
