#pragma once

#include <string>

#include "ui/dialogs/NGameDialogBase.h"

class NBeatLevelRaceData;

// What the buttons and dialogs of the race share.
void OpenRace();                             // the track, or the offer of a race; says why it can't be now
void PlayFromRace(NGameDialogBase& dialog);  // closes it and leads to the next level, unless that is open already
std::string AfterTheRace();                  // the dialog that follows a race that is over
void OpenRaceSample(const char* dialog, void (*prepare)(NBeatLevelRaceData&) = nullptr);
