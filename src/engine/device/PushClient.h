#pragma once

#include <functional>
#include <memory>
#include <string>
#include <utility>
#include <vector>

struct PushMessage {
    std::string title, body;  // "": only data
    std::string from, link;
    std::vector<std::pair<std::string, std::string>> data;
};

// The device's client of the service that brings messages while the game is away, and shows them itself then. It
// answers on the main thread. A device without one gets no messages.
class PushClient {
public:
    using Done = std::function<void(const std::string& problem)>;  // "": all went well

    static inline std::unique_ptr<PushClient> current;

    virtual ~PushClient() = default;
    virtual void Check(Done done) = 0;  // whether it can work here
    // From now on it tells its token, whenever that changes, and the messages that come while the game is seen.
    virtual void Register(std::function<void(const std::string& token)> onToken,
                          std::function<void(const PushMessage&)> onMessage) = 0;
    virtual void RequestPermission(Done done) = 0;
    // Messages for all who follow a topic.
    virtual void Subscribe(const std::string& topic, bool isOn, Done done) = 0;
};
