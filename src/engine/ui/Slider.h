#pragma once

#include "engine/ui/Button.h"

// A value that the player drags along the longer side of the rectangle. Not interactable, it is a progress bar.
class Slider : public Selectable, public PointerDragHandler {
    DESCRIBED(Slider, Selectable)

public:
    Slider() { pressDepth = 0; }

    Ref<RectTransform> bar;     // reaches from the start to the value
    Ref<RectTransform> handle;  // its middle lies at the value, in parts of the rectangle around it
    float minValue = 0, maxValue = 1;
    bool isWhole = false;

    float GetValue() const { return value; }
    void SetValue(float newValue);
    float NormalizedValue() const;
    Listeners<float> onChanged;

    void OnPointerDown(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnFieldsSet() override;
    void OnEnabled() override;  // only now its longer side may be known

private:
    float value = 0;
    void Show() const;
    void Follow(const PointerEvent& event);
};
