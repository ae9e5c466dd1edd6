#pragma once

#include <string>
#include <vector>

#include "core/bus/NLogicBase.h"
#include "home/story/StoryEvents.h"

// Moves players to other A/B groups while they play: those whom the servers expect to pay or to watch ads, those who
// have paid, those of groups that no longer exist, and half of some groups. A move that the first two rules have
// decided on waits for a level at which it does no harm, and comes once in a player's life.
class NUserTypeLogic : public NLogicBase {
    DESCRIBED(NUserTypeLogic, NLogicBase)

public:
    static constexpr const char *COND_BUY_IAP = "buy_iap_id", *COND_NOT_BUY_IAP = "not_buy_iap_id";

private:
    static constexpr int requestMarketTagInterval = 120;  // seconds
    int requestMarketTagTimeStamp = 0;                    // server time of the last one

    void registerEvents() override;
    void OnLevel();

    void OnStoryContent(const StoryContentFinishBi& event);
    void TryToRequestMarketTag();
    void OnMarketTag(const std::string& tag);
    static void CheckPaidUser();
    static bool TryToSwitch();  // when a group waits
    static void TryToMergeGroupSwitch();
    static void TryToGroupNumberABTest();
};
