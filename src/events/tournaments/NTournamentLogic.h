#pragma once

#include <functional>
#include <memory>
#include <string>

#include "core/bus/NLogicBase.h"
#include "events/framework/IEventHandle.h"
#include "events/rewards/chests/NChestUtils.h"
#include "events/tournaments/TournamentEvents.h"
#include "home/main/PopTypes.h"

class NGameDialogBase;

// Tournaments and races by points. A run opens with the calendar, once the last one is settled; won levels bring
// points, the servers or the game's own opponents make the rank list, and when it is over the player gets what his rank
// wins.
class NTournamentLogic : public NLogicBase, public IEventHandle {
    DESCRIBED(NTournamentLogic, NLogicBase)

public:
    std::string ActivityTag() const override;
    bool IsEventRunning() const override;
    int CurrentEventId() const override;
    bool IsEventSettling() const override;
    void BeginSample() override { BeginContest(34); }
    void BeginContest(int eventId);
    static NChestUtils::Rewards ClaimProcReward(int idx);  // a chest on the way of a race

private:
    void registerEvents() override;

    // --- Its runs -----------------------------------------------------------------------------------------------
    void UpdateTournamentData();
    bool CloseEndedRun(int eventId, int run);  // false: what has become of it is not known yet
    void Open(int eventId, int run);
    void GrantForgottenChests();
    void AddScore(int points);
    Ref<NGameDialogBase> PopUp(PopEvent event);
    NChestUtils::Rewards forgotten;  // granted, and still to be shown

    // --- Prizes -------------------------------------------------------------------------------------------------
    void CompleteCup(const TournamentComplete& event);
    void CompleteRace(const RaceTournamentAutoCollectReward& event);
    static void Settle(std::vector<int> chests, int rank, const std::string& title);
    static void ShowTourDivisionChangeDialog(int oldDivisionIndex,
                                             const std::vector<TableRow<NTableTournament>>& divisions);

    // --- Rank lists (NTournamentLogicRanks.cpp) -----------------------------------------------------------------
    using OnList = std::function<void(std::shared_ptr<UIRankData> list)>;
    Ref<Component> lastOwner;                 // who waits for a list
    std::shared_ptr<UIRankData> lastOwnList;  // the last one in which the player's own place was looked up

    void ListenForRanks();
    static void SendTournamentRank(std::function<void(bool ok)> callback = {});
    // Without an owner nobody sees it: it is never in the way of those who wait.
    void RequestRankList(Ref<Component> owner, const std::string& rankSubId, OnList callback);
    void RequestServerList(const std::string& rankSubId, OnList callback);
    static std::shared_ptr<UIRankData> MakeFirstList();  // before the player has points
    static std::shared_ptr<UIRankData> MakeLocalList();
    void RefreshRank(const std::string& rankSubId = {});  // the player's own
};
