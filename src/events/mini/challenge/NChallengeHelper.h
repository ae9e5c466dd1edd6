#pragma once

#include <string>
#include <vector>

#include "events/mini/challenge/ChallengeEvents.h"

// The path of the weekly challenge: its stages, with a chest after each five.
class NChallengeHelper {
public:
    static const std::vector<NChallengeNode>& GetNodeList();
    static NChallengeNode GetCurrentNode();  // one of the type END behind the last one
    static bool StagetClear() { return GetCurrentNode().type == NChallengeNode::NodeType::END; }
    static bool IsPassedStage(int stage);
    static int GetCurrentStageId();  // how many stages are won

    // The moves used in a stage that is being played: who closes the game in its middle still owes them.
    static int UnpaidMoves(int challengeId);
    static void SetUnpaidMoves(int challengeId, int moves);  // 0 once they are paid, or needn't be

    static constexpr const char *activityTag = "weekly_challenge", *BUNDLE_NAME = "challengemap",
                                *BUNDLE_PATH = "Event/challengemap/Map/challengemap";
    static constexpr int EVENT_ROOM_ID = 102, EVENT_ROOM_OLD_ID = 101;
    static bool isRoomUnlock();

    static bool IsChallengeOpen();  // it is switched on
    static bool IsRunning();        // the player's record says so
    static bool IsResourceReady();
};
