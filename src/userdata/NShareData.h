#pragma once

#include "userdata/UserRecord.h"

// When sharing was offered last.
class NShareData : public UserRecord {
    DESCRIBED(NShareData, UserRecord)

public:
    using UserRecord::UserRecord;

private:
    int _lastWinShareTime = 0;  // the local date and time, read as UTC
};
