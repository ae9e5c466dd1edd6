/*
 * Remembers for each activity the last run whose dialog was shown. A dialog counts as shown only
 * if the stored run equals the one asked about, so a new run needs no cleaning up.
 * TransferOldVersionData fills the record once.
 */
#include "userdata/framework/NDialogPopupEventData.h"

#include "engine/base/Log.h"
#include "events/framework/NActivityHelper.h"
#include "events/framework/NEventHelper.h"
#include "tables/EventTables.h"

DESCRIBE(NDialogPopupEventData) {
    SAVED(_oldVersionDataTransfer);
    SAVED(_triggerDialogMap);
}

bool NDialogPopupEventData::IsEventDialogPopup(std::string_view activityTag, std::string_view activityUniqueId) const {
    const auto shown = _triggerDialogMap.Find(activityTag);
    return shown && *shown == activityUniqueId;
}

void NDialogPopupEventData::SaveEventDialogPopup(std::string_view activityTag, std::string_view activityUniqueId) {
    // One run is kept for each activity: a new one overwrites the old, which then counts as not
    // shown.
    Store(_triggerDialogMap[activityTag], activityUniqueId);
}

void NDialogPopupEventData::DeleteEventDialogPopup(std::string_view activityTag) {
    _triggerDialogMap.Remove(activityTag);
    NotifyDataChange();
}

void NDialogPopupEventData::TransferOldVersionData() {
    if (_oldVersionDataTransfer) return;
    for (const auto& event : NTableManager::GetEvent().entries()) {
        // Locked events are left out, so their dialog still counts as not shown when they unlock
        // later.
        if (event.Icon.empty() || !NActivityHelper::IsActivityRunning(event.Id) ||
            !NActivityHelper::IsActivityIdUnlock(event.Id))
            continue;
        const std::string run = NEventHelper::Instance().RunOf(event.Type);
        LogInfo("<ButtonAnim> Transfer: ActivityTag {0}, UniqueId {1}!", event.Type, run);
        SaveEventDialogPopup(event.Type, run);
    }
    // Set after the loop, even if no event qualified, so events that start later are not marked by
    // a second pass.
    Store(_oldVersionDataTransfer, true);
}
