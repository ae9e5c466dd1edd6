#pragma once

#include <map>
#include <memory>
#include <mutex>

#include "engine/draw/GpuDevice.h"

// For measurements without a window: takes, keeps and frees textures as a graphics device does, and draws nothing.
class StandInDevice : public GpuDevice {
public:
    bool Open() override;
    void Close() override;
    bool Draw(const DrawList& list, const Texture* screen) override;
    Pixels Read(const Texture& texture, int x, int y, int width, int height) override;
    unsigned Make(const Picture& picture) override;
    void Change(unsigned name, const Picture& picture, int firstRow, int rows) override;
    void Free(unsigned name) override;
    Gpu::Given Give(const Picture& picture) override;

private:
    std::mutex mutex;  // for all below, and for the context's number
    std::map<unsigned, std::shared_ptr<uint8_t[]>> kept;
    unsigned lastName = 0;
};
