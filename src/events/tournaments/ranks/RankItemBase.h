#pragma once

#include "events/tournaments/ranks/RankListView.h"

class NPortrait;
class Text;

// A player in a rank list. The player's own row shows him as he is now, whatever the servers know.
class RankItemBase : public BaseRankItemComponent {
    DESCRIBED(RankItemBase, BaseRankItemComponent)

public:
    void SetItemData(int index, const UIRankRow& data) override;
    void ShowRank(long long rankNum);  // from 0 on

protected:
    Ref<Text> gName, score;
    Ref<SceneObject> otherBg, selfBg;
    virtual void ShowPicture(const UIRankItemData& player);
    virtual int FirstRank() const { return 0; }  // of the ranks in its list
    void OnStart() override;

private:
    std::vector<Ref<SceneObject>> rankFlags;  // for the first three, and for all others
    Ref<Text> rankLabel;                      // on the last one
    Ref<NPortrait> portrait;
    Ref<Text> fbName;
};

class LevelRankItem : public RankItemBase {
    DESCRIBED(LevelRankItem, RankItemBase)

    void SetItemData(int index, const UIRankRow& data) override;
};

// Of the weekend challenge: the stage that he has reached, and the moves that he needed.
class ChallengeRankItem : public RankItemBase {
    DESCRIBED(ChallengeRankItem, RankItemBase)

    Ref<Text> stepLabel;
    Ref<SceneObject> stepOverFlag;  // he has come as far as he can

    void SetItemData(int index, const UIRankRow& data) override;
};
