/*
 * Runs one TCP connection on a thread of its own, which shares a State with the Socket. Send adds
 * to a guarded buffer and rings an eventfd, which ends the thread's poll; the thread then sends,
 * receives and posts the events to the main loop. Close raises a flag, drops the events and rings.
 * The State closes the connection when its last holder lets go of it.
 */
#include "engine/web/Socket.h"

#include <atomic>
#include <cerrno>
#include <cstring>
#include <mutex>
#include <netdb.h>
#include <netinet/tcp.h>
#include <poll.h>
#include <sys/eventfd.h>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>

#include "engine/scene/Loop.h"

struct Socket::State {
    std::string host;
    int port;
    Events events;  // of the main thread
    std::atomic<bool> isConnected = false, isClosed = false;

    const int wakeUp = eventfd(0, EFD_CLOEXEC | EFD_NONBLOCK);
    int connection = -1;  // of the thread, like all below
    std::string error;

    std::mutex mutex;
    std::string toSend;  // guarded by it

    State(std::string host, int port, Events events) : host(std::move(host)), port(port), events(std::move(events)) {}
    ~State() {
        if (connection >= 0) close(connection);
        close(wakeUp);
    }

    // Waits for the connection or for the main thread; false once it was closed.
    bool Wait(short wanted, short& happened) {
        // There is no time limit, so whatever the thread must notice has to ring wakeUp. When only
        // that rang, the result is true with happened at 0.
        pollfd both[] = {{connection, wanted, 0}, {wakeUp, POLLIN, 0}};
        while (poll(both, 2, -1) < 0 && errno == EINTR) {
        }
        eventfd_t count;
        // Reading sets the counter back to 0; otherwise the next poll would return at once.
        // Several rings before it count as one.
        if (both[1].revents) eventfd_read(wakeUp, &count);
        happened = both[0].revents;
        return !isClosed;
    }

    bool Connect() {
        addrinfo wanted{}, *found = nullptr;
        wanted.ai_socktype = SOCK_STREAM;
        if (const int problem = getaddrinfo(host.c_str(), std::to_string(port).c_str(), &wanted, &found)) {
            error = gai_strerror(problem);
            return false;
        }
        const std::unique_ptr<addrinfo, decltype(&freeaddrinfo)> all(found, freeaddrinfo);
        // The addresses are tried in the order they were found, until one connects or the socket
        // is closed.
        for (const addrinfo* at = found; at && !isClosed; at = at->ai_next) {
            if (connection >= 0) close(connection);
            connection = socket(at->ai_family, SOCK_STREAM | SOCK_CLOEXEC | SOCK_NONBLOCK, 0);
            int problem = errno, isOn = 1;
            setsockopt(connection, IPPROTO_TCP, TCP_NODELAY, &isOn, sizeof isOn);
            if (connection >= 0 && (connect(connection, at->ai_addr, at->ai_addrlen) == 0 || errno == EINPROGRESS)) {
                short happened = 0;
                // A Send while it is still connecting ends the wait with nothing happened, and it
                // has to wait again.
                while (Wait(POLLOUT, happened) && !happened) {
                }
                // Being writable does not yet mean connected; SO_ERROR holds the outcome. It can
                // also be 0 when Close broke off the wait, so isClosed has the last word.
                socklen_t size = sizeof problem;
                getsockopt(connection, SOL_SOCKET, SO_ERROR, &problem, &size);
                if (problem == 0) return !isClosed;
            }
            error = std::strerror(problem);
        }
        return false;
    }

    // False when the stream is over.
    bool SendWaiting(bool& isMore) {
        const std::lock_guard lock(mutex);
        // Without MSG_NOSIGNAL, sending to a connection the other side has closed would raise
        // SIGPIPE, which by default ends the process.
        const ssize_t sent = toSend.empty() ? 0 : send(connection, toSend.data(), toSend.size(), MSG_NOSIGNAL);
        // The connection may take only a part: of 10 bytes with 4 sent, 6 stay and isMore is true.
        if (sent > 0) toSend.erase(0, sent);
        isMore = !toSend.empty();
        if (sent >= 0 || errno == EAGAIN || errno == EINTR) return true;
        error = std::strerror(errno);
        return false;
    }
};

Socket::Socket(std::string host, int port, Events events)
    : state(std::make_shared<State>(std::move(host), port, std::move(events))) {
    std::thread(Run, state).detach();  // looking up a name cannot be broken off
}

bool Socket::IsConnected() const { return state->isConnected && !state->isClosed; }

void Socket::Send(std::string_view bytes) {
    {
        const std::lock_guard lock(state->mutex);
        state->toSend += bytes;
    }
    eventfd_write(state->wakeUp, 1);
}

void Socket::Close() {
    // The exchange lets only the first call through, so the destructor may follow an explicit
    // Close.
    if (state->isClosed.exchange(true)) return;
    state->events = {};
    eventfd_write(state->wakeUp, 1);
}

void Socket::Run(std::shared_ptr<State> state) {
    // The events may close the socket, whose functions must outlast the call.
    const auto tell = [&state](auto Events::*event, auto... values) {
        if (state->isClosed) return;
        Loop::Post([=, state = state] {
            // The events are read here, on the main thread, which alone may touch them. Close
            // empties them, so the function is copied before it is called.
            const auto call = state->events.*event;
            if (call && !state->isClosed) call(values...);
        });
    };
    if (state->Connect()) {
        state->isConnected = true;
        tell(&Events::onConnected);
        char bytes[8192];
        bool isMore = false;
        short happened = 0;
        // POLLOUT is asked for only while bytes are waiting, as an idle connection is nearly
        // always writable and poll would never rest.
        while (state->SendWaiting(isMore) && state->Wait(isMore ? POLLIN | POLLOUT : POLLIN, happened)) {
            // A hang-up or an error goes on to recv as well, which hands over what is left and
            // then the end or the reason.
            if (!(happened & (POLLIN | POLLHUP | POLLERR))) continue;
            const ssize_t count = recv(state->connection, bytes, sizeof bytes, 0);
            if (count > 0) {
                tell(&Events::onReceived, std::string(bytes, count));
            } else if (count == 0 || (errno != EAGAIN && errno != EINTR)) {
                if (count < 0) state->error = std::strerror(errno);
                break;
            }
        }
        state->isConnected = false;
        state->SendWaiting(isMore);  // a last word before it was closed
    }
    tell(&Events::onEnded, state->error);
}
