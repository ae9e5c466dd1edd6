/*
 * Runs the activity and calendar logics on small event tables and a clock set by hand, and checks
 * which changes they announce, in which order, and whether the helper's answers agree with them.
 * Where the logics take part, the rows are set before Start, which wakes them and then begins to
 * listen. Listeners turn announcements into one text, which Seen hands over and empties. At jumps
 * to a moment and ticks once, while other tests let frames pass. The server's calendar comes in as
 * an event, like an answer from the network.
 */
#include "engine/base/Log.h"
#include "events/framework/ActivityEvents.h"
#include "events/framework/CalenderEvents.h"
#include "events/framework/NActivityLogic.h"
#include "events/framework/NCalenderLogic.h"
#include "userdata/PlayerTest.h"
#include "userdata/UserDataEvents.h"
#include "userdata/framework/NCalenderData.h"

namespace {

struct Scheduler : PlayerTest {
    Scheduler() {
        SetRows("game_config", {{{"ID", "1"}, {"EVENT_LEAST_TIME", "7200"}}});
        SetRows("feature", {{{"ID", "1"}, {"IS_EVENT_LINE", "1"}}});
        NGameRuntime::Instance()->SetHasLoggedIn(true);
    }
    // What the two days mean depends on the type: "3" takes days of the month, "2" weekdays from
    // Monday as 1, "1" a date completed by year and month columns, and "0" leaves the dates to the
    // server's calendar. For weekly and monthly runs the last day is excluded, so "6" to "1" is
    // Saturday and Sunday.
    static Row Event(std::string_view id, std::string_view tag, std::string_view type, std::string_view from,
                     std::string_view to) {
        return {{"ID", id},           {"TYPE", tag},       {"IS_WORK", "1"},
                {"EVENT_TYPE", type}, {"START_DAY", from}, {"END_DAY", to}};
    }
    void Start() {
        // Both logics are added inactive and then woken, the activities before the calendar.
        for (const ClassInfo* logic : {&NActivityLogic::StaticClass(), &NCalenderLogic::StaticClass()})
            NGameRuntime::Instance()->AddLogicInactive(*logic)->sceneObject().SetActive(true);
        // Listening starts after both logics are awake, so what they announce while starting isn't
        // among the notes.
        Note<ActivityStateUpdated>([](const auto& event) { return ToText(event.state); });
        Note<ActivityEnd>([](const auto& event) { return event.activityTag + " ends"; });
        Note<ActivityStart>([](const auto& event) { return event.activityTag + " starts"; });
        Note<ActivityPreNoticing>([](const auto& event) { return event.activityTag + " is announced"; });
    }
    // What the next tick at that moment of the game day announces.
    std::string At(std::string_view gameDay) {
        // A game day begins at 5:00 UTC, so midnight of the game day is five hours later on the
        // clock. The clock is moved by the difference from now.
        Clock::Advance(Seconds(gameDay) + 5 * 3600 - NTimeUtils::GetUTCTimeStamp());
        NGameRuntime::GetLogic<NActivityLogic>()->UpdateEverySecond();
        return Seen();
    }
};

}  // namespace

TEST_F(Scheduler, AnnouncesWhatEndsAndThenWhatBegins) {
    SetClock("2024-03-01 06:00:00");  // a Friday
    SetRows("event", {Event("1", "pass", "3", "1", "1"), Event("2", "weekend", "2", "6", "1"),
                      Event("3", "juice", "2", "1", "6")});
    Start();
    EXPECT_EQ(At("2024-03-01 23:59:59"), "");
    // Friday turns into Saturday: juice, from Monday to Friday, ends before the weekend starts,
    // although the weekend stands earlier in the table.
    EXPECT_EQ(At("2024-03-02 00:00:00"), "NotYetCome juice ends Running weekend starts ");
    EXPECT_EQ(At("2024-03-04 00:00:00"), "NotYetCome weekend ends Running juice starts ");
    // A run follows the last one at once, and the phone has slept for weeks.
    EXPECT_EQ(At("2024-04-23 09:00:00"),
              "NotYetCome pass ends NotYetCome juice ends Running pass starts Running juice starts ");
    // One tick has caught up with everything. Pass and juice each closed their old run and opened
    // the present one; the runs and weekends slept through in between were not announced.
    EXPECT_EQ(At("2024-04-23 09:00:01"), "");

    NGameRuntime::Instance()->SetHasLoggedIn(false);
    EXPECT_EQ(At("2024-04-23 09:00:02"), "");
    // Without a login nothing is announced, yet the state itself is still kept up to date as a
    // local one.
    EXPECT_EQ(NActivityHelper::Instance().StateDict.Get(1), NActivityState::LocalRunning);
}

TEST_F(Scheduler, StatesDatesAndCountdownsAgree) {
    struct {
        const char *type, *from, *to, *now;
        NActivityState state;
        // A run is known by its first day, written as year, month and day in one number. When a
        // run is over, the number is already that of the next; 99991231 says that none will
        // follow.
        int run, hours;  // to the end of this run, or of the next one
    } const cases[] = {
        {"3", "25", "3", "2023-02-27 00:00:00", NActivityState::Running, 20230225, 7 * 24},  // after a short month
        {"3", "25", "3", "2023-03-05 23:00:00", NActivityState::Running, 20230225, 1},
        {"3", "25", "3", "2023-03-06 00:00:00", NActivityState::NotYetCome, 20230325, 28 * 24},
        {"3", "1", "1", "2023-03-02 00:00:00", NActivityState::Running, 20230301, 30 * 24},
        {"2", "5", "1", "2023-03-03 00:00:00", NActivityState::Running, 20230303, 72},
        {"1", "5", "7", "2023-03-07 00:00:00", NActivityState::Running, 20230305, 0},
        {"1", "5", "7", "2023-03-07 00:00:01", NActivityState::Expired, 99991231, 0},
    };
    for (const auto& each : cases) {
        // The clock goes back to New Year for each case, so the step to its moment always leads
        // forward, whatever the case before has left.
        SetClock("2023-01-01 05:00:00");
        Row row = Event("1", "bank", each.type, each.from, each.to);
        for (const char* column : {"START_YEAR", "END_YEAR"}) row.push_back({column, "2023"});
        // Year and month matter to type "1" alone. The February run of the first case shows that a
        // monthly event doesn't heed them.
        for (const char* column : {"START_MONTH", "END_MONTH"}) row.push_back({column, "3"});
        SetRows("event", {row});
        Clock::Advance(Seconds(each.now) + 5 * 3600 - NTimeUtils::GetUTCTimeStamp());
        SCOPED_TRACE(Format("{0} {1} {2} {3}", each.type, each.from, each.to, each.now));
        EXPECT_EQ(ToText(NActivityLogic::checkActivityState(*NTableManager::GetEventByID(1))), ToText(each.state));
        EXPECT_EQ(NActivityHelper::GetLoopActivityUniqueId("bank"), each.run);
        // The first run lasts nine days, 31 - 25 + 3, from 25 February to 6 March, and on 27
        // February seven are left. On 6 March the count goes on to 3 April, the end of the next
        // run, which is 28 days.
        EXPECT_EQ(NActivityHelper::GetActivityEndCountdown(1), each.hours * 3600);
    }
}

TEST_F(Scheduler, DaysThatDontExistCostOnlyTheirOwnEvent) {
    SetClock("2024-03-01 06:00:00");
    // Three rows can't be used: a monthly run from the 31st, a dated one without year and month,
    // and one of type 9. They share their tag with the fourth, a run from Monday to Monday, which
    // must still work.
    SetRows("event", {Event("1", "juice", "3", "31", "5"), Event("2", "juice", "1", "1", "1"),
                      Event("3", "juice", "9", "1", "1"), Event("4", "juice", "2", "1", "1")});
    // The capture has to stand before Start, because the rows are checked there.
    LogCapture log;
    Start();
    EXPECT_EQ(std::ranges::count_if(
                  log.lines, [](const auto& line) { return line.text.find("NActivityLogic") != std::string::npos; }),
              3);
    EXPECT_EQ(At("2024-03-04 00:00:00"), "NotYetCome juice ends Running juice starts ");
    EXPECT_EQ(NActivityHelper::GetRunningActivitiesWithTag("juice"), 4);
    EXPECT_EQ(NActivityHelper::GetLoopActivityUniqueId("juice"), 20240304);
}

TEST_F(Scheduler, FollowsTheCalendarOfTheServer) {
    SetClock("2024-03-01 06:00:00");
    Row juice = Event("1", "juice", "0", "0", "0");
    juice.push_back({"PRE_NOTICE_HOURS", "24"});
    SetRows("event", {juice, Event("2", "race", "0", "0", "0")});
    Start();
    // Before the calendar arrives, an event of type "0" has no dates, so no countdown can be
    // given.
    EXPECT_EQ(NActivityHelper::GetActivityStartCountdown("juice"), NActivityHelper::never);
    LogCapture log;
    // Left out are the entry with 30 February, the one without an end and the bare 7. The entries
    // around them still count.
    Send(DyncTableGot::Create(JsonNode::Parse(R"({"calendar_client": [
        {"event": 1, "start": 20240230, "end": 20240305}, {"event": 1, "start": 20240305}, 7,
        {"event": 1, "start": 20240305, "end": 20240307}, {"event": 1, "start": 20240307, "end": 20240309},
        {"event": 2, "start": 20240303, "end": 20240304}]})")));
    EXPECT_EQ(std::ranges::count_if(log.lines,
                                    [](const auto& line) { return line.text.find("left out") != std::string::npos; }),
              3);
    // It is one o'clock on 1 March in game time, so four days less an hour remain until the 5th.
    EXPECT_EQ(NActivityHelper::GetActivityStartCountdown("juice"), (4 * 24 - 1) * 3600);
    Seen();

    // The jump leads over the whole race of 3 March, which is therefore never mentioned. Juice is
    // announced exactly 24 hours before its start.
    EXPECT_EQ(At("2024-03-04 00:00:00"), "PreNotice juice is announced ");
    EXPECT_EQ(NActivityHelper::GetActivityStartCountdown("juice"), 24 * 3600);
    Clock::Advance(24 * 3600);
    Frames(22);
    EXPECT_EQ(Seen(), "Running juice starts ");
    EXPECT_EQ(NActivityHelper::GetLoopActivityUniqueId("juice"), 20240305);
    // Stops just before the first run ends on the 7th, so that the frames that follow cross the
    // border between both runs.
    Clock::Advance(2 * 24 * 3600 - 5);
    Frames(50);
    EXPECT_EQ(Seen(), "NotYetCome juice ends Running juice starts ") << "the next run follows at once";
    // The second run would last until the 9th; silencing the event ends it a day earlier.
    user->calenderData().AddSilentEvent(1);
    EXPECT_EQ(At("2024-03-08 00:00:00"), "NotYetCome juice ends ");
}

TEST_F(Scheduler, WhoTakesAnotherSaveFindsWhatHasBegun) {
    SetClock("2024-03-01 06:00:00");
    SetRows("event", {Event("1", "juice", "0", "0", "0")});
    Start();
    Send(DyncTableGot::Create(JsonNode::Parse(R"({"calendar_client":[{"event":1,"start":20240229,"end":20240305}]})")));
    EXPECT_TRUE(user->calenderData().IsEventRunning("juice"));
    // The empty save takes the calendar's running event with it. After the news of the loaded save
    // it must be found again, without the server sending its calendar a second time.
    user->FromJson(JsonNode::Object());
    Send(UserLoadRemote::Create(NUserVersionMap::RecordMergeResult::UseServer, true));
    Frames(22);
    EXPECT_TRUE(user->calenderData().IsEventRunning("juice"));
}

TEST_F(Scheduler, TellsWhenThePlayerIsReadyForWhatRuns) {
    Row race = Event("2", "race", "2", "1", "1");
    race.push_back({"LEVEL", "7"});
    SetRows("event", {Event("1", "juice", "2", "1", "1"), race});
    StartLogic();
    Start();
    user->SetLevel(6);
    EXPECT_EQ(Seen(), "");
    // The race has been running since the start, but for this player it becomes active only at its
    // level of 7. Reaching it tells the state again, without a start.
    EXPECT_FALSE(NActivityHelper::IsActivityActive("race"));
    user->SetLevel(7);
    EXPECT_EQ(Seen(), "Running ");
    EXPECT_TRUE(NActivityHelper::IsActivityActive("race"));
}

TEST_F(Scheduler, AnswersAtOnceWhereATagStands) {
    SetClock("2024-03-01 06:00:00");
    SetRows("event", {Event("1", "juice", "2", "1", "2"), Event("2", "juice", "2", "5", "7"),
                      Event("3", "juice", "2", "3", "4")});
    Start();
    const auto ask = [] {
        std::string answer;
        // The answer is written during Send, before ask returns. If nobody answered, the text
        // would stay empty.
        Send(RefreshActivityState::Create("juice", [&](NActivityState state, TableRow<NTableEvent> row) {
            answer = Format("{0} {1}", row->Id, ToText(state));
        }));
        return answer;
    };
    EXPECT_EQ(ask(), "2 Running");
    Clock::Advance(2 * 86400);
    // On Sunday the second row is over, since its last day is excluded, and none of the three
    // runs.
    EXPECT_EQ(ask(), "3 NotYetCome");
}
