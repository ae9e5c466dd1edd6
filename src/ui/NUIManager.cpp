/*
 * Logs each wanted dialog and has `make` build it; while that is unset, there is none.
 */
#include "ui/NUIManager.h"

#include "engine/base/Log.h"

Ref<Component> NUIManager::PushDialog(const std::string& name, const std::string&) {
    LogInfo("Push: {0}", name);
    return make ? make(name) : nullptr;
}

void NUIManager::PushDialogIfNotExist(const std::string& name) { PushDialog(name); }
