#pragma once

#include <string>
#include <utility>
#include <vector>

#include "match3/model/ErasePlay.h"
#include "match3/model/Vocabulary.h"

class JsonNode;
class NEraseMap;
struct NEraseMapData;

// One goal of the page.
struct NLevelTargetData {
    NLvTarget target = NLvTarget::NULL_;
    int current = 0;    // below 0 while the board holds more than the level asked for
    int areaNeed = 0;   // completes the sub-area
    int totalNeed = 0;  // completes the page
    int surplus = 0;    // collected here beyond the need
    int behind = 0;     // lies where nobody gets any more

    int totalLeft() const { return totalNeed - behind - current; }
    int displayCurrent() const { return current < 0 ? 0 : current; }
    int displayTotalNeed() const { return displayCurrent() + totalLeft(); }
    bool isFinished() const;  // never for coins and gems: those pages end by their limit
    bool isAreaFinished() const;
};

// The goals of the current page and how much of each is done. Most count what the rules report; what covers cells
// (sand, spread sand, flower ground, lamp chains) is recounted from the board.
//
// On a page with several sub-areas `current` runs on from one to the next, and each adds what it holds to the need.
// Pieces can cross into another one: those that are erased before their time count in the last, and those that stay
// behind are not asked for.
class NEraseGoal {
public:
    void Load(const NEraseMapData& mapData, const NEraseMap& map);
    bool NextArea(const NEraseMap& map);       // false when there is none
    void CheckAreaNeed(const NEraseMap& map);  // what has left the sub-area is not asked for in it

    const std::vector<NLevelTargetData>& targets() const { return records; }  // in the order of the level file
    bool IsCoinGoal() const { return HasTarget(NLvTarget::COIN); }
    bool IsGemGoal() const { return HasTarget(NLvTarget::GEM); }
    // The two specials whose swap counts; empty when the page does not ask for one.
    const std::vector<NLvTarget>& swapSepcialTarget() const { return swapPair; }
    int subAreaIndex() const { return areaIndex; }

    // What happened on the board.
    void CollectElement(NElementName name, const NEraseMap& map);
    void CollectElement(NElementName name);  // in a forecast: nothing is recounted
    void GenerateElement(NElementName name, const NEraseMap& map);
    void SwapElement(NElementName from, NElementName to);
    void IncreaseTarget(NLvTarget target, int count);
    void IncreaseTargetNeed(NLvTarget target, int count);
    void DecreaseTargetNeed(NLvTarget target, int count) { IncreaseTargetNeed(target, -count); }
    void SyncSandCount(const NEraseMap& map);
    void SyncSpreadSandCount(const NEraseMap& map);
    void SyncPurpleFlower(const NEraseMap& map);
    void SyncLampChain(const NEraseMap& map);

    bool HasTarget(NLvTarget target) const;
    bool IsTargetFinished() const;
    bool IsTargetFinished(NLvTarget target) const;  // also when the page does not ask for it
    bool IsTargetAreaFinished() const;
    bool IsTargetAreaFinished(NLvTarget target) const;
    bool IsUnFinishedTargetElement(NElementName element) const;
    bool IsTargetSwap(NElementName from, NElementName to) const;
    int GetTargetRemainCount(NLvTarget target) const;
    int GetTotalTargetNeedNum() const;
    int GetTotalTargetRemainCount() const;
    std::string GetTargetLeftBiMsg() const;  // percent left, for analytics: "NORMAL_A_40,SAND_100"
    std::string Print() const;               // for logs and tests: "NORMAL_A 3/10, SAND 5/20"
    JsonNode Serialize() const;              // for the record of a play: [{"NORMAL_A":12},{"SAND":0}]

    // A forecast keeps a copy in the memory of its play and puts it back.
    std::span<const NLevelTargetData> SaveTarget(ErasePlay& play) const { return play.Keep(records); }
    void LoadTarget(std::span<const NLevelTargetData> copy) { records.assign(copy.begin(), copy.end()); }

    void DebugFinshGoal();

private:
    void InsertNewTarget(NLvTarget target, int count);
    void InitAreaNeed(const NEraseMap& map);
    bool KeepsComing(NLvTarget target, const NEraseMap& map) const;
    bool ComesAgain(NLvTarget target, const NEraseMap& map) const;
    int CountInArea(NLvTarget target, const NEraseMap& map) const;
    void CountBehind(const NEraseMap& map);
    void Recount(NLvTarget target, const NEraseMap& map);
    bool IsInLastArea(const NEraseMap& map) const;
    const NLevelTargetData* Find(NLvTarget target) const;
    NLevelTargetData* Find(NLvTarget target) {
        return const_cast<NLevelTargetData*>(std::as_const(*this).Find(target));
    }

    std::vector<NLevelTargetData> records;  // one for each kind
    std::vector<NLvTarget> swapPair;
    int areaIndex = 0;
    bool isDebugFinished = false;  // nothing is recounted any more
};
