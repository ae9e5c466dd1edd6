#pragma once

#include "core/bus/NComponentBase.h"

class Button;

// Rests the button beside it for a while after each click.
class NButtonCoolDown : public NComponentBase {
    DESCRIBED(NButtonCoolDown, NComponentBase)

private:
    float cdTime = 1;  // seconds

    void OnStart() override;
    void OnEnabled() override;
    Routine CoolDown(Ref<Button> button);
};
