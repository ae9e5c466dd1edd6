#include "events/framework/NBaseEventStartDialog.h"

#include "core/bus/NEventManager.h"
#include "core/time/BehaviourExt.h"
#include "core/time/NTimerManager.h"
#include "home/main/MainButtonEvents.h"

DESCRIBE(NBaseEventStartDialog) {}

void NBaseEventStartDialog::OnStart() { RecordEventStartDialogPopup(); }

void NBaseEventStartDialog::RecordEventStartDialogPopup() {
    const std::string tag = ActivityTag();
    if (tag.empty()) return;
    // On the manager's object: the player may close it at once.
    BehaviourExt::Delay(*NTimerManager::Instance(), 0.1f,
                        [tag] { NEventManager::Instance()->Send(RecordStartDialogPopup{.ActivityTag = tag}); });
}
