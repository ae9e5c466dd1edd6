// What the board on the screen costs: milliseconds of one core for each frame, the list of drawing commands included.
//     bench_views [LEVEL.json]
#include "FrameTimes.h"
#include "devtools/BoardPlay.h"
#include "devtools/bot/HeadlessPlay.h"
#include "engine/assets/Assets.h"
#include "engine/base/Log.h"
#include "engine/input/Input.h"
#include "engine/window/Screen.h"
#include "match3/model/TestBoard.h"
#include "match3/view/elements/NEraseElementPool.h"

using enum NElementName;

namespace {

// Nine rows of eleven cells, all filled from five colours. Goals of 450 are far beyond the 99
// cells of the board, so the level is not won while it is being measured.
NEraseMapData FullPage() {
    auto data = DrawPage({"???????????", "???????????", "???????????", "???????????", "???????????", "???????????",
                          "???????????", "???????????", "???????????"});
    AddGenerators(data, {NORMAL_A, NORMAL_B, NORMAL_C, NORMAL_D, NORMAL_E});
    data.targets = {{NLvTarget::NORMAL_A, 450}, {NLvTarget::NORMAL_B, 450}, {NLvTarget::NORMAL_C, 450}};
    return data;
}

}  // namespace

int main() {
    Log::isWriting = false;
    Assets::UseGame();
    NTableManager::ReloadTables("Tables", 0);
    HeadlessPlay::Seed(1);
    auto data = FullPage();
    // Puts two rainbows side by side in the middle. Cells are stored row by row, eleven to a row,
    // so row 4, columns 5 and 6 are the elements 49 and 50. The swap below names the same two
    // cells.
    for (auto& layer : data.layers)
        if (layer.layer == NElementLayer::OBJECT) layer.elements[4 * 11 + 5] = layer.elements[4 * 11 + 6] = COLOR_ERASE;
    const auto page = std::make_shared<NEraseMapData>(data);
    EmptyScreen screen;
    auto& place = SceneObject::Create("place").MakeRect();
    place.SetSize({830, 680});

    Sprite::Load("Element/red");  // reads the lists of all pictures, as the game's first screen does
    FrameTimes preload;
    bool isReady = false;
    // The callback may come during the call or some frames later. If it comes at once, no frame is
    // run and nothing is printed.
    NEraseElementPool::Instance()->Preload(*page, [&] { isReady = true; });
    while (!isReady) preload.Run();
    if (preload.count) preload.Print("preload");

    // Begins before the object is created, so making the component counts as well as its Start.
    const double begin = Milliseconds();
    auto& play = SceneObject::Create("play").AddComponent<BoardPlay>();
    play.Start(page, place, screen);
    std::printf("%-34s %.1f ms\n", "a page is set up in", Milliseconds() - begin);
    while (!play.IsPlaying() || !play.flow().isWaitingForInput()) Loop::Frame(1.0 / 60);
    // Two seconds, uncounted, for the movements of the opening to die down before rest is
    // measured.
    Loop::Frames(120);

    FrameTimes rest;
    for (int i = 0; i < 300; ++i) rest.Run();
    rest.Print("rest");

    // Remembered before the swap, so that the last line tells only what the pool had to make new
    // during the blast and the falls.
    const size_t made = NEraseElementPool::Instance()->Made().size();
    FrameTimes blast, falls;
    // Column first, then row.
    play.flow().Swap({5, 4}, {6, 4});
    while (!play.flow().isWaitingForInput()) blast.Run();
    blast.Print("two rainbows");

    Loop::Frames(120);  // until the last effect is over
    const auto& map = play.map();
    // Gives each piece a fall that ends in its own cell: the one at (3, 2) comes from (3, 7). Only
    // the drop is added and the pieces keep their cells. Each cell must hold an object, as the
    // result is used unchecked, so this has to wait until the board is full again.
    map.ForEachCell([&](NCoordinate co) {
        map.GetElement(co, NElementLayer::OBJECT)
            ->dropInfo.AddDrop(co + NCoordinate{0, 5}, co, 0, NEraseDropType::NORMAL);
    });
    // One second of falling, with all pieces moving at once.
    for (int i = 0; i < 60; ++i) falls.Run();
    falls.Print("all pieces fall by five cells");
    std::printf("%-34s %zu\n", "views and effects made meanwhile", NEraseElementPool::Instance()->Made().size() - made);
}
