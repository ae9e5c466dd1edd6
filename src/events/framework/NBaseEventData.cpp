#include "events/framework/NBaseEventData.h"

#include "events/framework/NEventHelper.h"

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

void NBaseEventData::ToBaseJson(JsonNode& json) const { json.Add("_eventState", ToText(_state)); }

void NBaseEventData::FromBaseJson(const JsonNode& json) { ReadMember(json["_eventState"], _state, EventState::Close); }

void NBaseEventData::Open(EventState state, bool isNew, const EventDataArgs& args) {
    _state = state;
    if (isNew) {
        _uniqueId = args.UniqueId;
        _eventId = args.EventId;
        NewOpen(args);
    }
    NotifyDataChange();
}

void NBaseEventData::NewOpen(const EventDataArgs& args) { NEventHelper::ResetAllEventStory(args.EventId); }

void NBaseEventData::PreNotice(const EventDataArgs& args) {
    _state = EventState::Notice;
    _eventId = args.EventId;
    NotifyDataChange();
}

bool NBaseEventData::Close() {
    _state = EventState::Close;
    const bool isFirst = _uniqueId != _closeUniqueId;
    if (isFirst) {
        _closeUniqueId = _uniqueId;
        RealClose();
    }
    NotifyDataChange();
    return isFirst;
}

void NBaseEventData::DebugReset() {
    _uniqueId = _closeUniqueId = _eventId = 0;
    SetState(EventState::Close);
}
