/*
 * Rules that act on the board by themselves: after a move, before each tick of falling, at the end
 * of a chain and at the start. The checks after a move compare its messages with the obstacles
 * and, if these were left alone, play a response of their own; their result tells whether they
 * did. The checks during a fall only add to the response they are given. The rules for mice and
 * phones change the state of the elements directly and then send an animation to bring the view in
 * line, so state and view must be changed together.
 */
#include "match3/model/NEraseConfig.h"
#include "match3/model/NEraseDefine.h"
#include "match3/model/NEraseRandom.h"
#include "match3/rules/NEraseFlow.h"
#include "match3/rules/NMsgUtil.h"
#include "match3/rules/NStableUtil.h"
#include "match3/rules/SpawnPickers.h"

// --- After a move ------------------------------------------------------------------------------------------------

// Spread sand grows by a cell unless the move has hit some.
bool NStableUtil::CheckSpreadSand(const NEraseMsgResponse& move, NEraseFlow& flow) {
    const auto& map = flow.eraseMap();
    const auto sands = NMapPickeUtil::GetSpreadSands(map);
    // False stands for "nothing happened": no sand, sand that was hit, or no room to grow.
    if (sands.empty()) return false;
    PlayList<NCoordinate> worked(map.play);
    for (const auto& msg : move.patterns)
        for (NCoordinate co : msg.elements) {
            const auto* sand = map.GetElement(co, NElementLayer::SAND);
            // Sand can lie under something that catches the message first, so the cell is asked
            // who receives it.
            const auto* target =
                sand && sand->group() == NElementGroup::SPREAD_SAND ? sand->currentCell->MsgTarget(msg) : nullptr;
            if (!target) {
                // Cells in which the move reached no spread sand are collected and handed to the
                // picker of the new cell.
                worked.push_back(co);
                continue;
            }
            // Growth is called off if the sand itself was hit, or if what covers it lets the
            // message through to the sand.
            if (target == sand || target->pass_same_level_msg()) return false;
            break;  // the rest of the message does not matter
        }
    const NCoordinate grown = NMapPickeUtil::GenSpreadSand(map, sands, worked);
    if (grown == NCoordinate::invalid) return false;
    const auto response = flow.NewResponse();
    response->Gen(grown, NElementName::SPREAD_SAND, {.anims = &NPredefinedAnim::GenSpreadSand});
    flow.PlayRsp(*response);
    return true;
}

// An iceberg freezes a piece beside it unless the move has broken ice there.
bool NStableUtil::CheckIceBergs(const NEraseMsgResponse& move, NEraseFlow& flow) {
    const auto& map = flow.eraseMap();
    const auto icebergs = NMapPickeUtil::GetIceBergs(map);
    if (icebergs.empty()) return false;
    const auto size = NTableManager::GetM3ElementByID(NElementName::ICEBERG);
    PlayList<NCoordinate> worked(map.play);
    for (const auto& msg : move.patterns)
        for (NCoordinate co : msg.elements) {
            // Noted before the test for ice, so the picker learns of every cell up to the point
            // where the loop ends.
            worked.push_back(co);
            const auto* top = map.GetTopElement(co);
            if (!top || top->group() != NElementGroup::JELLY) continue;
            for (NCoordinate iceberg : icebergs) {
                const NCoordinate offset = co - iceberg;
                // The box is the iceberg and a ring of one cell, corners included. For an iceberg
                // of 2 x 2 the offsets run from -1 to 2: with the iceberg at (3, 3), ice at (5, 3)
                // has the offset (2, 0) and stops the freezing.
                if (offset.x >= -1 && offset.x <= size->Width && offset.y >= -1 && offset.y <= size->Height)
                    return false;
            }
        }
    const auto ice = NMapPickeUtil::GenIce(map, icebergs, worked);
    if (!ice) return false;
    const auto response = flow.NewResponse();
    // The delay gives the animation of the iceberg, started in the next line, time to run before
    // the ice shows.
    response->Gen(ice.cell, NElementName::JELLY_L1, {.delay = 0.7f});
    flow.prefinedAnim().Iceberg(*map.GetElement(ice.iceberg, NElementLayer::OBJECT), ice.cell);
    flow.PlayRsp(*response);
    return true;
}

// Open jewelry boxes close unless the move has touched them.
bool NStableUtil::CheckJewelryBoxs(const NEraseMsgResponse& move, NEraseFlow& flow) {
    const auto& map = flow.eraseMap();
    // One response for all boxes, so that they close together. It is played only if at least one
    // box has to close.
    const auto response = flow.NewResponse();
    for (NCoordinate box : NMapPickeUtil::GetLayerOneJewelryBoxs(map)) {
        const bool isTouched = std::any_of(move.patterns.begin(), move.patterns.end(), [box](const auto& msg) {
            // Messages that also tell the neighbours touch a box from the cell beside it; the
            // others must hit its own cell.
            const bool tellsNeighbors = NMsgUtil::ShouldNotifyNeighbor(msg.msg);
            return std::any_of(msg.elements.begin(), msg.elements.end(),
                               [=](NCoordinate co) { return co == box || (tellsNeighbors && co.IsConnect(box)); });
        });
        // A touched box is treated like a missing one and stays open.
        auto* element = isTouched ? nullptr : map.GetElement(box, NElementLayer::OBJECT);
        if (element)
            response->Modify(*element, NElementName::JEWELRY_BOX2, {.anims = &NPredefinedAnim::JewelryBoxClose});
    }
    if (response->modifes.empty()) return false;
    flow.PlayRsp(*response);
    return true;
}

// --- Before each tick of falling ---------------------------------------------------------------------------------

// Collection items leave the board where it ends, diamonds once nothing covers them.
bool NStableUtil::StablizeDropDone(NEraseMsgResponse& response, NEraseFlow& flow) {
    const auto& map = flow.eraseMap();
    // This is asked very often, so the walk over the board is spared as long as the play has made
    // neither of the two kinds.
    if (!map.play.HasMade(NElementGroup::COLLECTION) && !map.play.HasMade(NElementGroup::DIAMOND))
        return StablizeShell(response, flow);
    ForEachAreaCell(map, [&](NEraseCell& cell) {
        auto* object = cell.Get(NElementLayer::OBJECT);
        const auto group = object ? object->group() : NElementGroup::NULL_;
        const bool isDone = group == NElementGroup::DIAMOND      ? !cell.isFrozen()
                            : group == NElementGroup::COLLECTION ? Contains(map.collectPoints(), cell.coordinate)
                                                                 : false;
        // Items that still fall or stand in a blocked cell are not refused for good; a later tick
        // asks again.
        if (!isDone || cell.IsBlocked() || object->GetCommonValue(NEraseElement::FALLING)) return;
        // Something other than a bubble still covers the item, so it has to wait.
        if (cell.GetTopElementExceptBubble(NElementLayer::SAND) != object) return;
        response.Erase(*object);
        // Only a diamond holds its cell and gets its animation here; for a collection item this
        // method adds just the erasure.
        if (group == NElementGroup::DIAMOND)
            response.BlockCell(cell.coordinate, NEraseConfig::segConfig().DIAMOND_ERASE_MIN_BLOCK_SEG)
                .Animate(flow.prefinedAnim().NormalErase(*object, 0, false, 1));
    });
    // Shells get their turn only in a tick in which the response holds no erasure yet.
    return !response.erases.empty() || StablizeShell(response, flow);
}

// Shells leave together, once all of them are spent.
bool NStableUtil::StablizeShell(NEraseMsgResponse& response, NEraseFlow& flow) {
    const auto& map = flow.eraseMap();
    if (!map.HasElementGroupByInit(NElementGroup::SHELL)) return false;
    PlayList<NEraseElement*> shells(map.play);
    bool areSpent = true;
    map.ForEachCell(map.currentSubArea(), [&](NCoordinate co) {
        auto* cell = map.GetCell(co, false);
        auto* object = cell ? cell->Get(NElementLayer::OBJECT) : nullptr;
        if (!object || object->group() != NElementGroup::SHELL) return;
        // One shell that is blocked, above its last level or in the decorated area holds back all
        // of them. Of three shells with one still at a higher level, none leaves.
        areSpent &= !cell->IsBlocked() && object->name() == NElementName::SHELL1 && !map.IsInDecorateArea(co);
        if (areSpent) shells.push_back(object);
    });
    // Without shells `areSpent` is still true, hence the second test. Once it has turned false the
    // list is incomplete and must not be used.
    if (!areSpent || shells.empty()) return false;
    for (auto* shell : shells)
        response.Erase(*shell)
            .BlockCell(shell->coordinate, NEraseConfig::segConfig().Common_Element_Erase_Seg)
            .Animate(flow.prefinedAnim().EraseWithCfg(*shell, 0));
    return true;
}

// --- At the end of a chain ---------------------------------------------------------------------------------------

void NStableUtil::StablizeMouseHole(NEraseFlow& flow, bool isInitChain) {
    using enum NEraseMouseHoleElement::HoleState;
    const auto& map = flow.eraseMap();
    if (!map.HasElementGroupByInit(NElementGroup::MOUSE_HOLE)) return;
    PlayList<NEraseMouseHoleElement*> holes(map.play);
    ForEachAreaCell(map, [&](NEraseCell& cell) {
        if (auto* hole = dynamic_cast<NEraseMouseHoleElement*>(cell.Get(NElementLayer::OBJECT))) holes.push_back(hole);
    });
    // The state is set first because the animation is built from the hole and has to show the new
    // state.
    const auto setState = [&flow](NEraseMouseHoleElement& hole, NEraseMouseHoleElement::HoleState state, bool force) {
        hole.SetHoleState(state);
        flow.AddAnim(flow.prefinedAnim().SyncMouseHoleState(hole, force));
    };
    if (flow.runtime.goal.IsTargetFinished(NLvTarget::MOUSE)) {
        // With the goal reached, the remaining mice go back into their holes and no new ones
        // appear.
        for (auto* hole : holes)
            if (hole->holeState == MOUSE) setState(*hole, EMPTY, false);
        return;
    }
    auto mice = std::count_if(holes.begin(), holes.end(), [](const auto* hole) { return hole->holeState == MOUSE; });
    // The chain at the start brings no mice; the board keeps those it was set up with.
    if (isInitChain || mice >= map.currentMouseRefresh()) return;
    // The walk below takes the first holes that fit, so the shuffle is what makes the choice
    // random.
    NEraseRandom::ArrayShuffle(holes);
    for (auto* hole : holes) {
        if (mice >= map.currentMouseRefresh()) return;
        // A covered hole gets no mouse, so there may be fewer mice than wanted. With 3 wanted and
        // 1 present, up to 2 are added.
        if (hole->holeState == MOUSE || !map.IsTopElement(*hole)) continue;
        setState(*hole, MOUSE, true);
        ++mice;
    }
}

bool NStableUtil::MayRing(std::span<const PhoneLine> lines, PhoneLine line) {
    // Lines must not be empty, since their first phone speaks for all. A line whose predecessor is
    // 2 stays silent as long as a line with index 2 is on the board; a negative predecessor means
    // that it need not wait.
    const int earlier = line[0]->prePhoneIndex;
    return earlier < 0 || std::ranges::none_of(lines, [=](PhoneLine l) { return l[0]->phoneIndex == earlier; });
}

// Makes the phone whose turn it is ring and moves the turn on. Returns null if no phone is left
// from that turn on; the turn then goes back to the first phone.
NErasePhoneElement* NStableUtil::RingNext(PhoneLine line, int round) {
    const auto phoneFrom = [line](int index) {
        // Phones may be missing, so the next higher index counts too; this needs the line sorted
        // by cell index. With phones 0, 1 and 3 and the turn at 1, phone 1 rings and the turn
        // moves to 3; after 3 it wraps round to 0.
        const auto found = std::ranges::find_if(line, [=](const auto* phone) { return phone->cellIndex >= index; });
        return found == line.end() ? nullptr : *found;
    };
    const int turn = line[0]->currenEnableIndex;
    auto *next = phoneFrom(turn), *after = phoneFrom(turn + 1);
    if (next) next->state = NErasePhoneElement::PhoneState::Enable;
    for (auto* phone : line) {
        // Every phone carries the turn of the line, because the first one, from which it is read,
        // may be another one next time.
        phone->currenEnableIndex = (after ? after : line[0])->cellIndex;
        phone->currentRound = round;
    }
    return next;
}

void NStableUtil::StablizePhone(NEraseFlow& flow, bool isInitChain) {
    const auto& map = flow.eraseMap();
    if (isInitChain || !map.HasElementGroupByInit(NElementGroup::PHONE)) return;
    const auto lines = NMapPickeUtil::GetPhoneLines(map);
    for (const PhoneLine line : lines) {
        const bool rings = std::ranges::any_of(
            line, [](const auto* phone) { return phone->state == NErasePhoneElement::PhoneState::Enable; });
        // At most one phone of a line is made to ring at a time, and a line waits until the one
        // before it has gone.
        if (rings || !MayRing(lines, line)) continue;
        if (auto* next = RingNext(line, flow.operationRound()))
            flow.AddAnim(flow.prefinedAnim().SyncPhoneState(*next, false));
    }
}

// --- At the start ------------------------------------------------------------------------------------------------

// Flaps and phones count the moves of the player from here on, and the views of mice and phones learn their states.
void NStableUtil::StablizeInit(NEraseFlow& flow) {
    const auto& map = flow.eraseMap();
    const auto& goal = flow.runtime.goal;
    // The goal is asked only if the level has such a target.
    const bool areMiceCaught = goal.HasTarget(NLvTarget::MOUSE) && goal.IsTargetFinished(NLvTarget::MOUSE);
    ForEachAreaCell(map, [&](NEraseCell& cell) {
        // A cast from an empty layer or from another kind of element gives null, so one walk
        // serves flaps, phones and holes.
        auto* flap = dynamic_cast<NEraseFlapElement*>(cell.Get(NElementLayer::FLAP));
        auto* phone = dynamic_cast<NErasePhoneElement*>(cell.Get(NElementLayer::OBJECT));
        auto* hole = dynamic_cast<NEraseMouseHoleElement*>(cell.Get(NElementLayer::OBJECT));
        // The rounds are set before the question about the mice, so that they are set in either
        // case.
        if (flap) flap->currentRound = flow.operationRound();
        if (phone) phone->currentRound = flow.operationRound();
        if (areMiceCaught) return;
        if (hole && hole->holeState == NEraseMouseHoleElement::HoleState::MOUSE)
            flow.AddAnim(flow.prefinedAnim().SyncMouseHoleState(*hole, false));
        if (phone && phone->state == NErasePhoneElement::PhoneState::Enable)
            flow.AddAnim(flow.prefinedAnim().SyncPhoneState(*phone, false));
    });
}
