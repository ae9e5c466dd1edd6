/*
 * Runs the jobs of a workflow as routines: a job's one-off work comes first, then its Wait is
 * awaited until Done or Break is set. Plain jobs look at these flags every frame, others hand over
 * to routines that they were given. The two kinds of group drive their own jobs, whose flags they
 * read in each round. Both close through End, which sets the group's own Done unless a job broke.
 */
#include "core/time/WorkflowNode.h"

#include <array>
#include <bit>
#include <cstdio>
#include <random>

#include "engine/base/Log.h"

DESCRIBE(WorkflowNode) {}
DESCRIBE(EasyWorkflowNode) {}
DESCRIBE(WaitYieldWorkflowNode) {}
DESCRIBE(YieldWorkflowNode) {}
DESCRIBE(MultiYieldWorkflowNode) {}
DESCRIBE(WorkflowNodeGroup) {}
DESCRIBE(ConcurrentYieldWorkflowNode) {}
DESCRIBE(SequenceYieldWorkflowNode) {}

static Guid NewGuid() {
    static std::mt19937 random{std::random_device{}()};  // apart from the game's draws, which must repeat
    const std::array<std::uint32_t, 4> words{static_cast<std::uint32_t>(random()), static_cast<std::uint32_t>(random()),
                                             static_cast<std::uint32_t>(random()),
                                             static_cast<std::uint32_t>(random())};
    return std::bit_cast<Guid>(words);
}

WorkflowNode::WorkflowNode() : Id(NewGuid()) {}

void WorkflowNode::RunWork() {
    // Emptied before the call, so a group that comes by again each frame finds nothing left to do,
    // even if the work itself calls RunWork.
    if (const auto work = std::exchange(DoWork, {})) work(*this);
}

void WorkflowNode::Log(std::string_view content) const { LogInfo("{0} {1}", ToString(), content); }

// Descriptions ----------------------------------------------------------------------------------------------------

std::string WorkflowNode::Indent(int layer) {
    std::string indent;
    for (int i = 0; i < layer; ++i) indent += LayerChars;
    return indent;
}

std::string WorkflowNode::ToString() const {
    const auto words = std::bit_cast<std::array<std::uint32_t, 4>>(Id);
    // Four words of eight hex digits and the closing zero: 4 * 8 + 1 = 33.
    char id[33];
    std::snprintf(id, sizeof id, "%08x%08x%08x%08x", words[0], words[1], words[2], words[3]);
    return Format("FlowNode:{0} Tag:{1} Done:{2} Break:{3} Guid:{4}", ClassName(), Tag, Done, Break, id);
}

std::string WorkflowNode::ToString(int layer) const { return Indent(layer) + ToString(); }

std::string MultiYieldWorkflowNode::ToString(int layer) const {
    std::string text = WorkflowNode::ToString(layer);
    for (const Step& step : Steps) text += "\n" + Indent(layer) + step.tag;
    return text;
}

std::string WorkflowNodeGroup::ToString(int layer) const {
    std::string text = WorkflowNode::ToString(layer);
    for (const auto& job : jobs) text += "\n" + job->ToString(layer + 1);
    return text;
}

// Waiting ---------------------------------------------------------------------------------------------------------

Routine EasyWorkflowNode::Wait() {
    while (!Done && !Break) co_await NextFrame();
    if (OnDone) OnDone();
}

Routine WaitYieldWorkflowNode::Wait() {
    if (WaitTimeSecond > 0) co_await Seconds(WaitTimeSecond);
    // Set before the base's Wait, whose loop then falls through at once, so that only OnDone is
    // left to it.
    Done = true;
    co_await EasyWorkflowNode::Wait();
}

// Routines are taken out before they run: one that was stopped halfway can't be run again.
Routine YieldWorkflowNode::Wait() {
    const Routine handle = std::move(YieldHandle);
    if (handle) co_await handle;
    Done = true;
}

void MultiYieldWorkflowNode::PushSteps(std::vector<Step> steps) {
    for (Step& step : steps) Steps.push_back(std::move(step));
}

Routine MultiYieldWorkflowNode::Wait() {
    for (size_t i = 0; i < Steps.size(); ++i) {
        // Only the routine is moved out; the entry keeps its tag, so ToString and
        // WaitingStepsCount still include it.
        const Routine step = std::move(Steps[i].step);
        if (step) co_await step;
    }
    Done = true;
}

// Groups ----------------------------------------------------------------------------------------------------------

void WorkflowNodeGroup::AppendJob(std::shared_ptr<WorkflowNode> job) {
    job->Parent = this;
    jobs.push_back(std::move(job));
}

void WorkflowNodeGroup::Do(WorkflowNode& job) {
    if (job.DoWork) LogInfo("do {0}", job.ToString());
    job.RunWork();
}

void WorkflowNodeGroup::End(const WorkflowNode* broken) {
    // Break of the group itself stays unset, so a YieldWorkflow around it goes on with its next
    // job.
    if (broken)
        LogInfo("break {0}, because:\n {1}", ToString(), broken->ToString());
    else
        Done = true;
    if (OnDone) OnDone();
}

Routine ConcurrentYieldWorkflowNode::Wait() {
    for (;; co_await NextFrame()) {
        bool isDone = true;
        for (size_t i = 0; i < jobs.size(); ++i) {  // work may append more
            // A copy of the pointer, as an append may move the vector's storage while the job
            // works.
            const auto job = jobs[i];
            Do(*job);
            if (job->Break) co_return End(job.get());
            isDone = isDone && job->Done;
        }
        if (isDone) co_return End();
    }
}

Routine SequenceYieldWorkflowNode::Wait() {
    for (; finished < jobs.size(); co_await NextFrame()) {
        const auto job = jobs[finished];
        Do(*job);
        co_await job->Wait();
        if (job->Break) co_return End(job.get());
        // A job that is neither done nor broken is awaited again next frame; its work isn't
        // repeated. The frame between jobs comes after the last one too, before End.
        if (job->Done) ++finished;
    }
    End();
}
