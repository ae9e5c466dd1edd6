#pragma once

#include "events/framework/NBaseEventLogic.h"
#include "events/mini/bakecake/BakeCakeEvents.h"
#include "events/rewards/chests/NChestUtils.h"
#include "userdata/mini/NBakeCakeEventData.h"

struct TryPopDialog;

// The baking event: each level has a cake, which is the player's when he wins it with a full pot. Whole sets of cakes
// become chests; what is left in the end gives energy.
class NBakeCakeLogic : public NBaseEventLogic<NBakeCakeEventData> {
    DESCRIBED(NBakeCakeLogic, NBaseEventLogic<NBakeCakeEventData>)

public:
    std::string ActivityTag() const override;
    Found<NBakeCakeEventData> EventData() const override;
    std::optional<StoryTimingData> GetTriggerStoryTiming(bool isEnterHome) const override;
    bool CheckStoryTriggerEventPushDialog(const std::string& storyId) const override;

    void OpenDialog() const { PushDialog(IsOver() ? "Main_Bake_Cake_Finish_Dialog" : "Main_Bake_Cake_Dialog"); }
    void LeaveDialog();  // what comes after it may begin

    std::vector<TableRow<NTableBakeCake>> Sets() const;  // the first ones get their cakes first
    bool HasWholeSet() const;
    // All whole sets become chests, which are the player's now.
    struct Baked {
        std::vector<int> sets;  // how many of each
        NChestUtils::Rewards rewards;
    };
    Baked Bake();

    int EnergyForTheRest() const;   // seconds
    Payout TakeEnergyForTheRest();  // the run is settled with it

private:
    void Init() override;
    bool CheckBlockedOpenEvent(int uniqueId, int eventId, NActivityState activityState) const override;
    void OpenNewEvent(int uniqueId, int eventId) override;
    bool OwesPlayer() const override { return EventData()->TotalCakeNum() > 0; }
    std::vector<std::string> GetEventManuallyBundleNames() const override;

    bool IsOver() const { return IsEventSettling() && !HasWholeSet(); }
    void OnCollectCake(const CollectCake& event);
    void TryPopUp(const TryPopDialog& event);
};
