// The life of a timed event, told by the example.
#include "engine/device/Device.h"
#include "events/example/NLemonadeLogic.h"
#include "events/framework/ActivityEvents.h"
#include "events/framework/CalenderEvents.h"
#include "events/framework/NActivityLogic.h"
#include "events/framework/NCalenderLogic.h"
#include "events/framework/NEventHelper.h"
#include "match3/model/NEraseRuntimeData.h"
#include "runtime/LoginEvents.h"
#include "userdata/NUserVersionMap.h"
#include "userdata/PlayerTest.h"
#include "userdata/UserDataEvents.h"

namespace {

// A player at level 1 on a Friday, with one weekly event from level 5 on. The event logics are not
// running yet: a test sets its rows, level or save first, then calls Start and LogIn.
struct Lemonade : PlayerTest {
    Lemonade() {
        SetClock("2024-03-01 06:00:00");  // a Friday
        SetRows("item", {{{"ID", "1"}, {"TYPE", "coin"}}});
        SetRows("chest", {{{"ID", "7"}, {"ITEM_ID_1", "1"}, {"NUM_1", "10"}}});
        SetRows("game_config", {{{"ID", "1"}}});
        SetRows("feature", {{{"ID", "1"}, {"IS_EVENT_LINE", "1"}}});
        SetRows("event", {Event("1", "2")});
        StartLogic();
    }
    // With START_DAY and END_DAY both 1, a run of type 2 lasts from one Monday to the next. Tests
    // change a column by appending it again, and the later entry counts.
    static Row Event(std::string_view id, std::string_view type) {
        return {{"ID", id},       {"TYPE", "lemonade"},       {"IS_WORK", "1"},
                {"LEVEL", "5"},   {"EVENT_TYPE", type},       {"START_DAY", "1"},
                {"END_DAY", "1"}, {"PRE_NOTICE_HOURS", "24"}, {"EVENT_PARAM", "7"}};
    }
    void Start() {
        for (const ClassInfo* logic :
             {&NActivityLogic::StaticClass(), &NCalenderLogic::StaticClass(), &NLemonadeLogic::StaticClass()})
            NGameRuntime::Instance()->AddLogicInactive(*logic)->sceneObject().SetActive(true);
    }
    // Plays the servers' answers in their order: the login first, then the tables with the
    // calendar. Until then a run that is over is not settled.
    static void LogIn(const char* calendar = "[]") {
        NGameRuntime::Instance()->SetHasLoggedIn(true);
        Send(LoginFinished());
        JsonNode tables = JsonNode::Object();
        tables.Add("calendar_client", JsonNode::Parse(calendar));
        Send(DyncTableGot::Create(tables));
    }
    static NLemonadeLogic& Stand() { return *NGameRuntime::GetLogic<NLemonadeLogic>(); }
    // The level carries the runs that were open when it began. WinLevel goes by these, so a level
    // begun in one run cannot sell a cup in a later one.
    static std::shared_ptr<NEraseRuntimeData> BeginLevel() {
        const auto extra = std::make_shared<NEraseMapExtraData>();
        extra->eventRuns = NEventHelper::Instance().OpenRuns();
        return std::make_shared<NEraseRuntimeData>(1, NEraseRuntimeData::Pages(), std::vector<ReplaceBooster>(), extra);
    }
    static void Win(int levels) {
        for (int i = 0; i < levels; ++i) NEventHelper::Instance().WinLevel(*BeginLevel());
    }
    // Gives state, run and cups, as in "Open 20240226 3". The run's id is the date of its first
    // day. Settling is asked of the logic and goes before the state in the record.
    static std::string State() {
        const auto data = Stand().EventData();
        const std::string state = Stand().IsEventSettling() ? "Settling" : ToText(data->State());
        return Format("{0} {1} {2}", state, data->UniqueId(), data->Cups());
    }
};

}  // namespace

TEST_F(Lemonade, EachRunIsSettledOnceAndTheNextOneBegins) {
    Start();
    LogIn();
    EXPECT_EQ(State(), "Close 0 0") << "the player is at level 1";
    user->SetLevel(5);
    // Reaching level 5 opens the run at once. It is the one that began on Monday, February 26, not
    // on the day the player came.
    EXPECT_EQ(State(), "Open 20240226 0");
    Win(3);
    EXPECT_EQ(State(), "Open 20240226 3");
    EXPECT_EQ(Stand().CloseTheStand().size(), 0u) << "it goes on";
    // Begun in the first run and won only after the third has opened.
    const auto late = BeginLevel();
    Clock::Advance(86400 * 9);
    // The scheduler looks once a second, and 25 frames are enough for it to have looked.
    Frames(25);
    EXPECT_EQ(State(), "Settling 20240226 3") << "its last day is over, and nobody has taken the coins";
    // It is March 17 now, so the run of March 4 has passed unplayed and that of March 11 is on,
    // but the unpaid one still holds the record.
    Clock::Advance(86400 * 7);
    Frames(25);
    EXPECT_EQ(State(), "Settling 20240226 3") << "the next ones wait";
    EXPECT_EQ(user->GetCoins(), 0);
    // Three cups give three chests of 10 coins, 30 in all, put together into one reward. Settling
    // also opens the run that is due now, with no cups.
    EXPECT_EQ(Stand().CloseTheStand().size(), 1u);
    EXPECT_EQ(user->GetCoins(), 30);
    EXPECT_EQ(State(), "Open 20240311 0");
    EXPECT_EQ(Stand().CloseTheStand().size(), 0u) << "once";
    NEventHelper::Instance().WinLevel(*late);
    EXPECT_EQ(State(), "Open 20240311 0") << "that level belongs to another run";
    Clock::Advance(86400 * 7);
    Send(EventBase::RefreshEventState::Create("lemonade"));
    EXPECT_EQ(State(), "Open 20240318 0") << "nothing is owed, and one look is enough";
}

TEST_F(Lemonade, ARunStaysTheSameWhenAnotherEventOfItsKindEnds) {
    // The second row is of another type and ends on day 10. The clock goes to March 4 and then to
    // March 10, and neither that end nor the scheduler may reopen the run or lose its cup.
    Row other = Event("2", "3");
    other.push_back({"END_DAY", "10"});
    SetRows("event", {Event("1", "2"), other});
    user->SetLevel(5);
    Start();
    LogIn();
    Clock::Advance(86400 * 3);
    Frames(25);
    EXPECT_EQ(State(), "Open 20240304 0");
    Win(1);
    Clock::Advance(86400 * 6);
    Frames(25);
    EXPECT_EQ(State(), "Open 20240304 1");
}

// The scheduler looks once a second. Something may want to know just before.
TEST_F(Lemonade, OneEventFollowsAnotherAtOnce) {
    Row weekend = Event("1", "2"), week = Event("2", "2");
    // The two rows share the week: one runs from Friday to Monday, the other from Monday to
    // Friday, so there is no gap between them.
    weekend.push_back({"START_DAY", "5"});
    week.push_back({"END_DAY", "5"});
    SetRows("event", {weekend, week});
    user->SetLevel(5);
    Start();
    LogIn();
    EXPECT_EQ(State(), "Open 20240301 0");
    for (const char* run : {"20240304", "20240308"}) {
        // From Friday, March 1, it is 3 days to Monday the 4th, and from there 4 days to Friday
        // the 8th. The refresh alone must bring the new run; the frames after it show that the
        // scheduler does not open it again.
        Clock::Advance(86400 * (std::string_view(run).ends_with("4") ? 3 : 4));
        Send(EventBase::RefreshEventState::Create("lemonade"));
        EXPECT_EQ(State(), Format("Open {0} 0", run));
        Frames(25);
        EXPECT_EQ(State(), Format("Open {0} 0", run));
    }
}

TEST_F(Lemonade, NothingIsSettledBeforeTheServersHaveAnswered) {
    user->SetLevel(5);
    Start();
    LogIn();
    Win(2);
    // Lets the cups reach the save, so that the version read next already counts them.
    Frames(2);
    const int version = user->versionMap().GetVersion(Device::Id());
    SetRows("event", {});
    NGameRuntime::Instance()->SetHasLoggedIn(false);
    Send(EventBase::RefreshEventState::Create("lemonade"));
    // Without rows the event is closed, but the record keeps its run and cups. They are what lets
    // it be settled after the login.
    EXPECT_EQ(State(), "Close 20240226 2");
    Frames(2);
    EXPECT_EQ(user->versionMap().GetVersion(Device::Id()), version) << "a start without servers is no progress";
    EXPECT_EQ(user->GetCoins(), 0);
    LogIn();
    EXPECT_EQ(State(), "Settling 20240226 2");
}

TEST_F(Lemonade, WaitsForItsStoryAndIsAnnouncedByTheCalendar) {
    SetRows("event", {Event("1", "0")});
    SetRows("story", {{{"ID", "hello"}, {"TRIGGER", "21"}, {"TRIGGER_PARA", "1"}, {"TRIGGER_2PARA", "1"}}});
    user->SetLevel(5);
    Start();
    Note<EventBase::UpdateState>([](const auto& event) { return ToText(event.State); });
    LogIn(R"([{"event": 1, "start": 20240302, "end": 20240304}])");
    // The run begins on March 2, less than the 24 hours of PRE_NOTICE_HOURS away. It is only
    // announced, so there is no id yet.
    EXPECT_EQ(State(), "Notice 0 0");
    Clock::Advance(86400);
    Frames(25);
    // The run has its id, but it does not open before the story "hello" has been passed. Passing
    // it and reporting its end brings a single update.
    EXPECT_EQ(State(), "Wait 20240302 0");
    Seen();
    user->SetStoryPassed("hello", 0, false);
    Send(ActivityStoryTriggerEventEnd::Create("hello"));
    EXPECT_EQ(State(), "Open 20240302 0");
    EXPECT_EQ(Seen(), "Open ");
}

TEST_F(Lemonade, ARunGoesOnToItsEndWhileTheNextEventIsAnnounced) {
    SetRows("event", {Event("1", "0"), Event("2", "0")});
    user->SetLevel(5);
    Start();
    // On March 1 event 2 is running while event 1 is already within its 24 hours of notice; the
    // running one must win. With no cups owed, the next run then opens without settling.
    LogIn(R"([{"event": 2, "start": 20240229, "end": 20240302}, {"event": 1, "start": 20240302, "end": 20240304}])");
    EXPECT_EQ(State(), "Open 20240229 0");
    Clock::Advance(86400);
    Frames(25);
    EXPECT_EQ(State(), "Open 20240302 0");
}

// The tables of the next version have come before the player is back.
TEST_F(Lemonade, ARunIsSettledAlsoWhenItsEventIsOver) {
    Row old = Event("1", "2");
    old.push_back({"IS_WORK", "0"});
    SetRows("event", {old});
    Start();
    const auto save = JsonNode::Parse(R"({"_uniqueId": "20240226", "_eventId": "1", "_cups": "2"})");
    // The save is filled in before the login, since that is when the run is found to be over. Its
    // _eventId still leads to the row with the chest, though the row no longer works.
    NGameRuntime::GetLogic<NLemonadeLogic>()->EventData()->FromJson(save);
    LogIn();
    Stand().CloseTheStand();
    // Settling leaves the id and the cups in the record; only the opening of a new run clears the
    // cups. Two cups have paid 20 coins.
    EXPECT_EQ(State(), "Close 20240226 2");
    EXPECT_EQ(user->GetCoins(), 20);
}
