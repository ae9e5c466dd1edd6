#include "match3/rules/FallingPieces.h"

#include "match3/Outside.h"
#include "match3/model/NEraseDefine.h"
#include "match3/rules/NEraseFlow.h"

using Key = NEraseElement::CommonIntKey;

static constexpr int initSpeed = 15, acceleration = 40, maxSpeed = 170;  // board units in a tick

void FallingPieces::Clear() {
    pieces.clear();
    isFresh = true;
}

void FallingPieces::Follow(NEraseElement& piece) {
    if (!Contains(pieces, &piece)) pieces.push_back(&piece);
}

bool FallingPieces::HasNews() const { return isFresh || hasArrived || changes != flow.timeline.Changes(); }

bool FallingPieces::Tick() {
    auto& map = flow.eraseMap();
    const bool hasNews = HasNews(), hasChanged = isFresh || changes != flow.timeline.Changes();
    if (hasChanged || MayMatch() ||
        std::any_of(pieces.begin(), pieces.end(), [](const auto* e) { return Arrives(*e); }))
        FindLines(map);
    isFresh = hasArrived = false;
    changes = flow.timeline.Changes();

    const bool matchesAtOnce = MayMatch() && !flow.IsAiRun && !Outside::Instance().IsIntroRunning();
    const bool isMoving = matchesAtOnce ? MatchAndAdvance() : Advance();
    std::erase_if(pieces, [](const auto* e) { return !e->currentCell || IsDone(*e); });

    const std::vector<NEraseElement*>* moved = nullptr;
    if (hasNews || hasArrived || hasMoved || map.IsDropDue())
        moved = flow.DropOneSeg(isDropFinished);
    else
        map.PassDropTurn();
    hasMoved = moved;
    if (!moved) return isMoving || !isDropFinished;
    for (auto* element : *moved) {
        if (element->GetCommonValue(Key::FALLING_SPEED) < 1) element->SetCommonValue(Key::FALLING_SPEED, initSpeed);
        element->SetCommonValue(Key::FALLING, 1);
        element->SetCommonValue(Key::FALLING_LEN, NEraseDefine::CELL_SIZE);
        Follow(*element);
    }
    return true;
}

// One piece -------------------------------------------------------------------------------------------------------

bool FallingPieces::IsDone(const NEraseElement& piece) {
    return piece.GetCommonValue(Key::FALLING_LEN) <= 0 && !piece.GetCommonValue(Key::FALL_ENDED) &&
           !piece.dropInfo.hasMove();
}

// In this tick, so that others can match with it.
bool FallingPieces::Arrives(const NEraseElement& piece) {
    const int left = piece.GetCommonValue(Key::FALLING_LEN);
    return left > 0 ? left - piece.GetCommonValue(Key::FALLING_SPEED) < 1 : IsDone(piece);
}

// Whether it is still on its way.
bool FallingPieces::Advance(NEraseElement& piece) {
    piece.SetCommonValue(Key::FALL_ENDED, 0);
    const int left = piece.GetCommonValue(Key::FALLING_LEN), speed = piece.GetCommonValue(Key::FALLING_SPEED);
    if (left <= 0) return false;
    if (left - speed >= 1) {
        piece.SetCommonValue(Key::FALLING_LEN, left - speed);
        piece.SetCommonValue(Key::FALLING_SPEED, std::min(speed + acceleration, maxSpeed));
        return true;
    }
    piece.SetCommonValue(Key::FALLING_LEN, 0);
    for (int layer = static_cast<int>(piece.layer()); layer <= static_cast<int>(NElementLayer::OBJECT); ++layer)
        if (auto* landed = piece.currentCell->Get(static_cast<NElementLayer>(layer))) {
            landed->SetCommonValue(Key::FALLING, 0);
            landed->SetCommonValue(Key::FALL_ENDED, 1);
            landed->SetCommonValue(Key::FALLING_SPEED, initSpeed);
        }
    flow.eraseMap().PieceArrived();
    hasArrived = true;
    return false;
}

// All pieces ------------------------------------------------------------------------------------------------------

bool FallingPieces::Advance() {
    bool isMoving = false;
    for (auto* piece : pieces) {
        if (!piece->currentCell || piece->currentCell->GetDropControlElement() != piece)
            continue;  // falls with another
        isMoving |= piece->dropInfo.hasMove();
        isMoving |= Advance(*piece);
    }
    return isMoving;
}

// The order decides which piece a match starts from, and whether it sees one that arrives in this tick.
bool FallingPieces::MatchAndAdvance() {
    auto& map = flow.eraseMap();
    bool isMoving = false;
    for (int x = 0; x < map.width(); ++x)
        for (int y = 0; y < map.height(); ++y) {
            const auto* cell = map.GetCell(x, y);
            auto* piece = cell ? cell->GetDropControlElement() : nullptr;
            if (!piece) continue;
            if (piece->dropInfo.hasMove())
                isMoving = true;  // its view has not arrived
            else if (Contains(lineKeys, piece->matchKey()))
                flow.TryToAutoMatchPattern(*piece);
            isMoving |= Advance(*piece);
        }
    return isMoving;
}

// Every match holds three pieces in a line or four in a square. Most ticks have none, and then nobody need look
// further.
void FallingPieces::FindLines(const NEraseMap& map) {
    static std::vector<uint32_t> keys[3];  // of this column and the two before it; 0 matches nothing
    lineKeys.clear();
    const auto& area = map.currentSubArea();
    const size_t rows = area.height();
    for (auto& column : keys) column.assign(rows + 2, 0);
    for (int x = area.leftBottom.x; x < area.rightTop.x; ++x) {
        std::swap(keys[2], keys[1]);
        std::swap(keys[1], keys[0]);
        for (size_t y = 0; y < rows; ++y) {
            const auto* cell = map.GetCell(x, area.leftBottom.y + static_cast<int>(y));
            const auto* e = cell ? cell->Get(NElementLayer::OBJECT) : nullptr;
            const bool isFree = e && !cell->isFrozen() && (!e->GetCommonValue(Key::FALLING) || Arrives(*e)) &&
                                !e->IsNoRocketTargetMatching();
            const uint32_t key = isFree ? e->matchKey() : 0;
            const size_t at = y + 2;
            keys[0][at] = key;
            if (!key) continue;
            const bool continuesColumn = key == keys[0][at - 1], continuesRow = key == keys[1][at];
            if ((continuesColumn && key == keys[0][at - 2]) || (continuesRow && key == keys[2][at]) ||
                (continuesColumn && continuesRow && key == keys[1][at - 1]))
                if (!Contains(lineKeys, key)) lineKeys.push_back(key);
        }
    }
}
