#pragma once

#include <string>

#include "core/bus/Singleton.h"

struct PushMessage;

// Lets the game's servers send messages to this device. Those that come while the game is seen are only logged.
class NRemoteNotifications : public Singleton<NRemoteNotifications> {
    DESCRIBED(NRemoteNotifications, Singleton<NRemoteNotifications>)

public:
    void Init();  // once
    static void Subscribe(const std::string& topic, bool isOn);

private:
    void OnLogin();
    void OnTokenReceived(const std::string& token);
    static void OnMessageReceived(const PushMessage& message);

    bool m_initialized = false;  // the client can work
    bool isRegistered = false;
    std::string _token;  // under which the servers reach this device
};
