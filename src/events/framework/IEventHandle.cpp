/*
 * Answers the common questions about a timed event from what its module supplies, chiefly its tag,
 * event id and state, with the help of the event table and the activity helpers.
 */
#include "events/framework/IEventHandle.h"

#include "events/framework/NActivityHelper.h"
#include "events/framework/NEventHelper.h"
#include "runtime/NGameRuntime.h"
#include "userdata/NUserData.h"
#include "userdata/framework/NDialogPopupEventData.h"

int IEventHandle::CurrentRun() const { return NActivityHelper::GetLoopActivityUniqueId(ActivityTag()); }

TableRow<NTableEvent> IEventHandle::EventRow() const { return NTableManager::GetEventByID(CurrentEventId()); }
std::string IEventHandle::BundlePath() const { return NEventHelper::GetBundlePath(CurrentEventId()); }
bool IEventHandle::IsBundleReady() const { return EventRow() && NEventHelper::IsEventResReady(CurrentEventId()); }
int IEventHandle::CountDown() const {
    // A run that only waits for the player counts as over, so TakesPoints refuses points as well.
    return IsEventSettling() ? 0 : NActivityHelper::GetActivityEndCountdown(CurrentEventId());
}
bool IEventHandle::TakesPoints() const { return IsEventRunning() && CountDown() > 0; }
bool IEventHandle::WasPresented() const {
    const std::string tag = ActivityTag();
    // The run's number is part of the question, so a new run counts as not yet presented.
    return NGameRuntime::UserData()->DialogPopupEventData().IsEventDialogPopup(tag, NumberText(CurrentRun()));
}
