#pragma once

#include <string>

#include "ads/AdEvents.h"
#include "tables/NTableManager.h"

// A kind of rewarded video: whether there may be one more today, what it tells the player first, and what it brings.
// How often each was watched is kept on this device.
class RvTypeBase {
public:
    explicit RvTypeBase(RvType rvType);
    virtual ~RvTypeBase() = default;

    TableRow<NTableAdsVideo> entry() const;  // steps and time share one
    virtual bool IsRvEnabled() const;
    int GetCurrentCount() const;    // of today
    int GetRemainingCount() const;  // the largest number without a limit
    int GetCdCountDown() const;     // seconds until the next one
    int lastModifyTime() const;     // in stable local seconds; long enough ago, when none was watched yet
    void IncreaseCount() const;
    int GetRewardParam(int index) const;  // of its row

    virtual int GetRewardNumber() const { return 0; }
    virtual void HandlePreShowRv(const RvExtra& extra) const;  // the player wants to watch one
    virtual void HandlePreReward(const RvExtra& extra) const;  // he has watched it to the end
    void OnShowFailed(const RvExtra& extra) const;

protected:
    const RvType type;

    std::string Icon(int index = 0) const;
    void Offer(const RvExtra& extra) const;  // tells him what it brings
    void Show(const RvExtra& extra) const;

private:
    // Under which its videos are counted: buttons ask often.
    const std::string _keyDate, _keyCount, _keyModify;

    int GetMaxCount() const;
};

// Kinds that bring something by themselves. What others bring, those who ask for them know.
class RvTypeGem : public RvTypeBase {
public:
    RvTypeGem() : RvTypeBase(RvType::gem) {}
    int GetRewardNumber() const override;  // more with each one of the day
    void HandlePreShowRv(const RvExtra& extra) const override;
    void HandlePreReward(const RvExtra& extra) const override;

private:
    int GetRemainingGemRvRemoveIvViewCount() const;
    void IncreaseGemRvRemoveIvViewCount() const;
};

class RvTypeEnergy : public RvTypeBase {
public:
    RvTypeEnergy() : RvTypeBase(RvType::energy) {}
    bool IsRvEnabled() const override { return RvTypeBase::IsRvEnabled() && GetCdCountDown() < 1; }
    int GetRewardNumber() const override { return GetRewardParam(0); }
    void HandlePreShowRv(const RvExtra& extra) const override { Offer(extra); }
    void HandlePreReward(const RvExtra& extra) const override;
};

class RvTypeAddTime : public RvTypeBase {
public:
    RvTypeAddTime() : RvTypeBase(RvType::addTime) {}
    int GetRewardNumber() const override { return GetRewardParam(1); }  // seconds
    void HandlePreShowRv(const RvExtra& extra) const override { Offer(extra); }
};
