#pragma once

#include "userdata/UserRecord.h"

// When sharing was offered last.
class NShareData : public UserRecord {
    DESCRIBED(NShareData, UserRecord)

public:
    using UserRecord::UserRecord;

    int lastWinShareTime() const { return _lastWinShareTime; }
    void SetLastWinShareTime(int time) { Store(_lastWinShareTime, time); }

private:
    int _lastWinShareTime = 0;  // the local date and time, read as UTC
};
