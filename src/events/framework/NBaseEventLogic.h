#pragma once

#include <string>
#include <vector>

#include "core/bus/NLogicBase.h"
#include "events/framework/IEventHandle.h"
#include "events/framework/NActivityHelper.h"
#include "events/framework/NBaseEventData.h"
#include "runtime/NGameRuntime.h"

class NGameDialogBase;

// What all modules of timed events do alike; derive from NBaseEventLogic below.
//
// Whenever something may have changed, RefreshEventState asks the scheduler for the event's run and brings the saved
// record in line with it: a new run opens once the last one was closed, and what has ended closes once, as soon as
// log-in and calendar are known. A run that still owes the player something is not closed before he has taken it.
class EventLogicBase : public NLogicBase, public IEventHandle {
    DESCRIBED(EventLogicBase, NLogicBase)

public:
    bool IsEventRunning() const override;  // it is open
    bool IsEventSettling() const override;
    int CurrentEventId() const override;
    int CurrentRun() const override;
    void RefreshEventState();
    void BeginSample() override;

    // A dialog from the event's own folder, or a built-in one.
    Ref<NGameDialogBase> PushDialog(const std::string& name) const;
    template <class Dialog>
    Ref<Dialog> PushDialog(const std::string& name) const {
        return PushDialog(name).template As<Dialog>();
    }

protected:
    virtual Found<NBaseEventData> Record() const = 0;  // none before there is a save

    // --- What a module adds -----------------------------------------------------------------------------------
    virtual void Init() {}  // its own listeners
    virtual void RefreshEventStateBeforeHandle() {}
    virtual void RefreshEventStateAfterHandle() {}
    virtual void HandleBeforeEventOpen(int /*eventId*/) {}
    // An open event waits while its row, its art or the story before it is missing.
    virtual void HandleAfterEventOpen(NActivityState activityState);
    virtual void OpenNewEvent(int uniqueId, int eventId);
    virtual bool Close();  // true when the run was closed for good now
    virtual bool OwesPlayer() const { return false; }
    // The player has taken what the run owed him: it is closed, and the next one may open. Whoever shows what that was
    // holds it already.
    void Settle();

    // --- What it may decide -----------------------------------------------------------------------------------
    virtual bool CheckNewEventOpenCondition(int eventId, int newUniqueId) const;  // it is another run
    virtual bool IsLocalRunningCanOpenEvent() const { return false; }             // a new run needs no server
    virtual bool CheckBlockedOpenEvent(int uniqueId, int eventId, NActivityState activityState) const;
    virtual bool CheckBlockNoticeEvent(NActivityState /*activityState*/) const { return false; }
    virtual bool IsBundleReadyForEventOpen(const NTableEvent::Entry& event) const;
    virtual bool IsVerifyCorrectCloseEvent() const { return true; }  // the last run must be closed first
    virtual bool IsEventCorrectClose() const;
    virtual int GetOpenNewEventId() const;  // -1: none
    virtual int GetNoticeEventId() const;   // -1: none
    virtual int GetActivityUniqueId(NActivityState& state) const;
    virtual std::vector<std::string> GetEventManuallyBundleNames() const { return {}; }  // needed while none runs

    void registerEvents() override;

private:
    void RefreshBecauseOf(const char* trigger);
    void SetEventData(EventState state, NActivityState activityState);
    void SetOpen(EventState state, NActivityState activityState, int eventId);
    void SetNotice(NActivityState activityState);
    void TryManuallyLoadEventBundle();
};

// The base of the module of a timed event, whose saved record is a `Data`:
//
//     class NSnackBarLogic : public NBaseEventLogic<NSnackBarEventData> {
//         DESCRIBED(NSnackBarLogic, NBaseEventLogic<NSnackBarEventData>)
//         std::string ActivityTag() const override { return NGameTableTools::EVENT_TYPE_SNACK_BAR; }
//         Found<NSnackBarEventData> EventData() const override { return InSave(&NUserData::SnackBarData); }
//     };
template <class Data>
class NBaseEventLogic : public EventLogicBase {
public:
    virtual Found<Data> EventData() const = 0;

protected:
    static Found<Data> InSave(Data& (NUserData::*getter)()) {  // none before there is a save
        const auto user = NGameRuntime::UserData();
        return user ? &(*user.*getter)() : nullptr;
    }

private:
    Found<NBaseEventData> Record() const final { return EventData(); }
};
