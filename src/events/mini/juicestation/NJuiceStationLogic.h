#pragma once

#include "events/framework/NBaseEventLogic.h"
#include "events/mini/juicestation/JuiceStationEvents.h"
#include "events/rewards/chests/NChestUtils.h"
#include "match3/levels/NEraseStepHelper.h"
#include "userdata/mini/NJuiceStationData.h"

struct TryPopDialog;

// The juice station: levels bring fruit, with which the player fills orders. They bring points, which open chests, or
// coins and gems.
class NJuiceStationLogic : public NBaseEventLogic<NJuiceStationData>, public IEraseStepCompHandler {
    DESCRIBED(NJuiceStationLogic, NBaseEventLogic<NJuiceStationData>)

public:
    std::string ActivityTag() const override;
    Found<NJuiceStationData> EventData() const override;
    bool IsEventRunning() const override;  // orders are left
    std::optional<StoryTimingData> GetTriggerStoryTiming(bool isEnterHome) const override;

    void OpenMainDialog() const;
    void OpenPointTipDialog(bool isEnough) const { PushPointTipDialog(isEnough); }

    // The shown orders get all the juice that the stock allows. What that pays is the player's now, and to be shown.
    struct Won {
        std::vector<Payout> orders;
        NChestUtils::Rewards chests;
    };
    Won MakeJuice();

    // What the last won level has brought, once.
    OrderedMap<NElementName, int> TakeLastCollected() { return std::exchange(lastCollected, {}); }
    bool HasLastCollected() const { return !lastCollected.IsEmpty(); }

private:
    void Init() override;
    bool CheckBlockedOpenEvent(int uniqueId, int eventId, NActivityState activityState) const override;
    void OpenNewEvent(int uniqueId, int eventId) override;
    std::vector<std::string> GetEventManuallyBundleNames() const override;

    void AddElement(const AddJuiceElement& event);
    void Fill(NJuiceStationOrderData& order);
    Payout Collect(int orderId);  // of nothing where it brings points
    NChestUtils::Rewards OpenChests(int scoreBefore);
    Ref<NGameDialogBase> PushPointTipDialog(bool isEnough) const;
    void TryPopPointTipDialog(const TryPopDialog& event);

    bool IsEnable(NGameMode gameMode) override { return IsMainLevel(gameMode) && IsEventRunning(); }
    Ref<IEraseStepComponent> TryLoadComponent(NEraseStep step, int position, const NEraseStepData& stepData,
                                              NGameDialogBase& dialog) override;

    OrderedMap<NElementName, int> lastCollected;
};
