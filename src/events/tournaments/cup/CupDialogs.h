#pragma once

#include <memory>

#include "ui/dialogs/NGameDialogBase.h"

struct UIRankData;

// The ways into the contest that the player's record has: a cup, or a race by points.
Ref<NGameDialogBase> ShowTournamentMainDialog(const std::shared_ptr<UIRankData>& list = {});  // none: it asks for one
Ref<NGameDialogBase> ShowTournamentDetail(bool force);  // what it is about; once in each run, unless forced
void OnClickGo();                                       // from there into it

// For samples: a contest has begun, in which the player is ninth.
void BeginCupSample(int eventId);
void OpenCupSample(const char* dialog, int eventId);
void OpenRaceByPointsSample(int eventId, bool isOver);
