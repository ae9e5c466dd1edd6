#include "events/mini/snackbar/NSnackBarHelper.h"

#include "engine/base/Log.h"
#include "runtime/NGameRuntime.h"
#include "tables/EventTables.h"
#include "tables/MiniEventTables.h"
#include "userdata/NUserData.h"
#include "userdata/mini/NSnackBarEventData.h"

TableRow<NTableSnackBar> NSnackBarHelper::SnackBarCfg() {
    const auto event = NTableManager::GetEventByID(NGameRuntime::UserData()->SnackBarData().EventId());
    int id;
    if (event && ParseLooseNumber(event->EventParam, id)) return NTableManager::GetSnackBarByID(id);
    LogInfo(event ? "[NSnackBarHelper] error CurrentEvent.EventParam not a int!"
                  : "[NSnackBarHelper] error CurrentEvent == null!");
    return {};
}
