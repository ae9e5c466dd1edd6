#include "engine/draw/Gpu.h"

#include <algorithm>
#include <atomic>
#include <vector>

#include "engine/base/Contains.h"
#include "engine/base/Log.h"
#include "engine/draw/DrawList.h"
#include "engine/draw/Drawing.h"
#include "engine/draw/GlDevice.h"
#include "engine/draw/StandInDevice.h"

// 160 with those that come within a frame; a busy screen needs half.
static constexpr size_t mostTextureBytes = 155 << 20;

// Never destroyed: textures may be released while the process ends.
static GlDevice& gl = *new GlDevice;
static StandInDevice& standIn = *new StandInDevice;
// Atomic, since Give reads it beside the main thread.
static std::atomic<bool> isStandIn = false;
static GpuDevice& Device() { return isStandIn ? static_cast<GpuDevice&>(standIn) : gl; }

static unsigned submits = 100;   // so far; textures that were never drawn have 0
static size_t textureBytes = 0;  // that the device holds

static size_t BytesOf(const Texture& texture) {  // with its smaller copies
    // The smaller copies add up to a third: 512 x 512 in colour counts as 1398101 bytes. Adding
    // and removing use this same sum, so the total stays right even for textures without copies.
    return static_cast<size_t>(texture.Width()) * texture.Height() *
           (texture.Format() == TextureFormat::Color ? 4 : 1) * 4 / 3;
}

bool Gpu::Submit(const DrawList& list, const Texture* screen) {
    if (!Device().Open()) return false;
    // Counted before drawing, as Upload stamps textures with this number. None carries it yet, so
    // the call below passes the number before.
    ++submits;
    // A player who looks at all rooms and styles would fill the memory of a phone.
    if (textureBytes > mostTextureBytes) Texture::FreeUnused(submits - 1, mostTextureBytes);
    if (Device().Draw(list, screen)) return true;
    LogWarning("The graphics context was lost and is made anew");
    // This frame is lost. The next Submit opens the device again, and its textures are uploaded as
    // they are met.
    Restart();
    return false;
}

bool Gpu::Repeat(const DrawList& list) {
    const auto isSame = [](const Ref<Texture>& texture) {
        if (!texture) return !texture.Identity();
        // Stamped with the number that this repeat will have, so that textures on a still screen
        // don't look unused. If the answer is false, the Submit that follows has the same number.
        texture->lastDrawn = submits + 1;
        return Has(*texture) && texture->changedFrom == texture->changedTo;
    };
    for (const auto& batch : list.batches)
        if (!std::all_of(batch.textures.begin(), batch.textures.begin() + batch.textureCount, isSame)) return false;
    for (const auto& mask : list.masks)
        if (!isSame(mask.texture)) return false;
    for (const auto& shader : list.shaderValues)
        for (const auto& value : shader.values)
            if (!isSame(value.texture)) return false;
    for (const auto& pass : list.passes)
        if (!isSame(pass.view.target)) return false;
    ++submits;
    return true;
}

unsigned Gpu::Submits() { return submits; }

Pixels Gpu::Read(const Texture& texture, int x, int y, int width, int height) {
    x = std::max(x, 0);
    y = std::max(y, 0);
    // Cut to the texture: from x 4 in one 10 wide, a width of 20 becomes 6. What lies outside
    // leaves less than 1 and gives an empty picture.
    width = std::min(width, texture.Width() - x);
    height = std::min(height, texture.Height() - y);
    if (width < 1 || height < 1 || !Device().Open()) return {};
    return Device().Read(texture, x, y, width, height);
}

// Textures ------------------------------------------------------------------------------------------------

size_t Gpu::TextureBytes() { return textureBytes; }

Gpu::Given Gpu::Give(const Pixels& pixels, bool isRepeated, bool isAtlas) {
    return Device().Give({.width = pixels.width,
                          .height = pixels.height,
                          .isRepeated = isRepeated,
                          .isAtlas = isAtlas,
                          .bytes = pixels.bytes.data()});
}

bool Gpu::Take(const Texture& texture, const Given& given) {
    // The context may have been replaced while the picture was on its way; then its name is
    // worthless.
    if (!given.name || given.context != Device().context) return false;
    const size_t bytes = BytesOf(texture);
    // Room is made before the texture is counted. The inner minimum keeps the unsigned difference
    // from wrapping round if one texture exceeds the whole limit.
    if (textureBytes + bytes > mostTextureBytes)  // several may come in one frame
        Texture::FreeUnused(submits, mostTextureBytes - std::min(bytes, mostTextureBytes));
    texture.gpuName = given.name;
    texture.gpuContext = given.context;
    textureBytes += bytes;
    return true;
}

void Gpu::Drop(const Given& given) {
    // A name from an earlier context may belong to another texture by now, so it must not be
    // freed.
    if (given.name && given.context == Device().context) Device().Free(given.name);
}

bool Gpu::Has(const Texture& texture) { return texture.gpuName && texture.gpuContext == Device().context; }

unsigned Gpu::Upload(const Texture& texture) {
    texture.lastDrawn = submits;
    const bool isThere = Has(texture);
    if (isThere && texture.changedFrom == texture.changedTo) return texture.gpuName;
    GpuDevice& device = Device();
    // Such a texture gets name 0 but the current context number, so the error is logged once per
    // context and not at every draw.
    if (texture.width < 1 || texture.height < 1 || std::max(texture.width, texture.height) > device.largestTexture) {
        if (texture.gpuContext != device.context)
            LogError("The texture {0} cannot be drawn: it measures {1} x {2}", texture.name, texture.width,
                     texture.height);
        texture.gpuName = 0;
        texture.gpuContext = device.context;
        return 0;
    }
    const bool isColor = texture.format == TextureFormat::Color;
    const GpuDevice::Picture picture{texture.width,
                                     texture.height,
                                     isColor,
                                     isColor && !texture.isTarget,
                                     texture.isRepeated,
                                     texture.isAtlas,
                                     texture.isTarget ? nullptr : texture.Bytes().data()};
    // Sends only the changed rows to a texture that is there; otherwise all of it goes, and its
    // bytes are counted.
    if (isThere) {
        device.Change(texture.gpuName, picture, texture.changedFrom, texture.changedTo - texture.changedFrom);
    } else {
        texture.gpuName = device.Make(picture);
        texture.gpuContext = device.context;
        textureBytes += BytesOf(texture);
    }
    // Equal ends mean that nothing is left to send, and the next Upload returns the name at once.
    texture.changedFrom = texture.changedTo = 0;
    texture.FreeBytes();
    return texture.gpuName;
}

static std::vector<Ref<Texture>> leftOut;  // what was drawn without them, until they are read

bool Gpu::IsLeftOut(const Ref<Texture>& texture) {
    // Only what comes from a file, isn't decoded and isn't on the device can be left out, and only
    // where the drawing comes again.
    if (!Drawing::canWait || !texture->file || !texture->bytes.empty() || Has(*texture)) return false;
    if (!Contains(leftOut, texture)) {
        // Entered once, so decoding is asked for once, and before Prepare, whose callback removes
        // it.
        leftOut.push_back(texture);
        Texture::Prepare(texture, [texture] { std::erase(leftOut, texture); });
    }
    return true;
}

unsigned Gpu::Shown(const Ref<Texture>& texture) { return texture && !IsLeftOut(texture) ? Upload(*texture) : 0; }

bool Gpu::IsComplete() {
    // Entries whose texture was released meanwhile are empty and hold nothing up.
    return std::ranges::none_of(leftOut, [](const auto& texture) { return bool(texture); });
}

void Gpu::Forget(const Texture& texture) {
    // After a restart there is nothing to free or subtract, as the count began again at 0.
    if (!Has(texture)) return;
    Device().Free(texture.gpuName);
    texture.gpuName = 0;
    textureBytes -= BytesOf(texture);
}

// The device ----------------------------------------------------------------------------------------------

void Gpu::Restart() {
    Device().Close();
    textureBytes = 0;
}

void Gpu::UseStandIn(bool isUsed) {
    // Closes the old device while Device() still means it; after the switch it would stay open.
    Restart();
    isStandIn = isUsed;
    if (isUsed) standIn.Open();
}

void Gpu::PrepareWindow() { GlDevice::PrepareWindow(); }

void Gpu::SetWindow(void* window) {
    Restart();
    gl.SetWindow(static_cast<SDL_Window*>(window));
}

void Gpu::SetVerticalSync(bool isOn) { gl.SetVerticalSync(isOn); }
void Gpu::Show() { gl.Show(); }
bool Gpu::WarmUp() { return gl.WarmUp(); }
