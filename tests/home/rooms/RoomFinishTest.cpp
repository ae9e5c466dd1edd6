// The end of a room: its chests, and the celebration of its last piece.
#include "home/rooms/HomeTest.h"
#include "home/rooms/RoomEvents.h"
#include "home/rooms/finish/NMainFurnitrueRateRewardDialog.h"
#include "runtime/GameEvents.h"
#include "runtime/NAccountManager.h"
#include "ui/SoundEvents.h"
#include "userdata/UserDataEvents.h"
#include "userdata/Wallet.h"

namespace {

// Plays a room to its end in the home scene and checks what is shown, heard and paid, and in which
// order. The fixture turns five events into words, and Seen() hands back those gathered since it
// was last asked. FurnishAll() buys the whole room and sends the check that starts the
// celebration, and WaitFor() then runs frames until a named dialog is on top. The tests differ in
// what cuts in: nothing, the announcement of the next room, or a save that is loaded halfway.
struct RoomFinish : HomeTest {
    RoomFinish() {
        Note<PlayRoomAllFinishAnim>([](const auto& event) { return event.animStart ? "begins" : "ends"; });
        Note<AllDecorationAnimFinished>([](const auto& event) { return "finished " + NumberText(event.roomId); });
        Note<NewRoomUnlocked>([](const auto& event) { return "new " + NumberText(event.roomData->id()); });
        Note<GameAskForQuit>([](const auto&) { return "quit"; });
        Note<PauseMusic>([](const auto& event) { return event.pause ? "silence" : "music"; });
    }
    void FurnishAll() {
        user->SetLevel(50);
        Furnish(Room()->furnitureGroups().size());
        Send(CheckPlayRoomAllFinish());
    }
    // Through all dialogs, as far as this one.
    void WaitFor(std::string_view dialog) {
        // At most 1500 frames of 0.02 seconds, which is half a minute of game time, so a dialog
        // that does not come fails the check below and does not hang the test.
        for (int i = 0; i < 1500 && ui->GetTop()->dialogName() != dialog; ++i) Frames(1, 0.02);
        ASSERT_EQ(ui->GetTop()->dialogName(), dialog);
    }
};

constexpr const char* reward = "Main_Room_Complete_Reward_Dialog";

}  // namespace

TEST_F(RoomFinish, APieceCountsUpAndAChestIsPaidOnce) {
    const auto show = [&](size_t pieces) {
        Furnish(pieces);
        const auto dialog = ui->PushDialog<NMainFurnitrueRateRewardDialog>("Main_Furnitrue_Rate_Reward_Dialog");
        dialog->Init([this](bool isReward) { seen += isReward ? "chest " : "none "; });
    };
    show(3);
    Wait(3);
    EXPECT_EQ(Seen(), "none ");
    EXPECT_EQ(ui->GetDialogDepth(), 1) << "it goes by itself";

    show(4);
    EXPECT_EQ(Room()->RoomDecorationProgress(), 0) << "the save knows of it before anything is shown";
    const auto rockets = [] { return Wallet::Balance(11); };
    // Read after Init, so the one rocket expected below must arrive later than the setting up of
    // the dialog.
    const auto before = rockets();
    WaitFor(reward);
    Wait(1);
    Tap("collect");
    Wait(2);
    EXPECT_EQ(Seen(), "chest ");
    EXPECT_EQ(rockets(), before + 1);
    EXPECT_EQ(Room()->RoomDecorationProgress(), NRoomData::ProgressPartComplete);
}

TEST_F(RoomFinish, IsCelebratedBeforeTheNextRoomIsAnnounced) {
    Furnish(7);
    Send(UserPauseNewRoomNotify::Create(true));  // by the purchase
    FurnishAll();
    Send(UserPauseNewRoomNotify::Create(false));
    EXPECT_TRUE(logic->RoomView()->IsPlayingRoomFinish());
    WaitFor(reward);
    Wait(1);
    Tap("collect");
    Wait(9);  // the furniture comes back
    ASSERT_EQ(ui->GetTop()->dialogName(), "Main_Dialog");
    PressBack();
    Wait(21);
    // "new 2" stands after "ends" although the pause was lifted long before, and there is no
    // "quit": the back key did not ask to leave the game.
    EXPECT_EQ(Seen(), "begins silence ends new 2 finished 1 music ");
    EXPECT_EQ(Room()->RoomDecorationProgress(), NRoomData::ProgressAllComplete);
    EXPECT_EQ(ui->GetDialogDepth(), 1);
    Send(CheckPlayRoomAllFinish());
    EXPECT_FALSE(logic->RoomView()->IsPlayingRoomFinish()) << "once";
}

// A log-in reads the save anew, and the room with it, at each moment of the celebration.
TEST_F(RoomFinish, IsOverWhenAnotherSaveComes) {
    for (const double second : {1.0, 4.0, 9.0, 13.0}) {
        SCOPED_TRACE(second);
        // The four rounds share one fixture, so each begins with an empty save, and the Seen()
        // below drops what loading it has caused.
        user->FromJson(JsonNode::Parse("{}"));
        user->ownedHouses().currentHouse();
        logic->EnterHome();
        Wait(0.1);
        Seen();
        const int gems = user->GetGems();
        FurnishAll();
        Wait(second);
        if (ui->GetTop()->dialogName() == reward) Tap("collect"), Wait(second);
        const JsonNode save = user->ToJson();
        // The save is read back just as it was in that moment, so the eight gems below show that
        // the reward is neither lost nor paid twice, whether the chest was collected or not.
        user->FromJson(save);
        NAccountManager::Instance().lastTimeMergeResult = NUserVersionMap::RecordMergeResult::UseServer;
        Send(UserDataLoaded());
        Wait(2);
        EXPECT_EQ(user->GetGems(), gems + 8);
        EXPECT_EQ(ui->GetDialogDepth(), 1);
        bool isPlaying = false;
        // One yes is enough to set the flag; it stays false if no one answers.
        Send(IsPlayingAllFinishAnim::Create([&](bool isSo) { isPlaying |= isSo; }));
        EXPECT_FALSE(isPlaying);
        const std::string events = Seen();
        EXPECT_NE(events.find("ends "), events.npos);
        EXPECT_TRUE(events.ends_with("music "));
    }
}
