#pragma once

#include <deque>
#include <string>

#include "engine/base/Json.h"

// The records that wait for the service, oldest first, also over a restart. They are numbered without a gap. The file
// is written at most every 10 seconds: what came since is lost when the game ends.
class NTrackingBiCache {
public:
    static constexpr int MAX_CACHE = 500, BATCH_COUNT = 10;

    explicit NTrackingBiCache(std::string savePath);  // "": nothing outlives the run
    void Load();
    void CheckAndFlush();

    void CacheRecord(JsonNode record);
    bool hasRecords() const { return !_cachedRecords.empty(); }
    JsonNode MakeRecordDataToSend(long long& recId) const;  // the oldest, and the number of their last
    void ConfirmSend(long long id);                         // the service has all up to that one

private:
    struct Record {
        long long seqId;
        std::string json;
    };
    std::string Joined(size_t count) const;  // the oldest, as a JSON array

    const std::string savePath;
    const std::string _initLogId;  // of this run
    std::deque<Record> _cachedRecords;
    long long _seqId = 0;    // of the last record
    int _logCount = 0;       // records of this run
    bool isChanged = false;  // since the file was written
    long long nextFlush = 0;
};
