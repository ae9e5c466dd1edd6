#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "core/numbers/Comparers.h"
#include "engine/base/ClassInfo.h"
#include "engine/scene/Routine.h"

// One job of a YieldWorkflow. Its `DoWork` runs once; then it is waited for until it is done. Whoever does the work
// says so with `Done`, or with `Break`, which ends the whole workflow.
class WorkflowNode : public Object, public std::enable_shared_from_this<WorkflowNode> {
    DESCRIBED(WorkflowNode, Object)

public:
    static constexpr const char* LayerChars = "  ";

    const Guid Id;
    std::string Tag;
    bool Done = false, Break = false;
    Ref<WorkflowNode> Parent;  // the job that this one is a part of
    std::function<void(WorkflowNode&)> DoWork;

    WorkflowNode();
    void RunWork();  // the first call alone does it
    virtual Routine Wait() = 0;
    std::string ToString() const;
    virtual std::string ToString(int layer) const;  // indented, with its parts below
    void Log(std::string_view content) const;

    // For chaining: workflow.Append(std::make_shared<OpenShop>()->InitDoWork<OpenShop>(open));
    template <class T>
    std::shared_ptr<T> InitDoWork(std::function<void(WorkflowNode&)> workHandle) {
        DoWork = std::move(workHandle);
        return std::dynamic_pointer_cast<T>(shared_from_this());
    }

protected:
    static std::string Indent(int layer);
};

// Its work, or anybody else, ends it.
class EasyWorkflowNode : public WorkflowNode {
    DESCRIBED(EasyWorkflowNode, WorkflowNode)

public:
    std::function<void()> OnDone;
    Routine Wait() override;
};

// A pause in game time.
class WaitYieldWorkflowNode : public EasyWorkflowNode {
    DESCRIBED(WaitYieldWorkflowNode, EasyWorkflowNode)

public:
    explicit WaitYieldWorkflowNode(float seconds = 1) : WaitTimeSecond(seconds) {}
    float WaitTimeSecond;
    Routine Wait() override;
};

// Is done when its routine is.
class YieldWorkflowNode : public WorkflowNode {
    DESCRIBED(YieldWorkflowNode, WorkflowNode)

public:
    Routine YieldHandle;
    Routine Wait() override;
};

// Several routines, one after the other.
class MultiYieldWorkflowNode : public WorkflowNode {
    DESCRIBED(MultiYieldWorkflowNode, WorkflowNode)

public:
    struct Step {
        std::string tag;
        Routine step;
    };
    void PushStep(Routine step, std::string tag = {}) { Steps.push_back({std::move(tag), std::move(step)}); }
    void PushSteps(std::vector<Step> steps);
    int WaitingStepsCount() const { return static_cast<int>(Steps.size()); }

    Routine Wait() override;
    using WorkflowNode::ToString;
    std::string ToString(int layer) const override;

private:
    std::vector<Step> Steps;
};

// Has jobs of its own. One that breaks ends this node, not what is around it.
class WorkflowNodeGroup : public WorkflowNode {
    DESCRIBED(WorkflowNodeGroup, WorkflowNode)

public:
    std::function<void()> OnDone;
    void AppendJob(std::shared_ptr<WorkflowNode> job);
    using WorkflowNode::ToString;
    std::string ToString(int layer) const override;

protected:
    std::vector<std::shared_ptr<WorkflowNode>> jobs;

    static void Do(WorkflowNode& job);
    void End(const WorkflowNode* broken = nullptr);
};

// Jobs at the same time. Only their work is done, nobody runs their `Wait`: each must say itself when it is done.
class ConcurrentYieldWorkflowNode : public WorkflowNodeGroup {
    DESCRIBED(ConcurrentYieldWorkflowNode, WorkflowNodeGroup)

public:
    Routine Wait() override;
};

// Jobs one after the other, each in a frame of its own.
class SequenceYieldWorkflowNode : public WorkflowNodeGroup {
    DESCRIBED(SequenceYieldWorkflowNode, WorkflowNodeGroup)

public:
    Routine Wait() override;

private:
    size_t finished = 0;  // so many of the first jobs
};
