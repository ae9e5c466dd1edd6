/*
 * Keeps a count of changes per device and compares two copies of a save by it. IncreaseVersion
 * raises this device's count, GetMergeResult tells which copy to go on with, and ResolveConflict
 * makes the chosen copy cover the other.
 */
#include "userdata/NUserVersionMap.h"

#include <algorithm>

#include "userdata/NUserData.h"

void NUserVersionMap::IncreaseVersion() {
    // Without a client id nothing is counted.
    if (const std::string id = _userData.GetClientId(); !id.empty()) ++_records[id];
}

NUserVersionMap::RecordMergeResult NUserVersionMap::GetMergeResult(const NUserVersionMap& server) const {
    const bool isServerAhead = std::any_of(server._records.begin(), server._records.end(), [this](const auto& record) {
        return record.second > GetVersion(record.first);
    });
    // Equal counts end here too, so the local copy wins a tie.
    if (!isServerAhead) return RecordMergeResult::UseLocal;
    const std::string id = _userData.GetClientId();
    // On device A, local {A:5, B:2} against server {A:4, B:3} is a conflict: B is ahead there, A
    // here. With a local A:4 the server would win.
    return GetVersion(id) > server.GetVersion(id) ? RecordMergeResult::Conflict : RecordMergeResult::UseServer;
}

// The other devices' counts stay true: raised too, they would hide what those devices have yet to bring.
void NUserVersionMap::ResolveConflict(const NUserVersionMap& other) {
    // From {A:5, B:2} and {A:4, B:3} on device A this makes {A:5, B:3}, then A:6, so a comparison
    // with the other copy now gives UseLocal.
    for (const auto& [id, count] : other._records) _records.Set(id, std::max(GetVersion(id), count));
    IncreaseVersion();
}

JsonNode NUserVersionMap::ToJson() const {
    JsonNode json = JsonNode::Object();
    for (const auto& [id, count] : _records) json.Add(id, count);
    return json;
}

bool NUserVersionMap::FromJson(const JsonNode& json) {
    _records.Clear();
    // An empty node is complete and leaves no counts; anything else that isn't an object fails.
    bool isComplete = !json || json.IsObject();
    for (int i = 0; i < json.Count() && json.IsObject(); ++i) {
        isComplete &= json[i].IsNumber();
        _records.Set(json.Keys()[i], static_cast<int>(json[i].Integer()));
    }
    return isComplete;
}
