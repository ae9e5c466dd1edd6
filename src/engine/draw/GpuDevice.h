#pragma once

#include "engine/draw/Gpu.h"

// What Gpu draws with: the graphics device itself, or the stand-in for measurements.
class GpuDevice {
public:
    virtual ~GpuDevice() = default;

    virtual bool Open() = 0;   // false, with one line in the log, where none can be had
    virtual void Close() = 0;  // all that was made in it is gone
    unsigned context = 0;      // a new number each time, so that textures know what an earlier one held as gone
    int largestTexture = 0;

    // What is meant for the screen into `screen` when it is given. False when the context was lost.
    virtual bool Draw(const DrawList& list, const Texture* screen) = 0;
    // Of a texture, a part that lies within it.
    virtual Pixels Read(const Texture& texture, int x, int y, int width, int height) = 0;

    struct Picture {
        int width = 0, height = 0;
        bool isColor = true;   // else one byte a pixel
        bool isShrunk = true;  // has smaller copies, which keep it smooth where it is shown smaller
        bool isRepeated = false, isAtlas = false;
        const uint8_t* bytes = nullptr;  // none: clear
        size_t RowBytes() const { return static_cast<size_t>(width) * (isColor ? 4 : 1); }
    };
    // Textures by their names, none of which is 0.
    virtual unsigned Make(const Picture& picture) = 0;
    virtual void Change(unsigned name, const Picture& picture, int firstRow, int rows) = 0;
    virtual void Free(unsigned name) = 0;
    virtual Gpu::Given Give(const Picture& picture) = 0;  // Make beside the main thread, where that can be done

protected:
    static unsigned NextContext() {
        static unsigned last = 0;
        return ++last;
    }
};
