/*
 * Speaks the client's side of the WebSocket protocol over a Socket. Open builds the HTTP greeting,
 * which goes out as soon as the socket is connected. What comes back gathers in `received`:
 * ReadAnswer checks it until the server has agreed, then ReadFrame cuts off one whole frame after
 * another and OnFrame joins parts into messages. A lost connection, a bad answer and the server's
 * goodbye all lead to End, which reports the closing.
 */
#include "engine/web/WebSocket.h"

#include <openssl/evp.h>
#include <random>
#include <utility>

#include "engine/base/Text.h"

static std::string Base64(std::string_view bytes) {
    // Four characters for every three bytes begun, and one for the zero that EVP_EncodeBlock
    // writes behind them. 16 bytes need 24 + 1; the resize then cuts the zero off.
    std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');
    text.resize(EVP_EncodeBlock(reinterpret_cast<unsigned char*>(text.data()),
                                reinterpret_cast<const unsigned char*>(bytes.data()), static_cast<int>(bytes.size())));
    return text;
}

static std::string RandomBytes(int count) {
    std::random_device device;
    std::string bytes;
    while (count-- > 0) bytes += static_cast<char>(device());
    return bytes;
}

std::string WebSocket::AnswerToKey(const std::string& key) {
    const std::string text = key + "258EAFA5-E914-47DA-95CA-C5AB0DC85B11";
    unsigned char digest[EVP_MAX_MD_SIZE];
    unsigned size = 0;
    EVP_Digest(text.data(), text.size(), digest, &size, EVP_sha1(), nullptr);
    return Base64({reinterpret_cast<char*>(digest), size});
}

WebSocket::WebSocket(Events events) : events(std::move(events)), key(Base64(RandomBytes(16))) {}

std::shared_ptr<WebSocket> WebSocket::Open(const std::string& address, const std::string& host, Events events) {
    const std::shared_ptr<WebSocket> opened(new WebSocket(std::move(events)));
    // Without a slash the whole address is the server and the path is empty, for which "/" is
    // sent.
    const size_t slash = std::min(address.find('/'), address.size());
    const std::string server = address.substr(0, slash), path = address.substr(slash);
    const size_t colon = server.rfind(':');
    int port = 80;
    if (colon != std::string::npos) ParseNumber(std::string_view(server).substr(colon + 1), port);
    const std::string greeting = "GET " + (path.empty() ? "/" : path) +
                                 " HTTP/1.1\r\nHost: " + (host.empty() ? server : host) +
                                 "\r\nUpgrade: websocket\r\nConnection: Upgrade\r\n" +
                                 "Sec-WebSocket-Key: " + opened->key + "\r\nSec-WebSocket-Version: 13\r\n\r\n";
    // An event may drop the last pointer to this object, which then lives until the event is over.
    const std::weak_ptr self = opened;
    // These functions hold a weak pointer because this object owns the socket that keeps them: a
    // shared one would close a ring, and neither would ever be freed.
    Socket::Events onSocket;
    onSocket.onConnected = [self, greeting] { self.lock()->socket->Send(greeting); };
    onSocket.onReceived = [self](const std::string& bytes) { self.lock()->OnReceived(bytes); };
    onSocket.onEnded = [self](const std::string& reason) { self.lock()->OnEnded(reason); };
    opened->socket = std::make_unique<Socket>(server.substr(0, colon), port, std::move(onSocket));
    return opened;
}

void WebSocket::Close() {
    if (IsConnected()) SendFrame(8, "\x03\xE8");  // 1000: all is well
    events = {};
    isOpen = false;
    socket->Close();
}

void WebSocket::OnEnded(const std::string& reason) { reason.empty() ? End(1006, "") : Fail(reason); }

void WebSocket::Fail(const std::string& problem) {
    // The copy keeps the function alive while it runs, even if it calls Close, which empties
    // `events`. End then finds no onClosed and stays silent.
    if (const auto call = events.onError) call(problem);
    End(1006, "");
}

void WebSocket::End(int code, const std::string& reason) {
    // Taken before Close, which empties `events`; a second End finds nothing left to call.
    const auto call = events.onClosed;
    Close();
    if (call) call(code, reason);
}

void WebSocket::OnReceived(const std::string& bytes) {
    received += bytes;
    if (!isOpen && !ReadAnswer()) return;
    // Asked again before each frame, since a handler may have closed the connection during the
    // last one.
    while (isOpen && ReadFrame()) {
    }
}

bool WebSocket::ReadAnswer() {
    const size_t end = received.find("\r\n\r\n");
    if (end == std::string::npos) {
        if (received.size() > 8192) Fail("the server does not answer the greeting");
        return false;
    }
    const std::string answer = received.substr(0, end + 2);
    // Frames may follow in the same bytes; they stay in `received` for OnReceived to read at once.
    received.erase(0, end + 4);
    bool isAccepted = false;
    for (const auto line : Split(answer, '\n')) {
        const size_t colon = line.find(':');
        isAccepted |= colon != std::string_view::npos &&
                      SameIgnoringCase(line.substr(0, colon), "Sec-WebSocket-Accept") &&
                      Trimmed(line.substr(colon + 1)) == AnswerToKey(key);
    }
    if (!answer.starts_with("HTTP/1.1 101") || !isAccepted) {
        Fail("the server does not speak the protocol: " + answer.substr(0, answer.find('\r')));
        return false;
    }
    isOpen = true;
    if (const auto call = events.onOpen) call();
    // Not simply true: onOpen may have called Close.
    return isOpen;
}

// A frame: a byte with "last" and the kind, a length of 1, 3 or 9 bytes, and the content.
bool WebSocket::ReadFrame() {
    const auto byteAt = [this](size_t at) { return static_cast<unsigned char>(received[at]); };
    if (received.size() < 2) return false;
    const bool isMasked = byteAt(1) & 0x80;
    size_t length = byteAt(1) & 0x7F, start = 2;
    // 126 announces two bytes of length, 127 eight, the high one first. So 126, 1, 0 means 256
    // bytes of content, which starts at 4.
    if (length > 125) {
        start += length == 126 ? 2 : 8;
        if (received.size() < start) return false;
        length = 0;
        for (size_t at = 2; at < start; ++at) length = length << 8 | byteAt(at);
    }
    // Checked before the content is there, so that a huge length is not waited for. Each part
    // passed this check, so `message` is never longer than the limit and the subtraction cannot
    // wrap.
    if (isMasked || length > longestMessage - message.size()) {
        Fail("the server sends what it must not");
        return false;
    }
    // Nothing has been taken out yet; the next bytes start the same frame over.
    if (received.size() - start < length) return false;
    const int first = byteAt(0);
    std::string content = received.substr(start, length);
    received.erase(0, start + length);
    OnFrame(first & 0x0F, first & 0x80, std::move(content));
    return true;
}

void WebSocket::OnFrame(int kind, bool isLast, std::string bytes) {
    // A ping goes back as a pong with the same content. Both may come between the parts of a
    // message, which they leave untouched.
    if (kind == 9) return SendFrame(10, bytes);
    if (kind == 10) return;
    if (kind == 8) {
        const auto byteAt = [&bytes](int at) { return static_cast<unsigned char>(bytes[at]); };
        return bytes.size() < 2 ? End(1005, "") : End(byteAt(0) << 8 | byteAt(1), bytes.substr(2));
    }
    message += bytes;
    if (!isLast) return;
    const std::string whole = std::exchange(message, {});
    if (const auto call = events.onMessage) call(whole);
}

void WebSocket::SendFrame(int kind, std::string_view bytes) {
    std::string frame{static_cast<char>(0x80 | kind)};
    const int lengthBytes = bytes.size() < 126 ? 0 : bytes.size() < 65536 ? 2 : 8;
    // The high bit says that a mask follows, which the protocol demands of clients. 300 bytes are
    // announced as 126, then 1 and 44.
    frame += static_cast<char>(0x80 | (lengthBytes == 0 ? bytes.size() : lengthBytes == 2 ? 126 : 127));
    for (int i = lengthBytes; i-- > 0;) frame += static_cast<char>(bytes.size() >> (8 * i));
    const std::string mask = RandomBytes(4);
    frame += mask;
    for (size_t i = 0; i < bytes.size(); ++i) frame += static_cast<char>(bytes[i] ^ mask[i % 4]);
    socket->Send(frame);
}
