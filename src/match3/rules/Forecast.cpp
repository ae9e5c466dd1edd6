/*
 * Lets messages run on the real board and takes everything back afterwards. The constructor saves
 * the memories of the elements, the goals, the counters and the flags; Replace writes down each
 * exchange of elements, and the destructor undoes these from the newest to the oldest.
 * DealPatterns plays a chain reaction without delays and shows the responses, but the board
 * changes only where Remove or Apply is called. ErasedMarks is a lighter means beside it that just
 * marks elements.
 */
#include "match3/rules/Forecast.h"

#include "engine/base/Log.h"
#include "match3/model/NTargetHelper.h"
#include "match3/rules/NEraseFlow.h"

static constexpr int maxMessages = 20'000;  // more than any chain reaction: the rule tables send messages in a circle

// The trial is the first member, so it begins before the lists are taken from the play and ends
// after the destructor has read them. The exchanges keep the former flags: a forecast within
// another finds true and puts true back.
Forecast::Forecast(NEraseFlow& flow)
    : trial(flow.eraseMap().play),
      flow(flow),
      map(flow.eraseMap()),
      goal(flow.runtime.goal),
      catalogue(flow.prefinedAnim()),
      wasForecasting(std::exchange(flow.IsForecasting, true)),
      wasEmptyAnim(std::exchange(catalogue.isEmptyAnim, true)),
      counters(NPatternHelper::counters),
      goals(goal.SaveTarget(map.play)),
      presets(map.play.Keep(map.presetPlaneTargets)),
      memories(map.play, 256),
      changes(map.play) {
    const auto keep = [this](NEraseElement& element) { memories.push_back({&element, element.CopyMemory()}); };
    map.ForEachCell([&](NCoordinate co) {
        const auto* cell = map.GetCell(co);
        if (!cell) return;
        keep(cell->Empty());
        for (int shape = 0; shape < static_cast<int>(NCellShape::COUNT); ++shape)
            for (int layer = 0; layer < static_cast<int>(NElementLayer::COUNT); ++layer) {
                auto* element = cell->Get(static_cast<NElementLayer>(layer), static_cast<NCellShape>(shape));
                if (element) keep(*element);
            }
    });
}

Forecast::~Forecast() {
    // If A gave way to B and B to C, going backwards restores B and then A. Going forwards would
    // end with B.
    for (size_t i = changes.size(); i-- > 0;) {
        const auto [taken, put] = changes[i];
        if (put) map.RemoveElement(put->coordinate, put->layer(), put->shape);
        if (!taken) continue;
        for (NCoordinate co : taken->GetCoordinates()) map.SetElement(co, *taken, false);
    }
    // Backwards, as a big element was kept once for each of its cells.
    for (size_t i = memories.size(); i-- > 0;) memories[i].element->PutBackMemory(memories[i].memory);
    NPatternHelper::counters = counters;
    flow.IsForecasting = wasForecasting;
    goal.LoadTarget(goals);
    map.presetPlaneTargets.assign(presets.begin(), presets.end());
    catalogue.isEmptyAnim = wasEmptyAnim;
}

// Changes of the board --------------------------------------------------------------------------------------------

void Forecast::Replace(NCoordinate co, NElementLayer layer, NCellShape shape, NEraseElement* put) {
    changes.push_back({map.RemoveElement(co, layer, shape), put});
    if (!put) return;
    put->SetCoordinate(co);
    for (NCoordinate covered : put->GetCoordinates()) map.SetElement(covered, *put, false);
}

void Forecast::Remove(NEraseElement& element) {
    // An element that is already gone is passed over; otherwise its successor in the cell would be
    // taken away.
    if (map.GetElement(element.coordinate, element.layer(), element.shape) == &element)
        Replace(element.coordinate, element.layer(), element.shape, nullptr);
}

bool Forecast::MakesJam(const NEraseMap& map, const NEraseMsgResponse::GenData& gen) {
    if (gen.name != NElementName::JAM || (gen.canGenerate && !gen.canGenerate(map, gen.co))) return false;
    const auto* cell = map.GetCell(gen.co);
    return cell && !cell->hasJam();
}

void Forecast::Apply(const NEraseMsgResponse& response) {
    const auto collect = [this](NElementName name) {
        if (goal.HasTarget(NTargetHelper::GetTarget(name))) goal.CollectElement(name);
    };
    for (auto* element : response.erases) {
        // An element that is listed twice, or was removed before, counts for the goal once.
        if (map.GetElement(element->coordinate, element->layer(), element->shape) != element) continue;
        collect(element->name());
        Remove(*element);
    }
    for (const auto& gen : response.gens) {
        if (!MakesJam(map, gen)) continue;
        Replace(gen.co, NElementLayer::SAND, NCellShape::CENTER, NEraseElementFactory::Create(map.play, gen.name));
        collect(gen.name);
    }
    for (const auto& modify : response.modifes) {
        const auto& old = *modify.element;
        if (old.name() == modify.toName) continue;
        // Unlike an erase, a change counts for the goal only when a normal piece gives way.
        if (old.group() == NElementGroup::NORMAL) collect(old.name());
        auto* now = NEraseElementFactory::Create(map.play, modify.toName, old.param, old.shape);
        // The new element is on the board before the callback sees it. The state is set after
        // that, so the callback cannot overwrite it.
        Replace(old.coordinate, old.layer(), old.shape, now);
        if (modify.callback) modify.callback(*now);
        now->SetCommonValue(NEraseElement::MATCHING_STATE, static_cast<int>(MatchingState::Modify));
    }
}

// Chain reactions -------------------------------------------------------------------------------------------------

void Forecast::DealPatterns(std::span<const NEraseMsg> messages,
                            const SmallFunction<bool(const NEraseMsgResponse&)>& look) {
    const auto response = flow.NewResponse();
    PlayList<NEraseMsg> waiting(map.play, messages.size());
    waiting.Append(messages);
    for (int dealt = 0; !waiting.empty();) {
        const auto first = std::min_element(waiting.begin(), waiting.end(), [](const NEraseMsg& a, const NEraseMsg& b) {
            return a.segDelay < b.segDelay;
        });
        // With delays of 3 and 5, idle is 3: the first message is dealt, the second keeps 2 and
        // loses one more for this tick. It follows a round later if nothing comes sooner.
        const uint32_t idle = first->segDelay;  // ticks in which nothing happens
        size_t left = 0;
        for (auto message : waiting) {
            message.segDelay -= idle;
            if (message.segDelay > 0) {
                --message.segDelay;
                // The rest moves to the front of the same list; left never overtakes the reading
                // position.
                waiting[left++] = message;
                continue;
            }
            if (++dealt > maxMessages) return LogError("Forecast: the messages of \"m3_msg\" never end");
            // A group of its own: what has answered the real message answers this one too.
            if (message.group_id > NPatternHelper::IdBeginNum) message.group_id -= NPatternHelper::IdBeginNum;
            flow.DealOnePattern(message, *response);
            if (look(*response)) return;
            // The next look must see the erases, gens and changes of its own message only. The
            // patterns pile up until the round is over, as adding them now would disturb the loop
            // over waiting.
            response->erases.clear();
            response->gens.clear();
            response->modifes.clear();
        }
        waiting.Shorten(left);
        waiting.Append(response->patterns);
        response->patterns.clear();
    }
}

bool ErasedMarks::Add(NEraseElement& element) {
    if (IsErased(element)) return false;
    element.SetCommonValue(NEraseElement::ROCKET_ERASED, 1);
    marked.push_back(&element);
    return true;
}

void ErasedMarks::ClearFrom(size_t first) {
    // Takes back the latest marks: with a Count of 3 noted before two more were added,
    // ClearFrom(3) frees just those two.
    while (marked.size() > first) {
        marked.back()->SetCommonValue(NEraseElement::ROCKET_ERASED, 0);
        marked.pop_back();
    }
}
