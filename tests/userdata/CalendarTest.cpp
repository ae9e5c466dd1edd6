// What the save keeps of all timed events: the calendar, the dialogs with which they begin, and their stories.
#include "PlayerTest.h"
#include "engine/base/Log.h"
#include "events/framework/NActivityHelper.h"
#include "events/framework/NBaseEventData.h"
#include "userdata/framework/NCalenderData.h"
#include "userdata/framework/NDialogPopupEventData.h"
#include "userdata/mini/NHouseReturnData.h"
#include "userdata/mini/NUserChallengeData.h"
#include "userdata/rewards/NWeekendRewardData.h"
#include "userdata/shop/NPiggyBankData.h"
#include "userdata/story/NStoryTriggerEventData.h"

namespace {

// Tests of what is running and what has been shown, against a small event table and a clock that
// the tests move themselves. The fixture fills three event rows, sets a logged-in player to 06:00
// on 5 March 2024, and reaches the calendar through the player's save. The tests then run entries,
// advance the clock and look at what the calendar still reports. Many wrap a step in Changes to
// see whether it touches the save, so the order of steps matters: each one builds on the state
// left by those before it.
struct Calendar : PlayerTest {
    Calendar() {
        SetRows("event", {{{"ID", "1"}, {"TYPE", "bank"}, {"EVENT_PARAM", "7"}},
                          {{"ID", "2"}, {"TYPE", "juice"}, {"EVENT_PARAM", "8"}},
                          {{"ID", "3"}, {"TYPE", "juice"}, {"EVENT_PARAM", "9"}}});
        SetClock("2024-03-05 06:00:00");
        NGameRuntime::Instance()->SetHasLoggedIn(true);
    }
    // The start is the same midnight for all entries, so only id, type and end tell them apart. A
    // run's unique id is later derived from this start.
    static NCalenderEvent Entry(int id, int type, std::string_view end) {
        return {.eventId = id, .type = type, .start = Seconds("2024-03-05 00:00:00"), .end = Seconds(end)};
    }
    // Joins the ids in the order in which the calendar gives them back. Asking is not a mere
    // query: what is returned has been ended and doesn't come a second time.
    std::string Ended() {
        std::string ids;
        for (const auto& event : calendar.EndExpiredEvents()) ids += std::to_string(event.eventId);
        return ids;
    }

    NCalenderData& calendar = user->calenderData();
};

}  // namespace

TEST_F(Calendar, EventsEndWithTheGameDayOrOfflineWithTheStableClock) {
    for (const int id : {1, 2, 3}) EXPECT_TRUE(calendar.RunEvent(Entry(id, 0, "2024-03-06 00:00:00")));
    // Event 2 already runs with type 0, so a second entry is refused even though its end is later.
    // The first end stands, as the next steps show.
    EXPECT_FALSE(calendar.RunEvent(Entry(2, 0, "2024-03-08 00:00:00")));
    // Days of the game begin at 05:00 on the test's clock. From 06:00 it is thus 23 hours to the
    // end at midnight of 6 March, and one second less must end nothing.
    Clock::Advance(23 * 3600 - 1);
    EXPECT_EQ(Ended(), "");
    Clock::Advance(1);
    // All three expire in the same second and come back with the last one started first. Ending
    // them must not count as a change of the save.
    EXPECT_FALSE(Changes([&] { EXPECT_EQ(Ended(), "321"); })) << "it is no progress";
    EXPECT_EQ(Ended(), "");

    // A beginner event gets a length in seconds instead of an end date, here one hour from now.
    EXPECT_TRUE(calendar.RunBeginnerEvent(1, 3600));
    EXPECT_TRUE(calendar.IsTimelineRunning(NCalenderData::BEGINNER_EVT_TYPE));
    NGameRuntime::Instance()->SetHasLoggedIn(false);
    // Without a log-in, moving the wall clock ahead by months must not end the event. Only the
    // time that passes through Advance counts, and 3601 seconds exceed the hour.
    Clock::SetWallClock(Seconds("2025-01-01 00:00:00") * 1000LL);
    EXPECT_EQ(Ended(), "");
    Clock::Advance(3601);
    EXPECT_EQ(Ended(), "1");
}

TEST_F(Calendar, SilentEventsRunOnUnseen) {
    calendar.RunEvent(Entry(1, 5, "2024-03-09 00:00:00"));
    calendar.AddSilentEvent(1);
    EXPECT_FALSE(Changes([&] { calendar.AddSilentEvent(1); }));
    // The second argument says whether silent events count as running. Lookups by tag and by
    // timeline type, below, count them without being asked, while TrySendBiOfTag passes them over.
    EXPECT_FALSE(calendar.IsEventRunning(1, false));
    EXPECT_TRUE(calendar.IsEventRunning(1, true));
    EXPECT_TRUE(calendar.IsEventRunning("bank"));
    EXPECT_TRUE(calendar.IsTimelineRunning(5));
    EXPECT_FALSE(calendar.TrySendBiOfTag("bank"));

    calendar.RemoveSilentEvent(1);
    EXPECT_FALSE(calendar.IsEventRunning(1, false));  // what runs stays silent
    // The silent entry of type 5 still runs, yet this one with the same id and type 0 is accepted
    // beside it. From here on event 1 has two entries.
    EXPECT_TRUE(calendar.RunEvent(Entry(1, 0, "2024-03-10 00:00:00")));
    // An entry of type 0 is running, but type 0 doesn't count as a timeline.
    EXPECT_FALSE(calendar.IsTimelineRunning(0));
    // Finds the entry that isn't silent, and marks it in the save, so that the next call for the
    // same tag gives nothing.
    EXPECT_TRUE(Changes([&] { EXPECT_EQ(calendar.TrySendBiOfTag("bank")->type, 0); }));
    EXPECT_FALSE(calendar.TrySendBiOfTag("bank"));
    EXPECT_TRUE(calendar.EndEvent(1));
    EXPECT_EQ(calendar.GetRunningEvent(1)->type, 5);  // the later one has gone

    const int now = NTimeUtils::StableServerTime();
    // Silence for a whole type also covers entries that start later: event 2 of type 6 starts
    // silent, event 3 of type 7 doesn't.
    calendar.BeginSilentType(6, now + 100);
    calendar.RunEvent(Entry(2, 6, "2024-03-09 00:00:00"));
    calendar.RunEvent(Entry(3, 7, "2024-03-09 00:00:00"));
    EXPECT_FALSE(calendar.IsEventRunning(2, false));
    EXPECT_EQ(calendar.GetRunningEventByEventParam("juice", "9")->eventId, 3);
    calendar.BeginSilentType(6, now + 50);  // no earlier end
    // The end of the silence is exclusive. At now + 99 type 6 is still silent, at now + 100 no
    // longer, and the shorter request for now + 50 has changed nothing.
    Clock::Advance(99);
    EXPECT_TRUE(calendar.IsEventSilent(Entry(3, 6, "2024-03-09 00:00:00")));
    Clock::Advance(1);
    EXPECT_FALSE(calendar.IsEventSilent(Entry(3, 6, "2024-03-09 00:00:00")));

    // Events 1, 2 and 3 are running, and only 3 keeps a row in the table, so one entry survives.
    SetRows("event", {{{"ID", "3"}}});
    calendar.RemoveUnSupportedEvent();
    EXPECT_EQ(calendar.runningEvents().size(), 1u);
}

TEST_F(Calendar, RunsOfEventsFollowTheirRows) {
    // EVENT_TYPE 2 counts days of the week from Monday as 1, type 3 days of the month, and type 4
    // a day in a given month. The end day is exclusive: days 5 to 7 run from Friday to the start
    // of Sunday. Within a run its own dates are expected, outside one those of the next.
    struct {
        const char *type, *start, *end, *now, *from, *to;
    } const cases[] = {
        {"2", "5", "7", "2024-03-06", "2024-03-08", "2024-03-10"},  // Friday and Saturday, asked on Wednesday
        {"2", "5", "7", "2024-03-09", "2024-03-08", "2024-03-10"},
        {"2", "5", "2", "2024-03-11", "2024-03-08", "2024-03-12"},  // across the weekend
        {"2", "1", "1", "2024-03-10", "2024-03-04", "2024-03-11"},  // always
        {"2", "1", "1", "2024-03-11", "2024-03-11", "2024-03-18"},
        {"3", "5", "15", "2024-12-20", "2025-01-05", "2025-01-15"},
        {"3", "25", "3", "2024-03-02", "2024-02-25", "2024-03-05"},  // nine days, however long the month
        {"3", "25", "3", "2024-02-26", "2024-02-25", "2024-03-05"},
        {"4", "20", "15", "2025-01-14", "2024-12-20", "2025-01-15"},  // from December to January
        {"4", "20", "15", "2025-01-15", "2025-12-20", "2026-01-15"},
    };
    for (const auto& each : cases) {
        // The months are set for all cases, but only type 4 heeds them. For type 3, days 25 to 3
        // give 31 - 25 + 3 = 9 days, so from 25 February the run lasts until 5 March.
        SetRows("event", {{{"ID", "1"},
                           {"TYPE", "bank"},
                           {"IS_WORK", "1"},
                           {"EVENT_TYPE", each.type},
                           {"START_MONTH", "12"},
                           {"START_DAY", each.start},
                           {"END_MONTH", "1"},
                           {"END_DAY", each.end}}});
        DateTime now;
        ASSERT_TRUE(DateTime::Parse(each.now, now));
        EXPECT_EQ(NActivityHelper::GetNextStartDate(1, now).ToText().substr(0, 10), each.from) << each.now;
        EXPECT_EQ(NActivityHelper::GetNextEndDate(1, now).ToText().substr(0, 10), each.to) << each.now;
    }
    SetClock("2024-12-25 04:59:59");
    // The row of the last case is still in place, and the run from 20 December is on. Its start
    // date, written as one number, is the unique id.
    EXPECT_EQ(NActivityHelper::GetLoopActivityUniqueId("bank"), 20241220);
    SetRows("event", {{{"ID", "1"}, {"TYPE", "bank"}, {"IS_WORK", "1"}}});  // by the server's calendar
    EXPECT_EQ(NActivityHelper::GetNextStartDate(1, DateTime()), NActivityHelper::noDate);
    // Without an EVENT_TYPE the row gives no date, so the id comes from the start of the running
    // calendar entry, 5 March.
    calendar.RunEvent(Entry(1, 0, "2024-12-31 00:00:00"));
    EXPECT_EQ(NActivityHelper::GetLoopActivityUniqueId("bank"), 20240305);
}

// Otherwise each start of the game would write the save, and count as progress against other devices.
TEST_F(Calendar, EventsThatGoOnAsBeforeDontChangeTheSave) {
    NBaseEventData event(*user);
    const EventDataArgs run{.UniqueId = 5, .EventId = 1};
    const auto sets = [&](auto set) { return std::pair(Changes(set), Changes(set)); };
    const std::pair onlyAtFirst(true, false);
    EXPECT_EQ(sets([&] { event.PreNotice(run); }), onlyAtFirst);
    EXPECT_TRUE(Changes([&] { event.Open(EventState::Wait, true, run); }));
    // The ids are those of the run just opened, and the second argument says that it isn't new.
    // The other state alone, Open after Wait, must not reach the save.
    EXPECT_FALSE(Changes([&] { event.Open(EventState::Open, false, run); }));  // found out anew each time
    EXPECT_EQ(sets([&] { event.Close(); }), onlyAtFirst);
    NHouseReturnData& festival = user->HouseReturnData();
    EXPECT_EQ(sets([&] { festival.PreNotice(1, 2); }), onlyAtFirst);
    EXPECT_FALSE(Changes([&] { festival.SetState(NHouseReturnData::EventState::PLAY); }));
    EXPECT_EQ(sets([&] { user->challengeData().CloseChallenge(); }), onlyAtFirst);
    EXPECT_EQ(sets([&] { user->weekenrRewardData().CloseWeekendReward(); }), onlyAtFirst);
    EXPECT_EQ(sets([&] { user->piggyBankData().ClearBank(true); }), onlyAtFirst);
}

TEST_F(Calendar, EachRunShowsItsFirstDialogOnce) {
    SetRows("event", {{{"ID", "1"},
                       {"TYPE", "bank"},
                       {"ICON", "x"},
                       {"IS_WORK", "1"},
                       {"EVENT_TYPE", "2"},
                       {"START_DAY", "1"},
                       {"END_DAY", "1"}},
                      {{"ID", "2"}, {"TYPE", "juice"}, {"ICON", "x"}},
                      {{"ID", "3"}, {"TYPE", "race"}},
                      {{"ID", "4"},
                       {"TYPE", "pass"},
                       {"ICON", "x"},
                       {"IS_WORK", "1"},
                       {"LEVEL", "5"},
                       {"EVENT_TYPE", "2"},
                       {"START_DAY", "1"},
                       {"END_DAY", "1"}}});
    for (const int id : {1, 3, 4}) NActivityHelper::Instance().StateDict.Set(id, NActivityState::Running);
    NDialogPopupEventData& shown = user->DialogPopupEventData();
    // Marks the first dialog as shown for runs already under way. The weekly bank event began on
    // Monday 4 March, so its mark is 20240304 and the run of 11 March still shows its dialog. The
    // race has neither an ICON nor dates of its own, and pass asks for level 5.
    shown.TransferOldVersionData();
    EXPECT_TRUE(shown.IsEventDialogPopup("bank", "20240304"));
    EXPECT_FALSE(shown.IsEventDialogPopup("bank", "20240311"));
    EXPECT_FALSE(shown.IsEventDialogPopup("race", "20240304"));
    EXPECT_FALSE(shown.IsEventDialogPopup("pass", "20240304")) << "the player has not come to it yet";
    shown.DeleteEventDialogPopup("bank");
    // The transfer happens once per save. If it ran again, it would bring back the mark that was
    // just deleted.
    EXPECT_FALSE(Changes([&] { shown.TransferOldVersionData(); }));
    EXPECT_FALSE(shown.IsEventDialogPopup("bank", "20240304"));
}

TEST_F(Calendar, StoriesWhoseDialogWasNotShownAreToldOnceMore) {
    SetRows("story", {{{"ID", "plain"}, {"TRIGGER", "21"}, {"TRIGGER_PARA", "1"}, {"TRIGGER_2PARA", "1"}},
                      {{"ID", "ends"},
                       {"NEXT_EVENT_TYPE_1", "1"},
                       {"NEXT_EVENT_PARAM_1", "plain"},
                       {"NEXT_EVENT_TYPE_2", "3"},
                       {"NEXT_EVENT_PARAM_2", "A_Dialog"}},
                      {{"ID", "null"}, {"NEXT_EVENT_TYPE_1", "3"}, {"NEXT_EVENT_PARAM_1", "_null"}}});
    NStoryTriggerEventData& stories = user->StoryTriggerEventData();
    // The story has not been passed yet, so there is nothing to record about its dialog.
    EXPECT_FALSE(Changes([&] { stories.SaveTriggerDialogStory("ends"); }));
    for (const char* id : {"plain", "ends", "null"}) user->SetStoryPassed(id, 0, false);
    EXPECT_TRUE(stories.IsStoryTriggerPass("plain"));
    EXPECT_TRUE(stories.IsStoryTriggerPass("null"));
    // The second follow-up of this story is a dialog that nobody has recorded as shown, so being
    // passed isn't enough. The parameter _null in the story above counts as no dialog.
    EXPECT_FALSE(stories.IsStoryTriggerPass("ends"));
    // Takes back the pass so that the story can be told again. The second call finds it no longer
    // passed and does nothing.
    EXPECT_TRUE(stories.CheckResetStoryTrigger("ends"));
    EXPECT_FALSE(user->IsStoryPassed("ends"));
    EXPECT_FALSE(stories.CheckResetStoryTrigger("ends"));
    user->SetStoryPassed("ends", 0, false);
    stories.SaveTriggerDialogStory("ends");
    EXPECT_TRUE(stories.IsStoryTriggerPass("ends"));
    EXPECT_FALSE(stories.CheckResetStoryTrigger("ends"));

    // A new run of event 1 takes back the story plain, whose trigger has the parameter 1. The
    // story ends has no trigger and stays passed.
    NBaseEventData(*user).Open(EventState::Open, true, {.UniqueId = 5, .EventId = 1});
    EXPECT_FALSE(user->IsStoryPassed("plain"));
    EXPECT_TRUE(user->IsStoryPassed("ends"));
}
