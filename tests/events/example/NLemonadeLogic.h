#pragma once

#include "events/example/NLemonadeData.h"
#include "events/framework/NBaseEventLogic.h"
#include "events/rewards/chests/NChestUtils.h"
#include "home/main/PopTypes.h"
#include "match3/levels/NEraseStepHelper.h"

// The example of a timed event: each level won sells a cup of lemonade, and when the stand closes the player gets a
// chest for each. Which chest that is says EVENT_PARAM of its row.
class NLemonadeLogic : public NBaseEventLogic<NLemonadeData>, public IEraseStepCompHandler {
    DESCRIBED(NLemonadeLogic, NBaseEventLogic<NLemonadeData>)

public:
    static constexpr const char* TAG = "lemonade";                       // TYPE in the event table
    static constexpr PopEvent endPopup = PopEvent::beat_level_race_end;  // a real event has its own, with rows

    std::string ActivityTag() const override { return TAG; }
    Found<NLemonadeData> EventData() const override { return NLemonadeData::InSave(); }

    void OpenDialog() const;               // behind its button
    NChestUtils::Rewards CloseTheStand();  // what all cups have brought is the player's now

private:
    void Init() override;
    void WinLevel(const NEraseRuntimeData& play) override;
    bool OwesPlayer() const override { return EventData()->Cups() > 0; }

    bool IsEnable(NGameMode gameMode) override { return IsMainLevel(gameMode) && IsEventRunning(); }
    Ref<IEraseStepComponent> TryLoadComponent(NEraseStep step, int position, const NEraseStepData& stepData,
                                              NGameDialogBase& dialog) override;
};
