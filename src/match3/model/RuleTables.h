#pragma once

#include <string_view>

#include "match3/model/NEraseElement.h"

// What the two rule tables say about groups of elements: how a group answers a message, and what a swap of two
// groups does.
namespace RuleTables {

// "": the message passes by; "ignore": it stops here; "default": the group's own handler; else a named action.
std::string_view MsgAction(NElementGroup group, MsgName msg);
NEraseMsgHandleType MsgHandleType(const NEraseElement& element, MsgName msg, int color);

// What a message does beside reaching its receivers.
enum class MsgFlag { NOTIFY_OTHER_LEVEL, NOTIFY_NEIGHBOR, NOTIFY_MSG_PASSED };
bool HasFlag(MsgName msg, MsgFlag flag);

inline constexpr std::string_view DEFAULT_ACTION = "Default", ERASE_COLOR = "EraseColor";
std::string_view SwapAction(NElementGroup from, NElementGroup to);

}  // namespace RuleTables
