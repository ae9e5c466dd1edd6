/*
 * Keeps the queue of bundles that are still to come and works it off frame by frame. Each bundle
 * is one entry whose place says what may happen to it: the queue methods move it between places,
 * Begin picks the best one that is due, Watch follows its fetch, and Fail puts it back with a time
 * before which it is not tried. A finished bundle leaves the queue and enters the manager's record
 * before listeners hear of it. Tell lets listeners change the queue, so its callers touch no entry
 * of the queue afterwards.
 */
#include "resources/downloads/NResourceUpdater.h"

#include <algorithm>

#include "core/records/NPath.h"
#include "engine/base/Log.h"
#include "engine/device/Clock.h"
#include "engine/web/BundleCache.h"
#include "resources/NOTAConfig.h"
#include "resources/NResourceManagerEx.h"
#include "resources/loading/NResourceLoader.h"

constexpr int mostAtOnce = 3;
constexpr int SWITCH_OTA_SERVER_THREDHOLD = 30;  // failures
constexpr long long retryWait = 30'000;          // ms
constexpr long long hopelessWait = 3'600'000;    // ms; by then it may be another day or another server
constexpr long long longestSilence = 30'000;     // ms without a byte that end a download

// Counts from the latest Begin, not from the first try.
float NUpdateInfo::ElapseSeconds() const { return static_cast<float>(Clock::UpTimeMs() - startTime) / 1000; }
float NUpdateInfo::Arrived() const {
    // Progress keeps its last value after a failure, so the status decides: a bundle that broke
    // off at 0.6 counts as 0 until Begin starts it again.
    const bool isOnItsWay = Status == NTaskStatus::Start || Status == NTaskStatus::Doing;
    return Status == NTaskStatus::Done ? 1 : isOnItsWay ? Progress : 0;
}

// The queue ------------------------------------------------------------------------------------------------------

void NResourceUpdater::AddResourceUpdate(const NAssetBundleName& name, long long length, const std::string& hash) {
    entries.Add(name, {{name, length, hash}});
}

void NResourceUpdater::SetResourceUpdates(const std::vector<NUpdateInfo>& wanted) {
    auto old = std::exchange(entries, {});
    for (const NUpdateInfo& info : wanted) {
        const auto known = old.Find(info.name);
        // Only a running fetch of the same hash is carried over. The rest become fresh entries,
        // which loses their priority, their retry time and whether they were deferred or dropped.
        const bool isUnderway = known && known->place == Place::Underway && known->info.hash == info.hash;
        entries.Add(info.name, isUnderway ? std::move(*known) : Entry{info});
    }
    // An entry that was moved over has left a null fetch behind, so this stops just those that
    // were not taken over.
    for (const auto& [name, entry] : old)
        if (entry.fetch) entry.fetch->Stop();  // nobody wants that version any more
}

int NResourceUpdater::Count(Place place) const {
    return static_cast<int>(
        std::ranges::count_if(entries, [place](const auto& entry) { return entry.second.place == place; }));
}

bool NResourceUpdater::IsComplete() const {
    // A deferred bundle keeps the update incomplete. An empty queue is complete, but only while
    // everything is allowed.
    return allowed == Allowed::All && Count(Place::Dropped) == entries.Count();
}

NResourceStatus NResourceUpdater::StartUpdateAssetBundle(const NAssetBundleName& name) {
    const auto entry = entries.Find(name);
    if (!entry || entry->place != Place::Waiting) return NResourceStatus::None;
    entry->place = Place::Started;
    // A forecast, since the fetch itself starts in Begin: with two under way the answer is
    // Downloading, with three it is DownloadWait.
    return Count(Place::Underway) < mostAtOnce ? NResourceStatus::Downloading : NResourceStatus::DownloadWait;
}

NResourceStatus NResourceUpdater::CheckUpdateInfoStatus(const NAssetBundleName& name) const {
    const auto entry = entries.Find(name);
    if (!entry) return NResourceStatus::None;
    if (entry->place == Place::Underway) return NResourceStatus::Downloading;
    return entry->place == Place::Dropped ? NResourceStatus::ResourceDiscard : NResourceStatus::DownloadWait;
}

void NResourceUpdater::SetUpdateInfoPriority(const NAssetBundleName& name, int priority) {
    const auto entry = entries.Find(name);
    if (!entry || entry->place != Place::Waiting) return;
    entry->priority = priority;
    // Ends the wait after a failure, so that Begin may take it again at once.
    entry->retryTime = 0;
}

void NResourceUpdater::ChangeUpdateToWaitList(const NAssetBundleName& name) {
    const auto entry = entries.Find(name);
    // What StartUpdateAssetBundle has named is no longer Waiting and so cannot be deferred.
    if (!entry || entry->place != Place::Waiting) return;
    entry->place = Place::Deferred;
    LogInfo("NResourceManager ChangeUpdateToWaitList bundleName:{0}", name.FullName());
}

void NResourceUpdater::ChangeWaitToUpdateList(const NAssetBundleName& name) {
    const auto entry = entries.Find(name);
    if (!entry || (entry->place != Place::Deferred && entry->place != Place::Dropped)) return;
    // Priority and retry time stay as they were: a bundle that failed shortly before still waits
    // its time out.
    entry->place = Place::Waiting;
    LogInfo("NResourceManager ChangeWaitToUpdateList bundleName:{0}", name.FullName());
}

void NResourceUpdater::RemoveUpdateInfo(const NAssetBundleName& name) {
    const auto entry = entries.Find(name);
    if (!entry || entry->place == Place::Underway || entry->place == Place::Dropped) return;
    // The entry stays in the queue, where IsComplete counts it and ChangeWaitToUpdateList can
    // bring it back.
    entry->place = Place::Dropped;
    LogInfo("NResourceManager RemoveUpdateInfo bundleName:{0}", name.FullName());
}

long long NResourceUpdater::GetTotalUpdateSize() const {
    long long size = 0;
    for (const auto& [name, entry] : entries)
        if (entry.place == Place::Waiting || entry.place == Place::Started) size += entry.info.length;
    return size;
}

std::string NResourceUpdater::DumpInfo() const {
    std::vector<const Entry*> waiting;
    for (const auto& [name, entry] : entries)
        if (entry.place == Place::Waiting) waiting.push_back(&entry);
    // Ties keep the order of the queue, as in Begin, where only a strictly smaller pair displaces
    // an earlier one.
    std::ranges::stable_sort(waiting, {}, &Entry::priority);
    std::string text;
    for (const Entry* entry : waiting)
        text += Format("name:{0},priority:{1},url:{2},len:{3}\n", entry->info.name.FullName(), entry->priority,
                       entry->info.DownloadUri, entry->info.length);
    return text;
}

// Downloading ----------------------------------------------------------------------------------------------------

void NResourceUpdater::Update() {
    std::vector<NAssetBundleName> underway;  // listeners change the queue
    for (const auto& [name, entry] : entries)
        if (entry.place == Place::Underway) underway.push_back(name);
    for (const NAssetBundleName& name : underway)
        if (const auto entry = entries.Find(name)) Watch(*entry);
    // The count was taken before Watch ran, so a slot that became free in this frame is filled in
    // the next.
    if (allowed != Allowed::Nothing && isMemoryEnough && static_cast<int>(underway.size()) < mostAtOnce) Begin();
}

// One in each frame.
void NResourceUpdater::Begin() {
    Entry* next = nullptr;
    const long long now = Clock::UpTimeMs();
    for (auto& [name, entry] : entries) {
        const bool isWanted =
            entry.place == Place::Started || (entry.place == Place::Waiting && allowed == Allowed::All);
        if (!isWanted || entry.retryTime > now) continue;
        // The place is compared first: a Started bundle of priority INT_MAX goes before a Waiting
        // one of priority 0.
        if (!next || std::pair(entry.place, entry.priority) < std::pair(next->place, next->priority)) next = &entry;
    }
    if (!next) return;
    next->place = Place::Underway;
    next->received = 0;
    next->growthTime = next->info.startTime = now;
    // Built anew for each try, so that a retry asks whichever server is named by then.
    next->info.DownloadUri = NPath::GetCombinePath(NOTAConfig::OTAServer(), next->info.name.FullName());
    next->fetch =
        BundleFetch::Begin(next->info.DownloadUri, next->info.name.FullName(), next->info.hash, next->info.length);
    Tell(*next, NTaskStatus::Start);
}

void NResourceUpdater::Watch(Entry& entry) {
    const BundleFetch& fetch = *entry.fetch;
    const long long now = Clock::UpTimeMs();
    entry.info.Progress = fetch.Progress();
    if (!fetch.IsDone()) {
        // The exchange stores the new byte count and yields the old one; a difference between them
        // restarts the time limit.
        if (std::exchange(entry.received, fetch.ReceivedBytes()) != fetch.ReceivedBytes()) {
            entry.growthTime = now;
            Tell(entry, NTaskStatus::Doing);
        } else if (!fetch.HasArrived() && now - entry.growthTime >= longestSilence) {
            // A fetch whose data has arrived is exempt from the limit, however long it still takes
            // to be done.
            entry.fetch->Stop();
            Fail(entry, "Timeout");
        }
        return;
    }
    // A damaged file comes whole each time, and the player may pay for his data.
    if (fetch.HasWrongContent()) entry.wrongContents = std::min(entry.wrongContents + 1, 8);
    if (!fetch.Error().empty()) return Fail(entry, fetch.Error());
    // Moved out of the queue first, so that nothing the listeners do there can reach it. The
    // record is updated and saved before they hear Done.
    Entry done = std::move(entry);
    entries.Remove(done.info.name);
    const NAssetBundleInfo info(done.info.name, NLoadType::LoadFromCache, done.info.length, done.info.hash, false,
                                static_cast<int>(manager.resourceRecord.version));
    manager.ProcessABInfo(info);
    manager.SaveResourceRecord();
    Tell(done, NTaskStatus::Done);
}

void NResourceUpdater::Fail(Entry& entry, std::string error) {  // which may be that of the ended fetch
    // Has to be asked before the fetch is let go in the next step.
    const bool isHopeless = entry.fetch->IsHopeless();
    entry.fetch = nullptr;
    // Unless everything is allowed, Begin would pass over a Waiting bundle, so it goes back as
    // Started. With All it loses that precedence and queues by its priority.
    entry.place = allowed == Allowed::All ? Place::Waiting : Place::Started;
    // The first wrong content waits 30 s like any other failure, the second 60 s, the fourth 240
    // s. Watch stops counting at 8, which limits the shift to 7 and the wait to 64 minutes.
    entry.retryTime =
        Clock::UpTimeMs() + (isHopeless ? hopelessWait : retryWait << std::max(entry.wrongContents - 1, 0));
    ++entry.info.RetryCount;
    // Failures of all bundles count together, and a success in between does not reset them.
    if (++totalRetryCount >= SWITCH_OTA_SERVER_THREDHOLD) {
        totalRetryCount = 0;
        manager.SwitchDownloadServer();
    }
    Tell(entry, NTaskStatus::Error, error);
}

void NResourceUpdater::Tell(Entry& entry, NTaskStatus status, const std::string& error) {
    entry.info.Status = status;
    const NUpdateInfo info = entry.info;  // listeners change the queue
    if (status != NTaskStatus::Doing)
        LogInfo("NResourceManager Updater OnDownloadChange url:{0} state:{1} msg:{2}", info.DownloadUri, ToText(status),
                error);
    manager.ResourceUpdateChange(info, error);
}
