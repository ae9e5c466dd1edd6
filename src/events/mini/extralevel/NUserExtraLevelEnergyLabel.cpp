/*
 * Shows the energy of extra levels as a row of places, with a countdown while it is empty. Changes
 * of the stored energy lead to UpdateUi, which redraws the places and starts or stops a one-second
 * timer; a pause event makes it skip the next change. The timer reference also serves as the
 * memory that the row was empty at the last update.
 */
#include "events/mini/extralevel/NUserExtraLevelEnergyLabel.h"

#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "events/mini/extralevel/NExtraLevelHelper.h"
#include "ui/ResourceEvents.h"
#include "ui/SoundEvents.h"
#include "ui/counters/NUserEnergyComp.h"
#include "ui/rewards/NSimpleRewardBubble.h"
#include "userdata/UserDataProps.h"
#include "userdata/mini/NExtraLevelData.h"

DESCRIBE(NUserExtraLevelEnergyLabel) {
    FIELD(timeObj);
    FIELD(plusObj);
    FIELD(noEnergys);
    FIELD(timeText);
    FIELD(bubbleObj);
    HANDLER(OnClicked);
}
DESCRIBE(NUserExtraLevelEnergyTarget) {}

using Helper = NExtraLevelHelper;

void NUserExtraLevelEnergyLabel::OnStart() {
    Listen<UserResSyncPause>([this](const auto& event) {
        if (event.type == GetItemType()) _syncPause = true;
    });
    Listen<UserResSyncAnim>([this](const auto& event) {
        if (event.type == GetItemType() && event.notify) Send(UserResNotify::Create(GetItemType()));
    });
    Listen<UserDataProps::ExtraLevelEnergy>([this](const auto&) {
        // The exchange reads the pause and clears it in one step, so one pause swallows one
        // change: after a pause the first new value isn't drawn here, the second is.
        if (!std::exchange(_syncPause, false)) UpdateUi();
    });
    bubbleObj->SetDescription("TID_UI_FULL_EXTRA_ENERGY");
}

void NUserExtraLevelEnergyLabel::UpdateUi() {
    const bool isEmpty = Helper::IsEmptyEnergy();
    // A timer that still exists means that the row was empty until now. The sound thus marks the
    // step from none to some, and this test must come before StopSchedule, which clears the
    // reference.
    if (_loopedCallback && !isEmpty && sceneObject().IsActiveInHierarchy())
        Send(PlaySound::Create("extra_level_pencils"));
    // Stopping first leaves at most one timer running, even if several updates in a row find the
    // row empty.
    StopSchedule();
    SetNoEnergy(Helper::EventData().energy());
    timeObj->SetActive(isEmpty);
    plusObj->SetActive(isEmpty);
    if (!isEmpty) return;
    UpdateCountDownUi();
    _loopedCallback = &NTimerManager::Instance()->ScheduleTimedCallback(1, Bind(this, [this] {
                                                                            UpdateCountDownUi();
                                                                            return false;
                                                                        }));
}

void NUserExtraLevelEnergyLabel::SetNoEnergy(int curEnergy) {
    // Place i is empty when the energy doesn't exceed i: with 2 left of 3 places, 0 and 1 are full
    // and 2 is shown as empty.
    for (int i = 0; i < static_cast<int>(noEnergys.size()); ++i) noEnergys[i]->SetActive(curEnergy <= i);
}

void NUserExtraLevelEnergyLabel::UpdateCountDownUi() {
    timeText->SetText(NEnergyTimeFormatUtils::Duration(Helper::GetEnergyRecoveryFullCountDown()));
}

void NUserExtraLevelEnergyLabel::StopSchedule() {
    if (_loopedCallback) _loopedCallback->Stop();
    _loopedCallback = {};
}

// An event that is over comes before everything else, then an empty row leads to the energy
// dialog. The bubble that tells of full energy is left for the remaining case, and isn't shown
// again while it already carries this label's index.
void NUserExtraLevelEnergyLabel::OnClicked() {
    if (!Helper::IsEventRunning()) return Helper::ShowExpiredTips();
    if (Helper::IsEmptyEnergy()) return Helper::ShowEnergyDialog();
    if (bubbleObj->BubbleIndex == bubbleIndex) return;
    bubbleObj->Show();
    bubbleObj->BubbleIndex = bubbleIndex;
}
