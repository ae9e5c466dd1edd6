/*
 * Turns the game's events into calls of MivoTrackingWrapper. Fields first go through MakeParams,
 * which takes out the listed useless ones, and then travel as JSON text. Two event names are
 * changed on the way, and the end of a level is also reported by a call of its own.
 */
#include "analytics/NTrackingProviderMivoSdk.h"

#include "analytics/NBiDef.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "sdk/MivoTrackingWrapper.h"

JsonNode NTrackingProviderMivoSdk::MakeParams(const JsonNode& fields) {
    JsonNode params = Parsed(fields);
    for (const char* key : NBiDef::FIREBASE_USELESS_PARAMS) params.Remove(key);
    return params;
}

// The level that the player has reached by ending the one of the record; 0: it names none.
static int ReachedLevel(const JsonNode& fields) {
    const JsonNode& ended = fields["level"];
    int level = 0;
    if (!ended) return 0;
    if (ParseNumber(ended.RawText(), level)) return level + 1;
    LogError("end_level of a level that is no number: {0}", ended.Print());
    return 0;
}

void NTrackingProviderMivoSdk::LogEvent(const std::string& name, const JsonNode& fields) {
    std::string known = name == "booster_use" ? "use_item" : name;
    if (name == "end_level") {
        const int level = ReachedLevel(fields);
        // A record that ends level 12 is sent as "level13_achieved"; without a usable level the
        // name stays "end_level".
        if (level) known = Format("level{0}_achieved", level);
        MivoTrackingWrapper::TrackStandardLevelAchieved(level, "{}");
    }
    MivoTrackingWrapper::TrackEvent(known, MakeParams(fields).Print());
}

void NTrackingProviderMivoSdk::LogTutorialCompleted(bool success, const JsonNode& fields) {
    JsonNode params = MakeParams(fields);
    // A "success" that is already among the fields wins over the argument.
    if (!params.Has("success")) params.Add("success", success);
    MivoTrackingWrapper::TrackStandardTutorialComplete("", params.Print());
}
