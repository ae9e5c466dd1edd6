#include "runtime/NGameLogic.h"

#include "engine/input/Input.h"
#include "home/story/NIntroManager.h"
#include "ui/dialogs/NUIManager.h"

DESCRIBE(NGameLogic) {}

void NGameLogic::OnUpdate() {
    if (Input::backPressed && !NIntroManager::Instance()->IsIntroRunning) NUIManager::Instance()->OnBackKey();
}
