#pragma once

#include "userdata/UserRecord.h"

// Counts the changes that each device has made to a save. It travels with every copy, so that two copies tell which
// of them holds all that the other has.
class NUserVersionMap : public UserRecord {
public:
    using UserRecord::UserRecord;
    NESTED_ENUM(RecordMergeResult, None, UseServer, UseLocal, Conflict)

    void IncreaseVersion();  // of this device
    int GetVersion(std::string_view clientId) const { return _records.Get(clientId); }
    RecordMergeResult GetMergeResult(const NUserVersionMap& server) const;
    // For the copy that the player has chosen: it counts as having everything that both have.
    void ResolveConflict(const NUserVersionMap& other);
    void ClearVersions() { _records.Clear(); }

    // The counts by device, as JSON numbers.
    JsonNode ToJson() const override;
    bool FromJson(const JsonNode& json) override;

private:
    OrderedMap<std::string, int> _records;
};
