/*
 * Answers hits on the elements that put new things on the board: collection generators, gift
 * boxes, bubble machines, hats and toy boxes. A hit first wears the element down; the last one
 * picks target cells, starts a flight, and has the new element appear when that ends. Generators,
 * gift boxes and bubble machines leave this to delayed entries of the response, while hats and toy
 * boxes schedule a landing that plays a response of its own. Until then their targets stand in
 * lists of the flow, which later picks have to respect.
 */
#include "engine/base/Random.h"
#include "match3/model/NEraseConfig.h"
#include "match3/model/NEraseDefine.h"
#include "match3/rules/MsgHandlers.h"
#include "match3/rules/NEraseFlow.h"
#include "match3/rules/SpawnPickers.h"

using enum NElementName;

static const NSegmentConfig& Ticks() { return NEraseConfig::segConfig(); }

// The cells that are being filled: by this response, or by what still flies.
static PlayList<NCoordinate> TakenCells(const NEraseFlow& flow, const NEraseMsgResponse& response) {
    // Without the cells of other flights, two things could head for the same place, and the later
    // would replace the earlier.
    PlayList<NCoordinate> taken(flow.eraseMap().play);
    taken.Append(response.GetUnstableCoodinats());
    taken.Append(flow.ToyBoxTakenCos);
    for (const auto& [co, name] : flow.waitForGenCos) taken.push_back(co);
    return taken;
}

// What the level has laid down for its introduction, once. A forecast leaves it alone.
static Cells IntroCells(NEraseFlow& flow, std::string_view key) {
    if (flow.IsForecasting) return {};
    const auto& map = flow.eraseMap();
    PlayList<NCoordinate> cells(map.play);
    // Cells outside the board are dropped, so the result may be empty even for a known key. The
    // handlers then pick for themselves.
    for (NCoordinate co : flow.runtime.GetAndFinishIntroCell(key))
        if (map.IsInside(co)) cells.push_back(co);
    return cells;
}

// A new element appears just before what carries it lands.
static float ArrivalDelay(uint32_t flight) { return std::max(0.0f, NMsgUtil::Seconds(flight) - 0.05f); }

// One thing to one cell -------------------------------------------------------------------------------------------

void NMsgUtil::CollectionGen(NEraseElement& e, const NEraseMsg&, NEraseFlow& flow, NEraseMsgResponse& response) {
    if (e.level() > 1) return LevelDown(e, response);
    const auto& map = flow.eraseMap();
    // Whatever is neither of the first two makes COLLECTION3, so a new kind of generator needs a
    // branch here.
    const auto item = e.name() == COLLECTION1_GEN1   ? COLLECTION1
                      : e.name() == COLLECTION2_GEN1 ? COLLECTION2
                                                     : COLLECTION3;
    const auto intro = IntroCells(flow, "collection_gen");
    const NCoordinate target =
        intro.empty() ? NMapPickeUtil::CollectionGen(map, e.coordinate, TakenCells(flow, response)) : intro[0];
    // With no room elsewhere the generator itself becomes the item, without a flight.
    if (target == NCoordinate::invalid) {
        response.Modify(e, item);
        return;
    }
    // The animation fills this in, so it has to be made before the delays below are worked out. A
    // flight of 0.5 seconds gives a delay of 0.45, and one of 0.03 gives 0.
    uint32_t flight = 0;
    response.Erase(e)
        .BlockCell(e.coordinate, Ticks().Collection_Min_Block_Seg)
        .Animate(flow.prefinedAnim().CollectionGen(e, target, item, flight));
    if (auto* object = map.GetElement(target, NElementLayer::OBJECT))
        response.Modify(*object, item, {.delay = ArrivalDelay(flight), .anims = &NPredefinedAnim::ModifyDirectly})
            .BlockCell(object->coordinate, flight + Ticks().Collection_Replace_Block);
    else
        response.Gen(target, item, {.delay = ArrivalDelay(flight)});
}

void NMsgUtil::GiftBox(NEraseElement& e, const NEraseMsg& msg, NEraseFlow& flow, NEraseMsgResponse& response) {
    // Boxes with hits left come after GIFT_BOX1 in the enum, and this comparison depends on that
    // order.
    if (e.name() > GIFT_BOX1) return LevelDown(e, response);
    auto& map = flow.eraseMap();
    const auto intro = IntroCells(flow, "giftbox");
    const NCoordinate target =
        intro.empty() ? NMapPickeUtil::GiftBoxDrop(map, e.coordinate, TakenCells(flow, response)) : intro[0];
    // Drawn before the target is checked, because the content is needed either way: without a
    // target the box turns into it on the spot.
    const auto content = map.creator.GiftBoxDrop(flow.IsForecasting);
    if (target == NCoordinate::invalid) {
        response.Modify(e, content);
        return;
    }
    uint32_t flight = 0;
    response.Erase(e)
        .BlockCell(e.coordinate, Ticks().Collection_Min_Block_Seg)
        .Animate(flow.prefinedAnim().GiftBox(e, target, content, flight));
    response.BlockCell(target, flight + Ticks().Collection_Replace_Block);
    // What has opened the box leaves the content alone.
    const auto ignoreMsg = [groupId = msg.group_id](NEraseElement& made) { made.HandleMsg(groupId); };
    // The content's own layer decides whether something is in the way. A piece on another layer
    // stays, and the content is added to the cell.
    if (auto* there = map.GetElement(target, NTableManager::GetM3ElementByID(content)->Layer))
        response.Modify(*there, content, {.delay = ArrivalDelay(flight), .callback = ignoreMsg});
    else
        response.Gen(target, content, {.delay = ArrivalDelay(flight), .callback = ignoreMsg});
}

// Bubbles ---------------------------------------------------------------------------------------------------------

void NMsgUtil::BubbleMachine(NEraseElement& e, const NEraseMsg&, NEraseFlow& flow, NEraseMsgResponse& response) {
    const auto& map = flow.eraseMap();
    auto& anims = flow.prefinedAnim();
    // LEVEL holds the hits that are left. At a level of 3 it goes from 3 to 2 to 1, and the hit
    // that finds 1 makes the bubbles and puts 3 back. The old value decides below, so a forecast,
    // which leaves the charge alone, takes the same path.
    const int charge = e.GetCommonValue(NEraseElement::LEVEL);
    if (!flow.IsForecasting) e.SetCommonValue(NEraseElement::LEVEL, charge > 1 ? charge - 1 : e.level());
    if (charge > 1) return anims.BubbleMachineErase(e, {}, {});

    auto cells = IntroCells(flow, "bubble_machine");
    if (cells.empty()) cells = NMapPickeUtil::GenBubble(map);
    PlayList<NEraseElement*> targets(map.play);
    PlayList<float> delays(map.play);
    for (NCoordinate co : cells)
        if (auto* object = map.GetElement(co, NElementLayer::OBJECT)) {
            // Targets and delays have to grow together, as the loop below reads both at the same
            // index.
            targets.push_back(object);
            delays.push_back(0);
        }
    // The charge has been put back by now, so a machine that finds nothing to wrap starts over all
    // the same.
    if (targets.empty()) return;
    anims.BubbleMachineErase(e, targets, delays);
    // By the time that a bubble arrives, there may be nothing left to wrap.
    const auto canGenerate = [](const NEraseMap& board, NCoordinate co) {
        return board.GetElement(co, NElementLayer::OBJECT) != nullptr;
    };
    for (size_t i = 0; i < targets.size(); ++i)
        response.Gen(targets[i]->coordinate, BUBBLE, {.delay = delays[i], .canGenerate = canGenerate});
}

// Hats ------------------------------------------------------------------------------------------------------------

static void LandHatPiece(NEraseFlow& flow, NCoordinate co, NEraseElement* replaced) {
    // The reservation ends even if nothing can be placed; a stale entry would keep the cell taken
    // and lower the need of later hats.
    std::erase_if(flow.waitForGenCos, [co](const auto& waiting) { return waiting.first == co; });
    if (replaced) flow.prefinedAnim().ReleaseElementView(*replaced);
    const auto response = flow.NewResponse();
    // The cell is looked at afresh, as the board may have changed during the flight. An empty cell
    // gets a new piece, a normal one is changed, and anything else stays as it is.
    auto* there = flow.eraseMap().GetElement(co, NElementLayer::OBJECT);
    if (!there)
        response->Gen(co, NORMAL_F);
    else if (NEraseDefine::IsNormalElement(there->name()))
        response->Modify(*there, NORMAL_F);
    flow.PlayRsp(*response);
}

void NMsgUtil::Hat(NEraseElement& e, const NEraseMsg&, NEraseFlow& flow, NEraseMsgResponse& response) {
    auto* hat = dynamic_cast<NEraseHatElement*>(&e);
    if (!hat || hat->closed) return;
    // A forecast only counts the hit; the hat's level and the lists of flying pieces are not among
    // the things that it would put back.
    if (flow.IsForecasting) return AddElement_ERASE_COUNT(e);
    const auto& map = flow.eraseMap();
    auto& anims = flow.prefinedAnim();
    if (--hat->hatLevel > 0) return anims.SetHatLevel(*hat);
    hat->hatLevel = NEraseHatElement::hatMaxLevel;
    response.BlockCell(e.coordinate, Ticks().Collection_Min_Block_Seg);

    auto taken = TakenCells(flow, response);
    // Pieces in flight and those already on the board are not needed again. If the goal lacks 10
    // while 2 fly and 3 lie in the sub-area, 5 are still needed.
    int need =
        flow.runtime.goal.GetTargetRemainCount(NLvTarget::NORMAL_F) - static_cast<int>(flow.waitForGenCos.size());
    map.ForEachCell(map.currentSubArea(), [&](NCoordinate co) {
        const auto* object = map.GetElement(co, NElementLayer::OBJECT);
        if (!object || object->name() != NORMAL_F) return;
        // Cells that hold such a piece must not be picked, as replacing one with its like would
        // gain nothing.
        taken.push_back(co);
        --need;
    });
    // With a need of zero or less no piece is sent, and the hats are closed below.
    for (int left = std::min(need, NEraseDefine::HAT_GEN_ELE_COUNT); left > 0; --left) {
        const NCoordinate co = NMapPickeUtil::HatGen(map, e.coordinate, taken);
        if (co == NCoordinate::invalid) break;
        // taken is a copy from before the loop, so the new target has to be added here as well as
        // to the flow's list.
        taken.push_back(co);
        --need;
        uint32_t flight = 0;
        response.Animate(anims.NormalFGen(e, co, NORMAL_F, flight, "m_slotmachine_hit_1"));
        flow.waitForGenCos.push_back({co, NORMAL_F});
        auto* replaced = map.GetElement(co, NElementLayer::OBJECT);
        // The old piece leaves the board logic now, but its view is released only when the new one
        // lands.
        if (replaced) response.Erase(*replaced);
        response.Delay([flow = &flow, co, replaced] { LandHatPiece(*flow, co, replaced); }, flight)
            .BlockCell(co, flight + Ticks().Collection_Replace_Block);
    }
    // Something is still missing, because the hat gives a limited number or found no more cells.
    // It shows its full level again and stays open.
    if (need > 0) return anims.SetHatLevel(*hat);

    // The goal has all that it needs: no hat opens again.
    map.ForEachCell(map.currentSubArea(), [&](NCoordinate co) {
        auto* other = dynamic_cast<NEraseHatElement*>(map.GetElement(co, NElementLayer::OBJECT));
        if (!other) return;
        other->closed = true;
        anims.CloseHat(*other);
    });
}

// Toy boxes -------------------------------------------------------------------------------------------------------

int NMsgUtil::GetDistanceToNearestGenerationPoint(const NEraseMap& map, NCoordinate co) {
    constexpr int unreachable = 999;
    struct Step {
        NCoordinate co;
        int distance;
    };
    const ErasePlay::Trial scratch(map.play);
    const size_t cellCount = static_cast<size_t>(map.width()) * map.height();
    // One mark for each cell of the board, at x + width * y. The test with IsInBox has to come
    // first, or a neighbour beyond the edge would be looked up outside the array.
    auto* isKnown = static_cast<bool*>(map.play.Allocate(cellCount, 1));
    std::fill_n(isKnown, cellCount, false);
    PlayList<Step> steps(map.play);
    const auto add = [&](NCoordinate next, int distance) {
        if (!map.IsInBox(next) || std::exchange(isKnown[next.x + map.width() * next.y], true)) return;
        steps.push_back({next, distance});
    };
    std::optional<int> deadEnd;  // the nearest
    add(co, 0);
    // The search goes against the fall, from the cell up to where pieces come from. Nearer cells
    // are listed first, so the first generation point met is the nearest. It counts by index and
    // copies the step, because add may move the list while it grows.
    for (size_t i = 0; i < steps.size(); ++i) {
        const Step step = steps[i];
        const size_t known = steps.size();
        if (map.IsGenPosition(step.co)) return step.distance;
        // The exit of a hole is fed from its entrance alone, so its neighbours are not asked.
        if (NCoordinate entrance; map.GetHoleHead(step.co, entrance)) {
            add(entrance, step.distance + 1);
        } else {
            for (NDirection dir : NEraseDefine::ALL_DIRS) {
                const auto* cell = map.GetCell(step.co + dir);
                if (cell && cell->canDrop() && cell->coordinate + cell->dropDirection() == step.co)
                    add(cell->coordinate, step.distance + 1);
            }
        }
        if (steps.size() == known && !deadEnd) deadEnd = step.distance;
    }
    // A cell that no generation point feeds ranks behind the reachable ones but keeps an order: a
    // dead end 4 steps away gives 1003, one at the cell itself 999.
    return unreachable + deadEnd.value_or(0);
}

namespace {

// A cell for a toy, and how soon it is taken: the lower the sooner.
struct ToyCell {
    NCoordinate co;
    int order;
};

PlayList<ToyCell> ToyCells(const NEraseFlow& flow, const NEraseMsgResponse& response) {
    const auto& map = flow.eraseMap();
    const auto& weights = flow.runtime.mapData().toyboxWeightConfig;
    const auto taken = TakenCells(flow, response);
    PlayList<ToyCell> cells(map.play);
    map.ForEachCell(map.currentSubArea(), [&](NCoordinate co) {
        const auto* cell = map.GetCell(co);
        if (!cell || cell->IsSwapping || Contains(taken, co)) return;  // the toy would replace what a swap takes back
        const auto* top =
            cell->GetTopElement({NElementLayer::BUBBLE, NElementLayer::SPIDER_NET}, NElementLayer::OBJECT);
        const auto* object = cell->Get(NElementLayer::OBJECT);
        // In an empty cell both are null and thus equal, so it passes.
        if (top != object) return;  // covered
        // A box that is just opening counts as free. ToyBox sets this mark before it asks for
        // cells, so that the last toy may take the box's own place.
        const bool isOpenBox =
            object && object->name() == TOYBOX1 && object->GetCommonValue(NEraseElement::TOYBOX_ERASING) > 0;
        if (object && !isOpenBox && !NEraseDefine::IsNormalElement(object->name())) return;
        const bool isLast = (object && object->name() == NORMAL_F) || Contains(weights.special2Cells, co);
        // The rank outweighs the distance: an ordinary cell 4 steps away has the order 1000004,
        // and comes after all special1Cells and before all that are last. A cell in both lists
        // counts as last.
        const int rank = isLast ? 2 : Contains(weights.special1Cells, co) ? 0 : 1;
        constexpr int rankStep = 1'000'000;  // above any distance
        cells.Insert({co, rank * rankStep + NMsgUtil::GetDistanceToNearestGenerationPoint(map, co)},
                     [](const ToyCell& toyCell) { return toyCell.order; });
    });
    return cells;
}

// One of the first that are equally near.
NCoordinate TakeFirst(PlayList<ToyCell>& cells) {
    // The list must not be empty, and its equals must stand together at the front. With orders 3,
    // 3 and 7 the draw is between the first two.
    const auto* end = std::ranges::find_if(cells, [&](const ToyCell& cell) { return cell.order != cells[0].order; });
    auto* picked = cells.begin() + Random::Range(0, static_cast<int>(end - cells.begin()));
    const NCoordinate co = picked->co;
    cells.erase(picked);
    return co;
}

void LandToy(NEraseFlow& flow, NCoordinate co, NElementName toy, const NEraseElement& box, NEraseElement* replaced) {
    std::erase(flow.ToyBoxTakenCos, co);
    if (replaced) flow.prefinedAnim().ReleaseElementView(*replaced);
    const auto response = flow.NewResponse();
    auto* there = flow.eraseMap().GetElement(co, NElementLayer::OBJECT);
    // The box that sent the toy may still be found in its own cell. It is on its way out, so the
    // toy is made anew instead of changing the box. Unlike a hat's piece, a toy replaces whatever
    // else lies there.
    if (!there || there == &box)
        response->Gen(co, toy);
    else
        response->Modify(*there, toy);
    flow.PlayRsp(*response);
}

}  // namespace

void NMsgUtil::ToyBox(NEraseElement& e, const NEraseMsg&, NEraseFlow& flow, NEraseMsgResponse& response) {
    if (flow.IsForecasting) return AddElement_ERASE_COUNT(e);
    if (e.name() > TOYBOX1) return LevelDown(e, response);
    static constexpr std::array toys{COLLECTION1, COLLECTION2, COLLECTION3};
    auto& anims = flow.prefinedAnim();
    e.SetCommonValue(NEraseElement::TOYBOX_ERASING, 1);
    auto cells = ToyCells(flow, response);
    int given = e.GetCommonValue(NEraseElement::TOYBOX_GIVEN);
    // Without room for all, it keeps the rest and its own place, and waits for the next hit.
    const bool isEmptied = cells.size() >= toys.size() - given;
    if (!isEmptied) {
        e.SetCommonValue(NEraseElement::TOYBOX_ERASING, 0);
        // The box stays, so its own cell is no longer free. With just that cell and one other, a
        // full box gives one toy and keeps two.
        const auto isOwn = [&e](const ToyCell& cell) { return cell.co == e.coordinate; };
        if (auto* own = std::ranges::find_if(cells, isOwn); own != cells.end()) cells.erase(own);
    }
    // Starts at the number given so far, so no toy comes twice: after one, COLLECTION2 and
    // COLLECTION3 are left.
    for (; given < static_cast<int>(toys.size()) && !cells.empty(); ++given) {
        const NCoordinate co = TakeFirst(cells);
        const auto toy = toys[given];
        uint32_t flight = 0;
        response.Animate(anims.NormalFGen(e, co, toy, flight, ""));
        // TakeFirst has removed the cell from this list; the entry here keeps other boxes and
        // handlers away until LandToy deletes it.
        flow.ToyBoxTakenCos.push_back(co);
        auto* replaced = flow.eraseMap().GetElement(co, NElementLayer::OBJECT);
        if (replaced) response.Erase(*replaced);
        // The landing happens after this handler has returned, so it holds pointers to the flow,
        // the box and the replaced piece, and these must live until then.
        response.Delay([flow = &flow, co, toy, box = &e, replaced] { LandToy(*flow, co, toy, *box, replaced); }, flight)
            .BlockCell(co, flight + Ticks().Collection_Replace_Block);
    }
    e.SetCommonValue(NEraseElement::TOYBOX_GIVEN, given);
    if (isEmptied) response.Erase(e).Animate(anims.EraseWithCfg(e, 0));
}
