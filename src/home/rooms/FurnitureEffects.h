#pragma once

#include <string>
#include <vector>

#include "engine/base/Enum.h"
#include "engine/base/Math.h"
#include "engine/scene/Component.h"

class ParticleSystem;
class Texture;

// Furniture glitters and appears in a burst of light. The particles are the same for all of a kind and lie in templates
// below Rooms/Common/effect; the art of each piece only records where they belong on it.
//
// In those templates "lizi" are the sparkles, and what is named "outline" glows in the piece's own shape.

// How a piece appears in the room, and how strongly it shines.
class NFurnitureEffectType : public Component {
    DESCRIBED(NFurnitureEffectType, Component)

public:
    NESTED_ENUM(NFurEffectType, None, Shining, Bounce, Floor, Wall, Rug, DecoWall, BigFurniture, Window, FirstTime)

    NFurEffectType effectType = NFurEffectType::Shining;
    float highlightBeginFactor = 0.42f, highlightEndFactor = 0.58f;  // its tint while it is selected; 0.5 is neutral
    float highlightFactorForUnfold = 1.15f;                          // of the burst in which it appears
    Color colorForUnfold;
};
using NFurEffectType = NFurnitureEffectType::NFurEffectType;

// Where the sparkles lie on a piece.
class FurnitureSparkleProps : public Component {
    DESCRIBED(FurnitureSparkleProps, Component)

public:
    Vector3 liziTransformLocalPos, liziTransformLocalScale{1, 1, 1}, liziShapeScale{100, 100, 1};
    Quaternion liziTransformLocalRot;

protected:
    bool recovered = false;  // the effect was built already
    // A copy of the template beside this piece, and placed like it.
    Ref<SceneObject> MakeEffect(const char* path);
};

// The glow that always lies behind a piece. It is built when the piece comes into the room.
class NFurnitureEffectProps : public FurnitureSparkleProps {
    DESCRIBED(NFurnitureEffectProps, FurnitureSparkleProps)

public:
    // One entry for each glow.
    std::vector<Vector3> outlineTransformLocalPos, outlineTransformLocalScale;
    std::vector<Quaternion> outlineTransformLocalRot;
    std::vector<std::string> outlineTexs;
    int outlineCount = 1;
    bool scaleYZFixed = false;

    Ref<SceneObject> GenerateFurnitureEffect();  // none, when it was built already
    Vector3 GetOutlineTransformLocalScale(int index) const;
    int CompleteOutlines() const;

private:
    void OnStart() override { GenerateFurnitureEffect(); }
};

// The burst in which a piece appears. Whoever shows the piece has it built, since most pieces just stand there.
class NFurnitureAppearEffectProps : public FurnitureSparkleProps {
    DESCRIBED(NFurnitureAppearEffectProps, FurnitureSparkleProps)

public:
    Vector3 appearTransformLocalPos, appearTransformLocalScale{1, 1, 1};
    Quaternion appearTransformLocalRot;
    std::string appearTex;
    NFurEffectType effectType = NFurEffectType::None;  // chooses the template

    // Not shown yet. `None` is its own type. No effect, when it was built already and not reset since.
    Ref<SceneObject> GenerateFurnitureAppearEffect(NFurEffectType specifiedEffectType);
    void Reset() { recovered = false; }
};

// What both templates carry on their root.
class FurnitureSparkles : public Component {
    DESCRIBED(FurnitureSparkles, Component)

public:
    Ref<ParticleSystem> lizi;

protected:
    void FindLizi();
    void ApplyLizi(const FurnitureSparkleProps& props) const;
    void RecordLizi(FurnitureSparkleProps& props) const;
    std::vector<Ref<ParticleSystem>> Named(std::string_view part) const;  // its children
};

class NFurnitureEffect : public FurnitureSparkles {
    DESCRIBED(NFurnitureEffect, FurnitureSparkles)

public:
    std::vector<Ref<ParticleSystem>> outlines;

    void ApplyProps(const NFurnitureEffectProps& props);
    void RecordPropsAndDestroyEffects();  // for artists: only the record stays of what they have arranged
};

class NFurnitureAppearEffect : public FurnitureSparkles {
    DESCRIBED(NFurnitureAppearEffect, FurnitureSparkles)

public:
    Ref<ParticleSystem> appear;
    Ref<Texture> effectRawTexture;

    void ApplyProps(const NFurnitureAppearEffectProps& props);
    void RecordPropsAndDestroyEffects();  // the same

private:
    void OnDestroyed() override;
};
