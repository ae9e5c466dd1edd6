/*
 * Runs effects and off-screen render objects through simulated frames and checks what is reused,
 * moved or destroyed. The fixture writes one effect to an asset folder and gathers what the
 * manager hands to its callback, so a test can tell by identity whether a later request got an
 * earlier object. Time passes solely through the loop, which makes the frame counts part of the
 * expectations.
 */
#include <gtest/gtest.h>

#include "core/scene/NFXManager.h"
#include "core/scene/RenderTextureManager.h"
#include "engine/TestFolder.h"
#include "engine/draw/Camera.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Transform.h"

namespace {

struct Effects : testing::Test {
    AssetFolder folder;
    std::vector<Ref<NFxObject>> played;
    NFXManager& manager = *NFXManager::Instance();
    Effects() {
        folder.Write("Effects/star.xml", R"(<ParticleSystem delay="0.5" duration="1" playsAutomatically="no">
            <ParticleSystem duration="2"/>
        </ParticleSystem>)");
    }
    // The short frame lets the request finish, so the new effect is already in the list when this
    // returns.
    void Play(bool loop = false, Ref<SceneObject> parent = {}) {
        manager.PlayAsync("Effects/star", loop, parent, [this](NFxObject& fx) { played.push_back(&fx); });
        Loop::Frame(0.001);
    }
};

}  // namespace

TEST_F(Effects, WaitForTheirNextUseOnceTheyAreOver) {
    SceneObject& parent = SceneObject::Create("parent");
    parent.transform().SetLocalPosition({50, 0});
    Play(false, &parent);
    Loop::Frames(2, 0.1);
    Play();
    ASSERT_EQ(played.size(), 2u);
    const auto first = played[0], second = played[1];
    EXPECT_EQ(first->transform().Position(), Vector3(50, 0));
    // The first effect has now run for about 1.9 s, just short of the 2 s of the inner system;
    // five frames later they stand at about 2.4 s and 2.2 s.
    Loop::Frames(17, 0.1);
    EXPECT_FALSE(first->IsDie());
    Loop::Frames(5, 0.1);
    EXPECT_TRUE(first->IsDie() && second->IsDie());
    EXPECT_EQ(first->sceneObject().Parent(), &manager.sceneObject());
    Play(true);
    Play(true);
    EXPECT_EQ(played[2], first);
    EXPECT_EQ(played[3], second);
    Loop::Frames(50, 0.1);
    EXPECT_FALSE(first->IsDie());
    first->StopAndDisable();
    // A destroyed effect cannot be handed out again, which leaves the stopped one for the next
    // request.
    second->sceneObject().DestroyNow();
    Loop::Frame(0.1);
    Play();
    EXPECT_EQ(played[4], first);
    // After 1.4 s the outer system is past its delay of 0.5 s and still within its duration, which
    // ends at 1.5 s.
    Loop::Frames(14, 0.1);
    EXPECT_GT(first->GetComponent<ParticleSystem>()->Count(), 0);  // though its last run was stopped on the way
}

TEST_F(Effects, MissingOnesAreToldAndPlayNothing) {
    LogCapture log;
    manager.PlayAsync("Effects/none", false);
    Loop::Frames(3);
    EXPECT_TRUE(log.Has("can't load fx named Effects/none"));
}

TEST(RenderTextures, GiveEachObjectACameraAndAPlaceOfItsOwn) {
    std::vector<Ref<SceneObject>> objects;
    for (int i = 0; i < 4; ++i) objects.push_back(&SceneObject::Create("toy"));
    const auto add = [&](int i) -> Texture& {
        return RenderTextureManager::AddRenderObject(*objects[i], 200, 100, {-100, -250}, {}, 1);
    };
    const auto cameraOf = [&](int i) { return RenderTextureManager::GetRenderCameraByTarget(*objects[i]); };
    const Ref<Texture> texture = &add(0);
    add(1), add(2);
    EXPECT_EQ(&add(0), texture.Get());
    EXPECT_EQ(cameraOf(2)->sceneObject().name, "RTCamera2");
    EXPECT_EQ(cameraOf(1)->transform().Position(), Vector3(-99000, -99000));
    // The object stands 100 to the left of its camera and 150 below it.
    EXPECT_EQ(objects[1]->transform().Position(), Vector3(-99100, -99150));

    // Removing takes the object along with its texture, so the caller must not use either
    // afterwards.
    RenderTextureManager::RemoveRenderObject(objects[0]);
    Loop::Frame(0.1);
    EXPECT_FALSE(texture || objects[0]);
    objects[1]->DestroyNow();  // by somebody else
    add(3);
    EXPECT_EQ(cameraOf(3)->transform().Position(), RenderTextureManager::DefaultPos);
    RenderTextureManager::RemoveRenderObject({});
    Loop::Reset();
}
