/*
 * Keeps an offer's button up to date: Refresh, which the subclass supplies, runs once at the start
 * and then from a timer, and sets the label and the look through ShowTime and SetUrgent.
 */
#include "events/shop/NOfferButton.h"

#include <utility>

#include "core/text/TimeTextUtils.h"
#include "core/time/NTimerManager.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "runtime/TextUtils.h"

DESCRIBE(NOfferButton) {
    FIELD(icon);
    FIELD(label);
    OPTIONAL_FIELD(FxObj);
}

void NOfferButton::OnStart() {
    Refresh();
    // On the manager's object: a hidden button has to come back.
    NTimerManager::Instance()->ScheduleTimedCallback(1, Bind(this, [this] {
                                                         Refresh();
                                                         return false;
                                                     }));
}

void NOfferButton::ShowTime(int seconds) {
    // Zero and negative times both read as finished.
    label->SetText(seconds > 0 ? GameUtils::DurationToHMSOrDayUnified(seconds)
                               : GameUtils::Localization("TID_CODE_EVENT_FINISHED"));
}

void NOfferButton::SetUrgent(bool is) {
    // Only a change gets past here, so repeated calls from Refresh don't restart the animation.
    if (std::exchange(isUrgent, is) == is) return;
    if (FxObj) FxObj->SetActive(is);
    PlayAnimation(is ? "urgent" : "idle");
}
