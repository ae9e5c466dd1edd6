#pragma once

#include <functional>
#include <string>

// Runs the frames of the test player as a window would, and remembers those that a player feels. A stand-in for the
// graphics device takes the pictures. All times are the processor's: a busy machine changes little.
class SlowFrames {
public:
    static void Start();
    static inline bool isOn = false;

    static inline std::string command;  // that is being carried out
    static void Act();                  // the player does what it says
    static void Run(double seconds);    // one frame

    // What began since the last call and took longer than so many milliseconds: a line each, and their number.
    static std::string Frames(double limit);
    // The same for what came into view, up to the first picture that lacks nothing. Until then the screen stands still.
    static std::string Looks(double limit);
    static std::string Memory();
    static std::string Drawn();  // how many of the frames since the last call the screen has got
    static void Forget();        // what was so far

    // Does something with a real graphics device, in a process of its own, and tells whether it went well.
    static bool Beside(const std::function<bool()>& work);
};
