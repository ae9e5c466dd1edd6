#pragma once

#include "events/framework/EventPart.h"
#include "events/framework/NBaseEventStartDialog.h"
#include "events/tournaments/race/NBeatLevelRaceLogic.h"

class NCountdownLabel;
class RaceItem;
class Text;

// Offers a race: it begins with the next level.
class NMainRaceNoticeDialog : public EventPart<NBeatLevelRaceLogic, NBaseEventStartDialog> {
    DESCRIBED(NMainRaceNoticeDialog, NBaseEventStartDialog)

private:
    Ref<Text> desc, title;
    Ref<NCountdownLabel> countDownLabel;

    void OnStart() override;
    void OnBtnPlay();
};

// Introduces the others when a race has begun, and leads to the track.
class NMainRaceOpenDialog : public NGameDialogBase {
    DESCRIBED(NMainRaceOpenDialog, NGameDialogBase)

private:
    Ref<Text> targetLevel, desc, title;
    std::vector<Ref<RaceItem>> raceObjs;  // by track

    void OnStart() override;
};

class NMainRaceHelpDialog : public NGameDialogBase {
    DESCRIBED(NMainRaceHelpDialog, NGameDialogBase)

private:
    Ref<Text> TitleLabel;

    void OnStart() override;
};

// The run is over for this player. Its button goes.
class NMainRaceEndDialog : public NGameDialogBase {
    DESCRIBED(NMainRaceEndDialog, NGameDialogBase)

private:
    void OnStart() override;
};
