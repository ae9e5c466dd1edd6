// The home on the screen: how the player comes there, and where he goes from it.
#include "core/records/JsonObject.h"
#include "engine/scene/Rest.h"
#include "engine/web/WebRequest.h"
#include "events/mini/challenge/ChallengeEvents.h"
#include "home/main/HomeEvents.h"
#include "home/main/NEraseEnterButton.h"
#include "home/main/NGameHomeLogic.h"
#include "home/main/NMainDialog.h"
#include "home/main/PopEvents.h"
#include "home/rooms/FurnitureEvents.h"
#include "home/rooms/NDecorationBuyPanel.h"
#include "home/rooms/NFurnitureGroupView.h"
#include "home/rooms/NRoomView.h"
#include "home/rooms/RoomEvents.h"
#include "home/story/StoryEvents.h"
#include "match3/levels/LevelEvents.h"
#include "resources/BundleEvents.h"
#include "runtime/GameEvents.h"
#include "runtime/NAccountManager.h"
#include "runtime/NGameConfig.h"
#include "runtime/start/StartEvents.h"
#include "sdk/NGameFriendInfo.h"
#include "server/GameServer.h"
#include "tables/HomeTables.h"
#include "ui/GameDialogs.h"
#include "userdata/UserDataEvents.h"
#include "userdata/Wallet.h"
#include "userdata/queries/Home.h"

namespace {

// Starts NGameHomeLogic on fresh tables. The tests drive it by events or EnterHome and compare
// what the listeners wrote down, in order, through Seen(), which also empties the record. Each
// note ends in a space, so "enter_home first " is two of them.
struct HomeLogic : GameDialogs {
    HomeLogic() {
        NTableManager::ReloadTables("Tables", 0);
        houses.currentHouse();
        // The listeners must stand before StartLogic, or whatever the logic sends while it starts
        // would be missing from the record.
        Note<PopDialogEvents::PopCondition>([](const auto& event) { return ToText(event.condition); });
        Note<KickToFirstRoom>([](const auto& event) { return "kicked " + NumberText(event.roomId); });
        Note<FirstEnterMain>([](const auto&) { return "first"; });
        StartLogic<NGameHomeLogic>();
        logic = NGameRuntime::GetLogic<NGameHomeLogic>();
    }
    static TableRow<NTableRoom> Room(int id) { return NTableManager::GetRoomByID(id); }
    // Unlocking comes first, because getUnlockedRoom looks among the unlocked rooms and room 2 is
    // not there yet.
    void OpenRoom(int id) {  // and he has seen its plan
        houses.forceUnlockRoom(id, false, false);
        houses.getUnlockedRoom(Room(id))->MarkBlueprintDisplayed();
    }
    int Shown() const { return logic->RoomView() ? logic->RoomView()->RoomData()->id() : 0; }
    // UserDataLoaded carries no result, so it has to lie in the account manager before the event
    // goes out. The other way round the logic would answer to the result of the call before.
    void Adopt(NUserVersionMap::RecordMergeResult result) {
        NAccountManager::Instance().lastTimeMergeResult = result;
        Send(UserDataLoaded());
    }

    NOwnedHousesData& houses = user->ownedHouses();
    Ref<NGameHomeLogic> logic;
};

}  // namespace

TEST_F(HomeLogic, ASaveThatHasChangedBringsItsRoom) {
    using Result = NUserVersionMap::RecordMergeResult;
    Send(GameStart());
    Adopt(Result::None);
    EXPECT_EQ(Seen(), "enter_home first ");
    EXPECT_EQ(Shown(), 1);
    EXPECT_EQ(logic->GetMainDialog()->GetRoomView(), logic->RoomView());

    const auto before = logic->GetMainDialog();
    // With UseLocal the home is left as it is. No second enter_home is written either, as the next
    // Seen() shows.
    Adopt(Result::UseLocal);
    EXPECT_EQ(logic->GetMainDialog(), before) << "it is the same one";
    OpenRoom(2);
    houses.setCurrentRoom(Room(2));
    // From here on the logic is told that a level is running. UseServer has to close it before the
    // home is entered again, which is why "end" stands ahead of enter_home.
    NEventManager::Instance()->Listen<IsInGame>([](const auto& event) { event.callback(true); });
    Note<EraseEndGame>([](const auto&) { return "end"; });
    Adopt(Result::UseServer);
    EXPECT_EQ(Shown(), 2);
    EXPECT_EQ(Seen(), "end enter_home ") << "a level goes with the save that it belongs to";
}

TEST_F(HomeLogic, ALateLogInLeavesANewPlayerInHisSecondRoom) {
    Adopt(NUserVersionMap::RecordMergeResult::None);
    // Room 2 is opened without its plan being marked as seen. The log-in that ends afterwards must
    // not take him out of it.
    houses.forceUnlockRoom(2, false, false);
    Send(GoToRoomForId{.roomId = 2});
    Adopt(NUserVersionMap::RecordMergeResult::UseLocal);
    EXPECT_TRUE(logic->IsInRoom(2));
}

TEST_F(HomeLogic, OfSeveralEntriesTheNewestCounts) {
    std::vector<std::function<void()>> loads;
    const auto bus = NEventManager::Instance();
    // Answering false says that the bundle is not loaded yet, so each entry asks for a load. The
    // callbacks are kept instead of called, and the test decides which load ends first.
    bus->Listen<ResourceCheckRoomBundlePreloadDone>([](const auto& event) { event.CallBack(false); });
    bus->Listen<ResourcePreloadRoomBundle>([&](const auto& event) { loads.push_back(event.doneCallback); });
    OpenRoom(2);
    logic->EnterHome();
    Send(GoToRoomForId{.roomId = 2, .onFinished = [this] { seen += "there "; }});
    ASSERT_EQ(loads.size(), 2U);
    EXPECT_EQ(Shown(), 0);
    // loads[1] belongs to room 2, the newer entry, and loads[0] to the EnterHome before it. The
    // older one ends last and changes nothing: still room 2, and a single enter_home. onFinished
    // adds "there " itself, so it runs before switch_room.
    loads[1]();
    loads[0]();
    EXPECT_EQ(Shown(), 2);
    EXPECT_EQ(Seen(), "enter_home there switch_room ");
}

TEST_F(HomeLogic, ARoomThatCannotBeShownLeadsToTheFirst) {
    // Room 2 gets a background that cannot be loaded. The rows are replaced before OpenRoom, which
    // looks the room up in the table.
    SetRows("room", {{{"ID", "1"}, {"TYPE", "main"}, {"BG_RES", "Rooms/room1"}, {"ROOMDIALOG_NAME", "_null"}},
                     {{"ID", "2"}, {"TYPE", "main"}, {"BG_RES", "Rooms/none"}, {"ROOMDIALOG_NAME", "_null"}}});
    OpenRoom(2);
    houses.setCurrentRoom(Room(2));
    logic->EnterHome();
    EXPECT_EQ(Shown(), 1);
    EXPECT_EQ(Seen(), "kicked 2 enter_home ");
}

TEST_F(HomeLogic, ThePlayerGoesFromRoomToRoom) {
    OpenRoom(2);
    logic->EnterHome();
    // Gives the record of one return. finishCallBack writes into the same string as the listeners,
    // so its place among the events can be read, too: behind enter_home and ahead of switch_room.
    const auto back = [this](bool popSwitchRoom) {
        Send(BackToCurRoom{.popSwitchRoom = popSwitchRoom,
                           .finishCallBack = [this](bool isBack) { seen += isBack ? "back " : "no "; }});
        return Seen();
    };
    Seen();
    Send(GoToRoomForId{.roomId = 2});
    EXPECT_EQ(Shown(), 2);
    Send(GoToRoomForId{.roomId = 3});
    EXPECT_EQ(Shown(), 2) << "that one is locked";
    Send(GoToRoomForId{.roomId = 7777});
    EXPECT_EQ(Seen(), "enter_home switch_room enter_home switch_room ");
    EXPECT_EQ(back(false), "enter_home back ");
    EXPECT_EQ(back(true), "enter_home back switch_room ");
    // Only the data is changed here, no room is entered. BackToMainRoom still ends in 2, so it
    // does not go by this value.
    houses.setCurrentRoom(Room(1));
    Send(BackToMainRoom());
    EXPECT_EQ(Shown(), 2);
    EXPECT_TRUE(logic->IsInRoom(2));
    Send(TryPopDialog{.eventType = PopEvent::show_room_name, .trigger = [](auto) {}});
    Wait(0.4);
    EXPECT_TRUE(ui->FindDialogByName("Main_Room_Show_Name_Dialog"));
}

TEST_F(HomeLogic, WhoCannotPayLearnsWhereThereIsMore) {
    // Tries a price that he cannot pay and reads the dialog that opens on it. The names are looked
    // up in the order of the list, so "coins go " means that there was no "tickets", whatever the
    // order on the screen.
    const auto learns = [this](ItemType missing) {
        EXPECT_FALSE(Wallet::Pay(missing, 9999, "test"));
        Wait(0.1);
        std::string told;
        for (const char* part : {"coins", "tickets", "go"})
            if (FindBelow(ui->GetTop()->sceneObject(), part)) told += part, told += " ";
        return told;
    };
    logic->EnterHome();
    EXPECT_EQ(learns(ItemType::COIN), "coins go ");
    OpenRoom(102);
    Send(GoToRoomForId{.roomId = 102});
    EXPECT_EQ(learns(ItemType::TICKET), "tickets go ");
}

TEST_F(HomeLogic, APopupThatComesWithTheRoomHidesItsMarks) {
    // Both cases get the same level and the same two seconds. What differs is the popup, pushed
    // before any time has passed since the entry.
    const auto hasMark = [this] {
        user->SetLevel(3);
        Wait(2);
        return static_cast<bool>(FindBelow(logic->RoomView()->sceneObject(), "icon_button"));
    };
    logic->EnterHome();
    EXPECT_TRUE(hasMark());
    logic->EnterHome();
    ui->PushDialog("Main_Get_Coin_Dialog");
    EXPECT_FALSE(hasMark());
}

TEST_F(HomeLogic, AFriendsHomeIsShownAndLeftAlone) {
    GameServer server;
    NGameConfig::UseServer(server.address);
    NOwnedHousesData theirs;
    theirs.addFirstHouse();
    theirs.forceUnlockRoom(2, false, false);
    // The friend's save is written by NOwnedHousesData itself, so it has the form of a real one.
    // The answer knows only fb7; a visit to fb8 gets the same text and finds nobody in it.
    const JsonNode brief = JsonObject({{"data", JsonObject({{"_ownedHouses", theirs.ToJson()}})}});
    server.Tell("say batch_load " + JsonObject({{"err_code", 200}, {"briefs", JsonObject({{"fb7", brief}})}}).Print());
    logic->EnterHome();
    const auto visit = [](const char* id) {
        const auto friendInfo = std::make_shared<NGameFriendInfo>();
        friendInfo->id = id;
        Send(EnterFriendRoom::Create(friendInfo));
        while (WebRequest::WaitForAnswer(5)) Frames(1, 0.001);
    };
    visit("fb8");
    EXPECT_TRUE(logic->IsInRoom(1)) << "nobody knows that one";
    visit("fb7");
    EXPECT_EQ(Shown(), 2);
    // IsInRoom speaks of the player's own rooms. The one on the screen has the number 2, but it is
    // the friend's.
    EXPECT_FALSE(logic->IsInRoom(2));

    // What the player has buys nothing there.
    user->SetCoins(10'000);
    const auto place = logic->RoomView()->GetFurnitureList().front();
    place->GetData()->unlock(false);
    Send(TryBuyFurnitureGroup::Create(true, place));
    EXPECT_EQ(user->GetCoins(), 10'000);
    EXPECT_TRUE(place->GetData()->unlocked());

    Send(GoBackToOwnHome());
    EXPECT_TRUE(logic->IsInRoom(1));
    EXPECT_FALSE(houses.isRoomUnlocked(Room(2)));
}

TEST_F(HomeLogic, ANewRoomIsPointedAtUntilItIsEntered) {
    // Loads a fresh NewRoomHint each time, so only what was really saved counts. The last number
    // is the room, -1 for none. There is one at a time: 12 takes the place of 2.
    const auto hint = [] {
        NewRoomHint read;  // as the next start would
        read.load();
        return Format("{0} {1} {2}", read.shouldShowHintInMainDialog(), read.shouldShowHintInRoomListDialog(),
                      read.getNewRoomIdInRoomListDialog());
    };
    EXPECT_EQ(hint(), "False False -1");
    houses.forceUnlockRoom(2, false, false);
    Send(NewRoomUnlocked::Create(houses.getUnlockedRoom(Room(2)), nullptr));
    EXPECT_EQ(hint(), "True False 2");
    Send(NGH_UnlockANewRoom::Create(12));
    EXPECT_EQ(hint(), "True False 12");
    // The hint is about room 12, so entering room 11 leaves it alone.
    Send(NGH_TryClearNewRoomHintWhenEnterRoom::Create(11));
    EXPECT_EQ(hint(), "True False 12");
    Send(NGH_TryClearNewRoomHintWhenEnterRoom::Create(12));
    EXPECT_EQ(hint(), "False False -1");
}

TEST_F(HomeLogic, ARoomThatHasOpenedIsAnnouncedByTheQueueOfPopUps) {
    for (const auto& [room, isAnnounced] : {std::pair(2, false), {3, true}}) {
        houses.forceUnlockRoom(room, false, false);
        Send(NewRoomUnlocked::Create(houses.getUnlockedRoom(Room(room)), nullptr));
        Ref<NGameDialogBase> opened;
        const TryPopDialog ask{.eventType = PopEvent::unlock_event_room,
                               .trigger = [&](auto dialog) { opened = dialog; }};
        Send(ask);
        EXPECT_EQ(static_cast<bool>(opened), isAnnounced) << room;
        // Emptied, or the dialog of the first question would still lie here and pass for a second
        // one.
        opened = {};
        Send(ask);
        EXPECT_FALSE(opened) << "once";
    }
}

TEST_F(HomeLogic, RoomsOfANewVersionAreAnnouncedOnce) {
    EXPECT_FALSE(logic->NeedNewRoomIntro()) << "this version is the first";
    const int latest = Settings::GetInt("LATEST_ROOM");
    EXPECT_EQ(latest, NGameTableTools::GetLatestRoom()->Id);

    // As if the last version had ended with the first room.
    const auto update = [this](bool isFurnished, int current) {
        houses.setCurrentRoom(Room(current));
        for (const auto& group : houses.getUnlockedRoom(Room(1))->furnitureGroups()) {
            group->unlock(false);
            if (isFurnished) group->decorate(""), group->decorateWith(1, false, "");
        }
        Settings::Set("LATEST_VER_ROOM_INFO", "NativeVer:204,Room:1");
        Settings::Set("LATEST_ROOM", 1);
        return logic->NeedNewRoomIntro();
    };
    EXPECT_FALSE(update(false, 1)) << "he has enough to do";
    houses.forceUnlockRoom(2, false, false);
    houses.forceUnlockRoom(3, false, false);
    user->SetLevel(10);
    EXPECT_FALSE(update(true, 1)) << "he sees it when he goes on";
    // update is not called again: the announcement that was refused in room 1 must still be due
    // when he is in room 3. The first pop then uses it up.
    houses.setCurrentRoom(Room(3));
    const auto pops = [] {
        Ref<NGameDialogBase> shown;
        Send(TryPopDialog{.eventType = PopEvent::new_room_intro, .trigger = [&](auto dialog) { shown = dialog; }});
        return shown ? shown->dialogName() : "";
    };
    EXPECT_EQ(pops(), "Main_New_Content_Dialog");
    EXPECT_EQ(pops(), "");
}

TEST_F(HomeLogic, ABeginnerIsShownHisNextStep) {
    user->SetCoins(200);
    logic->EnterHome();
    // Lets 0.7 seconds pass and names whatever points at something. After an entry the first look
    // finds nothing and the second, at 1.4 seconds, finds the sofa. That is why later calls run it
    // once and drop the answer.
    const auto pointsAt = [&] {
        Wait(0.7);
        const auto sofa = logic->RoomView()->GetFurnitureGroupView(101);
        const auto play = logic->GetMainDialog()->PlayButton();
        const auto panel = logic->GetMainDialog()->sceneObject().GetComponentInChildren<NDecorationBuyPanel>();
        return Format("{0}{1}{2}{3}", sofa->IsShowIconHitGuideFx() ? "sofa" : "",
                      play->IsPlayHitGuideAnim() ? "play" : "", panel ? " panel" : "",
                      panel && panel->IsPlayHitGuideAnim() ? " price" : "");
    };
    EXPECT_EQ(pointsAt(), "") << "something may still pop up";
    EXPECT_EQ(pointsAt(), "sofa");
    Send(StoryStart());
    EXPECT_EQ(pointsAt(), "");
    Send(StoryEnd());
    EXPECT_EQ(pointsAt(), "sofa");

    // Whoever comes from a level gets the panel at once.
    Send(PopEnterOrExitCondition::Create(PopCondition::m3_pass, false));
    pointsAt();
    EXPECT_EQ(pointsAt(), " panel price");
    logic->GetMainDialog()->ClearFurnitureDialogs();
    Wait(0.5);
    // With 200 coins he was sent to the sofa. With 100 he is sent to play, and at level 16
    // nowhere.
    user->SetCoins(100);
    Send(PopEnterOrExitCondition::Create(PopCondition::m3_fail, false));
    EXPECT_EQ(pointsAt(), "play");
    user->SetLevel(16);
    logic->EnterHome();
    pointsAt();
    EXPECT_EQ(pointsAt(), "");
}

TEST_F(HomeLogic, NewPlacesCarryATipUntilTheyAreTapped) {
    user->SetLevel(3);
    logic->EnterHome();
    const auto hasTip = [](int id) {
        // Stays false if nobody answers, so a missing listener reads as no tip.
        bool has = false;
        Send(ShouldShowFurnitureGroupIconTip::Create(id, [&](bool is) { has = is; }));
        return has;
    };
    houses.getUnlockedRoom(Room(1))->getFurnitureGroup(105)->unlock(true);
    EXPECT_TRUE(hasTip(105));
    EXPECT_FALSE(hasTip(106));
    EXPECT_EQ(Settings::GetText("furniture_group_icon_tip"), "105");
    logic->RoomView()->GetFurnitureGroupView(105)->OnClickButton();
    EXPECT_FALSE(hasTip(105));
}

// A lesson begins with them, and must not cover the board.
TEST_F(HomeLogic, WhoLeavesWhileStylesComeUpHearsNoMoreOfThem) {
    Note<MainDecorationSelectOpened>([](const auto& event) { return NumberText(event.furGroupId); });
    logic->EnterHome();
    const auto sofa = logic->RoomView()->GetFurnitureGroupView(101);
    sofa->GetData()->unlock(false);
    sofa->GetData()->decorate("coin");
    Seen();
    Send(HomeSelectFurnitureGroup::Create(sofa));
    Wait(0.7);
    EXPECT_EQ(Seen(), "101 ");
    SceneObject& main = logic->GetMainDialog()->sceneObject();
    Send(HomeSelectFurnitureGroup::Create(sofa));
    // The page comes while the styles are still awaited. Resting only holds the event back until
    // the dialog wakes, while SetActive(false) further down drops it.
    SetResting(main, true), Wait(0.7);
    EXPECT_EQ(Seen(), "") << "a page covers them";
    SetResting(main, false), Wait(0.7);
    EXPECT_EQ(Seen(), "101 ");
    Send(HomeSelectFurnitureGroup::Create(sofa));
    main.SetActive(false);
    Wait(0.7);
    EXPECT_EQ(Seen(), "");
}
