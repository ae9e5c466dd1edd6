#pragma once

#include <optional>

#include "match3/rules/NEraseFlow.h"

// The strength of a bot.
ENUM(AiLevel, Level_1, Level_2, Level_3, Level_4, Level_5)

ENUM(AIMoveType, SWAP, TAP)

struct AIMove {
    AIMoveType type = AIMoveType::SWAP;
    NCoordinate coFrom, coTo;  // a tap has no `coTo`
    NElementName nameFrom = NElementName::NULL_, nameTo = NElementName::NULL_;

    // In a flow or a running level. False when it is refused.
    bool Play(auto& level) const {
        return type == AIMoveType::TAP ? level.DoubleTap(coFrom) : level.Swap(coFrom, coTo);
    }
};

// A move that the board offers, with what the rules say that it would do.
struct AICandidate : AIMove {
    ResponsePtr msgRsp;
    bool Clears(NCoordinate co) const;
};

ENUM(AiDecisionType, NULL_, SPECIAL_SWAP, LINK_SPECIAL, MERGE_SPECIAL, TARGET, MERGE_OR_TARGET, OBSTACLE, FALL_BACK,
     MERGE_COLOR_ERASE, BOOSTER_TARGET)

// The moves among which one is chosen, and what the strategies ask about the play.
class NAiDecisionFlow {
public:
    using Moves = std::vector<const AICandidate*>;

    NAiDecisionFlow(NEraseFlow& play, std::span<const AICandidate> candidates);

    // Each strategy in turn may prefer some of the moves, until one is left.
    void Narrow(std::span<const AiDecisionType> chain, AiLevel level);

    NEraseFlow& eraseFlow;
    NEraseMap& map;
    Moves moves;
    std::vector<NLvTarget> unfinished;  // goals, in the order of the level
    bool hasBoosterTarget = false;      // a goal asks for specials
    bool hasSwapTarget = false;         // a goal asks for a swap of two specials
    bool isLate = false;                // little of the limit is left
};

// A strategy: of the moves that are left it answers those that it prefers, in their order. None when it has no opinion.
// At low levels some play in a weaker form, which ends in a random choice.
using NAiDecision = NAiDecisionFlow::Moves(NAiDecisionFlow& flow, AiLevel level);

// Specials: NAiSpecials.cpp.
NAiDecision NAiSpecialSwap;          // the strongest swap of two
NAiDecision NAIMergeOrTarget;        // a chain of its own, in which the goals come first once little is left
NAiDecision NAIBoosterTarget;        // late: makes one that a goal still needs and the board lacks
NAiDecision NAiMergeColorErase;      // makes a colour special
NAiDecision NAiLinkSpecial;          // brings two of a column together
NAiDecision NAiMergeSpecial;         // makes the most valuable ones
NAiDecision NAINextStepSpecialSwap;  // prepares a swap of two for the next move; no chain has it

// The board: NAiTargets.cpp.
NAiDecision NAiTarget;    // does most for the goals
NAiDecision NAiObstacle;  // hits most obstacles
NAiDecision NAiFallback;  // clears low cells and brings things down
