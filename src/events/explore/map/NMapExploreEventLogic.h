#pragma once

#include "events/explore/map/MapExploreEvents.h"
#include "events/framework/NBaseEventLogic.h"
#include "match3/levels/NEraseStepHelper.h"
#include "userdata/explore/NMapExploreEventData.h"

class LoopedCallback;

// The explored map: levels bring the lanterns with which the player goes on there, and some come back by themselves. It
// leads to the map, and tells when he has enough of them and when all is over.
class NMapExploreEventLogic : public NBaseEventLogic<NMapExploreEventData>, public IEraseStepCompHandler {
    DESCRIBED(NMapExploreEventLogic, NBaseEventLogic<NMapExploreEventData>)

public:
    std::string ActivityTag() const override;
    Found<NMapExploreEventData> EventData() const override;
    bool IsEventRunning() const override;
    bool IsEventSettling() const override;

private:
    bool isMapLoading = false;
    Ref<LoopedCallback> recovery;

    void Init() override;
    bool IsBundleReadyForEventOpen(const NTableEvent::Entry& event) const override;
    bool CheckBlockedOpenEvent(int uniqueId, int eventId, NActivityState activityState) const override;
    bool Close() override;
    std::vector<std::string> GetEventManuallyBundleNames() const override;

    void ProcessRunningState();
    void HandleEnergyRecovery();

    void OnEnterMap(const EnterMap& event);
    void ShowMap(std::function<void()> onShown, std::function<void()> closeAction);

    void OnProgress(const EventMapExploreProgressChanged& event);
    Ref<NGameDialogBase> TryShowEnergyCompleteDialog();
    Ref<NGameDialogBase> TryShowEndDialog(bool isForced);

    bool IsEnable(NGameMode gameMode) override;
    Ref<IEraseStepComponent> TryLoadComponent(NEraseStep step, int position, const NEraseStepData& stepData,
                                              NGameDialogBase& dialog) override;
};
