/*
 * Shows the player's energy as a number, a heart and a time. The number goes through the Sync of
 * the base label, so it holds still and counts up with flying rewards. UpdateUi draws the rest
 * from the energy data, after each energy event and twice a second, but leaves it alone while the
 * label waits for a reward. The time formats at the end serve this label and can be called by
 * others.
 */
#include "ui/counters/NUserEnergyComp.h"

#include <algorithm>

#include "core/time/NTimeUtils.h"
#include "core/time/NTimerManager.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "match3/levels/LevelEvents.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "ui/dialogs/NUIManager.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/EnergyData.h"
#include "userdata/NUserData.h"
#include "userdata/UserDataProps.h"

DESCRIBE(NUserEnergyComp) {
    FIELD(limitedHeartGo);
    FIELD(unlimitedHeartGo);
    FIELD(energyCurValue);
    OPTIONAL_FIELD(plus);
    FIELD(cdValue);
    FIELD(fullEnergyBar);
    FIELD(isShowPlus);
    HANDLER(OnClicked);
}
DESCRIBE(NUnlimitedEnergyComp) {
    FIELD(target);
    FIELD(activeWhenUnlimited);
}

static const EnergyData& Energy() { return NGameRuntime::UserData()->energyData(); }

// The label has to be set before the first Sync, because the base class writes the number into it.
void NUserEnergyComp::OnStart() {
    label = energyCurValue;
    Init();
    Listen<UserDataProps::Energy>([this](const auto&) { OnEnergy(); });
    if (_initValue) Sync(*_initValue);
    Listen(&NUserEnergyComp::OnImportantElements);
    // The countdown moves, and unlimited energy runs out, with the clock and not with an event, so
    // the display is also drawn on a timer.
    NTimerManager::Repeat(*this, 0.5f, [this] { UpdateUi(); });
}

// Unlimited energy flies here too.
void NUserEnergyComp::Init() {
    // The base listens for ordinary energy only. The two listeners below let a reward of unlimited
    // energy hold and release the same label.
    NUserResLabel::Init();
    Listen<UserResSyncPause>([this](const auto& event) {
        if (event.type == ItemType::UNLIMITED_ENERGY) OnSyncPause();
    });
    Listen<UserResSyncAnim>([this](const auto& event) {
        if (event.type == ItemType::UNLIMITED_ENERGY) OnSyncAnim(event);
    });
}

void NUserEnergyComp::OnEnergy() {
    // Sync goes first because it decides whether the label still waits. If it swallows this
    // change, UpdateUi returns early and the heart stays as old as the number; if it shows the
    // change, the heart follows at once.
    Sync(Energy().curValue());
    UpdateUi();
}

void NUserEnergyComp::OnImportantElements(const ShowOrHideImportantElementsMask& event) {
    // The plus is the opposite of the event: it goes while the important elements show. Events
    // that do not concern the plus are ignored.
    if (!event.isPlusFollow) return;
    isShowPlus = !event.isShow;
    UpdateUi();
}

void NUserEnergyComp::UpdateUi() {
    if (IsWaiting()) return;
    const bool isUnlimited = Energy().hasUnlimitedEnergy(), isFull = Energy().hasFullEnergy();
    // Only energy above the maximum lights the bar; exactly the maximum does not.
    fullEnergyBar->SetActive(Energy().curValue() > Energy().MaxEnergy());
    limitedHeartGo->SetActive(!isUnlimited);
    unlimitedHeartGo->SetActive(isUnlimited);
    energyCurValue->sceneObject().SetActive(!isUnlimited);
    if (plus) plus->SetActive(!isFull && !isUnlimited && isShowPlus);
    // One text serves three states, and the order decides: unlimited beats full, and only energy
    // that is neither counts down to the next point.
    if (isUnlimited) return NEnergyTimeFormatUtils::UpdateUnlimitedRemainTime(cdValue);
    if (!isFull) return NEnergyTimeFormatUtils::UpdateHeartCdTime(cdValue);
    NLocalizeLabel::SetText(cdValue, "TID_UI_ENERGY_FULL_RES");
    if (const auto details = NUIManager::Instance()->FindDialogByName("Main_Energy_Details_Dailog")) details->OnClose();
}

void NUserEnergyComp::OnClicked() { Send<ShowEnergyDialog>(); }

void NUnlimitedEnergyComp::OnStart() {
    Listen<UserDataProps::Energy>([this](const auto&) {
        // The object is on when the state equals the flag, so one class serves both "only while
        // unlimited" and "only while not".
        if (target) target->SetActive(Energy().hasUnlimitedEnergy() == activeWhenUnlimited);
    });
}

// Times -------------------------------------------------------------------------------------------------------------

std::string NEnergyTimeFormatUtils::Duration(long long seconds) {
    seconds = std::max(seconds, 0LL);
    const long long minutes = seconds / 60;
    // From 6000 minutes on, the seconds are dropped to make room for a third digit of hours. Days
    // are not split off: 90061 seconds are 1501 minutes and read 25 : 01 : 01.
    return minutes > 5999 ? Format("{0:000} : {1:00}", minutes / 60, minutes % 60)
                          : Format("{0:00} : {1:00} : {2:00}", minutes / 60, minutes % 60, seconds % 60);
}
void NEnergyTimeFormatUtils::UpdateUnlimitedRemainTime(Ref<Text> text) {
    if (text) text->SetText(Duration(Energy().unlimitedEnergyRemainingTime()));
}

void NEnergyTimeFormatUtils::UpdateHeartCdTime(Ref<Text> text) {
    if (!text) return;
    const long long end = Energy().cdStart() + NGameRuntime::GameConfig()->PerEnergyRecoverCd;
    // A point that is due but not yet booked reads 00 : 00 instead of a negative time. Minutes are
    // not turned into hours: 3700 seconds read 61 : 40.
    const long long seconds = std::max(end - NTimeUtils::GetLocalStableTime(), 0LL);
    text->SetText(Format("{0:00} : {1:00}", seconds / 60, seconds % 60));
}
