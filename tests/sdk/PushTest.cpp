/*
 * Checks that the server learns the push token of this device for each login. A fake Client stands
 * in PushClient::current before NRemoteNotifications::Init runs; it keeps the token callback, so a
 * test decides when the token arrives. What went to the server is read with Asked.
 */
#include "engine/device/PushClient.h"
#include "network/ServerTest.h"
#include "sdk/NRemoteNotifications.h"

namespace {

struct Client : PushClient {
    explicit Client(std::string problem) : problem(std::move(problem)) {}
    // An empty text means that the device can receive pushes; any other is the reason why not, and
    // then Register must not be called.
    void Check(Done done) override { done(problem); }
    void Register(std::function<void(const std::string&)> onToken, std::function<void(const PushMessage&)>) override {
        ++registrations;
        token = std::move(onToken);
    }
    void RequestPermission(Done done) override { done(""); }
    void Subscribe(const std::string&, bool, Done done) override { done(""); }

    std::string problem;
    std::function<void(const std::string&)> token;
    int registrations = 0;
};

struct Push : ServerTest {
    // The current client is static and would otherwise outlive the test.
    ~Push() override { PushClient::current.reset(); }
    Client& Start(std::string problem) {
        auto made = std::make_unique<Client>(std::move(problem));
        Client& client = *made;
        // Ownership moves to PushClient, but the object stays where it is, so the returned
        // reference holds until current is replaced or reset.
        PushClient::current = std::move(made);
        NRemoteNotifications::Instance()->Init();
        return client;
    }
    std::string AskedAfterLogin() {
        Send(LoginFinished::Create());
        Answers();
        return Asked();
    }
};

}  // namespace

TEST_F(Push, EachPlayerWhoLogsInIsReachedAtThisDevice) {
    Client& client = Start("");
    EXPECT_EQ(AskedAfterLogin(), "");
    client.token("t1");
    Answers();
    const std::string told = Asked();
    EXPECT_TRUE(told.find(R"(push/update_fcmtoken {"token":"t1"})") != told.npos) << told;
    // The second login sends the known token again without a new registration.
    EXPECT_EQ(AskedAfterLogin(), told);
    EXPECT_EQ(client.registrations, 1);
}

TEST_F(Push, ADeviceThatCannotIsLeftAlone) {
    Client& client = Start("no services");
    EXPECT_EQ(AskedAfterLogin(), "");
    EXPECT_EQ(client.registrations, 0);
}
