/*
 * Lists the saved fields of the contest; Deeds.cpp compares _totalScore, not _score, which belongs
 * to the current team alone.
 */
#include "userdata/NBrandTourData.h"

DESCRIBE(NBrandTourData) {
    SAVED(_score);
    SAVED(_totalScore);
    SAVED(_lastCheckedScore);
    SAVED(_selfBrandRank);
    SAVED(_isFirstGame);
    SAVED(_procRewards);
    SAVED(_settlementId);
    SAVED(_rankCloseTime);
    SAVED(_rankPeriod);
    SAVED(_rankId);
    SAVED(_rankSubId);
    SAVED(_isSendBeginBi);
    SAVED(_isSendEndBi);
}
