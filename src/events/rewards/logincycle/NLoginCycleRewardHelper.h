#pragma once

#include <string>

struct TryPopDialog;

// The present for each day with a log-in, eight to a round, and the chests for a number of such days.
class NLoginCycleRewardHelper {
public:
    struct Present {
        int item = 0, count = 0;
        std::string picture;
    };
    // What step `id` brings in the round that the player sees: that of a round which he completed today, too.
    static Present PresentOf(int id);

    static bool AllClaimdOfCumulativeLoginReward();
    static bool HasCanClaimChestReward();
    static int MaxActivityNumCumulativeReward();  // the days for the last chest; 0: there is none

    // Opens the dialog. `popEvt`: the queue of pop-ups has asked, and waits until it is closed.
    static void Show8daysDialog(const TryPopDialog* popEvt);
};
