#pragma once

#include <string_view>

#include "engine/scene/Component.h"

class NCommonDebugDialog;

// What developers may switch on and off above the running game, each with a key of its own.
class DebugKeys : public Component {
    DESCRIBED(DebugKeys, Component)

public:
    static void Start();                      // from now on the keys are heard
    static int KeyOf(std::string_view name);  // of a tool; 0: there is none

private:
    Ref<NCommonDebugDialog> values;

    void OnUpdate() override;
};
