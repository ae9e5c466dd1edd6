/*
 * Checks that the pieces of an EditorLevel, the views that show them and the data it saves stay in
 * step. The first test makes random edits to levels from the assets, then compares pieces with
 * views, builds the game's NEraseMap from the saved data and loads the same data into a second
 * editor. The second test reads the labels on a 3 by 2 board. Both reach the map through Edits(),
 * the controller that the level owns.
 */
#include <gmock/gmock.h>

#include "devtools/editor/EditorLevel.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Files.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/scene/Loop.h"
#include "engine/ui/Text.h"
#include "engine/window/Screen.h"
#include "match3/model/EraseElements.h"
#include "tables/NTableManager.h"

using namespace NMatch3Editor;

class EditorViewTest : public testing::Test {
protected:
    // The fixed seed makes the choice of files and edits repeat from run to run. InitMap gets the
    // rect in which the board is shown; the second editor below is set up without one.
    EditorViewTest() {
        Assets::UseGame();
        NTableManager::ReloadTables("Tables", 0);
        Screen::width = 1364, Screen::height = 768;
        Random::Seed(3);
        auto& place = SceneObject::Create("place").MakeRect();
        place.SetSize({830, 680});
        level = std::make_unique<EditorLevel>();
        level->InitMap(&place);
    }
    ~EditorViewTest() override {
        // The level has to go by hand to be gone before Loop::Reset; as a member it would be
        // destroyed only after this body.
        level.reset();
        Loop::Reset();
        Assets::SetFolders({});
    }

    NEditorEraseMapController& Edits() const { return *level->_mapController; }
    std::vector<std::string> Labels() const {
        std::vector<std::string> texts;
        // The texts come from everything below the board's object, so a label left behind by an
        // undone edit would be found too.
        for (const auto& label : Edits().eraseMapBoard()->sceneObject().GetComponentsInChildren<Text>())
            texts.push_back(label->GetText());
        return texts;
    }
    // One view for each element, in its place, and no other.
    void ExpectViewsOfAll() const {
        // A piece that covers several cells is met in each of them, and the set counts it once.
        // Its view must point back to it, so no two pieces can share one, and an equal total then
        // rules out views left over from removed pieces. Pieces above the board are not reached
        // through the cells and are only added to the total. ASSERT_TRUE leaves this helper, not
        // the test that calls it.
        const auto& map = Edits().eraseMap();
        std::set<const NEraseElement*> elements;
        map.ForEachCell([&](NCoordinate co) {
            for (int layer = 1; layer < static_cast<int>(NElementLayer::COUNT); ++layer)
                if (const auto* element = map.GetElement(co, static_cast<NElementLayer>(layer)))
                    elements.insert(element);
        });
        for (const auto* element : elements) {
            ASSERT_TRUE(element->view) << ToText(element->name());
            EXPECT_EQ(element->view->element(), element);
            EXPECT_EQ(Vector2(element->view->transform().LocalPosition()), element->coordinate.ToMapPosition());
        }
        const auto& root = Edits().eraseMapBoard()->currentMapGrid().elementRoot();
        EXPECT_EQ(root.GetComponentsInChildren<NEraseElementView>().size(),
                  elements.size() + map.GetAllPrePlacedElements().size());
    }

    std::unique_ptr<EditorLevel> level;
};

// Whatever is painted in whatever order: it is seen, saved, read and played.
TEST_F(EditorViewTest, ManyEditsLeaveABoardThatCanBePlayed) {
    LogCapture log;
    const auto files = files::List("assets/Levels");
    EditorLevel other;
    other.InitMap();
    const auto any = [](int count) { return Random::Range(0, count); };
    // The rounds share one editor, so a level is also read over the remains of the edits before
    // it.
    for (int round = 0; round < 30; ++round) {
        const auto& file = files[static_cast<size_t>(any(static_cast<int>(files.size())))];
        SCOPED_TRACE(file);
        if (!file.ends_with(".json")) continue;
        ASSERT_TRUE(level->ReadFile("assets/Levels/" + file));
        for (int i = 0; i < 60; ++i) {
            // y can lie up to two rows above the board, where pieces wait to fall in. The size is
            // asked for each time because case 7 changes it.
            const NCoordinate cell{any(Edits().editWidth()), any(Edits().editHeight() + 2)};
            const auto name = static_cast<NElementName>(any(static_cast<int>(NElementName::COUNT)));
            // Ten of the 14 values have a case of their own; the other four place an element
            // picked from all names, whether or not it fits there.
            switch (any(14)) {
                case 0:
                    Edits().RemoveCell(cell);
                    break;
                case 1:
                    Edits().SetPackingBox(cell, NElementName::PACKING_BOX_CENTER1, "0");
                    break;
                case 2:
                    Edits().SetElement(cell, NElementName::ROPE_HEAD1);
                    Edits().SetRope(cell, any(3), 1, true);
                    break;
                case 3:
                    // This gives -1 to 2, while the ropes set by case 2 have the numbers 0 to 2.
                    Edits().RemoveRope(cell, any(4) - 1);
                    break;
                case 4:
                    Edits().SetElement(cell, NElementName::BUTTON_CHAIN_2);
                    Edits().SetButtonChain(cell, 0, 2);
                    Edits().SetButtonChainConnection(cell, any(2), 0);
                    break;
                case 5:
                    Edits().RemoveAllConnectedButton(cell, 0);
                    break;
                case 6:
                    Edits().SetDrop(cell, any(20), CreatorType::Default);
                    break;
                case 7:
                    // Widths run from 3 to 12 and heights from 3 to 10. The check of i allows at
                    // most six changes in a round, so edits can pile up between them.
                    if (i % 10 == 0) Edits().SetMapSize(3 + any(10), 3 + any(8));
                    break;
                case 8: {
                    auto& point = level->_dropConfigs[static_cast<size_t>(any(20))];
                    point.cfg[static_cast<size_t>(any(40))].weight = std::to_string(any(3));
                    point.isRecycle = any(4) == 0;
                    point.cycleDrop = {point.cfg[static_cast<size_t>(any(40))].name};
                    level->_magicBoxDropConfig[static_cast<size_t>(any(21))].weight = std::to_string(any(3));
                    break;
                }
                case 9: {
                    auto& goals = level->GetCurrentTargetMenu();
                    auto& list = any(2) ? goals.specialTarget : goals.normalTargets;
                    list.items[static_cast<size_t>(any(list.count()))].Select(any(2));
                    level->wormHoles[static_cast<size_t>(any(20))][static_cast<size_t>(any(2))] = cell;
                    break;
                }
                default:
                    Edits().SetElement(cell, name);
            }
        }
        ExpectViewsOfAll();
        // Building the game's own map from the saved data shows that the game accepts it. play is
        // declared before the board that is given it, and so outlives it.
        const auto data = level->Save();
        ErasePlay play;
        NEraseMap board(play, data, true);
        EXPECT_EQ(board.width(), Edits().editWidth());
        // Another editor shows the same of that file.
        const auto shown = [&data](EditorLevel& editor) {
            // Both editors write into a new record of the same size, first the drops and then the
            // map, so the texts differ only where the editors do.
            NEraseMapData record;
            record.width = data.width, record.height = data.height;
            editor.SaveDrops(record);
            editor._mapController->Save(record);
            std::ranges::sort(record.ropeList, {}, &NEraseMapData::RopeData::ropeIndex);  // files keep their order
            return record.ToJson().Print(true);
        };
        // The second editor is kept through all rounds, so anything that Load failed to replace
        // from an earlier level would show up as a difference.
        other.Load(data);
        EXPECT_EQ(shown(other), shown(*level));
    }
}

TEST_F(EditorViewTest, CellsSayWhatIsSetForThem) {
    Edits().InitMap(3, 2, 3, 2);
    Edits().FillDefaultMap();
    // Generator 13 is labelled Special3, counted from 10. The -1 below takes the generator from
    // {1, 1}, which leaves drop0 to {2, 1} alone.
    Edits().SetDrop({0, 1}, 13, CreatorType::Special, {NElementName::BOMB});
    Edits().SetDrop({1, 1}, -1, CreatorType::Default);
    Edits().SetCollectPoint({0, 0});
    // A point that is set twice has one label, and a collection drop that is removed again has
    // none.
    Edits().SetCollectPoint({0, 0});
    Edits().SetCollectionDrop({1, 1});
    Edits().RemoveCollectionDrop({1, 1});
    for (const int x : {1, 2}) {
        Edits().SetElement({x, 0}, NElementName::ROPE_BODY);
        Edits().SetRope({x, 0}, 2, 1, false);
    }
    // {1, 0} now belongs to two ropes and is the first cell of each, hence (2,0)(4,0). {2, 0} is
    // the second cell of rope 2 and shows (2,1).
    Edits().SetRope({1, 0}, 4, 1, false);
    Edits().SetPlaneTargetCell({1, 1}, true);
    EXPECT_THAT(Labels(),
                testing::UnorderedElementsAre("Special3", "drop0", "收集", "绳子(2,0)(4,0)", "绳子(2,1)", "1"));
    // The label goes with the cell. Setting a piece makes the cell again, and at the top of its
    // column it gets drop0 back.
    Edits().SetElement({2, 1}, NElementName::NULL_);
    EXPECT_THAT(Labels(), testing::Not(testing::Contains("drop0")));
    Edits().SetElement({2, 1}, NElementName::RANDOM);
    EXPECT_THAT(Labels(), testing::Contains("drop0"));
}
