#pragma once

#include <vector>

#include "core/bus/NComponentBase.h"

class LayoutGroup;

// The event buttons at the edge of the main screen. While new ones come in, the others glide aside.
class NMainDialogEventButtonLayout : public NComponentBase {
    DESCRIBED(NMainDialogEventButtonLayout, NComponentBase)

public:
    void SetAutoLayout(bool enable);  // else RefreshLayout places them, once a frame
    void RefreshLayout();

private:
    std::vector<Ref<SceneObject>> placed;  // were there in the last frame
    bool _enableAutoLayout = true;

    LayoutGroup& Group() const;
    std::vector<Ref<SceneObject>> ActiveButtons() const;
};
