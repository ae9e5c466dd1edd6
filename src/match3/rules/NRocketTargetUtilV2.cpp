/*
 * Chooses the target of one plain plane. Candidates walks the map in its constructor and keeps,
 * for each cell with something to hit, the element, the reason for hitting it and a priority.
 * Select then looks only at the lowest priority, where a preset cell wins outright and otherwise a
 * weighted draw decides. GetAllRocketTargets hands out such a list without choosing.
 */
#include "match3/rules/NRocketTargetUtilV2.h"

#include "engine/base/Log.h"
#include "match3/model/NEraseConfig.h"
#include "match3/model/NEraseDefine.h"
#include "match3/model/NEraseRandom.h"
#include "match3/rules/NEraseFlow.h"
#include "match3/rules/NRocketShareUtilV2.h"

using namespace NRocketShareUtilV2;

namespace {

constexpr int fewMoves = 6;  // below it what serves no goal counts less

// The cells that one plane may choose.
class Candidates {
public:
    Candidates(NEraseFlow& flow, bool hasJam)
        : flow(flow), map(flow.eraseMap()), hasJam(hasJam), isJamCovered(CheckJamAllCovered(flow)), infos(map.play) {
        map.ForEachCellByRow([this](NCoordinate co) { Add(co); });
    }

    PlayList<NRocketTargetInfo> All() const { return infos; }
    NRocketTargetInfo Select() const;

private:
    int GetPriority(NRocketTargetConfigType type, const NEraseElement& element) const;
    int GetPriority(NEraseElement& element) const { return GetPriority(GetTargetType(flow, element, hasJam), element); }
    void Add(NCoordinate co);
    void AdjustByPreset(NRocketTargetInfo& info) const;
    void AdjustBy(NRocketTargetInfo& info, NEraseElement* reason) const;

    NEraseFlow& flow;
    const NEraseMap& map;
    const bool hasJam, isJamCovered;
    PlayList<NRocketTargetInfo> infos;
};

// Without a config entry the type gets DefaultPriority. A valid target gets the entry's target
// value; otherwise 5 moves left select `late` and 6 still select `early`.
int Candidates::GetPriority(NRocketTargetConfigType type, const NEraseElement& element) const {
    const auto* item = NEraseConfig::rocketTargetConfig().GetConfig(type);
    if (!item) return DefaultPriority;
    if (IsValidTarget(flow, &element, hasJam)) return item->target;
    return flow.runtime.moveLeft() < fewMoves ? item->late : item->early;
}

void Candidates::Add(NCoordinate co) {
    NRocketTargetInfo info{co, GetRocketEraseElement(flow, co, hasJam)};
    if (!info.Element) return;
    info.Reason = GetRocketReasonElement(flow, co, hasJam);
    if (!info.Reason) return LogError("NO REASON ELEMENT FOUND: {0}", co.ToString());
    info.Priority = GetPriority(*info.Reason);

    // The preset must come before the other reasons: it replaces the priority outright, while
    // AdjustBy can only lower it. The other way round a better reason would be lost.
    AdjustByPreset(info);
    for (auto* reason : GetOtherReasons(flow, co, *info.Element)) AdjustBy(info, reason);
    if (isJamCovered) {
        auto* ground = map.GetElement(co, NElementLayer::SAND);
        if (ground && ground->name() == NElementName::JAM) AdjustBy(info, ground);
    }
    // Added after the comparisons, so it does not affect which reason wins; it puts special pieces
    // one step behind cells of otherwise equal priority.
    info.Priority += NEraseDefine::IsSpecialElement(info.Element->name());
    info.Weight = std::max(GetElementSize(*info.Element), GetElementSize(*info.Reason));
    infos.push_back(info);
}

// The level's own choice counts even where it makes the cell less wanted.
void Candidates::AdjustByPreset(NRocketTargetInfo& info) const {
    const auto name = info.Element->name();
    const bool isPiece = NEraseDefine::IsNormalElement(name) || NEraseDefine::IsSpecialElement(name);
    // Pieces that no open goal asks for ignore the preset and keep Index -1, so Select does not
    // prefer them either.
    if (isPiece && !flow.runtime.goal.IsUnFinishedTargetElement(name)) return;
    info.Index = GetPresetIndex(map, info.Coordinate);
    if (info.Index < 0) return;
    info.Reason = info.Element;
    info.Priority = GetPriority(NRocketTargetConfigType::Prior, *info.Element);
}

void Candidates::AdjustBy(NRocketTargetInfo& info, NEraseElement* reason) const {
    if (!reason) return;
    const int priority = GetPriority(*reason);
    // On a tie the earlier reason stays.
    if (priority >= info.Priority) return;
    info.Priority = priority;
    info.Reason = reason;
}

NRocketTargetInfo Candidates::Select() const {
    PlayList<NRocketTargetInfo> best(map.play);
    PlayList<int> weights(map.play);
    // Points into `infos`, which does not change here, so clearing or growing `best` can't leave
    // it dangling. Among the best cells the lowest Index wins: index 1 beats 3 at the same
    // priority, but index 0 at a worse priority is out.
    const NRocketTargetInfo* preset = nullptr;
    for (const auto& info : infos) {
        if (!best.empty() && info.Priority > best[0].Priority) continue;
        if (!best.empty() && info.Priority < best[0].Priority) {
            best.clear();
            weights.clear();
            preset = nullptr;
        }
        best.push_back(info);
        weights.push_back(info.Weight);
        if (info.Index >= 0 && (!preset || info.Index < preset->Index)) preset = &info;
    }
    if (best.empty()) return {};
    return preset ? *preset : NEraseRandom::RandomElementByWeight(best, weights);
}

}  // namespace

PlaneTarget NRocketTargetUtilV2::GetRocketTarget(NEraseFlow& flow, NCoordinate start, bool hasJam) {
    // Not read below, but it lives until the return and so spans both the gathering and the
    // choice.
    const PresetRocketSideElements takeOff(flow, start, hasJam);
    const auto info = Candidates(flow, hasJam).Select();
    return {info.Coordinate, info.Element};
}

void NRocketTargetUtilV2::GetAllRocketTargets(NEraseFlow& flow, NMapUtil<NRocketTargetInfo>& collector) {
    for (const auto& info : Candidates(flow, false).All()) collector.Set(info.Coordinate, info);
}
