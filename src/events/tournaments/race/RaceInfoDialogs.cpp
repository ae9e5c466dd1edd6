/*
 * Fills the simpler dialogs of the race, for its offer, opening, help and end, with texts from the
 * race data when they start. They are steps on one path: the notice leads to a level, the opening
 * dialog to the track, and the end dialog reports the state of the race to the event's listeners.
 */
#include "events/tournaments/race/RaceInfoDialogs.h"

#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "events/framework/ActivityEvents.h"
#include "events/tournaments/race/BeatLevelRaceEvents.h"
#include "events/tournaments/race/NBeatLevelRaceHelper.h"
#include "events/tournaments/race/RaceDialogs.h"
#include "events/tournaments/race/RaceItem.h"
#include "ui/NCountdownLabel.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"

DESCRIBE(NMainRaceNoticeDialog) {
    FIELD(desc);
    FIELD(title);
    FIELD(countDownLabel);
    HANDLER(OnBtnPlay);
}
DESCRIBE(NMainRaceOpenDialog) {
    FIELD(targetLevel);
    FIELD(desc);
    FIELD(title);
    FIELD(raceObjs);
}
DESCRIBE(NMainRaceHelpDialog) { FIELD(TitleLabel); }
DESCRIBE(NMainRaceEndDialog) {}

// No prepare function is given here, so these samples show the race just as BeginSample leaves it.
SAMPLE(Main_Race_Notice_Dialog) { OpenRaceSample(name); }
SAMPLE(Main_Race_Open_Dialog) { OpenRaceSample(name); }
SAMPLE(Main_Race_Help_Dialog) { OpenRaceSample(name); }
SAMPLE(Main_Race_End_Dialog) { OpenRaceSample(name); }

using Race = NBeatLevelRaceHelper;

void NMainRaceNoticeDialog::OnStart() {
    NBaseEventStartDialog::OnStart();
    const int level = Race::EventData().CurLevel();
    // The text names the level after the current one, while the title gets the current one: at
    // level 32 they receive 33 and 32.
    NLocalizeLabel::SetText(desc, "TID_CODE_BEAT_LEVEL_RACE_NOTICE_DESC", level + 1);
    NLocalizeLabel::SetText(title, Race::Title(), level);
    countDownLabel->Init(Race::GetEndCountdown, {});
}
void NMainRaceNoticeDialog::OnBtnPlay() { PlayFromRace(*this); }

void NMainRaceOpenDialog::OnStart() {
    const auto& race = Race::EventData();
    // Tracks count from 1, so the first entry gets track 1. The number of entries in the template
    // decides how many racers are introduced.
    for (size_t i = 0; i < raceObjs.size(); ++i) raceObjs[i]->Init(static_cast<int>(i) + 1);
    NLocalizeLabel::SetText(desc, "TID_CODE_BEAT_LEVEL_RACE_OPEN_DESC", race.LevelEnd());
    NLocalizeLabel::SetText(title, Race::Title(), race.CurLevel());
    targetLevel->SetText(NumberText(race.LevelEnd()));
    // Tied to the closing itself and not to a button, so every way out of this dialog asks for the
    // track.
    ClosedEvent.Add([] {
        NEventManager::Instance()->Send(BeatLevelRaceEvents::TryPopRaceDialog::Create("Main_Race_Detail_Dialog"));
    });
}

void NMainRaceHelpDialog::OnStart() { NLocalizeLabel::SetText(TitleLabel, Race::Title()); }

void NMainRaceEndDialog::OnStart() {
    // Passes on the state the race already has, with the race's tag to say which event it belongs
    // to. Nothing in the race data is changed here.
    Send(EventBase::UpdateState::Create(Race::EventData().State(), Race::ActivityTag));
}
