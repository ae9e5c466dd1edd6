#pragma once

#include "events/framework/EventPart.h"
#include "events/framework/NBaseEventStartDialog.h"
#include "events/teams/treasure/NBrandTreasureLogic.h"

class NCountdownLabel;
class RewardRow;
class Text;

// Announces the great chest: to the members of a team, and to those who need one first.
class NMainBrandChestBeginDialog : public EventPart<NBrandTreasureLogic, NBaseEventStartDialog> {
    DESCRIBED(NMainBrandChestBeginDialog, NBaseEventStartDialog)

private:
    Ref<Text> descText, btnText;

    void OnStart() override;
    void OnClick();
};

class NMainBrandChestHelpDialog : public NGameDialogBase {
    DESCRIBED(NMainBrandChestHelpDialog, NGameDialogBase)
};

// What has become of the chest, and what the player gets of it. The servers know whether he is rewarded; without them
// he can come back later.
class NMainBrandChestRewardDialog : public EventPart<NBrandTreasureLogic, NGameDialogBase> {
    DESCRIBED(NMainBrandChestRewardDialog, NGameDialogBase)

private:
    Ref<RewardRow> partner;
    Ref<SceneObject> full, unFinish;  // two pictures of the chest
    Ref<SceneObject> waiting;
    Ref<Text> desc, btnDesc;

    void OnStart() override;
    void OnClose() override;
    void ShowResult(bool isKnown);
    void ShowReward();
};
