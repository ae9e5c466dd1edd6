#pragma once

#include "core/bus/NComponentBase.h"
#include "ui/SoundEvents.h"

// The sound of the button or the switch beside it.
class NPlaySound : public NComponentBase {
    DESCRIBED(NPlaySound, NComponentBase)

private:
    ButtonSound type = ButtonSound::Button;

    void OnWake() override;
};
