#include "events/tournaments/race/NBeatLevelRaceLogic.h"

#include "core/time/NTimeUtils.h"
#include "events/tournaments/race/NBeatLevelRaceHelper.h"
#include "events/tournaments/race/NBeatLevelRaceNode.h"
#include "runtime/NGameRuntime.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Events.h"

DESCRIBE(NBeatLevelRaceLogic) {}

std::string NBeatLevelRaceLogic::ActivityTag() const { return NGameTableTools::EVENT_TYPE_BEAT_LEVEL_RACE; }
Found<NBeatLevelRaceData> NBeatLevelRaceLogic::EventData() const { return InSave(&NUserData::BeatLevelRaceData); }

void NBeatLevelRaceLogic::Init() {
    NEraseStepHelper::Register(this);
    Listen<EraseGameFinish>([](const auto& event) { OnGameFinish(event); });
}

// When the player got as far as he is. Without a connection nobody knows the time: it is noted once there is one.
void NBeatLevelRaceLogic::OnGameFinish(const EraseGameFinish& event) {
    auto& race = NBeatLevelRaceHelper::EventData();
    if (!event.success || !NBeatLevelRaceHelper::IsEventRunning() || !NBeatLevelRaceHelper::IsInRace()) return;
    if (NGameRuntime::Instance()->IsOffline())
        race.SetCurLevelTime(0);
    else if (race.CurLevel() <= race.LevelEnd())
        race.SetCurLevelTime(NTimeUtils::StableServerTime());
}

// In the dialogs before a level -------------------------------------------------------------------------------------

bool NBeatLevelRaceLogic::IsEnable(NGameMode gameMode) {
    return gameMode == NGameMode::NORMAL && NBeatLevelRaceHelper::IsEventRunning() &&
           NBeatLevelRaceHelper::ShouldShowRaceButton();
}

Ref<IEraseStepComponent> NBeatLevelRaceLogic::TryLoadComponent(NEraseStep step, int, const NEraseStepData& stepData,
                                                               NGameDialogBase&) {
    if (step != NEraseStep::GameStart) return {};
    return NBeatLevelRaceHelper::ShowBeatLevelRaceNode(*stepData.place);
}
