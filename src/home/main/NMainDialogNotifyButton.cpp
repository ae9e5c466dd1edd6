/*
 * Keeps a button listed in NMenuButtonManager under its feature from waking until it is destroyed.
 * A click tells the registry that the feature is no longer new, while SetNotify and SetNewFeature
 * only change what the button shows.
 */
#include "home/main/NMainDialogNotifyButton.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/scene/Transform.h"
#include "engine/template/Template.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Button.h"
#include "home/main/NMainDialogButtonContainer.h"
#include "home/main/NMenuButtonManager.h"

DESCRIBE(NMainDialogNotifyButton) {
    FIELD(feature);
    OPTIONAL_FIELD(strongReason);
    OPTIONAL_FIELD(goRedmark);
    OPTIONAL_FIELD(anim);
    OPTIONAL_FIELD(newFeatureScale);
}

void NMainDialogNotifyButton::OnWake() {
    NMenuButtonManager::Instance().RegisterButton(feature, *this);
    if (const auto button = GetComponent<Button>())
        button->onClick.Add(Bind(this, [this] { NMenuButtonManager::Instance().SetNewFeature(feature, false); }));
}

void NMainDialogNotifyButton::OnDestroyed() { NMenuButtonManager::Instance().UnregisterButton(feature, *this); }

// The type is a set of flags, so the red mark and the animation are switched independently, and a
// button may lack either.
void NMainDialogNotifyButton::SetNotify(NotifyType type) {
    if (goRedmark) {
        const bool isMarked = Has(type, NotifyType::RedPoint);
        goRedmark->SetActive(isMarked);
        if (const auto mark = goRedmark->GetComponent<NMainDialogNotifyMark>()) mark->SetVisible(isMarked);
    }
    if (!anim) return;
    if (Has(type, NotifyType::Animation))
        anim->Play(anim->defaultClip);
    else
        anim->Stop();
}

void NMainDialogNotifyButton::SetNewFeature(bool isOn, Ref<SceneObject> mark) {
    if (!isOn && _newFeatureObj) _newFeatureObj->Destroy();
    // Asking again while a copy is there keeps that copy, so marks do not pile up.
    if (!isOn || _newFeatureObj || !mark) return;
    _newFeatureObj = &Template::Copy(*mark, &sceneObject());
    _newFeatureObj->SetActive(true);
    _newFeatureObj->transform().SetLocalScale({newFeatureScale, newFeatureScale, newFeatureScale});
}
