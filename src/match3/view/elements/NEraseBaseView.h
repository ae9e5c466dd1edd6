#pragma once

#include "core/bus/NComponentBase.h"
#include "engine/draw/Renderer.h"

// Whatever of the board fades as a whole.
class NEraseBaseView : public NComponentBase {
    DESCRIBED(NEraseBaseView, NComponentBase)

public:
    // Of all that it draws. What joined it after the first call keeps its own opacity.
    void SetAlpha(float alpha);

private:
    struct Faded {
        Ref<Renderer> renderer;
        MaterialSlot shared;             // what its template gave it
        std::shared_ptr<Material> copy;  // for this renderer while it is not opaque; made at the first fade
    };
    std::vector<Faded> renders;
    bool hasRenders = false, isOpaque = true;
};
