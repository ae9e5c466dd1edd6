#pragma once

#include "tables/NTableManager.h"
#include "userdata/UserRecord.h"

// The mails that characters of the story have sent.
class NStoryMailData : public UserRecord {
    DESCRIBED(NStoryMailData, UserRecord)

public:
    using UserRecord::UserRecord;

    void AddClaimedId(const std::string& id) { AddOnce(_claimedIds, id); }
    bool IsClaimed(std::string_view id) const { return Contains(_claimedIds, id); }
    TableRow<NTableStoryMail> GetSmallestUnclaimed() const;  // the next one for the player's level

private:
    std::vector<std::string> _claimedIds;
};
