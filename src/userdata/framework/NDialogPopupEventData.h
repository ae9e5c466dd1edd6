#pragma once

#include "userdata/UserRecord.h"

// The first dialogs of events that were shown, so that each run shows its own only once. The buttons of the events
// appear after that.
class NDialogPopupEventData : public UserRecord {
    DESCRIBED(NDialogPopupEventData, UserRecord)

public:
    using UserRecord::UserRecord;

    // By the event's tag and the number of its run; for festivals by their button and id.
    bool IsEventDialogPopup(std::string_view activityTag, std::string_view activityUniqueId) const;
    void SaveEventDialogPopup(std::string_view activityTag, std::string_view activityUniqueId);
    void DeleteEventDialogPopup(std::string_view activityTag);
    void TransferOldVersionData();  // whoever played before there was this record has seen what runs now

private:
    bool _oldVersionDataTransfer = false;
    OrderedMap<std::string, std::string> _triggerDialogMap;  // the run, by activity
};
