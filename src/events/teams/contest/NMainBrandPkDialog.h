#pragma once

#include "events/framework/EventPart.h"
#include "events/teams/contest/NBrandTourLogic.h"
#include "ui/dialogs/NGameDialogBase.h"

class NBrandTourBrandInfo;
class NBrandTourProgressBar;
class NCountdownLabel;
class NSimpleRewardBubble;
class RankListView;
class TabControl;
class Text;

// The two teams of a match and how far each is: balloons above a rope.
class NMainBrandPkConditionPage : public EventPart<NBrandTourLogic, NComponentBase> {
    DESCRIBED(NMainBrandPkConditionPage, NComponentBase)

public:
    void Refresh();  // asks anew
    void InitBrandData(const NBrandRankListData& data);

private:
    Ref<SceneObject> MyTeamGo, OpTeamGo, BrandInfoRootGo, SearchingGo, OfflineGo, WaitingGo;
    Ref<NBrandTourBrandInfo> MyBrandInfoView, OpBrandInfoView;
    Ref<SceneObject> LeftMarkTf, RightMarkTf;  // the ends of the balloons' way

    void SetBrandPos(SceneObject& balloon, float part) const;
};

// What each member has done for his team.
class NMainBrandContributionListPage : public EventPart<NBrandTourLogic, NComponentBase> {
    DESCRIBED(NMainBrandContributionListPage, NComponentBase)

public:
    void Refresh();

private:
    Ref<RankListView> members;
    Ref<NBrandTourBrandInfo> MyBrandView;
    Ref<SceneObject> ListRootGo, OfflineGo, WaitingGo;

    void Show(const NBrandUserRankData& data);
};

// A match of two teams, with the chests on the player's own way through it.
class NMainBrandPkDialog : public EventPart<NBrandTourLogic, NGameDialogBase> {
    DESCRIBED(NMainBrandPkDialog, NGameDialogBase)

private:
    Ref<TabControl> TabController;
    Ref<NMainBrandPkConditionPage> _conditionPage;
    Ref<NMainBrandContributionListPage> _contributionPage;
    Ref<NBrandTourProgressBar> ProgressBarView;
    Ref<NSimpleRewardBubble> TrophyBubbleView;
    Ref<NCountdownLabel> CountdownView;
    Ref<Text> TrophyLabel;
    Ref<SceneObject> trophy;

    void OnStart() override;
    void OnClose() override;
    void OnSelectChanged(int index);
    void OnClickHelp() { Logic().OpenPkHelpDialog(); }
    void OnClickTrophy();
    void OnClickStart();
};

// The result of a match. What the player has won in it is his as soon as he sees it.
class NMainBrandPkEndDialog : public EventPart<NBrandTourLogic, NGameDialogBase> {
    DESCRIBED(NMainBrandPkEndDialog, NGameDialogBase)

private:
    Ref<NBrandTourBrandInfo> MyBrandInfoView, OpBrandInfoView;
    Ref<NBrandTourProgressBar> ProgressBarView;
    Ref<SceneObject> winResultLabel, loseResultLabel;
    Ref<RankListView> members;
    Ref<SceneObject> ResultGo, OfflineGo, WaitingGo, winFx;

    void OnStart() override;
    void OnClose() override;
    void Show(const NBrandRankListData& teams, const NBrandUserRankData& list);
    static void ShowRewards(const NChestUtils::Rewards& rewards, bool hasWon);
};
