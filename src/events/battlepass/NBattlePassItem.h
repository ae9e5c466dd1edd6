#pragma once

#include <vector>

#include "events/rewards/chests/NChestUtils.h"
#include "ui/rewards/NSimpleRewardBubble.h"

class Image;
class NSimpleRewardItem;

// A reward on the track of a season. It grants nothing: it asks the pass's module, and shows what that answers.
class NBattlePassItemChild : public NComponentBase {
    DESCRIBED(NBattlePassItemChild, NComponentBase)

public:
    void Init(int currentRewardLevel, int level, bool isForAll);
    void ShowClaimBtn();  // its button comes in, after a replay

private:
    Ref<NSimpleRewardItem> reward;                           // of one thing
    Ref<Image> chest;                                        // of several
    Ref<SceneObject> ready, taken, check, locked, btnClaim;  // ready, taken: the ground of its tile

    int rewardLevel = 0, chestId = 0;
    bool isFree = false;
    NChestUtils::Rewards rewards;

    bool IsUsable() const;
    void ShowState(bool isReached);
    void ShowBubble(const std::string& words, bool isDetailed, int shownChest);
    void OnClaim();
    void OnBg();
};

// A level of the season: its mark, and the rewards above and below it.
class NBattlePassItem : public NComponentBase {
    DESCRIBED(NBattlePassItem, NComponentBase)

public:
    void Init(int currentRewardLevel, int level);
    void Unlock();  // it has just been reached
    void ShowClaimBtn();

private:
    std::vector<Ref<NBattlePassItemChild>>
        childs;  // the first one is for holders of the pass; at level 0 there is none
    Ref<Text> rewardLevelLabel;
    Ref<SceneObject> rewardImage, rewardLockImage;  // its mark, reached and to come

    void ShowReached(bool isReached);
};

// Tells what is in a chest of the track, or what it takes to get there. Who needs the pass for it finds the way there.
class NBattlePassBubble : public NSimpleRewardBubble {
    DESCRIBED(NBattlePassBubble, NSimpleRewardBubble)

public:
    void Show(const struct ShowBattlePassBubble& event);

private:
    Ref<SceneObject> btnWatch;
    void OnDetail();
};
