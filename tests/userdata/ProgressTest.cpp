// What the player has been shown, and the switches and tasks of his group.
#include "PlayerTest.h"
#include "core/time/NTimeUtils.h"
#include "engine/base/Log.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Image.h"
#include "home/story/NIntroManager.h"
#include "tables/ItemTables.h"
#include "tables/LevelTables.h"
#include "tables/M3Tables.h"
#include "tables/RewardTables.h"
#include "userdata/queries/LevelIntros.h"
#include "userdata/queries/Switches.h"
#include "userdata/queries/Tasks.h"

using namespace NGameTableTools;
using Group = NIntroManager::Group;

namespace {

// Replaces the feature table after PlayerTest has stopped the clock and created the user. A test
// that calls SetRows on "feature" again puts its own row in place of this one and loses both
// switches unless it names them.
struct Progress : PlayerTest {
    Progress() { SetRows("feature", {{{"ID", "1"}, {"IS_BEAUTY_ON", "1"}, {"IS_EXTRA_PLANE_OPEN", "1"}}}); }

    static void SetGroup(int group) { NGameRuntime::Instance()->SetCurrentABTestGroup(group); }
};

}  // namespace

TEST_F(Progress, TutorialGroupsHaveTheirTemplates) {
    // Pairs a group with the template name it must give, where an empty name means that the group
    // has none. The last two numbered groups show both outcomes: 2123 has a template, 2126 does
    // not.
    const std::pair<Group, const char*> names[] = {
        {Group::None, ""},
        {Group::IntroFirstSofaBuy, "intro_first_sofa_buy"},
        {Group::IntroRoomlistForOldPlayer1, "intro_roomlist_for_old_player_1"},
        {Group::IntroTenthGemFurPreView, "intro_tenth_furniture_preview"},
        {Group::INTRO_AFTER_BUYSOFA_FURNITRUE_GROUP77, "intro_after_buysofa_furnitrue_group77"},
        {Group::IntroFirstSofaSetUnnecessaryDeprecated, ""},
        {Group{2123}, "intro_level_2002"},
        {Group{2126}, ""},
        {Group::IntroNinthFestivalRoomDescTrigger, "intro_ninth_festival_room_desc_trigger"},
        {Group::IntroInM3LevelIntro, ""}};
    for (const auto& [group, name] : names) EXPECT_EQ(NIntroManager::IntroTemplateByGroup(group), name);

    EXPECT_EQ(NIntroManager::PfbNameToType("intro_first_sofa_buy"), Group::IntroFirstSofaBuy);
    EXPECT_EQ(NIntroManager::PfbNameToType("intro_level_3_late"), Group::IntroLevel3);
    // The capture must exist before the call, since an unknown name is reported only through the
    // log and the result None, not by an exception.
    LogCapture log;
    EXPECT_EQ(NIntroManager::PfbNameToType("intro_nothing"), Group::None);
    EXPECT_TRUE(log.Has("cannot resolve, intro_nothing"));
}

TEST_F(Progress, StepsOfTheTutorialArePassedOnce) {
    EXPECT_FALSE(user->IsFTEPassed(Group::IntroFirstSofaBuy));
    // Raising the level is enough for the sofa step to count as passed, although SetFTEPassed was
    // never called for it. IntroFourthRematch stays open at level 2.
    user->SetLevel(2);
    EXPECT_TRUE(user->IsFTEPassed(Group::IntroFirstSofaBuy));
    EXPECT_FALSE(user->IsFTEPassed(Group::IntroFourthRematch));
    EXPECT_FALSE(user->IsFTEPassed(Group::IntroTenthGemFurPreView));
    // Nothing but the test group changes between the two checks of this step, so the answer
    // depends on the group as well as on the level.
    SetGroup(10);
    EXPECT_TRUE(user->IsFTEPassed(Group::IntroTenthGemFurPreView));

    // Passing one of these steps must leave the save alone. Changes first settles any pending
    // notification, so only the action itself can raise it again.
    for (const Group ignored : {Group::IntroInM3LevelIntro, Group::IntroExtraLevelIntro, Group::IntroPreM3LevelIntro,
                                Group::IntroSecondFloorTrigger})
        EXPECT_FALSE(Changes([&] { user->SetFTEPassed(ignored); }));
    // The link has to be made before the step is passed: the single SetFTEPassed that follows then
    // records two ids, the step and its trigger. Passing it a second time adds no duplicate.
    NIntroManager::Instance()->LinkTriggerStepWithNormalStep(Group::IntroOpenBrandTrigger, Group::IntroOpenBrand);
    EXPECT_TRUE(Changes([&] { user->SetFTEPassed(Group::IntroOpenBrand); }));
    user->SetFTEPassed(Group::IntroOpenBrand);
    EXPECT_EQ(user->Document()["_passedFTEs"].Print(), R"(["1052","55"])");
    EXPECT_TRUE(NIntroManager::IsGroupFinished(Group::IntroOpenBrand));
    // The trigger was recorded along with its step, but that alone does not make its group
    // finished.
    EXPECT_FALSE(NIntroManager::IsGroupFinished(Group::IntroOpenBrandTrigger));
    user->SetFTENotPassed(Group::IntroOpenBrand);
    EXPECT_FALSE(user->IsFTEPassed(Group::IntroOpenBrand));
}

TEST_F(Progress, IntroductionsOfAKindAreShownOnce) {
    SetGroup(3);
    // A GROUP_n column holds the level at which players of test group n meet the row. The first
    // row therefore comes at level 9 for group 0, at 10 for group 3 and at 12 for group 5.
    SetRows("level_intro",
            {{{"ID", "intro_level_10"}, {"TYPE", "bomb"}, {"GROUP_0", "9"}, {"GROUP_3", "10"}, {"GROUP_5", "12"}},
             {{"ID", "late"}, {"TYPE", "late"}, {"GROUP_3", "10"}},
             {{"ID", "before"}, {"TYPE", "prepare"}, {"IS_PRE_INTRO", "1"}, {"GROUP_3", "1"}},
             {{"ID", "extra"}, {"IS_EXTRA", "1"}, {"GROUP_3", "7"}},
             {{"ID", "intro_level_2"}, {"TYPE", "old"}, {"GROUP_3", "2"}},
             {{"ID", "intro_open_brand"}, {"TYPE", "brand"}, {"GROUP_3", "30"}},
             {{"ID", "intro_open_brand_3"}, {"TYPE", "_null"}, {"GROUP_3", "30"}}});
    EXPECT_EQ(GetLevelIntro(10, true)->Id, "intro_level_10");
    EXPECT_EQ(GetLevelIntro(12, true, 5)->Id, "intro_level_10");
    EXPECT_FALSE(GetLevelIntro(10, false));
    // Level 7 has only the row marked IS_EXTRA. GetLevelIntro passes it over, while
    // HasInM3LevelIntro counts it and GetExtraLevelIntro returns it.
    EXPECT_FALSE(GetLevelIntro(7, true));
    // No column exists for group 5000, so the level in GROUP_0, which is 9, decides.
    EXPECT_EQ(GetLevelIntro(9, true, 5000)->Id, "intro_level_10");  // a group that is not known yet
    EXPECT_TRUE(HasInM3LevelIntro(7));
    EXPECT_EQ(GetExtraLevelIntro(7)->Id, "extra");

    user->SetFTEPassed(Group::IntroPreM3LevelIntro);
    EXPECT_TRUE(user->IsLevelIntroTypePassed("prepare"));
    // The row whose name ends in _3 belongs to the test group set above and is taken before the
    // plain one. Its TYPE of "_null" means no kind, so "brand" is not marked.
    user->SetFTEPassed(Group::IntroOpenBrand);
    EXPECT_FALSE(user->IsLevelIntroTypePassed("brand"));  // its group has a row of its own, without a kind

    // The group's tutorial had been seen at level 10, which now comes later than the player's own.
    Read(R"({"_level":"5","_abTestGroup":"3","_passedFTEs":["2009","2001","55"]})");
    // The player is at level 5. "bomb" now comes at level 10, still ahead of him, and is marked as
    // seen; "old" at level 2 lies behind him and is left unmarked.
    user->MigrateLevelIntroData();
    EXPECT_TRUE(user->IsLevelIntroTypePassed("bomb"));
    EXPECT_FALSE(user->IsLevelIntroTypePassed("old"));
    user->SetLevelIntroTypeNotPassed("bomb");
    // The migration takes effect once per save. Were it to run again, it would bring back the mark
    // that was just removed.
    EXPECT_FALSE(Changes([&] { user->MigrateLevelIntroData(); }));
    EXPECT_FALSE(user->IsLevelIntroTypePassed("bomb"));

    EXPECT_FALSE(user->IsLevelIntroTypePassed("NengLiangDaoJu"));
    // The new row lacks the switches set by the fixture, and the kind then counts as passed
    // without any record of it.
    SetRows("feature", {{{"ID", "1"}}});
    EXPECT_TRUE(user->IsLevelIntroTypePassed("NengLiangDaoJu"));
}

TEST_F(Progress, StoriesArePassedWithThoseTheyExclude) {
    SetRows("story", {{{"ID", "stay"}, {"REPEL_ID", "leave;travel"}}, {{"ID", "leave"}, {"REPEL_ID", "other"}}});
    // The excluded stories are written first, with option 0, and then the story itself with the
    // chosen option. Exclusion goes one step only: "leave" excludes "other", yet "other" stays
    // unpassed and answers -1.
    user->SetStoryPassed("stay", 2, true);
    EXPECT_EQ(user->Document()["_passedStories"].Print(), R"({"leave":"0","travel":"0","stay":"2"})");
    EXPECT_EQ(user->GetPassedStoryOptionId("stay"), 2);
    EXPECT_EQ(user->GetPassedStoryOptionId("other"), -1);
    // Only the story itself is taken back; those it excluded remain passed.
    user->ResetStory("stay");
    EXPECT_EQ(user->GetPassedStories(), (std::vector<std::string>{"leave", "travel"}));

    // A story without records gives an empty object rather than null, so callers can read from it
    // directly.
    EXPECT_TRUE(user->GetStoryExtraRecords("stay").IsObject());
    user->SetStoryExtraRecords("stay", JsonNode::Parse(R"({"a":["1"]})"));
    EXPECT_EQ(user->GetStoryExtraRecords("stay").Print(), R"({"a":["1"]})");

    SetGroup(4);
    EXPECT_FALSE(user->IsStoryPassed("new_player_2"));
    user->SetLevel(2);
    EXPECT_TRUE(user->IsStoryPassed("new_player_2"));
    // In group 4 level 2 was enough to pass this story. In group 15 the level does not count and
    // the story needs a record of its own.
    SetGroup(15);
    EXPECT_FALSE(user->IsStoryPassed("new_player_2"));
    user->SetStoryPassed("new_player_2", 0, true);
    EXPECT_TRUE(user->IsStoryPassed("new_player_2"));
}

TEST_F(Progress, AskForThePresentMonthsSignIns) {
    SetRows("monthly_sign_in", {{{"ID", "1"}, {"YEAR", "2026"}, {"MONTH", "4"}, {"MIN_SIGN_IN_TIMES", "20"}},
                                {{"ID", "2"}, {"YEAR", "2026"}, {"MONTH", "5"}, {"MIN_SIGN_IN_TIMES", "10"}}});
    const auto daysFor = [&](const char* version, int firstDay) {
        const int first = NTimeUtils::UtcDateTimeToTimeStamp(DateTime(2026, 4, firstDay, 9));
        Read(Format(R"({{"_dataCreateVersion":"{0}","_monthlySignInData":{{"_firstActiveTime":"{1}"}}}})", version,
                    first));
        return SignInRequireDays();
    };
    SetClock("2026-04-28 12:00:00");
    // Someone who starts on 25 April has the days 25 to 30 left, which makes 6, fewer than the 20
    // in the table. Starting on the 5th leaves 26 days, so the 20 stand.
    EXPECT_EQ(daysFor("53", 25), 6);
    EXPECT_EQ(daysFor("53", 5), 20);
    // The reduction is not applied to a save created by version 52.
    EXPECT_EQ(daysFor("52", 25), 20);
    SetClock("2026-05-28 12:00:00");
    // The start in April no longer shortens anything in May, so the 10 of that month apply in
    // full.
    EXPECT_EQ(daysFor("53", 25), 10);
    SetClock("2026-06-01 12:00:00");
    LogCapture log;
    // A month without a row falls back to row 1 and says so in the log.
    EXPECT_EQ(GetMonthlySignInCfg(2026, 6)->Id, 1);
    EXPECT_TRUE(log.Has("matches year 2026 and month 6"));
}

TEST_F(Progress, ListTheDailyTasksAndTheirRewards) {
    SetRows("daily_quest", {{{"ID", "1"}, {"TYPE", "6"}}, {{"ID", "2"}, {"TYPE", "2"}}, {{"ID", "3"}, {"TYPE", "2"}}});
    SetRows("cumulative_reward", {{{"ID", "1"}, {"TYPE", "daily"}, {"ACTIVITY_NUM", "99999"}},
                                  {{"ID", "2"}, {"TYPE", "weekly"}, {"ACTIVITY_NUM", "20"}},
                                  {{"ID", "3"}, {"TYPE", "daily"}, {"ACTIVITY_NUM", "30"}},
                                  {{"ID", "4"}, {"TYPE", "weekly"}, {"ACTIVITY_NUM", "20"}}});
    EXPECT_EQ(GetInGameTasks().size(), 2u);
    EXPECT_FALSE(GetDailyTaskCfg(NDailyTaskType::MonthlySignIn));
    EXPECT_EQ(GetDailyTaskCfg(NDailyTaskType::PassNLevels)->Id, 2);
    SetRows("feature", {{{"ID", "1"}, {"IS_MONTHLY", "1"}}});
    EXPECT_EQ(GetDailyTaskCfg(NDailyTaskType::MonthlySignIn)->Id, 1);
    // The player's own closed flag hides the task even while the feature is switched on.
    Read(R"({"_monthlySignInData":{"_isClose":"True"}})");
    EXPECT_FALSE(GetDailyTaskCfg(NDailyTaskType::MonthlySignIn));

    // Rows 2 and 4 share the lowest ACTIVITY_NUM, 20, and the earlier one is returned.
    EXPECT_EQ(GetSmallestDailyRewardChest()->Id, 2);
    // The index counts from 0 among rows of the same type: row 4 is the second weekly one.
    EXPECT_EQ(GetCumulativeEntryIndexByType(GetRewardItem(4)), 1);
    EXPECT_EQ(GetDailyActivityRewardItems().size(), 2u);
}

TEST_F(Progress, SwitchesAndSmallLookUps) {
    SetRows("game_config", {{{"ID", "1"}, {"SHOW_AD_LEVEL", "8"}, {"FRIEND_ROOM_GROUP", "1,3;3,5;7;;9,8"}}});
    // "1,3" and "3,5" are ranges with both ends included, and the shared 3 appears once. The lone
    // "7", the empty part and the reversed "9,8" add nothing.
    EXPECT_EQ(GetShowFriendRoomGroupList(), (std::vector{1, 2, 3, 4, 5}));
    EXPECT_FALSE(IsShowFriendRoomByGroupId(7));
    EXPECT_EQ(MinAdLevel(), 8);
    SetRows("ads_video", {{{"ID", "a"}, {"UNLOCK_LEVEL", "12"}}, {{"ID", "b"}, {"UNLOCK_LEVEL", "5"}}});
    EXPECT_EQ(MinAdLevel(), 5);
    // Without rows the two queries differ in their default: -1 here, 0 for the achievements.
    EXPECT_EQ(GetMinShowLevelForTotalRecharge(), -1);
    EXPECT_EQ(AchievementOpenLevel(), 0);
    SetRows("quest_new_8days", {{{"ID", "1"}, {"DAY_NUM", "3"}}, {{"ID", "2"}, {"DAY_NUM", "1"}}});
    // A day includes the tasks of the days before it, so day 3 has both rows and day 2 only the
    // one of day 1.
    EXPECT_EQ(Get8TasksForDay(3).size(), 2u);
    EXPECT_EQ(Get8TasksForDay(2).size(), 1u);

    SetRows("tag_condition", {{{"ID", "1"}, {"TAG_ID", "buyer"}}});
    EXPECT_EQ(FindCondsForTag("buyer").size(), 1u);
    EXPECT_TRUE(FindCondsForTag("whale").empty());
    SetRows("tag_condition", {{{"ID", "1"}, {"TAG_ID", "whale"}}});
    // The earlier miss for this tag must not outlive the reload of the table.
    EXPECT_EQ(FindCondsForTag("whale").size(), 1u);

    SetRows("chest", {{{"ID", "1"}, {"ICON_CLOSE", "Icon/chest/wood"}}});
    auto& image = SceneObject::Create("chest").AddComponent<Image>();
    // Chest 2 has no row, so the image must end up showing nothing instead of failing.
    ShowCloseChest(2, image, true);
    EXPECT_FALSE(image.ShownSprite());
    ShowCloseChest(1, image, true);
    EXPECT_TRUE(image.GetSprite() && image.GetOverrideSprite());
}
