#pragma once

#include "core/bus/NLogicBase.h"
#include "events/framework/IEventHandle.h"
#include "events/shop/piggybank/NPiggyBankHelper.h"

struct TryPopDialog;

struct PiggyBankCurrentState : NGameEventBase<PiggyBankCurrentState> {  // it has changed
    PiggyBankState bankState = PiggyBankState::CLOSE;
};

struct PiggyBankDebugRestBank : NGameEventBase<PiggyBankDebugRestBank> {};  // for developers: an empty one

// Opens a bank for each run of its event. Once the player has bought what is in it, it stays shut for a while, and for
// the rest of the run when he has bought it as often as he may.
class NPiggyBankLogic : public NLogicBase, public IEventHandle {
    DESCRIBED(NPiggyBankLogic, NLogicBase)

public:
    std::string ActivityTag() const override;
    bool IsEventRunning() const override { return NPiggyBankHelper::BankState() != PiggyBankState::CLOSE; }
    int CurrentEventId() const override;
    std::vector<StoryTimingData> GetCorrectStoryTimings() const override { return {}; }

private:
    void registerEvents() override;
    void UpdatePiggyBankData();
    static PiggyBankState FollowRun();
    static void Fill();
    void Restart();
    static void ApplyPiggyBankDataAfterIAP();
    static std::string FirstShowKey();
    static bool CheckFirstShowPackageDialog();
    static void OnTryPopDialog(const TryPopDialog& event);
};
