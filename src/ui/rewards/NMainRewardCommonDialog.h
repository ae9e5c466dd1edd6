#pragma once

#include <vector>

#include "core/records/OrderedMap.h"
#include "events/rewards/chests/NChestUtils.h"
#include "ui/dialogs/NGameDialogBase.h"
#include "userdata/Payout.h"

class GridLayout;
class NProfileRewardItem;
class Text;

// Shows what the player got (NChestUtils): a chest opens and the rewards come out. When he closes it they fly to their
// counters.
class NMainRewardCommonDialog : public NGameDialogBase {
    DESCRIBED(NMainRewardCommonDialog, NGameDialogBase)

public:
    using Rewards = NChestUtils::Rewards;
    using Counts = OrderedMap<int, int>;  // by item id

    // Opens it with what was granted. Who can't open it now has lost nothing: the counters follow at once.
    // The chest of the first reward comes from that position, with its own words:
    static Ref<NMainRewardCommonDialog> Show(Rewards granted, const Vector3& chestPosition);
    // With other words: ids, or texts as they are. "" leaves one away, or the chest.
    static Ref<NMainRewardCommonDialog> Show(Rewards granted, const std::string& title, const std::string& content,
                                             const std::string& chestIcon = "", const Vector3& chestPosition = {});

    // `chestPosition`: where the chest comes from. `rawTxt`: the texts are no ids. "" leaves a text away, or the chest.
    void Init(int chestId, const Vector3& chestPosition);
    void Init(const std::vector<int>& chestIds, const std::string& chestIcon, const Vector3& chestPosition,
              const std::string& titleTxt, const std::string& contentTxt, bool rawTxt);
    void Init(Rewards rewards, const std::string& chestIcon, const Vector3& chestPosition, const std::string& titleTxt,
              const std::string& contentTxt, bool rawTxt);

    // For those who have granted nothing before.
    void ClaimReward(const std::string& slot, bool flyReward, bool showReceivingUI, const std::string& openChestType);
    void FlyReward(bool showReceivingUI);
    const std::vector<Ref<SceneObject>>& ItemObjects() const { return _itemsObjs; }

    // Opened without this dialog: what was in the chest is granted, and reported with the chest's type.
    static Rewards SilentOpenChest(int chestId, const std::string& slot, const std::string& chestType);
    static Counts RewardListToDict(const Rewards& rewards);
    static void SendChestBI(int chestId, const std::string& openChestType, const Counts& rewards);

protected:
    void ForgetRewards() { _chestRewards.clear(); }  // none flies: their counters follow at once
    virtual std::string openWithNoChest() const { return "Main_Reward_Dialog_appear_no_chest"; }

private:
    Ref<NProfileRewardItem> elementObj;
    Ref<SceneObject> elementRoot, chestRoot;
    Ref<GridLayout> grid;
    Ref<Text> title, content;
    Ref<SceneObject> titleObj, commonFx, beatLevelTwiceFx;

    std::vector<Ref<SceneObject>> _itemsObjs;
    Rewards _chestRewards;
    int _chestId = 0;
    bool _canClose = false, _needFlyReward = false, _showReceivingUI = false;

    void OnWake() override;
    void OnAppearFinished() override;
    void OnClose() override;
    void Init(Rewards rewards, int chestId, const Vector3& chestPosition);
    void ShowChest(const std::string& chestIcon, const Vector3& from);
};
