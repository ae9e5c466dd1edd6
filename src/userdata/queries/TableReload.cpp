#include "userdata/queries/TableReload.h"

#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"

std::vector<std::string> NGameTableTools::GetReloadTableList(int oldGroup, int newGroup) {
    std::vector<std::string> names;
    for (const auto& table : NTableManager::GetTableConfig().entries()) {
        const int from = oldGroup == -1 ? -1 : NTableManager::GetTableGroupByIndex(table, oldGroup);
        if (from != NTableManager::GetTableGroupByIndex(table, newGroup)) names.push_back(table.Id);
    }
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
