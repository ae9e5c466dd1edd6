/*
 * Turns boosters into changes of the board, both those used during a level and those brought into
 * it. A booster used on a cell first asks BeginBooster for an element that answers its message;
 * without one it is refused and nothing is queued. It then queues ready match segments, or fills a
 * response that goes through PlayRsp and hands its patterns to InsertMsgsToTimeline. Boosters
 * brought in are paired with cells by index, and either change the objects there or send planes to
 * the cells. Shuffle needs no target and goes past BeginBooster.
 */
#include "core/numbers/RandomUtils.h"
#include "match3/model/NEraseConfig.h"
#include "match3/model/NEraseDefine.h"
#include "match3/rules/BlastMessages.h"
#include "match3/rules/BlastPickers.h"
#include "match3/rules/MsgHandlers.h"
#include "match3/rules/NEraseFlow.h"
#include "match3/rules/NStableUtil.h"
#include "match3/rules/ObstacleMessages.h"
#include "match3/rules/PlaneTargets.h"
#include "tables/MiniEventTables.h"

using NMsgUtil::Seconds;

// --- Used during the level ---------------------------------------------------------------------------------------

// Who answers the booster in that cell. Null refuses it; otherwise the operation has begun.
NEraseElement* NEraseFlow::BeginBooster(NCoordinate co, MsgName msg) {
    const auto* cell = map->GetCell(co);
    auto* target = cell ? cell->MsgTarget(msg) : nullptr;
    // The operation begins only when there is a target, so a tap on a hole or on an unsuitable
    // piece starts no turn.
    if (target) BeginOperation();
    return target;
}

bool NEraseFlow::Spade(NCoordinate co) {
    const auto* target = BeginBooster(co, MsgName::SPADE_TAP);
    if (!target) return false;
    // One count of ticks times the hammer, the erase and the jam, so that picture and rules meet
    // at the strike. Animations take seconds and segments take ticks, hence the conversions.
    const uint32_t strike = NEraseConfig::segConfig().Hammer_Animation_Seg;
    timeline.InsertAnimSegment(prefinedAnim().Hammer(co, Seconds(strike)));
    // The shake is timed 10 ticks ahead of the strike.
    prefinedAnim().MapShake(co, 1, 1, Seconds(strike) - Seconds(10));
    // A piece may cover several cells, so the strike goes to the target's own coordinate, which
    // need not be the tapped one.
    timeline.InsertMatchSegment(NPatternHelper::SpadeTapPattern(*map, target->coordinate, strike));
    const auto& cell = *map->GetCell(co);
    // Where jam is a goal, the strike also brings jam to a cell that has none yet and can take it.
    if (runtime.goal.HasTarget(NLvTarget::JAM) && !cell.hasJam() && cell.canSpreadJam())
        timeline.InsertMatchSegment(NPatternHelper::CreateJamPattern(*map, target->coordinate, strike));
    return true;
}

bool NEraseFlow::BoomSet(NCoordinate co) {
    if (!BeginBooster(co, MsgName::BOOMSET_TAP)) return false;
    timeline.InsertMatchSegment(NPatternHelper::BoomSetTapPattern(*map, co));
    return true;
}

bool NEraseFlow::CrossErase(NCoordinate co) {
    auto* target = BeginBooster(co, MsgName::LINE_ERASE);
    if (!target) return false;
    // Row and column share one id, as group and as origin, so their messages count as one blast
    // and not as two.
    const uint32_t delay = NEraseConfig::segConfig().Cross_Animation_Seg, groupId = NPatternHelper::GetUniqueId();
    NPatternHelper::LineOptions options{.hasJam = runtime.goal.HasTarget(NLvTarget::JAM),
                                        .groupId = groupId,
                                        .originId = groupId,
                                        .isBooster = true,
                                        .delay = delay};
    const auto row = NPatternHelper::EraseH(*map, co, options);
    options.ignoreCenter = true;  // the row covers it
    const auto column = NPatternHelper::EraseV(*map, co, options);

    const auto response = NewResponse();
    // This has to come before PlayRsp, which is what turns the collected entries of the response
    // into segments.
    NMsgUtil::PreErase({row.msgs, column.msgs}, *this, *response);
    response->BlockCell(co, delay).Pattern(row.msgs).Pattern(column.msgs);
    response->Animate(prefinedAnim().LineCross(co, *target, *target, {row.begin, row.end, column.begin, column.end},
                                               Seconds(delay), true));
    prefinedAnim().MapShake(co, 2, 2, Seconds(delay));
    PlayRsp(*response);
    // PlayRsp does not touch the patterns. Without this call the lines would be seen but their
    // messages would never reach the cells.
    InsertMsgsToTimeline(response->patterns);
    return true;
}

bool NEraseFlow::LineEraseH(NCoordinate co) { return LineErase(co, true); }
bool NEraseFlow::LineEraseV(NCoordinate co) { return LineErase(co, false); }

// Both directions run the same steps and differ in the picker, the pattern and the animation.
// Unlike CrossErase, which looks at the goal, this spreads jam when the line itself already holds
// some.
bool NEraseFlow::LineErase(NCoordinate co, bool isRow) {
    auto* target = BeginBooster(co, MsgName::LINE_ERASE);
    if (!target) return false;
    const bool hasJam = (isRow ? NMapPickeUtil::SameLineHHasJam : NMapPickeUtil::SameLineVHasJam)(*map, co);
    const uint32_t groupId = NPatternHelper::GetUniqueId();
    const auto line = (isRow ? NPatternHelper::EraseH : NPatternHelper::EraseV)(
        *map, co, {.hasJam = hasJam, .groupId = groupId, .originId = groupId, .isBooster = true});
    const auto recipe = isRow ? &NPredefinedAnim::LineHErase : &NPredefinedAnim::LineVErase;
    constexpr auto effect = NEraseDefine::fx_dj_daodan_boom;
    const auto response = NewResponse();
    response->Pattern(line.msgs).Animate((prefinedAnim().*recipe)(*target, line.begin, line.end, true, effect, effect));
    PlayRsp(*response);
    InsertMsgsToTimeline(response->patterns);
    return true;
}

// A tap anywhere on the board will do, also on a hole.
bool NEraseFlow::Shuffle(NCoordinate) {
    // A map may bring a prepared layout for its first shuffle. It is used once: the pointer is
    // cleared, and later shuffles take the ordinary road below.
    if (runtime.extraMapData && runtime.extraMapData->firstShuffleMap) {
        std::vector<NEraseElement*> removed, created;
        map->ShuffleToMap(*runtime.extraMapData->firstShuffleMap, removed, created);
        NStableUtil::ShuffleAniamtion(*this, removed, created);
        runtime.extraMapData->firstShuffleMap = nullptr;
        return true;
    }
    // When the board cannot be shuffled the booster is refused, before any animation or change of
    // state.
    if (!map->CheckAndShuffle(true)) return false;
    NStableUtil::ShuffleAniamtion(*this, true);
    timeline.InsertDelaySegment([this] { waitingForInput = false; }, 2);  // the new board may hold matches
    hintPlayedThisRound = false;
    return true;
}

// --- Brought into the level --------------------------------------------------------------------------------------

static std::vector<NElementName> ElementsOf(const std::vector<ReplaceBooster>& boosters) {
    // One booster can stand for several elements, so the result may be longer than the input. The
    // order of the boosters is kept.
    std::vector<NElementName> names;
    for (const auto& booster : boosters)
        for (const auto name : NEraseDefine::BoosterToElements(booster.boosterName)) names.push_back(name);
    return names;
}

int NEraseFlow::ReplaceBoosterItems(bool isPreBooster, std::vector<ReplaceBooster> boosters,
                                    const std::vector<NCoordinate>& except, bool boosterBeside) {
    if (isPreBooster) SortForPlacement(boosters);
    auto names = ElementsOf(boosters);
    if (names.empty()) return 0;
    if (boosterBeside) GameUtils::ArrayShuffle(names);
    // There may be fewer cells than names. Cell i takes name i, so the names at the end of the
    // list are the ones left out, which is why the order was settled above.
    const auto cells = map->FindItemReplace(names, except, boosterBeside);
    const auto response = NewResponse();
    uint32_t delay = 0;
    // The pieces change one after another, and each cell stays blocked until its turn. With a step
    // of 5 ticks, three cells change at 0, 5 and 10 and are blocked for as long.
    for (size_t i = 0; i < cells.size(); ++i) {
        response->Modify(*map->GetElementOrEmpty(cells[i], NElementLayer::OBJECT), names[i],
                         {.delay = Seconds(delay), .anims = &NPredefinedAnim::ModifyBooster});
        response->BlockCell(cells[i], delay);
        delay += NEraseConfig::segConfig().Common_Pre_Booster_Seg;
    }
    PlayRsp(*response);
    return static_cast<int>(cells.size());
}

NEraseFlow::CellNames NEraseFlow::GetConstantWinAffectZCoordinate(const std::vector<NCoordinate>& except,
                                                                  bool replace) {
    const auto row = extraMapData().constantWinEntry;
    if (!row) return {};
    std::vector<ReplaceBooster> boosters;
    // Writes each entry out as often as its number says, and an empty name counts as 0. Entries of
    // A twice, an empty name three times and B once give A, A, B.
    for (int i = 0; i < row->ExtraBoosterCount; ++i)
        for (int n = row->GetExtraBoosterByIndex(i).empty() ? 0 : row->GetExtraBoosterNumByIndex(i); n > 0; --n)
            boosters.emplace_back(std::string(row->GetExtraBoosterByIndex(i)));
    SortForPlacement(boosters);
    const auto names = ElementsOf(boosters);
    if (names.empty()) return {};

    using enum NElementGroup;
    static constexpr std::array tooGoodForPlanes{JAM_BAG,  PACKING_BOX_BORDER, PACKING_BOX_CENTER,
                                                 GIFT_BOX, BUTTON_CHAIN,       SHELL};
    CellNames affected;
    const auto add = [&](const auto& cells) {
        // The shorter list decides: 5 cells and 3 names give 3 pairs, 2 cells and 3 names give 2.
        for (size_t i = 0; i < std::min(cells.size(), names.size()); ++i) affected.emplace_back(cells[i], names[i]);
    };
    if (replace)
        add(map->FindItemReplace(names, except, false));
    else
        add(NMapPickeUtil::GetRocketTarget(*this, static_cast<int>(names.size()), tooGoodForPlanes));
    return affected;
}

// Expects the same choice that GetConstantWinAffectZCoordinate was given, since that picks the
// cells differently for each case.
void NEraseFlow::ConstantWinBoosterAction(const CellNames& cells, bool replace) {
    if (replace)
        ConstantWinBoosterReplace(cells);
    else
        PreClear(cells);
}

void NEraseFlow::ConstantWinBoosterReplace(const CellNames& cells) {
    const auto response = NewResponse();
    // In seconds, not ticks: the third piece changes after 0.12.
    float delay = 0;
    for (const auto& [co, name] : cells) {
        response->Modify(*map->GetElementOrEmpty(co, NElementLayer::OBJECT), name,
                         {.delay = delay, .anims = &NPredefinedAnim::ConstantWinBoosterReplace});
        delay += 0.06f;
    }
    PlayRsp(*response);
}

// Planes clear the cells.
void NEraseFlow::PreClear(const CellNames& cells) {
    // With no planes to send, the state of waiting must stay as it is, so this leaves before the
    // flag below is cleared.
    if (cells.empty()) return;
    Anims planes;
    int angle = 45;
    for (const auto& [co, name] : cells) {
        float flightTime;
        // All planes start from the first cell of the list. The call also fills in flightTime, so
        // it has to come before the match segment that is timed by it.
        Append(planes, prefinedAnim().PreClearPlane(cells[0].first, co, static_cast<float>(angle), flightTime));
        timeline.InsertRocketTargetSegment(co, NEraseConfig::segConfig().Square_Plane_Seg);
        // The erase waits for the plane to arrive. The cast drops the fraction: were a tick 0.02
        // seconds, a flight of 0.51 would give 25 ticks.
        timeline.InsertMatchSegment(NPatternHelper::SpadeItemNormalPattern(
            *map, co, static_cast<uint32_t>(flightTime / NSegmentConfig::SecPerSeg())));
        // Spreads the planes around the circle in whole degrees. Four cells give 45, 135, 225 and
        // 315; with seven the step is 51, and the last gap is a little wider.
        angle += 360 / static_cast<int>(cells.size());
    }
    timeline.InsertAnimSegment(std::move(planes));
    waitingForInput = false;
}
