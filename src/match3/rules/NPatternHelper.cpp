/*
 * Builds erase messages and sends none itself. CreateEraseMsg makes the bare message; small
 * helpers add a center, fresh ids for the start of a chain (Start) or the ids of a running one
 * (InChain), and the patterns combine them. Messages refer to their cells by span, so cell lists
 * made here are kept with the play. Ids and landing ticks come from shared counters, so calls that
 * draw on them must keep their order.
 */
#include "match3/rules/NPatternHelper.h"

#include "match3/model/NEraseConfig.h"
#include "match3/model/NEraseDefine.h"
#include "match3/model/NEraseMap.h"
#include "match3/rules/BlastPickers.h"

NPatternHelper::Counters NPatternHelper::counters;

// Reserves a landing tick as it answers, so call it once for each plane. Suppose Square_Plane_Seg
// is 30 and the interval 5: two calls at tick 100 return 30 and 35, as the first sets next to 135
// and the second to 140.
uint32_t NPatternHelper::GetNextRocketDelay(uint32_t tick) {
    const auto& ticks = NEraseConfig::segConfig();
    auto& next = counters.G_nextRocketTargetTick;
    // The test keeps the unsigned subtraction from wrapping round when the reserved tick has
    // already passed.
    const uint32_t delay = std::max(ticks.Square_Plane_Seg, next > tick ? next - tick : 0);
    next = tick + delay + ticks.Square_Plane_Min_Explore_Interval_Seg;
    return delay;
}

NEraseMsg NPatternHelper::CreateEraseMsg(MsgName msg, Cells cells, uint32_t segDelay, uint32_t segCount) {
    return {.msg = msg, .elements = cells, .segDelay = segDelay, .segCount = segCount};
}

NEraseMsg NPatternHelper::CreateEraseMsg(ErasePlay& play, MsgName msg, NCoordinate co, uint32_t segDelay,
                                         uint32_t segCount) {
    // The parameter co ends with this call, so the message has to refer to what the play keeps
    // instead.
    return CreateEraseMsg(msg, play.Keep(&co, 1), segDelay, segCount);
}

// Matches ---------------------------------------------------------------------------------------------------------

// The first cell with jam decides: its piece has to take part in the match.
static bool HasJamInPattern(const NEraseMap& map, const NErasePattern& pattern) {
    for (NCoordinate co : pattern.elements)
        if (const auto* cell = map.GetCell(co); cell && cell->hasJam()) {
            // Judges the piece that this match's message would reach in the cell. If there is
            // none, or it cannot match, the answer is no, even if a later cell has jam too.
            const auto* element = cell->MsgTarget(NEraseDefine::MsgFromPattern(pattern.name));
            return element && element->canMatch();
        }
    return false;
}

// Drops cells outside the board for the jam message; the match's own message keeps the full list.
static Cells ExistingCells(const NEraseMap& map, Cells cells) {
    PlayList<NCoordinate> existing(map.play, cells.size());
    for (NCoordinate co : cells)
        if (map.IsInside(co)) existing.push_back(co);
    return existing;
}

Messages NPatternHelper::PatternMsgs(const NEraseMap& map, std::span<const NErasePattern> patterns) {
    PlayList<NEraseMsg> msgs(map.play, patterns.size());
    for (const auto& pattern : patterns) {
        auto msg = CreateEraseMsg(NEraseDefine::MsgFromPattern(pattern.name), pattern.elements, 0,
                                  NEraseConfig::segConfig().Combie_Special_Seg);
        msg.name = pattern.name;
        msg.center = pattern.center;
        // Each match is a group of its own, so a piece shared by two matches can answer both.
        // Three matches take three numbers in the order of the patterns; jam messages take none.
        msg.group_id = GetUniqueId();
        msg.hasJam = HasJamInPattern(map, pattern);
        msgs.push_back(msg);
        if (msg.hasJam) msgs.push_back(CreateJamPattern(ExistingCells(map, pattern.elements), pattern.center, 0));
    }
    return msgs;
}

bool NPatternHelper::HasJamsInElements(std::initializer_list<const NEraseElement*> elements) {
    // The pointers must not be null. An element without a cell counts as having no jam.
    return std::any_of(elements.begin(), elements.end(),
                       [](const auto* element) { return element->currentCell && element->currentCell->hasJam(); });
}

// The player ------------------------------------------------------------------------------------------------------

// What starts a chain is its own origin.
static NEraseMsg Start(NEraseMsg msg) {
    // With the counter at 10000, the message gets 10001 for both ids.
    msg.group_id = msg.origin_group_id = NPatternHelper::GetUniqueId();
    return msg;
}

static NEraseMsg Centered(const NEraseMap& map, MsgName msg, NCoordinate co, uint32_t delay = 0) {
    auto made = NPatternHelper::CreateEraseMsg(map.play, msg, co, delay);
    made.center = co;
    return made;
}

NEraseMsg NPatternHelper::SwapPattern(const NEraseMap& map, const NEraseElement& from, const NEraseElement& to) {
    // If both are special, `from` wins; if neither is, the message goes to the cell of `to`. Jam
    // counts in either cell.
    const auto& special = NEraseDefine::IsSpecialElement(from.group()) ? from : to;
    auto msg = Start(CreateEraseMsg(map.play, MsgName::SWAP, special.coordinate));
    msg.hasJam = HasJamsInElements({&from, &to});
    return msg;
}

NEraseMsg NPatternHelper::DoubleTapPattern(const NEraseMap& map, NCoordinate co) {
    return Start(Centered(map, MsgName::DOUBLE_TAP, co));
}
// Draws no number, unlike the double tap, so the ids keep their defaults unless the caller sets
// them. The same holds for the next three.
NEraseMsg NPatternHelper::SpadeTapPattern(const NEraseMap& map, NCoordinate co, uint32_t delay) {
    return Centered(map, MsgName::SPADE_TAP, co, delay);
}
NEraseMsg NPatternHelper::BoomSetTapPattern(const NEraseMap& map, NCoordinate co) {
    return Centered(map, MsgName::BOOMSET_TAP, co);
}
NEraseMsg NPatternHelper::SpadeItemNormalPattern(const NEraseMap& map, NCoordinate co, uint32_t delay) {
    return CreateEraseMsg(map.play, MsgName::SPADE_ITEM_NORMAL, co, delay);
}
NEraseMsg NPatternHelper::BonusTime(const NEraseMap& map, NCoordinate co) {
    return CreateEraseMsg(map.play, MsgName::BONUS_TIME, co);
}

// Jam and notices -------------------------------------------------------------------------------------------------

NEraseMsg NPatternHelper::CreateJamPattern(Cells cells, NCoordinate center, uint32_t delay) {
    auto msg = CreateEraseMsg(MsgName::CREATE_JAM, cells, delay);
    msg.center = center;
    return msg;
}
NEraseMsg NPatternHelper::CreateJamPattern(const NEraseMap& map, NCoordinate co, uint32_t delay) {
    return Centered(map, MsgName::CREATE_JAM, co, delay);
}

// Takes over the ids it is given and draws none. So a notice stays in the group that caused it,
// and an element that has answered that group does not answer again.
static NEraseMsg InChain(NEraseMsg msg, uint32_t groupId, uint32_t originId) {
    msg.group_id = groupId;
    msg.origin_group_id = originId;
    return msg;
}

NEraseMsg NPatternHelper::NeighborPattern(Cells cells, uint32_t groupId, uint32_t originId, int color) {
    auto msg = InChain(CreateEraseMsg(MsgName::NEIGHBOR_NOTIFY, cells), groupId, originId);
    msg.color = color;
    return msg;
}

NEraseMsg NPatternHelper::SameLevelPattern(const NEraseMap& map, NCoordinate co, uint32_t groupId, uint32_t originId) {
    return InChain(Centered(map, MsgName::OTHER_LEVEL_NOTIFY, co), groupId, originId);
}

Messages NPatternHelper::PassNeighborMsg(const NEraseMap& map, NCoordinate co, uint32_t delay, uint32_t groupId,
                                         uint32_t originId) {
    PlayList<NEraseMsg> msgs(map.play, 4);
    for (NDirection dir : NEraseDefine::ALL_DIRS)
        if (map.IsInArea(co + dir))
            msgs.push_back(
                InChain(CreateEraseMsg(map.play, MsgName::NEIGHBOR_NOTIFY, co + dir, delay), groupId, originId));
    return msgs;
}

NEraseMsg NPatternHelper::EnergyBomb(const NEraseMap& map, const NEraseElement& erased, bool& found) {
    auto* bomb = NMapPickeUtil::EneryBobm(map, erased);
    found = bomb;
    // No number has been drawn yet, so a piece that charges no bomb leaves the numbering as it
    // was. Check `found` before using the message.
    if (!bomb) return {};
    // This changes the bomb although the map is const, so call it once for each erased piece. An
    // energy of 3 becomes 2; at 0 it stays 0, and the bomb still gets its message.
    if (bomb->energy > 0) --bomb->energy;
    return Start(CreateEraseMsg(map.play, MsgName::ENERGY_BOMB, bomb->coordinate));
}

// Further shapes --------------------------------------------------------------------------------------------------

Messages NPatternHelper::DelayErasePattern(const NEraseMap& map, const NErasePattern& pattern) {
    PlayList<NEraseMsg> msgs(map.play, pattern.elements.size());
    // One number serves all the pieces, so the match remains one group though each piece has its
    // own message.
    const uint32_t groupId = GetUniqueId(), count = NEraseConfig::segConfig().Normal_Element_Erase_Seg;
    for (uint32_t delay = 0; NCoordinate co : pattern.elements) {
        auto msg = CreateEraseMsg(map.play, NEraseDefine::MsgFromPattern(pattern.name), co, delay, count);
        msg.name = pattern.name;
        msg.center = pattern.center;
        msg.group_id = groupId;
        msgs.push_back(msg);
        // Three pieces get delays of 0, 2 and 4 ticks.
        delay += 2;
    }
    return msgs;
}

static NEraseMsg Around(MsgName msg, Cells cells, NCoordinate center) {
    auto made = NPatternHelper::CreateEraseMsg(msg, cells);
    made.center = center;
    return made;
}

NEraseMsg NPatternHelper::SwapPattern(const NEraseMap& map, NCoordinate from, NCoordinate to) {
    const NCoordinate cells[]{from, to};
    // The local array ends with the call, hence Keep. No ids are set here, unlike in the swap
    // above.
    return Around(MsgName::SWAP, map.play.Keep(cells, 2), from);
}
NEraseMsg NPatternHelper::NotifyOtherLevel(Cells cells, NCoordinate center) {
    return Around(MsgName::OTHER_LEVEL_NOTIFY, cells, center);
}
NEraseMsg NPatternHelper::GenIce(Cells cells) { return CreateEraseMsg(MsgName::DEFAULT, cells); }
NEraseMsg NPatternHelper::EraseBombColor(Cells cells, NCoordinate center) {
    return Around(MsgName::BOMB_ERASE, cells, center);
}

Messages NPatternHelper::EraseLineColor(const NEraseMap& map, Cells cells, NCoordinate center) {
    PlayList<NEraseMsg> msgs(map.play);
    // Seven cells make messages of 3, 3 and 1, and an empty span makes none. The minimum keeps
    // both cuts within the span when fewer than three are left. The messages refer to the caller's
    // cells, not to copies.
    for (; !cells.empty(); cells = cells.subspan(std::min<size_t>(3, cells.size())))
        msgs.push_back(Around(MsgName::LINE_ERASE, cells.first(std::min<size_t>(3, cells.size())), center));
    return msgs;
}
