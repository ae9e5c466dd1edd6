/*
 * Sets up the game's own assets, logic and an empty scene, so that tests can open real dialogs and
 * use them as a player does. Touches and keys go in through Input, followed by a frame in which
 * they take effect.
 */
#pragma once

#include "engine/assets/Assets.h"
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/ui/Button.h"
#include "engine/window/Screen.h"
#include "runtime/NGameLogic.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/PlayerTest.h"

// A player before the game's own scene and dialogs.
struct GameDialogs : PlayerTest {
    GameDialogs() {
        Assets::UseGame();
        Screen::width = 1364, Screen::height = 768;
        StartLogic();
        StartLogic<NGameLogic>();
        Template::Instantiate("Scenes/Empty");
        ui = NUIManager::Instance();
        Frames(1, 0.02);
    }
    ~GameDialogs() override { Assets::SetFolders({}); }

    // Adding 0.5 before the cut rounds to the nearest frame: 0.6 s gives 30.
    static void Wait(double seconds) { Frames(static_cast<int>(seconds / 0.02 + 0.5), 0.02); }
    static void PressBack() {
        Input::backPressed = true;
        Frames(1, 0.02);
    }
    // A finger taps what is called so in the top dialog.
    void Tap(std::string_view name) const {
        const auto target = FindBelow(ui->GetTop()->sceneObject(), name);
        ASSERT_TRUE(target) << name;
        const Vector2 at = WorldToPixels(Camera::MainView(), target->FindRect()->WorldBounds().Center());
        // Press and release need a frame each, or the button would not see them as two steps.
        Input::Down(0, at), Frames(1, 0.02);
        Input::Up(0, at), Frames(1, 0.02);
    }
    // Searches depth first and skips inactive children with all they contain, so the result is
    // something the player can see. Null if there is none.
    static Ref<SceneObject> FindBelow(const SceneObject& object, std::string_view name) {
        for (int i = 0; i < object.ChildCount(); ++i) {
            SceneObject& child = object.Child(i);
            if (!child.IsActiveSelf()) continue;
            if (child.name == name) return &child;
            if (const auto found = FindBelow(child, name)) return found;
        }
        return {};
    }

    Ref<NUIManager> ui;
};
