/*
 * Finds the bot's next move by trying out every tap and swap on the live board and recording the
 * rules' response to each. `GetMove` opens a Forecast, collects the candidates, drops some at
 * random to imitate a player who overlooks moves, and passes the rest through a chain of
 * strategies. The first move left is copied out before the Forecast ends. `Init` has to come
 * first, since the flow pointer is null until then.
 */
#include "devtools/bot/NBotAI.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "match3/model/NPatternUtil.h"
#include "match3/rules/Forecast.h"
#include "match3/rules/NEraseFlow.h"
#include "match3/rules/NMsgUtil.h"
#include "match3/rules/NSwapOverUtil.h"

// Clamps before the cast, so 0 gives the same level as 1, and 9 the same as 5.
void NBotAI::SetAiLevel(int number) { level = static_cast<AiLevel>(std::clamp(number, 1, 5) - 1); }

// What the player could do ----------------------------------------------------------------------------------------

namespace {

class Enumeration {
public:
    explicit Enumeration(NEraseFlow& flow) : flow(flow), map(flow.eraseMap()) {}

    // Only a cell where something receives a double tap yields a candidate. The response is filled
    // by really sending the message to that element.
    void Tap(NCoordinate co, const NEraseCell& cell) {
        auto* target = cell.MsgTarget(MsgName::DOUBLE_TAP);
        if (!target) return;
        auto response = flow.NewResponse();
        NMsgUtil::SendMsg(*target, NPatternHelper::DoubleTapPattern(map, co), flow, *response);
        moves.push_back({{AIMoveType::TAP, co, {}, target->name()}, std::move(response)});
        target->ClearMsgGropBuffer();
    }

    // Tries one pair of cells and leaves the board as it was. `p` and `q` refer to the elements
    // and not to the cells, so after the exchange `p` lies at `co2`.
    void Swap(NCoordinate co, NCoordinate co2) {
        if (!map.CanSwap(co, co2)) return;
        auto& p = *map.GetElementOrEmpty(co, NElementLayer::OBJECT);
        auto& q = *map.GetElementOrEmpty(co2, NElementLayer::OBJECT);
        map.SwapElement(co, co2);
        const auto patterns =
            NPatternHelper::PatternMsgs(map, NPatternUtil::FindErasePatterns(map, std::array{&p, &q}));
        const auto messages = WithNeighbors(patterns);
        auto response = Predict(p, q, messages);
        // Read now, because `response` is moved away with the first candidate.
        const auto type = response->swapType;
        if (type != NEraseMsgResponse::SwapType::INVAILD)
            moves.push_back({{AIMoveType::SWAP, co, co2, p.name(), q.name()}, std::move(response)});
        // Here the direction matters, so the reverse swap is predicted as a candidate of its own.
        // It reuses the messages, as the board after the exchange is the same.
        if (type == NEraseMsgResponse::SwapType::IRREVERSIBLE)
            moves.push_back({{AIMoveType::SWAP, co2, co, q.name(), p.name()}, Predict(q, p, messages)});
        map.SwapElement(co, co2);
    }

    std::vector<AICandidate> moves;

private:
    ResponsePtr Predict(NEraseElement& from, NEraseElement& to, Messages messages) {
        auto response = flow.NewResponse();
        NSwapOverUtil::DoSwap(from, to, messages, flow, *response);
        // Takes back the selection of the rocket targets, so that it does not linger into the next
        // prediction on the same elements.
        for (const auto& plane : response->rocketTarget)  // none of them takes off
            if (plane.element) plane.element->OnRocketSelect(false);
        return response;
    }

    // Matches also reach what lies beside them.
    Messages WithNeighbors(Messages patterns) {
        // Each pattern adds at most one neighbor message, so twice their number is enough.
        PlayList<NEraseMsg> all(map.play, patterns.size() * 2);
        all.Append(patterns);
        for (size_t i = patterns.size(); i-- > 0;) {
            const auto& msg = patterns[i];
            if (!NMsgUtil::ShouldNotifyNeighbor(msg.msg)) continue;
            PlayList<NCoordinate> neighbors(map.play);
            int color = 0;
            for (NCoordinate co : msg.elements) {
                const auto* cell = map.GetCell(co);
                const auto* target = cell ? cell->MsgTarget(msg.msg) : nullptr;
                if (!target || !target->pass_neighbor_msg()) continue;
                color = target->color();
                // Each coordinate is listed once. Three cells in a row give 11 and not 12, since
                // the middle one borders on both others. Cells of the match itself and places off
                // the board are not filtered out here.
                for (NDirection dir : {NDirection::TOP, NDirection::BOTTOM, NDirection::LEFT, NDirection::RIGHT})
                    if (!Contains(neighbors, co + dir)) neighbors.push_back(co + dir);
            }
            if (!neighbors.empty())
                all.push_back(NPatternHelper::NeighborPattern(neighbors, msg.group_id, msg.origin_group_id, color));
        }
        // Only a pointer and a size go out, so the storage from `map.play` has to outlast the
        // local list.
        return {all.data(), all.size()};
    }

    NEraseFlow& flow;
    NEraseMap& map;
};

}  // namespace

std::vector<AICandidate> NBotAI::AllPossibleMoves(NEraseFlow& flow) {
    auto& map = flow.eraseMap();
    Enumeration enumeration(flow);
    map.ForEachCell(map.currentSubArea(), [&](NCoordinate co) {  // what lies in other parts is out of reach
        const auto* cell = map.GetCell(co);
        if (!cell) return;
        enumeration.Tap(co, *cell);
        // Right and top suffice to try each neighboring pair once; `Swap` adds the opposite
        // direction where it differs.
        enumeration.Swap(co, co + NDirection::RIGHT);
        enumeration.Swap(co, co + NDirection::TOP);
    });
    return std::move(enumeration.moves);
}

// The choice ------------------------------------------------------------------------------------------------------

// What the player sees of the moves: one at least, for he looks until he finds one.
static std::vector<AICandidate> Seen(std::vector<AICandidate> all, int percent) {
    if (percent >= 100 || all.empty()) return all;
    std::vector<AICandidate> seen;
    for (auto& move : all)
        if (Random::Range(0, 100) < percent) seen.push_back(std::move(move));
    // Nothing was moved out of `all` if `seen` is empty, so each entry is still whole.
    if (seen.empty()) seen.push_back(std::move(all[Random::Range(0, static_cast<int>(all.size()))]));
    return seen;
}

std::optional<AIMove> NBotAI::GetMove() {
    using enum AiDecisionType;
    // The two chains differ in where goals stand: a bot playing to succeed looks at them before it
    // merges specials, otherwise both are weighed in one step.
    static constexpr std::array decisionNormalMode{SPECIAL_SWAP, MERGE_OR_TARGET, OBSTACLE, FALL_BACK};
    static constexpr std::array decisionSuccessMode{SPECIAL_SWAP, TARGET, MERGE_SPECIAL, OBSTACLE, FALL_BACK};

    std::optional<AIMove> chosen;
    {
        // Declared first and so destroyed last: the candidates and the flow that points to them
        // are gone before the Forecast ends.
        const Forecast thinking(*eraseFlow);
        const auto moves = Seen(AllPossibleMoves(*eraseFlow), seenPercent);
        NAiDecisionFlow flow(*eraseFlow, moves);
        flow.Narrow(isSuccessMode ? std::span<const AiDecisionType>(decisionSuccessMode) : decisionNormalMode, level);
        if (!flow.moves.empty()) chosen = *flow.moves[0];
    }
    if (!chosen) LogWarning("Ai can't find next move!");
    return chosen;
}
