#pragma once

#include <deque>
#include <string>

#include "core/bus/Singleton.h"
#include "engine/base/Log.h"

class Text;

// Shows the last lines of the log above the game.
class NDebugLogger : public Singleton<NDebugLogger> {
    DESCRIBED(NDebugLogger, Singleton<NDebugLogger>)

public:
    void HandleLog(const std::string& logString);
    bool Switch(Ref<Text> o);  // shows or hides it; whether it shows now
    static void Toggle();      // in a text of its own

private:
    static constexpr size_t longest = 60;
    bool open = false;
    Ref<Text> output;
    std::deque<std::string> log;
    int listener = 0;

    void OnWake() override;
    void OnDestroyed() override;
    void Print() const;
};
