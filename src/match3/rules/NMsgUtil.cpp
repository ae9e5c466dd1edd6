#include "match3/rules/NMsgUtil.h"

#include "engine/base/Log.h"
#include "match3/rules/MsgHandlers.h"
#include "match3/rules/NEraseFlow.h"

using namespace NMsgUtil;

static Handler* HandlerOf(NElementGroup group) {
    switch (group) {
        case NElementGroup::NORMAL:
            return Normal;
        default:
            return nullptr;
    }
}

void NMsgUtil::SendMsg(NEraseElement& e, const NEraseMsg& msg, NEraseFlow& flow, NEraseMsgResponse& response) {
    const auto action = RuleTables::MsgAction(e.group(), msg.msg);
    if (action.empty() || action == "ignore" || !e.HandleMsg(msg.group_id)) return;
    if (auto* handler = HandlerOf(e.group())) handler(e, msg, flow, response);
}

void NMsgUtil::MsgPassed(NCoordinate, NEraseFlow&, NEraseMsgResponse&) {}
bool NMsgUtil::ShouldNotifyOtherLv(MsgName) { return false; }
bool NMsgUtil::ShouldNotifyNeighbor(MsgName) { return false; }
bool NMsgUtil::ShouldMsgPassed(MsgName) { return false; }
NEraseMap::MapRuler* NMsgUtil::GetRuler(const NEraseElement&, NEraseMap&) { return nullptr; }
