/*
 * Builds the particle effects of a piece of furniture from the places recorded on it, and can turn
 * an arranged effect back into such a record. A record component makes a copy of a template beside
 * the piece through MakeEffect; the component on the template's root then finds its particle
 * systems by name and applies the record to them. The recording methods go the other way: they
 * read the children, store their places and remove them. An effect is built once for each record,
 * unless the record is reset.
 */
#include "home/rooms/FurnitureEffects.h"

#include <algorithm>

#include "core/scene/SceneUtils.h"
#include "engine/base/Log.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/scene/Transform.h"
#include "engine/template/Template.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/ViewMask.h"
#include "resources/NResourceManager.h"
#include "resources/NResourceManagerEx.h"
#include "runtime/PictureUtils.h"

DESCRIBE(NFurnitureEffectType) {
    FIELD(effectType);
    FIELD(highlightBeginFactor);
    FIELD(highlightEndFactor);
    FIELD(highlightFactorForUnfold);
    FIELD(colorForUnfold);
}
DESCRIBE(FurnitureSparkleProps) {
    FIELD(liziTransformLocalPos);
    FIELD(liziTransformLocalScale);
    FIELD(liziTransformLocalRot);
    FIELD(liziShapeScale);
}
DESCRIBE(NFurnitureEffectProps) {
    FIELD(outlineTransformLocalPos);
    FIELD(outlineTransformLocalScale);
    FIELD(outlineTransformLocalRot);
    FIELD(outlineTexs);
    FIELD(outlineCount);
    FIELD(scaleYZFixed);
}
DESCRIBE(NFurnitureAppearEffectProps) {
    FIELD(appearTransformLocalPos);
    FIELD(appearTransformLocalScale);
    FIELD(appearTransformLocalRot);
    FIELD(appearTex);
    FIELD(effectType);
}
DESCRIBE(FurnitureSparkles) {}
DESCRIBE(NFurnitureEffect) {}
DESCRIBE(NFurnitureAppearEffect) {}

static void Place(const Component& part, const Vector3& position, const Quaternion& rotation, const Vector3& scale) {
    part.transform().SetLocalPosition(position);
    part.transform().SetLocalRotation(rotation);
    part.transform().SetLocalScale(scale);
}

// Tries the usual path first and then the variant that the second argument selects. The result may
// still be none.
static Ref<Sprite> PictureOf(const std::string& path) {
    const auto raw = NResourceManagerEx::LoadImageOrRaw(GameUtils::GetRoomRawImgPathByOriginalPath(path));
    return raw ? raw : NResourceManagerEx::LoadImageOrRaw(GameUtils::GetRoomRawImgPathByOriginalPath(path, true));
}

// --- The records ----------------------------------------------------------------------------------------------------

Ref<SceneObject> FurnitureSparkleProps::MakeEffect(const char* path) {
    // The mark is set before the template is made, so a later call returns none even if this one
    // fails.
    if (std::exchange(recovered, true)) return {};
    // The copy hangs under the piece's own parent, which is why the piece's local place can be
    // taken over unchanged. It stays inactive until the caller has filled it in.
    const auto effect = Template::Instantiate(path, sceneObject().Parent().Get());
    if (!effect) return {};
    effect->SetActive(false);
    effect->name = "fx";
    Place(effect->transform(), transform().LocalPosition(), transform().LocalRotation(), transform().LocalScale());
    return effect;
}

// Records without the flag have y and z exchanged: {1, 2, 3} is returned as {1, 3, 2}. The index
// must lie within the list, or `at` throws.
Vector3 NFurnitureEffectProps::GetOutlineTransformLocalScale(int index) const {
    const Vector3& scale = outlineTransformLocalScale.at(index);
    return scaleYZFixed ? scale : Vector3{scale.x, scale.z, scale.y};
}

// How many glows are told completely. Turns may be left out.
int NFurnitureEffectProps::CompleteOutlines() const {
    // With four positions, four scales and three pictures, an outlineCount of 4 is logged and cut
    // to 3, while one of 2 gives 2 and ignores the rest. A negative count gives 0. Callers may use
    // the result as a limit for all three lists.
    const size_t complete =
        std::min({outlineTransformLocalPos.size(), outlineTransformLocalScale.size(), outlineTexs.size()});
    if (static_cast<int>(complete) >= outlineCount) return std::max(outlineCount, 0);
    LogError("{0} should have {1} glows, but tells only {2} completely", sceneObject().name, outlineCount, complete);
    return static_cast<int>(complete);
}

Ref<SceneObject> NFurnitureEffectProps::GenerateFurnitureEffect() {
    const auto effect = MakeEffect("Rooms/Common/effect/fx");
    if (!effect) return {};
    // The record is applied while the effect is inactive, so it doesn't show with the template's
    // own places and pictures first.
    if (const auto parts = effect->GetComponent<NFurnitureEffect>()) parts->ApplyProps(*this);
    effect->SetSiblingIndex(0);  // behind the piece
    effect->SetActive(true);
    return effect;
}

// Types that aren't named here, None among them, take the template for furniture.
static const char* AppearTemplate(NFurEffectType type) {
    switch (type) {
        case NFurEffectType::Floor:
        case NFurEffectType::Rug:
            return "Rooms/Common/effect/fx_appear";
        case NFurEffectType::Wall:
        case NFurEffectType::DecoWall:
            return "Rooms/Common/effect/fx_appear_wall";
        default:
            return "Rooms/Common/effect/fx_appear_fur";
    }
}

// The type passed in only chooses the template. ApplyProps still goes by the type in the record
// when it decides whether the light is kept within the piece. The caller has to activate the
// result.
Ref<SceneObject> NFurnitureAppearEffectProps::GenerateFurnitureAppearEffect(NFurEffectType specifiedEffectType) {
    const bool isOwn = specifiedEffectType == NFurEffectType::None;
    const auto effect = MakeEffect(AppearTemplate(isOwn ? effectType : specifiedEffectType));
    if (const auto parts = effect ? effect->GetComponent<NFurnitureAppearEffect>() : nullptr) parts->ApplyProps(*this);
    return effect;
}

// --- The templates --------------------------------------------------------------------------------------------------

std::vector<Ref<ParticleSystem>> FurnitureSparkles::Named(std::string_view part) const {
    std::vector<Ref<ParticleSystem>> found;
    for (int i = 0; i < sceneObject().ChildCount(); ++i)
        if (const auto& child = sceneObject().Child(i); child.name.find(part) != std::string::npos)
            if (const auto particles = child.GetComponent<ParticleSystem>()) found.push_back(particles);
    return found;
}

void FurnitureSparkles::FindLizi() {
    const auto found = Named("lizi");
    lizi = found.empty() ? nullptr : found.front();
}

// Needs FindLizi before it, and does nothing when the template has no sparkles. Only x and y of
// the shape's scale are used; RecordLizi writes 1 for z.
void FurnitureSparkles::ApplyLizi(const FurnitureSparkleProps& props) const {
    if (!lizi) return;
    Place(*lizi, props.liziTransformLocalPos, props.liziTransformLocalRot, props.liziTransformLocalScale);
    lizi->shapeSize = {props.liziShapeScale.x, props.liziShapeScale.y};
}

void FurnitureSparkles::RecordLizi(FurnitureSparkleProps& props) const {
    if (!lizi) return;
    props.liziTransformLocalPos = lizi->transform().LocalPosition();
    props.liziTransformLocalRot = lizi->transform().LocalRotation();
    props.liziTransformLocalScale = lizi->transform().LocalScale();
    props.liziShapeScale = {lizi->shapeSize.x, lizi->shapeSize.y, 1};
}

void NFurnitureEffect::ApplyProps(const NFurnitureEffectProps& props) {
    FindLizi();
    ApplyLizi(props);
    outlines = Named("outline");
    // The first glow is the model for the copies, so without one in the template none can be made.
    if (outlines.empty()) return;
    const auto count = static_cast<size_t>(props.CompleteOutlines());
    // Brings the number of glows to that of the record. One in the template and three in the
    // record make two copies; two in the template and one in the record destroy the last. After
    // this both have `count` entries, which the loop below relies on.
    while (outlines.size() < count)
        outlines.push_back(Template::Copy(outlines[0]->sceneObject(), &sceneObject()).GetComponent<ParticleSystem>());
    for (; outlines.size() > count; outlines.pop_back()) outlines.back()->sceneObject().DestroyNow();
    for (size_t i = 0; i < count; ++i) {
        const auto& turns = props.outlineTransformLocalRot;
        // A glow without a recorded turn isn't turned.
        Place(*outlines[i], props.outlineTransformLocalPos[i], i < turns.size() ? turns[i] : Quaternion(),
              props.GetOutlineTransformLocalScale(static_cast<int>(i)));
        outlines[i]->sprite = PictureOf(props.outlineTexs[i]);
    }
}

// The record goes onto the effect's own object, and is added there if it is missing.
void NFurnitureEffect::RecordPropsAndDestroyEffects() {
    auto& props = GameUtils::GetOrAddComponent<NFurnitureEffectProps>(sceneObject());
    FindLizi();
    RecordLizi(props);
    outlines = Named("outline");
    props.outlineCount = static_cast<int>(outlines.size());
    // The scales below are stored as they are, so GetOutlineTransformLocalScale must not exchange
    // y and z.
    props.scaleYZFixed = true;
    // Emptied first, or recording again would append to the old entries and they would no longer
    // match the glows by index.
    props.outlineTransformLocalPos.clear();
    props.outlineTransformLocalRot.clear();
    props.outlineTransformLocalScale.clear();
    for (const auto& outline : outlines) {
        props.outlineTransformLocalPos.push_back(outline->transform().LocalPosition());
        props.outlineTransformLocalRot.push_back(outline->transform().LocalRotation());
        props.outlineTransformLocalScale.push_back(outline->transform().LocalScale());
    }
    // Must come last, since everything above is read from these children.
    GameUtils::RemoveAllChildrenImmediate(&sceneObject());
}

// Light that runs over a piece doesn't leave its shape.
static void KeepWithin(const Image& piece, const Component& light) {
    // The shape is made next to the light, gets the place and picture of the piece, and only then
    // takes the light in as its child. It ignores touches, so that it doesn't catch those meant
    // for what lies beneath.
    SceneObject& shape = SceneObject::Create("shape", light.sceneObject().Parent().Get());
    shape.MakeRect().CopyPlace(piece.transform());
    auto& image = shape.AddComponent<Image>();
    image.SetSprite(piece.ShownSprite());
    image.takesTouches = false;
    shape.AddComponent<AlphaMask>();
    light.sceneObject().SetParent(&shape);
}

// Applies the sparkles even if the template has no glow; everything after that needs the glow.
void NFurnitureAppearEffect::ApplyProps(const NFurnitureAppearEffectProps& props) {
    FindLizi();
    ApplyLizi(props);
    const auto found = Named("outline");
    appear = found.empty() ? nullptr : found.front();
    if (!appear) return;
    Place(*appear, props.appearTransformLocalPos, props.appearTransformLocalRot, props.appearTransformLocalScale);
    appear->sprite = PictureOf(props.appearTex);
    // Remembered so that OnDestroyed can give it back.
    effectRawTexture = appear->sprite ? appear->sprite->texture : nullptr;

    // The effect is a sibling of the piece's record, so the art's settings are looked for on their
    // common parent. Without them a default colour and a strength of 1 are used.
    const auto art = sceneObject().Parent() ? sceneObject().Parent()->GetComponent<NFurnitureEffectType>() : nullptr;
    const Color color = art ? art->colorForUnfold : Color();
    Material& material = appear->material.Own();
    material.SetTexture("_Textures", effectRawTexture);
    material.SetColor("_Color", color);
    // All four channels are halved, alpha too: {1, 0.8, 0.6, 1} becomes {0.5, 0.4, 0.3, 0.5}.
    material.SetColor("_TintColor", {color.r / 2, color.g / 2, color.b / 2, color.a / 2});
    material.SetFloat("_qiangdu", art ? art->highlightFactorForUnfold : 1);

    using enum NFurEffectType;
    // Only these three types are masked; DecoWall isn't, though it shares the template of Wall.
    // The mask also needs a child "image" with a picture under the art, otherwise the light runs
    // free.
    const bool isSweeping = props.effectType == Floor || props.effectType == Wall || props.effectType == Rug;
    const auto image = isSweeping && art ? art->sceneObject().Find("image") : nullptr;
    if (const auto piece = image ? image->GetComponent<Image>() : nullptr) KeepWithin(*piece, *appear);
}

void NFurnitureAppearEffect::RecordPropsAndDestroyEffects() {
    auto& props = GameUtils::GetOrAddComponent<NFurnitureAppearEffectProps>(sceneObject());
    FindLizi();
    RecordLizi(props);
    // Only the first match is recorded. If there is none, the record keeps the place that it had.
    if (const auto found = Named("appear"); !found.empty()) {
        props.appearTransformLocalPos = found[0]->transform().LocalPosition();
        props.appearTransformLocalRot = found[0]->transform().LocalRotation();
        props.appearTransformLocalScale = found[0]->transform().LocalScale();
    }
    GameUtils::RemoveAllChildrenImmediate(&sceneObject());
}

// Only what was made from bytes is given back; pictures of the atlases stay for others.
void NFurnitureAppearEffect::OnDestroyed() { NResourceManagerEx::ReleaseTex(effectRawTexture); }
