/*
 * Turns mails and push messages into JSON and back, for the servers and for the copy kept on the
 * device, and works out when a mail runs out. Reading is lenient: a missing part leaves a default,
 * and only a mail whose content isn't an object is reported as unusable. Keys and the way of
 * writing must match the reading, or saved mails lose fields.
 */
#include "events/rewards/mail/MailRecords.h"

#include <algorithm>

#include "core/records/JsonObject.h"
#include "core/text/GivenNames.h"
#include "core/time/NTimeUtils.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"

static int Number(const JsonNode& json, int otherwise = 0) { return static_cast<int>(json.Integer(otherwise)); }

void NJson::MailFromData::ReadJson(const JsonNode& json) {
    id = json["id"].Text();
    name = ShownName(json["name"].Text());
    img = json["img"].Text();
    iconId = Number(json["iconId"], -1);
}

JsonNode NJson::MailFromData::WriteJson() const {
    return JsonObject({
        {"id", id},
        {"name", name},
        {"img", img},
        {"iconId", iconId},
    });
}

void NJson::MailData::ReadJson(const JsonNode& json) {
    // A record may be read into twice; without this the rewards would pile up.
    rewards.clear();
    extra = json.IsObject() ? json["extra"] : JsonNode::Object();
    for (const JsonNode& reward : json["rewards"].Nodes())
        rewards.push_back({Number(reward["id"]), Number(reward["count"])});
}

JsonNode NJson::MailData::WriteJson() const {
    JsonNode json = JsonNode::Object();
    // Empty rewards are left out, whereas `extra` is written in any case.
    if (!rewards.empty()) {
        JsonNode list = JsonNode::Array();
        for (const MailDataReward& reward : rewards) {
            JsonNode item = JsonNode::Object();
            item.Add("id", reward.itemId);
            item.Add("count", reward.itemCount);
            list.Add(std::move(item));
        }
        json.Add("rewards", std::move(list));
    }
    json.Add("extra", extra);
    return json;
}

void NJson::MailContent::ReadJson(const JsonNode& json) {
    type = json["type"].Text();
    // Sender and data are created even if the JSON lacks them, so after reading they are always
    // set. Whether there are rewards must be asked of the list, as HasRewards does.
    from.emplace().ReadJson(json["from"]);
    message = json["message"].Text();
    message_id = json["message_id"].Text();
    message_params = json["message_params"];
    title = json["title"].Text();
    title_id = json["title_id"].Text();
    title_params = json["title_params"];
    data.emplace().ReadJson(json["data"]);
}

JsonNode NJson::MailContent::WriteJson() const {
    JsonNode json = JsonObject({{"type", type}});
    if (from) json.Add("from", from->WriteJson());
    json.Add("message", message);
    json.Add("message_id", message_id);
    json.Add("message_params", message_params);
    json.Add("title", title);
    json.Add("title_id", title_id);
    json.Add("title_params", title_params);
    if (data) json.Add("data", data->WriteJson());
    return json;
}

// The fields are filled in even when the result is false; the caller has to drop such a mail.
bool NJson::Mail::ReadJson(const JsonNode& json) {
    id = json["_id"].Text();
    content.ReadJson(json["content"]);
    to = json["to"].Text();
    createdTime = Number(json["created_time"]);
    expiredTime = Number(json["expired_time"]);
    return json["content"].IsObject();
}

JsonNode NJson::Mail::WriteJson() const {
    return JsonObject({
        {"_id", id},
        {"content", content.WriteJson()},
        {"to", to},
        {"created_time", createdTime},
        {"expired_time", expiredTime},
    });
}

// With an end at 1000 and the clock at 940 this gives 60, and from 1000 on 0. A mail that never
// runs out gives 0 as well, so the 0 alone doesn't mean that it is over.
int NJson::Mail::GetExpireCountDown() const { return std::max(expiredTime - NTimeUtils::StableServerTime(), 0); }

// The test of expiredTime keeps mails without an end from warning, as their countdown is 0. With a
// limit of 3600 seconds, 3600 left warns and 3601 doesn't.
bool NJson::Mail::IsMailExpireWarning() const {
    return HasRewards() && expiredTime > 0 && GetExpireCountDown() <= NGameRuntime::GameConfig()->MailExpireWarning;
}

void NJson::PushMessage::ReadJson(const JsonNode& json) {
    uid = json["uid"].Text();
    title = json["title"].Text();
    body = json["body"].Text();
}

JsonNode NJson::PushMessage::WriteJson() const { return JsonObject({{"uid", uid}, {"title", title}, {"body", body}}); }
