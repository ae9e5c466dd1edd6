/*
 * Keeps the moves still in question and lets a chain of strategies cut them down. What the
 * strategies ask about goals and time is worked out once, when the flow is made, and stays as it
 * was then.
 */
#include "devtools/bot/NAiDecision.h"

#include "match3/model/NTargetHelper.h"

bool AICandidate::Clears(NCoordinate co) const {
    return std::any_of(msgRsp->patterns.begin(), msgRsp->patterns.end(),
                       [co](const NEraseMsg& msg) { return Contains(msg.elements, co); });
}

NAiDecisionFlow::NAiDecisionFlow(NEraseFlow& play, std::span<const AICandidate> candidates)
    : eraseFlow(play), map(play.eraseMap()) {
    constexpr float lateShare = 0.3f;
    // The share counts down as the limit is used up, so exactly 0.3 is already late.
    isLate = play.runtime.GetMoveOrTimeProcess() <= lateShare;
    // Pointers into the caller's list are kept, so the candidates must outlive this flow.
    for (const auto& candidate : candidates) moves.push_back(&candidate);
    for (const auto& goal : play.runtime.goal.targets()) {
        if (goal.isFinished()) continue;
        unfinished.push_back(goal.target);
        hasBoosterTarget |= NTargetHelper::IsBoosterTarget(goal.target);
        hasSwapTarget |= goal.target == NLvTarget::SPECIAL_SWAP;
    }
}

static NAiDecision* DecisionOf(AiDecisionType type) {
    switch (type) {
        case AiDecisionType::NULL_:
            return nullptr;
        case AiDecisionType::SPECIAL_SWAP:
            return NAiSpecialSwap;
        case AiDecisionType::LINK_SPECIAL:
            return NAiLinkSpecial;
        case AiDecisionType::MERGE_SPECIAL:
            return NAiMergeSpecial;
        case AiDecisionType::TARGET:
            return NAiTarget;
        case AiDecisionType::MERGE_OR_TARGET:
            return NAIMergeOrTarget;
        case AiDecisionType::OBSTACLE:
            return NAiObstacle;
        case AiDecisionType::FALL_BACK:
            return NAiFallback;
        case AiDecisionType::MERGE_COLOR_ERASE:
            return NAiMergeColorErase;
        case AiDecisionType::BOOSTER_TARGET:
            return NAIBoosterTarget;
    }
    return nullptr;
}

// A chain must consist of types that have a strategy, since NULL_ yields a null pointer and the
// result is called at once. Several moves may be left at the end.
void NAiDecisionFlow::Narrow(std::span<const AiDecisionType> chain, AiLevel level) {
    for (const auto type : chain) {
        auto preferred = DecisionOf(type)(*this, level);
        // An empty answer changes nothing. If 8 moves become 3 and the next strategy has no
        // opinion, the one after it still chooses among those 3.
        if (!preferred.empty()) moves = std::move(preferred);
        if (moves.size() == 1) return;
    }
}
