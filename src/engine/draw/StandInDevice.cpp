/*
 * Stands in for a graphics device by keeping copies of pictures under numbers. Draw goes through a
 * list only to have its textures uploaded and marked as shown, and Read copies pixels back out of
 * what was kept. Open has to come first, since Give hands out nothing without a context.
 */
#include "engine/draw/StandInDevice.h"

#include <algorithm>

#include "engine/draw/DrawList.h"
#include "engine/draw/SpareBytes.h"
#include "engine/draw/StandInMemory.h"
#include "engine/draw/Texture.h"

bool StandInDevice::Open() {
    if (context) return true;
    StandInMemory::Open();
    largestTexture = 8192;
    const std::lock_guard lock(mutex);
    context = NextContext();
    return true;
}

void StandInDevice::Close() {
    const std::lock_guard lock(mutex);
    context = 0;
    // lastName goes on counting, so names from before are not given out again after the next Open.
    kept.clear();
}

bool StandInDevice::Draw(const DrawList& list, const Texture* screen) {
    const auto take = [](const Ref<Texture>& texture) {
        if (texture) Gpu::Shown(texture);
    };
    for (const auto& pass : list.passes)
        if (const Texture* into = pass.view.target ? pass.view.target.Get() : screen) Gpu::Upload(*into);
    for (const auto& batch : list.batches) {
        std::for_each_n(batch.textures.begin(), batch.textureCount, take);
        // A negative index means that the batch has no mask, and likewise no shader values below.
        if (batch.mask >= 0) take(list.masks[batch.mask].texture);
        if (batch.values < 0) continue;
        for (const auto& value : list.shaderValues[batch.values].values) take(value.texture);
    }
    return true;
}

Pixels StandInDevice::Read(const Texture& texture, int x, int y, int width, int height) {
    Pixels pixels;
    pixels.width = width, pixels.height = height;
    pixels.bytes = SpareBytes::Take(static_cast<size_t>(width) * height * 4);
    // This comes before the lock, because Make, Give and Change lock the same mutex, which one
    // thread cannot lock twice.
    const unsigned name = Gpu::Upload(texture);
    const std::lock_guard lock(mutex);
    if (texture.Format() == TextureFormat::Color)
        for (int row = 0; row < height; ++row)
            std::copy_n(&kept[name][((y + row) * static_cast<size_t>(texture.Width()) + x) * 4], width * size_t(4),
                        pixels.At(0, row));
    return pixels;
}

unsigned StandInDevice::Make(const Picture& picture) { return Give(picture).name; }

Gpu::Given StandInDevice::Give(const Picture& picture) {
    const size_t bytes = picture.RowBytes() * picture.height;
    // Taken and filled before the lock, so that a large copy holds up no other thread.
    const auto copy = StandInMemory::Take(bytes * 4 / 3);  // with the smaller ones
    if (picture.bytes) std::copy_n(picture.bytes, bytes, copy.get());
    const std::lock_guard lock(mutex);
    if (!context) return {};
    // Names start at 1, which leaves 0 for a picture that was not taken.
    kept[++lastName] = copy;
    return {lastName, context};
}

void StandInDevice::Change(unsigned name, const Picture& picture, int firstRow, int rows) {
    const size_t row = picture.RowBytes();
    const std::lock_guard lock(mutex);
    // Both sides start at firstRow: the picture is the whole one, not just its changed rows. The
    // name must still be kept.
    std::copy_n(picture.bytes + firstRow * row, rows * row, &kept[name][firstRow * row]);
}

void StandInDevice::Free(unsigned name) {
    const std::lock_guard lock(mutex);
    kept.erase(name);
}
