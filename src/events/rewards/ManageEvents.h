#pragma once

#include <string>

#include "core/bus/NGameEvent.h"

// The dialog that holds quests, album and achievements turns to another of its pages.
struct ChangeManageTab : NGameEventBaseNoDefaultCreate<ChangeManageTab> {
    std::string TabName;
};
struct MainManageDialogClose : NGameEventBase<MainManageDialogClose> {};
// Was granted, and flies to its counter once the dialog shows.
struct ManageDialogStoreReward : NGameEventBase<ManageDialogStoreReward> {
    int itemId = 0, count = 0;
};
