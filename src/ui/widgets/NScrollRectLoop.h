#pragma once

#include <functional>

#include "engine/ui/RecyclingList.h"

// Fills the recycling list beside it with rows of one kind.
class NScrollRectLoop : public Component {
    DESCRIBED(NScrollRectLoop, Component)

public:
    using ItemCall = std::function<void(ListRow& row, int index)>;
    using ItemSize = std::function<float(int index)>;

    // `createItem` sets up each object once, `fillItem` whenever it shows another row. Without a height or width
    // rows have that of the template.
    void Init(int count, Ref<SceneObject> itemTemplate, ItemCall createItem, ItemCall fillItem, ItemSize getHeight = {},
              ItemSize getWidth = {});
    void Refresh(int count);
    Ref<ListRow> GetItemViewsHolder(int index) const;  // none while it is not on screen
    void ScrollTo(int index, bool immediately);        // into the middle of the view
    void SetContentDirty();                            // hides all rows until the next refresh

private:
    Ref<RecyclingList> list;
};
