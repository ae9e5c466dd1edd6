#include "engine/draw/Drawing.h"

#include "engine/base/Log.h"
#include "engine/base/Reused.h"
#include "engine/draw/Camera.h"
#include "engine/draw/FrameLines.h"
#include "engine/draw/Gpu.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/Time.h"
#include "engine/ui/Overlay.h"
#include "engine/window/Screen.h"

static DrawList& frame = *new DrawList;  // keeps its memory

void Drawing::Frame() {
    if (!hasWindow || isSkipped) return;
    frame.Clear();
    Build(frame);
    if (Gpu::Submit(frame) && Gpu::IsComplete()) Gpu::Show();
}

Routine Drawing::DecodePictures() {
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
    if (!Camera::Main()) {
        list.Begin(Camera::MainView());
        Renderer::DrawAll(list);
    }
    FrameLines::Draw(list);
    if (!Overlay::current) return;
    list.Begin({.size = Screen::CanvasSize()});
    Guarded("the overlay", [&] { Overlay::current->Draw(list); });
    list.PopAll();
}

Pixels Drawing::Screenshot(int width, int height) {
    if (width < 1 || height < 1) width = Screen::width, height = Screen::height;
    DrawList list;
    Build(list);
    const Vector2 whole{static_cast<float>(width), static_cast<float>(height)};
    const Vector2 shown = Screen::Size() * std::min(whole.x / Screen::width, whole.y / Screen::height) / whole;
    for (auto& pass : list.passes) {
        if (pass.view.target) continue;
        Rect& part = pass.view.viewport;
        part = {part.x * shown.x + (1 - shown.x) / 2, part.y * shown.y + (1 - shown.y) / 2, part.width * shown.x,
                part.height * shown.y};
    }
    RenderTexture& screen = RenderTexture::Create("screenshot", width, height);
    Pixels pixels = Gpu::Submit(list, &screen) ? screen.Read() : Pixels();
    screen.Release();
    return pixels;
}
