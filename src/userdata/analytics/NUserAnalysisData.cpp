/*
 * Keeps the current streak of launch days and the length of the first one. The caller picks
 * ConstLaunch or ResetConstLaunch; no dates are compared here.
 */
#include "userdata/analytics/NUserAnalysisData.h"

#include "core/time/NTimeUtils.h"
#include "userdata/NUserData.h"

DESCRIBE(NUserAnalysisData) {
    SAVED(_firstLaunchTime);
    SAVED(_firstConstLaunchDay);
    SAVED(_firstConstLaunchEnded);
    SAVED(_lastLaunchTime);
    SAVED(_constLaunchDay);
}

bool NUserAnalysisData::IsNewUser() const { return _userData.dataCreateVersion() > 60; }

void NUserAnalysisData::ConstLaunch() {
    const int now = NTimeUtils::GetUTCTimeStamp();
    // No earlier launch means day 1. This must be read before the time is overwritten below.
    _constLaunchDay = _lastLaunchTime < 1 ? 1 : _constLaunchDay + 1;
    _lastLaunchTime = now;
    if (!IsNewUser()) _firstConstLaunchEnded = true;
    if (!_firstConstLaunchEnded) {
        if (_firstLaunchTime < 1) {
            _firstLaunchTime = now;
            // Starts at 0 because the increment below makes it 1.
            _firstConstLaunchDay = 0;
        }
        ++_firstConstLaunchDay;
    }
    NotifyDataChange();
}

void NUserAnalysisData::ResetConstLaunch() {
    // Ends the first streak for good; its length and start time stay readable.
    _firstConstLaunchEnded = true;
    _constLaunchDay = 1;
    Store(_lastLaunchTime, NTimeUtils::GetUTCTimeStamp());
}
