/*
 * Runs single frames with fixed durations and compares the order of hooks, routines, transforms
 * and touches with what is expected. Probe writes a word for each hook and routine step into the
 * shared string events, and Taken returns that text and empties it, so each check sees only what
 * came since the last one. The durations are chosen against the waits and the time scale, so
 * changing one of them usually changes the expected text.
 */
#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/input/Input.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Rest.h"
#include "engine/scene/Time.h"
#include "engine/scene/Transform.h"

namespace {

std::string events;

struct Probe : Component {
    DESCRIBED(Probe, Component)
public:
    void OnWake() override { events += "wake "; }
    void OnEnabled() override { events += "enabled "; }
    void OnStart() override { events += "start "; }
    void OnFixedUpdate() override { events += "step "; }
    void OnUpdate() override { events += "update "; }
    void OnLateUpdate() override { events += "late "; }
    void OnDisabled() override { events += "disabled "; }
    void OnDestroyed() override { events += "destroyed "; }

    // Writes its number before it waits, so the first one appears within StartRoutine itself.
    Routine Count(int to) {
        for (int i = 1; i <= to; ++i) {
            events += std::to_string(i) + " ";
            co_await NextFrame();
        }
    }
    // Passes through a nested routine, a wait in scaled time and one in real time, and ends with
    // an exception that nobody catches.
    Routine Outer() {
        co_await Count(1);
        events += "between ";
        co_await Seconds(0.5f);
        events += "half ";
        co_await RealSeconds(0.5f);
        events += "real ";
        throw std::runtime_error("on purpose");
    }
    Routine Repeats(RoutineWait wait) {
        // The word is written in the step of the loop, so it appears only after a wait is over.
        for (;; events += "again ") co_await wait;
    }
    Routine Fails() {
        co_await NextFrame();
        throw std::runtime_error("inner");
    }
    // An exception leaves the inner routine through co_await, even if it was thrown frames later,
    // and can be caught here like that of a plain call.
    Routine Catches() {
        try {
            co_await Fails();
        } catch (const std::exception& error) {
            events += error.what();
        }
    }
};
DESCRIBE(Probe) {}

struct Scene : testing::Test {
    Scene() { events.clear(); }
    ~Scene() override { Loop::Reset(); }
    std::string Taken() { return std::exchange(events, {}); }
};

}  // namespace

TEST_F(Scene, HooksComeInTheirOrder) {
    auto& object = SceneObject::Create("a", nullptr, false);
    const Ref<Probe> probe = &object.AddComponent<Probe>();
    EXPECT_EQ(Taken(), "");
    object.SetActive(true);
    EXPECT_EQ(Taken(), "wake enabled ");
    Loop::Frame(0.02);
    EXPECT_EQ(Taken(), "start step update late ");
    // At double speed the frame of 0.02 s counts as 0.04 s, which makes two fixed steps where
    // there was one.
    Time::scale = 2;
    Loop::Frame(0.02);
    EXPECT_EQ(Taken(), "step step update late ");
    object.SetActive(false);
    Loop::Frame(0.02);
    // OnWake and OnStart come once in a lifetime, so only "enabled" follows.
    object.SetActive(true);
    EXPECT_EQ(Taken(), "disabled enabled ");
    // Destroy takes effect at the end of the next frame, which still runs update and late; its
    // 0.001 s are too short for a fixed step.
    object.Destroy();
    EXPECT_TRUE(probe);
    Loop::Frame(0.001);
    EXPECT_EQ(Taken(), "update late disabled destroyed ");
    EXPECT_FALSE(probe);
}

TEST_F(Scene, RoutinesWaitNestAndEndWithTheirHost) {
    auto& object = SceneObject::Create("a");
    auto& probe = object.AddComponent<Probe>();
    probe.SetEnabled(false);  // switching off the component alone ends no routine
    Taken();
    LogCapture log;
    const RoutineHandle handle = probe.StartRoutine(probe.Outer());
    EXPECT_EQ(Taken(), "1 ");
    Loop::Frame(0.05);
    EXPECT_EQ(Taken(), "between ");
    Time::scale = 0.5;
    // At half speed, 18 frames of 0.05 s count as 0.45 s, short of the 0.5 s waited for. Three
    // more make 0.525 s.
    Loop::Frames(18, 0.05);
    EXPECT_EQ(Taken(), "");
    Loop::Frames(3, 0.05);
    EXPECT_EQ(Taken(), "half ");
    // The real wait ignores the scale, so 10 frames of 0.05 s are enough.
    Loop::Frames(10, 0.05);
    EXPECT_EQ(Taken(), "real ");
    EXPECT_FALSE(handle.IsRunning());
    EXPECT_TRUE(log.Has("Probe: on purpose"));

    probe.StartRoutine(probe.Catches());
    Loop::Frame(0.01);
    EXPECT_EQ(Taken(), "inner");

    probe.StartRoutine(probe.Repeats(Seconds(0.1f)));  // scaled: 0.2 s each
    // Half a second holds two full waits of 0.2 s.
    Loop::Frames(5, 0.1);
    EXPECT_EQ(Taken(), "again again ");

    probe.StartRoutine(probe.Count(9));
    // Deactivating the object ends Count and the repeating routine for good; activating it again
    // brings neither back.
    object.SetActive(false);
    object.SetActive(true);
    Loop::Frames(3);
    EXPECT_EQ(Taken(), "1 ");
    object.SetActive(false);
    // On an inactive object the routine does not even begin, and the handle is empty.
    EXPECT_FALSE(probe.StartRoutine(probe.Count(1)));
    EXPECT_EQ(Taken(), "");
}

TEST_F(Scene, ASlowFrameCountsAsLittleForWaitsInRealTimeAsForTheGame) {
    auto& probe = SceneObject::Create("a").AddComponent<Probe>();
    probe.SetEnabled(false);
    Taken();
    probe.StartRoutine(probe.Repeats(RealSeconds(0.25f)));
    // The frame of 3 s is cut down to less than the 0.25 s waited for. Together with the next 0.2
    // s it is enough for one wait, but not for two.
    Loop::Frame(3);
    EXPECT_EQ(Taken(), "") << "the clip that it goes with has only come as far";
    Loop::Frames(2, 0.1);
    EXPECT_EQ(Taken(), "again ");
}

TEST_F(Scene, RoutinesRestWithTheirObject) {
    auto& object = SceneObject::Create("a");
    auto& below = SceneObject::Create("b", &object);
    auto& probe = below.AddComponent<Probe>();
    probe.SetEnabled(false);
    probe.StartRoutine(probe.Repeats(Seconds(0.5f)));
    // Three frames use up 0.3 s of the wait, so 0.2 s are left when the object is put to rest.
    Loop::Frames(3, 0.1);
    Taken();
    SetResting(object, true);
    // A routine started at rest is accepted but writes nothing, not even its first number, until
    // the rest is over.
    EXPECT_TRUE(probe.StartRoutine(probe.Count(9)));
    Loop::Frames(20, 0.1);
    EXPECT_EQ(Taken(), "");
    SetResting(object, false);
    Loop::Frames(1, 0.1);
    EXPECT_EQ(Taken(), "1 ");
    // The second frame after the rest completes the remaining 0.2 s, hence "again" comes before
    // the 2.
    Loop::Frames(2, 0.1);
    EXPECT_EQ(Taken(), "again 2 3 ") << "what was left of its wait";

    SetResting(object, true);
    below.SetActive(false);  // for good
    Loop::Frame(0.1);
    below.SetActive(true);
    SetResting(object, false);
    Loop::Frames(9, 0.1);
    EXPECT_EQ(Taken(), "");
}

TEST_F(Scene, FramesDoNotNest) {
    LogCapture log;
    // The posted function runs inside a frame, so its own Frame is refused and logged once.
    Loop::Post([] { Loop::Frame(0.01); });
    Loop::Frames(2);
    EXPECT_TRUE(log.Has("a frame cannot run within a frame"));
    EXPECT_EQ(log.lines.size(), 1u);
}

TEST_F(Scene, ARoutineMayEndItsOwnHostAndFinishItsStretch) {
    auto& object = SceneObject::Create("a");
    auto& probe = object.AddComponent<Probe>();
    struct Local {
        static Routine Run(SceneObject* object) {
            co_await NextFrame();
            // Destroys the object whose component runs this routine. The code goes on to its next
            // co_await and is not resumed after it, so the coroutine's frame has to outlast this
            // call.
            object->DestroyNow();
            events += "rest ";
            co_await NextFrame();
            events += "never ";
        }
    };
    probe.StartRoutine(Local::Run(&object));
    Taken();
    Loop::Frames(3);
    // There is no "late", since the object ends after its update in the same frame.
    EXPECT_EQ(Taken(), "start update disabled destroyed rest ");
}

TEST_F(Scene, AnObjectKeepsItsPlaceWhenItMovesInTheTree) {
    auto& a = SceneObject::Create("a");
    a.transform().SetLocalPosition({10, 0});
    a.transform().SetLocalScale(2);
    a.transform().SetAngle(90);
    auto& child = SceneObject::Create("child");
    child.transform().SetLocalPosition({10, 8});
    // The child stays where it is in the world. Seen from a it lies at (0, 8); turned back by 90
    // degrees that is (8, 0), and divided by the scale 2 it is (4, 0).
    child.SetParent(&a);
    EXPECT_NEAR(child.transform().LocalPosition().x, 4, 1e-4);
    EXPECT_NEAR(child.transform().LocalPosition().y, 0, 1e-4);
    EXPECT_NEAR(child.transform().LocalScale().x, 0.5, 1e-4);
    EXPECT_NEAR(child.transform().Position().y, 8, 1e-4);
    a.transform().SetLocalPosition({0, 0});
    EXPECT_NEAR(child.transform().Position().x, 0, 1e-4);
    // A parent cannot be put below its own child.
    EXPECT_THROW(a.SetParent(&child), std::logic_error);
    auto& mirrored = SceneObject::Create("mirrored");
    mirrored.transform().SetLocalScale({-1, 1, 1});
    // The mirroring has to survive the turned and scaled parent: right still points to -1 and up
    // to 1 in the world.
    mirrored.SetParent(&a);
    EXPECT_NEAR(mirrored.transform().ToWorld().right.x, -1, 1e-4);
    EXPECT_NEAR(mirrored.transform().ToWorld().up.y, 1, 1e-4);
    EXPECT_TRUE(SceneObject::FindRoot("a")->Find("child"));
}

TEST_F(Scene, RectanglesFollowTheirAnchors) {
    auto& outer = SceneObject::Create("outer").MakeRect();
    outer.SetSizeDelta({200, 100});
    auto& inner = SceneObject::Create("inner", &outer.sceneObject()).MakeRect();
    // With anchors at opposite corners, the size is that of the parent plus the delta: 200 - 20 by
    // 100 - 10.
    inner.SetAnchors({0, 0}, {1, 1});
    inner.SetSizeDelta({-20, -10});
    EXPECT_EQ(inner.Size(), (Vector2{180, 90}));
    outer.SetSizeDelta({300, 100});
    Vector3 corners[4];
    inner.WorldCorners(corners);
    // The parent is now 300 wide, so the inner one is 280 by 90 around the centre. Corner 0 is the
    // lower left and corner 2 the upper right.
    EXPECT_EQ(corners[0], Vector3(-140, -45));
    EXPECT_EQ(corners[2], Vector3(140, 45));
    inner.SetPivot({0, 0});
    // Both anchors now lie in the parent's upper right corner, at (150, 50) from its centre, and
    // the offset of -10 leads to (140, 40).
    inner.SetAnchors({1, 1}, {1, 1});
    inner.SetSize({10, 10});
    inner.SetAnchoredPosition({-10, -10});
    EXPECT_EQ(inner.LocalPosition(), Vector3(140, 40));
}

// Writes one entry for each frame: the phase of the first touch, or "-" without one.
static std::string Phases(int frames) {
    std::string phases;
    for (int i = 0; i < frames; ++i) {
        Input::BeginFrame();
        phases += Input::touches.empty() ? "-" : ToText(Input::touches[0].phase) + " ";
        Input::EndFrame();
    }
    return phases;
}

TEST(Input, AQuickTapIsSeenInTwoFrames) {
    Input::Down(0, {10, 10});
    Input::Move(0, {12, 10});
    Input::Up(0, {15, 10});
    // All three events came before the first frame, yet each phase gets a frame of its own, so a
    // tap shorter than a frame is not lost.
    EXPECT_EQ(Phases(4), "Began Moved Ended -");
}

TEST(Input, NoFingerStaysDownWhoseEndWasLost) {
    Input::Down(0, {10, 10});
    EXPECT_EQ(Phases(1), "Began ");
    // Finger 0 goes down again without an Up in between. The old touch is first reported as
    // canceled, and the new one begins a frame later.
    Input::Down(0, {20, 10});
    Input::Up(0, {20, 10});
    EXPECT_EQ(Phases(4), "Canceled Began Ended -");
    Input::Down(0, {10, 10});
    // The touch has not been shown in any frame yet, so canceling it leaves no trace.
    Input::CancelAll();
    EXPECT_EQ(Phases(2), "--");
}
