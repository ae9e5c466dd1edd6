/*
 * Turns the servers' teams and members into rows for rank lists, and fills the items that show
 * them. A BrandRanks constructor builds all rows first and then looks up the player's or his
 * team's place among them. The items get the rows through SetItemData, so whatever they show, such
 * as leadsTeam, has to be set in the constructor.
 */
#include "events/teams/BrandRankItems.h"

#include <algorithm>

#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "events/teams/BrandViews.h"
#include "events/teams/NBrandHelper.h"
#include "events/teams/contest/NBrandTourHelper.h"
#include "runtime/NGameRuntime.h"
#include "userdata/NUserData.h"
#include "userdata/teams/NBrandData.h"

DESCRIBE(NBrandRankItem) { FIELD(emblem); }
DESCRIBE(NMemberRankItem) { FIELD(leader); }

static int IndexOf(const std::vector<UIRankRow>& rows, const std::string& id) {
    const auto row = std::ranges::find(rows, id, [](const UIRankRow& each) { return each->uid; });
    return row == rows.end() ? -1 : static_cast<int>(row - rows.begin());
}

BrandRanks::BrandRanks(const std::vector<NBrandRankData>& teams) {
    for (const auto& team : teams) {
        // team.rank counts from 0, the row from 1. Teams keep the order in which they come.
        const auto row = std::make_shared<UIRankItemData>(team.guild_id, team.score, team.rank + 1);
        row->userName = team.name;
        row->iconId = team.badge_id;
        row->frameId = team.HasWonTour() ? NBrandHelper::TourRankBrandLogoFrame : NBrandHelper::DefaultBrandLogoFrame;
        rows.push_back(row);
    }
    selfIndex = IndexOf(rows, NBrandHelper::BrandData().GuildId());
}

BrandRanks::BrandRanks(std::vector<NBrandUserRankItemData> members) {
    // A member's place comes from his score, not from his rank field. Equal scores keep their
    // order: 20, 30, 20 become places 2, 1, 3.
    std::ranges::stable_sort(members, std::greater(), &NBrandUserRankItemData::score);
    for (const auto& member : members) {
        const auto row = std::make_shared<UIRankItemData>(member.user_id, member.score, std::ssize(rows) + 1);
        row->userName = member.nick_name;
        row->avatarUrl = member.Avatar();
        // -1 goes in first, as avatar may be a picture's address instead of an id.
        row->iconId = row->frameId = -1;
        ParseNumber(member.avatar, row->iconId);
        ParseNumber(member.avatar_frame, row->frameId);
        row->boughtBattlePass = member.info && member.info->is_bought_credit;
        row->leadsTeam = member.role == "leader";
        rows.push_back(row);
    }
    selfIndex = IndexOf(rows, NGameRuntime::UserData()->GetUserId());
}

void NBrandRankItem::SetItemData(int index, const UIRankRow& data) {
    NTournamentRankItem::SetItemData(index, data);
    if (!data) return;
    const bool isOwn = data->uid == NBrandHelper::BrandData().GuildId();
    selfBg->SetActive(isOwn);
    otherBg->SetActive(!isOwn);
}

int NBrandRankItem::GetRankChest(int rank) const {
    const auto contest = NBrandTourHelper::TournamentEntry();
    // Ranks start at 1, chests at 0: with a ChestCount of 3, rank 3 asks for chest 2 and rank 4
    // gives -1.
    return contest && rank >= 1 && rank <= contest->ChestCount ? contest->GetChestByIndex(rank - 1) : -1;
}

void NBrandRankItem::ShowPicture(const UIRankItemData& team) {
    emblem->Show(team.iconId, team.frameId == NBrandHelper::TourRankBrandLogoFrame);
}

void NMemberRankItem::SetItemData(int index, const UIRankRow& data) {
    NTournamentRankItem::SetItemData(index, data);
    if (data) leader->SetActive(data->leadsTeam);
}
