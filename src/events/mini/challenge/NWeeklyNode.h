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
    virtual void Init(int position, const NChallengeNode& node);
    virtual void UpdatePosition(int position, NChallengeChangePositionReason reason);
    const NChallengeNode& nodeData() const { return _nodeData; }

protected:
    static constexpr float ANIM_DELAY = 0.8f;
    void OnTap();
    // A clip of the whole node, after a while; then `end`, and its effects go.
    void PlayLater(float delay, const char* clip, std::function<void()> end = {});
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
    void Init(int position, const NChallengeNode& node) override;
    void UpdatePosition(int position, NChallengeChangePositionReason reason) override;

private:
    void UpdateNode(int position, bool checkContinue);
    void OnTapLevel() { OnTap(); }

    std::vector<Ref<Text>> levelLabels;
    Ref<SceneObject> enableNode, disableNode, currentNode, stopNode;  // won, to come, here, and here without moves
    Ref<SceneObject> levelLimitNode, effectNode;
    Ref<Text> levelLimitLabel;
};

class NWeeklyGiftBoxNode : public NWeeklyNodeBase {
    DESCRIBED(NWeeklyGiftBoxNode, NWeeklyNodeBase)

public:
    void Init(int position, const NChallengeNode& node) override;
    void UpdatePosition(int position, NChallengeChangePositionReason reason) override;

private:
    void UpdateNode(int position);
    void OnTapGiftBox() { OnTap(); }

    Ref<SceneObject> closeNode, normalNode, opened, flag;
    std::vector<Ref<Text>> moveLabels;  // the moves that it brings
    std::vector<Ref<SceneObject>> moveNodes;
};
