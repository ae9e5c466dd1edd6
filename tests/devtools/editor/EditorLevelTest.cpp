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
    ~EditorLevelTest() override {
        Loop::Reset();
        Assets::SetFolders({});
    }

    static std::vector<std::string> AllLevels() {
        auto names = files::List("assets/Levels");
        std::erase_if(names, [](const auto& name) { return !name.ends_with(".json"); });
        for (auto& name : names) name = "assets/Levels/" + name;
        return names;
    }
    // The lines that saving would change, as "old -> new".
    std::vector<std::string> Changes(const std::string& before) {
        const std::string changed = level.Text();
        const auto was = Split(before, '\n'), is = Split(changed, '\n');
        if (was.size() != is.size()) return {changed};
        std::vector<std::string> lines;
        for (size_t i = 0; i < was.size(); ++i)
            if (was[i] != is[i]) lines.push_back(std::string(Trimmed(was[i])) + " -> " + std::string(Trimmed(is[i])));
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
        spent += std::chrono::steady_clock::now() - begin;
        const std::string text = *files::Read(path);
        EXPECT_EQ(same, text);

        // What is played is the file as well, with what the editor does not show.
        EXPECT_EQ(level.Save().ToJson(), NEraseMapData::Parse(text, path)->ToJson());

        auto& map = level._mapController->eraseMap();
        NCoordinate free = NCoordinate::invalid;
        map.ForEachCell([&](NCoordinate co) {
            const auto* piece = map.GetElement(co, NElementLayer::OBJECT);
            if (piece && piece->name() == NElementName::RANDOM) free = co;
        });
        if (free == NCoordinate::invalid) continue;
        level._mapController->SetElement(free, NElementName::LINE_H);
        EXPECT_EQ(Changes(text).size(), 1u);
        auto expected = *NEraseMapData::Parse(text, path);
        for (auto& layer : expected.layers)
            if (layer.layer == NElementLayer::OBJECT)
                layer.elements[static_cast<size_t>(free.x + free.y * expected.width)] = NElementName::LINE_H;
        EXPECT_EQ(level.Save().ToJson(), expected.ToJson());
    }
    RecordProperty("seconds", std::to_string(spent.count()));
}
