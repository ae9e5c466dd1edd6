// Which stories there are, and which are due.
#include "PlayerTest.h"
#include "core/time/NTimeUtils.h"
#include "engine/base/Log.h"
#include "events/framework/NActivityHelper.h"
#include "events/framework/NEventHelper.h"
#include "home/story/IntroGroup.h"
#include "tables/ItemTables.h"
#include "tables/StoryTables.h"
#include "userdata/queries/Stories.h"
#include "userdata/queries/StoryTriggers.h"

using namespace NGameTableTools;

namespace {

// Sets up a home in which most kinds of story have one case that is due and one that is not. Tests
// replace single tables with SetRows and leave the rest as it is here.
struct Stories : PlayerTest {
    Stories() {
        SetRows("feature", {{{"ID", "1"}, {"IS_BEAUTY_ON", "1"}}});
        SetRows("room", {{{"ID", "5"}}, {{"ID", "6"}}, {{"ID", "7"}}});
        // Groups 51, 52 and 53 form a chain through PRE_FURN_GROUP_1, and 54 hangs on 51 as well.
        // With 51 decorated, 52 is the next in the chain, while 53 still waits for 52.
        SetRows("furniture_group",
                {{{"ID", "51"}, {"ROOM_ID", "5"}, {"SELECT_SHOW_1", "511"}},
                 {{"ID", "52"}, {"ROOM_ID", "5"}, {"SELECT_SHOW_1", "521"}, {"PRE_FURN_GROUP_1", "51"}},
                 {{"ID", "53"}, {"ROOM_ID", "5"}, {"SELECT_SHOW_1", "531"}, {"PRE_FURN_GROUP_1", "52"}},
                 {{"ID", "54"}, {"ROOM_ID", "5"}, {"PRE_FURN_GROUP_1", "51"}}});
        // The only piece with beauty, so room 5 comes to exactly 30. The cases with 30 and 31
        // depend on it.
        SetRows("furniture", {{{"ID", "511"}, {"BEAUTY", "30"}}});
        // The living room has one of its four groups, the bedroom is empty, the third room is locked.
        Read(R"({"_level":"12","_ownedHouses":{"houses":[{"rooms":[
            {"roomId":5,"decorated":true,"furnitureGroups":[
                {"furnitureGroupId":51,"state":"decorated","selectShowId":1,"ownedSelectShowIds":[1]},
                {"furnitureGroupId":52,"state":"unlocked"},{"furnitureGroupId":53,"state":"unlocked"},
                {"furnitureGroupId":54,"state":"decorated"}]},
            {"roomId":6,"furnitureGroups":[]}]}],"ownedFurnitureGroupIds":[54]}})");
    }
    static Row Story(const char* id, const char* trigger, const char* para = "", const char* para2 = "") {
        return {{"ID", id}, {"TRIGGER", trigger}, {"TRIGGER_PARA", para}, {"TRIGGER_2PARA", para2}};
    }
    // Keeps the order of the list and ends each id with a space, so one comparison checks both
    // which stories came and in which order.
    static std::string Ids(const StoryList& stories) {
        std::string ids;
        for (const auto& story : stories) ids += story->Id + " ";
        return ids;
    }
};

// An event that is always running and offers one story timing, and that only when the player
// enters his home.
struct StoryTeller : Object, IEventHandle {
    StoryTeller(int id, StoryTiming timing) : id(id), timing(timing) {}
    std::string ActivityTag() const override { return std::to_string(id); }
    bool IsEventRunning() const override { return true; }
    int CurrentEventId() const override { return id; }
    std::optional<StoryTimingData> GetTriggerStoryTiming(bool isEnterHome) const override {
        if (!isEnterHome) return {};
        return StoryTimingData{timing, id};
    }
    int id;
    StoryTiming timing;
};

}  // namespace

TEST_F(Stories, AreDueByWhatThePlayerHasReached) {
    struct {
        // The cells as they would stand in the table. The level is compared as text: the player
        // has level 12, so "12" is due and "012" is not, while an empty cell fits every level.
        const char *trigger, *para, *para2;
        StoryList (*list)();
        // It is compared with the size of the list, so true means exactly one story, and a story
        // listed twice would fail as well.
        bool isDue;
    } const cases[] = {
        {"1", "12", "", GetUntriggeredStoryForHomeEntered, true},
        {"1", "", "", GetUntriggeredStoryForHomeEntered, true},
        {"1", "012", "", GetUntriggeredStoryForHomeEntered, false},
        {"2", "intro_open_brand", "", GetUntriggeredStoryForFte, true},
        {"2", "intro_open_pet_room", "", GetUntriggeredStoryForFte, false},
        {"4", "5", "30", GetUntriggeredStoryForRoomBeauty, true},
        {"4", "5", "31", GetUntriggeredStoryForRoomBeauty, false},
        {"4", "7", "0", GetUntriggeredStoryForRoomBeauty, false},
        {"7", "6", "", GetUntriggeredStoryForRoomUnlocked, true},
        {"7", "5", "", GetUntriggeredStoryForRoomUnlocked, false},
        {"8", "51", "", GetUntriggeredStoryForFurGroupUnlocked, true},
        {"8", "52", "", GetUntriggeredStoryForFurGroupUnlocked, false},
        {"8", "54", "", GetUntriggeredStoryForFurGroupUnlocked, false},  // was given to him
        {"9", "52", "", GetUntriggeredStoryForFurGroupShown, true},
        {"9", "53", "", GetUntriggeredStoryForFurGroupShown, false},
        {"16", "5", "1", GetUntriggeredStoryForRoomOwnedFurGroup, true},
        {"16", "5", "2", GetUntriggeredStoryForRoomOwnedFurGroup, false},
    };
    // The only step of the introduction that has been passed, which makes the first of the two "2"
    // cases due and not the second.
    user->SetFTEPassed(IntroGroup::IntroOpenBrand);
    for (const auto& each : cases) {
        SetRows("story", {Story("s", each.trigger, each.para, each.para2)});
        EXPECT_EQ(each.list().size(), each.isDue) << each.trigger << " " << each.para << " " << each.para2;
        // A story that has been passed is never due again. It is reset afterwards because every
        // case uses the same id, and the next would otherwise find it passed.
        user->SetStoryPassed("s", 0, false);
        EXPECT_TRUE(each.list().empty());
        user->ResetStory("s");
    }
}

TEST_F(Stories, ABadRowIsSkipped) {
    // "a" has a word where a room number belongs and "b" names a group that does not exist. Both
    // stand before the good rows, so the test shows that a bad row does not end the search.
    SetRows("story", {Story("a", "4", "living_room", "1"), Story("b", "8", "99"), Story("c", "4", "5", "1"),
                      Story("d", "8", "51")});
    LogCapture log;
    EXPECT_EQ(Ids(GetUntriggeredStoryWhenEnterHome(5, true)), "c d ");
    EXPECT_TRUE(log.Has("\"living_room\" is no number"));
}

TEST_F(Stories, OfTheGameHaveNoBadRows) {
    // The game's own tables take the place of the small ones. The log is captured only after
    // loading, so it holds just what the search itself reports.
    for (const char* table : {"story", "room", "house", "furniture_group", "furniture", "feature"}) LoadGameRows(table);
    LogCapture log;
    EXPECT_FALSE(GetUntriggeredStoryWhenEnterHome(1, true).empty());
    for (const auto& line : log.lines) EXPECT_EQ(line.kind, LogKind::Info) << line.text;
}

TEST_F(Stories, SomeWaitForFurniture) {
    // A story that waits for 2 pieces of furniture and comes only after the story "before". A
    // `room` other than "0" ties it to that room.
    const auto waiting = [](const char* id, const char* room) {
        Row row = Story(id, "6", "2");
        row.push_back({"PRE_STORY_ID", "before"});
        row.push_back({"ROOM_ID", room});
        return row;
    };
    SetRows("story",
            {Story("no_pre_story", "6", "0"), waiting("first", "0"), waiting("second", "0"), waiting("room", "5")});
    // Nothing is recorded while the story before is still to come. "no_pre_story", which asks for
    // 0, is not listed later either.
    EXPECT_TRUE(IsFurnitureActionRecordNeeded().empty());
    user->SetStoryPassed("before", 0, false);
    EXPECT_EQ(Ids(IsFurnitureActionRecordNeeded()), "first second room ");
    // Writes what the player has unlocked into the record of "first" and lists what is due then.
    // Both arguments are the insides of JSON arrays, so ids need their quotes.
    const auto due = [&](const char* groups, const char* furniture) {
        user->SetStoryExtraRecords(
            "first",
            JsonNode::Parse(Format(R"({{"_furnitureGroupIds":[{0}],"_furnitureIds":[{1}]}})", groups, furniture)));
        return Ids(GetUntriggeredStoryForNFurUnlockCondtion());
    };
    // Both calls record one group and two pieces. Only with 511, the piece of group 51, does the
    // story become due.
    EXPECT_EQ(due(R"("52")", R"("521","531")"), "");
    EXPECT_EQ(due(R"("52")", R"("521","511")"), "first ");  // the room began with group 51
    user->SetStoryPassed("first", 0, false);
    // With two groups in the table and 51 decorated, room 5 has just one left to give. "room"
    // would wait for two in vain, so it is due without them, while "second" is tied to no room and
    // goes on waiting.
    SetRows("furniture_group", {{{"ID", "51"}, {"ROOM_ID", "5"}}, {{"ID", "52"}, {"ROOM_ID", "5"}}});
    EXPECT_EQ(Ids(GetUntriggeredStoryForNFurUnlockCondtion()), "room ");  // one group is left
}

TEST_F(Stories, OfFestivalsComeOnTheDayOfTheirDetails) {
    SetRows("festival", {Festival("autumn", "2023-11-01", "2023-12-01", {{"LEVEL", "12"}})});
    Row story = Story("one", "10"), other = Story("two", "10");
    story.push_back({"FESTIVAL_ID", "autumn"}), other.push_back({"FESTIVAL_ID", "autumn"});
    SetRows("story", {story, other});
    // Both stories belong to the festival and neither has been passed, so the first in the table
    // is taken.
    EXPECT_EQ(GetUntriggeredFesStoryForFestivalId("autumn")->Id, "one");
    EXPECT_EQ(GetFestivalStoryId("autumn"), "one");
    NGameRuntime::Instance()->SetHasLoggedIn(true);
    // Being logged in is not enough: the details of the festival have not been shown today.
    EXPECT_EQ(Ids(GetUntriggeredStoryForFestival()), "");
    // Holds the day of the year on which the details last came up. Once it is today's, the story
    // is due, but only one for the festival.
    Settings::Set("autumn_poped_day", NTimeUtils::GetNormalRefreshTime().DayOfYear());
    EXPECT_EQ(Ids(GetUntriggeredStoryForFestival()), "one ");
    // The day still fits, so this shows that the log-in is needed as well.
    NGameRuntime::Instance()->SetHasLoggedIn(false);
    EXPECT_EQ(Ids(GetUntriggeredStoryForFestival()), "");
}

TEST_F(Stories, OfTheFirstDays) {
    // The two cells are the first day and the day before which it ends: "early" covers days 0 to
    // 2, and -1 leaves "always" without an end. "never" lacks the second cell and is not due on
    // any day.
    SetRows("story", {Story("always", "20", "3", "-1"), Story("never", "20", "3"), Story("early", "20", "0", "3")});
    const auto due = [] { return Ids(GetUntriggeredStoryForNewPlayerLifeTime(5)); };
    EXPECT_EQ(due(), "early ");
    // 259199 seconds, one short of three whole days, so it is still day 2. The next second begins
    // day 3, where "early" ends and "always" starts.
    Clock::Advance(3 * 86400 - 1);
    EXPECT_EQ(due(), "early ");
    Clock::Advance(1);
    EXPECT_EQ(due(), "always ");
    EXPECT_EQ(Ids(GetUntriggeredStoryForNewPlayerLifeTime(7)), "");
}

TEST_F(Stories, AreListedForHomeInTheOrderOfTheirKinds) {
    Row here = Story("here", "16", "5", "1"), there = Story("there", "1");
    here.push_back({"ROOM_ID", "5"}), there.push_back({"ROOM_ID", "6"});
    // Event 10 asks for level 30 and the player has 12, so its story must stay out although the
    // event is set to running below.
    SetRows("event", {{{"ID", "7"}}, {{"ID", "8"}}, {{"ID", "9"}}, {{"ID", "10"}, {"LEVEL", "30"}}});
    // For trigger 21 the cells are the event and the timing: 1 is the start and 2 the end, as the
    // two tellers below offer them.
    Row low = Story("low", "21", "7", "1"), high = Story("high", "21", "8", "2");
    high.push_back({"ORDER", "5"});
    // The rows stand in another order than the one expected, so the result cannot simply be that
    // of the table.
    SetRows("story", {low, high, Story("running", "21", "9", "1"), Story("for others", "21", "10", "1"),
                      Story("blueprint", "17", "6"), Story("decorated", "13", "5"), here,
                      Story("beauty", "4", "5", "1"), Story("home", "1"), there});
    NActivityHelper::Instance().IsInitialized = true;
    for (const int event : {9, 10}) NActivityHelper::Instance().StateDict.Set(event, NActivityState::Running);
    // "there" belongs to room 6 and is left out on entering room 5. "low" and "high" are missing
    // because nothing has offered their events yet.
    EXPECT_EQ(Ids(GetUntriggeredStoryWhenEnterHome(5, true)), "home beauty decorated here blueprint running ");
    StoryTeller seven(7, StoryTiming::Start), eight(8, StoryTiming::End);
    NEventHelper::Instance().RegisterEventHandle(&seven);
    NEventHelper::Instance().RegisterEventHandle(&eight);
    // Both tellers now offer their stories. "high" comes before "low" through its ORDER, though it
    // is later in the table, and "running" is no longer listed.
    EXPECT_EQ(Ids(GetUntriggeredStoryWhenEnterHome(5, true)), "home beauty decorated here blueprint high low ");

    EXPECT_TRUE(HasUntriggeredStoryForRoomList(5, false));
    EXPECT_TRUE(HasUntriggeredStoryForRoomList(6, false));
    EXPECT_FALSE(HasUntriggeredStoryForRoomList(7, false));  // those without a room make no mark
}

TEST_F(Stories, AreFoundByTheirTrigger) {
    SetRows("story", {Story("any", "5"), Story("exact", "5", "12"), Story("weekly", "11"), Story("sofa", "8", "51")});
    // An empty cell fits every parameter, and the first fitting row wins, so "any" comes before
    // the exact match behind it.
    EXPECT_EQ(GetStoryByTriggerTypeAndPara(NStoryTriggerType::RenameFteDone, "12")->Id, "any");
    EXPECT_FALSE(GetStoryByTriggerTypeAndPara(NStoryTriggerType::NewRoomUnlocked, "5"));
    EXPECT_EQ(GetStoryForWeeklyChallenge()->Id, "weekly");
    EXPECT_FALSE(GetStoryForConstantWin());
    EXPECT_TRUE(CouldFurGroupTriggerStory(51));
    // 5 is the number of the room and the start of "51", but only the whole id of a group counts.
    EXPECT_FALSE(CouldFurGroupTriggerStory(5));
}

TEST_F(Stories, HaveStepsAndWhatTheyGrant) {
    // DIALOG_3 is left out on purpose: the steps end at the first gap, so 13 is the last one and
    // 14 is never reached.
    SetRows("story", {{{"ID", "s"},
                       {"DIALOG_1", "12"},
                       {"DIALOG_2", "13"},
                       {"DIALOG_4", "14"},
                       {"NEXT_EVENT_TYPE_1", "4"},
                       {"NEXT_EVENT_PARAM_1", "1"},
                       {"NEXT_EVENT_TYPE_2", "4"},
                       {"NEXT_EVENT_PARAM_2", "2"}},
                      Story("start", "21", "150", "1"),
                      Story("other", "21", "151", "1"),
                      Story("odd", "21", "150", ""),
                      Story("bad", "21", "150", "9")});
    SetRows("story_content", {{{"ID", "12"}, {"UI_BG_RES", "hall"}}, {{"ID", "14"}, {"UI_BG_RES", "_null"}}});
    EXPECT_EQ(GetLastStepOfStory(NTableManager::GetStoryByID("s")), 13);
    EXPECT_EQ(GetLastStepOfStory({}), -1);
    // Step 13 has no row in story_content, so the last content is that of step 12.
    EXPECT_EQ(GetLastContentForStory("s")->Id, 12);
    EXPECT_EQ(GetStoryBgRes("s"), std::vector<std::string>{"hall"});

    // An empty timing is kept and counts as Invalid, so "odd" is listed. 9 is no timing at all,
    // and "bad" is skipped.
    EXPECT_EQ(Ids(GetAllActivityStoryForStoryTiming(150)), "start odd ");
    EXPECT_EQ(GetActivityStoryForStoryTiming(150, StoryTiming::Start)->Id, "start");
    EXPECT_EQ(GetActivityStoryForStoryTiming(150, StoryTiming::Invalid)->Id, "odd");
    EXPECT_FALSE(GetActivityStoryForStoryTiming(150, StoryTiming::End));

    // The story grants item 1 and then item 2. Item 2 always leads to group 52, so that result
    // means that item 1 led to no group.
    const auto granted = [](const char* first, const char* param) {
        SetRows("item", {{{"ID", "1"}, {"TYPE", first}, {"TYPE_PARAM", param}},
                         {{"ID", "2"}, {"TYPE", "furniture_group"}, {"TYPE_PARAM", "52"}}});
        return GetStoryTriggerFurGroupItem("s");
    };
    // Piece 511 is the one that group 51 shows, so the piece leads back to its group.
    EXPECT_EQ(granted("furniture", "511"), 51);
    EXPECT_EQ(granted("furniture", "999"), 52);  // there is no such piece
    EXPECT_EQ(granted("coin", ""), 52);
    // A story that grants nothing gives -1, which is no group.
    EXPECT_EQ(GetStoryTriggerFurGroupItem("start"), -1);
}

TEST_F(Stories, OfTheFirstFurnitureAreForNewerGroups) {
    // The border lies between 21 and 22. Even in group 22 there is no such story once
    // "new_wall_finish" has been passed.
    NGameRuntime::Instance()->SetCurrentABTestGroup(21);
    EXPECT_FALSE(HasFirstFurStory());
    NGameRuntime::Instance()->SetCurrentABTestGroup(22);
    EXPECT_TRUE(HasFirstFurStory());
    user->SetStoryPassed("new_wall_finish", 0, false);
    EXPECT_FALSE(HasFirstFurStory());

    // Room 5 is in house 1 and room 6 in house 3, and only the first counts as being in the
    // package. Room 101 is in neither house and counts too.
    SetRows("house", {{{"ID", "1"}, {"ROOM_1", "5"}}, {{"ID", "3"}, {"ROOM_1", "6"}}});
    EXPECT_TRUE(RoomStoryCharacterInPakcage(5) && RoomStoryCharacterInPakcage(101));
    EXPECT_FALSE(RoomStoryCharacterInPakcage(6));
}
