/*
 * Sends each log line to standard error and then to the registered listeners. One lock guards the
 * listener list and is held while they are called, so lines of several threads reach them one at a
 * time. LogCapture is such a listener, registered for as long as it lives.
 */
#include "engine/base/Log.h"

#include <algorithm>
#include <cstdio>
#include <mutex>

bool Log::isWriting = true;

namespace {
struct Listener {
    int number;
    std::function<void(const LogLine&)> call;
};
std::recursive_mutex mutex;  // a listener may log
std::vector<Listener> listeners;
int lastNumber = 0;
}  // namespace

void Log::Write(LogKind kind, std::string text) {
    const LogLine line{kind, std::move(text)};
    if (isWriting || kind != LogKind::Info) std::fprintf(stderr, "%s\n", line.text.c_str());
    const std::lock_guard lock(mutex);
    const auto called = listeners;  // one of them may add or remove listeners
    // From the copy, a listener removed during this round still gets this line, and one added
    // waits for the next.
    for (const auto& listener : called) listener.call(line);
}

void Log::Exception(const std::exception& error, const std::string& where) {
    Write(LogKind::Exception, where.empty() ? error.what() : where + ": " + error.what());
}

int Log::AddListener(std::function<void(const LogLine&)> listener) {
    const std::lock_guard lock(mutex);
    listeners.push_back({++lastNumber, std::move(listener)});
    return lastNumber;
}

void Log::RemoveListener(int number) {
    const std::lock_guard lock(mutex);
    std::erase_if(listeners, [number](const Listener& listener) { return listener.number == number; });
}

// The lines member is declared before the number, so it exists when the first line arrives.
LogCapture::LogCapture() : listener(Log::AddListener([this](const LogLine& line) { lines.push_back(line); })) {}
LogCapture::~LogCapture() { Log::RemoveListener(listener); }

bool LogCapture::Has(std::string_view part) const {
    return std::any_of(lines.begin(), lines.end(),
                       [&](const LogLine& line) { return line.text.find(part) != std::string::npos; });
}
