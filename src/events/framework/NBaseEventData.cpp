/*
 * Records which run of a timed event was opened and closed last, along with its state. Open,
 * PreNotice and Close set the state on each call, but the run's ids change only for a new run or a
 * first close.
 */
#include "events/framework/NBaseEventData.h"

#include "events/framework/NEventHelper.h"
#include "tables/EventTables.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Events.h"

DESCRIBE(NBaseEventData) {
    SAVED(_uniqueId);
    SAVED(_closeUniqueId);
    SAVED(_eventId);
}

JsonNode NBaseEventData::ToJson() const {
    JsonNode json = UserRecord::ToJson();
    ToBaseJson(json);
    return json;
}

bool NBaseEventData::FromJson(const JsonNode& json) {
    FromBaseJson(json);
    return UserRecord::FromJson(json);
}

// Kept as text beside the SAVED ids; reading falls back to Close.
void NBaseEventData::ToBaseJson(JsonNode& json) const { json.Add("_eventState", ToText(_state)); }

void NBaseEventData::FromBaseJson(const JsonNode& json) { ReadMember(json["_eventState"], _state, EventState::Close); }

// Found out anew at every start, it is no progress to be weighed against another device.
void NBaseEventData::SetState(EventState state) {
    // The exchange stores the new state and yields the old one, so an unchanged state does not
    // mark the save.
    if (std::exchange(_state, state) != state) _userData.RecoveredEvent();
}

void NBaseEventData::Open(EventState state, bool isNew, const EventDataArgs& args) {
    SetState(state);
    if (!isNew) return;
    _uniqueId = args.UniqueId;
    _eventId = args.EventId;
    // The ids are set first, so overrides of NewOpen can read them.
    NewOpen(args);
    NotifyDataChange();
}

void NBaseEventData::NewOpen(const EventDataArgs& args) { NEventHelper::ResetAllEventStory(args.EventId); }

void NBaseEventData::PreNotice(const EventDataArgs& args) {
    SetState(EventState::Notice);
    StoreNew(_eventId, args.EventId);
}

bool NBaseEventData::Close() {
    SetState(EventState::Close);
    // After run 20240229 opens, the first Close returns true and the second false. A record never
    // opened has 0 on both sides and also returns false.
    if (_uniqueId == _closeUniqueId) return false;
    Store(_closeUniqueId, _uniqueId);
    RealClose();
    return true;
}

int NBaseEventData::EventParamId() const {
    return NGameTableTools::EventParamId(NTableManager::GetEventByID(_eventId));
}

void NBaseEventData::DebugReset() {
    _uniqueId = _closeUniqueId = _eventId = 0;
    Store(_state, EventState::Close);
}
