/*
 * Answers when the two first events may begin, when they end and whether they are over. Both share
 * one end time in the user data; 0 there means that neither has begun.
 */
#include "events/mini/beginner/NNewBeginnerEventHelper.h"

#include "core/time/NTimeUtils.h"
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

int NNewBeginnerEventHelper::CalculateEndTime() {
    const DateTime end = NTimeUtils::GetServerUTCTime().AddDays(2);
    // Rounds up to the next refresh hour. If that were 8, a start on Monday at 6:00 would end on
    // Wednesday at 8:00, and one at 10:00 on Thursday at 8:00.
    const DateTime day = end.Hour() >= NTimeUtils::REFRESH_HOUR_UTC ? end.Date().AddDays(1) : end.Date();
    return NTimeUtils::UtcDateTimeToTimeStamp(day.AddHours(NTimeUtils::REFRESH_HOUR_UTC));
}

int NNewBeginnerEventHelper::EndCountdown() {
    return NGameRuntime::UserData()->NewBeginnerEventEndTime() -
           NTimeUtils::UtcDateTimeToTimeStamp(NTimeUtils::GetServerUTCTime());
}

bool NNewBeginnerEventHelper::IsFinished() {
    // The stored time is tested first because the countdown is negative before the start, too.
    return !IsFeatureEnabled() || (NGameRuntime::UserData()->NewBeginnerEventEndTime() > 0 && EndCountdown() < 0);
}
