#pragma once

#include <functional>
#include <memory>
#include <string>

// A stream of bytes to a server and back. What happens on it arrives on the main thread, in order, from the next
// frame on; nothing does after Close.
class Socket {
public:
    struct Events {
        std::function<void()> onConnected;
        std::function<void(const std::string& bytes)> onReceived;  // some, as they come
        std::function<void(const std::string& reason)> onEnded;    // "": the server has closed it
    };

    Socket(std::string host, int port, Events events);
    ~Socket() { Close(); }
    Socket(const Socket&) = delete;

    bool IsConnected() const;
    void Send(std::string_view bytes);
    void Close();

private:
    struct State;
    static void Run(std::shared_ptr<State> state);
    std::shared_ptr<State> state;  // shared with the socket's thread
};
