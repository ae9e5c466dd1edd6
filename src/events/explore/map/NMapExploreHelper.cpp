/*
 * Works out how far the player has come on the map and what is left, and opens the dialogs that
 * lie in the map's bundle. A map consists of lines of places; the save knows one place for each
 * line begun, and NextOfLines turns that into the first place still to be passed. The sums of
 * energy and score walk on from there. The Cred methods keep track of finished jobs at the running
 * place, and the log methods also send their text out as a debug value.
 */
#include "events/explore/map/NMapExploreHelper.h"

#include <algorithm>

#include "core/bus/DebugSetValue.h"
#include "core/bus/NEventManager.h"
#include "core/time/NTimeUtils.h"
#include "engine/base/Log.h"
#include "events/explore/map/MapNodeEntryEx.h"
#include "events/explore/map/NMapExploreEventHelper.h"
#include "events/explore/map/NodeImplement.h"
#include "runtime/NGameRuntime.h"
#include "tables/ExploreTables.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"
#include "userdata/explore/NMapExploreData.h"
#include "userdata/queries/MapNodes.h"

static const NMapExploreData& Way() { return NGameRuntime::UserData()->MapExploreData(); }

Found<const MapNodeEntryEx> NMapExploreHelper::FirstNode() {
    const auto map = NMapExploreEventHelper::Config();
    if (!map) return {};
    const auto& lines = NGameTableTools::GetMapNodeLines(map->Id);
    // Empty without a map or without lines, so callers use this one check for both.
    return lines.empty() ? nullptr : lines.front();
}

int NMapExploreHelper::PassedNodeCount() {
    int count = 0;
    // Indices on a line start at 1, so the index of the place reached is also the number of places
    // up to it. Lines reached at 5 and 2 make 7; a line whose place is not in the tables adds
    // nothing.
    for (const auto& line : Way().AllNodeLines())
        if (const auto place = line.GetCfg()) count += place->Index();
    return count;
}

bool NMapExploreHelper::PassedPercent(float& percent) {
    percent = 0;
    const auto first = FirstNode();
    if (!first) return false;
    const auto places = NTableManager::GetMapNode().entries();
    const int passed = PassedNodeCount();
    const auto total = static_cast<int>(std::count_if(
        places.begin(), places.end(), [&](const auto& place) { return place.MapExploreId == first->MapExploreId(); }));
    // He stands on the first one from the start.
    percent = total > 1 ? std::clamp((passed - 1.0f) / (total - 1.0f), 0.0f, 1.0f) : passed >= total;
    return passed >= total;
}

// The first place of each line that he has not passed.
static std::vector<Found<const MapNodeEntryEx>> NextOfLines() {
    std::vector<Found<const MapNodeEntryEx>> places;
    const auto first = NMapExploreHelper::FirstNode();
    if (!first) return places;
    for (const auto* start : NGameTableTools::GetMapNodeLines(first->MapExploreId())) {
        Found<const MapNodeEntryEx> place = start;
        // A line not begun yet starts at its first place. On one already begun, the current place
        // still counts until all is done there, and after that the next one; a line at its end
        // adds nothing.
        if (const auto line = Way().QueryNodeLineByTag(start->LineTag(), false)) {
            place = line->GetCfg();
            if (line->IsAllDone()) place = place->TryGetValidNextOnTheSameLine();
        }
        if (place) places.push_back(place);
    }
    return places;
}

static int CalcUnpassed(int NTableMapNode::Entry::*value) {
    // The member pointer picks the column to add up. On a line with the values 3, 4 and 5 of which
    // the first is passed, the sum is 9.
    int sum = 0;
    for (auto place : NextOfLines())
        for (; place; place = place->TryGetValidNextOnTheSameLine()) sum += (*place->Entry()).*value;
    return sum;
}

int NMapExploreHelper::UnspentEnergy() {
    const auto running = Way().TryGetRunning();
    // Energy paid at the running place is no longer needed, though the place is still in the sum
    // until it is passed. With 9 in the sum and 4 already paid there, 5 remain. Once passed, it
    // has left the sum and must not be taken off again.
    const bool isPaid = running && CredIsFinished(ENodeInteract::use_energy);
    const auto place = isPaid ? NGameTableTools::GetMapNode(running->MapNodeId()) : nullptr;
    const bool isCounted = place && !NodeImplement::IsPassed(place->MapNodeId());
    return CalcUnpassed(&NTableMapNode::Entry::EnergyCost) - (isCounted ? place->Entry()->EnergyCost : 0);
}
int NMapExploreHelper::ObtainableScore() { return CalcUnpassed(&NTableMapNode::Entry::PointTaskPoints); }

std::vector<int> NMapExploreHelper::WillNextActiveMapNodeId() {
    std::vector<int> ids;
    for (const auto& place : NextOfLines())
        if (NodeImplement::IsNextWillActive(place->MapNodeId())) ids.push_back(place->MapNodeId());
    return ids;
}

bool NMapExploreHelper::IsNewActiveExtraLine(const MapNodeEntryEx& place) {
    // Only the first place of an extra line can be new. It is active when the line it branches
    // from has got at least as far as the place before it: with that place at index 4, a line at 4
    // or 5 will do, one at 3 won't.
    if (place.Type() != MapNodeEntryEx::NodeType::node_extra || place.Index() != 1) return false;
    const auto before = place.Previous();
    const auto line = before ? Way().QueryNodeLineByTag(before->LineTag(), false) : nullptr;
    return line && line->GetCfg()->Index() >= before->Index();
}

// What happens at a place ---------------------------------------------------------------------------------------------

std::vector<NMapExploreHelper::Job> NMapExploreHelper::JobsOf(const MapNodeEntryEx& place) {
    std::vector<Job> jobs;
    const auto row = place.Entry();
    // The jobs keep the order of the table row. A type that is no known ENodeInteract is left out
    // without a message.
    for (int i = 0; i < row->ResultTypeCount; ++i)
        if (ENodeInteract interact{}; ParseEnum(row->GetResultTypeByIndex(i), interact))
            jobs.push_back({interact, row->GetResultParamByIndex(i)});
    return jobs;
}

// The key under which a job is marked as finished and looked up again. Both Cred methods must
// build it here, and another format would no longer match jobs already recorded.
std::string NMapExploreHelper::FormatNodeJobTypeAndContent(ENodeInteract interact, std::string_view content) {
    return Format("{0}-{1}", ToText(interact), content);
}

bool NMapExploreHelper::CredIsFinished(ENodeInteract interact, std::string_view content) {
    const auto running = Way().TryGetRunning();
    return running && running->IsFinishCred(FormatNodeJobTypeAndContent(interact, content));
}

void NMapExploreHelper::CredSetFinish(ENodeInteract interact, std::string_view content) {
    auto& way = NGameRuntime::UserData()->MapExploreData();
    // Without a running place there is nothing to which the job could belong, so the call does
    // nothing.
    if (way.TryGetRunning()) way.FinishInteractJob(FormatNodeJobTypeAndContent(interact, content));
}

// The map on the screen -----------------------------------------------------------------------------------------------

std::string NMapExploreHelper::GetExbundlesRoot() {
    const auto map = NMapExploreEventHelper::Config();
    return map ? "Exbundles/" + map->ExBundle : "";
}

// The name is completed with the folder of the current map, so the map's bundle has to be loaded
// first, as ShowMap does.
Ref<NGameDialogBase> NMapExploreHelper::PushDialog(const std::string& name) {
    return NUIManager::Instance()->PushDialogWithFullName(GetExbundlesRoot() + "/Dialogs/" + name);
}

bool NMapExploreHelper::IsMapScene() {
    return static_cast<bool>(NUIManager::Instance()->FindDialogByName("Main_Map_Explore_Dialog"));
}

static void Tell(std::string_view content) {
    static int _seed = 0;
    const DateTime now = NTimeUtils::GetLocalNow();
    const std::string time = Format("{0:D2}:{1:D2}", now.Hour(), now.Minute());
    // The time is exact only to the minute, so the running number keeps the names of messages
    // within one minute apart.
    NEventManager::Instance()->Send(
        DebugSetValue::Create(Format("MapExplore - {0} - {1}", time, ++_seed), std::string(content)));
}

void NMapExploreHelper::Log(std::string_view content) {
    LogInfo("<MapExplore>:{0}", content);
    Tell(content);
}

// The member hides the global function of the same name, which is why the call inside needs its
// leading colons.
void NMapExploreHelper::LogError(std::string_view content) {
    ::LogError("<MapExplore>:{0}", content);
    Tell(content);
}
