/*
 * Works out which tables need loading when the A/B group changes, by comparing the group that
 * serves each table before and after, and hands the names to NTableManager at once or as a
 * routine.
 */
#include "userdata/queries/TableReload.h"

#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"

// The group whose file serves a table. A save may name a group that this version does not know yet.
static int RedirectOf(TableRow<NTableTableConfig> table, int group) {
    const bool isKnown = NTableManager::GetTableConfig().ColumnOf("GROUP_" + NumberText(group)) >= 0;
    return isKnown ? NTableManager::GetTableGroupByIndex(table, group) : 0;
}

std::vector<std::string> NGameTableTools::GetReloadTableList(int oldGroup, int newGroup) {
    std::vector<std::string> names;
    // If groups 2 and 5 both use the file of group 0 for a table, nothing changes and it is left
    // out. With no old group, only tables redirected to -1 are.
    for (const auto& table : NTableManager::GetTableConfig().entries())
        if (oldGroup == -1 ? RedirectOf(table, newGroup) != -1
                           : RedirectOf(table, oldGroup) != RedirectOf(table, newGroup))
            names.push_back(table.Id);
    // These three are loaded whatever the comparison says.
    names.insert(names.end(), {"game_config", "feature", "change_group_config"});
    return names;
}

void NGameTableTools::ReloadTables(const std::string& root, int oldGroup, int newGroup) {
    NTableManager::ReloadTables(root, newGroup, GetReloadTableList(oldGroup, newGroup));
}

void NGameTableTools::ReloadTablesAsync(const std::string& root, int oldGroup, int newGroup,
                                        std::function<void()> callback) {
    NGameRuntime::Instance()->StartRoutine(
        NTableManager::ReloadTablesCo(root, newGroup, std::move(callback), GetReloadTableList(oldGroup, newGroup)));
}
