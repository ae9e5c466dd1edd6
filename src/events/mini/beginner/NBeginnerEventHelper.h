#pragma once

// The series of events for new players.
class NBeginnerEventHelper {
public:
    static bool isBeginnerEventFinished();  // or never comes
    static int GetBeginnerDayNum();  // 1 until the first 05:00, local time, after the day on which the save was made
};
