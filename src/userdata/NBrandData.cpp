/*
 * Lists what is saved of the player's team, chat position and help requests.
 */
#include "userdata/NBrandData.h"

DESCRIBE(NBrandData) {
    SAVED(_guildId);
    SAVED(_role);
    SAVED(_isGiftTaken);
    SAVED(_enterChatSeqId);
    SAVED(_isBrandUnlockTriggered);
    SAVED(_lastRequestTime);
    SAVED(_todayAcceptHelpCount);
    SAVED(_lastRequestId);
}
