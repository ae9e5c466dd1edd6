/*
 * Fills three dialogs of the contest from the event row and the row of the current contest. The
 * first two set their texts in OnStart and keep what the layout holds when there is no event row.
 * The reward dialog has no such step: whoever opens it calls Init with the team's rank, and that
 * call also settles the contest, so its texts follow from the prize that comes back.
 */
#include "events/teams/contest/BrandTourDialogs.h"

#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "events/teams/BrandEvents.h"
#include "events/teams/NBrandHelper.h"
#include "events/teams/contest/BrandContestSample.h"
#include "events/teams/contest/NBrandTourHelper.h"
#include "match3/levels/LevelEvents.h"
#include "runtime/TextUtils.h"
#include "tables/EventTables.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"
#include "ui/rewards/RewardRow.h"
#include "userdata/NUserData.h"

DESCRIBE(NBrandTournamentBeginDialog) {
    FIELD(title);
    FIELD(desc);
    FIELD(btnDesc);
    HANDLER(OnClickGo);
}
DESCRIBE(NBrandTourHelpDialog) { FIELD(TitleLabel); }
DESCRIBE(NMainBrandTourRewardDialog) {
    FIELD(desc);
    FIELD(condition);
    FIELD(btnLabel);
    FIELD(rewards);
}

SAMPLE(Main_Brand_Tournament_Begin_Dialog) { OpenBrandTourSample(name, "brand_tournament"); }
SAMPLE(Main_Brand_Pk_Begin_Dialog) { OpenBrandTourSample(name, "brand_pk"); }
SAMPLE(Main_Brand_Tour_Help_Dialog) { OpenBrandTourSample(name, "brand_tournament"); }
SAMPLE(Main_Brand_Pk_Help_Dialog) { OpenBrandTourSample(name, "brand_pk"); }
// This sample needs Init after opening. Rank 1 counts from 0, so the text names place 2.
SAMPLE(Main_Brand_Tour_Reward_Dialog) {
    OpenBrandTourSample(name, "brand_tournament", true).As<NMainBrandTourRewardDialog>()->Init(1);
}

// --- It begins ----------------------------------------------------------------------------------------------------

void NBrandTournamentBeginDialog::OnStart() {
    NBaseEventStartDialog::OnStart();
    const auto event = Logic().EventRow();
    if (!event) return LogError("<BrandTour> Event Entry Is Null!");
    const bool isInTeam = NBrandHelper::IsInBrand();
    NLocalizeLabel::SetText(title, event->Title);
    // The title goes into the sentence as an argument, so it is localized first.
    NLocalizeLabel::SetText(desc, isInTeam ? "TID_CODE_BRAND_EVENT_DESC_1" : "TID_CODE_BRAND_EVENT_DESC_2",
                            GameUtils::Localization(event->Title));
    NLocalizeLabel::SetText(btnDesc, isInTeam ? "TID_CODE_GO" : "TID_CODE_JOIN_BRAND");
}

void NBrandTournamentBeginDialog::OnClickGo() {
    // Membership is asked again inside the callback, not taken from OnStart. The callback captures
    // nothing of the dialog, so it does not depend on the dialog still being there.
    NUIManager::Instance()->PopDialog(this, [] {
        if (NBrandHelper::IsInBrand())
            PlayNextLevel();
        else
            NEventManager::Instance()->Send(TryOpenBrandDialog::Open(1));
    });
}

void NBrandTourHelpDialog::OnStart() {
    if (const auto event = Logic().EventRow()) NLocalizeLabel::SetText(TitleLabel, event->Title);
}

// --- It is over ---------------------------------------------------------------------------------------------------

void NMainBrandTourRewardDialog::Init(int rank) {
    const auto contest = NBrandTourHelper::TournamentEntry();
    // With a ChestCount of 3, ranks 0, 1 and 2 win and rank 3 does not. A rank of -1 or a missing
    // row counts as not won, so `contest` may be read wherever this is true.
    const bool hasTeamWon = contest && rank >= 0 && rank < contest->ChestCount;
    // This grants the prize as well as answering it, so Init is meant for one call per result.
    const auto prize = Logic().SettleTour(rank);
    NLocalizeLabel::SetText(
        desc, prize.empty() ? "TID_CODE_BRAND_TOUR_REWARD_DESC_2" : "TID_CODE_BRAND_TOUR_REWARD_DESC_1", rank + 1);
    NLocalizeLabel::SetText(btnLabel, prize.empty() ? "TID_UI_CONFIRM" : "TID_UI_COLLECT");
    // A winning team with an empty prize shows the condition; a prize, or a team that has not won,
    // hides it.
    condition->sceneObject().SetActive(hasTeamWon && prize.empty());
    if (hasTeamWon)
        NLocalizeLabel::SetText(condition, "TID_CODE_BRAND_TOURNAMENT_REWARD_DESC", contest->RewardRequireScore);
    rewards->sceneObject().SetActive(!prize.empty());
    rewards->Show(prize);
}
