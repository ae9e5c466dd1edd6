#pragma once

#include "events/framework/NBaseEventLogic.h"
#include "events/rewards/chests/NChestUtils.h"
#include "match3/levels/NEraseStepHelper.h"
#include "userdata/mini/NSnackBarEventData.h"

struct TryPopDialog;

// The snack bar: levels bring materials, from which the player cooks. Each dish pays at once, and the last one of the
// day brings a chest.
class NSnackBarLogic : public NBaseEventLogic<NSnackBarEventData>, public IEraseStepCompHandler {
    DESCRIBED(NSnackBarLogic, NBaseEventLogic<NSnackBarEventData>)

public:
    std::string ActivityTag() const override;
    Found<NSnackBarEventData> EventData() const override;
    std::optional<StoryTimingData> GetTriggerStoryTiming(bool isEnterHome) const override;

    // What he gets for it is the player's from then on, and to be shown. Of nothing when he can't cook it.
    struct Dish {
        TableRow<NTableSnackRecipe> recipe;
        Payout pay;
        NChestUtils::Rewards chest;
    };
    Dish Cook(TableRow<NTableSnackRecipe> recipe);
    void ShowDish(Dish dish, std::function<void()> onSeen);
    void NoteGreeting() const;  // it needs no other one today

private:
    void Init() override;
    void OpenNewEvent(int uniqueId, int eventId) override;
    bool Close() override;
    std::vector<std::string> GetEventManuallyBundleNames() const override;
    void RefreshEventStateAfterHandle() override;

    void ReportRun(const char* reason);
    void ShowChest(NChestUtils::Rewards chest);
    void TryPopUp(const TryPopDialog& event);

    bool IsEnable(NGameMode gameMode) override;
    Ref<IEraseStepComponent> TryLoadComponent(NEraseStep step, int position, const NEraseStepData& stepData,
                                              NGameDialogBase& dialog) override;
};
