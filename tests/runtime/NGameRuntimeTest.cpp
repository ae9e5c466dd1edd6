/*
 * Checks the runtime singleton without a whole game around it: modules that are added asleep, the
 * A/B test group with the tables that differ between groups, the answer of Audit, and a list of
 * addresses that remembers its place in the settings. The fixture reaches the singleton by
 * reference and resets the Loop after each test. Callbacks and events append to one string, so a
 * test sees their order as well.
 */
#include <gtest/gtest.h>

#include "engine/device/Settings.h"
#include "engine/scene/Loop.h"
#include "runtime/NGameConfig.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/SetRows.h"
#include "userdata/queries/TableReload.h"

namespace {

struct Runtime : testing::Test {
    ~Runtime() override { Loop::Reset(); }
    NGameRuntime& runtime = *NGameRuntime::Instance();
};

struct SomeLogic : NLogicBase {
    DESCRIBED(SomeLogic, NLogicBase)
public:
    // Static, so it counts the wakings of all instances and has to be set back before a test
    // counts.
    static inline int woken = 0;
    void registerEvents() override { ++woken; }
};
DESCRIBE(SomeLogic) {}

}  // namespace

TEST_F(Runtime, KeepsModulesAsleepUntilTheyAreActivated) {
    SomeLogic::woken = 0;
    const auto logic = runtime.AddLogicInactive(SomeLogic::StaticClass());
    EXPECT_TRUE(NGameRuntime::GetLogic<SomeLogic>() == logic.As<SomeLogic>());
    // The module can be found while it sleeps, but registerEvents runs when its object becomes
    // active.
    EXPECT_EQ(SomeLogic::woken, 0);
    logic->sceneObject().SetActive(true);
    EXPECT_EQ(SomeLogic::woken, 1);
    EXPECT_FALSE(runtime.AddLogicInactive(NComponentBase::StaticClass()));
}

TEST_F(Runtime, ChangesOfTheGroupReloadWhatDiffers) {
    SetRows("table_config", {{{"ID", "room"}, {"GROUP_3", "3"}, {"GROUP_5", "3"}},
                             {{"ID", "event"}, {"GROUP_3", "3"}, {"GROUP_5", "5"}},
                             {{"ID", "audio"}, {"GROUP_3", "-1"}, {"GROUP_5", "-1"}}});
    using Names = std::vector<std::string>;
    const Names always{"game_config", "feature", "change_group_config"};
    // Between groups 3 and 5 the cells of room agree and those of event differ, 3 against 5, so
    // event is reloaded. The three names in always come at the end even when the group stays the
    // same.
    EXPECT_EQ(NGameTableTools::GetReloadTableList(3, 5), (Names{"event", always[0], always[1], always[2]}));
    EXPECT_EQ(NGameTableTools::GetReloadTableList(3, 3), always);
    // From -1 to 3 there are the three fixed names and two of the rows, so one row counts as
    // unchanged.
    EXPECT_EQ(NGameTableTools::GetReloadTableList(-1, 3).size(), 5u);
    EXPECT_EQ(NGameTableTools::GetReloadTableList(5, 99),
              (Names{"room", "event", "audio", always[0], always[1], always[2]}));  // group 0 stands in for it

    std::string seen;
    runtime.GetEventComp().Listen<GroupTableReloaded>([&](const GroupTableReloaded&) { seen += "reloaded "; });
    const auto note = [&] { seen += std::to_string(NGameRuntime::CurrentABTestGroup()) + " "; };
    runtime.SetCurrentABTestGroup(3, note);
    // Setting the same group again loads nothing, but the callback is still called.
    runtime.SetCurrentABTestGroup(3, note);
    EXPECT_EQ(std::exchange(seen, {}), "3 3 ");
    // The first callback runs while group 5 holds and the second after 3 is back, hence "5 3 ".
    runtime.SetTempChangeABTestGroup(5, note, note);
    EXPECT_EQ(std::exchange(seen, {}), "5 3 ");
    runtime.SetCurrentABTestGroup(5, note);
    EXPECT_EQ(std::exchange(seen, {}), "reloaded 5 ");
    // With the last argument true the reload and the callback wait for later frames, so nothing is
    // seen yet.
    runtime.SetCurrentABTestGroup(3, note, true);
    EXPECT_EQ(seen, "");
    Loop::Frames(20);
    EXPECT_EQ(seen, "reloaded 3 ");
    EXPECT_EQ(Settings::GetInt("ABTestPrefKey"), 3);
}

TEST_F(Runtime, IsUnderReviewWhileOffline) {
    EXPECT_TRUE(runtime.Audit());
    runtime.SetHasLoggedIn(true);
    EXPECT_FALSE(runtime.Audit());
    runtime.SetAudit(true);
    // The flag alone isn't enough: the version has to fit too, which 204 doesn't and 205 does.
    runtime.SetAuditVersion(204);
    EXPECT_FALSE(runtime.Audit());
    runtime.SetAuditVersion(205);
    EXPECT_TRUE(runtime.Audit());
}

TEST_F(Runtime, MovesToTheNextAddressAndRemembersTheOneThatAnswered) {
    std::string changed;
    URLList list("url", {"a", "b"}, [&](const std::string& url) { changed += url; });
    EXPECT_TRUE(list.Next());
    list.Save();
    URLList later("url", {"a", "b"});
    later.Load();
    EXPECT_EQ(later.Url(), "b");
    // After "b" the list goes round to "a", so the callback has seen "b" and then "a".
    EXPECT_TRUE(list.Next());
    EXPECT_EQ(changed, "ba");
    // The settings still hold "b" under the same key, but this list has no such address and stays
    // at its own first one. With a single address there is nothing to move to.
    URLList other("url", {"c"});
    other.Load();
    EXPECT_EQ(other.Url(), "c");
    EXPECT_FALSE(other.Next());
}
