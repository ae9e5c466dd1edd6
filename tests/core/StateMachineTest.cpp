/*
 * Drives a small state machine through its transitions and checks the order of the calls its
 * states receive. Line sets up states 1 and 2, with Buy leading back and forth and Expire leading
 * from 2 to 0, which stands for no state at all. Offer appends to the shared string calls: + and
 * its number on entering, a dot on an update, - and its number on leaving. Tests that read this
 * string must clear it first, because it outlives them.
 */
#include <algorithm>
#include <gtest/gtest.h>

#include "core/time/StateMachine.h"

ENUM(Deal, Buy, Expire)

namespace {
std::string calls;

struct Offer : StateBase<int> {
    explicit Offer(int id) : StateBase(id) {}
    void OnStateEnter(const std::any& args) override {
        calls += "+" + std::to_string(Type());
        // any_cast needs the exact type, so callers must wrap their argument as std::string or
        // std::function<void()>; a bare literal or lambda would be ignored. An empty any gives
        // null in both lines.
        if (const auto* text = std::any_cast<std::string>(&args)) calls += *text;
        if (const auto* action = std::any_cast<std::function<void()>>(&args)) (*action)();
    }
    void OnStateUpdate() override { calls += "."; }
    void OnStateExit() override { calls += "-" + std::to_string(Type()); }
};

struct Line : StateMachine<int, Deal> {
    void InitStates() override {
        for (const int id : {1, 2}) AddState(std::make_shared<Offer>(id));
    }
    void InitTransitions() override {
        AddStateTransition(1, Deal::Buy, 2);
        AddStateTransition(2, Deal::Buy, 1);
        AddStateTransition(2, Deal::Expire, 0);  // the end
    }
};
}  // namespace

TEST(StateMachine, GoesWhereCommandsLead) {
    calls.clear();
    LogCapture log;
    const auto line = Line::Create<Line>();
    line->Update();
    EXPECT_TRUE(line->SetDefaultState(1));
    // The argument travels with the command to OnStateEnter of the target, which adds it after +2.
    line->Advance(Deal::Buy, std::string("!"));
    line->Update();
    EXPECT_TRUE(log.Has("[StateMachine] State 1 --Buy--> state 2"));
    EXPECT_EQ(line->PrevState()->Type(), 1);
    line->Advance(Deal::Expire);
    EXPECT_TRUE(log.Has("[StateMachine] State 2 --Expire--> End"));
    EXPECT_FALSE(line->CurrentState());
    line->Advance(Deal::Buy);
    EXPECT_TRUE(log.Has("CurrentState is null"));
    // The first Update came before there was a state and left no dot, and the last Buy, given
    // after the end, was merely logged.
    EXPECT_EQ(calls, "+1-1+2!.-2");
}

TEST(StateMachine, AStateMayGoOnWhileItIsEntered) {
    calls.clear();
    LogCapture log;
    const auto line = Line::Create<Line>();
    line->SetDefaultState(1);
    // The inner Expire starts from state 2, so the machine must already count 2 as current when it
    // calls OnStateEnter. The trace then shows -2 directly after +2.
    line->Advance(Deal::Buy, std::function<void()>([&] { line->Advance(Deal::Expire); }));
    EXPECT_EQ(calls, "+1-1+2-2");
    EXPECT_FALSE(line->CurrentState());
    EXPECT_TRUE(log.Has("[StateMachine] State 1 --Buy--> state 2"));
    // Without a current state GetNext throws, whereas Advance logs.
    EXPECT_THROW(line->GetNext(Deal::Buy), std::logic_error);
}

TEST(StateMachine, AnUnknownCommandLeavesTheState) {
    calls.clear();
    const auto line = Line::Create<Line>();
    line->SetDefaultState(1);
    try {
        line->Advance(Deal::Expire);
        FAIL();
    } catch (const std::logic_error& error) {
        EXPECT_STREQ(error.what(), "[StateMachine] Invalid transition: 1 -> Expire");
    }
    // State 1 has already been told to exit when the transition is refused, yet it remains current
    // and is the previous state as well.
    EXPECT_EQ(calls, "+1-1");
    EXPECT_EQ(line->CurrentState(), line->PrevState());
    // An unknown default state returns false and leaves the machine without a current state.
    EXPECT_FALSE(line->SetDefaultState(7));
    EXPECT_FALSE(line->CurrentState());
}

TEST(StateMachine, KeepsTheFirstOfDoubleEntriesAndPrintsItsGraph) {
    const auto line = Line::Create<Line>();
    LogCapture log;
    // The states and transitions exist by now, but with no default state there is nowhere to start
    // the graph.
    EXPECT_EQ(line->Dump(), "\nempty");
    line->AddState(std::make_shared<Offer>(1));
    EXPECT_TRUE(log.Has("[StateMachine]State:1 is aready added"));
    line->AddStateTransition(1, Deal::Buy, 5);
    EXPECT_TRUE(log.Has("for state:1 with command:Buy to state:5 -- in transitionList"));
    line->SetDefaultState(1);
    const std::string dump = line->Dump();
    EXPECT_EQ(std::count(dump.begin(), dump.end(), '\n'), 11);
    EXPECT_NE(dump.find("\n---------Buy->"), std::string::npos);
    EXPECT_TRUE(log.Has("state:0-depth:1-from:2-cmd:Expire"));
    line->RemoveStateTransition(1, Deal::Buy);
    // The entry from 2 to 1 by Buy still exists, but the graph is walked from state 1, and 2 can
    // no longer be reached.
    EXPECT_EQ(line->Dump().find("Buy"), std::string::npos);
}
