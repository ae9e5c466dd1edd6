/*
 * Checks how NUserTypeLogic moves players between A/B test groups: out of old groups when it
 * wakes, and later by the server's tag or a group that was put off. Begin sets the starting group
 * and wakes a fresh logic; level changes and events then give it the occasion to move the player.
 * The group of the save and that of the runtime are meant to agree afterwards.
 */
#include "engine/base/Contains.h"
#include "home/story/StoryEvents.h"
#include "network/ServerTest.h"
#include "runtime/LoginEvents.h"
#include "runtime/NUserTypeLogic.h"
#include "userdata/queries/TableReload.h"
#include "userdata/shop/NUserIAPData.h"

namespace {

struct UserTypes : ServerTest {
    UserTypes() {
        SetRows("change_group_config", {{{"ID", "1"},
                                         {"CAN_CHANGE_GROUP_ID", "10011;10002"},
                                         {"PAY_CAN_CHANGE_GROUP_ID", "10010"},
                                         {"FOR_10011_NON_CHANGE_LEVEL", "3;x;4"}}});
        StartLogic();
    }
    void Begin(int group) {
        // Both groups have to be set before the logic is activated, because it picks the new group
        // as it wakes.
        user->SetAbTestGroup(group);
        NGameRuntime::Instance()->SetCurrentABTestGroup(group);
        const auto logic = NGameRuntime::Instance()->AddLogicInactive(NUserTypeLogic::StaticClass());
        logic->sceneObject().SetActive(true);
    }
};

}  // namespace

TEST_F(UserTypes, OldGroupsGoOnInOthers) {
    // Groups 5, 43, 42 and 51 are split between two successors, so either one is accepted. 82 and
    // 60 stay where they are.
    const struct {
        int old;
        std::vector<int> next;
    } cases[] = {{5, {0, 74}}, {43, {22, 75}}, {42, {41, 76}}, {51, {41, 76}}, {82, {82}}, {60, {60}}};
    for (const auto& [old, next] : cases) {
        Begin(old);
        const int group = user->abTestGroup();
        EXPECT_TRUE(Contains(next, group)) << old << " " << group;
        EXPECT_EQ(NGameRuntime::CurrentABTestGroup(), group);
        user->SetLevel(user->GetLevel() + 1);
        EXPECT_EQ(user->abTestGroup(), group) << "each half is drawn once";
    }
}

TEST_F(UserTypes, TheServersTagMovesAPlayerOnceAtALevelThatSuits) {
    Begin(70);
    user->SetLevel(3);
    server.Tell(R"(add get_user_tags {"tags":{"paid_forecast":"Paid_Forecast_WillPay"}})");
    LogIn();
    NGameRuntime::Instance()->SetHasLoggedIn(true);
    Send(LoginFinished::Create());
    Answers();
    EXPECT_EQ(user->UserServerTag(), "paid_forecast_willpay");
    user->SetLevel(4);
    // The tag is known since level 3, but 4 is excluded as well, so the move comes at 5.
    EXPECT_EQ(user->abTestGroup(), 70);
    Note<GroupTableReloaded>([](const auto&) { return "reloaded"; });
    user->SetLevel(5);
    EXPECT_EQ(user->abTestGroup(), 10011);
    // He has been moved once, so the group that was put off has no effect, and the tables are
    // reloaded a single time.
    user->SetSwitchToGroupLater(10002);
    user->SetLevel(6);
    EXPECT_EQ(user->abTestGroup(), 10011);
    EXPECT_EQ(Seen(), "reloaded ");
}

TEST_F(UserTypes, NobodyLosesWhatHeHasBought) {
    // The round without a purchase must come first, since the purchase stays in the save for the
    // next one. The mark of an earlier switch is cleared below because the first round sets it.
    for (const bool hasPaid : {false, true}) {
        Begin(60);
        user->SetUserTagGroupSwitched(false);
        user->SetSwitchToGroupLater(10002);
        // Brings the gems to exactly 500 whatever he had. The move takes them from a player who
        // has paid nothing and leaves them to one who has.
        user->ModifyGems(500 - user->GetGems(), false);
        if (hasPaid) user->iapData().BuyProduct(1, 100);
        Send(StoryContentFinishBi::Create(10100001));
        EXPECT_EQ(user->abTestGroup(), 10002);
        EXPECT_EQ(user->GetGems(), hasPaid ? 500 : 0);
    }
}
