/*
 * Holds no number of its own: the shown text is the state, which Value parses and SetValue clamps
 * and writes. The buttons go through Step, which also calls OnValueChanged; SetValue does not.
 */
#include "ui/widgets/NumberControlBase.h"

#include <algorithm>

#include "engine/template/TemplateType.h"
#include "engine/ui/Button.h"

DESCRIBE(NumberControlBase) {
    FIELD(AddButton);
    FIELD(MinusButton);
    FIELD(MaxValue);
    FIELD(MiniValue);
    FIELD(OffsetValue);
}

void NumberControlBase::OnWake() {
    AddButton->onClick.Add(Bind(this, [this] { Step(OffsetValue); }));
    MinusButton->onClick.Add(Bind(this, [this] { Step(-OffsetValue); }));
    SetValue(MiniValue);
}

void NumberControlBase::Init(int min, int max, int offset) {
    MiniValue = min;
    MaxValue = max;
    OffsetValue = offset;
    Reset();
}

int NumberControlBase::Value() const {
    int value = 0;
    return ParseNumber(DisplayValue(), value) ? value : 0;
}

void NumberControlBase::SetValue(int value) {
    // The minimum is applied last, so it wins should the maximum be smaller.
    value = std::max(std::min(value, MaxValue), MiniValue);
    SetDisplayValue(std::to_string(value));
    AddButton->isInteractable = value < MaxValue;
    MinusButton->isInteractable = value > MiniValue;
}

void NumberControlBase::Step(int by) {
    const int value = Value();
    if (by > 0 ? value >= MaxValue : value <= MiniValue) return;
    // Added in 64 bits, as an int could overflow: 2147483646 + 5 becomes 2147483647 with the
    // default maximum.
    SetValue(static_cast<int>(std::min<long long>(static_cast<long long>(value) + by, MaxValue)));
    if (OnValueChanged) OnValueChanged(Value());
}
