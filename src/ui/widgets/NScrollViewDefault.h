#pragma once

#include "engine/ui/ScrollView.h"

// Opens the scroll view beside it at one of its ends, and holds it there while its contents are still being made.
class NScrollViewDefault : public Component {
    DESCRIBED(NScrollViewDefault, Component)

public:
    NESTED_ENUM(Pos, TOP, BOTTOM)

private:
    Pos defaultPos = Pos::TOP;
    Ref<ScrollView> view;

    void OnWake() override;
    void OnStart() override;
    void Reset();
    Routine Hold();
};
