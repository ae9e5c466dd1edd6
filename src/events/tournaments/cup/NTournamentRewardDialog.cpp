/*
 * Shows the contents of a chest, grants them as soon as the dialog is set up, and keeps a
 * countdown to the next contest up to date once a second. Init has to be called after the dialog
 * is pushed, since it does all of this.
 */
#include "events/tournaments/cup/NTournamentRewardDialog.h"

#include "core/text/TimeTextUtils.h"
#include "core/time/NTimerManager.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "events/framework/NActivityHelper.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"
#include "ui/rewards/RewardRow.h"
#include "userdata/queries/Events.h"

DESCRIBE(NTournamentRewardDialog) {
    FIELD(items);
    FIELD(notifyTxt);
}

SAMPLE(Main_Tournament_Reward_Dialog) {
    NUIManager::Instance()->PushDialog<NTournamentRewardDialog>(name)->Init(401, true);
}

void NTournamentRewardDialog::Init(int chestId, bool isFinalReward) {
    PlaySound("ui_tournament_reward");
    items->Show(NChestUtils::GenerateChestItems(chestId));
    items->Grant(NGameTableTools::EVENT_TYPE_TOURNAMENT);
    const std::function<bool()> showTime = Bind(this, [this, isFinalReward] {
        const int seconds = NActivityHelper::GetActivityStartCountdown(NGameTableTools::EVENT_TYPE_TOURNAMENT);
        // The label is for the final prize alone, and only while a start lies ahead: neither 0
        // seconds nor the value for never counts.
        notifyTxt->sceneObject().SetActive(isFinalReward && seconds > 0 && seconds < NActivityHelper::never);
        NLocalizeLabel::SetText(notifyTxt, "TID_CODE_TOURNAMENT_REWARD_FORESHOW",
                                GameUtils::DurationToHMSOrDayHourIfDayLessThan(
                                    seconds, 2, "TID_CODE_WEEKLY_CH_TIME_SHOW", "TID_CODE_TIME_MORE_THAN_ONE_DAY"));
        return false;
    });
    NTimerManager::ScheduleTimedCallback(sceneObject(), 1, showTime);
    // Called once directly, so that the label is right from the start and not only after a second.
    showTime();
}
