// What the save keeps of the small events.
#include "PlayerTest.h"
#include "engine/base/Log.h"
#include "events/mini/MiniEvents.h"
#include "match3/model/NM3UserData.h"
#include "userdata/NExtraLevelData.h"
#include "userdata/NUserChallengeData.h"
#include "userdata/NUserConstantWinData.h"
#include "userdata/UserDataEvents.h"

namespace {

struct MiniEvents : PlayerTest {};

}  // namespace

TEST_F(MiniEvents, AChallengeIsAPathWithSteps) {
    NUserChallengeData& challenge = user->challengeData();
    challenge.OpenNewChallenge(20240308, 100, true);
    challenge.BeginRecovery(5);
    challenge.AddRewardedStep(10);
    EXPECT_FALSE(challenge.isInRecovery());
    challenge.SetPosition(3);
    challenge.ModifyTicketsInChallenge(7);
    EXPECT_FALSE(Changes([&] { challenge.ModifyTicketsInChallenge(-1); }));
    challenge.CloseChallenge();
    EXPECT_FALSE(Changes([&] { challenge.OpenNewChallenge(20240308, 100, false); }));
    EXPECT_EQ(challenge.position(), 3);
    EXPECT_EQ(challenge.stepLeft(), 110);
    challenge.RemoveInGameSteps(200);
    EXPECT_EQ(challenge.stepLeft(), 0);

    challenge.ResetChallenge(100);
    EXPECT_EQ(challenge.resetTimes(), 1);
    EXPECT_EQ(challenge.stepLeft(), 100);
    EXPECT_EQ(challenge.position() + challenge.ticketsInChallenge(), 0);
    challenge.OpenNewChallenge(20240315, 50, true);
    EXPECT_EQ(challenge.resetTimes(), 0);
    EXPECT_EQ(challenge.rewardedStep(), 10);
}

TEST_F(MiniEvents, ExtraLevelsAreWonWithAnEnergyOfTheirOwn) {
    SetRows("event", {{{"ID", "18"}, {"EVENT_PARAM", "1"}}});
    SetRows("extra_level", {{{"ID", "1"}, {"MAX_ENERGY", "5"}, {"M3_ID_1", "11"}, {"M3_ID_2", "12"}}});
    SetRows("level_intro", {{{"ID", "a"}, {"IS_EXTRA", "1"}, {"TYPE", "kind"}, {"GROUP_0", "11"}},
                            {{"ID", "b"}, {"IS_EXTRA", "1"}, {"TYPE", "_null"}, {"GROUP_0", "12"}}});
    SetRows("item", {{{"ID", "9"}, {"TYPE", "extra_level_energy"}}});
    NGameRuntime::Instance()->SetCurrentABTestGroup(0);
    NExtraLevelData& event = user->ExtraLevelData();
    event.IncreaseEnergy(3);
    EXPECT_EQ(event.energy(), 0);  // it has not begun
    event.Open(EventState::Open, true, {.UniqueId = 1, .EventId = 18});
    EXPECT_EQ(event.energy(), 5);

    event.EnterGame(2);
    event.Success(1);
    EXPECT_EQ(event.energy(), 4);
    EXPECT_TRUE(user->IsLevelIntroTypePassed("kind"));
    event.Success(0);
    EXPECT_FALSE(user->IsLevelIntroTypePassed("_null"));
    event.Fail();
    EXPECT_EQ(event.LevelIndex(), 2);
    event.EnterGame(9);
    EXPECT_EQ(event.CdStart(), NTimeUtils::GetLocalStableTime());
    Note<ExtraLevelUpdated>([&](const auto&) { return std::to_string(event.LevelIndex()); });
    event.Fail();
    for (int i = 0; i < 9; ++i) event.Success(0);
    EXPECT_EQ(Seen(), "0 1 2 3 4 5 6 7 8 8 ");
    EXPECT_EQ(event.CdStart(), -1);

    StartLogic();
    Send(UserAddItem::Create(9, 2, "test"));
    EXPECT_EQ(event.energy(), 2);
}

TEST_F(MiniEvents, ALossBreaksTheStreak) {
    const auto step = [](const char* id, const char* type, const char* wins, const char* left, int boosters) {
        return std::vector<std::pair<std::string_view, std::string_view>>{
            {"ID", id},
            {"TYPE", type},
            {"CONSTANT_WIN_LEVEL", wins},
            {"REDUCE_LEVEL", left},
            {"EXTRA_BOOSTER_1", "bomb"},
            {"EXTRA_BOOSTER_NUM_1", boosters > 0 ? "1" : "0"},
            {"EXTRA_BOOSTER_4", boosters > 1 ? "line" : ""},
            {"EXTRA_BOOSTER_NUM_4", "1"},
            {"EXTRA_BOOSTER_6", boosters > 2 ? "plane" : ""},
            {"EXTRA_BOOSTER_NUM_6", "2"}};
    };
    SetRows("constant_win", {step("1", "common", "1", "0", 1), step("2", "reduce", "0", "0", 0),
                             step("3", "reduce", "1", "0", 1), step("4", "reduce", "3", "1", 3)});
    struct {
        WinType type;
        int wins, left;
        const char* animations;  // of the first four
    } const cases[] = {{WinType::COMMON, 4, 0, "0000"},
                       {WinType::REDUCE, 4, 1, "1001"},
                       {WinType::REDUCE, 2, 0, "0111"},
                       {WinType::REDUCE, 0, 0, "0000"}};
    NUserConstantWinData& streak = user->constantWinData();
    for (const auto& each : cases) {
        streak.OpenConstantWin(1, each.type, true, 2);
        for (int i = 0; i < 4; ++i) streak.SetAnimationsPlayed(i);
        streak.SetConstantWinCount(each.wins);
        EXPECT_EQ(streak.playStayMaxConstantLevel(), each.wins > 3);
        Settings::Set("constantWin1", 1);
        streak.ClearComboWin();
        EXPECT_EQ(Settings::GetInt("constantWin1"), 0);
        EXPECT_EQ(streak.constantWinCount(), each.left);
        EXPECT_EQ(streak.loseWinCount(), each.wins);
        EXPECT_TRUE(streak.clearWin());
        std::string animations;
        for (int i = 0; i < 4; ++i) animations += streak.animationsPlayed()[i] ? '1' : '0';
        EXPECT_EQ(animations, each.animations) << each.wins;
    }
    streak.SetConstantWinCount(2);
    streak.CloseConstantWin();
    streak.OpenConstantWin(1, WinType::REDUCE, false, 2);
    EXPECT_EQ(streak.constantWinCount(), 2);
}

TEST_F(MiniEvents, WhoWasNewStaysNewUntilTheNextStreak) {
    SetRows("event", {{{"ID", "8"}, {"LEVEL", "12"}}});
    SetRows("game_config", {{{"ID", "1"}, {"CONSTANT_WIN_NEWER_LV_MAX", "20"}}});
    SetRows("feature", {{{"ID", "1"}}});
    NUserConstantWinData& streak = user->constantWinData();
    for (const auto& [level, isNew] :
         {std::pair(11, false), std::pair(21, false), std::pair(20, true), std::pair(30, true)}) {
        user->SetLevel(level);
        EXPECT_EQ(streak.IsNewUser(), isNew) << level;
    }
    streak.OpenConstantWin(1, WinType::NEWBIE, true, 8);
    EXPECT_FALSE(streak.IsNewUser());
    EXPECT_TRUE(streak.isForNewUser());
    EXPECT_EQ(streak.openTimeForNewUser(), NTimeUtils::GetLocalStableTime());
}
