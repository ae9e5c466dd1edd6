#pragma once

#include "core/bus/NLogicBase.h"
#include "events/framework/IEventHandle.h"
#include "events/rewards/chests/NChestUtils.h"
#include "home/main/PopEvents.h"
#include "userdata/explore/MonopolyResult.h"

// The dice board: opens its runs, rolls what won levels have brought, and pays what comes of it. A result is paid once,
// when it is taken out of the save; the dialog shows what was paid, and whatever it has not shown when it goes is paid
// without it.
class NMonopolyLogic : public NLogicBase, public IEventHandle {
    DESCRIBED(NMonopolyLogic, NLogicBase)

public:
    std::string ActivityTag() const override;
    bool IsEventRunning() const override;
    int CurrentEventId() const override;
    int CurrentRun() const override;
    void BeginSample() override;

    struct Gain {
        MonopolyResult result;
        bool isNewCell = false;        // it counts for its group from now on
        int group = -1;                // that is complete with it
        NChestUtils::Rewards rewards;  // the player's already
    };
    Ref<NGameDialogBase> OpenDialog();  // rolls all that the player has, and shows it
    static Ref<NGameDialogBase> PushDialog(const std::string& name);

    std::optional<Gain> PayNext(bool isShown = true);  // none: all is paid
    NChestUtils::Rewards PayLap(int lap);  // the chest of the first lap up to that one that was not paid yet
    void PayAll(bool isShown);

private:
    void registerEvents() override;
    void CheckState();
    void Open(int id, bool isNew, int eventId);
    void OnPop(const TryPopDialog& event);
};
