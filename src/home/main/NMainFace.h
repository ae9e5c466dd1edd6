#pragma once

#include "engine/base/Math.h"
#include "home/main/NFaceElementCompBase.h"
#include "userdata/ItemType.h"

struct PlaySingleFaceElementAnimation;

// The counters that lie above all popups. A popup names those that it wants, and they stand exactly where the main
// screen's own are seen otherwise.
class NMainFace : public NFaceElementCompBase {
    DESCRIBED(NMainFace, NFaceElementCompBase)

public:
    // Takes over a counter that an event brings. False when there is no place for it.
    bool Install(FaceElementTypes type, NMainDialogUiElement& element, bool isAtItsRoot);
    Element getFace(ItemType itemType) const;  // that counts such items

private:
    Ref<SceneObject> topRootTrans;
    Vector2 _gemOriginLocalPosition;

    void OnWake() override;
    void OnPlayFaceElementAnimationWhenUiOpen(const PlayFaceElementAnimationWhenUIOpen& event) override;
    void OnPlayFaceElementAnimationWhenUiClose(const PlayFaceElementAnimationWhenUIClose& event) override;
    void OnSingle(const PlaySingleFaceElementAnimation& event);
    void PlayElementAnimation(FaceElementTypes types, bool visible, bool isOnlyOne);
    void FollowMainDialog(NMainDialogUiElement& element, FaceElementTypes types, bool visible);
    void HideLater(NMainDialogUiElement& element, std::function<void()> then = {});
};
