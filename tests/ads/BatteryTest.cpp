// The battery: five videos, a finale once a day, and nothing lost when its dialog closes.
#include "ads/AdsBattery.h"
#include "ads/NAdLogic.h"
#include "engine/web/Network.h"
#include "match3/model/NM3UserData.h"
#include "tables/ItemTables.h"
#include "ui/GameDialogs.h"

namespace {

// Sets up a player at level 30 with a network and a running ad logic, then plays the battery
// through its dialog. Watch opens the dialog if no other is on top and sees one video through.
// Rainbows counts the booster that the finale adds, so the test can compare it before and after
// collecting.
struct Battery : GameDialogs {
    Battery() {
        NTableManager::ReloadTables("Tables", 0);
        Network::SetReachability(NetworkReachability::LocalNetwork);
        user->SetLevel(30);
        StartLogic<NAdLogic>();
        GoTo(15, 9);  // it takes half a day
        Wait(1.1);
    }
    void Watch() {
        if (!ui->GetTop()) ui->PushDialog("Main_Ads_Booster_Dialog");
        Wait(1);
        Tap("watch");
        Wait(4);
    }
    int Rainbows() const { return user->m3UserData().GetBoosterCount("pre_color_erase"); }
};

}  // namespace

TEST_F(Battery, FillsAndOpensOnceADay) {
    ASSERT_TRUE(AdsBattery::IsOpen());
    for (int i = 0; i < AdsBattery::cells; ++i) {
        EXPECT_EQ(AdsBattery::Level(), i);
        Watch();
        // The video that fills the battery is left out, since no countdown follows it.
        if (i < AdsBattery::cells - 1) EXPECT_GT(AdsBattery::CountDown(), 0);
        Clock::Advance(3600);
    }
    EXPECT_FALSE(ui->GetTop()) << "a full one goes by itself";
    EXPECT_EQ(AdsBattery::CountDown(), 0);
    Watch();
    EXPECT_EQ(AdsBattery::Level(), AdsBattery::finale);

    // Closes the dialog without collecting; the reward must still be there when it opens again.
    ui->GetTop()->OnClose();
    Wait(1);
    EXPECT_TRUE(AdsBattery::IsOpen()) << "the last rewards wait for him";
    const int rainbows = Rainbows();
    ui->PushDialog("Main_Ads_Booster_Dialog");
    Wait(1);
    Tap("collect");
    Wait(1);
    EXPECT_EQ(Rainbows(), rainbows + 1);
    EXPECT_FALSE(AdsBattery::IsOpen());
    // A second take on the same day must add nothing.
    AdsBattery::TakeFinale({{}, {}});
    EXPECT_EQ(Rainbows(), rainbows + 1);

    Clock::Advance(24 * 3600);
    EXPECT_EQ(AdsBattery::Level(), 0);
    EXPECT_TRUE(AdsBattery::IsOpen());
}
