// The living room on the screen: what stands in it, and which marks tell what can be done.
#include "engine/draw/ParticleSystem.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/festival/FestivalEvents.h"
#include "home/main/HomeEvents.h"
#include "home/main/MainEvents.h"
#include "home/rooms/FurnitureEvents.h"
#include "home/rooms/NFurnitureGroupView.h"
#include "home/rooms/NOwnedHousesData.h"
#include "home/rooms/NRoomView.h"
#include "home/rooms/RoomEvents.h"
#include "resources/BundleEvents.h"
#include "resources/StillToCome.h"
#include "tables/HomeTables.h"
#include "ui/GameDialogs.h"
#include "ui/PackagedBundle.h"
#include "ui/SoundEvents.h"
#include "ui/widgets/FadingGroup.h"
#include "userdata/festival/NFestivalGiftData.h"

namespace {

// One room's view on a canvas, without the home logic around it. Tests change the room's data
// through Room() and Furnish(), then read the result from the scene: pictures through Shown(),
// marks through Icon() and Icons().
struct RoomView : GameDialogs {
    static constexpr int sofa = 101, wallpaper = 102, floor = 103;
    using Effect = NFurnitureGroupView::EffectType;

    RoomView() {
        NTableManager::ReloadTables("Tables", 0);
        // Comes before Room(), which dereferences the unlocked living room and needs it to be
        // there.
        home.currentHouse();
        view = NRoomView::LoadRoomView(Room());
        SceneObject& screen = SceneObject::Create("screen");
        screen.AddComponent<Canvas>();
        view->sceneObject().SetParent(&screen, false);
        Frames(1);
    }

    // Styles whose furniture has no row are left out, so the list may be shorter than
    // SelectShowCount.
    std::vector<std::string> ArtOf(int id) const {  // of all styles of a place
        std::vector<std::string> art;
        const auto group = Of(id).GetData()->entry();
        for (int style = 0; style < group->SelectShowCount; ++style)
            if (const auto furniture = NTableManager::GetFurnitureByID(group->GetSelectShowByIndex(style)))
                art.push_back(furniture->ArtRes);
        return art;
    }

    NResourceManagerEx& resources = NResourceManagerEx::Instance();
    // Looks the room up anew on each call, so that it is still right after the save has been read
    // again.
    NRoomData& Room() const { return *home.getUnlockedRoom(NTableManager::GetRoomByID(1)); }
    // Refreshes the view of this place only. Places that open because of it show their icons after
    // an update of the others.
    void Furnish(int id, int style = 1) const {
        Room().getFurnitureGroup(id)->decorate("coin");
        Room().getFurnitureGroup(id)->decorateWith(style, false, "");
        Of(id).UpdateUI(true, false);
    }
    NFurnitureGroupView& Of(int id) const { return *view->GetFurnitureGroupView(id); }
    // The picture of what stands there, without its folder.
    std::string Shown(int id) const {
        const auto furniture = Of(id).sceneObject().Find("furniture");
        if (furniture->ChildCount() == 0) return "";
        // The last child is the newest picture, since a new one may come in over the old one. The
        // name is cut at the bracket, so "sofa_blue(Clone)" gives "sofa_blue".
        const auto& art = furniture->Child(furniture->ChildCount() - 1);
        return art.name.substr(0, art.name.find('('));
    }
    Ref<SceneObject> Icon(int id) const {
        return view->IconParentTransform()->Find(Of(id).groupName() + "/icon_button");
    }
    // The places whose icon can be seen.
    std::string Icons() const {
        // The names come in the order of the view's list and not by id: the wallpaper, 102, stands
        // before the sofa, 101.
        std::string names;
        for (const auto& place : view->GetFurnitureList())
            if (Icon(place->GetData()->id())->GetComponent<FadingGroup>()->IsShown()) names += place->groupName() + " ";
        return names;
    }

    NOwnedHousesData& home = user->ownedHouses();
    Ref<NRoomView> view;
};

}  // namespace

TEST_F(RoomView, ShowsWhatCanBeDoneNext) {
    EXPECT_EQ(Icons(), "sofa ");
    EXPECT_EQ(Shown(floor), "floor_bare");
    EXPECT_TRUE(Of(sofa).sceneObject().Find("outline_button")->IsActiveSelf());
    EXPECT_EQ(Icon(sofa)->Find("price")->GetComponentInChildren<Text>()->GetText(), "150");
    EXPECT_FALSE(Of(sofa).CheckMoneyEnoughFurnitureGroup());
    // Exactly the price, so having just enough counts as enough.
    user->SetCoins(150);
    EXPECT_EQ(view->GetMoneyEnoughBuyFurGroupView(), &Of(sofa));
    EXPECT_EQ(view->GetMoneyEnoughBuyFurGroupViewByItemType(ItemType::COIN), &Of(sofa));
    EXPECT_FALSE(view->GetMoneyEnoughBuyFurGroupViewByItemType(ItemType::ENERGY));

    Note<HomeSelectFurnitureGroup>([](const auto& event) { return event.view->groupName(); });
    Of(wallpaper).OnClickButton();  // not yet
    Of(sofa).OnClickButton();
    EXPECT_EQ(Seen(), "sofa ");

    // Paid for but without a style yet. This state lies between the two steps of Furnish(), and
    // the player can be left in it, so the icon has to stay.
    Room().getFurnitureGroup(sofa)->decorate("coin");
    Of(sofa).UpdateUI(true, false);
    EXPECT_EQ(Icons(), "sofa ") << "it needs a style";
    EXPECT_EQ(view->GetDecoratedSelectShowIdInvalidFurGroupView(-1), &Of(sofa));
    Furnish(sofa);
    view->UpdateFurnitureGroups({});
    EXPECT_EQ(Icons(), "wallpaper ");
    EXPECT_EQ(Shown(sofa), "sofa_blue");

    bool isOwn = false;
    // The view asks by an event whose home it shows, and the answer goes back through the
    // callback. With false, no marks are shown, although the wallpaper could be bought.
    NEventManager::Instance()->Listen<IsInOwnHome>([&](const auto& event) { event.callback(isOwn, &home); });
    view->UpdateAllUIs(true, false);
    EXPECT_EQ(Icons(), "") << "in a friend's home";
}

TEST_F(RoomView, MarksWaitUntilThePlayerHasLookedAround) {
    user->SetLevel(3);
    view->HideAllUIs();
    // Setting the data must not bring the marks back by itself after they were hidden.
    view->SetData(Room());
    EXPECT_EQ(Icons(), "");
    Of(sofa).SetIconVisible(false, false, false);
    // The last argument delays the icon: it is still hidden after 0.9 seconds and shown after 1.1.
    Of(sofa).SetIconVisible(true, true, true);
    Wait(0.9);
    EXPECT_EQ(Icons(), "");
    Wait(0.2);
    EXPECT_EQ(Icons(), "sofa ");
}

TEST_F(RoomView, IsPhotographedWithoutItsMarks) {
    Wait(0.3);
    const auto isMarked = [this] {
        return Icon(sofa)->IsActiveSelf() || Of(sofa).sceneObject().Find("outline_button")->IsActiveSelf();
    };
    // The marks are gone only while the function runs, and come back with the state they had.
    view->WithoutMarks([&] { EXPECT_FALSE(isMarked()); });
    EXPECT_EQ(Icons(), "sofa ");
    view->HideAllUIs();
    EXPECT_TRUE(isMarked()) << "they only fade";
    // After HideAllUIs() the marks are still active while they fade. Putting them back here would
    // show marks that were meant to vanish, so they stay off.
    view->WithoutMarks([&] { EXPECT_FALSE(isMarked()); });
    EXPECT_FALSE(isMarked()) << "and don't come back";
}

TEST_F(RoomView, SurvivesThatTheSaveIsReadAgain) {
    Furnish(sofa, 2);
    // Reading the save replaces its records, so a view that held on to the old ones would show or
    // change a room that no longer counts. The furnishing below checks that both still work on the
    // same data.
    user->Load(user->Document());
    view->UpdateAllUIs(true, false);
    EXPECT_EQ(Shown(sofa), "sofa_red");
    Furnish(wallpaper);
    EXPECT_TRUE(Room().getFurnitureGroup(wallpaper)->decorated());
}

TEST_F(RoomView, FurnitureComesInWithItsEffectAndSound) {
    Note<PlaySound>([](const auto& event) { return event.audioName; });
    const auto burst = [&](int id) {
        const auto art = Of(id).sceneObject().Find("furniture");
        return art->GetComponentInChildren<ParticleSystem>();
    };
    // A plain update shows the picture without an effect. The burst comes only with the FULL
    // effect asked for below.
    Furnish(sofa, 3);
    EXPECT_FALSE(burst(sofa));
    Of(sofa).UpdateDecoratedFurniture({}, Effect::FULL);
    Wait(0.1);
    EXPECT_TRUE(burst(sofa));
    EXPECT_EQ(Seen(), "ui_furniture_buy ");
    Wait(3.5);
    // By now 3.6 seconds have passed, and the burst has removed itself.
    EXPECT_FALSE(burst(sofa));

    Furnish(wallpaper);
    Of(wallpaper).UpdateDecoratedFurniture({}, Effect::FULL);
    const auto furniture = Of(wallpaper).sceneObject().Find("furniture");
    EXPECT_EQ(furniture->ChildCount(), 2) << "the new wall comes in over the old one";
    EXPECT_EQ(Seen(), "");
    // The middle frame takes 2 seconds, longer than the wall still needs. If it counted in full,
    // the old wall would go before the new one had been seen, so both must still be there.
    for (const double seconds : {0.02, 2.0, 0.02}) Frames(1, seconds);
    EXPECT_EQ(furniture->ChildCount(), 2) << "which also stays for it when a frame was slow";
    Wait(1.4);
    // The wall sounds when it has arrived, while the sofa already sounded at its start.
    EXPECT_EQ(Seen(), "ui_fur_wall ");
    EXPECT_EQ(furniture->ChildCount(), 1);
}

TEST_F(RoomView, OnlyTheSelectedPieceShines) {
    Furnish(sofa);
    Furnish(wallpaper);
    view->SelectFurniture(Of(sofa));
    // Reads the red channel of the tint, 0.5 being the neutral value, which also stands for a
    // picture without a material. Shown() has cut "(Clone)" off, so the path adds it again.
    const auto light = [&](int id) {
        const auto image = Of(id).sceneObject().Find("furniture/" + Shown(id) + "(Clone)/image")->GetComponent<Image>();
        return image->material.Get() ? image->material.Get()->GetColor("_TintColor").r : 0.5f;
    };
    Wait(0.9);
    // The light swings around 0.5: 0.08 above it after 0.9 seconds and 0.08 below it after 1.8.
    // The one with no light stays at exactly 0.5.
    EXPECT_NEAR(light(sofa), 0.58f, 0.01f);
    Wait(0.9);
    EXPECT_NEAR(light(sofa), 0.42f, 0.01f);
    EXPECT_EQ(light(wallpaper), 0.5f);
    view->SelectFurniture(Of(wallpaper));
    EXPECT_EQ(light(sofa), 0.5f);
}

TEST_F(RoomView, OfTwoPiecesOnTheirWayTheLastOneStays) {
    const PackagedBundle bundle("room1_art", "readme.txt", "");
    // The sofa's pictures now come from a bundle, so they take some frames to arrive instead of
    // being there at once.
    resources.resourceRecord.SetBundle({"room1_art", NLoadType::LoadFromFile, 1, "", true, 606}, ArtOf(sofa));
    resources.diffInited = resources.diffResourceListReady = true;
    // Both styles are asked for before a frame has run, so two loads are on their way together.
    // Whichever ends first, only the last one asked for may be shown.
    Furnish(sofa, 2);
    Furnish(sofa, 3);
    EXPECT_EQ(Shown(sofa), "");
    while (Shown(sofa).empty()) Frames(1);
    EXPECT_EQ(Shown(sofa), "sofa_cream");
    // One more frame, in which the first request could still arrive. Its picture must not be left
    // lying at the root of the scene.
    Frames(1);
    EXPECT_FALSE(SceneObject::FindRoot("sofa_red(Clone)"));
}

TEST_F(RoomView, WhatIsToBeDownloadedComesWhenItIsThere) {
    // Marks every style of the wallpaper as not downloaded, so the bare wall has to stay although
    // a style is chosen.
    StillToCome(ArtOf(wallpaper));
    Note<ResourceSetFurnitureGroupBundlesToTop>([](const auto& event) { return NumberText(event.furGroupId); });
    Note<HomeSelectFurnitureGroup>([](const auto& event) { return event.view->groupName(); });
    Furnish(sofa);
    Furnish(wallpaper, 2);
    EXPECT_EQ(Shown(wallpaper), "wall_bare");
    EXPECT_TRUE(Of(wallpaper).IsDisplayDownloading());
    // A tap on a place that is waiting moves its bundles to the front of the queue instead of
    // selecting it, so the place's id is noted and not its name.
    Of(wallpaper).OnClickButton();
    EXPECT_EQ(Seen(), "102 ");

    // The record is cleared before the event, because the view looks again when it hears of a
    // finished download and has to find nothing outstanding.
    resources.updateResourceRecord.Clear();
    Send(ResourceBundleDownloadDone::Create("later"));
    EXPECT_EQ(Shown(wallpaper), "wall_sage");
    EXPECT_FALSE(Of(wallpaper).IsDisplayDownloading());
}

TEST_F(RoomView, InDecorationModeEveryPlaceHasAMark) {
    Furnish(sofa);
    Send<EnterRoomDecorationMode>({});
    EXPECT_EQ(Icon(sofa)->Find("ChangeFurniture/uncomplete")->GetComponentInChildren<Text>()->GetText(), "2/4");
    // The floor isn't open yet. It gets a lock in this mode, and a tap on it still selects
    // nothing.
    EXPECT_TRUE(Icon(floor)->Find("DecorationLock")->IsActiveInHierarchy());
    Note<HomeSelectFurnitureGroup>([](const auto& event) { return event.view->groupName(); });
    Of(floor).OnClickButton();
    Of(sofa).OnClickButton();
    EXPECT_EQ(Seen(), "sofa ");
    Send<ExitRoomDecorationMode>({});
    Wait(0.5);
    EXPECT_EQ(Icons(), "wallpaper ");
}

TEST_F(RoomView, ASecondTapThatClosedAWindowSelectsNothing) {
    Furnish(sofa);
    Note<HomeSelectFurnitureGroup>([](const auto& event) { return event.view->groupName(); });
    // Taps are ignored for a moment after the main dialog is on top again: one after 0.1 seconds
    // does nothing, one after 0.3 seconds selects.
    Send(MainDialogBecameTop());
    Wait(0.1);
    Of(sofa).OnClickButton();
    EXPECT_EQ(Seen(), "");
    Wait(0.2);
    Of(sofa).OnClickButton();
    EXPECT_EQ(Seen(), "sofa ");
}

TEST_F(RoomView, LendsThePetItsToys) {
    SetRows("toy", {{{"ID", "1"}, {"FURNITURE_ID", "10101"}}});
    SceneObject& stage = SceneObject::Create("stage", view->sceneObject().Parent().Get());
    // Remembered because the toy has to return to the same place among its siblings, or it would
    // be drawn over or under the wrong furniture.
    const int place = Of(sofa).sceneObject().SiblingIndex();
    bool hasToys = true;
    const auto ask = [&] { Send(HaveToyFurnitures::Create([&](bool answer) { hasToys = answer; })); };
    ask();
    EXPECT_FALSE(hasToys);
    // With no toy in the room there is nothing to lend, so the view must not enter toy mode.
    Send(BorrowToyFurnitures::Create(&stage.transform()));
    EXPECT_FALSE(view->IsToyMode());

    Furnish(sofa);
    ask();
    EXPECT_TRUE(hasToys);
    Send(BorrowToyFurnitures::Create(&stage.transform()));
    // The sofa itself is moved to the stage, not a copy. While it is there, a tap plays with it
    // instead of selecting it.
    EXPECT_EQ(Of(sofa).sceneObject().Parent(), &stage);
    Note<PlayPetToyAnimation>([](const auto& event) { return NumberText(event.ToyFurId); });
    Of(sofa).OnClickButton();
    EXPECT_EQ(Seen(), "10101 ");
    Send(ReturnToyFurnitures::Create(0));
    EXPECT_EQ(Of(sofa).sceneObject().Parent(), &view->sceneObject());
    EXPECT_EQ(Of(sofa).sceneObject().SiblingIndex(), place);
}

TEST_F(RoomView, ShowsWhereAFestivalHidesItsPresents) {
    NFestivalGiftData& gifts = user->festivalGiftData();
    // The present lies in the wallpaper, which isn't open yet, so its icon can only come from the
    // present.
    gifts.Refresh(20261202, {{.roomId = 1, .isFurniture = true, .furnitureGroupId = wallpaper, .selectshowIndex = 1}});
    gifts.SetOpend(true);
    Send(FestivalGiftInfo{.festivalGiftData = &gifts});
    EXPECT_EQ(Icons(), "wallpaper sofa ");
    gifts.SetOpend(false);
    Send(FestivalGiftInfo{.festivalGiftData = &gifts});
    EXPECT_EQ(Icons(), "sofa ");
}
