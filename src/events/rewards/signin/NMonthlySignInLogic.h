#pragma once

#include <functional>

#include "core/bus/NLogicBase.h"
#include "userdata/Payout.h"

class NGameDialogBase;
struct TryPopDialog;

// A present for each day of a month on which the player looks in, and one for all who come on enough of them. Members
// buy days that they missed. The calendar is closed (NMonthlySignInData): all that leads to it asks that first.
class NMonthlySignInLogic : public NLogicBase {
    DESCRIBED(NMonthlySignInLogic, NLogicBase)

public:
    Payout MonthlySignIn(int day);  // of this month, from 1; nothing when it was signed before
    Payout ClaimMonthlySignInBonus();
    void MonthlySupplement(int day, std::function<void(const Payout&)> callback);  // for gems; nothing: not bought
    static bool CheckServerTimeValid();
    static Ref<NGameDialogBase> ShowDialog();

private:
    void registerEvents() override;
    static void RefreshMonthlySignInEntrance();
    static void OnTryPopDialog(const TryPopDialog& event);
};
