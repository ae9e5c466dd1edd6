#pragma once

#include <optional>

#include "core/bus/NComponentBase.h"
#include "engine/draw/Renderer.h"

// Whatever of the board fades as a whole.
class NEraseBaseView : public NComponentBase {
    DESCRIBED(NEraseBaseView, NComponentBase)

public:
    // Of all that it draws. What joined it after the first call keeps its own opacity.
    void SetAlpha(float alpha);
    // Shows only what lies in this part of the world by now, or all again.
    void Crop(const std::optional<Rect>& world);

private:
    struct Faded {
        Ref<Renderer> renderer;
        MaterialSlot shared;             // what its template gave it
        std::shared_ptr<Material> copy;  // for this renderer while not all of it is seen; made when first needed
    };
    void FindRenders();
    void Refresh();

    std::vector<Faded> renders;
    bool hasRenders = false;
    float opacity = 1;
    std::optional<Rect> crop;
};
