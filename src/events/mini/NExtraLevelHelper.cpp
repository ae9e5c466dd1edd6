/*
 * Finds the extra levels of the event that the save names. The answers all go through
 * ExtraLevelEntry, and without a row they are null, 0 or -1.
 */
#include "events/mini/NExtraLevelHelper.h"

#include "runtime/NGameRuntime.h"
#include "tables/EventTables.h"
#include "tables/MiniEventTables.h"
#include "userdata/NExtraLevelData.h"
#include "userdata/NUserData.h"

static const NExtraLevelData& Data() { return NGameRuntime::UserData()->ExtraLevelData(); }

TableRow<NTableExtraLevel> NExtraLevelHelper::ExtraLevelEntry() {
    const auto event = NTableManager::GetEventByID(Data().EventId());
    int id;
    // The id has no value until the parse succeeds, so the order of these conditions keeps it from
    // being read too early.
    return event && ParseLooseNumber(event->EventParam, id) ? NTableManager::GetExtraLevelByID(id) : nullptr;
}

int NExtraLevelHelper::MaxLevelNum() { return ExtraLevelEntry() ? NTableExtraLevel::Entry::M3IdCount : 0; }

int NExtraLevelHelper::MaxEnergy() {
    const auto row = ExtraLevelEntry();
    return row ? row->MaxEnergy : 0;
}

int NExtraLevelHelper::GetLevelId() {
    const auto row = ExtraLevelEntry();
    return row ? row->GetM3IdByIndex(Data().LevelIndex()) : -1;
}
