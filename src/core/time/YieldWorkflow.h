#pragma once

#include <deque>

#include "core/time/WorkflowNode.h"
#include "engine/base/Listeners.h"

// Jobs that run one after the other, over as many frames as they take:
//
//     jobs.Append(std::make_shared<WaitYieldWorkflowNode>(0.5f));
//     jobs.Append(openPanel);
//     if (!jobs.IsWorking()) StartRoutine(jobs.Wait());
//
// Jobs appended while it runs are taken up. One that fails is logged and ends the run like one that breaks: the jobs
// behind it are dropped.
class YieldWorkflow : public Object {
    DESCRIBED(YieldWorkflow, Object)

public:
    explicit YieldWorkflow(std::string tag = {}) : Tag(std::move(tag)) {}

    std::string Tag;
    Listeners<> OnFinished;  // called at the end of the run, then forgotten

    void Append(std::shared_ptr<WorkflowNode> node) { Workflow.push_back(std::move(node)); }
    Routine Wait(std::string tag = {});  // the tag is for the reader of the call
    bool IsWorking() const { return isWorking; }
    std::string ToString() const;
    void Log(std::string_view content) const;

private:
    std::deque<std::shared_ptr<WorkflowNode>> Workflow;
    bool isWorking = false;
    struct Run;
};
