#pragma once

#include <functional>
#include <string>

#include "engine/base/Listeners.h"
#include "engine/base/Math.h"

// The game's window, or the whole screen of a phone. It turns what the player does into Input and what becomes
// of the app into Loop::Pause and Loop::Quit.
class Window {
public:
    // False, with a line in the log, where there is no display.
    static bool Open(const std::string& title, int width = 1364, int height = 768);
    static bool IsOpen();

    // Frame after frame, until the player closes the window or Close is called. Then the game quits.
    static void Run();
    static void Close();
    static bool IsClosing();                       // also where there is no window
    static inline std::function<bool()> mayClose;  // asked when the player closes the window; none: he may

    static bool IsMinimised();                 // from any thread
    static inline Listeners<> whileMinimised;  // ten times a second; no frame runs then

    // Frames a second; vertical sync may hold it lower.
    static inline int frameRate = 60;
    static void SetVerticalSync(bool isOn);

    // While a text field has the focus: text comes to Input::typed, and phones show their keyboard. `area` is
    // the field in pixels from the lower left, beside which input methods open.
    static void StartTyping(const Rect& area);
    static void StopTyping();

private:
    static void Read();  // what happened since the last frame
    static void Measure();
};
