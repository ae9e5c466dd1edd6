#pragma once

#include <algorithm>
#include <functional>
#include <list>
#include <memory>
#include <stdexcept>
#include <vector>

#include "engine/base/Enum.h"

ENUM(NTaskStatus, Todo = -1, Start, Doing, Done, Error)

// One piece of work for a NTaskPool. `Self` is the class that derives from it; each has serial ids of its own.
template <class Self>
struct ITask {
    explicit ITask(int priority = 0) : Priority(priority) {}

    const int SerialId = newest++;
    const int Priority;  // larger ones come first
    bool Done = false;   // it has ended, well or not: its agent is free for the next

private:
    static inline int newest = 0;
};

// Carries one task at a time.
template <class T>
class ITaskAgent {
public:
    virtual ~ITaskAgent() = default;
    virtual void Start() = 0;  // the task that it was just given; it may end it at once
    virtual void Update(float realElapseSeconds) { (void)realElapseSeconds; }  // each frame
    virtual void Reset() {}                                                    // it gives up what it does for the task

    std::shared_ptr<T> Task;  // none while it is free
};

// Gives waiting tasks to free agents, those of higher priority first. Agents and their listeners may add and remove
// tasks at any time.
template <class T>
class NTaskPool {
public:
    using TaskRef = std::shared_ptr<T>;
    using AgentRef = std::shared_ptr<ITaskAgent<T>>;

    int TotalAgentCount() const { return FreeAgentCount() + WorkingAgentCount(); }
    int FreeAgentCount() const { return static_cast<int>(freeAgents.size()); }
    int WorkingAgentCount() const { return static_cast<int>(workingAgents.size()); }
    int WaitingTaskCount() const { return static_cast<int>(waitingTasks.size()); }

    void AddAgent(AgentRef agent) {
        if (!agent) throw std::invalid_argument("Task agent is invalid.");
        freeAgents.push_back(std::move(agent));
    }
    void AddTask(TaskRef task) {
        const auto isLower = [&](const TaskRef& other) { return other->Priority < task->Priority; };
        waitingTasks.insert(std::ranges::find_if(waitingTasks, isLower), task);
    }

    // Nobody is told that it ended. None: there is no such task.
    TaskRef RemoveTask(int serialId) {
        const TaskRef task = GetTaskForSerialId(serialId);
        waitingTasks.remove(task);
        const auto working = workingAgents;
        for (const AgentRef& agent : working)
            if (task && agent->Task == task) Free(agent);
        return task;
    }
    void RemoveAllTasks() {
        waitingTasks.clear();
        const auto working = workingAgents;
        for (const AgentRef& agent : working) Free(agent);
    }
    void Shutdown() {
        RemoveAllTasks();
        freeAgents.clear();
    }

    // Those at work first, in the order in which they were started.
    TaskRef GetWaitOrWorkingTask(const std::function<bool(const T&)>& isWanted) const {
        for (const AgentRef& agent : workingAgents)
            if (isWanted(*agent->Task)) return agent->Task;
        const auto at = std::ranges::find_if(waitingTasks, [&](const TaskRef& task) { return isWanted(*task); });
        return at == waitingTasks.end() ? nullptr : *at;
    }
    TaskRef GetTaskForSerialId(int serialId) const {
        return GetWaitOrWorkingTask([&](const T& task) { return task.SerialId == serialId; });
    }

    // Once a frame.
    void Update(float realElapseSeconds) {
        const auto working = workingAgents;
        for (const AgentRef& agent : working) {
            if (!agent->Task) continue;
            if (agent->Task->Done)
                Free(agent);
            else
                agent->Update(realElapseSeconds);
        }
        while (!freeAgents.empty() && !waitingTasks.empty()) {
            const AgentRef agent = freeAgents.back();
            freeAgents.pop_back();
            workingAgents.push_back(agent);
            agent->Task = waitingTasks.front();
            waitingTasks.pop_front();
            agent->Start();
            if (agent->Task && agent->Task->Done) Free(agent);
        }
    }

private:
    void Free(const AgentRef& agent) {
        if (std::erase(workingAgents, agent) == 0) return;
        agent->Reset();
        agent->Task = nullptr;
        freeAgents.push_back(agent);
    }

    std::vector<AgentRef> freeAgents;  // the last one is the next to work
    std::vector<AgentRef> workingAgents;
    std::list<TaskRef> waitingTasks;  // by priority; equal ones as they came
};
