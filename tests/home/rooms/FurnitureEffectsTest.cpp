/*
 * Checks the particle effects around furniture in two ways: a record of properties yields an
 * appear effect for several kinds of furniture, and effects arranged by hand are folded into a
 * record and built again from it. The fixture's two scene objects, the record below the piece,
 * carry the components of each test. A record has to be filled before an effect is generated from
 * it.
 */
#include <gtest/gtest.h>

#include "engine/assets/Assets.h"
#include "engine/base/Log.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Transform.h"
#include "home/rooms/FurnitureEffects.h"

namespace {

struct FurnitureEffects : testing::Test {
    FurnitureEffects() { Assets::UseGame(); }
    ~FurnitureEffects() override {
        Loop::Reset();
        Assets::SetFolders({});
    }
    SceneObject& piece = SceneObject::Create("piece");
    SceneObject& record = SceneObject::Create("record", &piece);
};

}  // namespace

TEST_F(FurnitureEffects, EachKindAppearsInItsOwnWayAndOnce) {
    using enum NFurEffectType;
    piece.AddComponent<NFurnitureEffectType>().colorForUnfold = {1, 0.8f, 0.6f, 1};
    auto& props = record.AddComponent<NFurnitureAppearEffectProps>();
    props.appearTex = "Particle/line";
    const std::tuple<NFurEffectType, NFurEffectType, bool> cases[] = {// its own, the one asked for, whether it sweeps
                                                                      {Rug, None, true},
                                                                      {DecoWall, None, true},
                                                                      {BigFurniture, None, false},
                                                                      {Wall, Window, false}};
    for (const auto& [own, wanted, isSweeping] : cases) {
        props.effectType = own;
        // The cases share one record, and asking it a second time yields nothing, as checked
        // below, so it is reset before each case.
        props.Reset();
        const auto effect = props.GenerateFurnitureAppearEffect(wanted);
        ASSERT_TRUE(effect && !effect->IsActiveSelf());
        EXPECT_FALSE(props.GenerateFurnitureAppearEffect(wanted));
        const auto light = effect->GetComponent<NFurnitureAppearEffect>()->appear;
        EXPECT_EQ(light->speed.x > 0, isSweeping) << ToText(own);
        // Each channel is half of colorForUnfold: {1, 0.8, 0.6, 1} gives {0.5, 0.4, 0.3, 0.5}.
        EXPECT_EQ(light->material.Get()->GetColor("_TintColor"), (Color{0.5f, 0.4f, 0.3f, 0.5f}));
        effect->DestroyNow();
    }
}

TEST_F(FurnitureEffects, ArtistsArrangeThemAndOnlyTheRecordStays) {
    const auto add = [&](const char* name, float x) {
        SceneObject& part = SceneObject::Create(name, &record);
        part.AddComponent<ParticleSystem>().shapeSize = {x, 20};
        part.transform().SetLocalPosition({x, 0, 0});
    };
    add("lizi", 30);
    // These three share one name, so only their x tells whether the record keeps their order.
    for (const float x : {1, 2, 3}) add("outline", x);
    record.AddComponent<NFurnitureEffect>().RecordPropsAndDestroyEffects();
    EXPECT_EQ(record.ChildCount(), 0);

    const auto props = record.GetComponent<NFurnitureEffectProps>();
    // Textures go with outlines by index and may repeat: the third outline, at x = 3, gets the
    // ring.
    props->outlineTexs = {"Particle/glow", "Particle/glow", "Particle/ring"};
    const auto effect = props->GenerateFurnitureEffect()->GetComponent<NFurnitureEffect>();
    EXPECT_EQ(effect->lizi->shapeSize, (Vector2{30, 20}));
    ASSERT_EQ(effect->outlines.size(), 3u);
    EXPECT_EQ(effect->outlines[2]->transform().LocalPosition().x, 3);
    EXPECT_EQ(effect->outlines[2]->sprite->name, "Particle/ring");
    EXPECT_EQ(effect->sceneObject().SiblingIndex(), 0);
}

TEST_F(FurnitureEffects, ARecordThatIsTooShortShowsWhatItTells) {
    auto& props = record.AddComponent<NFurnitureEffectProps>();
    props.outlineCount = 3;
    // The count says 3, there are 2 positions and 2 scales but 1 texture, so just 1 outline is
    // complete and gets built.
    props.outlineTransformLocalPos = props.outlineTransformLocalScale = {{1, 1, 1}, {2, 2, 2}};
    props.outlineTexs = {"Particle/glow"};
    LogCapture log;
    const auto effect = props.GenerateFurnitureEffect()->GetComponent<NFurnitureEffect>();
    EXPECT_EQ(effect->outlines.size(), 1u);
    EXPECT_TRUE(log.Has("record should have 3 glows, but tells only 1 completely"));
}
