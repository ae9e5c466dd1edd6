/*
 * Shows or hides the button that leads to the path of beginner events, and opens that path on a
 * tap. UpdateStatus reads the saved progress anew each time, at the start and from a timer, so no
 * other code has to tell the icon about a change.
 */
#include "events/mini/beginner/NBeginnerEventIcon.h"

#include "core/time/NTimerManager.h"
#include "engine/template/TemplateType.h"
#include "events/mini/beginner/NBeginnerEventHelper.h"
#include "events/mini/beginner/NBeginnerEventLogic.h"
#include "home/main/MainEvents.h"
#include "runtime/NGameRuntime.h"
#include "tables/EventTables.h"
#include "userdata/NUserData.h"
#include "userdata/mini/NBeginnerEventData.h"
#include "userdata/queries/Events.h"

DESCRIBE(NBeginnerEventIcon) { HANDLER(OnClick); }

void NBeginnerEventIcon::OnStart() {
    // Scheduled on the manager's object and not on the icon's own, which UpdateStatus may switch
    // off.
    NTimerManager::ScheduleTimedCallback(NTimerManager::Instance()->sceneObject(), 1, Bind(this, [this] {
                                             UpdateStatus();
                                             return false;
                                         }));
    UpdateStatus();
}

void NBeginnerEventIcon::UpdateStatus() {
    using Helper = NBeginnerEventHelper;
    const auto& data = NGameRuntime::UserData()->beginnerEventData();
    const auto events = Helper::ShownEvents();
    // ShownEvents leaves out the first row, so the button waits for the first event that the path
    // shows. The check for an empty list must come before front().
    const bool hasBegun =
        !events.empty() && Helper::GetBeginnerEventState(events.front()->Id) != NActivityState::NotYetCome;
    // Passing all events isn't enough: the button stays until the final reward is claimed, too.
    const bool isOver = data.IsAllPassed() && Helper::IsRewardClaimed();
    sceneObject().SetActive(hasBegun && !isOver && NGameTableTools::IsSupportBeginnerEvent());
}

void NBeginnerEventIcon::OnClick() {
    Send(CheckMainDialogMenu());
    NGameRuntime::GetLogic<NBeginnerEventLogic>()->ShowBeginnerEventDialog(false);
}
