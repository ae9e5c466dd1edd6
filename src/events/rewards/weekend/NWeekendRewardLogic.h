#pragma once

#include "core/bus/NLogicBase.h"
#include "events/framework/IEventHandle.h"
#include "events/framework/NActivityHelper.h"
#include "userdata/rewards/NWeekendRewardData.h"

class NGameDialogBase;
struct TryPopDialog;

struct OpenWeekendRewardDialog : NGameEventBase<OpenWeekendRewardDialog> {};

namespace WeekendRewardProps {
struct State : NGameEventBase<State> {
    NWeekendRewardData::State state{};
};
}  // namespace WeekendRewardProps

// A present for each day of a long weekend, which is lost when the day is over. It is shown once a day by itself.
class NWeekendRewardLogic : public NLogicBase, public IEventHandle {
    DESCRIBED(NWeekendRewardLogic, NLogicBase)

public:
    std::string ActivityTag() const override { return NWeekendRewardData::ActivityTag; }
    bool IsEventRunning() const override;
    int CurrentEventId() const override;
    void BeginSample() override;

    static bool IsWeekendRewardOpen();
    static int SecondsLeft();  // of the run
    static int Today();        // 0 to 2; else there is none

private:
    void registerEvents() override;
    void CheckWeekendRewardState(NActivityState state);
    void Refresh();
    static Ref<NGameDialogBase> ShowWeekendRewardDialog();
    void OnTryPopDialog(const TryPopDialog& event);
};
