#pragma once

#include "core/bus/NComponentBase.h"
#include "events/mini/challenge/ChallengeEvents.h"

class RectTransform;
class Text;

// A stage or a chest on the map of the weekly challenge. It learns only from these calls where the player stands, and
// shows each of his steps.
class NWeeklyNodeBase : public NComponentBase {
    DESCRIBED(NWeeklyNodeBase, NComponentBase)

public:
    virtual void Init(const NChallengeNode& node);
    void UpdatePosition(int position, NChallengeChangePositionReason reason);
    const NChallengeNode& nodeData() const { return _nodeData; }

protected:
    virtual void UpdateNode(int position) = 0;  // what it looks like while the player stands there
    virtual void OnPassed() {}                  // he goes on now
    void OnTap();
    void PointOut(std::vector<int> steps);  // in these steps of the map's story

    NChallengeNode _nodeData;
    int _position = 0;  // of the player

private:
    bool IsPointedOut(int step) const;
    Ref<SceneObject> storyNode;
    Ref<RectTransform> storyHighlight;
    std::vector<int> storySteps;
};

class NWeeklyLevelNode : public NWeeklyNodeBase {
    DESCRIBED(NWeeklyLevelNode, NWeeklyNodeBase)

public:
    void Init(const NChallengeNode& node) override;

private:
    void UpdateNode(int position) override;
    void OnTapLevel() { OnTap(); }

    std::vector<Ref<Text>> levelLabels;
    Ref<SceneObject> enableNode, disableNode, currentNode, stopNode;  // won, to come, here, and here without moves
    Ref<SceneObject> levelLimitNode, effectNode;
    Ref<Text> levelLimitLabel;
};

class NWeeklyGiftBoxNode : public NWeeklyNodeBase {
    DESCRIBED(NWeeklyGiftBoxNode, NWeeklyNodeBase)

public:
    void Init(const NChallengeNode& node) override;

private:
    void UpdateNode(int position) override;
    void OnPassed() override;
    void OnTapGiftBox() { OnTap(); }

    Ref<SceneObject> closeNode, normalNode, opened, flag;
    std::vector<Ref<Text>> moveLabels;  // the moves that it brings
    std::vector<Ref<SceneObject>> moveNodes;
};
