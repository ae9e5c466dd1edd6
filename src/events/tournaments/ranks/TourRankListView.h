#pragma once

#include "engine/base/Math.h"
#include "events/tournaments/ranks/RankListView.h"

class NTournamentRankItem;

// The rank list of a contest, which shows what has changed since the last look. Until these routines are over the
// player's own row is where they have it, and nothing should take touches.
class TourRankListView : public RankListView {
    DESCRIBED(TourRankListView, RankListView)

public:
    Routine Appear();  // its rows come in one after the other
    // The player's row flies up from that place of the list to its own, while the list glides past below it for so many
    // seconds. It waits there first.
    Routine Climb(int from, float seconds, float pause = 0);

protected:
    // What the player has won since, on his row before it moves; none while it is out of view.
    virtual Routine ShowGain(Ref<NTournamentRankItem> /*own*/) { co_return; }

private:
    Ref<NTournamentRankItem> flying;

    Ref<NTournamentRankItem> Shown(int row) const;
    Routine FlyTo(Vector3 place, float seconds);
};
