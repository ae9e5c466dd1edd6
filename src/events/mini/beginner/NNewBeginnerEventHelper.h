#pragma once

// The two events with which the first levels of a new player begin: a level run and a winning streak.
class NNewBeginnerEventHelper {
public:
    static constexpr int BeatLevelId = 10001, ConstantWinId = 10002;  // rows of the event table

    static bool IsNewBeginner(int eventId) { return eventId == BeatLevelId || eventId == ConstantWinId; }
    static bool IsFeatureEnabled();
    static bool IsRunning();
    static bool ReachOpenLevel(int eventId, int levelId);

    // Both end together, on a morning: at least two days after the first of them has begun. In UTC.
    static constexpr int ConstantWinMinTime = 3 * 3600;  // seconds that the second one needs
    static int CalculateEndTime();
    static int EndCountdown();  // below 0: it is over, or has not begun
    static bool IsFinished();   // or never comes
};
