/*
 * Hides up to two presents a day in furniture while a festival runs, and pays out when the player
 * buys the right piece. A tick each second opens or closes the presents and, on a new day, draws
 * them: rooms are ordered by weight, then searched for unbought places or styles. Purchase events
 * are matched against the stored list; a match is marked, announced, and rewarded through a
 * dialog. All state is in the user's NFestivalGiftData, so the tick, the purchase handlers and the
 * listeners of FestivalGiftInfo see the same list.
 */
#include "events/festival/gifts/NFestivalGiftLogic.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <ranges>

#include "analytics/EventRecords.h"
#include "core/numbers/RandomUtils.h"
#include "core/time/NTimeUtils.h"
#include "core/time/NTimerManager.h"
#include "events/festival/FestivalEvents.h"
#include "events/festival/NFestivalHelper.h"
#include "events/festival/gifts/NMainFestivalGetRewardDialog.h"
#include "events/festival/offers/FestivalOffers.h"
#include "home/main/ShownHome.h"
#include "home/rooms/FurnitureEvents.h"
#include "home/rooms/NFurnitureGroupData.h"
#include "home/rooms/NOwnedHousesData.h"
#include "home/rooms/NRoomData.h"
#include "home/rooms/RoomEvents.h"
#include "home/story/NIntroManager.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/EventTables.h"
#include "tables/HomeTables.h"
#include "tables/ItemTables.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"
#include "userdata/Payout.h"
#include "userdata/UserDataEvents.h"
#include "userdata/queries/Festivals.h"
#include "userdata/queries/Home.h"
#include "userdata/queries/Items.h"
#include "userdata/queries/RoomProgress.h"

DESCRIBE(NFestivalGiftLogic) {}

using Logic = NFestivalGiftLogic;
using GiftInfo = Logic::GiftInfo;

static NUserData& User() { return *NGameRuntime::UserData(); }
static NFestivalGiftData& Gifts() { return User().festivalGiftData(); }

void Logic::registerEvents() {
    // Starts closed, so that the first tick with a fitting festival counts as a turn and notifies.
    // If an open state were kept from before, that tick would see no change and say nothing.
    Gifts().SetOpend(false);
    // Hands out a pointer to the live data, so a listener reads the list as it is at that moment.
    DefineProperty<FestivalGiftInfo>([] { return FestivalGiftInfo{.festivalGiftData = &Gifts()}; });
    Listen(&NFestivalGiftLogic::OnGroupBought);
    Listen(&NFestivalGiftLogic::OnStyleBought);
    Listen<OperationRoomInDebug>([this](const auto&) { OnRoomChangedByDeveloper(); });
    NTimerManager::ScheduleTimedCallback(sceneObject(), 1, [this] { return UpdatePerSec(); });
}

void Logic::Notify() {
    for (const GiftInfo& gift : Gifts().giftList()) LogInfo("festival gift: {0}", gift.ToString());
    NotifyProperty<FestivalGiftInfo>();
}

// --- Today's presents -----------------------------------------------------------------------------------------------

bool Logic::IsFestivalHouseUnlocked(std::string_view festivalId) {
    const auto house = NGameTableTools::GetFestivalHouse(festivalId);
    return house && User().ownedHouses().isHouseUnlocked(house);
}

bool Logic::UpdatePerSec() {
    const auto festival = FestivalOffers::Running();
    bool isOpen = false, isNew = false;
    // The resources must be loaded and the festival's house unlocked before a draw; its rooms are
    // among the places searched.
    if (festival && NFestivalHelper::IsResourceLoaded() && IsFestivalHouseUnlocked(festival->Id)) {
        // Done before the draw, because the draw skips what is in the history.
        Gifts().CheckClearHistory();
        isOpen = festival->FurnitureGift == 1;
        // The draw only runs while the presents are open. A festival without furniture gifts
        // doesn't use up the day.
        isNew = isOpen && RefreshFestivalGift();
    }
    const bool hasTurned = Gifts().opend() != isOpen;
    // Written before Notify, whose listeners read the state from the same data.
    if (hasTurned) Gifts().SetOpend(isOpen);
    if (isNew || hasTurned) Notify();
    return false;
}

// --- Where they hide ------------------------------------------------------------------------------------------------

enum PriceType { Coins = 0, Gems = 1, Special = 2, Tickets = 3, Currency = 4 };

// The newest rooms come first, and of them those that are nearly done.
int Logic::GetRoomWeight(const NRoomData& room) {
    // An undecorated room outranks a decorated one as long as the share done is at most 1, since
    // that share adds up to 1,000,000. An undecorated room 12 with 30 of 40 pieces weighs
    // 10,000,000 + 750,000 + 12 = 10,750,012. The id settles equal shares in favour of the higher
    // one.
    constexpr int unfinished = 10'000'000, whole = 1'000'000;
    int weight = room.decorated() ? 0 : unfinished;
    const auto part = [](int done, int all) {
        // Multiplied as 64 bits: from 2,148 on, `done` times a million no longer fits an int. A
        // room with nothing to count has a share of 0 and isn't divided by zero.
        return all > 0 ? static_cast<float>(done * 1LL * whole) / static_cast<float>(all) : 0.f;
    };
    // Beauty is cut off and the furniture count is rounded, so 2 of 3 gives 666,666 in one and
    // 666,667 in the other.
    if (NGameRuntime::Feature()->IsBeautyOn == 1)
        weight += static_cast<int>(part(room.beautyValue(), NGameTableTools::GetMaxBeautyValueForRoom(room.id())));
    else
        weight += static_cast<int>(
            std::nearbyint(part(room.ConditionalFurnitureOwnedCount(), room.ConditionalFurnitureNextRoom())));
    return weight + room.id();
}

// The first present rather hides in what costs gems, the second in what costs coins; both in a festival's furniture.
int Logic::GetFurnitureGroupWeight(const NFurnitureGroupData& group, bool isMain) {
    // The steps put one kind of price before another as long as prices stay below them. For the
    // first present 500 gems weigh 100,500 and 3,000 coins 3,000; for the second it is 500 against
    // 103,000. A price of 200 in festival currency weighs 1,000,200 either way. Other kinds weigh
    // 0 and so come last, but can still be chosen.
    constexpr int preferred = 100'000, festival = 1'000'000;
    const auto row = group.entry();
    switch (row->PriceType) {
        case Coins:
            return row->PriceNum + (isMain ? preferred : 0);
        case Gems:
            return row->PriceNum + (isMain ? 0 : preferred);
        case Currency:
            return row->PriceNum + festival;
        default:
            return 0;
    }
}

int Logic::GetFurnitureWeight(int priceType, int price) {
    // Styles have an order of their own, the same for both presents: gems, then festival currency,
    // then coins. So 50 gems weigh 1,000,050, 300 of the currency 100,300, and 9,000 coins just
    // 9,000.
    switch (priceType) {
        case Coins:
            return price;
        case Gems:
            return price + 1'000'000;
        case Currency:
            return price + 100'000;
        default:
            return 0;
    }
}

namespace {
using Gift = std::optional<GiftInfo>;
using Rooms = Logic::Rooms;

struct Candidate {
    GiftInfo gift;
    int weight;
};

// One pass over rooms under fixed conditions. It refers to the caller's `first`, so it must not
// outlive it.
struct Search {
    const Gift& first;  // the other present, if there is one already
    bool exceptHistory;

    Gift Best(std::vector<Candidate> candidates) const {
        // Stable, so pieces of equal weight keep the order they have in the room and the draw
        // gives the same result for the same data.
        std::ranges::stable_sort(candidates, std::greater(), &Candidate::weight);
        for (const auto& [gift, weight] : candidates)
            if (!exceptHistory ||
                !Gifts().IsInHistory(gift.roomId, gift.furnitureGroupId, gift.isFurniture, gift.selectshowIndex))
                return gift;
        // Reached with no candidates, or when the history rules out all of them.
        return {};
    }

    Gift InPlaces(const NRoomData& room) const {
        // Leaves out the place of the first present even if that one hides in a style there, so
        // the second never asks for the same place.
        std::vector<Candidate> candidates;
        for (const auto& group : room.furnitureGroups())
            if (group->entry() && group->entry()->FestivalGift == 1 && group->iconVisible() && group->unlocked() &&
                group->visible() && !(first && first->roomId == room.id() && first->furnitureGroupId == group->id()))
                candidates.push_back({{.roomId = room.id(), .furnitureGroupId = group->id()},
                                      Logic::GetFurnitureGroupWeight(*group, first.has_value())});
        return Best(std::move(candidates));
    }

    Gift InStyles(const NRoomData& room) const {
        std::vector<Candidate> candidates;
        for (const auto& group : room.furnitureGroups()) {
            const auto row = group->entry();
            // Styles are only searched in places that are already decorated; the others are the
            // business of InPlaces.
            if (!row || row->FestivalGift != 1 || !group->decorated() || !group->visible()) continue;
            for (int i = 0; i < row->SelectShowCount; ++i) {
                const int type = row->GetShowPriceTypeByIndex(i), price = row->GetShowPriceNumByIndex(i);
                const bool isFirst = first && first->roomId == room.id() && first->furnitureGroupId == group->id() &&
                                     first->selectshowIndex == i;
                // The index counts from 0 but owned styles are asked for from 1, so index 2 is
                // looked up as 3. Styles that cost nothing, are owned already, or are paid for
                // with Special or Tickets can't hide a present.
                if (row->GetSelectShowByIndex(i) <= 0 || price == 0 || group->hasOwnedSelectShowId(i + 1) ||
                    type == Special || type == Tickets || isFirst)
                    continue;
                candidates.push_back(
                    {{.roomId = room.id(), .isFurniture = true, .furnitureGroupId = group->id(), .selectshowIndex = i},
                     Logic::GetFurnitureWeight(type, price)});
            }
        }
        return Best(std::move(candidates));
    }

    Gift In(const Rooms& rooms) const {
        for (const auto& room : rooms) {
            // The first room with a hit ends the search, and its places go before its styles.
            // Weights of furniture are thus only compared within one room and one kind, which is
            // why the two scales need not match.
            if (Gift found = InPlaces(*room)) return found;
            if (Gift found = InStyles(*room)) return found;
        }
        return {};
    }
};

// What was offered lately is only offered again when there is nothing else.
Gift GenerateAGift(const Rooms& candidates, const Rooms& festivalRooms, const Gift& first) {
    std::vector<std::pair<int, Found<NRoomData>>> sorted;
    for (const auto& room : candidates) sorted.emplace_back(Logic::GetRoomWeight(*room), room);
    // Compares the weights alone; the rooms beside them need no order of their own.
    std::ranges::stable_sort(sorted, std::greater(), &std::pair<int, Found<NRoomData>>::first);
    Rooms rooms;
    for (const auto& [weight, room] : sorted) rooms.push_back(room);
    // The first round skips the history in all rooms, those of the festival included, before the
    // second allows repeats. A fresh present in a festival room therefore beats a repeated one in
    // a main room.
    for (const bool exceptHistory : {true, false}) {
        const Search search{first, exceptHistory};
        if (Gift found = search.In(rooms)) return found;
        // Searched in the order given, without weights.
        if (Gift found = search.In(festivalRooms)) return found;
    }
    return {};
}
}  // namespace

bool Logic::RefreshFestivalGift() {
    const int today = NTimeUtils::TimeToDateInt(NTimeUtils::GetNormalRefreshTime());
    // The date of the last draw is the list's id, so the ticks during the rest of the day end
    // here.
    if (Gifts().id() == today) return false;
    Rooms festivalRooms = NFestivalHelper::GetFestivalAllUnlockRooms(NFestivalHelper::CurrentRunningFestival());
    // Turned round so that the last room of the unlocked list is searched first.
    std::ranges::reverse(festivalRooms);
    const auto newest = User().ownedHouses().MainNewRoomData();
    Rooms mainRooms;
    // The newest main room is left to the second present, unless its beauty is complete; then both
    // may look there.
    for (const auto& room : User().ownedHouses().GetAllUnlockRoomDatas())
        if (room->IsOfType(NGameTableTools::ROOM_TYPE_MAIN) &&
            (!newest || room->id() != newest->id() || room->IsBeautyEnough()))
            mainRooms.push_back(room);

    std::vector<GiftInfo> gifts;
    const Gift first = GenerateAGift(mainRooms, festivalRooms, {});
    if (first) gifts.push_back(*first);
    // Gets `first` so as to avoid its spot and to use the weights of a second present. Without a
    // newest room only the festival's rooms are searched. If the first draw found nothing, this
    // one is weighted like a first.
    const Gift second = GenerateAGift(newest ? Rooms{newest} : Rooms(), festivalRooms, first);
    if (second) gifts.push_back(*second);
    // Stored even when empty. The date is then taken, and a day without hiding places isn't
    // searched again every second.
    Gifts().Refresh(today, std::move(gifts));
    return true;
}

// --- Finding them ---------------------------------------------------------------------------------------------------

static GiftInfo* Find(const std::function<bool(const GiftInfo&)>& isIt) {
    // By reference, since the pointer returned leads into this list; it must not be kept past the
    // next Refresh. Presents already found never match, and while the presents are closed the
    // answer is null.
    auto& gifts = Gifts().giftList();
    const auto found = std::ranges::find_if(gifts, [&](const GiftInfo& gift) { return !gift.got && isIt(gift); });
    return Gifts().opend() && found != gifts.end() ? &*found : nullptr;
}

void Logic::TellFound(GiftInfo& gift, int style) {
    // Marked before it is announced, so listeners find it taken, and Find passes it over if the
    // same purchase is reported again.
    Gifts().SetGiftGot(gift);
    Send(FestivalGiftInfo{.festivalGiftData = &Gifts(),
                          .roomId = gift.roomId,
                          .furnitureGroupId = gift.furnitureGroupId,
                          .selectShow = style});
}

// The place tells by itself that its style is still to be chosen.
void Logic::OnGroupBought(const BuyFurnitureGroupSuccess& event) {
    const auto gift = Find([&](const GiftInfo& each) {
        return !each.isFurniture && each.roomId == event.roomId && each.furnitureGroupId == event.furnitureGroupId;
    });
    // The buyer's side hears yes or no for every purchase, and before the reward is drawn.
    if (event.callback) event.callback(gift != nullptr);
    if (!gift) return;
    TellFound(*gift, -1);
    const int groupId = event.furnitureGroupId;
    // The callback may run much later, once the reward dialog has gone. It holds a copy of the id,
    // as the event is only a reference, and looks up the room then, as another may be on show by
    // that time.
    FestivalGiftReward(
        [groupId] {
            const auto room = ShownHome::OwnRoom();
            NEventManager::Instance()->Send(
                FurDecoPanelClosed{.isBuy = true, .furGroupData = room ? room->getFurnitureGroup(groupId) : nullptr});
        },
        "furnituregroup_" + std::to_string(groupId));
}

void Logic::OnStyleBought(const BuyFurnitureSuccess& event) {
    const auto gift = Find([&](const GiftInfo& each) {
        return each.isFurniture && each.roomId == event.roomId && each.furnitureGroupId == event.furnitureGroupId &&
               each.selectshowIndex == event.selectShow;
    });
    if (!gift) return;
    // Called only when there is a present. `callback` is then passed on to the reward, which runs
    // it after its dialog, or at once if none opens.
    if (event.hold) event.hold();
    TellFound(*gift, event.selectShow);
    const auto row = NTableManager::GetFurnitureGroupByID(event.furnitureGroupId);
    FestivalGiftReward(event.callback,
                       "furniture_" + std::to_string(row ? row->GetSelectShowByIndex(event.selectShow) : 0));
}

// A booster, some of the currency, or gems.
static std::pair<int, int> DrawReward() {
    const auto& config = *NGameRuntime::GameConfig();
    const int currency = NFestivalHelper::CurrentFestivalCurrencyId();
    // The order of the weights fixes the meaning of `kind`: 0 booster, 1 currency, 2 gems. Without
    // a festival currency its weight is 0, so that an invalid item isn't drawn.
    const int kind = GameUtils::RandomIndexByWeight(std::array{config.FestivalGiftWeightBooster,
                                                               currency < 1 ? 0 : config.FestivalGiftWeightCurrency,
                                                               config.FestivalGiftWeightGem});
    if (kind == 1) return {currency, config.FestivalGiftNumCurrency};
    if (kind == 0) {
        constexpr size_t kinds = 7;  // the table's others are hearts and moves
        std::vector<int> boosters;
        for (const auto& booster : NTableManager::GetBooster().entries() | std::views::take(kinds))
            if (const int item = NGameTableTools::GetBoosterItemId(booster.Id); item > 0) boosters.push_back(item);
        // With no usable booster the draw falls through to gems, so there is always a reward.
        if (!boosters.empty()) return {GameUtils::RandomElement(boosters), 1};
    }
    return {NGameTableTools::GetItemIdOfType(ItemType::GEM), config.FestivalGiftNumGem};
}

void Logic::FestivalGiftReward(std::function<void()> callback, const std::string& slot) {
    const auto [item, count] = DrawReward();
    // Granted before the dialog is opened; the dialog only shows the result, and the player has it
    // even when none appears.
    const Payout reward = Payout::Grant(UserAddItem{.item = item, .count = count, .slot = "giftReward", .para = slot});
    Send(NGB_FestivalGift{.reason = "open", .reward = Format("{0},{1}", item, count)});
    // No dialog is pushed over a running intro. The callback then has to be called here, or the
    // purchase flow waiting for it would not go on.
    const auto dialog =
        NIntroManager::Instance()->IsIntroRunning
            ? nullptr
            : NUIManager::Instance()->PushDialog<NMainFestivalGetRewardDialog>("Main_Festival_Get_Reward_Dialog");
    if (dialog)
        dialog->Init(reward, std::move(callback));
    else if (callback)
        callback();
}

void Logic::OnRoomChangedByDeveloper() {
    if (!Gifts().opend()) return;
    bool hasFound = false;
    // Marks presents whose furniture is already owned, without paying a reward. One notice at the
    // end covers them all.
    for (GiftInfo& gift : Gifts().giftList()) {
        const auto group = User().ownedHouses().GetFurGroupDataById(gift.furnitureGroupId);
        if (gift.got || !group ||
            !(gift.isFurniture ? group->hasOwnedSelectShowId(gift.selectshowIndex + 1) : group->decorated()))
            continue;
        Gifts().SetGiftGot(gift);
        hasFound = true;
    }
    if (hasFound) Notify();
}
