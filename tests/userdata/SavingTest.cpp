// How the save is kept, on the device and at the server.
#include <csignal>
#include <filesystem>
#include <random>
#include <sys/wait.h>
#include <unistd.h>

#include "PlayerTest.h"
#include "core/records/EncryptorDecryptor.h"
#include "engine/assets/Files.h"
#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "network/NGameNetwork.h"
#include "runtime/Launch.h"
#include "runtime/LoginEvents.h"
#include "runtime/NAccountManager.h"
#include "runtime/NGameConfig.h"
#include "userdata/EnergyData.h"
#include "userdata/LocalSave.h"
#include "userdata/NUserVersionMap.h"
#include "userdata/festival/NFestivalData.h"

namespace fs = std::filesystem;

namespace {

// Takes the place of the network and notes each upload as text: a save of level 2 adds "2 ", so "2
// 2 " reads as two uploads. The switches below decide what the game hears back.
struct FakeServer : NGameNetwork {
    DESCRIBED(FakeServer, NGameNetwork)
public:
    void Save(const JsonNode& data, const JsonNode&, Callback callback) override {
        levels += data["_level"].Text() + " ";
        // The answer comes inside the call, before Save returns. With `isAnswering` off the
        // callback is dropped, and the upload stays open for the game.
        if (isAnswering) callback(isReached, reply);
    }
    void BackupUserData(const std::string& userId, const JsonNode& data, const JsonNode&) override {
        // The id goes in front, so that a backup ("theirs:6 ") can be told from a save ("6 ").
        levels += userId + ":" + data["_level"].Text() + " ";
    }
    // Reading empties the record, so each expectation covers only the uploads since the one
    // before. A test may also call it just to drop what it does not care about.
    std::string Seen() { return std::exchange(levels, {}); }
    std::string levels, reply = R"({"err_code":"OK"})";
    bool isReached = true, isAnswering = true;
};
DESCRIBE(FakeServer) {}

struct Saving : PlayerTest {
    // No frame passes after the event, so the frame counts in the tests start at the log-in
    // itself.
    void LogIn() {
        server = &SceneObject::Create("server").AddComponent<FakeServer>();
        StartLogic();
        Frames(2);
        user->SetUserId("me");
        Send(LoginFinished::Create());
    }
    // The level that the next start finds on the device.
    static int LevelOfNextStart() {
        // A fresh object, so that nothing from `user` in memory can pass for something saved.
        // Damaged files are set aside during this load, so count them only afterwards.
        NUserData later;
        NUserDataLogic::LoadFromLocal(later);
        return later.GetLevel();
    }
    // `more` is pasted in as it is before the end mark, so it must be whole pairs, each with its
    // comma, such as "_gems":"x",. The text goes to the file without LocalSave::Write, which lets
    // a test put any state into either of the two files.
    static void WriteSave(const std::string& file, int level, const std::string& more = "") {
        const std::string json =
            Format(R"({{"_completeBegin":"1","_level":"{0}",{1}"_completeEnd":"1"}})", level, more);
        files::Write(file, LocalSave::Encode(JsonNode::Parse(json)));
    }
    std::string LastGood() const { return folder + "/lastGoodSave" + Device::Id(); }
    int CountAside() const {
        const auto names = files::List(folder);
        return std::count_if(names.begin(), names.end(), [](const auto& name) { return name.starts_with("damaged"); });
    }

    // Members are initialised in the order they stand here: `folder` refers into `device`, so
    // `device` has to stay above it.
    const DeviceFolder device;
    const std::string& folder = device.path;
    const std::string path = NGameConfig::GetLocalDataFile(Device::Id());
    FakeServer* server = nullptr;
};

}  // namespace

TEST_F(Saving, WritesOnceAfterAFrameWithChangesAndNeverWithout) {
    StartLogic();
    Frames(3);
    // Ten changes follow, yet at the end the version may be higher by just one: it counts writes,
    // not changes.
    const int version = user->versionMap().GetVersion(Device::Id());
    for (int i = 0; i < 10; ++i) user->ModifyTickets(1);
    // With the old file gone, a file that exists can only be a new write. The first frame must
    // still pass without one, the second must bring it.
    files::Remove(path);
    Frames(1);
    EXPECT_FALSE(files::Exists(path));
    Frames(1);
    EXPECT_TRUE(files::Exists(path));
    files::Remove(path);
    Frames(50);
    EXPECT_FALSE(files::Exists(path));
    EXPECT_EQ(user->versionMap().GetVersion(Device::Id()), version + 1);
}

TEST_F(Saving, AStartWithoutChangesWritesNothing) {
    SetRows("player_avatar", {{{"ID", "1"}, {"IS_OBTAINED", "1"}}});
    user = &NGameRuntime::Instance()->CreateUserData();
    user->SetUserName("Zoë");
    user->energyData().IncreaseEnergy(5, false);
    LocalSave(Device::Id()).Write(user->Document(), true);
    // A new object reads the save as the next start would. The file is removed only after that, so
    // any write in the twenty frames would bring it back and fail the test.
    user = &NGameRuntime::Instance()->CreateUserData();
    NUserDataLogic::LoadFromLocal(*user);
    files::Remove(path);
    StartLogic();
    Frames(20);
    EXPECT_FALSE(files::Exists(path));
}

// Else the game would ask which save to keep, though the player has only played on his other device.
TEST_F(Saving, OpeningTheGameIsNoProgress) {
    user->SetUserName("Zoë");
    user->energyData().IncreaseEnergy(4, false);
    user->SetGDPRMigrated(true);
    user->SetAbTestGroup(82);
    user->MigrateLevelIntroData();
    user->festivalData().SetIsInitExcludeCompleteReward(true);
    user->MigrateLevelIntroData();
    // This makes the version 1, the number that must still stand after the launch and the log-in.
    user->IncreaseRecordVersion();
    LocalSave(Device::Id()).Write(user->Document(), true);
    Loop::Reset();
    // 7200 seconds are twelve recoveries of 600 seconds each, but the energy must stop at
    // MAX_ENERGY, 5. What comes back by waiting alone must not raise the version.
    Clock::Advance(2 * 3600);
    Launch();
    SetRows("game_config",
            {{{"ID", "1"}, {"MAX_ENERGY", "5"}, {"PER_ENERGY_RECOVER_CD", "600"}, {"LEVEL_CHEST_UNLOCK_LV", "9"}}});
    // The launch has made its own user data, so the pointer has to move there before anything is
    // checked.
    user = &*NGameRuntime::UserData();
    Frames(20);
    Send(LoadLocalUserData());  // the log-in begins
    Frames(20);
    EXPECT_EQ(user->energyData().curValue(), 5);
    EXPECT_EQ(user->versionMap().GetVersion(Device::Id()), 1);
    NUserData later;
    NUserDataLogic::LoadFromLocal(later);
    EXPECT_EQ(later.energyData().curValue(), 5);
}

TEST_F(Saving, GoingToTheBackgroundWritesWhatIsPending) {
    Loop::Reset();  // the settings are read from the device's folder
    user = &NGameRuntime::Instance()->CreateUserData();
    StartLogic();
    Frames(3);
    user->SetLevel(4);
    Settings::Set("isShownOnce", 1);
    // No frame runs between the changes and the pause, so the pause itself has to write both the
    // save and the settings.
    Loop::Pause(true);
    EXPECT_EQ(LevelOfNextStart(), 4);
    Loop::Reset();  // the phone ends the game there
    EXPECT_EQ(Settings::GetInt("isShownOnce"), 1);
}

TEST_F(Saving, AFullDiskIsTriedAgain) {
    StartLogic();
    Frames(3);
    // A directory takes the name of the file that is written beside the save. Writing fails from
    // then on, while the save itself can still be read.
    const std::string beside = folder + "/.userData" + Device::Id() + ".new";
    fs::create_directory(beside);  // nothing can be written there
    user->SetLevel(4);
    LogCapture log;
    Frames(400);
    // 400 frames of failure may leave fewer than twenty lines, so neither the attempts nor their
    // messages may come with every frame.
    EXPECT_LT(log.lines.size(), 20u);
    EXPECT_EQ(LevelOfNextStart(), 1);
    fs::remove(beside);
    // No new change is made here: the one that failed must still be pending and go out by itself.
    Frames(31);
    EXPECT_EQ(LevelOfNextStart(), 4);
}

TEST_F(Saving, StartsWithTheLastGoodState) {
    // Half of the encoded file is lost, end mark included, as if writing had stopped midway.
    const auto cut = [](const std::string& file) {
        WriteSave(file, 9);
        fs::resize_file(file, fs::file_size(file) / 2);
    };
    struct {
        const char* what;
        std::function<void()> prepare;
        // `level` is what the next start plays on with, `aside` how many files it puts away as
        // damaged. For "cut" the newest save held 9 and the last good one 7: the start takes 7 and
        // puts one file away. A save that is only partly readable loses to a whole one (7), but is
        // used when there is no other (9). One that asks for a newer client is used and stays in
        // its place.
        int level, aside;
    } const cases[] = {
        {"nothing", [] {}, 1, 0},
        {"whole", [&] { WriteSave(path, 9); }, 9, 0},
        {"cut", [&] { WriteSave(LastGood(), 7), cut(path); }, 7, 1},
        {"missing", [&] { WriteSave(LastGood(), 7); }, 7, 0},
        {"both cut", [&] { cut(LastGood()), cut(path); }, 1, 2},
        {"without its end", [&] { files::Write(path, R"({"_completeBegin":"1","_level":"9"})"); }, 1, 1},
        {"foreign", [&] { WriteSave(LastGood(), 7), WriteSave(path, 9, R"("_dataEnv":"alpha",)"); }, 7, 1},
        {"partly read", [&] { WriteSave(LastGood(), 7), WriteSave(path, 9, R"("_gems":"x",)"); }, 7, 1},
        {"partly read, no other", [&] { WriteSave(path, 9, R"("_gems":"x",)"); }, 9, 1},
        {"partly read, of a newer client",
         [&] { WriteSave(LastGood(), 7), WriteSave(path, 9, R"("_gems":"x","_minSupportVersion":"206",)"); }, 9, 0},
        {"without lists that old builds lacked",
         [&] { WriteSave(path, 9, R"("_iapData":{},"_festivalData":{},"_salePackageData":{},)"); }, 9, 0},
        {"plain, of an old build", [&] { files::Write(path, R"({"_level":"9"})"); }, 9, 0},
    };
    for (const auto& each : cases) {
        // Every case starts from an empty folder, else the damaged files of the case before would
        // be counted too.
        for (const auto& name : files::List(folder)) files::Remove(folder + "/" + name);
        each.prepare();
        // The load has to come first, since it is what sets files aside for the count below.
        EXPECT_EQ(LevelOfNextStart(), each.level) << each.what;
        EXPECT_EQ(CountAside(), each.aside) << each.what;
        // The written saves have level 7 or 9, so a level of 1 means that none was usable, and
        // then no id may be found either.
        EXPECT_EQ(NUserDataLogic::SearchUUIDForMigration(), each.level > 1 ? Device::Id() : "") << each.what;
    }
}

TEST_F(Saving, APlayerWithoutAHomeIsReported) {
    // The handler's text is kept for each event and handed out by Seen(), here the level inside
    // the reported snapshot.
    Note<UserProfileExceptionGot>(
        [](const auto& event) { return JsonNode::Parse(event.profileSnap)["_level"].Text(); });
    // Neither save has a home. At level 1 that is no reason for a report, at level 2 it is, so one
    // report is expected from two loads.
    for (const int level : {1, 2}) {
        WriteSave(path, level);
        NUserDataLogic::LoadFromLocal(*user);
    }
    EXPECT_EQ(Seen(), "2 ");
    EXPECT_TRUE(NGameRuntime::Instance()->UserDataExceptionGot);
}

TEST_F(Saving, APartOfASaveNeverBeatsAWholeCopy) {
    WriteSave(path, 9, R"("_versionMap":{"other":5},"_gems":"x",)");
    NUserDataLogic::LoadFromLocal(*user);
    // The save claims version 5 for the other device, but its gems cannot be read. The claim is
    // dropped, else this copy would count as being as far as a whole one that has the same
    // version.
    EXPECT_EQ(user->versionMap().GetVersion("other"), 0);
}

TEST_F(Saving, NamesOutlastTheFile) {
    // An accented letter, a control character, which JSON must escape, and a character above
    // U+FFFF, which takes two units in UTF-16 and four bytes in UTF-8.
    user->SetUserName("Zoë \u0013 \U0001F98A");
    LocalSave(Device::Id()).Write(user->Document(), false);
    NUserData later;
    NUserDataLogic::LoadFromLocal(later);
    EXPECT_EQ(later.GetUserName(), user->GetUserName());
    EXPECT_EQ(NUserDataLogic::SearchUUIDForMigration(), Device::Id());
}

// The device's id, after which the save is named, is kept with the settings.
TEST_F(Saving, OutlastsTheSettings) {
    // The finished level has to fit level 9: loading can set the level to the one after the last
    // finished, as WhatWasReadIsMadeReadyBeforeAnybodyHears shows.
    WriteSave(path, 9, R"("_finishedLevel":"8",)");
    files::Remove(folder + "/settings.json");
    Loop::Reset();
    Launch();
    EXPECT_EQ(NGameRuntime::UserData()->GetLevel(), 9);
    // `path` was worked out before the settings were lost, so equal paths mean that the launch has
    // found the old id again.
    EXPECT_EQ(path, NGameConfig::GetLocalDataFile(Device::Id()));
}

// A kill at any moment finds a whole save, with all that was reported as saved.
TEST_F(Saving, SurvivesKills) {
    // A fixed seed repeats the same waits in each run, though not the exact point at which a kill
    // strikes.
    std::mt19937 random(7);
    std::uniform_int_distribution<int> microseconds(0, 30000);
    // A big document makes each write take longer, so a kill has a better chance to fall inside
    // one. The number of entries is checked again after every round.
    for (int i = 0; i < 5000; ++i) user->ModifyFestivalCurrencys("currency" + std::to_string(i), 1);
    long long reported = 0;
    for (int round = 0; round < 150; ++round) {
        int ends[2];
        ASSERT_EQ(pipe(ends), 0);
        // The child works on its own copy of `user`. The parent learns of its progress only
        // through the pipe and the file.
        const pid_t child = fork();
        if (child == 0) {
            const LocalSave save(Device::Id());
            for (long long coins = reported + 1;; ++coins) {
                user->SetCoins(coins);
                // _exit leaves at once, without running the exit handlers that the child has
                // inherited from the test program.
                if (!save.Write(user->Document(), coins % 16 == 0)) _exit(1);
                // The number is sent only after Write has succeeded, so whatever comes through the
                // pipe must be on the disk.
                if (write(ends[1], &coins, sizeof coins) < 0) _exit(1);
            }
        }
        // As long as the parent held a writing end itself, the loop that empties the pipe would
        // wait for ever instead of seeing its end.
        close(ends[1]);
        // Even rounds wait for a first report and so kill after at least one save. Odd rounds may
        // kill before the child has saved anything.
        if (round % 2 == 0) ASSERT_EQ(read(ends[0], &reported, sizeof reported), ssize_t{sizeof reported});
        usleep(microseconds(random));
        kill(child, SIGKILL);
        // Once the child is gone, no further save or report can come, and the pipe can be read to
        // its end. The last number read stays in `reported`.
        waitpid(child, nullptr, 0);
        while (read(ends[0], &reported, sizeof reported) == sizeof reported) {
        }
        close(ends[0]);

        const auto found = LocalSave(Device::Id()).Read();
        // A missing save is accepted only while nothing has ever been reported.
        if (!reported && !found.document) continue;
        ASSERT_TRUE(found.isNewest);
        const long long coins = std::stoll(found.document["_coins"].Text());
        // If 41 was the last report, the file may hold 41, or 42 when the kill came between the
        // write and its report. Less would be a lost save.
        ASSERT_TRUE(coins == reported || coins == reported + 1) << coins << " " << reported;
        ASSERT_EQ(found.document["_festivalCurrencys"].Count(), 5000);
        reported = coins;
    }
    EXPECT_GT(reported, 0);
    EXPECT_EQ(CountAside(), 0);
}

TEST_F(Saving, ASaveClaimedByANewerClientIsLeftAlone) {
    StartLogic();
    Frames(3);
    user->SetMinSupportVersion(206);
    user->SetLevel(8);
    // Even this direct request must not write: the data asks for client 206, and the device keeps
    // level 1.
    Send(SaveLocalUserData::Create());
    Frames(3);
    EXPECT_EQ(LevelOfNextStart(), 1);
    Send(LoadLocalUserData::Create());  // what only lives in memory must not be undone by a log-in
    EXPECT_EQ(user->GetLevel(), 8);
}

TEST_F(Saving, TheServerGetsEachChangeWithinASecond) {
    user->SetLevel(2);
    LogIn();
    EXPECT_EQ(server->Seen(), "");
    Frames(11);
    EXPECT_EQ(server->Seen(), "2 ");
    EXPECT_EQ(user->syncId(), 1);
    Frames(50);
    EXPECT_EQ(server->Seen(), "");
    user->SetLevel(3);
    Frames(5);
    user->SetLevel(4);
    // Twelve frames after the first change but only seven after the second: a later change does
    // not put the upload off, and one upload carries the newest state.
    Frames(7);
    EXPECT_EQ(server->Seen(), "4 ");
}

TEST_F(Saving, UploadsThatDidNotArriveAreRepeatedWithGrowingWaits) {
    user->SetLevel(2);
    LogIn();
    server->isReached = false;
    // Time for two attempts. The next ones get 41 and then 81 frames for one attempt each, since
    // the wait grows after every failure.
    Frames(32);
    EXPECT_EQ(server->Seen(), "2 2 ");
    server->isReached = true;
    // An answer other than OK counts like none at all: the upload is repeated and `syncId` stays
    // where it was.
    server->reply = R"({"err_code":"TryAgain"})";
    Frames(41);
    EXPECT_EQ(server->Seen(), "2 ");
    EXPECT_EQ(user->syncId(), 0);
    server->reply = R"({"err_code":"OK"})";
    Frames(81);
    EXPECT_EQ(server->Seen(), "2 ");
    EXPECT_EQ(user->syncId(), user->processId());

    server->isReached = false;
    user->SetLevel(3);
    // Many failures make the wait long. Their uploads are dropped unread, since only the fresh
    // start after them matters.
    Frames(200);
    server->Seen();
    server->isReached = true;
    Send(LoginFinished::Create());  // a new session starts afresh
    Frames(11);
    EXPECT_EQ(server->Seen(), "3 ");

    server->reply = R"({"err_code":"SaveVerionConflict"})";
    // The level is 3 already, but setting it still counts as a change. The conflict is answered
    // once and not repeated in 100 frames, and `syncId` stays behind `processId`.
    user->SetLevel(3);
    Frames(100);
    EXPECT_EQ(server->Seen(), "3 ");
    EXPECT_LT(user->syncId(), user->processId());

    server->isAnswering = false;  // one at a time
    user->SetLevel(4);
    // The upload of level 4 is never answered, so level 5 has to wait behind it.
    Frames(20);
    user->SetLevel(5);
    Frames(20);
    EXPECT_EQ(server->Seen(), "4 ");
    Loop::Pause(true);  // but there may be no later frame
    EXPECT_EQ(server->Seen(), "5 ");
}

TEST_F(Saving, WhatWasReadIsMadeReadyBeforeAnybodyHears) {
    SetRows("m3_level", {{{"ID", "1"}}, {{"ID", "2"}}, {{"ID", "3"}}});
    // The text is put together while the event is sent, so it shows what a listener would find at
    // that moment.
    Note<UserDataLoaded>([this](const auto&) {
        return Format("level{0} gems{1} group{2}", user->GetLevel(), user->GetGems(),
                      NGameRuntime::CurrentABTestGroup());
    });
    StartLogic();
    // The saved level of 9 gives way to the one after the finished level, 1 + 1 = 2. The delayed
    // gems are added, 1 + 4 = 5, and the server's group becomes the current one.
    user->Load(JsonNode::Parse(R"({"_level":"9","_finishedLevel":"1","_gems":"1","_gemsDelay":"4",
                                   "_serverAbTestGroup":"5","_serverAbTestGroupUsed":"True"})"));
    EXPECT_EQ(Seen(), "level2 gems5 group5 ");
    EXPECT_FALSE(user->serverAbTestGroupUsed());
    // Finished level 8 would give 9, but the table ends at 3. The gems fall to 0, as nothing of
    // the earlier load is kept for a missing field, while the group stays.
    user->Load(JsonNode::Parse(R"({"_level":"9","_finishedLevel":"8"})"));
    EXPECT_EQ(Seen(), "level3 gems0 group5 ");
}

TEST_F(Saving, GoesOnWithTheChosenCopy) {
    using Choice = NUserVersionMap::RecordMergeResult;
    LogIn();
    server->uid = "id of the server";
    // A reference to the manager's own pointer, so `copy` is the server's copy that the events
    // below work with.
    auto& copy = NAccountManager::Instance().userDataServer = std::make_unique<NUserData>();
    copy->FromJson(JsonNode::Parse(R"({"_level":"6","_versionMap":{"other":9}})"));
    user->SetLevel(3);
    Note<UserDataLoaded>([](const auto&) { return "loaded"; });
    // The answer arrives through the callback during Send. If nobody answers, it stays false.
    const auto isProcessing = [] {
        bool answer = false;
        Send(IsProcessingConflict::Create([&](bool is) { answer = is; }));
        return answer;
    };

    Send(ProcessConflict::Create());
    // Without a choice the conflict stays open, but the player already gets the server's id.
    Send(UserLoadRemote::Create(Choice::None, false));
    EXPECT_TRUE(isProcessing());
    EXPECT_EQ(user->GetUserId(), "id of the server");
    Send(UserLoadRemote::Create(Choice::UseLocal, true));
    EXPECT_FALSE(isProcessing());
    EXPECT_EQ(Seen(), "loaded ");
    EXPECT_EQ(user->GetLevel(), 3);
    // The local data wins, yet takes over the version 9 of the other device, so that it no longer
    // looks behind the server's copy.
    EXPECT_EQ(user->versionMap().GetVersion("other"), 9);
    Frames(12);
    EXPECT_EQ(server->Seen(), "3 ");

    Send(UserLoadRemote::Create(Choice::UseServer, false));
    EXPECT_EQ(Seen(), "loaded ");
    EXPECT_EQ(user->GetLevel(), 6);
    EXPECT_EQ(user->versionMap().GetVersion("other"), 9);
    files::Remove(path);  // not even the last good save is the other player's
    EXPECT_EQ(LevelOfNextStart(), 6);

    copy->SetUserId("theirs");
    // Two backups are expected, both under the id just given to the server's copy, and both with
    // level 6, since the player went on with that copy.
    Send(BackupUserData::Create(ChooseDataStat{copy.get(), user, "server", "conflict"}));
    EXPECT_EQ(server->Seen(), "theirs:6 theirs:6 ");
}

TEST_F(Saving, WinningALevelNeverTakesOneAway) {
    SetRows("m3_level", {{{"ID", "1"}}, {{"ID", "2"}}, {{"ID", "3"}}});
    StartLogic();
    // The wins follow one another on the same player. Winning 2 leads to level 3, winning 1 again
    // changes nothing, and winning 3 raises only the finished level, as the table has no fourth.
    for (const auto& [won, level, finished] : {std::tuple(2, 3, 2), std::tuple(1, 3, 2), std::tuple(3, 3, 3)}) {
        Send(FinishM3Level::Create(won));
        EXPECT_EQ(user->GetLevel(), level);
        EXPECT_EQ(user->GetFinishedLevel(), finished);
    }
    // A level below the first ends at 1, and the finished level follows as 0.
    Send(ChangeUserLevel::Create(-9));
    EXPECT_EQ(user->GetLevel(), 1);
    EXPECT_EQ(user->GetFinishedLevel(), 0);
}
