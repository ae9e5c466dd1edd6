#include "events/battlepass/NBattlePassHelper.h"

#include "runtime/NGameRuntime.h"
#include "runtime/NPrivilegeManager.h"
#include "tables/ConfigTables.h"

bool NBattlePassHelper::IsBattlePassSupport() {
    return NPrivilegeManager::HasPrivilege(NAccountPrivilege::OpenBattlePass) ||
           NGameRuntime::Feature()->IsBattlePassOpen == 1;
}
