// Which board a level is played on.

#include "PlayerTest.h"
#include "engine/base/Log.h"
#include "home/story/NIntroManager.h"
#include "match3/model/NEraseMapData.h"
#include "match3/model/NM3UserData.h"
#include "tables/ItemTables.h"
#include "tables/LevelTables.h"
#include "userdata/mini/NUserConstantWinData.h"
#include "userdata/queries/Boosters.h"
#include "userdata/queries/Levels.h"

using namespace NGameTableTools;

namespace {

// Checks which file, difficulty and pages a level gets from the tables, the win streak, the played
// files and the tutorials passed. In normal mode a long enough streak swaps the level's own file
// for one from its group, and LevelFinish marks the drawn file as used and so lets the next be
// drawn. The streak is set by reading it from JSON, as a save would bring it.
struct Levels : PlayerTest {
    Levels() {
        // Level 1 belongs to group 7; the -1 of level 2 means that it has none.
        SetRows("m3_level", {{{"ID", "1"}, {"LEVEL_FILE", "first"}, {"BREAK_LEVEL_GROUP", "7"}, {"HARD_LEVEL", "2"}},
                             {{"ID", "2"}, {"LEVEL_FILE", "second"}, {"BREAK_LEVEL_GROUP", "-1"}}});
        // The gap in "a,,b" has to be skipped: the draws below give "a" and then "b", with no
        // empty name between.
        SetRows("break_level_group", {{{"ID", "7"}, {"LEVEL_NAME", "a,,b"}}, {{"ID", "8"}, {"LEVEL_NAME", "b,c"}}});
        // Two wins in a row are enough for a replacement.
        SetRows("constant_win", {{{"ID", "1"}, {"TYPE", "common"}, {"CONSTANT_WIN_LEVEL", "2"}, {"IS_BREAK", "1"}}});
    }
    void SetStreak(int wins) {
        // The doubled braces are literal ones for Format, which fills in the count alone.
        user->constantWinData().FromJson(
            JsonNode::Parse(Format(R"({{"_state":"OPEN","_winType":"COMMON","_constantWinCount":"{0}"}})", wins)));
    }
    std::string File(int level) const { return GetLevelFile(NGameMode::NORMAL, level); }
};

}  // namespace

TEST_F(Levels, StreaksDrawOtherFilesOfTheGroupOnce) {
    NM3UserData& match3 = user->m3UserData();
    SetStreak(2);
    EXPECT_EQ(File(1), "first");  // nothing is replaced before the first win
    match3.LevelFinish(1);
    EXPECT_EQ(File(1), "a");
    // Asking again does not draw again. Until the level is finished the answer stays "a", even
    // when the streak has been lost meanwhile.
    EXPECT_EQ(File(1), "a");
    EXPECT_EQ(File(2), "second");
    // The master mode keeps the file of the table whatever the streak.
    EXPECT_EQ(GetLevelFile(NGameMode::MASTER, 1), "first");
    SetStreak(0);
    EXPECT_EQ(File(1), "a");
    match3.LevelFinish(1);
    EXPECT_EQ(File(1), "first");
    // "a" has been played, so the next draw takes "b".
    SetStreak(5);
    EXPECT_EQ(File(1), "b");
    match3.LevelFinish(1);
    EXPECT_EQ(File(1), "first");  // the group is used up
    SetRows("m3_level", {{{"ID", "1"}, {"LEVEL_FILE", "first"}, {"BREAK_LEVEL_GROUP", "8"}}});
    // Played files are remembered by name: "b" was used in group 7 and is passed over in group 8
    // as well.
    EXPECT_EQ(File(1), "c");  // "b" was in the other group
    EXPECT_EQ(File(9), "");
}

TEST_F(Levels, OtherModesHaveTheirOwnLevels) {
    SetRows("extra_level_m3", {{{"ID", "3"}, {"EXTRA_M3_FILE", "extra"}}});
    SetRows("event", {{{"ID", "40"}, {"EVENT_PARAM", "5"}}});
    SetRows("all_pass_tournament", {{{"ID", "5"}, {"ELITE_LINE_ID", "6"}}});
    SetRows("elite_line", {{{"ID", "6"}, {"LEVEL_1", "61"}}});
    SetRows("elite_m3_level", {{{"ID", "61"}, {"LEVEL_FILE", "elite_1"}, {"HARD_LEVEL", "1"}}});
    EXPECT_EQ(GetLevelFile(NGameMode::EXTRALEVEL, 3), "extra");
    // The tables are complete, but the save has no elite tour yet, so there is no file.
    EXPECT_EQ(GetLevelFile(NGameMode::ELITE, 1), "");
    Read(R"({"_eliteTourData":{"_eventId":"40",
        "_levelData":{"_levelId":"2","_levelFile":"elite_2","_hardLevel":"2"}}})");
    // The file comes from the level stored in the save, although another number was asked for.
    EXPECT_EQ(GetLevelFile(NGameMode::ELITE, 1), "elite_2");

    // Elite level 2 has its difficulty from the save, level 1 from the table through the chain
    // above. What is not found gives -1.
    const std::tuple<NGameMode, int, int> difficulties[] = {{NGameMode::NORMAL, 1, 2},      {NGameMode::MASTER, 9, -1},
                                                            {NGameMode::EXTRALEVEL, 3, -1}, {NGameMode::ELITE, 2, 2},
                                                            {NGameMode::ELITE, 1, 1},       {NGameMode::ELITE, 3, -1}};
    LogCapture log;
    for (const auto& [mode, level, difficulty] : difficulties) EXPECT_EQ(GetLevelDifficulty(mode, level), difficulty);
    EXPECT_TRUE(log.Has("can't find m3 level: 9"));
    EXPECT_TRUE(log.Has("can't find elite level: 3"));

    EXPECT_FALSE(IfPassEndLevel());
    // Level 2 is the last in the table; finishing it counts as passing the end.
    user->SetFinishedLevel(2);
    EXPECT_TRUE(IfPassEndLevel());
}

TEST_F(Levels, TutorialPagesComeBeforeTheBoard) {
    const AssetFolder folder;
    // The width serves as the mark by which the pages are told apart below.
    const auto write = [&](const std::string& name, int width) {
        folder.Write("Levels/" + name + ".json", Format(R"({{"version":5,"width":{0},"height":6}})", width));
    };
    write("second", 4), write("second_b_shuffle", 5), write("lesson", 6);
    SetRows("booster", {{{"ID", "in_shuffle"}, {"UNLOCK_LEVEL", "2"}}});
    // The file "missing" is not written. Level 1 therefore has a lesson but no board, and yields
    // no pages at all.
    SetRows("m3_level", {{{"ID", "1"}, {"LEVEL_FILE", "missing"}, {"TUTORIAL_LEVEL_FILE_2", "lesson"}},
                         {{"ID", "2"}, {"LEVEL_FILE", "second"}, {"TUTORIAL_LEVEL_FILE_1", "lesson"}}});
    const auto widths = [](const LevelPages& pages) {
        std::string list;
        for (const auto& page : pages) list += std::to_string(page->width) + " ";
        return list;
    };
    // While the intro of level 2 has not been passed, the board is the variant for the shuffle
    // booster, 5 wide. LoadLevel does not look at the intro and takes the plain one, 4 wide.
    EXPECT_EQ(widths(LoadLevelMapDatas(2)), "6 5 ");
    EXPECT_EQ(widths(LoadLevel(2)), "6 4 ");
    user->SetFTEPassed(IntroGroup::IntroLevel2);
    EXPECT_EQ(widths(LoadLevelMapDatas(2)), "6 4 ");
    EXPECT_TRUE(LoadLevelMapDatas(1).empty());
    EXPECT_TRUE(LoadLevelMapDatas(3).empty());
    EXPECT_FALSE(LoadOneMap("missing"));
}

TEST_F(Levels, GoingOnCostsAsMuchAsTheLastTime) {
    EXPECT_FALSE(FindM3TimesPriceCfg(1));
    SetRows("m3_times_price", {{{"ID", "1"}}, {{"ID", "3"}}, {{"ID", "2"}}});
    // Numbers without a row, below as well as above, get the row with the highest id, 3, although
    // row 2 stands last in the table.
    for (const auto& [times, row] : {std::pair(0, 3), std::pair(2, 2), std::pair(5, 3)})
        EXPECT_EQ(FindM3TimesPriceCfg(times)->Id, row);

    // Both items share the parameter, so the type has to decide between them.
    SetRows("item", {{{"ID", "5"}, {"TYPE", "unlimited_booster"}, {"TYPE_PARAM", "in_bomb"}},
                     {{"ID", "6"}, {"TYPE", "booster"}, {"TYPE_PARAM", "in_bomb"}}});
    EXPECT_EQ(GetBoosterItemCfg(ItemType::BOOSTER, "in_bomb")->Id, 6);
    EXPECT_EQ(GetBoosterItemCfg(ItemType::UNLIMITED_BOOSTER, "in_bomb")->Id, 5);
    EXPECT_FALSE(GetBoosterItemCfg(ItemType::COIN, "in_bomb"));
}
