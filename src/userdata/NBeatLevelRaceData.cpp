/*
 * Lists the saved fields of the race and of each robot in it, which _robots holds as records of
 * their own.
 */
#include "userdata/NBeatLevelRaceData.h"

DESCRIBE(BeatLevelRaceRobotData) {
    SAVED(_robotId);
    SAVED(_track);
    SAVED(_rank);
    SAVED(_curLevel);
    SAVED(_name);
    SAVED(_avatarId);
    SAVED(_isClaimedReward);
}

DESCRIBE(NBeatLevelRaceData) {
    SAVED(_robots);
    SAVED(_curLevelTime);
    SAVED(_raceStartSeverTime);
    SAVED(_eventEndTime);
    SAVED(_rank);
    SAVED(_track);
    SAVED(_isClaimReward);
    SAVED(_levelStart);
    SAVED(_levelEnd);
    SAVED(_alreadyShowNoticeDialog);
    SAVED(_alreadyShowOpenDialog);
    SAVED(_alreadyShowMainDialog);
    SAVED(_alreadyShowEndDialog);
    // Deeds.cpp compares this by name: 2 rounds hold 1, but not 3.
    SAVED(_rounds);
}
