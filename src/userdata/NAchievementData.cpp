/*
 * Lists the saved fields; Deeds.cpp finds _claimeds and _openedChests by name.
 */
#include "userdata/NAchievementData.h"

DESCRIBE(NAchievementData) {
    SAVED(_acommplishedDates);
    SAVED(_progress);
    SAVED(_claimeds);
    SAVED(_openedChests);
    SAVED(_noticeds);
    SAVED(_achievementScore);
    SAVED(_achievementVersion);
}
