// From the loading screen's end to a logged-in player, with one save or two.
#include "engine/assets/Assets.h"
#include "engine/base/Log.h"
#include "engine/device/DesktopSdk.h"
#include "engine/device/Device.h"
#include "engine/template/Template.h"
#include "engine/ui/Button.h"
#include "match3/model/NM3UserData.h"
#include "match3/model/Vocabulary.h"
#include "network/ServerTest.h"
#include "runtime/GameEvents.h"
#include "runtime/NAccountManager.h"
#include "runtime/login/NAccountLogic.h"
#include "runtime/login/NLoginLogic.h"
#include "runtime/login/NMainDataChangeDialog.h"
#include "sdk/NSocialLogic.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/Deeds.h"
#include "userdata/UserDataEvents.h"
#include "userdata/mini/NUserChallengeData.h"
#include "userdata/queries/TableReload.h"

namespace {

// Logs a player in at a local GameServer and checks which game he goes on with. Play sets up the
// device's save and KeepAtServer the server's copy; Start sends StartLogin and waits for the
// answers. Version maps hold a number of changes for each device, and comparing them shows whether
// one save contains the other or both have something of their own. Seen tells the outcome in
// order: "finished" or "undecided" from LoginFinished, then "online" or "offline". Binding builds
// on this with an imitated Facebook log-in, for accounts that already have a game.
struct Login : ServerTest {
    Login() {
        // The logic asks by event whether a level is running, and the flag answers for it. Tests
        // change it to see what is put off until the player is home.
        NEventManager::Instance()->Listen<IsInGame>([this](const auto& event) { event.callback(isInGame); });
        Assets::UseGame();
        Template::Instantiate("Scenes/Empty");
        NUIManager::Instance()->PushDialog("Gallery");
        StartLogic();
        user->SetUserName("Mira");
        for (const auto* type :
             {&NLoginLogic::StaticClass(), &NSocialLogic::StaticClass(), &NAccountLogic::StaticClass()})
            NGameRuntime::Instance()->AddLogicInactive(*type)->sceneObject().SetActive(true);
        Note<LoginFinished>(
            [](const auto&) { return NAccountManager::Instance().IsDataUnstable() ? "undecided" : "finished"; });
        Note<UserDataStableFromServer>([](const auto& event) { return event.success ? "online" : "offline"; });
    }
    ~Login() override { Assets::SetFolders({}); }

    static void Start() {
        Send(StartLogin::Create());
        Frames(3);
        Answers();
    }
    // The device and its save begin as the servers know them.
    void Play(int level, const char* versions) {
        user->SetLevel(level);
        Frames(2);
        // The map is set last, after two frames, so that whatever the new level sets off can't
        // change the versions that the test gave.
        user->versionMap().FromJson(JsonNode::Parse(versions));
    }
    void KeepAtServer(int level, const std::string& versions, const std::string& more = "") {
        // The copy stands between _completeBegin and _completeEnd, the marks of a save that is
        // whole. The text in more goes between them, so it has to end with a comma.
        server.Tell(Format(R"(add login {{"file":{{"data_id":"1","ver_map":{1},"data":{{"_completeBegin":"1",
                           "_level":"{0}",{2}"_completeEnd":"1"}}}}}})",
                           level, versions, more));
    }
    static void Press(const char* handler) {
        // The buttons are found by the name of their object, and the first match is clicked. The
        // return also skips FAIL, which reports a button that isn't there.
        for (const auto& button : NUIManager::Instance()->sceneObject().GetComponentsInChildren<Button>())
            if (button->sceneObject().name == handler) return button->Click();
        FAIL() << handler;
    }
    void GoHome() {
        isInGame = false;
        Send(GameToHome::Create());
        Frames(5);
        Answers();
    }
    // Asked hands over the requests gathered so far and begins anew, so this looks at those since
    // the last call and uses them up.
    bool HasUploaded() { return Asked().find("save_file") != std::string::npos; }
    const std::string me = Device::Id();
    bool isInGame = false;
};

// Puts the id of this device where a version map says "me", so the texts passed here must not use
// these letters for anything else.
std::string With(std::string text, const std::string& me) { return Replaced(std::move(text), "me", me); }

}  // namespace

TEST_F(Login, GoesOnOfflineAndOnlineAgain) {
    Start();
    EXPECT_EQ(Seen(), "finished online ");
    EXPECT_EQ(user->GetUserId(), "player1");
    // The server keeps failing until it is told "good" again. The player stays in the game he has:
    // "offline" comes without another "finished".
    server.Tell("fail login 500");
    Start();
    EXPECT_EQ(Seen(), "offline ");
    EXPECT_FALSE(NGameRuntime::Instance()->HasLoggedIn());
    server.Tell("good");
    Start();
    EXPECT_EQ(Seen(), "finished online ");
}

TEST_F(Login, TheServersMayMoveThePlayerToAnotherGroup) {
    Note<GroupTableReloaded>([](const auto&) { return "reloaded"; });
    // The first answer names group 7 and the tables are reloaded. The second asks for an override
    // but names no group, so 7 stays and nothing is reloaded.
    for (const auto& [named, seen] : {std::pair(R"("abtest_group_id":7,)", "reloaded finished online "),
                                      std::pair("", "finished online ")}) {  // none is named
        server.Tell("good");
        server.Tell(Format(R"(add login {{{0}"is_override_abtest_group":true}})", named));
        Start();
        EXPECT_EQ(Seen(), seen);
        EXPECT_EQ(NGameRuntime::CurrentABTestGroup(), 7);
        EXPECT_EQ(user->abTestGroup(), 7);
    }
}

TEST_F(Login, TheSaveThatHasEverythingWins) {
    // With equal maps the device keeps its level 3. A server that knows one more change, other:1,
    // wins with 8. A device with the higher numbers, 3 and 9 against 2, keeps 3. In the last row
    // the server gives no map beside the file, and the one inside the save, me:9, is used instead.
    const struct {
        const char *local, *server;
        int level;
    } cases[] = {{R"({"me":5})", R"({"me":5})", 3},
                 {R"({"me":4})", R"({"me":4,"other":1})", 8},
                 {R"({"me":3,"other":9})", R"({"other":2})", 3},
                 {"{}", "null", 8}};  // they stand in the save, too
    for (const auto& each : cases) {
        Play(3, With(each.local, me).c_str());
        KeepAtServer(8, With(each.server, me), With(R"("_versionMap":{"me":9},)", me));
        Start();
        EXPECT_EQ(user->GetLevel(), each.level) << each.server;
        EXPECT_EQ(Seen(), "finished online ");
    }
}

TEST_F(Login, WhoHasDoneNothingYetTakesHisGameWithoutAQuestion) {
    // By the numbers alone each side has something that the other lacks, which would call for a
    // choice. At level 1 there is nothing to lose, so the server's game is taken.
    Play(1, With(R"({"me":5})", me).c_str());
    KeepAtServer(8, R"({"other":2})");
    Start();
    EXPECT_EQ(user->GetLevel(), 8);
}

// The game of an account that was left is still on the device, and has most of its changes.
TEST_F(Login, WhoeverLeavesAnAccountFindsTheOtherOnesGame) {
    const auto logInAs = [this](const char* account, int level) {
        // "good" drops what the server was told before. The two answers to login that follow then
        // act together, one with the copy and one with the account.
        server.Tell("good");
        KeepAtServer(level, With(R"({"me":4})", me));
        server.Tell(Format(R"(add login {{"account":{{"id":"{0}"}}}})", account));
        Start();
    };
    Start();
    Play(40, With(R"({"me":9})", me).c_str());
    // The device counts 9 changes and the copy 4, so for one account the device would win. The
    // account is another one, so its level 25 is loaded without a question.
    logInAs("player2", 25);
    EXPECT_EQ(user->GetLevel(), 25);
    EXPECT_EQ(Seen(), "finished online finished online ");
    server.Tell("fail login 500");
    Start();
    Play(26, With(R"({"me":9})", me).c_str());
    // Seen holds just the "offline" of the failed log-in. This log-in adds no word, because the
    // level 26 played offline has to be decided on first.
    logInAs("player1", 40);
    EXPECT_EQ(Seen(), "offline ") << "what was played without the servers is not given up unasked";
}

// Both devices have changes that the other lacks, but in one game there is nothing that he would miss.
TEST_F(Login, WhoWouldLoseNothingIsNotAsked) {
    // The device has level 3 and 300 coins in each round. Level 8 with fewer coins wins, because
    // spent coins are no loss. Level 2 with 900 coins loses against the higher level. At equal
    // levels the copy with 350 coins and a day of the seven has more, and it is taken.
    const struct {
        int level, coins;
        const char* more;
        int keptLevel, keptCoins;
    } cases[] = {{8, 200, "", 8, 200},
                 {2, 900, "", 3, 300},  // he has spent them
                 {3, 350, R"("_sevenDaysData":{"_lastGotDays":"1"},)", 3, 350}};
    for (const auto& [level, coins, more, keptLevel, keptCoins] : cases) {
        user->SetCoins(300);
        Play(3, With(R"({"me":5,"other":1})", me).c_str());
        KeepAtServer(level, With(R"({"me":4,"other":3})", me), Format(R"("_coins":"{0}",{1})", coins, more));
        Start();
        EXPECT_EQ(Seen(), "finished online ") << coins;
        EXPECT_EQ(user->GetLevel(), keptLevel);
        EXPECT_EQ(user->GetCoins(), keptCoins);
        EXPECT_GT(user->versionMap().GetVersion(me), 5) << "an upload of the other copy may still arrive";
        EXPECT_GE(user->versionMap().GetVersion("other"), 3);
    }
}

TEST_F(Login, WhatThePlayerDidInTheSameFrameIsNotLost) {
    // At this point the server's copy is simply the newer one, with other:1 added, and would
    // replace the device's save.
    Play(3, With(R"({"me":4})", me).c_str());
    auto& accounts = NAccountManager::Instance();
    accounts.ParseServerFile(JsonNode::Parse(
        With(R"({"ver_map":{"me":4,"other":1},"data":{"_completeBegin":"1","_level":"8","_completeEnd":"1"}})", me)));
    // No frame runs between the new name and the comparison, so the change has to be counted
    // although no update has seen it. With it both sides have something of their own, which makes
    // a conflict.
    user->UserChangedName("Miriam");
    accounts.DiffLocalRemoteData(false);
    EXPECT_EQ(accounts.lastTimeMergeResult, NAccountManager::Decision::Conflict);
}

TEST_F(Login, AWonLevelThatIsNotPaidYetIsNotGivenUpUnasked) {
    // Each row names a mode, the level won in it and the step that records the same win in the
    // other save: a higher level, a position in the challenge or a passed master level.
    const struct {
        NGameMode mode;
        int level;
        void (*win)(NUserData&);
    } cases[]{
        {NGameMode::NORMAL, 31, [](NUserData& user) { user.SetLevel(32); }},
        {NGameMode::CHALLENGE, 1, [](NUserData& user) { user.challengeData().SetPosition(1); }},
        {NGameMode::MASTER, 7, [](NUserData& user) { user.m3UserData().IncreateMasterPassed(); }},
    };
    for (const auto& [mode, level, win] : cases) {
        NUserData here, there;
        here.SetLevel(31), there.SetLevel(31);
        EXPECT_TRUE(HoldsDeedsOf(there, here));
        // The win is noted in one save while its reward is still due. The level numbers of both
        // are equal, so without this note the other save would seem to hold everything.
        here.m3UserData().SetWonLevel(WonLevel{.level = level, .mode = static_cast<int>(mode)});
        EXPECT_FALSE(HoldsDeedsOf(there, here)) << ToText(mode);
        win(there);
        EXPECT_TRUE(HoldsDeedsOf(there, here)) << "it was won there, too";
    }
}

TEST_F(Login, ThePlayerChoosesWhenBothHaveMore) {
    // The new name is a deed that the server's copy lacks. Without it level 8 would win unasked,
    // as nothing would be lost.
    user->UserChangedName("Miriam");
    Play(3, With(R"({"me":5,"other":1})", me).c_str());
    KeepAtServer(8, With(R"({"me":4,"other":3})", me));
    Start();
    // Until he has chosen, neither the log-in nor the save is announced, so nothing can go on with
    // the wrong one.
    EXPECT_EQ(Seen(), "");
    NUIManager::Instance()->PushDialog("Main_Dialog");  // the home is late
    Frames(5);
    // A choice opens a second question. The first back key closes just that one and returns to the
    // choice; the next one has no effect.
    Press("local");
    Frames(30);
    NUIManager::Instance()->OnBackKey();  // not that one
    Frames(30);
    EXPECT_TRUE(NAccountManager::Instance().IsDataChoosing());
    NUIManager::Instance()->OnBackKey();  // there is no way out but an answer
    Frames(10);
    // The choice goes away with the other dialogs and must come back by itself once the main
    // dialog is there again.
    NUIManager::Instance()->ClearDialogs();  // a level was just opening
    NUIManager::Instance()->PushDialog("Main_Dialog");
    Frames(5);
    Press("server");
    Frames(30);
    Press("yes");
    Frames(50);
    EXPECT_EQ(Seen(), "finished online ");
    EXPECT_EQ(user->GetLevel(), 8);
    // The device had 5 and the server's copy 4. The kept save goes past both, so neither old copy
    // can seem newer than it.
    EXPECT_EQ(user->versionMap().GetVersion(me), 7);
    EXPECT_FALSE(NAccountManager::Instance().IsDataChoosing());
}

TEST_F(Login, ACopyThatIsReadInPartNeitherWinsNorIsOverwritten) {
    Play(3, R"({"me":1})");
    // A number is not what _ownedHouses should hold, so the copy can't be read as a whole.
    KeepAtServer(8, R"({"other":2})", R"("_ownedHouses":7,)");
    Start();
    // The coins give the device something to upload. It must not be sent, since it would overwrite
    // a copy whose contents were not understood.
    user->SetCoins(5);
    Frames(30);
    EXPECT_EQ(Seen(), "offline ");
    EXPECT_EQ(user->GetLevel(), 3);
    EXPECT_FALSE(HasUploaded());
    const auto isToldToUpdate = [] {
        return bool(NUIManager::Instance()->FindDialogByName("Main_Edition_Error_Dialog"));
    };
    EXPECT_FALSE(isToldToUpdate());
    // With version 206 in the save the same damage is put down to a newer client, and the player
    // is told to update.
    KeepAtServer(8, R"({"other":2})", R"("_ownedHouses":7,"_maxPlayerLoginVersion":"206",)");
    Start();
    EXPECT_TRUE(isToldToUpdate());
}

TEST_F(Login, ALevelGoesOnWithItsSave) {
    // The copy has arrived when Start returns, but a running level keeps the save that it began
    // with. It is exchanged after GameToHome.
    isInGame = true;
    Play(1, "{}");
    KeepAtServer(8, R"({"other":2})");
    Start();
    EXPECT_EQ(user->GetLevel(), 1);
    GoHome();
    EXPECT_EQ(user->GetLevel(), 8);
    EXPECT_EQ(Seen(), "finished online ");
}

// The player connects his game with an account that has one of its own.
struct Binding : Login {
    Binding() {
        // Static members outlive a test, so each one has to begin logged out.
        isLoggedIn = false;
        auto& sdk = DesktopSdk::Get();
        sdk.SetAnswer("SocialWrapper.isSupportLogin", true);
        sdk.SetAnswer("SocialWrapper.getLoginData", NativeText(R"({"token":"anna"})"));
        sdk.SetAnswer("SocialWrapper.login", [](const NativeValues& values) {
            isLoggedIn = true;
            // The answer comes later through the callback in values[1], as from a real SDK, while
            // the state has already changed.
            DesktopSdk::CallLater(values[1], "onOperationFinished", {true, NativeText("{}")});
            return NativeValue();
        });
        sdk.SetAnswer("SocialWrapper.isLoggedIn", [](const NativeValues&) { return NativeValue(isLoggedIn); });
        sdk.SetAnswer("SocialWrapper.logout", [](const NativeValues&) { return isLoggedIn = false, NativeValue(); });
        sdk.SetAnswer("SocialWrapper.getUserInfo", [&](const NativeValues& values) {
            DesktopSdk::CallLater(values[1], "onOperationFinished",
                                  {true, NativeText(R"({"data":{"id":"7","name":"Anna"}})")});
            return NativeValue();
        });
        // The log-in of the game itself is done here. Asked and Seen are then emptied, so a test
        // finds just what it has caused.
        Start();
        Frames(30);
        Answers();
        Asked();
        Seen();
    }
    void Connect(const std::string& file) {
        // The err_code says that the account belongs to another game already. The text in file
        // follows it inside the same object, so it has to begin with a comma.
        ConnectWith(R"(add bind_credential {"err_code":"FacebookAlreadyBind")" + file + "}");
    }
    void ConnectWith(const std::string& answer) {
        // The server must know its answer before the event starts the request.
        server.Tell(answer);
        Send(SocialManualLogin::Create(NSocialPlatformType::Facebook, SocialManualLogin::FromWhere::setting));
        Frames(5);
        Answers();
        Frames(5);
    }
    static constexpr const char* annas =
        R"(,"file":{"ver_map":{"x":2},"data":{"_completeBegin":"1","_level":"8","_completeEnd":"1"}})";
    static inline bool isLoggedIn;  // the game still asks while the test is taken down
};

TEST_F(Binding, AnAccountWithoutAGameGetsThePlayers) {
    // Nothing was told to the server, so the account is free: its id goes into the save and its
    // name into the settings.
    Send(SocialManualLogin::Create(NSocialPlatformType::Facebook, SocialManualLogin::FromWhere::setting));
    Frames(5);
    Answers();
    EXPECT_EQ(user->FacebookId(), "7");
    EXPECT_EQ(Settings::GetText("Facebook.social.name"), "Anna");
}

TEST_F(Binding, WhoeverTakesTheOtherGameLeavesHisOwnAsItIs) {
    Connect(annas);
    // This log-in brings no copy, so the level 8 that is expected at the end can come from nowhere
    // but the answer to bind_credential.
    server.Tell(R"(add login {"file":0})");
    // The answer to the new log-in is held back until "release". In between the other game is
    // loaded while the session is still the old account's, and an upload now would put it over his
    // own game.
    server.Tell("hold login");
    Press("yes");
    EXPECT_EQ(user->GetLevel(), 8);
    Frames(30);  // the log-in still runs, with the old account's session
    EXPECT_FALSE(HasUploaded());
    server.Tell("release");
    Answers();
    EXPECT_EQ(Seen(), "finished online ");
    EXPECT_EQ(user->GetLevel(), 8);  // although the servers have sent no copy
    EXPECT_EQ(user->FacebookId(), "7");
}

TEST_F(Binding, WhoeverStaysIsLoggedOutThere) {
    Connect(annas);
    // The back key counts as a no: he keeps his level 1 and is logged out of the account.
    NUIManager::Instance()->OnBackKey();
    Frames(10);
    EXPECT_FALSE(isLoggedIn);
    EXPECT_EQ(user->GetLevel(), 1);
    // The first copy has houses that can't be read, the second lacks _completeEnd. Neither can be
    // offered, so the account is left without a question.
    for (const char* damaged : {R"("_ownedHouses":7,"_completeEnd":"1")", R"("_level":"8")"}) {
        Connect(Format(R"(,"file":{{"data":{{"_completeBegin":"1",{0}}}}})", damaged));
        EXPECT_FALSE(isLoggedIn) << damaged;
    }
}

TEST_F(Binding, AQuestionThatWasNeverAnsweredMeansNo) {
    Connect(annas);
    Asked();
    Start();  // the network was gone for a moment
    // The token must not go out with this log-in, since he has not agreed to the other account
    // yet.
    EXPECT_EQ(Asked().find("anna"), std::string::npos);
    EXPECT_TRUE(isLoggedIn);                                                         // he may still say yes
    NGameRuntime::Instance()->GetLogic<NSocialLogic>()->sceneObject().DestroyNow();  // killed
    // A new start of the logic finds the account logged in but the question unanswered, and takes
    // that as a no.
    StartLogic<NSocialLogic>();
    EXPECT_FALSE(isLoggedIn);
}

TEST_F(Binding, WhoeverCouldNotConnectIsLoggedOutThere) {
    // One answer is a refusal and the other a failing server; both have to end the log-in at the
    // account.
    for (const char* answer : {R"(add bind_credential {"err_code":"TryAgain"})", "fail bind_credential 500"}) {
        ConnectWith(answer);
        EXPECT_FALSE(isLoggedIn) << answer;
    }
}

TEST_F(Binding, TheOtherGameIsOfferedAtHome) {
    isInGame = true;
    Connect(annas);
    // A question would disturb the running level, so it waits until he is home.
    EXPECT_FALSE(NAccountManager::Instance().IsDataChoosing());
    GoHome();
    Press("yes");
    EXPECT_EQ(user->GetLevel(), 8);
}

TEST_F(Binding, AnotherGameDoesNotComeIntoAChoice) {
    // The delay lets the answer about the account come while the log-in with level 12 is under
    // way, so two other games arrive at nearly the same time.
    server.Tell("slow bind_credential 0.3");
    server.Tell(R"(add bind_credential {"err_code":"FacebookAlreadyBind")" + std::string(annas) + "}");
    KeepAtServer(12, R"({"other":3})");
    // The second round does the same with a level running, so that both answers have to wait for
    // GoHome.
    for (const bool isLevelRunning : {false, true}) {
        user->UserChangedName("Miriam");
        Play(3, With(R"({"me":5})", me).c_str());
        Send(SocialManualLogin::Create(NSocialPlatformType::Facebook, SocialManualLogin::FromWhere::setting));
        Frames(5);
        isInGame = isLevelRunning;
        Start();  // both answers come now
        GoHome();
        // The choice is between the device's save and the copy of his own account. Level 12 and
        // not the 8 of the other account shows that the offer was dropped, and with it the log-in
        // there.
        Press("server");
        Frames(30);
        Press("yes");
        Frames(50);
        EXPECT_EQ(user->GetLevel(), 12);
        EXPECT_FALSE(isLoggedIn);
    }
}

TEST_F(Binding, ARefusedTokenLeavesTheLevelAlone) {
    isInGame = isLoggedIn = true;
    Note<UserDataLoaded>([](const auto&) { return "loaded"; });
    // The refusal stays set, so the log-in that is made once he is home is turned down as well.
    // Not until then does "offline" appear; during the level it is held back.
    server.Tell(R"(add login {"err_code":"FacebookVerifyFailed"})");
    Start();
    Frames(5);
    EXPECT_EQ(Seen(), "loaded ");
    GoHome();
    EXPECT_EQ(Seen(), "loaded offline ") << "they refuse him without it, too";
}
