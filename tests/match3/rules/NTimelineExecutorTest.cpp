/*
 * Drives the timeline tick by tick and checks in which tick segments start and end, in which
 * order, and what they hold meanwhile. The fixture starts the flow on a board of two by two; the
 * tests insert segments, advance with play.Tick and compare the noted ticks, the counters of the
 * cell or the order of the callbacks. Listeners go to the shared NEventManager and capture objects
 * of the running test, so each one is removed before its test ends.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "match3/rules/RuleEvents.h"
#include "match3/rules/TestPlay.h"

using testing::ElementsAre;

namespace {

// A board on which nothing happens by itself.
struct Timeline : testing::Test {
    Timeline() : play({"AB", "BA"}) {
        play.flow.Start(play.map, false);
        timeline.StartTimeline();  // without the heartbeat
    }
    // Has to stay above the two references below: members are initialised in the order of their
    // declaration, and both refer into play.
    TestPlay play;
    NTimelineExecutor& timeline = play.flow.timeline;
    NEraseCell& cell = *play.map.GetCell(0, 0);
    std::vector<uint32_t> fired;  // ticks

    // Notes the tick in which the delay runs out, not the one of the insertion. It may also be
    // called from a callback.
    void Note(uint32_t delay) {
        timeline.InsertDelaySegment([this] { fired.push_back(timeline.CurrentTick()); }, delay);
    }
};

TEST_F(Timeline, DelaysCountFromWhereTheyAreInserted) {
    for (uint32_t delay : {0, 1, 2, 5}) Note(delay);
    play.Tick(6);
    // Everything was inserted at tick 0 and starts in tick 1, so delays of 0 and 1 both fire
    // there.
    EXPECT_THAT(fired, ElementsAre(1, 1, 2, 5));

    fired.clear();  // from a start: never in the same tick
    // Six ticks have passed, so the outer callback runs in tick 7. What it inserts starts in tick
    // 8: delays 0 and 1 fire there, delay 2 in tick 9.
    timeline.InsertDelaySegment([this] { Note(0), Note(1), Note(2); }, 0);
    play.Tick(4);
    EXPECT_THAT(fired, ElementsAre(8, 8, 9));

    fired.clear();  // from an end: the starts of that tick are still to come
    const auto listener =
        NEventManager::Instance()->Listen<BlockOperationDone>([this](const auto&) { Note(0), Note(1), Note(5); });
    // Inserted after tick 10, the block starts in 11 and ends in 14. The notes made at that end
    // still start in 14, so delay 5 fires in 18 and not in 19.
    timeline.InsertBlockOperationSegment(3);
    play.Tick(10);
    EXPECT_THAT(fired, ElementsAre(14, 14, 18));
    NEventManager::Instance()->RemoveListener(listener);
}

TEST_F(Timeline, ACellIsHeldFromTheInsertionToTheEnd) {
    timeline.InsertCellBlockSegment({0, 0}, 3, 5);
    timeline.InsertCellBlockSegment({0, 0}, 0);  // counts as 1
    timeline.InsertCellBlockSegment({7, 7}, 1);  // no such cell
    EXPECT_EQ(cell.BlockCount, 2);
    play.Tick(2);
    EXPECT_EQ(cell.BlockCount, 1);
    // The short hold went from tick 1 to 2. The other needs 3 + 5 = 8 ticks, so after seven it
    // still counts.
    play.Tick(5);
    EXPECT_EQ(cell.BlockCount, 1);
    play.Tick();
    EXPECT_EQ(cell.BlockCount, 0);
}

TEST_F(Timeline, TypesStartInTheirOrderAndInTheOrderOfInsertion) {
    std::string order;
    timeline.InsertDelaySegment([&] { order += 'd'; }, 1);
    timeline.InsertDelaySegment([&] { order += 'e'; }, 0);
    timeline.InsertNextTickSegment([&] {
        order += 'n';
        EXPECT_EQ(timeline.AllSegmentCount(), 2);  // itself and the match; the delays have not started
    });
    // Inserted last and yet first to start: the type goes before the insertion. The two delays
    // keep their insertion order, although 'd' has the longer delay.
    timeline.InsertMatchSegment({}, MatchingState::Defualt, [&] { order += 'm'; });
    play.Tick();
    EXPECT_EQ(order, "mnde");
}

TEST_F(Timeline, PausesAndStartsAfresh) {
    Note(3);
    play.Tick();
    timeline.PauseTimeline();
    play.Tick(10);
    // Paused ticks do not count: one before the pause and two after it make the 3 at which the
    // note fires.
    EXPECT_EQ(timeline.CurrentTick(), 1u);
    timeline.ResumeTimeline();
    play.Tick(2);
    EXPECT_THAT(fired, ElementsAre(3));

    // A pause from inside a tick keeps what starts after it.
    timeline.InsertNextTickSegment([this] { timeline.PauseTimeline(); });
    Note(0);
    play.Tick();
    EXPECT_EQ(fired.size(), 2u);

    // The timeline is still paused here. StartTimeline sets it going again but drops what was
    // waiting, so this note never fires.
    Note(0);
    timeline.InsertCellBlockSegment({0, 0}, 1);
    timeline.StartTimeline();
    play.Tick(5);
    EXPECT_EQ(fired.size(), 2u);
    EXPECT_EQ(cell.BlockCount, 1);  // dropped without its end

    // A new start from inside a tick.
    const auto listener = NEventManager::Instance()->Listen<BlockOperationDone>([this](const auto&) {
        // The restart must come before the note, or it would drop the note too.
        timeline.StartTimeline();
        Note(0);
    });
    timeline.InsertBlockOperationSegment(1);
    play.Tick(3);
    EXPECT_EQ(fired.size(), 3u);
    NEventManager::Instance()->RemoveListener(listener);
}

TEST_F(Timeline, OperationsAreFreeOnceTheLastBlockEnds) {
    int done = 0;
    const auto listener = NEventManager::Instance()->Listen<BlockOperationDone>([&](const auto&) { ++done; });
    // Both blocks start in tick 1 and end in ticks 3 and 5. The event is sent once, at the later
    // end, not once for each block.
    timeline.InsertBlockOperationSegment(2);
    timeline.InsertBlockOperationSegment(4);
    play.Tick(3);
    EXPECT_FALSE(play.flow.operatableWhileSegmentsNotEmpty());
    EXPECT_EQ(done, 0);
    play.Tick(2);
    EXPECT_TRUE(play.flow.operatableWhileSegmentsNotEmpty());
    EXPECT_EQ(done, 1);
    NEventManager::Instance()->RemoveListener(listener);
}

TEST_F(Timeline, PlanesMarkTheirCellAndTheirElement) {
    auto& element = *play.At(0, 0);
    // Raises the element's count by hand; the plane given this element takes it back when it ends
    // in tick 3. The second plane knows only the cell and marks it until tick 5.
    element.OnRocketSelect(true);
    timeline.InsertRocketTargetSegment({0, 0}, 2, &element);
    timeline.InsertRocketTargetSegment({0, 0}, 4);
    play.Tick(3);
    EXPECT_TRUE(cell.IsRocketTarget());
    EXPECT_EQ(element.RocketCount, 0);
    play.Tick(2);
    EXPECT_FALSE(cell.IsRocketTarget());
}

}  // namespace
