// play_check FILE|DIR... [--runs N] [--seed N] [--mixed N]: plays levels, and N pages that mix all obstacles, by random
// moves and boosters to the very end, a continue after the first loss and the bonus phase included, and examines the
// board whenever it rests. Nothing may be lost, doubled, held or go on for ever. It prints a number for each level that
// stands for all boards and random draws of its plays: every build must print the same.
#include <cstdio>

#include "MixedPage.h"
#include "core/numbers/NRandom.h"
#include "devtools/bot/HeadlessPlay.h"
#include "devtools/bot/LevelFiles.h"
#include "engine/base/Contains.h"
#include "engine/base/Log.h"
#include "match3/model/NEraseDefine.h"
#include "match3/model/NEraseRandom.h"
#include "match3/model/NPatternUtil.h"
#include "match3/model/NSegmentConfig.h"
#include "match3/model/NTargetHelper.h"

static constexpr auto OBJECT = NElementLayer::OBJECT;

class RandomPlay : public HeadlessPlay {
public:
    RandomPlay(std::shared_ptr<const NEraseMapData> data, std::shared_ptr<NEraseMapExtraData> extraData, int seed)
        : HeadlessPlay(std::move(data), std::move(extraData)), random(seed) {}

    // What went wrong, or "".
    std::string Run() {
        for (const auto& goal : runtime.goal.targets())  // sand is recounted some time after a bush has gone
            if (goal.target != NLvTarget::SAND && CountOnPage(goal.target) >= goal.totalNeed)
                covered.push_back(goal.target);
        nothing.isEmptyAnim = !isWatched;
        flow.Start(board, true);
        for (int tick = 0; !isEnded; ++tick) {
            if (tick == maxTicks) return "never ends";
            if (isHasty && random.Next(12) == 0) MoveInBetween();
            flow.timeline.Tick();
            if (isWatched) LetViewsFall();
            flow.DecreaseTime(NSegmentConfig::SecPerSeg());
            if (isEnded && !isSuccess && continues-- > 0) Continue();
            if (isEnded || !flow.isWaitingForInput() || flow.timeline.AllSegmentCount() > 1) continue;
            if (const auto fault = Examine(); !fault.empty()) return fault + "\n" + board.Print(&runtime.goal);
            if (!DoRandomMove()) return "offers no move\n" + board.Print(&runtime.goal);
        }
        return {};
    }

    bool isHasty = false;    // players do not wait until everything rests
    bool isWatched = false;  // pieces wait for their views
    uint64_t boards = 0;     // all that were examined, in one number
    int moves = 0;

private:
    void WaitForEnterBonusMode() override { flow.EnterBonusMode(); }

    // --- Moves ----------------------------------------------------------------------------------------------------
    NCoordinate AnyCell() {
        const auto& area = board.currentSubArea();
        return {random.Next(area.leftBottom.x, area.rightTop.x), random.Next(area.leftBottom.y, area.rightTop.y)};
    }

    bool DoRandomMove() {
        ++moves;
        for (int tries = 0; tries < 100'000; ++tries) {
            const NCoordinate co = AnyCell(), to = co + NEraseDefine::ALL_DIRS[random.Next(4)];
            if (tries % 16 == 0 && flow.DoubleTap(co)) return true;
            if (tries % 16 == 8 && UseBooster(co)) return true;
            if (board.IsMove(co, to)) return flow.Swap(co, to);
        }
        return false;
    }

    bool UseBooster(NCoordinate co) {
        using F = NEraseFlow;
        static constexpr std::array boosters{&F::Spade,      &F::BoomSet,    &F::CrossErase,
                                             &F::LineEraseH, &F::LineEraseV, &F::Shuffle};
        return (flow.*boosters[random.Next(static_cast<int>(boosters.size()))])(co);
    }

    // The level refuses this only while the board is shuffled, and once it is won or lost.
    void MoveInBetween() {
        if (!flow.operatableWhileSegmentsNotEmpty() || flow.isInBonusMode() || runtime.goal.IsTargetFinished() ||
            runtime.IsLevelEnded())
            return;
        const NCoordinate co = AnyCell(), to = co + NEraseDefine::ALL_DIRS[random.Next(4)];
        const auto* object = board.GetElement(co, OBJECT);
        const bool isFree = object && !object->currentCell->IsBlocked() &&
                            !object->GetCommonValue(NEraseElement::FALLING) &&
                            !object->GetCommonValue(NEraseElement::MATCHING);
        if (!(isFree && flow.DoubleTap(co)) && !flow.Swap(co, to)) return;
        ++moves;
    }

    // What players buy when they have lost.
    void Continue() {
        isEnded = false;
        runtime.AddMove(5, true);
        runtime.AddTime(15, true);
        runtime.Continue();
        flow.Continue();
        constexpr auto bought = ReplaceBoosterGetType::Buy;
        flow.ReplaceBoosterItems(false, {{bought, "rv_bomb"}, {bought, "rv_square_erase"}}, {}, random.Next(2));
    }

    // Each takes its time for every cell.
    void LetViewsFall() {
        board.ForEachCell([this](NCoordinate co) {
            const auto* cell = board.GetCell(co);
            const auto* control = cell ? cell->GetDropControlElement() : nullptr;
            if (!control || !control->dropInfo.hasMove() || random.Next(6) > 0) return;
            for (auto* element : cell->Elements(NElementLayer::ROPE, OBJECT))
                if (element) element->dropInfo.finishCurrentMove();
        });
    }

    // --- The board at rest ----------------------------------------------------------------------------------------
    void Record(uint64_t value) { boards = (boards ^ value) * 1099511628211u; }

    std::string Examine() {
        for (int x = 0; x < board.width(); ++x)
            for (int y = 0; y < board.height(); ++y) {
                const auto* cell = board.GetCell({x, y}, false);
                const auto fault = cell ? ExamineCell(*cell) : std::string();
                if (!fault.empty())
                    return Format("{0} at {1} after move {2}", fault, NCoordinate{x, y}.ToString(), moves);
            }
        for (const auto& goal : runtime.goal.targets()) {
            const int left = goal.totalLeft() - (board.isLastArea() ? 0 : goal.surplus);
            if (Contains(covered, goal.target) && CountOnPage(goal.target) < left)
                return Format("{0} can no longer be reached after move {1}", ToText(goal.target), moves);
        }
        Record(NEraseRandom::Range(0, 1'000'000));
        return NPatternUtil::FindErasePatterns(board).empty() ? "" : "a match is left";
    }

    // At least what the goal counts as left, with what obstacles will put on the ground. Parts that have been played
    // are out of reach; but items still come down from there, and specials can be made anew.
    int CountOnPage(NLvTarget target) const {
        const bool isAnywhere = target == NLvTarget::COLLECTION || NTargetHelper::IsBoosterTarget(target);
        const int count = board.CountTargetInMapArea(
            board.isLastArea() && !isAnywhere ? board.currentSubArea() : NEraseDefine::WHOLE_PAGE, target);
        switch (target) {
            case NLvTarget::SPREAD_SAND:
                return count + 9 * board.CountElementOfGroup(NElementGroup::SPREAD_SAND_JAR, OBJECT);
            case NLvTarget::FLOWER_GROUND:
                return count + 9 * CountOnPage(NLvTarget::PURPLE_FLOWER);
            default:
                return count;
        }
    }

    std::string ExamineCell(const NEraseCell& cell) {
        const NCoordinate co = cell.coordinate;
        if (cell.IsBlocked() || cell.preEraseCount || cell.IsRocketTarget() || cell.IsSwapping) return "a held cell";
        for (const auto* element : cell.Elements(NElementLayer::NULL_, NElementLayer::SAND)) {
            Record(element ? static_cast<int>(element->name()) : 0);
            if (!element) continue;
            const auto covered = element->GetCoordinates();
            if (!Contains(covered, co)) return "a doubled piece";
            const auto isThere = [&](NCoordinate at) {
                return board.GetElement(at, element->layer(), element->shape, false) == element;
            };
            if (!std::ranges::all_of(covered, isThere)) return "a part of a piece";
            if (element->GetCommonValue(NEraseElement::MATCHING) || element->RocketCount) return "a held piece";
            if (element->dropInfo.hasMove()) return "a view that never arrives";
        }
        const bool isHole = cell.IsHole() && board.IsInside(co) && cell.dropState == NCellDropState::FREE;
        return isHole ? "a lost piece" : "";
    }

    SeededRandom random;
    int continues = 1;
    std::vector<NLvTarget> covered;  // goals that what lies on the page can meet
};

// Every second play has the newer switches of the rules.
static std::shared_ptr<NEraseMapExtraData> Settings(const std::shared_ptr<const NEraseMapData>& data, int seed) {
    auto settings = std::make_shared<NEraseMapExtraData>(data);
    const bool isNew = seed % 2;
    settings->planeKind = isNew;
    settings->isNewBomb = settings->EnableSlideDrop = settings->EnableSmallRockerArea = isNew;
    settings->StatueExchangeable = settings->isEnergyPlaneSupport = isNew;
    return settings;
}

// Plays a page with some seeds, and says what went wrong.
struct Plays {
    uint64_t boards = 0;
    int moves = 0, faults = 0;

    void Add(const std::string& name, const std::shared_ptr<const NEraseMapData>& data, int seed, int runs) {
        for (int run = seed; run < seed + runs; ++run) {
            HeadlessPlay::Seed(run);
            RandomPlay play(data, Settings(data, run), run);
            play.isHasty = run % 3 == 0;
            play.isWatched = run % 4 == 0;
            const auto fault = play.Run();
            if (!fault.empty()) {
                ++faults;
                std::printf("%s, seed %d: %s\n", name.c_str(), run, fault.c_str());
            }
            boards = boards * 31 + play.boards;
            moves += play.moves;
        }
    }
    void Print(const std::string& name) const {
        std::printf("%-16s %016llx  %d moves\n", name.c_str(), static_cast<unsigned long long>(boards), moves);
        std::fflush(stdout);
    }
};

int main(int argc, char** argv) {
    int runs = 10, seed = 1, mixed = 0;
    LevelFiles levels;
    if (!levels.Read(argc, argv, {{"--runs", &runs}, {"--seed", &seed}, {"--mixed", &mixed}}))
        return std::puts("play_check FILE|DIR... [--runs N] [--seed N] [--mixed N]"), 2;
    int faults = 0;
    for (const auto& [name, data] : levels.levels) {
        Plays plays;
        plays.Add(name, data, seed, runs);
        plays.Print(name);
        faults += plays.faults;
    }
    Plays plays;
    for (int page = seed; page < seed + mixed; ++page)
        plays.Add(Format("mixed page {0}", page), std::make_shared<NEraseMapData>(MixedPage(page)), page, 1);
    if (mixed) plays.Print("mixed pages");
    return faults + plays.faults > 0;
}
