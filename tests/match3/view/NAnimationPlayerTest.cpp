/*
 * Checks how long an animation player counts as running and in which order it makes its delayed
 * calls. The fixture puts the player in a scene and adds a letter to log for what happens. The
 * tests step the loop by tenths of a second and compare that text.
 */
#include <gtest/gtest.h>

#include "engine/scene/Loop.h"
#include "engine/scene/SceneObject.h"
#include "match3/view/recipes/NAnimationPlayer.h"

struct NAnimationPlayerTest : testing::Test {
    ~NAnimationPlayerTest() override { Loop::Reset(); }

    void Add(const char* name, float wait) {
        Anims anims;
        anims.push_back(std::make_unique<NTweenAnim>(Tween().Then([=, this] { log += name; }).Wait(wait)));
        // The null entry checks that a gap in the list neither fails nor holds up the tween beside
        // it.
        anims.push_back(nullptr);
        player.AddAnim(std::move(anims));
    }

    NAnimationPlayer& player = SceneObject::Create("player").AddComponent<NAnimationPlayer>();
    std::string log;
};

TEST_F(NAnimationPlayerTest, RunsUntilTheTimeOfTheLongestIsOver) {
    Add("a", 0.25f);
    Add("b", 0);
    player.OnAnimationFinish([this] { log += "."; });
    Loop::Frames(1, 0.1);
    EXPECT_EQ(log, "ab");
    // Only 0.2 of the 0.25 seconds are over here, so the finish callback waits for the third
    // frame.
    Loop::Frames(1, 0.1);
    EXPECT_TRUE(player.isRunning());
    Loop::Frames(1, 0.1);
    EXPECT_FALSE(player.isRunning());
    EXPECT_EQ(log, "ab.");

    player.OnAnimationFinish([this] { log += "!"; });  // nothing plays
    EXPECT_EQ(log, "ab.!");
}

TEST_F(NAnimationPlayerTest, CallsBackLaterTheLastQueuedFirst) {
    player.DelayCall(0, [this] {
        log += "a";
        player.DelayCall(0, [this] { log += "d"; });  // waits for the next frame
    });
    player.DelayCall(0.05f, [this] { log += "b"; });
    player.DelayCall(0.15f, [this] { log += "c"; });
    player.DelayCall(0.15f, [] { throw std::runtime_error("logged"); });
    Loop::Frames(1, 0.1);
    EXPECT_EQ(log, "ba");
    Loop::Frames(1, 0.1);
    // The throwing call was queued after c and so comes before it: c shows that a failure does not
    // stop the rest.
    EXPECT_EQ(log, "badc");
    EXPECT_FALSE(player.isRunning());
}
