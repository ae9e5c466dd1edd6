#pragma once

#include <functional>
#include <optional>

#include "tables/Table.h"
#include "tables/TableList.h"

class Routine;
enum class NElementName : int;
enum class NLvTarget : int;

#define DECLARE_TABLE(Name, Key) struct NTable##Name;
ALL_TABLES(DECLARE_TABLE)
#undef DECLARE_TABLE

// Owns all configuration tables and finds their files for the player's A/B group; texts have one for each
// Localization::language. Include the header of the family that a table belongs to, such as ItemTables.h,
// and ask for its rows:
//
//     if (const auto chest = NTableManager::GetChestByID(id)) Show(chest->Title);
//     for (const auto& event : NTableManager::GetEvent().entries()) ...
//
// A table may come from the group's own folder, else from the folder of the group that table_config names.
// What cannot be found or read is logged, and the table keeps the rows that it has.
class NTableManager {
public:
#define DECLARE_GETTERS(Name, Key)          \
    static const NTable##Name& Get##Name(); \
    static TableRow<NTable##Name> Get##Name##ByID(Key id);
    ALL_TABLES(DECLARE_GETTERS)
#undef DECLARE_GETTERS

    // Start-up: first the redirects, then all tables, one a frame. When the routine ends all were tried, and the
    // start-up task is done, whatever could be read.
    static void LoadTableConfig(const std::string& root);
    static Routine AddLoadTableTasksCo(std::string root, int group, std::function<void(float)> onProgress);

    // Without a list of names all tables are loaded.
    using Names = std::optional<std::vector<std::string>>;
    static void ReloadTables(const std::string& root, int group, const Names& names = {});
    static Routine ReloadTablesCo(std::string root, int group, std::function<void()> onEnd, Names names);
    static void ReloadLocalizationTable(const std::string& root, int group, std::string_view name);

    // Throws an NTableException at a line that cannot be read. An unknown name does nothing.
    static void LoadOneTable(std::string_view name, std::string_view content);

    // The group whose folder stands in for that of an A/B group; throws for a group that does not exist.
    static int GetTableGroupByIndex(TableRow<NTableTableConfig> entry, int group);

    // In the order in which they are loaded. For tools and tests.
    static const std::vector<NTableInterface*>& All();
};
