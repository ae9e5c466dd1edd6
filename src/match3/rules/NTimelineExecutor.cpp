#include "match3/rules/NTimelineExecutor.h"

#include "engine/base/Log.h"
#include "match3/model/NEraseConfig.h"
#include "match3/rules/TimelineSegments.h"

NTimelineExecutor::NTimelineExecutor(NEraseFlow& flow) : flow(flow) {}
NTimelineExecutor::~NTimelineExecutor() = default;

void NTimelineExecutor::StartTimeline() {
    LogWarning("StartTimeline");
    // Called from a segment of the earlier board, perhaps, which must outlive the call.
    for (auto* heap : {&pending, &running}) {
        std::move(heap->begin(), heap->end(), std::back_inserter(dropped));
        heap->clear();
    }
    ++restarts;
    currentTick = 0;
    started = true;
}

void NTimelineExecutor::StopTimeline() {
    LogWarning("StopTimeline");
    currentTick = 0;
    started = false;
}

void NTimelineExecutor::PauseTimeline() {
    LogWarning("PauseTimeline");
    started = false;
}

void NTimelineExecutor::ResumeTimeline() {
    LogWarning("ResumeTimeline");
    started = true;
}

// --- Ticks -------------------------------------------------------------------------------------------------------

bool NTimelineExecutor::Entry::operator<(const Entry& other) const {  // a heap has its greatest in front
    return time != other.time ? time > other.time : order > other.order;
}

void NTimelineExecutor::Push(std::vector<Entry>& heap, Entry entry) {
    heap.push_back(std::move(entry));
    std::push_heap(heap.begin(), heap.end());
}

// What is due now, in the order in which it is handled.
void NTimelineExecutor::TakeBatch(std::vector<Entry>& heap) {
    batch.clear();
    while (!heap.empty() && heap.front().time <= clock) {
        std::pop_heap(heap.begin(), heap.end());
        batch.push_back(std::move(heap.back()));
        heap.pop_back();
    }
}

void NTimelineExecutor::Tick() {
    if (!started) return;
    dropped.clear();
    ++currentTick;
    ++clock;
    const int run = restarts;

    TakeBatch(running);
    isEnding = true;
    for (auto& entry : batch) {
        changes += entry.segment->SegType != ETimelineSegmentType::Drop;
        entry.segment->OnSegmentEnd();
        if (restarts != run) break;
        NErasePool::Put(std::move(entry.segment));
    }
    isEnding = false;
    if (restarts != run) return;

    TakeBatch(pending);
    for (auto& entry : batch) {
        auto* segment = entry.segment.get();
        changes += segment->SegType != ETimelineSegmentType::Drop;
        Push(running, {clock + std::max(segment->SegCount, 1u), entry.order, std::move(entry.segment)});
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

void NTimelineExecutor::InsertTimelineSeg(std::unique_ptr<NTimelineSegmentBase> segment, uint32_t countdown) {
    changes += segment->SegType != ETimelineSegmentType::Drop;
    const uint64_t order = static_cast<uint64_t>(segment->SegType) << 56 | ++inserted;
    // The starts of this tick are still to come while segments end.
    const uint64_t time = clock + std::max(countdown, 1u) - (isEnding ? 1 : 0);
    Push(pending, {time, order, std::move(segment)});
}

bool NTimelineExecutor::InsertSwapSegment(NCoordinate from, NCoordinate to) {
    auto segment = New<NSwapSegment>();
    const bool stands = segment->Init(from, to);
    InsertTimelineSeg(std::move(segment), 0);
    return stands;
}

void NTimelineExecutor::InsertSwapDoneSegment(ResponsePtr response) {
    auto segment = New<NSwapDoneSegment>();
    segment->Init(std::move(response));
    InsertTimelineSeg(std::move(segment), 0);
}

void NTimelineExecutor::InsertDoubleTapSegment(NEraseElement& element) {
    auto segment = New<NDoubleTapSegment>();
    segment->Init(element);
    InsertTimelineSeg(std::move(segment), 0);
}

void NTimelineExecutor::InsertDropSegment(bool firstDrop) {
    auto segment = New<NDropSegment>();
    segment->Init(firstDrop);
    InsertTimelineSeg(std::move(segment), 0);
}

void NTimelineExecutor::InsertMatchSegment(const NEraseMsg& message, MatchingState state,
                                           const SmallFunction<void()>& onTrigger) {
    auto segment = New<NMatchSegment>();
    segment->Init(message, state, onTrigger);
    InsertTimelineSeg(std::move(segment), message.segDelay);
}

void NTimelineExecutor::InsertAnimSegment(Anims anims) {
    auto segment = New<NAnimSegment>();
    segment->Init(std::move(anims));
    InsertTimelineSeg(std::move(segment), 0);
}

void NTimelineExecutor::InsertBlockOperationSegment(uint32_t count) {
    auto segment = New<NBlockOperationSegment>();
    segment->SegCount = count;
    InsertTimelineSeg(std::move(segment), 0);
}

void NTimelineExecutor::InsertCellBlockSegment(NCoordinate co, uint32_t count, uint32_t delay) {
    auto segment = New<NCellBlockSegment>();
    segment->Init(co, count);
    InsertTimelineSeg(std::move(segment), delay);
}

void NTimelineExecutor::InsertCellIgnoreSegment(NCoordinate co, uint32_t count, uint32_t delay) {
    auto segment = New<NPreEraseSegment>();
    segment->Init(co, count);
    InsertTimelineSeg(std::move(segment), delay);
}

void NTimelineExecutor::InsertMagicExploreSegment() {
    auto segment = New<NMagicExploreSegment>();
    segment->Init();
    InsertTimelineSeg(std::move(segment), 0);
}

void NTimelineExecutor::InsertMagicTurnSegment(NCoordinate co, uint32_t delay) {
    auto segment = New<NMagicTurnSegment>();
    segment->Init(co);
    InsertTimelineSeg(std::move(segment), delay);
}

void NTimelineExecutor::InsertNextTickSegment(const SmallFunction<void()>& action) {
    auto segment = New<NNextTickSegment>();
    segment->action = action;
    InsertTimelineSeg(std::move(segment), 0);
}

void NTimelineExecutor::InsertRocketTargetSegment(NCoordinate co, uint32_t count, NEraseElement* element) {
    auto segment = New<NRocketTargetSegment>();
    segment->Init(co, count, element);
    InsertTimelineSeg(std::move(segment), 0);
}

void NTimelineExecutor::InsertDelaySegment(const SmallFunction<void()>& action, uint32_t delay) {
    auto segment = New<NDelaySegment>();
    segment->action = action;
    InsertTimelineSeg(std::move(segment), delay);
}
