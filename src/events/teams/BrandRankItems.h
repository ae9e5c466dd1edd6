#pragma once

#include "events/teams/BrandRecords.h"
#include "events/tournaments/ranks/NTournamentRankItem.h"

class NBrandEmblem;

// The servers' lists as rank lists show them, the best first, and the place of the player or his team in them; -1:
// none.
struct BrandRanks {
    std::vector<UIRankRow> rows;
    int selfIndex = -1;

    explicit BrandRanks(const std::vector<NBrandRankData>& teams);
    explicit BrandRanks(std::vector<NBrandUserRankItemData> members);
};

// A team in the list of a tour, with what its place wins.
class NBrandRankItem : public NTournamentRankItem {
    DESCRIBED(NBrandRankItem, NTournamentRankItem)

public:
    void SetItemData(int index, const UIRankRow& data) override;
    int GetRankChest(int rank) const override;

private:
    Ref<NBrandEmblem> emblem;

    void ShowPicture(const UIRankItemData& team) override;
};

// A member in a list of his team.
class NMemberRankItem : public NTournamentRankItem {
    DESCRIBED(NMemberRankItem, NTournamentRankItem)

public:
    void SetItemData(int index, const UIRankRow& data) override;
    int GetRankChest(int) const override { return -1; }

private:
    Ref<SceneObject> leader;
};
