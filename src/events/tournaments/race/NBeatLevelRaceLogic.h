#pragma once

#include "events/framework/NBaseEventLogic.h"
#include "match3/levels/LevelEvents.h"
#include "match3/levels/NEraseStepHelper.h"
#include "userdata/tournaments/NBeatLevelRaceData.h"

// The race against robots: who wins levels sooner is ahead.
class NBeatLevelRaceLogic : public NBaseEventLogic<NBeatLevelRaceData>, public IEraseStepCompHandler {
    DESCRIBED(NBeatLevelRaceLogic, NBaseEventLogic<NBeatLevelRaceData>)

public:
    std::string ActivityTag() const override;
    Found<NBeatLevelRaceData> EventData() const override;
    bool BeginsRuns() const override { return false; }  // before there is a track to see

private:
    void Init() override;
    static void OnGameFinish(const EraseGameFinish& event);

    bool IsEnable(NGameMode gameMode) override;
    Ref<IEraseStepComponent> TryLoadComponent(NEraseStep step, int position, const NEraseStepData& stepData,
                                              NGameDialogBase& dialog) override;
};
