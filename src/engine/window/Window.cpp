/*
 * Keeps the one SDL window and runs the game's frames in it. Each turn of Run reads the waiting
 * events into Input, lets Loop make a frame and sleeps until the next is due. Measure keeps Screen
 * in step with the window, and mouse and finger positions are turned with it into pixels from the
 * lower left corner. Run does nothing unless Open has succeeded. During a pause the turns go on
 * without frames, and after the last one Run itself takes the window down.
 */
#include "engine/window/Window.h"

#include <SDL.h>
#include <algorithm>
#include <atomic>
#include <chrono>
#include <thread>
#include <vector>

#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "engine/draw/Drawing.h"
#include "engine/draw/Gpu.h"
#include "engine/input/Input.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Time.h"
#include "engine/window/Screen.h"

static SDL_Window* window = nullptr;
static bool isClosing = false;
static std::atomic<bool> isPaused = false;
static std::vector<SDL_FingerID> fingers;  // those on the screen, by the number that Input knows; 0: a free one

// Where there is no display the library falls back on drivers that show nothing. Tests ask for them.
static bool HasDisplay() {
    // SDL names a driver only while its video part is running, and a string_view cannot be made
    // from null. Open therefore checks or starts that part first.
    const std::string_view driver = SDL_GetCurrentVideoDriver();
    const char* asked = SDL_GetHint(SDL_HINT_VIDEODRIVER);
    if ((driver != "offscreen" && driver != "dummy") || (asked && driver == asked)) return true;
    SDL_SetError("there is no display");
    return false;
}

bool Window::Open(const std::string& title, int width, int height) {
    if (window) return true;
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");  // a touch is no mouse besides
    SDL_SetHint(SDL_HINT_IME_SHOW_UI, "1");
    SDL_SetHint(SDL_HINT_ORIENTATIONS, "LandscapeLeft LandscapeRight");  // phones, either way up
    SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "0");
    // Ending the video part lets the next step start it afresh and choose a driver again, perhaps
    // one with a display this time.
    if (SDL_WasInit(SDL_INIT_VIDEO) && !HasDisplay()) {  // pictures were made before, without a display
        Gpu::SetWindow(nullptr);
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
    }
    if ((SDL_WasInit(SDL_INIT_VIDEO) || SDL_InitSubSystem(SDL_INIT_VIDEO) == 0) && HasDisplay()) {
        Gpu::PrepareWindow();
        window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height,
                                  SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    }
    if (!window) {
        LogError("No window can be opened: {0}", SDL_GetError());
        Gpu::SetWindow(nullptr);
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
        return false;
    }
    SDL_SetWindowMinimumSize(window, 320, 180);
    // SDL may have text input on from the start; here it waits for StartTyping.
    SDL_StopTextInput();
    Gpu::SetWindow(window);
    isClosing = false;
    isPaused = false;
    Measure();
    Drawing::Redraw();
    Drawing::hasWindow = true;
    return true;
}

bool Window::IsOpen() { return window; }
bool Window::IsMinimised() { return isPaused; }

void Window::Close() { isClosing = true; }
bool Window::IsClosing() { return isClosing; }

void Window::SetVerticalSync(bool isOn) { Gpu::SetVerticalSync(isOn); }

// The window's own units and pixels differ on screens of high density.
static float PixelsPerPoint() {
    int points = 0;
    // A window 1364 points wide with 2728 pixels gives 2. Where SDL reports no width, points and
    // pixels count as equal.
    SDL_GetWindowSize(window, &points, nullptr);
    return points > 0 ? static_cast<float>(Screen::width) / points : 1;
}

void Window::Measure() {
    // The pixels come first, because PixelsPerPoint below divides the new Screen::width.
    SDL_GL_GetDrawableSize(window, &Screen::width, &Screen::height);
    float density = 0;
    // An unknown display, which SDL reports as a negative number, is taken as the first. If its
    // density cannot be found out, Screen::density stays as it was.
    if (SDL_GetDisplayDPI(std::max(SDL_GetWindowDisplayIndex(window), 0), &density, nullptr, nullptr) == 0)
        Screen::density = density * PixelsPerPoint();
}

void Window::StartTyping(const Rect& area) {
    if (!window) return;
    const float scale = PixelsPerPoint();
    // SDL counts in points from the upper left corner, so the upper edge becomes the start: with a
    // height of 768 and Top() at 140, y is 628 before scaling.
    const SDL_Rect at{static_cast<int>(area.x / scale), static_cast<int>((Screen::height - area.Top()) / scale),
                      static_cast<int>(area.width / scale), static_cast<int>(area.height / scale)};
    SDL_SetTextInputRect(&at);
    SDL_StartTextInput();
}

void Window::StopTyping() {
    // Text left here would make ReadKey go on withholding keys for the input method.
    Input::composing.clear();
    if (window) SDL_StopTextInput();
}

// What the player does --------------------------------------------------------------------------------------

static Vector2 FromMouse(int x, int y) {
    const float scale = PixelsPerPoint();
    return {x * scale, Screen::height - y * scale};
}

static void ReadFinger(const SDL_TouchFingerEvent& event) {
    // SDL gives finger positions as parts of the window from 0 to 1, with y downwards.
    const Vector2 at{event.x * Screen::width, (1 - event.y) * Screen::height};
    // Stored one higher than SDL's own number, because 0 marks a free place and may be a real
    // finger.
    auto known = std::find(fingers.begin(), fingers.end(), event.fingerId + 1);
    if (known == fingers.end()) {
        // A finger that was forgotten, as after a pause, counts again only when it comes down
        // anew.
        if (event.type != SDL_FINGERDOWN) return;
        // The first free place is used again: with fingers 0 and 1 down, lifting 0 makes the next
        // one 0, while 1 keeps its number.
        known = std::find(fingers.begin(), fingers.end(), 0);
        if (known == fingers.end()) known = fingers.insert(known, 0);
        *known = event.fingerId + 1;
    }
    const int number = static_cast<int>(known - fingers.begin());
    if (event.type == SDL_FINGERDOWN) Input::Down(number, at);
    if (event.type == SDL_FINGERMOTION) Input::Move(number, at);
    if (event.type != SDL_FINGERUP) return;
    Input::Up(number, at);
    *known = 0;
}

static void ReadHeldKeys(int modifiers) {
    Input::isControlHeld = modifiers & KMOD_CTRL;
    Input::isShiftHeld = modifiers & KMOD_SHIFT;
}

static void ReadKey(const SDL_Keysym& key) {
    ReadHeldKeys(key.mod);
    const bool isComposing = !Input::composing.empty();  // then the keys belong to the input method
    // Escape belongs to the input method while it composes, but a phone's back key works even
    // then. Neither of them reaches Input::keys as a press when it counts as "back".
    if ((key.sym == SDLK_ESCAPE && !isComposing) || key.sym == SDLK_AC_BACK)
        Input::backPressed = true;
    else if (!isComposing)
        Input::keys.push_back(key.sym);
}

static void Pause(bool isNowPaused) {
    // Minimising and going into the background may both report the same pause; only a real change
    // goes on to Input and Loop.
    if (isNowPaused == isPaused) return;
    isPaused = isNowPaused;
    Input::CancelAll();
    fingers.clear();
    Loop::Pause(isPaused);
}

void Window::Read() {
    SDL_Event event;
    while (SDL_PollEvent(&event)) {
        switch (event.type) {
            case SDL_QUIT:
                isClosing = !mayClose || mayClose();
                break;
            case SDL_APP_TERMINATING:
                isClosing = true;
                break;
            case SDL_APP_WILLENTERBACKGROUND:
                Pause(true);
                break;
            case SDL_APP_DIDENTERFOREGROUND:
                Drawing::Redraw();
                Pause(false);
                break;
            case SDL_APP_LOWMEMORY:
                Device::onLowMemory.Call("low memory");
                break;
            case SDL_WINDOWEVENT:
                if (event.window.event == SDL_WINDOWEVENT_MINIMIZED) Pause(true);
                if (event.window.event == SDL_WINDOWEVENT_RESTORED) Pause(false);
                if (event.window.event == SDL_WINDOWEVENT_SIZE_CHANGED) Measure();
                Drawing::Redraw();  // some of them mean that it was covered
                break;
            case SDL_MOUSEBUTTONDOWN:
            case SDL_MOUSEBUTTONUP:
                // The left button plays pointer 0, the number that the first finger gets too.
                if (event.button.button != SDL_BUTTON_LEFT) break;
                (event.type == SDL_MOUSEBUTTONDOWN ? Input::Down : Input::Up)(
                    0, FromMouse(event.button.x, event.button.y));
                break;
            case SDL_MOUSEMOTION:
                Input::mouse = FromMouse(event.motion.x, event.motion.y);
                if (event.motion.state & SDL_BUTTON_LMASK) Input::Move(0, Input::mouse);
                break;
            case SDL_MOUSEWHEEL:
                Input::wheel += event.wheel.preciseY;
                break;
            case SDL_FINGERDOWN:
            case SDL_FINGERMOTION:
            case SDL_FINGERUP:
                ReadFinger(event.tfinger);
                break;
            case SDL_KEYDOWN:
                ReadKey(event.key.keysym);
                break;
            case SDL_KEYUP:
                ReadHeldKeys(event.key.keysym.mod);
                Input::releasedKeys.push_back(event.key.keysym.sym);
                break;
            case SDL_TEXTINPUT:
                // Added up, since several pieces can arrive before one frame. Finished text also
                // ends what was being composed.
                Input::typed += event.text.text;
                Input::composing.clear();
                break;
            case SDL_TEXTEDITING:
                Input::composing = event.edit.text;
                break;
            default:
                break;
        }
    }
}

// Frames ----------------------------------------------------------------------------------------------------

void Window::Run() {
    using Clock = std::chrono::steady_clock;
    auto last = Clock::now(), next = last, nextPicture = last;
    while (window && !isClosing) {
        Read();
        const auto now = Clock::now();
        const double seconds = std::chrono::duration<double>(now - last).count();
        last = now;
        if (isPaused) {
            Time::real += seconds;  // so that no frame counts the whole pause
            whileMinimised();
            // Given null, SDL leaves the event in the queue for Read. An event thus ends the wait
            // early, and otherwise a turn takes about 100 milliseconds.
            SDL_WaitEventTimeout(nullptr, 100);
            continue;
        }
        // In a hurry the frames still run, but those before `nextPicture` are marked as skipped
        // for Drawing.
        Drawing::isSkipped = Drawing::isHurried && now < nextPicture;
        Loop::Frame(seconds);
        const Clock::duration step = std::chrono::microseconds(1000000 / std::max(frameRate, 1)),
                              taken = Clock::now() - now;
        // At least twice the time this frame took lies between the starts of two pictures, so that
        // hurried frames get their share. At 60 frames a second a step is about 16.7 milliseconds;
        // a frame of 30 puts the next picture 60 after its start.
        if (!Drawing::isSkipped) nextPicture = now + std::max(step, 2 * taken);
        // A late frame moves the later ones along instead of hurrying them.
        next = std::max(next + (Drawing::isHurried ? Clock::duration(std::chrono::microseconds(200)) : step), now);
        // Returns at once when the frame has already taken longer than its step.
        std::this_thread::sleep_until(next);
    }
    if (!window) return;
    // The game quits while window and Gpu are still there; then the Gpu lets go of the window
    // before it is destroyed. The null left behind makes IsOpen false and lets Open make another.
    Loop::Quit();
    Drawing::hasWindow = false;
    Gpu::SetWindow(nullptr);
    SDL_DestroyWindow(std::exchange(window, nullptr));
}
