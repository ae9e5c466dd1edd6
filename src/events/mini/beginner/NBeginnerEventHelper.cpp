#include "events/mini/beginner/NBeginnerEventHelper.h"

#include "core/time/NTimeUtils.h"
#include "engine/base/ClassInfo.h"
#include "engine/device/Settings.h"
#include "runtime/NGameRuntime.h"
#include "userdata/NUserData.h"
#include "userdata/mini/NBeginnerEventData.h"
#include "userdata/queries/Events.h"

bool NBeginnerEventHelper::isBeginnerEventFinished() {
    // Without the module that runs the series nobody would ever end it.
    return !ClassInfo::Find("NBeginnerEventLogic") || !NGameTableTools::IsSupportBeginnerEvent() ||
           NGameRuntime::UserData()->beginnerEventData().Finished();
}

int NBeginnerEventHelper::GetBeginnerDayNum() {
    const DateTime created = NTimeUtils::TimeStampToLocalTime(NGameRuntime::UserData()->localDataCreationTime());
    const DateTime now = NTimeUtils::TimeStampToLocalTime(NTimeUtils::GetLocalNowTime());
    const int days = (NTimeUtils::ConvertRefreshKind(now) - created.Date()).Days();
    return std::max(days, 0) + 1 + Settings::GetInt(NTimeUtils::KEY_UTC_TIME_OFFSET_DAY);
}
