/*
 * Adds up the processor time that frames take on the calling thread, so sleeping and the work of
 * other threads do not show. Run plays one frame, builds its drawing list and updates the totals,
 * from which Print works out averages.
 */
#pragma once

#include <ctime>

#include "Allocations.h"
#include "engine/draw/DrawList.h"
#include "engine/draw/Drawing.h"
#include "engine/scene/Loop.h"

inline double Milliseconds() {
    timespec time;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) / 1e6;
}

// What frames of the game cost one core, the list of drawing commands included.
struct FrameTimes {
    double sum = 0, longest = 0;
    size_t count = 0, mostBatches = 0;
    long long allocated = 0;

    void Run() {
        // Shared by all FrameTimes, so a new one need not begin with an empty list's storage.
        static DrawList list;
        const double begin = Milliseconds();
        const long long before = allocations;
        Loop::Frame(1.0 / 60);
        // Counts the frame alone, without the building of the list.
        allocated += allocations - before;
        list.Clear();
        Drawing::Build(list);
        const double passed = Milliseconds() - begin;
        sum += passed;
        longest = std::max(longest, passed);
        mostBatches = std::max(mostBatches, list.batches.size());
        ++count;
    }
    // Needs at least one Run before, because it divides by count.
    void Print(const char* what) const {
        std::printf("%-34s %5zu frames of %.3f ms, the longest %.3f ms, up to %zu draw calls, %.1f allocations each\n",
                    what, count, sum / static_cast<double>(count), longest, mostBatches,
                    static_cast<double>(allocated) / static_cast<double>(count));
    }
};
