/*
 * Moves a layout and spaces its children by values looked up for their number. Nothing happens
 * until Refresh is called, which needs what OnWake has noted.
 */
#include "ui/widgets/NLayoutOffsetByChildCount.h"

#include "engine/template/TemplateType.h"

DESCRIBE(NLayoutOffsetByChildCount) {
    FIELD(offset);
    FIELD(spaces);
    OPTIONAL_FIELD(Layout);
}

void NLayoutOffsetByChildCount::OnWake() {
    if (!Layout) Layout = GetComponent<LayoutGroup>();
    rectTrans = &Layout->rect();
    originPos = rectTrans->AnchoredPosition();
}

void NLayoutOffsetByChildCount::Refresh() {
    const auto count = static_cast<size_t>(Layout->sceneObject().ChildCount());
    // Otherwise count - 1 would wrap around.
    if (count == 0) return;
    const auto entry = [count](const std::vector<Vector2>& list) {
        // 3 children take entry 2 if the list has at least 4; beyond the list it is zero.
        return list.size() > count ? list[count - 1] : Vector2{};
    };
    // Always from the original position, so repeated calls don't add up.
    rectTrans->SetAnchoredPosition(originPos + entry(offset));
    if (const auto grid = Layout.As<GridLayout>()) grid->SetSpacing(entry(spaces));
    if (const auto row = Layout.As<RowLayout>()) row->SetSpacing(entry(spaces).x);
}
