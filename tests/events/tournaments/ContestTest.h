/*
 * Sets up contests against a server, with both clocks on the same Monday. A test calls ComeOnline
 * first and then lets days pass with Wait, which moves both clocks alike and takes in the answers.
 */
#pragma once

#include "events/framework/CalenderEvents.h"
#include "network/ServerTest.h"
#include "tables/SetRows.h"

// A Monday morning, on which contests begin.
struct ContestTest : ServerTest {
    ContestTest() {
        SetClock("2027-01-04 06:00:00");
        server.Tell("clock 2027-01-04 06:00");
        SetRows("item", {{{"ID", "1"}, {"TYPE", "coin"}}});
    }
    void ComeOnline() {
        LogIn();
        user->SetUserId(Network().uid);
        NGameRuntime::Instance()->SetHasLoggedIn(true);
        Send(LoginFinished());
        // An empty calendar, so that no run comes from it.
        Send(DyncTableGot::Create(JsonNode::Parse(R"({"calendar_client":[]})")));
        Answers();
    }
    void Wait(int days) {
        Clock::Advance(86'400 * days);
        server.Tell(Format("clock +{0}", 86'400 * days));
        Frames(25);
        Answers();
    }
};
