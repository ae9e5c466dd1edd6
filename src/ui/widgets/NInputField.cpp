/*
 * Catches a position beyond the text during the base update, then reports and shows the text as it
 * stands.
 */
#include "ui/widgets/NInputField.h"

#include <stdexcept>

DESCRIBE(NInputField) {}

void NInputField::OnLateUpdate() {
    try {
        InputField::OnLateUpdate();
    } catch (const std::out_of_range&) {
        onChanged.Call(ClassName(), GetText());
        ShowText();
    }
}
