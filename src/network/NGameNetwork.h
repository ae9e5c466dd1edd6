#pragma once

#include <functional>
#include <string>

#include "core/bus/Singleton.h"
#include "engine/base/Json.h"

namespace google::protobuf {
class Message;
}

// The game's servers. Not connected yet: every request is answered so.
class NGameNetwork : public Singleton<NGameNetwork> {
    DESCRIBED(NGameNetwork, Singleton<NGameNetwork>)

public:
    // Whether an answer came, and its text.
    using Callback = std::function<void(bool ok, const std::string& reply)>;

    virtual void Save(const JsonNode& data, const JsonNode& versionMap, Callback callback);
    void SendMessage(const google::protobuf::Message& message);
    virtual void BackupUserData(const std::string& userId, const JsonNode& data, const JsonNode& versionMap);

    std::string uid;  // the player's id at the servers; "" before the log-in
};
