/*
 * Shows one team's emblem, name and score, with a winner mark that stays off until the result is
 * known.
 */
#include "events/teams/contest/NBrandTourBrandInfo.h"

#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "events/teams/BrandViews.h"
#include "events/teams/NBrandHelper.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/teams/NBrandData.h"

DESCRIBE(NBrandTourBrandInfo) {
    FIELD(emblem);
    FIELD(NameLabel);
    FIELD(ScoreLabel);
    FIELD(WinnerGo);
}

void NBrandTourBrandInfo::Init(const NBrandRankData& team) {
    emblem->Show(team.badge_id, team.HasWonTour());
    // Teams are matched by id, so another team with the same name keeps its own name.
    if (team.guild_id == NBrandHelper::BrandData().GuildId())
        NLocalizeLabel::SetText(NameLabel, "TID_UI_MY_BRAND");
    else
        NameLabel->SetText(team.name);
    ScoreLabel->SetText(NumberText(team.score));
    // Init switches the mark off again, so ShowPkResult has to come after it.
    ShowPkResult(false);
}

void NBrandTourBrandInfo::ShowPkResult(bool isWinner) { WinnerGo->SetActive(isWinner); }
