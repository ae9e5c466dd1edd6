/*
 * Plays the levels in assets/Levels with random legal moves and checks that no play leaves a
 * broken board, gets stuck or goes on without end. The test parses each .json file and gives it to
 * PlayAtRandom once per seed. That function lets the board settle, has FaultsAtRest inspect it,
 * and then makes one of the moves which the map itself offers. Both helpers answer with text,
 * where an empty string means that nothing is wrong, so a failure shows the level, the seed, the
 * fault and the board.
 */
#include <filesystem>
#include <gtest/gtest.h>

#include "engine/assets/Files.h"
#include "engine/base/Random.h"
#include "match3/model/NEraseDefine.h"
#include "match3/model/NEraseRandom.h"
#include "match3/rules/TestPlay.h"

// What is wrong with a board on which nothing happens, or "".
static std::string FaultsAtRest(TestPlay& play) {
    const auto& map = play.map;
    std::string faults;
    for (int x = 0; x < map.width(); ++x)
        for (int y = 0; y < map.height(); ++y) {
            const auto* cell = map.GetCell({x, y}, false);
            if (!cell) continue;
            // The coordinate is copied into the lambda under its own name, since x and y alone
            // would not print as one.
            const auto report = [&, co = NCoordinate{x, y}](std::string_view what) {
                faults += Format("{0} {1}; ", co.ToString(), what);
            };
            if (cell->BlockCount) report("is blocked");
            if (cell->preEraseCount) report("awaits a hit");
            if (cell->rocketTarget) report("awaits a plane");
            if (cell->IsSwapping) report("is swapping");
            // Layer 0 is left out; the checks start at layer 1.
            for (int layer = 1; layer < static_cast<int>(NElementLayer::COUNT); ++layer) {
                const auto* e = cell->Get(static_cast<NElementLayer>(layer));
                if (!e) continue;
                if (e->GetCommonValue(NEraseElement::MATCHING)) report("holds something that matches");
                if (e->RocketCount) report("holds the target of a plane");
                if (layer == 10 && e->GetCommonValue(NEraseElement::FALLING)) report("holds something that falls");
                // An element can lie on several cells, so the link is checked both ways: it must
                // list this cell, and each cell that it lists must lead back to it. A broken
                // element of four cells can thus be reported up to four times.
                if (!Contains(e->GetCoordinates(), cell->coordinate)) report("holds something that lies elsewhere");
                for (NCoordinate co : e->GetCoordinates())
                    if (map.GetElement(co, e->layer(), e->shape, false) != e) report("holds a part of something");
            }
        }
    return faults;
}

// Random legal moves until the play ends. "", or what went wrong.
static std::string PlayAtRandom(const NEraseMapData& data, int seed) {
    // Both generators are seeded before the play is built, so that what is drawn during building
    // and starting also follows from the seed, and a reported seed can be played again.
    NEraseRandom::SetSeed(seed);
    Random::Seed(seed);
    TestPlay play(data);
    play.Start();
    for (int move = 0; move < 300; ++move) {
        if (play.Settle() < 0) return "an endless chain\n" + play.map.Print(&play.runtime.goal);
        // The end is checked before the faults, so a board on which the play has ended is not
        // inspected.
        if (play.ended >= 0) return "";
        const auto faults = FaultsAtRest(play);
        if (!faults.empty()) return faults + "\n" + play.map.Print(&play.runtime.goal);
        const auto moves = play.map.GetAllHintMoves();
        if (moves.empty()) return "no move\n" + play.map.Print(&play.runtime.goal);
        // There is at least one move here, so the upper bound is never below 0.
        const auto& chosen = moves[NEraseRandom::Range(0, static_cast<int>(moves.size()) - 1)];
        // A move with a single cell is a double tap; the others swap two cells.
        if (chosen.cos.size() == 1)
            play.flow.DoubleTap(chosen.cos[0]);
        else
            play.flow.Swap(chosen.from, chosen.to);
        // A move that was accepted sets the flow working, so a flow that still waits for input has
        // turned it down.
        if (play.flow.isWaitingForInput()) return "a refused move\n" + play.map.Print(&play.runtime.goal);
    }
    return "an endless play\n" + play.map.Print(&play.runtime.goal);
}

TEST(RandomPlays, LoseNothingAndEnd) {
    const char* wanted = std::getenv("PLAYS");  // for longer runs
    // PLAYS=50 plays the seeds 1 to 50 on each level.
    const int plays = wanted ? std::atoi(wanted) : 3;
    for (const auto& entry : std::filesystem::directory_iterator("assets/Levels")) {
        const auto name = entry.path().filename().string();
        if (!name.ends_with(".json")) continue;
        const auto data = NEraseMapData::Parse(*files::Read(entry.path().string()), name);
        ASSERT_TRUE(data) << name;
        for (int seed = 1; seed <= plays; ++seed) {
            const auto fault = PlayAtRandom(*data, seed);
            if (fault.empty()) continue;
            ADD_FAILURE() << name << ", seed " << seed << ": " << fault;
            // One bad seed is enough for a level; the next level is still played.
            break;
        }
    }
}
