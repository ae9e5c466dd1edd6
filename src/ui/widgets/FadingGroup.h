#pragma once

#include "engine/ui/Graphic.h"

// Comes within a moment instead of from one frame to the next, whoever shows its object. With Show(false) it goes so,
// too; touches pass through it from then on.
class FadingGroup : public CanvasGroup {
    DESCRIBED(FadingGroup, CanvasGroup)

public:
    void Show(bool isShown);
    void Veil();  // can't be seen any more, but still takes touches
    bool IsShown() const { return isShown && sceneObject().IsActiveSelf(); }

private:
    bool isShown = true, isVeiled = false;
    bool isSeen = false;   // nobody misses what he has never seen
    long long wentIn = 0;  // that frame; back in the same one, it has never been away

    void OnEnabled() override;
    void OnLateUpdate() override;
    void OnDisabled() override;
};
