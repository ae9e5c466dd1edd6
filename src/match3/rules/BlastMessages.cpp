/*
 * Builds the timed lists of messages with which specials hit the board and spread jam. A builder
 * takes its cells from NMapPickeUtil or from its caller, turns the distance from the middle into a
 * delay in ticks and marks the hits with the ids of their chain. In lines, bombs and full-screen
 * waves the jam for a cell is sent JAM_GEN_PRE_SEG or more ticks before the hit on it, so both
 * must be changed together. The lists take their storage from map.play, which is why they can be
 * returned as views.
 */
#include "match3/rules/BlastMessages.h"

#include <cmath>

#include "match3/model/NEraseConfig.h"
#include "match3/model/NEraseDefine.h"
#include "match3/rules/BlastPickers.h"
#include "match3/rules/NEraseFlow.h"

using namespace NPatternHelper;

namespace {

const NSegmentConfig& Ticks() { return NEraseConfig::segConfig(); }

// The group id joins the hits of one blast; the origin id names the blast that began the chain.
struct Chain {
    uint32_t groupId = 0, originId = 0;  // 0: none
};

// A new group, which is its own origin unless there is an older one.
Chain NewChain(uint32_t originId) {
    // With a new id of 12, an originId of 0 gives {12, 12} and an originId of 7 gives {12, 7}.
    const uint32_t groupId = GetUniqueId();
    return {groupId, originId ? originId : groupId};
}

// Ticks until the message acts, and the block time that goes with it, which callers take from the
// block settings.
struct Timing {
    uint32_t delay, count = 0;
};

// Without a chain both ids stay 0, which the jam messages of lines and bombs use. The shape tells
// whether the cell itself is hit or the wall on its west or south edge.
NEraseMsg Hit(const NEraseMap& map, MsgName msg, NCoordinate co, Timing timing, Chain chain = {},
              NCellShape shape = NCellShape::CENTER) {
    auto hit = CreateEraseMsg(map.play, msg, co, timing.delay, timing.count);
    hit.group_id = chain.groupId;
    hit.origin_group_id = chain.originId;
    hit.shape = shape;
    return hit;
}

// This and the next two answer false where there is no cell, so callers need not check for holes
// first.
bool HasJam(const NEraseMap& map, NCoordinate co) {
    const auto* cell = map.GetCell(co);
    return cell && cell->hasJam();
}
bool CanSpreadJam(const NEraseMap& map, NCoordinate co) {
    const auto* cell = map.GetCell(co);
    return cell && cell->canSpreadJam();
}
bool StopsBlasts(const NEraseMap& map, NCoordinate co) {
    const auto* cell = map.GetCell(co);
    return cell && cell->CheckExploreBlock();
}

// Depends on the object in the cell where the blast starts, so one value serves the whole line.
uint32_t LineBlockCount(const NEraseMap& map, NCoordinate co) {
    return Ticks().GET_LINE_ERASE_MIN_BLOCK_SEG(map.GetElement(co, NElementLayer::OBJECT));
}

// An edge of a cell lies between it and its left or lower neighbour.
NDirection Across(NCellShape edge) { return edge == NCellShape::WEST ? NDirection::LEFT : NDirection::BOTTOM; }

// A wall counts only if the cells on both sides of it belong to the blast: the south wall of (3,4)
// needs (3,3) in `cells`, too. Walls on the rim are left alone.
bool HasWallInside(const NEraseMap& map, NCoordinate co, Cells cells, NCellShape edge) {
    return map.GetElement(co, NElementLayer::OBJECT, edge) &&
           NEraseMap::ifBambooNeighborOfCoInCos(co, cells, Across(edge));
}

// Rounds to the nearest tick, and halves to the even one in the default rounding mode: 2.5 gives 2
// and 3.5 gives 4.
uint32_t Rounded(float ticks) { return static_cast<uint32_t>(std::lrint(ticks)); }

}  // namespace

// Lines -----------------------------------------------------------------------------------------------------------

// One way of a line. Answers the cell that stops it, or invalid when it runs to the end of the sub-area.
static NCoordinate FillInLineMsgByDirection(PlayList<NEraseMsg>& msgs, const NEraseMap& map, NCoordinate co,
                                            NDirection dir, const LineOptions& options) {
    const uint32_t count = LineBlockCount(map, co);
    // Jam comes with the blast or from the cell where it starts; each direction then keeps its own
    // state.
    bool hasJam = options.hasJam || HasJam(map, co);
    uint32_t delay = options.delay;
    NCoordinate end;
    // The last item of the range tells how the line ended. The invalid one sends no message but is
    // kept as the answer.
    for (NCoordinate c : NMapPickeUtil::SameLineWithDirection(map, co, dir)) {
        end = c;
        if (c != NCoordinate::invalid) {
            msgs.push_back(Hit(map, MsgName::LINE_ERASE, c, {Ticks().JAM_GEN_PRE_SEG + delay, count},
                               {options.groupId, options.originId}));
            // The line picks up the first jam that it crosses and spreads it from there on.
            const bool canSpread = CanSpreadJam(map, c);
            // Without jam, a cell must hold some and be able to spread it to start the trail. With
            // jam, a cell that cannot take it lets the trail go on unless it stops blasts, which
            // only a booster ignores. Any other cell gets jam if it has none yet.
            if (!hasJam)
                hasJam = canSpread && HasJam(map, c);
            else if (!canSpread)
                hasJam = options.isBooster || !StopsBlasts(map, c);
            else if (!HasJam(map, c))
                msgs.push_back(Hit(map, MsgName::CREATE_JAM, c, {delay, count}));
        }
        // The nth cell is reached at options.delay + (n - 1) gaps, with its jam at that tick and
        // its hit JAM_GEN_PRE_SEG later.
        delay += Ticks().LINE_ERASE_GAP_SEG;
    }
    return end;
}

static PlayList<NEraseMsg> LineCenter(const NEraseMap& map, NCoordinate co, const LineOptions& options) {
    PlayList<NEraseMsg> msgs(map.play, 32);
    if (!options.ignoreCenter)
        msgs.push_back(Hit(map, MsgName::LINE_ERASE, co, {options.delay, LineBlockCount(map, co)},
                           {options.groupId, options.originId}));
    // Looks at the option alone: a start cell that already lies in jam needs no message to create
    // it.
    if (options.hasJam) msgs.push_back(Hit(map, MsgName::CREATE_JAM, co, {options.delay}));
    return msgs;
}

LineBlast NPatternHelper::EraseH(const NEraseMap& map, NCoordinate co, const LineOptions& options) {
    auto msgs = LineCenter(map, co, options);
    const int out = Ticks().LINE_ERASE_EFFECT_OUT;
    auto left = FillInLineMsgByDirection(msgs, map, co, NDirection::LEFT, options);
    auto right = FillInLineMsgByDirection(msgs, map, co, NDirection::RIGHT, options);
    // A line that nothing stopped is drawn past the board. With `out` at 3 and areaXEnd() at 9 it
    // runs from x = -3 to x = 11, three cells beyond columns 0 and 8. The hits are not affected.
    if (left == NCoordinate::invalid) left = {-out, co.y};
    if (right == NCoordinate::invalid) right = {map.areaXEnd() + out - 1, co.y};
    return {msgs, left, right};
}

// The vertical twin of EraseH. Since y grows upwards, the line begins at its upper end.
LineBlast NPatternHelper::EraseV(const NEraseMap& map, NCoordinate co, const LineOptions& options) {
    auto msgs = LineCenter(map, co, options);
    const int out = Ticks().LINE_ERASE_EFFECT_OUT;
    auto up = FillInLineMsgByDirection(msgs, map, co, NDirection::TOP, options);
    auto down = FillInLineMsgByDirection(msgs, map, co, NDirection::BOTTOM, options);
    if (up == NCoordinate::invalid) up = {co.x, map.areaYEnd() + out - 1};
    if (down == NCoordinate::invalid) down = {co.x, -out};
    return {msgs, up, down};
}

// Bombs -----------------------------------------------------------------------------------------------------------

Messages NPatternHelper::EraseBomb(const NEraseMap& map, NCoordinate co, Cells cells, bool hasJam, uint32_t originId) {
    // Returns before a group id is drawn, so an empty blast uses up none.
    if (cells.empty()) return {};
    const auto& ticks = Ticks();
    const uint32_t count = ticks.BOMB_ERASE_MIN_BLOCK_SEG, gap = ticks.BOMB_ERASE_GAP_SEG;
    const Chain chain = NewChain(originId);
    PlayList<NEraseMsg> msgs(map.play, cells.size() * 3);
    hasJam |= HasJam(map, co);
    // The middle gets its jam at tick 0, ahead of the wave and whether or not `cells` contains it.
    if (hasJam) msgs.push_back(Hit(map, MsgName::CREATE_JAM, co, {0, count}));
    for (NCoordinate c : cells) {
        const int dx = c.x - co.x, dy = c.y - co.y;
        const float distance = std::sqrt(static_cast<float>(dx * dx + dy * dy));
        // The wave is round. With a gap of 3, a cell 2 across and 1 up is 2.24 away and is hit
        // round(6.7) = 7 ticks after the base delay; its walls use the distance cut to 2, so 6
        // ticks.
        const uint32_t delay = ticks.BOMB_ERASE_DELAY + Rounded(distance * static_cast<float>(gap));
        msgs.push_back(Hit(map, MsgName::BOMB_ERASE, c, {ticks.JAM_GEN_PRE_SEG + delay, count}, chain));
        if (hasJam && CanSpreadJam(map, c)) msgs.push_back(Hit(map, MsgName::CREATE_JAM, c, {delay}));

        // Edges above and to the right of the middle; below and to the left only those of its neighbours.
        const uint32_t edgeDelay =
            ticks.JAM_GEN_PRE_SEG + ticks.BOMB_ERASE_DELAY + static_cast<uint32_t>(distance) * gap;
        const bool isNear = std::abs(dx) + std::abs(dy) <= 1;
        // Around a middle of (4,4), the south wall of (4,5) is hit because the cell lies above,
        // and that of (4,3) because it is a neighbour; that of (4,2) is spared. The cell across
        // the wall must be in the blast as well. Wall hits carry the group id but no origin.
        for (const auto& [edge, isAhead] : {std::pair(NCellShape::SOUTH, dy > 0), std::pair(NCellShape::WEST, dx > 0)})
            if ((isAhead || isNear) && Contains(cells, c + Across(edge)))
                msgs.push_back(Hit(map, MsgName::BOMB_ERASE, c, {edgeDelay, count}, {chain.groupId}, edge));
    }
    return msgs;
}

// Same round wave as EraseBomb with another base delay, but cells get LINE_ERASE and only walls
// get BOMB_ERASE. Each wall between two cells of the blast is hit, whichever side of the middle it
// is on. Jam depends on hasJam alone and goes to all cells given.
Messages NPatternHelper::EraseSuperBomb(const NEraseMap& map, NCoordinate co, Cells cells, bool hasJam,
                                        uint32_t originId) {
    const auto& ticks = Ticks();
    const Chain chain = NewChain(originId);
    PlayList<NEraseMsg> msgs(map.play, cells.size() * 2);
    for (NCoordinate c : cells) {
        const int dx = c.x - co.x, dy = c.y - co.y;
        const auto distance = static_cast<float>(std::sqrt(static_cast<double>(dx * dx + dy * dy)));
        const uint32_t delay =
            ticks.BOMB_ERASE_SUPER_BOMB_DELAY + Rounded(static_cast<float>(ticks.BOMB_ERASE_GAP_SEG) * distance);
        msgs.push_back(Hit(map, MsgName::LINE_ERASE, c, {delay + ticks.JAM_GEN_PRE_SEG}, chain));
        if (hasJam) msgs.push_back(Hit(map, MsgName::CREATE_JAM, c, {delay}));
        for (NCellShape edge : {NCellShape::WEST, NCellShape::SOUTH})
            if (HasWallInside(map, c, cells, edge))
                msgs.push_back(Hit(map, MsgName::BOMB_ERASE, c, {delay + ticks.JAM_GEN_PRE_SEG}, chain, edge));
    }
    return msgs;
}

// A line and a bomb -----------------------------------------------------------------------------------------------

Messages NPatternHelper::EraseThreeLine(const NEraseMap& map, NCoordinate co, Cells& cells, uint32_t originId) {
    const auto& ticks = Ticks();
    // Handed back to the caller, so that it can use the very cells that the messages are for.
    cells = NMapPickeUtil::ThreeLine(map, co);
    const Chain chain = NewChain(originId);
    const uint32_t count = LineBlockCount(map, co);
    PlayList<NEraseMsg> msgs(map.play, cells.size());
    for (NCoordinate c : cells) {
        const int dx = std::abs(c.x - co.x), dy = std::abs(c.y - co.y);
        // Distance is the larger of dx and dy, so the three parallel lines advance side by side. A
        // cell 4 to the right and 1 up is hit after 4 gaps.
        uint32_t delay =
            ticks.JAM_GEN_PRE_SEG + ticks.LINE_ERASE_THREE_WAIT_SEG + std::max(dx, dy) * ticks.LINE_ERASE_GAP_SEG;
        // The inner 3 x 3 cells have dy below 2 and so go with the rows. A cell 4 above the middle
        // also needs 4 gaps, but starts later by this extra wait.
        if (dy >= 2) delay += ticks.LINE_ERASE_THREE_WAIT_SEG + ticks.LINE_ERASE_THERR_INTERVAL;  // the columns' turn
        // The cell waits LINE_ERASE_WAIT_SEG longer than its walls below, which therefore break
        // first.
        msgs.push_back(Hit(map, MsgName::LINE_ERASE, c, {delay + ticks.LINE_ERASE_WAIT_SEG, count}, {chain.groupId}));
        // A wall behind a cell that stops the blast is spared.
        const bool isOpen = !StopsBlasts(map, c);
        // A west wall right of the middle is met before its cell, so the cell cannot shield it.
        // Left of the middle the wall lies behind the cell and is hit only if that cell lets the
        // blast through.
        if (dy <= 1 && (c.x >= co.x || isOpen) && map.GetElement(c, NElementLayer::OBJECT, NCellShape::WEST))
            msgs.push_back(Hit(map, MsgName::BOMB_ERASE, c, {delay, count}, chain, NCellShape::WEST));
        // The same for columns: a south wall above the middle is met first, one below it lies
        // behind its cell.
        if (dx <= 1 && (c.y >= co.y || isOpen) && map.GetElement(c, NElementLayer::OBJECT, NCellShape::SOUTH))
            msgs.push_back(Hit(map, MsgName::BOMB_ERASE, c, {delay, count}, chain, NCellShape::SOUTH));
    }
    return msgs;
}

Messages NPatternHelper::CreateJamThreeLine(const NEraseMap& map, NCoordinate co, bool hasJam) {
    const auto& ticks = Ticks();
    const auto cells = NMapPickeUtil::JamThreeLine(map, co, hasJam);
    if (cells.empty()) return {};
    const uint32_t groupId = GetUniqueId(), count = LineBlockCount(map, co);
    PlayList<NEraseMsg> msgs(map.play, cells.size());
    for (NCoordinate c : cells) {
        // The picker may name cells outside the current sub-area, and those get no jam.
        if (!map.IsInArea(c)) continue;
        const int dx = std::abs(c.x - co.x), dy = std::abs(c.y - co.y);
        // Follows the timing of EraseThreeLine, rows before columns, without JAM_GEN_PRE_SEG and
        // LINE_ERASE_WAIT_SEG. Change one and the other must follow, or jam no longer comes ahead
        // of the hit.
        const uint32_t wait = dy < 2 ? ticks.LINE_ERASE_THREE_WAIT_SEG
                                     : ticks.LINE_ERASE_THERR_INTERVAL + 2 * ticks.LINE_ERASE_THREE_WAIT_SEG;
        msgs.push_back(
            Hit(map, MsgName::CREATE_JAM, c, {wait + std::max(dx, dy) * ticks.LINE_ERASE_GAP_SEG, count}, {groupId}));
    }
    return msgs;
}

// The whole board -------------------------------------------------------------------------------------------------

// A wave from the middle, by steps along rows and columns.
static Timing FullScreenTiming(NCoordinate c, NCoordinate co, uint32_t delay) {
    const auto& ticks = Ticks();
    // From (4,4) to (2,5) it takes 2 + 1 = 3 steps, so cells on a diamond around the middle are
    // hit together.
    const uint32_t steps = std::abs(c.x - co.x) + std::abs(c.y - co.y);
    // A delay of 0 means the configured one, so a caller cannot ask for a wave without any delay.
    return {(delay ? delay : ticks.FULLSCREEN_DELAY) + ticks.FULLSCREEN_ERASE_INTERVAL * steps,
            ticks.FULLSCREEN_ERASE_BLOCK};
}

Messages NPatternHelper::EraseFullScreen(const NEraseMap& map, Cells cells, NCoordinate co, uint32_t originId,
                                         uint32_t delay) {
    const Chain chain = NewChain(originId);
    PlayList<NEraseMsg> msgs(map.play, cells.size());
    for (NCoordinate c : cells) {
        auto timing = FullScreenTiming(c, co, delay);
        // Leaves room for the jam, which CreateJamFullScreen times with the same wave but without
        // this addition. Both must get the same middle and delay.
        timing.delay += Ticks().JAM_GEN_PRE_SEG;
        msgs.push_back(Hit(map, MsgName::LINE_ERASE, c, timing, chain));
    }
    return msgs;
}

// Has a group id of its own, apart from that of the hits, and skips cells that cannot spread jam.
Messages NPatternHelper::CreateJamFullScreen(const NEraseMap& map, Cells cells, NCoordinate co, bool hasJam,
                                             uint32_t delay) {
    if (!hasJam) return {};
    const uint32_t groupId = GetUniqueId();
    PlayList<NEraseMsg> msgs(map.play, cells.size());
    for (NCoordinate c : cells)
        if (CanSpreadJam(map, c))
            msgs.push_back(Hit(map, MsgName::CREATE_JAM, c, FullScreenTiming(c, co, delay), {groupId}));
    return msgs;
}

// Colours ---------------------------------------------------------------------------------------------------------

static Cells ColorTargets(const NEraseMap& map, const NEraseElement& e, const NEraseElement& target, MsgName turnMsg,
                          int& color) {
    // Paws are gathered as a kind and not by colour; the rays then get 7 as their colour.
    if (target.group() == NElementGroup::PAW) {
        color = 7;
        return NMapPickeUtil::AllPaw(map);
    }
    color = target.color();
    // A target whose colour is below 1 has none to match, so the most frequent colour is taken.
    const auto cells = color < 1 ? NMapPickeUtil::MaxColor(map, color) : NMapPickeUtil::SameColor(map, color);
    if (turnMsg != MsgName::MAGIC_TURN_SQUARE || !map.enableSmallRocketArea()) return cells;

    // Only for squares with the small rocket area on: the cell of the source joins the targets if
    // it is not among them, hence the + 1. Rows go from top to bottom and each from left to right,
    // so (3,5), (2,4), (1,5) become (1,5), (3,5), (2,4).
    PlayList<NCoordinate> sorted(map.play, cells.size() + 1);
    sorted.Append(cells);
    if (!Contains(cells, e.coordinate)) sorted.push_back(e.coordinate);
    std::sort(sorted.begin(), sorted.end(),
              [](NCoordinate a, NCoordinate b) { return a.y != b.y ? a.y > b.y : a.x < b.x; });
    return sorted;
}

// The rays start one after the other, and all targets wait for the last to land.
static NPredefinedAnim::Rays EraseColorBase(const NEraseMap& map, const NEraseElement& e, const NEraseElement& target,
                                            MsgName turnMsg) {
    const auto& ticks = Ticks();
    NPredefinedAnim::Rays rays;
    rays.targets = ColorTargets(map, e, target, turnMsg, rays.color);
    if (rays.targets.empty()) return rays;
    PlayList<uint32_t> delays(map.play, rays.targets.size()), flights(map.play, rays.targets.size());
    // The more there are, the quicker they follow each other.
    constexpr uint32_t mostGaps = 8;
    const auto count = static_cast<uint32_t>(rays.targets.size());
    // Up to 8 targets are a full interval apart; beyond that the total stays fixed. With an
    // interval of 4, 4 targets start at 0, 4, 8 and 12 ticks, while 16 share 32 ticks and start 2
    // apart.
    const uint32_t spread = ticks.MAGIC_ERASE_RAY_INTERVAL * std::min(count, mostGaps);
    uint32_t landed = 0;
    for (uint32_t i = 0; i < count; ++i) {
        const NCoordinate c = rays.targets[i];
        const uint32_t delay = ticks.MAGIC_ERASE_RAY_DELAY + spread * i / count;
        const float distance = (c.ToMapPosition() - e.coordinate.ToMapPosition()).Length();
        // Flight time grows with the distance, cut to whole ticks, but is capped so that far
        // targets do not hold up the rest.
        const auto flight = static_cast<uint32_t>(std::min(static_cast<float>(ticks.MAGIC_ERASE_RAY_MAX_SEG),
                                                           distance / static_cast<float>(ticks.MAGIC_ERASE_RAY_SPEED)));
        delays.push_back(delay);
        flights.push_back(flight);
        // The ray that starts last need not land last, as a near target can overtake a far one, so
        // the maximum is kept.
        landed = std::max(landed, delay + flight);
    }
    rays.delayTimes = delays;
    rays.rayTimes = flights;
    rays.duration = landed + ticks.MAGIC_ERASE_FINISH_DELAY_SEG;
    return rays;
}

ColorBlast NPatternHelper::EraseColor(const NEraseMap& map, NEraseElement& e, NEraseElement& target, bool hasJam,
                                      uint32_t originId) {
    const auto rays = EraseColorBase(map, e, target, MsgName::SAME_COLOR_ERASE);
    // Without targets there are no messages at all, not even for the source itself.
    if (rays.targets.empty()) return {.rays = rays};
    const Chain chain = NewChain(originId);
    const Timing timing{rays.duration, Ticks().MAGIC_ERASE_MIN_BLOCK_SEG};
    hasJam |= HasJam(map, e.coordinate);
    PlayList<NEraseMsg> msgs(map.play, 2 * rays.targets.size() + 2);
    // The hits share one time, when the rays have finished, whereas jam appears at each cell as
    // its own ray lands. The source counts as one more target with jam at tick 0, which is why the
    // list has room for two messages more.
    const auto add = [&](NCoordinate co, uint32_t jamDelay) {
        msgs.push_back(Hit(map, MsgName::SAME_COLOR_ERASE, co, timing, chain));
        if (hasJam) msgs.push_back(Hit(map, MsgName::CREATE_JAM, co, {jamDelay}));
    };
    add(e.coordinate, 0);
    for (size_t i = 0; i < rays.targets.size(); ++i) add(rays.targets[i], rays.delayTimes[i] + rays.rayTimes[i]);
    return {.msgs = msgs, .rays = rays};
}

// Turns each target into a special when its ray lands and sets the specials off once the rays are
// done. With a duration of 60, three targets are triggered at 60, 63 and 66 and triggerFinishTime
// is 69; new bombs go off together, so both stay at 60.
ColorBlast NPatternHelper::MagicTurnSpecial(MsgName turnMsg, const NEraseFlow& flow, NEraseElement& e,
                                            NEraseElement& target, bool hasJam, uint32_t originId) {
    constexpr uint32_t interval = 3;  // from one special to the next
    const auto& map = flow.eraseMap();
    const auto rays = EraseColorBase(map, e, target, turnMsg);
    if (rays.targets.empty()) return {.rays = rays};
    const uint32_t groupId = GetUniqueId();
    const bool isTogether = turnMsg == MsgName::MAGIC_TURN_BOMB && flow.extraMapData().isNewBomb;
    hasJam |= HasJam(map, e.coordinate);
    PlayList<NEraseMsg> msgs(map.play, 3 * rays.targets.size() + 1);
    if (hasJam) msgs.push_back(Hit(map, MsgName::CREATE_JAM, e.coordinate, {Ticks().MAGIC_ERASE_RAY_DELAY}));
    uint32_t trigger = rays.duration;
    for (size_t i = 0; i < rays.targets.size(); ++i) {
        const NCoordinate co = rays.targets[i];
        const uint32_t landing = rays.delayTimes[i] + rays.rayTimes[i];
        msgs.push_back(Hit(map, turnMsg, co, {Ticks().JAM_GEN_PRE_SEG + landing}, {groupId, originId}));
        // Each trigger has its own group id, while the turning messages share one. The origin id
        // is passed on as given, even when it is 0.
        msgs.push_back(Hit(map, MsgName::TRIGGER, co, {trigger}, {GetUniqueId(), originId}));
        if (hasJam) msgs.push_back(Hit(map, MsgName::CREATE_JAM, co, {landing}));
        if (!isTogether) trigger += interval;
    }
    return {.msgs = msgs, .rays = rays, .triggerFinishTime = trigger};
}

// Tells whether a line moving in `dir` can reach a wall of this cell. Going up it meets the south
// wall before the cell, going right the west wall, so a blocking cell does not matter there. In
// the other cases the wall lies behind the cell, and only a booster gets past one that blocks.
bool NPatternHelper::ifBambooNotBlocked(bool isBooster, const NEraseCell& cell, NDirection dir, NCellShape edge) {
    const bool isFacing =
        (dir == NDirection::TOP && edge == NCellShape::SOUTH) || (dir == NDirection::RIGHT && edge == NCellShape::WEST);
    return isBooster || isFacing || !cell.CheckExploreBlock();
}

// Planes ----------------------------------------------------------------------------------------------------------

static NEraseMsg Centered(NEraseMsg msg, NCoordinate center) {
    msg.center = center;
    return msg;
}

// The whole area is hit at the same tick as one group, and each message remembers the middle.
// `area` is handed back even when it is empty.
Messages NPatternHelper::EraseSquare(const NEraseMap& map, NCoordinate co, Cells& area, uint32_t originId,
                                     uint32_t delay) {
    area = NMapPickeUtil::SquareArea(map, co, false);
    if (area.empty()) return {};
    const Chain chain = NewChain(originId);
    PlayList<NEraseMsg> msgs(map.play, area.size());
    for (NCoordinate c : area) msgs.push_back(Centered(Hit(map, MsgName::SQUARE_ERASE, c, {delay}, chain), co));
    return msgs;
}

// Here each message is a group of its own, so an element that covers several cells is not limited
// to one hit as within a single group. With an originId of 0 each is its own origin, too. Walls
// are hit only between two cells of the area.
Messages NPatternHelper::EraseSquareSquare(const NEraseMap& map, NEraseElement& e, Cells& area, uint32_t delay,
                                           uint32_t originId) {
    area = NMapPickeUtil::SquareSquareArea(map, e.coordinate);
    PlayList<NEraseMsg> msgs(map.play, area.size());
    for (NCoordinate c : area)
        for (NCellShape shape : {NCellShape::CENTER, NCellShape::WEST, NCellShape::SOUTH})
            if (shape == NCellShape::CENTER || HasWallInside(map, c, area, shape))
                msgs.push_back(
                    Centered(Hit(map, MsgName::SQUARE_ERASE, c, {delay}, NewChain(originId), shape), e.coordinate));
    return msgs;
}

// Yields a single message for the whole area or none. Cells that cannot spread jam are left out,
// but the message is sent even if no cell remains, so a list that is not empty means that jam was
// present and not that it found a place.
Messages NPatternHelper::CreateJamArea(const NEraseMap& map, NCoordinate center, uint32_t delay, Cells area,
                                       bool hasJam) {
    if ((!hasJam && !HasJam(map, center)) || area.empty()) return {};
    PlayList<NCoordinate> cells(map.play, area.size());
    for (NCoordinate c : area)
        if (CanSpreadJam(map, c)) cells.push_back(c);
    PlayList<NEraseMsg> msgs(map.play, 1);
    msgs.push_back(CreateJamPattern(cells, center, delay));
    return msgs;
}

NEraseMsg NPatternHelper::EraseSquareSquare_SingleCell(const NEraseMap& map, NCoordinate co, uint32_t delay,
                                                       uint32_t originId) {
    return SquareCombPattern(map, co, MsgName::ROCKET_ERASE, delay, originId);
}

// Draws no group id and leaves it at 0; only the origin ties the hit to its chain. The cell is its
// own middle.
NEraseMsg NPatternHelper::SquareCombPattern(const NEraseMap& map, NCoordinate co, MsgName msg, uint32_t delay,
                                            uint32_t originId) {
    return Centered(Hit(map, msg, co, {delay}, {0, originId}), co);
}
