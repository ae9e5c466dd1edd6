// Places and their styles are bought beside them, in the living room under the main screen.
#include "ads/AdEvents.h"
#include "core/scene/LayoutUtils.h"
#include "engine/ui/Text.h"
#include "events/rewards/ManageEvents.h"
#include "home/main/HomeEvents.h"
#include "home/main/NGameHomeLogic.h"
#include "home/main/NMainDialog.h"
#include "home/rooms/FurnitureEvents.h"
#include "home/rooms/FurniturePrice.h"
#include "home/rooms/NDecorationBuyPanel.h"
#include "home/rooms/NDecorationSelectPanel.h"
#include "home/rooms/NFurnitureGroupView.h"
#include "home/rooms/NOwnedHousesData.h"
#include "home/rooms/NRoomView.h"
#include "home/story/IntroEvents.h"
#include "tables/HomeTables.h"
#include "ui/GameDialogs.h"
#include "ui/PromptEvents.h"
#include "ui/ResourceEvents.h"
#include "ui/language/NLocalizationManager.h"
#include "userdata/UserDataEvents.h"

namespace {

// Enters a real home and opens the panels by clicking on places. The panels are found below the
// main dialog, the places in the room's view, and what is bought is checked in the player's own
// data.
struct DecorationPanels : GameDialogs {
    static constexpr int sofa = 101, wallpaper = 102, floor = 103, rug = 105, picture = 107;

    DecorationPanels() {
        NTableManager::ReloadTables("Tables", 0);
        StartLogic<NGameHomeLogic>();
        const auto logic = NGameRuntime::GetLogic<NGameHomeLogic>();
        logic->EnterHome();
        dialog = logic->GetMainDialog();
        view = logic->RoomView();
        // No coins fly here, so the event is answered at once. Whatever waits for onFinish would
        // otherwise be stuck.
        NEventManager::Instance()->Listen<FlyUserResourceAnim>([](const auto& event) { event.onFinish(); });
        Wait(0.5);
    }

    // Another room may come with another dialog and view, so both are fetched again after the
    // change.
    void Enter(int room) {
        Send(GoToRoomForId{.roomId = room});
        Wait(1);
        const auto logic = NGameRuntime::GetLogic<NGameHomeLogic>();
        dialog = logic->GetMainDialog();
        view = logic->RoomView();
    }
    NFurnitureGroupData& Group(int id) const { return *home.GetFurGroupDataById(id); }
    NFurnitureGroupView& Of(int id) const { return *view->GetFurnitureGroupView(id); }
    // Hides the open panels first, so that the one found afterwards is the one this click has
    // opened. The result is empty when the click leads to another kind of panel, which callers
    // have to check where both are possible.
    template <class Panel>
    Ref<Panel> Open(int id) const {
        for (const auto& open : dialog->sceneObject().GetComponentsInChildren<NDecorationPanelBase>())
            open->sceneObject().SetActive(false);
        Wait(0.3);  // a quicker tap would be that of a second finger
        Of(id).OnClickButton();
        return dialog->sceneObject().GetComponentInChildren<Panel>();
    }
    // A click offers styles only for a place that is already bought, so the place is unlocked and
    // decorated in the data before it.
    Ref<NDecorationSelectPanel> OpenStyles(int id) const {
        Group(id).unlock(false);
        Group(id).decorate("coin");
        return Open<NDecorationSelectPanel>(id);
    }

    NOwnedHousesData& home = user->ownedHouses();
    Ref<NMainDialog> dialog;
    Ref<NRoomView> view;
};

}  // namespace

TEST_F(DecorationPanels, APlaceIsThePlayersAsSoonAsItIsPaid) {
    user->SetCoins(200);
    Note<UserPauseNewRoomNotify>([](const auto& event) { return event.isPause ? "hold" : "go on"; });
    const auto panel = Open<NDecorationBuyPanel>(sofa);
    // The sofa costs 150, which leaves 50 of the 200 coins. The place is booked in the same call,
    // before anything is animated.
    panel->onBuy();
    panel->onBuy();  // a second finger
    EXPECT_EQ(user->GetCoins(), 50);
    EXPECT_TRUE(Group(sofa).decorated()) << "he may quit while his coins fly";
    // Buying leads straight to the styles, with the first one chosen, so that confirming at once
    // is enough to fill the place.
    const auto styles = dialog->sceneObject().GetComponentInChildren<NDecorationSelectPanel>();
    ASSERT_TRUE(styles);
    EXPECT_EQ(styles->CurrentSelectShowId(), 1);
    styles->onConfirm();
    EXPECT_EQ(Group(sofa).selectShowId(), 1);
    // News of open rooms is held back at the purchase and let go again after the furniture has
    // landed. A hold without its "go on" would keep such news waiting.
    Wait(3);
    EXPECT_EQ(Seen(), "hold go on ") << "of rooms that open he hears when the furniture stands";
    const auto icon = view->sceneObject().Find("iconButtonParent/" + Of(sofa).groupName() + "/icon_button");
    ASSERT_TRUE(icon);
    EXPECT_FALSE(icon->IsActiveSelf()) << "also when he was quicker than the first furniture";

    // Neither what isn't for sale yet, nor for too little money.
    Send(TryBuyFurnitureGroup::Create(true, &Of(floor)));
    EXPECT_FALSE(Group(floor).decorated());
    // Only 50 coins are left, so it is the price that stops this one.
    Send(TryBuyFurnitureGroup::Create(true, &Of(wallpaper)));
    EXPECT_FALSE(Group(wallpaper).decorated());
}

TEST_F(DecorationPanels, PricesAreWrittenAsThePlayersLanguageDoes) {
    const auto tag = view->sceneObject().GetComponentInChildren<PriceTag>();
    tag->Show({{.ItemId = 1, .PriceNum = 1250}});
    const auto price = tag->sceneObject().GetComponentInChildren<Text>();
    EXPECT_EQ(price->GetText(), "1,250");
    // The tag isn't shown a second time: the text already on the screen has to follow the
    // language.
    NLocalizationManager::Instance()->SetCurrentLang("DE");
    EXPECT_EQ(price->GetText(), "1.250");
}

TEST_F(DecorationPanels, StylesAreTriedOnAndPaidWhenTheyAreTaken) {
    const auto panel = OpenStyles(sofa);
    // The piece tried on last is the last child. Earlier ones may still stand below it while they
    // are exchanged, so the first child would tell nothing.
    const auto shown = [this] {
        const auto place = Of(sofa).sceneObject().Find("furniture");
        return place->Child(place->ChildCount() - 1).name;
    };
    panel->onCancel();
    EXPECT_FALSE(panel->IsClosing()) << "an empty place needs a first one";
    Wait(0.6);
    panel->selectFurniture(2);
    EXPECT_EQ(shown(), "sofa_red(Clone)");
    panel->onConfirm();
    Wait(3);

    // Adding the difference sets the gems to exactly 10, whatever the player began with.
    user->ModifyGems(10 - user->GetGems(), true);
    Open<NDecorationSelectPanel>(sofa)->selectFurniture(3);
    EXPECT_EQ(shown(), "sofa_cream(Clone)");
    panel->onConfirm();
    // Style 3 costs 15 gems, as the end of the test shows with 10 + 10 - 15 = 5. With 10 it can be
    // tried on but not taken.
    EXPECT_EQ(user->GetGems(), 10);
    EXPECT_FALSE(panel->IsClosing()) << "he may come back with more gems";
    // Cancelling takes the unpaid style off and puts the paid red one back.
    panel->onCancel();
    Wait(1);
    EXPECT_EQ(shown(), "sofa_red(Clone)");
    user->ModifyGems(10, true);
    Open<NDecorationSelectPanel>(sofa)->selectFurniture(3);
    panel->onConfirm();
    EXPECT_EQ(user->GetGems(), 5);
    EXPECT_EQ(Group(sofa).selectShowId(), 3);
}

TEST_F(DecorationPanels, APieceOpensItsOwnPlace) {
    constexpr int kitchenWallpaper = 202;
    Group(wallpaper).unlock(false);
    // Starts from a piece, as the event does, and not from its place. The main dialog is fetched
    // after the event because entering the home may have changed it.
    const auto opens = [](int group) {
        const int piece = NTableManager::GetFurnitureGroupByID(group)->GetSelectShowByIndex(0);
        Send(NGH_EnterHomeAndOpenFurniturePanel::Create(piece));
        Wait(0.5);
        const auto main = NGameRuntime::GetLogic<NGameHomeLogic>()->GetMainDialog();
        return static_cast<bool>(main->sceneObject().GetComponentInChildren<NDecorationBuyPanel>());
    };
    // This place is unlocked but not bought, so its own panel is the one for buying.
    EXPECT_TRUE(opens(wallpaper));
    EXPECT_FALSE(opens(kitchenWallpaper)) << "the kitchen is locked";
}

TEST_F(DecorationPanels, OpenAgainWhileTheyClose) {
    const auto panel = Open<NDecorationBuyPanel>(sofa);
    Wait(0.3);
    panel->onCancel();
    // The click comes while the panel is still closing. The end of that closing must not hide it
    // any more, which is why it is looked at half a second later.
    Of(sofa).OnClickButton();
    Wait(0.5);
    ASSERT_TRUE(panel->sceneObject().IsActiveSelf());

    // The main screen goes in the middle: taps count at once when it is back.
    panel->onCancel();
    // Hiding the panel stops its closing midway. If it still took itself for closing when it is
    // opened again, the next cancel would be ignored and it would stay on the screen.
    panel->sceneObject().SetActive(false);
    Open<NDecorationBuyPanel>(sofa)->onCancel();
    Wait(0.5);
    EXPECT_FALSE(panel->sceneObject().IsActiveSelf());
}

TEST_F(DecorationPanels, OutliveTheirRoom) {
    const auto panel = OpenStyles(sofa);
    Wait(0.1);
    // The room is destroyed at once while its panel lives on. Neither the event nor the question
    // about a style may reach for the view that is gone, and without a room the answer is Locked.
    view->sceneObject().DestroyNow();
    Send(IntroSpecialEvent::Create(IntroSpecial::SHOW_FURNITURE_ARROW));
    EXPECT_EQ(panel->OfferOf(1), StyleOffer::Locked);
}

TEST_F(DecorationPanels, EachStyleTellsHowItIsGot) {
    // The listener holds this variable by reference, so each question is answered with the value
    // set just before the panel opens.
    bool hasVideo = false;
    NEventManager::Instance()->Listen<NGA_CheckRvAvailability>(
        [&](const auto& event) { event.handleAvailability(hasVideo); });
    const auto offer = [&](int group, int style, bool withVideo) {
        hasVideo = withVideo;
        return ToText(OpenStyles(group)->OfferOf(style));
    };
    EXPECT_EQ(offer(rug, 1, false), "Owned");
    // The same style of the rug changes from its price to a video as soon as one is ready. Style 3
    // of the picture keeps its price even then, so a video must also be allowed for the style.
    EXPECT_EQ(offer(rug, 3, false), "Priced");
    EXPECT_EQ(offer(rug, 3, true), "Video");
    EXPECT_EQ(offer(picture, 3, true), "Priced");
    EXPECT_EQ(offer(picture, 4, true), "Locked");
    // Owning comes before being locked: a style that is given away needs no other way to it.
    Group(picture).addOwnedSelectShowId(4, false, "gift");
    EXPECT_EQ(offer(picture, 4, true), "Owned");
}

TEST_F(DecorationPanels, WhatCantBeBoughtTellsHowItComes) {
    static constexpr int present = 107, achievement = 501;
    Note<PromptShowTip>([](const auto& event) { return event.text; });
    // For a style that comes as a present there is nothing to open, so a tip is all the player
    // gets.
    OpenStyles(present)->onClick(4);
    EXPECT_EQ(Seen(), "TID_CODE_FURNITURE_LOCKED ");

    home.forceUnlockRoom(5, false, false);
    Enter(5);
    const auto styles = OpenStyles(achievement);
    // Empties the notes, so that what is read at the end comes from the click and the confirmation
    // alone. No tip may be among it.
    Seen();
    styles->onClick(4);
    Note<OpenManageDialog>([](const auto& event) { return event.TabName; });
    // A style that belongs to an achievement can be chosen, and confirming it leads to the tab
    // where it is earned.
    styles->onConfirm();
    EXPECT_EQ(Seen(), "Achievement ");
}

// Tries the places of four rooms on three shapes of screen, from 4:3 to more than twice as wide as
// high. Both panels have to stay on the screen, leave most of the piece in sight and point from
// within their list.
TEST_F(DecorationPanels, StandOnEveryScreenBesideTheirPlace) {
    // A mirror hangs high, a kennel stands low, and a duck swims in between.
    static constexpr int livingRoom = 1, bathroom = 4, hall = 11, petRoom = 301;
    for (const int room : {livingRoom, bathroom, hall, petRoom}) {
        home.forceUnlockRoom(room, false, false);
        home.getUnlockedRoom(NTableManager::GetRoomByID(room))->MarkBlueprintDisplayed();
        Enter(room);
        for (const auto& [width, height] : {std::pair(1364, 768), {1364, 1023}, {1792, 768}}) {
            Screen::width = width, Screen::height = height;
            Wait(0.1);
            for (const auto& place : view->GetFurnitureList()) {
                const int id = place->GetData()->id();
                Group(id).unlock(false);
                place->UpdateUI(false, false);
                // Takes the strip of the counters off the top and that of the buttons off the
                // bottom. With 70 and 140, a panel 768 high that starts at 0 leaves the body 140
                // to 698. The height shrinks by both, and the lower edge rises by the buttons
                // alone.
                const auto check = [&](const NDecorationPanelBase& panel, float counters, float buttons) {
                    Wait(0.3);
                    Rect screen = panel.sceneObject().FindRect()->WorldBounds();
                    screen.height -= counters + buttons;
                    screen.y += buttons;
                    const Rect body = panel.sceneObject().Find("body")->FindRect()->WorldBounds();
                    EXPECT_TRUE(body.x >= screen.x && body.Right() <= screen.Right() && body.y >= screen.y &&
                                body.Top() <= screen.Top())
                        << place->groupName() << " on " << width << " x " << height << ": " << body.x << " " << body.y
                        << " " << body.width << " " << body.height;
                };
                const auto buy = Open<NDecorationBuyPanel>(id);
                // A place that is already furnished opens its styles instead, and then there is no
                // buying panel to measure.
                if (buy) check(*buy, 70, 140);
                const auto styles = OpenStyles(id);
                // The styles may use the full height, so nothing is taken off.
                check(*styles, 0, 0);
                const SceneObject& body = *styles->sceneObject().Find("body");
                const Rect panel = body.Find("styles")->FindRect()->WorldBounds();
                const Transform& space = styles->sceneObject().transform();
                // Both are measured in the space of the panel, as their edges could not be
                // compared otherwise.
                const Rect list = GameUtils::GetRelativeBoundRect(space, *body.Find("styles")->FindRect()),
                           piece = place->GetBoundRect(space);
                // The lower of the two tops less the higher of the two bottoms is the height they
                // share, and it is negative when they lie apart. A piece from 0 to 300 and a list
                // from 220 share 80, which is under the third of 100.
                EXPECT_LT(std::min(piece.Top(), list.Top()) - std::max(piece.y, list.y), piece.height / 3)
                    << place->groupName() << " is hidden on " << width << " x " << height;
                // Only the pointer's place from left to right counts: its height is replaced by
                // the middle of the list, since it may stick out above or below.
                for (int i = 0; i < body.ChildCount(); ++i)
                    if (const auto& part = body.Child(i); part.name == "pointer" && part.IsActiveSelf())
                        EXPECT_TRUE(panel.Contains({part.transform().Position().x, panel.Center().y}))
                            << place->groupName();
                home.forceUnlockRoom(room, false, false);
            }
        }
    }
}
