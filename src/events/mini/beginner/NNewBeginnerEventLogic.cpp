/*
 * Starts the two first events when their turn comes in the row of popups, and gives both the same
 * end.
 */
#include "events/mini/beginner/NNewBeginnerEventLogic.h"

#include "engine/base/Log.h"
#include "events/framework/ActivityEvents.h"
#include "events/mini/beginner/NNewBeginnerEventHelper.h"
#include "home/main/PopEvents.h"
#include "runtime/NGameRuntime.h"
#include "userdata/NUserData.h"
#include "userdata/framework/NCalenderData.h"

DESCRIBE(NNewBeginnerEventLogic) {}

using Helper = NNewBeginnerEventHelper;

void NNewBeginnerEventLogic::registerEvents() { Listen(&NNewBeginnerEventLogic::OnPop); }

// The first one begins once: whoever has its chest may have ended both.
void NNewBeginnerEventLogic::OnPop(const TryPopDialog& event) {
    if (event.eventType != PopEvent::new_beginner_event) return;
    // Answers with no dialog before the checks, so that each return below leaves the request
    // answered.
    event.trigger({});
    if (!Helper::IsFeatureEnabled() || Helper::IsFinished()) return;
    auto user = NGameRuntime::UserData();
    auto& calendar = user->calenderData();
    const auto begin = [&](int eventId) {
        LogInfo("<NewBeginner> event {0}: {1} seconds", eventId, Helper::EndCountdown());
        calendar.RunBeginnerEvent(eventId, Helper::EndCountdown());
        Send<ForceUpdateActivityState>();
    };
    if (user->NewBeginnerEventEndTime() < 1 && Helper::ReachOpenLevel(Helper::BeatLevelId, user->GetLevel())) {
        // The end must be stored first: begin takes its duration from EndCountdown, which reads
        // it.
        user->SetNewBeginnerEventEndTime(Helper::CalculateEndTime());
        begin(Helper::BeatLevelId);
    }
    // With 10800 seconds left it still starts, with 10799 no more. Before the first event the
    // countdown is below 0, which keeps this one back as well.
    if (Helper::ReachOpenLevel(Helper::ConstantWinId, user->GetLevel()) &&
        !calendar.IsEventRunning(Helper::ConstantWinId, false) && Helper::EndCountdown() >= Helper::ConstantWinMinTime)
        begin(Helper::ConstantWinId);
}
