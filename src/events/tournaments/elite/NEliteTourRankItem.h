#pragma once

#include "events/tournaments/ranks/NTournamentRankItem.h"
#include "events/tournaments/ranks/TourRankListView.h"

// A player in the rank list of the elite tournament.
class NEliteTourRankItem : public NTournamentRankItem {
    DESCRIBED(NEliteTourRankItem, NTournamentRankItem)

public:
    Routine PlayAddScoreAnimation(int points);  // they fly onto the row, and its score counts up with them

private:
    Ref<SceneObject> IconFlyObject;
    std::vector<Ref<SceneObject>> icons;  // that fly: one for each point, as far as there are some
    Ref<Text> txtRewardNum;               // how many of the first thing are in his chest

    TableRow<NTableTournament> GetTournamentEntry() const override;
    void SetRewardIcon(int rank) override;
};

// Its list: the points of the last level come before the player moves.
class NEliteTournamentListView : public TourRankListView {
    DESCRIBED(NEliteTournamentListView, TourRankListView)

public:
    // Places are from 1. `addScore`: the points that he has not seen yet.
    Routine Enter(std::vector<UIRankRow> rows, int selfRank, int lastSelfRank, int addScore);

private:
    int pending = 0;  // the player's row shows so many points less than he has

    Routine ShowGain(Ref<NTournamentRankItem> own) override;
};
