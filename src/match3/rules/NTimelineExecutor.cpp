/*
 * Runs the board's timed work as segments that start after a countdown and end after their length.
 * The Insert methods put a segment into `pending`; Tick advances the clock, ends what is due in
 * `running`, then starts what is due in `pending` and files it in `running`. Both calendars go by
 * `clock`, which a restart does not reset, unlike currentTick. A segment may insert others or
 * restart the timeline, so Tick checks `restarts` after each call, but it must not call Tick,
 * which would refill the batch being walked.
 */
#include "match3/rules/NTimelineExecutor.h"

#include "engine/base/Log.h"
#include "match3/model/NEraseConfig.h"
#include "match3/rules/TimelineSegments.h"

NTimelineExecutor::NTimelineExecutor(NEraseFlow& flow) : flow(flow) { batch.reserve(256); }
NTimelineExecutor::~NTimelineExecutor() = default;

void NTimelineExecutor::StartTimeline() {
    LogInfo("StartTimeline");
    // Called from a segment of the earlier board, perhaps, which must outlive the call.
    pending.TakeAll(dropped);
    running.TakeAll(dropped);
    ++restarts;
    currentTick = 0;
    started = true;
    // If this stayed true, a countdown of 0 would fall due in the current tick, whose starts are
    // skipped after a restart, and the segment would never be taken.
    isEnding = false;
}

void NTimelineExecutor::StopTimeline() {
    LogInfo("StopTimeline");
    currentTick = 0;
    started = false;
}

void NTimelineExecutor::PauseTimeline() {
    LogInfo("PauseTimeline");
    // The clock stands still, so segments keep their remaining ticks. A Tick already under way
    // still finishes.
    started = false;
}

void NTimelineExecutor::ResumeTimeline() {
    LogInfo("ResumeTimeline");
    started = true;
}

// --- The calendar ------------------------------------------------------------------------------------------------

NTimelineExecutor::Calendar::~Calendar() {
    // The days hold raw pointers; these owning ones free the segments.
    std::vector<Segment> left;
    TakeAll(left);
}

void NTimelineExecutor::Calendar::Add(Segment segment, uint64_t due) {
    // With 64 days, dues 6 and 70 would share a day; TakeDue tells them apart by `due`.
    auto*& day = days[due % days.size()];
    segment->due = due;
    segment->next = day;
    day = segment.release();
    ++count;
}

void NTimelineExecutor::Calendar::TakeDue(uint64_t now, std::vector<Segment>& batch) {
    batch.clear();
    for (auto** link = &days[now % days.size()]; *link;) {
        auto* segment = *link;
        // After a removal `link` stays put, as it already points to the following segment.
        if (segment->due == now) {
            *link = segment->next;
            batch.emplace_back(segment);
        } else {
            link = &segment->next;
        }
    }
    count -= static_cast<int>(batch.size());
    // A day is a stack with the newest on top, so the order has to be restored.
    if (batch.size() > 1)
        std::sort(batch.begin(), batch.end(), [](const auto& a, const auto& b) { return a->order < b->order; });
}

void NTimelineExecutor::Calendar::TakeAll(std::vector<Segment>& batch) {
    for (auto*& day : days)
        while (day) batch.emplace_back(std::exchange(day, day->next));
    count = 0;
}

// --- Ticks -------------------------------------------------------------------------------------------------------

void NTimelineExecutor::Tick() {
    if (!started) return;
    dropped.clear();
    ++currentTick;
    ++clock;
    const int run = restarts;

    running.TakeDue(clock, batch);
    isEnding = true;
    for (auto& segment : batch) {
        // A segment that is no drop counts three times: inserted, started and ended.
        changes += segment->SegType != ETimelineSegmentType::Drop;
        segment->OnSegmentEnd();
        if (restarts != run) break;
        NErasePool::Put(std::move(segment));
    }
    isEnding = false;
    if (restarts != run) return;

    pending.TakeDue(clock, batch);
    for (auto& taken : batch) {
        auto* segment = taken.get();
        changes += segment->SegType != ETimelineSegmentType::Drop;
        // Filed before it is triggered, so that a restart moves it to `dropped` and the raw
        // pointer stays valid. Started at clock 10, a SegCount of 0 or 1 ends at 11.
        running.Add(std::move(taken), clock + std::max(segment->SegCount, 1u));
        segment->OnSegmentTriggered();
        if (restarts != run) return;
    }
}

// --- Insertion ---------------------------------------------------------------------------------------------------

template <class T>
std::unique_ptr<T> NTimelineExecutor::New() {
    auto segment = NErasePool::Get<T>();
    segment->flow = &flow;
    return segment;
}

void NTimelineExecutor::InsertTimelineSeg(Segment segment, uint32_t countdown) {
    changes += segment->SegType != ETimelineSegmentType::Drop;
    // Type decides first, then insertion. At clock 10 a countdown of 0 or 1 is due at 11, or still
    // at 10 while segments end, which lets a follow-up start without a gap.
    segment->order = static_cast<uint64_t>(segment->SegType) << 56 | ++inserted;
    // The starts of this tick are still to come while segments end.
    pending.Add(std::move(segment), clock + std::max(countdown, 1u) - (isEnding ? 1 : 0));
}

template <class T, class... Values>
void NTimelineExecutor::Insert(uint32_t countdown, Values&&... values) {
    auto segment = New<T>();
    segment->Init(std::forward<Values>(values)...);
    InsertTimelineSeg(std::move(segment), countdown);
}

bool NTimelineExecutor::InsertSwapSegment(NCoordinate from, NCoordinate to) {
    auto segment = New<NSwapSegment>();
    // The segment is inserted even when the swap does not stand.
    const bool stands = segment->Init(from, to);
    InsertTimelineSeg(std::move(segment), 0);
    return stands;
}

void NTimelineExecutor::InsertSwapDoneSegment(ResponsePtr response) {
    Insert<NSwapDoneSegment>(0, std::move(response));
}
void NTimelineExecutor::InsertDoubleTapSegment(NEraseElement& element) { Insert<NDoubleTapSegment>(0, element); }
void NTimelineExecutor::InsertDropSegment(bool firstDrop) { Insert<NDropSegment>(0, firstDrop); }

void NTimelineExecutor::InsertMatchSegment(const NEraseMsg& message, MatchingState state,
                                           const SmallFunction<void()>& onTrigger) {
    Insert<NMatchSegment>(message.segDelay, message, state, onTrigger);
}

void NTimelineExecutor::InsertAnimSegment(Anims anims) { Insert<NAnimSegment>(0, std::move(anims)); }
void NTimelineExecutor::InsertBlockOperationSegment(uint32_t count) { Insert<NBlockOperationSegment>(0, count); }

void NTimelineExecutor::InsertCellBlockSegment(NCoordinate co, uint32_t count, uint32_t delay) {
    Insert<NCellBlockSegment>(delay, co, count);
}

void NTimelineExecutor::InsertCellIgnoreSegment(NCoordinate co, uint32_t count, uint32_t delay) {
    Insert<NPreEraseSegment>(delay, co, count);
}

void NTimelineExecutor::InsertMagicExploreSegment() { Insert<NMagicExploreSegment>(0); }
void NTimelineExecutor::InsertMagicTurnSegment(NCoordinate co, uint32_t delay) { Insert<NMagicTurnSegment>(delay, co); }

void NTimelineExecutor::InsertRocketTargetSegment(NCoordinate co, uint32_t count, NEraseElement* element) {
    Insert<NRocketTargetSegment>(0, co, count, element);
}

void NTimelineExecutor::InsertNextTickSegment(const SmallFunction<void()>& action) {
    // Called while segments end, this still starts within the same tick.
    Insert<NNextTickSegment>(0, action);
}

void NTimelineExecutor::InsertDelaySegment(const SmallFunction<void()>& action, uint32_t delay) {
    Insert<NDelaySegment>(delay, action);
}
