/*
 * The fixture for tests of the user interface: it builds a canvas, makes widgets on it and plays
 * the player's fingers. Touches go to Input in pixels and take effect in the frame that follows,
 * so a test can check the result right after the call.
 */
#pragma once

#include <gtest/gtest.h>

#include "engine/assets/Assets.h"
#include "engine/base/Log.h"
#include "engine/draw/DrawList.h"
#include "engine/input/Input.h"
#include "engine/scene/Loop.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/window/Screen.h"

// A canvas of 1364 x 768 units whose middle is (0, 0), on a screen of as many pixels.
struct Interface : testing::Test {
    Interface() : canvas(SceneObject::Create("Canvas").AddComponent<Canvas>()), root(canvas.sceneObject()) {
        Assets::UseGame();
        Screen::width = 1364;
        Screen::height = 768;
        Loop::Frame(0);  // the canvas takes the screen's size
    }
    // The loop is shared by the tests, so what one leaves there must not reach the next.
    void TearDown() override { Loop::Reset(); }

    // `at`: the middle and the size.
    template <class T>
    T& Make(const char* name, Rect at, SceneObject& parent) {
        T& made = SceneObject::Create(name, &parent).AddComponent<T>();
        made.rect().SetSize(at.Size());
        made.rect().SetAnchoredPosition({at.x, at.y});
        return made;
    }
    template <class T>
    T& Make(const char* name, Rect at) {
        return Make<T>(name, at, root);
    }

    // Input counts pixels from a corner, the tests from the middle: (0, 0) becomes (682, 384),
    // half of the screen.
    static Vector2 Pixel(Vector2 at) { return at + Vector2{682, 384}; }
    // One event, then one frame of 0.02 s. Speeds that a test expects of a drag depend on this
    // time.
    static void Press(Vector2 at, int finger = 0) { Input::Down(finger, Pixel(at)), Loop::Frame(0.02); }
    static void Drag(Vector2 to, int finger = 0) { Input::Move(finger, Pixel(to)), Loop::Frame(0.02); }
    static void Release(Vector2 at, int finger = 0) { Input::Up(finger, Pixel(at)), Loop::Frame(0.02); }
    static void Tap(Vector2 at) { Press(at), Release(at); }

    std::string HitName(Vector2 at) {
        const auto hit = Canvas::HitAny(Pixel(at));
        return hit ? hit->sceneObject().name : "";
    }

    // Must stay declared before root, which is initialised from it.
    Canvas& canvas;
    SceneObject& root;
};
