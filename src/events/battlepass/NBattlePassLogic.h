#pragma once

#include "core/bus/NLogicBase.h"
#include "events/battlepass/BattlePassEvents.h"
#include "events/framework/IEventHandle.h"

class NGameDialogBase;
struct EraseGameFinish;
struct EraseStartGame;
struct TryPopDialog;

// The season pass. A season runs from the dialog that offers it to the last reward that it owes.
class NBattlePassLogic : public NLogicBase, public IEventHandle {
    DESCRIBED(NBattlePassLogic, NLogicBase)

public:
    std::string ActivityTag() const override;
    bool IsEventRunning() const override;
    int CurrentEventId() const override;
    int CurrentRun() const override;
    std::vector<StoryTimingData> GetCorrectStoryTimings() const override { return {}; }
    void BeginSample() override { BeginSeason(6); }
    static void BeginSeason(int eventId);  // now, whatever the calendar says: for samples
    static void PostGift();                // that of whoever bought the pass, in the chat of his team
    NChestUtils::Rewards TakeExtraRewards() { return std::exchange(_extraRewards, {}); }

private:
    void registerEvents() override;

    // --- The season --------------------------------------------------------------------------------------------------
    void ListenForSeason();
    void RefreshState();  // asks the calendar anew
    void CheckState();    // brings the record in line with it
    void Open(int uniqueId, int eventId, bool isNew);
    void Close(const char* reason);
    void CheckBattlepassTaskCompleted();
    bool _autoCheckTask = false;  // every second

    // --- Stars -------------------------------------------------------------------------------------------------------
    void ListenForStars();
    static void OnLevelStart(const EraseStartGame& event);
    void OnLevelFinish(const EraseGameFinish& event);
    void OnAddScore(const BattlePassAddScore& event);

    // --- Rewards (NBattlePassLogicRewards.cpp) -----------------------------------------------------------------------
    void ListenForRewards();
    bool ClaimReward(int rewardLevel, bool isFree, bool showDialog);
    static void NotifyHaveReward();  // the red mark on its button

    // --- What pops up (NBattlePassLogicPops.cpp) ---------------------------------------------------------------------
    using Answer = std::function<void(Ref<NGameDialogBase>)>;
    void ListenForPopUps();
    void OnDetailPopUp(const TryPopDialog& event);
    bool SettleLastSeason(const TryPopDialog& event);  // true: it answers
    void ClaimAllReward(const Answer& answer);
    void ShowFinishedDialog(const Answer& answer);
    Ref<NGameDialogBase> OfferSeason();
    Ref<NGameDialogBase> ShowNews();
    bool _willPop = false;  // he has reached a level of which he doesn't know yet

    // --- What is sold (NBattlePassLogicPacks.cpp) --------------------------------------------------------------------
    void ListenForPurchases();
    void OnBattlePassBuy(const BattlePassBuy& event);
    void SendGiftToTeam();
    void OnAcceptPack(const AcceptBattlePassPackBuy& event);
    static Ref<NGameDialogBase> PopUpPacks();
    std::string _transaction;            // of the purchase that is being granted
    NChestUtils::Rewards _extraRewards;  // of the chest that came with the pass, until the player has seen it
};
