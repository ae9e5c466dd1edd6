// What is sold around a level.
#include "ads/NAdLogic.h"
#include "engine/web/Network.h"
#include "events/shop/ShopEvents.h"
#include "events/shop/inlevel/NPackageExtendShowLogic.h"
#include "match3/levels/LevelTest.h"
#include "match3/levels/dialogs/NM3ContinueShowPackageRegion.h"
#include "match3/levels/dialogs/NM3GameContinueDialog.h"
#include "match3/levels/dialogs/NM3PregameDialog.h"
#include "match3/levels/dialogs/SamplePlay.h"
#include "tables/ShopTables.h"
#include "ui/PromptEvents.h"
#include "userdata/shop/NUserIAPData.h"

// The price of going on is 30 gems the first time, and 90 from the fourth time on.
TEST_F(LevelTest, WhoCantGoOnIsOfferedAPackOfHisSize) {
    // The gems lie at the edges of the price: 29 is one short of 30, and after three times 60
    // falls short of 90, which 90 itself just pays. An offer of 0 means that none is made.
    const struct {
        int level, gems, continues, ownedMoves, paid, offered;
    } cases[]{
        {30, 30, 0, 0, 0, 13},   // the cheapest with moves in it, which help at once
        {30, 29, 0, 1, 0, 0},    // he has some
        {30, 60, 3, 1, 0, 1},    // they help only the first time; then the cheapest with gems enough
        {30, 90, 3, 1, 0, 0},    // he can pay
        {30, 29, 0, 0, 14, 14},  // he has paid more before
        {10, 29, 0, 0, 0, 0},    // too early
    };
    const auto play = SamplePlay(30);
    for (const auto& [level, gems, continues, ownedMoves, paid, offered] : cases) {
        user->SetLevel(level);
        // Takes a difference, not a total: going from 30 gems to 29 passes -1. The boosters below
        // work the same way, so no row depends on the one before.
        user->ModifyGems(gems - user->GetGems(), true);
        play->ContinueTimes = continues;
        auto& boosters = user->m3UserData();
        boosters.AddBoosterCount("more_step", ownedMoves - boosters.GetBoosterCount("more_step"));
        if (paid) user->iapData().BuyProduct(paid, 1);
        const auto offer = NPackageExtendShowLogic::GetShowIapEx(*play);
        EXPECT_EQ(offer ? offer->IapEntry->Id : 0, offered) << level << " " << gems << " " << continues;
        // The purchase has to go again, or the later rows would be judged as those of a player who
        // has paid for pack 14.
        if (paid) user->iapData().RemoveProductBuyInfo(paid);
    }
}

TEST_F(LevelTest, MovesThatWerePaidAsTheirOfferEndedHelpAtOnce) {
    StartLogic<NPackageExtendShowLogic>();
    user->SetLevel(30);
    // Without gems he can't pay for going on, which is what brings up the offer.
    user->ModifyGems(-user->GetGems(), true);
    const auto dialog = ui->PushDialog<NM3GameContinueDialog>("Game_Continue_Dialog");
    dialog->Init(SamplePlay(30), [] {});
    const auto offer = dialog->sceneObject().GetComponentInChildren<NM3ContinueShowPackageRegion>();
    ASSERT_TRUE(offer);
    // He has no moves of his own yet, so there is nothing to use.
    EXPECT_FALSE(FindBelow(dialog->sceneObject(), "use"));
    // The offer goes while its payment is still under way. The dialog itself has to react to the
    // purchase, as the region that showed it can't any more.
    offer->sceneObject().DestroyNow();
    user->m3UserData().AddBoosterCount("more_step", 1);
    // 13 is the cheapest pack with moves. They are credited first, so the dialog finds them when
    // it hears of the purchase.
    Send(IAP_PurchaseSuccessFinal::Create(13, 0));
    EXPECT_TRUE(FindBelow(dialog->sceneObject(), "use"));
}

// Of boosters that he lacks the player can buy some on the spot, and takes one along at once.
TEST_F(LevelTest, BoostersAreBoughtBeforeALevel) {
    user->SetLevel(12);
    auto& owned = user->m3UserData();
    owned.UnlockBooster("pre_line_erase");
    user->ModifyGems(1000, true);
    ui->PushDialog<NM3PregameDialog>("Game_Start_Dialog")->Init(NGameMode::NORMAL, 12, 0);
    Wait(3);
    // He owns none of it, so this tap leads to the purchase instead of choosing it.
    Tap("pre_line_erase");
    Wait(1);
    Tap("bundle");
    Wait(1);
    // The one that is taken along is chosen but not spent, so all three are still counted.
    EXPECT_EQ(owned.GetBoosterCount("pre_line_erase"), 3);
    EXPECT_LT(user->GetGems(), 1000);

    Note<ErasePlayLevel>([](const auto& event) { return std::to_string(event.usedItems.size()); });
    Tap("play");
    // Going back after the first tap must neither stop the start nor allow a second one: a single
    // level begins, with the one booster that the purchase has chosen.
    PressBack();
    Tap("play");
    Wait(1);
    EXPECT_EQ(Seen(), "1 ");
}

TEST_F(LevelTest, WithoutEnergyNoLevelBegins) {
    user->energyData().DecreaseEnergy(5);
    Note<ErasePlayLevel>([](const auto&) { return "plays"; });
    // Both notes fill the same list, so a level that began all the same would show up beside the
    // question for energy.
    Note<ShowEnergyDialog>([](const auto&) { return "asks for energy"; });
    ui->PushDialog<NM3PregameDialog>("Game_Start_Dialog")->Init(NGameMode::NORMAL, 12, 0);
    Wait(1);
    Tap("play");
    Wait(1);
    EXPECT_EQ(Seen(), "asks for energy ");
    EXPECT_FALSE(ui->FindDialogByName("Game_Start_Dialog"));
}

TEST_F(LevelTest, SoManyVideosADayGiveBoosters) {
    Network::SetReachability(NetworkReachability::LocalNetwork);
    StartLogic<NAdLogic>();
    Note<PromptShowTip>([](const auto& event) { return event.text; });
    const auto watch = [&] {
        // Tells three results apart: none if the callback was never called, an empty text if it
        // came without a booster, else the booster's name.
        std::string won = "none";
        Send(EraseTryPlayWithVideo::Create(true,
                                           [&](const auto& booster) { won = booster ? booster->boosterName : ""; }));
        Wait(1);
        return won;
    };
    user->SetLevel(13);
    EXPECT_EQ(watch(), "");  // too early
    user->SetLevel(14);
    // Level 14 is the first that allows videos, and three of them a day bring a booster. The
    // fourth is refused.
    for (int i = 0; i < 3; ++i) EXPECT_TRUE(watch().starts_with("pre_"));
    EXPECT_EQ(watch(), "");
    // One tip for the level that was too early, one for the fourth video.
    EXPECT_EQ(Seen(), "TID_UI_NO_VIDEO TID_UI_NO_VIDEO ");
    // A day later the count starts again.
    Clock::Advance(24 * 3600);
    EXPECT_TRUE(watch().starts_with("pre_"));
    // The reachability is static and would otherwise carry over into later tests.
    Network::SetReachability({});
}
