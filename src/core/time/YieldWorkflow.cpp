#include "core/time/YieldWorkflow.h"

#include "engine/base/Log.h"

DESCRIBE(YieldWorkflow) {}

// Lives in the routine, so that a run that is stopped from outside counts as over too. The next one goes on with the
// job at which this one stood.
struct YieldWorkflow::Run {
    Ref<YieldWorkflow> workflow;
    explicit Run(YieldWorkflow& workflow) : workflow(&workflow) { workflow.isWorking = true; }
    ~Run() {
        if (workflow) workflow->isWorking = false;
    }
};

Routine YieldWorkflow::Wait(std::string) {
    const Run run(*this);
    while (!Workflow.empty()) {
        const auto node = Workflow.front();
        bool goesOn = false;
        try {
            node->RunWork();
            co_await node->Wait();
            goesOn = !node->Break;
        } catch (const std::exception& error) {
            ::Log::Exception(error, node->ToString());
        }
        if (!goesOn)
            Workflow.clear();
        else if (!Workflow.empty())
            Workflow.pop_front();
    }
    std::exchange(OnFinished, {}).Call("the end of a workflow");
}

std::string YieldWorkflow::ToString() const {
    std::string text = Format("{0} IsWorking:{1}", Tag, isWorking) + "\n";
    for (const auto& node : Workflow) text += node->ToString(0) + "\n";
    return text;
}

void YieldWorkflow::Log(std::string_view content) const { LogInfo("{0} {1}", Tag, content); }
