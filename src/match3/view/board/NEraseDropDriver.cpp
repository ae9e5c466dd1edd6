/*
 * Moves the pieces on the board along the moves queued in their dropInfo. Each frame, OnUpdate
 * lets the control element of a cell lead: its speed gives a distance, and Advance spends that on
 * one move after another, taking the cell's whole stack along. BeginMove and EndMove do what
 * belongs to the ends of a move, such as fades, worm hole effects and the bounce. Collected
 * elements run through a list of their own and end in an erase animation. Init has to come first,
 * as it sets the map, the board and the speeds.
 */
#include "match3/view/board/NEraseDropDriver.h"

#include <cmath>

#include "engine/scene/Time.h"
#include "match3/model/NEraseDefine.h"
#include "match3/model/NSegmentConfig.h"
#include "match3/view/board/NEraseMapBoard.h"
#include "match3/view/recipes/BoardAnims.h"

DESCRIBE(NEraseDropDriver) {}

static constexpr float cellSize = NEraseDefine::CELL_SIZE;

void NEraseDropDriver::Init(NEraseMap& map, NEraseMapBoard& mapBoard) {
    _map = &map;
    _mapBoard = &mapBoard;
    // In units a tick. The speed gained in a tick, too, is divided only once: views gather speed more slowly than the
    // pieces of the rules.
    const float tick = NSegmentConfig::SecPerSeg();
    // As all three are divided by the same tick, the top speed is reached after (170 - 15) / 40 =
    // 3.875 seconds, whatever the tick is.
    _initSpeed = 15 / tick;
    _maxSpeed = 170 / tick;
    _accelerate = 40 / tick;
    _collectionsWaiting.clear();
}

// All that falls with a cell's piece, from the top.
template <class Action>
static void ForStack(const NEraseCell& cell, Action action) {
    for (auto* element : cell.Elements(NElementLayer::BUTTER, NElementLayer::OBJECT))
        if (element && !NEraseDefine::IfLayerIgnoreDrop(element->layer())) action(*element);
}

static void Place(NEraseElement& element, Vector2 position) {
    element.dropInfo.position = position;
    if (!element.view) return;
    element.view->EndBounce();
    element.view->SetPosition(position);
}

// Each frame ------------------------------------------------------------------------------------------------------

void NEraseDropDriver::OnUpdate() {
    if (!_map) return;
    _map->ForEachCell([this](NCoordinate co) {
        auto* cell = _map->GetCell(co);
        auto* control = cell ? cell->GetDropControlElement() : nullptr;
        if (control && control->dropInfo.hasMove()) Advance(*cell, *control, Time::delta);
    });
    // AdvanceCollected returns false once the element has arrived, which takes it off the list.
    std::erase_if(_collectionsWaiting, [this](NEraseElement* e) { return !AdvanceCollected(*e, Time::delta); });
}

// Returns the way for this frame at the speed before the gain, and stores the higher speed for the
// next one. A piece at rest starts at _initSpeed, not at 0.
float NEraseDropDriver::Accelerate(NEraseElement& e, float dt) const {
    const float speed = std::max(_initSpeed, e.dropInfo.fallingSpeed);
    e.dropInfo.fallingSpeed = std::min(_maxSpeed, speed + _accelerate * dt);
    return speed * dt;
}

// Distance left over from one move goes into the next, so a fast piece can pass several cells in a
// frame without a stop. The control element must be among those that ForStack visits, because its
// position and its queue are updated there.
void NEraseDropDriver::Advance(NEraseCell& cell, NEraseElement& control, float dt) {
    auto& falls = control.dropInfo;
    float left = Accelerate(control, dt);
    const float speed = falls.fallingSpeed;
    while (left > 0 && falls.hasMove()) {
        auto& move = falls.currentMove();
        // The flag makes BeginMove run once, although a move may take many frames.
        if (!std::exchange(move.triggered, true)) BeginMove(cell, move, speed);
        const Vector2 way = move.to.ToMapPosition() - falls.position;
        const float distance = way.Length();
        // Less than one unit short counts as arrived: with 10 left, a distance of 10.5 ends the
        // move and one of 11 does not. It also means that distance is above 1 where it divides.
        if (distance >= left + 1) {
            const Vector2 position = falls.position + way * (left / distance);
            const auto inside = InsideOf(move);
            ForStack(cell, [&](NEraseElement& element) {
                Place(element, position);
                if (element.view) element.view->Crop(inside);
            });
            return;
        }
        // EndMove gets a copy, since it takes the move off the queue and still reads it
        // afterwards.
        EndMove(cell, NDropInfo::Move(move), speed);
        left -= distance;
    }
}

void NEraseDropDriver::BeginMove(NEraseCell& cell, NDropInfo::Move& move, float speed) {
    const auto place = [&](Vector2 position) {
        ForStack(cell, [&](NEraseElement& element) { Place(element, position); });
    };
    const auto fade = [&](float from, float to) {
        for (auto* element : cell.Elements(NElementLayer::FLAP, NElementLayer::OBJECT))
            if (element && element->view) element->view->Fade(from, to, TimeOfOneCell(speed));
    };
    // A shuffle may still be moving the view to where the piece no longer is.
    ForStack(cell, [](NEraseElement& element) {
        if (!element.view || !Tweens::Has(element.view->transform())) return;
        Tweens::Kill(element.view->transform());
        // The stopped tween may have left the view partly transparent.
        element.view->SetAlpha(1);
    });
    const auto show = [&] {
        for (auto* element : cell.Elements(NElementLayer::FLAP, NElementLayer::OBJECT))
            if (element && element->view) element->view->Fade(1, 1, 0);
    };
    const auto& ground = _mapBoard->currentMapGrid().groundView();
    const bool isLeaving = move.state == 1;
    // Comes before the switch, so that a new piece can be put elsewhere below.
    place(move.from.ToMapPosition());
    switch (move.dropType) {
        case NEraseDropType::NORMAL:
            return;
        case NEraseDropType::ENTER_SUBAREA:
            return show();
        case NEraseDropType::GENERATE:
            if (const auto* target = _map->GetCell(move.to))
                place((move.to + NEraseDefine::OppDir(target->dropDirection())).ToMapPosition());
            // On a big map, a piece made outside the shown area is not made visible here.
            if (!_map->isBigMap() || _map->IsInArea(move.to)) show();
            if (const auto creator = ground.GetSpecialCreator(move.to); creator && move.state == 1) creator->PlayDrop();
            return;
        case NEraseDropType::TRANS:
            if (const auto hole = ground.GetWormHoleView(isLeaving ? move.from : move.to)) hole->PlayEffect();
            [[fallthrough]];
        case NEraseDropType::AIR:
            // A piece fades out as it leaves and in as it arrives, within the time that it needs
            // for one cell. Ends outside the shown area get no fade.
            if (_map->IsInArea(isLeaving ? move.from : move.to)) fade(isLeaving ? 1 : 0, isLeaving ? 0 : 1);
    }
}

void NEraseDropDriver::EndMove(NEraseCell& cell, const NDropInfo::Move& move, float speed) {
    const Vector2 target = move.to.ToMapPosition();
    ForStack(cell, [&](NEraseElement& element) {
        // Every element of the stack has a queue of its own, which must be advanced with the
        // control's. Those with moves left keep their speed and do not bounce.
        element.dropInfo.finishCurrentMove();
        Place(element, target);
        if (element.view) element.view->Crop({});
        if (element.dropInfo.hasMove()) return;
        element.dropInfo.fallingSpeed = 0;
        if (element.view) element.view->DoBounce(target, SideOf(move), speed, _map->IsInArea(move.to));
    });
}

// A unit vector to where it came from.
Vector2 NEraseDropDriver::SideOf(const NDropInfo::Move& move) const {
    // For these two, the place of origin need not be next to the target, so the side is taken from
    // the target's drop direction.
    const bool isFromOutside = move.dropType == NEraseDropType::GENERATE || move.dropType == NEraseDropType::TRANS;
    const NCoordinate from =
        isFromOutside ? move.to + NEraseDefine::OppDir(_map->GetCellDirection(move.to, true)) : move.from;
    const Vector2 way = from.ToMapPosition() - move.to.ToMapPosition();
    // Equal cells would give a length of 0 to divide by.
    return from == move.to ? Vector2() : way / way.Length();
}

// New pieces come out from under the frame: nothing of them is seen beyond the cell that they enter.
std::optional<Rect> NEraseDropDriver::InsideOf(const NDropInfo::Move& move) const {
    if (move.dropType != NEraseDropType::GENERATE && move.dropType != NEraseDropType::ENTER_SUBAREA) return {};
    constexpr float half = cellSize / 2, far = 100 * cellSize;
    const Vector2 middle = move.to.ToMapPosition(), side = SideOf(move);
    // Cuts at the side of entry and leaves the others practically open. For a piece from above,
    // side is (0, 1): the upper edge lies half a cell over the middle, the other three 100 cells
    // away.
    const auto reach = [](float way) { return way > 0.9f ? half : far; };
    const auto& root = _mapBoard->currentMapGrid().elementRoot().transform();
    const Vector2 low = root.LocalToWorld(middle - Vector2{reach(-side.x), reach(-side.y)}),
                  high = root.LocalToWorld(middle + Vector2{reach(side.x), reach(side.y)});
    return Rect{low.x, low.y, high.x - low.x, high.y - low.y};
}

float NEraseDropDriver::TimeOfOneCell(float speed) const {
    if (speed >= _maxSpeed) return cellSize / speed;
    // Solves way = speed * t + _accelerate * t * t / 2 for t. With speed 30, acceleration 80 and a
    // way of 10 this is (50 - 30) / 80 = 0.25 seconds. At top speed nothing is gained any more, so
    // the plain quotient is used.
    return (std::sqrt(speed * speed + 2 * _accelerate * cellSize) - speed) / _accelerate;
}

// Collected elements, and the end ---------------------------------------------------------------------------------

void NEraseDropDriver::AddWaitingCollection(NEraseElement& e) {
    if (e.dropInfo.hasMove())
        _collectionsWaiting.push_back(&e);
    else
        _mapBoard->animPlayer().AddAnim(_mapBoard->prefinedAnim().CollectionErase(e));
}

// Like Advance, but for a single element and without crop, fade or bounce. It works without a
// cell, and the erase animation takes the place of the bounce.
bool NEraseDropDriver::AdvanceCollected(NEraseElement& e, float dt) {
    float left = Accelerate(e, dt);
    while (left > 0 && e.dropInfo.hasMove()) {
        auto& move = e.dropInfo.currentMove();
        if (!std::exchange(move.triggered, true)) e.dropInfo.position = move.from.ToMapPosition();
        const Vector2 target = move.to.ToMapPosition(), way = target - e.dropInfo.position;
        const float distance = way.Length();
        if (distance >= left + 1) {
            Place(e, e.dropInfo.position + way * (left / distance));
            return true;
        }
        e.dropInfo.finishCurrentMove();
        Place(e, target);
        left -= distance;
    }
    if (e.dropInfo.hasMove()) return true;
    e.dropInfo.fallingSpeed = 0;
    _mapBoard->animPlayer().AddAnim(_mapBoard->prefinedAnim().CollectionErase(e));
    return false;
}

void NEraseDropDriver::SideRotateElements(NCoordinate co, int side) {
    const auto* cell = _map->GetCell(co);
    if (!cell) return;
    for (const auto* element : cell->Elements(NElementLayer::BUTTER, NElementLayer::OBJECT))
        if (element && element->view) element->view->DoSideRotate(side);
}

// Goes through the cells, so elements in _collectionsWaiting that control no cell keep their moves
// and still arrive. Init must have set the map.
void NEraseDropDriver::ClearAllDrop() {
    _map->ForEachCell([this](NCoordinate co) {
        const auto* cell = _map->GetCell(co);
        if (auto* control = cell ? cell->GetDropControlElement() : nullptr) control->dropInfo.Clear();
    });
}
