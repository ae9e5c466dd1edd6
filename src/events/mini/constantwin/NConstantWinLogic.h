#pragma once

#include "core/bus/NLogicBase.h"
#include "events/framework/IEventHandle.h"
#include "home/main/PopTypes.h"
#include "userdata/mini/WinType.h"

class NGameDialogBase;
struct PopDialogsFinish;
struct TryPopDialog;

// The winning streak: levels won in a row bring ever more boosters into the next one. Levels count the wins; this
// module opens and closes its runs with the calendar, and tells at home which step was reached or lost.
class NConstantWinLogic : public NLogicBase, public IEventHandle {
    DESCRIBED(NConstantWinLogic, NLogicBase)

public:
    std::string ActivityTag() const override;
    bool IsEventRunning() const override;
    int CurrentEventId() const override;
    void BeginSample() override { BeginSample(WinType::COMMON, 0); }
    static void BeginSample(WinType type, int wins);  // two days of that variant begin, with so many wins

private:
    void registerEvents() override;

    // --- Its run ------------------------------------------------------------------------------------------------
    void RefreshState();
    void CheckState();  // as it stands in the calendar
    void CheckEnd();    // of runs that the calendar doesn't end
    void Open(int run, int eventId, bool isNew);
    void Close();
    void NotifyState();
    void CheckLastFailed();  // a level that was never finished is lost

    // --- What pops up at home -----------------------------------------------------------------------------------
    void OnPop(const TryPopDialog& event);
    Ref<NGameDialogBase> Present();
    Ref<NGameDialogBase> PresentToNewcomer();
    void OnPopsFinished(const PopDialogsFinish& event);
    bool IsAnimationDue(bool success);
    Ref<NGameDialogBase> PopAnimation(bool success);

    bool willPop = false;  // the level that was just played has changed the step, and nothing has shown it yet
};
