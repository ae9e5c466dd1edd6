#pragma once

#include <map>
#include <string>
#include <string_view>

#include "engine/draw/DrawList.h"
#include "engine/draw/GpuDevice.h"

struct SDL_Window;

// The graphics device of this machine, through OpenGL ES.
class GlDevice : public GpuDevice {
public:
    // A hidden window takes the place of none.
    static void PrepareWindow();
    void SetWindow(SDL_Window* window);
    void SetVerticalSync(bool isOn);
    void Show();
    bool WarmUp();

    bool Open() override;
    void Close() override;
    bool Draw(const DrawList& list, const Texture* screen) override;
    Pixels Read(const Texture& texture, int x, int y, int width, int height) override;
    unsigned Make(const Picture& picture) override;
    void Change(unsigned name, const Picture& picture, int firstRow, int rows) override;
    void Free(unsigned name) override;
    Gpu::Given Give(const Picture& picture) override;

private:
    struct Program {
        unsigned name = 0;
        int toView = -1, toMask = -1, maskArea = -1, isMaskInverted = -1;
    };
    bool Fail(const char* what);
    const Program& Use(std::string_view shader, int textureCount, bool isMasked);
    void UseValues(const Program& program, const DrawList::ShaderValues& values);
    bool Begin(const View& view, const Texture* screen);
    bool BindTarget(const Texture& texture);
    void Bind(int unit, const Ref<Texture>& texture);
    void Draw(const DrawList& list, const DrawList::Batch& batch);

    SDL_Window* window = nullptr;  // a hidden one when the game has none
    bool isWindowOwn = false;
    void* gl = nullptr;  // SDL's name for the context
    bool hasFailed = false, hasVerticalSync = true;
    std::map<std::string, Program> programs;
    unsigned vertices = 0, indices = 0, layout = 0, target = 0;
    unsigned white = 0, clear = 0;  // of one pixel: for plain colours, and for what cannot be drawn
    float toView[6] = {};           // of the current pass: columns for the world's x, y and origin
};
