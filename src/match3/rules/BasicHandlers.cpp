#include "match3/model/NEraseConfig.h"
#include "match3/rules/MsgHandlers.h"
#include "match3/rules/NEraseFlow.h"

void NMsgUtil::Normal(NEraseElement& e, const NEraseMsg&, NEraseFlow&, NEraseMsgResponse& response) {
    response.Erase(e).AddScore("normal").BlockCell(e.coordinate, NEraseConfig::segConfig().Normal_Element_Erase_Seg);
}
void NMsgUtil::Line_H(NEraseElement&, const NEraseMsg&, NEraseFlow&, NEraseMsgResponse&) {}
void NMsgUtil::Line_V(NEraseElement&, const NEraseMsg&, NEraseFlow&, NEraseMsgResponse&) {}
void NMsgUtil::Bomb(NEraseElement&, const NEraseMsg&, NEraseFlow&, NEraseMsgResponse&) {}
void NMsgUtil::Square_Erase(NEraseElement&, const NEraseMsg&, NEraseFlow&, NEraseMsgResponse&) {}
void NMsgUtil::Square_Erase_With_Rocket_Number(NEraseElement&, const NEraseMsg&, NEraseFlow&, NEraseMsgResponse&, int) {
}
