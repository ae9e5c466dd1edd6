#pragma once

#include "core/bus/NComponentBase.h"
#include "engine/scene/SceneObject.h"

// The button of the main screen that leads into the next level.
class NEraseEnterButton : public NComponentBase {
    DESCRIBED(NEraseEnterButton, NComponentBase)

public:
    void OnMatch3();

    void PlayHitGuideAnim() { hitGuidObj->SetActive(true); }  // a hand taps on it
    void StopPlayHitGuideAnim() { hitGuidObj->SetActive(false); }
    bool IsPlayHitGuideAnim() const { return hitGuidObj->IsActiveSelf(); }

private:
    Ref<SceneObject> hitGuidObj;
};
