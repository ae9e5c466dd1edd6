#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/bus/NGameEvent.h"

// The tables of another A/B group, or newer ones, are in place: whoever keeps rows looks them up again.
struct GroupTableReloaded : NGameEventBase<GroupTableReloaded> {};

// Questions that combine tables with the player's save. Each topic has its own header in this folder. What is worth
// remembering is kept in a TableCache, which forgets it when tables are loaded anew.
namespace NGameTableTools {

// The tables that differ between two A/B groups; -1 stands for no old group.
std::vector<std::string> GetReloadTableList(int oldGroup, int newGroup);

void ReloadTables(const std::string& root, int oldGroup, int newGroup);
// One table a frame; queries in between see old and new ones.
void ReloadTablesAsync(const std::string& root, int oldGroup, int newGroup, std::function<void()> callback = {});

}  // namespace NGameTableTools
