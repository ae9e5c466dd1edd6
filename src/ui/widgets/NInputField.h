#pragma once

#include "engine/ui/InputField.h"

// A field that goes on when what was typed leads beyond the end of its text.
class NInputField : public InputField {
    DESCRIBED(NInputField, InputField)

private:
    void OnLateUpdate() override;
};
