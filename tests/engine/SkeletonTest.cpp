/*
 * Checks how skeletons described in JSON are loaded, posed, drawn and played. The fixture writes
 * small pictures and the skeleton "cat" into its own folder and puts a renderer on it; the tests
 * then pick skins, play animations and move time by hand. Look() turns the quads in a DrawList
 * into text, and After() advances time and hands back the events noted meanwhile, so that tests
 * can compare plain strings. The last test does without the fixture and loads the game's own
 * skeletons.
 */
#include <gtest/gtest.h>

#include "engine/TestFolder.h"
#include "engine/animation/SkeletonImage.h"
#include "engine/animation/SkeletonRenderer.h"
#include "engine/assets/Assets.h"
#include "engine/base/Log.h"
#include "engine/draw/DrawList.h"
#include "engine/scene/Loop.h"
#include "engine/template/Template.h"

namespace {

// A body of 10 x 10 with a hat on it, and a tail of 10 x 40 along two bones.
struct Skeletons : testing::Test {
    AssetFolder folder;
    // What the callbacks have noted since After() last emptied it, with a blank behind each word.
    std::string calls;
    Ref<SkeletonRenderer> cat;

    Skeletons() {
        // Only the first entry names the tuple; the braces after it convert to its type. The two
        // hats differ in size, so that their areas tell which skin is shown.
        for (const auto& [name, width, height] : {std::tuple{"cat/body", 10, 10},
                                                  {"cat/tail", 10, 40},
                                                  {"cat/hat", 4, 4},
                                                  {"cat/crown", 6, 6},
                                                  {"winter/hat", 8, 8}})
            folder.Write(std::string(name) + ".png", Pixels(width, height).ToPng());
        // "low" is turned by 90 degrees, so both tail bones rise from 100,0 to 100,40 and the tail
        // covers 95,0 10x40. The hat is 4 x 4, doubled around 100,5, which gives 96,1 8x8.
        folder.Write("Skeletons/cat.json", R"({
            "pictures": "cat/", "skins": {"plain": "", "winter": "winter/"},
            "bones": {"body": {"at": "100,0"},
                      "low": {"on": "body", "angle": 90, "length": 20}, "high": {"on": "low", "at": "20,0", "length": 20}},
            "slots": {"tail": {"along": "low,high"}, "body": {}, "hat": {"on": "body", "at": "0,5", "scale": 2}},
            "animations": {
                "walk": {"length": 2, "events": "0:start 1:step", "body": {"x": "linear 0:0 2:20", "scale": "0:2"},
                         "hat": {"shows": "0:hat 1:crown", "above": "0: 1:tail", "color": "0:#FF0000 2:#FF0000FF"}},
                "curl": {"length": 1, "high": {"angle": "0:90"}}
            }
        })");
        cat = &SceneObject::Create("cat").AddComponent<SkeletonRenderer>();
        cat->SetSkeleton(Skeleton::Load("cat"));
        cat->onComplete.Add([this] { calls += "completed "; });
        cat->onEvent.Add([this](const std::string& event) { calls += event + " "; });
    }

    // Each picture with the area that it covers, from the back: "body -5,-5 10x10".
    std::string Look() {
        DrawList list;
        list.Begin({});
        cat->Draw(list);
        std::string look;
        for (size_t i = 0; i < list.vertices.Count();) {
            // Neighbouring vertices with the same texture count as one picture. This works because
            // the pictures here have a texture each; two in a row from one texture would melt into
            // a single entry.
            const int texture = list.vertices[i].texture;
            Extent extent;
            for (; i < list.vertices.Count() && list.vertices[i].texture == texture; ++i)
                extent.Add({list.vertices[i].x, list.vertices[i].y});
            const Rect area = extent.Area();
            // Texture numbers count within a batch, so all that is drawn must fit into the first
            // one. With nothing drawn the loop never gets here, and the result is empty.
            const std::string& name = list.batches[0].textures[texture]->name;
            look += Format("{0}{1} {2:0},{3:0} {4:0}x{5:0}", look.empty() ? "" : ", ", name.substr(name.find('/') + 1),
                           area.x, area.y, area.width, area.height);
        }
        return look;
    }
    // Moves this one renderer without the loop, so the time is exactly what the test asks for. The
    // exchange empties the notes, and the next call reports only what is new.
    std::string After(float seconds) {
        cat->Advance(seconds);
        return std::exchange(calls, {});
    }
};

}  // namespace

TEST_F(Skeletons, ShowTheirPicturesOnBones) {
    EXPECT_EQ(Look(), "tail 95,0 10x40, body 95,-5 10x10, hat 96,1 8x8");
    EXPECT_FALSE(cat->HasSkin());
    EXPECT_TRUE(cat->SetSkin("winter"));
    // Only the hat has a winter picture, so tail and body still come from "cat/". The hat is now 8
    // x 8, doubled around 100,5: from 92,-3, 16 wide.
    EXPECT_EQ(Look(), "tail 95,0 10x40, body 95,-5 10x10, hat 92,-3 16x16");
    LogCapture log;
    // Both calls must return false: a true from SetSkin() would skip Play() and fail the check at
    // once.
    EXPECT_FALSE(cat->SetSkin("none") || cat->Play("none"));
    EXPECT_TRUE(log.Has("no skin \"none\"") && log.Has("no animation \"none\""));
    EXPECT_EQ(cat->Skin(), "winter");
}

TEST_F(Skeletons, MoveChangeAndCoverTheirPictures) {
    cat->Play("walk");
    After(1);
    // Halfway through "walk" the body has moved by 10 to 110,0 and is doubled, along with all that
    // hangs on it. The crown is 6 * 2 * 2 = 24 wide around 110,10, hence 98,-2. The key "1:tail"
    // has put it right above the tail and so behind the body.
    EXPECT_EQ(Look(), "tail 100,0 20x80, crown 98,-2 24x24, body 100,-10 20x20");
    cat->ResetToSetup();
    EXPECT_EQ(Look(), "tail 95,0 10x40, body 95,-5 10x10, hat 96,1 8x8");
    // No time passes, but advancing applies the animation again where it stood, at 1 second.
    After(0);
    EXPECT_EQ(Look(), "tail 100,0 20x80, crown 98,-2 24x24, body 100,-10 20x20");
    cat->Play("curl");  // nothing is left of the last one
    EXPECT_EQ(Look().substr(Look().find("body")), "body 95,-5 10x10, hat 96,1 8x8");
    // "high" begins at 100,20 and now points left, to 80,20, so the tail's area starts at 80
    // instead of 95.
    EXPECT_EQ(Look().substr(0, 11), "tail 80,0 2");  // the upper half lies to the left now
}

TEST_F(Skeletons, AlbumsBringTheirOwnPicturesAndPlaces) {
    folder.Write("tall/hat.png", Pixels(4, 4).ToPng());
    folder.Write("Atlas/tall.json", R"({"textures": [], "pictures": {},
        "places": [{"name": "body", "at": [0, 50]}, {"name": "hat", "at": [10, 90]}]})");
    folder.Write("Skeletons/figure.json", R"({
        "pictures": "cat/", "skins": {"small": "", "tall": "tall/"},
        "bones": {"body": {"at": "0,5"}, "hat": {"on": "body", "at": "0,5"}}, "slots": {"body": {}, "hat": {}}
    })");
    cat->SetSkeleton(Skeleton::Load("figure"));
    cat->SetSkin("small");
    EXPECT_EQ(Look(), "body -5,0 10x10, hat -2,8 4x4");
    cat->SetSkin("tall");
    // The place from the album counts, not the bone: the hat's bone is at 0,10, its picture is
    // centred on 10,90. The body has a place but no picture in "tall/", and here none is borrowed
    // from "cat/".
    EXPECT_EQ(Look(), "hat 8,88 4x4");
}

TEST_F(Skeletons, AnimationsBeginAsOthersAndMoveOnFromThem) {
    folder.Write("Skeletons/figure.json", R"({
        "pictures": "cat/", "bones": {"body": {}}, "slots": {"hat": {"on": "body"}},
        "animations": {"up": {"length": 1, "body": {"x": "0:10", "y": "0:40"}, "hat": {"shows": "0:crown"}},
                       "down": {"like": "up", "blend": 0.5, "body": {"y": "0:0"}}}
    })");
    cat->SetSkeleton(Skeleton::Load("figure"));
    cat->Play("up");
    // Play() already shows the first pose, with the 6 x 6 crown around 10,40, before any time has
    // passed.
    EXPECT_EQ(Look(), "crown 7,37 6x6");
    cat->Play("down");
    After(0.25f);
    // Half of the 0.5 seconds of blending is over, so y is halfway from 40 to 0, at 20. The 10 in
    // x and the crown stay, since "down" takes them over from "up".
    EXPECT_EQ(Look(), "crown 7,17 6x6");
    After(0.25f);
    EXPECT_EQ(Look(), "crown 7,-3 6x6");
}

TEST_F(Skeletons, TellWhatTheyHavePlayed) {
    cat->Play("walk", false, [this] { calls += "once "; });
    EXPECT_EQ(cat->Duration(), 2);
    EXPECT_EQ(After(0), "start ");
    cat->timeScale = 2;
    // 0.6 seconds at double speed make 1.2, which passes the "step" at 1 but not the end at 2.
    EXPECT_EQ(After(0.6f), "step ");
    EXPECT_EQ(After(1), "once completed ");
    EXPECT_EQ(After(5), "");
    EXPECT_TRUE(cat->IsOver());

    cat->Play("walk", true, [this] { calls += "once "; });
    // 4.2 seconds of a looped "walk" hold two full rounds and the start of a third. The action
    // given to Play() is called after the first round only, onComplete after both.
    EXPECT_EQ(After(2.1f), "start step once completed start step completed start ");
    // Playing anew, even the same animation, drops the action of the call before.
    cat->Play("curl", true, [this] { calls += "never "; });
    cat->Play("curl", true, [this] { cat->Play("walk"); });  // in the middle of an update
    // The 5 seconds would fill ten rounds of "curl", but the action changes the animation at the
    // end of the first. The rest of the time is dropped, so "walk" has not even told its start.
    EXPECT_EQ(After(5), "completed ");
    EXPECT_EQ(After(0.1f), "start ");
    // The action takes away the skeleton that is being played; the update must still get to
    // onComplete and then stop.
    cat->Play("curl", true, [this] { cat->SetSkeleton({}); });
    EXPECT_EQ(After(5), "completed ");
}

TEST_F(Skeletons, TemplatesStartThem) {
    folder.Write("Pet.xml", R"(<SkeletonRenderer skeleton="cat" initialSkin="winter" startingAnimation="walk">
        <SkeletonImage skeleton="cat"/></SkeletonRenderer>)");
    auto& pet = *Template::Instantiate("Pet");
    EXPECT_EQ(pet.GetComponent<SkeletonPlayer>()->Animation(), "walk");
    EXPECT_EQ(pet.GetComponentsInChildren<SkeletonPlayer>().size(), 2u);
    const auto copy = Template::Copy(pet, nullptr).GetComponent<SkeletonRenderer>();
    EXPECT_EQ(copy->Skin(), "winter");
    copy->Play("curl");
    // 1.1 seconds, just over the length of "curl".
    Loop::Frames(11, 0.1);
    EXPECT_TRUE(copy->IsOver());
    // Goes back to the startingAnimation of the template, not to "curl", which was played last.
    copy->Restart();
    EXPECT_EQ(copy->Animation(), "walk");
}

TEST_F(Skeletons, ShareMaterialsThatCanBeReplaced) {
    // Loading "cat" again gives the materials that the renderer already draws with, so replacing
    // one here shows at once.
    auto& materials = Skeleton::Load("cat")->materials;
    const auto original = materials[0];
    materials[0] = std::make_shared<Material>(*original);
    materials[0]->SetTexture("_MainTex", &Texture::Create("cat/word", Pixels(20, 80)));
    // The texture is 20 x 80, yet the area stays 10 x 40: a material changes what is shown, not
    // its size.
    EXPECT_EQ(Look(), "word 95,0 10x40, body 95,-5 10x10, hat 96,1 8x8");
    materials[0] = original;
    EXPECT_EQ(Look().substr(0, 4), "tail");
}

TEST_F(Skeletons, BadOnesAreLoggedAndShownAsFarAsTheyGo) {
    LogCapture log;
    folder.Write("Skeletons/bad.json", R"({"pictures": "cat/", "bones": {"body": {"on": "hips", "at": "0"}},
        "slots": {"body": {}, "wing": {"on": "body"}, "tail": {"along": "body"}, "hat": {}},
        "animations": {"fly": {"wing": {"taste": "0:1", "shows": "now", "above": "0:sky"}, "body": {"x": "a"}}}})");
    folder.Write("Skeletons/worse.json", "{");
    cat->SetSkeleton(Skeleton::Load("bad"));
    for (const char* problem :
         {"\"hips\", which is no bone", "\"0\" should be", "cat/wing\" is missing", "without a length", "hat lies on",
          "changes \"taste\" of \"wing\"", "\"now\" should be keys", "\"sky\" is no slot", "\"a\" should be"})
        EXPECT_TRUE(log.Has(problem)) << problem;
    EXPECT_TRUE(cat->Play("fly"));
    // "fly" has no length and no usable keys, but it can be played and ends like any other.
    EXPECT_EQ(After(1), "completed ");
    EXPECT_EQ(Look().substr(0, 4), "body");
    EXPECT_FALSE(Skeleton::Load("worse") || Skeleton::Load("none"));
    cat->SetSkeleton({});
    EXPECT_EQ(Look(), "");
}

// Any line in the log counts as a failure, even if the skeleton loads. Without a fixture the test
// has to clear the loop and the folders itself.
TEST(GameSkeletons, AreWhole) {
    Assets::UseGame();
    LogCapture log;
    const auto all = Assets::List("Skeletons", ".json");
    EXPECT_FALSE(all.empty());
    for (const auto& path : all) {
        const auto skeleton = Skeleton::Load(path.substr(path.find('/') + 1));
        EXPECT_TRUE(skeleton && !skeleton->animations.empty()) << path;
    }
    for (const auto& line : log.lines) ADD_FAILURE() << line.text;
    Loop::Reset();
    Assets::SetFolders({});
}
