/*
 * Keeps a run's energy and its way over the map, and answers questions about both with the help of
 * the map tables. A place goes through BeginRunning, which copies the saved lines, and
 * ActivateNode, which changes only that copy; then AllDone puts the copy in place of the saved
 * lines, or CancelRunning drops it. The queries read through AllNodeLines, so _useRunning and
 * _running together decide which set answers. Applied energy changes end in OnMapEnergyChanged,
 * and _cdStart carries the recovery clock between them.
 */
#include "userdata/explore/NMapExploreData.h"

#include "core/time/NTimeUtils.h"
#include "engine/base/Log.h"
#include "events/explore/map/MapNodeEntryEx.h"
#include "events/explore/map/NMapExploreEventHelper.h"
#include "events/explore/map/NMapExploreHelper.h"
#include "tables/ExploreTables.h"
#include "userdata/NUserData.h"
#include "userdata/queries/MapNodes.h"

// _activating and _useRunning are left out, so a load brings back only the finished lines and the
// place under way; RestoreActivating makes the copy anew.
DESCRIBE(NMapExploreData) {
    SAVED(_eventId);
    SAVED(_mapEnergy);
    SAVED(_cdStart);
    SAVED(_totalAddEnergy);
    SAVED(_progressChestId);
    SAVED(_progress);
    SAVED(_running);
}

DESCRIBE(NMapExploreData::Node) {
    SAVED(_mapNodeId);
    SAVED(_status);
    SAVED(_cred);
}

Found<const MapNodeEntryEx> NMapExploreData::Node::GetCfg() const { return NGameTableTools::GetMapNode(_mapNodeId); }

bool NMapExploreData::FromJson(const JsonNode& json) {
    _activating.clear();
    _useRunning = false;
    return UserRecord::FromJson(json);
}

void NMapExploreData::ResetData(int eventId) {
    _eventId = eventId;
    _mapEnergy = _totalAddEnergy = _progressChestId = 0;
    _cdStart = -1;
    NewNodeProgressRecord();
    // Not from the clock, so the amount is not clamped and _cdStart stays at -1.
    IncreaseEnergy(InitEnergy(), false);
}

// --- Energy ---------------------------------------------------------------------------------------------------------

int NMapExploreData::MaxEnergy() const {
    const auto map = NMapExploreEventHelper::Config();
    return map ? map->EnergyLimit : 0;
}

int NMapExploreData::InitEnergy() const {
    const auto map = NMapExploreEventHelper::Config();
    return map ? map->EnergyBeginning : 0;
}

void NMapExploreData::IncreaseEnergy(int delta, bool fromCd) {
    if (fromCd) {
        const auto map = NMapExploreEventHelper::Config();
        // Only what fits counts: at 28 of 30 a delta of 5 becomes 2, and the clock moves on by two
        // recovery periods, so time already spent on the next point is kept.
        delta = std::clamp(_mapEnergy + delta, 0, MaxEnergy()) - _mapEnergy;
        if (map) _cdStart += static_cast<long long>(map->EnergyRecoverCd) * delta;
    }
    _totalAddEnergy += delta;
    Store(_mapEnergy, _mapEnergy + delta);
    OnMapEnergyChanged();
}

void NMapExploreData::DecreaseEnergy(int delta) {
    if (_mapEnergy < delta) return LogError("[NMapExploreData] DecreaseEnergy delta > _mapEnergy !");
    const bool wasFull = IsEnergyFull();
    Store(_mapEnergy, _mapEnergy - delta);
    // The clock starts only on the step from full to not full; a later spend leaves it alone, or
    // the time already waited would be lost.
    if (wasFull && !IsEnergyFull()) _cdStart = NTimeUtils::GetLocalStableTime();
    OnMapEnergyChanged();
}

int NMapExploreData::GetEnergyRecoveryFullCountDown() const {
    const auto map = NMapExploreEventHelper::Config();
    if (_cdStart < 1 || !map) return 0;
    return static_cast<int>(std::max(map->EnergyRecoverCd + _cdStart - NTimeUtils::GetLocalStableTime(), 0LL));
}

// --- The way --------------------------------------------------------------------------------------------------------

// He stands at the start, which counts as passed.
void NMapExploreData::NewNodeProgressRecord() {
    _progress.clear();
    if (const auto first = NMapExploreHelper::FirstNode())
        _progress.emplace_back(first->MapNodeId(), NodeStatus::Newest | NodeStatus::AllDone);
    _activating.clear();
    EndRunning();
}

// Entries without a map row are passed over, so a line found here has one and callers may use
// GetCfg without a check.
static auto FindLine(const NMapExploreData::Lines& lines, std::string_view tag) {
    return std::find_if(lines.begin(), lines.end(), [&](const NMapExploreData::Node& line) {
        const auto place = line.GetCfg();
        return place && place->LineTag() == tag;
    });
}

Found<const NMapExploreData::Node> NMapExploreData::QueryNodeLineByTag(std::string_view tag, bool isExpected) const {
    const Lines& lines = AllNodeLines();
    const auto found = FindLine(lines, tag);
    if (found != lines.end()) return &*found;
    if (isExpected) NMapExploreHelper::LogError(Format("can not found line:{0}", tag));
    return {};
}

Found<const NMapExploreData::Node> NMapExploreData::QueryNodeLineByMapNodeId(int mapNodeId) const {
    const auto place = NGameTableTools::GetMapNode(mapNodeId);
    if (!place) return {};
    return QueryNodeLineByTag(place->LineTag(), true);
}

Found<const NMapExploreData::Node> NMapExploreData::QueryWhereThePlayerStays(std::string_view defaultTag) const {
    for (const Node& line : AllNodeLines())
        if (line.IsNewestAllDone()) return &line;
    return QueryNodeLineByTag(defaultTag, true);
}

std::optional<NMapExploreData::Node> NMapExploreData::QueryNodeStatus(int mapNodeId) const {
    const auto place = NGameTableTools::GetMapNode(mapNodeId);
    const auto line = place ? QueryNodeLineByTag(place->LineTag(), false) : Found<const Node>();
    if (!line) return {};
    const int reached = line->GetCfg()->Index();
    if (place->Index() == reached) return *line;
    // With the line at index 5, index 3 is done and index 7 unavailable; for index 5 itself the
    // stored node was returned above, with its flags.
    return Node(mapNodeId, place->Index() < reached ? NodeStatus::AllDone : NodeStatus::Unavailable);
}

// --- A place under way ----------------------------------------------------------------------------------------------

void NMapExploreData::BeginRunning(int mapNodeId) {
    RestoreActivating();
    Store(_running, Node(mapNodeId, NodeStatus::Running));
}

void NMapExploreData::RestoreActivating() {
    _activating = _progress;
    _useRunning = true;
}

void NMapExploreData::FinishInteractJob(std::string_view cred) {
    _running._cred.emplace_back(cred);
    // The list is changed in place, without Store, so the change has to be reported here.
    NotifyDataChange();
}

bool NMapExploreData::ActivateNode(int mapNodeId, Lines& actives) {
    actives.clear();
    const auto place = NGameTableTools::GetMapNode(mapNodeId);
    if (!place) return false;
    const auto line = FindLine(_activating, place->LineTag());
    if (line != _activating.end()) {
        if (line->GetCfg()->Index() >= place->Index()) return false;
        _activating.erase(line);
    }
    // Newest is cleared everywhere first, 1028 becoming 1024, so that only the node added next
    // carries it and QueryWhereThePlayerStays finds one place.
    for (Node& other : _activating) other.SetStatus(other.Status() & ~NodeStatus::Newest);
    _activating.emplace_back(mapNodeId, NodeStatus::Newest | NodeStatus::AllDone);
    for (const auto& next : place->Next()) {
        if (!next || next->IsEmpty()) continue;
        const bool isBranch = next->LineTag() != place->LineTag();
        // A branch that was entered before is not offered again; the next node on the same line
        // is.
        if (isBranch && FindLine(_activating, next->LineTag()) != _activating.end()) continue;
        actives.emplace_back(next->MapNodeId(), NodeStatus::NewActive);
    }
    NotifyDataChange();
    return true;
}

bool NMapExploreData::AllDone(int mapNodeId) {
    // Asked before the swap, while the copy can still answer: a line entered just now is missing
    // from _progress.
    if (!QueryNodeLineByMapNodeId(mapNodeId)) return false;
    if (_useRunning) _progress = std::exchange(_activating, {});
    _useRunning = false;
    EndRunning();
    return true;
}

void NMapExploreData::CancelRunning() {
    _activating.clear();
    // _useRunning may stay set, because without a running place AllNodeLines reads _progress.
    EndRunning();
}
