/*
 * Sets the scroll view to its chosen end once in each of ten frames after the start. Without a
 * scroll view the routine never begins.
 */
#include "ui/widgets/NScrollViewDefault.h"

#include "engine/template/TemplateType.h"

DESCRIBE(NScrollViewDefault) { FIELD(defaultPos); }

void NScrollViewDefault::OnWake() {
    view = GetComponent<ScrollView>();
    if (view) view->StopMovement();
}

void NScrollViewDefault::OnStart() {
    if (view) StartRoutine(Hold());
}

void NScrollViewDefault::Reset() {
    view->StopMovement();
    // 1 is the top, 0 the bottom.
    view->SetVerticalPosition(defaultPos == Pos::TOP ? 1 : 0);
}

Routine NScrollViewDefault::Hold() {
    for (int frame = 0; frame < 10; ++frame) {
        Reset();
        co_await NextFrame();
    }
}
