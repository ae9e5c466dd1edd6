/*
 * Makes textures that can be drawn into and reads their pixels back.
 */
#include "engine/draw/RenderTexture.h"

#include "engine/draw/Gpu.h"

DESCRIBE(RenderTexture) {}

RenderTexture& RenderTexture::Create(std::string name, int width, int height, TextureFormat format) {
    auto* made = new RenderTexture(std::move(name), std::max(width, 0), std::max(height, 0), format);
    made->isTarget = true;
    return *made;
}

Pixels RenderTexture::Read(int x, int y, int partWidth, int partHeight) const {
    // Turns y from below into y from above: height 100, y 10 and part height 20 give 70.
    return Gpu::Read(*this, x, height - y - partHeight, partWidth, partHeight);
}
