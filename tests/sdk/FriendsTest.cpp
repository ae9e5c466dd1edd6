/*
 * Follows the player's friends from the social SDK to the game's own cache. SocialRetriveLogin
 * makes NSocialLogic fetch the list of people from the faked SDK, then their saves from the test
 * server with batch_load, and what remains is stored in Settings under the player's client id,
 * where Known reads it. The steps need frames to pass and server answers to be delivered, so tests
 * alternate Frames and Answers. Hearts, login and the player's own profile are tested on the same
 * fixture.
 */
#include "analytics/PlayerRecords.h"
#include "engine/device/DesktopSdk.h"
#include "events/rewards/mail/MailEvents.h"
#include "network/ServerTest.h"
#include "sdk/NSocialLogic.h"

namespace {

struct Friends : ServerTest {
    Friends() {
        DesktopSdk& sdk = DesktopSdk::Get();
        sdk.SetAnswer("SocialWrapper.isSupportLogin", true);
        // Answered by a function rather than a fixed value, so the SDK tells the state of the
        // member at the time of asking, also after a logout or a login within a test.
        sdk.SetAnswer("SocialWrapper.isLoggedIn", [this](auto&) { return isLoggedIn; });
        sdk.On("SocialWrapper.logout", [this](auto&) { isLoggedIn = false; });
        sdk.On("SocialWrapper.getFriendsInfo", [this](auto& values) {
            // The list is read when the SDK is asked, so a test can change people between two
            // logins. The answer goes to the callback in values[1], and later, not within the
            // call.
            DesktopSdk::CallLater(values[1], "onOperationFinished", {true, NativeText(people)});
        });
        LogIn();
        NGameRuntime::Instance()->SetHasLoggedIn(true);
        StartLogic<NSocialLogic>();
        Note<NGB_SendSocialFriendStep>([](const auto& event) { return event.step + ": " + event.message; });
    }
    // Time for all steps, each of which takes a second.
    void ComeIn() {
        Send(SocialRetriveLogin::Create([](auto) {}));
        for (int second = 0; second < 6; ++second) Frames(10), Answers();
    }
    // Gives name and level of each cached friend in stored order, or an empty text when the cache
    // has no friends.
    std::string Known() const {
        std::string names;
        const std::string cache = Settings::GetText("nsl.ls.friends_" + user->GetClientId() + "_1");
        for (const JsonNode& person : JsonNode::Parse(cache)["friends"])
            names += Format("{0} {1} ", person["gameUserName"].Text(), person["level"].RawText());
        return names;
    }

    bool isLoggedIn = true;
    std::string people = R"({"data":[{"id":"phone-tom","name":"Tom"},{"id":"phone-oscar"},{"id":"phone-ivy"}]})";
};

}  // namespace

TEST_F(Friends, ComeWithTheirHomesButNoCheaters) {
    ComeIn();
    EXPECT_EQ(Known(), "Tom 5 Ivy 2 ");
    // Three people came from the SDK; phone-oscar is the one counted as a cheater and is missing
    // from the cache.
    EXPECT_TRUE(Seen().ends_with("GAME_FREINDS_SUCCESSED: friends: 2 cheater: 1 DONE:  "));
}

TEST_F(Friends, AreFoundWhateverIdTheirSaveHas) {
    // Tom's save is filed under a player id and found by its _facebookId, Ivy's directly under her
    // phone id. The level may be text or a number. Oscar has no save here, yet stays in the list
    // with an empty name and level -1.
    server.Tell(R"(say batch_load {"briefs":{"player7":{"data":{"_facebookId":"phone-tom","_userName":"Tom",)"
                R"("_level":"9"}},"phone-ivy":{"data":{"_userName":"Ivy","_level":3}}}})");
    ComeIn();
    EXPECT_EQ(Known(), "Tom 9  -1 Ivy 3 ");
}

TEST_F(Friends, AreAskedAgainAfterAFailure) {
    server.Tell("fail batch_load 500");
    ComeIn();
    EXPECT_EQ(Known(), "");
    server.Tell("good");
    // No new login is sent: the logic asks again by itself within these frames.
    Frames(310), Answers(), Frames(1);
    EXPECT_EQ(Known(), "Tom 5 Ivy 2 ");
}

TEST_F(Friends, OfAFormerAccountAreForgottenEvenWhenTheyAnswerLate) {
    server.Tell("hold batch_load");
    Send(SocialRetriveLogin::Create([](auto) {}));
    // By now the request for the first three people hangs at the server. The second login asks for
    // Max alone, and once the server lets go, the late answer must not bring the old friends back.
    Frames(40);
    people = R"({"data":[{"id":"phone-max"}]})";
    Send(SocialRetriveLogin::Create([](auto) {}));
    Frames(5);
    server.Tell("release");
    for (int second = 0; second < 6; ++second) Answers(), Frames(10);
    EXPECT_EQ(Known(), "Max 17 ");
}

TEST_F(Friends, GetOneHeartEachDay) {
    ComeIn();
    // Seen also empties the notes, so the steps written down by ComeIn don't mix with the hearts
    // checked below.
    Seen();
    std::function<void(bool)> answer;
    Note<MailSendEnergy>([&](const auto& event) {
        // Keeps the callback, so the test decides when the sending ends and whether it worked.
        answer = event.callback;
        return event.to.front() + " " + event.mailType;
    });
    const auto tom = std::make_shared<NGameFriendInfo>();
    tom->id = "phone-tom", tom->gameUserId = "friend2";
    const auto canGet = [] {
        bool can = false;
        Send(CanSendHeartToFriend::Create("phone-tom", [&](bool is) { can = is; }));
        return can;
    };
    EXPECT_TRUE(canGet());
    const auto give = [&](bool hasConnection) {
        Send(SendHeartToFriend{.friends = {tom, std::make_shared<NGameFriendInfo>()}});
        EXPECT_EQ(Seen(), "friend2 friend_energy ") << "who has never played has no letter box";
        EXPECT_FALSE(canGet()) << "it is on its way";
        // Takes the callback out before calling it, so each give needs an event of its own and
        // cannot use the former one again.
        std::exchange(answer, {})(hasConnection);
    };
    give(false);
    // The failed sending gives the day's heart back; after the successful one it takes 86,400
    // seconds, a whole day, until the next.
    EXPECT_TRUE(canGet());
    give(true);
    EXPECT_FALSE(canGet());
    Clock::Advance(86'400);
    EXPECT_TRUE(canGet());
}

TEST_F(Friends, AnAccountWithoutAProfileIsLeftAgain) {
    isLoggedIn = false;
    DesktopSdk::Get().On("SocialWrapper.login", [this](auto& values) {
        isLoggedIn = true;
        // The login itself succeeds, but the profile is empty. Only the logout handler of the
        // fixture sets isLoggedIn back to false, so the last check proves that the game has logged
        // out.
        DesktopSdk::CallLater(values[1], "onOperationFinished", {true, NativeText("{}")});
    });
    NEventManager::Instance()->Listen<GetLoginStatus>(
        [](const auto& event) { event.callback(LoginState::LOGIN_SUCCESS); });
    Send(SocialManualLogin::Create(NSocialPlatformType::Facebook, SocialManualLogin::FromWhere::main));
    Frames(5);
    EXPECT_FALSE(isLoggedIn);
}

TEST_F(Friends, ThePlayersOwnNameIsReadable) {
    DesktopSdk::Get().On("SocialWrapper.getUserInfo", [](auto& values) {
        const char* answer = R"({"data":{"id":"1","name":"Ren\\u00e9 \"R\" Roy"}})";
        DesktopSdk::CallLater(values[1], "onOperationFinished", {true, NativeText(answer)});
    });
    std::string name;
    NSocialManager::Instance()
        .Get(NSocialPlatformType::Facebook)
        ->FetchUserInfo([&](auto, const NSocial::UserInfo& info) { name = info.name; });
    Frames(3);
    EXPECT_EQ(name, "René \"R\" Roy");
}
