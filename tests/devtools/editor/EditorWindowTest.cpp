/*
 * Opens the editor's scene and works it by mouse: Press clicks a control by its label, Stroke
 * drags across cells of the board, and both run frames so that the input takes effect. The tests
 * then look at the pieces, at the state of the dialog or at what Save returns. A tool stays chosen
 * between strokes until another one is pressed, so the order of Press and Stroke matters.
 */
#include <gtest/gtest.h>

#include "devtools/editor/NEditorEraseDialog.h"
#include "engine/TestFolder.h"
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/panels/Panels.h"
#include "engine/scene/Loop.h"
#include "engine/window/Screen.h"
#include "engine/window/Window.h"
#include "match3/levels/NEraseMapController.h"

namespace NMatch3Editor {

using enum NElementName;

// The editor as its scene opens it, with a mouse.
struct EditorWindowTest : testing::Test {
    // The frames let the scene come up. editor() relies on NEditorEraseDialog::Current(), so the
    // tests may ask for it only after this.
    EditorWindowTest() {
        Assets::UseGame();
        Screen::width = 1364, Screen::height = 768;
        Loop::ChangeScene("Scenes/Editor");
        Loop::Frames(5);
    }
    ~EditorWindowTest() override {
        Loop::Reset();
        Assets::SetFolders({});
    }

    NEditorEraseDialog& editor() { return *NEditorEraseDialog::Current(); }
    NEditorEraseMap& map() { return editor()._mapController->eraseMap(); }
    std::string PieceAt(int x, int y, NElementLayer layer = NElementLayer::OBJECT) {
        const auto* element = map().GetElement({x, y}, layer);
        return element ? ToText(element->name()) : "";
    }

    // Places are cells; .5 is the middle of one.
    void Stroke(const std::vector<Vector2>& places) {
        // The button goes down at the first place, moves on by one place per frame and comes up at
        // the last. Half a cell is taken off because the board counts from the middle of a cell:
        // 5.5 becomes 5, the centre of column 5.
        const auto& board = *editor()._mapController->eraseMapBoard();
        Vector2 at;
        for (size_t i = 0; i < places.size(); ++i) {
            const Vector3 world = board.Coordinate2WordPos(places[i].x - 0.5f, places[i].y - 0.5f);
            at = WorldToPixels(Camera::MainView(), world);
            (i == 0 ? Input::Down : Input::Move)(0, at);
            Loop::Frame(0.02);
        }
        Input::Up(0, at);
        Loop::Frame(0.02);
    }
    static void Press(std::string_view label) {
        // The first visible control with that label is clicked, with a frame between down and up.
        // A missing label is reported as a failure, but the test goes on.
        for (const auto& control : Panels::Controls()) {
            if (control.label != label || !control.isVisible) continue;
            Input::Down(0, control.area.Center()), Loop::Frame(0.02);
            Input::Up(0, control.area.Center()), Loop::Frames(2);
            return;
        }
        ADD_FAILURE() << "there is no " << label;
    }
};

TEST_F(EditorWindowTest, AStrokeEditsAllOnItsWayOnce) {
    Press("地鼠");
    editor()._mouseMenu._menuIndex = 1;
    // The mouse is seen at the two ends only, so the cells between them have to be filled in from
    // the line.
    Stroke({{0.5f, 2.5f}, {10.5f, 2.5f}});
    for (int x = 0; x < 11; ++x) EXPECT_EQ(PieceAt(x, 2), "MOUSE_HOLE") << x;
    editor()._mouseMenu._menuIndex = 2;  // deletes the mole first, and its hole with the next stroke
    // The stroke stays on {3, 2} for two places and returns to it at the end. Were the cell edited
    // more than once, its hole would be gone already.
    Stroke({{3.5f, 2.5f}, {3.6f, 2.6f}, {4.5f, 2.5f}, {3.5f, 2.5f}});
    EXPECT_EQ(PieceAt(3, 2), "MOUSE_HOLE");
    Stroke({{3.5f, 2.5f}});
    EXPECT_NE(PieceAt(3, 2), "MOUSE_HOLE");
}

TEST_F(EditorWindowTest, WallsStandOnEdges) {
    const auto edge = [](float x, float y) {
        const auto found = EditorPalette::FindEdge({x, y});
        return found ? found->cell.ToString() + (found->horizon ? "-" : "|") : "";
    };
    // 3.1 is close to the left side of cell {3, 4}. 4.9 is close to its top, which is named as the
    // lower edge of {3, 5}. Near a corner two edges compete and neither is taken; in the middle
    // none is near.
    EXPECT_EQ(edge(3.1f, 4.5f), "<3,4>|");
    EXPECT_EQ(edge(3.5f, 4.9f), "<3,5>-");
    EXPECT_EQ(edge(3.1f, 4.1f), "");
    EXPECT_EQ(edge(3.5f, 4.5f), "");
}

TEST_F(EditorWindowTest, LookingAtALevelChangesNothing) {
    const std::string folder = NEditorEraseDialog::ProjectFolder() + "/assets/Levels";
    for (const std::string& path : files::List(folder)) {
        if (!path.ends_with(".json")) continue;
        ASSERT_TRUE(editor().ReadFile(folder + "/" + path)) << path;
        for (int tab = 0; tab < 4; ++tab) {
            // Each page is drawn for a frame, so one that writes to the level while being shown
            // would be noticed as a change.
            editor()._mainMenu.currentIndex = tab;
            Loop::Frame(0.02);
        }
        EXPECT_FALSE(editor().HasChanges()) << path;
    }
}

TEST_F(EditorWindowTest, UnsavedEditsAreAskedFor) {
    EXPECT_TRUE(Window::mayClose());
    Press("沙地");
    Press("传送门");
    Press("1");
    Stroke({{5.5f, 4.5f}});  // only closes the list
    EXPECT_TRUE(Window::mayClose());
    Press("沙地");
    Stroke({{5.5f, 4.5f}});
    // With unsaved edits mayClose does more than answer: it brings up the question that NO
    // dismisses below.
    EXPECT_FALSE(Window::mayClose());
    Stroke({{6.5f, 4.5f}});  // not while the question stands
    EXPECT_EQ(PieceAt(6, 4, NElementLayer::SAND), "");
    Press("NO");
    Loop::Frames(10);
    EXPECT_EQ(PieceAt(5, 4, NElementLayer::SAND), "SAND_L1");
}

TEST_F(EditorWindowTest, AnOpenChoiceEndsWithTheGeneratorThatItIsFor) {
    for (const char* away : {"特殊", "循环"}) {
        Press("掉落");
        Press("默认");
        // In the second pass the cycle may still be on from the first, and another press would
        // turn it off. Pressing it as the last step does just that and has to end the choice.
        if (!editor()._dropConfigs[0].isRecycle) Press("循环");
        Press("选择元素");
        ASSERT_TRUE(editor().isEditingRecycleElement);
        Press(away);
        EXPECT_FALSE(editor().isEditingRecycleElement) << away;
    }
}

TEST_F(EditorWindowTest, ATestLeavesThePageAsItWas) {
    Press("沙地");
    Stroke({{1.5f, 1.5f}, {1.5f, 5.5f}});
    // The state is taken before the trial starts and compared as JSON after the return. The last
    // stroke has no Press before it, so the sand tool must have stayed chosen too.
    const auto before = editor().Save();
    Press("试玩");
    ASSERT_TRUE(NEraseMapController::Current());
    Loop::Frames(200);
    Press("返回");
    EXPECT_FALSE(NEraseMapController::Current());
    EXPECT_EQ(editor().Save().ToJson(), before.ToJson());
    Loop::Frames(20);  // the level's screen leaves
    Stroke({{2.5f, 1.5f}});
    EXPECT_EQ(PieceAt(2, 1, NElementLayer::SAND), "SAND_L1");
}

}  // namespace NMatch3Editor
