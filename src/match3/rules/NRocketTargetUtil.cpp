/*
 * Picks the cells that a group of planes flies to by scoring the board with NRocketTargetScore,
 * sorting the results best first and cutting the list to the number asked for. For a launch it
 * makes a plain choice and simulates whether that would end the level. If not, a second choice
 * that counts on chain reactions takes its place, provided that this one would. The simulation
 * counts on the live goals and restores them afterwards. Presets that get chosen are removed from
 * the map, so asking for a launch changes state.
 */
#include "match3/rules/NRocketTargetUtil.h"

#include "engine/base/Random.h"
#include "match3/model/NEraseDefine.h"
#include "match3/model/NTargetHelper.h"
#include "match3/rules/BlastMessages.h"
#include "match3/rules/NEraseFlow.h"
#include "match3/rules/NRocketTargetScore.h"
#include "match3/rules/PlaneGoals.h"

using namespace PlaneGoals;

namespace {

// Fifty times the 400000 of a single goal hit, to bring the combination cell to the head of the
// list, where WouldFinish gives it the larger blast.
constexpr int combinationScore = 20'000'000;

struct ScoredCell {
    NCoordinate co;
    int score;
};

// What a choice is asked for.
struct Choice {
    int count = 0;
    bool hasJam = false;
    bool checkPass = false;  // specials are worth what their chain reaction does
    // The blast at the combination cell; Choose reads it only with `checkPass`.
    MsgName msg = MsgName::DEFAULT;
    std::span<NEraseElement* const> collections;
    // Scored ahead of the rest of the board, without the TakesPlane and `ignoreGroup` tests.
    Cells specials;
    std::span<const NElementGroup> ignoreGroup;
};

// How much of the goals a blast at the cell would cover; the cell itself counts more.
float GetCombinationValue(const NEraseFlow& flow, NCoordinate center, MsgName msg) {
    float value = 0;
    for (NCoordinate co : GetBlastCells(flow, center, msg)) {
        const auto* cell = flow.eraseMap().GetCell(co);
        if (!cell) continue;
        for (const auto& goal : flow.runtime.goal.targets()) {
            const auto* element = goal.isFinished() ? nullptr : GetElementFor(*cell, goal.target);
            // A cell counts once for each open goal that it serves. A centre and three neighbours
            // with one goal each give 1.5 + 3 = 4.5, so of two equal blasts the one centred on a
            // goal wins.
            if (element && NTargetHelper::GetTarget(element->name()) == goal.target) value += co == center ? 1.5f : 1;
        }
    }
    return value;
}

NCoordinate GetCombinationCell(const NEraseFlow& flow, MsgName msg) {
    // Stays invalid when no blast covers a goal. On a tie the cell that was met first is kept.
    NCoordinate best = NCoordinate::invalid;
    float bestValue = 0;
    flow.eraseMap().ForEachCellByRow([&](NCoordinate co) {
        const float value = flow.eraseMap().GetCell(co) ? GetCombinationValue(flow, co, msg) : 0;
        if (value <= bestValue) return;
        bestValue = value;
        best = co;
    });
    return best;
}

// The best cells, best first. Among equals at the top chance decides.
void Choose(NEraseFlow& flow, const Choice& choice, PlayList<NCoordinate>& chosen) {
    auto& map = flow.eraseMap();
    PlayList<ScoredCell> list(map.play, 128);
    const auto add = [&list](NCoordinate co, int score) {
        // A score of 0 must not take up a place in the list. The negated score as key puts the
        // highest first.
        if (score > 0) list.Insert({co, score}, [](const ScoredCell& cell) { return -cell.score; });
    };
    NRocketTargetScore scorer(flow, choice.hasJam, choice.checkPass, choice.collections);
    // Specials come first because the marks of their chains count for the cells scored later,
    // which keeps other planes off what a chain already clears.
    for (NCoordinate co : choice.specials) add(co, scorer.GetRocketScore(co));
    const auto combination = choice.checkPass ? GetCombinationCell(flow, choice.msg) : NCoordinate::invalid;
    if (combination != NCoordinate::invalid) {
        const auto known = std::find_if(list.begin(), list.end(), [&](const auto& c) { return c.co == combination; });
        // The combination cell may already be listed as a special. Without the removal it could be
        // chosen twice.
        if (known != list.end()) list.erase(known);
        add(combination, combinationScore);
    }
    map.ForEachCellByRow([&](NCoordinate co) {
        if (co == combination || Contains(choice.specials, co) || !TakesPlane(map, co)) return;
        const auto* cell = map.GetCell(co);
        const auto* object = cell->Get(NElementLayer::OBJECT);
        if (object && Contains(choice.ignoreGroup, object->group())) return;
        const int score = scorer.GetRocketScore(co);
        // Pending hits cost a cell one point, enough to put it behind an equal without any. A
        // score of 1 is spared, since 0 would drop it from the list.
        add(co, score >= 2 && cell->preEraseCount > 0 ? score - 1 : score);
    });

    int equals = 0;
    while (equals < static_cast<int>(list.size()) && list[equals].score == list[0].score) ++equals;
    // Shuffles the leading run only: of 400000, 400000 and 180000, the first two may change
    // places. With an empty list the run is 0 and nothing happens.
    for (int i = equals; i > 0; --i) std::swap(list[i - 1], list[Random::Range(0, i)]);

    chosen.clear();
    for (const auto& cell : list) {
        // A list shorter than `count` gives fewer cells, so callers cannot rely on the full
        // number.
        if (static_cast<int>(chosen.size()) == choice.count) break;
        chosen.push_back(cell.co);
    }
}

// --- Planes from the board ---------------------------------------------------------------------------------------

// Whether nothing but other items lies in an item's way down.
bool CanFall(const NEraseMap& map, const NEraseElement& item) {
    NCoordinate co = item.coordinate;
    // One step per cell of the board is the limit, which ends the walk even if the directions lead
    // in a circle.
    for (int steps = map.width() * map.height(); steps > 0; --steps) {
        const auto direction = map.GetCellDirection(co, true);
        co = co + direction;
        if (direction == NDirection::NONE || !map.IsInArea(co)) break;
        const auto* below = map.GetTopElement(co);
        // Elements marked as erased no longer block, so the answer can change while WouldFinish
        // adds marks.
        if (below && !IsCollection(below) && !ErasedMarks::IsErased(*below)) return false;
    }
    return true;
}

// Whether planes to these cells would end the level, with the chain reactions that they start.
bool WouldFinish(NEraseFlow& flow, Forecast& forecast, const Choice& choice, Cells cells, MsgName firstMsg) {
    auto& map = flow.eraseMap();
    auto& goal = flow.runtime.goal;
    if (goal.IsTargetFinished()) return true;
    PlayList<NEraseMsg> messages(map.play, cells.size());
    for (NCoordinate co : cells) {
        // Only the first cell gets the combination blast, which relies on the order that Choose
        // gives the cells.
        const bool isCombination = messages.empty() && firstMsg != MsgName::DEFAULT;
        messages.push_back(isCombination ? NPatternHelper::SquareCombPattern(map, co, firstMsg, 0, 0)
                                         : NPatternHelper::EraseSquareSquare_SingleCell(map, co, 0, 0));
        messages.back().hasJam = choice.hasJam;
    }

    // The simulation collects on the goals of the running level, so they are saved here and have
    // to be loaded again before returning.
    const auto goals = goal.SaveTarget(map.play);
    ErasedMarks marks(map.play);
    PlayList<NCoordinate> seen(map.play);
    const auto collect = [&](NElementName name) {
        if (goal.HasTarget(NTargetHelper::GetTarget(name))) goal.CollectElement(name);
    };
    forecast.DealPatterns(messages, [&](const NEraseMsgResponse& response) {
        for (auto* element : response.erases) {
            if (!marks.Add(*element)) continue;
            collect(element->name());
            // The items are tried again after each newly erased element, as it may have been the
            // last thing in their way. Marking an item keeps it from being collected twice.
            if (goal.HasTarget(NLvTarget::COLLECTION))
                for (auto* item : choice.collections)
                    if (!ErasedMarks::IsErased(*item) && CanFall(map, *item) && marks.Add(*item)) collect(item->name());
            if (!goal.HasTarget(NLvTarget::DIAMOND) || element->name() != NElementName::ICE_1) continue;
            auto* diamond = map.GetElement(element->coordinate, NElementLayer::OBJECT);
            if (diamond && diamond->group() == NElementGroup::DIAMOND && marks.Add(*diamond)) collect(diamond->name());
        }
        for (const auto& gen : response.gens) {
            if (Contains(seen, gen.co)) continue;
            seen.push_back(gen.co);
            if (Forecast::MakesJam(map, gen)) collect(gen.name);
        }
        return goal.IsTargetFinished();
    });
    // Has to be read before LoadTarget brings the old goals back.
    const bool isFinished = goal.IsTargetFinished();
    goal.LoadTarget(goals);
    return isFinished;
}

void ChooseForLaunch(NEraseFlow& flow, const PlaneLaunch& launch, PlayList<NCoordinate>& chosen) {
    auto& map = flow.eraseMap();
    Forecast forecast(flow);
    ForecastLaunch(flow, forecast, launch);

    PlayList<NEraseElement*> collections(map.play);
    PlayList<NCoordinate> specials(map.play);
    map.ForEachCellByRow([&](NCoordinate co) {
        auto* object = map.GetElement(co, NElementLayer::OBJECT);
        if (!object) return;
        if (IsCollection(object)) collections.push_back(object);
        if (NEraseDefine::IsSpecialElement(object->group()) && !object->isMagicTurn) specials.push_back(co);
    });

    Choice choice{launch.count, launch.hasJam, false, launch.msg, collections};
    Choose(flow, choice, chosen);
    // DEFAULT makes each plane a single hit, since the plain choice looks for no combination cell.
    if (WouldFinish(flow, forecast, choice, chosen, MsgName::DEFAULT)) return;
    choice.checkPass = true;
    choice.specials = specials;
    PlayList<NCoordinate> withSpecials(map.play, launch.count);
    Choose(flow, choice, withSpecials);
    // Specials and the combination are aimed at only when they would end the level; otherwise the
    // plain choice stands.
    if (!WouldFinish(flow, forecast, choice, withSpecials, launch.msg)) return;
    chosen.clear();
    chosen.Append(withSpecials);
}

}  // namespace

Cells NRocketTargetUtil::GetRocketTarget(NEraseFlow& flow, const PlaneLaunch& launch) {
    if (launch.count < 1) return {};
    auto& map = flow.eraseMap();
    PlayList<NCoordinate> chosen(map.play, launch.count);  // outlives the forecast
    ChooseForLaunch(flow, launch, chosen);
    PutPresetsFirst(map, chosen);
    // A chosen preset is used up, so a later launch does not find it among the presets again.
    std::erase_if(map.presetPlaneTargets, [&chosen](NCoordinate co) { return Contains(chosen, co); });
    return chosen;
}

Cells NRocketTargetUtil::GetRocketTarget(NEraseFlow& flow, int count, std::span<const NElementGroup> ignoreGroup) {
    if (count < 1) return {};
    PlayList<NCoordinate> chosen(flow.eraseMap().play, count);
    // Without `checkPass` there is no chain forecast and no combination cell, and this way of
    // asking leaves the presets alone.
    Choice choice{count};
    choice.ignoreGroup = ignoreGroup;
    Choose(flow, choice, chosen);
    return chosen;
}
