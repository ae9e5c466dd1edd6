#pragma once

#include "events/teams/BrandRecords.h"
#include "ui/dialogs/DialogSample.h"

// A team for samples, with the player in it, and others that play against it.
struct BrandSample {
    static BrandSample Join();  // the player is a member now

    NBrandRankListData teams;
    NBrandUserRankData members;
};

// Opens a dialog of the contest of teams. `event`: NAME of its row, "brand_tournament" or "brand_pk".
Ref<NGameDialogBase> OpenBrandTourSample(const char* dialog, const char* event, bool isOver = false);
