/*
 * Tests how a pool hands waiting tasks to a fixed number of agents. Add queues jobs, Update gives
 * them to free agents by priority, and the workers write the names of started and reset jobs into
 * two strings, so the order can be compared as text.
 */
#include <gtest/gtest.h>

#include "resources/NTaskPool.h"

namespace {

struct Job : ITask<Job> {
    Job(char name, int priority, bool endsAtOnce = false) : ITask(priority), name(name), endsAtOnce(endsAtOnce) {}
    char name;
    bool endsAtOnce;
    // Runs inside the pool's own walk over its agents, which lets a test change the pool at that
    // moment.
    std::function<void()> onUpdate;
};

struct TaskPools : testing::Test {
    NTaskPool<Job> pool;
    std::string started, reset;

    struct Worker : ITaskAgent<Job> {
        explicit Worker(TaskPools& test) : test(test) {}
        TaskPools& test;
        // With endsAtOnce the task is done before Start returns, so its agent can take another one
        // in the same update.
        void Start() override { test.started += Task->name, Task->Done = Task->endsAtOnce; }
        void Update(float) override {
            if (Task->onUpdate) Task->onUpdate();
        }
        void Reset() override { test.reset += Task->name; }
    };
    std::shared_ptr<Job> Add(char name, int priority, bool endsAtOnce = false) {
        const auto job = std::make_shared<Job>(name, priority, endsAtOnce);
        pool.AddTask(job);
        return job;
    }
    void AddAgents(int count) {
        while (--count >= 0) pool.AddAgent(std::make_shared<Worker>(*this));
    }
};

TEST_F(TaskPools, HigherPrioritiesComeFirstAndEqualOnesInTheirOrder) {
    AddAgents(2);
    Add('a', 0);
    const auto b = Add('b', 5), c = Add('c', 5);
    Add('d', 5, true);
    Add('e', 0);
    pool.Update(0);
    EXPECT_EQ(started, "bc");
    // Frees one agent. It takes d, which ends at once, and then a, so e is left waiting.
    b->Done = true;
    pool.Update(0);
    EXPECT_EQ(started, "bcda") << "what ends at once leaves its agent to the next";
    EXPECT_EQ(reset, "bd");
    EXPECT_EQ(pool.WaitingTaskCount(), 1);

    // A removed task is handed back without being marked as done, and its agent is free again. A
    // second removal finds nothing.
    EXPECT_EQ(pool.RemoveTask(c->SerialId), c);
    EXPECT_FALSE(c->Done);
    EXPECT_EQ(pool.FreeAgentCount(), 1);
    EXPECT_FALSE(pool.RemoveTask(c->SerialId));
    EXPECT_EQ(pool.GetWaitOrWorkingTask([](const Job& job) { return job.Priority == 0; })->name, 'a');
}

TEST_F(TaskPools, TasksMayBeAddedAndRemovedWhileItWalks) {
    AddAgents(3);
    const auto a = Add('a', 0), b = Add('b', 0);
    Add('c', 0);
    pool.Update(0);
    // While a is being updated it removes b, whose turn is still to come, and itself, and adds x.
    // b must not be updated any more, and x starts within the same update, which leaves c and x at
    // work.
    a->onUpdate = [&] {
        pool.RemoveTask(b->SerialId);
        pool.RemoveTask(a->SerialId);
        Add('x', 1);
    };
    b->onUpdate = [] { ADD_FAILURE() << "it was removed"; };
    pool.Update(0);
    EXPECT_EQ(started, "abcx");
    EXPECT_EQ(pool.WorkingAgentCount(), 2);
    pool.RemoveAllTasks();
    EXPECT_EQ(pool.FreeAgentCount(), 3);
    EXPECT_THROW(pool.AddAgent(nullptr), std::invalid_argument);
}

}  // namespace
