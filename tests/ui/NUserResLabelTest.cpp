/*
 * Tests the labels that show coins and energy, and what makes them lag behind the user data. A
 * pause event keeps back a change, an anim event makes the labels count to the new value, and a
 * living Payout keeps its amount out of the label until it is given up. The last tests look up the
 * label a flight should aim at and check how the times of the energy are written.
 */
#include "GameDialogs.h"
#include "engine/TestFolder.h"
#include "engine/ui/Text.h"
#include "ui/ResourceEvents.h"
#include "ui/counters/FindResLabel.h"
#include "ui/counters/NUserEnergyComp.h"
#include "userdata/EnergyData.h"
#include "userdata/Payout.h"

namespace {

struct Counters : GameDialogs {
    // Puts a text with the label beside it on the content layer and waits a moment, so that the
    // label has written its first value. Returns the text, because the tests compare what the
    // player reads.
    template <class Label>
    Ref<Text> Show() {
        SceneObject& object = SceneObject::Create("label", &*ui->ContentLayer());
        auto& text = object.AddComponent<Text>();
        object.AddComponent<Label>();
        Wait(0.04);
        return &text;
    }
    template <class T>
    static void Tell(const T& event) {
        NEventManager::Instance()->Send(event);
    }
};

}  // namespace

TEST_F(Counters, APauseKeepsBackOneChange) {
    user->SetCoins(10);
    const auto coins = Show<NUserCoinLabel>();
    EXPECT_EQ(coins->GetText(), "10");
    Tell(UserResSyncPause::Create(ItemType::GEM));  // of others
    user->SetCoins(20);
    EXPECT_EQ(coins->GetText(), "20");
    Tell(UserResSyncPause::Create(ItemType::COIN));
    // Two pauses do not add up: the change to 30 is kept back, and the next one, to 40, shows at
    // once.
    Tell(UserResSyncPause::Create(ItemType::COIN));
    user->SetCoins(30);
    EXPECT_EQ(coins->GetText(), "20");
    user->SetCoins(40);
    EXPECT_EQ(coins->GetText(), "40");
}

TEST_F(Counters, CountToTheNewValueEachByItself) {
    user->SetCoins(100);
    const auto one = Show<NUserCoinLabel>(), two = Show<NUserCoinLabel>();
    Tell(UserResSyncAnim::Create(ItemType::COIN, false));
    user->SetCoins(200);
    // Both labels must be on their way here, strictly between 100 and 200. If the first one used
    // up the request, the other would already show 200.
    Wait(0.4);
    for (const auto& label : {one, two}) {
        int shown = 0;
        ASSERT_TRUE(ParseNumber(label->GetText(), shown));
        EXPECT_GT(shown, 100);
        EXPECT_LT(shown, 200);
    }
    // This comes while both still count towards 200. The wait proves that the old count does not
    // write over 150 later.
    user->SetCoins(150);  // at once: nobody asked for counting
    Wait(1);
    EXPECT_EQ(one->GetText(), "150");
    EXPECT_EQ(two->GetText(), "150");
}

TEST_F(Counters, AllCountUpWhenARewardLands) {
    user->SetCoins(100);
    const auto one = Show<NUserCoinLabel>(), two = Show<NUserCoinLabel>();
    Tell(UserResSyncPause::Create(ItemType::COIN));
    user->SetCoins(200);
    // Here the event follows the change that the pause kept back, and the count starts from the
    // old value, so right after it both labels still read 100.
    Tell(UserResSyncAnim::Create(ItemType::COIN));
    EXPECT_EQ(one->GetText() + two->GetText(), "100100");
    Wait(1);
    EXPECT_EQ(one->GetText() + two->GetText(), "200200");
    user->SetCoins(150);  // is paid at once
    EXPECT_EQ(one->GetText() + two->GetText(), "150150");
}

TEST_F(Counters, WhoSpendsWhatStillFliesHasNotLessThanNothing) {
    NTableManager::ReloadTables("Tables", 0);
    user->SetCoins(100);
    const auto coins = Show<NUserCoinLabel>();
    Payout reward = Payout::Grant(ItemType::COIN, 500, "test");
    // The 500 coins of the reward have not landed, so the label would come to 300 - 500 = -200 and
    // stops at 0.
    user->SetCoins(300);
    EXPECT_EQ(coins->GetText(), "0");
    // Giving up the payout counts as its landing, and the label moves on to the real 300.
    reward = {};
    Wait(1);
    EXPECT_EQ(coins->GetText(), "300");
}

TEST_F(Counters, UnlimitedHeartsShowOnceTheyHaveLanded) {
    NTableManager::ReloadTables("Tables", 0);
    const TestFolder folder;
    files::Write(folder.path + "/counter.xml", "<Object> <Energy/> </Object>");
    // The template lies in a folder of this test, which the assets must know before Instantiate
    // looks for "counter".
    Assets::UseGame({folder.path});
    const auto counter = Template::Instantiate("counter", &*ui->ContentLayer());
    Wait(0.04);
    Payout reward = Payout::Grant(ItemType::UNLIMITED_ENERGY, 600, "test");
    EXPECT_TRUE(FindBelow(*counter, "count"));
    reward = {};
    Wait(0.6);
    EXPECT_FALSE(FindBelow(*counter, "count"));
}

TEST_F(Counters, TheOneOnTopIsMeant) {
    Show<NUserCoinLabel>();
    // Made later on the same layer, so it lies above the first one and is the one to be found.
    // Without a gem label the search gives null.
    const auto upper = Show<NUserCoinLabel>();
    EXPECT_EQ(&FindResLabel::GetTargetByFlyType(ItemType::COIN)->sceneObject(), &upper->sceneObject());
    EXPECT_FALSE(FindResLabel::GetTargetByFlyType<NUserGemLabel>());
}

TEST_F(Counters, WriteTheTimesOfTheEnergy) {
    SceneObject& object = SceneObject::Create("time", &*ui->ContentLayer());
    const Ref<Text> text = &object.AddComponent<Text>();
    // First takes off more seconds than an earlier case can have left, so that each case starts
    // from nothing instead of adding to the last.
    const auto unlimited = [&](int seconds) {
        user->energyData().DecreaseUnlimitedTimeStamp(1000000);
        user->energyData().IncreaseUnlimitedTimeStamp(seconds);
        NEnergyTimeFormatUtils::UpdateUnlimitedRemainTime(text);
        return text->GetText();
    };
    // 6000 * 60 = 360000 seconds are 100 hours, written as hours and minutes. 61 * 60 + 5 = 3665
    // seconds are 1 hour, 1 minute and 5 seconds, written with the seconds.
    EXPECT_EQ(unlimited(6000 * 60), "100 : 00");
    EXPECT_EQ(unlimited(61 * 60 + 5), "01 : 01 : 05");
    EXPECT_EQ(unlimited(59), "00 : 00 : 59");

    user->energyData().DecreaseEnergy(1);
    // One second later 09 : 59 is left, so a point takes 600 seconds. Another 700 go past that,
    // and the text stops at zero instead of turning negative.
    Clock::Advance(1);
    NEnergyTimeFormatUtils::UpdateHeartCdTime(text);
    EXPECT_EQ(text->GetText(), "09 : 59");
    Clock::Advance(700);  // the next point is due, and nobody has taken it yet
    NEnergyTimeFormatUtils::UpdateHeartCdTime(text);
    EXPECT_EQ(text->GetText(), "00 : 00");
}
