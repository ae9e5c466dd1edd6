// The log-in, and the player's save at the servers.
#include "analytics/PlayerRecords.h"
#include "core/bus/DebugSetValue.h"
#include "engine/base/Log.h"
#include "engine/device/DesktopSdk.h"
#include "engine/device/Device.h"
#include "events/framework/CalenderEvents.h"
#include "events/tournaments/TournamentEvents.h"
#include "match3/levels/LevelEvents.h"
#include "network/ServerTest.h"
#include "resources/OtaEvents.h"
#include "runtime/GameEvents.h"
#include "runtime/NAccountManager.h"
#include "runtime/VersionUpdate.h"
#include "ui/SoundEvents.h"
#include "userdata/UserDataEvents.h"

namespace {

// Logs in to a test server and collects events as short texts. Each Note turns one kind of event
// into a word, and Seen returns the words since the last call in the order in which they came, so
// a missing, doubled or misplaced event changes the text.
struct AccountTest : ServerTest {
    AccountTest() {
        // A log-in that brings a save reads "in:" and the level, one without a save just "in:",
        // and a failed one "offline:". These words appear in the expected texts of most tests
        // below.
        Note<ServerUserDataGot>([](const auto& event) {
            return Format("{0}:{1}", event.isSuccess ? "in" : "offline", event.jsonFile["data"]["_level"].Text());
        });
        Note<FacebookVerifiedFailed>([](const auto&) { return "facebook"; });
        Note<AppleVerifiedFailed>([](const auto&) { return "apple"; });
    }
    // Sends a save and returns what the caller was told, as "True" or "False" and the reply. The
    // versions count the changes of each device. The callback writes into a local variable, so
    // Answers has to run before the return; "none" would mean that nobody called back.
    std::string Save(const char* versions, const char* data = R"({"_level":"7"})") {
        std::string answer = "none";
        Network().Save(JsonNode::Parse(data), JsonNode::Parse(versions),
                       [&answer](bool ok, const std::string& reply) { answer = Format("{0} {1}", ok, reply); });
        Answers();
        return answer;
    }
};

}  // namespace

TEST_F(AccountTest, TellsEverybodyWhatTheLogInBrings) {
    Note<AuditInfoReceived>([](const auto& event) { return Format("audit{0}", event.enable); });
    Note<ServerConfigUpdated>([](const auto& event) { return event.config["googleplay_url"].Text(); });
    Note<ResourceOtaConfigGot>([](const auto& event) { return event.gameConfig["ota_version_android"].Text(); });
    Note<LevelInfosGot>([](const auto& event) { return event.gameConfig["levelinfos"].Text(); });
    // The order adds these fields to the server's usual answer, so the uid still comes from the
    // account it made itself.
    server.Tell(R"(add login {"auto_audit_flag":true,"abtest_group_id":7,"is_override_abtest_group":true,
                    "config_vals":{"googleplay_url":"shop"},"game_config":{"ota_version_android":"606",
                    "levelinfos":"1-5","privilege_account":"anna-ben"},"server_time":"1800000000"})");
    LogIn();
    // The level is empty because nothing has been saved yet. The second log-in below gets the 7
    // that Save has sent in between.
    EXPECT_EQ(Seen(), "auditTrue shop in: 606 1-5 ");
    EXPECT_EQ(Network().uid, "player1");
    EXPECT_EQ(user->account.uid, "player1");
    EXPECT_EQ(user->account.devices, std::vector{Device::Id()});
    EXPECT_EQ(NAccountManager::Instance().LastTimeLoginABTestGroupId, 7);
    EXPECT_TRUE(NAccountManager::Instance().LastTimeLoginABTestOverride);
    // The time arrives as text and must still be read as a number.
    EXPECT_EQ(NTimeUtils::MServerTime(), 1800000000);
    EXPECT_EQ(Settings::GetText("server.privilege.accounts"), "anna-ben");

    EXPECT_EQ(Save(R"({"me":1})"), R"(True {"err_code":"OK"})");
    LogIn();
    EXPECT_EQ(Seen(), "auditTrue shop in:7 606 1-5 ");
}

TEST_F(AccountTest, TwoDevicesBelongToOneAccount) {
    server.Tell("join other " + Device::Id());
    LogIn();
    // The device joins an account that already has another one. The log-in must bring back both,
    // and the server must not have opened a second account for it.
    EXPECT_EQ(user->account.devices, (std::vector{std::string("other"), Device::Id()}));
    EXPECT_EQ(server.Tell("who"), "player1: other " + Device::Id() + "\n");
}

TEST_F(AccountTest, EveryLogInEndsOnce) {
    const struct {
        const char *order, *seen;
        NGameNetwork::LoginState state;
    } cases[] = {
        {"fail login 500", "offline: ", NGameNetwork::LoginState::Fail},
        {"forge login", "offline: ", NGameNetwork::LoginState::Fail},
        {"say login ]]", "offline: ", NGameNetwork::LoginState::Fail},
        {"say login []", "offline: ", NGameNetwork::LoginState::Fail},
        {R"(say login {"err_code":"OK"})", "offline: ", NGameNetwork::LoginState::Fail},
        {R"(add login {"err_code":"TryAgain"})", "offline: ", NGameNetwork::LoginState::Fail},
        {R"(add login {"err_code":"5"})", "facebook ", NGameNetwork::LoginState::None},
        {R"(add login {"err_code":"AppleSignInVerifyFailed"})", "apple ", NGameNetwork::LoginState::None},
        {R"(add login {"err_code":200,"server_time":"soon"})", "in: ", NGameNetwork::LoginState::Ok},
        {R"(add login {"game_config":[1],"config_vals":"no"})", "in: ", NGameNetwork::LoginState::Ok},
    };
    for (const auto& [order, expected, state] : cases) {
        // Takes back the order of the case before, which would otherwise still hold.
        server.Tell("good");
        EXPECT_EQ(server.Tell(order), "");
        LogIn();
        // The text is compared as a whole, so an answer that led to two endings would fail here as
        // well as one that led to none.
        EXPECT_EQ(Seen(), expected) << order;
        EXPECT_EQ(Network().loginState(), state) << order;
    }
}

TEST_F(AccountTest, ServersThatAreOnlyStartingAreAskedAgainWithGrowingWaits) {
    server.Tell(R"(add login {"err_code":"UnknownProject"})");
    LogIn();
    // Throws away the question of the log-in itself, so that only the repeated ones are counted.
    server.TakeQuestions();
    std::string asked;  // in each tenth of a second
    for (int i = 0; i < 400; ++i) {
        Frames(1, 0.1);
        Answers();
        asked += server.TakeQuestions().empty() ? '.' : '!';
    }
    // Within 40 seconds the question is repeated five times, the first time within three tenths of
    // a second. Only when these are used up is the player told to go on offline, and only once.
    EXPECT_EQ(std::count(asked.begin(), asked.end(), '!'), 5) << asked;
    EXPECT_LT(asked.find('!'), 3u);
    EXPECT_EQ(Seen(), "offline: ");

    LogIn();
    // The server recovers while the log-in is waiting for its next try. The same log-in then
    // succeeds, with no offline in between.
    server.Tell("good");
    Frames(2, 0.1);
    Answers();
    EXPECT_EQ(Seen(), "in: ");
}

TEST_F(AccountTest, TriesEachAddressOnce) {
    Note<NGB_SendLoginNetwork>([](const auto& event) {
        // Only the last four characters of the address are kept, as the full one differs from run
        // to run. The check of the length keeps substr within an empty address, which is what a
        // complete failure reports.
        return Format("{0}:{1}:{2}", event.url.substr(event.url.size() > 4 ? event.url.size() - 4 : 0), event.result,
                      event.retryTimes);
    });
    const std::string good = NGameConfig::MainServer();
    // The good address stands between two at which nobody answers, so the first try has to fail
    // before it is reached.
    NGameConfig::MainServerList = URLList("main_url", {"http://127.0.0.1:1", good, "http://127.0.0.1:2"});
    LogIn();
    // One failed address before the good one gives a retry count of 1. The address that worked is
    // stored for the next start.
    EXPECT_EQ(Seen(), "game:1:1 in: ");
    EXPECT_EQ(Settings::GetText("main_url"), good);

    server.Tell("fail / 503");
    LogIn();
    // Now the good address fails too: three addresses, three tries, no address in the event. The
    // stored one must survive this, since being offline for a while says nothing against it.
    EXPECT_EQ(Seen(), ":0:3 offline: ");
    EXPECT_EQ(Settings::GetText("main_url"), good);
    EXPECT_EQ(NGameConfig::MainServer(), good);
}

TEST_F(AccountTest, ALateAnswerToAnOlderLogInCountsNoMore) {
    server.Tell("slow login 0.2");
    Network().Login(NSocialPlatformType::None, "");
    // Gives the first question time to reach the server while the slow order still holds.
    // Otherwise both log-ins would get the new answer.
    WebRequest::WaitForAnswer(0.05);
    server.Tell("good");
    server.Tell(R"(add login {"account":{"id":"newer"}})");
    LogIn();
    // Two log-ins were begun but only one end is told, and the uid is that of the second.
    EXPECT_EQ(Seen(), "in: ");
    EXPECT_EQ(Network().uid, "newer");
}

TEST_F(AccountTest, TheSocialAccountIsOnlyNamedWithItsToken) {
    const auto credential = [] {
        const JsonNode made = NGameNetwork::CreateCredential(NSocialPlatformType::Facebook);
        return made["type"].Text() + ":" + made["facebook_token"].Text();
    };
    EXPECT_EQ(credential(), "Device:");
    DesktopSdk::Get().SetAnswer("SocialWrapper.isSupportLogin", true);
    // Support alone is not enough: without login data there is no token, and the credential falls
    // back to the device.
    EXPECT_EQ(credential(), "Device:");
    DesktopSdk::Get().SetAnswer("SocialWrapper.getLoginData", NativeText(R"({"token":"anna"})"));
    EXPECT_EQ(credential(), "Facebook:anna");

    std::string answers;
    LogIn();
    Network().BindSocialUser("1", NSocialPlatformType::Facebook,
                             [&](bool ok, const std::string& reply) { answers += Format("{0}{1}", ok, reply); });
    Answers();
    EXPECT_EQ(answers, R"(True{"err_code":"OK"})");
    EXPECT_FALSE(Asked().empty());
}

TEST_F(AccountTest, ATokenIsAskedForAfterAFailedLogIn) {
    std::string answers;
    const auto ensure = [&] {
        Network().EnsureToken(NSocialPlatformType::None, "", [&](bool ok) { answers += ok ? "yes " : "no "; });
        Answers();
        return std::exchange(answers, {});
    };
    // Before any log-in has failed there is nothing to repair, so the answer is no even though the
    // server is well.
    EXPECT_EQ(ensure(), "no ");
    server.Tell("fail login 500");
    LogIn();
    EXPECT_EQ(ensure(), "no ");
    server.Tell("good");
    EXPECT_EQ(ensure(), "yes ");
    // A token is less than a log-in. The state is HasToken and not Ok, so the save below is still
    // refused.
    EXPECT_EQ(Network().loginState(), NGameNetwork::LoginState::HasToken);
    EXPECT_EQ(Save(R"({"me":1})"), "False bad login state");
}

// The record may hold the save of another account already, which must not go where the old one lies.
TEST_F(AccountTest, NothingIsSavedFromTheStartOfALogInUntilItHasSucceeded) {
    EXPECT_EQ(Save(R"({"me":1})"), "False bad login state");
    LogIn();
    EXPECT_EQ(Save(R"({"me":1})"), R"(True {"err_code":"OK"})");
    // One order that succeeds and three that fail in different ways. The first round starts from a
    // state in which saving was allowed, so it shows that beginning a log-in withdraws this.
    for (const char* order : {"slow login 0", R"(add login {"err_code":"FacebookVerifyFailed"})", "fail login 500",
                              R"(say login {"err_code":"OK"})"}) {
        server.Tell("good");
        server.Tell(order);
        Network().Login(NSocialPlatformType::None, "");
        // Sent right after Login, before its answer can have been handled, so it must be refused
        // whatever the answer will be.
        Network().Save(JsonNode::Object(), JsonNode::Object(), [&](bool ok, const std::string&) { EXPECT_FALSE(ok); });
        Answers();
        // After the slow but successful log-in saving is allowed again, so only the failed ones
        // are checked here.
        if (Network().loginState() != NGameNetwork::LoginState::Ok)
            EXPECT_EQ(Save(R"({"me":2})"), "False bad login state") << order;
    }
}

TEST_F(AccountTest, ASaveThatLacksAnotherDevicesChangesBringsThePlayerHome) {
    Note<GameMayEnd>([](const auto&) { return "secure"; });
    Note<EraseEndGame>([](const auto& event) { return ToText(event.reason); });
    Note<PauseMusic>([](const auto& event) { return ToText(event.where) + (event.pause ? " off" : " on"); });
    Note<GameToHome>([](const auto&) { return "home"; });
    Note<ShowUserConflict>([](const auto&) { return "conflict"; });
    bool isInGame = false, isProcessing = false;
    // The question goes over the bus, and whoever knows the answer calls back. The test takes that
    // part and answers from the two flags, which it changes along the way.
    NEventManager::Instance()->Listen<IsInGame>([&](const auto& event) { event.callback(isInGame); });
    NEventManager::Instance()->Listen<IsProcessingConflict>([&](const auto& event) { event.callback(isProcessing); });
    LogIn();
    // The server now knows three changes of another device. A later save that does not name them
    // was made without having seen them.
    Save(R"({"me":1,"other":3})");
    Seen();

    // The request itself went well, hence True; the conflict stands only in the reply.
    EXPECT_EQ(Save(R"({"me":2})"), R"(True {"err_code":"SaveVerionConflict"})");
    EXPECT_EQ(Seen(), "conflict ");
    isInGame = true;
    Save(R"({"me":2})");
    // The order matters to the player: first the game is secured and ended, then the music goes on
    // and the home screen comes, and only there is the conflict shown.
    EXPECT_EQ(Seen(), "secure CANCEL game on home conflict ");
    isProcessing = true;
    Save(R"({"me":2})");
    // While one conflict is being handled, a second one must not interrupt it.
    EXPECT_EQ(Seen(), "");
    Save(R"({"me":2,"other":3})");
    EXPECT_EQ(Seen(), "");
    // Both flags are cleared first, so the silence in the rest of the test cannot come from a
    // conflict that seems to be in progress.
    isInGame = isProcessing = false;
    // One that is overtaken by the next tells of no other device.
    Network().Save(JsonNode::Parse("{}"), JsonNode::Parse(R"({"me":2})"), [](bool, const std::string&) {});
    Save(R"({"me":3,"other":3})");
    EXPECT_EQ(Seen(), "");
    server.Tell("forge save_file");  // anybody could say that
    Save(R"({"me":2})");
    EXPECT_EQ(Seen(), "");
}

TEST_F(AccountTest, OtherPlayersAreKnownByPartsOfTheirSaves) {
    LogIn();
    Save(R"({"me":1})", R"({"_userName":"Zo\"e","_profileData":{"_iconId":"12"}})");
    std::string seen;
    // A dot leads into a nested object. The brief keeps the whole path as one flat key, as the
    // expected text shows.
    Network().GetUserBriefs(IdType::USERID, {"player1", "nobody"}, {"_userName", "_profileData._iconId"},
                            [&](bool ok, const auto& briefs) {
                                seen += Format("{0} {1} ", ok, briefs.Count());
                                for (const auto& [id, brief] : briefs) seen += brief.Uid + brief.Data.Print();
                            });
    Answers();
    // Two players were asked for and one is known: the unknown one is left out and is no reason to
    // fail. The quote in the name has to come through escaped.
    EXPECT_EQ(seen, R"(True 1 player1{"_userName":"Zo\"e","_profileData._iconId":"12"})");
    server.Tell("fail batch 500");
    Network().GetUserBriefs(IdType::USERID, {}, {}, [&](bool ok, const auto&) { EXPECT_FALSE(ok); });
    Answers();
}

TEST_F(AccountTest, ABackUpGoesToTheDataService) {
    // Empties the list of questions, so that the next call returns the back-up alone. No log-in
    // comes first, as a back-up does not depend on its state.
    Asked();
    Network().BackupUserData("a\"b", JsonNode::Parse(R"({"_level":"3"})"), JsonNode::Parse(R"({"me":1})"));
    Answers();
    const std::string asked = Asked();
    // The record is the path, a space and the body, so the JSON starts at the first brace.
    const JsonNode body = JsonNode::Parse(std::string_view(asked).substr(asked.find('{')));
    EXPECT_TRUE(asked.starts_with("/data/submit_backup_file "));
    EXPECT_EQ(body["user_id"].Text(), "a\"b");
    EXPECT_EQ(body["file"]["data"]["_level"].Text(), "3");
    EXPECT_EQ(body["android_id"].Text().size(), 16u);
}

TEST_F(AccountTest, NoticesOfNewVersionsAreReadWhenTheyMakeSense) {
    LogIn();
    const auto ask = [&](const std::string& order) {
        server.Tell("good");
        server.Tell("add check_version " + order);
        std::string seen;
        Network().RequestVersionUpdate([&](bool ok, const VersionUpdateContent& content) {
            seen = ok ? Format("{0}|{1}|{2}", ToText(content.update_type), content.version_update_content,
                               content.update_rewards.size())
                      : "none";
        });
        Answers();
        return seen;
    };
    // An answer without any fields means that no update is needed, not that something failed.
    EXPECT_EQ(ask("{}"), "NO_NEED_UPDATE||0");
    // The server sends a backslash and an n, which become a real line break. The second reward has
    // no count and is dropped, so one remains.
    EXPECT_EQ(ask(R"({"update_type":2,"version_update_content":"a\\nb",
                      "update_rewards":[{"id":"3","count":1},{"id":4}]})"),
              "MUST_UPDATE|a\nb|1");
    EXPECT_EQ(ask(R"({"update_type":"LATER"})"), "none");
    // 9 is a number but none of the known kinds, so the whole notice is refused, just like the
    // word above.
    EXPECT_EQ(ask(R"({"update_type":9})"), "none");
}

TEST_F(AccountTest, TablesOfTheServersKeepTheirQuotesAndLineBreaks) {
    Note<DyncTableGot>([](const auto& event) { return event.tables["text"].Text(); });
    Note<DebugSetValue>([](const auto& event) { return event.value; });
    LogIn();
    Seen();
    const auto ask = [&](const char* json) {
        server.Tell("good");
        JsonNode more = JsonNode::Object();
        // The tables travel as JSON text inside JSON. Adding them as a string lets Print escape
        // them once more, as a server would.
        more.Add("dyn_table_json", json);
        server.Tell("add dyn_tables " + more.Print());
        Network().RequestDyncTables(0, 3);
        Answers();
        const std::string seen = Seen();
        // The log starts with a text that ends in a brace and a space; only what follows it is of
        // interest.
        return seen.substr(seen.find("} ") + 2);
    };
    EXPECT_EQ(ask(R"({"text":"a \"quoted\"\nline"})"), "a \"quoted\"\nline ok version = 3 ");
    // In this raw string the backslashes are part of the text, so the table is escaped once too
    // often. It must be read all the same.
    EXPECT_EQ(ask(R"({\"text\":\"escaped twice\"})"), "escaped twice ok version = 3 ");
    EXPECT_EQ(ask(""), "no tables ");
    // Text that cannot be parsed is reported as an exception, while an empty one just means that
    // there are no tables.
    EXPECT_TRUE(ask("{").starts_with("exception: "));
}
