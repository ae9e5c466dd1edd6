#pragma once

#include <climits>

#include "resources/NResourceStatus.h"
#include "resources/NTaskPool.h"
#include "resources/records/NResourceRecord.h"

class BundleFetch;
class NResourceManagerEx;

// A bundle that is still to come, as those who watch its download see it.
struct NUpdateInfo {
    NAssetBundleName name;
    long long length;  // bytes
    std::string hash;
    int RetryCount = 0;  // how often it has failed
    NTaskStatus Status = NTaskStatus::Todo;
    float Progress = 0;            // 0 to 1
    std::string DownloadUri = {};  // where it was asked for last
    long long startTime = 0;       // when, by the device's up-time in ms
    float ElapseSeconds() const;
    float Arrived() const;  // the part of it that is here, 0 to 1; 0 while it waits
};

// Downloads bundles into the cache, three at a time, and tells the manager of each. What fails is tried again after a
// while, as often as needed.
class NResourceUpdater {
public:
    explicit NResourceUpdater(NResourceManagerEx& manager) : manager(manager) {}

    // What a new list asks for, in the place of all that is still to come. What is under way for it goes on.
    void SetResourceUpdates(const std::vector<NUpdateInfo>& wanted);
    void AddResourceUpdate(const NAssetBundleName& name, long long length, const std::string& hash);

    // What may be downloaded. Started: only what StartUpdateAssetBundle has named.
    enum class Allowed { Nothing, Started, All } allowed = Allowed::Nothing;
    bool IsComplete() const;  // nothing is to come but what was dropped
    bool isMemoryEnough = true;

    // None: it does not wait for its download.
    NResourceStatus StartUpdateAssetBundle(const NAssetBundleName& name);
    NResourceStatus CheckUpdateInfoStatus(const NAssetBundleName& name) const;
    void SetUpdateInfoPriority(const NAssetBundleName& name, int priority);  // lower ones come first
    void ChangeUpdateToWaitList(const NAssetBundleName& name);               // defers
    void ChangeWaitToUpdateList(const NAssetBundleName& name);  // takes back that it was deferred or dropped
    void RemoveUpdateInfo(const NAssetBundleName& name);        // drops

    int WaitingCount() const { return Count(Place::Started) + Count(Place::Waiting); }
    long long GetTotalUpdateSize() const;  // bytes
    std::string DumpInfo() const;          // what waits, a line for each, in its order
    void Update();                         // once a frame, while there is a network

private:
    // Started: before all others. Deferred: only once it is wanted again. Dropped: the update is complete without it.
    enum class Place { Started, Waiting, Underway, Deferred, Dropped };
    struct Entry {
        NUpdateInfo info;
        Place place = Place::Waiting;
        int priority = INT_MAX;
        long long retryTime = 0;  // not before; by the device's up-time in ms, like the next
        long long growthTime = 0;
        long long received = 0;
        int wrongContents = 0;  // tries that brought something else; each doubles the wait
        std::shared_ptr<BundleFetch> fetch = {};
    };
    int Count(Place place) const;
    void Begin();
    void Watch(Entry& entry);
    void Fail(Entry& entry, std::string error);
    void Tell(Entry& entry, NTaskStatus status, const std::string& error = "");

    NResourceManagerEx& manager;
    OrderedMap<NAssetBundleName, Entry> entries;
    int totalRetryCount = 0;  // failures since the last change of servers
};
