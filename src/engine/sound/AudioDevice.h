#pragma once

#include <memory>
#include <mutex>

struct Voice;

// The device's loudspeaker. While it is closed, as in tests, everything plays in silence.
class AudioDevice {
public:
    static bool Open();  // false, with a line in the log, when there is none
    static void Close();
    static bool IsOpen();
    static void SetPaused(bool isPaused);  // all sound at once, while the app is in the background
    static void Hold(bool isHeld);         // what sounds now is silent until it is let go; what comes later sounds
    static double Now();                   // real seconds, without those in which all sound was paused

    static void Start(std::shared_ptr<Voice> voice);
    static std::unique_lock<std::mutex> Lock();  // while a voice's settings are changed
};
