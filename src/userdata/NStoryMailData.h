#pragma once

#include "userdata/UserRecord.h"

// The mails that characters of the story have sent.
class NStoryMailData : public UserRecord {
    DESCRIBED(NStoryMailData, UserRecord)

public:
    using UserRecord::UserRecord;

private:
    std::vector<std::string> _claimedIds;
};
