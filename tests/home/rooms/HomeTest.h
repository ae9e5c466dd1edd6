/*
 * Sets up a running home for tests: tables are loaded first, then the first house is asked for,
 * and only then does the logic start and enter it.
 */
#pragma once

#include "home/main/NGameHomeLogic.h"
#include "home/main/NMainDialog.h"
#include "home/rooms/NRoomView.h"
#include "tables/HomeTables.h"
#include "ui/GameDialogs.h"

// A new player at home, with the game's own tables.
struct HomeTest : GameDialogs {
    HomeTest() {
        NTableManager::ReloadTables("Tables", 0);
        user->ownedHouses().currentHouse();
        StartLogic<NGameHomeLogic>();
        logic = NGameRuntime::GetLogic<NGameHomeLogic>();
        logic->EnterHome();
        Wait(0.1);
    }
    Found<NRoomData> Room() const { return logic->GetRoomData(); }
    // Skips decorated groups, so it can be called again with a larger count. The count must not
    // exceed the room's groups.
    void Furnish(size_t count) const {
        for (size_t i = 0; i < count; ++i) {
            NFurnitureGroupData& group = *Room()->furnitureGroups()[i];
            if (group.decorated()) continue;
            group.unlock(false);
            group.decorate("");
            group.decorateWith(1, false, "");
        }
    }

    Ref<NGameHomeLogic> logic;
};
