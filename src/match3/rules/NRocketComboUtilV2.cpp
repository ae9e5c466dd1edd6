/*
 * Chooses the cell to which a plane carrying a line or bomb blast flies, by adding up what that
 * blast would cover around each cell. ComboCandidates makes one entry per cell, gives a weight to
 * the elements of the best priority, and then sums those weights over the blast of each selectable
 * cell. Each pass reads what the one before it wrote, so the constructor must keep their order. A
 * preset cell goes before the best score, and equal results are settled at random.
 */
#include "match3/rules/NRocketComboUtilV2.h"

#include "match3/model/NEraseConfig.h"
#include "match3/model/NEraseDefine.h"
#include "match3/model/NEraseRandom.h"
#include "match3/rules/BlastPickers.h"
#include "match3/rules/NEraseFlow.h"
#include "match3/rules/NRocketShareUtilV2.h"

using namespace NRocketShareUtilV2;

namespace {

bool IsJam(const NEraseElement* element) { return element && element->name() == NElementName::JAM; }

class ComboCandidates {
public:
    ComboCandidates(NEraseFlow& flow, MsgName msg, bool hasJam)
        : flow(flow),
          map(flow.eraseMap()),
          msg(msg),
          hasJam(hasJam),
          infos(map.play, static_cast<size_t>(map.width()) * map.height()) {
        GenerateInfo();
        CalcWeight();
        CalcScore();
    }

    // Column by column. A cell without an element to hit has an empty entry.
    PlayList<NRocketComboInfo> All() const { return infos; }
    NRocketComboInfo SelectPriorInfo() const;
    NRocketComboInfo SelectInfo() const;

private:
    // Works only because GenerateInfo pushes an entry for each cell, column by column. On a map 9
    // high, the cell (2, 3) is entry 2 * 9 + 3 = 21.
    NRocketComboInfo& At(NCoordinate co) const { return infos[co.x * map.height() + co.y]; }
    void GenerateInfo();
    void CalcWeight();
    void CalcScore();
    void CalcScore(NRocketComboInfo& info) const;
    int GetPriority(const NEraseElement* element) const;
    bool IsElementSelectable(const NEraseElement* reason, NCoordinate co) const;
    bool IsElementJamable(const NEraseElement& element, NCoordinate co) const;
    Cells GetBlastCells(NCoordinate co) const;

    NEraseFlow& flow;
    const NEraseMap& map;
    const MsgName msg;
    const bool hasJam;
    PlayList<NRocketComboInfo> infos;
};

void ComboCandidates::GenerateInfo() {
    map.ForEachCell([this](NCoordinate co) {
        NRocketComboInfo info;
        info.Coordinate = co;
        // A cell outside the area still gets its entry, with a null Element, or the index in At
        // would shift.
        info.Element = map.IsInArea(co) ? GetRocketEraseElement(flow, co, hasJam) : nullptr;
        if (info.Element) {
            info.Reason = GetRocketReasonElement(flow, co, hasJam);
            info.Selectable = IsElementSelectable(info.Reason, co);
            info.Jamable = IsElementJamable(*info.Element, co);
            info.Priority = GetPriority(info.Reason);
            info.Index = GetPresetIndex(map, co);
            for (auto* reason : GetOtherReasons(flow, co, *info.Element)) {
                const int priority = GetPriority(reason);
                // A smaller number is the better priority and a tie keeps the earlier reason: 5
                // from the cell itself, then 5 and 3, ends at 3. The winner also makes a cell
                // selectable that holds only a plain piece.
                if (priority >= info.Priority) continue;
                info.Priority = priority;
                info.Reason = reason;
                info.Selectable = true;
            }
        }
        infos.push_back(info);
    });
}

int ComboCandidates::GetPriority(const NEraseElement* element) const {
    if (!element) return DefaultPriority;
    const auto* item = NEraseConfig::rocketComboConfig().GetConfig(GetComboType(flow, *element, hasJam));
    if (!item) return DefaultPriority;
    return IsValidTarget(flow, element, hasJam) ? item->target : item->normal;
}

// Specials are no reason to fly there, unless the blast carries on the jam below them.
bool ComboCandidates::IsElementSelectable(const NEraseElement* reason, NCoordinate co) const {
    if (!reason) return false;
    const auto name = reason->name();
    const bool isPiece = NEraseDefine::IsSpecialElement(name) ||
                         (NEraseDefine::IsNormalElement(name) && !flow.runtime.goal.IsUnFinishedTargetElement(name));
    return !isPiece || (!hasJam && IsJam(map.GetElement(co, NElementLayer::SAND)));
}

bool ComboCandidates::IsElementJamable(const NEraseElement& element, NCoordinate co) const {
    return IsJam(&element) || (element.pass_same_level_msg() && IsJam(map.GetElement(co, NElementLayer::SAND)));
}

// Only what has the best priority counts.
void ComboCandidates::CalcWeight() {
    // With priorities 2, 2 and 5 only the two elements at 2 get a weight, which is their size in
    // cells. If nothing beats DefaultPriority, the elements at that value are the best.
    int best = DefaultPriority;
    for (const auto& info : infos)
        if (info.Element) best = std::min(best, info.Priority);
    for (auto& info : infos)
        if (info.Element && info.Priority == best) info.Weight = GetElementSize(*info.Element);
}

Cells ComboCandidates::GetBlastCells(NCoordinate co) const {
    if (msg == MsgName::SQUARE_BOMB) return NMapPickeUtil::Bomb(map, co, false, flow.extraMapData().isNewBomb);
    const bool isRow = msg == MsgName::SQUARE_LINE_H;
    if (!isRow && msg != MsgName::SQUARE_LINE_V) return {};
    PlayList<NCoordinate> line(map.play, isRow ? map.width() : map.height());
    line.push_back(co);
    for (NDirection dir : NEraseDefine::GetCrossDirection(isRow ? NDirection::TOP : NDirection::LEFT))
        for (NCoordinate reached : NMapPickeUtil::SameLineWithDirection(map, co, dir))
            if (reached != NCoordinate::invalid) line.push_back(reached);
    return line;
}

void ComboCandidates::CalcScore() {
    for (auto& info : infos)
        if (info.Selectable) CalcScore(info);
}

void ComboCandidates::CalcScore(NRocketComboInfo& info) const {
    PlayList<const NEraseElement*> counted(map.play, 32);
    int bread = 0;
    for (NCoordinate co : GetBlastCells(info.Coordinate)) {
        const auto& covered = At(co);
        if (!covered.Element) continue;
        const auto& element = *covered.Element;
        // Compared by address, so a 2 by 2 element of the best priority adds its weight of 4 once,
        // however many of its cells the blast covers.
        if (Contains(counted, &element)) {
            // A cupboard that stands open is hit once for each of its cells.
            const bool isOpenCupboard = element.group() == NElementGroup::CUPBOARD &&
                                        static_cast<const NEraseCupboardElement&>(element).cupLevel != 11;
            if (!isOpenCupboard) continue;
        }
        counted.push_back(&element);
        info.Score += covered.Weight;
        if (element.name() == NElementName::BREAD_MACHINE) bread += covered.Weight;
        info.Debuff += NEraseDefine::IsSpecialElement(element.name());
        // One point on top for a covered element that lets the message through to a cell with
        // nothing in SAND, where jam from the landing cell could spread. With hasJam the jam
        // already counts through the priority of the cells.
        if (hasJam || !info.Jamable) continue;
        info.Score += element.name() == NElementName::EMPTY ||
                      (element.pass_same_level_msg() && !map.GetElement(co, NElementLayer::SAND));
    }
    // Bread beyond the goal earns nothing: two machines of weight 4 with 5 left to collect added 8
    // above and lose 3 here.
    info.Score -= std::max(0, bread - flow.runtime.goal.GetTargetRemainCount(NLvTarget::BREAD));
}

// The lowest preset index wins whatever the score is. A result with a null Element sends
// GetRocketTarget on to SelectInfo.
NRocketComboInfo ComboCandidates::SelectPriorInfo() const {
    NRocketComboInfo best;
    for (const auto& info : infos)
        if (info.Selectable && info.Index >= 0 && (best.Index < 0 || info.Index < best.Index)) best = info;
    return best;
}

NRocketComboInfo ComboCandidates::SelectInfo() const {
    PlayList<NRocketComboInfo> best(map.play);
    for (const auto& info : infos) {
        if (!info.Selectable || info.Score < 0) continue;
        if (!best.empty()) {
            // Score first, then fewer specials: score 6 with 1 special beats 6 with 2, and both
            // beat 5 with none.
            const auto worth = [](const NRocketComboInfo& i) { return std::pair(i.Score, -i.Debuff); };
            if (worth(info) < worth(best[0])) continue;
            if (worth(info) > worth(best[0])) best.clear();
        }
        best.push_back(info);
    }
    return best.empty() ? NRocketComboInfo() : NEraseRandom::RandomElement(best);
}

}  // namespace

PlaneTarget NRocketComboUtilV2::GetRocketTarget(NEraseFlow& flow, NCoordinate start, MsgName msg, bool hasJam) {
    // Declared first and with a name, so that the marks around the start are set while the
    // candidates are gathered and cleared on return.
    const PresetRocketSideElements takeOff(flow, start, hasJam);
    const ComboCandidates candidates(flow, msg, hasJam);
    auto info = candidates.SelectPriorInfo();
    if (!info.Element) info = candidates.SelectInfo();
    return {info.Coordinate, info.Element};
}

void NRocketComboUtilV2::GetAllRocketTargets(NEraseFlow& flow, MsgName msg, NMapUtil<NRocketComboInfo>& collector) {
    for (const auto& info : ComboCandidates(flow, msg, false).All()) collector.Set(info.Coordinate, info);
}
