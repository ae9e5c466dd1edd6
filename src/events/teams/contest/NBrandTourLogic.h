#pragma once

#include <functional>
#include <memory>
#include <string>

#include "events/framework/NBaseEventLogic.h"
#include "events/rewards/chests/NChestUtils.h"
#include "events/teams/BrandRecords.h"
#include "userdata/teams/NBrandTourData.h"

struct AddBrandTourScore;
struct TryPopDialog;

// The contest of teams, a tour of many or a match of two: members collect points in levels, and the servers rank their
// teams. Once it is over the result waits for the player, and the next one begins when he has seen it.
class NBrandTourLogic : public NBaseEventLogic<NBrandTourData> {
    DESCRIBED(NBrandTourLogic, NBaseEventLogic<NBrandTourData>)

public:
    std::string ActivityTag() const override;
    Found<NBrandTourData> EventData() const override;
    bool IsEventRunning() const override;
    bool IsEventSettling() const override;
    void BeginSample() override { BeginSample("brand_tournament", {}, {}); }
    // `name`: of its row in the event table. These lists are shown in place of the servers'.
    void BeginSample(std::string_view name, NBrandRankListData teams, NBrandUserRankData members);

    Ref<NGameDialogBase> OpenDialog();  // behind its button
    Ref<NGameDialogBase> OpenPkHelpDialog() const;

    // --- Rank lists. Who asks in a team and has another one by the time of the answer gets none --------------------
    using Teams = std::shared_ptr<const NBrandRankListData>;
    using Members = std::shared_ptr<const NBrandUserRankData>;
    using OnTeams = std::function<void(bool ok, const Teams& list)>;  // a good answer may have no list
    using OnMembers = std::function<void(bool isFresh, const Members& list)>;

    // Of the run that goes on. One that is 20 seconds old does.
    void RequestBrandTourInfo(OnTeams callback = {});
    void RequestBrandUserRank(OnMembers callback);
    // Of a run that is over.
    void RequestHistoryBrandRank(const std::string& rankId, const std::string& period, OnTeams callback);
    void RequestHistoryBrandUserRank(const std::string& rankId, const std::string& period, OnMembers callback);
    void RequestSettlementData(std::function<void(bool ok, const Teams& teams, const Members& members)> callback);

    // --- Prizes: the player has what is answered, and it is to be shown --------------------------------------------
    NChestUtils::Rewards ClaimPkReward(int chestId);  // on the way through a match
    NChestUtils::Rewards SettlePk(const NBrandRankListData& teams, const NBrandUserRankData& members);
    NChestUtils::Rewards SettleTour(int rank);  // of his team, from 0 on
    static bool HasWon(const NBrandRankListData& teams);

private:
    void Init() override;
    bool CheckBlockedOpenEvent(int uniqueId, int eventId, NActivityState activityState) const override;
    void OpenNewEvent(int uniqueId, int eventId) override;
    bool Close() override;
    std::vector<std::string> GetEventManuallyBundleNames() const override;

    void AskForRank();
    void AddScore(const AddBrandTourScore& event);
    void SendBrandTourInfo(std::function<void(bool ok)> callback);
    void OnTeamLeft();
    void OnTeamJoined();
    void UpdateStatus();
    void OnPop(const TryPopDialog& event);
    Ref<NGameDialogBase> OpenMainDialog();
    Ref<NGameDialogBase> OpenBeginDialog();
    Ref<NGameDialogBase> OpenEndDialog() const;
    Ref<NGameDialogBase> PushOnce(const std::string& name) const;

    // --- NBrandTourLogicRanks.cpp ----------------------------------------------------------------------------------
    template <class List>
    struct Cache {
        std::shared_ptr<const List> list;
        int time = 0;  // of the answer
        bool IsFresh() const;
        void Keep(const List& answer);
    };
    Cache<NBrandRankListData> teamsCache;
    Cache<NBrandUserRankData> membersCache;

    void RequestStatus(std::function<void(bool isOpen, const NBrandRankStatus& status)> callback);
    void EnterRank(const NBrandRankStatus& status);
    void CompleteWithoutResult();  // the servers have none for the player's team
    void SendTourBegin();
    void SendTourEnd(long long teamPoints);
    void SendPkBegin();
    std::optional<std::pair<Teams, Members>> sampleLists;
    void SendPkEnd(const NBrandRankListData& teams, const NBrandUserRankData& members);
    NChestUtils::Rewards ClaimChests(const std::vector<int>& chests, const std::string& rankSubId);
};
