/*
 * Shows the player's place on the race button and remembers in a device setting which place was
 * shown last. Changed race data leads to InitRank, the buttons coming in to RefreshRank, and the
 * end of the detail dialog to ShowRank. A smaller number is a better place, so a stored number
 * below the present one means that places were lost.
 */
#include "events/tournaments/race/NBeatLevelRaceButton.h"

#include "core/time/BehaviourExt.h"
#include "engine/device/Settings.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "events/tournaments/race/BeatLevelRaceEvents.h"
#include "events/tournaments/race/NBeatLevelRaceHelper.h"
#include "events/tournaments/race/RaceDialogs.h"
#include "home/main/MainButtonEvents.h"
#include "runtime/NGameRuntime.h"
#include "userdata/tournaments/NBeatLevelRaceData.h"

DESCRIBE(NBeatLevelRaceButton) {
    FIELD(level);
    FIELD(place);
    HANDLER(OnClick);
}

using Race = NBeatLevelRaceHelper;

static int Rank() { return Race::EventData().Rank(); }
static int LastRank() { return Settings::GetInt(Race::LastRankSetting, Rank()); }

std::string NBeatLevelRaceButton::ActivityTag() const { return Race::ActivityTag; }
bool NBeatLevelRaceButton::ShouldShowButton() const { return Race::ShouldShowRaceButton(); }
// The event is over, but the player still has a place that waits to be settled.
bool NBeatLevelRaceButton::IsEventSettling() const { return !Race::IsEventRunning() && Race::IsInRace(); }

void NBeatLevelRaceButton::OnStart() {
    NEventButtonOTA::OnStart();
    Listen<NotifyButtonShowUp>([this](const auto&) { RefreshRank(); });
    Listen<BeatLevelRaceEvents::MainDetailDialogEnd>([this](const auto&) { ShowRank(); });
    Listen<BeatLevelRaceEvents::RaceDataChange>([this](const auto&) { InitRank(); });
    InitRank();
}

// --- The player's place ---------------------------------------------------------------------------------------------

void NBeatLevelRaceButton::UpdateMarks() {
    place->SetActive(!NGameRuntime::Instance()->IsOffline() && Race::IsInRace() && IsBundleReady());
}

// A better place shows at once, a worse one when the buttons come in.
void NBeatLevelRaceButton::InitRank() {
    UpdateMarks();
    if (!place->IsActiveSelf()) return;
    // With 2 stored and 4 now, this keeps showing 2, and RefreshRank later counts 3 and 4. With 3
    // stored and 1 now, it shows 1 at once.
    const int shown = std::min(LastRank(), Rank());
    level->SetText(NumberText(shown));
    Settings::Set(Race::LastRankSetting, shown);
}

void NBeatLevelRaceButton::RefreshRank() {
    UpdateMarks();
    if (!place->IsActiveSelf()) return;
    LastRank() < Rank() ? PlayRankLowAnim(LastRank() + 1) : ShowRank();
}

void NBeatLevelRaceButton::ShowRank() {
    UpdateMarks();
    level->SetText(NumberText(Rank()));
    Settings::Set(Race::LastRankSetting, Rank());
}

// Each call shows one place and, after 0.8 seconds, calls itself for the next. The count stores
// the place just at its end, when the number has passed the real one: for place 4 that is the call
// with 5.
void NBeatLevelRaceButton::PlayRankLowAnim(int rank) {
    if (Rank() < rank) return Settings::Set(Race::LastRankSetting, Rank());
    PlayAnimation("Button_BeatLevelRace_low");
    BehaviourExt::Delay(*this, 0.25f, [this, rank] { level->SetText(NumberText(rank)); });
    BehaviourExt::Delay(*this, 0.8f, [this, rank] { PlayRankLowAnim(rank + 1); });
}

void NBeatLevelRaceButton::OnClick() { OpenRace(); }
