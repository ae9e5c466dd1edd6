#pragma once

#include "engine/base/Math.h"
#include "events/tournaments/ranks/RankItemBase.h"
#include "tables/NTableManager.h"

class Image;
class NSimpleRewardBubble;

// A player in the rank list of a contest, with the chest that his place wins: the piece ContestFace. Derived rows say
// whose chests these are.
class NTournamentRankItem : public RankItemBase {
    DESCRIBED(NTournamentRankItem, RankItemBase)

public:
    Ref<SceneObject> Root;  // all that it shows

    void Init() override;
    void SetItemData(int index, const UIRankRow& data) override;
    void ShowSelfOffline(long long points);  // the player, while nobody knows the others
    void PlayJoin();                         // he has come to this place

    int GetRank() const { return static_cast<int>(Data()->rank); }  // from 1 on
    virtual int GetRankChest(int rank) const;                       // below 1: that place wins none
    Vector3 GetRewardPosition() const;
    void ShowChestIn(NSimpleRewardBubble& bubble) const;

protected:
    virtual TableRow<NTableTournament> GetTournamentEntry() const;
    virtual void SetRewardIcon(int rank);
    int FirstRank() const override { return 1; }

private:
    Ref<Image> reward;
    Ref<SceneObject> joinFx;
    Ref<SceneObject> info;  // on the player's own row, which leads to his profile
    Color plainColor;       // of the name; that of who has the season pass is golden

    void OnClickReward();
    void OnClickInfo();
};
