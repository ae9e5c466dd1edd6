/*
 * Checks what the shared match manager chooses: the background of a level, the switches it copies
 * from the feature table into a page's extra data, and the art names of elements and goals. The
 * fixture installs itself as Outside, which supplies the player's level, creation time and
 * festival. The remaining input comes from table rows that each test sets before it asks.
 */
#include <gtest/gtest.h>

#include "TestBoard.h"
#include "engine/base/ProcessState.h"
#include "match3/Outside.h"
#include "match3/model/NEraseManager.h"
#include "tables/SetRows.h"

namespace {

struct Match3Manager : testing::Test, Outside {
    Match3Manager() { Outside::SetInstance(this); }
    // Without this the static pointer would outlive the fixture and dangle in the next test.
    ~Match3Manager() override {
        Outside::SetInstance(nullptr);
        ProcessState::Reset();
    }
    int GetLevel() override { return 7; }
    int GetDataCreationTime() override { return 1234; }
    std::string FestivalArtResId() override { return "spring"; }

    // Member initializers run before the constructor body, so Instance() is called before this
    // object is installed as Outside.
    NEraseManager& manager = NEraseManager::Instance();
};

}  // namespace

TEST_F(Match3Manager, GivesEachPlayerAnOrderOfBackgrounds) {
    NEraseMapData page;
    std::set<std::string> seen;
    for (int level = 1; level <= 30; ++level) {
        manager.SetMatchBackground(page, level);
        const std::string background = manager.CurrentMatchBackground;
        seen.insert(background);
        // The order repeats, so levels 30 apart agree, and the 30 levels together show three
        // backgrounds.
        manager.SetMatchBackground(page, level + 30);
        EXPECT_EQ(manager.CurrentMatchBackground, background);
    }
    EXPECT_EQ(seen.size(), 3u);
    manager.SetMatchBackground(page, 7);
    const std::string own = manager.CurrentMatchBackground;
    // Level 0 gives the same as level 7, the one GetLevel reports.
    manager.SetMatchBackground(page, 0);
    EXPECT_EQ(manager.CurrentMatchBackground, own);
    // A path in the page itself goes before the order, whatever the level.
    page.backgroundPath = "Match3/Background/castle";
    manager.SetMatchBackground(page, 1);
    EXPECT_EQ(manager.CurrentMatchBackground, page.backgroundPath);
}

TEST_F(Match3Manager, CopiesTheSwitches) {
    // IS_DROP_INCLINE works in reverse: 1 turns EnableSlideDrop off, and leaving it out, as in the
    // second row, turns it on. IS_BIG_BOOM needs exactly 1 here, as 2 leaves isNewBomb off.
    SetRows("feature", {{{"ID", "1"}, {"IS_DROP_INCLINE", "1"}, {"IS_BIG_BOOM", "2"}, {"PLAN_TARGET", "4"}}});
    NEraseMapExtraData extra;
    manager.SetEraseMapExtraDataAbTest(extra);
    EXPECT_FALSE(extra.EnableSlideDrop);
    EXPECT_FALSE(extra.isNewBomb);
    EXPECT_EQ(extra.planeKind, 4);
    SetRows("feature", {{{"ID", "1"}, {"IS_BIG_BOOM", "1"}}});
    manager.SetEraseMapExtraDataAbTest(extra);
    EXPECT_TRUE(extra.EnableSlideDrop);
    EXPECT_TRUE(extra.isNewBomb);
}

TEST_F(Match3Manager, NamesTheArt) {
    LoadBoardTables();
    SetRows("festival", {{{"ID", "spring"}, {"M3_ELEMENT_3", "m3_element_tulip"}}});
    EXPECT_EQ(manager.GetElementResource(NElementName::NORMAL_C), "m3_element_tulip");
    EXPECT_EQ(manager.GetTargetResource(NLvTarget::NORMAL_C), "m3_element_tulip");

    using T = NLvTarget;
    // The name has a fixed order of its own: COLOR_ERASE with SQUARE_ERASE gives Square_Color. A
    // single special, or one paired with STONE, gives an empty path.
    const std::pair<std::vector<T>, std::string> cases[]{
        {{T::BOMB, T::LINE_ERASE}, "Line_Bomb"},
        {{T::LINE_ERASE, T::LINE_ERASE}, "Line_Line"},
        {{T::COLOR_ERASE, T::SQUARE_ERASE}, "Square_Color"},
        {{T::BOMB}, ""},
        {{T::BOMB, T::STONE}, ""},
    };
    for (const auto& [specials, name] : cases)
        EXPECT_EQ(NEraseManager::GetSwapTargetResource(specials), name.empty() ? "" : "Match3/Prefabs/Target/" + name);
}
