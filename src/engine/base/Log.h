#pragma once

#include <exception>
#include <functional>
#include <string>

#include "engine/base/Enum.h"
#include "engine/base/Text.h"

// The log of the whole program. Listeners get every line, also while writing is switched off, and may
// log themselves.
ENUM(LogKind, Info, Warning, Error, Exception)

struct LogLine {
    LogKind kind;
    std::string text;
};

class Log {
public:
    static bool isWriting;  // to standard error; warnings and worse are always written

    static void Write(LogKind kind, std::string text);
    static void Exception(const std::exception& error, const std::string& where = {});

    // Returns a number for RemoveListener.
    static int AddListener(std::function<void(const LogLine&)> listener);
    static void RemoveListener(int number);
};

template <class... Values>
void LogInfo(std::string_view format, const Values&... values) {
    Log::Write(LogKind::Info, Format(format, values...));
}
template <class... Values>
void LogWarning(std::string_view format, const Values&... values) {
    Log::Write(LogKind::Warning, Format(format, values...));
}
template <class... Values>
void LogError(std::string_view format, const Values&... values) {
    Log::Write(LogKind::Error, Format(format, values...));
}

// Runs what the game gave the engine to call. An error is logged with the place and ends only this call.
template <class Function>
void Guarded(const char* where, Function&& function) {
    try {
        function();
    } catch (const std::exception& error) {
        Log::Exception(error, where);
    }
}

// Collects the log while it lives.
class LogCapture {
public:
    LogCapture();
    ~LogCapture();
    std::vector<LogLine> lines;
    bool Has(std::string_view part) const;

private:
    int listener;
};
