#pragma once

#include <string>
#include <vector>

#include "engine/base/Enum.h"
#include "engine/base/Math.h"

ENUM(TouchPhase, Began, Moved, Stationary, Ended, Canceled)

struct Touch {
    int finger = 0;
    TouchPhase phase = TouchPhase::Began;
    Vector2 position;  // pixels from the lower left corner of the screen
    Vector2 delta;     // since the last frame
};

// What the player did since the last frame. The window writes it, tests do it by hand. The left mouse
// button is finger 0.
struct Input {
    static inline std::vector<Touch> touches;
    static inline bool backPressed = false;  // the back key, Escape on a desktop
    static inline bool multiTouch = true;    // off: only the first finger counts
    static inline std::string typed;         // text typed into the focused field, UTF-8
    static inline std::string composing;     // the input method's text that is not final yet
    static inline std::vector<int> keys;     // other keys pressed, as SDL key codes
    static inline std::vector<int> releasedKeys;
    static inline bool isControlHeld = false, isShiftHeld = false;
    static inline float wheel = 0;        // notches, up is positive
    static inline Vector2 mouse{-1, -1};  // where it is, also with no button down; outside before it came

    // Reports what a finger does now; the frame turns repeated reports into phases.
    static void Down(int finger, Vector2 position);
    static void Move(int finger, Vector2 position);
    static void Up(int finger, Vector2 position);
    static void CancelAll();  // the app left the screen, and the ends of its touches may never be reported
    // At the start and at the end of a frame.
    static void BeginFrame();
    static void EndFrame();
    static void Reset();  // nothing is touched any more
};
