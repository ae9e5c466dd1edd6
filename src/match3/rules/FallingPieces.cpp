/*
 * Moves the falling pieces tick by tick and finds out when landed ones may match. Tick first looks
 * for lines, then advances the pieces, matching on the way in a live game, and at last asks the
 * flow for the next drop step, whose pieces join the list. The state of a fall lives in the pieces
 * themselves: the length left, the speed, and a mark that stands for one tick after landing.
 */
#include "match3/rules/FallingPieces.h"

#include "match3/Outside.h"
#include "match3/model/NEraseDefine.h"
#include "match3/model/NPatternUtil.h"
#include "match3/rules/NEraseFlow.h"

using Key = NEraseElement::CommonIntKey;

// Over a length of 100 a piece goes 15, then 55, which leaves 30, and the third step of 95 lands
// it. Further steps would be 135 and then 170, as 175 is capped.
static constexpr int initSpeed = 15, acceleration = 40, maxSpeed = 170;  // board units in a tick

void FallingPieces::Clear() {
    const auto& map = flow.eraseMap();
    pieces.clear();
    pieces.reserve(static_cast<size_t>(map.width()) * map.height());
    lineKeys.reserve(NEraseDefine::normalElementNames.size());
    flow.timeline.NoteChange();
}

void FallingPieces::Follow(NEraseElement& piece) {
    // A second entry would advance the piece twice in one tick.
    if (!Contains(pieces, &piece)) pieces.push_back(&piece);
}

bool FallingPieces::HasNews() const { return hasArrived || changes != flow.timeline.Changes(); }

bool FallingPieces::Tick() {
    auto& map = flow.eraseMap();
    // Both are read before the lines below reset what they are made of.
    const bool hasNews = HasNews(), hasChanged = changes != flow.timeline.Changes();
    if (hasChanged || MayMatch() ||
        std::any_of(pieces.begin(), pieces.end(), [](const auto* e) { return Arrives(*e); }))
        FindLines(map);
    hasArrived = false;
    // Noted before matching and dropping, so a change that these make to the timeline is news for
    // the next tick.
    changes = flow.timeline.Changes();

    // In AI runs and during an introduction pieces only advance here, and the drop segment matches
    // once the board has come to rest.
    const bool matchesAtOnce = MayMatch() && !flow.IsAiRun && !Outside::Instance().IsIntroRunning();
    const bool isMoving = matchesAtOnce ? MatchAndAdvance() : Advance();
    // A piece that has just landed stays for one more tick, because Advance still has to clear its
    // FALL_ENDED.
    std::erase_if(pieces, [](const auto* e) { return !e->currentCell || IsDone(*e); });

    const std::vector<NEraseElement*>* moved = nullptr;
    if (hasNews || hasArrived || hasMoved || map.IsDropDue())
        moved = flow.DropOneSeg(isDropFinished);
    else
        map.PassDropTurn();
    hasMoved = moved;
    // isDropFinished keeps the answer of the last drop step, since ticks without one do not ask
    // again.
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

bool FallingPieces::Arrives(const NEraseElement& piece) {
    const int left = piece.GetCommonValue(Key::FALLING_LEN);
    // With 30 left and a speed of 95 it arrives, with 85 left and 55 it does not. At zero it
    // counts once the landing tick is over and its view has caught up.
    return left > 0 ? left - piece.GetCommonValue(Key::FALLING_SPEED) < 1 : IsDone(piece);
}

// Whether it is still on its way.
bool FallingPieces::Advance(NEraseElement& piece) {
    piece.SetCommonValue(Key::FALL_ENDED, 0);
    const int left = piece.GetCommonValue(Key::FALLING_LEN), speed = piece.GetCommonValue(Key::FALLING_SPEED);
    if (left <= 0) return false;
    // The same bound as in Arrives: FindLines relies on it to foresee the landings of this tick.
    if (left - speed >= 1) {
        piece.SetCommonValue(Key::FALLING_LEN, left - speed);
        piece.SetCommonValue(Key::FALLING_SPEED, std::min(speed + acceleration, maxSpeed));
        return true;
    }
    piece.SetCommonValue(Key::FALLING_LEN, 0);
    // What lies between the piece's layer and the object layer has fallen along without steps of
    // its own, so it lands here too.
    for (auto* landed : piece.currentCell->Elements(piece.layer(), NElementLayer::OBJECT))
        if (landed) {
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
            // Its own step comes after the attempt to match, so pieces in earlier cells have
            // already moved in this tick and later ones have not.
            isMoving |= Advance(*piece);
        }
    return isMoving;
}

// Whether a piece lies there that could be matched in this tick.
static bool IsFree(const NEraseMap& map, NCoordinate co) {
    const auto* piece = map.GetElement(co, NElementLayer::OBJECT);
    return piece && (!piece->GetCommonValue(Key::FALLING) || FallingPieces::Arrives(*piece)) &&
           !piece->IsNoRocketTargetMatching();
}

// Every match holds three pieces in a line or four in a square. Most ticks have none, and then nobody need look
// further.
void FallingPieces::FindLines(const NEraseMap& map) {
    lineKeys.clear();
    if (!NPatternUtil::MayMatch(map)) return;
    // Keys lie in one flat array: at[1] is the cell to the right, at[up] the one above. The second
    // cell is read only when the first has the same key.
    const auto up = map.matchStride();
    map.ForEachCell(map.currentSubArea(), [&, up](NCoordinate co) {
        const auto* at = map.MatchKey(co);
        const uint32_t key = *at;
        const bool hasRight = key == at[1], hasUp = key == at[up];
        if (!key || (!hasRight && !hasUp)) return;
        const auto areFree = [&](std::initializer_list<NCoordinate> others) {
            return IsFree(map, co) &&
                   std::all_of(others.begin(), others.end(), [&](NCoordinate way) { return IsFree(map, co + way); });
        };
        // Looking right and up is enough, as a line is found from its left or lower end and a
        // square from its lower left corner.
        if (((hasRight && key == at[2] && areFree({{1, 0}, {2, 0}})) ||
             (hasUp && key == at[2 * up] && areFree({{0, 1}, {0, 2}})) ||
             (hasRight && hasUp && key == at[up + 1] && areFree({{1, 0}, {0, 1}, {1, 1}}))) &&
            !Contains(lineKeys, key))
            lineKeys.push_back(key);
    });
}
