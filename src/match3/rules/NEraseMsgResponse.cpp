/*
 * Collects what the handlers of a message want to happen, without touching the board. The methods
 * return the response itself, so calls can be chained, and NEraseFlow::PlayRsp later applies the
 * lists. Since several cells may ask for the same thing, some lists refuse duplicates, some add up
 * counts, and the rest keep each entry in order of arrival. Reuse empties the response for its
 * next round.
 */
#include "match3/rules/NEraseMsgResponse.h"

#include "match3/rules/NPatternHelper.h"
#include "tables/M3Tables.h"

using Response = NEraseMsgResponse;

Response& Response::Animate(Anims added) {
    // Null entries are dropped here, so recipes may return them for pictures that are not shown.
    for (auto& anim : added)
        if (anim) anims.push_back(std::move(anim));
    return *this;
}

Response& Response::Erase(NEraseElement& element) {
    // Compared by address: an element hit from two sides in one response is erased and counted
    // once.
    if (!Contains(erases, &element)) erases.push_back(&element);
    return *this;
}

Response& Response::EraseRuler(NEraseElement& element) {
    if (!Contains(rulerErases, &element)) rulerErases.push_back(&element);
    return *this;
}

Response& Response::Gen(NCoordinate co, NElementName name, const GenOptions& options) {
    // The same name in the same cell is taken once, and the first request wins: the delay,
    // condition and callback of a later one are dropped. Different names in one cell are all kept.
    const auto isSame = [&](const GenData& data) { return data.co == co && data.name == name; };
    if (std::none_of(gens.begin(), gens.end(), isSame))
        gens.push_back({co, name, options.delay, options.canGenerate, options.anims, options.callback});
    return *this;
}

Response& Response::Modify(NEraseElement& element, NElementName name, const ModifyOptions& options) {
    // Only the same change of the same element is a duplicate. Two different target names both
    // stay, and PlayRsp carries them out in order of arrival.
    if (!ContainModifyData(element, name))
        modifes.push_back({&element, name, options.delay, options.anims, options.callback});
    return *this;
}

bool Response::ContainModifyData(const NEraseElement& element, NElementName name) const {
    return std::any_of(modifes.begin(), modifes.end(),
                       [&](const ModifyData& data) { return data.element == &element && data.toName == name; });
}

Response& Response::Pattern(const NEraseMsg& message) {
    patterns.push_back(message);
    return *this;
}

Response& Response::Pattern(std::span<const NEraseMsg> messages) {
    patterns.insert(patterns.end(), messages.begin(), messages.end());
    return *this;
}

Response& Response::HoldElement(NCoordinate co, uint32_t segCount) {
    // Holding is a message like any other, so it takes effect only when the caller queues the
    // patterns.
    return Pattern(NPatternHelper::CreateEraseMsg(*play, MsgName::EMPTY, co, 0, segCount));
}

Response& Response::BlockCell(NCoordinate co, uint32_t segCount) {
    blockCells.push_back({co, segCount});
    return *this;
}

Response& Response::Delay(const SmallFunction<void()>& action, uint32_t segCount) {
    delays.push_back({segCount, action});
    return *this;
}

Response& Response::PreErase(const PreEraseCellData& data) {
    PreEraseDatas.push_back(data);
    return *this;
}

Response& Response::RocketTarget(NCoordinate co, uint32_t segCount, NEraseElement* element) {
    rocketTarget.push_back({co, segCount, element});
    return *this;
}

Response& Response::Target(NElementName name) {
    targets.push_back(name);
    return *this;
}

Response& Response::SwapElement(const NEraseElement* from, const NEraseElement* to) {
    // One side may be missing and is then recorded as NULL_. With both missing there is nothing to
    // record.
    if (from || to) swaps.push_back({from ? from->name() : NElementName::NULL_, to ? to->name() : NElementName::NULL_});
    return *this;
}

Response& Response::SpecialSwap(NElementGroup fromGroup, NElementGroup toGroup) {
    isSpecialSwap = true;
    from = fromGroup;
    to = toGroup;
    return *this;
}

Response& Response::AddScore(std::string_view key) {
    // A key without a row in the table adds nothing. The two sums stay apart because bonus mode
    // still counts levelScore but not score.
    if (const auto row = NTableManager::GetM3ScoreByID(key)) {
        score += row->Score;
        levelScore += row->LevelScore;
    }
    return *this;
}

Response& Response::GenSpecial(NElementName name) {
    genSpecials.push_back(name);
    return *this;
}

template <class Counts, class Key>
static void Count(Counts& counts, Key key, int count) {
    // Keeps one entry for each key. Counting a name with 1 and later with 3 leaves a single pair
    // with 4.
    const auto known =
        std::find_if(counts.begin(), counts.end(), [&](const auto& entry) { return entry.first == key; });
    if (known == counts.end())
        counts.push_back({key, count});
    else
        known->second += count;
}

Response& Response::ColorEraseGenSpecial(NElementName name, int count) {
    Count(colorEraseGens, name, count);
    return *this;
}

Response& Response::TrackingActivate(std::string_view key) {
    Count(trackingActivate, key, 1);
    return *this;
}

// The cells that will get a new or changed element, each listed once; plain erases are not among
// them. Positions are read from the elements at the time of the call, so ask before the response
// is played.
Cells Response::GetUnstableCoodinats() const {
    PlayList<NCoordinate> cells(*play);
    const auto add = [&cells](NCoordinate co) {
        if (!Contains(cells, co)) cells.push_back(co);
    };
    for (const auto& gen : gens) add(gen.co);
    for (const auto& modify : modifes) add(modify.element->coordinate);
    return cells;
}

// Every list and value that a handler can fill must be reset here, or the results of one message
// would be applied again with the next. A new field needs its line too. The play stays, since the
// response goes on serving the same one.
void Response::Reuse() {
    anims.clear();
    patterns.clear();
    erases.clear();
    rulerErases.clear();
    modifes.clear();
    gens.clear();
    blockCells.clear();
    delays.clear();
    PreEraseDatas.clear();
    rocketTarget.clear();
    targets.clear();
    genSpecials.clear();
    swaps.clear();
    colorEraseGens.clear();
    trackingActivate.clear();
    created.clear();
    score = levelScore = 0;
    swapType = SwapType::INVAILD;
    isSpecialSwap = false;
    from = to = NElementGroup::NULL_;
}
