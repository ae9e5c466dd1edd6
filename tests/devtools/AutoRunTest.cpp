// The game that plays itself: what its play tests don't see. tests/play/autorun.play plays.
#include <memory>

#include "ads/NAdLogic.h"
#include "devtools/NAutoRunLogic.h"
#include "engine/device/DesktopSdk.h"
#include "match3/levels/LevelEvents.h"
#include "ui/GameDialogs.h"
#include "userdata/ads/NAdData.h"

namespace {

struct AutoRun : GameDialogs {};

}  // namespace

TEST_F(AutoRun, NoAdHoldsItUp) {
    NTableManager::ReloadTables("Tables", 0);
    user->SetLevel(50);
    user->AdData().OnShowRemoveAdGuide();
    StartLogic<NAdLogic>();
    for (int i = 0; i < 5; ++i) Send(EraseStartGame());
    const auto showsAd = [&] {
        const auto goesOn = std::make_shared<bool>(false);  // an ad calls when it is over
        Send(NGA_ShowInterstitial::Create("level_failed", [goesOn] { *goesOn = true; }));
        return !*goesOn;
    };
    NAutoRunLogic::Toggle();
    EXPECT_FALSE(showsAd());
    NAutoRunLogic::Toggle();
    EXPECT_TRUE(showsAd());
    Wait(0.2);
}
