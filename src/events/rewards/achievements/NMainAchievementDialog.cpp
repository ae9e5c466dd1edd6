/*
 * Shows the achievements in a page with tabs, the dialog for a collected reward and the banner for
 * newly reached ones. The page keeps a sorted copy of the selected group's rows, and the list
 * builds its items from that copy by index, so sorting has to come before the list is started or
 * its count is set. An item claims through NAchievementLogic and then sends
 * AchievementScoreRefresh, on which the page sorts again and moves the score bar. State that
 * outlives the page, such as claimed, accomplished and noticed, lies in NAchievementData.
 */
#include "events/rewards/achievements/NMainAchievementDialog.h"

#include <algorithm>

#include "core/scene/SceneUtils.h"
#include "core/time/NTimeUtils.h"
#include "engine/animation/Tween.h"
#include "engine/scene/Transform.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/RecyclingList.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "events/rewards/achievements/NAchievementLogic.h"
#include "events/rewards/chests/ActivityChest.h"
#include "events/rewards/manage/ManageHub.h"
#include "home/story/IntroTargets.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "tables/ItemTables.h"
#include "tables/RewardTables.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/dialogs/NUIManager.h"
#include "ui/language/NLocalizeLabel.h"
#include "ui/rewards/NSimpleRewardItem.h"
#include "ui/rewards/RewardRow.h"
#include "ui/widgets/TabControl.h"
#include "userdata/NUserData.h"
#include "userdata/rewards/NAchievementData.h"

DESCRIBE(NAchievementItem) {
    FIELD(imgAchievementIcon);
    FIELD(txtTtile);
    FIELD(txtDesc);
    FIELD(txtScore);
    FIELD(txtDate);
    FIELD(txtProgress);
    FIELD(progress);
    FIELD(goFinish);
    FIELD(goCanClaim);
    FIELD(goProgress);
    FIELD(goScore);
    FIELD(ready);
    FIELD(goReward);
    HANDLER(OnClaim);
}
DESCRIBE(NMainAchievementDialog) {
    FIELD(groupTabs);
    FIELD(groupTitles);
    FIELD(groupRedDots);
    FIELD(contentLoopListView);
    FIELD(scoreBar);
    FIELD(txtScore);
    FIELD(achievementChest);
    HANDLER(OnClickProgress);
}
DESCRIBE(NMainAchievementRewardDialog) {
    FIELD(txtDesc);
    FIELD(txtScore);
    FIELD(cpReward);
}
DESCRIBE(NMainAchievementNotificationDialog) {}

static NAchievementData& Data() { return NGameRuntime::UserData()->achievementData(); }

SAMPLE(Main_Achievement_Notification_Dialog) {
    NUIManager::Instance()->PushDialog<NMainAchievementNotificationDialog>(name)->Init(
        {NTableManager::GetAchievement().entries()[0]});
}
// Needs at least two rows in the table, as it takes the second. The reward goes through
// Payout::Grant, as in NAchievementLogic::Claim, with "gallery" as its source.
SAMPLE(Main_Achievement_Reward_Dialog) {
    const auto& row = NTableManager::GetAchievement().entries()[1];
    NUIManager::Instance()->PushDialog<NMainAchievementRewardDialog>(name)->Init(
        row, Payout::Grant(row.RewardItemId, row.RewardNum, "gallery"));
}

// An achievement -------------------------------------------------------------------------------------------------

void NAchievementItem::Init(TableRow<NTableAchievement> row, bool isFirst) {
    _entry = row;
    // The two flags give three looks: not done shows the progress, done but not claimed shows the
    // button and the ready mark, claimed shows the finish mark and hides reward and score.
    const bool isClaimed = Data().IsAchievementClaimed(row->Id), isDone = Data().IsAchievementAcommplished(row->Id);
    NAchievementHelper::ShowIcon(*imgAchievementIcon, row);
    NLocalizeLabel::SetText(txtTtile, row->Title);
    txtDesc->SetText(NAchievementHelper::GetDesc(row));
    txtScore->SetText("x" + std::to_string(row->RewardAchievement));
    goReward->Init(row->RewardItemId, row->RewardNum);
    goReward->sceneObject().SetActive(!isClaimed);
    goScore->SetActive(!isClaimed);
    goFinish->SetActive(isClaimed);
    goCanClaim->SetActive(isDone && !isClaimed);
    ready->SetActive(isDone && !isClaimed);
    goProgress->SetActive(!isDone);
    // The first item gets the intro step, the others an empty list. The clearing is needed because
    // the list can use an item again for another index, and the step would otherwise stay on it.
    for (const auto& steps : {&GameUtils::GetOrAddComponent<NIntroHighlight>(*goCanClaim).bindIntroSteps,
                              &GameUtils::GetOrAddComponent<NIntroTargetButton>(*goCanClaim).bindIntroSteps})
        steps->assign(isFirst ? 1 : 0, "intro_open_achievement_4");  // it shows how one is collected
    // Progress can run past the goal: 7 of 5 is shown as 5 of 5.
    const int count = std::min(NAchievementHelper::GetProgress(row->Id), row->Count);
    txtProgress->SetText(GameUtils::Localization("TID_CODE_ACHIEVEMENT_PROGRESS", count, row->Count));
    // The divisor is at least 1, so a row with Count 0 gives an empty bar instead of a division by
    // zero.
    progress->SetValue(static_cast<float>(count) / static_cast<float>(std::max(row->Count, 1)));
    // A negative date is raised to 0 before it is converted.
    const DateTime date = NTimeUtils::TimeStampToLocalTime(std::max(Data().GetAcommplishedDate(row->Id), 0));
    txtDate->SetText(GameUtils::Localization("TID_UI_DATE", date.Year(), date.Month(), date.Day()));
}

void NAchievementItem::OnClaim() {
    const auto logic = NGameRuntime::GetLogic<NAchievementLogic>();
    const Payout reward = logic ? logic->Claim(_entry->Id) : Payout();
    // An empty payout means that the claim was refused, or that there is no logic to ask; the page
    // then stays as it is.
    if (!reward) return;
    const auto dialog =
        NUIManager::Instance()->PushDialog<NMainAchievementRewardDialog>("Main_Achievement_Reward_Dialog");
    if (dialog) dialog->Init(_entry, reward);
    // Sent last and whether or not the dialog came up, since the claim is booked by now. The page
    // sorts anew on it and may give this item another row, so _entry has to be used before.
    Send(AchievementScoreRefresh::Create(false));
}

// The page -------------------------------------------------------------------------------------------------------

void NMainAchievementDialog::OnStart() {
    _sortedGroups = NAchievementHelper::GetAchievementGroupEntrys();
    for (size_t i = 0; i < groupTitles.size(); ++i) {
        const bool isThere = i < _sortedGroups.size();
        // The page may have more tabs than there are groups; the parent of a spare title is hidden
        // with it.
        groupTitles[i]->sceneObject().Parent()->SetActive(isThere);
        if (isThere) NLocalizeLabel::SetText(groupTitles[i], _sortedGroups[i]->Title);
    }
    // Opens at the first group in which a reward waits, or at the first tab if there is none.
    const auto waits = std::ranges::find_if(
        _sortedGroups, [](const auto& group) { return NAchievementHelper::HasRewardOfGroup(group->Id); });
    selected = waits == _sortedGroups.end() ? 0 : static_cast<int>(waits - _sortedGroups.begin());
    groupTabs->SetSelect(selected);
    // Set after SetSelect, so that the first selection can't reach the list before it is started
    // below.
    groupTabs->SelectChanged = [this](int group) {
        selected = group;
        SortAchievements();
        contentLoopListView->SetCount(static_cast<int>(_sortedAchievements.size()));
    };
    SortAchievements();
    contentLoopListView->Start(static_cast<int>(_sortedAchievements.size()), [this](RecyclingList& list, int index) {
        const auto row = list.NewRow("achievementitem");
        row->GetComponent<NAchievementItem>()->Init(_sortedAchievements[index], index == 0);
        return row;
    });
    ShowScore();
    // Whoever opens the page sees what was reached, so CheckAchievementCompletion has no need to
    // tell of it at home.
    Data().MarkAllAcommplishedUnNoticed();
    Listen<AchievementScoreRefresh>([this](const auto&) { Refresh(); });
}

void NMainAchievementDialog::Refresh() {
    // Until OnStart has started the list there is nothing to refresh; OnStart itself sorts and
    // shows the score.
    if (!contentLoopListView->IsStarted()) return;
    SortAchievements();
    contentLoopListView->SetCount(static_cast<int>(_sortedAchievements.size()), false);
    ShowScore();
}

// What can be taken stands first, what was taken last, the newest of both before the others.
void NMainAchievementDialog::SortAchievements() {
    // Without groups the index below would be out of range.
    if (_sortedGroups.empty()) return;
    _sortedAchievements = NAchievementHelper::GetAchievementEntrys(_sortedGroups[selected]->Id);
    // False sorts before true, and dates are negated to bring the newest forward. Open rewards
    // reached at 200 and 100 give (false, false, -200) and (false, false, -100), an unfinished row
    // of Order 3 gives (false, true, 3), a claimed one (true, false, -50): they stand in just this
    // order. Dates and Order share the third place but aren't compared with each other, as the
    // second place differs.
    std::ranges::stable_sort(_sortedAchievements, {}, [](const auto& row) {
        const bool isDone = Data().IsAchievementAcommplished(row->Id);
        return std::tuple(Data().IsAchievementClaimed(row->Id), !isDone,
                          isDone ? -Data().GetAcommplishedDate(row->Id) : row->Order);
    });
    // The dots of all groups are set, not just that of the selected one. There may be fewer dots
    // than groups or the reverse, so the shorter list decides.
    for (size_t i = 0; i < std::min(groupRedDots.size(), _sortedGroups.size()); ++i)
        groupRedDots[i]->SetActive(NAchievementHelper::HasRewardOfGroup(_sortedGroups[i]->Id));
}

// The bar runs from the previous chest's score to that of the current one: with chests at 100 and
// 200, a score of 130 fills it to 0.3. Without a previous chest it starts at 0. The clamp holds
// the bar at full when the score lies beyond the chest, and the divisor is at least 1 in case both
// chests ask for the same score.
void NMainAchievementDialog::ShowScore() {
    const auto chest = NAchievementHelper::GetCurrentChest(), previous = NAchievementHelper::GetPreviousChest();
    if (!chest) return;
    const int score = Data().AchievementScore(), start = previous ? previous->ActivityNum : 0;
    const float fill = std::clamp(
        static_cast<float>(score - start) / static_cast<float>(std::max(chest->ActivityNum - start, 1)), 0.0f, 1.0f);
    // shownScore is -1 until the first showing, which sets text and bar at once. Later calls run
    // from the old score to the new one: from 100 to 150, the text shows 125 at half the way.
    const int before = std::exchange(shownScore, score);
    if (before < 0) {
        txtScore->SetText(std::to_string(score));
        scoreBar->SetValue(fill);
    } else {
        // The bar's present value is kept as the start. When the next chest has become the goal,
        // the new fill may be lower, and the bar then runs backwards.
        Tween(*this).Run(0.5f, Bind(this, [=, this, from = scoreBar->GetValue()](float part) {
                             txtScore->SetText(std::to_string(
                                 static_cast<int>(Lerp(static_cast<float>(before), static_cast<float>(score), part))));
                             scoreBar->SetValue(Lerp(from, fill, part));
                         }));
    }
    achievementChest->SetLabel(std::to_string(chest->ActivityNum));
    // Keeps the row's id and not the row found later, so that the chest on the screen is the one
    // claimed even if the goal moves on. ClaimChest wants this Id, whereas Show below takes
    // ChestId for the chest itself.
    achievementChest->onOpen = [id = chest->Id] { return NAchievementLogic::ClaimChest(id); };
    achievementChest->Show(chest->ChestId, Data().IsChestOpenable(chest->Id), Data().IsChestOpened(chest->Id));
}

void NMainAchievementDialog::OnClickProgress() { GameUtils::Prompt("TID_CODE_ACHIEVEMENT_INTEGRAL_DETIAL"); }

// Other dialogs --------------------------------------------------------------------------------------------------

void NMainAchievementRewardDialog::Init(TableRow<NTableAchievement> row, const Payout& reward) {
    NLocalizeLabel::SetText(txtDesc, row->Title);
    txtScore->SetText("+" + std::to_string(row->RewardAchievement));
    // Shows the payout only: the caller has granted it already.
    cpReward->Show(reward);
    PlaySound("ui_daily_activity_reward");
}

// The list must not be empty, as its first row is read at once; CheckAchievementCompletion returns
// before it would pass an empty one. Several achievements get a common text without a description,
// and the icon is set for a single one only.
void NMainAchievementNotificationDialog::Init(const NAchievementHelper::Rows& reached) {
    const auto& first = reached.front();
    if (reached.size() > 1) return Show("", GameUtils::Localization("TID_CODE_ACHIEVEMENT_GET_MULTIPLE_TIPS"), "");
    Show("", GameUtils::Localization("TID_CODE_ACHIEVEMENT_GET_TIPS"), NAchievementHelper::GetDesc(first));
    NAchievementHelper::ShowIcon(*icon, first);
}

void NMainAchievementNotificationDialog::Lead() { ManageHub::Open("Achievement"); }
