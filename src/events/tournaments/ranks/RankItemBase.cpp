/*
 * Shows one player in a rank list: flag or number for the place, name, picture and score.
 * SetItemData does the whole row, and the level and challenge rows call it first and then replace
 * the score text with their own. On the player's own row the names come from his user data, and
 * the listeners set up in OnStart keep name and picture current between two calls of SetItemData.
 */
#include "events/tournaments/ranks/RankItemBase.h"

#include <algorithm>

#include "engine/template/Template.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "events/rewards/profile/NPortrait.h"
#include "events/rewards/profile/ProfileEvents.h"
#include "events/tournaments/ranks/NRankHelper.h"
#include "runtime/NGameRuntime.h"
#include "tables/LevelTables.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/NUserData.h"
#include "userdata/UserDataProps.h"

DESCRIBE(RankItemBase) {
    FIELD(rankFlags);
    FIELD(rankLabel);
    FIELD(otherBg);
    FIELD(selfBg);
    OPTIONAL_FIELD(portrait);
    FIELD(gName);
    OPTIONAL_FIELD(fbName);
    FIELD(score);
}
DESCRIBE(LevelRankItem) {}
DESCRIBE(ChallengeRankItem) {
    FIELD(stepLabel);
    FIELD(stepOverFlag);
}

void RankItemBase::OnStart() {
    Listen<SetProfileSetted>([this](const auto&) {
        if (IsOwn()) ShowPicture(*Data());
    });
    Listen<UserDataProps::Name>([this](const auto& event) {
        if (IsOwn()) gName->SetText(event.name);
    });
}

void RankItemBase::SetItemData(int index, const UIRankRow& data) {
    BaseRankItemComponent::SetItemData(index, data);
    if (!data) return;
    // ShowRank counts from 0. A contest row has FirstRank 1, so its rank 1 becomes 0 and gets the
    // first flag.
    ShowRank(data->rank - FirstRank());
    const bool isOwn = IsOwn();
    selfBg->SetActive(isOwn);
    otherBg->SetActive(!isOwn);
    NUserData& user = *NGameRuntime::UserData();
    gName->SetText(isOwn ? user.GetUserName() : data->userName);
    if (fbName) {
        const std::string socialName = isOwn ? user.FacebookName() : data->fbName;
        fbName->SetText(socialName);
        // Hidden when empty, so a row filled earlier doesn't keep showing another player's name.
        fbName->sceneObject().SetActive(!socialName.empty());
    }
    ShowPicture(*data);
    score->SetText(NumberText(data->score));
}

void RankItemBase::ShowPicture(const UIRankItemData& player) { portrait->Show(player); }

void RankItemBase::ShowRank(long long rankNum) {
    // Ranks 0 to 2 pick their own flag, and all later ones share flag 3 with its label: rank 36
    // lights flag 3 and reads "37", if that many places are counted.
    const auto flag = static_cast<size_t>(std::min(rankNum, 3LL));
    for (size_t i = 0; i < rankFlags.size(); ++i) rankFlags[i]->SetActive(i == flag);
    if (flag == 3)
        rankLabel->SetText(NRankHelper::RankText(rankNum));
    else if (rankFlags.at(flag)->ChildCount() == 0)
        Template::Instantiate(Format("Main/FX/FX_Ranking_medal{0}", flag + 1), &*rankFlags[flag]);
}

void LevelRankItem::SetItemData(int index, const UIRankRow& data) {
    RankItemBase::SetItemData(index, data);
    if (data) NLocalizeLabel::SetText(score, "TID_CODE_LEVEL", data->score);
}

void ChallengeRankItem::SetItemData(int index, const UIRankRow& data) {
    RankItemBase::SetItemData(index, data);
    if (!data) return;
    // A score of 749,880 shows stage 7 and 120 used moves.
    const auto [stage, steps] = NRankHelper::ParseChallengeRankScore(data->score);
    NLocalizeLabel::SetText(score, "TID_CODE_RANK_WEEKLY_STAGE", stage);
    stepLabel->SetText(NumberText(steps));
    // The highest Id is searched for, so the order of the table doesn't matter. The check for an
    // empty table must come first, as there would be no entry to read.
    const auto stages = NTableManager::GetM3StageWeekly().entries();
    const bool isLast =
        !stages.empty() && stage == std::ranges::max_element(stages, {}, &NTableM3StageWeekly::Entry::Id)->Id;
    // Only a known 0 counts as out of moves; the -1 for a missing number doesn't set the flag.
    stepOverFlag->SetActive(isLast || (stage >= 10 && data->stepLeft == 0));
}
