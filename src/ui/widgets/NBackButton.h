#pragma once

#include "engine/scene/Component.h"

// Marks the button that the back key presses in a dialog.
class NBackButton : public Component {
    DESCRIBED(NBackButton, Component)

public:
    bool IsValid() const;

private:
    bool onlyWhenVisible = false;  // else the back key finds a hidden button too
};
