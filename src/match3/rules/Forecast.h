#pragma once

#include "match3/model/NEraseGoal.h"
#include "match3/rules/NEraseMsgResponse.h"
#include "match3/rules/NPatternHelper.h"

class NEraseFlow;

// While it lives, what happens on the board is only tried out: messages may be dealt, and elements come and go through
// Remove and Apply. In the end the board, what its elements remember, the goals and the counters are as they were; only
// random draws stay taken. Nothing that is made meanwhile may be kept.
class Forecast {
public:
    explicit Forecast(NEraseFlow& flow);
    ~Forecast();
    Forecast(const Forecast&) = delete;

    void Remove(NEraseElement& element);
    // Erases, changes of elements, and new jam; the rest of a response does not matter to planes.
    void Apply(const NEraseMsgResponse& response);

    // Deals messages and all that follows from them, in the order of their delays, and shows the response to each.
    // It ends early when `look` answers true.
    void DealPatterns(std::span<const NEraseMsg> messages, const SmallFunction<bool(const NEraseMsgResponse&)>& look);

    static bool MakesJam(const NEraseMap& map, const NEraseMsgResponse::GenData& gen);

private:
    struct Change {
        NEraseElement *taken, *put;  // either may be null
    };
    struct Kept {
        NEraseElement* element;
        NEraseElement::Memory memory;
    };
    void Replace(NCoordinate co, NElementLayer layer, NCellShape shape, NEraseElement* put);

    const ErasePlay::Trial trial;
    NEraseFlow& flow;
    NEraseMap& map;
    NEraseGoal& goal;
    NPredefinedAnim& catalogue;
    const bool wasForecasting, wasEmptyAnim;
    const NPatternHelper::Counters counters;
    const std::span<const NLevelTargetData> goals;
    const Cells presets;
    PlayList<Kept> memories;
    PlayList<Change> changes;
};

// Elements that a forecast counts as erased although they stand: they take no further message. The marks go with it.
class ErasedMarks {
public:
    explicit ErasedMarks(ErasePlay& play) : marked(play) {}
    ~ErasedMarks() { ClearFrom(0); }
    ErasedMarks(const ErasedMarks&) = delete;

    static bool IsErased(const NEraseElement& element) {
        return element.GetCommonValue(NEraseElement::ROCKET_ERASED) == 1;
    }
    bool Add(NEraseElement& element);  // false when it was marked already
    size_t Count() const { return marked.size(); }
    void ClearFrom(size_t first);

private:
    PlayList<NEraseElement*> marked;
};
