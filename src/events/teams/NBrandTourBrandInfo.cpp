/*
 * Shows one team of the contest with its emblem, name and score. Init fills it and hides the
 * winner's sign, so ShowPkResult must come after Init.
 */
#include "events/teams/NBrandTourBrandInfo.h"

#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "events/teams/NBrandEmblem.h"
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
    emblem->Show(team.badge_id, team.extra && team.extra->last_period_tour_rank == 1);
    if (team.guild_id == NBrandHelper::BrandData().GuildId())
        NLocalizeLabel::SetText(NameLabel, "TID_UI_MY_BRAND");
    else
        NameLabel->SetText(ShortName(team.name));
    ScoreLabel->SetText(NumberText(team.score));
    ShowPkResult(false);
}

void NBrandTourBrandInfo::ShowPkResult(bool isWinner) { WinnerGo->SetActive(isWinner); }

std::string NBrandTourBrandInfo::ShortName(const std::string& name) {
    constexpr size_t most = 6;
    const std::u32string text = ToUtf32(name);
    // Counts code points instead of bytes, so no letter is cut in two. "Champions" becomes
    // "Champi...", while "Tigers", with exactly six, stays whole.
    return text.size() > most ? ToUtf8(text.substr(0, most)) + "..." : name;
}
