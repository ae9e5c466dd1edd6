#pragma once

#include <array>
#include <vector>

#include "events/rewards/chests/NChestConfig.h"
#include "ui/dialogs/NGameDialogBase.h"
#include "userdata/Payout.h"

class NNameRewardItem;
class Text;

ENUM(EClaimedState, NotClaimed = -1, Claimed = 0, OpenClaimed = 1, WaitClaimed = 2)

// One of the three cards of a chest. Face down it can be tapped.
class NChestCardItem : public NComponentBase {
    DESCRIBED(NChestCardItem, NComponentBase)

public:
    void Init(int cardIndex, const NChestConfig& chest);
    // Turns it, or, when its reward is seen already, makes it the player's.
    void SetClaimed(EClaimedState state, int itemId, int count);
    void SetStat(const std::string& textId);
    void OnClaimClicked();

private:
    Ref<NNameRewardItem> cpRewardItem;
    Ref<Text> txtClaimStat;

    NChestConfig _chest;
    int _cardIndex = 0;
    EClaimedState _claimedState = EClaimedState::NotClaimed;
};

// A chest of three cards. The player turns one for nothing and sees what he could have had. Before that, or after it,
// he takes the others for gems or by a video. What he has turned is his at once, and flies to him in the end.
class NMainChestOpenDialog : public NGameDialogBase {
    DESCRIBED(NMainChestOpenDialog, NGameDialogBase)

public:
    // The one that the configuration names; none when it is open already.
    static Ref<NMainChestOpenDialog> Open(NChestType chestType, int chestId);
    void Init(NChestType chestType, int chestId);
    void OnClose() override;

protected:
    virtual bool DoesVideoTakeAll() const { return false; }  // after the free card

private:
    // What stands below the cards: before the first one, after it, after one more, after all.
    Ref<SceneObject> goNotClaimed, goOneClaimed, goTwoClaimed, goAllClaimed;
    Ref<SceneObject> goBtnClose;
    Ref<Text> txtTitle, txtClaimAll, txtClaimRemaining;
    std::vector<Ref<NChestCardItem>> cards;

    NChestType _chestType{};
    int _chestId = 0;
    NChestConfig _chest;
    std::array<int, 3> _slots{0, 1, 2};  // what each card shows
    std::vector<int> _remainingCards{0, 1, 2};
    std::vector<std::pair<int, Payout>> _payouts;  // by card
    OrderedMap<int, int> _pickedRewards, _freeReward;
    bool _hasPickedOne = false, _pickedAll = false, _isPlayingCardAnimation = false, _isWatching = false;
    bool _hasWatched = false;
    int _gemCost = 0;

    void OnCardPicked(const ChestRewardPicked& event);
    void PickAll() { Pay(*txtClaimAll); }
    void PickRemaining() { Pay(*txtClaimRemaining); }
    void Pay(const Text& button);
    void Watch();
    void OnPickAll(const std::string& type);
    void Claim(const std::vector<int>& taken);
    void Turn(int card, EClaimedState state);
    void ShowStage(const Ref<SceneObject>& stage);
    void SendBi();
    bool LetsTipsPop() const override { return true; }
};

// The older one: a video after the free card brings both others.
class NMainChestOpenDialogOriginalVer : public NMainChestOpenDialog {
    DESCRIBED(NMainChestOpenDialogOriginalVer, NMainChestOpenDialog)
    bool DoesVideoTakeAll() const override { return true; }
};
