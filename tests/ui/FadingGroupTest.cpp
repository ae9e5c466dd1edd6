/*
 * Checks how a widget fades in when its object is switched on and fades out on Show(false), after
 * which the object is switched off. Frames are stepped by hand and alpha is read between them; the
 * loop is reset after each test.
 */
#include <gtest/gtest.h>

#include "engine/scene/Loop.h"
#include "ui/widgets/FadingGroup.h"

struct FadingGroupTest : testing::Test {
    ~FadingGroupTest() override { Loop::Reset(); }
    SceneObject& object = SceneObject::Create("button");
    // The object is switched off before the group is added, so a test decides when it first
    // appears. This relies on object being declared first.
    FadingGroup& group = (object.SetActive(false), object.AddComponent<FadingGroup>());
};

TEST_F(FadingGroupTest, ComesAndGoesWithinAMoment) {
    group.Show(false);
    EXPECT_FALSE(object.IsActiveSelf()) << "nobody has seen it";
    Loop::Frames(2);
    object.SetActive(true);
    EXPECT_EQ(group.alpha, 0);
    Loop::Frames(4);
    EXPECT_GT(group.alpha, 0.2f);
    EXPECT_LT(group.alpha, 0.8f);
    Loop::Frames(10);
    EXPECT_EQ(group.alpha, 1);

    group.Show(false);
    EXPECT_FALSE(group.blocksTouches || group.IsShown());
    Loop::Frames(4);
    EXPECT_TRUE(object.IsActiveSelf());
    EXPECT_LT(group.alpha, 0.8f);
    Loop::Frames(10);
    EXPECT_FALSE(object.IsActiveSelf());
}

TEST_F(FadingGroupTest, StaysAwayWhenItWasHiddenBelowAPage) {
    SceneObject& page = SceneObject::Create("page");
    object.SetParent(&page, false);
    object.SetActive(true);
    Loop::Frames(20);
    page.SetActive(false);
    group.Show(false);
    page.SetActive(true);
    // Nothing can fade below an inactive page, so the object has to be off already when the page
    // returns.
    EXPECT_FALSE(object.IsActiveSelf());
}

TEST_F(FadingGroupTest, DoesNotFlickerWhenItIsBackInTheSameFrame) {
    Loop::Frames(2);
    object.SetActive(true);
    Loop::Frames(20);
    object.SetActive(false);
    object.SetActive(true);
    EXPECT_EQ(group.alpha, 1);
    group.Veil();
    Loop::Frames(20);
    EXPECT_EQ(group.alpha, 0);
    // Veiled, it is invisible but still in place and catches touches.
    EXPECT_TRUE(object.IsActiveSelf() && group.blocksTouches);
}
