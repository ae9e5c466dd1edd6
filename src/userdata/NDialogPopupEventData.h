#pragma once

#include "userdata/UserRecord.h"

// The first dialogs of events that were shown, so that each run shows its own only once.
class NDialogPopupEventData : public UserRecord {
    DESCRIBED(NDialogPopupEventData, UserRecord)

public:
    using UserRecord::UserRecord;

private:
    bool _oldVersionDataTransfer = false;
    OrderedMap<std::string, std::string> _triggerDialogMap;  // the run, by activity
};
