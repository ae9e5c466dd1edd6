/*
 * Passes a record's notice of change on to the NUserData it was built with.
 */
#include "userdata/UserRecord.h"

#include "userdata/NUserData.h"

DESCRIBE(UserRecord) {}

void UserRecord::NotifyDataChange() const { _userData.NotifyDataChange(); }
