/*
 * Builds the draw list of each frame, submits it when the picture has to change, and takes
 * screenshots. Frame fills one of two lists and compares it with the last one submitted; if the
 * screen still shows that picture and Gpu::Repeat agrees, nothing is drawn. The number of submits
 * so far tells whether something else has drawn in between. Build sets the order that frames and
 * screenshots share: cameras, frame lines, then the overlay.
 */
#include "engine/draw/Drawing.h"

#include <algorithm>
#include <cstring>

#include "engine/base/Log.h"
#include "engine/base/Reused.h"
#include "engine/draw/Camera.h"
#include "engine/draw/FrameLines.h"
#include "engine/draw/Gpu.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/IdleTime.h"
#include "engine/scene/Time.h"
#include "engine/ui/Overlay.h"
#include "engine/window/Screen.h"

static DrawList &frame = *new DrawList, &last = *new DrawList;  // keep their memory
static unsigned shownBy = 0;  // the number of the Submit whose picture the screen shows; 0: none, or an older one

template <class T>
static bool HasSameBytes(const DrawList::Buffer<T>& a, const DrawList::Buffer<T>& b) {
    // The count is checked first because an empty buffer may have no memory, and memcmp must not
    // be given null.
    return a.Count() == b.Count() && (a.Count() == 0 || std::memcmp(a.Data(), b.Data(), a.Count() * sizeof(T)) == 0);
}

// As long as their textures hold the same.
static bool DrawTheSame(const DrawList& one, const DrawList& other) {
    const auto batch = [](const DrawList::Batch& a, const DrawList::Batch& b) {
        return a.pass == b.pass && a.blend == b.blend && a.mask == b.mask && a.values == b.values &&
               a.textureCount == b.textureCount && a.firstIndex == b.firstIndex && a.indexCount == b.indexCount &&
               std::equal(a.textures.begin(), a.textures.begin() + a.textureCount, b.textures.begin());
    };
    const auto value = [](const Material::Value& a, const Material::Value& b) {
        return a.name == b.name && a.vectors == b.vectors && a.texture == b.texture;
    };
    const auto shader = [&](const DrawList::ShaderValues& a, const DrawList::ShaderValues& b) {
        return a.shader == b.shader && std::ranges::equal(a.values, b.values, value);
    };
    const auto pass = [](const DrawList::Pass& a, const DrawList::Pass& b) {
        const View &v = a.view, &w = b.view;
        return a.firstBatch == b.firstBatch && v.target == w.target && v.viewport == w.viewport &&
               v.background == w.background && v.place.right == w.place.right && v.place.up == w.place.up &&
               v.place.origin == w.place.origin && v.size == w.size;
    };
    return HasSameBytes(one.vertices, other.vertices) && HasSameBytes(one.indices, other.indices) &&
           std::ranges::equal(one.batches, other.batches, batch) && one.masks == other.masks &&
           std::ranges::equal(one.shaderValues, other.shaderValues, shader) &&
           std::ranges::equal(one.passes, other.passes, pass);
}

void Drawing::Frame() {
    if (!hasWindow || isSkipped) return;
    frame.Clear();
    Build(frame);
    const bool isShown = shownBy == Gpu::Submits();  // else others have drawn meanwhile, perhaps into its textures
    // The order matters: the lists are compared only if the screen still shows the last picture,
    // and Repeat is asked only if they match.
    const bool isNew = !isShown || !DrawTheSame(frame, last) || !Gpu::Repeat(frame);
    IdleTime::Drawn(isNew);
    if (!isNew) {
        shownBy = Gpu::Submits();
        return;
    }
    // Swaps the contents: the new list becomes the one to compare with, and the old one lends its
    // memory to the next frame.
    std::swap(frame, last);
    // Forgets the shown picture before submitting, so that each early return below makes the next
    // frame draw again.
    Redraw();
    canWait = true;
    const bool isDrawn = Gpu::Submit(last);
    canWait = false;
    if (!isDrawn || !CanBeShown()) return;
    Gpu::Show();
    ++drawnFrames;
    if (Gpu::IsComplete()) shownBy = Gpu::Submits();  // else it is drawn again with what it lacks
}

bool Drawing::CanBeShown() { return covers > 0 || Gpu::IsComplete(); }

void Drawing::Redraw() { shownBy = 0; }

Routine Drawing::DecodePictures() {
    // Waits for a submit made after this point that is complete, for at most 3 seconds, and not at
    // all without a window.
    const unsigned before = Gpu::Submits();
    const double end = Time::real + 3;  // without a graphics device there would be none
    co_await Until([=] { return !hasWindow || Time::real > end || (Gpu::Submits() != before && Gpu::IsComplete()); });
}

void Drawing::Build(DrawList& list) {
    Reused<Ref<Camera>> cameras;
    Camera::CollectActive(cameras.list);
    for (const auto& camera : cameras.list) {
        list.Begin(camera->GetView());
        Renderer::DrawAll(list);
    }
    // Cameras that draw only into textures leave the screen empty, so the default view is drawn as
    // well.
    if (!Camera::Main()) {
        list.Begin(Camera::MainView());
        Renderer::DrawAll(list);
    }
    FrameLines::Draw(list);
    if (!Overlay::current) return;
    // This view has no background, so the overlay goes on top of what the cameras drew.
    list.Begin({.size = Screen::CanvasSize()});
    Guarded("the overlay", [&] { Overlay::current->Draw(list); });
    // If the overlay's drawing ends in an error, clips or masks may still be pushed.
    list.PopAll();
}

Pixels Drawing::Screenshot(int width, int height) {
    if (width < 1 || height < 1) width = Screen::width, height = Screen::height;
    DrawList list;
    Build(list);
    const Vector2 whole{static_cast<float>(width), static_cast<float>(height)};
    // The part of the picture that the screen's shape fills: 1600 by 900 in 800 by 800 is scaled
    // by min(0.5, 0.89) = 0.5 to 800 by 450, so (1, 0.5625). A full viewport then starts at y =
    // 0.4375 / 2 and leaves equal bars above and below.
    const Vector2 shown = Screen::Size() * std::min(whole.x / Screen::width, whole.y / Screen::height) / whole;
    for (auto& pass : list.passes) {
        // Views into textures keep their viewport, since the shape of the screenshot doesn't
        // concern them.
        if (pass.view.target) continue;
        Rect& part = pass.view.viewport;
        part = {part.x * shown.x + (1 - shown.x) / 2, part.y * shown.y + (1 - shown.y) / 2, part.width * shown.x,
                part.height * shown.y};
    }
    RenderTexture& screen = RenderTexture::Create("screenshot", width, height);
    // The pixels are read before the texture is released; a failed submit gives empty Pixels.
    Pixels pixels = Gpu::Submit(list, &screen) ? screen.Read() : Pixels();
    screen.Release();
    return pixels;
}
