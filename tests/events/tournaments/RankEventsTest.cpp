// Events with a rank list of the servers run while that is open.
#include <ctime>

#include "events/framework/CalenderEvents.h"
#include "events/framework/NCalenderLogic.h"
#include "network/ServerTest.h"
#include "runtime/GameEvents.h"
#include "userdata/framework/NCalenderData.h"

namespace {

// Checks when calendar events that depend on a server's rank list begin. Two events of one type
// point to the lists "tour" and "match", and a note is kept of each event id that is triggered.
// Requests go out when the tables have come or the player returns home, so the tests move the
// clock, send a homecoming and collect the answers.
struct RankEvents : ServerTest {
    RankEvents() {
        Clock::Stop(std::time(nullptr) * 1000LL);  // as the server's
        SetRows("feature", {{{"ID", "1"}}});
        SetRows("event", {{{"ID", "1"}, {"TYPE", "brand_tournament"}, {"EVENT_PARAM", "5"}, {"IS_WORK", "1"}},
                          {{"ID", "2"}, {"TYPE", "brand_tournament"}, {"EVENT_PARAM", "6"}, {"IS_WORK", "1"}}});
        SetRows("brand_tournament", {{{"ID", "5"}, {"RANK_ID", "tour"}}, {{"ID", "6"}, {"RANK_ID", "match"}}});
        StartLogic<NCalenderLogic>();
        Note<CalenderTriggerEvent>([](const auto& event) { return NumberText(event.eventId); });
    }
};

}  // namespace

TEST_F(RankEvents, OneOfAKindRunsOnceItsListIsOpen) {
    LogIn();
    NGameRuntime::Instance()->SetHasLoggedIn(true);
    Send(DyncTableGot());
    Answers();
    EXPECT_EQ(Seen(), "");
    server.Tell("open tour 7");
    server.Tell("open match 7");
    Send(GameToHome());
    Answers();
    EXPECT_EQ(Seen(), "") << "it was asked just now";
    // Two hours are enough for the logic to ask again. Straight after the first question a
    // homecoming brings nothing new.
    Clock::Advance(2 * 3600);
    Send(GameToHome());
    Answers();
    // One id and a space make two characters, so just one of the two events has begun. Both would
    // give four.
    EXPECT_EQ(Seen().size(), 2u) << "whichever answers first";
    EXPECT_TRUE(user->calenderData().IsEventRunning("brand_tournament"));
    // Empties the log of requests, so that the check below sees just those of the last homecoming.
    Asked();
    Clock::Advance(2 * 3600);
    Send(GameToHome());
    Answers();
    EXPECT_EQ(Asked(), "") << "it runs";
}

TEST_F(RankEvents, WhatWaitsForTheEndOfTheFirstDaysIsAskedForAtTheNextHomecoming) {
    SetRows("feature", {{{"ID", "1"}, {"NEW_BEGINNER_EVENT_IS_OPEN", "1"}}});
    SetRows("event", {{{"ID", "1"},
                       {"TYPE", "brand_tournament"},
                       {"EVENT_PARAM", "5"},
                       {"IS_WORK", "1"},
                       {"BEGINNER_EVENT_CLASH", "1"}},
                      {{"ID", "10001"}},
                      {{"ID", "10002"}}});
    // The first days end after 600 seconds. Advancing by 900 passes that end, and the event with
    // the clash mark may then ask for its list.
    user->SetNewBeginnerEventEndTime(static_cast<int>(std::time(nullptr)) + 600);
    server.Tell("open tour 7");
    LogIn();
    NGameRuntime::Instance()->SetHasLoggedIn(true);
    Send(DyncTableGot());
    Answers();
    EXPECT_EQ(Seen(), "");
    Clock::Advance(900);
    Send(GameToHome());
    Answers();
    EXPECT_EQ(Seen(), "1 ");
}
