#pragma once

#include "analytics/NTrackingArgs.h"
#include "core/bus/NLogicBase.h"

struct SocialLoggedIn;

// Writes down for analytics what happens in the game.
class NBiExLogic : public NLogicBase {
    DESCRIBED(NBiExLogic, NLogicBase)

public:
    static bool shouldLevelBeRecorded(int levelId);

private:
    void registerEvents() override;
    // Of the kinds of events that exist for analytics alone: see analytics/*Records.h.
    void registerBiEvents();
    void RecordItems();
    void RecordPurchases();
    void RecordLevels();
    void RecordSystem();
    void RecordPlayer();
    void RecordTimedEvents();
    void registerOutsideEvents();
    static void OnSocialLoggedIn(const SocialLoggedIn& event);

    // Each event of that kind becomes a record; `add` adds its parameters.
    template <class Event>
    void Record(const char* name, void (*add)(NTrackingArgs&, const Event&),
                NTrackingArgTypes type = NTrackingArgTypes::Basic) {
        Listen<Event>([=](const Event& event) {
            NTrackingArgs record(name, type);
            add(record, event);
            record.Log();
        });
    }
};
