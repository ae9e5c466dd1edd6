#pragma once

#include <optional>
#include <vector>

#include "core/bus/NLogicBase.h"
#include "core/time/DateTime.h"
#include "engine/base/Found.h"
#include "events/framework/NCalenderEvent.h"
#include "tables/NTableManager.h"

class LoopedCallback;
struct DyncTableGot;
struct EventOpen;

// Starts and ends the events that the server's calendar schedules. What runs stands in the player's save and goes on to
// its end, whatever becomes of the calendar. Events with a rank list of the server run while that is open.
class NCalenderLogic : public NLogicBase {
    DESCRIBED(NCalenderLogic, NLogicBase)

public:
    Found<const std::vector<NCalenderEvent>> Events() const { return _events ? &*_events : nullptr; }
    bool Initialized() const { return _initialized; }  // nothing begins before
    Found<const NCalenderEvent> GetCalenderEventById(int eventId) const;
    void TryAgain(std::string_view activityTag);  // what could not begin gets another chance

private:
    void registerEvents() override;
    void OnTables(const DyncTableGot& event);
    void OnEventOpen(const EventOpen& event);
    static bool isEventLineEnable();
    void Initialize();

    void CheckUnknownEvent();  // gives those that this version doesn't know to others of their kind
    bool CheckEvents();        // whether one has ended or begun
    bool EndExpired();
    bool TryBegin(NCalenderEvent& entry);
    bool ScheduleCheckEvents();
    void OnRunsChanged();

    void CheckRequestRank();
    void RequestServerTourment(const std::string& type);
    void RequestRank(TableRow<NTableEvent> event, std::shared_ptr<bool> isOpen);
    void BeginRank(int eventId, long long openTime, long long stopTime, const std::string& period,
                   const std::shared_ptr<bool>& isOpen);

    std::optional<std::vector<NCalenderEvent>> _events;  // none until the servers have told
    bool _initialized = false;
    DateTime _lastTourmentRequestTime;
    bool _heldBack = false;  // when it asked last, some had to wait for the end of the first days
    Ref<LoopedCallback> _updateCallback;
};
