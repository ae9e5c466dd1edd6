#pragma once

#include "events/framework/NBaseEventStartDialog.h"

// What a contest is about. However the player closes it, it leads him in: to the next level, or to the race.
class NTournamentDetailDialog : public NBaseEventStartDialog {
    DESCRIBED(NTournamentDetailDialog, NBaseEventStartDialog)

private:
    std::string ActivityTag() const override;
    void OnClose() override;
    void OnHelp();
};

class NMainTournamentHelpDialog : public NGameDialogBase {
    DESCRIBED(NMainTournamentHelpDialog, NGameDialogBase)
};
