/*
 * Opens an OpenGL ES 3 context for the given window or a hidden one, and turns draw lists into GL
 * calls there. A list's vertices and indices are sent once; then each pass picks its target and
 * viewport, and its batches choose a program, bind textures and draw their range of indices.
 * Programs are made at first need and kept until the context closes. Textures are made on the main
 * thread, or in a second context that shares them. Everything but the loader's Run relies on the
 * main context being current.
 */
#include "engine/draw/GlDevice.h"

#include <EGL/egl.h>
#include <GLES3/gl3.h>
#include <SDL.h>
#include <algorithm>
#include <cmath>
#include <cstring>
#include <mutex>

#include "engine/base/Log.h"
#include "engine/draw/Shaders.h"
#include "engine/draw/SpareBytes.h"
#include "engine/draw/Texture.h"

namespace {

// The device's places for textures: those of a batch come first. It has at least 16.
constexpr int maskUnit = DrawList::maxTextures, uploadUnit = 15;

// A second context that shares the textures of the first: in it the device gets pictures beside the main thread.
class Loader {
public:
    // On the main thread, for its current context. Without a second one textures come as they are drawn.
    void Open(unsigned forContext) {
        // The same lock guards opening, closing and each run, so the second context can't vanish
        // while another thread works in it.
        const std::lock_guard lock(mutex);
        display = eglGetCurrentDisplay();
        const EGLContext main = eglGetCurrentContext();
        const char* extensions = display ? eglQueryString(display, EGL_EXTENSIONS) : nullptr;
        // Run makes the context current without a surface, which EGL allows only with this
        // extension.
        if (!main || !extensions || !std::strstr(extensions, "EGL_KHR_surfaceless_context")) return;
        EGLint number = 0, count = 0;
        // The second context takes the very configuration of the first, found by its number, so
        // that the two are compatible enough to share textures.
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
        // Waits, through the lock, for a picture that is just being given. Afterwards Run finds no
        // context and answers 0.
        if (context) eglDestroyContext(display, context);
        context = EGL_NO_CONTEXT;
    }
    // Runs `work` in it, and answers for which main context. 0: there is none, and nothing was done.
    template <class Work>
    unsigned Run(Work work) {
        const std::lock_guard lock(mutex);
        // The context becomes current on the calling thread, whichever that is. The lock keeps
        // runs apart, since a context can be current on one thread at a time.
        if (!context || !eglMakeCurrent(display, EGL_NO_SURFACE, EGL_NO_SURFACE, context)) return 0;
        work();
        glFinish();  // only then others may use it
        // Released again, or the next run from another thread could not make it current.
        eglMakeCurrent(display, EGL_NO_SURFACE, EGL_NO_SURFACE, EGL_NO_CONTEXT);
        // The main context's number, not one of its own: the names made here are valid there, and
        // a texture compares this number before it takes one.
        return mainNumber;
    }

private:
    std::mutex mutex;
    EGLDisplay display = EGL_NO_DISPLAY;
    EGLContext context = EGL_NO_CONTEXT;
    unsigned mainNumber = 0;
};
// Never destroyed, so the mutex remains usable for threads that still run while the process ends.
Loader& loader = *new Loader;

}  // namespace

bool GlDevice::Fail(const char* what) {
    // Logs the first failure alone. The flag also keeps Open from trying again at every frame,
    // until SetWindow clears it.
    if (!std::exchange(hasFailed, true)) LogError("Nothing can be drawn, {0}: {1}", what, SDL_GetError());
    return false;
}

bool GlDevice::Open() {
    // A number other than 0 means that the device is open, so this can be called before every use.
    if (context) return true;
    if (hasFailed) return false;
    if (!SDL_WasInit(SDL_INIT_VIDEO)) {
        // Only pictures are wanted, so no display is needed.
        const bool isChosen = SDL_GetHint(SDL_HINT_VIDEODRIVER);
        // A driver that was chosen already is kept. The hints are reset after the start, so that
        // they don't affect a later one.
        if (!isChosen) SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
        // They would become events, which nobody reads here: Ctrl-C would do nothing.
        SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
        const bool isThere = SDL_InitSubSystem(SDL_INIT_VIDEO) == 0;
        SDL_ResetHint(SDL_HINT_NO_SIGNAL_HANDLERS);
        if (!isChosen) SDL_ResetHint(SDL_HINT_VIDEODRIVER);
        if (!isThere) return Fail("there is no video driver");
    }
    if (!window) {
        PrepareWindow();
        // A context needs some window, even if all drawing goes into textures. It is remembered as
        // the device's own, because SetWindow may destroy only such a one, and it outlives Close
        // for the next Open.
        window = SDL_CreateWindow("", 0, 0, 16, 16, SDL_WINDOW_OPENGL | SDL_WINDOW_HIDDEN);
        if (!window) return Fail("there is no window to draw for");
        isWindowOwn = true;
    }
    gl = SDL_GL_CreateContext(window);
    if (!gl) return Fail("there is no OpenGL ES 3");
    // Textures keep this number beside their name. Once it differs from the device's, their names
    // count as gone.
    context = NextContext();
    SDL_GL_SetSwapInterval(hasVerticalSync ? 1 : 0);

    glGetIntegerv(GL_MAX_TEXTURE_SIZE, &largestTexture);
    glGenVertexArrays(1, &layout);
    glGenBuffers(1, &vertices);
    glGenBuffers(1, &indices);
    glGenFramebuffers(1, &target);
    // The layout and both buffers stay bound as long as the context lives. Draw relies on this: it
    // sends its data without binding anything first.
    glBindVertexArray(layout);
    glBindBuffer(GL_ARRAY_BUFFER, vertices);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indices);
    using V = DrawList::PaintedVertex;
    // `isPart` maps bytes from 0 to 255 onto 0 to 1, as colours need it. Without it a byte of 3 in
    // `texture` arrives as 3.0. The places must match those of the vertex shader.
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
    // Comes last, since the loader shares with the context that is current now.
    loader.Open(context);
    return true;
}

void GlDevice::Close() {
    // The loader goes first: it shares the textures of the main context, which could otherwise
    // live on through it.
    loader.Close();
    if (gl) SDL_GL_DeleteContext(gl);
    gl = nullptr;
    // With 0 the next Open starts from the beginning. Programs are forgotten because their names
    // mean nothing in another context; buffers and plain textures are made anew there.
    context = 0;
    programs.clear();
}

// Programs ------------------------------------------------------------------------------------------------

static GLuint Compile(GLenum kind, const std::string& code, const std::string& name) {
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

// Makes the program at its first use, then takes it from the map, and leaves it current so that
// uniforms can be set. The reference stays valid while others are added, and ends with Close.
const GlDevice::Program& GlDevice::Use(std::string_view shader, int textureCount, bool isMasked) {
    // Few variants, so that few are compiled.
    const int textures = textureCount <= 1 ? 1 : textureCount <= 3 ? 3 : DrawList::maxTextures;
    const std::string name = Format("{0} {1}{2}", shader, textures, isMasked ? " masked" : "");
    Program& program = programs[name];
    // The map has just added an empty entry if the name is 0, as GL never gives 0 to a program.
    if (program.name == 0) {
        if (!shaders::Exists(shader)) LogError("There is no shader \"{0}\"; the plain one is used instead", shader);
        program.name = glCreateProgram();
        const GLuint parts[] = {Compile(GL_VERTEX_SHADER, shaders::VertexCode(), name),
                                Compile(GL_FRAGMENT_SHADER, shaders::PixelCode(shader, textures, isMasked), name)};
        for (const GLuint part : parts) glAttachShader(program.name, part);
        glLinkProgram(program.name);
        // Attached shaders are only marked here; GL keeps them until the program itself goes.
        for (const GLuint part : parts) glDeleteShader(part);
        const auto place = [&](const char* uniform) { return glGetUniformLocation(program.name, uniform); };
        program.toView = place("toView");
        program.toMask = place("toMask");
        program.maskArea = place("maskArea");
        program.isMaskInverted = place("isMaskInverted");
        glUseProgram(program.name);
        // Which unit a sampler reads belongs to the program and lasts, so it is set once. It needs
        // the program to be current. A sampler that this variant lacks has place -1, which GL
        // ignores.
        for (int i = 0; i < textures; ++i) glUniform1i(place(Format("picture{0}", i).c_str()), i);
        glUniform1i(place("mask"), maskUnit);
    }
    glUseProgram(program.name);
    return program;
}

void GlDevice::UseValues(const Program& program, const DrawList::ShaderValues& values) {
    // Textures of the values lie behind the mask's unit, so they replace neither the batch's own
    // nor the mask.
    int nextUnit = maskUnit + 1;
    for (const auto& value : values.values) {
        const GLint place = glGetUniformLocation(program.name, value.name.c_str());
        const GLint count = glGetUniformLocation(program.name, ("COUNT" + value.name).c_str());
        // Longer lists are cut to what the shader's array holds, and COUNT gets the shortened
        // number.
        const auto used = static_cast<GLsizei>(std::min<size_t>(value.vectors.size(), shaders::mostVectors));
        if (count >= 0) glUniform1i(count, used);
        // Skips what the shader doesn't use, and an empty list that has a COUNT. An empty list
        // without COUNT means that the value is a texture.
        if (place < 0 || (count >= 0 && used == 0)) continue;
        if (value.vectors.empty()) {
            Bind(nextUnit, value.texture);
            // The unit advances only for textures that the shader really reads.
            glUniform1i(place, nextUnit++);
        } else {
            glUniform4fv(place, used, &value.vectors[0].x);
        }
    }
}

// Batches -------------------------------------------------------------------------------------------------

static void SetBlending(BlendMode mode) {
    if (mode == BlendMode::Replace) {
        glDisable(GL_BLEND);
        return;
    }
    glEnable(GL_BLEND);
    // Colours come multiplied by their alpha, hence GL_ONE. For Multiply a colour of 0.5 at alpha
    // 0.5 comes as 0.25; over 0.8 it gives 0.25 * 0.8 + 0.8 * 0.5 = 0.6, halfway between 0.8 and
    // the full product 0.4.
    glBlendFunc(mode == BlendMode::Multiply ? GL_DST_COLOR : GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
}

void GlDevice::Bind(int unit, const Ref<Texture>& texture) {
    // No texture was ever set, which means a plain colour and gets white. A texture that was
    // released still has an identity: it ends at name 0 and so at the clear pixel, instead of a
    // white box.
    const bool isPlain = !texture && !texture.Identity();
    const GLuint name = isPlain ? white : Gpu::Shown(texture);
    // Must follow Gpu::Shown, which may upload the texture and thereby switch to the upload unit.
    glActiveTexture(GL_TEXTURE0 + unit);
    glBindTexture(GL_TEXTURE_2D, name ? name : clear);
}

void GlDevice::Draw(const DrawList& list, const DrawList::Batch& batch) {
    const bool isMasked = batch.mask >= 0;
    const auto* values = batch.values >= 0 ? &list.shaderValues[batch.values] : nullptr;
    // First of all, because the uniforms below go to the program that is current. They are set for
    // each batch, as every program has its own.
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
    // The offset counts bytes in the bound index buffer: a first index of 6 starts at byte 24.
    glDrawElements(GL_TRIANGLES, batch.indexCount, GL_UNSIGNED_INT,
                   reinterpret_cast<const void*>(static_cast<size_t>(batch.firstIndex) * sizeof(uint32_t)));
}

// False when there is nothing to draw into.
bool GlDevice::Begin(const View& view, const Texture* screen) {
    const Texture* into = view.target ? view.target.Get() : screen;
    // Without this, a pass whose texture is gone would be painted over the screen.
    if (!view.target && view.target.Identity()) return false;  // released meanwhile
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
    // Edges are rounded, not sizes, so that neighbours meet: on 101 pixels two halves cover 0 to
    // 51 and 51 to 101.
    const int x = static_cast<int>(std::lround(part.x * width)),
              right = static_cast<int>(std::lround(part.Right() * width));
    const int y = static_cast<int>(std::lround(part.y * height)),
              top = static_cast<int>(std::lround(part.Top() * height));
    if (right <= x || top <= y || view.size.x <= 0 || view.size.y <= 0) return false;
    // In a texture 100 high, a part from 0 to 0.3 starts at row 70. The negative `sy` below turns
    // the picture over to match.
    const int lowest = into ? height - top : y;  // textures begin with their top row, the screen with its lowest
    glViewport(x, lowest, right - x, top - y);
    if (view.background) {
        // glClear ignores the viewport; the scissor keeps it from wiping what other views have
        // drawn. It is switched off again so that it doesn't cut later passes.
        glEnable(GL_SCISSOR_TEST);
        glScissor(x, lowest, right - x, top - y);
        const Color& color = *view.background;
        glClearColor(color.r * color.a, color.g * color.a, color.b * color.a, color.a);
        glClear(GL_COLOR_BUFFER_BIT);
        glDisable(GL_SCISSOR_TEST);
    }
    const Matrix matrix = view.place.Inverse();
    // Scales the view to GL's range from -1 to 1: with a width of 10, `sx` is 0.2 and a point 5 to
    // the right of the camera lands on the edge at 1.
    const float sx = 2 / view.size.x, sy = (into ? -2 : 2) / view.size.y;
    const Vector3* columns[] = {&matrix.right, &matrix.up, &matrix.origin};
    for (int i = 0; i < 3; ++i) {
        toView[i * 2] = columns[i]->x * sx;
        toView[i * 2 + 1] = columns[i]->y * sy;
    }
    return true;
}

bool GlDevice::BindTarget(const Texture& texture) {
    // Makes the texture on the device if it isn't there yet, and marks it as used now. One
    // framebuffer serves all targets, whose textures take turns in it.
    const GLuint name = Gpu::Upload(texture);
    if (!name) return false;  // what has no size cannot be drawn into
    glBindFramebuffer(GL_FRAMEBUFFER, target);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, name, 0);
    return true;
}

bool GlDevice::Draw(const DrawList& list, const Texture* screen) {
    // Replaces the whole content of the buffer that is bound since Open.
    const auto send = [](GLenum kind, const auto& buffer) {
        glBufferData(kind, static_cast<GLsizeiptr>(buffer.Count() * sizeof(buffer[0])), buffer.Data(), GL_STREAM_DRAW);
    };
    send(GL_ARRAY_BUFFER, list.vertices);
    send(GL_ELEMENT_ARRAY_BUFFER, list.indices);
    for (size_t i = 0; i < list.passes.size(); ++i) {
        // A pass that can't be drawn is left out, and the others still come.
        if (!Begin(list.passes[i].view, screen)) continue;
        // A pass ends where the next begins: with first batches 0 and 3 and 5 batches in all, they
        // draw 0 to 2 and 3 to 4.
        const size_t end = i + 1 < list.passes.size() ? list.passes[i + 1].firstBatch : list.batches.size();
        for (size_t k = list.passes[i].firstBatch; k < end; ++k) Draw(list, list.batches[k]);
    }
    constexpr GLenum contextLost = 0x0507;
    // Only a lost context counts as failure, upon which Gpu::Submit starts over.
    return glGetError() != contextLost;
}

bool GlDevice::WarmUp() {
    if (!gl) return false;
    // A growing map shows that Use has just made a program. The method then returns, so that a
    // call compiles one at most, and the caller goes on until it gets false.
    const size_t before = programs.size();
    for (const bool isMasked : {false, true})
        for (const int textures : {1, 3, DrawList::maxTextures}) {
            Use("", textures, isMasked);
            if (programs.size() > before) return true;
        }
    return false;
}

Pixels GlDevice::Read(const Texture& texture, int x, int y, int width, int height) {
    // Also uploads a texture that was never drawn. Rows come from the top, as textures are stored
    // that way.
    if (!BindTarget(texture)) return {};
    Pixels pixels;
    pixels.width = width, pixels.height = height;
    pixels.bytes = SpareBytes::Take(static_cast<size_t>(width) * height * 4);
    glPixelStorei(GL_PACK_ALIGNMENT, 1);
    glReadPixels(x, y, width, height, GL_RGBA, GL_UNSIGNED_BYTE, pixels.bytes.data());
    // The swizzle of MakeTexture works for shaders only, not for reading back: a pixel read as 80,
    // 0, 0, 255 becomes 80 four times.
    if (texture.Format() == TextureFormat::Coverage)  // all there is comes as red
        for (size_t i = 0; i < pixels.bytes.size(); i += 4) std::fill_n(&pixels.bytes[i + 1], 3, pixels.bytes[i]);
    return pixels;
}

// Textures ------------------------------------------------------------------------------------------------

// For the current context, which may be that of the loader.
static GLuint MakeTexture(const GpuDevice::Picture& picture) {
    GLuint name = 0;
    glGenTextures(1, &name);
    // A unit that no batch texture uses, so an upload in the middle of a batch doesn't replace
    // what is bound already.
    glActiveTexture(GL_TEXTURE0 + uploadUnit);
    // Rows lie without gaps. By default GL would expect rows of 5 one-byte pixels to start every 8
    // bytes.
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glBindTexture(GL_TEXTURE_2D, name);
    const auto set = [](GLenum what, GLint value) { glTexParameteri(GL_TEXTURE_2D, what, value); };
    set(GL_TEXTURE_WRAP_S, picture.isRepeated ? GL_REPEAT : GL_CLAMP_TO_EDGE);
    set(GL_TEXTURE_WRAP_T, picture.isRepeated ? GL_REPEAT : GL_CLAMP_TO_EDGE);
    // Shaders then read one channel as all four, so coverage acts like white multiplied by its
    // alpha.
    if (!picture.isColor)
        for (const GLenum part : {GL_TEXTURE_SWIZZLE_G, GL_TEXTURE_SWIZZLE_B, GL_TEXTURE_SWIZZLE_A}) set(part, GL_RED);
    // A texture without bytes starts with zeros, thus transparent; GL would leave its content
    // undefined.
    const std::vector<uint8_t> empty(picture.bytes ? 0 : picture.RowBytes() * picture.height);
    glTexImage2D(GL_TEXTURE_2D, 0, picture.isColor ? GL_RGBA8 : GL_R8, picture.width, picture.height, 0,
                 picture.isColor ? GL_RGBA : GL_RED, GL_UNSIGNED_BYTE, picture.bytes ? picture.bytes : empty.data());
    if (picture.isAtlas) set(GL_TEXTURE_MAX_LEVEL, 2);  // in smaller ones neighbours would run together
    if (picture.isShrunk) glGenerateMipmap(GL_TEXTURE_2D);
    set(GL_TEXTURE_MIN_FILTER, picture.isShrunk ? GL_LINEAR_MIPMAP_LINEAR : GL_LINEAR);
    set(GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    return name;
}

unsigned GlDevice::Make(const Picture& picture) { return MakeTexture(picture); }

Gpu::Given GlDevice::Give(const Picture& picture) {
    Gpu::Given given;
    // Where the loader has no context, the work never runs, and both name and context remain 0.
    given.context = loader.Run([&] { given.name = MakeTexture(picture); });
    return given;
}

void GlDevice::Change(unsigned name, const Picture& picture, int firstRow, int rows) {
    glActiveTexture(GL_TEXTURE0 + uploadUnit);
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glBindTexture(GL_TEXTURE_2D, name);
    // `bytes` points to the whole picture, so the rows before are skipped: with 256 bytes a row,
    // first row 10 starts at byte 2560. The smaller copies are then made anew from all of it.
    glTexSubImage2D(GL_TEXTURE_2D, 0, 0, firstRow, picture.width, rows, picture.isColor ? GL_RGBA : GL_RED,
                    GL_UNSIGNED_BYTE, picture.bytes + firstRow * picture.RowBytes());
    if (picture.isShrunk) glGenerateMipmap(GL_TEXTURE_2D);
}

void GlDevice::Free(unsigned name) { glDeleteTextures(1, &name); }

// The window ----------------------------------------------------------------------------------------------

void GlDevice::PrepareWindow() {
    // Must be set before the window is created, which takes its pixel format from these
    // attributes.
    SDL_SetHint(SDL_HINT_OPENGL_ES_DRIVER, "1");
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_LoadLibrary(nullptr);  // else it would be loaded anew for every window
}

void GlDevice::SetWindow(SDL_Window* given) {
    // The context goes before the window for which it was made. A given window is never destroyed
    // here; after null the next Open makes a hidden one.
    Close();
    if (isWindowOwn) SDL_DestroyWindow(window);
    window = given;
    isWindowOwn = hasFailed = false;
}

void GlDevice::SetVerticalSync(bool isOn) {
    // Kept for the next Open too, as the interval belongs to a context.
    hasVerticalSync = isOn;
    if (gl) SDL_GL_SetSwapInterval(isOn ? 1 : 0);
}

void GlDevice::Show() {
    if (gl) SDL_GL_SwapWindow(window);
}
