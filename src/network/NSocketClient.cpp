/*
 * Joins the bytes that a socket delivers into frames and hands these on one by one. Connect starts
 * with an empty buffer and ties the socket's events to this object. OnReceive collects bytes and
 * cuts off whole frames, and the end of a connection drops the socket before the owner is told.
 */
#include "network/NSocketClient.h"

#include "engine/base/Log.h"

NSocketClient::NSocketClient(std::function<void()> connectCallback, std::function<void()> disconnectCallback,
                             std::function<void(NByteBuffer&)> receiveCallback)
    : connectCallback(std::move(connectCallback)),
      disconnectCallback(std::move(disconnectCallback)),
      receiveCallback(std::move(receiveCallback)) {}

void NSocketClient::Connect(const std::string& host, int port) {
    // Half a frame from an earlier connection would otherwise be taken for the start of the new
    // stream.
    received.clear();
    LogInfo("connect server {0} {1}", host, port);
    Socket::Events events;
    events.onConnected = connectCallback;
    events.onReceived = [this](const std::string& bytes) { OnReceive(bytes); };
    events.onEnded = [this](const std::string& reason) {
        OnDisconnected(reason.empty() ? DisType::Disconnect : DisType::Exception, reason);
    };
    client = std::make_unique<Socket>(host, port, std::move(events));
}

void NSocketClient::SessionSend(std::string_view bytes) {
    // The message is dropped, not kept for a later connection.
    if (!IsConnected()) return LogError("network: WriteMessage client not connected");
    client->Send(bytes);
}

// A length alone waits for more, also one of 0.
void NSocketClient::OnReceive(const std::string& bytes) {
    received += bytes;
    while (received.size() > 2) {
        const size_t length = NConverter::GetUInt16(received);
        // The bytes 03 00 41 42 43 05 give a length of 3 and the frame 41 42 43; the 05 stays as
        // the first half of the next length.
        if (received.size() - 2 < length) return;
        NByteBuffer frame(received.substr(2, length));
        // Taken out before the callback runs, because a callback that calls Connect clears
        // `received`.
        received.erase(0, 2 + length);
        Guarded("a frame", [&] { receiveCallback(frame); });
    }
}

void NSocketClient::OnDisconnected(DisType dis, const std::string& reason) {
    LogWarning("network: OnDisconnected: {0} {1}", ToText(dis), reason);
    // Comes before the callback, so that IsConnected is already false there and a new Connect made
    // in it is not closed again.
    Close();
    if (disconnectCallback) disconnectCallback();
}
