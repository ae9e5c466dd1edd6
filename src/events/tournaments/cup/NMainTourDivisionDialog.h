#pragma once

#include "events/tournaments/cup/NMainTournamentRankDialog.h"

class Image;

// The rank list of a cup in leagues. When the player comes back from his prize, his new league has taken the place of
// the old one.
class NMainTourDivisionDialog : public NMainTournamentRankDialog {
    DESCRIBED(NMainTourDivisionDialog, NMainTournamentRankDialog)

private:
    Ref<Image> divIcon;
    Ref<Text> divName;
    int _oldDivIndex = 0;  // when this was opened

    void OnStart() override;
    void ShowDivision();
    void ShowChange();
    void OnClickDivisionHelp();
};
