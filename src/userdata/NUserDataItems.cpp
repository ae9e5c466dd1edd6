// What players gain and spend: the part of NUserDataLogic that changes balances.

#include "analytics/EconomyRecords.h"
#include "core/text/Localization.h"
#include "engine/base/Contains.h"
#include "events/battlepass/BattlePassEvents.h"
#include "events/explore/map/MapExploreEvents.h"
#include "events/festival/FestivalEvents.h"
#include "events/rewards/achievements/AchievementEvents.h"
#include "events/rewards/profile/ProfileEvents.h"
#include "home/rooms/FurnitureEvents.h"
#include "home/rooms/NOwnedHousesData.h"
#include "match3/model/NM3UserData.h"
#include "runtime/NGameRuntime.h"
#include "tables/HomeTables.h"
#include "tables/ItemTables.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/EnergyData.h"
#include "userdata/NUserData.h"
#include "userdata/NUserDataLogic.h"
#include "userdata/NUserDataUtils.h"
#include "userdata/Payout.h"
#include "userdata/ads/NAdData.h"
#include "userdata/mini/NExtraLevelData.h"
#include "userdata/mini/NUserChallengeData.h"
#include "userdata/queries/Items.h"

static NUserData& User() { return *NGameRuntime::UserData(); }

// Marked noreturn so that BalanceOf may end its switch here without a value to return. The
// exception carries the kind of item, so a kind that cannot be handled is told apart from a mere
// lack of balance.
[[noreturn]] static void Refuse(ItemType type) { throw std::invalid_argument(ToText(type)); }

// A negative amount would make a grant a loss, and a price a gift.
static void RequireAmount(int count) {
    // Zero passes. A price of 0 is met by a balance of 0, and a grant of 0 is dropped later in
    // ApplyAddResource.
    if (count < 0) throw std::invalid_argument(Format("{0} is no amount", count));
}

// An item comes by its id, or with id 0 by its kind alone; then the tables say which id stands for
// that kind. Once a row is found, kind and parameter are both read from it, so a type sent along
// with an id is overruled by the table.
NUserDataLogic::ItemInfo NUserDataLogic::ResolveItemInfo(const ItemRef& item) {
    const int id = item.id ? item.id : NGameTableTools::GetItemIdOfType(item.type);
    const auto row = NTableManager::GetItemByID(id);
    if (item.id && !row) return {id, item.type, ""};  // only analytics will know
    return {id, NUserDataUtils::GetSubType(row), row->TypeParam};
}

// What is to be spent. By its kind a booster or a currency remains unnamed, and nobody has any of that.
NUserDataLogic::ItemInfo NUserDataLogic::ResolvePrice(const ItemRef& item) {
    return item.id ? ResolveItemInfo(item) : ItemInfo{0, item.type, ""};
}

void NUserDataLogic::OnAddItem(const UserAddItem& event) {
    RequireAmount(event.count);
    ApplyAddResource(ResolveItemInfo(event.item), event);
}

// The grant is recorded for analytics first, whatever its kind, and then the switch hands the
// count to the part of the record that keeps it. What the count measures depends on the kind:
// coins are counted in pieces, unlimited energy in seconds. A count of 0 leaves neither a record
// nor a change.
void NUserDataLogic::ApplyAddResource(const ItemInfo& item, const UserAddItem& grant) {
    const int count = grant.count;
    const std::string& slot = grant.slot;
    if (count == 0) return;
    Send(NGB_SendAddItemBi::Create(static_cast<int>(item.type), count, grant.chestId, item.param, slot, grant.para));
    // A lambda, so that the lookup runs just for the two booster cases. For a coin or a room item
    // the parameter need not name a booster at all.
    const auto booster = [&] { return std::string(NTableManager::GetBoosterByID(item.param)->Id); };  // throws for none

    NUserData& user = User();
    switch (item.type) {
        // Coins and pet coins are recorded after the change and report the new balance; gems,
        // tickets and festival currency are recorded before it and report the old one. With 100 in
        // hand and 20 granted, coins report 120 and gems 100. Swapping two lines here changes what
        // the figures mean.
        case ItemType::COIN:
            user.ModifyCoins(count, true);
            return Send(NGB_SendClaimCoinBi::Create(user.GetCoins(), count, slot, grant.flag));
        case ItemType::GEM:
            Send(NGB_SendClaimGemBi::Create(user.GetGems(), count, slot, grant.flag));
            // Delayed gems take ModifyGemsDelay instead of the ordinary change; OnLoaded is where
            // MergeGemsFromDelay is called on the record.
            return grant.delayed ? user.ModifyGemsDelay(count) : user.ModifyGems(count, true);
        case ItemType::TICKET:
            Send(NGB_SendClaimTicketBi::Create(user.GetTickets(), count, slot));
            user.ModifyTickets(count);
            // The challenge data hears of gained tickets as well, just as festival currency below
            // has a second tally. Spend touches neither of these, so they follow what came in and
            // not what is left.
            return user.challengeData().ModifyTicketsInChallenge(count);
        case ItemType::PET_COIN:
            user.ModifyPetCoins(count);
            return Send(NGB_PetCoin_Gain::Create(user.GetPetCoins(), count, slot));
        case ItemType::FESTIVAL_CURRENCY:
            Send(NGB_SendClaimCurrencyBi::Create(user.GetFestivalCurrencys(item.param), count, slot, item.param));
            user.ModifyFestivalCurrencys(item.param, count);
            return user.AddFestivalCurrencyThisTime(count);
        case ItemType::ENERGY:
            return AddEnergy(count, slot, false);
        case ItemType::UNLIMITED_ENERGY:
            return AddEnergy(count, slot, true);
        case ItemType::BOOSTER: {
            const std::string id = booster();
            // Read before the change, because the record wants both ends: 3 boosters in hand and 2
            // granted are reported as 3 and 5. The second number is computed, not read back.
            const int before = user.m3UserData().GetBoosterCount(id);
            user.m3UserData().AddBoosterCount(id, count);
            return Send(NGB_SendBoosterGainBi::Create(slot, id, before, before + count, grant.chestId));
        }
        case ItemType::UNLIMITED_BOOSTER:
            return user.m3UserData().IncreaseBoosterUnlimitedTimeStamp(booster(), count);
        case ItemType::AVATAR:
        case ItemType::AVATAR_FRAME: {
            int id = -1;
            ParseLooseNumber(item.param, id);
            return item.type == ItemType::AVATAR ? Send(UnlockIcon::Create(id)) : Send(UnlockAvatarFrame::Create(id));
        }
        case ItemType::BATTLE_PASS_CREDIT:
            return Send(BattlePassAddScore::Create(count));
        case ItemType::NO_ADS:
            return user.IncreaseNoAdsTime(count);
        case ItemType::NO_ADS_FOREVER:
            return user.AdData().OnAdFree();
        case ItemType::EXTRA_LEVEL_ENERGY:
            return user.ExtraLevelData().IncreaseEnergy(count);
        case ItemType::FURNITURE:
            return user.ownedHouses().obtainFurniture(NGameTableTools::GetFurnitureEntryFromItemId(item.id), false,
                                                      slot);
        case ItemType::FURNITURE_GROUP: {
            const auto group = NGameTableTools::GetFurnitureGroupByItemId(item.id);
            user.ownedHouses().obtainFurnitureGroup(group, slot);
            // Sent after the group has been obtained, so that a listener redrawing it finds the
            // new state.
            return Send(RefreshFurnitureGroupUI::Create(group->Id));
        }
        case ItemType::MAP_EXPLORE_ENERGY:
            Refuse(item.type);  // the record that keeps it is not there yet
        // Kinds that end here change no balance, but the analytics record at the top has gone out
        // for them all the same.
        default:
            return;  // nothing to keep
    }
}

// For unlimited energy the count is a number of seconds, otherwise a number of points. Either way
// one gain record follows, and its slot field tells the two apart.
void NUserDataLogic::AddEnergy(int count, const std::string& slot, bool isUnlimited) {
    EnergyData& energy = User().energyData();
    if (isUnlimited) {
        energy.IncreaseUnlimitedTimeStamp(count);
        Send(NGB_UnlimitEnergy::Create(slot, count, energy.unlimitedTimeStamp()));
    } else {
        energy.IncreaseEnergy(count, false);
    }
    const auto& known = NGB_EnergyGain::GAINTYPE_LIST;
    // The gain record accepts the sources in its own list; a slot that is not among them is
    // reported as the first entry of that list.
    const bool isKnown = Contains(known, slot);
    // Unlimited energy is reported in whole minutes: 1800 seconds become 30, and 90 seconds become
    // 1 because the division drops the rest.
    Send(NGB_EnergyGain::Create(isUnlimited ? count / 60 : count,
                                isUnlimited ? NGB_EnergyGain::GAINSLOT_UNLIMIT : NGB_EnergyGain::GAINSLOT_NORMAL,
                                isKnown ? slot : known[0]));
}

// With a count of 0 nothing is granted, but a payout is still made from the item, so the flight
// from startPos is shown in both cases.
void NUserDataLogic::OnAddItemWithAnim(const UserAddItemWithAnim& event) {
    RequireAmount(event.count);
    const Payout reward =
        event.count == 0
            ? Payout::OfGranted(event.item, 0)
            : Payout::Grant(UserAddItem::Create(event.item, event.count, event.slot, false, event.para, event.chestId));
    reward.FlyFrom(event.startPos, {.showsCounter = event.showReceivingUI, .flyPara = event.flyPara});
}

// What the player has of something that can be spent; throws for what cannot.
static long long BalanceOf(ItemType type, const std::string& param) {
    const NUserData& user = User();
    switch (type) {
        case ItemType::COIN:
            return user.GetCoins();
        case ItemType::GEM:
            return user.GetGems();
        case ItemType::TICKET:
            return user.GetTickets();
        case ItemType::PET_COIN:
            return user.GetPetCoins();
        case ItemType::FESTIVAL_CURRENCY:
            return user.GetFestivalCurrencys(param);
        case ItemType::BOOSTER:
            return user.m3UserData().GetBoosterCount(param);
        default:
            Refuse(type);
    }
}

// Checks the balance, then either spends or shows the player where to get more. The callback comes
// last in both cases and learns which it was. A kind that BalanceOf refuses throws before that, so
// the callback is not called then.
void NUserDataLogic::OnCostItem(const UserCheckAndCostItem& event) {
    RequireAmount(event.count);
    const ItemInfo item = ResolvePrice(event.item);
    const bool isPaid = BalanceOf(item.type, item.param) >= event.count;
    if (isPaid) {
        // The pause has to go out before Spend changes the balance, or the display could jump to
        // the new number ahead of its animation. The two messages after Spend take it up again.
        if (event.hasAnim) Send(UserResSyncPause::Create(item.type));
        Spend(item, event.count, event.slot);
        if (event.hasAnim) {
            Send(UserResSyncAnim::Create(item.type));
            Send(PlayUserResourceDecraseAnim::Create(item.type, item.param));
        }
    } else {
        OnShortfall(item.type);
    }
    if (event.callback) event.callback(isPaid);
}

// Takes the count without looking at the balance; OnCostItem has compared the two before. The
// cases must stay in step with those of BalanceOf: a kind added only there would pass the check
// and then be refused here.
void NUserDataLogic::Spend(const ItemInfo& item, int count, const std::string& slot) {
    NUserData& user = User();
    const auto achieve = [&] {
        // The achievement is counted under the id that the tables give for the kind, not under the
        // id the price came with.
        const std::string id = std::to_string(NGameTableTools::GetItemIdOfType(item.type));
        Send(AchievementAction::Create(EAchievementType::Cost_Item, id, "", count, true));
    };
    switch (item.type) {
        case ItemType::COIN:
            user.ModifyCoins(-count, true);
            Send(NGB_SendConsumeCoinBi::Create(user.GetCoins(), count, slot));
            return achieve();
        case ItemType::GEM:
            user.ModifyGems(-count, true);
            // The balance is read after the deduction, and the count is added back to report what
            // the player had before: 70 left after paying 30 gives 100. Tickets and festival
            // currency do the same, while coins and pet coins report what is left.
            Send(NGB_SendConsumeGemBi::Create(user.GetGems() + count, count, slot));
            return achieve();
        case ItemType::TICKET:
            user.ModifyTickets(-count);
            return Send(NGB_SendConsumeTicketBi::Create(user.GetTickets() + count, count, slot));
        case ItemType::PET_COIN:
            user.ModifyPetCoins(-count);
            achieve();
            return Send(NGB_PetCoin_Cost::Create(user.GetPetCoins(), count, slot));
        case ItemType::FESTIVAL_CURRENCY:
            user.ModifyFestivalCurrencys(item.param, -count);
            return Send(NGB_SendConsumeCurrencyBi::Create(user.GetFestivalCurrencys(item.param) + count, count, slot,
                                                          item.param));
        case ItemType::BOOSTER:
            user.m3UserData().CostBooster(item.param, count);
            return;
        default:
            Refuse(item.type);
    }
}

// Pet coins are not sold: a dialog tells where they come from.
void NUserDataLogic::OnShortfall(ItemType type) {
    // Pet coins have to be caught here, since ShowItemShop has no case for them and would show
    // nothing.
    if (type == ItemType::PET_COIN)
        NUIManager::Instance()->PushDialogIfNotExist("Main_Pet_Coin_Get_Dialog");
    else
        ShowItemShop(type);
}

void NUserDataLogic::ShowItemShop(ItemType type) {
    switch (type) {
        case ItemType::COIN:
            NUIManager::Instance()->PushDialog("Main_Get_Coin_Dialog");
            return;
        case ItemType::GEM:
            NUIManager::Instance()->PushDialog("Main_Shop_Dialog");
            return;
        case ItemType::ENERGY:
            NUIManager::Instance()->PushDialog("Main_Energy_Details_Dailog");
            return;
        case ItemType::BEAUTY:
            return Send(PromptShowTip::Create(Localization::Translate("TID_CODE_BEAUTY_NOT_ENOUGH")));
        case ItemType::TICKET:
            // While the challenge is open the player is led to the coin dialog; in any other state
            // he gets just a line of text.
            if (User().challengeData().state() == NUserChallengeData::State::OPEN)
                NUIManager::Instance()->PushDialog("Main_Get_Coin_Dialog");
            else
                Send(PromptShowTip::Create(Localization::Translate("TID_UI_TICKET_NOT_ENOUGH")));
            return;
        case ItemType::FESTIVAL_CURRENCY:
            return Send<FestivalCurrency>();
        case ItemType::MAP_EXPLORE_ENERGY:
            return Send<ShowMapBuyEnergyDialog>();
        // Boosters end here too, so a failed booster payment shows nothing and the callback of
        // OnCostItem is the one sign of it.
        default:
            return;
    }
}

void NUserDataLogic::OnGetCurrencyCount(const GetCurrencyCount& event) {
    if (!event.callBack) return;
    const ItemInfo item = ResolvePrice(event.item);
    // BalanceOf throws for kinds it does not know, so this list keeps them away from it and
    // answers 0 instead. Boosters are left out as well and also give 0, though BalanceOf could
    // count them.
    const bool isCurrency = item.type == ItemType::COIN || item.type == ItemType::GEM ||
                            item.type == ItemType::TICKET || item.type == ItemType::PET_COIN ||
                            item.type == ItemType::FESTIVAL_CURRENCY;
    event.callBack(isCurrency ? BalanceOf(item.type, item.param) : 0);
}

void NUserDataLogic::OnCheckCurrencyEnough(const UserCheckCurrencyEnough& event) {
    long long balance = 0;
    // The lambda writes to a local variable, so the answer has to arrive before Send returns.
    // Without an answer the balance counts as 0.
    Send(GetCurrencyCount::Create(event.item, [&](long long count) { balance = count; }));
    const bool isEnough = balance >= event.priceNum;
    if (!isEnough && event.isCheckShowShop) OnShortfall(ResolvePrice(event.item).type);
    if (event.callBack) event.callBack(isEnough);
}
