#include "events/mini/beginner/NNewBeginnerEventHelper.h"

#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/EventTables.h"
#include "userdata/NUserData.h"
#include "userdata/framework/NCalenderData.h"

bool NNewBeginnerEventHelper::IsFeatureEnabled() {
    return NGameRuntime::Feature()->NewBeginnerEventIsOpen == 1 && NTableManager::GetEventByID(BeatLevelId) &&
           NTableManager::GetEventByID(ConstantWinId);
}

bool NNewBeginnerEventHelper::IsRunning() {
    return static_cast<bool>(NGameRuntime::UserData()->calenderData().GetRunningEvent(BeatLevelId));
}

bool NNewBeginnerEventHelper::ReachOpenLevel(int eventId, int levelId) {
    const auto event = IsNewBeginner(eventId) ? NTableManager::GetEventByID(eventId) : nullptr;
    return event && levelId >= event->Level;
}
