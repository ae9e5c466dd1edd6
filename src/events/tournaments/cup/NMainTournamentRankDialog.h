#pragma once

#include "events/tournaments/cup/ContestDialog.h"

class RankPodium;
class TourRankListView;

// The rank list of a cup, with the three best on their podium. The player sees himself climb to where he has come since
// his last look.
class NMainTournamentRankDialog : public ContestDialog {
    DESCRIBED(NMainTournamentRankDialog, ContestDialog)

public:
    void OnClose() override;

protected:
    Ref<TourRankListView> tournamentRankListView;
    void OnStart() override;

private:
    Ref<NTournamentRankItem> selfOfflineItem;
    Ref<RankPodium> podium;
    Ref<SceneObject> endTextObj;
    Ref<SceneObject> mask;  // takes all touches while rows move

    void ShowRank() override;
    Routine ShowNews();
    void Complete();  // the cup is over, and the player gets his prize
    int ShownRank();  // on which place he was when he looked last; then it is the new one
    void OnHelp();
};
