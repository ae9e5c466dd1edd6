/*
 * Exercises delayed and repeated work: timers of NTimerManager, delays bound to a component,
 * awaited operations, calls from other threads and stopwatches. Callbacks leave notes in calls,
 * and After lets time pass in frames of 0.05 seconds, then returns and empties those notes, so
 * each expectation covers just its own stretch of time. Some timers follow the game's time scale
 * and others do not, and some end or rest with their owner, which is why tests change the scale
 * and switch the object off. Loop::Reset in the destructor ends each test.
 */
#include <gtest/gtest.h>

#include "core/bus/NMainThreadRunner.h"
#include "core/time/BehaviourExt.h"
#include "core/time/NTimerManager.h"
#include "core/time/RoutineManager.h"
#include "core/time/RoutineOperations.h"
#include "core/time/UpdateTimer.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Time.h"

namespace {

struct Timers : testing::Test {
    // Must stay before owner, which is created from it; members are initialized in this order.
    SceneObject& object = SceneObject::Create("owner");
    NComponentBase& owner = object.AddComponent<NComponentBase>();
    std::string calls;
    std::function<void()> Note(std::string what) {
        return [this, what] { calls += what; };
    }
    std::string After(float seconds) {
        // The small limit absorbs the float error of repeated subtraction, which could otherwise
        // add a frame. A time of 0 runs no frame and just hands over the notes.
        for (; seconds > 0.001f; seconds -= 0.05f) Loop::Frame(0.05);
        return std::exchange(calls, {});
    }
    ClipPlayer& WithClip(float length) {
        auto& player = object.AddComponent<ClipPlayer>();
        auto clip = std::make_shared<Clip>();
        clip->length = length;
        player.AddClip("open", clip);
        return player;
    }
    ~Timers() override { Loop::Reset(); }
};

}  // namespace

TEST_F(Timers, RepeatInRealTimeUntilFinishedOrStopped) {
    Time::scale = 0;
    int left = 3;
    // The Ref turns empty once the timer is finished, which is checked after the third call.
    const Ref<LoopedCallback> timer = &NTimerManager::Instance()->ScheduleTimedCallback(1, [&] {
        calls += "t";
        return --left == 0;
    });
    EXPECT_EQ(After(0.9f), "");
    // The first stretch ended at 0.9 seconds and this one ends at 2.2, so the calls at 1 and 2
    // fall into it although the time scale is 0.
    EXPECT_EQ(After(1.3f), "tt");
    EXPECT_EQ(After(2), "t");
    EXPECT_FALSE(timer);

    // The comma operator adds the note and then returns false, which keeps the timer going; true
    // would end it.
    auto& stopped = NTimerManager::ScheduleTimedCallback(object, 0.1f, [&] { return calls += "s", false; });
    After(0.12f);
    stopped.Stop();
    EXPECT_EQ(After(1), "");
    // The callback needs the very timer that the call below returns, so the pointer is declared
    // first and captured by reference. It is set before any frame runs.
    LoopedCallback* changed = nullptr;
    changed = &NTimerManager::ScheduleTimedCallback(object, 0.05f, [&, round = 0]() mutable {
        // Replaces the callback from inside itself. The old one still has to finish and note its
        // round, so its closure must outlive the replacement. The new one returns true and runs
        // once, hence "12new".
        if (++round == 2) changed->ScheduleTimedCallback(0.1f, [&] { return calls += "new", true; });
        return calls += std::to_string(round), false;
    });
    EXPECT_EQ(After(0.4f), "12new");
    auto& resting = NTimerManager::ScheduleTimedCallback(object, 1, [&] { return calls += "r", false; });
    EXPECT_EQ(After(1.1f), "r");
    object.SetActive(false);
    EXPECT_EQ(After(3), "");
    object.SetActive(true);
    // Time spent inactive is not made up for: after three seconds of rest one call comes, not
    // four.
    EXPECT_EQ(After(1.1f), "r");
    resting.Stop();
    NTimerManager::Instance()->ScheduleCallback(Note("once"));
    EXPECT_EQ(After(0.1f), "once");
}

TEST_F(Timers, DelaysEndWithTheirOwnerButNotOnTheManager) {
    Time::scale = 2;
    BehaviourExt::Delay(owner, 0.5f, Note("d"));
    // At scale 2 a delay of 0.5 takes 0.25 real seconds, so it is still open after 0.2 and over by
    // 0.3.
    EXPECT_EQ(After(0.2f), "");
    EXPECT_EQ(After(0.1f), "d");
    BehaviourExt::SafeDelay(owner, 0.1f, Note("first"));
    BehaviourExt::SafeDelay(owner, 0.1f, Note("second"));
    BehaviourExt::Delay(owner, 0, Note("next "));
    // The second SafeDelay of the same owner replaced the first, while the plain Delay stands
    // beside it.
    EXPECT_EQ(After(0.2f), "secondnext ");
    BehaviourExt::Delay(owner, 0.1f, Note("never"));
    RoutineExtensions::DoDelay(Note("always"), 0.1f);
    // Ends the delay that belongs to owner but not the one started through RoutineExtensions. A
    // delay asked for while inactive is refused, and its callback does not run.
    object.SetActive(false);
    EXPECT_FALSE(BehaviourExt::Delay(owner, 0, Note("refused")));
    EXPECT_EQ(After(0.2f), "always");
}

TEST_F(Timers, PlayAnimationCallsBackWhenTheClipsTimeIsOver) {
    // Without a ClipPlayer the length is 0 and the callback comes without waiting for a frame.
    EXPECT_EQ(owner.PlayAnimation("open", Note("at once")), 0);
    EXPECT_EQ(After(0), "at once");
    auto& player = WithClip(1.5f);
    NComponentBase::timeScale = 2;
    // 1.5 seconds stretched by a time scale of 2 make 3, and the clip is slowed to 0.5 to match.
    EXPECT_EQ(owner.PlayAnimation("open", Note("over"), true), 3);
    // The scale is static, so it is put back before anything else can see it.
    NComponentBase::timeScale = 1;
    EXPECT_EQ(player.Speed("open"), 0.5f);
    EXPECT_EQ(After(2.9f), "");
    EXPECT_EQ(After(0.2f), "over");
}

TEST_F(Timers, OperationsAreOverWhenTheirWorkIs) {
    std::vector<Routine> tasks;
    for (const int frames : {3, 1})
        tasks.push_back(RoutineExtensions::DoDelay(0.05f * frames, Note(std::to_string(frames))));
    std::function<void()> done;
    // done stays empty until the operation starts, and wait starts it only after the first one is
    // over. Calling done earlier would throw.
    const auto task = std::make_shared<WaitForTask>([&](WaitForTask& started) { done = [&] { started.Done(); }; });
    // A coroutine lambda should capture nothing, because its closure may be gone when it resumes.
    // The operations come by value and so live in the coroutine's frame.
    const auto wait = [](std::shared_ptr<RoutineOperation> all, std::shared_ptr<RoutineOperation> task) -> Routine {
        co_await WaitFor(all);
        co_await WaitFor(task);
    };
    RoutineExtensions::Execute(wait(std::make_shared<WaitForAllDone>(std::move(tasks)), task), Note("end"));
    // The shorter delay notes first although it was added last; "end" is missing because task
    // still waits for done.
    EXPECT_EQ(After(0.4f), "13");
    done();
    EXPECT_EQ(After(0.1f), "end");

    WithClip(0.2f);
    RoutineExtensions::Execute(wait(std::make_shared<WaitForPlayAnimation>(object.GetComponent<ClipPlayer>(), "open"),
                                    std::make_shared<WaitForAllDone>(std::vector<Routine>())),
                               Note("clip"));
    EXPECT_EQ(After(0.15f), "");
    EXPECT_EQ(After(0.1f), "clip");
}

TEST_F(Timers, ActionsOfOtherThreadsRunInTheNextFrameAndFailAlone) {
    NMainThreadRunner::Init();
    NMainThreadRunner::CallInMainThread(Note("now "));
    // Joining the thread before the checks makes sure that both actions are queued. "now " was run
    // at once, being called from the thread that did Init, and the exception must not stop
    // "later".
    std::thread([&] {
        NMainThreadRunner::CallInMainThread([] { throw std::runtime_error("one fails"); });
        NMainThreadRunner::CallInMainThread(Note("later"));
    }).join();
    EXPECT_EQ(std::exchange(calls, {}), "now ");
    EXPECT_EQ(After(0.05f), "later");
}

TEST_F(Timers, StopwatchesPauseTogether) {
    UpdateTimer timer;
    timer.SetStartTime(WaitType::Delay, 0.2f);
    After(0.1f);
    timer.TimePause(true);
    After(1);
    timer.TimePause(false);
    // 0.1 of the 0.2 seconds had passed before the pause, and the paused second does not count.
    // Another 0.15 then completes it.
    EXPECT_FALSE(timer.OnUpdateTime(WaitType::Delay));
    After(0.15f);
    EXPECT_TRUE(timer.OnUpdateTime(WaitType::Delay));
    // This one was never started, so it cannot be over.
    EXPECT_FALSE(timer.OnUpdateTime(WaitType::Max));
}
