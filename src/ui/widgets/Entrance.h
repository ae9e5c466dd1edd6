#pragma once

#include <vector>

#include "engine/ui/Widget.h"

class CanvasGroup;

// Lets the children of its object come in one after the other when a dialog opens. Those that no layout places, such as
// a close button, are there from the start. Nobody presses what he can't see yet: a second tap would answer a question
// before it is read.
class Entrance : public Widget {
    DESCRIBED(Entrance, Widget)

public:
    void Begin();  // anew, with the children that it has now: a list that was filled later
    // Out of another object, the first one so many seconds after the dialog was pushed. Before they have started.
    void ComeFrom(SceneObject& object, float seconds) { origin = &object, after = seconds; }

private:
    float after = 0.1f;       // seconds until the first one comes
    float interval = 0.045f;  // between two
    float seconds = 0.24f;    // each takes
    float from = 0.85f;       // its size at first
    int isThere = 0;          // so many of the first children don't take part

    struct Guest {
        Ref<RectTransform> rect;
        Ref<CanvasGroup> group;
        Vector3 place;  // these are as they will be in the end
        float scale, alpha;
        bool answers;
    };
    Ref<SceneObject> origin;
    std::vector<Guest> guests;
    float time = 0;

    void Gather();
    void End();
    void OnEnabled() override;
    void OnStart() override;
    void OnUpdate() override;
    void OnDisabled() override;
    void Show() const;
};
