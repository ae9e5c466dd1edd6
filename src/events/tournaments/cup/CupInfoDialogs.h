#pragma once

#include "events/framework/NBaseEventStartDialog.h"

class Text;

// What a contest is about. However the player closes it, it leads him in: to the next level, or to the race.
class NTournamentDetailDialog : public NBaseEventStartDialog {
    DESCRIBED(NTournamentDetailDialog, NBaseEventStartDialog)

private:
    Ref<Text> title;
    bool _isLeading = false;

    std::string ActivityTag() const override;
    void OnStart() override;
    void OnClose() override;
    void OnHelp();
};

class NMainTournamentHelpDialog : public NGameDialogBase {
    DESCRIBED(NMainTournamentHelpDialog, NGameDialogBase)
};
