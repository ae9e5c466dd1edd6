/*
 * Writes the seconds left, as the counter gives them, into a text: once from Init, then from a
 * timer. Below one second it shows the end text and calls back.
 */
#include "ui/NCountdownLabel.h"

#include "core/text/Localization.h"
#include "core/text/TimeTextUtils.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"

DESCRIBE(NCountdownLabel) {
    FIELD(CountdownLabel);
    OPTIONAL_FIELD(showsHours);
}

void NCountdownLabel::Init(std::function<int()> newCounter, std::function<void()> newEndCallback, float tick) {
    // Else the timer of an earlier Init would run on beside the new one, both asking the new
    // counter.
    if (timer) timer->Stop();
    counter = std::move(newCounter);
    endCallback = std::move(newEndCallback);
    // Already over: the callback has run within Init, and a countdown that it began keeps its
    // timer.
    if (UpdateCountdown()) return;
    // On the manager's object, so that it also ends on time while the label is hidden.
    timer = &NTimerManager::Instance()->ScheduleTimedCallback(tick, Bind(this, [this] { return UpdateCountdown(); }));
}

bool NCountdownLabel::UpdateCountdown() {
    const int seconds = counter();
    CountdownLabel->SetText(seconds < 1 ? Localization::Translate("TID_CODE_BEGINNER_EVENT_END")
                            : showsHours
                                ? GameUtils::DurationToHMSOrDayHourIfDayLessThan(
                                      seconds, 2, "TID_CODE_WEEKLY_CH_TIME_SHOW", "TID_CODE_TIME_MORE_THAN_ONE_DAY")
                                : GameUtils::DurationToHMSOrDayUnified(seconds));
    if (seconds >= 1) return false;
    if (const auto call = endCallback) call();  // a copy: it may begin another countdown
    return true;
}
