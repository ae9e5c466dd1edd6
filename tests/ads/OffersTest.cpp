// Offers against ads: the film in place of the first one, and the packs behind it.
#include "ads/NAdLogic.h"
#include "engine/ui/FilmPlayer.h"
#include "events/shop/ShopEvents.h"
#include "home/main/PopEvents.h"
#include "match3/levels/LevelEvents.h"
#include "ui/GameDialogs.h"
#include "userdata/ads/NAdData.h"

namespace {

// Starts at level 50 like the tests of ads between levels, but with the guide not yet shown, so
// the first chance for an ad goes to the film.
struct Offers : GameDialogs {
    Offers() {
        NTableManager::ReloadTables("Tables", 0);
        user->SetLevel(50);
        StartLogic<NAdLogic>();
        // Holds what the last PauseMusic event said.
        NEventManager::Instance()->Listen<PauseMusic>([this](const auto& event) { isMusicPaused = event.pause; });
        // More starts than the five an ad needs, so a refusal in these tests has another cause.
        for (int i = 0; i < 9; ++i) Send(EraseStartGame());
    }
    // Whether an ad came behind a won level.
    bool HasAd() {
        // If the callback has not run when Send returns, an ad holds it back.
        bool goesOn = false;
        Send(NGA_ShowInterstitial::Create("level_complete", [&] { goesOn = true; }));
        const bool hasAd = !goesOn;
        Wait(0.2);
        Clock::Advance(3);
        return hasAd;
    }
    // Returns an empty Ref when nothing is offered. The trigger writes to a local variable, so it
    // has to run before Send returns.
    Ref<NGameDialogBase> Pop(PopEvent what) {
        Ref<NGameDialogBase> shown;
        Send(TryPopDialog{.eventType = what, .trigger = [&](auto dialog) { shown = dialog; }, .holdQuene = [] {}});
        return shown;
    }
    void EndPops() { Send(PopEnterOrExitCondition::Create(PopCondition::m3_pass, false)); }
    std::string Top() const { return ui->GetTop() ? ui->GetTop()->dialogName() : ""; }

    bool isMusicPaused = false;
};

}  // namespace

TEST_F(Offers, TheFilmComesOnceInPlaceOfAnAdAndLeadsToPacks) {
    // This refused request has to come first: it is what makes the film due.
    EXPECT_FALSE(HasAd());
    EXPECT_FALSE(Pop(PopEvent::remove_ads_pack_pop));
    const auto film = Pop(PopEvent::remove_ad_guide);
    ASSERT_TRUE(film);
    EndPops();
    Wait(1);
    EXPECT_TRUE(isMusicPaused);
    Tap("packs");
    EXPECT_EQ(Top(), "Main_Remove_Ad_New_Dialog");
    EXPECT_FALSE(isMusicPaused);
    // Twelve seconds would be enough for the film to end, as they are further down, but under the
    // packs it stands still.
    Wait(12);
    EXPECT_EQ(Top(), "Main_Remove_Ad_New_Dialog") << "the film waits";
    ui->GetTop()->OnClose();
    Wait(1);
    EXPECT_EQ(Top(), "Main_Remove_Ad_Guide_Dialog");
    Wait(12);
    EXPECT_EQ(Top(), "Main_Remove_Ad_New_Dialog") << "it has ended";
    // The Ref has turned empty, so the dialog is gone and not just covered.
    EXPECT_FALSE(film);
    EXPECT_FALSE(isMusicPaused);
    ui->GetTop()->OnClose();
    Wait(1);

    EXPECT_TRUE(HasAd());
    EXPECT_FALSE(Pop(PopEvent::remove_ad_guide));
    EXPECT_FALSE(Pop(PopEvent::remove_ads_pack_pop)) << "he has just seen them";
    // After a week the packs may come again, since an ad was shown before. After the second week
    // no ad has come in between, so they stay away.
    Clock::Advance(7 * 24 * 3600);
    EXPECT_TRUE(Pop(PopEvent::remove_ads_pack_pop));
    EndPops();
    Clock::Advance(7 * 24 * 3600);
    EXPECT_FALSE(Pop(PopEvent::remove_ads_pack_pop)) << "only behind an ad";
}

TEST_F(Offers, APurchaseEndsTheFilmAndAllAds) {
    // The answer does not matter; the request gives the film its turn.
    HasAd();
    ASSERT_TRUE(Pop(PopEvent::remove_ad_guide));
    Wait(1);
    Tap("packs");
    Wait(1);
    Tap("buy");
    // The purchase has to close both the packs and the film that waits below them.
    Wait(2);
    EXPECT_FALSE(ui->FindDialogByName("Main_Remove_Ad_Guide_Dialog"));
    EXPECT_FALSE(ui->FindDialogByName("Main_Remove_Ad_New_Dialog"));
    EXPECT_EQ(Top(), "Main_Purchase_Success_Ads_Dialog");
    EXPECT_FALSE(isMusicPaused);
    EXPECT_TRUE(user->IsAdFree());
    EXPECT_FALSE(HasAd());
}

TEST_F(Offers, LeavingTheFilmBringsTheMusicBack) {
    HasAd();
    ASSERT_TRUE(Pop(PopEvent::remove_ad_guide));
    Wait(1);
    EXPECT_TRUE(isMusicPaused);
    PressBack();
    Wait(1);
    EXPECT_EQ(Top(), "");
    EXPECT_FALSE(isMusicPaused);
}

TEST_F(Offers, InOlderRulesComeAtHomeBehindAnAd) {
    SetRows("feature", {{{"ID", "1"}}});
    for (int i = 0; i < 3; ++i) EXPECT_FALSE(HasAd()) << "the first chances of a day are spared";
    ui->PushDialog("Main_Dialog");
    Wait(1);
    EXPECT_TRUE(HasAd());
    Wait(1);
    EXPECT_EQ(Top(), "Main_Dialog") << "the first ad only begins the wait";
    Clock::Advance(8 * 24 * 3600);
    // Eight days later it is a new day, so three chances are spared again before the ad that
    // brings the dialog.
    for (int i = 0; i < 3; ++i) HasAd();
    EXPECT_TRUE(HasAd());
    Wait(1);
    EXPECT_EQ(Top(), "Main_Remove_Ad_Dialog");
}
