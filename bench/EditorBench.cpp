// bench_editor: what the level editor costs: a frame with all its panels, an edit, a level that is opened, and the way
// into a test and back.
#include <algorithm>
#include <chrono>
#include <cstdio>

#include "devtools/editor/NEditorEraseDialog.h"
#include "engine/assets/Assets.h"
#include "engine/draw/DrawList.h"
#include "engine/draw/Drawing.h"
#include "engine/input/Input.h"
#include "engine/panels/Panels.h"
#include "engine/scene/Loop.h"
#include "match3/levels/NEraseMapController.h"

using NMatch3Editor::NEditorEraseDialog;

static double Milliseconds(const std::function<void()>& work) {
    const auto begin = std::chrono::steady_clock::now();
    work();
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - begin).count();
}
// The work returns its own milliseconds, so it can prepare and clean up outside the measured part.
// The middle of the sorted times is printed: for 10 runs times[5], the sixth smallest. count must
// be at least 1.
template <class Work>
static void Measure(const char* what, int count, Work work) {
    std::vector<double> times;
    for (int i = 0; i < count; ++i) times.push_back(work(i));
    std::ranges::sort(times);
    std::printf("%-28s %7.2f ms   at worst %7.2f\n", what, times[times.size() / 2], times.back());
}

// Presses the first visible control with this label. One frame sees the finger down; the release
// is only reported, so it falls to the next frame, which the caller runs and may time.
static void Press(std::string_view label) {
    for (const auto& control : Panels::Controls()) {
        if (control.label != label || !control.isVisible) continue;
        Input::Down(0, control.area.Center());
        Loop::Frame(1.0 / 60);
        Input::Up(0, control.area.Center());
        return;
    }
    std::printf("there is no %s\n", std::string(label).c_str());
}

int main() {
    Log::isWriting = false;
    Assets::UseGame();
    Loop::ChangeScene("Scenes/Editor");
    Loop::Frames(10);
    NEditorEraseDialog& editor = *NEditorEraseDialog::Current();
    DrawList list;
    const auto frame = [&] {
        list.Clear();
        Loop::Frame(1.0 / 60);
        Drawing::Build(list);
    };
    Measure("a frame", 300, [&](int) { return Milliseconds(frame); });
    Measure("an edit", 500, [&](int i) {
        // Walks over 11 by 9 cells. As 99 is odd, the next pass brings the other element: cell (0,
        // 0) gets NORMAL_A at i = 0 and SAND_L1 at i = 99, so no pass repeats the one before.
        const auto name = i % 2 ? NElementName::SAND_L1 : NElementName::NORMAL_A;
        return Milliseconds([&] { editor._mapController->SetElement({i % 11, i / 11 % 9}, name); });
    });
    const std::string folder = NEditorEraseDialog::ProjectFolder() + "/assets/Levels/";
    Measure("a level is opened", 100, [&](int i) {
        return Milliseconds([&] { editor.ReadFile(folder + "level_" + std::to_string(i + 1) + ".json"); });
    });
    Measure("into a test", 10, [&](int i) {
        // Takes levels 1, 11, 21 and so on up to 91; reading them is not part of the time.
        editor.ReadFile(folder + "level_" + std::to_string(10 * i + 1) + ".json");
        Loop::Frames(5);
        Press("试玩");
        // This is the frame that sees the button released.
        const double taken = Milliseconds([] { Loop::Frame(1.0 / 60); });
        if (!NEraseMapController::Current()) std::puts("no test has begun");
        // One second of game time passes in the test before it is left again.
        Loop::Frames(60);
        Press("返回");
        Loop::Frames(5);
        return taken;
    });
    // The counterpart of the measurement above: going in is untimed here, and the frame after the
    // release of the second button counts.
    Measure("and back", 10, [&](int) {
        Press("试玩");
        Loop::Frames(60);
        Press("返回");
        const double taken = Milliseconds([] { Loop::Frame(1.0 / 60); });
        Loop::Frames(5);
        return taken;
    });
    return 0;
}
