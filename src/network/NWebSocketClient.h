#pragma once

#include "engine/web/WebSocket.h"

// The same in messages of a WebSocket. One that ends can connect again.
class NWebSocketClient {
public:
    explicit NWebSocketClient(WebSocket::Events callbacks) : callbacks(std::move(callbacks)) {}
    ~NWebSocketClient() { Close(); }

    void Connect(const std::string& address, const std::string& host);  // "host:port/path"
    void SendMessage(std::string_view data);
    void Close();
    bool IsConnected() const { return client && client->IsConnected(); }

private:
    WebSocket::Events callbacks;
    std::shared_ptr<WebSocket> client;
};
