#pragma once

#include <string>

// The device's clocks. They run by themselves until Stop; from then on they move only when they are told to,
// so that tests need not wait. The next test starts with running clocks.
class Clock {
public:
    static long long UpTimeMs();                  // since the device started, sleep included
    static long long UtcMs();                     // the wall clock, since 1970; players set it as they like
    static int ZoneOffset(long long utcSeconds);  // seconds that the device's zone was ahead of UTC at that time
    static std::string BootId();                  // changes with each restart of the device; "" where it tells none

    static void Stop(long long utcMs, long long upTimeMs = 1'000'000, int zoneOffset = 0);
    static void Advance(double seconds);        // all clocks
    static void SetWallClock(long long utcMs);  // as a player would
    static void Restart(long long upTimeMs);    // the device: how long it has run since
};
