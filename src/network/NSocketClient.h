#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/base/Enum.h"
#include "engine/web/Socket.h"
#include "network/NByteBuffer.h"

// Speaks with a server in frames over a socket. Those that arrive have their length in two bytes in front, the lower
// one first; what is sent goes out as it is. All callbacks come on the main thread.
class NSocketClient {
public:
    NESTED_ENUM(DisType, Exception, Disconnect)

    NSocketClient(std::function<void()> connectCallback, std::function<void()> disconnectCallback,
                  std::function<void(NByteBuffer& frame)> receiveCallback);

    void Connect(const std::string& host, int port);
    void SendMessage(const NByteBuffer& buffer) { SessionSend(buffer.ToBytes()); }
    void SessionSend(std::string_view bytes);
    void Close() { client.reset(); }
    bool IsConnected() const { return client && client->IsConnected(); }

private:
    void OnReceive(const std::string& bytes);
    void OnDisconnected(DisType dis, const std::string& reason);

    std::function<void()> connectCallback, disconnectCallback;
    std::function<void(NByteBuffer&)> receiveCallback;
    std::string received;  // the beginning of the next frame
    std::unique_ptr<Socket> client;
};
