#pragma once

#include "events/framework/NBaseEventStartDialog.h"

class Text;

// What a contest is about. Its green button leads the player in: to the next level, or to the race.
class NTournamentDetailDialog : public NBaseEventStartDialog {
    DESCRIBED(NTournamentDetailDialog, NBaseEventStartDialog)

private:
    Ref<Text> title;

    std::string ActivityTag() const override;
    void OnStart() override;
    void OnClose() override;
    void OnStartPlaying();
    void OnHelp();
};

class NMainTournamentHelpDialog : public NGameDialogBase {
    DESCRIBED(NMainTournamentHelpDialog, NGameDialogBase)
};
