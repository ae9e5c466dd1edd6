#include "match3/Outside.h"
#include "match3/model/NEraseConfig.h"
#include "match3/model/NEraseDefine.h"
#include "match3/rules/NEraseFlow.h"
#include "match3/rules/NPatternHelper.h"
#include "match3/rules/NStableUtil.h"
#include "match3/rules/RuleEvents.h"
#include "match3/rules/TimelineSegments.h"

using Key = NEraseElement::CommonIntKey;

// --- Drop --------------------------------------------------------------------------------------------------------

void NDropSegment::OnSegmentTriggered() {
    if (flow->isWaitingForInput()) return;
    auto& rest = flow->rest;
    if (rest.changes != flow->timeline.Changes()) rest = {flow->timeline.Changes()};
    if (rest.isLasting) {
        flow->eraseMap().PassDropTurn();
        if (rest.isDropFinished && flow->timeline.AllSegmentCount() == 1) flow->ChainOver(_isFirstDrop);
        return;
    }

    auto response = flow->NewResponse();
    if (NStableUtil::StablizeDropDone(*response, *flow)) {
        flow->PlayRsp(*response);
        flow->InsertMsgsToTimeline(response->patterns);
    }
    const bool mayMatch = MayMatch(flow->eraseMap());
    const bool isMoving = FallOneTick(mayMatch);
    rest.isLasting = rest.idleTicks > (rest.isDropFinished ? 0 : NEraseMap::longestPause);
    if (isMoving) return;
    if (mayMatch) {
        const auto matches = flow->AutoMatchPattern();
        flow->InsertMsgsToTimeline(matches);
        if (!matches.empty()) return;
    }
    if (flow->timeline.AllSegmentCount() == 1) flow->ChainOver(_isFirstDrop);
}

void NDropSegment::OnSegmentEnd() { flow->timeline.InsertDropSegment(false); }

// The logic's own fall: a piece covers the height of a cell at a growing speed, in units per tick.
static constexpr int initSpeed = 15, acceleration = 40, maxSpeed = 170;

static bool ArrivesNow(const NEraseElement& falling) {
    return falling.GetCommonValue(Key::FALLING_LEN) - falling.GetCommonValue(Key::FALLING_SPEED) < 1;
}

static void Arrive(NEraseElement& falling, NEraseCell& cell) {
    falling.SetCommonValue(Key::FALLING_LEN, 0);
    for (int layer = static_cast<int>(falling.layer()); layer <= static_cast<int>(NElementLayer::OBJECT); ++layer)
        if (auto* landed = cell.Get(static_cast<NElementLayer>(layer))) {
            landed->SetCommonValue(Key::FALLING, 0);
            landed->SetCommonValue(Key::FALL_ENDED, 1);
            landed->SetCommonValue(Key::FALLING_SPEED, initSpeed);
        }
}

static void FallOn(NEraseElement& falling) {
    const int speed = falling.GetCommonValue(Key::FALLING_SPEED);
    falling.SetCommonValue(Key::FALLING_LEN, falling.GetCommonValue(Key::FALLING_LEN) - speed);
    falling.SetCommonValue(Key::FALLING_SPEED, std::min(speed + acceleration, maxSpeed));
}

static uint32_t MatchKey(const NEraseElement& e) {
    return e.canMatch() ? static_cast<uint32_t>(e.group()) << 16 | static_cast<uint16_t>(e.color()) : 0;
}

// Whether three like pieces in a line or four in a square lie somewhere: every match holds one of them, and most ticks
// have none.
bool NDropSegment::MayMatch(const NEraseMap& map) {
    static std::vector<uint32_t> keys[3];  // of this column and the two before it
    const auto& area = map.currentSubArea();
    const size_t rows = area.height();
    for (auto& column : keys) column.assign(rows + 2, 0);  // 0: matches nothing
    for (int x = area.leftBottom.x; x < area.rightTop.x; ++x) {
        std::swap(keys[2], keys[1]);
        std::swap(keys[1], keys[0]);
        for (size_t y = 0; y < rows; ++y) {
            const auto* cell = map.GetCell(x, area.leftBottom.y + static_cast<int>(y));
            const auto* e = cell ? cell->Get(NElementLayer::OBJECT) : nullptr;
            const bool isFree = e && !cell->isFrozen() && !e->IsNoRocketTargetMatching() &&
                                (!e->GetCommonValue(Key::FALLING) || ArrivesNow(*e));
            const uint32_t key = isFree ? MatchKey(*e) : 0;
            const size_t at = y + 2;
            keys[0][at] = key;
            if (!key) continue;
            const bool continuesColumn = key == keys[0][at - 1], continuesRow = key == keys[1][at];
            if ((continuesColumn && key == keys[0][at - 2]) || (continuesRow && key == keys[2][at]) ||
                (continuesColumn && continuesRow && key == keys[1][at - 1]))
                return true;
        }
    }
    return false;
}

bool NDropSegment::FallOneTick(bool mayMatch) {
    auto& rest = flow->rest;
    auto& map = flow->eraseMap();
    const bool matchesAtOnce = mayMatch && !flow->IsAiRun && !Outside::Instance().IsIntroRunning();
    bool moving = false, hasLanded = false;
    for (int x = 0; x < map.width(); ++x)
        for (int y = 0; y < map.height(); ++y) {
            auto* cell = map.GetCell(x, y);
            auto* element = cell ? cell->GetDropControlElement() : nullptr;
            if (!element) continue;
            if (element->dropInfo.hasMove())
                moving = true;  // its view has not arrived
            else if (matchesAtOnce)
                flow->TryToAutoMatchPattern(*element);
            if (element->GetCommonValue(Key::FALL_ENDED) == 1) {
                element->SetCommonValue(Key::FALL_ENDED, 0);
                hasLanded = true;
            }
            if (element->GetCommonValue(Key::FALLING_LEN) <= 0) continue;
            if (ArrivesNow(*element)) {
                Arrive(*element, *cell);
                map.DirtyMapDrop();
                hasLanded = true;
            } else {
                FallOn(*element);
                moving = true;
            }
        }

    const auto* moved = flow->DropOneSeg(rest.isDropFinished);
    rest.idleTicks = moving || hasLanded || moved ? 0 : rest.idleTicks + 1;
    if (!moved) return moving || !rest.isDropFinished;
    for (auto* element : *moved) {
        if (element->GetCommonValue(Key::FALLING_SPEED) < 1) element->SetCommonValue(Key::FALLING_SPEED, initSpeed);
        element->SetCommonValue(Key::FALLING, 1);
        element->SetCommonValue(Key::FALLING_LEN, NEraseDefine::CELL_SIZE);
    }
    return true;
}

// --- Match -------------------------------------------------------------------------------------------------------

void NMatchSegment::Init(const NEraseMsg& message, MatchingState state, const SmallFunction<void()>& onTrigger) {
    _pattern = message;
    _matchingState = state;
    _onTrigger = onTrigger;
    SegCount = message.segCount;
    if (state == MatchingState::Manual && !_pattern.origin_group_id) _pattern.origin_group_id = _pattern.group_id;
    for (NCoordinate co : _pattern.elements) {
        auto* cell = flow->eraseMap().GetCell(co);
        if (!cell) continue;
        _blockCells.Block(*cell);
        auto* target = cell->MsgTarget(_pattern);
        if (!target || target->GetCommonValue(Key::MATCHING)) continue;
        target->SetCommonValue(Key::MATCHING, 1);
        target->SetCommonValue(Key::MATCHING_STATE, static_cast<int>(state));
        _matchElements.push_back(target);
    }
}

void NMatchSegment::OnSegmentTriggered() {
    const auto response = flow->NewResponse();
    flow->DealOnePattern(_pattern, *response);
    for (auto* element : flow->PlayRsp(*response)) {
        element->SetCommonValue(Key::MATCHING, 1);
        _newElements.push_back(element);
    }
    for (const auto& msg : response->patterns)
        flow->timeline.InsertMatchSegment(msg,
                                          msg.group_id == _pattern.group_id ? _matchingState : MatchingState::Defualt);
    if (_onTrigger) _onTrigger();
    Report(GameMatchAnimDone());
}

void NMatchSegment::OnSegmentEnd() {
    for (auto* element : _matchElements) {
        element->SetCommonValue(Key::MATCHING, 0);
        element->SetCommonValue(Key::MATCHING_STATE, 0);
    }
    for (auto* element : _newElements) element->SetCommonValue(Key::MATCHING, 0);
    _matchElements.clear();
    _newElements.clear();
    _blockCells.Release();
}

// --- Bonus mode --------------------------------------------------------------------------------------------------

void NMagicExploreSegment::Init() {
    SegCount = NEraseConfig::segConfig().BONUS_MODE_EXPLORE_INTERVAL;
    _exploreElement = NStableUtil::FindBonusSpecial(flow->eraseMap());
    if (_exploreElement) _exploreElement->SetCommonValue(Key::MATCHING, 1);
}

void NMagicExploreSegment::OnSegmentTriggered() {
    if (!_exploreElement) return;
    const auto response = flow->NewResponse();
    flow->DealOnePattern(NPatternHelper::BonusTime(flow->eraseMap(), _exploreElement->coordinate), *response);
    flow->PlayRsp(*response);
    flow->InsertMsgsToTimeline(response->patterns);
}

void NMagicExploreSegment::OnSegmentEnd() {
    if (!_exploreElement) return;
    _exploreElement->SetCommonValue(Key::MATCHING, 0);
    flow->timeline.InsertMagicExploreSegment();
}

void NMagicTurnSegment::Init(NCoordinate co) {
    SegCount = 60;
    _turnCoordinate = co;
    auto* cell = flow->eraseMap().GetCell(co);
    if (cell) _turnCell.Block(*cell);
    _turnElement = cell ? cell->Get(NElementLayer::OBJECT) : nullptr;
    if (_turnElement) _turnElement->SetCommonValue(Key::MATCHING, 1);
}

void NMagicTurnSegment::OnSegmentTriggered() {
    const auto response = flow->NewResponse();
    flow->DealOnePattern(NPatternHelper::BonusTime(flow->eraseMap(), _turnCoordinate), *response);
    flow->PlayRsp(*response);
    flow->runtime.DoBonusOnce();
}

void NMagicTurnSegment::OnSegmentEnd() {
    _turnCell.Release();
    if (_turnElement) _turnElement->SetCommonValue(Key::MATCHING, 0);
}
