// Ads between levels: when one may come, and that whoever waits for its end always goes on.
#include "ads/NAdLogic.h"
#include "engine/device/DesktopSdk.h"
#include "match3/levels/LevelEvents.h"
#include "match3/model/NEraseMapExtraData.h"
#include "match3/model/NEraseRuntimeData.h"
#include "ui/GameDialogs.h"
#include "userdata/EnergyData.h"
#include "userdata/ads/NAdData.h"

namespace {

// Drives the ad logic with events alone: level starts go in through Play, requests for an ad
// through Finish. Each test starts at level 50 with the guide already shown, so the first chance
// is not given away to it.
struct Interstitials : GameDialogs {
    Interstitials() {
        NTableManager::ReloadTables("Tables", 0);
        user->SetLevel(50);                    // not new any more; a slow pace
        user->AdData().OnShowRemoveAdGuide();  // which comes in place of the first one
        StartLogic<NAdLogic>();
        // Finish searches the recorded SDK calls, so it needs recording switched on.
        DesktopSdk::Get().isRecording = true;
    }
    void Play(int levels) {
        for (int i = 0; i < levels; ++i) Send(EraseStartGame());
    }
    // Whether an ad came before the game went on.
    bool Finish(const char* slot = "level_complete", const std::shared_ptr<NEraseRuntimeData>& play = {}) {
        // The callback tells the two cases apart: without an ad it has run by the time Send
        // returns, with an ad it is still waiting.
        bool goesOn = false;
        // Calls of earlier requests would otherwise count as an ad for this one.
        DesktopSdk::Get().calls.clear();
        Send(NGA_ShowInterstitial::Create(
            slot, [&] { goesOn = true; }, play));
        const bool hasAd = !goesOn;
        Wait(0.2);
        // With or without an ad, the game must have gone on by now.
        EXPECT_TRUE(goesOn);
        // The SDK must have been asked for this very slot exactly when the callback had to wait.
        EXPECT_EQ(hasAd, std::ranges::any_of(DesktopSdk::Get().calls, [slot](const std::string& call) {
                      return call.starts_with(Format("AdWrapper.showInterstitial({0}", slot));
                  }));
        Clock::Advance(3);
        return hasAd;
    }
};

}  // namespace

TEST_F(Interstitials, LevelsAndTimeLieBetweenTwo) {
    // Four starts are too few, the fifth brings the ad. After it five more starts do not help
    // until 15 minutes have passed as well, and then 15 minutes with four starts are again one
    // start short.
    Play(4);
    EXPECT_FALSE(Finish()) << "he has just come";
    Play(1);
    EXPECT_TRUE(Finish());
    Play(5);
    EXPECT_FALSE(Finish());
    Clock::Advance(15 * 60);
    EXPECT_TRUE(Finish());
    Clock::Advance(15 * 60);
    Play(4);
    EXPECT_FALSE(Finish("level_failed"));
    Play(1);
    EXPECT_TRUE(Finish("level_failed"));
}

TEST_F(Interstitials, NoneComesToWhoHasPaidOrHasNoHeartLeft) {
    // These five starts serve all three requests below: a refused request does not use them up.
    Play(5);
    user->energyData().DecreaseEnergy(user->energyData().curValue());
    EXPECT_FALSE(Finish());
    user->energyData().IncreaseEnergy(1, false);
    user->IncreaseNoAdsTime(600);
    EXPECT_FALSE(Finish());
    // One second more than the 600 that were granted.
    Clock::Advance(601);
    Wait(1.1);
    EXPECT_TRUE(Finish());
}

TEST_F(Interstitials, NoneComesToWhoHasDoneSomethingForTheLevel) {
    Play(5);
    const auto extra = std::make_shared<NEraseMapExtraData>();
    const auto play =
        std::make_shared<NEraseRuntimeData>(1, NEraseRuntimeData::Pages(), std::vector<ReplaceBooster>(), extra);
    // Sets one mark, asks for an ad and clears the mark again, so that each check stands for its
    // own mark. The marks are changed through extra, which play was built with.
    const auto isSpared = [&](auto& mark) {
        mark = 1;
        const bool hasAd = Finish("level_complete", play);
        mark = 0;
        return !hasAd;
    };
    EXPECT_TRUE(isSpared(extra->UsePaidAddStep));
    EXPECT_TRUE(isSpared(extra->WatchRvAddStepCount));
    EXPECT_TRUE(isSpared(extra->LevelWinClicShare));
    EXPECT_TRUE(isSpared(extra->UseInventoryPreBoosterCount));
    // With all marks cleared the ad comes, so the refusals above were not for want of level
    // starts.
    EXPECT_TRUE(Finish("level_complete", play));
}

TEST_F(Interstitials, InOlderRulesTheFirstChancesOfADayAndNewPlayersAreSpared) {
    SetRows("feature", {{{"ID", "1"}}});
    // Three requests use up the spared chances of the day, whatever their slot. No level is
    // started in this test, so starts do not matter here.
    for (const char* slot : {"level_failed", "switch_room", "level_complete"}) EXPECT_FALSE(Finish(slot));
    EXPECT_TRUE(Finish("level_failed"));
    EXPECT_FALSE(Finish("level_failed")) << "one is enough for a while";
    EXPECT_TRUE(Finish("level_complete"));
    EXPECT_TRUE(Finish("level_failed")) << "a won level has ended that";
    EXPECT_TRUE(Finish("switch_room"));
    EXPECT_FALSE(Finish("switch_room"));
    user->SetLevel(40);
    EXPECT_FALSE(Finish("level_failed"));
    EXPECT_TRUE(Finish("level_complete"));
    EXPECT_FALSE(Finish("level_complete"));
    // At level 40 a won level has its ad at once, the next one only after these 900 seconds.
    Clock::Advance(900);
    EXPECT_TRUE(Finish("level_complete"));
    user->SetLevel(50);
    Clock::Advance(24 * 3600);
    EXPECT_FALSE(Finish("level_complete")) << "another day has begun";
}

TEST_F(Interstitials, OneThatCannotOpenHoldsNobody) {
    Play(5);
    bool goesOn = false;
    Send(NGA_ShowInterstitial::Create("level_complete", [&] { goesOn = true; }));
    // The ad reports that it did not open. Nothing waits here, so the callback has to run while
    // this event is being sent.
    Send(NAdInterShowEvent::Create(false, "level_complete", ""));
    EXPECT_TRUE(goesOn);
    EXPECT_FALSE(NAdLogic::ShowingAd);
    // Makes the next ad due again; otherwise the callback would run simply because the request was
    // refused, and the throwing SDK would never be reached.
    Clock::Advance(1000);
    Play(5);
    DesktopSdk::Get().On("AdWrapper.showInterstitial", [](auto&) { throw std::runtime_error("no SDK"); });
    goesOn = false;
    Send(NGA_ShowInterstitial::Create("level_complete", [&] { goesOn = true; }));
    EXPECT_TRUE(goesOn);
    EXPECT_FALSE(NAdLogic::ShowingAd);
}
