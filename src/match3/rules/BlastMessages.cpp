#include "match3/rules/BlastMessages.h"

using namespace NPatternHelper;

LineBlast NPatternHelper::EraseH(const NEraseMap&, NCoordinate, const LineOptions&) { return {}; }
LineBlast NPatternHelper::EraseV(const NEraseMap&, NCoordinate, const LineOptions&) { return {}; }
Messages NPatternHelper::EraseBomb(const NEraseMap&, NCoordinate, Cells, bool, uint32_t) { return {}; }
Messages NPatternHelper::EraseSuperBomb(const NEraseMap&, NCoordinate, Cells, bool, uint32_t) { return {}; }
Messages NPatternHelper::EraseThreeLine(const NEraseMap&, NCoordinate, Cells&, uint32_t) { return {}; }
Messages NPatternHelper::CreateJamThreeLine(const NEraseMap&, NCoordinate, bool) { return {}; }
Messages NPatternHelper::EraseFullScreen(const NEraseMap&, Cells, NCoordinate, uint32_t, uint32_t) { return {}; }
Messages NPatternHelper::CreateJamFullScreen(const NEraseMap&, Cells, NCoordinate, bool, uint32_t) { return {}; }
ColorBlast NPatternHelper::EraseColor(const NEraseMap&, NEraseElement&, NEraseElement&, bool, uint32_t) { return {}; }
ColorBlast NPatternHelper::MagicTurnSpecial(MsgName, const NEraseFlow&, NEraseElement&, NEraseElement&, bool,
                                            uint32_t) {
    return {};
}
Messages NPatternHelper::EraseSquare(const NEraseMap&, NCoordinate, Cells&, uint32_t, uint32_t) { return {}; }
Messages NPatternHelper::EraseSquareSquare(const NEraseMap&, NEraseElement&, Cells&, uint32_t, uint32_t) { return {}; }
Messages NPatternHelper::CreateJamArea(const NEraseMap&, NCoordinate, uint32_t, Cells, bool) { return {}; }
NEraseMsg NPatternHelper::EraseSquareSquare_SingleCell(const NEraseMap&, NCoordinate, uint32_t, uint32_t) { return {}; }
NEraseMsg NPatternHelper::SquareCombPattern(const NEraseMap&, NCoordinate, MsgName, uint32_t, uint32_t) { return {}; }
