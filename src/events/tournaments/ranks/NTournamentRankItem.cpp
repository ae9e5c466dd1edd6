/*
 * Adds to the common rank row what a contest needs: the chest for the place, the pass holder's
 * name colour and a button on the player's own row. SetItemData lets the base class fill the row
 * first and then sets these parts. The chest comes from GetTournamentEntry through GetRankChest;
 * both are virtual, so a derived row can change either the contest or the choice of chest. Ranks
 * count from 1 here.
 */
#include "events/tournaments/ranks/NTournamentRankItem.h"

#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/battlepass/NBattlePassHelper.h"
#include "events/rewards/profile/ProfileEvents.h"
#include "events/tournaments/NTournamentHelper.h"
#include "runtime/NGameRuntime.h"
#include "tables/TournamentTables.h"
#include "ui/rewards/NSimpleRewardBubble.h"
#include "userdata/NUserData.h"
#include "userdata/battlepass/NBattlePassData.h"
#include "userdata/queries/Switches.h"

DESCRIBE(NTournamentRankItem) {
    FIELD(Root);
    FIELD(joinFx);
    FIELD(info);
    OPTIONAL_FIELD(reward);
    HANDLER(OnClickReward);
    HANDLER(OnClickInfo);
}

// Must run before the first SetItemData, which may paint the name golden; the plain colour would
// then be lost.
void NTournamentRankItem::Init() { plainColor = gName->color; }

void NTournamentRankItem::SetItemData(int index, const UIRankRow& data) {
    RankItemBase::SetItemData(index, data);
    // Without data there is no rank to read, so the row stays as it was.
    if (!data) return;
    Root->SetActive(true);
    info->SetActive(IsOwn());
    // For the player himself the local data decides, since rows made on this side, as in
    // ShowSelfOffline, don't carry the pass.
    const bool hasPass = IsOwn() ? NGameRuntime::UserData()->battlePassData().isBoughtCredit() : data->boughtBattlePass;
    gName->color = hasPass && NBattlePassHelper::GoldenNameOpen() ? Color{0.85f, 0.45f, 0.02f, 1} : plainColor;
    SetRewardIcon(GetRank());
}

// The rank only has to lie far behind: 999 becomes 998 counted from 0, which reads "100+" if 100
// places are counted.
void NTournamentRankItem::ShowSelfOffline(long long points) {
    constexpr long long somewhere = 999;
    SetItemData(0, std::make_shared<UIRankItemData>(NGameRuntime::UserData()->GetUserId(), points, somewhere));
}

void NTournamentRankItem::PlayJoin() {
    // Switched off first, so that it is activated anew even if it is still on from the last time.
    joinFx->SetActive(false);
    joinFx->SetActive(true);
}

// --- Its chest ------------------------------------------------------------------------------------------------------

TableRow<NTableTournament> NTournamentRankItem::GetTournamentEntry() const {
    return NTournamentHelper::GetTournamentTableEntry();
}

int NTournamentRankItem::GetRankChest(int rank) const {
    return NTournamentHelper::GetRankChest(GetTournamentEntry(), rank);
}

void NTournamentRankItem::SetRewardIcon(int rank) {
    if (!reward) return;
    const int chest = GetRankChest(rank);
    reward->sceneObject().SetActive(chest > 0);
    if (chest > 0) NGameTableTools::ShowCloseChest(chest, *reward, false);
}

// A row without a chest picture gives the place of its score instead.
Vector3 NTournamentRankItem::GetRewardPosition() const {
    return reward ? reward->transform().Position() : score->transform().Position();
}

void NTournamentRankItem::ShowChestIn(NSimpleRewardBubble& bubble) const {
    bubble.ShowChest(GetRankChest(GetRank()), GetRewardPosition(), GetRank());
}

void NTournamentRankItem::OnClickReward() { Send(TournamentClickRankReward::Create(this)); }
void NTournamentRankItem::OnClickInfo() { Send<OpenProfileDialog>(); }
