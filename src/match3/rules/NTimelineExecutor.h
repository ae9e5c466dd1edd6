#pragma once

#include "match3/rules/NEraseMsgResponse.h"

class NEraseFlow;
class NTimelineSegmentBase;

// How a match began. Everything but Manual counts as a fall.
ENUM(MatchingState, Defualt = -1, Manual, Drop, Modify)

// The clock of a play. Whatever lasts or waits is a segment (TimelineSegments.h): it waits for its start, runs for its
// count of ticks, and ends. Nothing here depends on real time.
//
// Within a tick everything that ends does so before anything starts, each in the order of the segments' types, and
// within a type in the order of insertion. What an end inserts without delay starts in the same tick; what a start
// inserts starts in the next.
class NTimelineExecutor {
public:
    explicit NTimelineExecutor(NEraseFlow& flow);
    ~NTimelineExecutor();

    void StartTimeline();  // from tick 0; segments of an earlier board are dropped without their ends
    void StopTimeline();
    void PauseTimeline();
    void ResumeTimeline();
    void Tick();
    uint32_t CurrentTick() const { return currentTick; }
    // Waiting and running. While a batch starts, what has not started yet is not counted.
    int AllSegmentCount() const { return pending.Count() + running.Count(); }

    // Grows whenever anything but the heartbeat is inserted, starts or ends. As long as it stands still, so does all
    // that segments hold.
    uint64_t Changes() const { return changes; }
    void NoteChange() { ++changes; }  // of the board, by somebody else

    // Counts and delays are ticks. What each segment does stands in TimelineSegments.h.
    bool InsertSwapSegment(NCoordinate from, NCoordinate to);  // whether the swap stands; it plays in any case
    void InsertSwapDoneSegment(ResponsePtr response);
    void InsertDoubleTapSegment(NEraseElement& element);
    void InsertDropSegment(bool firstDrop);
    void InsertMatchSegment(const NEraseMsg& message, MatchingState state = MatchingState::Defualt,
                            const SmallFunction<void()>& onTrigger = {});
    void InsertAnimSegment(Anims anims);
    void InsertBlockOperationSegment(uint32_t count);
    void InsertCellBlockSegment(NCoordinate co, uint32_t count, uint32_t delay = 0);
    void InsertCellIgnoreSegment(NCoordinate co, uint32_t count, uint32_t delay = 0);
    void InsertMagicExploreSegment();
    void InsertMagicTurnSegment(NCoordinate co, uint32_t delay);
    void InsertNextTickSegment(const SmallFunction<void()>& action);
    void InsertRocketTargetSegment(NCoordinate co, uint32_t count, NEraseElement* element = nullptr);
    void InsertDelaySegment(const SmallFunction<void()>& action, uint32_t delay);

private:
    using Segment = std::unique_ptr<NTimelineSegmentBase>;

    // Segments by the tick in which they are due. However many there are, adding and taking one costs the same.
    class Calendar {
    public:
        ~Calendar();
        void Add(Segment segment, uint64_t due);
        void TakeDue(uint64_t now, std::vector<Segment>& batch);  // in their order; asked in every tick
        void TakeAll(std::vector<Segment>& batch);
        int Count() const { return count; }

    private:
        std::array<NTimelineSegmentBase*, 128> days{};  // linked; a later year's stay in the list
        int count = 0;
    };

    template <class T>
    std::unique_ptr<T> New();
    template <class T, class... Values>
    void Insert(uint32_t countdown, Values&&... values);
    void InsertTimelineSeg(Segment segment, uint32_t countdown);

    NEraseFlow& flow;
    uint32_t currentTick = 0;
    bool started = false, isEnding = false;
    uint64_t clock = 0;  // like the tick, but never set back
    uint64_t inserted = 0, changes = 0;
    int restarts = 0;
    Calendar pending, running;
    std::vector<Segment> batch;    // what ends or starts in this tick
    std::vector<Segment> dropped;  // by StartTimeline
};
