/*
 * Queues records until the service confirms them and keeps the queue in an encrypted file.
 * CacheRecord numbers and appends, MakeRecordDataToSend copies the oldest out, and ConfirmSend
 * removes them by number. Load has to run before the first CacheRecord, as it sets the last number
 * and appends the saved records at the end.
 */
#include "analytics/NTrackingBiCache.h"

#include <algorithm>
#include <random>

#include "core/records/EncryptorDecryptor.h"
#include "engine/assets/Files.h"
#include "engine/base/Log.h"
#include "engine/device/Clock.h"

// Drawn apart from the game's own numbers, which a seed may repeat.
static std::string NewRunId() {
    std::random_device random;
    // The fixed 4 and 8 mark the text as a random UUID of version 4; only the places with an x are
    // drawn.
    std::string id = "xxxxxxxx-xxxx-4xxx-8xxx-xxxxxxxxxxxx";
    for (char& digit : id)
        if (digit == 'x') digit = "0123456789abcdef"[random() % 16];
    return id;
}

NTrackingBiCache::NTrackingBiCache(std::string savePath) : savePath(std::move(savePath)), _initLogId(NewRunId()) {
    LogInfo("bi NTrackingBiCache  init :{0} count:{1}", _initLogId, _logCount);
}

// --- The file -------------------------------------------------------------------------------------------------------

void NTrackingBiCache::Load() {
    const auto file = files::Read(savePath);
    if (!file) return LogInfo("[BI] no cache bi file!");
    if (file->empty()) return;
    std::string error;
    // One function serves both directions, so this undoes what CheckAndFlush did. A file that
    // cannot be parsed leaves queue and number untouched.
    const JsonNode cache = JsonNode::Parse(EncryptorDecryptor::EncryptDecrypt(*file), &error);
    if (!cache) return LogError("[BI] load local bi cache error: {0}", error);
    if (!cache.Has("seqId") || !cache.Has("records")) return LogError("[BI] bi cache invalid!");
    _seqId = cache["seqId"].Integer();
    for (const JsonNode& record : cache["records"])
        if (record.IsObject()) _cachedRecords.push_back({record["seqId"].Integer(), record.Print()});
    LogInfo("[BI] load local bi cache success");
}

std::string NTrackingBiCache::Joined(size_t count) const {
    std::string array = "[";
    // The count must not exceed the size of the queue; 0 gives "[]".
    for (size_t i = 0; i < count; ++i) array += (i ? "," : "") + _cachedRecords[i].json;
    return array + "]";
}

void NTrackingBiCache::CheckAndFlush() {
    constexpr int pause = 10'000;
    // Written at 12 s, the file is next due at 22 s. A change at 15 s only stays marked, and the
    // first call from 22 s on writes it; no timer runs here.
    if (!isChanged || savePath.empty() || Clock::UpTimeMs() < nextFlush) return;
    isChanged = false;
    nextFlush = Clock::UpTimeMs() + pause;
    std::string cache = "{\"seqId\":" + NumberText(_seqId) + ",\"records\":" + Joined(_cachedRecords.size()) + "}";
    files::Write(savePath, EncryptorDecryptor::EncryptDecrypt(std::move(cache)));
    LogInfo("[BiCache]: flush cache to disk, count {0}", _cachedRecords.size());
}

// --- Records --------------------------------------------------------------------------------------------------------

void NTrackingBiCache::CacheRecord(JsonNode record) {
    // A full queue drops the new record before it gets a number, so the numbering keeps no gap.
    if (_cachedRecords.size() > MAX_CACHE) return;
    record.Set("logId", Format("{0}_{1}", _initLogId, ++_logCount));
    record.Set("seqId", ++_seqId);
    _cachedRecords.push_back({_seqId, record.Print()});
    isChanged = true;
    CheckAndFlush();
}

// Removes nothing, so a failed sending can be repeated with the same records. With an empty queue
// recId stays as the caller set it.
JsonNode NTrackingBiCache::MakeRecordDataToSend(long long& recId) const {
    const size_t count = std::min<size_t>(BATCH_COUNT, _cachedRecords.size());
    for (size_t i = 0; i < count; ++i) {
        recId = _cachedRecords[i].seqId;
        LogInfo("[BiCache]: making rec to send: {0}, {1}", recId, _cachedRecords[i].json);
    }
    return JsonNode::Parse(Joined(count));
}

void NTrackingBiCache::ConfirmSend(long long id) {
    const auto isSent = [id](const Record& record) { return record.seqId <= id; };
    // Relies on rising numbers: with 5, 6 and 7 waiting, id 6 removes two and keeps 7.
    const auto waiting = std::ranges::find_if_not(_cachedRecords, isSent);
    const auto count = waiting - _cachedRecords.begin();
    if (!count) return;
    LogInfo("[BiCache]: confirm id {0}, remove count: {1}", id, count);
    _cachedRecords.erase(_cachedRecords.begin(), waiting);
    isChanged = true;
    CheckAndFlush();
}
