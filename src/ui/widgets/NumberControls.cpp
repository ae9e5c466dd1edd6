/*
 * Shows the number of the base class on a label or in an input field. The label may carry the
 * maximum, which must be cut off before parsing. The field also reports text set by code, so a
 * flag tells that from typing.
 */
#include "ui/widgets/NumberControls.h"

#include "engine/template/TemplateType.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"

DESCRIBE(NumberControlWithText) {
    FIELD(InputValue);
    FIELD(ShowMaxValue);
}
DESCRIBE(NumberControlWithInputField) { FIELD(InputValue); }

std::string NumberControlWithText::DisplayValue() const {
    const std::string& text = InputValue->GetText();
    // "3/10" gives "3". Without a slash `find` returns npos, and the whole text stays.
    return ShowMaxValue ? text.substr(0, text.find('/')) : text;
}

void NumberControlWithText::SetDisplayValue(const std::string& text) {
    InputValue->SetText(ShowMaxValue ? Format("{0}/{1}", text, MaxValue) : text);
}

void NumberControlWithInputField::OnWake() {
    InputValue->onChanged.Add(Bind(this, [this](const std::string& text) { OnTyped(text); }));
    NumberControlBase::OnWake();
}

void NumberControlWithInputField::SetValue(int value) {
    // While this is set OnTyped ignores the field; otherwise one press of a button would call
    // OnValueChanged twice.
    _codeChange = true;
    NumberControlBase::SetValue(value);
    _codeChange = false;  // a field that shows this number already tells no change
}

void NumberControlWithInputField::OnTyped(const std::string& text) {
    if (_codeChange) return;
    int value = 0;
    // Text that does not parse is replaced by the minimum, which the callback then gets.
    if (!ParseNumber(text, value)) Reset();
    if (OnValueChanged) OnValueChanged(Value());
}

std::string NumberControlWithInputField::DisplayValue() const { return InputValue->GetText(); }
void NumberControlWithInputField::SetDisplayValue(const std::string& text) { InputValue->SetText(text); }
