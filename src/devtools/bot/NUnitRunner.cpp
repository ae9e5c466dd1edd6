/*
 * Plays the actions of a rule test one by one, each when the board waits for input, and then has
 * the goals judged.
 */
#include "devtools/bot/NUnitRunner.h"

#include "engine/base/Log.h"

NUnitRunner::NUnitRunner(std::shared_ptr<const NEraseMapData> level, NUnitTestData test)
    : HeadlessPlay(std::move(level)), unitTask(std::move(test)) {
    if (!unitTask.data.canDrop) flow.DisableDrop();
}

std::string NUnitRunner::Run() {
    flow.Start(board, true);
    int done = 0;
    for (int tick = 0; !isEnded; ++tick) {
        // Gives up on a board that neither ends nor comes to rest for good, which would otherwise
        // loop forever.
        if (tick == maxTicks) {
            LogError("A rule test never ends: {0}", unitTask.data.description);
            return "it never ends";
        }
        flow.timeline.Tick();
        if (watch) watch(-1);
        if (!isWaitingForInput) continue;
        if (watch) watch(done);
        if (done == unitTask.actionCount()) break;
        if (!unitTask.DoAction(flow, done)) {
            LogError("操作失败！");
            return Format("action {0} was refused", done + 1);
        }
        // Cleared so that the next action waits until the board rests again.
        isWaitingForInput = false;
        ++done;
    }
    return unitTask.FindFailedGoal(board, isSuccess);
}
