// What a finger does to a room, and the photos of it.
#include "engine/assets/Files.h"
#include "engine/device/DesktopSdk.h"
#include "engine/scene/Background.h"
#include "home/main/MainEvents.h"
#include "home/rooms/FurnitureEvents.h"
#include "home/rooms/HomeTest.h"
#include "home/rooms/photo/NTakePhotoLogic.h"
#include "sdk/NShareLogic.h"
#include "sdk/ShareEvents.h"
#include "ui/PromptEvents.h"

using Shift = HomeTest;

// On a screen with 129 pixels to the inch it moves as far as the finger.
TEST_F(Shift, FollowsAFingerAndEasesBack) {
    Note<HomeSelectFurnitureGroup>([](const auto&) { return "tap"; });
    const auto x = [this] { return logic->RoomView()->transform().LocalPosition().x; };
    // Goes half the way and then all of it, with a frame after each step, and leaves the finger
    // down. The room can so be measured while it is held, and the caller has to lift the finger.
    const auto drag = [](float way) {
        Input::Down(0, {500, 200}), Frames(1, 0.02);
        Input::Move(0, {500 + way / 2, 200}), Frames(1, 0.02);
        Input::Move(0, {500 + way, 200}), Frames(1, 0.02);
    };
    drag(30);
    // 129 / 160 is about 0.806, and applied twice it turns 30 pixels into about 19.5.
    EXPECT_NEAR(x(), 30 * (129 / 160.0) * (129 / 160.0), 0.1);
    Input::Up(0, {530, 200});
    Wait(2.5);
    EXPECT_NEAR(x(), 0, 0.1);
    drag(-900);
    EXPECT_FLOAT_EQ(x(), -44) << "no further than its picture reaches";
    Input::Up(0, {0, 200});
    Wait(2.5);
    EXPECT_NEAR(x(), 0, 0.1);
    EXPECT_EQ(Seen(), "") << "that is no tap on furniture";

    ui->PushDialog("Main_All_Complete_Dialog");
    Wait(1);
    drag(300);
    EXPECT_EQ(x(), 0) << "a swipe over a dialog is none of its business";
    Input::Up(0, {800, 200});
}

struct Photo : HomeTest {
    Photo() {
        files::SetPersistentFolder(folder.path);
        // Has to be written before the photo logic starts. The first test counts a single file
        // after taking a photo, so this one must have been removed by then.
        files::Write(folder.path + "/p_251218093000_1.jpg", "left by a game that was killed");
        StartLogic<NShareLogic>();
        StartLogic<NTakePhotoLogic>();
        Note<PromptShowTip>([](const auto& event) { return event.text; });
        Note<NGTP_ExitPhotoMode>([](const auto&) { return "exit"; });
    }
    ~Photo() override { files::SetPersistentFolder({}); }
    void Take(bool isRoomDone) {
        // The callback writes into the same text as the events, so Seen() also tells that closing
        // comes after "exit".
        Send(NGTP_ShowMainRoomPhotoDialog::Create(isRoomDone, [this] { seen += "closed "; }));
        for (int i = 0; i < 2; ++i) {  // it is packed, and shown
            Background::Wait();
            Wait(0.25);
        }
    }
    std::vector<std::string> Files() const { return files::List(folder.path); }
    void Close() {
        PressBack();
        Wait(1);
    }

    TestFolder folder;
};

TEST_F(Photo, IsKeptOnDemandAndLeavesNoFile) {
    Take(true);
    Wait(0.5);  // now its buttons are there
    ASSERT_EQ(Files().size(), 1U);
    EXPECT_TRUE(Files()[0].ends_with("_0.jpg"));
    // Each save gives the file a new number, from _0 to _1 to _2, and the old name is gone, so
    // there is one file throughout.
    for (int i = 1; i <= 2; ++i) {
        Tap("save");
        Wait(0.5);
        ASSERT_EQ(Files().size(), 1U);
        EXPECT_TRUE(Files()[0].ends_with(Format("_{0}.jpg", i)));
    }
    EXPECT_EQ(Seen(), "TID_CODE_SUCCESSFUL_SAVED TID_CODE_SUCCESSFUL_SAVED ");
    Close();
    EXPECT_EQ(Seen(), "exit closed ");
    EXPECT_TRUE(Files().empty());
}

TEST_F(Photo, ClosedWhileTheGalleryReadsItIsRemovedAfterwards) {
    NativeValue listener;
    // Keeps the gallery's listener and doesn't answer yet, which leaves the saving unfinished for
    // as long as the test wants.
    DesktopSdk::Get().SetAnswer("Utils.saveImageToGallery", [&](const NativeValues& values) {
        listener = values[2];
        return NativeValue();
    });
    Take(false);
    Wait(1);
    ASSERT_EQ(Files().size(), 2U) << "it is kept without a question";
    Close();
    // Closing leaves both files alone, since the gallery may still be reading. They go once it has
    // answered.
    EXPECT_EQ(Files().size(), 2U);
    DesktopSdk::CallLater(listener, "onSucceedInSavingToGallery", {true});
    Wait(0.1);
    EXPECT_TRUE(Files().empty());
}

TEST_F(Photo, ThatMayNotBeKeptTellsWhatToDo) {
    // Refuses twice over: false at once, and the failure through the listener later. By then the
    // first photo has already been closed.
    DesktopSdk::Get().SetAnswer("Utils.requestGalleryPermission", [](const NativeValues& values) {
        DesktopSdk::CallLater(values[0], "onFailedToGrantPermissionToGallery");
        return NativeValue(false);
    });
    Take(false);
    Close();
    Wait(1);
    EXPECT_EQ(Seen(), "exit closed ") << "nobody is asked for a photo that he has left";
    Take(false);
    Wait(1.5);
    EXPECT_EQ(Seen(), "TID_CODE_NEED_PHOTO_ALBUM_ACCESS ");
    Tap("save");
    Wait(0.5);
    // The second refusal opens the dialog that asks for access instead of repeating the tip.
    EXPECT_EQ(Seen(), "") << "that is said once";
    EXPECT_EQ(ui->GetTop()->dialogName(), "Main_Room_Photo_Request_Dialog");
}

TEST_F(Photo, IsSharedAlsoWhenItsDialogClosesAtOnce) {
    int shares = 0;
    DesktopSdk::Get().On("SocialWrapper.shareToAll", [&](auto&) { ++shares; });
    Take(true);
    // Both are sent before the background work is waited for, so the dialog is gone when the
    // picture is ready, and it must be shared all the same.
    Send(SharePhoto::Create("room_photo_share"));
    Send(NGTP_CloseRoomPhotoDialog());
    Background::Wait();
    Wait(0.1);
    EXPECT_EQ(shares, 1) << "while there is a picture of the room";
    // The dialog has been closed and its picture with it, so there is nothing left to share and
    // the count stays.
    Send(SharePhoto::Create("room_photo_share"));
    Background::Wait();
    Wait(0.1);
    EXPECT_EQ(shares, 1);
}
