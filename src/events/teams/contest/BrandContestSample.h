#pragma once

#include "events/teams/BrandRecords.h"
#include "ui/dialogs/DialogSample.h"

// For samples: the player is in a team, which plays against others.
struct BrandContestSample {
    BrandContestSample();
    NBrandRankListData teams;
    NBrandUserRankData members;
};

// Opens a dialog of the contest of teams. `event`: NAME of its row, "brand_tournament" or "brand_pk". `teams`: so many
// take part; 0: some.
Ref<NGameDialogBase> OpenBrandTourSample(const char* dialog, const char* event, bool isOver = false, int teams = 0);
