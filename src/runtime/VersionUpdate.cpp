/*
 * Turns the state of the game into the request for an update and the reply into plain fields. Both
 * work on JSON alone; sending and showing are left to the callers.
 */
#include "runtime/VersionUpdate.h"

#include "core/records/JsonObject.h"
#include "core/text/Localization.h"
#include "engine/base/Text.h"
#include "runtime/NGameConfig.h"
#include "runtime/NGameRuntime.h"
#include "userdata/queries/Levels.h"
#include "userdata/queries/RoomProgress.h"

JsonNode VersionUpdateRequest::WriteJson() {
    const auto flag = [](bool value) { return value ? "1" : "0"; };
    JsonNode params = JsonObject({
        {"platform", "ANDROID"},
        {"group", NumberText(NGameRuntime::CurrentABTestGroup())},
        {"native_version", NumberText(NGameConfig::NativeVersion)},
        {"is_end_level", flag(NGameTableTools::IfPassEndLevel())},
        {"is_last_room", flag(NGameTableTools::IfLastRoomFinish())},
        {"is_last_event_room", flag(NGameTableTools::IfLastEventRoomFinish())},
    });
    return JsonObject({{"language", ToLower(Localization::language)}, {"params", params}});
}

bool VersionUpdateContent::ReadJson(const JsonNode& json) {
    err_code = json["err_code"].RawText();
    version_update_title = json["version_update_title"].Text();
    // The text carries a backslash and an "n" as two characters, which become one real line break.
    version_update_content = Replaced(json["version_update_content"].Text(), "\\n", "\n");
    // Emptied first, so that reading twice does not add up the rewards.
    update_rewards.clear();
    for (const JsonNode& each : json["update_rewards"].Nodes()) {
        reward read;
        // An incomplete reward is left out and does not spoil the rest of the answer.
        if (!each["id"] || !each["count"]) continue;
        ParseNumber(each["id"].RawText(), read.id);
        ParseNumber(each["count"].RawText(), read.count);
        update_rewards.push_back(read);
    }
    const std::string& type = json["update_type"].RawText();
    int number = 0;
    // The type may come by name or by number. A number is looked up before the cast, so none
    // outside the enum gets in. When this fails, the texts and rewards above have been filled all
    // the same.
    if (ParseExact(type, update_type)) return true;
    if (!ParseNumber(type, number) || !TextsOf<UpdateType>().Find(number)) return false;
    update_type = static_cast<UpdateType>(number);
    return true;
}
