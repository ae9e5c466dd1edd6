// Videos that bring something: how many there are, what they bring, and when their button is shown.
#include "ads/NAdLogic.h"
#include "ads/NGemVideoIcon.h"
#include "ads/NRvComp.h"
#include "ads/RvTypeBase.h"
#include "engine/device/Clock.h"
#include "engine/device/DesktopSdk.h"
#include "engine/web/Network.h"
#include "home/rooms/NOwnedHousesData.h"
#include "home/rooms/NRoomView.h"
#include "home/rooms/RoomEvents.h"
#include "runtime/CheckUtils.h"
#include "tables/HomeTables.h"
#include "ui/GameDialogs.h"
#include "userdata/EnergyData.h"

namespace {

// Starts with a network that can be reached, since the video button hides without one.
struct Videos : GameDialogs {
    Videos() {
        NTableManager::ReloadTables("Tables", 0);
        Network::SetReachability(NetworkReachability::LocalNetwork);
        StartLogic<NAdLogic>();
        user->SetLevel(30);
    }
    static bool IsAvailable(RvType type) { return NAdLogic::GetRvType(type).IsRvEnabled(); }
    // The second before the tap lets the dialog open; the 2.5 seconds after it let the video run
    // and its reward arrive.
    void Watch(std::string_view button) const {
        Wait(1);
        Tap(button);
        Wait(2.5);
    }
};

}  // namespace

TEST_F(Videos, BringMoreGemsWithEachOneOfTheDay) {
    // Takes away whatever the player starts with, so the sums below count from zero.
    user->ModifyGems(-user->GetGems(), false);
    Send(NGA_TryShowRv::Create(RvType::gem, RvExtra{.fromClickIcon = true}));
    Watch("watch");
    EXPECT_EQ(user->GetGems(), 1) << "he has them before he has taken them: the game may end now";
    // A video also brings an hour without ads. A few seconds of it are gone, which leaves 59 full
    // minutes.
    EXPECT_EQ(user->GetNoAdsTimeCountDown() / 60, 59);
    // Each number is the sum so far plus what the next video brings: 1, then 2, 2, 2 and 3, which
    // makes 10 gems from five videos.
    for (const int gems : {1 + 2, 3 + 2, 5 + 2, 7 + 3}) {
        Watch("again");
        EXPECT_EQ(user->GetGems(), gems);
    }
    EXPECT_FALSE(GameDialogs::FindBelow(ui->GetTop()->sceneObject(), "again")) << "that was the last one";
    Watch("take");
    EXPECT_FALSE(IsAvailable(RvType::gem));
    Clock::Advance(24 * 3600);
    EXPECT_TRUE(IsAvailable(RvType::gem));
}

TEST_F(Videos, ForAHeartComeAfterAWhile) {
    user->energyData().DecreaseEnergy(user->energyData().curValue());
    Send(NGA_TryShowRv::Create(RvType::energy, RvExtra()));
    Watch("watch");
    EXPECT_EQ(user->energyData().curValue(), 1);
    EXPECT_FALSE(IsAvailable(RvType::energy));
    Clock::Advance(1800);
    EXPECT_TRUE(IsAvailable(RvType::energy));
}

TEST_F(Videos, ThatNeverOpenOrNeverEndHoldNobody) {
    std::string answers;
    // Adds the name with + or - once a video is answered. The name is captured by value because an
    // answer can come long after this call has returned.
    const auto watch = [&](const std::string& name) {
        GameUtils::WatchVideo(RvType::levelChest,
                              [&answers, name](bool isRewarded) { answers += name + (isRewarded ? "+ " : "- "); });
    };
    // An SDK that takes the call and never reports back leaves the first video open.
    DesktopSdk::Get().On("AdWrapper.showRewardedVideo", [](auto&) {});
    watch("lost");
    // While one video is open, a second one is refused at once and does not queue.
    watch("beside it");
    EXPECT_EQ(answers, "beside it- ");
    // After thirty seconds the lost video is given up and answered with no. Its place before
    // "broken" in the text shows that it did not need the next request for that.
    Clock::Advance(30);
    Wait(1.1);
    DesktopSdk::Get().On("AdWrapper.showRewardedVideo", [](auto&) { throw std::runtime_error("no SDK"); });
    watch("broken");
    EXPECT_EQ(answers, "beside it- lost- broken- ");
    EXPECT_EQ(NAdLogic::ms_PauseReason, NAdLogic::LEAVING_APPLICATION_REASON::PAUSE_FOR_UNKNOWN)
        << "he has never been away";
}

TEST_F(Videos, HaveAButtonInRoomsThatAskForIt) {
    NOwnedHousesData& home = user->ownedHouses();
    home.currentHouse();
    NRoomData& data = *home.getUnlockedRoom(NTableManager::GetRoomByID(1));
    const auto room = NRoomView::LoadRoomView(data);
    NRvComp& video = room->sceneObject().AddComponent<NRvComp>();
    // The component gets its settings before the room gets its data and the first frames run.
    video.isInRoom = true;
    video.rvGo = &SceneObject::Create("place", &room->sceneObject());
    room->SetData(data);
    Wait(0.1);
    // The place was created bare, so the icon on it has been added since.
    ASSERT_TRUE(video.rvGo->GetComponent<NGemVideoIcon>());
    // Looks at the place itself, so a hidden parent would not count as a hidden button.
    const auto isShown = [&] { return video.rvGo->IsActiveSelf(); };
    EXPECT_TRUE(isShown());
    Send(EnterRoomDecorationMode());
    EXPECT_FALSE(isShown());
    Send(ExitRoomDecorationMode());
    EXPECT_TRUE(isShown());
    Network::SetReachability(NetworkReachability::None);
    // No event tells of the lost network; the button finds out by itself within about a second.
    Wait(1.1);
    EXPECT_FALSE(isShown());
}
