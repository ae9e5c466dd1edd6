/*
 * Passes what a clip mark calls on, either to the bus as an event or to one of the listed
 * handlers.
 */
#include "ui/widgets/ClipHooks.h"

#include "ui/ViewEvents.h"

DESCRIBE(NAniEventTrigger) { HANDLER(OnTrigger); }
DESCRIBE(NAnimCallDeliver) {
    FIELD(_events);
    HANDLER(CallByIndex);
}

void NAniEventTrigger::OnTrigger(int value) { Send(AniEvent{.valueInt = value}); }

void NAnimCallDeliver::CallByIndex(int index) {
    // Counts from 0; a number outside the list does nothing.
    if (index >= 0 && index < static_cast<int>(_events.size())) _events[index].Call();
}
