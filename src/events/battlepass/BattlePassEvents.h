#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/bus/NGameEvent.h"

struct BattlePassAddScore : NGameEventBase<BattlePassAddScore> {
    int addScore = 0;
};

// The player has bought the pass, or a pack with points for it.
struct BattlePassBuy : NGameEventBase<BattlePassBuy> {
    std::function<void(const std::vector<int>& itemIds)> exRewardCallBack;  // what an extra chest gave
};
struct AcceptBattlePassPackBuy : NGameEventBase<AcceptBattlePassPackBuy> {
    int iapId = 0;
};

// The common reward dialog has closed: what waits for it goes on.
struct BattlePassRewardAnimPlayed : NGameEventBase<BattlePassRewardAnimPlayed> {};
struct BattlePassMainDlgDisappeared : NGameEventBase<BattlePassMainDlgDisappeared> {};

struct BattlePassEnd : NGameEventBase<BattlePassEnd> {};
struct ShowBattlePassBuyDialog : NGameEventBase<ShowBattlePassBuyDialog> {
    std::string slot;  // from where the player comes
};
