#pragma once

#include "ui/widgets/NumberControlBase.h"

class InputField;
class Text;

// A number that the player changes with two buttons.
class NumberControlWithText : public NumberControlBase {
    DESCRIBED(NumberControlWithText, NumberControlBase)

private:
    Ref<Text> InputValue;
    bool ShowMaxValue = false;  // "3/10"

    std::string DisplayValue() const override;
    void SetDisplayValue(const std::string& text) override;
};

// The same, which can also be typed. What is typed is told as it is, also beyond the bounds.
class NumberControlWithInputField : public NumberControlBase {
    DESCRIBED(NumberControlWithInputField, NumberControlBase)

public:
    void SetValue(int value) override;

private:
    Ref<InputField> InputValue;
    bool _codeChange = false;

    void OnWake() override;
    void OnTyped(const std::string& text);
    std::string DisplayValue() const override;
    void SetDisplayValue(const std::string& text) override;
};
