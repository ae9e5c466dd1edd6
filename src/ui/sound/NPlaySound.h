#pragma once

#include "core/bus/NComponentBase.h"
#include "ui/SoundEvents.h"

// Every button and switch sounds when it is tapped. With this beside it, it has another sound, or none.
class NPlaySound : public NComponentBase {
    DESCRIBED(NPlaySound, NComponentBase)

public:
    ButtonSound type = ButtonSound::Button;
};
