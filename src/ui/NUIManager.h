#pragma once

#include <string>

// The stack of open dialogs. It opens none yet; the log tells which one was wanted.
class NUIManager {
public:
    static void PushDialog(const std::string& name);
    static void PushDialogIfNotExist(const std::string& name);
};
