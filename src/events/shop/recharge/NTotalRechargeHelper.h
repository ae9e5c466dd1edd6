#pragma once

#include <string>

#include "tables/NTableManager.h"

// The event that rewards what players pay while it runs. Its four presents, the gears, need so many times the price of
// the smallest pack; some are free.
class NTotalRechargeHelper {
public:
    static TableRow<NTableEvent> CurrentEventEntry();  // none while it does not run
    static TableRow<NTableTotalRecharge> CurrentRechargeEntry();
    // It runs, or who has paid in it has still to take what he has reached.
    static bool IsOpen();

    static bool IsClaimed(int gear);
    static bool IsReached(int gear);  // to the cent
    static bool HasRemainReward();    // some are not claimed yet
    static bool HasClaimableReward();
    static int GetEndCountdown();  // seconds

    // "$5.97"; rounded down "$5", and below one dollar "$0.99".
    static std::string GetPrice(float gearNum, bool roundDown);
};
