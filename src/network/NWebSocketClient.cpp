/*
 * Holds at most one WebSocket at a time and reuses the same callbacks for each connection.
 */
#include "network/NWebSocketClient.h"

#include "engine/base/Log.h"

void NWebSocketClient::Connect(const std::string& address, const std::string& host) {
    Close();
    client = WebSocket::Open(address, host, callbacks);
}

void NWebSocketClient::SendMessage(std::string_view data) {
    if (!IsConnected()) return LogError("NWebSocketClient.SendMessage: client has not connected to server! Ignore...");
    client->Send(data);
}

void NWebSocketClient::Close() {
    // The socket is shared, so dropping this pointer alone need not end the connection.
    if (client) client->Close();
    client.reset();
}
