#include "match3/rules/ObstacleMessages.h"

std::span<const NEraseMsgResponse::PreEraseCellData> NPatternHelper::GetPreEraseDate(std::span<const NEraseMsg>,
                                                                                     NEraseFlow&, int) {
    return {};
}
NEraseElement* NPatternHelper::CheckRuler(const NEraseElement&, const NEraseMap&) { return nullptr; }
Messages NPatternHelper::TriggerButtonChain(const NEraseMap&, const NEraseButtonChainElement&, uint32_t) { return {}; }
NEraseMsg NPatternHelper::EraseSpreadSandJar(const NEraseMap&, NCoordinate, Cells&, uint32_t) { return {}; }
NEraseMsg NPatternHelper::ErasePurpleFlower(const NEraseMap&, NCoordinate, Cells&, uint32_t) { return {}; }
NEraseMsg NPatternHelper::EraseBush(const NEraseMap&, NCoordinate, Cells&, uint32_t, std::span<NEraseElement* const>&) {
    return {};
}
Messages NPatternHelper::ErasePaw(const NEraseMap&, NCoordinate, uint32_t, uint32_t, bool) { return {}; }
