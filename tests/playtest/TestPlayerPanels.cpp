// Tools and panels for developers, and the level editor.
#include <SDL_keycode.h>
#include <algorithm>

#include "devtools/DebugKeys.h"
#include "devtools/editor/NEditorEraseDialog.h"
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/panels/Panels.h"
#include "playtest/TestPlayer.h"

// KeyOf gives 0 for a name it doesn't know. The keys are started only while their root object is
// missing, so a second call doesn't start them again.
std::string TestPlayer::UseTool(const Words& words) {
    const int key = DebugKeys::KeyOf(words[0]);
    if (key == 0) throw Failure(Format("no tool is called {0}", words[0]));
    if (!SceneObject::FindRoot("DebugKeys")) DebugKeys::Start();
    Input::keys = {key};
    Frame();
    return "ok";
}

std::string TestPlayer::Hover(const Words& words) {
    Input::mouse = Point(words[0], words[1]);
    Frame();
    return "ok";
}

std::string TestPlayer::ListControls(const Words&) {
    std::string lines;
    const auto controls = Panels::Controls();
    for (const auto& control : controls) {
        lines += "  " + OneLine(control.label);
        if (!control.value.empty()) lines += " = " + OneLine(control.value);
        if (!control.isEnabled) lines += " (off)";
        if (!control.isVisible) lines += " (scrolled away)";
        lines += "\n";
    }
    return lines + Format("controls: {0}", controls.size());
}

// Counts controls of the same label from 1 and leaves out texts and covered ones: of two named
// "Save" with the first covered, number 1 is the second. The centre is returned only for a control
// that is in view.
Vector2 TestPlayer::FindControl(std::string_view label, std::string_view number) {
    const int wanted = static_cast<int>(Number(number));
    // After scrolling the places are out of date, so two frames pass and the controls are read
    // anew.
    for (int tries = 0; tries < 3; ++tries) {
        int count = 0;
        bool isCovered = false;
        const auto controls = Panels::Controls();
        const auto found = std::ranges::find_if(controls, [&](const Panels::Control& control) {
            if (control.isText || control.label != label) return false;
            const bool isBelow = control.isVisible && !Panels::IsReachable(control);
            // Kept only to tell a covered control from a missing one in the message.
            isCovered = isCovered || isBelow;
            return !isBelow && ++count == wanted;
        });
        if (found == controls.end())
            throw Failure(Format(isCovered ? "something lies above {0}" : "no control is called {0}", label));
        if (!found->isEnabled) throw Failure(Format("{0} is off", label));
        if (found->isVisible) return found->area.Center();
        Panels::ScrollTo(static_cast<size_t>(found - controls.begin()));
        Frame();
        Frame();
    }
    throw Failure(Format("{0} cannot be brought into view", label));
}

std::string TestPlayer::Press(const Words& words) {
    const Vector2 at = FindControl(words[0], words.size() > 1 ? words[1] : "1");
    // The pointer rests on the control for a frame before the touch, and another frame follows for
    // its effect.
    Input::mouse = at;
    Frame();
    Touch(at, at, 1);
    Frame();
    return "ok";
}

// Takes the label, the text and perhaps the control's number. The order matters: the press selects
// the old content, backspace removes it, and only then is the new text typed and confirmed with
// Return. The steps have frames of their own, since they share the same input state.
std::string TestPlayer::Fill(const Words& words) {
    Press(words.size() > 2 ? Words{words[0], words[2]} : Words{words[0]});  // takes all that is in it
    Input::keys = {SDLK_BACKSPACE};
    Input::releasedKeys = Input::keys;
    Frame();
    Input::typed = words[1];
    Frame();
    Frame();
    Input::keys = {SDLK_RETURN};
    Input::releasedKeys = Input::keys;
    Frame();
    Frame();
    return "ok";
}

// Without a second cell the touch ends where it began. The cells are placed by the editor's own
// board, so no level has to be played.
std::string TestPlayer::Paint(const Words& words) {
    const auto editor = NMatch3Editor::NEditorEraseDialog::Current();
    if (!editor) throw Failure("the editor is not open");
    const auto placeOf = [&](std::string_view x, std::string_view y) {
        const auto& board = *editor->_mapController->eraseMapBoard();
        return WorldToPixels(Camera::MainView(), board.Coordinate2WordPos(Number(x), Number(y)));
    };
    const Vector2 from = placeOf(words[0], words[1]), to = words.size() > 2 ? placeOf(words[2], words[3]) : from;
    Touch(from, to, 2);  // so fast that most cells are passed between two frames
    return "ok";
}
