/*
 * Plays clips written as XML on a small tree and compares what they change and call with the time
 * that has passed. Curves set properties of the object or of a child found by its path, and events
 * call handlers by name on the object's components. Listener adds the number of each event to the
 * shared string calls, which After hands over and empties once its frames have run.
 */
#include <gtest/gtest.h>

#include "engine/TestFolder.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/base/Log.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Transform.h"

namespace {

std::string calls;
struct Listener : Component {
    DESCRIBED(Listener, Component)
    void OnShown(int number) { calls += std::to_string(number); }
};
DESCRIBE(Listener) { HANDLER(OnShown); }

struct Clips : testing::Test {
    AssetFolder folder;
    SceneObject& object = SceneObject::Create("dialog");
    SceneObject& icon = SceneObject::Create("icon", &object);
    ClipPlayer& player = object.AddComponent<ClipPlayer>();
    Clips() {
        calls.clear();
        object.AddComponent<Listener>();
        folder.Write("Clips/dialog/open.xml", R"(<clip>
            <curve of="scale" keys="linear 0:0 1:2"/>
            <curve path="icon" of="active" keys="steps 0:0 0.5:1"/>
            <event at="0" call="OnShown" number="1"/> <event at="1" call="OnShown" number="2"/>
        </clip>)");
        folder.Write("Clips/turn.xml",
                     R"(<clip loops="yes" length="0.4"><event at="0.1" call="OnShown" number="3"/></clip>)");
        folder.Write("Clips/bad.xml",
                     R"(<clip length="1"><curve of="taste" keys="0:1"/><curve of="x" keys="a"/></clip>)");
        folder.Write("Clips/close.xml", R"(<clip length="0.3">
            <curve of="active" keys="steps 0:1 0.3:0"/> <event at="0.3" call="OnShown" number="4"/>
        </clip>)");
        // A plain path is known by its last part, so dialog/open is played as "open", while
        // "bye=close" gives the clip close the name "bye".
        for (const char* path : {"dialog/open", "turn", "bye=close"}) {
            NamedClip clip;
            TemplateValue<NamedClip>::Parse(clip, path, {});
            player.AddClip(clip.name, clip.clip);
        }
    }
    std::string After(int tenths) {
        Loop::Frames(tenths, 0.1);
        return std::exchange(calls, {});
    }
};

}  // namespace

TEST_F(Clips, ChangeTheTreeAndCallItsComponents) {
    // At speed 2, the 0.2 s of After(2) reach clip time 0.4, where the scale that runs from 0 to 2
    // stands at 0.8. The next frame reaches 0.6, past the step at 0.5 that switches the icon on.
    player.SetSpeed("open", 2);
    EXPECT_TRUE(player.Play("open"));
    EXPECT_FALSE(icon.IsActiveSelf());
    EXPECT_EQ(After(2), "1");
    EXPECT_NEAR(object.transform().LocalScale().x, 0.8, 1e-4);
    EXPECT_EQ(After(1), "");
    EXPECT_TRUE(icon.IsActiveSelf());
    EXPECT_EQ(After(5), "2");
    EXPECT_EQ(object.transform().LocalScale().x, 2);
    EXPECT_FALSE(player.IsPlaying());
    player.Show("open", 0);
    EXPECT_EQ(object.transform().LocalScale().x, 0);
    EXPECT_FALSE(player.Play("missing"));
}

TEST_F(Clips, LoopUntilTheirObjectIsDeactivatedAndStartByThemselves) {
    player.Play("turn");
    // One second of a loop of 0.4 s passes the event at 0.1, 0.5 and 0.9.
    EXPECT_EQ(After(10), "333");
    object.SetActive(false);
    player.defaultClip = "turn";
    EXPECT_EQ(After(5), "");
    // Activation alone starts the defaultClip, without a call of Play.
    object.SetActive(true);
    EXPECT_EQ(After(2), "3");
    player.Play("turn");
    object.SetActive(false);
    object.SetActive(true);  // within one frame: it starts anew, and goes on at its own speed
    EXPECT_EQ(After(10), "333");
}

TEST_F(Clips, BadOnesAreLoggedAndPlayedAsFarAsTheyGo) {
    LogCapture log;
    EXPECT_EQ(Clip::Load("bad")->length, 1);
    EXPECT_TRUE(log.Has("changes \"taste\"") && log.Has("keys like"));
    EXPECT_FALSE(Clip::Load("none"));
    // One curve of "open" is meant for this child; playing has to cope with its absence.
    icon.DestroyNow();
    player.Play("open");
    After(3);
}

TEST_F(Clips, MayHideTheirOwnObject) {
    player.Play("bye");
    // The event lies at 0.3, the very moment at which the curve switches the object off, and must
    // still be called.
    EXPECT_EQ(After(5), "4");
    EXPECT_FALSE(object.IsActiveSelf());
    // The key 0:1 applies as soon as the clip starts, so Play switches the inactive object on
    // again.
    player.Play("bye");
    EXPECT_TRUE(object.IsActiveSelf());
}
