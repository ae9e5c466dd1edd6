#pragma once

#include "core/bus/NComponentBase.h"
#include "events/teams/BrandRecords.h"

class NBrandEmblem;
class Text;

// One of the two teams in a match: the piece TeamCard.
class NBrandTourBrandInfo : public NComponentBase {
    DESCRIBED(NBrandTourBrandInfo, NComponentBase)

public:
    void Init(const NBrandRankData& team);
    void ShowPkResult(bool isWinner);

private:
    Ref<NBrandEmblem> emblem;
    Ref<Text> NameLabel, ScoreLabel;
    Ref<SceneObject> WinnerGo;
};
