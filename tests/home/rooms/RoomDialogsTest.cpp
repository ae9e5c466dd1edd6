// Dialogs that tell of rooms and furniture, and lead there.
#include "ads/AdEvents.h"
#include "engine/ui/Graphic.h"
#include "events/rewards/pet/NPetLogic.h"
#include "home/main/HomeEvents.h"
#include "home/main/NGameHomeLogic.h"
#include "home/rooms/FurnitureEvents.h"
#include "home/rooms/NFurnitureGroupView.h"
#include "home/rooms/NRoomView.h"
#include "home/rooms/dialogs/NMainBlueprintDialog.h"
#include "home/rooms/dialogs/NMainFurnitureGuideDialog.h"
#include "home/rooms/dialogs/NMainNewRoomDialog.h"
#include "home/rooms/dialogs/NMainVideoConfirmDialog.h"
#include "sdk/ShareEvents.h"
#include "tables/HomeTables.h"
#include "ui/GameDialogs.h"

namespace {

struct RoomDialogs : GameDialogs {
    // Enters the home as the game does, then waits a second, so that each test starts with the
    // main dialog on top.
    RoomDialogs() {
        NTableManager::ReloadTables("Tables", 0);
        houses.currentHouse();
        StartLogic<NGameHomeLogic>();
        home = NGameRuntime::GetLogic<NGameHomeLogic>();
        home->EnterHome();
        Wait(1);
    }
    std::string Top() const { return ui->GetTop()->dialogName(); }
    // Looks the group up each time, so a test reads the current save even after the home was
    // entered again.
    NFurnitureGroupData& Group(int id) const { return *houses.GetFurGroupDataById(id); }

    NOwnedHousesData& houses = user->ownedHouses();
    Ref<NGameHomeLogic> home;
};

}  // namespace

TEST_F(RoomDialogs, TheFirstTimeInARoomItsPlanIsUnrolled) {
    EXPECT_EQ(Top(), "Main_Dialog") << "the first room has none";
    houses.forceUnlockRoom(2, false, false);
    Send(GoToRoomForId{.roomId = 2});
    Wait(1);
    EXPECT_EQ(Top(), "Main_Blueprint_Dialog");
    // A second after entering, the back key is still ignored. Pressed again 1.5 seconds later, it
    // closes the plan.
    PressBack();
    Wait(0.5);
    EXPECT_EQ(Top(), "Main_Blueprint_Dialog") << "the player is to see it";
    Wait(1);
    PressBack();
    Wait(0.5);
    EXPECT_EQ(Top(), "Main_Dialog");
    // The plan has been seen, so coming back to the room doesn't unroll it again.
    Send(GoToRoomForId{.roomId = 2});
    Wait(1);
    EXPECT_EQ(Top(), "Main_Dialog");
    // A room whose plan is "_null" has none: opening it reports false and leaves the main dialog
    // on top.
    SetRows("room", {{{"ID", "2"}, {"BLUEPRINT", "_null"}}});
    EXPECT_FALSE(NMainBlueprintDialog::Open());
    EXPECT_EQ(Top(), "Main_Dialog");
}

// Rooms of festivals have no place for the pet.
TEST_F(RoomDialogs, APetThatMovesInElsewhereIsFoundAtHome) {
    constexpr int lodge = 201;
    houses.forceUnlockRoom(lodge, false, false);
    Send(GoToRoomForId{.roomId = lodge});
    StartLogic<NPetLogic>();
    NGameRuntime::GetLogic<NPetLogic>()->ClaimPet();
    Wait(1);
    ASSERT_EQ(Top(), "Main_New_Room_Dialog");
    // The button leads out of the lodge to room 1, where the pet can live.
    Tap("go");
    Wait(1);
    EXPECT_EQ(houses.currentRoom()->id(), 1);
}

TEST_F(RoomDialogs, TheNameOfARoomMakesWayForAPanel) {
    const auto dialog = ui->PushDialog<NMainRoomShowNameDialog>("Main_Room_Show_Name_Dialog");
    dialog->Init();
    const auto opacity = [&] { return dialog->sceneObject().GetComponentInChildren<CanvasGroup>()->alpha; };
    Wait(0.5);
    EXPECT_EQ(opacity(), 1);
    // A tap on furniture opens its panel, and the name has to be fully faded 0.2 seconds later.
    home->RoomView()->GetFurnitureGroupView(101)->OnClickButton();
    Wait(0.2);
    EXPECT_EQ(opacity(), 0);
}

// The rug's third style can be had for a video.
TEST_F(RoomDialogs, AVideoBringsAStyle) {
    constexpr int rug = 105, style = 3;
    std::function<void(bool)> onSeen;
    const auto bus = NEventManager::Instance();
    bus->Listen<NGA_CheckRvAvailability>([](const auto& event) { event.handleAvailability(true); });
    // Keeps the callback instead of showing a video, so the test decides when the video ends and
    // whether it was seen to the end.
    bus->Listen<NGA_TryShowRv>([&](const auto& event) { onSeen = event.extra.callback; });
    Group(rug).unlock(false);
    Group(rug).decorate("");
    Group(rug).decorateWith(1, false, "");
    const auto offer = [&] {
        const auto view = home->RoomView()->GetGroupView("rug");
        ui->PushDialog<NMainVideoConfirmDialog>("Main_Video_Confirm_Dialog")->Init(*view, style);
        Wait(0.5);
    };
    offer();
    Tap("watch");
    // A video that was broken off gives nothing, and the dialog stays open for another try.
    onSeen(false);
    EXPECT_EQ(Top(), "Main_Video_Confirm_Dialog");
    EXPECT_FALSE(Group(rug).hasOwnedSelectShowId(style));
    Tap("watch");
    // The home is entered again between the tap and the reward, so the reward has to reach the
    // current group and not depend on the view the dialog was opened with.
    home->EnterHome();  // another save has come meanwhile
    onSeen(true);
    EXPECT_EQ(Group(rug).selectShowId(), style) << "he has earned it";

    Group(rug).decorateWith(1, false, "");
    offer();
    Tap("watch");
    onSeen(true);
    EXPECT_EQ(Group(rug).selectShowId(), style);
    Wait(3);
    EXPECT_EQ(Top(), "Main_Dialog");
}

TEST_F(RoomDialogs, AVideoTellsTimesInTwoPartsAtMost) {
    // Smaller units are dropped: 61 seconds are "1min", and 7503 are 2 hours, 5 minutes and 3
    // seconds but read "2h 5min". A part that is zero is left out, so 3600 is just "1h".
    const std::pair<int, const char*> cases[]{{59, "59s"}, {61, "1min"}, {3600, "1h"}, {7503, "2h 5min"}};
    for (const auto& [seconds, text] : cases) EXPECT_EQ(NMainVideoConfirmDialog::FormatTime(seconds), text);
}

TEST_F(RoomDialogs, BesideTheVideoTheStyleCostsItsPrice) {
    Group(105).unlock(false);
    Group(105).decorate("");
    // Brings the player to exactly 20 gems, whatever he starts with. The style costs 15, so 5
    // remain.
    user->ModifyGems(20 - user->GetGems(), false);
    ui->PushDialog<NMainVideoConfirmDialog>("Main_Video_Confirm_Dialog")
        ->Init(*home->RoomView()->GetGroupView("rug"), 3);
    Wait(0.5);
    Tap("buy");
    EXPECT_EQ(user->GetGems(), 5);
    EXPECT_EQ(Group(105).selectShowId(), 3) << "at once: he may quit while the gems fly";
}

// The kitchen's fridge, whose item has the id of the furniture.
TEST_F(RoomDialogs, WhoGetsFurnitureIsLedToItsRoom) {
    int ends = 0;
    const auto show = [&] {
        ui->PushDialog<NMainFurnitureGuideDialog>("Main_Furniture_Guide_Dialog")->Init(20501, {{1, 50}}, [&] {
            ++ends;
        });
        Wait(1.5);
    };
    // The kitchen is still closed, so the button can't lead there. The dialog must end all the
    // same, or whatever waits for its callback would never go on.
    show();
    Tap("go");
    Wait(1);
    EXPECT_EQ(home->RoomView()->RoomData()->id(), 1) << "the kitchen isn't open yet";
    EXPECT_EQ(ends, 1);
    houses.forceUnlockRoom(2, false, false);
    show();
    Tap("go");
    Wait(1);
    EXPECT_EQ(home->RoomView()->RoomData()->id(), 2);
    EXPECT_EQ(ends, 2) << "whichever way he goes";
}

TEST_F(RoomDialogs, NewFurnitureIsSharedBeforeThePlayerIsLedToIt) {
    constexpr int sofa = 10103;
    Send(ShowFurnitureGuide::Create(sofa, true));
    EXPECT_EQ(Top(), "Main_Furniture_Guide_Dialog") << "at this level nobody shares it";
    // Leaves just the main dialog, so that the next check doesn't find the guide from before.
    ui->ClearDialogsTillLevel(1);
    user->SetLevel(10);
    Send(ShowFurnitureGuide::Create(sofa, true));
    EXPECT_EQ(Top(), "Main_Dialog");
    // Only the closing of the furniture's own share dialog leads on. The one for "settings" must
    // not, which the check at the start of the second round shows.
    for (const char* shared : {"settings", "get_furniture_1"}) {
        EXPECT_EQ(Top(), "Main_Dialog");
        Send(ShareDialogClose::Create(shared));
    }
    EXPECT_EQ(Top(), "Main_Furniture_Guide_Dialog");
    // Starts another guide that waits for its share dialog, then replaces the home with the start
    // of a level before that dialog closes. The guide must then stay away.
    Send(ShowFurnitureGuide::Create(sofa, true));
    ui->ClearDialogsTillLevel(0);
    ui->PushDialog("Game_Start_Dialog");
    Wait(1);
    Send(ShareDialogClose::Create("get_furniture_1"));
    EXPECT_EQ(Top(), "Game_Start_Dialog") << "a level doesn't lead to furniture";
}

TEST_F(RoomDialogs, ANewRoomIsFoundInTheList) {
    houses.forceUnlockRoom(2, false, false);
    houses.forceUnlockRoom(3, false, false);
    ui->PushDialog<NMainNewRoomDialog>("Main_New_Room_Dialog")->Initialize(3);
    Wait(1.5);
    // For a new room the button opens the list of rooms first and doesn't enter the room directly.
    Tap("go");
    Wait(1);
    EXPECT_EQ(Top(), "Main_New_Room_Chapter_Dialog");
}
