/*
 * Checks which graphic a touch reaches and which handlers run because of it. Handlers append words
 * to one shared string, so a single comparison shows what ran, how often and in which order. Tests
 * build a small tree, then either ask HitName or send presses, drags and releases in the order a
 * finger would. Positions count from the middle of the canvas, so a button 100 wide at 0 ends at
 * 50.
 */
#include "engine/draw/Sprite.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Interface.h"
#include "engine/ui/ViewMask.h"

namespace {

std::string events;

struct Listening : Image, PointerDragHandler {
    DESCRIBED(Listening, Image)
public:
    void OnBeginDrag(const PointerEvent&) override { events += "begin "; }
    // Writes only the horizontal step since the last report, so the numbers show where counting
    // starts.
    void OnDrag(const PointerEvent& event) override { events += NumberText(event.delta.x) + " "; }
    void OnEndDrag(const PointerEvent&) override { events += "end "; }
};
DESCRIBE(Listening) {}

struct Hole : Component, TouchFilter {
    DESCRIBED(Hole, Component)
public:
    // The point is in screen pixels, not measured from the middle: 682 is half of 1364, so only
    // the right half lets touches hit.
    bool LetsHit(Vector2 screenPoint) const override { return screenPoint.x > 682; }
};
DESCRIBE(Hole) {}

struct Touches : Interface {
    // The string outlives a test, but the fixture is built anew for each one and so starts it
    // empty.
    Touches() { events.clear(); }
    Button& MakeButton(const char* name, Rect at, SceneObject& parent) {
        auto& button = Make<Button>(name, at, parent);
        // The image gives the button an area that can be hit.
        button.sceneObject().AddComponent<Image>();
        // Keeps the bare pointer, so the name must outlive the button, as a literal does.
        button.onClick.Add([name] { events += std::string(name) + " "; });
        return button;
    }
    Button& MakeButton(const char* name, Rect at) { return MakeButton(name, at, root); }
};

}  // namespace

TEST_F(Touches, TheHighestGraphicIsHit) {
    Make<Image>("back", {0, 0, 500, 500});
    auto& group = Make<CanvasGroup>("group", {0, 0, 400, 400});
    Make<Image>("front", {0, 0, 100, 100}, group.sceneObject());
    EXPECT_EQ(HitName({0, 0}), "front");
    // The group reaches this far but shows nothing itself, so the touch falls through it.
    EXPECT_EQ(HitName({200, 0}), "back");
    group.blocksTouches = false;
    EXPECT_EQ(HitName({0, 0}), "back");
    group.blocksTouches = true;

    auto& gone = Make<Image>("gone", {0, 0, 100, 100});
    // It was made last and would otherwise lie on top.
    gone.sceneObject().transform().SetLocalScale(0);
    EXPECT_EQ(HitName({0, 0}), "front") << "what has shrunk to nothing isn't touched";

    // A canvas with an order of its own lies above what follows in the tree.
    auto& lifted = Make<Image>("lifted", {0, 0, 50, 50});
    auto& own = lifted.sceneObject().AddComponent<Canvas>();
    // As the first sibling it lies beneath the others, until its canvas sorts by itself.
    lifted.sceneObject().SetSiblingIndex(0);
    EXPECT_EQ(HitName({0, 0}), "front");
    own.sortingOrder = 5;
    own.SetOverridesSorting(true);
    EXPECT_EQ(HitName({0, 0}), "lifted");
    own.takesTouches = false;
    EXPECT_EQ(HitName({0, 0}), "front");
    own.takesTouches = true;
    own.sortingOrder = -1;
    EXPECT_EQ(HitName({0, 0}), "front");
}

TEST_F(Touches, MasksAndFiltersLetTouchesThrough) {
    Make<Image>("back", {0, 0, 500, 500});
    auto& mask = Make<RectMask>("mask", {0, 0, 100, 100});
    auto& wide = Make<Image>("wide", {0, 0, 400, 50}, mask.sceneObject());
    EXPECT_EQ(HitName({40, 0}), "wide");
    // Inside the wide image, but 10 beyond the mask's edge at 50.
    EXPECT_EQ(HitName({60, 0}), "back");
    mask.SetEnabled(false);
    EXPECT_EQ(HitName({60, 0}), "wide");
    // A filter on the parent also holds for the image below it: -60 is in the refused left half.
    mask.sceneObject().AddComponent<Hole>();
    EXPECT_EQ(HitName({-60, 0}), "back");

    Pixels pixels(2, 1);
    // Sets the opacity of the right pixel only. Moved to 150, the image spans -50 to 350, so 100
    // falls on its clear half and 200 on the opaque one.
    pixels.At(1, 0)[3] = 255;
    wide.SetSprite(&Sprite::Create(Texture::Create("half", pixels)));
    wide.hitOpacity = 0.1f;
    wide.rect().SetAnchoredPosition({150, 0});
    EXPECT_EQ(HitName({100, 0}), "back");
    EXPECT_EQ(HitName({200, 0}), "wide");
}

TEST_F(Touches, ButtonsAreClicked) {
    auto& group = Make<CanvasGroup>("group", {0, 0, 400, 400});
    auto& button = MakeButton("button", {0, 0, 100, 50}, group.sceneObject());
    // The label takes the touch itself, so the press has to find its way up to the button.
    Make<Text>("label", {0, 0, 100, 50}, button.sceneObject()).takesTouches = true;
    // Reads the selection while the click runs, so the button must be selected before its handlers
    // are called.
    button.onClick.Add([] { events += Pointers::Selected()->name + "! "; });
    Press({0, 0});
    EXPECT_TRUE(button.IsPressed());
    EXPECT_TRUE(Pointers::IsOverInterface());
    Release({10, 0});
    EXPECT_FALSE(button.IsPressed());
    EXPECT_EQ(events, "button button! ");
    // Press and release must both be on the button; neither half alone is a click.
    Press({0, 0});
    Release({300, 0});
    Press({300, 0});
    EXPECT_FALSE(Pointers::IsOverInterface());
    Release({0, 0});
    group.isInteractable = false;
    Tap({0, 0});
    // The group's switch also stops a click made by code.
    button.Click();
    EXPECT_EQ(events, "button button! ");
    group.isInteractable = true;
    button.Click();
    EXPECT_EQ(events, "button button! button button! ");
}

TEST_F(Touches, AFingerBesideAButtonMeansIt) {
    const float near = Screen::density / 40;
    auto& window = Make<Image>("window", {0, 0, 600, 400});
    auto& close = MakeButton("close", {0, 0, 40, 40}, window.sceneObject());
    // The button ends at 20, so this is just outside, on the window. The distance follows the
    // screen's density and thus stays the same for a finger.
    Press({20 + near, 0});
    EXPECT_TRUE(close.IsPressed());
    Release({20 + near, 0});
    EXPECT_EQ(events, "close ");
    Tap({20 + near * 4, 0});
    Tap({300, 0});
    EXPECT_EQ(events, "close ");

    // Between two of them, or where the game itself may answer, nobody guesses.
    MakeButton("buy", {40 + near, 0, 40, 40}, window.sceneObject());
    // The gap between the two is as wide as near, so this point is equally far from both.
    Tap({20 + near / 2, 0});
    // Lies outside the window, with no graphic behind the place that is tapped.
    MakeButton("lone", {0, 300, 40, 40});
    Tap({20 + near, 300});
    EXPECT_EQ(events, "close ");
}

TEST_F(Touches, AFingerThatRollsOntoTheNextButtonMeansTheFirst) {
    const float little = Screen::density / 40;
    MakeButton("first", {0, 0, 40, 40});
    MakeButton("next", {40, 0, 40, 40});
    Press({20 - little, 0});
    // Already on the next button, which starts at 20, but the press decides. Four times as far is
    // too far for either.
    Release({20 + little, 0});
    EXPECT_EQ(events, "first ");
    Press({20 - little, 0});
    Release({20 + little * 4, 0});
    EXPECT_EQ(events, "first ");
}

TEST_F(Touches, ButtonsComeBeforeWhatAnswersEverywhere) {
    const float near = Screen::density / 40;
    MakeButton("cover", {0, 0, 1364, 768});
    Make<Image>("window", {0, 0, 600, 400});
    MakeButton("close", {300, 200, 40, 40});
    // Hits the cover directly, yet the small button close by wins over one that fills the screen.
    Tap({320 + near, 200});
    EXPECT_EQ(events, "close ");
    Tap({300 - near, 0});  // the window's rim is not the cover behind it
    EXPECT_EQ(events, "close ");
    Tap({300 + near, 0});
    EXPECT_EQ(events, "close cover ");
}

TEST_F(Touches, WhatIsSwitchedOffUnderAFingerIsNotPressedLater) {
    auto& button = MakeButton("button", {0, 0, 100, 50});
    Press({0, 0});
    button.sceneObject().SetActive(false);
    Release({0, 0});
    button.sceneObject().SetActive(true);
    // Switching it off has to end the press, else it would come back pressed.
    EXPECT_FALSE(button.IsPressed());
    EXPECT_EQ(events, "");
    button.SetEnabled(false);
    Tap({0, 0});
    EXPECT_EQ(events, "");

    auto& dragged = Make<Listening>("dragged", {0, 200, 100, 50});
    Press({0, 200});
    Drag({30, 200});
    dragged.sceneObject().SetActive(false);
    Drag({50, 200});
    Release({50, 200});
    // The drag ends once, and the step to 50 is no longer told.
    EXPECT_EQ(events, "begin 30 end ");
}

TEST_F(Touches, AFailingHandlerEndsOnlyItself) {
    auto& button = MakeButton("button", {0, 0, 100, 50});
    button.onClick.Add([] { throw std::runtime_error("on purpose"); });
    // Destroys the button amid its own click, yet the handlers that remain must still be called.
    button.onClick.Add([&] { button.sceneObject().DestroyNow(); });
    button.onClick.Add([] { events += "last "; });
    LogCapture log;
    Tap({0, 0});
    EXPECT_EQ(events, "button last ");
    EXPECT_TRUE(log.Has("Button: on purpose"));
}

TEST_F(Touches, DraggingWhatIsAroundAButtonIsNoClick) {
    auto& list = Make<Listening>("list", {0, 0, 400, 400});
    MakeButton("button", {0, 0, 100, 50}, list.sceneObject());
    Press({0, 0});
    Drag({5, 0});
    EXPECT_EQ(events, "");
    Drag({30, 0});
    Drag({20, 0});
    Release({20, 0});
    // The first 5 are too little for a drag. The next step counts from there, 30 - 5 = 25, and
    // although the finger is lifted on the button, the drag has taken its click.
    EXPECT_EQ(events, "begin 25 -10 end ");
    Tap({0, 0});
    EXPECT_EQ(events, "begin 25 -10 end button ");
}

TEST_F(Touches, ALongPressIsNoClick) {
    auto& button = MakeButton("button", {0, 0, 100, 50});
    Press({0, 0});
    Loop::Frames(40);
    Release({0, 0});
    EXPECT_EQ(events, "button ") << "nobody asked for long presses";
    button.onLongPress.Add([] { events += "long "; });
    Press({0, 0});
    Loop::Frames(40);
    Release({0, 0});
    // Only with a listener does a long press replace the click.
    EXPECT_EQ(events, "button long ");
}
