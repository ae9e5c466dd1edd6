#pragma once

#include <string>
#include <vector>

#include "core/bus/NLogicBase.h"
#include "events/rewards/chests/NChestUtils.h"
#include "events/shop/membership/MemberShipEvents.h"
#include "tables/NTableManager.h"

struct IAP_PurchaseSubscriptionSuccess;

// The membership: a card that brings a present each game day, and one at the start.
class NMemberShipLogic : public NLogicBase {
    DESCRIBED(NMemberShipLogic, NLogicBase)

public:
    static TableRow<NTableMembership> Card();
    static NChestUtils::Rewards DailyReward();
    static NChestUtils::Rewards FirstReward();                // once for each player
    static bool WasMember();                                  // he holds it, or held it before
    static void ShowIntro(MembershipIntroScenario scenario);  // tells who has none what it is

    void Buy();
    void RefreshMemberShip(const std::vector<std::string>& identifiers);  // all that a store knows of, by its names
    static NChestUtils::Rewards CollectFirstReward();                     // nothing the second time
    NChestUtils::Rewards CollectDailyReward();                            // nothing when there is none today

private:
    bool hadDailyReward = false;
    MembershipIntroScenario currentScenario{};

    void registerEvents() override;
    void UpdatePerSec();
    void OnBuySubscriptionFinish(const IAP_PurchaseSubscriptionSuccess& event);
    void OnOpenBuyDialog(const OpenMemberShipBuyDialog& event);
    void Report(const std::string& step) const;
    static void ShowIntroOnceADay();
};
