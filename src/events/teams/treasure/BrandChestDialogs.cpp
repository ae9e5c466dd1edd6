/*
 * Announces a run of the team chest and later shows how it ended. The begin dialog picks its text
 * and its next step by whether the player still needs a team. The reward dialog starts from what
 * the save knows; if that is not enough it asks NBrandTreasureLogic and waits, and both ways meet
 * in ShowResult. A reward is granted as it is shown, and closing the dialog refreshes the event,
 * since the run may have been settled meanwhile.
 */
#include "events/teams/treasure/BrandChestDialogs.h"

#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "events/framework/ActivityEvents.h"
#include "events/teams/BrandEvents.h"
#include "events/teams/treasure/BrandChestSample.h"
#include "events/teams/treasure/NBrandTreasureHelper.h"
#include "runtime/TextUtils.h"
#include "tables/EventTables.h"
#include "ui/language/NLocalizeLabel.h"
#include "ui/rewards/RewardRow.h"

DESCRIBE(NMainBrandChestBeginDialog) {
    FIELD(descText);
    FIELD(btnText);
    HANDLER(OnClick);
}
DESCRIBE(NMainBrandChestHelpDialog) {}
DESCRIBE(NMainBrandChestRewardDialog) {
    FIELD(partner);
    FIELD(full);
    FIELD(unFinish);
    FIELD(waiting);
    FIELD(desc);
    FIELD(btnDesc);
}

SAMPLE(Main_Brand_Chest_Begin_Dialog) { OpenBrandChestSample(name, 0); }
SAMPLE(Main_Brand_Chest_Help_Dialog) { OpenBrandChestSample(name, 268); }
SAMPLE(Main_Brand_Chest_Reward_Dialog) { OpenBrandChestSample(name, 300); }
SAMPLE(Main_Brand_Chest_Reward_Dialog, closed) { OpenBrandChestSample(name, 120); }

using Chest = NBrandTreasureHelper;

// --- It begins ----------------------------------------------------------------------------------------------------

void NMainBrandChestBeginDialog::OnStart() {
    NBaseEventStartDialog::OnStart();
    // The run can close while its announcement is still open; the tag keeps the closing of other
    // events from taking this dialog down.
    Listen<EventBase::UpdateState>([this](const auto& event) {
        if (event.activityTag == ActivityTag() && event.State == EventState::Close) OnClose();
    });
    const auto event = Logic().EventRow();
    if (!event) return;
    const bool needsTeam = Chest::IsNotJoinEvent();
    if (needsTeam)
        NLocalizeLabel::SetText(descText, "TID_CODE_BRAND_EVENT_DESC_2", GameUtils::Localization(event->Title));
    else
        NLocalizeLabel::SetText(descText, "TID_CODE_BRAND_CHEST_EVENT_DESC_1");
    NLocalizeLabel::SetText(btnText, needsTeam ? "TID_CODE_JOIN_BRAND" : "TID_CODE_CONFIRM");
}

void NMainBrandChestBeginDialog::OnClick() {
    // The need of a team is read at the click and carried by value, so the callback uses nothing
    // of the dialog being popped.
    NUIManager::Instance()->PopDialog(this, [needsTeam = Chest::IsNotJoinEvent()] {
        if (needsTeam)
            NEventManager::Instance()->Send(TryOpenBrandDialog::Open(1));
        else
            Logic().ShowMainBrandChestDetailDialog();
    });
}

// --- It is over ---------------------------------------------------------------------------------------------------

void NMainBrandChestRewardDialog::OnStart() {
    NLocalizeLabel::SetText(btnDesc, "TID_CODE_CONFIRM");
    partner->sceneObject().SetActive(false);
    // Either the reward is saved, or the team is known to have filled the chest without him. Both
    // can be shown without asking the servers.
    const bool isKnown = Chest::IsHaveReward() || Chest::IsNotJoinCurrentGuildEvent();
    waiting->SetActive(!isKnown);
    desc->sceneObject().SetActive(isKnown);
    full->SetActive(isKnown);
    unFinish->SetActive(!isKnown);
    if (isKnown) return ShowResult(true);
    Logic().RequestUserInfo(Bind(this, [this](bool ok) { ShowResult(ok); }));
}

void NMainBrandChestRewardDialog::ShowResult(bool isKnown) {
    waiting->SetActive(false);
    desc->sceneObject().SetActive(true);
    // Asked before the texts are chosen, because the reply may just have saved a reward.
    if (Chest::IsHaveReward()) return ShowReward();
    NLocalizeLabel::SetText(desc, !isKnown                              ? "TID_UI_TOURNAMENT_RANK_NETWORK_ERROR"
                                  : Chest::IsNotJoinCurrentGuildEvent() ? "TID_CODE_BRAND_CHEST_REWARD_DESC_4"
                                                                        : "TID_CODE_BRAND_CHEST_REWARD_DESC_1");
    // Not after a failed request: settling then would give up a reward that the servers may still
    // report.
    if (isKnown) Logic().ClaimChests();  // none, and the next run may begin
}

void NMainBrandChestRewardDialog::ShowReward() {
    full->SetActive(true);
    unFinish->SetActive(false);
    // Ranks count from 0, so rank 0 is shown as 1.
    const int rank = Chest::EventData().RewardRank();
    if (Chest::GetRankHasReward(rank))
        NLocalizeLabel::SetText(desc, "TID_CODE_BRAND_CHEST_REWARD_DESC_2", rank + 1);
    else
        NLocalizeLabel::SetText(desc, "TID_CODE_BRAND_CHEST_REWARD_DESC_3");
    NLocalizeLabel::SetText(btnDesc, "TID_UI_COLLECT");
    partner->sceneObject().SetActive(true);
    // The chests are granted here, as they are shown; OnClose grants nothing.
    partner->Show(Logic().ClaimChests());
}

void NMainBrandChestRewardDialog::OnClose() {
    CloseDialog();
    Logic().RefreshEventState();
}
