#pragma once

#include <string>

#include "core/bus/NGameEvent.h"
#include "engine/base/Enum.h"

ENUM(UIINFO_MODE, pushDlg, popDlg)

// A dialog was opened or closed.
struct DebugUIInfo : NGameEventBase<DebugUIInfo> {
    UIINFO_MODE uiInfoMode = UIINFO_MODE::pushDlg;
    std::string name;
};
