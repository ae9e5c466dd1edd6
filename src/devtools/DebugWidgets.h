#pragma once

#include <functional>
#include <string>

// Controls for developers that a part of the game can add to their panel.
struct DebugWidgets {
    virtual ~DebugWidgets() = default;
    // The text is told once the editing ends.
    virtual void AddField(const std::string& name, const std::string& value,
                          std::function<void(const std::string&)> onEndEdit) = 0;
};
