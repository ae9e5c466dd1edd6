#pragma once

#include <functional>
#include <memory>
#include <string>

#include "core/bus/NLogicBase.h"
#include "events/framework/IEventHandle.h"
#include "events/rewards/chests/NChestUtils.h"
#include "events/tournaments/TournamentEvents.h"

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
    bool BeginsRuns() const override { return false; }  // before there is a rank list to see
    void BeginSample() override { BeginContest(34); }
    void BeginContest(int eventId);

private:
    void registerEvents() override;

    // --- Its runs -----------------------------------------------------------------------------------------------
    void UpdateTournamentData();
    bool CloseEndedRun(int run);  // false: what has become of it is not known yet
    void Open(int eventId, int run);
    void AddScore(int points);

    // --- Prizes -------------------------------------------------------------------------------------------------
    void CompleteCup(const TournamentComplete& event);
    void CompleteRace(const RaceTournamentAutoCollectReward& event);
    void Settle(const std::vector<int>& chests, int divisionRank, const std::string& words);

    // --- Rank lists (NTournamentLogicRanks.cpp) -----------------------------------------------------------------
    using OnList = std::function<void(std::shared_ptr<UIRankData> list)>;
    Ref<Component> lastOwner;  // who waits for a list

    void ListenForRanks();
    static void SendTournamentRank(std::function<void(bool ok)> callback = {});
    // Without an owner nobody sees it: it is never in the way of those who wait.
    void RequestRankList(Ref<Component> owner, const std::string& rankSubId, OnList callback);
    void RequestServerList(const std::string& rankSubId, OnList callback);
    static std::shared_ptr<UIRankData> MakeLocalList();
    void RefreshRank(const std::string& rankSubId = {});  // the player's own
};
