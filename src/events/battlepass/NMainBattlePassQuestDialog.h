#pragma once

#include <optional>
#include <vector>

#include "core/text/NumberAnim.h"
#include "events/battlepass/BattlePassEvents.h"
#include "ui/dialogs/NGameDialogBase.h"
#include "ui/dialogs/NPageBase.h"

class BattlePassTrack;
class NBattlePassTaskItem;
class NCountdownLabel;
class TabControl;
class Text;

// The tasks that move a season of quests forward: two that are soon replaced, and three others. Whoever opens the page
// sees what has become of them since.
class NMainBattlePassQuestTaskPage : public NPageBase {
    DESCRIBED(NMainBattlePassQuestTaskPage, NPageBase)

public:
    void Refresh() override;

private:
    Ref<NBattlePassTaskItem> taskItem;
    std::vector<Ref<NBattlePassTaskItem>> cards;
    bool isMoving = false;

    void OnStart() override;
    void OnDisabled() override;
    void Lay(const std::vector<int>& timed, const std::vector<int>& normal);
    NBattlePassTaskItem& Add(int questId, int progress, bool isTimed, int slot);
    void AddWaits();
    Ref<NBattlePassTaskItem> CardOf(int questId) const;
    Routine ShowChange(NBattlePassData::TaskChange change, int oldScore);
    void SetMoving(bool is);
};

// What the stars of the tasks open.
class NBattlePassQuestRewardPage : public NPageBase {
    DESCRIBED(NBattlePassQuestRewardPage, NPageBase)

public:
    void Refresh() override;

private:
    Ref<BattlePassTrack> track;
    Ref<SceneObject> whiteMask;

    Routine PlayUnlockAnimation(int from, int to);
};

// A season of quests: its two pages, and the stars that fly from one to the other.
class NMainBattlePassQuestDialog : public NGameDialogBase {
    DESCRIBED(NMainBattlePassQuestDialog, NGameDialogBase)

private:
    Ref<TabControl> tabs;
    Ref<NBattlePassQuestRewardPage> rewards;
    Ref<NMainBattlePassQuestTaskPage> tasks;
    Ref<Text> battlePassNameLabel, scoreText;
    Ref<NCountdownLabel> countdownLabel;
    Ref<SceneObject> creditIcon, creditFlyTarget, playingAnimMask;
    Ref<SceneObject> rewardMark;  // something waits behind the other tab
    std::optional<NumberAnim> stars;

    void OnStart() override;
    void OnUpdate() override;
    void OnClose() override;
    void OnDisappearFinished() override;
    void ShowPage(int index);
    void FlyStars(const PlayAnimFlyCreditIcon& event);
    void OnHelp();
};
