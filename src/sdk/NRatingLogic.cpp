/*
 * Decides when a player is asked to rate the game, opens the dialog for it and remembers the
 * outcome. registerEvents subscribes to the events and then restores the fields from Settings. A
 * TryRateIt passes through IsTimeToAsk to Ask, while the player's answer comes back later as a
 * RateIt or DontRateIt event. Build numbers and times are kept both in a field and under a
 * Settings key, and the two have to change together, or the rules would differ after a restart.
 */
#include "sdk/NRatingLogic.h"

#include "core/bus/NEventManager.h"
#include "core/time/NTimeUtils.h"
#include "engine/base/Json.h"
#include "engine/device/Settings.h"
#include "runtime/NGameConfig.h"
#include "runtime/NGameRuntime.h"
#include "sdk/RateDialogs.h"
#include "sdk/SocialEvents.h"
#include "tables/ConfigTables.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"

DESCRIBE(NRatingLogic) {}

// What is stored on devices hangs on these keys: under a changed key the old answers are no longer
// found. Of this first one just the presence counts, not the value.
static constexpr const char* askedNewUser = "nrl.new.user.rating.done";
static constexpr const char* askedVersion = "nrl.rating.version";
static constexpr const char* ownedVersions = "nrl.owned.versions";
static constexpr const char* refusedAt = "nrl.dont.rate.it.timestamp";
static constexpr const char* ratedVersion = "nrl.rated.version";
static constexpr const char* ratedAt = "nrl.rate.success.timestamp";

static void Note(DateTime& field, const char* key, const DateTime& time) {
    field = time;
    NTimeUtils::SaveDateTime(key, time);
}
static void Note(int& field, const char* key, int value) {
    field = value;
    Settings::Set(key, value);
}

// `never`: the answer where there is no such time.
static bool HasPassed(const DateTime& since, int seconds, bool never) {
    // An empty time can't be subtracted in any useful way, so the caller says what it means.
    // Otherwise 700 s since the event pass a wait of 600 s, and exactly 600 s do as well.
    if (since == DateTime()) return never;
    return NTimeUtils::TotalSeconds(NTimeUtils::GetLocalStableDateTime()) - NTimeUtils::TotalSeconds(since) >= seconds;
}

void NRatingLogic::registerEvents() {
    Listen(&NRatingLogic::OnTryRateIt);
    // The build counts as rated as soon as this event arrives. Nothing here learns what the player
    // then does in the store.
    Listen<RateIt>([this](const auto&) {
        Note(_ratedVersion, ratedVersion, NGameConfig::BuildNumber);
        Note(_rateSuccessTimestamp, ratedAt, NTimeUtils::GetLocalStableDateTime());
        NGameRuntime::RateApp();
    });
    Listen<DontRateIt>(
        [this](const auto&) { Note(_dontRateItTimestamp, refusedAt, NTimeUtils::GetLocalStableDateTime()); });
    // These two skip IsTimeToAsk. onClose is given twice so that the sender hears back whether the
    // dialog is closed or never opens.
    Listen<PopUpRateBDialog>([this](const auto& event) { Ask("Main_Rate_B_Dialog", event.onClose, event.onClose); });
    Listen<PopUpRateCDialog>([this](const auto& event) { Ask("Main_Rate_C_Dialog", event.onClose, event.onClose); });
    Listen<DumpRateInfo>([this](const auto& event) { Dump(event.cmd); });
    Load();
}

void NRatingLogic::Load() {
    _isNewUser = !Settings::Has(askedNewUser);
    _ratingVersion = Settings::GetInt(askedVersion, INVALID_RATING_VERSION);
    for (const JsonNode& build : JsonNode::Parse(Settings::GetText(ownedVersions)))
        _ownedBuildNumbers.insert(static_cast<int>(build.Integer()));
    // Has to follow the reading of the list: with an empty set each start would look like a new
    // build, drop the refusal and overwrite the list. With 10 and 11 stored and build 12 running,
    // the list becomes 10, 11, 12.
    OwnBuild(NGameConfig::BuildNumber);
    _dontRateItTimestamp = NTimeUtils::LoadDateTime(refusedAt, {});
    _ratedVersion = Settings::GetInt(ratedVersion, INVALID_RATED_VERSION);
    _rateSuccessTimestamp = NTimeUtils::LoadDateTime(ratedAt, {});
}

// With a new build a refusal is forgotten.
void NRatingLogic::OwnBuild(int build) {
    // For a known build nothing is written, and a refusal stays in force.
    if (!_ownedBuildNumbers.insert(build).second) return;
    Settings::Delete(refusedAt);
    _dontRateItTimestamp = {};
    JsonNode builds = JsonNode::Array();
    for (const int number : _ownedBuildNumbers) builds.Add(number);
    Settings::Set(ownedVersions, builds.Print());
}

bool NRatingLogic::IsTimeToAsk() const {
    const auto config = NGameRuntime::GameConfig();
    // The first question depends on the level alone. A new player below it who has never refused
    // gets no from the rest: isUpdated is false, and so is HasPassed for the missing refusal.
    if (_isNewUser && NGameRuntime::UserData()->GetLevel() >= config->FirstRateLevel) return true;
    // Holds once per build: Ask notes the build when its dialog opens, which ends this state until
    // the next update.
    const bool isUpdated = !_isNewUser && _ownedBuildNumbers.size() > 1 && _ratingVersion != NGameConfig::BuildNumber;
    // isUpdated also serves as the answer for a missing refusal. After an update the player may be
    // asked without one; within the same build only a refusal that is RateUsCd seconds old brings
    // the question back. A recent rating holds off both.
    return (isUpdated || _ratedVersion != NGameConfig::BuildNumber) &&
           HasPassed(_dontRateItTimestamp, config->RateUsCd, isUpdated) &&
           HasPassed(_rateSuccessTimestamp, config->RateSuccessCd, true);
}

void NRatingLogic::OnTryRateIt(const TryRateIt& event) {
    if (!IsTimeToAsk()) {
        if (event.onFail) event.onFail();
        return;
    }
    // A rating of any earlier build counts here, whereas IsTimeToAsk compares with the running
    // one.
    const bool hasRated = _ratedVersion != INVALID_RATED_VERSION;
    const char* dialog = NGameRuntime::Instance()->Audit() ? "Main_Rate_B_Dialog"
                         : hasRated                        ? "Main_Rate_C_Dialog"
                                                           : "Main_Rate_A_Dialog";
    Ask(dialog, event.onSuccess, event.onFail);
    // The exchange makes this a single write, at the first question.
    if (std::exchange(_isNewUser, false)) Settings::Set(askedNewUser, 1);
}

void NRatingLogic::Ask(const std::string& dialog, std::function<void()> onClose, std::function<void()> onFail) {
    // The build is noted only if the dialog did open, so a failed attempt doesn't use up the
    // question for this build.
    if (const auto question = NUIManager::Instance()->PushDialog<RateDialog>(dialog)) {
        question->Init(std::move(onClose));
        Note(_ratingVersion, askedVersion, NGameConfig::BuildNumber);
    } else if (onFail) {
        onFail();
    }
}

void NRatingLogic::Dump(const std::string& cmd) {
    const auto [name, number] = [&] {
        // "asts:500" gives the name "asts" and 500. Without a colon the whole text is the name and
        // the number is 0.
        const size_t colon = cmd.find(':');
        int value = 0;
        if (colon != cmd.npos) ParseNumber(std::string_view(cmd).substr(colon + 1), value);
        return std::pair(cmd.substr(0, colon), value);
    }();
    // Makes an event look older instead of shortening the wait: 600 s into a wait of 1000 s,
    // "asts:500" leaves 1100 s passed. A time that is empty stays empty.
    const auto goBack = [seconds = number](DateTime& field, const char* key) {
        if (field != DateTime()) Note(field, key, field.AddSeconds(-seconds));
    };
    if (name == "drv") Settings::Delete(ratedVersion), _ratedVersion = INVALID_RATED_VERSION;
    if (name == "driv") Settings::Delete(askedVersion), _ratingVersion = INVALID_RATING_VERSION;
    if (name == "asts") goBack(_rateSuccessTimestamp, ratedAt);
    if (name == "adts") goBack(_dontRateItTimestamp, refusedAt);
    // With a number other than the running build this imitates an update: two builds are owned,
    // and the last question seems to belong to another one.
    if (name == "anv") OwnBuild(number), _ratingVersion = number;

    const auto config = NGameRuntime::GameConfig();
    std::string report = "\n===- Rating Information -===";
    const auto tell = [&report](const char* what, const auto& value) { report += Format("\n\t{0}: {1}", what, value); };
    const auto tellTime = [&](const char* what, const DateTime& since, int wait) {
        if (since == DateTime()) return;
        const auto now = NTimeUtils::GetLocalStableDateTime();
        tell(what, Format("{0} of {1} s", NTimeUtils::TotalSeconds(now) - NTimeUtils::TotalSeconds(since), wait));
    };
    tell("new player", _isNewUser);
    tell("several builds", _ownedBuildNumbers.size() > 1);
    tell("level", NGameRuntime::UserData()->GetLevel());
    tell("first asked at", +config->FirstRateLevel);
    tell("asked in", _ratingVersion);
    tell("rated", _ratedVersion);
    tell("this build", NGameConfig::BuildNumber);
    tellTime("refused since", _dontRateItTimestamp, config->RateUsCd);
    tellTime("rated since", _rateSuccessTimestamp, config->RateSuccessCd);
    report += "\n===- The End -===";
    LogInfo("{0}", report);
    DEBUG_INFO("the rate-us info as below", report);
}
