/*
 * Ties a start dialog to its event's countdown and reports shortly after opening that it was
 * shown.
 */
#include "events/framework/NBaseEventStartDialog.h"

#include "core/bus/NEventManager.h"
#include "core/time/BehaviourExt.h"
#include "core/time/NTimerManager.h"
#include "engine/template/TemplateType.h"
#include "events/framework/NEventHelper.h"
#include "home/main/MainButtonEvents.h"
#include "ui/NCountdownLabel.h"

DESCRIBE(NBaseEventStartDialog) { OPTIONAL_FIELD(timeLeft); }

void NBaseEventStartDialog::OnStart() {
    RecordEventStartDialogPopup();
    const auto event = NEventHelper::Instance().Find(ActivityTag());
    // The label is optional and the event may be unknown; without either, the dialog has no
    // countdown and does not close by itself.
    if (timeLeft && event)
        timeLeft->Init(Bind(this, [event] { return event->CountDown(); }), Bind(this, [this] { OnClose(); }));
}

void NBaseEventStartDialog::RecordEventStartDialogPopup() {
    // Copied into the delayed call, because ActivityTag cannot be asked once the dialog is gone.
    const std::string tag = ActivityTag();
    if (tag.empty()) return;
    // On the manager's object: the player may close it at once.
    BehaviourExt::Delay(*NTimerManager::Instance(), 0.1f,
                        [tag] { NEventManager::Instance()->Send(RecordStartDialogPopup{.ActivityTag = tag}); });
}
