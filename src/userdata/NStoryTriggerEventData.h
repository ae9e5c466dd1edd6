#pragma once

#include "userdata/UserRecord.h"

// The dialogs at the end of stories that were shown.
class NStoryTriggerEventData : public UserRecord {
    DESCRIBED(NStoryTriggerEventData, UserRecord)

public:
    using UserRecord::UserRecord;

private:
    OrderedMap<std::string, int> _triggerDialogMap;  // 1, by story
};
