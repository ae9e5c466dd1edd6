/*
 * Shows the drawings won so far and plays the arrival of the newest one. Draw sets the whole page,
 * waits while DrawImage sweeps a mask and the pencil over the last image, then plays a closing
 * animation and lingers, so whoever waits for it goes on after the show.
 */
#include "events/mini/extralevel/NMainExtraLevelPage.h"

#include "core/time/BehaviourExt.h"
#include "engine/animation/Tween.h"
#include "engine/scene/Transform.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "events/mini/extralevel/NExtraLevelHelper.h"
#include "ui/SoundEvents.h"
#include "ui/widgets/UIMaskableTag.h"

DESCRIBE(NMainExtraLevelPage) {
    FIELD(drawings);
    FIELD(pageImages);
    FIELD(maskTrans);
    FIELD(pencilCom);
}

void NMainExtraLevelPage::SetPageImage(int levelIndex) {
    for (int i = 0; i < static_cast<int>(pageImages.size()); ++i)
        pageImages[i]->sceneObject().SetActive(i < levelIndex);
    // Full alpha brings the drawings back if the group was faded out before.
    drawings->alpha = 1;
}

Routine NMainExtraLevelPage::Draw(int levelIndex) {
    const bool isLast = levelIndex == NExtraLevelHelper::MaxLevelNum();
    SetPageImage(levelIndex);
    Send(PlaySound::Create(isLast ? "extra_level_draw_finish" : "extra_level_draw_common"));
    // With 0, or more levels than there are images, the routine ends after the sound. This keeps
    // levelIndex - 1 a valid index below.
    if (levelIndex < 1 || levelIndex > static_cast<int>(pageImages.size())) co_return;
    pencilCom->SetActive(true);
    BehaviourExt::PlayObjectAnimation(this, pencilCom, Format("Main_Extra_Level_pencil_anim{0}", levelIndex));
    co_await DrawImage(*pageImages[levelIndex - 1]);
    // Levels 1 and 2 share the clip that ends in 1_2; level 3 plays the one that ends in 3.
    PlayAnimation(Format("Main_Extra_Level_sccess_{0}", levelIndex > 2 ? NumberText(levelIndex) : "1_2"));
    co_await Seconds(isLast ? 4.5f : 1.5f);
}

Routine NMainExtraLevelPage::DrawImage(Image& image) {
    constexpr float softEdge = 60;
    const Rect area = image.sceneObject().FindRect()->LocalRect();
    const auto tag = image.GetComponent<UIMaskableTag>();
    const Vector3 middle = image.transform().LocalPosition();
    // The area is relative to the image's own origin: with edges at -100 and 100 around a middle
    // of 0, the pencil runs from -100 to 100 and the mask on to 160. Both take their places from
    // the image, so all three need the same parent space.
    const Vector3 left = middle + Vector3{area.x, 0, 0}, right = middle + Vector3{area.Right(), 0, 0};
    maskTrans->transform().SetLocalPosition(left);
    pencilCom->transform().SetLocalPosition(left);
    tag->SetId(maskTrans->id);
    co_await Seconds(0.6666667f);
    const auto drawing = Tween(*maskTrans)
                             .MoveTo(right + Vector3{softEdge, 0, 0}, 1.25f)
                             .Ease(Easing::Linear)
                             .With(Tween(*pencilCom).MoveTo(right, 1.25f).Ease(Easing::Linear));
    co_await drawing.Over();
    // The image carries the mask's id during the sweep, and -1 releases it.
    tag->SetId(-1);
    co_await Seconds(0.33333334f);
    pencilCom->SetActive(false);
}
