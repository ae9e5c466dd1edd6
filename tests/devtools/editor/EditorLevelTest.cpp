/*
 * Reads level files into the editor's model, edits them as its windows would and compares the text
 * that comes out with the text that went in. The main rule is that saving leaves alone whatever
 * was not edited, down to spacing and line order. EditorLevel holds the typed fields and the
 * goals, its _mapController the cells, drops and difficulties; Text, Save and WriteFile bring both
 * together. The game's levels are only read, and what is written goes to a temporary folder.
 */
#include <chrono>
#include <gtest/gtest.h>

#include "devtools/editor/EditorError.h"
#include "devtools/editor/EditorLevel.h"
#include "engine/TestFolder.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Files.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/scene/Loop.h"
#include "tables/NTableManager.h"

using namespace NMatch3Editor;

class EditorLevelTest : public testing::Test {
protected:
    EditorLevelTest() {
        Assets::UseGame();
        NTableManager::ReloadTables("Tables", 0);
        level.InitMap();
    }
    // The body runs before the members are destroyed, so level and folder still exist during the
    // reset.
    ~EditorLevelTest() override {
        Loop::Reset();
        Assets::SetFolders({});
    }

    static std::vector<std::string> AllLevels() {
        auto names = files::List("assets/Levels");
        // The list holds bare names, and the folder is put in front only after the filter.
        std::erase_if(names, [](const auto& name) { return !name.ends_with(".json"); });
        for (auto& name : names) name = "assets/Levels/" + name;
        return names;
    }
    // The lines that saving would change, as "old -> new".
    std::vector<std::string> Changes(const std::string& before) {
        const std::string changed = level.Text();
        const auto was = Split(before, '\n'), is = Split(changed, '\n');
        // Lines are compared by position, which has no meaning once one was added or removed. Then
        // the whole new text is the only entry.
        if (was.size() != is.size()) return {changed};
        std::vector<std::string> lines;
        for (size_t i = 0; i < was.size(); ++i)
            if (was[i] != is[i]) lines.push_back(std::string(Trimmed(was[i])) + " -> " + std::string(Trimmed(is[i])));
        // Lines are compared with their indentation but listed without it, so a change of
        // indentation alone shows the same words on both sides.
        return lines;
    }

    TestFolder folder;
    EditorLevel level;
};

TEST_F(EditorLevelTest, EveryLevelIsSavedAsItWasAndOnePaintedCellChangesOneLine) {
    std::chrono::duration<double> spent{};
    for (const auto& path : AllLevels()) {
        SCOPED_TRACE(path);
        const auto begin = std::chrono::steady_clock::now();
        ASSERT_TRUE(level.ReadFile(path));
        const std::string same = level.Text();
        // Only reading and writing the text are timed, not the parsing for the comparisons below.
        spent += std::chrono::steady_clock::now() - begin;
        const std::string text = *files::Read(path);
        EXPECT_EQ(same, text);

        // What is played is the file as well, with what the editor does not show.
        EXPECT_EQ(level.Save().ToJson(), NEraseMapData::Parse(text, path)->ToJson());

        auto& map = level._mapController->eraseMap();
        // ForEachCell does not stop early, so this ends up as the last RANDOM cell. It stays
        // invalid if the level has none, and the painting is skipped.
        NCoordinate free = NCoordinate::invalid;
        map.ForEachCell([&](NCoordinate co) {
            const auto* piece = map.GetElement(co, NElementLayer::OBJECT);
            if (piece && piece->name() == NElementName::RANDOM) free = co;
        });
        if (free == NCoordinate::invalid) continue;
        level._mapController->SetElement(free, NElementName::LINE_H);
        EXPECT_EQ(Changes(text).size(), 1u);
        // The same change is made by hand in the parsed file. Cells are stored row by row: {4, 2}
        // on a board 9 wide is element 4 + 2 * 9 = 22.
        auto expected = *NEraseMapData::Parse(text, path);
        for (auto& layer : expected.layers)
            if (layer.layer == NElementLayer::OBJECT)
                layer.elements[static_cast<size_t>(free.x + free.y * expected.width)] = NElementName::LINE_H;
        EXPECT_EQ(level.Save().ToJson(), expected.ToJson());
    }
    // The time goes into the test report and has no limit, so a slow machine does not fail the
    // test.
    RecordProperty("seconds", std::to_string(spent.count()));
}

// Each edit of a level, and the lines of its file that it changes.
TEST_F(EditorLevelTest, AnEditChangesItsLinesAlone) {
    struct Case {
        const char* name;
        std::function<void(EditorLevel&)> edit;
        std::vector<std::string> changes;
    };
    using enum NElementName;
    // Returns a reference, so that Select acts on the menu's own item and not on a copy. The goal
    // has to be in the list, as the result of the search is used unchecked.
    const auto goal = [](TargetList& list, NLvTarget target) -> TargetList::Item& {
        return *std::ranges::find(list.items, target, &TargetList::Item::id);
    };
    // An empty list of changes means that the text has to stay the same to the last character.
    const std::vector<Case> cases{
        {"level_59", [](auto& l) { l._map_limit = "17"; }, {"\"limit\": 15, -> \"limit\": 17,"}},
        {"level_59", [](auto& l) { l._mapController->AddDifficulty(0, 0); }, {}},  // as its window does
        // The tyres that fall here are unknown to the editor.
        {"level_59",
         [](auto& l) { l._dropConfigs[0].cfg[0].weight = "50"; },
         {"{\"elements\": [{\"k\": \"NORMAL_A\", \"v\": 100}, {\"k\": \"NORMAL_B\", \"v\": 100}, {\"k\": \"NORMAL_C\", "
          "\"v\": 100}, {\"k\": \"NORMAL_D\", \"v\": 100}, {\"k\": \"NORMAL_E\", \"v\": 100}, {\"k\": \"TIRE\", \"v\": "
          "12}]} -> {\"elements\": [{\"k\": \"NORMAL_A\", \"v\": 50}, {\"k\": \"NORMAL_B\", \"v\": 100}, {\"k\": "
          "\"NORMAL_C\", \"v\": 100}, {\"k\": \"NORMAL_D\", \"v\": 100}, {\"k\": \"NORMAL_E\", \"v\": 100}, {\"k\": "
          "\"TIRE\", \"v\": 12}]}"}},
        {"level_12",
         [](auto& l) {
             // Element 0 of a worm hole is its "from" and element 1 its "to", so only the exit
             // moves, from x 5 to x 4.
             l.wormHoles[0][1] = {4, 7};
         },
         {"{\"from\": {\"x\": 0, \"y\": 0}, \"to\": {\"x\": 5, \"y\": 7}}, -> {\"from\": {\"x\": 0, \"y\": 0}, "
          "\"to\": {\"x\": 4, \"y\": 7}},"}},
        // 40 coins are asked for, most of which fall in: one more on the board changes nothing,
        {"level_91",
         [](auto& l) {
             l._mapController->SetDrop({0, 0}, -1, CreatorType::Default);
         },
         {}},
        // until the goal is chosen anew.
        {"level_91",
         [&](auto& l) {
             auto& coins = goal(l.GetCurrentTargetMenu().specialTarget, NLvTarget::COIN);
             // Switching the goal off and on again replaces the 40 of the file by a fresh count,
             // which is 3 here.
             coins.Select(false);
             coins.Select(true);
         },
         {"{\"name\": \"COIN\", \"count\": 40} -> {\"name\": \"COIN\", \"count\": 3}"}},
    };
    // Each case reads its file anew, so the edits of one do not reach the next, even where both
    // use level_59.
    for (const auto& [name, edit, changes] : cases) {
        const std::string path = std::string("assets/Levels/") + name + ".json";
        ASSERT_TRUE(level.ReadFile(path));
        edit(level);
        EXPECT_EQ(Changes(*files::Read(path)), changes) << name;
    }
}

TEST_F(EditorLevelTest, NewPartsOfAFileLookLikeTheOthers) {
    // The text has one layer and no eleParams, dropDirections or wormHole, so saving has to find a
    // place and a layout for each of them. The booster entry at the end has to stay last.
    const std::string before = R"({
  "about": "Small",
  "width": 3,
  "height": 2,
  "limit": 9,
  "targets": [
    {"name": "NORMAL_A", "count": 5},
    {"name": "STONE", "count": 1}
  ],
  "layers": [
    {
      "layer": "OBJECT",
      "elements": [
        "RANDOM",   "RANDOM",   "NULL",
        "STONE_L1", "RANDOM",   "RANDOM"
      ]
    }
  ],
  "creators": [
    {"elements": [{"k": "NORMAL_A", "v": 1}]}
  ],
  "genPositions": [
    {"x": 0, "y": 1, "creator": 0}
  ],
  "itemBoosterConfig": {"normal": 1}
}
)";
    const std::string path = folder.path + "/small.json";
    ASSERT_TRUE(files::Write(path, before));
    ASSERT_TRUE(level.ReadFile(path));
    auto& edits = *level._mapController;
    // Jelly has a layer of its own, so a second one appears with EMPTY everywhere else, and the
    // object below stays RANDOM.
    edits.SetElement({0, 0}, NElementName::JELLY_L2);
    edits.SetElement({2, 0}, NElementName::COLOR_ERASE);
    // The parameter makes eleParams necessary, with an empty text for each of the other five
    // cells. The name is wider than its column and pushes the next one along instead of being cut.
    edits.SetElement({1, 0}, NElementName::MOUSE_HOLE, "1");
    edits.SetDrop({1, 1}, 0, CreatorType::Default);
    // Generators are referred to by their index. Only 0 exists, so 1 to 9 are written as empty
    // entries to keep the new one at 10.
    edits.SetDrop({0, 1}, 10, CreatorType::Special);
    // LEFT is written as 1, in the second row and second column; the other cells get 0.
    edits.SetDropDirection({1, 1}, NDirection::LEFT);
    // This drops NORMAL_A and adds NORMAL_B with a count of 10 at the end. STONE is not in this
    // list and therefore stays.
    for (auto& item : level.GetCurrentTargetMenu().normalTargets.items) item.selected = item.id == NLvTarget::NORMAL_B;
    level.wormHoles[0] = {NCoordinate{0, 0}, NCoordinate{2, 1}};
    level.WriteFile(path);
    EXPECT_EQ(*files::Read(path), R"({
  "about": "Small",
  "width": 3,
  "height": 2,
  "limit": 9,
  "targets": [
    {"name": "STONE", "count": 1},
    {"name": "NORMAL_B", "count": 10}
  ],
  "layers": [
    {
      "layer": "OBJECT",
      "elements": [
        "RANDOM",   "MOUSE_HOLE", "COLOR_ERASE",
        "STONE_L1", "RANDOM",   "RANDOM"
      ],
      "eleParams": [
        "",  "1", "",
        "",  "",  ""
      ]
    },
    {
      "layer": "JELLY",
      "elements": [
        "JELLY_L2", "EMPTY",    "EMPTY",
        "EMPTY",    "EMPTY",    "EMPTY"
      ]
    }
  ],
  "creators": [
    {"elements": [{"k": "NORMAL_A", "v": 1}]},
    {},
    {},
    {},
    {},
    {},
    {},
    {},
    {},
    {},
    {"elements": [{"k": "NORMAL_A", "v": 1}, {"k": "NORMAL_B", "v": 1}, {"k": "NORMAL_C", "v": 1}], "creatorType": 1}
  ],
  "genPositions": [
    {"x": 0, "y": 1, "creator": 10},
    {"x": 1, "y": 1, "creator": 0}
  ],
  "dropDirections": [
    0, 0, 0,
    0, 1, 0
  ],
  "wormHole": [
    {"from": {"x": 0, "y": 0}, "to": {"x": 2, "y": 1}}
  ],
  "itemBoosterConfig": {"normal": 1}
}
)");
    // Writing under the level's own name makes the saved state the one to compare with.
    EXPECT_FALSE(level.HasChanges());
}

TEST_F(EditorLevelTest, AFileIsTakenOverOnlyOnceItWasRead) {
    const std::string good = folder.path + "/good.json", bad = folder.path + "/bad.json";
    EXPECT_FALSE(level.HasChanges());
    level._map_limit = "31";
    EXPECT_TRUE(level.HasChanges());
    // With true the file is only a copy: the level does not take over its name. The next call,
    // without it, does.
    level.WriteFile(folder.path + "/copy.json", true);
    EXPECT_EQ(level._fileName, "");
    level.WriteFile(good);
    EXPECT_EQ(level._fileName, "good.json");
    EXPECT_FALSE(level.HasChanges());
    // A new file starts with a byte order mark, and its text is indented by two spaces.
    EXPECT_TRUE(files::Read(good)->starts_with("\xEF\xBB\xBF{\n  \"width\": 11,"));

    // A height of 900 is refused, just like a file that does not exist. Neither may touch the name
    // or the limit of the level that is open.
    files::Write(bad, R"({"width": 11, "height": 900})");
    LogCapture log;
    EXPECT_FALSE(level.ReadFile(bad));
    EXPECT_FALSE(level.ReadFile(folder.path + "/missing.json"));
    EXPECT_EQ(level._fileName, "good.json");
    EXPECT_EQ(level._map_limit, "31");

    level._map_limit = "many";
    // The error has to come before the file is opened for writing, as the old content with limit
    // 31 must still be there afterwards.
    EXPECT_THROW(level.WriteFile(good), EditorError);
    EXPECT_EQ(NEraseMapData::Parse(*files::Read(good), good)->limit, 31);
    // Too small, too large and no number at all: each is refused before the map changes, so it
    // keeps its width of 11.
    for (const char* typed : {"0", "101", "x"}) {
        level._map_width = typed;
        EXPECT_THROW(level.ApplySize(), EditorError);
        EXPECT_EQ(level._mapController->eraseMap().width(), 11);
    }
}

// Towels were a set of flags before version 5.
TEST_F(EditorLevelTest, AnOlderFileIsBroughtUpToDateAtItsPlace) {
    const std::string path = folder.path + "/old.json";
    // The line break and the single space before "elements" are there on purpose: only the version
    // and the parameter may differ afterwards.
    files::Write(path, R"({"version": 4, "about": "x", "width": 1, "height": 1, "layers": [{"layer": "OBJECT",
 "elements": ["RAINBOW_CAKE"], "eleParams": ["6"]}], "creators": [{}]})");
    ASSERT_TRUE(level.ReadFile(path));
    EXPECT_EQ(level.Text(), R"({"version": 5, "about": "x", "width": 1, "height": 1, "layers": [{"layer": "OBJECT",
 "elements": ["RAINBOW_CAKE"], "eleParams": ["002001"]}], "creators": [{}]})");
}

TEST_F(EditorLevelTest, HiddenAreasStayAsLongAsThereIsRoomForThem) {
    ASSERT_TRUE(level.ReadFile("assets/Levels/level_103.json"));  // one in each corner
    // Only the height is changed. Of the four areas two still fit, and the first of them keeps its
    // index 2 instead of being numbered anew.
    level._map_height = "6";
    level.ApplySize();
    const auto areas = level.Save().decorationAreaList;
    ASSERT_EQ(areas.size(), 2u);
    EXPECT_EQ(areas[0].index, 2);
}

// Files leave out what is in gift boxes as long as there are none.
TEST_F(EditorLevelTest, GiftBoxesThatAreAddedLaterHaveTheUsualGifts) {
    const std::string path = folder.path + "/new.json";
    // The fresh level goes through a file first, so what is read back has no gifts in it. They
    // have to be filled in when the box is saved.
    level.WriteFile(path);
    ASSERT_TRUE(level.ReadFile(path));
    level._mapController->SetElement({0, 0}, NElementName::GIFT_BOX1);
    const auto saved = level.Save();
    ASSERT_TRUE(saved.magicBoxCreator);
    EXPECT_EQ(saved.magicBoxCreator->elements.size(), 4u);
}

// Or a piece more for who has lost often would change the colours, too.
TEST_F(EditorLevelTest, ANewDifficultyDropsWhatTheLevelDrops) {
    ASSERT_TRUE(level.ReadFile("assets/Levels/level_12.json"));
    level.AddDifficulty(0, 0);
    level.AddDifficulty(1, 3);
    const auto json = level.Save().ToJson();
    // The second difficulty is compared with the level's own generators in the same output, so the
    // test holds whatever level_12 drops.
    EXPECT_EQ(json["difficultyConfig"][1]["creators"], json["creators"]);
}

TEST_F(EditorLevelTest, ADifficultyKeepsItsPiecesHoweverOftenItIsSaved) {
    const std::string path = folder.path + "/again.json";
    ASSERT_TRUE(level.ReadFile("assets/Levels/level_12.json"));
    level.AddDifficulty(0, 0);
    level.AddDifficulty(1, 3);
    // From here on SetElement paints into the second difficulty and not into the level itself.
    level._mapController->ChangeDifficultyIndex(1);
    // Each round adds one piece and saves, which makes three in the end. If a save added the
    // earlier ones again, there would be 1 + 2 + 3 = 6.
    for (int x = 3; x < 6; ++x) {
        level._mapController->SetElement({x, 4}, NElementName::LINE_H);
        level.WriteFile(path);
    }
    EXPECT_EQ(NEraseMapData::Parse(*files::Read(path), path)->difficultyConfig[1].elements.size(), 3u);
}
