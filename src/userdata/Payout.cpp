/*
 * Grants rewards at once while their counters wait for the icons. Grant pauses the counter, notes
 * the amount as on its way and adds it to the wallet; FlyFrom later starts the animation, whose
 * landing lets the counter go on. Payouts and flights share one Hold, and when the last of them
 * lets go, its destructor does what a landing would have done. The amounts on their way are kept
 * per item type for the whole game.
 */
#include "userdata/Payout.h"

#include <algorithm>
#include <map>
#include <tuple>

#include "core/bus/NEventManager.h"
#include "core/time/RoutineManager.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Routine.h"
#include "engine/scene/Time.h"
#include "home/main/MainEvents.h"
#include "runtime/NGameRuntime.h"
#include "tables/ItemTables.h"
#include "ui/ResourceEvents.h"
#include "ui/SoundEvents.h"
#include "userdata/NUserData.h"
#include "userdata/UserDataEvents.h"
#include "userdata/Wallet.h"
#include "userdata/queries/Items.h"

template <class T>
static void Tell(const T& event) {
    NEventManager::Instance()->Send(event);
}

// The counter of one reward stands still while this lives, at the longest until the reward has landed.
class Payout::Hold {
public:
    Hold(int itemId, ItemType type, int count) : itemId(itemId), type(type), count(count) {}
    // May run at any moment, also while a listener is at work: the game hears of it in the next frame.
    ~Hold() {
        Arrive();
        if (hasLanded || Loop::isQuitting) return;
        // Captures copies and not the object, which is gone by the next frame.
        Loop::Post([type = type, isCounterShown = isCounterShown] { LetCounterGoOn(type, isCounterShown); });
    }
    void ShowCounter() {
        isCounterShown = true;
        Tell(PlaySingleFaceElementAnimation::Create(type, true));
    }
    void Land() {
        Arrive();
        // Only the first landing moves the counter; later calls and the destructor find the flag
        // set.
        if (!std::exchange(hasLanded, true)) LetCounterGoOn(type, isCounterShown);
    }
    // Remembers in waiting what it added to the total, so that Arrive takes off exactly that.
    void Wait() { onItsWay[type] += waiting = count; }
    static inline std::map<ItemType, int> onItsWay;

    const int itemId;
    const ItemType type;
    const int count;

private:
    static void LetCounterGoOn(ItemType type, bool isCounterShown) {
        // Gems and coins may be held apart from the balance, so they are merged before the counter
        // is told to catch up.
        if (type == ItemType::GEM) NGameRuntime::UserData()->MergeGemsFromDelay(false);
        if (type == ItemType::COIN) NGameRuntime::UserData()->MergeCoinsFromDelay(false);
        Tell(UserResSyncAnim::Create(type));
        if (!isCounterShown) return;
        RoutineExtensions::DoDelay([type] { Tell(PlaySingleFaceElementAnimation::Create(type, false)); }, 0.8f);
    }
    // Sets waiting to zero as it subtracts, so a second call takes off nothing. A Hold that never
    // waited also subtracts 0.
    void Arrive() { onItsWay[type] -= std::exchange(waiting, 0); }
    int waiting = 0;
    bool hasLanded = false, isCounterShown = false;
};

int Payout::ItemId() const { return hold ? hold->itemId : 0; }
int Payout::Count() const { return hold ? hold->count : 0; }

int Payout::OnItsWay(ItemType type) { return Hold::onItsWay[type]; }
bool Payout::IsAnyOnItsWay() {
    return std::ranges::any_of(Hold::onItsWay, [](const auto& each) { return each.second > 0; });
}

Routine Payout::AllLanded() {
    // The deadline is fixed once, when the wait begins, and not moved by later checks.
    co_await Until([until = Time::now + 2] { return !IsAnyOnItsWay() || Time::now >= until; });
}

Payout Payout::OfGranted(const ItemRef& item, int count) {
    const auto row = NTableManager::GetItemByID(item.id ? item.id : NGameTableTools::GetItemIdOfType(item.type));
    Payout payout;
    if (row && row->Type != ItemType::INVALID) payout.hold = std::make_shared<Hold>(row->Id, row->Type, count);
    return payout;
}

Payout Payout::Grant(const ItemRef& item, int count, const std::string& slot, int chestId) {
    return Grant(UserAddItem{.item = item, .count = count, .slot = slot, .chestId = chestId});
}

Payout Payout::Grant(const UserAddItem& gift) {
    UserAddItem reward = gift;
    std::tie(reward.item.id, reward.count) = NGameTableTools::GiftOf(gift.item.id, gift.count);
    // Made before the wallet changes, because the counter must be paused by the time the balance
    // does.
    Payout payout = OfGranted(reward.item, reward.count);
    // A paused counter skips the next change: there must be one.
    if (payout && reward.count > 0 && !reward.delayed) {
        Tell(UserResSyncPause::Create(payout.hold->type));
        payout.hold->Wait();
    }
    // If the wallet refuses, the local payout ends here as the only owner, and its Hold releases
    // the paused counter.
    return Wallet::Add(reward) ? payout : Payout();
}

void Payout::FlyFrom(const Vector3& place, const Flight& flight) const {
    if (!hold) return;
    if (flight.showsCounter) hold->ShowCounter();
    // The captured hold keeps the reward alive through the delay, even if the caller drops its
    // payout.
    const auto start = [hold = hold, place, flight] {
        if (!flight.sound.empty()) Tell(PlaySound::Create(flight.sound));
        std::function<void()> onLanding = [hold] { hold->Land(); };
        // Moves the landing to the timer and leaves onFinish empty, so the counter goes on after
        // countAfter seconds and not when the icons arrive.
        if (flight.countAfter > 0) RoutineExtensions::DoDelay(std::exchange(onLanding, {}), flight.countAfter);
        Tell(FlyUserResourceAnim{.itemId = hold->itemId,
                                 .fromPos = place,
                                 .count = hold->count,
                                 .onFinish = onLanding,
                                 .flyPara = flight.flyPara});
    };
    // With after at 0 the flight starts in 0.1 seconds, or in 0.5 if the counter has to come into
    // view first; an after of 0.6 stays 0.6.
    RoutineExtensions::DoDelay(start, std::max(flight.after, flight.showsCounter ? 0.5f : 0.1f));
}
