/*
 * Lets callers run a recycling list with a count, a template and a few callbacks. Init must come
 * first: until it has found the list, the other methods do nothing or return an empty reference.
 */
#include "ui/widgets/NScrollRectLoop.h"

#include "engine/base/Log.h"

DESCRIBE(NScrollRectLoop) {}

void NScrollRectLoop::Init(int count, Ref<SceneObject> itemTemplate, ItemCall createItem, ItemCall fillItem,
                           ItemSize getHeight, ItemSize getWidth) {
    if (!itemTemplate) return LogError("The list {0} requires a template for its items", sceneObject().name);
    list = GetComponent<RecyclingList>();
    // Added once for each name, so that Init can run again with the same template.
    if (!list->Template(itemTemplate->name)) list->AddTemplate(*itemTemplate, 0);
    list->rowPitch = list->isHorizontal ? getWidth : getHeight;
    // The callbacks are captured by copy, since the list calls them after Init has returned.
    list->Start(count, [=, name = itemTemplate->name](RecyclingList& rows, int index) {
        const auto row = rows.NewRow(name);
        // The flag stays with the row object, so a recycled one skips `createItem` and is only
        // filled.
        if (!std::exchange(row->isPrepared, true) && createItem) createItem(*row, index);
        const Vector2 size = row->rect().Size();
        row->rect().SetSize({getWidth ? getWidth(index) : size.x, getHeight ? getHeight(index) : size.y});
        if (fillItem) fillItem(*row, index);
        return row;
    });
}

void NScrollRectLoop::Refresh(int count) {
    if (list) list->SetCount(count, false);
}

Ref<ListRow> NScrollRectLoop::GetItemViewsHolder(int index) const {
    return list ? list->ShownRow(index) : Ref<ListRow>();
}

void NScrollRectLoop::ScrollTo(int index, bool immediately) {
    if (!list) return;
    list->SnapTo(index);
    if (immediately) list->FinishSnap();
}

void NScrollRectLoop::SetContentDirty() {
    if (!list) return;
    SceneObject& content = list->content->sceneObject();
    for (int i = 0; i < content.ChildCount(); ++i) content.Child(i).SetActive(false);
}
