#pragma once

#include <functional>

#include "engine/scene/Loop.h"

// Work beside the main thread:
//
//     Background::Run([path] { return Bundle::Open(path); }, [](auto bundle) { Content::Open(bundle); });
//
// The work may hold and touch only plain data. What it answers goes to the second function in a later frame, on the
// main thread.
class Background {
public:
    template <class Work, class Done>
    static void Run(Work work, Done done) {
        Add(Job(std::move(work), std::move(done)), false);
    }
    // The same for what the screen waits for: it never waits for other work.
    template <class Work, class Done>
    static void RunFirst(Work work, Done done) {
        Add(Job(std::move(work), std::move(done)), true);
    }

    // Lets real time pass until all work is done, ten seconds at the most. For runs that step the clock faster than
    // this machine can work.
    static void Wait();
    // So long as a machine with nothing else to do would need for so many seconds of the work. For measurements.
    static void Wait(double seconds);

private:
    template <class Work, class Done>
    static std::function<void()> Job(Work work, Done done) {
        return [work = std::move(work), done = std::move(done)]() mutable {
            auto result = work();
            // Nothing of the game may be freed here.
            Loop::Post([result = std::move(result), done = std::move(done)]() mutable { done(std::move(result)); });
        };
    }
    static void Add(std::function<void()> job, bool isFirst);
};
