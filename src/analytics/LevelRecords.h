#pragma once

#include <string>

#include "analytics/QuotedId.h"
#include "core/bus/NGameEvent.h"

// Records of played levels. Their fields are the parameters of the record, under the same names; `flag` names the play.

struct NGB_SendEnterLevelBi : NGameEventBase<NGB_SendEnterLevelBi> {
    std::string flag;
    std::string constantSlot;  // the kind of win streak, "none" without one
    int constantWin = 0;       // won in a row
    std::string playType;      // "main", "break" for a replaced level, "master", "extra"
    std::string levelName;
};
struct NGB_SendSettleLevelBi : NGameEventBase<NGB_SendSettleLevelBi> {
    int success = 0;  // 1: won, 0: lost, -1: given up
    int playTime = 0, levelStartTime = 0;
    int coinAward = 0, gemAward = 0, candyAward = 0;  // candy: the currency of a festival
    int moveLeft = 0, moveLeftAward = 0;
    long long energyAfter = 0, coinAfter = 0, candyAfter = 0;
    std::string flag;
    int easyMode = 0;  // the level of protection
    std::string remainGoal;
    std::string playType;
    bool isMaster = false;
    std::string guildId;
    std::string levelName;
};
struct NGB_SendWeeklyChallenge : NGameEventBase<NGB_SendWeeklyChallenge> {  // a stage is over
    std::string level_result;                                               // "success", "fail"
    int playTime = 0, levelStartTime = 0;
    std::string flag;
    int stage = 0;
    int useSteps = 0, afterSteps = 0;  // what is left to play with
    int buyTimes = 0;                  // 1 until the player starts over
    int ticketAward = 0;
    long long ticketAfter = 0, candyAward = 0, candyAfter = 0;
};
struct NGB_SendWeeklyChallengeStepRecoveryBegin : NGameEventBase<NGB_SendWeeklyChallengeStepRecoveryBegin> {};
struct NGB_ConstantWin : NGameEventBase<NGB_ConstantWin> {  // a win streak; nobody writes it down yet
    int addNum = 0, times = 0;
    std::string slot;  // its kind
};
struct NGB_ExtraLevel : NGameEventBase<NGB_ExtraLevel> {  // an extra level is over
    QuotedId eventId;
    std::string flag;
    int gemAward = 0;
    long long gemBefore = 0;
    int energyAfter = 0;       // pencils
    std::string level_result;  // "success", "fail", "exit"
    int levelStartTime = 0, playTime = 0;
    int afterSteps = 0;  // the place of the level in the row, from 0
};
struct NGB_SendM3DifficultyBi : NGameEventBase<NGB_SendM3DifficultyBi> {
    int difficulty = 0;
    int challengeTimes = 0;  // attempts
    float changeAbility = 0, afterAbility = 0;
};
struct NGB_SendCostItemBi : NGameEventBase<NGB_SendCostItemBi> {
    int itemId = 0;
    int itemCount = 0;
    std::string reason;
};
struct NGB_PlayPop : NGameEventBase<NGB_PlayPop> {  // the player is offered to go on with a level
    QuotedId flag;
    QuotedId slot;  // "success" when he is told what an event would lose, else "fail"
    QuotedId step;  // "first_pop", "second_pop" (he is told), "add_step" or "over"
};
struct NGB_SendSkipBi : NGameEventBase<NGB_SendSkipBi> {
    std::string flag;
};
struct NGB_PiggyBank : NGameEventBase<NGB_PiggyBank> {
    int bankId = 0, eventId = 0;
    std::string reason;  // "add": a won level
    int bankGem = 0;     // in it now
    int addNum = 0, afterAdd = 0;
};
struct NGB_SendMasterCoin : NGameEventBase<NGB_SendMasterCoin> {
    long long addNum = 0;  // coins that all furniture leaves over
};

// --- What was used in a play. `flag` names it -----------------------------------------------------------------------

struct NGB_SendBoosterUseBi : NGameEventBase<NGB_SendBoosterUseBi> {  // a booster, or going on after the last move
    std::string levelType;                                            // "level", "break", "master", "extra" ...
    int levelId = 0;
    std::string flag, itemType;
    int beforeNum = 0, afterNum = 0;
    bool isHint = false;  // where a hint pointed
    std::string slot;     // "newer" in the lesson about it
};
struct NGB_BoosterActivate : NGameEventBase<NGB_BoosterActivate> {
    std::string flag, slot;  // the special, or the pair
    int count = 0;
    std::string reason;  // "normal", "mix" for pairs, "level_end"
};
struct NGB_BoosterFuse : NGameEventBase<NGB_BoosterFuse> {
    std::string flag, slot;
    int count = 0;
};
struct NGB_Praise : NGameEventBase<NGB_Praise> {
    std::string flag;
    int addNum = 0;      // how often
    int sequenceId = 0;  // the praise
};
