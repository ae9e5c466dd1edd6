#include "userdata/queries/LevelIntros.h"

#include "runtime/NGameRuntime.h"
#include "tables/LevelTables.h"

// Where a group's levels stand in the series of the rows. A save may name a group that this version does not know yet:
// it has the tables of group 0.
static int PlaceOf(int abTestGroup) {
    const auto& table = NTableManager::GetLevelIntro();
    const int column = table.ColumnOf("GROUP_" + NumberText(abTestGroup));
    return column < 0 ? 0 : column - table.ColumnOf("GROUP_0");
}

// The first introduction at that level for which the condition holds.
template <class Condition>
static TableRow<NTableLevelIntro> FindIntro(int level, int abTestGroup, Condition condition) {
    const int place = PlaceOf(abTestGroup);
    for (const auto& intro : NTableManager::GetLevelIntro().entries())
        if (intro.GetGroupByIndex(place) == level && condition(intro)) return intro;
    return {};
}

int NGameTableTools::GetLevelForLevelIntro(TableRow<NTableLevelIntro> entry, int abTestGroup) {
    return entry->GetGroupByIndex(PlaceOf(abTestGroup));
}

bool NGameTableTools::HasInM3LevelIntro(int level) {
    return static_cast<bool>(
        FindIntro(level, NGameRuntime::CurrentABTestGroup(), [](const auto& intro) { return intro.IsPreIntro == 0; }));
}

TableRow<NTableLevelIntro> NGameTableTools::GetLevelIntro(int level, bool inGame) {
    return GetLevelIntro(level, inGame, NGameRuntime::CurrentABTestGroup());
}

TableRow<NTableLevelIntro> NGameTableTools::GetLevelIntro(int level, bool inGame, int abTestGroup) {
    return FindIntro(level, abTestGroup,
                     [&](const auto& intro) { return intro.IsExtra == 0 && intro.IsPreIntro == (inGame ? 0 : 1); });
}

TableRow<NTableLevelIntro> NGameTableTools::GetExtraLevelIntro(int level) {
    return FindIntro(level, NGameRuntime::CurrentABTestGroup(),
                     [](const auto& intro) { return intro.IsExtra == 1 && intro.IsPreIntro == 0; });
}
