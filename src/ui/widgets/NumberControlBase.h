#pragma once

#include <functional>
#include <string>

#include "engine/scene/Component.h"

class Button;

// A number between a button for more and one for less. Derived classes say on what widget it stands.
class NumberControlBase : public Component {
    DESCRIBED(NumberControlBase, Component)

public:
    std::function<void(int)> OnValueChanged;  // by the buttons

    void Init(int min, int max, int offset);  // and shows the minimum
    int Value() const;                        // 0 for what is no number
    virtual void SetValue(int value);
    void Reset() { SetValue(MiniValue); }

protected:
    int MaxValue = 2147483647, MiniValue = 1, OffsetValue = 1;

    void OnWake() override;
    virtual std::string DisplayValue() const = 0;
    virtual void SetDisplayValue(const std::string& text) = 0;

private:
    Ref<Button> AddButton, MinusButton;
    void Step(int by);
};
