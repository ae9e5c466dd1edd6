#include "engine/draw/Gpu.h"

#include <EGL/egl.h>
#include <GLES3/gl3.h>
#include <SDL.h>
#include <algorithm>
#include <atomic>
#include <cmath>
#include <cstdlib>
#include <cstring>
#include <map>
#include <memory>
#include <mutex>

#include "engine/base/Log.h"
#include "engine/draw/DrawList.h"
#include "engine/draw/Drawing.h"
#include "engine/draw/Shaders.h"
#include "engine/draw/SpareBytes.h"
#include "engine/draw/StandInMemory.h"

namespace {

// The device's places for textures: those of a batch come first. It has at least 16.
constexpr int maskUnit = DrawList::maxTextures, uploadUnit = 15;
constexpr size_t mostTextureBytes = 155 << 20;  // 160 with those that come within a frame; a busy screen needs half

struct Program {
    GLuint name = 0;
    GLint toView = -1, toMask = -1, maskArea = -1, isMaskInverted = -1;
};

// A second context that shares the textures of the first: in it the device gets pictures beside the main thread.
class Loader {
public:
    // On the main thread, for its current context. Without a second one textures come as they are drawn.
    void Open(unsigned forContext) {
        const std::lock_guard lock(mutex);
        display = eglGetCurrentDisplay();
        const EGLContext main = eglGetCurrentContext();
        const char* extensions = display ? eglQueryString(display, EGL_EXTENSIONS) : nullptr;
        if (!main || !extensions || !std::strstr(extensions, "EGL_KHR_surfaceless_context")) return;
        EGLint number = 0, count = 0;
        eglQueryContext(display, main, EGL_CONFIG_ID, &number);
        const EGLint wanted[] = {EGL_CONFIG_ID, number, EGL_NONE},
                     version[] = {EGL_CONTEXT_CLIENT_VERSION, 3, EGL_NONE};
        EGLConfig config = nullptr;
        if (!eglChooseConfig(display, wanted, &config, 1, &count) || count == 0) return;
        context = eglCreateContext(display, config, main, version);
        mainNumber = forContext;
    }
    void Close() {
        const std::lock_guard lock(mutex);
        if (context) eglDestroyContext(display, context);
        context = EGL_NO_CONTEXT;
    }
    // Runs `work` in it, and answers for which main context. 0: there is none, and nothing was done.
    template <class Work>
    unsigned Run(Work work) {
        const std::lock_guard lock(mutex);
        if (!context || !eglMakeCurrent(display, EGL_NO_SURFACE, EGL_NO_SURFACE, context)) return 0;
        work();
        glFinish();  // only then others may use it
        eglMakeCurrent(display, EGL_NO_SURFACE, EGL_NO_SURFACE, EGL_NO_CONTEXT);
        return mainNumber;
    }

private:
    std::mutex mutex;
    EGLDisplay display = EGL_NO_DISPLAY;
    EGLContext context = EGL_NO_CONTEXT;
    unsigned mainNumber = 0;
};
Loader& loader = *new Loader;

// One graphics context and what was made in it. All of it is gone with the context.
struct Device {
    SDL_Window* window = nullptr;  // a hidden one when the game has none
    bool isWindowOwn = false;
    SDL_GLContext context = nullptr;
    unsigned number = 0;  // counts the contexts, so that textures know those of an earlier one as gone
    bool hasFailed = false, hasVerticalSync = true;
    std::map<std::string, Program> programs;
    GLuint vertices = 0, indices = 0, layout = 0, target = 0;
    GLuint white = 0, clear = 0;  // of one pixel: for plain colours, and for what cannot be drawn
    int largestTexture = 0;
    unsigned submits = 100;   // so far; textures that were never drawn have 0
    size_t textureBytes = 0;  // of this context

    // For measurements, see Gpu::UseStandIn: what it was given, by the names of the textures.
    std::atomic<bool> isStandIn = false;
    std::map<GLuint, std::shared_ptr<uint8_t[]>> kept;
    GLuint lastKept = 0;

    bool IsOpen() const { return context || isStandIn; }
    bool Open();
    void Close();
    const Program& Use(std::string_view shader, int textureCount, bool isMasked);
    void UseValues(const Program& program, const DrawList::ShaderValues& values);
    bool Begin(const View& view, const Texture* screen);
    bool BindTarget(const Texture& texture);
    void Bind(int unit, const Ref<Texture>& texture);
    void Draw(const DrawList& list, const DrawList::Batch& batch);

    float toView[6] = {};  // of the current pass: columns for the world's x, y and origin
};
Device& device = *new Device;  // never destroyed: textures may be released while the process ends

bool Fail(const char* what) {
    if (!std::exchange(device.hasFailed, true)) LogError("Nothing can be drawn, {0}: {1}", what, SDL_GetError());
    return false;
}

bool Device::Open() {
    if (IsOpen()) return true;
    if (hasFailed) return false;
    if (!SDL_WasInit(SDL_INIT_VIDEO)) {
        // Only pictures are wanted, so no display is needed.
        const bool isChosen = SDL_GetHint(SDL_HINT_VIDEODRIVER);
        if (!isChosen) SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
        // They would become events, which nobody reads here: Ctrl-C would do nothing.
        SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
        const bool isThere = SDL_InitSubSystem(SDL_INIT_VIDEO) == 0;
        SDL_ResetHint(SDL_HINT_NO_SIGNAL_HANDLERS);
        if (!isChosen) SDL_ResetHint(SDL_HINT_VIDEODRIVER);
        if (!isThere) return Fail("there is no video driver");
    }
    if (!window) {
        Gpu::PrepareWindow();
        window = SDL_CreateWindow("", 0, 0, 16, 16, SDL_WINDOW_OPENGL | SDL_WINDOW_HIDDEN);
        if (!window) return Fail("there is no window to draw for");
        isWindowOwn = true;
    }
    context = SDL_GL_CreateContext(window);
    if (!context) return Fail("there is no OpenGL ES 3");
    ++number;
    SDL_GL_SetSwapInterval(hasVerticalSync ? 1 : 0);

    glGetIntegerv(GL_MAX_TEXTURE_SIZE, &largestTexture);
    glGenVertexArrays(1, &layout);
    glGenBuffers(1, &vertices);
    glGenBuffers(1, &indices);
    glGenFramebuffers(1, &target);
    glBindVertexArray(layout);
    glBindBuffer(GL_ARRAY_BUFFER, vertices);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indices);
    using V = DrawList::PaintedVertex;
    const auto part = [](int place, int count, GLenum type, bool isPart, size_t offset) {
        glEnableVertexAttribArray(place);
        glVertexAttribPointer(place, count, type, isPart, sizeof(V), reinterpret_cast<const void*>(offset));
    };
    part(0, 2, GL_FLOAT, false, offsetof(V, x));
    part(1, 2, GL_FLOAT, false, offsetof(V, u));
    part(2, 4, GL_UNSIGNED_BYTE, true, offsetof(V, color));
    part(3, 4, GL_UNSIGNED_BYTE, true, offsetof(V, added));
    part(4, 2, GL_UNSIGNED_BYTE, false, offsetof(V, texture));
    const auto pixel = [](GLuint& name, uint8_t value) {
        const uint8_t bytes[] = {value, value, value, value};
        glGenTextures(1, &name);
        glBindTexture(GL_TEXTURE_2D, name);
        glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, 1, 1, 0, GL_RGBA, GL_UNSIGNED_BYTE, bytes);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_NEAREST);
    };
    pixel(white, 255);
    pixel(clear, 0);
    loader.Open(number);
    return true;
}

void Device::Close() {
    loader.Close();
    if (context) SDL_GL_DeleteContext(context);
    context = nullptr;
    textureBytes = 0;
    programs.clear();
    kept.clear();
}

// Programs ------------------------------------------------------------------------------------------------

GLuint Compile(GLenum kind, const std::string& code, const std::string& name) {
    const GLuint made = glCreateShader(kind);
    const char* text = code.c_str();
    glShaderSource(made, 1, &text, nullptr);
    glCompileShader(made);
    GLint isGood = 0;
    glGetShaderiv(made, GL_COMPILE_STATUS, &isGood);
    if (!isGood) {
        char reason[1024] = "";
        glGetShaderInfoLog(made, sizeof reason, nullptr, reason);
        LogError("The shader \"{0}\" does not compile: {1}", name, reason);
    }
    return made;
}

const Program& Device::Use(std::string_view shader, int textureCount, bool isMasked) {
    // Few variants, so that few are compiled.
    const int textures = textureCount <= 1 ? 1 : textureCount <= 3 ? 3 : DrawList::maxTextures;
    const std::string name = Format("{0} {1}{2}", shader, textures, isMasked ? " masked" : "");
    Program& program = programs[name];
    if (program.name == 0) {
        if (!shaders::Exists(shader)) LogError("There is no shader \"{0}\"; the plain one is used instead", shader);
        program.name = glCreateProgram();
        const GLuint parts[] = {Compile(GL_VERTEX_SHADER, shaders::VertexCode(), name),
                                Compile(GL_FRAGMENT_SHADER, shaders::PixelCode(shader, textures, isMasked), name)};
        for (const GLuint part : parts) glAttachShader(program.name, part);
        glLinkProgram(program.name);
        for (const GLuint part : parts) glDeleteShader(part);
        const auto place = [&](const char* uniform) { return glGetUniformLocation(program.name, uniform); };
        program.toView = place("toView");
        program.toMask = place("toMask");
        program.maskArea = place("maskArea");
        program.isMaskInverted = place("isMaskInverted");
        glUseProgram(program.name);
        for (int i = 0; i < textures; ++i) glUniform1i(place(Format("picture{0}", i).c_str()), i);
        glUniform1i(place("mask"), maskUnit);
    }
    glUseProgram(program.name);
    return program;
}

void Device::UseValues(const Program& program, const DrawList::ShaderValues& values) {
    int nextUnit = maskUnit + 1;
    for (const auto& value : values.values) {
        const GLint place = glGetUniformLocation(program.name, value.name.c_str());
        const GLint count = glGetUniformLocation(program.name, ("COUNT" + value.name).c_str());
        const auto used = static_cast<GLsizei>(std::min<size_t>(value.vectors.size(), shaders::mostVectors));
        if (count >= 0) glUniform1i(count, used);
        if (place < 0 || (count >= 0 && used == 0)) continue;
        if (value.vectors.empty()) {
            Bind(nextUnit, value.texture);
            glUniform1i(place, nextUnit++);
        } else {
            glUniform4fv(place, used, &value.vectors[0].x);
        }
    }
}

// Batches -------------------------------------------------------------------------------------------------

void SetBlending(BlendMode mode) {
    if (mode == BlendMode::Replace) {
        glDisable(GL_BLEND);
        return;
    }
    glEnable(GL_BLEND);
    glBlendFunc(mode == BlendMode::Multiply ? GL_DST_COLOR : GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
}

void Device::Bind(int unit, const Ref<Texture>& texture) {
    const bool isMissing = texture ? Gpu::IsLeftOut(texture) : texture.Identity();
    const GLuint name = isMissing ? clear : texture ? Gpu::Upload(*texture) : white;
    if (isStandIn) return;
    glActiveTexture(GL_TEXTURE0 + unit);
    glBindTexture(GL_TEXTURE_2D, name);
}

void Device::Draw(const DrawList& list, const DrawList::Batch& batch) {
    const bool isMasked = batch.mask >= 0;
    const auto* values = batch.values >= 0 ? &list.shaderValues[batch.values] : nullptr;
    if (isStandIn) {  // takes the textures, and that's all
        for (int i = 0; i < batch.textureCount; ++i) Bind(i, batch.textures[i]);
        if (isMasked) Bind(maskUnit, list.masks[batch.mask].texture);
        if (values)
            for (const auto& value : values->values)
                if (value.vectors.empty()) Bind(maskUnit + 1, value.texture);
        return;
    }
    const Program& program = Use(values ? values->shader : "", batch.textureCount, isMasked);
    for (int i = 0; i < batch.textureCount; ++i) Bind(i, batch.textures[i]);
    if (isMasked) {
        const Mask& mask = list.masks[batch.mask];
        Bind(maskUnit, mask.texture);
        const float toMask[] = {mask.uvRight.x, mask.uvRight.y,  mask.uvUp.x,
                                mask.uvUp.y,    mask.uvOrigin.x, mask.uvOrigin.y};
        glUniformMatrix3x2fv(program.toMask, 1, false, toMask);
        const Rect& area = mask.uvArea;
        glUniform4f(program.maskArea, area.x, area.y, area.Right(), area.Top());
        glUniform1f(program.isMaskInverted, mask.isInverted ? 1 : 0);
    }
    if (values) UseValues(program, *values);
    SetBlending(batch.blend);
    glUniformMatrix3x2fv(program.toView, 1, false, toView);
    glDrawElements(GL_TRIANGLES, batch.indexCount, GL_UNSIGNED_INT,
                   reinterpret_cast<const void*>(static_cast<size_t>(batch.firstIndex) * sizeof(uint32_t)));
}

// False when there is nothing to draw into.
bool Device::Begin(const View& view, const Texture* screen) {
    const Texture* into = view.target ? view.target.Get() : screen;
    if (!view.target && view.target.Identity()) return false;  // released meanwhile
    if (isStandIn) return !into || BindTarget(*into);
    int width = 0, height = 0;
    if (into) {
        if (!BindTarget(*into)) return false;
        width = into->Width();
        height = into->Height();
    } else {
        glBindFramebuffer(GL_FRAMEBUFFER, 0);
        SDL_GL_GetDrawableSize(window, &width, &height);
    }
    const Rect& part = view.viewport;
    const int x = static_cast<int>(std::lround(part.x * width)),
              right = static_cast<int>(std::lround(part.Right() * width));
    const int y = static_cast<int>(std::lround(part.y * height)),
              top = static_cast<int>(std::lround(part.Top() * height));
    if (right <= x || top <= y || view.size.x <= 0 || view.size.y <= 0) return false;
    const int lowest = into ? height - top : y;  // textures begin with their top row, the screen with its lowest
    glViewport(x, lowest, right - x, top - y);
    if (view.background) {
        glEnable(GL_SCISSOR_TEST);
        glScissor(x, lowest, right - x, top - y);
        const Color& color = *view.background;
        glClearColor(color.r * color.a, color.g * color.a, color.b * color.a, color.a);
        glClear(GL_COLOR_BUFFER_BIT);
        glDisable(GL_SCISSOR_TEST);
    }
    const Matrix matrix = view.place.Inverse();
    const float sx = 2 / view.size.x, sy = (into ? -2 : 2) / view.size.y;
    const Vector3* columns[] = {&matrix.right, &matrix.up, &matrix.origin};
    for (int i = 0; i < 3; ++i) {
        toView[i * 2] = columns[i]->x * sx;
        toView[i * 2 + 1] = columns[i]->y * sy;
    }
    return true;
}

bool Device::BindTarget(const Texture& texture) {
    const GLuint name = Gpu::Upload(texture);
    if (isStandIn) return name != clear;
    glBindFramebuffer(GL_FRAMEBUFFER, target);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, name, 0);
    return name != clear;  // what has no size cannot be drawn into
}

}  // namespace

bool Gpu::Submit(const DrawList& list, const Texture* screen) {
    if (!device.Open()) return false;
    ++device.submits;
    // A player who looks at all rooms and styles would fill the memory of a phone.
    if (device.textureBytes > mostTextureBytes) Texture::FreeUnused(device.submits - 1, mostTextureBytes);
    const auto send = [](GLenum kind, const auto& buffer) {
        if (device.isStandIn) return;
        glBufferData(kind, static_cast<GLsizeiptr>(buffer.Count() * sizeof(buffer[0])), buffer.Data(), GL_STREAM_DRAW);
    };
    send(GL_ARRAY_BUFFER, list.vertices);
    send(GL_ELEMENT_ARRAY_BUFFER, list.indices);
    for (size_t i = 0; i < list.passes.size(); ++i) {
        if (!device.Begin(list.passes[i].view, screen)) continue;
        const size_t end = i + 1 < list.passes.size() ? list.passes[i + 1].firstBatch : list.batches.size();
        for (size_t k = list.passes[i].firstBatch; k < end; ++k) device.Draw(list, list.batches[k]);
    }
    constexpr GLenum contextLost = 0x0507;
    if (device.isStandIn || glGetError() != contextLost) return true;
    LogWarning("The graphics context was lost and is made anew");
    Restart();
    return false;
}

bool Gpu::Repeat(const DrawList& list) {
    const auto isSame = [](const Ref<Texture>& texture) {
        if (!texture) return !texture.Identity();
        texture->lastDrawn = device.submits + 1;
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
    ++device.submits;
    return true;
}

bool Gpu::WarmUp() {
    if (!device.context) return false;
    const size_t before = device.programs.size();
    for (const bool isMasked : {false, true})
        for (const int textures : {1, 3, DrawList::maxTextures}) {
            device.Use("", textures, isMasked);
            if (device.programs.size() > before) return true;
        }
    return false;
}

unsigned Gpu::Submits() { return device.submits; }

Pixels Gpu::Read(const Texture& texture, int x, int y, int width, int height) {
    x = std::max(x, 0);
    y = std::max(y, 0);
    width = std::min(width, texture.Width() - x);
    height = std::min(height, texture.Height() - y);
    if (width < 1 || height < 1) return {};
    if (!device.Open() || !device.BindTarget(texture)) return {};
    Pixels pixels;
    pixels.width = width, pixels.height = height;
    pixels.bytes = SpareBytes::Take(static_cast<size_t>(width) * height * 4);
    if (device.isStandIn) {
        if (texture.format == TextureFormat::Color)
            for (int row = 0; row < height; ++row)
                std::copy_n(&device.kept[texture.gpuName][((y + row) * static_cast<size_t>(texture.width) + x) * 4],
                            width * size_t(4), pixels.At(0, row));
        return pixels;
    }
    glPixelStorei(GL_PACK_ALIGNMENT, 1);
    glReadPixels(x, y, width, height, GL_RGBA, GL_UNSIGNED_BYTE, pixels.bytes.data());
    if (texture.Format() == TextureFormat::Coverage)  // all there is comes as red
        for (size_t i = 0; i < pixels.bytes.size(); i += 4) std::fill_n(&pixels.bytes[i + 1], 3, pixels.bytes[i]);
    return pixels;
}

// Textures ------------------------------------------------------------------------------------------------

// With its smaller copies.
static size_t DeviceBytes(int width, int height, bool isColor) {
    return static_cast<size_t>(width) * height * (isColor ? 4 : 1) * 4 / 3;
}

size_t Gpu::TextureBytes() { return device.textureBytes; }

// All of a picture and its smaller copies, which keep it smooth where it is shown smaller.
static GLuint MakeTexture(int width, int height, bool isColor, bool isShrunk, bool isRepeated, bool isAtlas,
                          const uint8_t* bytes) {
    GLuint name = 0;
    glGenTextures(1, &name);
    glActiveTexture(GL_TEXTURE0 + uploadUnit);
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glBindTexture(GL_TEXTURE_2D, name);
    const auto set = [](GLenum what, GLint value) { glTexParameteri(GL_TEXTURE_2D, what, value); };
    set(GL_TEXTURE_WRAP_S, isRepeated ? GL_REPEAT : GL_CLAMP_TO_EDGE);
    set(GL_TEXTURE_WRAP_T, isRepeated ? GL_REPEAT : GL_CLAMP_TO_EDGE);
    if (!isColor)
        for (const GLenum part : {GL_TEXTURE_SWIZZLE_G, GL_TEXTURE_SWIZZLE_B, GL_TEXTURE_SWIZZLE_A}) set(part, GL_RED);
    glTexImage2D(GL_TEXTURE_2D, 0, isColor ? GL_RGBA8 : GL_R8, width, height, 0, isColor ? GL_RGBA : GL_RED,
                 GL_UNSIGNED_BYTE, bytes);
    if (isAtlas) set(GL_TEXTURE_MAX_LEVEL, 2);  // in smaller ones neighbours would run together
    if (isShrunk) glGenerateMipmap(GL_TEXTURE_2D);
    set(GL_TEXTURE_MIN_FILTER, isShrunk ? GL_LINEAR_MIPMAP_LINEAR : GL_LINEAR);
    set(GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    return name;
}

// What the stand-in keeps of it.
static std::shared_ptr<uint8_t[]> KeepBytes(size_t whole, const uint8_t* bytes, size_t count) {
    const auto kept = StandInMemory::Take(whole);
    if (bytes) std::copy_n(bytes, count, kept.get());
    return kept;
}

Gpu::Given Gpu::Give(const Pixels& pixels, bool isRepeated, bool isAtlas) {
    Given given;
    const int width = pixels.width, height = pixels.height;
    if (device.isStandIn)
        given.kept = KeepBytes(DeviceBytes(width, height, true), pixels.bytes.data(), pixels.bytes.size());
    else
        given.context = loader.Run(
            [&] { given.name = MakeTexture(width, height, true, true, isRepeated, isAtlas, pixels.bytes.data()); });
    return given;
}

bool Gpu::Take(const Texture& texture, const Given& given) {
    const bool isStandIn = device.isStandIn && given.kept, isThere = given.context == device.number && device.context;
    if (!isStandIn && !isThere) return false;
    const size_t bytes = DeviceBytes(texture.width, texture.height, true);
    if (device.textureBytes + bytes > mostTextureBytes)  // several may come in one frame
        Texture::FreeUnused(device.submits, mostTextureBytes - std::min(bytes, mostTextureBytes));
    texture.gpuName = isStandIn ? ++device.lastKept : given.name;
    texture.gpuContext = device.number;
    if (isStandIn) device.kept[texture.gpuName] = given.kept;
    device.textureBytes += bytes;
    return true;
}

void Gpu::Drop(const Given& given) {
    if (given.context == device.number && device.context) glDeleteTextures(1, &given.name);
}

bool Gpu::Has(const Texture& texture) {
    return device.IsOpen() && texture.gpuName != 0 && texture.gpuContext == device.number;
}

unsigned Gpu::Upload(const Texture& texture) {
    texture.lastDrawn = device.submits;
    const bool isThere = Has(texture);
    if (isThere && texture.changedFrom == texture.changedTo) return texture.gpuName;
    if (texture.width < 1 || texture.height < 1 || std::max(texture.width, texture.height) > device.largestTexture) {
        if (texture.gpuContext != device.number)
            LogError("The texture {0} cannot be drawn: it measures {1} x {2}", texture.name, texture.width,
                     texture.height);
        texture.gpuContext = device.number;
        return device.clear;
    }
    const bool isColor = texture.format == TextureFormat::Color, isShrunk = isColor && !texture.isTarget;
    const size_t row = static_cast<size_t>(texture.width) * (isColor ? 4 : 1);
    const size_t changed = texture.changedFrom * row;
    const int changedRows = texture.changedTo - texture.changedFrom;
    if (!isThere) {
        const size_t whole = DeviceBytes(texture.width, texture.height, isColor);
        const std::vector<uint8_t> empty(texture.isTarget && !device.isStandIn ? texture.ByteCount() : 0);
        const auto& bytes = texture.isTarget ? empty : texture.Bytes();
        const auto* data = bytes.empty() ? nullptr : bytes.data();
        if (device.isStandIn)
            device.kept[texture.gpuName = ++device.lastKept] = KeepBytes(whole, data, bytes.size());
        else
            texture.gpuName = MakeTexture(texture.width, texture.height, isColor, isShrunk, texture.isRepeated,
                                          texture.isAtlas, data);
        texture.gpuContext = device.number;
        device.textureBytes += whole;
    } else if (device.isStandIn) {
        std::copy_n(texture.Bytes().data() + changed, changedRows * row, &device.kept[texture.gpuName][changed]);
    } else {
        glActiveTexture(GL_TEXTURE0 + uploadUnit);
        glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
        glBindTexture(GL_TEXTURE_2D, texture.gpuName);
        glTexSubImage2D(GL_TEXTURE_2D, 0, 0, texture.changedFrom, texture.width, changedRows,
                        isColor ? GL_RGBA : GL_RED, GL_UNSIGNED_BYTE, texture.Bytes().data() + changed);
        if (isShrunk) glGenerateMipmap(GL_TEXTURE_2D);
    }
    texture.changedFrom = texture.changedTo = 0;
    texture.FreeBytes();
    return texture.gpuName;
}

static std::map<const Texture*, bool> leftOut;  // whether they still are, or can't be decoded

bool Gpu::IsLeftOut(const Ref<Texture>& texture) {
    if (!Drawing::canWait || !texture->file || !texture->bytes.empty() || Has(*texture)) return false;
    const auto [entry, isNew] = leftOut.insert({texture.Get(), true});
    if (isNew)
        Texture::Prepare(texture, [texture, key = texture.Get()] {
            if (texture && texture->bytes.empty() && !Has(*texture))
                leftOut[key] = false;
            else
                leftOut.erase(key);
        });
    return entry->second;
}

bool Gpu::IsComplete() {
    return std::ranges::none_of(leftOut, [](const auto& entry) { return entry.second; });
}

void Gpu::Forget(const Texture& texture) {
    if (!Has(texture)) return;
    if (device.isStandIn)
        device.kept.erase(texture.gpuName);
    else
        glDeleteTextures(1, &texture.gpuName);
    texture.gpuName = 0;
    device.textureBytes -= DeviceBytes(texture.width, texture.height, texture.format == TextureFormat::Color);
}

// The window ----------------------------------------------------------------------------------------------

void Gpu::PrepareWindow() {
    SDL_SetHint(SDL_HINT_OPENGL_ES_DRIVER, "1");
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_LoadLibrary(nullptr);  // else it would be loaded anew for every window
}

void Gpu::SetWindow(void* window) {
    device.Close();
    if (device.isWindowOwn) SDL_DestroyWindow(device.window);
    device.window = static_cast<SDL_Window*>(window);
    device.isWindowOwn = device.hasFailed = false;
    leftOut.clear();
}

void Gpu::SetVerticalSync(bool isOn) {
    device.hasVerticalSync = isOn;
    if (device.context) SDL_GL_SetSwapInterval(isOn ? 1 : 0);
}

void Gpu::Show() {
    if (device.context) SDL_GL_SwapWindow(device.window);
}

void Gpu::Restart() { device.Close(); }

void Gpu::UseStandIn(bool isUsed) {
    device.Close();
    device.isStandIn = isUsed;
    if (isUsed) StandInMemory::Open();
    device.largestTexture = 8192;
    ++device.number;
    leftOut.clear();
}
