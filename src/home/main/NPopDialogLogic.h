#pragma once

#include <map>
#include <memory>
#include <vector>

#include "core/bus/NLogicBase.h"
#include "home/main/PopEvents.h"
#include "tables/NTableManager.h"

// The queue of what pops up by itself at home. At each moment (`PopCondition`) it offers the events of that moment, in
// the order of their table, one after the other: who owns an event opens its dialog or lets it pass. A lesson, a story
// or a level that has begun meanwhile ends the run; behind a story it begins again.
class NPopDialogLogic : public NLogicBase {
    DESCRIBED(NPopDialogLogic, NLogicBase)

public:
    static constexpr int Try_Pop_Dialog_Max_Count = 5;  // dialogs in a run
    static bool ShowingPopDialog();                     // somebody has answered, and his run is not over
    static bool HasSeenEnough();  // so many windows since he came home that what only tells, invites or sells waits

private:
    struct Queue {
        std::vector<TableRow<NTablePopDialog>> rows;
        int shown = 0;  // dialogs of the newest run
        int runs = 0;   // that have begun and not ended
    };
    struct Run {
        PopCondition condition{};
        std::function<void()> onEnd;
        std::size_t next = 0;  // in the queue
        bool hasPopped = false;
        Ref<NGameDialogBase> below;  // what the newest dialog lies above
    };
    using RunPtr = std::shared_ptr<Run>;

    void registerEvents() override;
    void OnPause(bool isPaused) override;

    void Start(PopCondition condition, std::function<void()> onEnd = {});
    void NoteStory(PopCondition condition);
    Routine PopBehindStory();
    void PopDialogs(const RunPtr& run);
    Routine PopNext(RunPtr run);
    Routine PopAfterLogin(RunPtr run);
    bool TryPop(const RunPtr& run, const TableRow<NTablePopDialog>& row);  // true: its owner goes on from there
    void Show(const RunPtr& run, const TableRow<NTablePopDialog>& row, NGameDialogBase& dialog);
    bool WaitsForAnother(const RunPtr& run);
    void PopQueueEnd(PopCondition condition);

    void NotifyLoginFinish();
    void DelayCheckPopTipsCondition();
    void CheckPopTipsCondition();
    void OnDecorationPanelClosed();
    void OnProcessAfterLevelAnimation(const TryPopDialog& event);

    std::map<PopCondition, Queue> _popEvents;
    Ref<NGameDialogBase> shown, below;  // the newest dialog of all runs, and what it lies above
    int windows = 0;                    // that have opened since the player came home
    bool isLoginToCome = true;          // the first one since the game began
    PopCondition keptBack{};            // by a story, since the player came home
    bool _showingPopDialog = false;
    bool _shouldNotifyLoginFinishedWhenLoadingClosed = false;
    bool _hasScreenFade = false;

    // The empty dialog that lies over the home while something moves after a level, and how many hold it.
    struct Mask;
    std::weak_ptr<Mask> _afterLevelAnimationMask;
};
