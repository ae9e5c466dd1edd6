/*
 * Checks the queue of jobs that a YieldWorkflow works through inside a routine of a host
 * component. Jobs write their names into seen and the end of a run writes "end", so one string
 * shows the order of everything. Frames tells how many frames a run takes, which matters because
 * jobs that need no waiting must all pass in the first one. The tests cover plain jobs, waits,
 * routines, sequences and concurrent groups, and what happens to the rest of the queue when a job
 * breaks, throws or is stopped midway.
 */
#include <gtest/gtest.h>

#include "core/time/YieldWorkflow.h"
#include "engine/base/Log.h"
#include "engine/scene/Loop.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Time.h"

namespace {

struct Host : Component {
    DESCRIBED(Host, Component)
};
DESCRIBE(Host) {}

struct Workflows : testing::Test {
    Host& host = SceneObject::Create("host").AddComponent<Host>();
    YieldWorkflow jobs{"jobs"};
    std::string seen;

    void TearDown() override { Loop::Reset(); }
    void See(const std::string& what) { seen += what + " "; }
    // With isDone false the job runs once and then stays open until the test sets Done or Break on
    // it, which is how the tests hold a run in the middle.
    std::shared_ptr<EasyWorkflowNode> Job(const std::string& name, bool isDone = true) {
        auto node = std::make_shared<EasyWorkflowNode>();
        node->Tag = name;
        return node->InitDoWork<EasyWorkflowNode>([this, name, isDone](WorkflowNode& job) {
            See(name);
            job.Done = isDone;
        });
    }
    void Run() {
        // Listeners are dropped when a run ends, so each finished run writes one "end". Those of a
        // stopped run stay until the next one ends.
        jobs.OnFinished.Add([this] { See("end"); });
        host.StartRoutine(jobs.Wait());
    }
    // How many frames it takes until it is over, counting the one in which it starts.
    int Frames() {
        Run();
        int frames = 1;
        // The limit of 100 turns a run that hangs into a failed count instead of an endless loop.
        for (; jobs.IsWorking() && frames < 100; ++frames) Loop::Frame(0.1);
        return frames;
    }
    // The name comes by value because the coroutine resumes after its caller's temporary is gone.
    static Routine Steps(Workflows* test, std::string name) {
        test->See(name + "1");
        co_await NextFrame();
        test->See(name + "2");
    }
};

}  // namespace

TEST_F(Workflows, JobsFollowEachOther) {
    EXPECT_EQ(Frames(), 1);
    EXPECT_EQ(std::exchange(seen, ""), "end ") << "there was nothing to do";

    jobs.Append(Job("a"));
    jobs.Append(Job("b"));
    jobs.Append(std::make_shared<WaitYieldWorkflowNode>(0.0f));
    EXPECT_EQ(Frames(), 1) << "none of them waits";
    EXPECT_EQ(std::exchange(seen, ""), "a b end ");

    jobs.Append(std::make_shared<WaitYieldWorkflowNode>(0.5f));
    const auto routines = std::make_shared<MultiYieldWorkflowNode>();
    routines->PushStep(Steps(this, "x"));
    routines->PushStep(Steps(this, "y"));
    jobs.Append(routines);
    const double start = Time::now;
    Frames();
    // The steps run one after the other: y does not start until x has gone through its frame.
    EXPECT_EQ(std::exchange(seen, ""), "x1 x2 y1 y2 end ");
    // 0.5 for the wait and a frame of 0.1 for each routine; the tolerance allows one frame more or
    // less.
    EXPECT_NEAR(Time::now - start, 0.7, 0.11);
}

TEST_F(Workflows, ABreakDropsWhatFollows) {
    const auto open = Job("open", false);
    jobs.Append(open);
    jobs.Append(Job("never"));
    Run();
    Loop::Frames(5, 0.1);
    EXPECT_TRUE(jobs.IsWorking());
    // Break ends the whole run at the next frame: "never" is dropped, yet the listeners are still
    // told.
    open->Break = true;
    Loop::Frame(0.1);
    EXPECT_FALSE(jobs.IsWorking());
    EXPECT_EQ(seen, "open end ");
    // The queue is empty again, so this run is over in its first frame.
    EXPECT_EQ(Frames(), 1);
}

TEST_F(Workflows, OneThatFailsLeavesTheNextRunFree) {
    const LogCapture log;
    const auto bad = Job("bad");
    // The exception is logged and ends the run like a break, with "end" told and the rest of the
    // queue dropped.
    bad->DoWork = [](WorkflowNode&) { throw std::runtime_error("on purpose"); };
    jobs.Append(bad);
    jobs.Append(Job("never"));
    EXPECT_EQ(Frames(), 1);
    EXPECT_TRUE(log.Has("on purpose"));
    jobs.Append(Job("next"));
    EXPECT_EQ(Frames(), 1);
    EXPECT_EQ(seen, "end next end ");
}

TEST_F(Workflows, AStoppedRunGoesOnInTheNext) {
    const auto open = Job("open", false);
    jobs.Append(open);
    jobs.Append(Job("last"));
    Run();
    // Deactivating the host stops its routine, but the open job and the one behind it stay queued.
    host.sceneObject().SetActive(false);
    Loop::Frame(0.1);
    EXPECT_FALSE(jobs.IsWorking());
    host.sceneObject().SetActive(true);
    open->Done = true;
    Run();
    // "open" appears once: the second run picks the job up where it stood and does not repeat its
    // work.
    EXPECT_EQ(seen, "open last end end ") << "those who waited for the first run are told, too";
}

TEST_F(Workflows, ASequenceTakesAFrameForEachJob) {
    const auto sequence = std::make_shared<SequenceYieldWorkflowNode>();
    for (const char* name : {"a", "b", "c"}) sequence->AppendJob(Job(name));
    sequence->OnDone = [this] { See("done"); };
    jobs.Append(sequence);
    // One frame for each of the three jobs besides the one in which the run starts.
    EXPECT_EQ(Frames(), 4);
    EXPECT_EQ(std::exchange(seen, ""), "a b c done end ");
    EXPECT_TRUE(sequence->Done);

    const auto broken = std::make_shared<SequenceYieldWorkflowNode>();
    const auto breaks = Job("x", false);
    breaks->Break = true;
    broken->AppendJob(breaks);
    broken->AppendJob(Job("never"));
    jobs.Append(broken);
    jobs.Append(Job("after"));
    Frames();
    // A break inside ends the sequence without its Done, while the outer queue goes on to the next
    // job.
    EXPECT_EQ(seen, "x after end ") << "only the sequence ends";
    EXPECT_FALSE(broken->Done);
}

TEST_F(Workflows, JobsAtTheSameTimeEndWithTheLast) {
    const auto together = std::make_shared<ConcurrentYieldWorkflowNode>();
    const auto slow = Job("slow", false);
    together->AppendJob(slow);
    together->AppendJob(Job("quick"));
    jobs.Append(together);
    Run();
    Loop::Frames(3, 0.1);
    // Both were started, so an open job does not hold up its neighbour, but the group waits for
    // the slower one.
    EXPECT_EQ(seen, "slow quick ");
    EXPECT_FALSE(together->Done);
    slow->Done = true;
    Loop::Frame(0.1);
    EXPECT_TRUE(together->Done);
    EXPECT_FALSE(jobs.IsWorking());
}
