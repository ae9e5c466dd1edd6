#pragma once

#include "engine/draw/Texture.h"

// A texture that cameras and drawing lists draw into. In the format Coverage it is a mask of one byte a pixel.
class RenderTexture : public Texture {
    DESCRIBED(RenderTexture, Texture)

public:
    static RenderTexture& Create(std::string name, int width, int height, TextureFormat format = TextureFormat::Color);

    // What was drawn last: all of it, or a part in pixels from the lower left. Empty without a graphics device.
    Pixels Read() const { return Read(0, 0, width, height); }
    Pixels Read(int x, int y, int partWidth, int partHeight) const;

private:
    using Texture::Texture;
};
