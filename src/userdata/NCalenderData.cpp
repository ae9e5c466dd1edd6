/*
 * Turns calendar events into JSON and back, accepting the older form of their dates, and lists the
 * saved fields of the calendar.
 */
#include "userdata/NCalenderData.h"

#include "core/NTimeUtils.h"
#include "core/TimeTextUtils.h"

JsonNode CalenderEvent::ToJson() const {
    JsonNode json = JsonNode::Object();
    json.Add("event", eventId);
    json.Add("type", type);
    json.Add("start", startTime);
    json.Add("end", endTime);
    json.Add("stableEnd", stableEndTime);
    json.Add("silent", silent);
    json.Add("bisent", bisent);
    if (period) json.Add("period", *period);
    return json;
}

// Old saves hold dates, such as 20240229.
static int ReadDate(long long number) {
    // The biggest number of eight digits. Timestamps in seconds passed it in 1973, so 20240229 is
    // converted and 1709182800 is taken as it is.
    constexpr int lastDate = 99999999;
    return number > lastDate ? number : NTimeUtils::UtcDateTimeToTimeStamp(GameUtils::ConvertStampToDateTime(number));
}

bool CalenderEvent::FromJson(const JsonNode& json) {
    eventId = json["event"].Integer();
    type = json["type"].Integer();
    startTime = ReadDate(json["start"].Integer());
    endTime = ReadDate(json["end"].Integer());
    stableEndTime = json["stableEnd"].Integer();
    silent = json["silent"].Bool();
    // Without the key the start counts as reported, so it isn't taken for one still to be sent.
    bisent = json["bisent"].Bool(true);
    period = json.Has("period") ? std::optional(json["period"].Text()) : std::nullopt;
    // These four keys are required; type, silent, bisent and period may be missing. The fields are
    // already overwritten when this returns false.
    return json.IsObject() && json.Has("event") && json.Has("start") && json.Has("end") && json.Has("stableEnd");
}

DESCRIBE(NCalenderData) {
    SAVED(_runningCalenderEvents);
    SAVED(_silentEvents);
    SAVED(_silentTypes);
}
