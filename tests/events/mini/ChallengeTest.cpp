// The weekly challenge: its path, its stock of moves, and the room behind its first chest.
#include "core/time/NTimeUtils.h"
#include "events/framework/CalenderEvents.h"
#include "events/framework/NActivityLogic.h"
#include "events/framework/NCalenderLogic.h"
#include "events/mini/challenge/NChallengeHelper.h"
#include "events/mini/challenge/NChallengeLogic.h"
#include "events/rewards/chests/ChestEvents.h"
#include "home/rooms/NOwnedHousesData.h"
#include "match3/levels/LevelEvents.h"
#include "runtime/LoginEvents.h"
#include "tables/ConfigTables.h"
#include "tables/HomeTables.h"
#include "ui/GameDialogs.h"
#include "userdata/mini/NBeginnerEventData.h"

namespace {

// Sets up a running sample of the challenge and drives it from both ends: a test writes position
// and moves straight into the record, sends the game's own events, and reads the outcome from the
// record, the helper or the map. The record is a reference into the user's data, so what a test
// sets is what the logic works on. The logic has to be started before BeginSample can be called on
// it, and the new-run mark is taken off last.
struct Challenge : GameDialogs {
    Challenge() {
        NTableManager::ReloadTables("Tables", 0);
        user->SetLevel(60);
        StartLogic<NChallengeLogic>();
        NGameRuntime::GetLogic<NChallengeLogic>()->BeginSample();
        record.SetIsNew(false);
    }
    NUserChallengeData& record = user->challengeData();
};

}  // namespace

// Positions count stages and chests alike, from 0, with a chest in each sixth place. Position 6
// has one chest behind it, so 6 - 1 = 5 stages are won and the sixth is next; position 17 is the
// third chest, after 17 - 2 = 15 stages.
TEST_F(Challenge, AChestFollowsEachFiveStages) {
    using enum NChallengeNode::NodeType;
    const auto& nodes = NChallengeHelper::GetNodeList();
    // Fifteen stages and three chests make 18 nodes, so position 18 below is one past the list and
    // has to give END instead of reading beyond it.
    ASSERT_EQ(nodes.size(), 18u);
    struct {
        int position;
        NChallengeNode::NodeType type;
        int id, won;
    } const places[] = {
        {0, LEVEL, 1, 0}, {5, GIFT_BOX, 1, 5}, {6, LEVEL, 6, 5}, {17, GIFT_BOX, 3, 15}, {18, END, 0, 15}};
    for (const auto& [position, type, id, won] : places) {
        record.SetPosition(position);
        const auto here = NChallengeHelper::GetCurrentNode();
        EXPECT_EQ(here.type, type) << position;
        EXPECT_EQ(here.id, id) << position;
        EXPECT_EQ(NChallengeHelper::GetCurrentStageId(), won) << position;
    }
}

TEST_F(Challenge, MovesComeBackOnceTheyAreSpentUntilTheLastStages) {
    record.SetStepLeft(4);
    // The price is higher than the stock: 4 of the 9 moves are taken, the rest is dropped, and
    // stepUsed counts what was really paid.
    Send(ChallengeCostStep::Create(9));
    EXPECT_EQ(record.stepLeft(), 0);
    EXPECT_EQ(record.stepUsed(), 4);
    EXPECT_TRUE(record.isInRecovery());
    EXPECT_TRUE(NChallengeLogic::CanChallengeContinue());

    record.RecoveryStep(3);
    record.SetPosition(11);  // ten stages are won
    // This spends the three moves that came back. With ten stages won an empty stock no longer
    // starts a recovery, so the run cannot go on.
    Send(ChallengeCostStep::Create(3));
    EXPECT_FALSE(record.isInRecovery());
    EXPECT_FALSE(NChallengeLogic::CanChallengeContinue());
}

TEST_F(Challenge, TheFirstChestBringsMovesAndOpensTheAttic) {
    record.SetPosition(5);
    const int moves = record.stepLeft();
    // The player stands at chest 1, so the news of chest 2 must not move him.
    Send(ChallengeChestOpened::Create(2));  // another one
    EXPECT_EQ(record.position(), 5);
    Send(ChallengeChestOpened::Create(1));
    EXPECT_EQ(record.position(), 6);
    EXPECT_GT(record.stepLeft(), moves);
    EXPECT_TRUE(NChallengeHelper::isRoomUnlock());
}

TEST_F(Challenge, AChestOutlivesItsRun) {
    user->beginnerEventData().DebugFinish();  // else it would have its place
    // The record belongs to a run older than the one in the calendar below, and it stands on an
    // unopened chest. That chest is what keeps the old run settling instead of giving way at once.
    record.SetId(20231106);
    record.SetPosition(5);
    StartLogic<NActivityLogic>();
    StartLogic<NCalenderLogic>();
    NGameRuntime::Instance()->SetHasLoggedIn(true);
    Send(LoginFinished());
    Send(DyncTableGot::Create(JsonNode::Parse(R"({"calendar_client":[{"event":9,"start":20231113,"end":20231117}]})")));
    Wait(2);
    const auto& logic = *NGameRuntime::GetLogic<NChallengeLogic>();
    EXPECT_FALSE(logic.IsEventRunning());
    EXPECT_TRUE(logic.IsEventSettling());
    EXPECT_EQ(record.position(), 5);
    Send(ChallengeChestOpened::Create(1));
    // Opening the chest comes first, then the release of the bundle; after both the waiting run
    // takes over, with its start date as id and the path back at 0.
    Send(ChallengUnloadBundle());
    EXPECT_TRUE(logic.IsEventRunning()) << "the next one had waited";
    EXPECT_EQ(record.id(), 20231113);
    EXPECT_EQ(record.position(), 0);
}

TEST_F(Challenge, WhoBeginsAnewDoesSoOnce) {
    record.SetPosition(3);
    record.SetStepLeft(7);
    Send(ChallengeReset());
    EXPECT_EQ(record.position(), 0);
    EXPECT_EQ(record.stepLeft(), NGameRuntime::GameConfig()->WeeklyChStartMoves);
    // The player is moved forward again so that a second reset would show; the position has to
    // stay at 3.
    record.SetPosition(3);
    Send(ChallengeReset());
    EXPECT_EQ(record.position(), 3);
}

TEST_F(Challenge, AnOpenedChestStaysOpenOnTheMap) {
    record.SetPosition(4);
    Send(EnterChallenge());
    Wait(2);
    // The same object is kept for the whole test, so the chest has to change its look in place and
    // not be replaced by another one.
    const auto chest = FindBelow(ui->GetTop()->sceneObject(), "chest(Clone)");
    ASSERT_TRUE(chest && FindBelow(*chest, "closed"));
    // Position 4 is the fifth stage, hence the 5; winning it brings the player to the chest.
    Send(ChallengeM3Success::Create(5));
    Wait(4);
    EXPECT_TRUE(FindBelow(*chest, "ready"));
    Send(ChallengeChestOpened::Create(1));
    // The event before this one moves the record on; this one gives the map the reason for the
    // move.
    Send(ChallengePositionChanged::Create(NChallengeChangePositionReason::GIFT_OPEN));
    Wait(4);
    EXPECT_TRUE(FindBelow(*chest, "open"));
}
