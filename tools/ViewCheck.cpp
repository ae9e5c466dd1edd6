// view_check FILE|DIR... [--moves N] [--seed N] [--mixed N]: plays levels and N pages that mix all obstacles on the
// screen, with random moves and boosters, and looks at the views whenever the board rests: every element has its own in
// its place, and no other view or effect is left. In levels none may be made that was not there before play.
#include <cstdio>
#include <map>
#include <span>

#include "MixedPage.h"
#include "core/numbers/NRandom.h"
#include "devtools/BoardPlay.h"
#include "devtools/bot/HeadlessPlay.h"
#include "devtools/bot/LevelFiles.h"
#include "engine/base/Contains.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Time.h"
#include "match3/model/NEraseDefine.h"
#include "match3/view/elements/NEraseElementPool.h"
#include "match3/view/recipes/BoardAnims.h"

namespace {

// Plays one started board and stops at the first fault. It drives the frames itself, so nothing on
// the screen moves on between two looks unless a method here calls Loop::Frame.
class Check {
public:
    Check(BoardPlay& play, int seed) : play(play), random(seed) {}

    // What went wrong, or "".
    std::string Run(int moves) {
        while (!play.IsPlaying()) Loop::Frame(frame);
        // The count starts at 0 so that the board is also examined before the first move: with 5
        // moves it is looked at six times, unless play ends earlier.
        for (int move = 0; move <= moves; ++move) {
            // The limit is set anew for each move. It turns a board that never settles into a
            // fault instead of an endless loop.
            for (const double end = Time::now + longestChain; play.IsPlaying() && !IsAtRest(); Loop::Frame(frame))
                if (Time::now > end) return Format("never rests after move {0}", move);
            // Play that ended during the wait is no fault, and its board is not examined any more.
            if (!play.IsPlaying()) break;
            if (const auto fault = Examine(); !fault.empty()) return Format("{0} after move {1}", fault, move);
            ShowHint();
            if (!Move()) return "offers no move";
            play.board().prefinedAnim().HideHint();
        }
        return {};
    }

private:
    static constexpr double frame = 1.0 / 60, longestChain = 120, longestEffect = 6;

    // All three must hold, since the flow may wait for input while an animation still runs. One
    // segment may remain on the timeline.
    bool IsAtRest() const {
        return play.flow().isWaitingForInput() && play.flow().timeline.AllSegmentCount() <= 1 &&
               !play.board().animPlayer().isRunning();
    }

    // Looks again after each frame until the fault is gone or `longestEffect` has passed. So only
    // a fault that lasts is returned, in the words of the last look.
    std::string Examine() {
        auto fault = LookAtViews();
        // What flies or fades may take its time.
        for (const double end = Time::now + longestEffect; !fault.empty() && Time::now < end; fault = LookAtViews())
            Loop::Frame(frame);
        return fault;
    }

    // Looks from both sides: first from each element to its view, noting the views in `owned`,
    // then from the views in the scene back to that list. The second look needs the finished list,
    // or views of elements not yet visited would count as left over. The first fault found is
    // returned.
    std::string LookAtViews() const {
        const auto& map = play.map();
        const auto& grid = play.board().currentMapGrid();
        std::vector<const NEraseElementView*> owned;
        for (int x = 0; x < map.width(); ++x)
            for (int y = 0; y < map.height(); ++y) {
                const auto* cell = map.GetCell({x, y}, false);
                if (!cell) continue;
                for (const auto* element : cell->Elements(NElementLayer::NULL_, NElementLayer::SAND)) {
                    // A cell can list an element whose own coordinate is another cell. It is
                    // looked at only in its own cell, so it is neither reported nor noted twice.
                    if (!element || element->coordinate != cell->coordinate) continue;
                    const auto said = [&](const char* what) {
                        return Format("{0} {1} at {2}", ToText(element->name()), what, element->coordinate.ToString());
                    };
                    if (!element->view) return said("has no view");
                    // The link must hold in both directions; a view handed on to another element
                    // would otherwise pass as long as the old pointer stays.
                    if (element->view->element() != element) return said("has the view of another");
                    // Catches an element that changed its kind while its old view stayed.
                    if (element->view->templateName != NEraseManager::Instance().GetElementTemplate(*element))
                        return said("has a view of the wrong kind");
                    const Vector2 way =
                        Vector2(element->view->transform().LocalPosition()) - element->coordinate.ToMapPosition();
                    // Half a unit is allowed in any direction: an offset of 0.3 and 0.4 is just
                    // 0.5 long and passes, one of 0.4 and 0.4 is about 0.57 long and fails.
                    if (way.Length() > 0.5f)
                        return said("has its view elsewhere") + Format(" by {0} {1}", way.x, way.y);
                    owned.push_back(element->view);
                }
            }
        for (const auto& view : grid.elementRoot().GetComponentsInChildren<NEraseElementView>())
            if (!Contains(owned, view.Get())) return view->sceneObject().name + " has left its view";
        const auto& effects = grid.effectRoot();
        return effects.ChildCount() == 0 ? "" : "the effect " + effects.Child(0).name + " is left";
    }

    // As a level does it. The move that follows comes in the midst of it.
    void ShowHint() {
        auto& anims = play.board().prefinedAnim();
        // The number of coordinates picks the kind of hint: one is a double tap, two a special
        // pair, more an ordinary match. Without a hint move nothing is shown, but the frames below
        // still pass.
        const HintMove move = play.map().GetHintMove(&play.runtime());
        if (move.cos.size() == 1)
            anims.HintDoubleTap(move.cos[0]);
        else if (move.cos.size() == 2)
            anims.HintSpecial(move.cos, move.from, move.to);
        else if (move)
            anims.HintNormal(move.cos, move.from, move.to);
        // Between 0 and 149 frames, so just under 2.5 seconds at most. The move thus meets the
        // hint at a different point each time.
        for (int frames = random.Next(150); frames > 0; --frames) Loop::Frame(frame);
    }

    // Draws cells at random until the flow accepts something. Tries 0, 16, 32 and so on begin with
    // a double tap, tries 8, 24, 40 with a booster; if that is refused, the same cell is still
    // tried for a swap. False means that no try worked, or that the flow refused a swap which the
    // map had called a move.
    bool Move() {
        auto& map = play.map();
        auto& flow = play.flow();
        const auto& area = map.currentSubArea();
        for (int tries = 0; tries < 100'000; ++tries) {
            // Braces evaluate their values from left to right, so x is drawn before y and a seed
            // gives the same moves everywhere. Parentheses would leave that order open.
            const NCoordinate co{random.Next(area.leftBottom.x, area.rightTop.x),
                                 random.Next(area.leftBottom.y, area.rightTop.y)},
                to = co + NEraseDefine::ALL_DIRS[random.Next(4)];
            using F = NEraseFlow;
            // Pointers to methods that all take a coordinate and tell whether they were accepted.
            // One that is added must have the same signature.
            static constexpr std::array boosters{&F::Spade,      &F::BoomSet,    &F::CrossErase,
                                                 &F::LineEraseH, &F::LineEraseV, &F::Shuffle};
            if (tries % 16 == 0 && flow.DoubleTap(co)) return true;
            if (tries % 16 == 8 && (flow.*boosters[random.Next(static_cast<int>(boosters.size()))])(co)) return true;
            if (map.IsMove(co, to)) return flow.Swap(co, to);
        }
        return false;
    }

    BoardPlay& play;
    // The picks have a generator of their own, so drawing them takes nothing from the random
    // numbers of the game.
    SeededRandom random;
};

}  // namespace

// Counts equal paths and lists them in the order of the map, sorted by path: b, a, b becomes
// "makes 1 a, 2 b". No paths give "", which means no fault. Play recognises this message by its
// first word, so both must change together.
static std::string MadeInPlay(std::span<const std::string> paths) {
    std::map<std::string, int> counts;
    for (const auto& path : paths) ++counts[path];
    std::string said;
    for (const auto& [path, count] : counts) said += Format("{0}{1} {2}", said.empty() ? "makes " : ", ", count, path);
    return said;
}

static std::string Play(const std::shared_ptr<const NEraseMapData>& page, int moves, int seed, bool isLevel) {
    HeadlessPlay::Seed(seed);
    EmptyScreen screen;
    auto& place = SceneObject::Create("place").MakeRect();
    place.SetSize({830, 680});
    auto& pool = *NEraseElementPool::Instance();
    bool isReady = false;
    // The callback writes to a local variable, which works because the loop below doesn't leave
    // before it was called.
    pool.Preload(*page, [&] { isReady = true; });
    while (!isReady) Loop::Frame(1.0 / 60);
    auto& play = SceneObject::Create("play").AddComponent<BoardPlay>();
    play.Start(page, place, screen);
    // Taken after the start, so that what the start itself makes isn't held against play. The
    // paths from this index on are those made later.
    const size_t ready = pool.Made().size();
    auto fault = Check(play, seed).Run(moves);
    if (fault.empty() && isLevel) fault = MadeInPlay(std::span(pool.Made()).subspan(ready));
    // The board is printed only for faults that concern it; a list of views made in play says
    // nothing about single cells.
    const bool isAboutBoard = !fault.empty() && !fault.starts_with("makes");
    // All that is needed of `play` is turned into text before the loop is reset.
    const auto board = isAboutBoard ? "\n" + play.map().Print(&play.runtime().goal) : "";
    Loop::Reset();
    NTableManager::ReloadTables("Tables", 0);
    return fault + board;
}

int main(int argc, char** argv) {
    int moves = 5, seed = 1, mixed = 0;
    LevelFiles levels;
    if (!levels.Read(argc, argv, {{"--moves", &moves}, {"--seed", &seed}, {"--mixed", &mixed}}))
        return std::puts("view_check FILE|DIR... [--moves N] [--seed N] [--mixed N]"), 2;
    // Noted before the mixed pages are appended, so that an index below it means a level from a
    // file.
    const size_t levelCount = levels.levels.size();
    // The number of a page is also what it is mixed from: `--seed 7 --mixed 3` adds the pages 7, 8
    // and 9. All of them are then played with seed 7.
    for (int page = seed; page < seed + mixed; ++page)
        levels.levels.push_back({Format("mixed page {0}", page), std::make_shared<NEraseMapData>(MixedPage(page))});
    int faults = 0;
    for (size_t i = 0; i < levels.levels.size(); ++i) {
        const auto& [name, page] = levels.levels[i];
        // A board of the weekend challenge has a limit far beyond what its stage takes. What is left of it would bring
        // more in bonus time than any level.
        const bool isLevel = i < levelCount && name.find("weekly_") == std::string::npos;
        const auto fault = Play(page, moves, seed, isLevel);
        if (fault.empty()) continue;
        ++faults;
        std::printf("%s: %s\n", name.c_str(), fault.c_str());
    }
    std::printf("%zu pages, %d faults\n", levels.levels.size(), faults);
    return faults > 0;
}
