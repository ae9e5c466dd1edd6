/*
 * Draws the stages and chests of the map according to where the player stands. UpdatePosition
 * takes each new position and has the subclass redraw through UpdateNode, either at once or, for
 * the two nodes that a step touches, after an animation. Taps are passed on as an event with the
 * node's data. A few nodes also answer the story, which can show a marker on them and ask for
 * their bounds.
 */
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

void NWeeklyNodeBase::Init(const NChallengeNode& node) {
    _nodeData = node;
    // The marker stays hidden until one of the node's story steps is triggered.
    if (storyNode) storyNode->SetActive(false);
}
void NWeeklyNodeBase::OnTap() { Send(ChallengeOpenNode::Create(_nodeData)); }

// Only the node just left and the one just reached are animated. If a step leads from 3 to 4, both
// are first drawn as if the player were still at 3. Node 3 plays its clip after 0.8 seconds and
// node 4 after 1.6, so that they follow each other. The other nodes, and changes for other
// reasons, are drawn at once.
void NWeeklyNodeBase::UpdatePosition(int position, NChallengeChangePositionReason reason) {
    _position = position;
    const bool isStep = reason == LEVEL_FINISH || reason == GIFT_OPEN;
    const bool isPassed = position == _nodeData.position + 1, isNext = position == _nodeData.position;
    if (!isStep || (!isPassed && !isNext)) return UpdateNode(position);
    UpdateNode(position - 1);
    constexpr float ANIM_DELAY = 0.8f;
    BehaviourExt::Delay(*this, isPassed ? ANIM_DELAY : 2 * ANIM_DELAY, [this, isPassed] {
        if (isPassed)
            OnPassed();
        else
            Send(PlaySound::Create("ui_weekly_go_ahead"));
        const char* clip = isPassed ? "Main_weekly_challenge_node_clear" : "Main_weekly_challenge_node_unlock";
        // Reads `_position` when the clip's time is up instead of capturing `position`, so a newer
        // position that came in meanwhile is the one drawn.
        BehaviourExt::Delay(*this, PlayAnimation(clip), [this] { UpdateNode(_position); });
    });
}

bool NWeeklyNodeBase::IsPointedOut(int step) const { return Contains(storySteps, step); }

void NWeeklyNodeBase::PointOut(std::vector<int> steps) {
    // Both fields are optional in the template; a node without either takes no part in the story.
    if (!storyNode || !storyHighlight) return;
    storySteps = std::move(steps);
    Listen<StoryStepTriggered>([this](const auto& event) { storyNode->SetActive(IsPointedOut(event.step)); });
    Listen<GetRectListForStory>([this](const auto& event) {
        if (IsPointedOut(event.stepId)) event.callback({storyHighlight->WorldBounds()});
    });
    // Goes out last, when the listeners above are in place and can answer.
    Send<CheckRectListForStory>();
}

// Stages -------------------------------------------------------------------------------------------------------------

void NWeeklyLevelNode::Init(const NChallengeNode& node) {
    NWeeklyNodeBase::Init(node);
    for (const auto& label : levelLabels) label->SetText(std::to_string(node.id));
    if (node.position == 0) PointOut({75001});
}

void NWeeklyLevelNode::UpdateNode(int position) {
    const bool isHere = position == _nodeData.position;
    // CanChallengeContinue speaks of the present. While UpdatePosition draws the position before
    // the step, `position` differs from `_position`, and the stage is shown as playable whatever
    // the moves are now.
    const bool goesOn = position != _position || NChallengeLogic::CanChallengeContinue();
    enableNode->SetActive(position > _nodeData.position);
    disableNode->SetActive(position < _nodeData.position);
    currentNode->SetActive(isHere && goesOn);
    stopNode->SetActive(isHere && !goesOn);
    effectNode->SetActive(isHere && goesOn);
    const auto stage = NTableManager::GetM3StageWeeklyByID(_nodeData.id);
    // The limit is shown only on the stage where the player stands. Elsewhere, or without a table
    // row, 0 is needed and the hint stays hidden.
    const int needed = isHere && stage ? stage->NeedM3MainLevel : 0;
    levelLimitNode->SetActive(NGameRuntime::UserData()->GetLevel() < needed);
    NLocalizeLabel::SetText(levelLimitLabel, "TID_CODE_LEVEL", needed);
}

// Chests -------------------------------------------------------------------------------------------------------------

void NWeeklyGiftBoxNode::Init(const NChallengeNode& node) {
    NWeeklyNodeBase::Init(node);
    if (node.id == 1) PointOut({75002, 75003});
}

void NWeeklyGiftBoxNode::UpdateNode(int position) {
    const int here = _nodeData.position;
    closeNode->SetActive(position < here);
    normalNode->SetActive(position == here);
    opened->SetActive(position > here);
    if (flag) flag->SetActive(position <= here);
    const auto chest = NTableManager::GetWeeklyChallengeChestByID(_nodeData.id);
    // A chest that is passed, or has no row, counts as 0 moves, which hides the move nodes. The
    // label and node lists are optional and may be empty.
    const int moves = position <= here && chest ? chest->StepNumber : 0;
    for (const auto& node : moveNodes) node->SetActive(moves > 0);
    for (const auto& label : moveLabels) label->SetText(std::to_string(moves));
}

// Its moves fly to their counter.
void NWeeklyGiftBoxNode::OnPassed() {
    // UpdatePosition calls this while the chest is still drawn as not passed, so the flag is
    // visible and can play its clip. A chest without a flag sends no event for the counter either.
    // Without labels the moves start from the chest itself.
    if (!flag) return;
    const Vector3 from = moveLabels.empty() ? transform().Position() : moveLabels[0]->transform().Position();
    BehaviourExt::PlayObjectAnimation(this, flag, "weekly_pole_disappear");
    Send(ChallengeSyncStepWithAnim::Create(from));
}
