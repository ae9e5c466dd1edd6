#pragma once

#include <deque>

#include "core/bus/Singleton.h"
#include "engine/base/Listeners.h"
#include "resources/NTaskPool.h"

// One file on its way to the device.
struct NDownloadTask : ITask<NDownloadTask> {
    NDownloadTask(std::string path, std::string uri, int priority);

    const std::string DownloadPath, DownloadUri;
    NTaskStatus Status = NTaskStatus::Todo;
    long long CurrentLength = 0;  // bytes that are there, those of earlier tries included
    float DownloadProgress = 0;   // 0 to 1
    float ElapseSeconds() const;  // since it was asked for

private:
    const long long startTime;
};

// The bytes per second of the last 30 seconds.
class NDownloadCounter {
public:
    void RecordDownloadedLength(long long length);
    void Update(float realElapseSeconds);
    float CurrentSpeed() const { return currentSpeed; }

private:
    static constexpr float updateInterval = 1, recordInterval = 30;  // seconds
    struct NDownloadCounterNode {
        long long length;
        float age;
    };
    std::deque<NDownloadCounterNode> nodes;
    float currentSpeed = 0, accumulator = 0, timeLeft = 0;
};

// Fetches files, three at a time. One lies beside its place as "NAME.download" until it is whole; the next download to
// the same place goes on with what an earlier one has left there.
class NDownloadManager : public SingletonNew<NDownloadManager> {
public:
    NDownloadManager();

    int AddDownload(const std::string& downloadPath, const std::string& downloadUri,
                    int priority = 0);                                                   // its serial id
    bool RemoveDownload(int serialId) { return tasks.RemoveTask(serialId) != nullptr; }  // nobody is told
    void RemoveAllDownload() { tasks.RemoveAllTasks(); }
    void Update(float realElapseSeconds);  // once a frame, while there is a network

    float Timeout = 30;  // seconds without a byte that end a download
    float CurrentSpeed() const { return counter.CurrentSpeed(); }

    // Each download ends with one of the last two.
    Listeners<const NDownloadTask&> DownloadStart, DownloadUpdate, DownloadSuccess;
    Listeners<const NDownloadTask&, const std::string&> DownloadFailure;  // with its error

private:
    class NDownloadAgent;
    NTaskPool<NDownloadTask> tasks;
    NDownloadCounter counter;
};
