/*
 * Stores analytics events in a cache on the device and sends them to the game's server by batch.
 * LogEvent only adds to the cache. The timer set up in Init calls FlushEvents, which takes a batch
 * and its id from the cache, and the answer comes back through OnSent, which confirms that id or
 * keeps it unconfirmed.
 */
#include "analytics/NTrackingProviderInHouse.h"

#include "core/time/NTimerManager.h"
#include "engine/assets/Files.h"
#include "engine/base/Log.h"
#include "engine/web/Network.h"
#include "network/NGameNetwork.h"

static std::string CachePath() {
    return files::PersistentFolder().empty() ? "" : files::PersistentFolder() + "/biCacheNew";
}

NTrackingProviderInHouse::NTrackingProviderInHouse() : _cache(CachePath()) {}

void NTrackingProviderInHouse::Init() {
    _cache.Load();
    constexpr float pause = 2;
    NTimerManager::Instance()->ScheduleTimedCallback(pause, [this] {
        FlushEvents();
        return false;
    });
    LogInfo("Init tracking provider InHouse.");
}

void NTrackingProviderInHouse::LogEvent(const std::string& name, const JsonNode& fields) {
    if (name.empty()) return;
    JsonNode record = Parsed(fields);
    record.Set("type", name);
    _cache.CacheRecord(std::move(record));
}

void NTrackingProviderInHouse::FlushEvents() {
    if (!_cache.hasRecords() || _sending) return;
    // Returns before _sending is set, so a later call can try again.
    if (Network::Reachability() == NetworkReachability::None) return _cache.CheckAndFlush();
    long long recId = 0;
    const JsonNode batch = _cache.MakeRecordDataToSend(recId);
    // Set before the request goes out: if the answer came during the call, setting it afterwards
    // would undo OnSent's reset and block later batches.
    _sending = true;
    LogInfo("[BiCache]: sending, recId = {0}", recId);
    const auto onResult = [this](bool isOk, long long seqId, const std::string& message) {
        OnSent(isOk, seqId, message);
    };
    NGameNetwork::Instance()->SendInHouseBi(batch, recId, Bind(this, onResult));
}

void NTrackingProviderInHouse::OnSent(bool isOk, long long seqId, const std::string& message) {
    // Cleared on success and failure alike, or one failed request would stop all later flushes.
    _sending = false;
    LogInfo("[BiCache]: sending done, recId = {0}", seqId);
    if (isOk) {
        LogInfo("[BiCache]: sending ok");
        _cache.ConfirmSend(seqId);
    } else {
        LogInfo("[BiCache]: sending error: {0}", message);
        _cache.CheckAndFlush();
    }
}
