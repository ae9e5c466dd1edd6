#include "events/mini/challenge/NWeeklyNode.h"

#include "core/time/BehaviourExt.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/base/Contains.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "events/mini/challenge/NChallengeLogic.h"
#include "home/story/StoryEvents.h"
#include "runtime/NGameRuntime.h"
#include "tables/LevelTables.h"
#include "ui/SoundEvents.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/NUserData.h"

using enum NChallengeChangePositionReason;

DESCRIBE(NWeeklyNodeBase) {
    OPTIONAL_FIELD(storyNode);
    OPTIONAL_FIELD(storyHighlight);
}
DESCRIBE(NWeeklyLevelNode) {
    FIELD(levelLabels);
    FIELD(enableNode);
    FIELD(disableNode);
    FIELD(currentNode);
    FIELD(stopNode);
    FIELD(levelLimitNode);
    FIELD(levelLimitLabel);
    FIELD(effectNode);
    HANDLER(OnTapLevel);
}
DESCRIBE(NWeeklyGiftBoxNode) {
    FIELD(closeNode);
    FIELD(normalNode);
    FIELD(opened);
    OPTIONAL_FIELD(flag);
    OPTIONAL_FIELD(moveLabels);
    OPTIONAL_FIELD(moveNodes);
    HANDLER(OnTapGiftBox);
}

// All of them --------------------------------------------------------------------------------------------------------

void NWeeklyNodeBase::Init(int position, const NChallengeNode& node) {
    _nodeData = node;
    _position = position;
    if (storyNode) storyNode->SetActive(false);
}
void NWeeklyNodeBase::UpdatePosition(int position, NChallengeChangePositionReason) { _position = position; }
void NWeeklyNodeBase::OnTap() { Send(ChallengeOpenNode::Create(_nodeData)); }

void NWeeklyNodeBase::PlayLater(float delay, const char* clip, std::function<void()> end) {
    BehaviourExt::Delay(*this, delay, [this, clip, end = std::move(end)] {
        const float length = PlayAnimation(clip);
        BehaviourExt::Delay(*this, length, [this, end] {
            if (end) end();
            if (const auto fx = sceneObject().Find("fx")) fx->SetActive(false);
        });
    });
}

bool NWeeklyNodeBase::IsPointedOut(int step) const { return Contains(storySteps, step); }

void NWeeklyNodeBase::PointOut(std::vector<int> steps) {
    if (!storyNode || !storyHighlight) return;
    storySteps = std::move(steps);
    Listen<StoryStepTriggered>([this](const auto& event) { storyNode->SetActive(IsPointedOut(event.step)); });
    Listen<GetRectListForStory>([this](const auto& event) {
        if (IsPointedOut(event.stepId)) event.callback({storyHighlight->WorldBounds()});
    });
    Send<CheckRectListForStory>();
}

// Stages -------------------------------------------------------------------------------------------------------------

void NWeeklyLevelNode::Init(int position, const NChallengeNode& node) {
    NWeeklyNodeBase::Init(position, node);
    for (const auto& label : levelLabels) label->SetText(std::to_string(node.id));
    UpdateNode(position, true);
    if (node.position == 0) PointOut({75001});
}

void NWeeklyLevelNode::UpdateNode(int position, bool checkContinue) {
    const bool isHere = position == _nodeData.position;
    const bool goesOn = !checkContinue || NChallengeLogic::CanChallengeContinue();
    enableNode->SetActive(position > _nodeData.position);
    disableNode->SetActive(position < _nodeData.position);
    currentNode->SetActive(isHere && goesOn);
    stopNode->SetActive(isHere && !goesOn);
    effectNode->SetActive(isHere && goesOn);
    const auto stage = NTableManager::GetM3StageWeeklyByID(_nodeData.id);
    const int needed = isHere && stage ? stage->NeedM3MainLevel : 0;
    levelLimitNode->SetActive(NGameRuntime::UserData()->GetLevel() < needed);
    NLocalizeLabel::SetText(levelLimitLabel, "TID_CODE_LEVEL", needed);
}

void NWeeklyLevelNode::UpdatePosition(int position, NChallengeChangePositionReason reason) {
    NWeeklyNodeBase::UpdatePosition(position, reason);
    const int here = _nodeData.position;
    const bool isStep = reason == LEVEL_FINISH || reason == GIFT_OPEN;
    if (isStep && position == here + 1) {  // it is won
        UpdateNode(here, false);
        PlayLater(ANIM_DELAY, "Main_weekly_challenge_node_clear", [this] { UpdateNode(_position, true); });
    } else if (isStep && position == here) {  // it comes next
        UpdateNode(here - 1, false);
        BehaviourExt::Delay(*this, 2 * ANIM_DELAY, [this] { Send(PlaySound::Create("ui_weekly_go_ahead")); });
        PlayLater(2 * ANIM_DELAY, "Main_weekly_challenge_node_unlock", [this] { UpdateNode(_position, true); });
    } else {
        UpdateNode(position, true);
    }
}

// Chests -------------------------------------------------------------------------------------------------------------

void NWeeklyGiftBoxNode::Init(int position, const NChallengeNode& node) {
    NWeeklyNodeBase::Init(position, node);
    UpdateNode(position);
    if (node.id == 1) PointOut({75002, 75003});
}

void NWeeklyGiftBoxNode::UpdateNode(int position) {
    const int here = _nodeData.position;
    closeNode->SetActive(position < here);
    normalNode->SetActive(position == here);
    opened->SetActive(position > here);
    if (flag) flag->SetActive(position <= here);
    const auto chest = NTableManager::GetWeeklyChallengeChestByID(_nodeData.id);
    const int moves = position <= here && chest ? chest->StepNumber : 0;
    for (const auto& node : moveNodes) node->SetActive(moves > 0);
    for (const auto& label : moveLabels) label->SetText(std::to_string(moves));
}

void NWeeklyGiftBoxNode::UpdatePosition(int position, NChallengeChangePositionReason reason) {
    NWeeklyNodeBase::UpdatePosition(position, reason);
    const int here = _nodeData.position;
    const bool isStep = reason == LEVEL_FINISH || reason == GIFT_OPEN;
    if (isStep && position == here + 1) {  // it is open, and its moves fly to their counter
        UpdateNode(here);
        if (flag)
            BehaviourExt::Delay(*this, ANIM_DELAY, [this] {
                const Vector3 from =
                    moveLabels.empty() ? transform().Position() : moveLabels[0]->transform().Position();
                BehaviourExt::PlayObjectAnimation(this, flag, "weekly_pole_disappear");
                Send(ChallengeSyncStepWithAnim::Create(from));
            });
        PlayLater(ANIM_DELAY, "Main_weekly_challenge_node_clear");
    } else if (isStep && position == here) {
        UpdateNode(here - 1);
        BehaviourExt::Delay(*this, 2 * ANIM_DELAY, [this] { Send(PlaySound::Create("ui_weekly_go_ahead")); });
        PlayLater(2 * ANIM_DELAY, "Main_weekly_challenge_node_unlock");
    } else {
        UpdateNode(position);
    }
}
