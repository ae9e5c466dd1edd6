#pragma once

#include "events/tournaments/NBaseTourLogic.h"
#include "events/tournaments/TournamentEvents.h"
#include "events/tournaments/elite/EliteTournamentEvents.h"
#include "home/main/PopTypes.h"
#include "userdata/tournaments/NEliteTourData.h"

using EliteTourLogicBase = NBaseTourLogic<NEliteTourData, UIRankData>;

// The tournament of those who have won all levels. Each of its levels brings points for a rank list; at the end the
// player's place wins a chest, once he has seen the list.
class NEliteTournamentLogic : public EliteTourLogicBase {
    DESCRIBED(NEliteTournamentLogic, EliteTourLogicBase)

public:
    std::string ActivityTag() const override;
    Found<NEliteTourData> EventData() const override;
    bool IsEventSettling() const override;

    void RequestRankList(OnList callback, const std::string& rankSubId) override;
    void SendUserRank(std::function<void(bool ok)> callback) override;

private:
    void Init() override;
    bool CheckBlockedOpenEvent(int uniqueId, int eventId, NActivityState activityState) const override;
    bool IsBundleReadyForEventOpen(const NTableEvent::Entry& event) const override;
    std::vector<std::string> GetEventManuallyBundleNames() const override;

    void TakeLevelInfos(OnlineLevelInfos infos);
    void AddScore(const AddRankScore& event);
    void ReportScore();  // and where it brings him
    void OnRequest(const NEliteTourEvent::RequestRankList& event);
    void EnterRank(const UIRankData& list);  // or his new place, if he is in it already

    // --- Its end ------------------------------------------------------------------------------------------------
    void OnTryToReceiveRankAward();
    void CompleteSettlement();
    bool UpdatePerSecond();
    void DebugBI(bool isReachRewardRank, bool isOpenDialog, bool fromExpire);

    // --- Its dialogs --------------------------------------------------------------------------------------------
    Ref<NGameDialogBase> OnTryPopDialog(PopEvent event);
    Ref<NGameDialogBase> ShowDetailDialog(const std::function<void(std::function<void()> close)>& callback);
};
