// The socket, its frames, and messages of a WebSocket. The other end is played by the test.
#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>

#include "engine/base/Log.h"
#include "engine/scene/Loop.h"
#include "network/NSocketClient.h"
#include "network/NWebSocketClient.h"

namespace {

// One thread plays both ends. That works because a connection waits in the queue of the listener
// until accept takes it, and because See and Read let frames pass while they wait.
struct SocketTest : testing::Test {
    SocketTest() {
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t size = sizeof address;
        // The port was left at 0, so the system picks a free one, and getsockname must then tell
        // which it was.
        bind(listener, reinterpret_cast<sockaddr*>(&address), size);
        listen(listener, 1);
        getsockname(listener, reinterpret_cast<sockaddr*>(&address), &size);
        port = ntohs(address.sin_port);
    }
    ~SocketTest() override {
        Loop::Reset();
        close(listener);
        if (peer >= 0) close(peer);
    }

    // Lets frames pass until that was seen.
    void See(const std::string& expected) {
        // Gives up after 2000 frames, at least two seconds. The whole text has to match, so a
        // missing, surplus or misplaced event fails; taking the text out lets the next call start
        // empty.
        for (int i = 0; i < 2000 && seen != expected; ++i) Pass();
        EXPECT_EQ(std::exchange(seen, {}), expected);
    }
    void Write(std::string_view bytes) { EXPECT_EQ(write(peer, bytes.data(), bytes.size()), ssize_t(bytes.size())); }
    std::string Read(size_t count) {
        std::string bytes(count, '\0');
        size_t got = 0;
        for (int i = 0; i < 2000 && got < count; ++i) {
            // Must not block, or the client would get no frames in which to send. With nothing
            // there recv gives -1, which counts as 0 bytes.
            got += std::max<ssize_t>(recv(peer, bytes.data() + got, count - got, MSG_DONTWAIT), 0);
            if (got < count) Pass();
        }
        EXPECT_EQ(got, count);
        return bytes;
    }
    static void Pass() {
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
        Loop::Frame(0.001);
    }

    const int listener = socket(AF_INET, SOCK_STREAM, 0);
    int port = 0, peer = -1;
    std::string seen;
};

using namespace std::string_literals;

}  // namespace

TEST_F(SocketTest, FramesAreCutOutOfTheStream) {
    NSocketClient client([this] { seen += "connected "; }, [this] { seen += "over "; },
                         [this](NByteBuffer& frame) { seen += "[" + frame.ReadString() + "]"; });
    // Text sent before there is a connection is dropped and not kept for later: the first bytes
    // read below are those of the request.
    client.SessionSend("too early");
    client.Connect("127.0.0.1", port);
    peer = accept(listener, nullptr, nullptr);
    See("connected ");
    NByteBuffer request;
    // 258 is 0x0102 and travels with its low byte first. No length goes before it, unlike in the
    // frames the client receives.
    request.WriteShort(258);
    client.SendMessage(request);
    EXPECT_EQ(Read(2), "\x02\x01");

    // A frame of 4 bytes holds the text length 2 and "ab". Of the next, 3 bytes long, just one
    // byte is here; the following write brings the other two.
    Write("\x04\0\x02\0ab\x03\0\x01"s);
    See("[ab]");
    Write("\0c"s);
    See("[c]");
    // Reading the text fails before anything is added to seen. The frame is skipped, the
    // connection lives on, and the next frame, with a text of length 0, gives the [].
    Write("\x01\0x\x02\0\0\0"s);  // the first frame is too short for its text
    See("[]");
    const std::string longText(60'000, 'x');
    NByteBuffer frame;
    // 60002 does not fit a signed short and becomes -5534, but the two bytes are the same, and the
    // receiver must read them as unsigned.
    frame.WriteShort(static_cast<short>(longText.size() + 2));
    frame.WriteString(longText);
    Write(frame.ToBytes());
    See("[" + longText + "]");

    // The -1 keeps the destructor from closing the same descriptor again.
    close(std::exchange(peer, -1));
    See("over ");
    EXPECT_FALSE(client.IsConnected());
}

TEST_F(SocketTest, AServerThatIsNotThereEndsTheConnection) {
    // Nobody listens at the port any more. A connection that fails to come about ends in the same
    // callback as one that is lost.
    close(listener);
    NSocketClient client({}, [this] { seen += "over"; }, {});
    client.Connect("127.0.0.1", port);
    See("over");
}

TEST(ByteBuffer, HoldsValuesInTheOrderOfTheProtocol) {
    NByteBuffer out;
    out.WriteByte(200);
    out.WriteShort(-2);
    out.WriteInt(-70'000);
    out.WriteLong(1LL << 40);
    out.WriteFloat(1.5f);
    out.WriteDouble(-0.1);
    out.WriteString("Zo\xC3\xAB");
    // WriteBytes puts down no length of its own, so the 2 that ReadBytes expects is written first.
    // WriteString brings its own two-byte length.
    out.WriteInt(2);
    out.WriteBytes("xy");
    // The float starts after 1 + 2 + 4 + 8 = 15 bytes and has its high byte first, unlike the
    // short above.
    EXPECT_EQ(out.ToBytes().substr(15, 4), "\x3F\xC0\0\0"s);
    // 65535 is the most that a two-byte length can tell. The failed write leaves nothing behind,
    // as the buffer ends right after "xy".
    EXPECT_THROW(out.WriteString(std::string(65'536, 'x')), std::length_error);

    NByteBuffer in(out.ToBytes());
    EXPECT_EQ(in.ReadByte(), 200);
    // Shorts are read as unsigned: 65536 - 2 = 65534. Ints keep their sign.
    EXPECT_EQ(in.ReadShort(), 65'534);
    EXPECT_EQ(in.ReadInt(), -70'000);
    EXPECT_EQ(in.ReadLong(), 1LL << 40);
    EXPECT_EQ(in.ReadFloat(), 1.5f);
    EXPECT_EQ(in.ReadDouble(), -0.1);
    EXPECT_EQ(in.ReadString(), "Zo\xC3\xAB");
    EXPECT_EQ(in.ReadBytes(), "xy");
    EXPECT_THROW(in.ReadByte(), std::out_of_range);
}

TEST_F(SocketTest, AWebSocketCarriesMessages) {
    EXPECT_EQ(WebSocket::AnswerToKey("dGhlIHNhbXBsZSBub25jZQ=="), "s3pPLMBiTxaQ9kYGzzhZRbK+xOo=");
    WebSocket::Events events;
    events.onOpen = [this] { seen += "open "; };
    events.onMessage = [this](const std::string& message) { seen += message + " "; };
    events.onClosed = [this](int code, const std::string& reason) { seen += Format("closed{0}{1}", code, reason); };
    events.onError = [this](const std::string&) { seen += "error "; };
    NWebSocketClient client(events);
    const auto connect = [&](const std::string& answer) {
        if (peer >= 0) close(peer);
        client.Connect("127.0.0.1:" + std::to_string(port) + "/chat", "game");
        peer = accept(listener, nullptr, nullptr);
        // Byte by byte up to the empty line, since its length is not known beforehand.
        std::string greeting;
        while (!greeting.ends_with("\r\n\r\n")) greeting += Read(1);
        EXPECT_TRUE(greeting.starts_with("GET /chat HTTP/1.1\r\nHost: game\r\n"));
        const size_t key = greeting.find("Key: ") + 5;
        Write(Format(answer, WebSocket::AnswerToKey(greeting.substr(key, greeting.find('\r', key) - key))));
    };
    // The header's name is in small letters, so the client has to find it whatever the case.
    const std::string good = "HTTP/1.1 101 Switching\r\nsec-websocket-accept: {0}\r\n\r\n";
    connect(good);
    See("open ");

    client.SendMessage("hello");
    // Two bytes of header, four of mask and five of text. 0x85 is the mask bit with the length 5,
    // and the mask repeats after four bytes.
    const std::string frame = Read(11);
    EXPECT_EQ(frame.substr(0, 2), "\x82\x85");
    std::string text;
    for (int i = 0; i < 5; ++i) text += static_cast<char>(frame[6 + i] ^ frame[2 + i % 4]);
    EXPECT_EQ(text, "hello");

    // The literals are split because a hex escape would swallow a following "a" or "b" as one more
    // digit. The last frame stops after 0x7E, which says that the length follows in two bytes.
    Write(
        "\x81\x02hi\x01\x01"
        "a\x89\0\x80\x01"
        "b\x82\x7E"s);  // with a ping between two parts, and half a length
    See("hi ab ");
    EXPECT_EQ(Read(6).substr(0, 2), "\x8A\x80");
    // The missing length, high byte first: 0x0100 is 256.
    Write("\x01\0"s + std::string(256, 'x'));
    See(std::string(256, 'x') + " ");
    // The 5 bytes are a two-byte code, 0x03E9 or 1001, and the reason.
    Write(
        "\x88\x05\x03\xE9"
        "bye"s);
    See("closed1001bye");
    EXPECT_FALSE(client.IsConnected());

    connect(good);
    // 0x7F announces a length of eight bytes, here the largest there is. The client must give up
    // at once instead of waiting for so much.
    Write("\x81\x7F\xFF\xFF\xFF\xFF\xFF\xFF\xFF\xFF"s);
    See("open error closed1006");
    connect("HTTP/1.1 404 Not found\r\n\r\n");
    See("error closed1006");
}
