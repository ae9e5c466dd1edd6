// What a season of the pass pays, and when.
#include "events/battlepass/BattlePassEvents.h"
#include "events/battlepass/BattlePassTrack.h"
#include "events/battlepass/NBattlePassHelper.h"
#include "events/battlepass/NBattlePassItem.h"
#include "events/battlepass/NBattlePassLogic.h"
#include "events/framework/CalenderEvents.h"
#include "events/framework/NActivityLogic.h"
#include "events/framework/NCalenderLogic.h"
#include "home/main/PopEvents.h"
#include "home/story/NIntroManager.h"
#include "runtime/LoginEvents.h"
#include "ui/GameDialogs.h"
#include "userdata/EnergyData.h"
#include "userdata/UserDataEvents.h"
#include "userdata/battlepass/NBattlePassData.h"

namespace {

// A player at level 40 in season 6, with the game's own tables, so the sums below come from its
// reward rows. The logics must be active before the season begins.
struct Season : GameDialogs {
    NBattlePassData& pass = user->battlePassData();
    Season() {
        NTableManager::ReloadTables("Tables", 0);
        for (const ClassInfo* logic :
             {&NActivityLogic::StaticClass(), &NCalenderLogic::StaticClass(), &NBattlePassLogic::StaticClass()})
            NGameRuntime::Instance()->AddLogicInactive(*logic)->sceneObject().SetActive(true);
        user->SetLevel(40);
        NBattlePassLogic::BeginSeason(6);
    }
    // Claims a reward from the free or the golden row. The callback answers during Send, and a
    // claim that is not answered counts as refused.
    static bool Claim(int level, bool isFree) {
        bool isClaimed = false;
        Send(ClaimBattlePassReward{
            .rewardLevel = level, .isFree = isFree, .callback = [&](bool is) { isClaimed = is; }});
        return isClaimed;
    }
    // Its time is over, and the player is at home again.
    void EndAndLogIn(int seconds = 86400 * 13) {
        Clock::Advance(seconds);
        NGameRuntime::Instance()->SetHasLoggedIn(true);
        Send(LoginFinished());
        Send(DyncTableGot::Create(JsonNode::Parse(R"({"calendar_client": []})")));
        Wait(1.5);
    }
    // Asks for the season's popup, which is where the unclaimed rewards are paid. The answer is
    // ignored, as the tests look at the gems and the top dialog.
    static void Pop() {
        Send(TryPopDialog{.eventType = PopEvent::battlepass_detail, .trigger = [](auto) {}, .holdQuene = [] {}});
    }
};

}  // namespace

TEST_F(Season, ItsPassOpensTheGoldenRowAndBringsMoreAtOnce) {
    pass.SetScore(NBattlePassHelper::GetScoreByLevel(5));
    EXPECT_TRUE(Claim(5, true));
    EXPECT_FALSE(Claim(5, true)) << "once";
    EXPECT_FALSE(Claim(5, false)) << "without the pass";
    const int gems = user->GetGems(), hearts = user->energyData().curValue();
    // The purchase itself brings 20 gems and 3 hearts. The golden reward of level 5 adds another
    // 20, which makes the 40 below.
    Send(BattlePassBuy());
    EXPECT_EQ(user->GetGems(), gems + 20);
    EXPECT_EQ(user->energyData().curValue(), hearts + 3);
    EXPECT_TRUE(Claim(5, false));
    EXPECT_EQ(user->GetGems(), gems + 40);
}

TEST_F(Season, ItsEndPaysOnceWhatNobodyFetched) {
    // Sets only the mark of the pass, without the gems and hearts of a purchase, so they do not
    // disturb the sum.
    pass.SetIsBoughtCredit(true);
    pass.SetScore(NBattlePassHelper::GetScoreByLevel(5));
    // With the golden reward already taken, the end owes only the free row: 10 gems and not 30.
    // The second Pop shows that paying also marks the rewards as claimed.
    ASSERT_TRUE(Claim(5, false));
    const int gems = user->GetGems();
    EndAndLogIn();
    Pop();
    EXPECT_EQ(user->GetGems(), gems + 10) << "those that everybody gets at level 5";
    EXPECT_EQ(ui->GetTop()->dialogName(), "Main_Reward_Common_Dialog");
    EXPECT_FALSE(NBattlePassHelper::HasRewardNotClaimed());
    Pop();
    EXPECT_EQ(user->GetGems(), gems + 10);
}

TEST_F(Season, APassThatIsBoughtOnItsLastEveningStillOpensTheGoldenRow) {
    pass.SetScore(NBattlePassHelper::GetScoreByLevel(5));
    // One minute is left when the pass is bought; the 120 seconds below then end a minute after
    // the season.
    Clock::Advance(NBattlePassHelper::ActivityCountDown() - 60);
    Send(BattlePassBuy());
    int ends = 0;
    NEventManager::Instance()->Listen<BattlePassEnd>([&](const auto&) { ++ends; });
    // Counted after the purchase, so its 20 gems are left out. The end pays 10 from the free row
    // and 20 from the golden one.
    const int gems = user->GetGems();
    EndAndLogIn(120);
    EXPECT_EQ(ends, 1) << "nothing offers the pass any more";
    Pop();
    EXPECT_EQ(user->GetGems(), gems + 30) << "both rows up to level 5";
    EXPECT_FALSE(NBattlePassHelper::HasRewardNotClaimed());
}

TEST_F(Season, ItsPacksBringThePassAndStars) {
    // Plays an accepted purchase, with the pack's id also serving as a transaction id, so the two
    // purchases differ.
    const auto buy = [](BattlePassPackType type) {
        const int pack = NBattlePassHelper::GetPackIapId(type);
        Send(UserAcceptIAP{.id = pack, .tranId = std::to_string(pack)});
        EXPECT_TRUE(NBattlePassHelper::IsPackBought(type));
    };
    const int stars = pass.score();
    // The packs are independent: one adds 500 to the score and leaves the golden row shut, the
    // other opens that row and leaves the score alone.
    buy(BattlePassPackType::Point);
    EXPECT_EQ(pass.score(), stars + 500);
    EXPECT_FALSE(pass.isBoughtCredit());
    buy(BattlePassPackType::BattlePass);
    EXPECT_TRUE(pass.isBoughtCredit());
    EXPECT_EQ(pass.score(), stars + 500);
}

TEST_F(Season, ItsLessonPointsAtTheFirstRewardHoweverFarThePlayerIs) {
    pass.SetScore(NBattlePassHelper::GetScoreByLevel(12));
    // Set before the dialog opens, so that the track starts at its beginning and not at level 12.
    // Only items near the visible part exist, so the missing item 12 proves where it stands. The
    // flag is shared and must be cleared again.
    NIntroManager::Instance()->IsIntroRunning = true;
    NBattlePassHelper::PushDialog("Main_Battle_Pass_Dialog");
    Wait(1);
    const auto track = ui->GetTop()->sceneObject().GetComponentInChildren<BattlePassTrack>();
    EXPECT_TRUE(track->ItemOf(0));
    EXPECT_FALSE(track->ItemOf(12));
    NIntroManager::Instance()->IsIntroRunning = false;
}
