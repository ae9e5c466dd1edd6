/*
 * Keeps a few threads that take jobs from two queues, the urgent one first. Add starts the threads
 * with the first job, Run is the loop of each, and the waiting functions sleep until the workers
 * report that nothing is left. One mutex guards queues, counters and the ending flag; it is
 * released while a job runs.
 */
#include "engine/scene/Background.h"

#include <algorithm>
#include <chrono>
#include <condition_variable>
#include <ctime>
#include <deque>
#include <mutex>
#include <pthread.h>
#include <thread>

#include "engine/base/Log.h"
#include "engine/base/ProcessState.h"

namespace {

class Workers {
public:
    ~Workers() {
        {
            // Set under the lock, so that a worker between its test and its sleep cannot miss it.
            // Jobs that have not begun are dropped; running ones are waited for.
            const std::lock_guard lock(mutex);
            isEnding = true;
        }
        wake.notify_all();
        for (auto& thread : threads) thread.join();
    }

    void Add(std::function<void()> job, bool isFirst) {
        // New threads block on this lock until the job is queued. There are two of them on up to
        // three cores or if the number is unknown, otherwise three.
        const std::lock_guard lock(mutex);
        // One core is left to the main thread.
        static const size_t most = std::clamp(std::thread::hardware_concurrency(), 3u, 4u) - 1;
        while (threads.size() < most) threads.emplace_back([this] { Run(); });
        (isFirst ? firstJobs : jobs).push_back(std::move(job));
        wake.notify_one();
    }

    // Drops what has not begun and waits for the rest.
    void Clear() {
        std::unique_lock lock(mutex);
        const auto dropped = std::exchange(jobs, {}), alsoDropped = std::exchange(firstJobs, {});
        // With both queues emptied, the last worker to finish finds everything idle and gives the
        // signal.
        idle.wait(lock, [this] { return busy == 0; });
    }

    void Wait() {
        std::unique_lock lock(mutex);
        idle.wait_for(lock, std::chrono::seconds(10), [this] { return IsIdle(); });
    }

    void Wait(double seconds) {
        std::unique_lock lock(mutex);
        // Measures processor time, not the clock on the wall: for 0.004 seconds, threads that
        // gained 0.001, 0.004 and 0.002 end the wait through the second. No signal tells of this,
        // so it is polled.
        const std::vector<double> begin = TimesUsed();
        const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(1);  // it may wait for a disk
        const auto isOver = [&] {
            if (IsIdle()) return true;
            // All begin now and rest only once nothing is left to do: the busiest has worked the whole time.
            const std::vector<double> now = TimesUsed();
            for (size_t i = 0; i < now.size(); ++i)
                if (now[i] - begin[i] >= seconds) return true;
            return false;
        };
        while (!isOver() && std::chrono::steady_clock::now() < end) idle.wait_for(lock, std::chrono::microseconds(500));
    }

private:
    bool IsIdle() const { return busy == 0 && jobs.empty() && firstJobs.empty(); }
    // Files may take long: one thread is left to what comes first.
    bool HasWork() const { return !firstJobs.empty() || (!jobs.empty() && busyInTurn + 1 < threads.size()); }

    // The processor's time that each thread has had.
    std::vector<double> TimesUsed() {
        std::vector<double> times;
        for (auto& thread : threads) {
            clockid_t clock{};
            timespec time{};
            if (pthread_getcpuclockid(thread.native_handle(), &clock) == 0) clock_gettime(clock, &time);
            times.push_back(static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) * 1e-9);
        }
        return times;
    }

    void Run() {
        std::unique_lock lock(mutex);
        while (true) {
            wake.wait(lock, [this] { return isEnding || HasWork(); });
            if (isEnding) return;
            const bool isInTurn = firstJobs.empty();
            auto& list = isInTurn ? jobs : firstJobs;
            std::function<void()> job = std::move(list.front());
            list.pop_front();
            ++busy;
            // Counted for HasWork: of three threads, two at the most take ordinary jobs, and the
            // third waits for urgent ones.
            busyInTurn += isInTurn;
            lock.unlock();
            Guarded("work beside the main thread", job);
            // Frees what the job holds outside the lock and before it counts as done.
            job = {};
            lock.lock();
            --busy;
            busyInTurn -= isInTurn;
            if (IsIdle()) idle.notify_all();
        }
    }

    std::mutex mutex;
    std::condition_variable wake, idle;
    std::deque<std::function<void()>> firstJobs, jobs;
    size_t busy = 0, busyInTurn = 0;
    bool isEnding = false;
    std::vector<std::thread> threads;
};

}  // namespace

static Workers& AllWorkers() {
    static Workers workers;
    return workers;
}

void Background::Wait() { AllWorkers().Wait(); }
void Background::Wait(double seconds) { AllWorkers().Wait(seconds); }

void Background::Add(std::function<void()> job, bool isFirst) {
    Workers& workers = AllWorkers();
    static bool endsWithReset = false;
    // One hook serves until the next reset; that clears the flag, and the next job registers anew.
    if (!std::exchange(endsWithReset, true))
        ProcessState::OnReset([] {
            AllWorkers().Clear();
            endsWithReset = false;
        });
    workers.Add(std::move(job), isFirst);
}
