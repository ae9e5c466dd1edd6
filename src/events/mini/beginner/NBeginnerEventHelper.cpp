#include "events/mini/beginner/NBeginnerEventHelper.h"

#include "core/time/NTimeUtils.h"
#include "engine/device/Settings.h"
#include "runtime/NGameRuntime.h"
#include "userdata/NUserData.h"

int NBeginnerEventHelper::GetBeginnerDayNum() {
    const DateTime created = NTimeUtils::TimeStampToLocalTime(NGameRuntime::UserData()->localDataCreationTime());
    const DateTime now = NTimeUtils::TimeStampToLocalTime(NTimeUtils::GetLocalNowTime());
    const int days = (NTimeUtils::ConvertRefreshKind(now) - created.Date()).Days();
    return std::max(days, 0) + 1 + Settings::GetInt(NTimeUtils::KEY_UTC_TIME_OFFSET_DAY);
}
