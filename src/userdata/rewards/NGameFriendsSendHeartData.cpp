/*
 * Limits the hearts per friend and game day, with counts that are valid only for the stored date.
 * Call load before sendHeart, which otherwise starts from nothing and overwrites the counts on the
 * device.
 */
#include "userdata/rewards/NGameFriendsSendHeartData.h"

#include "core/time/NTimeUtils.h"
#include "engine/base/Json.h"
#include "engine/device/Settings.h"

static std::string Today() { return NTimeUtils::GetNormalRefreshTime().ToText().substr(0, 10); }

bool NGameFriendsSendHeartData::canSendHeart(std::string_view friendFbUserId, int maxTimes) const {
    // Counts of another day are taken as 0 here but stay in place; sendHeart clears them.
    return (date == Today() ? sentTimes.Get(friendFbUserId) : 0) < maxTimes;
}

void NGameFriendsSendHeartData::sendHeart(std::string_view friendFbUserId) {
    if (const std::string today = Today(); date != today) {
        date = today;
        sentTimes.Clear();
    }
    ++sentTimes[friendFbUserId];
    save();
}

void NGameFriendsSendHeartData::save() const {
    JsonNode counts = JsonNode::Object();
    for (const auto& [friendId, count] : sentTimes) counts.Add(friendId, count);
    Settings::Set(KEY_DATE, date);
    Settings::Set(KEY_SENT_TIMES, counts.Print());
}

void NGameFriendsSendHeartData::load() {
    date = Settings::GetText(KEY_DATE);
    // Friends from an earlier load would otherwise remain among the counts.
    sentTimes.Clear();
    const JsonNode counts = JsonNode::Parse(Settings::GetText(KEY_SENT_TIMES));
    for (int i = 0; i < counts.Count(); ++i) sentTimes.Set(counts.Keys()[i], static_cast<int>(counts[i].Integer()));
}
