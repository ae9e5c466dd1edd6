#pragma once

#include <array>
#include <map>

#include "core/time/NTimerManager.h"
#include "events/framework/NBaseEventLogic.h"
#include "home/main/PopEvents.h"
#include "match3/levels/LevelEvents.h"
#include "match3/levels/NEraseStepHelper.h"
#include "userdata/tournaments/NBeatLevelRaceData.h"

// The race over a stretch of main levels, against four racers that the game plays itself: who gets there first is
// ahead. It is offered at home, begins with the next level, and in one run of the event there can be several.
class NBeatLevelRaceLogic : public NBaseEventLogic<NBeatLevelRaceData>, public IEraseStepCompHandler {
    DESCRIBED(NBeatLevelRaceLogic, NBaseEventLogic<NBeatLevelRaceData>)

public:
    std::string ActivityTag() const override;
    Found<NBeatLevelRaceData> EventData() const override;
    void BeginSample() override;  // the race has begun

    void InitRaceData(int level);  // offers a race from that level on, unless one is offered or runs
    void InitPlayerData();         // the race begins
    bool RefreshRank();            // of all racers, as of now

private:
    void Init() override;
    bool CheckBlockedOpenEvent(int uniqueId, int eventId, NActivityState activityState) const override;
    std::vector<std::string> GetEventManuallyBundleNames() const override;

    void TryToBegin();
    void OnGameFinish(const EraseGameFinish& event);
    void OnPop(const TryPopDialog& event);
    Ref<NGameDialogBase> PopUp(PopEvent event);
    Ref<NGameDialogBase> Open(const std::string& dialog);  // by its name, with what belongs to that
    void FinishRace();
    void StartSchedule();
    void StopSchedule();

    bool IsEnable(NGameMode gameMode) override;
    Ref<IEraseStepComponent> TryLoadComponent(NEraseStep step, int position, const NEraseStepData& stepData,
                                              NGameDialogBase& dialog) override;

    // --- The racers (NBeatLevelRaceLogicRobots.cpp) -----------------------------------------------------------
    bool GenerateRobotData();
    void SetRobotRefreshTimeList();
    int GetRobotNewestLevel(const BeatLevelRaceRobotData& robot) const;
    void CalculateRank();
    int RankOf(int track) const;

    // By racer, when he reaches each level from the start on. It follows from the save and is made anew when needed.
    std::map<int, std::vector<int>> _robotRefreshTimeDict;
    int scheduledRace = 0;  // the start time of the race that it belongs to
    struct RaceData {
        int level = 0, levelTime = 0;
    };
    std::array<RaceData, 5> _raceDatas;  // by track
    Ref<LoopedCallback> _loopedRefresh;
};
