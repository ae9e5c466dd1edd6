/*
 * Decides what happens when the board comes to rest: after a move, at the end of a chain, between
 * sub-areas and in bonus mode. The methods change the runtime and the map directly and queue the
 * visible part on the flow's timeline. Chain end and bonus both try the energy planes before
 * anything else they could start, and a true result from either means that something new was set
 * going. The two shuffle methods only show a shuffle and block operation meanwhile; they do not
 * move pieces themselves.
 */
#include "match3/rules/NStableUtil.h"

#include "engine/base/Log.h"
#include "match3/Outside.h"
#include "match3/model/NEraseConfig.h"
#include "match3/model/NEraseDefine.h"
#include "match3/model/NEraseRandom.h"
#include "match3/rules/NEraseFlow.h"
#include "match3/rules/NPatternHelper.h"
#include "match3/rules/PlaneTargets.h"
#include "match3/rules/RuleEvents.h"
#include "tables/ConfigTables.h"

// --- Moments of a turn -------------------------------------------------------------------------------------------

bool NStableUtil::StablizeMoveDone(ResponsePtr response, NEraseFlow& flow) {
    ++flow.eraseMap().play.operationRound;
    // `|=` does not short-circuit, so all three checks run and write into the same response even
    // when the first has changed something.
    bool hasChanged = CheckSpreadSand(*response, flow);
    hasChanged |= CheckIceBergs(*response, flow);
    hasChanged |= CheckJewelryBoxs(*response, flow);
    if (debugEnergyItem) flow.runtime.IncreaseScore(100000);
    // Queued even if nothing changed; the response is moved away here, so it must be complete by
    // now.
    flow.timeline.InsertSwapDoneSegment(std::move(response));
    return hasChanged;
}

bool NStableUtil::StablizeChainOver(NEraseFlow& flow, bool isInitChain, bool checkShuffle) {
    // Run before the exits below, so the mouse hole and the phone get their turn even when the
    // goal is finished.
    StablizeMouseHole(flow, isInitChain);
    StablizePhone(flow, isInitChain);
    auto& map = flow.eraseMap();
    const auto& goal = flow.runtime.goal;
    if (goal.IsTargetFinished() || flow.isInBonusMode() || StablizeIsAreaFinish(map, goal)) return false;
    // The planes come first: a shuffle is tried only when none took off.
    if (TriggerEnergyItem(flow)) return true;
    if (!checkShuffle || !map.CheckAndShuffle(false)) return false;
    flow.runtime.AutoShuff();
    ShuffleAniamtion(flow, false);
    return true;
}

// --- Sub-areas ---------------------------------------------------------------------------------------------------

bool NStableUtil::StablizeIsAreaFinish(const NEraseMap& map, const NEraseGoal& goal) {
    if (!map.isBigMap() || map.isLastArea() || !goal.IsTargetAreaFinished()) return false;
    // With the collection goal finished, items may stay behind, so the board need not be searched.
    if (goal.IsTargetFinished(NLvTarget::COLLECTION)) return true;

    // Collection items must not be left behind. On the way down they fall into the next part from the lowest row, and
    // so does what lies on them; but something there may still hold them up.
    bool isLeftBehind = false;
    auto area = map.currentSubArea();
    // Items above the sub-area count as well on such a map, so the search extends to the top row.
    if (map.isUpDown()) area.rightTop.y = map.height();
    map.ForEachCell(area, [&](NCoordinate co) {
        const auto* object = map.GetElement(co, NElementLayer::OBJECT);
        if (!object) return;
        isLeftBehind |= object->group() == NElementGroup::COLLECTION_GEN;
        if (object->group() != NElementGroup::COLLECTION || map.nextSubArea().Contains(co)) return;
        const auto direction = map.GetCellDirection(co, true);
        const auto* below = map.GetAreaCell(co + direction);
        const auto* top = below ? below->GetTopElementExceptBubble(NElementLayer::SAND) : nullptr;
        // Take a sub-area that begins at row 9 with items at rows 9 and 10, both pointing down:
        // the first falls from the lowest row, the second because an item is on top in the cell
        // under it. An item at row 12 over a plain piece is left behind.
        const bool falls = (co.y == map.areaYBegin() && direction == NDirection::BOTTOM) ||
                           (top && top->group() == NElementGroup::COLLECTION);
        // Off up-down maps, an item outside the next sub-area always blocks the change.
        isLeftBehind |= !map.isUpDown() || !falls;
    });
    return !isLeftBehind;
}

bool NStableUtil::StablizeAreaClear(NEraseFlow& flow) {
    const auto& ticks = NEraseConfig::segConfig();
    const auto& map = flow.eraseMap();
    auto& anims = flow.prefinedAnim();
    const auto response = flow.NewResponse();
    map.ForEachCell(map.currentSubArea(), [&](NCoordinate co) {
        // Sub-areas may overlap; what the next one shares stays untouched.
        if (map.nextSubArea().Contains(co)) return;
        for (const auto layer : map.mapLayers()) {
            auto* element = map.GetElement(co, layer);
            if (!element || !NEraseDefine::IsAreaObstacle(element->group())) continue;
            response->Erase(*element);
            switch (element->group()) {
                case NElementGroup::COLOR_BOX:
                    response->BlockCell(co, ticks.Common_Element_Erase_Seg);
                    response->Animate(anims.EraseWithFx(*element, NPredefinedAnim::WoodFx(*element), "m_wood"));
                    break;
                case NElementGroup::BUTTON_CHAIN:
                    response->BlockCell(co, ticks.Button_Chain_Animation_Waite_Seg);
                    response->Animate(anims.ButtonChainTriggerAni(*element, 0));
                    break;
                case NElementGroup::ICE:
                case NElementGroup::PUDDING:
                    response->Animate(anims.EraseWithCfg(*element, 0));
                    break;
                default:
                    response->BlockCell(co, ticks.Common_Element_Erase_Seg);
                    response->Animate(anims.EraseWithCfg(*element, 0));
            }
        }
    });
    // Nothing is played when no obstacle was found, and the caller learns that from false.
    if (response->erases.empty()) return false;
    flow.PlayRsp(*response);
    return true;
}

// --- Energy planes -----------------------------------------------------------------------------------------------

bool NStableUtil::IsEnergyFull(const NEraseFlow& flow) {
    return flow.runtime.energyScore() >= NTableManager::GetGameConfigByID(1)->M3MaxEnergy;
}

bool NStableUtil::TriggerEnergyItem(NEraseFlow& flow) {
    if (!IsEnergyFull(flow)) return false;
    // In the editor extraMapData is not consulted at all. A negative bonus counts as 0, so `extra`
    // never lowers the base number of planes.
    const bool hasCredit = !flow.isEditor && flow.extraMapData().isBattlePassBoughtCredit;
    const int extra = hasCredit ? std::max(Outside::Instance().EnergyMissileAddNum(), 0) : 0;
    flow.runtime.ClearEnergyScore();  // whatever comes of it
    const bool bringsJam = flow.runtime.goal.HasTarget(NLvTarget::JAM);
    const auto targets = NMapPickeUtil::GetRocketTarget(
        flow, {.hasJam = bringsJam, .count = NTableManager::GetGameConfigByID(1)->M3EnergyNum + extra});
    // The energy is already spent here, so a full bar without a target is not tried again until it
    // has filled up anew.
    if (targets.empty()) return false;

    const auto& map = flow.eraseMap();
    const bool inBonus = flow.isInBonusMode();
    Anims planes;
    float angle = 45;
    for (const auto& target : targets) {
        float flightTime;
        Append(planes, flow.prefinedAnim().EnergySpade(target.co, angle, flightTime));
        // EnergySpade fills flightTime, so it has to run first. The cast drops the fraction: 0.99
        // s at 0.1 s a segment gives 9. The target segment, the hit and the jam all get this
        // value, so that they are timed to the same landing.
        const auto ticks = static_cast<uint32_t>(flightTime / NSegmentConfig::SecPerSeg());
        flow.timeline.InsertRocketTargetSegment(target.co, ticks, target.element);
        if (inBonus) flow.runtime.IncreateEnergyBonus();
        // The callback may outlive the loop, so it copies the coordinate instead of holding on to
        // `target`.
        flow.timeline.InsertMatchSegment(NPatternHelper::SpadeItemNormalPattern(map, target.co, ticks),
                                         MatchingState::Defualt,
                                         [inBonus, co = target.co] { Report(EnergyItemExplore::Create(inBonus, co)); });
        if (bringsJam) flow.timeline.InsertMatchSegment(NPatternHelper::CreateJamPattern(map, target.co, ticks));
        angle += 15;
    }
    flow.runtime.TrackingEnergyBooster();
    flow.timeline.InsertAnimSegment(std::move(planes));
    return true;
}

// --- Bonus mode --------------------------------------------------------------------------------------------------

// The object of a cell that is not frozen, or null.
static NEraseElement* FreeObject(const NEraseCell* cell) {
    return cell && !cell->isFrozen() ? cell->Get(NElementLayer::OBJECT) : nullptr;
}

// A special whose cover stops the message can't go off: without this test a won level would never end.
NEraseElement* NStableUtil::FindBonusSpecial(const NEraseMap& map) {
    // The walk is not broken off: once `first` is set, later cells are treated as missing, which
    // keeps the earliest find.
    NEraseElement* first = nullptr;
    map.ForEachCell(map.currentSubArea(), [&](NCoordinate co) {
        const auto* cell = first ? nullptr : map.GetCell(co);
        auto* object = FreeObject(cell);
        if (object && NEraseDefine::IsSpecialElement(object->group()) &&
            !object->GetCommonValue(NEraseElement::MATCHING) && cell->MsgTarget(MsgName::BONUS_TIME) == object)
            first = object;
    });
    return first;
}

bool NStableUtil::IsNeedEnterBonusMode(const NEraseFlow& flow) {
    if (flow.runtime.gameMode == NGameMode::EXTRALEVEL) return false;
    return IsEnergyFull(flow) || flow.runtime.GetBonusStep() > 0 || FindBonusSpecial(flow.eraseMap());
}

bool NStableUtil::StablizeBonus(NEraseFlow& flow) {
    // One kind of work per call, in this order: energy planes, pieces turned with the steps left
    // over, then specials set off. False means that none of them is left to do.
    if (TriggerEnergyItem(flow)) return true;
    const auto& map = flow.eraseMap();
    PlayList<NCoordinate> pieces(map.play);
    map.ForEachCell(map.currentSubArea(), [&](NCoordinate co) {
        const auto* cell = map.GetCell(co);
        const auto* object = FreeObject(cell);
        const bool isUncovered = object && cell->GetTopElement(NElementLayer::OBJECT) == object;
        if (isUncovered && object->group() == NElementGroup::NORMAL) pieces.push_back(co);
    });

    const int steps = flow.runtime.GetBonusStep();
    if (steps < 1 || flow.runtime.gameMode == NGameMode::CHALLENGE || pieces.empty()) {
        if (!FindBonusSpecial(map)) return false;
        flow.timeline.InsertMagicExploreSegment();
        return true;
    }
    NEraseRandom::ArrayShuffle(pieces);
    uint32_t delay = 0;
    float pause = 10;  // shorter from piece to piece
    for (size_t i = 0; i < std::min<size_t>(pieces.size(), steps); ++i) {
        flow.timeline.InsertMagicTurnSegment(pieces[i], delay);
        // The delays run 0, 10, 19, 28, 36, because each pause (10, 9.5, 9, 8.5) is cut to a whole
        // number when added. After 14 pieces the pause stays at 3.
        delay += static_cast<uint32_t>(pause);
        pause = std::max(3.f, pause - 0.5f);
    }
    return true;
}

// --- Shuffles ----------------------------------------------------------------------------------------------------

static void BlockForShuffle(NEraseFlow& flow) {
    const auto& ticks = NEraseConfig::segConfig();
    flow.timeline.InsertBlockOperationSegment(ticks.Shuff_Animation_Seg + ticks.Shuff_Animation_Waite_Seg);
}

void NStableUtil::ShuffleAniamtion(NEraseFlow& flow, bool force) {
    const auto& map = flow.eraseMap();
    Anims moves;
    map.ForEachCell(map.currentSubArea(), [&](NCoordinate co) {
        const auto* cell = map.GetCell(co);
        // `force` tells a manual shuffle from an automatic one, as each has its own test of which
        // cells take part.
        if (!cell || !(force ? cell->canManualShuffle() : cell->canAutoShuffle())) return;
        for (auto* element : cell->Elements(NElementLayer::BUTTER, NElementLayer::OBJECT))
            if (element) Append(moves, flow.prefinedAnim().Shuffle(*element));
    });
    flow.timeline.InsertAnimSegment(std::move(moves));
    flow.prefinedAnim().ShuffleFx();
    BlockForShuffle(flow);
}

void NStableUtil::ShuffleAniamtion(NEraseFlow& flow, std::span<NEraseElement* const> removed,
                                   std::span<NEraseElement* const> created) {
    auto& anims = flow.prefinedAnim();
    anims.ShuffleFx();
    BlockForShuffle(flow);
    // A mismatch is only logged; the pairing below copes with unequal lists.
    if (removed.size() != created.size()) LogError("shuffle count not match!");

    // A cell may have lost its piece or gained one, so they are paired by cell.
    const auto lyingAt = [](std::span<NEraseElement* const> elements, NCoordinate co) -> NEraseElement* {
        const auto found =
            std::find_if(elements.begin(), elements.end(), [co](const auto* e) { return e->coordinate == co; });
        return found == elements.end() ? nullptr : *found;
    };
    Anims moves;
    // With pieces removed at A and B and created at B and C, B gets the replace animation, A's
    // view is released and C is newly generated.
    for (auto* old : removed)
        if (auto* now = lyingAt(created, old->coordinate))
            Append(moves, anims.ShuffleReplace(*old, *now));
        else
            anims.ReleaseElementView(*old);
    for (auto* now : created)
        if (!lyingAt(removed, now->coordinate)) Append(moves, anims.SimpleGen(*now, 0));
    flow.timeline.InsertAnimSegment(std::move(moves));
}
