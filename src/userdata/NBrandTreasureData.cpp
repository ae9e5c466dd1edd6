/*
 * Lists the saved fields of the treasure event; Deeds.cpp finds _score by name and wants it at
 * least as high.
 */
#include "userdata/NBrandTreasureData.h"

DESCRIBE(NBrandTreasureData) {
    SAVED(_settlementId);
    SAVED(_rewardGuild);
    SAVED(_receivedUniqueId);
    SAVED(_score);
    SAVED(_rewardRank);
    SAVED(_isJoinFirstRequest);
    SAVED(_eventCloseTime);
    SAVED(_guildScore);
    SAVED(_lastRank);
    SAVED(_period);
    SAVED(_isNotJoinGuildEvent);
    SAVED(_lastShowScore);
}
