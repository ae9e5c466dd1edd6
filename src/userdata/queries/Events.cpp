/*
 * Answers questions about the event calendar: which rows count, from which level, and whether the
 * player has reached them. Most lookups scan the calendar in table order, and several accept only
 * rows that work or are inherited. The support checks at the end read feature switches instead.
 */
#include "userdata/queries/Events.h"

#include <algorithm>

#include "events/framework/NEventHelper.h"
#include "home/rooms/NOwnedHousesData.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/EventTables.h"
#include "userdata/NUserData.h"

// The first row of the calendar for which the condition holds.
template <class Condition>
static TableRow<NTableEvent> FindEvent(Condition condition) {
    // Table order decides when several rows fit.
    for (const auto& event : NTableManager::GetEvent().entries())
        if (condition(event)) return event;
    return {};
}

bool NGameTableTools::IsWorkOrInherited(TableRow<NTableEvent> event) {
    return event->IsWork == 1 || NEventHelper::Instance().IsEventInherited(event->Id);
}

int NGameTableTools::EventParamId(TableRow<NTableEvent> event) {
    int id;
    // The number is read only after parsing succeeded; a null event or other text gives -1.
    return event && ParseLooseNumber(event->EventParam, id) ? id : -1;
}

std::vector<TableRow<NTableEvent>> NGameTableTools::GetEventsOfType(std::string_view type) {
    std::vector<TableRow<NTableEvent>> events;
    for (const auto& event : NTableManager::GetEvent().entries())
        if (event.Type == type && IsWorkOrInherited(event)) events.push_back(event);
    return events;
}

int NGameTableTools::GetMinOpenLevelForEventType(std::string_view activityTag) {
    const auto events = GetEventsOfType(activityTag);
    const auto first = std::min_element(events.begin(), events.end(),
                                        [](const auto& a, const auto& b) { return a->Level < b->Level; });
    // Of levels 30, 12 and 20 the answer is 12; -1 means that no row of the type counts.
    return first == events.end() ? -1 : (*first)->Level;
}

bool NGameTableTools::IsEventUnlock(int eventId) {
    const auto event = NTableManager::GetEventByID(eventId);
    const auto user = NGameRuntime::UserData();
    if (!event || user->GetLevel() < event->Level) return false;
    const auto room = event->RoomId > 0 ? NTableManager::GetRoomByID(event->RoomId) : nullptr;
    // An event without a room, or with one that the table lacks, depends on the level alone. An
    // unknown event stays locked.
    return !room || user->ownedHouses().isRoomUnlocked(room);
}

TableRow<NTableEvent> NGameTableTools::GetFirstBattlePassEvent() {
    // Unlike the other searches by type, this one takes a row whether or not it works or is
    // inherited.
    return FindEvent([](const auto& event) { return event.Type == EVENT_TYPE_BATTLE_PASS; });
}

int NGameTableTools::GetBeatLevelEventId(int beatLevelId) {
    const std::string param = NumberText(beatLevelId);
    // The parameter is compared as text, so it has to be written just as NumberText writes the id.
    const auto event = FindEvent([&](const auto& event) {
        return event.Type == EVENT_TYPE_BEAT_LEVEL && event.EventParam == param && IsWorkOrInherited(event);
    });
    return event ? event->Id : -1;
}

int NGameTableTools::GetBeginnerFlowerEventId() {
    for (const auto& beginner : NTableManager::GetBeginnerEvent().entries()) {
        const auto event = NTableManager::GetEventByID(beginner.EventId);
        // Beginner rows whose event is missing from the calendar are passed over.
        if (event && event->Type == EVENT_TYPE_BEAT_LEVEL) return event->Id;
    }
    return -1;
}

bool NGameTableTools::NeedToMigrateActivityDataToCalendar(int eventId) {
    // Test groups above 22 never migrate. In the others, an event needs it when the calendar lacks
    // it or its row neither works nor is inherited.
    if (NGameRuntime::CurrentABTestGroup() > 22) return false;
    const auto event = NTableManager::GetEventByID(eventId);
    return !event || !IsWorkOrInherited(event);
}

bool NGameTableTools::IsSupportBeginnerEvent() {
    // Both are needed: a save created at version 78 or later and the switch turned on.
    return NGameRuntime::UserData()->dataCreateVersion() >= 78 && NGameRuntime::Feature()->IsBeginnerEventOpen == 1;
}

bool NGameTableTools::IsBeatLevelSupport(std::string_view type) {
    const auto feature = NGameRuntime::Feature();
    if (type == "common") return feature->IsBeatLevel != 0;
    const bool isFlower = type == "flower" || type == "flower_reskin" || type == "flower_reskin_trove";
    // The three flower types share one switch; a type that is neither common nor flower counts as
    // supported.
    return !isFlower || feature->IsBeatLevelFlower != 0;
}

bool NGameTableTools::IsConstWinSupport(std::string_view type) {
    const auto feature = NGameRuntime::Feature();
    if (type == "common") return feature->IsConstantWin != 0;
    // Only "common" and "reduce" have switches here, so any other type gives true.
    return type != "reduce" || feature->IsReduceConstantWin != 0;
}
