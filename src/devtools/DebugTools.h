#pragma once

#include <string_view>

#include "engine/scene/Component.h"

// What developers may switch on and off above the running game, each with a key of its own.
class DebugTools : public Component {
    DESCRIBED(DebugTools, Component)

public:
    static void Start();                        // from now on the keys are heard
    static bool Toggle(std::string_view name);  // false: there is no such tool

private:
    void OnUpdate() override;
};
