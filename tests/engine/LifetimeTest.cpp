/*
 * Lets objects, components, routines and tweens destroy, move and switch each other in the middle
 * of their own callbacks, and checks that every wake and enable is balanced in the end. Actor is
 * the tool for this: a case stores a function for one hook, and the Actor runs it when that hook
 * comes. The counters hooked and woken go up and down with the hooks, so both must be back at 0
 * once the objects are gone. The last case replaces chosen actions with random ones, repeated for
 * many seeds.
 */
#include <gtest/gtest.h>
#include <random>

#include "engine/animation/Tween.h"
#include "engine/base/Log.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Transform.h"

// What hooks, routines and tweens may do to the tree and to themselves while they run.

namespace {

int hooked = 0, woken = 0;  // components between OnEnabled and OnDisabled, and between OnWake and OnDestroyed

// Counts its own wakes and enables and runs whatever function a case has stored for a hook.
struct Actor : Component {
    DESCRIBED(Actor, Component)
public:
    enum Hook { Wake, Enabled, Start, Update, LateUpdate, Disabled, Destroyed, Count };
    std::function<void()> on[Count];
    // Shared by all Actors and run after each hook, in contrast to the functions in on, which
    // belong to one Actor and run once.
    static inline std::function<void()> always;

    static inline int asked = 0;
    // Waits until a function is stored for Wake, and counts in asked how often that was checked.
    // The condition reads this Actor, so it may not be asked again once the Actor is gone.
    Routine Work() {
        co_await Until([this] {
            ++asked;
            return on[Wake] != nullptr;
        });
    }

    void Act(Hook hook) {
        // The function is moved out before it is called. So it runs once even if it triggers the
        // same hook again, and it stays alive when it destroys the Actor that held it. Nothing
        // after the call touches a member of this object.
        if (const auto act = std::exchange(on[hook], {})) act();
        if (always) always();
    }
    // The count changes before Act in all these hooks, because Act may end the object and so run
    // the opposite hook before it returns.
    void OnWake() override { ++woken, Act(Wake); }
    void OnEnabled() override { ++hooked, Act(Enabled); }
    void OnStart() override { Act(Start); }
    void OnUpdate() override { Act(Update); }
    void OnLateUpdate() override { Act(LateUpdate); }
    void OnDisabled() override { --hooked, Act(Disabled); }
    void OnDestroyed() override { --woken, Act(Destroyed); }
};
DESCRIBE(Actor) {}

struct Lifetime : testing::Test {
    Lifetime() { hooked = woken = 0; }
    ~Lifetime() override {
        // The random case stores a function here that refers to its local variables, which are
        // gone by now. It has to be cleared before Reset, whose teardown runs hooks again.
        Actor::always = {};
        Loop::Reset();
    }
};

}  // namespace

// Goes through 7 hooks, 4 ways to end and 3 Actors, 84 combinations. Two of the Actors sit on the
// object that is ended and one on its child, so the end also strikes from below and between two
// components of one object.
TEST_F(Lifetime, AnObjectMayEndInAnyOfItsHooks) {
    const std::function<void(SceneObject&)> ends[] = {[](SceneObject& object) { object.DestroyNow(); },
                                                      [](SceneObject& object) { object.Destroy(); },
                                                      [](SceneObject& object) { object.SetActive(false); },
                                                      [](SceneObject& object) {
                                                          // Switches on an object that has just been
                                                          // destroyed; inside its own hook the reference must
                                                          // still bear that.
                                                          object.SetActive(false);
                                                          object.DestroyNow();
                                                          object.SetActive(true);
                                                      }};
    for (int hook = 0; hook < Actor::Count; ++hook)
        for (int end = 0; end < 4; ++end)
            for (int actor = 0; actor < 3; ++actor) {
                SCOPED_TRACE("hook " + std::to_string(hook) + ", end " + std::to_string(end) + ", actor " +
                             std::to_string(actor));
                // Created inactive, so that no Actor wakes before its function is stored.
                SceneObject& object = SceneObject::Create("a", nullptr, false);
                SceneObject& child = SceneObject::Create("b", &object);
                Actor* const actors[] = {&object.AddComponent<Actor>(), &child.AddComponent<Actor>(),
                                         &object.AddComponent<Actor>()};
                actors[actor]->on[hook] = [&] { ends[end](object); };
                const Ref<SceneObject> ref = &object;
                object.SetActive(true);
                Loop::Frames(2);
                // Depending on the combination the object may already be gone. If it is not, this
                // also triggers the Disabled hook, which may end it, so ref is tested again below.
                if (ref) ref->SetActive(false);
                EXPECT_EQ(hooked, 0);
                if (ref) ref->DestroyNow();
                Loop::Frames(2);
                EXPECT_EQ(hooked, 0);
                EXPECT_EQ(woken, 0);
                // Keeps a failure in one combination from spoiling the counts of the next.
                hooked = woken = 0;
            }
}

// While the parent walks its four children, the first moves to the end, the second is destroyed,
// the third leaves for the root and the fourth does nothing. The walk may neither skip nor repeat
// a child because of that.
TEST_F(Lifetime, ChildrenMayMoveWhileTheirParentIsSwitchedOrEnds) {
    for (const auto hook : {Actor::Wake, Actor::Enabled, Actor::Disabled, Actor::Destroyed}) {
        SceneObject& parent = SceneObject::Create("parent", nullptr, false);
        for (int i = 0; i < 4; ++i) {
            SceneObject& child = SceneObject::Create("child", &parent);
            Actor& actor = child.AddComponent<Actor>();
            if (i == 0) actor.on[hook] = [&child] { child.SetSiblingIndex(3); };
            if (i == 1) actor.on[hook] = [&child] { child.DestroyNow(); };
            if (i == 2) actor.on[hook] = [&child] { child.SetParent(nullptr); };
        }
        parent.SetActive(true);
        // Hooks of waking and enabling have already run here, so the destroyed child is missing
        // and 3 are left. The other two hooks are still to come, and all 4 are enabled.
        EXPECT_EQ(hooked, hook == Actor::Wake || hook == Actor::Enabled ? 3 : 4) << hook;
        parent.SetActive(false);
        parent.DestroyNow();
        Loop::Frame(0.01);
        while (const auto left = SceneObject::FindRoot("child")) left->DestroyNow();
        EXPECT_EQ(hooked, 0) << hook;
        EXPECT_EQ(woken, 0) << hook;
        hooked = woken = 0;
    }
}

// Destroying a destroys b, whose hook turns back to a while a is still ending. That second call
// must not run the hooks of a again, or woken would fall below 0.
TEST_F(Lifetime, ObjectsMayEndEachOther) {
    SceneObject &a = SceneObject::Create("a"), &b = SceneObject::Create("b");
    a.AddComponent<Actor>().on[Actor::Destroyed] = [&] { b.DestroyNow(); };
    b.AddComponent<Actor>().on[Actor::Destroyed] = [&] { a.DestroyNow(); };
    a.DestroyNow();
    EXPECT_EQ(woken, 0);
    EXPECT_FALSE(SceneObject::FindRoot("b"));
}

TEST_F(Lifetime, AComponentWakesWholeBeforeItIsEnabled) {
    SceneObject& object = SceneObject::Create("a", nullptr, false);
    std::string order;
    Actor& first = object.AddComponent<Actor>();
    first.on[Actor::Wake] = [&] {
        // Adding a component to the object in the middle of a wake must not enable the first Actor
        // early, which would put "enabled" in front of "woken".
        object.AddComponent<Actor>();
        order += "woken ";
    };
    first.on[Actor::Enabled] = [&] { order += "enabled"; };
    object.SetActive(true);
    EXPECT_EQ(order, "woken enabled");
}

TEST_F(Lifetime, RoutinesEndWithWhatTheyNeed) {
    SceneObject& object = SceneObject::Create("a");
    Actor& actor = object.AddComponent<Actor>();
    // These routines take what they need as parameters, which a coroutine copies into its own
    // frame, so they do not depend on the caller's variables.
    struct Local {
        static Routine Wait(RoutineWait wait, int* ends) {
            co_await wait;
            ++*ends;
        }
        static Routine Hold(std::shared_ptr<int> held) {
            while (held) co_await NextFrame();
        }
    };
    int ends = 0;
    LogCapture log;
    // The condition returns false when first asked and throws when asked again. The routine ends
    // there with a single line in the log, and ends is not raised.
    const auto failing = actor.StartRoutine(Local::Wait(Until([n = 0]() mutable {
                                                            if (n++) throw std::runtime_error("on purpose");
                                                            return false;
                                                        }),
                                                        &ends));
    Loop::Frames(5);
    EXPECT_FALSE(failing.IsRunning());
    EXPECT_EQ(log.lines.size(), 1u);

    const auto held = std::make_shared<int>();
    // Stop must free the routine's frame at once. Only then is its copy of held gone, and the
    // count back at 1.
    actor.StartRoutine(Local::Hold(held)).Stop();
    EXPECT_EQ(held.use_count(), 1) << "whoever stops one may begin the next at once";

    // A routine started while its host is being destroyed must not get past its first wait, so
    // ends is still 0 after three frames.
    actor.on[Actor::Destroyed] = [&] { actor.StartRoutine(Local::Wait(NextFrame(), &ends)); };
    actor.Destroy();
    Loop::Frames(3);
    EXPECT_EQ(ends, 0);
}

// The host runs routines that are members of another Actor. The first checks its condition once
// when it starts; the second waits a frame before it comes to the owner's work. With the owner
// destroyed in between, asked stays at 1 and both end, although their host lives on.
TEST_F(Lifetime, RoutinesEndWithTheirObjectWhoeverRunsThem) {
    Actor &host = SceneObject::Create("a").AddComponent<Actor>(),
          &owner = SceneObject::Create("b").AddComponent<Actor>();
    struct Local {
        static Routine Later(Routine work) {
            co_await NextFrame();
            co_await work;
        }
    };
    Actor::asked = 0;
    const auto running = host.StartRoutine(owner.Work()), later = host.StartRoutine(Local::Later(owner.Work()));
    owner.sceneObject().DestroyNow();
    Loop::Frames(3);
    EXPECT_EQ(Actor::asked, 1);
    EXPECT_FALSE(running.IsRunning() || later.IsRunning());
}

TEST_F(Lifetime, AParentMayBeSwitchedWhileItsChildEnds) {
    SceneObject &parent = SceneObject::Create("parent"), &child = SceneObject::Create("child", &parent);
    // Switching the child and its parent on in the middle of the child's end must not wake the
    // child again.
    child.AddComponent<Actor>().on[Actor::Destroyed] = [&] {
        child.SetActive(true);
        parent.SetActive(false);
        parent.SetActive(true);
    };
    child.DestroyNow();
    EXPECT_EQ(woken, 0);
    EXPECT_EQ(parent.ChildCount(), 0);
}

// Random changes in all hooks, routines and tweens. The sanitizers watch.
TEST_F(Lifetime, NothingIsLeftBehindWhateverHooksDo) {
    std::mt19937 random;
    // The draws follow from the seed alone, so the seed named in a failure brings back the same
    // run.
    const auto draw = [&random](int count) { return static_cast<int>(random() % count); };
    std::vector<Ref<SceneObject>> objects;
    // Changes trigger hooks, which call change again through Actor::always. depth bounds this
    // nesting, and left is the number of changes still allowed.
    int depth = 0, left = 0;
    const std::function<void()> change = [&] {
        const auto a = objects[draw(40)], b = objects[draw(40)];
        const auto actor = a ? a->GetComponent<Actor>() : nullptr;
        const int kind = draw(12);
        // Calls that are nested too deep return before left is lowered, so they use up none of the
        // frame's 50 changes.
        if (depth > 6 || left-- <= 0) return;
        ++depth;
        if (!a) {
            SceneObject& made = SceneObject::Create("a", b.Get(), draw(4) > 0);
            // The slot is drawn anew and may hold another object, which then stays in the tree
            // without being listed here.
            objects[draw(40)] = &made;
            made.AddComponent<Actor>();
        } else if (kind < 2) {
            a->SetActive(kind);
        } else if (kind < 4) {
            // A parent from below the object itself would close a loop, so such a pair is skipped.
            if (!b || !b->IsBelow(*a)) a->SetParent(b.Get());
        } else if (kind == 4) {
            a->SetSiblingIndex(draw(5));
        } else if (kind == 5) {
            a->AddComponent<Actor>();
        } else if (kind == 6) {
            Tween(*a).MoveTo({1, 1}, 0.02f).Then(change).Loop(draw(3) - 1);
        } else if (kind == 7) {
            a->Destroy();
        } else if (kind == 8) {
            a->DestroyNow();
        } else if (actor && kind == 9) {
            actor->SetEnabled(!actor->IsEnabled());
        } else if (actor && kind == 10) {
            actor->Destroy();
        } else if (actor) {
            // The lambda captures nothing and gets change as a parameter. The lambda object is
            // gone after this statement, and captures would go with it, while parameters live in
            // the coroutine's frame.
            actor->StartRoutine([](std::function<void()> change) -> Routine {
                for (int i = 0; i < 3; ++i, co_await NextFrame()) change();
            }(change));
        }
        --depth;
    };
    Actor::always = change;
    for (int seed = 0; seed < 100; ++seed) {
        random.seed(seed);
        objects.assign(40, nullptr);
        for (int frame = 0; frame < 20; ++frame) {
            left = 50;
            for (int i = 0; i < 5; ++i) change();
            Loop::Frame(0.02);
        }
        // With no changes left, the hooks that run during Reset cannot make new objects.
        left = 0;
        Loop::Reset();
        ASSERT_EQ(hooked, 0) << "seed " << seed;
        ASSERT_EQ(woken, 0) << "seed " << seed;
    }
}
