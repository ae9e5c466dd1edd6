/*
 * These tests pin down how the player's save record starts, loads, compares with another copy and
 * reports changes. Most of them build a fresh NUserData, push JSON in through FromJson or Load,
 * and read the result back through getters or Document(). The tables and Settings are reached
 * through static calls, so the fixture fills both before a test body creates its record. FromJson
 * adds to what the record holds, while Load first drops what belonged to the previous player.
 */
#include <gtest/gtest.h>

#include "engine/device/Device.h"
#include "engine/device/Settings.h"
#include "engine/scene/Loop.h"
#include "match3/model/NM3UserData.h"
#include "runtime/NGameRuntime.h"
#include "tables/SetRows.h"
#include "userdata/NUserData.h"
#include "userdata/NUserVersionMap.h"
#include "userdata/NValueKeyData.h"

namespace {

struct UserData : testing::Test {
    UserData() {
        // This row must exist before a record is constructed, because a new one takes its starting
        // purse from it: 500 coins and 30 gems.
        SetRows("game_config", {{{"ID", "1"}, {"INIT_COIN", "500"}, {"INIT_GEM", "30"}}});
        // A new record takes its test group from this setting. Writing 82 before each test also
        // gives the tests that change the setting a known start.
        Settings::Set("ABTestPrefKey", 82);
    }
    ~UserData() override { Loop::Reset(); }

    // Calling DoNotifyDataChange first clears any mark left by earlier steps, so the result speaks
    // only for the action. Without it, one marking setter would make each later check return true.
    static bool Changes(NUserData& user, const std::function<void()>& action) {
        user.DoNotifyDataChange();
        action();
        return user.ShouldNotifyDataChange();
    }
    static JsonNode Parse(std::string_view json) { return JsonNode::Parse(json); }
};

}  // namespace

TEST_F(UserData, BeginsWithThePurseOfTheTables) {
    NUserData user;
    const JsonNode& save = user.Document();
    EXPECT_EQ(save["_coins"], "500");
    EXPECT_EQ(save["_gems"], "30");
    EXPECT_EQ(save["_abTestGroup"], "82");
    EXPECT_EQ(save["_level"], "1");
    EXPECT_EQ(save["_dataCreateVersion"], "205");
    EXPECT_EQ(save["_dataEnv"], "production");
    EXPECT_FALSE(save.Has("_facebookId"));
    EXPECT_EQ(save.Keys().front(), "_completeBegin");
    // Count() - 2 is the index of the second to last key, so exactly one key follows the end
    // marker.
    EXPECT_EQ(save.Keys()[save.Count() - 2], "_completeEnd");
}

TEST_F(UserData, OnlySomeSettersMarkTheSave) {
    NUserData user;
    // The group is already 82 from the fixture, so setting it again changes nothing and leaves the
    // save unmarked. The next line uses 3, a real change.
    EXPECT_FALSE(Changes(user, [&] { user.SetAbTestGroup(82); }));
    EXPECT_TRUE(Changes(user, [&] { user.SetAbTestGroup(3); }));
    EXPECT_TRUE(Changes(user, [&] { user.SetLastRefreshNormalTime(0); }));
    EXPECT_FALSE(Changes(user, [&] { user.SetLastOnlineTime(5); }));
    // Handing out progress and sync ids and noting the local stable time must not mark the save by
    // themselves.
    EXPECT_FALSE(Changes(user, [&] {
        user.AssignProgressID();
        user.AssignSyncID();
        user.SetRencentLocalStableTime(9);
    }));
    user.SetFacebookId("fb");
    user.SetFacebookId("");
    EXPECT_EQ(user.FacebookId(), "fb");
    user.SetHasBoundFb(true);
    EXPECT_TRUE(user.IsSocialRewardCollected());
}

TEST_F(UserData, DocumentsThatWereCutOffAreIncomplete) {
    // A begin marker without its end marker means the text was cut off. An object with neither
    // marker passes as complete, but an array does not, even though it lacks the markers too.
    const std::pair<const char*, bool> cases[] = {{R"({"_completeBegin":"1"})", false},
                                                  {R"({"_completeBegin":"1","_completeEnd":"1"})", true},
                                                  {"{}", true},
                                                  {"[]", false},
                                                  {"", false}};
    for (const auto& [json, isComplete] : cases) EXPECT_EQ(NUserData::IsCompleteJson(Parse(json)), isComplete) << json;
}

TEST_F(UserData, KeepsWhatItDoesNotKnow) {
    NUserData user;
    // Unknown keys at the top level survive with their whole content, so saving again does not
    // lose them. Inside a known section such as _energy, an unknown key is dropped.
    EXPECT_TRUE(user.FromJson(Parse(
        R"({"_later":{"a":1},"_laterFeatureData":{"cells":[1]},"_energy":{"curValue":3,"later":1},"_level":"12"})")));
    const JsonNode& save = user.Document();
    EXPECT_EQ(save["_later"], Parse(R"({"a":1})"));
    EXPECT_EQ(save["_laterFeatureData"], Parse(R"({"cells":[1]})"));
    EXPECT_EQ(save["_energy"]["curValue"].Integer(), 3);
    EXPECT_FALSE(save["_energy"].Has("later"));
    // The document names no creation version, so the record reports 0 instead of the 205 of a
    // newly created one.
    EXPECT_EQ(save["_dataCreateVersion"], "0");
    EXPECT_EQ(user.GetLevel(), 12);
}

// After a change of accounts the document of the new one lacks much of what the old one had.
TEST_F(UserData, NothingOfAnotherPlayerStays) {
    NUserData user;
    int heard = 0;
    user.LoadedEvent.Add([&] { ++heard; });
    user.account.uid = "just logged in";
    user.SetFacebookId("somebody");
    user.SetCurrentLevelChestId(7);
    user.m3UserData().AddBoosterCount("in_shuffle", 3);
    user.ValueKeyData().SetValue("seen", true);
    // An assertion that stops the test is used here, since the checks below mean nothing unless
    // the old player's data really got in.
    ASSERT_TRUE(
        user.FromJson(Parse(R"({"_laterFeatureData":{"a":1},"_brandData":{"_guildId":"team","_role":"leader"}})")));

    // The new document has a _brandData section but no _guildId in it. The old "team" must vanish
    // all the same, so sections are reset field by field and not merely when they are absent.
    EXPECT_TRUE(user.Load(Parse(R"({"_level":"2","_brandData":{"_isGiftTaken":"True"}})")));
    const JsonNode& save = user.Document();
    EXPECT_EQ(user.FacebookId(), "");
    EXPECT_EQ(user.currentLevelChestId(), -1);
    EXPECT_EQ(user.m3UserData().GetBoosterCount("in_shuffle"), 0);
    EXPECT_FALSE(user.ValueKeyData().HasKey("seen"));
    EXPECT_FALSE(save.Has("_laterFeatureData"));
    EXPECT_FALSE(save["_brandData"].Has("_guildId"));
    // The account is set at login, before the save arrives, so loading must leave it alone.
    EXPECT_EQ(user.account.uid, "just logged in");
    // FromJson and Load together raise the event once.
    EXPECT_EQ(heard, 1);
}

TEST_F(UserData, OnlyThePlayersOwnRecordSetsTheGroupAndLevelOfTheNextStart) {
    const JsonNode save = Parse(R"({"_level":"12","_abTestGroup":"3"})");
    // The free-standing copy loads first, while the setting still holds 82. In the other order the
    // runtime's record would already have written 3, and the check could not tell who wrote it.
    NUserData copy;
    copy.Load(save);
    EXPECT_EQ(Settings::GetInt("ABTestPrefKey"), 82);
    NGameRuntime::Instance()->CreateUserData().Load(save);
    EXPECT_EQ(Settings::GetInt("ABTestPrefKey"), 3);
    EXPECT_EQ(Settings::GetInt("LevelPrefKey"), 12);
}

TEST_F(UserData, ABadValueIsSkippedAndReported) {
    NUserData user;
    // The false result reports that something was bad, yet reading goes on: _level and _tickets
    // come after the bad values and still take effect, while _coins keeps its 500.
    EXPECT_FALSE(user.FromJson(Parse(R"({"_coins":[],"_gems":"many","_level":"4","_tickets":"5"})")));
    EXPECT_EQ(user.GetLevel(), 4);
    EXPECT_EQ(user.Document()["_tickets"], "5");
    EXPECT_EQ(user.Document()["_coins"], "500");
    // The loading state must end even when a value failed.
    EXPECT_FALSE(user.IsInLoading());
}

TEST_F(UserData, CopiesCompareByTheChangesOfEachDevice) {
    const std::string own = Device::Id();
    // The device's id is known only at run time, so the cases write it as A and this helper puts
    // the real one in.
    const auto map = [&](std::string text) {
        for (size_t at; (at = text.find('A')) != std::string::npos;) text.replace(at, 1, own);
        return Parse(text);
    };
    using Result = NUserVersionMap::RecordMergeResult;
    // A device missing from a map counts as 0. With 3 against 2 for A and 0 against 1 for "2",
    // each side has changes the other lacks, hence Conflict. If only the server is ahead it wins;
    // equal maps, or only the local one ahead, keep the local copy.
    const std::tuple<const char*, const char*, Result> cases[] = {
        {R"({"A":3})", R"({"A":3})", Result::UseLocal},        {R"({"A":3})", R"({"A":2,"2":1})", Result::Conflict},
        {R"({"A":2})", R"({"A":2,"2":1})", Result::UseServer}, {R"({"A":2})", R"({"A":4})", Result::UseServer},
        {R"({"A":5,"3":9})", R"({"A":5})", Result::UseLocal},  {"{}", "{}", Result::UseLocal}};
    // Both records serve all cases, so FromJson must replace the old counts. A leftover "2" on the
    // server would turn the fifth case into a conflict.
    NUserData local, server;
    for (const auto& [ours, theirs, result] : cases) {
        local.versionMap().FromJson(map(ours));
        server.versionMap().FromJson(map(theirs));
        EXPECT_EQ(local.versionMap().GetMergeResult(server.versionMap()), result) << ours << theirs;
    }
    local.versionMap().FromJson(map(R"({"A":4,"3":2})"));
    server.versionMap().FromJson(map(R"({"2":7,"3":5})"));
    // Resolving takes the higher count for each device, then adds one for this device: "3" becomes
    // 5, "2" becomes 7, and A goes from 4 to 5. The extra step makes the merged copy newer than
    // both.
    local.versionMap().ResolveConflict(server.versionMap());
    EXPECT_EQ(local.versionMap().ToJson(), map(R"({"A":5,"3":5,"2":7})"));
    // What the other device has done since is neither old nor lost.
    server.versionMap().FromJson(map(R"({"2":8})"));
    EXPECT_EQ(local.versionMap().GetMergeResult(server.versionMap()), Result::Conflict);
}

TEST_F(UserData, ValuesUnderKeysKeepTheirType) {
    NUserData user;
    auto& values = user.ValueKeyData();
    EXPECT_FALSE(values.GetValue("seen", false));
    EXPECT_TRUE(Changes(user, [&] { values.SetValue("seen", true); }));
    EXPECT_FALSE(Changes(user, [&] { values.SetValue("seen", true); }));
    values.SetValue("count", 7);
    EXPECT_EQ(values.GetValue("count", 0), 7);
    // The type of the default picks the type to read, and asking for a bool where an int is stored
    // throws instead of returning the default.
    EXPECT_THROW(values.GetValue("count", false), std::invalid_argument);
    EXPECT_EQ(user.Document()["_valueKeyData"], Parse(R"({"_valueKeys":{"seen":"True","count":"7"}})"));
}
