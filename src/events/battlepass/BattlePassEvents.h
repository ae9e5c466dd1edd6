#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/bus/NGameEvent.h"
#include "engine/base/Math.h"
#include "engine/scene/SceneObject.h"
#include "events/rewards/chests/NChestUtils.h"
#include "userdata/battlepass/NBattlePassData.h"

namespace BattlePassProp {
struct State : NGameEventBase<State> {  // a new listener gets the current value at once
    NBattlePassData::State state = NBattlePassData::State::CLOSE;
};
}  // namespace BattlePassProp

// --- What its module is asked for -----------------------------------------------------------------------------------

struct ClickBattlePassIcon : NGameEventBase<ClickBattlePassIcon> {};  // open it
struct ClaimBattlePassReward : NGameEventBase<ClaimBattlePassReward> {
    int rewardLevel = 0;
    bool isFree = false;  // or the one for holders of the paid pass
    bool showRewardDialog = false;
    std::function<void(bool isClaimed)> callback;
};
struct BattlePassAddScore : NGameEventBase<BattlePassAddScore> {
    int addScore = 0;
};
struct AutoCheckTask : NGameEventBase<AutoCheckTask> {  // look every second for done and new tasks, or no longer
    bool autoCheck = false;
};
struct BattlePassUnlockAnimationDone : NGameEventBase<BattlePassUnlockAnimationDone> {};  // he has seen what he reached
struct ShowBattlePassBuyDialog : NGameEventBase<ShowBattlePassBuyDialog> {
    std::string slot;  // from where the player comes
};
struct BuyBattlePassPack : NGameEventBase<BuyBattlePassPack> {
    BattlePassPackType type = BattlePassPackType::None;
    std::string slot;
};

// The player has bought the pass, or a pack with points for it.
struct BattlePassBuy : NGameEventBase<BattlePassBuy> {};
struct AcceptBattlePassPackBuy : NGameEventBase<AcceptBattlePassPackBuy> {
    int iapId = 0;
};

// --- What it tells --------------------------------------------------------------------------------------------------

struct BattlePassAddScoreDone : NGameEventBase<BattlePassAddScoreDone> {};
struct BattlePassBuyDone : NGameEventBase<BattlePassBuyDone> {};  // all that it brings is granted
struct BattlepassQuestRefreshed : NGameEventBase<BattlepassQuestRefreshed> {
    std::vector<int> newTimedQuests, newNormalQuests, oldTimeQuests, oldNormalQuests;
};
struct BattlePassEnd : NGameEventBase<BattlePassEnd> {};

// --- Among its dialogs -----------------------------------------------------------------------------------------------

struct ShowBattlePassBubble : NGameEventBase<ShowBattlePassBubble> {
    Ref<SceneObject> trans;  // it points at that
    bool showDetail = false;
    std::string desc;
    int chestId = 0;        // whose contents it tells; 0: none
    int recordChestId = 0;  // of the reward that was tapped
};
struct ClickSpecialReward : NGameEventBase<ClickSpecialReward> {  // the track is to show that level
    int rewardLevel = 0;
};
struct PlayAnimFlyCreditIcon : NGameEventBase<PlayAnimFlyCreditIcon> {  // the stars of a task that is done
    Vector3 startPos;
    int score = 0;
};
struct PlayingAnimTaskPage : NGameEventBase<PlayingAnimTaskPage> {  // meanwhile nothing can be tapped
    bool playing = false;
};
struct BattlePassSelectRewardPage : NGameEventBase<BattlePassSelectRewardPage> {};
struct RefreshBattlePassUI : NGameEventBase<RefreshBattlePassUI> {};

// The common reward dialog has closed: what waits for it goes on.
struct BattlePassRewardAnimPlayed : NGameEventBase<BattlePassRewardAnimPlayed> {};
struct BattlePassMainDlgDisappeared : NGameEventBase<BattlePassMainDlgDisappeared> {};
