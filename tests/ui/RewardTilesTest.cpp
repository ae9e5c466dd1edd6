/*
 * Tests how the kinds of reward tile write an amount, and how a bubble with the content of a chest
 * opens, stays on the screen and closes. The fixture fills the tables, and Make turns a piece of
 * markup into objects on the content layer. Tiles are judged by the texts they show, the bubble by
 * its state and the order of its callbacks.
 */
#include "GameDialogs.h"
#include "engine/TestFolder.h"
#include "engine/ui/Text.h"
#include "events/rewards/ManageEvents.h"
#include "ui/rewards/NSimpleRewardBubble.h"
#include "ui/rewards/NSimpleRewardItem.h"

namespace {

struct RewardTiles : GameDialogs {
    RewardTiles() {
        SetRows("item", {{{"ID", "1"}, {"TYPE", "coin"}, {"ICON", "Icon/item/coin"}, {"TITLE", "Coins"}},
                         {{"ID", "3"}, {"TYPE", "avatar"}, {"ICON", "Avatar/fox"}},
                         {{"ID", "5"}, {"TYPE", "unlimited_energy"}, {"ICON", "Icon/item/energy_more"}}});
        SetRows("chest", {{{"ID", "7"}, {"ITEM_ID_1", "1"}, {"NUM_1", "50"}, {"ITEM_ID_2", "5"}, {"NUM_2", "3600"}}});
        files::MakeFolder(folder.path + "/Test");
    }
    // One template with what the test needs.
    Ref<SceneObject> Make(std::string_view markup) {
        files::Write(folder.path + "/Test/Tiles.xml", Format("<Object fill=\"0,0,0,0\">{0}</Object>", markup));
        // The file has to be written and the folder made known before Instantiate looks for the
        // template.
        Assets::UseGame({folder.path});
        return Template::Instantiate("Test/Tiles", &*ui->ContentLayer());
    }
    const TestFolder folder;
};

}  // namespace

TEST_F(RewardTiles, SayWhatThereIsEachInItsWay) {
    const auto made = Make(R"(
        <NShortTimeTextRewardItem> <Text field="TextNumber"/> <Image field="ImageIcon"/> </NShortTimeTextRewardItem>
        <NTextNumRewardItem> <Text field="TextNumber"/> <Image field="ImageIcon"/> </NTextNumRewardItem>
        <NNameRewardItem> <Text field="TextNumber"/> <Image field="ImageIcon"/> <Text field="ItemName"/> </NNameRewardItem>
        <RewardTile/>)");
    // Fills one tile and joins the texts found in it, each with a blank behind it. So " " means an
    // empty text, and "" means that no text was found at all.
    const auto shown = [&](int child, int item, int count) {
        made->Child(child).GetComponent<NSimpleRewardItem>()->Init(item, count, false, true, false);
        std::string texts;
        for (const auto& text : made->Child(child).GetComponentsInChildren<Text>()) texts += text->GetText() + " ";
        return texts;
    };
    struct Case {
        int tile, item, count;
        const char* text;
    };
    // 5405 seconds are 1 hour, 30 minutes and 5 seconds. Full hours stand alone, but 3605 keeps
    // its "0m" between hours and seconds, and 45 begins with "0m". A count of coins in the tile
    // for times gets an "x".
    for (const Case& one :
         {Case{0, 5, 3600, "1h "}, Case{0, 5, 5405, "1h30m5s "}, Case{0, 5, 3605, "1h0m5s "}, Case{0, 5, 45, "0m45s "},
          Case{0, 5, 0, " "}, Case{0, 1, 45, "x45 "}, Case{1, 1, 1200, "1,200 "}, Case{2, 1, 2, "x2 Coins "},
          Case{3, 3, 1, ""}, Case{3, 1, 9, "x9 "}})  // a tile is used again
        EXPECT_EQ(shown(one.tile, one.item, one.count), one.text) << one.tile << ", " << one.count;
}

TEST_F(RewardTiles, ABubbleTellsWhatIsInAChest) {
    const auto bubble = Make("<RewardBubble/>")->GetComponentInChildren<NSimpleRewardBubble>(true);
    EXPECT_EQ(bubble->InitReward(7).size(), 2u);
    std::string told;
    const auto isShown = [&] { return bubble->sceneObject().IsActiveSelf(); };
    const auto show = [&] { bubble->Show([&] { told += "shown "; }, [&] { told += "hidden "; }); };
    const auto touch = [](Vector2 at) {
        Input::Down(0, at), Wait(0.02);
        Input::Up(0, at), Wait(0.5);
    };
    // So far to the left the bubble would stick out, and it has to be pushed back.
    bubble->SetWorldPos({-660, 0, 0});
    show();
    const Rect body = FindBelow(bubble->sceneObject(), "body")->FindRect()->WorldBounds();
    EXPECT_GE(body.x, -682) << "it stays on the screen";
    Wait(3);
    // At 6 seconds in all the bubble is still there, 3 after the second call, and 5.5 after that
    // call it is gone. Had the time run on from the first call, it would have closed before the
    // sixth second.
    show();  // its time begins anew
    Wait(3);
    EXPECT_TRUE(isShown());
    Wait(2.5);
    EXPECT_FALSE(isShown());

    show();
    Wait(0.5);
    // A touch on the body leaves the bubble open, one beside it closes it. Input takes pixels, so
    // the world position is converted first.
    touch(WorldToPixels(Camera::MainView(), body.Center()));
    EXPECT_TRUE(isShown());
    touch({1000, 100});
    EXPECT_FALSE(isShown());

    show();
    NEventManager::Instance()->Send(ChangeManageTab::Create("album"));
    EXPECT_FALSE(isShown());
    // Four calls, but three times "shown": the last bubble is closed before it has finished
    // opening and tells only that it is hidden. Showing an open bubble again tells no "hidden" in
    // between.
    EXPECT_EQ(told, "shown shown hidden shown hidden hidden ");
}
