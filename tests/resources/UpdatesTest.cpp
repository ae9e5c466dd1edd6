// The game's content on its way from a real server to the player.
#include <algorithm>
#include <csignal>
#include <gtest/gtest.h>
#include <map>
#include <sys/resource.h>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

#include "core/records/PackageUtils.h"
#include "engine/TestFolder.h"
#include "engine/assets/Bundle.h"
#include "engine/assets/Md5.h"
#include "engine/device/Clock.h"
#include "engine/web/BundleCache.h"
#include "engine/web/WebRequest.h"
#include "resources/NOTAConfig.h"
#include "resources/NResourceManager.h"
#include "resources/NResourceManagerEx.h"
#include "resources/Publish.h"
#include "resources/downloads/NDownloadManager.h"
#include "resources/downloads/NResourceUpdater.h"
#include "runtime/NGameConfig.h"
#include "server/GameServer.h"

namespace {

// The game as far as it concerns its content.
struct Game {
    // Grows by "checked <removed> <updates> ", "updated " or the text of an error. Tests compare
    // it literally, so the spaces at the ends matter.
    std::string events;

    static NResourceManagerEx& Manager() { return NResourceManagerEx::Instance(); }
    // Two times pass here: a real millisecond a frame, in which the server can answer, and the
    // game's own seconds. Frames(1, 31) therefore skips half a minute of the game's waiting
    // without a real delay.
    static void Frames(int count, double seconds = 0.001) {
        while (--count >= 0) {
            std::this_thread::sleep_for(std::chrono::milliseconds(1));  // the server and the disk are real
            Clock::Advance(seconds);
            Loop::Frame(seconds);
        }
    }
    // When nothing has been on its way for a while, the wait for another try passes.
    template <class Condition>
    static void Until(Condition isOver) {
        // quiet counts frames without an answer on its way, from 1 to 50, and then starts again at
        // 1. The 50th frame lasts 31 seconds for the game, long enough for its pause before
        // another try.
        for (int frame = 1, quiet = 0; !isOver(); ++frame) {
            // This leaves only Until itself. The test that called it goes on after the failure.
            ASSERT_LT(frame, 10000) << "it never ends";
            quiet = WebRequest::WaitForAnswer(0) ? 0 : quiet % 50 + 1;
            Frames(1, quiet == 50 ? 31 : 0.001);
        }
    }

    // The first half of a start: it finds what the device and the package hold. It has to be over
    // before CheckRemotely compares that with the server.
    void CheckLocally() {
        Manager().internetState = NetworkReachability::LocalNetwork;
        auto& host = SceneObject::Create("host").AddComponent<NComponentBase>();
        // The routine belongs to a component made for it, and the handle tells when it has ended.
        const RoutineHandle check = host.StartRoutine(Manager().InitCheckResourcesCo());
        Until([&] { return !check.IsRunning(); });
        Manager().diffInited = Manager().diffResourceListReady = true;
    }
    // Returns without waiting for the downloads. The update begins inside the callback of the
    // check, so "updated " can come only after "checked". The callbacks keep this object's
    // address, so it must outlive them.
    void CheckRemotely(int version = 607) {
        NOTAConfig::ApplyOTAVersion(version);
        Manager().CheckResource(
            static_cast<unsigned>(version),
            [this](bool, int removed, int updates, long long) {
                events += Format("checked {0} {1} ", removed, updates);
                Manager().UpdateResources([this] { events += "updated "; });
            },
            [this](const std::string& error) { events += error; });
    }
    void Update() {
        CheckLocally();
        CheckRemotely();
        Until([&] { return events.ends_with("updated "); });
    }
    // Opens the bundle as the game would and gives the text inside, or "none" if there is nothing
    // to read. The bundle stays open afterwards, so a newer one is not seen until the old one is
    // unloaded.
    static std::string Read(const std::string& bundle) {
        bool isDone = false;
        Manager().PreloadResources({bundle}, [&] { isDone = true; });
        Until([&] { return isDone; });
        return NResourceManager::CreateSync<std::string>("Rooms/" + bundle + "/name").value_or("none");
    }
};

// A device with the package of version 606, and a server with 607: room3 has changed and room4 is new.
struct Updates : testing::Test, Game {
    // Members are destroyed in reverse order, so the server ends before the folders it serves go
    // away.
    DeviceFolder device;
    const TestFolder package, content;
    AssetFolder builtIn;
    GameServer server;

    Updates() {
        Clock::Stop(1'700'000'000'000);
        files::SetPackagedFolder(package.path);
        NGameConfig::UseServer(server.address);
        server.Tell("content " + content.path);
        // table is the same in both versions, so an update has two bundles to fetch: room3, which
        // differs, and room4, which the package lacks.
        Publish(package.path + "/ota", 606, {{"room3", "old"}, {"table", "old"}});
        Publish(content.path + "/607/android", 607, {{"room3", "new"}, {"table", "old"}, {"room4", "new"}});
    }
    ~Updates() override {
        // The body of the destructor runs while the server and folders still exist, and Restart
        // needs both.
        Restart();
        files::SetPackagedFolder("");
    }

    // A folder with these bundles and their list.
    static void Publish(const std::string& folder, unsigned version,
                        const std::vector<std::pair<std::string, std::string>>& bundles) {
        // Makes the bundles large enough to be cut in the middle. It is the same text each time,
        // so equal contents give equal bytes and an unchanged bundle keeps its hash.
        std::string noise;  // what cannot be packed
        for (int i = 0; i < 3000; ++i) noise += Md5(NumberText(i));
        std::vector<std::pair<std::string, std::vector<Bundle::Source>>> made;
        for (const auto& [name, text] : bundles) {
            const std::string inside = "Rooms/" + name + "/";
            made.push_back({name, {{inside + "name.txt", text}, {inside + "long.txt", noise}}});
        }
        ::Publish(folder, version, made);
    }

    // The app is closed at this moment, and opened again.
    void Restart() {
        // Only what is in memory goes. The device folder stays, and with it finished and
        // half-finished downloads. Clock, server and folders are set again after the reset.
        Loop::Reset();
        Clock::Stop(1'700'000'000'000);
        NGameConfig::UseServer(server.address);
        Assets::SetFolders({builtIn.path});
        events.clear();
    }
    void ExpectEachFetchedOnce() {
        std::map<std::string, int> whole;  // how often it was asked for from its start
        // A request with a range header continues an earlier download and adds 0. One without it
        // starts from the first byte and adds 1.
        for (const auto& question : server.TakeQuestions())
            whole[question.path.substr(question.path.rfind('/') + 1)] += !question.headers.contains("range");
        EXPECT_EQ(whole["room3"], 1);
        EXPECT_EQ(whole["room4"], 1);
        EXPECT_EQ(whole["table"], 0);
    }
};

TEST_F(Updates, AFirstStartFindsItsPackageAndThenTheServersContent) {
    CheckLocally();
    EXPECT_EQ(Read("room3"), "old");
    EXPECT_EQ(Manager().CheckAssetState("room4"), NResourceStatus::None);
    CheckRemotely();
    // Stops as soon as the check has answered, while room4 is still waiting for its download.
    Until([&] { return !events.empty(); });
    EXPECT_EQ(events, "checked 0 2 ");
    EXPECT_EQ(Manager().CheckAssetState("Rooms/room4/name"), NResourceStatus::DownloadWait);
    EXPECT_EQ(NResourceManager::CreateSync<std::string>("Rooms/room4/name"), std::nullopt);
    Until([&] { return events.ends_with("updated "); });

    EXPECT_EQ(Read("room4"), "new");
    EXPECT_EQ(Manager().CheckAssetState("room3"), NResourceStatus::BundleReady);
    EXPECT_EQ(Manager().CheckAssetLatestStatus("room3"), NResourceStatus::BundleUnuse) << "the old one is still open";
    EXPECT_EQ(Read("room3"), "old");
    // Once the old bundle is closed, the next read opens the downloaded one.
    Manager().UnloadAsset("Rooms/room3/name", true);
    EXPECT_EQ(Read("room3"), "new");
    EXPECT_EQ(Manager().CheckAssetLatestStatus("room3"), NResourceStatus::BundleReady);

    // Drops the questions of the first start, so that the last check sees those of the second
    // alone.
    server.TakeQuestions();
    Restart();
    CheckLocally();
    EXPECT_EQ(Read("room3") + Read("room4") + Read("table"), "newnewold");
    CheckRemotely();
    // No frame has run since the call, so the check was answered from what is already known, and
    // "updated " is still to come.
    EXPECT_EQ(events, "checked 0 0 ") << "nothing is asked";
    EXPECT_TRUE(server.TakeQuestions().empty());
}

// What ./play does the first time: the package names what is still baked beside the game.
TEST_F(Updates, AFirstPackageGetsTheRestOnceItIsThereAndGivesWayToTheWholeOne) {
    // The list names room4 but its file is taken away, so the game knows of a bundle that it
    // cannot open.
    Publish(package.path + "/ota", 605, {{"room3", "old"}, {"room4", "unfinished"}});
    files::Remove(package.path + "/ota/room4");
    CheckLocally();
    CheckRemotely(606);
    // Three rounds, each with time for answers and then a jump past the pause. The server has no
    // version 606 yet, which must lead neither to an error nor to a finished check.
    for (int i = 0; i < 3; ++i) Frames(50), Frames(1, 31);
    EXPECT_EQ(events, "");
    EXPECT_EQ(Manager().CheckAssetState("room4"), NResourceStatus::DownloadWait);
    EXPECT_EQ(Read("room3") + Read("room4"), "oldnone");
    Publish(content.path + "/606/android", 606, {{"room3", "old"}, {"room4", "new"}});
    Until([&] { return events.ends_with("updated "); });
    // room3 has the same bytes as in the package, so room4 is the one update.
    EXPECT_EQ(events, "checked 0 1 updated ");
    EXPECT_EQ(Read("room4"), "new");

    // The version number is the same but the hashes differ. What was downloaded before must not
    // hide the newer package.
    Publish(package.path + "/ota", 606, {{"room3", "changed"}, {"room4", "changed"}});
    Restart();
    CheckLocally();
    EXPECT_EQ(Read("room3") + Read("room4"), "changedchanged") << "of the same version, but a later build";

    // Now the package holds exactly what was downloaded, so the copies on the device are
    // superfluous and the clearing may delete them.
    Publish(package.path + "/ota", 606, {{"room3", "old"}, {"room4", "new"}});
    Restart();
    CheckLocally();
    auto& host = SceneObject::Create("host").AddComponent<NComponentBase>();
    const RoutineHandle clearing = host.StartRoutine(Manager().ClearOtherCachedVersionsBundle(0));
    Until([&] { return !clearing.IsRunning(); });
    EXPECT_EQ(Read("room4"), "new");
    EXPECT_TRUE(files::List(device.path + "/Bundles", true).empty()) << "the package has what was downloaded";
}

TEST_F(Updates, AnUpdateThatIsCutAgainAndAgainFetchesNothingTwice) {
    // The answers break off after 5000 bytes in the first run and 40000 in the last, and each run
    // starts the game anew with what the earlier ones left.
    for (int run = 0; run < 8; ++run) {
        Restart();
        CheckLocally();
        server.Tell("good");
        server.Tell("cut /room " + NumberText(run * 5000 + 5000));
        int cuts = 0;
        // The handler refers to cuts, which ends with this run, so Restart has to come before the
        // next frame.
        Manager().ResourceUpdateChange.Add(
            [&](const NUpdateInfo& info, const std::string&) { cuts += info.Status == NTaskStatus::Error; });
        CheckRemotely();
        for (int frame = 0; cuts < 2; ++frame) {
            ASSERT_LT(frame, 10000) << "it is not cut";
            Frames(1);
        }
    }
    server.Tell("good");
    Restart();
    Update();
    EXPECT_EQ(Read("room3") + Read("room4"), "newnew");
    // In spite of all the cuts and restarts, the later requests must have asked for the remainder
    // only.
    ExpectEachFetchedOnce();
}

// Killed at any moment, and with a full disk now and then.
TEST_F(Updates, AKilledGameLosesNothingThatHadArrived) {
    server.Tell("slow /room 0.02");
    // A name ending in .part is an unfinished download, so a bundle counts as here once its folder
    // has a file with another ending.
    const auto isHere = [&](const std::string& bundle) {
        const auto versions = files::List(device.path + "/Bundles/" + bundle);
        return std::ranges::any_of(versions, [](const std::string& name) { return !name.ends_with(".part"); });
    };
    for (int run = 0; run < 20; ++run) {
        // Noted before the game starts. Whatever is complete now must not be asked for during this
        // run.
        const std::map<std::string, bool> known{{"room3", isHere("room3")}, {"room4", isHere("room4")}};
        server.TakeQuestions();
        // The child replaces itself with this same program and runs the one test below as a game
        // of its own, so that it can be killed without harming the test.
        const pid_t game = fork();
        if (game == 0) {
            // Runs 4, 9, 14 and 19 limit the size of a file, which stands for a full disk.
            const std::string longestFile = run % 5 == 4 ? "50000" : "";
            for (const auto& [name, value] : {std::pair<const char*, std::string>{"DEVICE", device.path},
                                              {"PACKAGE", package.path},
                                              {"SERVER", server.address},
                                              {"LONGEST_FILE", longestFile}})
                setenv(name, value.c_str(), 1);
            freopen("/dev/null", "w", stderr);
            freopen("/dev/null", "w", stdout);
            execl("/proc/self/exe", "game", "--gtest_also_run_disabled_tests", "--gtest_filter=*DISABLED_KilledGame",
                  nullptr);
            // Reached only if execl fails. The child must not go on with the parent's loop or run
            // its exit handlers.
            _exit(1);
        }
        auto asked = server.TakeQuestions();
        // Waits for the first request, or for a game that ended without one, so that the kill
        // falls into the download and not into the start.
        while (asked.empty() && waitpid(game, nullptr, WNOHANG) == 0) {
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            asked = server.TakeQuestions();
        }
        // From 0 to 38 milliseconds, so that the runs are killed at different stages.
        std::this_thread::sleep_for(std::chrono::milliseconds(2 * run));
        kill(game, SIGKILL);
        waitpid(game, nullptr, 0);
        // Adds what was asked between the first request and the kill.
        std::ranges::move(server.TakeQuestions(), std::back_inserter(asked));
        for (const auto& question : asked)
            for (const auto& [bundle, wasHere] : known)
                EXPECT_FALSE(wasHere && question.path.ends_with("/" + bundle)) << "it is fetched a second time";
    }
    // After twenty killed games an ordinary start still has to reach the complete content.
    Restart();
    Update();
    EXPECT_EQ(Read("room3") + Read("room4"), "newnew");
}

// Not a test by itself: it is the game that the test above starts and kills. It is disabled
// because it needs the environment variables set there.
TEST(Victim, DISABLED_KilledGame) {
    const rlim_t longest = strtoull(getenv("LONGEST_FILE"), nullptr, 10);
    const rlimit limit{longest, longest};
    // Writing past the limit raises this signal, which would end the process. When it is ignored,
    // the write fails with an error instead, as on a full disk.
    std::signal(SIGXFSZ, SIG_IGN);
    // Without a number in the variable the limit is 0, which here means that none is set.
    if (longest) setrlimit(RLIMIT_FSIZE, &limit);
    files::SetPersistentFolder(getenv("DEVICE"));
    files::SetPackagedFolder(getenv("PACKAGE"));
    NGameConfig::UseServer(getenv("SERVER"));
    Clock::Stop(1'700'000'000'000);
    Game().Update();
}

TEST_F(Updates, WhatArrivesDamagedIsFetchedAgain) {
    server.Tell("say /room4 other bytes");
    // The list itself is damaged too, so at first the game cannot even learn what to fetch, and
    // events has to stay empty.
    server.Tell("say /list LISV");
    CheckLocally();
    CheckRemotely();
    for (int i = 0; i < 3; ++i) Frames(50), Frames(1, 31);
    EXPECT_EQ(events, "");
    // Now the list is right and room4 alone is wrong. room3 has to arrive all the same.
    server.Tell("good");
    server.Tell("say /room4 other bytes");
    Until([&] { return !events.empty(); });
    Until([&] { return Manager().CheckAssetState("room3") == NResourceStatus::BundleUnuse; });
    for (int i = 0; i < 3; ++i) Frames(50), Frames(1, 31);
    EXPECT_EQ(Read("room4"), "none");
    server.Tell("good");
    Until([&] { return events.ends_with("updated "); });
    EXPECT_EQ(Read("room4"), "new");

    // What is damaged later, too, and so is a lost list of what is here.
    const auto info = Manager().GetABInfoForBundleName("room4");
    // The path depends on the hash, which is asked for while the manager still knows the bundle.
    const std::string cached = BundleCache::File("room4", info->hash);
    Restart();
    files::Write(cached, "damaged");
    // With its list damaged as well, the game has to find out anew what the device holds.
    files::Write(device.path + "/resource", "damaged");
    CheckLocally();
    EXPECT_EQ(Read("room4"), "none");
    // A damaged file is deleted and not kept, so that the next update can fetch it again.
    EXPECT_FALSE(files::Exists(cached));
    Restart();
    Update();
    EXPECT_EQ(Read("room3") + Read("room4"), "newnew");
}

TEST_F(Updates, ABundleThatIsAnotherThanItsListSaysIsFetchedOnce) {
    // Gives the game ten chances to try again, 100 seconds apart and each after the open requests
    // are answered, and counts how often room4 was asked for. All ten take far less than a day.
    const auto timesAsked = [&] {
        for (int i = 0; i < 10; ++i) {
            do Frames(50);
            while (WebRequest::WaitForAnswer(0));
            Frames(1, 100);
        }
        return std::ranges::count_if(server.TakeQuestions(),
                                     [](const auto& question) { return question.path.ends_with("/room4"); });
    };
    // A whole and readable bundle, but with other contents than the list's hash promises. Asking
    // again at once would bring the same bytes.
    files::Write(content.path + "/607/android/room4", Bundle::Pack({{"Rooms/room4/name.txt", "another"}}));
    CheckLocally();
    CheckRemotely();
    EXPECT_EQ(timesAsked(), 1);
    EXPECT_EQ(Read("room3") + Read("room4"), "newnone");
    Restart();
    CheckLocally();
    CheckRemotely();
    // The refusal is remembered on the device, so a restart does not lead to another download.
    EXPECT_EQ(timesAsked(), 0);
    // After a day the bundle gets one more try.
    Clock::Advance(24 * 3600);
    EXPECT_EQ(timesAsked(), 1) << "the server may have put it right";
    // room4 has the hash that could not be had in 607. The new version must ask for it
    // nevertheless.
    Publish(content.path + "/608/android", 608, {{"room3", "new"}, {"table", "old"}, {"room4", "new"}});
    CheckRemotely(608);
    Until([&] { return events.ends_with("updated "); });
    EXPECT_EQ(Read("room4"), "new") << "the same that an earlier version lacked";

    // With a single byte damaged, it may come right the next time.
    Publish(content.path + "/609/android", 609, {{"room3", "new"}, {"table", "old"}, {"room4", "newest"}});
    const std::string file = content.path + "/609/android/room4", newest = files::Read(file).value();
    // Replaces the last byte and keeps the length. Unlike the readable bundle above, this one is
    // asked for again and again.
    files::Write(file, newest.substr(0, newest.size() - 1) + "?");
    CheckRemotely(609);
    EXPECT_GT(timesAsked(), 1);
    files::Write(file, newest);
    // events already held the "updated " of 608, but the "checked" of 609 has followed it by now,
    // so this waits for the new one.
    Until([&] { return events.ends_with("updated "); });
}

TEST_F(Updates, TheNewestVersionTakesThePlaceOfOlderOnes) {
    Publish(content.path + "/608/android", 608, {{"room3", "newest"}, {"table", "old"}, {"room4", "newest"}});
    CheckLocally();
    EXPECT_EQ(Read("room3"), "old");
    // Keeps the update to 607 unfinished, so that 608 comes while a download is still running.
    server.Tell("hold /607/android/room4");
    CheckRemotely();
    const auto isHere = [](const char* bundle, NResourceStatus status) {
        return NResourceManagerEx::CheckAssetLatestStatus(bundle) == status;
    };
    // The moment wanted: room3 of 607 has arrived but the old one is open, and room4 is on its
    // way.
    Until(
        [&] { return isHere("room3", NResourceStatus::BundleUnuse) && isHere("room4", NResourceStatus::Downloading); });
    CheckRemotely(608);
    Until([&] { return events.ends_with("updated "); });
    Manager().UnloadAsset("room3", true);
    // Neither the finished room3 of 607 nor its held room4 may stand in the way of 608.
    EXPECT_EQ(Read("room3") + Read("room4"), "newestnewest");
}

TEST_F(Updates, AVersionThatIsOldBeforeItsListHasComeIsPassedOver) {
    Publish(content.path + "/608/android", 608, {{"room3", "newest"}, {"table", "old"}});
    server.Tell("hold /607/android/list");
    CheckLocally();
    CheckRemotely();
    // The list of 607 has been asked for and stays unanswered when the check for 608 begins.
    Until([&] { return !server.TakeQuestions().empty(); });
    CheckRemotely(608);
    Until([&] { return events.ends_with("updated "); });
    // One "checked" and not two: the overtaken check does not report. Its one update is room3, as
    // this version has no room4.
    EXPECT_EQ(events, "checked 0 1 updated ");
    EXPECT_EQ(Read("room3"), "newest");
}

TEST_F(Updates, AServerWithoutAnAnswerGivesWayToTheOther) {
    // Nothing is expected to answer at this address, so the first request has to fail and make the
    // game turn to the other root.
    NOTAConfig::OTAServerUrlRoot = "http://127.0.0.1:1";
    NOTAConfig::SwitchOTAServerRoot();
    ASSERT_TRUE(NOTAConfig::OTAServer().starts_with("http://127.0.0.1:1/"));
    Update();
    EXPECT_TRUE(NOTAConfig::OTAServer().starts_with(server.address));
    EXPECT_EQ(Read("room4"), "new");
}

TEST_F(Updates, DownloadsWaitForTheirTurnRoomAndNetwork) {
    CheckLocally();
    Manager().internetState = NetworkReachability::None;
    NOTAConfig::ApplyOTAVersion(607);
    std::string arrived;
    Manager().ResourceUpdateChange.Add([&](const NUpdateInfo& info, const std::string&) {
        if (info.Status == NTaskStatus::Done) arrived += info.name.FullName() + " ";
    });
    bool isChecked = false;
    // Called directly and not through CheckRemotely, whose callback would start the whole update
    // at once.
    Manager().CheckResource(
        607, [&](auto...) { isChecked = true; }, [](auto&) {});
    Frames(50);
    // Without a network the check waits and sends nothing. It goes on by itself when the state
    // changes.
    EXPECT_TRUE(server.TakeQuestions().empty());
    Manager().internetState = NetworkReachability::Carrier;
    Until([&] { return isChecked; });

    // table has not changed, so there is nothing to start. room4 is asked for by name and begins
    // at once, while room3 stays where it is.
    EXPECT_EQ(Manager().StartUpdateAssetBundle("table"), NResourceStatus::None);
    EXPECT_EQ(Manager().StartUpdateAssetBundle("room4"), NResourceStatus::Downloading);
    Until([&] { return arrived == "room4 "; });
    Frames(50);
    EXPECT_EQ(arrived, "room4 ") << "nothing else was allowed";

    // On the wait list room3 is not downloaded, yet it still belongs to the update, which cannot
    // complete until it is removed.
    Manager().MoveFromUpdateToWaitList("room3");
    bool isComplete = false;
    Manager().UpdateResources([&] { isComplete = true; });
    Frames(50);
    EXPECT_FALSE(isComplete);
    Manager().RemoveUpdateInfo("Rooms/room3/name");
    Until([&] { return isComplete; });
    EXPECT_EQ(Manager().CheckAssetLatestStatus("room3"), NResourceStatus::ResourceDiscard);
    // A discarded bundle can be taken up again, and then it is downloaded after all.
    Manager().MoveFromWaitToUpdateList("room3");
    Until([&] { return arrived == "room4 room3 "; });
    // An update needs a callback to tell of its end, so an empty one is refused.
    EXPECT_THROW(Manager().UpdateResources({}), std::invalid_argument);
}

}  // namespace
