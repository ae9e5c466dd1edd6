#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/web/Socket.h"

// Messages to a server and back, by the WebSocket protocol without encryption. All calls come on the main thread.
class WebSocket : public std::enable_shared_from_this<WebSocket> {
public:
    struct Events {
        std::function<void()> onOpen;
        std::function<void(const std::string& message)> onMessage;          // text or bytes
        std::function<void(int code, const std::string& reason)> onClosed;  // 1006: without a word
        std::function<void(const std::string& problem)> onError;            // onClosed follows
    };

    // `address`: "host:port/path". `host`: as the server wants to be called, "": as in the address.
    static std::shared_ptr<WebSocket> Open(const std::string& address, const std::string& host, Events events);

    bool IsConnected() const { return isOpen && socket->IsConnected(); }
    void Send(std::string_view bytes) { SendFrame(2, bytes); }
    void Close();  // nothing happens any more

    static std::string AnswerToKey(const std::string& key);  // by which a server shows that it speaks the protocol
    static constexpr size_t longestMessage = 1 << 24;        // bytes

private:
    explicit WebSocket(Events events);
    void OnReceived(const std::string& bytes);
    void OnEnded(const std::string& reason);
    bool ReadAnswer();  // false: it is not all there, or no good
    bool ReadFrame();
    void OnFrame(int kind, bool isLast, std::string bytes);
    void SendFrame(int kind, std::string_view bytes);
    void Fail(const std::string& problem);
    void End(int code, const std::string& reason);

    Events events;
    std::string key;
    std::string received;  // not yet understood
    std::string message;   // in parts so far
    bool isOpen = false;
    std::unique_ptr<Socket> socket;
};
