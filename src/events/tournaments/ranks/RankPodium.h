#pragma once

#include <vector>

#include "core/bus/NComponentBase.h"
#include "events/tournaments/ranks/UIRankData.h"

class NPortrait;
class Text;

// The three best of a contest on their steps, with their points below: the piece Podium.
class RankPodium : public NComponentBase {
    DESCRIBED(RankPodium, NComponentBase)

public:
    void Show(const std::vector<UIRankRow>& rows);  // the best first; who has no points isn't there yet

private:
    std::vector<Ref<NPortrait>> bestPortraits;  // by place, like the next
    std::vector<Ref<Text>> bestScores;
};
