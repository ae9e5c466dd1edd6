#pragma once

#include "match3/rules/NEraseMsgResponse.h"
#include "match3/rules/NPatternHelper.h"

class NEraseFlow;

// What obstacles send when they go, and the forecast of what a blast will reach.
namespace NPatternHelper {

// Which elements the messages and the specials that they set off will erase, and when. Marks those specials as
// triggered, so that each is forecast once.
std::span<const NEraseMsgResponse::PreEraseCellData> GetPreEraseDate(std::span<const NEraseMsg> msgs, NEraseFlow& flow,
                                                                     int depth = 0);
NEraseElement* CheckRuler(const NEraseElement& e, NEraseMap& map);  // the other piece of a ruler of two, or null

Messages TriggerButtonChain(const NEraseMap& map, const NEraseButtonChainElement& e, uint32_t baseDelay);
// These three put something on the ground: `cells` tells where. `ignoreMsg`: the group that destroyed the obstacle.
NEraseMsg EraseSpreadSandJar(const NEraseMap& map, NCoordinate center, Cells& cells, uint32_t ignoreMsg);
NEraseMsg ErasePurpleFlower(const NEraseMap& map, NCoordinate center, Cells& cells, uint32_t ignoreMsg);
NEraseMsg EraseBush(const NEraseMap& map, NCoordinate center, Cells& cells, uint32_t ignoreMsg,
                    std::span<NEraseElement* const>& replace);
Messages ErasePaw(const NEraseMap& map, NCoordinate center, uint32_t delay, uint32_t originId, bool hasJam);

}  // namespace NPatternHelper
