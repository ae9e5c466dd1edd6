#pragma once

#include <vector>

#include "core/bus/NLogicBase.h"
#include "userdata/Payout.h"

class NSevenDaysRewardDialog;
struct TryPopDialog;

// The presents of a player's first seven game days. What he doesn't take on its day waits for him.
class NSevenDaysRewardLogic : public NLogicBase {
    DESCRIBED(NSevenDaysRewardLogic, NLogicBase)

public:
    std::vector<Payout> Claim();  // all that wait
    static void NoteShown();      // whoever opened the dialog: today it no longer comes by itself

private:
    void registerEvents() override;
    void TryUnlockFeature();
    void Notify();
    static bool IsUnlocked();
    static bool ShouldShowDialog();
    static Ref<NSevenDaysRewardDialog> ShowDialog();
};
