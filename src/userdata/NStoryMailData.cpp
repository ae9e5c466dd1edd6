/*
 * Lists the one saved member, the ids of claimed mails.
 */
#include "userdata/NStoryMailData.h"

DESCRIBE(NStoryMailData) { SAVED(_claimedIds); }
