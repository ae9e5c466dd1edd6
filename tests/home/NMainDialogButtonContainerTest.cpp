/*
 * Opens a dialog with one button container and touches the screen at its button, on its panel and
 * beside both, checking after each touch whether the panel is shown.
 */
#include "engine/TestFolder.h"
#include "home/main/MainButtonEvents.h"
#include "home/main/NMainDialogButtonContainer.h"
#include "ui/GameDialogs.h"

// A finger on the panel or its button leaves it open, one beside it folds it in.
TEST_F(GameDialogs, ContainersCloseWhenTheScreenIsTouchedBesideThem) {
    const AssetFolder assets;
    assets.Write("Dialogs/Box.xml", R"(
        <NGameDialogBase fill="0,0,0,0">
          <NMainDialogButtonContainer name="box" size="80,80" Container="#panel" NotifyMark="#mark" NotifyLabel="#number">
            <Button click="OnClick" fill="0,0,0,0"> <with.Image/> </Button>
            <Image id="panel" name="panel" size="100,200" at="0,-200"/>
            <Text id="number" text=""> <Object id="mark" name="mark"/> </Text>
          </NMainDialogButtonContainer>
        </NGameDialogBase>)");
    const auto root = &ui->PushDialog("Box")->sceneObject();
    const auto panel = root->Find("box/panel");
    // Press and release fall into separate frames, so that each is noticed. The place is given in
    // the world and turned into pixels for Input.
    const auto touch = [&](Vector2 place) {
        const Vector2 at = WorldToPixels(Camera::MainView(), place);
        Input::Down(0, at), Frames(1, 0.02);
        Input::Up(0, at), Frames(1, 0.02);
        return panel->IsActiveSelf();
    };
    Wait(0.1);
    const Vector2 button = root->Find("box")->FindRect()->WorldBounds().Center();
    EXPECT_FALSE(panel->IsActiveSelf());
    EXPECT_TRUE(touch(button));
    EXPECT_TRUE(touch(panel->FindRect()->WorldBounds().Center()));
    // 300 to the side is clear of the button, 80 wide, and of the panel, 100 wide.
    EXPECT_FALSE(touch(button + Vector2{300, 0}));
    EXPECT_TRUE(touch(button));
    // Needs no finger: the event folds the open panel in, too.
    NEventManager::Instance()->Send<CheckRightContainerButton>();
    EXPECT_FALSE(panel->IsActiveSelf());
}
