/*
 * Declares the page of the achievements, its list items and the two dialogs that tell of a reached
 * one. The page hands rows to its items through Init, and an item answers a claim with an event
 * instead of calling the page. Reward dialog and banner are filled through their Init after they
 * were pushed.
 */
#pragma once

#include <vector>

#include "events/rewards/RewardBanner.h"
#include "events/rewards/achievements/NAchievementHelper.h"
#include "ui/dialogs/NPageBase.h"
#include "userdata/Payout.h"

class ActivityChest;
class NSimpleRewardItem;
class RecyclingList;
class Slider;
class TabControl;

// An achievement of the list.
class NAchievementItem : public NComponentBase {
    DESCRIBED(NAchievementItem, NComponentBase)

public:
    // Has to set every part anew, since an item may have shown another row before. isFirst gives
    // it the step of the intro.
    void Init(TableRow<NTableAchievement> row, bool isFirst);

private:
    Ref<Image> imgAchievementIcon;
    Ref<Text> txtTtile, txtDesc, txtScore, txtDate, txtProgress;
    Ref<Slider> progress;
    Ref<SceneObject> goFinish, goCanClaim, goProgress, goScore, ready;
    Ref<NSimpleRewardItem> goReward;
    // The row shown last, which OnClaim claims.
    TableRow<NTableAchievement> _entry;

    void OnClaim();
};

// The page of the achievements: a tab for each group, and the chest at which the score aims.
class NMainAchievementDialog : public NPageBase {
    DESCRIBED(NMainAchievementDialog, NPageBase)

public:
    void Refresh() override;

private:
    Ref<TabControl> groupTabs;
    std::vector<Ref<Text>> groupTitles;
    std::vector<Ref<SceneObject>> groupRedDots;
    Ref<RecyclingList> contentLoopListView;
    Ref<Slider> scoreBar;
    Ref<Text> txtScore;
    Ref<ActivityChest> achievementChest;

    // In the order of the tabs: the same index leads to title, red dot and group.
    std::vector<TableRow<NTableAchievementGroup>> _sortedGroups;
    NAchievementHelper::Rows _sortedAchievements;
    // selected is an index into _sortedGroups, not a group id. A shownScore below 0 means that no
    // score was shown yet, so the first one appears without running up.
    int selected = 0, shownScore = -1;

    void OnStart() override;
    void SortAchievements();
    void ShowScore();
    void OnClickProgress();
};

// What a reached achievement brings.
class NMainAchievementRewardDialog : public NGameDialogBase {
    DESCRIBED(NMainAchievementRewardDialog, NGameDialogBase)

public:
    void Init(TableRow<NTableAchievement> row, const Payout& reward);

private:
    Ref<Text> txtDesc, txtScore;
    Ref<class RewardRow> cpReward;
};

class NMainAchievementNotificationDialog : public RewardBanner {
    DESCRIBED(NMainAchievementNotificationDialog, RewardBanner)

public:
    void Init(const NAchievementHelper::Rows& reached);

private:
    void Lead() override;
};
