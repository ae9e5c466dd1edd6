#pragma once

#include "events/framework/EventPart.h"
#include "events/teams/BrandRankItems.h"
#include "events/teams/treasure/NBrandTreasureLogic.h"
#include "ui/dialogs/NGameDialogBase.h"

class NBrandEmblem;
class NCountdownLabel;
class NSimpleRewardBubble;
class Slider;
class TourRankListView;

// A member of the team that fills the chest. The three best win one of their own, once they have points.
class NBrandChestRankItem : public NMemberRankItem {
    DESCRIBED(NBrandChestRankItem, NMemberRankItem)

public:
    int GetRankChest(int rank) const override;
};

// The great chest while it is being filled: how far it is, and who has brought how much.
class NMainBrandChestDetailDialog : public EventPart<NBrandTreasureLogic, NGameDialogBase> {
    DESCRIBED(NMainBrandChestDetailDialog, NGameDialogBase)

private:
    Ref<TourRankListView> listView;
    Ref<NBrandChestRankItem> offlineSelf;
    Ref<NSimpleRewardBubble> rewardBubble;
    Ref<NBrandEmblem> brandIcon;
    Ref<Text> brandName, progress;
    Ref<Slider> bar;
    Ref<NCountdownLabel> time;
    std::vector<Ref<SceneObject>> fillings;  // pictures of the chest, the emptiest first
    Ref<SceneObject> waiting, mask, offline, bigBubbleTrans;

    void OnStart() override;
    void OnAppearFinished() override;
    void ShowProgress(float score);
    void RefreshProgress();
    void ShowRank(bool isAnswered);
    void ShowRankData(const NBrandTreasureLogic::Ranks& ranks);
    Routine RankAnimation(int own);

    void OnClickHelp() { Logic().PushDialog("Main_Brand_Chest_Help_Dialog"); }
    void OnClickStart();
    void OnClickBigBubble();
};
