/*
 * Answers the time either from the system's clocks or, after Stop, from a stored set of values
 * that only Advance, SetWallClock, Restart and another Stop change. A single flag chooses between
 * the two for all questions, so Stop comes before the calls that move time. The reset of the
 * process state clears the flag again.
 */
#include "engine/device/Clock.h"

#include <ctime>
#include <fstream>

#include "engine/base/ProcessState.h"

namespace {
struct Stopped {
    double utcMs, upTimeMs;  // with fractions, so that many short frames add up
    int zoneOffset;
    int restarts = 0;
};
bool isStopped = false;
Stopped stopped;

long long Milliseconds(clockid_t clock) {
    timespec time;
    clock_gettime(clock, &time);
    return time.tv_sec * 1000LL + time.tv_nsec / 1'000'000;
}
}  // namespace

long long Clock::UpTimeMs() {
    return isStopped ? static_cast<long long>(stopped.upTimeMs) : Milliseconds(CLOCK_BOOTTIME);
}
long long Clock::UtcMs() { return isStopped ? static_cast<long long>(stopped.utcMs) : Milliseconds(CLOCK_REALTIME); }

int Clock::ZoneOffset(long long utcSeconds) {
    if (isStopped) return stopped.zoneOffset;
    const time_t time = utcSeconds;
    tm local{};
    localtime_r(&time, &local);
    return static_cast<int>(local.tm_gmtoff);
}

std::string Clock::BootId() {
    if (isStopped) return "boot " + std::to_string(stopped.restarts);
    static const std::string id = [] {
        // Stays empty if the file cannot be read. The system's id is read once and kept for the
        // process.
        std::string text;
        std::ifstream("/proc/sys/kernel/random/boot_id") >> text;
        return text;
    }();
    return id;
}

void Clock::Stop(long long utcMs, long long upTimeMs, int zoneOffset) {
    // Only the change from running to stopped registers the reset; stopping again replaces the
    // values alone.
    if (!isStopped) ProcessState::OnReset([] { isStopped = false; });
    isStopped = true;
    // Leaves out restarts, which so begins at 0 again: BootId answers "boot 0" until Restart.
    stopped = {static_cast<double>(utcMs), static_cast<double>(upTimeMs), zoneOffset};
}

void Clock::Advance(double seconds) {
    stopped.utcMs += seconds * 1000;
    stopped.upTimeMs += seconds * 1000;
}

void Clock::SetWallClock(long long utcMs) { stopped.utcMs = static_cast<double>(utcMs); }

void Clock::Restart(long long upTimeMs) {
    // The wall clock is left alone, as a restart need not change it.
    stopped.upTimeMs = static_cast<double>(upTimeMs);
    ++stopped.restarts;
}
