#pragma once

#include "events/tournaments/ranks/RankEvents.h"
#include "tables/TournamentTables.h"
#include "ui/dialogs/NGameDialogBase.h"

class RewardRow;
class Text;

// The prizes for some places of a rank list.
class RankRewardItem : public NComponentBase {
    DESCRIBED(RankRewardItem, NComponentBase)

public:
    void Init(RankType type, const NTableRankings::Entry& region);

private:
    std::vector<Ref<SceneObject>> rankFlags;  // for the first three, and for several places
    Ref<Text> rank;
    Ref<RewardRow> rewards;
};

// The weekly prizes of a rank list, and the player's place.
class NMainRankRewardDetailDialog : public NGameDialogBase {
    DESCRIBED(NMainRankRewardDetailDialog, NGameDialogBase)

public:
    void Init(RankType type, long long selfRank);
    void RefreshSelfRank(long long selfRank);  // from 0 on; below: none

private:
    Ref<RankRewardItem> item;
    Ref<Text> title, myRank;
};
