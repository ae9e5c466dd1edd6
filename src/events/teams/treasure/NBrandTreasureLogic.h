#pragma once

#include <functional>
#include <memory>
#include <string>

#include "events/framework/NBaseEventLogic.h"
#include "events/rewards/chests/NChestUtils.h"
#include "events/teams/BrandRecords.h"
#include "userdata/teams/NBrandTreasureData.h"

struct TryPopDialog;

// The great chest of a team: members collect points in levels, and the servers add them up. Once there are enough, each
// who has helped gets what is in it, and the three best a chest on top. The servers know who that is.
class NBrandTreasureLogic : public NBaseEventLogic<NBrandTreasureData> {
    DESCRIBED(NBrandTreasureLogic, NBaseEventLogic<NBrandTreasureData>)

public:
    std::string ActivityTag() const override;
    Found<NBrandTreasureData> EventData() const override;
    bool IsEventRunning() const override;
    bool IsEventSettling() const override;  // also before its end, as soon as the chest is full
    void BeginSample() override { BeginSample({}); }
    void BeginSample(const NBrandActivityRankInfo& ranks);  // shown in place of the servers'

    Ref<NGameDialogBase> OpenDialog();  // behind its button
    Ref<NGameDialogBase> ShowMainBrandChestDetailDialog();
    Ref<NGameDialogBase> ShowMainBrandChestRewardDialog() const;

    using Ranks = std::shared_ptr<const NBrandActivityRankInfo>;
    void RequestRanks(std::function<void(const Ranks& ranks)> callback);  // with the player's points; none: no answer
    void RequestUserInfo(std::function<void(bool ok)> callback = {});     // whether he is rewarded, into the record
    NChestUtils::Rewards ClaimChests();  // of a run with a result: what it brings is the player's, and to be shown

private:
    void Init() override;
    void RefreshEventStateBeforeHandle() override { CheckRankExpireClear(); }
    void HandleAfterEventOpen(NActivityState activityState) override;
    bool CheckBlockedOpenEvent(int uniqueId, int eventId, NActivityState activityState) const override;
    void OpenNewEvent(int uniqueId, int eventId) override;
    bool Close() override;
    std::vector<std::string> GetEventManuallyBundleNames() const override;
    void CheckRankExpireClear();

    void AddScore(int score, std::function<void()> callback = {});
    void SendScore(std::function<void(bool ok)> callback);
    void CheckStatus(std::function<void()> callback = {});
    void EnterTeamEvent(bool isInTeam);
    void OnTeamChanged(bool isInTeam);

    void OnPop(const TryPopDialog& event);
    void ForgetUnlessRewarded();
    Ref<NGameDialogBase> ShowBeginDialogOnce();
    Ref<NGameDialogBase> ShowMainBrandChestBeginDialog();

    void SendBegin(const char* action);
    void SendEnd(const char* action, const char* result);
    void SendPoint(int addNum);
    void DebugPrint(const char* tag) const;

    Ranks sampleRanks;
    bool isAskingStatus = false;
    int lastStatusTime = 0;  // when it was asked for last
};
