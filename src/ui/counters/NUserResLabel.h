#pragma once

#include <optional>

#include "ui/ResourceEvents.h"
#include "ui/counters/NUserResourceTarget.h"

class Text;

// Shows a balance of the player. While a reward flies to it, it keeps the old value, and counts up when that lands: see
// Payout.
class NUserResLabel : public NUserResourceTarget {
    DESCRIBED(NUserResLabel, NUserResourceTarget)

public:
    virtual ItemType GetItemType() const { return ItemType::INVALID; }
    void SetInitValue(long long value) { _initValue = value; }  // shown at first, right after it was made

protected:
    virtual void Init();         // begins to follow the rewards
    void Sync(long long count);  // the balance is known
    void OnSyncPause();          // the next change is not shown
    virtual void OnSyncAnim(const UserResSyncAnim& event);
    bool IsWaiting() const { return _syncWaiting; }

    // For labels that show more than the number: it has changed at once, begins to count, and has counted.
    virtual void OnRunLabelSync(long long count) { (void)count; }
    virtual void OnRunLabelSyncAnim() {}
    virtual void OnFinishLabelSyncAnim() {}
    virtual void Show(long long count);  // also while it counts

    Ref<Text> label;
    std::optional<long long> _initValue;

private:
    bool _syncPause = false, _syncWaiting = false;  // until the next change; until one is shown
    bool countsNext = false;                        // the next change is counted up to
    std::optional<long long> _currentDisplayCount;  // what it shows or counts towards
    std::optional<Tween> counting;

    void Count(long long from, long long to);
};

// The balances that stand in a label of their own: the component lies beside its text.
class NUserBalanceLabel : public NUserResLabel {
    DESCRIBED(NUserBalanceLabel, NUserResLabel)

protected:
    virtual void Follow() = 0;  // the balance
    void OnStart() override;
};

class NUserCoinLabel : public NUserBalanceLabel {
    DESCRIBED(NUserCoinLabel, NUserBalanceLabel)
    ItemType GetItemType() const override { return ItemType::COIN; }
    void Follow() override;
};
class NUserGemLabel : public NUserBalanceLabel {
    DESCRIBED(NUserGemLabel, NUserBalanceLabel)
    ItemType GetItemType() const override { return ItemType::GEM; }
    void Follow() override;
};
class NUserTicketLabel : public NUserBalanceLabel {
    DESCRIBED(NUserTicketLabel, NUserBalanceLabel)
    ItemType GetItemType() const override { return ItemType::TICKET; }
    void Follow() override;
};
class NUserPetCoinLabel : public NUserBalanceLabel {
    DESCRIBED(NUserPetCoinLabel, NUserBalanceLabel)
    ItemType GetItemType() const override { return ItemType::PET_COIN; }
    void Follow() override;
};

// The currency of a festival, and that of the festival to which the player's room belongs, else of the running one.
class NUserFestivalCurrencyLabel : public NUserBalanceLabel {
    DESCRIBED(NUserFestivalCurrencyLabel, NUserBalanceLabel)

public:
    ItemType GetItemType() const override { return ItemType::FESTIVAL_CURRENCY; }
    void SetCurrencyType(const std::string& type) { currencyType = type; }

private:
    std::string currencyType;
    void Follow() override;
};
class NUserFestivalRoomCurrencyLabel : public NUserBalanceLabel {
    DESCRIBED(NUserFestivalRoomCurrencyLabel, NUserBalanceLabel)
    ItemType GetItemType() const override { return ItemType::FESTIVAL_CURRENCY; }
    void Follow() override;
    void OnEnabled() override;
    void ShowCurrent();
};

// The player's level and name, beside their texts.
class NUserLevelLabel : public NComponentBase {
    DESCRIBED(NUserLevelLabel, NComponentBase)

private:
    std::string usedTid;  // the text around the level; "": it stands alone
    void OnStart() override;
};
class NUserNameLabel : public NComponentBase {
    DESCRIBED(NUserNameLabel, NComponentBase)
    void OnStart() override;
};
