#pragma once

#include "match3/model/NRocketConfig.h"
#include "match3/rules/PlaneTargets.h"

class NEraseMap;

// What planes that go by priorities ask about a cell, with a blast or without. `hasJam`: the plane carries jam, and
// the cell that it hits gets some.
namespace NRocketShareUtilV2 {

inline constexpr int DefaultPriority = 65535;  // of kinds that no configuration names

// What the plane would hit, and what makes the hit worthwhile. Null when the cell takes no plane.
NEraseElement* GetRocketEraseElement(const NEraseFlow& flow, NCoordinate co, bool hasJam);
NEraseElement* GetRocketReasonElement(const NEraseFlow& flow, NCoordinate co, bool hasJam);
// What else gains from hitting `element` there: the energy bomb that it charges, the collection item that falls, the
// decoration area that counts it. Null for none.
std::array<NEraseElement*, 3> GetOtherReasons(const NEraseFlow& flow, NCoordinate co, const NEraseElement& element);

bool IsValidTarget(const NEraseFlow& flow, const NEraseElement* element, bool hasJam);  // a hit helps a goal
int GetElementSize(const NEraseElement& element);                                       // in cells
int GetPresetIndex(const NEraseMap& map, NCoordinate co);  // in the level's preset plane targets; -1: it is none
bool CheckJamAllCovered(const NEraseFlow& flow);           // all there is, and there is some

// Under which entry of the configuration an element stands at the moment.
NRocketTargetConfigType GetTargetType(const NEraseFlow& flow, NEraseElement& element, bool hasJam);
NRocketComboConfigType GetComboType(const NEraseFlow& flow, const NEraseElement& element, bool hasJam);

// While it lives, what the take-off of a plane hits counts as aimed at, so that the plane looks elsewhere unless more
// hits are needed there. A plane without a start hits nothing.
class PresetRocketSideElements {
public:
    PresetRocketSideElements(const NEraseFlow& flow, NCoordinate start, bool hasJam);
    ~PresetRocketSideElements();
    PresetRocketSideElements(const PresetRocketSideElements&) = delete;

private:
    void Mark(NEraseElement* element);
    PlayList<NEraseElement*> marked;
};

}  // namespace NRocketShareUtilV2
