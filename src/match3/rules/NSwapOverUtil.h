#pragma once

#include "match3/rules/NEraseMsgResponse.h"

class NEraseFlow;

// Decides what a swap does, as the table "m3_swap" says for the two groups (RuleTables::SwapAction).
namespace NSwapOverUtil {

// The elements have changed places: `from` was dragged and stands where `to` was. `patterns` are the matches that this
// makes. The response's swap type tells whether the swap stands.
void DoSwap(NEraseElement& from, NEraseElement& to, Messages patterns, NEraseFlow& flow, NEraseMsgResponse& response);

}  // namespace NSwapOverUtil
