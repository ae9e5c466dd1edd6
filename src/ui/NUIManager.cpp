#include "ui/NUIManager.h"

#include "engine/base/Log.h"

void NUIManager::PushDialog(const std::string& name) { LogInfo("Push: {0}", name); }
void NUIManager::PushDialogIfNotExist(const std::string& name) { PushDialog(name); }
