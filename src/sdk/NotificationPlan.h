#pragma once

#include <string>
#include <vector>

#include "core/time/DateTime.h"
#include "tables/EventTables.h"

namespace NNotification {

// What the phone tells the player while the game is away.
struct sNotification {
    int id = 0, seconds = 0;  // from now
    std::string title, text;
    int intervalSeconds = 0;  // until it comes again; 0: once
};

}  // namespace NNotification

// Chooses what the player is told until he comes back, by the device's clock: by day only, never two things at once,
// and of those for one moment the one that matters most.
class NotificationPlan {
public:
    explicit NotificationPlan(const DateTime& now);  // from the player's save as it is then

    static constexpr int MAX_NOTIFICATION_COUNT = 30;
    std::vector<NNotification::sNotification> Choose() const;  // in the order in which they come

private:
    struct Candidate {
        DateTime time;
        int notificationId, order;  // of its row
        bool awakensInactiveUser = false;
    };
    const DateTime now;
    std::vector<Candidate> candidates;

    void Add(const DateTime& time, int notificationId, bool awakensInactiveUser = false);
    void AddForInactiveUsers();
    void AddForFestivals();
    void AddForEvents();
    void AddForEvent(const NTableEvent::Entry& event, const DateTime& start, const DateTime& end);
    // While something goes on: one of its notices a day, from its second day to the last but one.
    void AddNotices(std::string_view ids, const DateTime& start, const DateTime& end, int hour);
    void AddForBeginnerEvent();
    void AddForWeekendMoves();
    void AddForEnergyFull();
    void AddFor1220();
    void AddFor2020();
    bool IsAllowed(const DateTime& time, const std::string& what) const;
    bool IsNearAwakening(const DateTime& time) const;
};
