#pragma once

#include <functional>
#include <string>

#include "engine/scene/Component.h"

// The stack of open dialogs. It opens none yet; the log tells which one was wanted.
class NUIManager {
public:
    // `bundle`: the event whose own dialog of that name is preferred. None when there is no such dialog.
    static Ref<Component> PushDialog(const std::string& name, const std::string& bundle = {});
    static void PushDialogIfNotExist(const std::string& name);

    static inline std::function<Ref<Component>(const std::string& name)> make;  // by whoever knows the dialogs
};
