/*
 * Checks tweens: chains of steps that change an object over time and call actions in between. The
 * fixture makes one object to move and notes what the actions say; After() runs frames of a tenth
 * of a second and returns the notes. The tests cover order and timing, loops, stopping, targets
 * that vanish, and actions that change their own tween. Positions are mostly checked with a
 * tolerance, because tenths add up inexactly.
 */
#include <gtest/gtest.h>

#include "engine/animation/Tween.h"
#include "engine/base/Text.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Time.h"
#include "engine/scene/Transform.h"

namespace {

struct Tweening : testing::Test {
    // A plain reference, which dangles once a test destroys the object; X() must not be called
    // after that.
    SceneObject& icon = SceneObject::Create("icon");
    std::string calls;
    // Makes an action that adds the text to calls. It refers to the fixture, so it must not run
    // after the test.
    std::function<void()> Note(std::string what) {
        return [this, what] { calls += what; };
    }
    std::string After(int tenths) {
        Loop::Frames(tenths, 0.1);
        return std::exchange(calls, {});
    }
    float X() const { return icon.transform().LocalPosition().x; }
    ~Tweening() override { Loop::Reset(); }
};

}  // namespace

TEST_F(Tweening, StepsFollowEachOtherAndReadTheirFirstValueWhenTheyBegin) {
    Tween tween =
        Tween(icon).MoveTo({10, 0}, 1).Ease(Easing::Linear).Then(Note("there ")).MoveTo({0, 0}, 1).Ease(Easing::Linear);
    // With() runs beside the last step, here the way back, which begins at 1 second. So "half "
    // comes at 1.5, not at 0.5.
    tween.With(Tween().Wait(0.5f).Then(Note("half "))).OnComplete(Note("end"));
    EXPECT_FLOAT_EQ(tween.Length(), 2);
    After(5);
    EXPECT_NEAR(X(), 5, 1e-4);
    EXPECT_EQ(After(6), "there ");
    // 1.1 seconds are over: a tenth of the way back from 10.
    EXPECT_NEAR(X(), 9, 1e-4);
    EXPECT_EQ(After(20), "half end");
    EXPECT_TRUE(tween.IsOver());
    icon.transform().SetLocalPosition({100, 0});
    tween.Restart();
    After(5);
    // Had it read the 100 as its new beginning, it would stand at 55 here.
    EXPECT_NEAR(X(), 5, 1e-3);  // from its first value, 0
}

TEST_F(Tweening, ArePausedInTheFrameThatBuildsThemAndLoop) {
    Tween tween = Tween(icon)
                      .Change([this] { return X(); },
                              Bind(&icon,
                                   [this](float x) {
                                       icon.transform().SetLocalPosition({x, 0});
                                   }),
                              10, 1)
                      .Ease(Easing::Linear)
                      .Then(Note("r"))
                      .Loop(3)
                      .Delay(0.5f);
    tween.Pause();
    After(10);
    EXPECT_EQ(X(), 0);
    // Three rounds of 1 second and the delay, which counts only once.
    EXPECT_FLOAT_EQ(tween.Length(), 3.5f);
    tween.Play();
    // 1.8 seconds less the delay leave 1.3: one round is over, and the second, again from 0, has
    // come to 3.
    EXPECT_EQ(After(18), "r");
    EXPECT_NEAR(X(), 3, 1e-3);
    EXPECT_EQ(After(30), "rr");
    EXPECT_EQ(X(), 10);

    // Endless, with every second round running backwards: from 10 to 0 in the first second, back
    // to 10 in the next.
    Tween(icon).MoveTo({0, 0}, 1).Ease(Easing::Linear).Loop(-1, true);
    After(15);
    EXPECT_NEAR(X(), 5, 1e-3);
    After(5);
    EXPECT_NEAR(X(), 10, 1e-3);
    After(1002);
    // 102.2 seconds in all. Round 102, counted from 0, runs forwards, and a fifth of the way from
    // 10 to 0 is 8. The tolerance is wider after a thousand frames.
    EXPECT_NEAR(X(), 8, 1e-2);
}

TEST_F(Tweening, AreStoppedByTargetOrIdWithOrWithoutTheirEnd) {
    Tween(icon).MoveTo({10, 0}, 1).Then(Note("a"));
    Tween().Wait(1).Then(Note("b")).Id("kept");
    Tween().Wait(1).Then(Note("c"));
    EXPECT_TRUE(Tweens::Has(icon));
    // With true the tween jumps to its end: the icon is moved to 10 and "a" is called at once.
    Tweens::Kill(icon, true);
    EXPECT_EQ(X(), 10);
    // Stops "c" without its action. "b" goes on thanks to its id and comes after 1 second.
    Tweens::KillAllBut("kept");
    EXPECT_EQ(After(12), "ab");
    EXPECT_FALSE(Tweens::Has(icon));
}

TEST_F(Tweening, OutliveWhatTheyChange) {
    Tween(icon).MoveTo({10, 0}, 1).Then(Note("done"));
    Tween().Then([] { throw std::runtime_error("on purpose"); }).Then(Note("never"));
    // The tween keeps its time without its target, and "done" still comes. In the other one the
    // exception ends the chain before "never" and does not reach the loop.
    icon.DestroyNow();
    EXPECT_EQ(After(12), "done");
}

TEST_F(Tweening, CurvesPassTheirPoints) {
    Tween(icon).Along({{10, 0}, {10, 10}}, 1, true).Ease(Easing::Linear);
    After(10);
    EXPECT_EQ(icon.transform().Position(), Vector3(10, 10));
    Tween(icon).Curve({5, 20}, {0, 10}, 1, false).Ease(Easing::Linear);
    After(5);
    // From 10,10 by way of 5,20 to 0,10. In the middle the bend counts half and both ends a
    // quarter: 2.5 + 10 + 2.5 = 15.
    EXPECT_NEAR(icon.transform().Position().y, 15, 1e-3);
    // Goes through the described members of Easing, so a new kind is checked as soon as it is
    // described.
    for (const auto& kind : TextsOf<Easing>().members) {
        EXPECT_NEAR(Eased(static_cast<Easing>(kind.value), 0), 0, 1e-5) << kind.name;
        EXPECT_NEAR(Eased(static_cast<Easing>(kind.value), 1, 1), 1, 1e-5) << kind.name;
    }
}

TEST_F(Tweening, MayEndOrBeginAnewInTheirOwnActions) {
    Tween again;
    int rounds = 0;
    again.Wait(0.1f).Then([&] {
        // Restarting drops what is left of the round, so "a" and "b" come only after the third.
        if (++rounds < 3) again.Restart();
    });
    again.Then(Note("a")).OnComplete(Note("b"));
    EXPECT_EQ(After(10), "ab");
    EXPECT_EQ(rounds, 3);

    Tween killed;
    killed.Then([&] { killed.Kill(); }).Then(Note("never")).OnComplete(Note("never"));
    Tween grown;
    grown.Then([&] {
        // Steps are added while the list of steps is being run. The action must survive that, and
        // the new ones must still be called in the same run.
        for (int i = 0; i < 20; ++i) grown.Then(Note("c"));
    });
    EXPECT_EQ(After(10), std::string(20, 'c'));
}

TEST_F(Tweening, GoBackWithAllThatIsInThem) {
    Tween(icon)
        .MoveTo({10, 0}, 1)
        .Ease(Easing::Linear)
        .With(Tween(icon).ScaleTo(2, 0.5f).Ease(Easing::Linear).Then(Note("a")))
        .Loop(4, true);
    // Two looks at each of the four rounds. Forwards the scale is 2 at both. Backwards it is still
    // 2 in the middle and 1 at the end, because the inner tween took only the first half. Its
    // action is called forwards only.
    std::string seen;
    for (int i = 0; i < 8; ++i) {
        seen += After(5);
        seen += NumberText(std::round(icon.transform().LocalScale().x * 10) / 10) + " ";
    }
    EXPECT_EQ(seen, "a2 2 2 1 a2 2 2 1 ");
}

// Sums of tenths are never exact, and a reward may hang on the end.
TEST_F(Tweening, ReachTheirEndWhateverIsRounded) {
    for (int i = 0; i < 100; ++i) {
        // The first division is one of integers, so wait and delay go through all hundred pairs
        // from 0 to 0.9.
        const float wait = static_cast<float>(i / 10) / 10, delay = static_cast<float>(i % 10) / 10;
        const auto inner = [&] { return Tween().Wait(wait).Wait(0.1f).Loop(3).Delay(delay).OnComplete(Note("a")); };
        Tween().Wait(0.3f).Append(inner()).MoveTo({5, 0}, 0.7f).OnComplete(Note("b"));
        // The longest takes 0.3 + 0.9 + 3 * (0.9 + 0.1) + 0.7 = 4.9 seconds, well within 6. In
        // spite of three rounds "a" comes once, and before "b".
        EXPECT_EQ(After(60), "ab") << i;
        // Complete() reaches the end without a frame, through the inner tween and its action too.
        Tween(icon).Append(inner()).MoveTo({7, 0}, 0.7f).Delay(delay).OnComplete(Note("b")).Complete();
        EXPECT_EQ(std::exchange(calls, {}), "ab") << i;
        EXPECT_EQ(X(), 7);
    }
}

TEST_F(Tweening, EndlessOnesEndWithTheirTarget) {
    Tween pulse = Tween(icon).ScaleTo(2, 0.1f).Loop(-1, true);
    // The move ends after 0.2 seconds, but the endless turn beside it keeps the whole tween going.
    Tween whole = Tween(icon).MoveTo({10, 0}, 0.2f).With(Tween(icon).TurnBy(100, 1).Ease(Easing::Linear).Loop(-1));
    After(5);
    EXPECT_EQ(X(), 10);
    EXPECT_NEAR(icon.transform().Angle(), 50, 0.01f);
    EXPECT_FALSE(pulse.IsOver() || whole.IsOver());
    icon.DestroyNow();
    After(1);
    EXPECT_TRUE(pulse.IsOver() && whole.IsOver());
}
