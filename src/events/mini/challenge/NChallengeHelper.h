#pragma once

#include <string>

// The path of the weekly challenge: its stages, with a chest after each five.
class NChallengeHelper {
public:
    static bool IsPassedStage(int stage);
    static int GetCurrentStageId();  // so many stages are passed
    static int GetStageToPlay();     // 0 where a chest waits, and at the end

    // The moves used in a stage that is being played: who closes the game in its middle still owes them.
    static int UnpaidMoves(int challengeId);
    static void SetUnpaidMoves(int challengeId, int moves);  // 0 once they are paid, or needn't be

    static constexpr const char* BUNDLE_NAME = "challengemap";

    static bool IsChallengeOpen();  // it is switched on
    static bool IsRunning();        // the player's record says so
    static bool CanPlay();          // and there is a way into its stages
    static bool IsResourceReady();
};
