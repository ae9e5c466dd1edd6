#pragma once

#include <string>

#include "core/bus/NGameEvent.h"
#include "engine/base/Enum.h"

ENUM(UIINFO_MODE, pushDlg, popDlg)

// What the game tells developers, and what their tools tell it. Values are told by DebugSetValue.

struct DebugAdminResponce : NGameEventBase<DebugAdminResponce> {  // a server has carried out an order
    std::string cmd, resp;
};
struct LogExceptionInfo : NGameEventBase<LogExceptionInfo> {  // something went wrong, and the game did without it
    std::string m;                                            // what
    std::string s;                                            // where
};
struct DebugNormalTimeUpdated : NGameEventBase<DebugNormalTimeUpdated> {};  // the clock was set
struct DebugDummyUpdatePriority : NGameEventBase<DebugDummyUpdatePriority> {};
struct DebugLoadSpine : NGameEventBase<DebugLoadSpine> {  // the preview of skeletons is to show this
    std::string templatePath;
};

// A dialog was opened or closed.
struct DebugUIInfo : NGameEventBase<DebugUIInfo> {
    UIINFO_MODE uiInfoMode = UIINFO_MODE::pushDlg;
    std::string name;
};
