#pragma once

#include "core/bus/NComponentBase.h"
#include "engine/scene/SceneObject.h"
#include "home/main/MenuButtonTypes.h"

// On a button of the main screen: shows what the registry knows about its feature.
//
//     <RoundButton click="OnMail"> <with.NMainDialogNotifyButton feature="MAIL" goRedmark="#mail"/> <Badge id="mail"/>
//     ...
class NMainDialogNotifyButton : public NComponentBase {
    DESCRIBED(NMainDialogNotifyButton, NComponentBase)

public:
    RedPointReason StrongReason() const { return strongReason; }
    void SetVisible(bool isVisible) { sceneObject().SetActive(isVisible); }
    void SetNotify(NotifyType type);
    void SetNewFeature(bool isOn, Ref<SceneObject> mark);  // a copy of the mark

private:
    MenuButtonId feature{};
    RedPointReason strongReason{};  // red points with such a reason stay on the menu's button until they are settled
    Ref<SceneObject> goRedmark;
    Ref<ClipPlayer> anim;
    float newFeatureScale = 1;
    Ref<SceneObject> _newFeatureObj;

    void OnWake() override;
    void OnDestroyed() override;
};
