// What the servers remember, asked by the game.
#include <httplib.h>
#include <thread>

#include "engine/device/Device.h"
#include "events/rewards/mail/MailRecords.h"
#include "network/ServerTest.h"

namespace {

struct GameServerTest : ServerTest {
    GameServerTest() { Restart(); }
    void Restart() {
        // The old server has to be gone before the next one opens the same folder. Assigning the
        // new pointer directly would build the second server while the first still lives.
        lasting.reset();
        lasting = std::make_unique<GameServer>(GameServer::Setup{.folder = folder.path});
        // Each start hands the address over again, so the game follows the new server even if its
        // address differs from the last.
        NGameConfig::UseServer(lasting->address);
    }
    // Answers() runs the callback before the function returns, which the capture of the local by
    // reference relies on. A failed question gives "refused", an empty mailbox gives "".
    std::string Mails() {
        std::string texts;
        Network().LoadMail([&](bool ok, const std::vector<NJson::Mail>& mails) {
            texts = ok ? "" : "refused";
            for (const auto& mail : mails) texts += mail.content.message + " ";
        });
        Answers();
        return texts;
    }

    // Declared before the server, so the folder exists when the constructor calls Restart() and
    // outlives the server on destruction.
    TestFolder folder;
    std::unique_ptr<GameServer> lasting;
};

}  // namespace

TEST_F(GameServerTest, ARestartCostsNothing) {
    LogIn();
    NGameRuntime::Instance()->SetHasLoggedIn(true);
    lasting->Tell("clock 2027-01-04 05:00");
    lasting->Tell(R"(mail {"message":"hello"})");
    Restart();
    EXPECT_EQ(Mails(), "hello ");  // by the same session
    // The last digit of the minutes stays open, because the clock may have moved on: 05:00 to
    // 05:09 all match.
    EXPECT_TRUE(lasting->Tell("clock").starts_with("2027-01-04 05:0"));
}

TEST_F(GameServerTest, ADamagedFileCostsItself) {
    lasting->Tell("join ada ben");
    LogIn();
    lasting.reset();
    // The array and the object are never closed, so this isn't valid JSON; the other file is left
    // empty.
    files::Write(folder.path + "/players/player1.json", R"({"devices":["ada")");
    files::Write(folder.path + "/server.json", "");
    const LogCapture log;
    Restart();
    EXPECT_TRUE(log.Has("player1.json is damaged"));
    EXPECT_TRUE(log.Has("server.json is damaged"));
    EXPECT_EQ(lasting->Tell("who"), "player2: " + Device::Id() + "\n");
    lasting->Tell("join ada ben");  // a new account takes nobody's name
    Restart();
    EXPECT_TRUE(lasting->Tell("who").find(Device::Id()) != std::string::npos);
    EXPECT_TRUE(lasting->Tell("who").find("ada ben") != std::string::npos);
}

TEST_F(GameServerTest, OrdersGetThroughHoweverManyQuestionsAreHeldBack) {
    constexpr size_t asked = 8;  // as many as the game asks at a time
    lasting->Tell("hold /");
    for (size_t i = 0; i < asked; ++i) WebRequest::Get(lasting->address)->Send();
    // Each TakeQuestions() brings only what has arrived since the last, so the sizes are added up
    // until all eight are held. Only then does the order have to get through.
    for (size_t held = 0; held < asked; held += lasting->TakeQuestions().size()) std::this_thread::yield();
    httplib::Client orders(lasting->address);
    // Ten seconds without an answer make the order fail, where it might otherwise wait on a server
    // that is fully occupied.
    orders.set_read_timeout(10);
    EXPECT_TRUE(orders.Post("/tell", "release", "text/plain"));
}

TEST_F(GameServerTest, PagesInABrowserGiveNoOrders) {
    httplib::Client page(lasting->address);
    EXPECT_EQ(page.Post("/tell", "clock", "text/plain")->status, 200);
    // Browsers put an Origin header on a POST from another site's page; that header alone turns
    // the same order from 200 into 403.
    EXPECT_EQ(page.Post("/tell", {{"Origin", "http://example.com"}}, "clock", "text/plain")->status, 403);
}
