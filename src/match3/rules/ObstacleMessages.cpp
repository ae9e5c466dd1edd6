/*
 * Builds the messages that obstacles send when they go, and works out in advance what a blast will
 * reach. The forecast walks through the cells of the given messages, notes the elements hit and
 * lets NextBlast supply the messages of a special, which it follows in turn. It erases nothing but
 * leaves marks on the board: IS_TRIGGERED on specials and willGenJam on cells. The builders only
 * read the board and return messages; those that spread ground also report the chosen cells, so
 * that the caller can use them for more than the message.
 */
#include "match3/rules/ObstacleMessages.h"

#include "match3/model/NEraseConfig.h"
#include "match3/model/NEraseDefine.h"
#include "match3/rules/BlastMessages.h"
#include "match3/rules/BlastPickers.h"
#include "match3/rules/NEraseFlow.h"
#include "match3/rules/NMsgUtil.h"

using namespace NPatternHelper;

// The forecast ----------------------------------------------------------------------------------------------------

// The blast that a special will add when the message reaches it, once for each special. Neither colour blasts nor
// planes are followed.
static std::optional<Messages> NextBlast(const NEraseMsg& msg, NEraseElement& special, NEraseFlow& flow) {
    const auto group = special.group();
    const bool isLine = NEraseDefine::IsLineErase(group);
    if (!isLine && group != NElementGroup::BOMB && group != NElementGroup::SQUARE_ERASE) return {};
    // Specials that hit each other would otherwise set each other off until the depth runs out.
    // The mark is set after the test of the kind, so elements that are not followed stay unmarked.
    if (special.GetCommonValue(NEraseElement::IS_TRIGGERED)) return {};
    special.SetCommonValue(NEraseElement::IS_TRIGGERED, 1);

    const auto& map = flow.eraseMap();
    const auto& ticks = NEraseConfig::segConfig();
    const NCoordinate co = special.coordinate;
    // The first blast of a chain has no origin, so its own group becomes the origin: group 12 with
    // origin 0 passes on 12, and later blasts keep that 12.
    const uint32_t originId = msg.origin_group_id ? msg.origin_group_id : msg.group_id;
    if (isLine) {
        // Delays add up along the chain. If the wait of a line were 4 ticks, a line reached at
        // tick 6 would begin at 10.
        const LineOptions options{.hasJam = msg.hasJam,
                                  .groupId = GetUniqueId(),
                                  .originId = originId,
                                  .delay = ticks.LINE_ERASE_WAIT_SEG + msg.segDelay};
        return (group == NElementGroup::LINE_H ? EraseH : EraseV)(map, co, options).msgs;
    }
    if (group == NElementGroup::BOMB) {
        const auto cells = NMapPickeUtil::Bomb(map, co, false, flow.extraMapData().isNewBomb);
        const auto blast = EraseBomb(map, co, cells, msg.hasJam, originId);
        // EraseBomb knows nothing of the message that set it off, so the time already gone is
        // added to its hits here.
        for (auto& hit : blast) hit.segDelay += msg.segDelay;
        return blast;
    }
    const uint32_t delay = msg.segDelay + ticks.Square_Erase_Delay;
    // Filled by EraseSquare and then read for the jam, so the two calls must keep this order. With
    // the small rocket area the square sends no hits and the area stays empty.
    Cells area;
    PlayList<NEraseMsg> blast(map.play);
    if (!map.enableSmallRocketArea()) blast.Append(EraseSquare(map, co, area, originId, delay));
    blast.Append(CreateJamArea(map, co, delay, area, msg.hasJam));
    return blast;
}

std::span<const NEraseMsgResponse::PreEraseCellData> NPatternHelper::GetPreEraseDate(std::span<const NEraseMsg> msgs,
                                                                                     NEraseFlow& flow, int depth) {
    constexpr int maxDepth = 3;
    // Depths 0 to 3 are worked through. As the depth also grows with every special in the loop
    // below, a call at depth 0 follows its first three specials; the fourth is asked at depth 4
    // and adds nothing beyond its own hit.
    if (msgs.empty() || depth > maxDepth) return {};
    auto& map = flow.eraseMap();
    const bool needsJam = flow.runtime.goal.HasTarget(NLvTarget::JAM);
    PlayList<NEraseMsgResponse::PreEraseCellData> hits(map.play);
    PlayList<const NEraseElement*> known(map.play);
    for (const auto& msg : msgs)
        for (NCoordinate co : msg.elements) {
            auto* cell = map.GetCell(co);
            if (!cell) continue;
            // Jam erases nothing, so it only marks the cell, and only if the level asks for jam.
            // The mark is never taken back here, whatever later messages say.
            if (msg.msg == MsgName::CREATE_JAM) {
                cell->willGenJam |= needsJam;
                continue;
            }
            auto* element = cell->MsgTarget(msg.msg);
            // The first message to reach an element sets its time; later ones in this call are
            // passed over. The list is not shared with the calls for further blasts, so an element
            // can turn up again in their results.
            if (!element || Contains(known, element)) continue;
            // Both pieces of a ruler of two go together, so the other one is noted with the same
            // delay even if no message touches it.
            for (const auto* hit : {static_cast<const NEraseElement*>(element),
                                    static_cast<const NEraseElement*>(CheckRuler(*element, map))}) {
                if (!hit || Contains(known, hit)) continue;
                hits.push_back({hit->coordinate, msg.segDelay});
                known.push_back(hit);
            }
            // Every further special counts as one level deeper: a wide blast is followed only so far.
            if (const auto blast = NextBlast(msg, *element, flow)) hits.Append(GetPreEraseDate(*blast, flow, ++depth));
        }
    return hits;
}

// Null for an element that is not part of a ruler and for a ruler with more than one body.
// Otherwise the head leads to the body and the body to the head.
NEraseElement* NPatternHelper::CheckRuler(const NEraseElement& e, NEraseMap& map) {
    const auto* ruler = NMsgUtil::GetRuler(e, map);
    if (!ruler || ruler->bodies.size() != 1) return nullptr;
    return map.GetElement(ruler->head == e.coordinate ? ruler->bodies[0] : ruler->head, NElementLayer::OBJECT);
}

// What obstacles send ---------------------------------------------------------------------------------------------

static bool LeadsTo(const NEraseButtonChainElement& from, const NEraseButtonChainElement& to) {
    // Looks one way only: `from` must point at the cell of `to`. Callers that accept a link in
    // either direction have to ask twice.
    return std::ranges::any_of(from.connectedDirs(),
                               [&](NDirection dir) { return from.coordinate + dir == to.coordinate; });
}

Messages NPatternHelper::TriggerButtonChain(const NEraseMap& map, const NEraseButtonChainElement& e,
                                            uint32_t baseDelay) {
    const auto area = NMapPickeUtil::SquareArea(map, e.coordinate, false);
    if (area.empty()) return {};
    // The buttons reached from here share one group, while the centre of their messages tells them
    // which button set them off.
    const uint32_t groupId = GetUniqueId();
    PlayList<NEraseMsg> msgs(map.play, 4);
    for (NCoordinate co : area) {
        if (co == e.coordinate) continue;
        const auto* next = dynamic_cast<NEraseButtonChainElement*>(map.GetElement(co, NElementLayer::OBJECT));
        if (!next || next->group() != NElementGroup::BUTTON_CHAIN) continue;
        // Buttons already taken by a rocket are left out. For the rest it is enough that one of
        // the two points at the other.
        if (next->GetCommonValue(NEraseElement::ROCKET_ERASED) || (!LeadsTo(*next, e) && !LeadsTo(e, *next))) continue;
        auto msg = CreateEraseMsg(map.play, MsgName::BUTTON_CHAIN_TRIGGER, co, baseDelay);
        msg.center = e.coordinate;
        msg.group_id = groupId;
        msgs.push_back(msg);
    }
    return msgs;
}

// Puts something on the ground. What it makes is safe from the group that destroyed the obstacle.
static NEraseMsg Spread(MsgName msg, Cells cells, uint32_t ignoreMsg) {
    auto made = CreateEraseMsg(msg, cells);
    made.group_id = GetUniqueId();
    // A range of a single id. The handlers pass it to the new element, which then counts that
    // group as handled; 0 would mean that no group is ignored.
    made.ignore_begin = made.ignore_end = ignoreMsg;
    return made;
}

// The cell of the obstacle, which is about to be free, and those around it that pass a test; all without ground.
template <class Test>
static Cells FreeGround(const NEraseMap& map, NCoordinate center, Test test) {
    PlayList<NCoordinate> cells(map.play, 10);
    const auto hasGround = [](const NEraseCell& cell) { return cell.Get(NElementLayer::SAND); };
    // The centre does not go through the test, since the obstacle that still stands there might
    // fail it.
    if (const auto* cell = map.GetCell(center); cell && !hasGround(*cell)) cells.push_back(center);
    for (NDirection dir : NEraseDefine::ALL_DIRS_BOX) {
        const auto* cell = map.GetAreaCell(center + dir);
        if (cell && !hasGround(*cell) && test(*cell)) cells.push_back(cell->coordinate);
    }
    return cells;
}

NEraseMsg NPatternHelper::EraseSpreadSandJar(const NEraseMap& map, NCoordinate center, Cells& cells,
                                             uint32_t ignoreMsg) {
    cells = FreeGround(map, center, [](const NEraseCell& cell) { return !cell.HasSpreadBlcokElement(); });
    return Spread(MsgName::CREATE_SPREAD_SAND, cells, ignoreMsg);
}

NEraseMsg NPatternHelper::ErasePurpleFlower(const NEraseMap& map, NCoordinate center, Cells& cells,
                                            uint32_t ignoreMsg) {
    // A cell without an object qualifies, as does one whose object lets flower ground spread
    // beneath it.
    cells = FreeGround(map, center, [](const NEraseCell& cell) {
        const auto* object = cell.Get(NElementLayer::OBJECT);
        return !object || object->SpreadFlowerGround();
    });
    return Spread(MsgName::CREATE_FLOWER_GROUND, cells, ignoreMsg);
}

NEraseMsg NPatternHelper::EraseBush(const NEraseMap& map, NCoordinate center, Cells& cells, uint32_t ignoreMsg,
                                    std::span<NEraseElement* const>& replace) {
    using enum NElementGroup;
    PlayList<NCoordinate> free(map.play, 16);
    PlayList<NEraseElement*> thin(map.play);
    // The centre is the corner with the lowest x and y, so the loops cover the bush and a ring of
    // one cell: for (3, 5) that is x 2 to 5 and y 4 to 7, 16 cells in all.
    for (int y = center.y - 1; y <= center.y + 2; ++y)  // a bush covers 2 x 2 cells
        for (int x = center.x - 1; x <= center.x + 2; ++x) {
            const auto* cell = map.GetAreaCell({x, y});
            if (!cell || cell->HasElementGroup(BREAD_MACHINE) || cell->HasElementGroup(ICEBERG) ||
                cell->HasElementGroup(BUBBLE_MACHINE) || cell->HasElementGroup(HAT))
                continue;
            auto* ground = cell->Get(NElementLayer::SAND);
            // Free cells get new sand through the message. Thin sand is only reported in `replace`
            // and is left to the caller; any other ground stays as it is.
            if (!ground)
                free.push_back(cell->coordinate);
            else if (ground->name() == NElementName::SAND_L1)
                thin.push_back(ground);
        }
    cells = free;
    replace = thin;
    return Spread(MsgName::BUSH_ERASE, cells, ignoreMsg);
}

// Sends a hit to each cell of the 3 x 3 box that lies on the board and, where there is jam, a
// message to spread it there too.
Messages NPatternHelper::ErasePaw(const NEraseMap& map, NCoordinate center, uint32_t delay, uint32_t originId,
                                  bool hasJam) {
    // The hits wait JAM_GEN_PRE_SEG longer than the jam, so the jam is laid before the elements
    // go.
    const uint32_t groupId = GetUniqueId(), hitDelay = NEraseConfig::segConfig().JAM_GEN_PRE_SEG + delay;
    // Jam under the paw is enough to spread it, even if the message that set the paw off carried
    // none.
    if (const auto* cell = map.GetCell(center)) hasJam |= cell->hasJam();
    PlayList<NEraseMsg> msgs(map.play, 18);
    for (int x = center.x - 1; x <= center.x + 1; ++x)
        for (int y = center.y - 1; y <= center.y + 1; ++y) {
            if (!map.IsAreaInside({x, y})) continue;
            auto hit = CreateEraseMsg(map.play, MsgName::PAW_ERASE, {x, y}, hitDelay);
            hit.group_id = groupId;
            // A paw that starts a chain is its own origin.
            hit.origin_group_id = originId ? originId : groupId;
            msgs.push_back(hit);
            if (hasJam) msgs.push_back(CreateEraseMsg(map.play, MsgName::CREATE_JAM, {x, y}, delay));
        }
    return msgs;
}
