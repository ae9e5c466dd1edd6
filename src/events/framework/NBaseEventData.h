#pragma once

#include "userdata/UserRecord.h"

ENUM(EventState, Open, Close, Wait, Notice)

// Which run of which event begins.
struct EventDataArgs {
    int UniqueId = 0;  // of the run
    int EventId = 0;   // row of the event table
};

// What the save keeps of every timed event: its state, and which of its runs was opened and closed last. The event's
// module sets the state anew whenever it looks at the calendar, so the save is only marked when it is another.
class NBaseEventData : public UserRecord {
    DESCRIBED(NBaseEventData, UserRecord)

public:
    using UserRecord::UserRecord;

    JsonNode ToJson() const override;
    bool FromJson(const JsonNode& json) override;

    virtual void Open(EventState state, bool isNew, const EventDataArgs& args);
    virtual void PreNotice(const EventDataArgs& args);
    virtual bool Close();                             // whether the run had not been closed before
    virtual void RealClose() {}                       // at the first close of a run
    virtual void NewOpen(const EventDataArgs& args);  // a new run: its stories can be told once more

    EventState State() const { return _state; }
    void SetState(EventState state);
    int UniqueId() const { return _uniqueId; }
    int CloseUniqueId() const { return _closeUniqueId; }
    int EventId() const { return _eventId; }
    int EventParamId() const;  // of that event
    bool IsRealClose() const { return _uniqueId >= 1 && _uniqueId == _closeUniqueId; }
    void DebugReset();

protected:
    void ToBaseJson(JsonNode& json) const;
    void FromBaseJson(const JsonNode& json);

private:
    int _uniqueId = 0;
    int _closeUniqueId = 0;
    int _eventId = 0;
    EventState _state = EventState::Close;
};
