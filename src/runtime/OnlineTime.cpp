/*
 * Sums up play time in periods, sends them as events when there is a network and keeps them in the
 * settings when there is none. Begin must have run before Add, CheckDateChange or Report, as these
 * work on the last period and Load may leave none.
 */
#include "runtime/OnlineTime.h"

#include "analytics/StartRecords.h"
#include "core/bus/NEventManager.h"
#include "core/time/NTimeUtils.h"
#include "engine/device/Settings.h"
#include "engine/web/Network.h"

// "begin,seconds,seconds;" for each.
void OnlineTime::Load() {
    periods.clear();
    const std::string text = Settings::GetText(key);
    for (const std::string_view part : Split(text, ';')) {
        const auto fields = Split(part, ',');
        Period period;
        period.begin = NTimeUtils::ParseDateTimeText(fields[0], {});
        // A part with a missing field, an unreadable date or a bad number is dropped, and the
        // others are still loaded.
        const bool isWhole = fields.size() == 3 && period.begin != DateTime() &&
                             ParseNumber(fields[1], period.m3Time) && ParseNumber(fields[2], period.otherTime);
        if (isWhole) periods.push_back(period);
    }
}

void OnlineTime::Save() const {
    std::string text;
    for (const Period& each : periods)
        text += Format("{0},{1},{2};", NTimeUtils::DateTimeText(each.begin), NumberText(each.m3Time),
                       NumberText(each.otherTime));
    Settings::Set(key, text);
}

void OnlineTime::Begin() { periods.push_back({NTimeUtils::GetLocalStableDateTime()}); }

void OnlineTime::Add(float seconds, bool isInLevel) {
    (isInLevel ? periods.back().m3Time : periods.back().otherTime) += seconds;
    sinceReport += seconds;
}

void OnlineTime::CheckDateChange() {
    if (periods.back().begin.Date() == NTimeUtils::GetLocalStableDateTime().Date()) return;
    Report("zero_oclock");
    Begin();
}

void OnlineTime::Report(const std::string& reason) {
    // Reset even without a network, so IsDue waits for another 120 seconds before the next try.
    sinceReport = 0;
    if (Network::Reachability() == NetworkReachability::None) return Save();
    // The current period goes on with its old begin and no seconds. After a change of date, Begin
    // adds the new day's period behind it, and the empty one is left out of the next report.
    const auto reported = std::exchange(periods, {{periods.back().begin}});
    Settings::Set(key, "");
    for (const Period& each : reported) {
        // Fractions are cut: 12.9 and 0.8 seconds are sent as 12 and 0, while 0.6 and 0.7 send
        // nothing.
        const int inLevels = static_cast<int>(each.m3Time), elsewhere = static_cast<int>(each.otherTime);
        if (inLevels + elsewhere >= 1)
            NEventManager::Instance()->Send(SaveOnlineTime{.time = each.begin,
                                                           .m3Time = static_cast<float>(inLevels),
                                                           .otherTime = static_cast<float>(elsewhere),
                                                           .reason = reason});
    }
}
