#pragma once

#include "match3/model/NEraseMap.h"
#include "match3/model/RuleTables.h"
#include "match3/rules/NEraseMsgResponse.h"

class NEraseFlow;

// Delivers messages to elements, as the table "m3_msg" says for their group (RuleTables answers what it says). The
// handlers stand in MsgHandlers.h.
namespace NMsgUtil {

// Runs the element's handler, unless the element has answered the message's group before or is still cooling down.
void SendMsg(NEraseElement& e, const NEraseMsg& msg, NEraseFlow& flow, NEraseMsgResponse& response);
// A message went by where nothing answers: some obstacles stir.
void MsgPassed(NCoordinate co, NEraseFlow& flow, NEraseMsgResponse& response);

// Whether a message also tells the other layers of the cell, the neighbours, and those that it only passes.
bool ShouldNotifyOtherLv(MsgName msg);
bool ShouldNotifyNeighbor(MsgName msg);
bool ShouldMsgPassed(MsgName msg);

NEraseMap::MapRuler* GetRuler(const NEraseElement& e, NEraseMap& map);  // that covers its cell, or null

}  // namespace NMsgUtil
