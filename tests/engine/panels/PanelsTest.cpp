/*
 * Runs panels in the real loop and works them as a player would, with touches, wheel and keys put
 * into Input. Shown is a small panel with fields, a button out of view and an error on demand. The
 * helpers of PanelsTest find a control by its label, scroll to it, press it or type into it,
 * running frames in between because a panel takes in input and lays itself out only during a
 * frame.
 */
#include <SDL_keycode.h>
#include <algorithm>
#include <gtest/gtest.h>

#include "engine/TestFolder.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Files.h"
#include "engine/base/Log.h"
#include "engine/draw/DrawList.h"
#include "engine/draw/Drawing.h"
#include "engine/input/Input.h"
#include "engine/panels/Controls.h"
#include "engine/panels/FileChoice.h"
#include "engine/panels/Panels.h"
#include "engine/scene/Loop.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Pointers.h"
#include "engine/window/Screen.h"

namespace {

struct Shown : Panel {
    DESCRIBED(Shown, Panel)
public:
    std::string name = "old";
    int count = 7, presses = 0;
    bool isBroken = false;
    void OnPanel() override {
        const panels::Window window("shown", {0, 0, 300, 200});
        const panels::List list("list");
        panels::Field("Name", name, 100, 60);
        panels::Number("Count", count, 100, 60);
        // 400 units in a window 200 high push the button out of view, so it can be reached only by
        // scrolling.
        ImGui::Dummy({10, 400});
        const panels::Id id(3);
        if (isBroken) {
            // Left open on purpose: unwinding closes the window, list and id objects above, but
            // nothing here ends this id and this group.
            ImGui::PushID(1);
            ImGui::BeginGroup();
            throw std::runtime_error("amid the pass");
        }
        if (panels::Button("保存")) ++presses;
    }
};
DESCRIBE(Shown) {}

struct PanelsTest : testing::Test {
    PanelsTest() : panel(SceneObject::Create("panel").AddComponent<Shown>()) {
        Screen::width = 1364;
        Screen::height = 768;
        Loop::Frames(2);
    }
    void TearDown() override { Loop::Reset(); }

    // Returns the first control with this label. One that is out of view is scrolled to and looked
    // up again, since its area has moved by then. If that fails too, the test is marked as failed
    // and an empty control comes back.
    static Panels::Control Find(const std::string& label) {
        for (int tries = 0; tries < 2; ++tries) {
            const auto controls = Panels::Controls();
            const auto found = std::ranges::find(controls, label, &Panels::Control::label);
            if (found == controls.end()) break;
            if (found->isVisible) return *found;
            Panels::ScrollTo(found - controls.begin());
            Loop::Frames(2);
        }
        ADD_FAILURE() << label << " is not to be seen";
        return {};
    }
    static void Press(const std::string& label) {
        const Vector2 at = Find(label).area.Center();
        // The mouse rests on the control for one frame before the touch begins.
        Input::mouse = at;
        Loop::Frame(0.02);
        Input::Down(0, at);
        // Lifted before any frame has run, so even a press shorter than a frame must count.
        Input::Up(0, at);
        Loop::Frames(3);
    }
    static void Type(int key, const char* text) {
        // The key counts as pressed and released at once, and the text comes along with it.
        Input::keys = Input::releasedKeys = {key};
        Input::typed = text;
        Loop::Frames(2);
    }

    Shown& panel;
};

}  // namespace

TEST_F(PanelsTest, ControlsAnswerToMouseAndKeys) {
    Press("保存");  // in a part of the list that must be scrolled to
    EXPECT_EQ(panel.presses, 1);
    Press("Name");
    // After this nothing of "old" remains, so the press on the field has selected its whole text.
    Type(SDLK_BACKSPACE, "");
    Type(SDLK_END, "新a");
    EXPECT_EQ(panel.name, "新a");
    Press("Count");
    // A letter is refused in a number field and leaves the 7.
    Type(SDLK_END, "x");
    EXPECT_EQ(panel.count, 7);
    Type(SDLK_BACKSPACE, "");
    Type(SDLK_END, "12");
    EXPECT_EQ(panel.count, 12);
}

TEST_F(PanelsTest, TheWheelScrollsTheListUnderTheMouse) {
    const auto isVisible = [] { return Panels::Controls().back().isVisible; };
    EXPECT_FALSE(isVisible());
    // y counts from below: 700 of 768 is 68 under the top edge, within the panel's 200.
    Input::mouse = {100, 700};
    Loop::Frame(0.02);
    Input::wheel = -20;
    Loop::Frames(3);
    EXPECT_TRUE(isVisible());
}

TEST_F(PanelsTest, TheGameLeavesTheirTouchesAlone) {
    Input::Down(0, {100, 700});
    Loop::Frame(0.02);
    EXPECT_TRUE(Pointers::IsOverInterface());
    // What counts is where a touch began. The later one that begins at this same place belongs to
    // the game.
    Input::Move(0, {900, 300});  // pulled out of it, the touch still belongs to the panel
    Loop::Frame(0.02);
    EXPECT_TRUE(Pointers::IsOverInterface());
    Input::Up(0, {900, 300});
    Loop::Frames(2);
    Input::Down(0, {900, 300});
    Loop::Frame(0.02);
    EXPECT_FALSE(Pointers::IsOverInterface());
}

TEST_F(PanelsTest, AnErrorAmidAPassEndsOnlyThatPass) {
    panel.isBroken = true;
    LogCapture log;
    // Several broken passes in a row. If their open id or group stayed behind, the press further
    // down could miss the button.
    Loop::Frames(3);
    EXPECT_TRUE(log.Has("amid the pass"));
    panel.isBroken = false;
    Loop::Frame(0.02);
    Press("保存");
    EXPECT_EQ(panel.presses, 1);
}

TEST_F(PanelsTest, TheyAreDrawnWithTheScene) {
    DrawList list;
    Drawing::Build(list);
    EXPECT_GT(list.indices.Count(), 100u);
    panel.SetEnabled(false);
    // The panel's last picture goes only with the next frame.
    Loop::Frame(0.02);
    list.Clear();
    Drawing::Build(list);
    EXPECT_EQ(list.indices.Count(), 0u);
}

TEST_F(PanelsTest, AFileIsChosenInTheOrderOfNumbers) {
    const TestFolder folder;
    files::MakeFolder(folder.path + "/inner");
    for (const char* name : {"level_10.json", "level_9.json", "notes.txt"})
        files::Write(folder.path + "/" + name, "{}");
    std::string chosen = "none";
    // This panel has a field "Name" too, and Find would take it instead of the one in the file
    // dialog.
    panel.SetEnabled(false);
    // Only opens the dialog. The callback sets chosen later, when a button ends it.
    const auto ask = [&](FileChoice::Kind kind) {
        FileChoice::Ask({kind, "Which one?", folder.path, ".json"}, [&](const std::string& path) { chosen = path; });
        Loop::Frames(2);
    };
    ask(FileChoice::Kind::Open);
    std::vector<std::string> names;
    for (const auto& control : Panels::Controls()) names.push_back(control.label);
    const auto first = std::ranges::find(names, "inner");
    // Guards the three names read below, also when "inner" is not found and first is the end.
    ASSERT_GE(names.end() - first, 3);
    // Plain text order would put level_10 before level_9, because 1 comes before 9. The folder
    // stands ahead of both.
    EXPECT_EQ(std::vector(first, first + 3), (std::vector<std::string>{"inner", "level_9.json", "level_10.json"}));
    Press("level_10.json");
    Press("Open");
    EXPECT_EQ(chosen, folder.path + "/level_10.json");
    ask(FileChoice::Kind::Save);
    Press("Name");
    Type(SDLK_END, "new");
    Press("Save");
    // The ending given to Ask is added to the typed name.
    EXPECT_EQ(chosen, folder.path + "/new.json");
    ask(FileChoice::Kind::Folder);
    Press("inner");
    Press("Cancel");
    // Cancelling also calls back, with an empty path, even though a folder was pressed before.
    EXPECT_EQ(chosen, "");
    EXPECT_FALSE(FileChoice::Open());
}
