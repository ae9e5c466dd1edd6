#pragma once

#include <string>

#include "ui/dialogs/NGameDialogBase.h"

class NBeatLevelRaceData;

// What the dialogs of the race share.
void PlayFromRace(NGameDialogBase& dialog);  // closes it and leads to the next level, unless that is open already
std::string AfterTheRace();                  // the dialog that follows a race that is over
void OpenRaceSample(const char* dialog, void (*prepare)(NBeatLevelRaceData&) = nullptr);
