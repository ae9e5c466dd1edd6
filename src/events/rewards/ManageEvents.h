#pragma once

#include <string>

#include "core/bus/NGameEvent.h"

// The dialog that holds quests, album and achievements turns to another of its pages.
struct ChangeManageTab : NGameEventBaseNoDefaultCreate<ChangeManageTab> {
    std::string TabName;
};
struct OpenManageDialog : NGameEventBase<OpenManageDialog> {
    std::string TabName;
};
struct MainManageDialogClose : NGameEventBase<MainManageDialogClose> {};
