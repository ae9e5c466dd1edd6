// The list of drawing commands for a busy screen. "bench_draw PICTURE.png" also saves what it shows.
#include <benchmark/benchmark.h>

#include "engine/assets/Assets.h"
#include "engine/draw/DrawList.h"
#include "engine/draw/Drawing.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Loop.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Text.h"

namespace {

// Half of the sprites are cells and half are pieces, so there are 1000 places.
constexpr int sprites = 2000, texts = 300;

// A board of small pieces on their cells, with labels above.
void MakeScene() {
    constexpr const char* pieces[] = {"Element/red",   "Element/blue",   "Element/green",  "Furniture/plant",
                                      "Element/white", "Element/purple", "Element/yellow", "Icon/item/coin"};
    for (int i = 0; i < sprites; ++i) {
        auto& sprite = SceneObject::Create("piece").AddComponent<SpriteRenderer>();
        const bool isCell = i < sprites / 2;
        // Sprite 5 is the cell at place 5 and sprite 1005 the piece upon it, since both halves
        // count their places from 0.
        const int place = i % (sprites / 2);
        sprite.sprite = &Sprite::Load(isCell ? "Board/chosen" : pieces[place % 8]);
        sprite.sortingLayer = isCell ? SortingLayer::Ground : SortingLayer::Element;
        sprite.sortingOrder = isCell ? 0 : place % 3;
        // 40 columns and 25 rows around the middle: place 0 lies at (-663, -360), place 999 at
        // (663, 360). The division by 40 is one of whole numbers and gives the row.
        sprite.transform().SetLocalPosition({(place % 40 - 19.5f) * 34, (place / 40 - 12) * 30.0f});
        sprite.transform().SetLocalScale(0.25f);
    }
    auto& canvas = SceneObject::Create("canvas").AddComponent<Canvas>();
    canvas.sortingLayer = SortingLayer::UI;
    for (int i = 0; i < texts; ++i) {
        auto& object = SceneObject::Create("text", &canvas.sceneObject());
        // 12 columns and 25 rows: text 0 is at (-616, -360), text 299 at (616, 360).
        object.MakeRect().SetAnchoredPosition({(i % 12 - 5.5f) * 112, (i / 12 - 12) * 30.0f});
        auto& text = object.AddComponent<Text>();
        text.SetText("Level " + std::to_string(i));
        text.SetFontSize(18);
        text.outlineColor = {0.2f, 0.1f, 0.1f};
    }
    Loop::Frame(0.02);
}

// The library may call a benchmark several times with more and more iterations, so each call makes
// its own scene and resets the loop at the end.
void Measure(benchmark::State& state, bool isMoving) {
    MakeScene();
    DrawList list;
    Drawing::Build(list);  // shapes the texts
    auto& root = SceneObject::Root();
    float step = 0.1f;
    for (auto _ : state) {
        if (isMoving) {
            state.PauseTiming();
            // The sign flips in each round, so the objects go to and fro by 0.1 and the picture
            // stays the same in the long run.
            step = -step;
            for (int i = 0; i < root.ChildCount(); ++i) {
                auto& place = root.Child(i).transform();
                place.SetLocalPosition(place.LocalPosition() + Vector3(step, 0));
            }
            // The moving itself is not timed, only the building of the list that follows from it.
            state.ResumeTiming();
        }
        list.Clear();
        Drawing::Build(list);
    }
    state.counters["draw calls"] = static_cast<double>(list.batches.size());
    // A quad is two triangles and so six indices.
    state.counters["quads"] = static_cast<double>(list.indices.Count() / 6.0);
    Loop::Reset();
}

void CommandsOfAStillScreen(benchmark::State& state) { Measure(state, false); }
BENCHMARK(CommandsOfAStillScreen)->Unit(benchmark::kMillisecond);
void CommandsWhenAllMoves(benchmark::State& state) { Measure(state, true); }
BENCHMARK(CommandsWhenAllMoves)->Unit(benchmark::kMillisecond);

}  // namespace

int main(int count, char** arguments) {
    Assets::SetFolders({BUILT_ASSETS});
    benchmark::Initialize(&count, arguments);
    // Initialize has taken out the flags it knows, so what is left after the program's name is the
    // path of the picture. Then nothing is measured.
    if (count > 1) {
        MakeScene();
        return Drawing::Screenshot(1920, 1080).Save(arguments[1]) ? 0 : 1;
    }
    benchmark::RunSpecifiedBenchmarks();
}
