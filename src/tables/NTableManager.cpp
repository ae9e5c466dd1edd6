/*
 * Keeps one object per config table and fills it with rows parsed from text files picked by the
 * player's A/B group. LoadTableConfig has to come first, because its rows tell which other group's
 * folder serves a table that the player's own group lacks. The loads and reloads find their file
 * through Files, while LoadOneTable is handed the text; both end in Fill. Tables are refilled in
 * place, either all at once or by a routine spread over frames.
 */
#include "tables/NTableManager.h"

#include <algorithm>

#include "core/text/Localization.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Package.h"
#include "engine/base/Log.h"
#include "engine/base/ProcessState.h"
#include "engine/scene/Routine.h"
#include "tables/BattlePassTables.h"
#include "tables/ConfigTables.h"
#include "tables/EventTables.h"
#include "tables/ExploreTables.h"
#include "tables/HomeTables.h"
#include "tables/ItemTables.h"
#include "tables/LevelTables.h"
#include "tables/M3Tables.h"
#include "tables/MainTables.h"
#include "tables/MiniEventTables.h"
#include "tables/PlayerTables.h"
#include "tables/RewardTables.h"
#include "tables/ShopTables.h"
#include "tables/StoryTables.h"
#include "tables/TextTables.h"
#include "tables/TournamentTables.h"

namespace {

// ALL_TABLES makes both the members and the list of their addresses, so its order is also the
// order of loading.
struct Tables {
#define MEMBER(Name, Key) NTable##Name table##Name;
    ALL_TABLES(MEMBER)
#undef MEMBER

#define ADDRESS(Name, Key) &table##Name,
    const std::vector<NTableInterface*> all{ALL_TABLES(ADDRESS)};
#undef ADDRESS
};

Tables& Instance() {
    static Tables& tables = *new Tables;  // never destroyed: rows may be read until the very end
    return tables;
}

void Fill(NTableInterface& table, std::string_view content) {
    static bool isKnownToReset = false;
    if (!isKnownToReset) {
        isKnownToReset = true;
        // Registered with the first fill, not at start. The handler lowers the flag, so the first
        // fill after a reset registers again.
        ProcessState::OnReset([] {
            for (auto* each : Instance().all) each->Clear();
            isKnownToReset = false;
        });
    }
    table.LoadTable(content);
}

// Where the tables of one A/B group lie.
class Files {
public:
    Files(std::string root, int group) : root(std::move(root)), group(group) {
        // Looked up once, in the table config as it is now; RedirectOf relies on it to keep
        // GetTableGroupByIndex from throwing.
        isKnownGroup = Instance().tableTableConfig.ColumnOf("GROUP_" + NumberText(group)) >= 0;
        if (!isKnownGroup) LogError("TableManager: there is no A/B group {0}, group 0 stands in for it", group);
    }

    // False when there is no file. In the place of a downloaded one that cannot be read to its end that of the package
    // serves; where it is the same, or there is none, its rows up to there do.
    bool Load(NTableInterface& table) const {
        const auto text = Find(table, Assets::Text);
        if (!text) return false;
        if (Read(table, *text)) return true;
        const auto own = Find(table, PackagedText);
        // Compares the contents: equal text would only fail at the same line again.
        if (own && own != text) Read(table, *own);
        return true;
    }

    // Tells which group's files serve the player.
    void LogRedirect(const NTableInterface& table) const {
        const char* name = table.GetInstanceFile();
        if (NTableManager::GetTableConfigByID(name))
            LogInfo("TableManager AddLoadTableTasksCo {0} tableConfig groupId:{1} redirectGroupId:{2}", name, group,
                    RedirectOf(table));
        else
            LogInfo("TableManager AddLoadTableTasksCo {0} tableConfig is null", name);
    }

private:
    static bool Read(NTableInterface& table, const std::string& text) {
        try {
            Fill(table, text);
            return true;
        } catch (const NTableException& error) {
            Log::Exception(error, Format("{0}, line {1}", table.GetInstanceFile(), error.line));
            return false;
        }
    }

    // The group whose folder stands in for the player's; 0 when the config has no row for the
    // table or no column for the group.
    int RedirectOf(const NTableInterface& table) const {
        const auto row = NTableManager::GetTableConfigByID(table.GetInstanceFile());
        return row && isKnownGroup ? NTableManager::GetTableGroupByIndex(row, group) : 0;
    }

    template <class TextOf>
    std::optional<std::string> Find(const NTableInterface& table, const TextOf& textOf) const {
        // Texts have one file for each language.
        const std::string suffix =
            &table == &Instance().tableString ? "_" + ToLower(Localization::language) : std::string();
        // The player's own folder wins over the redirect, and in each the plain name over the
        // Android one. For group 12 redirected to 3, "item" is tried as 12/item_12,
        // 12/item_android_12, 3/item_3, 3/item_android_3.
        for (int folder : {group, RedirectOf(table)}) {
            for (const char* platform : {"", "_android"}) {
                auto text =
                    textOf(Format("{0}/{1}/{2}{3}{4}_{1}", root, folder, table.GetInstanceFile(), platform, suffix));
                if (text) return text;
            }
        }
        return {};
    }

    std::string root;
    int group;
    bool isKnownGroup;
};

void LogMissing(std::string_view name) { LogError("Table not found: {0}", name); }

// Unset names mean all tables; a list that is set but empty means none.
bool Has(const NTableManager::Names& names, const NTableInterface& table) {
    return !names || std::find(names->begin(), names->end(), table.GetInstanceFile()) != names->end();
}

NTableInterface* TableOfName(std::string_view name) {
    const auto& all = Instance().all;
    const auto found =
        std::find_if(all.begin(), all.end(), [&](auto* each) { return each->GetInstanceFile() == name; });
    return found == all.end() ? nullptr : *found;
}

// Makes overlapping runs of ReloadTablesCo take turns; the other ways of loading do not look at
// it.
bool isReloadingAsync = false;

}  // namespace

#define DEFINE_GETTERS(Name, Key)                                                     \
    const NTable##Name& NTableManager::Get##Name() { return Instance().table##Name; } \
    TableRow<NTable##Name> NTableManager::Get##Name##ByID(Key id) { return Instance().table##Name.GetEntryByID(id); }
ALL_TABLES(DEFINE_GETTERS)
#undef DEFINE_GETTERS

const std::vector<NTableInterface*>& NTableManager::All() { return Instance().all; }

void NTableManager::LoadTableConfig(const std::string& root) {
    // Always that of group 0. The player's group may have its own, which replaces it in its turn.
    if (!Files(root, 0).Load(Instance().tableTableConfig)) LogMissing("table_config_0");
}

// The parameters are taken by value since the routine outlives the call. A table without a file
// keeps the rows it had.
Routine NTableManager::AddLoadTableTasksCo(std::string root, int group, std::function<void(float)> onProgress) {
    LogInfo("TableManager tableConfig entries count:{0}", GetTableConfig().entries().size());
    const Files files(std::move(root), group);
    int tried = 0;
    for (auto* table : All()) {
        files.LogRedirect(*table);
        if (files.Load(*table))
            co_await NextFrame();
        else
            LogMissing(table->GetInstanceFile());
        // Missing tables count too, so the progress still ends at 1.
        if (onProgress) onProgress(static_cast<float>(++tried) / static_cast<float>(All().size()));
    }
}

// Does all the work within the call, without waiting for a running ReloadTablesCo.
void NTableManager::ReloadTables(const std::string& root, int group, const Names& names) {
    const Files files(root, group);
    for (auto* table : All())
        if (Has(names, *table) && !files.Load(*table)) LogMissing(table->GetInstanceFile());
}

Routine NTableManager::ReloadTablesCo(std::string root, int group, std::function<void()> onEnd, Names names) {
    co_await Until([] { return !isReloadingAsync; });
    {
        // Also lowered when the routine is stopped half-way.
        struct Flag {
            Flag() { isReloadingAsync = true; }
            ~Flag() { isReloadingAsync = false; }
        } flag;
        // Made only after the wait, so the group is checked against the config that the previous
        // reload left.
        const Files files(std::move(root), group);
        for (auto* table : All()) {
            if (!Has(names, *table)) continue;
            if (!files.Load(*table)) LogMissing(table->GetInstanceFile());
            co_await NextFrame();
        }
    }
    // Outside the block, so the flag is already down and onEnd may start another reload. Not
    // reached when the routine is stopped.
    if (onEnd) onEnd();
}

void NTableManager::ReloadLocalizationTable(const std::string& root, int group, std::string_view name) {
    if (auto* table = TableOfName(name)) Files(root, group).Load(*table);
}

// Unlike in Files::Read, an NTableException from the content reaches the caller here. Unknown
// names are ignored.
void NTableManager::LoadOneTable(std::string_view name, std::string_view content) {
    if (auto* table = TableOfName(name)) Fill(*table, content);
}

// The entry must not be null.
int NTableManager::GetTableGroupByIndex(TableRow<NTableTableConfig> entry, int group) {
    const int column = GetTableConfig().ColumnOf("GROUP_" + NumberText(group));
    if (column < 0) throw std::out_of_range(Format("there is no A/B group {0}", group));
    // The index is a position among the group columns, not the group's number: with GROUP_0 in
    // column 2 and GROUP_10001 in column 85 it is 83.
    return entry->GetGroupByIndex(column - GetTableConfig().ColumnOf("GROUP_0"));
}
