// A screen of 300 texts on 300 pictures and 100 buttons, as busy as any in the game: what it adds to a frame.
#include <benchmark/benchmark.h>

#include "engine/assets/Assets.h"
#include "engine/draw/Drawing.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Loop.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Text.h"

namespace {

// Builds the screen and draws it once, so the timed loops start from texts that have been shaped
// before. Its end resets the loop, which keeps the screen of one benchmark out of the next.
struct Busy {
    std::vector<Text*> texts;
    DrawList list;

    Busy() {
        // A relative path: the program has to be started from the folder that holds build.
        Assets::SetFolders({"build/assets"});
        SceneObject& root = SceneObject::Create("Canvas").AddComponent<Canvas>().sceneObject();
        for (int i = 0; i < 300; ++i) {
            SceneObject& row = SceneObject::Create("row", &root);
            auto& picture = row.AddComponent<Image>();
            picture.SetSprite("Interface/panel");
            picture.rect().SetSize({200, 60});
            // Six columns and 50 rows, from (-500, -300) to (500, 288). Rows are 12 apart but
            // pictures 60 high, so they overlap heavily.
            picture.rect().SetAnchoredPosition({i % 6 * 200.0f - 500, i / 6 * 12.0f - 300});
            // Every third row gets a button, 100 in all.
            if (i % 3 == 0) row.AddComponent<Button>();
            auto& text = SceneObject::Create("text", &row).AddComponent<Text>();
            text.rect().Stretch();
            text.SetText("Collect 18 apples now");
            text.SetFontSize(18);
            // Half of the texts have both an outline and a shadow, the other half neither.
            if (i % 2) text.outlineColor = text.shadowColor = {0.2f, 0.1f, 0, 1};
            texts.push_back(&text);
        }
        Draw();
    }
    ~Busy() { Loop::Reset(); }
    // Clears the list but keeps the object, so each drawing goes into the same one.
    void Draw() {
        list.Clear();
        Drawing::Build(list);
    }
};

void UnchangedFrame(benchmark::State& state) {
    Busy busy;
    for (auto _ : state) busy.Draw();
    state.counters["draw calls"] = static_cast<double>(busy.list.batches.size());
    state.counters["vertices"] = static_cast<double>(busy.list.vertices.Count());
}
BENCHMARK(UnchangedFrame)->Unit(benchmark::kMicrosecond);

// Countdowns: ten labels show something new in each frame, all others are told what they say already.
void TenTextsChange(benchmark::State& state) {
    Busy busy;
    int frame = 0;
    for (auto _ : state) {
        ++frame;
        for (size_t i = 0; i < busy.texts.size(); ++i)
            busy.texts[i]->SetText(i < 10 ? std::to_string(frame) : "Collect 18 apples now");
        busy.Draw();
    }
}
BENCHMARK(TenTextsChange)->Unit(benchmark::kMicrosecond);

void EverythingMoves(benchmark::State& state) {
    Busy busy;
    // From the text up to its row and from there to the canvas, so that one change of scale
    // concerns everything on the screen.
    auto& root = busy.texts[0]->sceneObject().Parent()->Parent()->transform();
    float scale = 1;
    for (auto _ : state) {
        // Grows by 0.001 from 1 to just above 1.1 and starts again, so no frame has the scale of
        // the one before.
        root.SetLocalScale(scale = scale > 1.1f ? 1 : scale + 0.001f);
        busy.Draw();
    }
}
BENCHMARK(EverythingMoves)->Unit(benchmark::kMicrosecond);

void TheTreeChanges(benchmark::State& state) {
    Busy busy;
    SceneObject& object = busy.texts[0]->sceneObject();
    for (auto _ : state) {
        // Switches a single text off and on in turn; the other 299 stay as they are.
        object.SetActive(!object.IsActiveSelf());
        busy.Draw();
    }
}
BENCHMARK(TheTreeChanges)->Unit(benchmark::kMicrosecond);

void TouchOfTheScreen(benchmark::State& state) {
    Busy busy;
    for (auto _ : state) benchmark::DoNotOptimize(Canvas::HitAny({1300, 700}));
}
BENCHMARK(TouchOfTheScreen)->Unit(benchmark::kMicrosecond);

// Shaping, fitting and placing 300 labels that were never seen.
void FirstFrame(benchmark::State& state) {
    Busy busy;
    int round = 0;
    for (auto _ : state) {
        ++round;
        for (size_t i = 0; i < busy.texts.size(); ++i) {
            busy.texts[i]->SetBestFit(8, 30);
            // The round is part of each text, so no label repeats one from an earlier iteration.
            busy.texts[i]->SetText("Round " + std::to_string(round) + " of label " + std::to_string(i));
        }
        busy.Draw();
    }
}
BENCHMARK(FirstFrame)->Unit(benchmark::kMicrosecond);

// Columns in columns, each as high as what is in it, as windows have them: the innermost text changes.
void NestedLayouts(benchmark::State& state) {
    Assets::SetFolders({"build/assets"});
    SceneObject* column = &SceneObject::Create("Canvas").AddComponent<Canvas>().sceneObject();
    Text* text = nullptr;
    // Each level puts a text into its column, and the next column goes beside that text. After the
    // loop, text is the innermost one, and a change of its height can pass up through all the
    // columns.
    for (int level = 0; level < state.range(0); ++level) {
        column = &SceneObject::Create("column", column);
        // The second setting alternates from level to level, so both kinds of column are nested in
        // each other.
        column->AddComponent<VerticalLayout>().SetControls(true, level % 2);
        column->AddComponent<ContentSizeFitter>().Set(false, true);
        column->MakeRect().SetSize({400, 10});
        text = &SceneObject::Create("text", column).AddComponent<Text>();
        text->sceneObject().AddComponent<ContentSizeFitter>().Set(false, true);
    }
    int round = 0;
    for (auto _ : state) {
        // A short and a long text take turns, so the text is a different one in each iteration.
        text->SetText(++round % 2 ? "Collect 18 apples now" : "Collect 18 apples now, and then some more of them");
        // Nothing is drawn here: the time covers setting the text and asking for its size.
        benchmark::DoNotOptimize(text->rect().Size());
    }
    // Tells the library the depth, so that it can fit a curve of growth to the results for 2, 4,
    // 6, 8 and 10 levels.
    state.SetComplexityN(state.range(0));
    Loop::Reset();
}
BENCHMARK(NestedLayouts)->DenseRange(2, 10, 2)->Unit(benchmark::kMicrosecond)->Complexity();

}  // namespace
