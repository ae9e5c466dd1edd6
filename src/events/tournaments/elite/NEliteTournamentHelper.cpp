/*
 * Answers questions about the elite tournament from three sources: the player's saved run, the
 * config tables, and two static values that the logic fills in. The table rows hang on each other:
 * the saved param id leads to the elite row, and that one to the rank list and to the line with
 * the needed version. Small marks in the device settings remember which bundle version has come
 * and whether new levels were announced.
 */
#include "events/tournaments/elite/NEliteTournamentHelper.h"

#include <algorithm>

#include "core/bus/NEventManager.h"
#include "engine/base/Log.h"
#include "engine/device/Settings.h"
#include "events/framework/ActivityEvents.h"
#include "events/framework/NEventHelper.h"
#include "events/tournaments/NTournamentHelper.h"
#include "resources/NResourceManagerEx.h"
#include "runtime/NGameRuntime.h"
#include "tables/EventTables.h"
#include "tables/LevelTables.h"
#include "tables/TournamentTables.h"
#include "userdata/NUserData.h"

// --- Where it stands ------------------------------------------------------------------------------------------------

NEliteTourData& NEliteTournamentHelper::EventData() { return NGameRuntime::UserData()->EliteTourData(); }

bool NEliteTournamentHelper::IsEventPause() {
    return EventData().Score() > 0 && EventData().State() == EventState::Wait;
}
bool NEliteTournamentHelper::IsEventSettling() {
    return EventData().State() == EventState::Close && EventData().SettlementId() > 0;
}
bool NEliteTournamentHelper::IsEventOpenButNeverShowStartDialog() {
    // The refresh is sent before the state is read, so that a run which is due can count as open
    // here.
    NEventManager::Instance()->Send(EventBase::RefreshEventState{.activityTag = ActivityTag});
    const auto event = NEventHelper::Instance().Find(ActivityTag);
    return IsEventRunning() && event && !event->WasPresented();
}

// --- The run opened last --------------------------------------------------------------------------------------------

TableRow<NTableAllPassTournament> NEliteTournamentHelper::EliteTourEntry() {
    return NTableManager::GetAllPassTournamentByID(EventData().EventParamId());
}
TableRow<NTableTournament> NEliteTournamentHelper::TournamentEntry() {
    const auto elite = EliteTourEntry();
    return elite ? NTableManager::GetTournamentByID(elite->TournamentId) : nullptr;
}

int NEliteTournamentHelper::GetRankHasReward() { return NTournamentHelper::GetRankHasReward(TournamentEntry()); }
// With 10 rewarded ranks, 1 to 10 pass; 0, -1 and 11 do not.
bool NEliteTournamentHelper::IsReachRewardRank(int rank) { return rank >= 1 && rank <= GetRankHasReward(); }

std::string NEliteTournamentHelper::BundleName() {
    const auto event = NTableManager::GetEventByID(EventData().EventId());
    return event ? event->ResName : "";
}

static constexpr const char* KeyEliteMinNativeVer = "Key_Elite_Min_Native_Ver";
static int KnownVersion() {
    constexpr int defaultMinNativeVer = 148;
    return Settings::GetInt(KeyEliteMinNativeVer, defaultMinNativeVer);
}
static int CurrentMinNativeVersion() {
    const auto elite = NEliteTournamentHelper::EliteTourEntry();
    const auto line = elite ? NTableManager::GetEliteLineByID(elite->EliteLineId) : nullptr;
    return line ? line->MinNativeVer : -1;
}

bool NEliteTournamentHelper::IsOtaBundleReady() {
    const std::string bundle = BundleName();
    if (bundle.empty()) return false;
    // With 148 known and 150 in the line's row, the latest files are demanded until
    // SaveMinNativeVersion stores 150; then the plain state is enough. A missing row gives -1,
    // which demands nothing.
    const bool needsLatest = KnownVersion() < CurrentMinNativeVersion();
    const auto status =
        needsLatest ? NResourceManagerEx::CheckAssetLatestStatus(bundle) : NResourceManagerEx::CheckAssetState(bundle);
    return status == NResourceStatus::BundleReady || status == NResourceStatus::None;
}
void NEliteTournamentHelper::SaveMinNativeVersion() {
    if (KnownVersion() < CurrentMinNativeVersion()) Settings::Set(KeyEliteMinNativeVer, CurrentMinNativeVersion());
}

// --- The main levels that are released ------------------------------------------------------------------------------

int NEliteTournamentHelper::GetMaxLevel() {
    return _maxLevelInfos ? _maxLevelInfos->GetMaxLevel(NGameRuntime::UserData()->abTestGroup()) : -1;
}

bool NEliteTournamentHelper::IsPassAll() {
    // Without an answer from the servers nobody counts as done, even with every level of the table
    // won.
    if (!_maxLevelInfos) return false;
    const auto levels = NTableManager::GetM3Level().entries();
    // The higher end counts: if the servers say 3000 and the table stops at 2950, a player at 2950
    // is not done.
    const int last = std::max(GetMaxLevel(), levels.empty() ? 0 : levels.back().Id);
    LogInfo("[NEliteTournamentLogic] IsPassAll max level:{0}", last);
    return NGameRuntime::UserData()->GetFinishedLevel() >= last;
}

// By run: 1 they are to be announced, 2 they were.
static std::string DelayKey(int run) { return "NEliteTour" + std::to_string(run); }

void NEliteTournamentHelper::DelayNewLevelOpen() {
    const std::string key = DelayKey(EventData().UniqueId());
    // A run that was announced already (2) must not fall back to 1, or the news would come again.
    if (Settings::GetInt(key) < 2) Settings::Set(key, 1);
}
bool NEliteTournamentHelper::IsNewLevelDelay() {
    // The mark was written under UniqueId and is looked up under CloseUniqueId, so it is found
    // once the marked run is the closed one. Asking uses it up: call this only when the dialog can
    // be shown.
    const std::string key = DelayKey(EventData().CloseUniqueId());
    if (Settings::GetInt(key) != 1) return false;
    Settings::Set(key, 2);
    return true;
}
