/*
 * Finds the unclaimed mail with the lowest level that the player has reached.
 */
#include "userdata/story/NStoryMailData.h"

#include "tables/StoryTables.h"
#include "userdata/NUserData.h"

DESCRIBE(NStoryMailData) { SAVED(_claimedIds); }

TableRow<NTableStoryMail> NStoryMailData::GetSmallestUnclaimed() const {
    TableRow<NTableStoryMail> next;
    // The strict comparison keeps the earlier row when two mails share a level.
    for (const auto& mail : NTableManager::GetStoryMail().entries())
        if (mail.Level <= _userData.GetLevel() && (!next || mail.Level < next->Level) && !IsClaimed(mail.Id))
            next = mail;
    return next;
}
