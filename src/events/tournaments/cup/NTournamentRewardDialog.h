#pragma once

#include "ui/dialogs/NGameDialogBase.h"

class RewardRow;
class Text;

// Pays a chest of a cup, and tells when the next one begins.
class NTournamentRewardDialog : public NGameDialogBase {
    DESCRIBED(NTournamentRewardDialog, NGameDialogBase)

public:
    void Init(int chestId, bool isFinalReward);  // `isFinalReward`: the cup is over

private:
    Ref<RewardRow> items;
    Ref<Text> notifyTxt;
};
