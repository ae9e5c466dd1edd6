/*
 * Sends SDL events to a window without a screen and checks what the game sees of them. Player is a
 * component that first appends the current Input to the string seen, then pushes the events of its
 * next step, so an event shows up in the text one frame after it was sent. Pause and quit are
 * added by their own callbacks as they arrive. The test runs the window's loop until the quit
 * event ends it, then compares the whole text.
 */
#include <SDL.h>
#include <gtest/gtest.h>

#include "engine/base/Text.h"
#include "engine/input/Input.h"
#include "engine/scene/Loop.h"
#include "engine/scene/SceneObject.h"
#include "engine/window/Screen.h"
#include "engine/window/Window.h"

namespace {

// Lives outside the component so that it can still be read when the loop has ended.
std::string seen;

// Plays the player, one deed a frame, and writes down what the game gets to see.
struct Player : Component {
    DESCRIBED(Player, Component)
public:
    int frame = 0;

    // Takes y from the top, as SDL counts, while Input counts from below: in a window 200 high, y
    // = 20 is seen as 180.
    static void Mouse(unsigned type, int x, int y, int button = SDL_BUTTON_LEFT) {
        SDL_Event event{};
        event.type = type;
        if (type == SDL_MOUSEMOTION) {
            event.motion.state = SDL_BUTTON_LMASK;
            event.motion.x = x, event.motion.y = y;
        } else {
            event.button.button = static_cast<uint8_t>(button);
            event.button.x = x, event.button.y = y;
        }
        // SDL copies the event into its queue, so a local one will do.
        SDL_PushEvent(&event);
    }
    // Places are fractions of the window: 0.25, 0 is 100, 200 in one of 400 x 200. The ids 77 and
    // 78 are seen as fingers 0 and 1.
    static void Finger(unsigned type, int id, float x, float y) {
        SDL_Event event{};
        event.type = type;
        event.tfinger.fingerId = id;
        event.tfinger.x = x, event.tfinger.y = y;
        SDL_PushEvent(&event);
    }
    static void Key(int key, unsigned type = SDL_KEYDOWN, int modifiers = 0) {
        SDL_Event event{};
        event.type = type;
        event.key.keysym.sym = key;
        event.key.keysym.mod = static_cast<uint16_t>(modifiers);
        SDL_PushEvent(&event);
    }
    static void OfWindow(int what) {
        SDL_Event event{};
        event.type = SDL_WINDOWEVENT;
        event.window.event = static_cast<uint8_t>(what);
        SDL_PushEvent(&event);
    }

    // Reading comes before pushing, and the order of the checks is the order of words within a
    // frame. That is why "back" stands before the typed text, though its key is pushed later.
    void OnUpdate() override {
        for (const Touch& touch : Input::touches)
            seen += Format("{0}{1}({2},{3}) ", ToText(touch.phase), touch.finger, touch.position.x, touch.position.y);
        if (Input::backPressed) seen += "back ";
        if (!Input::typed.empty()) seen += Input::typed + " ";
        if (!Input::releasedKeys.empty())
            seen +=
                Format("{0}released({1},{2}) ", Input::isControlHeld ? "ctrl+" : "", Input::mouse.x, Input::mouse.y);
        switch (++frame) {
            case 1:
                // The right button must leave no trace: only one Began follows from this frame.
                Mouse(SDL_MOUSEBUTTONDOWN, 10, 20, SDL_BUTTON_RIGHT);
                return Mouse(SDL_MOUSEBUTTONDOWN, 10, 20);
            case 2:
                return Mouse(SDL_MOUSEMOTION, 30, 20);
            case 3:
                return Mouse(SDL_MOUSEBUTTONUP, 30, 20);
            case 4:
                Finger(SDL_FINGERDOWN, 77, 0.5f, 0.5f);
                return Finger(SDL_FINGERDOWN, 78, 0.25f, 0);
            case 5:
                Finger(SDL_FINGERUP, 77, 0.5f, 0.5f);
                return Finger(SDL_FINGERUP, 78, 0.25f, 0);
            case 6: {
                SDL_Event event{};
                event.type = SDL_TEXTINPUT;
                SDL_strlcpy(event.text.text, "äß", sizeof event.text.text);
                SDL_PushEvent(&event);
                return Key(SDLK_ESCAPE);
            }
            case 7:
                // This touch is never lifted. Minimizing the window in the next step has to cancel
                // it.
                return Mouse(SDL_MOUSEBUTTONDOWN, 0, 0);
            case 8:
                OfWindow(SDL_WINDOWEVENT_MINIMIZED);
                return OfWindow(SDL_WINDOWEVENT_RESTORED);
            case 9:
                // The touch was cancelled before, so this moves only the mouse, which the released
                // key then reports at 50, 200 - 60 = 140.
                Mouse(SDL_MOUSEMOTION, 50, 60);  // with no button down
                return Key(SDLK_a, SDL_KEYUP, KMOD_LCTRL);
            case 10:
                SDL_Event event{};
                event.type = SDL_QUIT;
                SDL_PushEvent(&event);
        }
    }
    void OnPause(bool isPaused) override { seen += isPaused ? "pause " : "resume "; }
    void OnQuit() override { seen += "quit"; }
};
DESCRIBE(Player) {}

}  // namespace

TEST(Window, TurnsWhatThePlayerDoesIntoInput) {
    // Has to be set before the window opens, since the driver is chosen then.
    SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    if (!Window::Open("test", 400, 200)) GTEST_SKIP() << "no graphics device can be had here";
    EXPECT_EQ(Screen::width, 400);
    SceneObject::Create("player").AddComponent<Player>();
    // Keeps the waits between the few frames short.
    Window::frameRate = 1000;
    Window::Run();
    // Empties the text as well, so that a repeated run starts afresh.
    EXPECT_EQ(std::exchange(seen, {}),
              "Began0(10,180) Moved0(30,180) Ended0(30,180) Began0(200,100) Began1(100,200) Ended0(200,100) "
              "Ended1(100,200) back äß Began0(0,200) pause resume Canceled0(0,200) ctrl+released(50,140) quit");
    EXPECT_FALSE(Window::IsOpen());
    Window::frameRate = 60;
    // The window has changed the shared screen size, which later tests expect at this value.
    Screen::width = 1364, Screen::height = 768;
    Loop::Reset();
}
