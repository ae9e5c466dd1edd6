/*
 * Runs Dear ImGui for all panels. Operate prepares the font, hands over the input, lets each shown
 * panel build its controls and renders them to draw data; Draw then turns that data into the
 * engine's triangles. Covers and IsReachable look at the windows of the same context. The context
 * is made when the first panel shows and goes with a reset of the process state, together with
 * what panelState holds. Font and input have to be ready before the new frame begins, and typing
 * is settled after it.
 */
#include "engine/panels/Panels.h"

#include <SDL_keycode.h>
#include <algorithm>
#include <cstdarg>
#include <filesystem>
#include <imgui.h>
#include <imgui_internal.h>

#include "engine/assets/Assets.h"
#include "engine/assets/Files.h"
#include "engine/base/Log.h"
#include "engine/base/ProcessState.h"
#include "engine/device/Device.h"
#include "engine/draw/DrawList.h"
#include "engine/input/Input.h"
#include "engine/panels/Panel.h"
#include "engine/panels/PanelState.h"
#include "engine/scene/Time.h"
#include "engine/ui/InputField.h"
#include "engine/window/Screen.h"
#include "engine/window/Window.h"

DESCRIBE(Panel) {}

// Never deleted, so that code which runs while statics are destroyed still finds it.
PanelState& panelState = *new PanelState;

// Panels -----------------------------------------------------------------------------------------------------------

std::vector<Panel*>& Panels::All() {
    // Made on first use, so the order in which statics are set up does not matter. Panels stand in
    // the order of their construction, which is also the order of drawing.
    static auto& all = *new std::vector<Panel*>;
    return all;
}

Panel::Panel() {
    Panels::All().push_back(this);
    // The first panel makes the one overlay; without a panel there is none from here.
    static Panels& panels = *new Panels;
    Overlay::current = &panels;
}

Panel::~Panel() { std::erase(Panels::All(), this); }

// Characters -------------------------------------------------------------------------------------------------------

constexpr float fontSize = 15;  // units

// The whole font, from the build: packages have only the characters that players read.
static const std::string& FontBytes() {
    static const std::string& bytes = *new std::string([] {
        std::error_code error;
        // From "/work/build/bin/game" this gives "/work/build". If no font is found there or in
        // the assets, the text stays empty and PrepareFont takes the library's own font.
        const auto build = std::filesystem::read_symlink("/proc/self/exe", error).parent_path().parent_path();
        if (auto whole = files::Read(build / "assets/Font/NotoSansSC-Bold.ttf")) return std::move(*whole);
        const auto packed = Assets::Find("Font/NotoSansSC-Bold", {".ttf"}).Read();
        return packed ? std::string(packed->View()) : std::string();
    }());
    return bytes;
}

// As sharp as the screen is. What was not foreseen is added when it is first shown.
static void PrepareFont() {
    ImFontAtlas& atlas = *ImGui::GetIO().Fonts;
    // Rounded up to half steps, so that small changes of size do not rebuild the font: 1.3 becomes
    // 2.6, then 3, then 1.5.
    const float scale = std::ceil(std::clamp(Screen::PixelsPerUnit(), 1.0f, 4.0f) * 2) / 2;
    if (panelState.characters && scale == panelState.fontScale && panelState.wanted.empty()) return;
    panelState.fontScale = scale;
    ImFontGlyphRangesBuilder builder;
    builder.AddRanges(atlas.GetGlyphRangesChineseSimplifiedCommon());
    // Each build starts from nothing, so earlier additions are kept and given again. Want skips
    // what is in this list, so a character that the font file lacks does not cause a rebuild in
    // every frame.
    for (const char32_t wanted : panelState.wanted) panelState.added.push_back(static_cast<ImWchar>(wanted));
    panelState.wanted.clear();
    for (const ImWchar added : panelState.added) builder.AddChar(added);
    // The atlas keeps only a pointer to these ranges; they have to live until the texture data is
    // built below.
    ImVector<ImWchar> ranges;
    builder.BuildRanges(&ranges);
    atlas.Clear();
    ImFontConfig config;
    // The bytes belong to the static string; otherwise the atlas would free them when it is
    // cleared.
    config.FontDataOwnedByAtlas = false;
    config.OversampleH = 1;
    const std::string& bytes = FontBytes();
    if (bytes.empty())
        atlas.AddFontDefault();
    else
        atlas.AddFontFromMemoryTTF(const_cast<char*>(bytes.data()), static_cast<int>(bytes.size()), fontSize * scale,
                                   &config, ranges.Data);
    unsigned char* coverage = nullptr;
    int width = 0, height = 0;
    atlas.GetTexDataAsAlpha8(&coverage, &width, &height);
    if (panelState.characters) panelState.characters->Release();
    panelState.characters = &Texture::Create("panels", width, height, TextureFormat::Coverage);
    panelState.characters->Write(0, 0, width, height, coverage);
    // The texture has its copy by now. The places of the characters stay in the atlas.
    atlas.ClearTexData();
    // Characters are drawn large and shown small: at scale 2 they are 30 pixels high in the
    // texture and 15 units on the canvas.
    ImGui::GetIO().FontGlobalScale = 1 / scale;
}

void PanelState::Want(std::string_view text) {
    // Bytes of characters beyond ASCII are negative as signed char. Plain text, the usual case,
    // ends here without being converted. What is noted below gets into the font when the next
    // frame begins.
    if (std::ranges::all_of(text, [](char one) { return static_cast<signed char>(one) >= 0; })) return;
    for (const char32_t one : ToUtf32(text))
        if (one > 127 && one <= 0xFFFF && !ImGui::GetFont()->FindGlyphNoFallback(static_cast<ImWchar>(one)) &&
            !std::ranges::count(added, static_cast<ImWchar>(one)) && wanted.find(one) == wanted.npos)
            wanted += one;
}

// The player -------------------------------------------------------------------------------------------------------

static int KeyPlace(int key) { return key & SDLK_SCANCODE_MASK ? 256 | (key & 255) : key & 255; }

// The engine counts pixels from below, the library units from above. At scale 2 and height 1000,
// the point (200, 900) becomes (100, 50).
static ImVec2 FromScreen(Vector2 point) {
    const float scale = Screen::PixelsPerUnit();
    return {point.x / scale, (Screen::height - point.y) / scale};
}

static void MakeContext() {
    if (ImGui::GetCurrentContext()) return;
    // A context that is given an atlas does not own it, so this one outlasts the context and
    // serves the next.
    static ImFontAtlas& characters = *new ImFontAtlas;
    ImGui::CreateContext(&characters);
    ProcessState::OnReset([] {
        ImGui::DestroyContext();
        panelState = {};
    });
    ImGuiIO& io = ImGui::GetIO();
    io.IniFilename = nullptr;
    // Promises that Draw adds each command's vertex offset, which lets one list hold more vertices
    // than 16-bit indices can reach.
    io.BackendFlags |= ImGuiBackendFlags_RendererHasVtxOffset;
    io.SetClipboardTextFn = [](void*, const char* text) { Device::SetClipboard(text); };
    io.GetClipboardTextFn = [](void*) {
        // The library gets a bare pointer, so the text has to outlive this call.
        static std::string kept;
        return (kept = Device::Clipboard()).c_str();
    };
    constexpr std::pair<ImGuiKey, int> keys[]{{ImGuiKey_Tab, SDLK_TAB},
                                              {ImGuiKey_LeftArrow, SDLK_LEFT},
                                              {ImGuiKey_RightArrow, SDLK_RIGHT},
                                              {ImGuiKey_UpArrow, SDLK_UP},
                                              {ImGuiKey_DownArrow, SDLK_DOWN},
                                              {ImGuiKey_PageUp, SDLK_PAGEUP},
                                              {ImGuiKey_Home, SDLK_HOME},
                                              {ImGuiKey_End, SDLK_END},
                                              {ImGuiKey_PageDown, SDLK_PAGEDOWN},
                                              {ImGuiKey_Delete, SDLK_DELETE},
                                              {ImGuiKey_Enter, SDLK_RETURN},
                                              {ImGuiKey_Backspace, SDLK_BACKSPACE},
                                              {ImGuiKey_Space, SDLK_SPACE},
                                              {ImGuiKey_Escape, SDLK_ESCAPE},
                                              {ImGuiKey_KeyPadEnter, SDLK_KP_ENTER},
                                              {ImGuiKey_A, SDLK_a},
                                              {ImGuiKey_C, SDLK_c},
                                              {ImGuiKey_V, SDLK_v},
                                              {ImGuiKey_X, SDLK_x},
                                              {ImGuiKey_Y, SDLK_y},
                                              {ImGuiKey_Z, SDLK_z}};
    // KeyPlace fits SDL's codes into 512 places: plain ones keep their low byte, as 13 for return,
    // and those made from scancodes go to the upper half, as 256 + 80 = 336 for the left arrow.
    for (const auto& [key, code] : keys) io.KeyMap[key] = KeyPlace(code);
    ImGuiStyle& style = ImGui::GetStyle();
    style.WindowRounding = style.ChildRounding = style.FrameRounding = style.PopupRounding = 4;
    style.WindowPadding = {6, 6};
    style.ItemSpacing = {5, 4};
    style.FramePadding = {5, 3};
    style.ScrollbarSize = 12;
    style.Colors[ImGuiCol_WindowBg] = {0.13f, 0.13f, 0.16f, 0.97f};
}

static void ReadInput() {
    ImGuiIO& io = ImGui::GetIO();
    const Vector2 size = Screen::CanvasSize();
    io.DisplaySize = {size.x, size.y};
    // The library demands a time above zero.
    io.DeltaTime = std::max(Time::realDelta, 1e-4f);
    // The first finger stands in for the mouse. When it lifts, its position still counts while the
    // button is up, so the release lands where the finger was.
    const auto touch = std::ranges::find(Input::touches, 0, &Touch::finger);
    io.MousePos = FromScreen(touch == Input::touches.end() ? Input::mouse : touch->position);
    io.MouseDown[0] =
        touch != Input::touches.end() && touch->phase != TouchPhase::Ended && touch->phase != TouchPhase::Canceled;
    io.MouseWheel = Input::wheel;
    io.KeyCtrl = Input::isControlHeld;
    io.KeyShift = Input::isShiftHeld;
    // A key that came and went since the last frame is down in this one.
    for (const int key : std::exchange(panelState.releasedKeys, {})) io.KeysDown[KeyPlace(key)] = false;
    for (const int key : Input::keys) io.KeysDown[KeyPlace(key)] = true;
    if (Input::backPressed) io.KeysDown[KeyPlace(SDLK_ESCAPE)] = true;
    panelState.releasedKeys = Input::releasedKeys;
    // Noted as released at once, so that the next frame lets go of it.
    if (Input::backPressed) panelState.releasedKeys.push_back(SDLK_ESCAPE);
    io.AddInputCharactersUTF8(Input::typed.c_str());
}

// What a panel's field takes is not the game's.
static void KeepTyping() {
    const bool isTyping = ImGui::GetIO().WantTextInput;
    if (isTyping) {
        Input::typed.clear();
        Input::keys.clear();
        Input::backPressed = false;
    }
    // What follows is only for the frame in which typing begins or ends.
    if (isTyping == std::exchange(panelState.isTyping, isTyping)) return;
    if (!isTyping) return Window::StopTyping();
    InputField::EndFocused();
    const float scale = Screen::PixelsPerUnit();
    const ImVec2 at = ImGui::GetCurrentContext()->PlatformImePos;
    // Back to pixels from below, one unit wide and one line high. With scale 2, height 1000 and a
    // line at 85, the lower edge is 1000 - (85 + 15) * 2 = 800.
    Window::StartTyping({at.x * scale, Screen::height - (at.y + fontSize) * scale, scale, fontSize * scale});
}

// Frames -----------------------------------------------------------------------------------------------------------

static void LogMistake(void*, const char* format, ...) {
    char text[256];
    va_list values;
    va_start(values, format);
    std::vsnprintf(text, sizeof text, format, values);
    va_end(values);
    LogWarning("panels: {0}", text);
}
void PanelState::EndWindow() { ImGui::ErrorCheckEndWindowRecover(LogMistake); }

void Panels::Operate() {
    // A panel may add or remove others while it is drawn, which changes All(). Hence this copy,
    // and the test of each reference before its call.
    std::vector<Ref<Panel>> shown;
    for (Panel* panel : All())
        if (panel->IsActiveAndEnabled()) shown.push_back(panel);
    panelState.isShown = !shown.empty();
    // Set before the early return, so that Controls() is empty when nothing shows.
    panelState.controlCount = 0;
    // If the last panel closes during typing, frames go on without panels until KeepTyping has
    // seen the field gone.
    if (shown.empty() && !panelState.isTyping) return;
    MakeContext();
    PrepareFont();
    ReadInput();
    // Place 0 is the font, and the null id below is that same place; Draw turns ids back into
    // places.
    panelState.pictures.assign(1, panelState.characters);
    ImGui::GetIO().Fonts->SetTexID(nullptr);
    ImGui::NewFrame();
    for (const auto& panel : shown) {
        if (panel) Guarded(panel->ClassName(), [&] { panel->OnPanel(); });
        // Closes what a panel left open, for instance after an error, so that the next one does
        // not draw into it.
        ImGui::ErrorCheckEndFrameRecover(LogMistake);
    }
    ImGui::Render();
    panelState.scrolledTo = -1;
    KeepTyping();
}

static const ImGuiWindow* WindowAt(ImVec2 point) {
    const ImGuiContext* context = ImGui::GetCurrentContext();
    if (!context || !panelState.isShown) return nullptr;
    // The library keeps its windows from back to front, so the first hit from the end is the
    // topmost.
    for (int i = context->Windows.Size; i-- > 0;) {
        const ImGuiWindow* window = context->Windows[i];
        if (window->Active && !window->IsFallbackWindow && !window->Hidden &&
            !(window->Flags & ImGuiWindowFlags_NoMouseInputs) && window->OuterRectClipped.Contains(point))
            return window;
    }
    return nullptr;
}

// A touch beside an open list only closes it.
bool Panels::Covers(Vector2 screenPoint) const {
    const ImGuiContext* context = ImGui::GetCurrentContext();
    return WindowAt(FromScreen(screenPoint)) || (panelState.isShown && context && context->OpenPopupStack.Size > 0);
}

void Panels::Draw(DrawList& list) {
    if (!panelState.isShown || !ImGui::GetCurrentContext()) return;
    const ImDrawData* data = ImGui::GetDrawData();
    if (!data) return;
    const Vector2 half = Screen::CanvasSize() / 2;
    // From units below the top left corner to the middle of the canvas with y upwards: on 800 by
    // 600, (0, 0) becomes (-400, 300).
    Matrix toWorld;
    toWorld.up = {0, -1, 0};
    toWorld.origin = {-half.x, half.y, 0};
    std::vector<Vertex> corners;
    std::vector<uint16_t> order;
    for (int i = 0; i < data->CmdListsCount; ++i) {
        const ImDrawList& part = *data->CmdLists[i];
        for (const ImDrawCmd& command : part.CmdBuffer) {
            const auto place = reinterpret_cast<uintptr_t>(command.TextureId);
            const Texture* texture = place < panelState.pictures.size() ? panelState.pictures[place].Get() : nullptr;
            // Without indices there would be no lowest and highest to read below.
            if (!texture || command.ElemCount == 0) continue;
            const ImDrawIdx* indices = part.IdxBuffer.Data + command.IdxOffset;
            // Copies only the stretch of vertices that this command uses and counts from its
            // start: indices from 40 to 47 become 0 to 7 on eight vertices.
            const auto [low, high] = std::minmax_element(indices, indices + command.ElemCount);
            const ImDrawIdx first = *low, last = *high;
            corners.clear();
            order.clear();
            // The counter is wider than an index, so it can pass the highest index and end the
            // loop.
            for (int k = first; k <= last; ++k) {
                const ImDrawVert& from = part.VtxBuffer[static_cast<int>(command.VtxOffset) + k];
                const ImU32 color = from.col;
                corners.push_back({{from.pos.x, from.pos.y},
                                   {from.uv.x, from.uv.y},
                                   {static_cast<uint8_t>(color), static_cast<uint8_t>(color >> 8),
                                    static_cast<uint8_t>(color >> 16), static_cast<uint8_t>(color >> 24)}});
            }
            for (unsigned k = 0; k < command.ElemCount; ++k) order.push_back(indices[k] - first);
            const ImVec4& clip = command.ClipRect;
            // From left, top, right, bottom to left, bottom, width, height: on 800 by 600, (100,
            // 50, 300, 250) becomes (-300, 50, 200, 200).
            list.PushClip({clip.x - half.x, half.y - clip.w, clip.z - clip.x, clip.w - clip.y});
            list.AddTriangles(corners, order, toWorld, {texture});
            list.PopClip();
        }
    }
}

// From outside -----------------------------------------------------------------------------------------------------

std::vector<Panels::Control> Panels::Controls() {
    return {panelState.controls.begin(), panelState.controls.begin() + static_cast<long>(panelState.controlCount)};
}

bool Panels::IsReachable(const Control& control) {
    // Compares the topmost window at the middle of the control with the one it was drawn in; the
    // rest of its area is not looked at.
    return WindowAt(FromScreen(control.area.Center())) == control.window;
}

void Panels::ScrollTo(size_t control) { panelState.scrolledTo = static_cast<int>(control); }
