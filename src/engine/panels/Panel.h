#pragma once

#include "engine/scene/Component.h"

// Controls for developers above all that the game shows. They are drawn and answered anew in every frame: see
// Controls.h. A panel shows while its component is active and enabled; a later one lies above.
class Panel : public Component {
    DESCRIBED(Panel, Component)

public:
    Panel();
    ~Panel() override;

protected:
    friend class Panels;
    virtual void OnPanel() = 0;  // before the interface gets its touches; an error ends only this frame of it
};
