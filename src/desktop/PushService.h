#pragma once

#include <atomic>
#include <string>
#include <thread>

#include "engine/device/PushClient.h"

// Brings what the game's servers send to this device: to the game while it is seen, else onto the desktop. It asks them
// every few seconds, on a thread of its own, since no frames run while the window is minimised.
class PushService : public PushClient {
public:
    explicit PushService(std::string server) : server(std::move(server)) {}
    ~PushService() override;

    void Check(Done done) override { done(server.empty() ? "there is no server" : ""); }
    void Register(std::function<void(const std::string&)> onToken,
                  std::function<void(const PushMessage&)> onMessage) override;
    void RequestPermission(Done done) override { done(""); }  // the phone's question about notifications was for both
    void Subscribe(const std::string&, bool, Done done) override { done("the servers have no topics"); }

private:
    const std::string server;
    std::thread thread;
    std::atomic<bool> isOver = false;

    void Listen(const std::string& token, const std::function<void(const PushMessage&)>& onMessage);
};
